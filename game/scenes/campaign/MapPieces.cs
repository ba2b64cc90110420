using Oathfield.Art.Clips;
using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Map;
using Oathfield.Art.Models.War;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>The templates of what stands on the campaign map: the object of every army and place, and the figures of armies.</summary>
public static class MapPieces
{
    /// <summary>Places are shown a little larger than their radius, as far as a click on them counts.</summary>
    public const float PlaceScale = 1.2f;

    /// <summary>Those who stand for armies are giants, or nobody would find them.</summary>
    private const float WalkerScale = 4.3f, RiderScale = 3.4f;

    /// <summary>An army at full speed shows a new one every second tick.</summary>
    private const int Strides = 16;

    private const string PosesFolder = "campaign/poses/";

    /// <summary>Weapons that are carried upright.</summary>
    private static readonly string[] Poles = ["spear", "lance", "pike", "yari", "halberd", "glaive", "/bill", "staff", "pitchfork"];

    /// <summary>What names lie on. It is white, to be tinted.</summary>
    public static readonly Sprite Plate = new StretchedSprite(64, 16, static (u, v) =>
        new Vector4(1, 1, 1, 0.86f * Maths.Ease(0, 0.04f, MathF.Min(u, 1 - u)) * Maths.Ease(0, 0.1f, MathF.Min(v, 1 - v))));

    private static readonly (string, Sprite?)[] Signs =
    [
        (sc_global_unit.ArenaSign, Ui.Picture("fame")),
        (sc_global_unit.KingSign, Ui.Picture("crown")),
        (sc_global_unit.WarlordSign, Ui.Picture("star")),
    ];

    public static Culture CultureOf(int clan) => (EnumClanName)clan switch
    {
        EnumClanName.Rus or EnumClanName.Vikings or EnumClanName.Ainu => Culture.North,
        EnumClanName.RomanEmpire => Culture.South,
        EnumClanName.KonyaSultanate or EnumClanName.India or EnumClanName.DelhiSultanate or EnumClanName.Khwarazm
            or EnumClanName.Ayyubids => Culture.East,
        EnumClanName.Japan or EnumClanName.SongEmpire or EnumClanName.JinEmpire => Culture.Orient,
        EnumClanName.Mongols => Culture.Steppe,
        _ => Culture.West,
    };

    public static Entity Piece()
    {
        var root = new Entity("Map object");
        var body = root.AddChild("body");
        var banner = root.AddChild("banner");
        banner.Show(Banners.Standing, Colour.White);
        var label = Label(root.AddChild("name holder"), LabelRank.Army);
        var piece = root.Add(new sc_global_unit { name_text_tmp = label, flag_ob = banner });
        root.Add(new PieceLook(piece, body));
        root.Add(new PieceName(piece));
        return root;
    }

    /// <summary>The clan's colour goes into the plate, so that the letters can be light whatever it is.</summary>
    internal static TextMesh Label(Entity parent, LabelRank rank) =>
        new Entity("name", parent) { Layer = StrategicMap.NamesLayer }.Add(new TextMesh
        {
            MetresPerUnit = 0.17f,
            Heights = new(11, 15),
            Rank = (int)rank,
            Signs = Signs,
            Plate = Plate,
            PlateInk = static clan => WindowKit.OnParchment(clan) * 0.72f,
            Ink = static clan => Maths.Lerp(WindowKit.OnWood(clan), Color.White, 0.72f),
        });

    /// <summary>The name is an <see cref="Extra"/>'s outfit.</summary>
    [Resource("campaign/figure/*")]
    private static Template Figure(string outfit) => new("Figure", () =>
    {
        var figure = new Entity("Figure");
        Dress(figure.Add(new sc_global_anim { mesh_renderer = figure.Add<Strider>() }), outfit);
        return figure;
    });

    /// <summary>Gives an army's figure another <see cref="Extra"/>'s outfit.</summary>
    internal static void Dress(sc_global_anim figure, string outfit)
    {
        var poses = ((Strider)figure.mesh_renderer).Poses = Resources.Need<Model[]>(PosesFolder + outfit);
        (figure.idle_mesh, figure.run_mesh, figure.mesh_renderer.Model) = (poses[0], poses[1..], poses[0]);
    }

    /// <summary>What a character wears and rides, as an <see cref="Extra"/>'s outfit.</summary>
    internal static string OutfitOf(ClassGlobalUnit wearer)
    {
        var info = sc_info.instance;
        var worn = wearer.armor.Select(slot => slot.value[0]).Where(index => index > 0).Select(index => info.objects[index]).ToList();
        var pieces = worn.Where(item => (EnumObjectType)item.type != EnumObjectType.Bows)
            .Select(item => item.res_objects.path.FirstOrDefault()?.Replace("/left", ""));
        return string.Join(' ', pieces
            .Append(Look(info.res_head_player, EnumBodyType.Head))
            .Append(Look(info.res_hair_player, EnumBodyType.Hair)));

        string? Look(ResourcesTransforms[] choices, EnumBodyType part) =>
            choices[wearer.man].path.ElementAtOrDefault(wearer.body.ElementAtOrDefault((int)part)?.value.FirstOrDefault() ?? 0);
    }

    [Resource("campaign/camp")]
    private static Entity Camp()
    {
        var camp = new Entity("Camp");
        camp.Show(Tents);
        return camp;
    }

    private static void Tents(Engine.Modelling.MeshBuilder mesh)
    {
        foreach (var (x, z, scale) in (ReadOnlySpan<(float, float, float)>)[(0, 1, 1.15f), (-4.8f, -2, 0.7f), (4.8f, -2.4f, 0.78f)])
        {
            using var _ = mesh.Within(Scenery.Place(new Vector3(x, 0, z), x * -12, scale));
            Tent.Pavilion(mesh);
        }
    }

    /// <summary>The standing pose, then one whole stride.</summary>
    [Resource(PosesFolder + "*")]
    private static Model[] Cast(string outfit)
    {
        bool mounted = outfit.Contains("horse/", StringComparison.Ordinal);
        string grip = Array.Exists(Poles, pole => outfit.Contains(pole, StringComparison.Ordinal)) ? "spear" : "sword";
        var actor = new Extra(outfit) { IsStill = true, Clip = mounted ? "ride_stand" : grip + "_idle" }.Build();
        actor.LocalScale = new Vector3(mounted ? RiderScale : WalkerScale);
        var figures = actor.GetAllInChildren<Figure>();
        Clip[] clips = mounted ? [ClipShelf.Get("horse_gallop"), ClipShelf.Get("ride_gallop")] : [ClipShelf.Get(grip + "_run_0")];
        var poses = new Model[1 + Strides];
        poses[0] = Statue.Of(actor);
        for (int stride = 0; stride < Strides; stride++)
        {
            foreach (var (figure, clip) in figures.Zip(clips))
            {
                figure.Pose(clip, clip.Length * stride / Strides);
            }

            poses[1 + stride] = Statue.Of(actor);
        }

        actor.DestroyNow();
        return poses;
    }

    /// <summary>Orders all its poses at first sight, so that none is missing when its turn comes.</summary>
    private sealed class Strider : MeshRenderer
    {
        public Model[] Poses { get; set; } = [];

        public override void Show(RenderQueue queue)
        {
            foreach (var pose in Poses)
            {
                queue.ShapeOf(pose);
            }

            base.Show(queue);
        }
    }
}

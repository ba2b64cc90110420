using Oathfield.Art.Models.Kit;
using Oathfield.Art.Models.Map;
using Oathfield.Art.Models.Nature;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>A small place that is set up only to have its picture taken: flat around the origin, with hills and woods behind.</summary>
internal sealed class Diorama
{
    private const float Reach = 700;
    private const int Temperate = 0;
    private const int Snow = 1;

    private static readonly Style[] Styles = [Style.Summer, Style.Winter, Style.Desert];
    private static readonly Terrain Inland = new(Reach, 100, 0.08f, Hills, Patches);
    private static readonly Terrain Coast = new(Reach, 100, 0.08f, Shore, Patches);
    private static readonly Model Sea = WaterSheet.Over(Shore, reach: 2500, deep: 4, even: 0.05f);

    private readonly Scenery scenery;
    private readonly Func<float, float, float> height;

    private readonly int climate;

    /// <param name="bySea">The land lies at z above 0, and the water before it.</param>
    /// <param name="climate">0 green, 1 snow, 2 desert.</param>
    public Diorama(bool bySea = false, int climate = Temperate)
    {
        this.climate = climate;
        Builders = Styles[climate];
        height = bySea ? Shore : Hills;
        Root.Add(new TerrainRenderer(bySea ? Coast : Inland) { Material = PreviewBackdrops.Grounds[climate].ToMaterial() });
        if (bySea)
        {
            Root.AddChild("Sea").Show(Sea, new Material("Sea").SetFloat("_Mirror", 1)).IsBackdrop = true;
        }

        scenery = Root.Add<Scenery>();
        foreach (var (tree, leaves, tries) in PreviewBackdrops.Woodlands[climate])
        {
            scenery.Scatter([Model.Of(tree)], new Vector2(0, 220), 200, 4 * tries, height, Wooded, tint: (_, _) => leaves);
        }
    }

    /// <summary>Whose flags fly from the buildings.</summary>
    public Texture? Holders { get; init; } = Flag(EnumClanName.France);

    /// <summary>In whose way the houses and walls are built; else in that of the climate.</summary>
    public Style Builders { get; init; }

    /// <summary>Whose arms all flags and coats bear, where the picture may be of anybody.</summary>
    public EnumClanName? Everybody { get; init; }

    public Entity Root { get; } = new("Diorama");

    public void Put(
        Action<MeshBuilder> thing, float x, float z, float yaw = 0, float scale = 1, Colour? tint = null, EnumClanName? arms = null,
        float lift = 0) =>
        scenery.Add(Model.Of(thing), Foot(x, z) + Vector3.Up * lift, yaw, scale, tint, arms is { } clan ? Flag(Everybody ?? clan) : null);

    public void Put(KitPiece piece, float x, float z, float yaw = 0) =>
        scenery.Add(piece.ModelIn(Builders), Foot(x, z), yaw, tint: piece.Tint?.Invoke(Builders), arms: Holders);

    /// <summary>Something that flies the holders' flag.</summary>
    public void PutOwn(Action<MeshBuilder> thing, float x, float z, float yaw, Colour tint) =>
        scenery.Add(Model.Of(thing), Foot(x, z), yaw, 1, tint, Holders);

    /// <summary>A whole place as the map shows it, at its true size.</summary>
    public void Settle(SettlementKind kind, Culture people, float z) =>
        scenery.Add(Settlements.Of(kind, people, 0, climate == Snow), Foot(0, z), 0, 3, 0x7C4A3A, Holders);

    /// <summary>A tree such as grows in this climate.</summary>
    public void Tree(float x, float z, float scale = 1)
    {
        var (tree, leaves, _) = PreviewBackdrops.Woodlands[climate][0];
        Put(tree, x, z, 57 * x, scale, leaves);
    }

    public void Castle() => new Stronghold(scenery, Matrix4x4.Identity, Holders, Builders).Raise();

    public void Grass(float x, float z, float reach, int tufts) => scenery.Scatter(
        [Model.Of(Undergrowth.Tuft)], new Vector2(x, z), reach, climate == Temperate ? tufts : 0, height, (_, _) => 1, 0.4f, 0.8f,
        (_, _) => 0x667C3A);

    /// <summary>A man or a rider, frozen at a share of a clip.</summary>
    public void Pose(string outfit, EnumClanName clan, string clip, float phase, float x, float z, float yaw, string gait = "horse_gallop")
    {
        var figure = new Extra(outfit) { Clan = (int)(Everybody ?? clan), Clip = clip, Gait = gait, Phase = phase, IsStill = true }.Build();
        figure.SetParent(Root, false);
        (figure.Position, figure.Euler) = (Foot(x, z), new Vector3(0, yaw, 0));
    }

    private static Texture Flag(EnumClanName clan) => Resources.Need<Texture>($"flags/{(int)clan}");

    private static float Hills(float x, float z) =>
        Maths.Ease(60, 420, new Vector2(x, z).Length()) * 95 * MathF.Pow(Noise.Layered(x / 170, z / 170, 4, 5), 2);

    private static float Shore(float x, float z) => Maths.Ease(-4, 3, z) * (7 + Hills(x, z)) - 6;

    private static Cover Patches(float x, float z) => new(0, Maths.Ease(0.4f, 0.8f, Noise.Layered(x / 14, z / 14, 3, 9)), Wooded(x, z));

    private static float Wooded(float x, float z) => Maths.Ease(60, 85, z) * Maths.Ease(0.4f, 0.55f, Noise.Layered(x / 60, z / 60, 2, 4));

    /// <summary>What is put on the water floats.</summary>
    private Vector3 Foot(float x, float z) => new(x, MathF.Max(0, height(x, z)), z);
}

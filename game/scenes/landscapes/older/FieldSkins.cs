/*
 * Supplies the older battlefield's landscapes by resource name: the skins, their materials, the
 * castle backdrop and the loading picture. Landscapes lists one entry for each climate, whose
 * landscape_name leads to FindSkin and so to Skin. Skin in turn names three materials, which
 * FindMaterial makes from Country. Height is the shared shape of the ground: Country, the lower
 * plane around it and the scattered trees all take it, so a change there moves them together.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using Climate = drel_landscape.EnumTerrainLandscape;

namespace Oathfield.Scenes;

/// <summary>The older battlefield: a ground of three looks for each climate, and the castle's picture behind it.</summary>
public static class FieldSkins
{
    public const string Backdrop = "landscapes/castle-backdrop";
    public const string LoadingPicture = "landscapes/loading-picture";

    private const int Looks = 3;
    /// <summary>
    /// Radius of the level middle. Height is 0 up to here, so the box collider in Skin, 2 * Flat
    /// wide and with its top at 0, matches the ground seen there.
    /// </summary>
    private const float Flat = 120;
    private const float HillHeight = 16;

    /// <summary>
    /// Indexed by the number of the climate. A climate without an entry here gets no skin, since
    /// FindSkin checks the index first.
    /// </summary>
    private static readonly string[] Kinds = ["oak", "spruce", "palm"];
    /// <summary>
    /// Lies 12 below Country at the same point, so the plane does not show through the nearer
    /// ground.
    /// </summary>
    private static readonly Terrain Around = new(3000, 50, 0.3f, (x, z) => Height(x, z) - 12, (_, _) => default);
    /// <summary>
    /// The top stands at 16 * 0.95 = 15.2 and the rim at 16 * -0.05 = -0.8, which sinks the edge
    /// below the hill's base.
    /// </summary>
    private static readonly Terrain Hill =
        new(170, 50, 1, (x, z) => HillHeight * (Maths.Ease(170, 85, new Vector2(x, z).Length()) - 0.05f), (_, _) => default);

    /// <summary>Level in the middle, with dry patches, and rolling towards its edge.</summary>
    public static Countryside Country { get; } = new(Height, (x, z, shares) =>
        LandForms.Cover(shares, GroundLayer.Dry, Maths.Ease(0.5f, 0.7f, Noise.Smooth(x / 40, z / 40, 5))));

    /// <summary>
    /// The climate's number is cast straight to EnumLSWeather, so the two enums must keep matching
    /// values.
    /// </summary>
    public static List<ClassLandscape> Landscapes() => [.. Enum.GetValues<Climate>().Select(climate => new ClassLandscape
    {
        name = $"{climate}",
        landscape_name = $"landscapes/skin/{(int)climate}",
        light_intensity = 2.8f,
        weather_type = (sc_ls_castle.EnumLSWeather)climate,
    })];

    private static float Height(float x, float z) =>
        Maths.Ease(Flat, 500, new Vector2(x, z).Length()) * (2 + 8 * Noise.Smooth(x / 150, z / 150, 3));

    /// <summary>
    /// Packs climate and look into one number: 7 is climate 7 / 3 = 2 with look 7 % 3 = 1. A name
    /// that is not a number gives null.
    /// </summary>
    [Resource("landscapes/skin-material/*")]
    private static Material? FindMaterial(string name) =>
        int.TryParse(name, out int number) ? Country.Dress((Climate)(number / Looks), number % Looks, Relief.Hills) : null;

    [Resource("landscapes/skin/*")]
    private static Template? FindSkin(string name) =>
        int.TryParse(name, out int climate) && Kinds.HasIndex(climate) ? new Template($"Skin {name}", () => Skin(climate)) : null;

    private static Entity Skin(int climate)
    {
        var root = new Entity("Skin") { Layer = Layers.Ground };
        root.Add(new BoxCollider { Center = Vector3.Down, Size = new(2 * Flat, 2, 2 * Flat), Material = PhysicsMaterials.Ground });
        var (woods, plane) = (root.AddChild("Trees"), root.AddChild("Plane"));
        // No tree stands within 90 of the middle, which keeps the fight clear; farther out they
        // grow in patches where the noise exceeds 0.55.
        woods.Add(new Scenery { Fineness = Vegetation.TreeFineness }).Scatter(
            [Vegetation.ModelOf(Kinds[climate])], Vector2.Zero, 260, 900, Height,
            (x, z) => new Vector2(x, z).Length() > 90 ? Maths.Ease(0.55f, 0.7f, Noise.Smooth(x / 70, z / 70, 9)) : 0,
            tint: (_, _) => 0x5C7A3A);
        root.Add(new sc_landscape_fon { fon = [plane], trees = [woods] });
        // The inverse of FindMaterial's split: climate 1 asks for materials 3, 4 and 5. Ground and
        // plane share the list so that their looks agree.
        string[] materials = [.. Enumerable.Range(climate * Looks, Looks).Select(number => $"landscapes/skin-material/{number}")];
        return root.Add(new sc_terrain_fight
        {
            trees = woods,
            mesh_terrain = root.Add(Country.Surface()),
            mesh_terrain_plane = plane.Add(new TerrainRenderer(Around)),
            res_mat_terrain = new(materials),
            res_mat_terrain_plane = new(materials),
        }).Entity;
    }

    [Resource(Backdrop)]
    private static Entity BuildBackdrop()
    {
        const float Reach = 32;
        var root = new Entity("Castle backdrop") { Active = false };
        var child = root.AddChild("Child");
        var hill = child.AddChild("Hill", Vector3.Forward * 260);
        var card = hill.AddChild("Castle", Vector3.Up * (HillHeight + Reach - 6));
        // The card is 192 by 64, the same 3 to 1 as the 1152 by 384 portrait, so the castle is not
        // stretched. Change Reach or the framing only with that in mind.
        card.LocalScale = new Vector3(6 * Reach, 2 * Reach, 1);
        var castle = card.Show(Meshes.Quad, new Material("Castle") { Shading = Shading.Flat, Color = Color.Hex(0xDCE4EE) });
        var framing = new Framing { Width = 1152, Height = 384, Turn = Quaternion.Identity, Centre = new(0, Reach - 2, 0), Reach = Reach };
        // The order of tex_castle matters to whoever picks by index: 0 is fully clear and shows no
        // castle, 1 is the castle and 2 the town.
        return root.Add(new sc_fon_castle
        {
            child = child,
            mesh_castle = castle,
            mesh_ground = hill.Add(new TerrainRenderer(Hill)),
            tex_castle = [Texture.Filled(1, 1, Color.Clear), Portrait(town: false), Portrait(town: true)],
        }).Entity;

        Texture Portrait(bool town) => Portraits.Of(new Template("Castle", () =>
        {
            var scenery = new Entity("Castle").Add<Scenery>();
            var walls = new Stronghold(scenery, Matrix4x4.Identity);
            (town ? (Action)walls.RaiseTown : walls.Raise)();
            return scenery.Entity;
        }), framing);
    }

    [Resource(LoadingPicture)]
    private static Entity BuildLoadingPicture()
    {
        var root = new Entity("Loading picture") { LocalPosition = new Vector3(1, 1, 0), LocalScale = new Vector3(0.05f) };
        string[] places = ["Castle", "Town", "Village"];
        root.Add<gui_image>();
        return root.Add(new sc_loading_image
        {
            texture = Array.ConvertAll(places, place => Resources.Need<Texture>($"pictures/places/{place}/0")),
        }).Entity;
    }
}

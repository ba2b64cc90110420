/*
 * Makes the wide land around a terrain and serves it as a resource. PathOf names it by relief and
 * climate, Find turns the end of such a path into a Template, and Build sets up the entity for it.
 * Shapes holds one Terrain for each relief, shared by its climates, which differ here in material
 * and trees. Height feeds the ground, the slopes in Cover and the footing of the trees, so a
 * change to it moves all three.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using Climate = drel_landscape.EnumTerrainLandscape;

namespace Oathfield.Scenes;

/// <summary>The land from the edge of a terrain to the horizon.</summary>
public static class Backgrounds
{
    private const float Edge = LandForms.Extent / 2f;
    private const float Reach = 5200;

    /// <summary>Within the terrain's square it lies this low, out of sight.</summary>
    private const float Hidden = -45;

    private static readonly Dictionary<Relief, Terrain> Shapes = Enum.GetValues<Relief>().ToDictionary(
        relief => relief, relief => new Terrain(Reach, 300, 0.3f, (x, z) => Height(relief, x, z), (x, z) => Cover(relief, x, z)));

    public static string PathOf(Relief relief, Climate climate) => $"landscapes/background/{relief}/{climate}";

    public static IEnumerable<Action> Preparations() => Shapes.Values.Select(shape => (Action)shape.Prepare);

    [Resource("landscapes/background/*")]
    private static Template? Find(string path) =>
        path.Split('/') is [var shape, var kind] && Enum.TryParse(shape, out Relief relief) && Enum.TryParse(kind, out Climate climate)
            ? new Template(PathOf(relief, climate), () => Build(relief, climate))
            : null;

    private static Entity Build(Relief relief, Climate climate)
    {
        var root = new Entity("Background");
        var ground =
            new Material("Background") { Shading = Shading.Splat }.SetFloat("_Noise", climate == Climate.WinterLandscape ? 0.05f : 0.3f);
        root.Add(new TerrainRenderer(Shapes[relief]) { Material = ground });
        root.Add(new drel_terrain_fon { mat_terrain = ground });
        if (climate != Climate.DesertLandscape && Stage.HasDisplay)
        {
            bool isWinter = climate == Climate.WinterLandscape;
            Model[] trees = isWinter || relief == Relief.Mountains
                ? [Vegetation.ModelOf("spruce")]
                : [Vegetation.ModelOf("spruce"), Model.Of(Art.Models.Nature.Woods.Copse)];
            // Trees follow the woods that Cover marks, with their feet set 3 below Height.
            root.Add(new Scenery { CastsShadows = false }).Scatter(
                trees, Vector2.Zero, 1250, 16000, (x, z) => Height(relief, x, z) - 3, (x, z) => Cover(relief, x, z).Forest, 1.3f, 2.1f,
                (x, z) => isWinter ? 0x425E46 : new Colour(0x46, 0x64, 0x3A).Mix(0x64803C, Noise.Smooth(x / 40, z / 40, 3)));
        }

        return root;
    }

    private static float Height(Relief relief, float x, float z)
    {
        var (hills, peaks) = relief switch
        {
            Relief.Plain => (90, 330),
            Relief.Mountains => (330, 1300),
            _ => (190, 520),
        };
        float away = new Vector2(x, z).Length();
        // Folds the noise into ridges: 0.5 gives a crest of 1 and 0.8 gives 0.4, which squaring
        // then lowers to 0.16.
        float crest = 1 - MathF.Abs(2 * Noise.Layered(x / 1300 + 0.3f * Noise.Smooth(x / 500, z / 500, 4), z / 1300, 4, 5) - 1);
        float height = 6 + Maths.Ease(Edge, 1300, away) * hills * Noise.Layered(x / 480, z / 480, 5, 2)
            + Maths.Ease(1100, 3600, away) * peaks * crest * crest * (0.35f + Noise.Layered(x / 900, z / 900, 5, 7)) * 0.8f;
        if (relief == Relief.Coast)
        {
            // Beyond the edge the shore goes on as it is at z = -Edge, while the hills come in
            // with falling z: at 1000 from the middle they are full 200 past the edge.
            height = LandForms.Shore(x, MathF.Max(z, -Edge))
                + height * Maths.Ease(LandForms.ShoreDistance - 40, -Edge - away * 0.2f, z);
        }

        // Measured as a square, like the terrain: Hidden up to Edge - 40 and at full height from
        // Edge - 5, so the land overlaps the rim and leaves no gap.
        return float.Lerp(Hidden, height, Maths.Ease(Edge - 40, Edge - 5, MathF.Max(MathF.Abs(x), MathF.Abs(z))));
    }

    /// <summary>The three marks are the shares of rock, of the heights' cover, and of woods.</summary>
    private static Cover Cover(Relief relief, float x, float z)
    {
        const float step = 12;
        var (height, patches) = (Height(relief, x, z), Noise.Layered(x / 260, z / 260, 4, 6));
        float slope = new Vector2(Height(relief, x + step, z) - height, Height(relief, x, z + step) - height).Length() / step;
        // Away from the mountains one noise parts the two covers: the heights' cover begins below
        // 0.5 and the woods above it.
        float heights = relief == Relief.Mountains
            ? Maths.Ease(520, 680, height + 300 * (patches - 0.5f) - slope * 120)
            : Maths.Ease(0.5f, 0.3f, patches) * 0.7f;
        float rock = Maths.Ease(0.45f, 0.8f, relief == Relief.Mountains ? slope + height / 1400 : slope * 0.75f) * (1 - heights);
        // The last factor is 0 up to a height of 3, which keeps trees off the waterline and out of
        // the sunken part within the terrain's square.
        return new Cover(
            rock, heights, Maths.Ease(0.5f, 0.56f, patches) * (1 - rock) * Maths.Ease(420, 300, height) * Maths.Ease(3, 8, height));
    }
}

using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Nature;
using Oathfield.Art.Models.War;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>What stands behind the preview's figure, which is at the origin with the camera at -z.</summary>
internal static class PreviewBackdrops
{
    public const string Camp = "backdrops/camp";
    public const string Street = "backdrops/street";
    public const string CastleYard = "backdrops/castle-yard";
    public const string Wayside = "backdrops/wayside";

    private const string Landscape = "backdrops/landscape/";
    private const int LandscapeKinds = 13;
    private const int Climates = 3;
    private const int Variants = 2;
    private const int Coast = 3;

    private static readonly GroundPalette[] Grounds =
    [
        GroundPalette.Meadow,
        new(0xE4EAF0, 0xC4D0E0, 0xD8DCE0, 0x9C9488, 0x7C8088, 0xD8D8D4),
        new(0xCDB07A, 0xB89660, 0xD8BE88, 0xA88458, 0x9C7C5C, 0xDCC494),
    ];

    [Resource(Camp)]
    private static Entity BuildCamp()
    {
        var things = Land("Camp", relief: 1, climate: 0, seed: 0);
        things.Add(Model.Of(Tent.Pavilion), new(-3.4f, 0, 11), 160, tint: 0x9E3830);
        things.Add(Model.Of(Tent.Pavilion), new(4.6f, 0, 17), 205, tint: 0x2F5B94);
        things.Add(Model.Of(Tent.Pavilion), new(-1, 0, 27), 170, tint: 0xC9A254);
        things.Add(Model.Of(Tent.Pavilion), new(12, 0, 24), 220, tint: 0x9E3830);
        things.Add(Model.Of(Tent.Pavilion), new(-12, 0, 22), 140, tint: 0x2F5B94);
        things.Add(Model.Of(SiegeWorks.Stakes), new(6, 0, 10), 20);
        things.Add(Model.Of(SiegeWorks.Campfire), new(2.1f, 0, 10), scale: 0.8f);
        return things.Entity;
    }

    [Resource(Street)]
    private static Entity BuildStreet()
    {
        var things = Land("Street", relief: 0, climate: 0, seed: 1);
        things.Add(Model.Of(House.Tiled), new(-6, 0, 13), 150);
        things.Add(Model.Of(House.Thatched), new(6.5f, 0, 15), 215);
        things.Add(Model.Of(House.Tiled), new(0, 0, 28), 185);
        return things.Entity;
    }

    [Resource(CastleYard)]
    private static Entity BuildCastleYard()
    {
        var things = Land("Castle yard", relief: 0, climate: 0, seed: 2);
        things.Add(Model.Of(Castle.Gatehouse), new(0, 0, 28), 180);
        things.Add(Model.Of(Castle.RoofedTower), new(-14, 0, 28));
        things.Add(Model.Of(Castle.RoundTower), new(14, 0, 28));
        return things.Entity;
    }

    /// <summary>Wherever the army stands on the map: a kind is a relief times three plus a climate, and the last is open water.</summary>
    [Resource(Wayside)]
    private static Entity BuildWayside() => new Entity("Wayside").Add(new sc_bs_landscape_interior
    {
        res_lanscape = [.. Enumerable.Range(0, LandscapeKinds).Select(VariantsOf)],
        lanscape = [.. Enumerable.Range(0, LandscapeKinds).Select(_ => new ClassTransform { _transform = new Entity[Variants] })],
    }).Entity;

    private static ResourcesTransforms VariantsOf(int kind) =>
        new([.. Enumerable.Range(0, Variants).Select(variant => Landscape + (kind * Variants + variant))]);

    [Resource(Landscape + "*")]
    private static Entity BuildLandscape(string number)
    {
        int seed = int.Parse(number);
        int kind = seed / Variants;
        return Land("Landscape", Math.Min(kind / Climates, Coast), kind % Climates, seed).Entity;
    }

    /// <summary>A level clearing among hills as high as the relief asks, or by the water; gives the scenery to stand things in.</summary>
    private static Scenery Land(string name, int relief, int climate, int seed)
    {
        float Height(float x, float z)
        {
            if (relief == Coast)
                return -3 * Maths.Clamp01((z - 8) / 30);

            float away = Maths.Clamp01((new Vector2(x, z).Length() - 36) / 160);
            return away * away * (6 + 22 * relief) * (1.2f + MathF.Sin(x * 0.021f + seed) * MathF.Cos(z * 0.017f + 2 * seed));
        }

        float Trodden(float x, float z) => Maths.Clamp01(1.5f - new Vector2(x, (z - 1) / 2.5f).Length() / 1.6f);
        float Wooded(float x, float z) => z > 42 && relief != Coast ? 0.55f + 0.45f * MathF.Sin(x * 0.06f + seed) : 0;

        var root = new Entity(name);
        var land = new Terrain(400, 100, 0.04f, Height, (x, z) => new Cover(Trodden(x, z)));

        // The stage hangs high in the air, where the ground would otherwise be all rock and snow.
        var ground = Grounds[climate] with { Heights = new Vector3(0, 5000, 5000) };
        root.AddChild("Ground").Add(new TerrainRenderer(land) { Material = ground.ToMaterial() });
        if (relief == Coast)
            root.AddChild("Sea", new Vector3(0, -0.5f, 0)).Show(WaterSheet.Over((x, z) => Height(x, z) + 0.5f, 400, 2, 0.2f));

        var things = root.Add<Scenery>();
        Model[] trees = climate switch
        {
            0 => [Model.Of(Trees.Oak), Model.Of(Trees.Birch), Model.Of(Trees.Conifer)],
            1 => [Model.Of(Trees.Conifer), Model.Of(Trees.Dead)],
            _ => [Model.Of(Undergrowth.Boulder), Model.Of(Trees.Bush)],
        };
        things.Scatter(trees, new Vector2(0, 110), 90, 420, Height, Wooded);
        if (climate == 0)
        {
            Model[] grass = [Model.Of(Undergrowth.Tuft), Model.Of(Undergrowth.Tuft), Model.Of(Undergrowth.Flowers)];
            float Grown(float x, float z) => Height(x, z) < -0.1f ? 0 : 0.8f - 3 * Trodden(x, z);
            things.Scatter(grass, new Vector2(0, 8), 9, 900, Height, Grown, 0.4f, 0.8f, (_, _) => ground.Grass);
        }

        return things;
    }
}

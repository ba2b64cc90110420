using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Kit;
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
    private const int HousesInARow = 5;

    internal static readonly GroundPalette[] Grounds =
    [
        GroundPalette.Meadow with { Grass = 0x566C36, Shade = 0x3E5630, Dry = 0x7A7442 },
        new(0xE4EAF0, 0xC4D0E0, 0xD8DCE0, 0x9C9488, 0x7C8088, 0xD8D8D4),
        new(0xCDB07A, 0xB89660, 0xD8BE88, 0xA88458, 0x9C7C5C, 0xDCC494),
    ];

    /// <summary>By climate: what grows, its colour, and how many places are tried for it.</summary>
    internal static readonly (Action<MeshBuilder> Tree, Colour Leaves, int Tries)[][] Woodlands =
    [
        [(Woods.Oak, 0x5E7A36, 130), (Woods.Beech, 0x70863A, 110), (Woods.Spruce, 0x46643E, 200)],
        [(Woods.Spruce, 0x6C8478, 300), (Woods.BareOak, 0xFFFFFF, 70)],
        [(Woods.Palm, 0x6E8440, 50), (Woods.Acacia, 0x7C8444, 30), (Woods.Crag, 0xB09470, 70)],
    ];

    [Resource(Camp)]
    private static Entity BuildCamp()
    {
        var things = Land("Camp", relief: 0, climate: 0, seed: 0);
        new Stronghold(things, Scenery.Place(new(34, 5, 330), 25), Resources.Need<Texture>($"flags/{(int)EnumClanName.Germany}")).Raise();
        things.Add(Model.Of(Tent.Pavilion), new(-5.2f, 0, 17), 160, tint: 0x9E3830);
        things.Add(Model.Of(Tent.Pavilion), new(8, 0, 27), 205, tint: 0x2F5B94);
        things.Add(Model.Of(Tent.Pavilion), new(-5, 0, 38), 170, tint: 0xC9A254);
        things.Add(Model.Of(Tent.Pavilion), new(15, 0, 26), 220, tint: 0x9E3830);
        things.Add(Model.Of(Tent.Pavilion), new(-12, 0, 22), 140, tint: 0x2F5B94);
        things.Add(Model.Of(SiegeWorks.Stakes), new(6, 0, 10), 20);
        Put(things, Clutter.Butt, 3.9f, 21, 200);
        Put(things, Clutter.Barrels, -2.7f, 9, 20);
        return things.Entity;
    }

    [Resource(Street)]
    private static Entity BuildStreet()
    {
        var things = Land("Street", relief: 0, climate: 0, seed: 1, paved: true);
        Put(things, Clutter.Paving(26, 44), 0, 14);
        for (int i = 0; i < HousesInARow; i++)
        {
            Put(things, Houses.Town(i), -10.5f, 8 + i * 8, 90);
            Put(things, Houses.Town(i + HousesInARow), 10.5f, 10 + i * 8, 270);
        }

        Put(things, Houses.Temple, 0, 54, 180);
        Put(things, Clutter.Stall(0), -3.8f, 14, 130);
        Put(things, Clutter.Well, 3, 17);
        Put(things, Clutter.Barrels, 4.6f, 9, 20);
        return things.Entity;
    }

    [Resource(CastleYard)]
    private static Entity BuildCastleYard()
    {
        var things = Land("Castle yard", relief: 0, climate: 0, seed: 2);
        Put(things, Towers.Gatehouse, 0, 42, 180);
        foreach (int side in (int[])[-1, 1])
        {
            Put(things, Walls.Plain(44), side * 27, 42, 180);
            Put(things, Towers.Round(), side * 21, 42);
        }

        Put(things, Houses.Shed, -9, 22, 140);
        Put(things, Clutter.Butt, 4.2f, 13, 200);
        Put(things, Clutter.Cart, 8, 20, 240);
        Put(things, Clutter.Crates, -4.4f, 11, 30);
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

    private static void Put(Scenery things, KitPiece piece, float x, float z, float yaw = 0) => things.Add(piece, new(x, 0, z), yaw);

    /// <summary>A level clearing among hills as high as the relief asks, or by the water; gives the scenery to stand things in.</summary>
    private static Scenery Land(string name, int relief, int climate, int seed, bool paved = false)
    {
        float Height(float x, float z)
        {
            if (relief == Coast)
            {
                return -3 * Maths.Clamp01((z - 8) / 30);
            }

            float away = Maths.Clamp01((new Vector2(x, z).Length() - 36) / 160);
            return away * away * (6 + 22 * relief) * (1.2f + MathF.Sin(x * 0.021f + seed) * MathF.Cos(z * 0.017f + 2 * seed));
        }

        float Trodden(float x, float z) => Maths.Clamp01(1.5f - new Vector2(x, (z - 0.4f) / 1.6f).Length() / 1.1f);
        float Wooded(float x, float z) =>
            z > 52 && MathF.Abs(x) > 0.19f * z && relief != Coast ? 0.55f + 0.45f * MathF.Sin(x * 0.06f + seed) : 0;

        var root = new Entity(name);
        var land = new Terrain(400, 100, 0.04f, Height, (x, z) => new Cover(Trodden(x, z)));

        // The stage hangs high in the air, where the ground would otherwise be all rock and snow.
        var ground = Grounds[climate] with { Heights = new Vector3(0, 5000, 5000) };
        root.AddChild("Ground").Add(new TerrainRenderer(land) { Material = ground.ToMaterial() });
        if (relief == Coast)
        {
            root.AddChild("Sea", new Vector3(0, -0.5f, 0)).Show(WaterSheet.Over((x, z) => Height(x, z) + 0.5f, 400, 2, 0.2f));
        }

        var things = root.Add(new Scenery { Fineness = Vegetation.TreeFineness });
        foreach (var (tree, leaves, tries) in Woodlands[climate])
        {
            things.Scatter([Model.Of(tree)], new Vector2(0, 110), 90, tries, Height, Wooded, tint: (_, _) => leaves);
        }

        things.Fineness = 1;
        if (climate == 0 && !paved)
        {
            Model[] grass = [Model.Of(Undergrowth.Tuft), Model.Of(Undergrowth.Tuft), Model.Of(Undergrowth.Flowers)];
            float Grown(float x, float z) => Height(x, z) < -0.1f ? 0 : 0.8f - 3 * Trodden(x, z);
            things.Scatter(grass, new Vector2(0, 7), 9, 2200, Height, Grown, 0.3f, 0.6f, (_, _) => ground.Grass);
        }

        return things;
    }
}

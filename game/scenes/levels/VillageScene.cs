using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Kit;
using Oathfield.Art.Models.Nature;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using static Oathfield.Scenes.VillageLand;

namespace Oathfield.Scenes;

/// <summary>An open village at a crossroads. Armies come in by opposite roads, beside which the ground is kept clear for them.</summary>
[Scene(nameof(EnumScene.Village), (int)EnumScene.Village)]
public sealed class VillageScene : BattleScene
{
    private const float CampDistance = 58;

    /// <summary>Catapults halt so far from the crossroads, before the first fences.</summary>
    private const float CatapultLine = 62;

    private static readonly KitPiece Barn = new("barn",
        (mesh, style) => (style.IsSouthern ? Farm.Granary : (Action<MeshBuilder>)Farm.Barn)(mesh),
        Solid.Box(Vector3.Down, new Vector3(11.2f, 6, 7.2f), Stuff.Wood));

    private static readonly KitPiece Mill = KitPiece.Of(Farm.Mill, Solid.Column(Vector3.Down, 3.3f, 12));
    private static readonly KitPiece Fence =
        KitPiece.Of(Farm.Fence, Solid.Box(Vector3.Down, new Vector3(Farm.FenceLength, 3.5f, 0.3f), Stuff.Guard));

    private static readonly KitPiece FieldWall = KitPiece.Of(Farm.FieldWall,
        Solid.Box(Vector3.Down, new Vector3(Farm.FenceLength, 2, 0.5f)),
        Solid.Box(Vector3.Zero, new Vector3(Farm.FenceLength, 2.5f, 0.5f), Stuff.Guard));

    private static readonly KitPiece Reeds =
        new("reeds", (mesh, _) => Farm.Reeds(mesh)) { Tint = style => style.IsNorthern ? 0x94845C : 0x62783C };

    private static readonly KitPiece Washing = KitPiece.Of(Farm.Washing);
    private static readonly KitPiece Hives = KitPiece.Of(Farm.Hives, Solid.Box(Vector3.Zero, new Vector3(2.4f, 2.5f, 0.7f), Stuff.Guard));
    private static readonly KitPiece Flowers = InSeason("flowers", Undergrowth.FlowerBed);
    private static readonly KitPiece Corn = InSeason("corn", Farm.Corn);
    private static readonly KitPiece Cabbages = InSeason("cabbages", Farm.Cabbages);
    private static readonly KitPiece Stook = InSeason("stook", Farm.Stook);

    private static readonly Model Pond =
        WaterSheet.Over((x, z) => Height(x + PondPlace.X, z + PondPlace.Z) - PondPlace.Y, reach: 14, deep: 0.7f);

    /// <summary>Where each cottage stands and which way its door looks.</summary>
    private static readonly (float X, float Z, float Yaw)[] Cottages =
    [
        (-10, -19, 84), (-11, -31, 95), (-10, -42, 88), (10, -21, -96), (12, -34, -85), (22, -11, 6), (35, -10, -5), (-23, -11, -8),
        (-37, -10, 4), (11, 22, -84), (10, 35, -95), (36, 11, 176), (-10, 39, 93),
    ];

    /// <summary>
    /// Yards of 8 m square that houses hide from the roads, and which way the green lies.
    /// An ambush waits in one of them.
    /// </summary>
    private static readonly (float X, float Z, float Yaw)[] Hideouts = [(18.6f, 22.4f, -90), (-24, -28.5f, 90)];

    private static readonly Colour[] Blossoms = [0xF0ECDC, 0xE8C440, 0xC84434, 0x8C84D0];

    private Site site;

    protected override (Vector3 Position, Vector3 Target) Overlook => (new Vector3(-14, Green + 19, -66), new Vector3(4, Green, 4));

    protected override bool CanBeVisited => true;

    protected override IEnumerable<Action> PrepareLevel() => Soil.Preparations();

    protected override void BuildLevel()
    {
        var air = Soil.Build(Game).Get<LevelAir>()!;
        (air.Hours, air.Bounce) = ([(-128, 31), (-150, 19), (130, 36)], 0.06f);
        PlayMusic();
        site = Site.On(Game, Height);
        if (!IsVisited)
        {
            Seaside.Ambience(site.Entity, "birds");
        }

        BuildHouses();
        BuildGreen();
        BuildMill();
        BuildFields();
        PlantMeadows();

        Level.horses = Level.catapults = !IsVisited;
        Level.spawn_height = 8;
        Level.spawn_points = [Ring(Vector3.Up * Green, 66, 4), Ring(Vector3.Up * Green, 78, 4), Ring(Vector3.Up * Green, 92, 4)];
        Level.spawn_area = [Camp(-1), Camp(1)];
        Level.catapult_stop_point = Point("Catapult stop", Vector3.Up * Green).Add(new sc_point_radius { radius = CatapultLine });
        PlaceBomb(Soil.At(0, 8 - CampDistance), (Soil.At(26, 24), 0), (Soil.At(-30, 3), 0));
        if (!IsVisited)
        {
            LayAmbush();
        }
    }

    protected override Visit PlanVisit()
    {
        var visit = new Visit(Game, site, Height, strollers: 10, sound: "village");
        visit.Arrive(start: new(-1, -22), gate: new(-0.5f, -46));
        visit.Houses(plots: [.. Cottages.Take(5).Select(cottage => new Vector2(cottage.X, cottage.Z))], tavern: new(22, 8));
        visit.Street(new(-1, -38), new(-1, -26), new(-0.7f, -13), new(-1, -1), new(0, 14), new(1, 28), new(1, 40));
        visit.Street(new(-38, 1), new(-26, 1), new(-13, 0.6f), new(-1, -1), new(12, -1), new(26, -1), new(38, -1));
        visit.Gossips(new(5.6f, 6), new(-5, -12), new(-7, 5.5f), new(17, 4));
        SetOutGreen(visit.Square);
        return visit;
    }

    private static void SetOutGreen(MarketDay green)
    {
        green.Put(
            (Market.Maypole, -4.6f, -4.6f, 0), (MarketDay.Greengrocer, 5.2f, -7.5f, -115), (MarketDay.Potter, -4.8f, 12.5f, 110),
            (MarketDay.Barrow, 3.6f, -15.5f, 30), (Market.Washing, 5.4f, 16.5f, 60), (Market.Bench, -8.2f, 7.6f, 170),
            (Furniture.Table(1), 27, 4.6f, 6));
        green.Fold("pig", 7.6f, -13.4f, 10);
        green.Fold("sheep", -6.4f, 19, 85);
        green.Hitch(11.5f, 12.5f, 20);
        green.Fowl("hen", -4, -16);
        green.Fowl("goose", 3.6f, 10);
    }

    private static KitPiece InSeason(string name, Action<MeshBuilder> build) => new(name, (mesh, style) =>
    {
        if (!style.IsNorthern)
        {
            build(mesh);
        }
    })
    {
        Tint = style => style.IsSouthern ? 0x7C8844 : 0xAE9250,
    };

    private static ClassSpawnArea Camp(int side) => new()
    {
        area = [Rectangle("Camp", Soil.At(0, side * CampDistance), side < 0 ? 0 : 180, 14, 5)],
        flag_point = Point("Flag point", Soil.At(side * 19, side * 41) + Vector3.Up * 0.4f, 90),
    };

    private static void LayAmbush() => new Entity("Ambush").Add(new le_soldiers_area
    {
        ambush = true,
        size_x = 7.5f,
        size_z = 7.5f,
        step = 1.5f,
        height = 3,
        random_pos_points = Array.ConvertAll(Hideouts, yard => Point("Hideout", Soil.At(yard.X, yard.Z), yard.Yaw)),
    });

    private void BuildHouses()
    {
        foreach (var (number, (x, z, yaw)) in Cottages.Index())
        {
            var house = site.PutLivedIn(Houses.Cottage(number), x, z, yaw);
            Beside(house, number % 3 == 0 ? Clutter.Woodpile : Clutter.Barrels, new Vector3(number % 2 == 0 ? 3 : -3, 0, 3.6f));
            Beside(house, Flowers, new Vector3(number % 2 == 0 ? -2.8f : 2.8f, 0, 4.4f), Blossoms[number % Blossoms.Length]);
            Beside(house, ((KitPiece[])[Washing, Clutter.Bush, Hives, Clutter.Bush])[number % 4], new Vector3(1, 0, -4.6f));
        }

        site.Put(Houses.Temple, -27, 21, 90);
        site.Put(Houses.Of(11, 7, floors: 2, variant: 1, thatched: true), 22, 12, 186);
        site.Put(Barn, 27, 34, 180);
        site.Put(Barn, 29, -25, -90);
        site.Put(Houses.Shed, -25, -21, 180);
        Line(FieldWall, new(-13, 25), new(-13, 31), new(-43, 31), new(-43, 12), new(-22, 12));
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-18, 35), (-44, -19), (18, -29), (43, 21), (17, 29), (-45, 35), (-19, -27)])
        {
            site.Put(Clutter.Tree, x, z, x * 31);
        }
    }

    private void Beside(Entity house, KitPiece piece, Vector3 offset, Colour? tint = null)
    {
        var place = house.PointToWorld(offset);
        site.Put(piece, place.X, place.Z, house.Euler.Y, tint);
    }

    private void BuildGreen()
    {
        site.Put(Clutter.Well, 4.5f, 3, 20);
        site.Put(Clutter.Tree, -8.5f, 9, 40);
        site.Put(Clutter.Stall(0), 11, -8, -50);
        site.Put(Clutter.Stall(2), -11, -8, 48);
        site.Put(Clutter.Cart, 13, 5.5f, 100);
        site.Put(Clutter.Banner, 7.5f, 11, 70);
        site.Put(Clutter.Cart, 21, -22, 15);
        site.Put(Clutter.Haystack, 36, 31);
        site.Put(Clutter.Haystack, 38, 36);

        var water = new Material("Pond").SetFloat("_Mirror", 1)
            .SetColor("_Shallows", Color.Hex(0x4A5C48)).SetColor("_Deeps", Color.Hex(0x2C4448));
        new Entity("Pond") { Position = PondPlace }.Show(Pond, water);
        for (int clump = 0; clump < 16; clump++)
        {
            var (sin, cos) = MathF.SinCos(2.6f + clump * 0.23f);
            site.Put(Reeds, PondPlace.X + sin * (6.4f + Noise.At(clump, 1)), PondPlace.Z + cos * 5.6f, clump * 47);
        }

        Graze("goose", 4, new Rect(PondPlace.X + 9, PondPlace.Z - 3, 2, 6));
        Graze("hen", 4, new Rect(33.5f, -29, 3, 6));
    }

    private void BuildMill()
    {
        var mill = site.Put(Mill, MillHill.X, MillHill.Y, 215);
        mill.AddChild("Sails", Farm.MillHub).Show(Farm.MillSails).Entity.Add<Turning>();
        Beside(mill, Clutter.Crates, new Vector3(3.6f, 0, 3));
        Beside(mill, Clutter.Cart, new Vector3(-6, 0, 2));
    }

    /// <summary>Every enclosure that men may enter is open on a whole side, so that no fight is caught at a gate.</summary>
    private void BuildFields()
    {
        Array.ForEach(Cornfields, field => Sow(Corn, field));
        Array.ForEach(Gardens, garden => Sow(Cabbages, garden));
        Line(Fence, new(23, -46), new(23, -79), new(65, -79));
        Line(Fence, new(41, -23), new(77, -23), new(77, -44));
        Line(Fence, new(-23, 48), new(-23, 78), new(-59, 78));
        Line(Fence, new(-15, -37), new(-15, -46), new(-27, -46), new(-27, -37));
        Line(FieldWall, new(52, 22), new(82, 22));
        site.Put(KitPiece.Of(Farm.Scarecrow), 40, -60, -60);
        site.Put(KitPiece.Of(Farm.Scarecrow), -38, 58, 140);
        for (int stook = 0; stook < 15; stook++)
        {
            site.Put(Stook, Stubble.X + 3 + stook % 5 * 5.5f + Noise.At(stook, 1), Stubble.Y + 3 + stook / 5 * 6, stook * 50);
        }

        site.Put(Clutter.Haystack, -52, 27);
        site.Put(Clutter.Haystack, 70, -52);
        Line(Fence, new(-74, -44), new(-53, -44), new(-53, -23), new(-74, -23), new(-74, -44));
        Graze("cow", 3, new Rect(-71, -41, 15, 7));
        Graze("sheep", 8, new Rect(-71, -32, 15, 7));
        for (int tree = 0; tree < 9; tree++)
        {
            var (row, column) = Math.DivRem(tree, 3);
            site.Put(Clutter.Tree, -28 - column * 12 - 4 * Noise.At(tree, 1), -58 - row * 12 - 4 * Noise.At(tree, 2), tree * 70);
        }
    }

    /// <summary>Flowers and bushes, which hinder nobody, and single trees away from the roads and the armies' ground.</summary>
    private void PlantMeadows()
    {
        for (int i = 0; i < 700; i++)
        {
            var place = new Vector2(Noise.At(i, 1, 4) - 0.5f, Noise.At(i, 2, 4) - 0.5f) * 2 * Reach;
            if (!IsMeadow(place))
            {
                continue;
            }

            bool isOutlying = place.Length() > 70 && MathF.Min(MathF.Abs(place.X), MathF.Abs(place.Y)) > 26;
            if (isOutlying && i % 3 == 0)
            {
                site.Put(i % 4 == 0 ? Clutter.Tree : i % 7 == 0 ? Clutter.Rock : Clutter.Bush, place.X, place.Y, i * 67);
            }
            else
            {
                site.Put(Flowers, place.X, place.Y, i * 67, Blossoms[(int)(Noise.Smooth(place.X / 20, place.Y / 20, 3) * 3.9f)]);
            }
        }
    }

    private void Sow(KitPiece crop, Rect field)
    {
        for (float x = Farm.PlotSide / 2; x < field.Width; x += Farm.PlotSide)
        {
            for (float z = Farm.PlotSide / 2; z < field.Height; z += Farm.PlotSide)
            {
                site.Put(crop, field.X + x, field.Y + z, Noise.At((int)x, (int)z) < 0.5f ? 0 : 180);
            }
        }
    }

    /// <summary>Lengths of fence or wall from corner to corner.</summary>
    private void Line(KitPiece length, params ReadOnlySpan<Vector2> corners)
    {
        for (int i = 1; i < corners.Length; i++)
        {
            var way = corners[i] - corners[i - 1];
            int count = Maths.CeilToInt(way.Length() / Farm.FenceLength);
            for (int piece = 0; piece < count; piece++)
            {
                var place = corners[i - 1] + way * (piece + 0.5f) / count;
                site.Put(length, place.X, place.Y, new Vector3(way.X, 0, way.Y).Heading - 90);
            }
        }
    }

    private static void Graze(string kind, int count, Rect pasture)
    {
        for (int beast = 0; beast < count; beast++)
        {
            var place = pasture.Position + pasture.Size * new Vector2((beast + 0.5f) / count, Noise.At(beast, count));
            Resources.Need<Template>($"animal/{kind}/v{(beast % 4 == 3 ? 2 : beast % 2)}")
                .Instantiate(Soil.At(place.X, place.Y), Quaternion.FromEuler(0, beast * 137, 0));
        }
    }

    private sealed class Turning : Component
    {
        private const float DegreesASecond = 28;

        protected override void OnFrame() => Entity.LocalEuler = new Vector3(0, 0, Time.Now * DegreesASecond);
    }
}

/*
 * Builds all that surrounds the arena fight: light, ground, a ring of bays with walls and
 * spectators, and a town beyond. Build runs these steps in turn and picks one of two towns by the
 * landscape in the campaign's hand-off, which Land and TownArms read with a fallback for when
 * there is none. Height shapes the terrain and also gives the buildings their footing, so the two
 * stay together when it changes. The sc_game instance must exist before Build is called, because
 * the lodge hands it the crowd's sound.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Kit;
using Oathfield.Art.Models.Nature;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>The arena as a place: its sand, its stands and their crowd, and the town behind them, late in the afternoon.</summary>
public static class ArenaGrounds
{
    /// <summary>
    /// Degrees taken up by one bay. Bay models are placed at the origin and only turned by bay *
    /// BayAngle, so a model must already stand at its proper distance along +Z.
    /// </summary>
    private const float BayAngle = 360f / Arena.Bays;
    private const float SeatWidth = 0.66f;
    /// <summary>
    /// Number of the flag flown when there is no hand-off or it names no town.
    /// </summary>
    private const int FreeTown = 11;

    private static readonly Colour Red = 0xA8322A;
    private static readonly Colour Blue = 0x2E5A9C;

    private static readonly Colour[] Dyes =
        [0x9A3A30, 0x3E5C8C, 0x5C7444, 0xC09A48, 0x7A5A40, 0xD8CCB0, 0x6A4468, 0x8C8478, 0xB0643A, 0x3C6864, 0x584838];

    /// <summary>
    /// Searched for again at each use and possibly absent, so readers check Alive() before taking
    /// anything from it.
    /// </summary>
    private static sc_fight_info? HandOff => SceneObjects.Find<sc_fight_info>(sc_fight_info.ObjectName);

    /// <summary>That of the town which the campaign has come from.</summary>
    private static Style Land => Site.StyleOf(HandOff.Alive() ? HandOff.landscape : 0);

    public static void Build()
    {
        BuildLight();
        BuildSand();
        var scenery = new Entity("Stands").Add<Scenery>();
        for (int bay = 0; bay < Arena.Bays; bay++)
        {
            BuildBay(scenery, bay);
        }

        var town = new Entity("Town").Add<Scenery>();
        // The summer town is built from castle pieces and tiled houses. Other lands use kit
        // pieces, which are asked for in the style of that land.
        if (Land == Style.Summer)
        {
            BuildTown(town);
        }
        else
        {
            BuildFarTown(town, Land);
        }
    }

    /// <summary>
    /// Takes the ordinary day and overrides what the arena needs. Only two values depend on the
    /// land: northern ground gets 0.35 of snow, and southern skies 0.15 of cloud in place of the
    /// day's own amount.
    /// </summary>
    private static void BuildLight()
    {
        // The sunlit sand and walls throw warm light back into the shade.
        var air = Atmosphere.Day with
        {
            SunYaw = 228,
            SunHeight = 40,
            SkyLight = new Colour(172, 180, 214).Light(1.05f),
            GroundLight = new Colour(196, 160, 112).Light(0.8f),
            CloudShade = new(0.15f, 420),
            Snow = Land.IsNorthern ? 0.35f : 0,
            Clouds = Land.IsSouthern ? 0.15f : Atmosphere.Day.Clouds,
        };
        Sky.Atmosphere = air;
        var light = new Entity("Light");
        var sun = light.Add(new Light { Intensity = 1.5f, Color = Color.Hex(0xFFE2BC) });
        // The sun is set from the same atmosphere that the sky received, so that light and sky
        // agree.
        sun.ShineLike(air);
        light.Add(new drel_light { directional_light = sun });
    }

    private static void BuildSand()
    {
        var ground = new Entity("Sand") { Layer = Layers.Ground };
        // Centred at -1 and 2 high, so its top lies exactly at height 0. It reaches 30 from the
        // middle each way, which is the flat floor that fighters stand on.
        ground.Add(new BoxCollider { Center = new(0, -1, 0), Size = new(60, 2, 60), Material = PhysicsMaterials.Sand });
        var land = new Terrain(900, 160, 0.03f, Height, (x, z) => new Cover(Path: Maths.Ease(60, 30, MathF.Sqrt(x * x + z * z))));
        // The second branch reads the hand-off without a check. That holds because with no
        // hand-off Land is the style of landscape 0, so landscape 0 has to remain the summer one.
        var palette = Land == Style.Summer
            ? GroundPalette.Meadow with { Earth = 0xA08460 }
            : PreviewBackdrops.Grounds[(int)LevelGround.ClimateOf(HandOff!.landscape)];
        ground.Add(new TerrainRenderer(land) { Material = palette.ToMaterial() });
        ground.AddChild("Floor").Show(Arena.Floor);
    }

    /// <summary>Level under the arena, rising to the castle behind the lord's box and to hills all round.</summary>
    private static float Height(float x, float z)
    {
        // The hill is full height within 26 of (18, 96) and gone at 62. The arena's middle is
        // about 98 away from that point, so the hill never reaches it.
        float castleHill = 14 * Maths.Ease(62, 26, Vector2.Distance(new(x, z), new(18, 96)));
        // Inside 130 the outer hills add nothing, which leaves the land at -0.05, just under the
        // collider's top at 0. Move the 130 inwards and the ground would begin to rise nearer to
        // the stands.
        return castleHill - 0.05f + Maths.Ease(130, 520, MathF.Sqrt(x * x + z * z)) * (30 + 110 * Noise.Smooth(x / 190, z / 190, 5));
    }

    /// <summary>
    /// Bay 0 is the lord's lodge, two opposite bays are gates and the others are stands with a
    /// crowd. With 16 bays, for example, the half is 8 and the quarter 4, so bays 4 and 12 are
    /// gates, at 90 and 270 degrees.
    /// </summary>
    private static void BuildBay(Scenery scenery, int bay)
    {
        float yaw = bay * BayAngle;
        var turn = Quaternion.FromEuler(0, yaw, 0);
        bool secondHalf = bay > Arena.Bays / 2;
        if (bay == 0)
        {
            BuildLodge(scenery);
        }
        else if (bay % (Arena.Bays / 2) == Arena.Bays / 4)
        {
            scenery.Add(Model.Of(Arena.Gate), Vector3.Zero, yaw, arms: Resources.Need<Texture>(secondHalf ? "flag_39" : "flag_37"));
        }
        else
        {
            // The flag is looked up by bay number, so more bays need more textures under flags/.
            scenery.Add(
                Model.Of(Arena.Stand), Vector3.Zero, yaw, tint: bay % 2 == 0 ? Blue : Red, arms: Resources.Need<Texture>($"flags/{bay}"));
            SeatCrowd(scenery, bay, turn);
        }

        // Picks bays 1, 3, 6, 8, 11, 13 and so on. The extra half of BayAngle moves the brazier
        // from the middle of the bay to its border with the next.
        if (bay % 5 is 1 or 3)
        {
            var pier = Quaternion.FromEuler(0, yaw + BayAngle / 2, 0) * new Vector3(0, Arena.WallHeight + 0.5f, Arena.Radius + 0.3f);
            scenery.Add(Model.Of(Arena.Brazier), pier);
            Resources.Need<Template>("effects/fire").Instantiate(pier + Vector3.Up * 0.95f, Quaternion.Identity).LocalScale =
                new Vector3(0.75f);
        }

        // Measured at Radius + 2, beyond the wall box's outer face at Radius + 1.8, so that
        // neighbouring boxes meet without a gap at the corners.
        float width = 2 * Arena.HalfWidth(Arena.Radius + 2);
        var wall = new Entity("Wall") { Layer = Layers.Buildings, Rotation = turn };
        wall.Add(
            new BoxCollider { Center = new(0, 1.3f, Arena.Radius + 0.8f), Size = new(width, 3, 2), Material = PhysicsMaterials.Stone });
        // A second barrier behind the wall, from the ground up to 8 and between Radius + 3 and
        // Radius + 5. It stops what flies over the wall, whose box ends at 2.8.
        var stand = new Entity("Stand") { Layer = Layers.Buildings, Rotation = turn };
        stand.Add(new BoxCollider { Center = new(0, 4, Arena.Radius + 4), Size = new(width + 2, 8, 2), Material = PhysicsMaterials.Wood });
    }

    /// <summary>Those of the clan whose town the campaign has come from.</summary>
    private static Texture TownArms()
    {
        // The list pattern matches only if FU_1 has at least one entry, and takes the first. A
        // null or empty FU_1 therefore falls back to FreeTown, just as a missing hand-off does.
        int arms = HandOff.Alive() && HandOff.FU_1 is [var town, ..] ? sc_info.ArmsOf(town.clan, HandOff.global_map_player) : FreeTown;
        return Resources.Need<Texture>($"flags/{arms}");
    }

    private static void BuildLodge(Scenery scenery)
    {
        scenery.Add(Model.Of(Arena.Lodge), Vector3.Zero, tint: 0x7E1E2A, arms: TownArms());
        scenery.Add(Model.Of(Arena.Onlooker), new Vector3(-0.6f, Arena.LodgeFloor + 0.62f, Arena.Radius + 0.6f), 0, 1.1f, 0xD8A830);
        scenery.Add(Model.Of(Arena.HoodedOnlooker), new Vector3(0.6f, Arena.LodgeFloor + 0.62f, Arena.Radius + 0.6f), 0, 1.05f, 0x2E5A9C);

        // The banner hangs clear of the wall, and the camera must not slip behind it.
        new Entity("Banner") { Layer = Layers.Buildings }
            .Add(new BoxCollider { Center = new(0, 2.2f, Arena.Radius - 0.4f), Size = new(2.4f, 4.4f, 1) });
        // Not spatial, so the murmur is equally loud wherever the camera is.
        var murmur = new AudioSource { Clip = BattleTables.Clip("town"), Loop = true, Spatial = false, PlayOnEnable = true };
        sc_game.instance.sound = new Entity("Crowd").Add(murmur);
    }

    private static void SeatCrowd(Scenery scenery, int bay, Quaternion turn)
    {
        // The plain onlooker is listed twice, so it is drawn about twice as often as the hooded or
        // the cheering one.
        Model[] people =
            [Model.Of(Arena.Onlooker), Model.Of(Arena.Onlooker), Model.Of(Arena.HoodedOnlooker), Model.Of(Arena.CheeringOnlooker)];
        // Seeded with the bay's number, so that the bays do not all show the same crowd.
        var luck = new Luck(bay);
        for (int tier = 0; tier < Arena.Tiers; tier++)
        {
            var middle = Arena.Seat(tier);
            // Half a seat is taken off each end, so that nobody sits across the border into the
            // next bay.
            float half = Arena.HalfWidth(middle.Z) - SeatWidth / 2;
            // The step varies from about 0.59 to 0.89, which leaves uneven gaps between people.
            for (float x = -half; x <= half; x += SeatWidth * luck.Range(0.9f, 1.35f))
            {
                float yaw = bay * BayAngle + luck.Range(-22f, 22f);
                var dye = Dyes[luck.Range(0, Dyes.Length)];
                // Seats are worked out as if for bay 0, facing along Z, and the turn then carries
                // them to their own bay.
                scenery.Add(people[luck.Range(0, people.Length)], turn * (middle with { X = x, Z = middle.Z - 0.3f }), yaw,
                    luck.Range(0.92f, 1.08f), dye);
            }
        }
    }

    private static void BuildTown(Scenery town)
    {
        var arms = TownArms();
        // Takes the foot of each building from Height, the function that shapes the terrain, so
        // nothing floats or sinks when the hill changes.
        void Stand(Action<MeshBuilder> model, float x, float z, float yaw, float scale) =>
            town.Add(Model.Of(model), new Vector3(x, Height(x, z), z), yaw, scale, arms: arms);

        // Less than 3 from the hill's centre, so the keep stands on the full height: 14 - 0.05 =
        // 13.95.
        Stand(Castle.Keep, 20, 98, 200, 1.5f);
        Stand(Castle.Gatehouse, 14, 76, 180, 1.2f);
        // The walls lie 13.5 to either side of the gatehouse at x = 14, and the first two towers
        // 23 to either side. Move the gatehouse and these must follow.
        foreach (float x in (float[])[0.5f, 27.5f])
        {
            Stand(Castle.Wall, x, 76, 180, 1.2f);
        }

        Stand(Castle.RoofedTower, -9, 77, 0, 1.3f);
        Stand(Castle.RoofedTower, 37, 77, 0, 1.3f);
        Stand(Castle.RoofedTower, -44, -18, 0, 1.25f);
        Stand(Castle.RoundTower, 46, -26, 0, 1.4f);
        Stand(Castle.RoofedTower, 8, -52, 0, 1.15f);
        var luck = new Luck(7);
        // Gives 48 plots. Every fourth, where yaw divides by 30, is an oak, which makes 12 oaks
        // and 36 houses. Adding 180 turns the fronts back towards the arena, give or take 20
        // degrees.
        for (float yaw = 0; yaw < 360; yaw += 7.5f)
        {
            var plot = Quaternion.FromEuler(0, yaw, 0) * Vector3.Forward * luck.Range(34f, 56f);
            Stand(yaw % 30 == 0 ? Trees.Oak : House.Tiled, plot.X, plot.Z, yaw + 180 + luck.Range(-20f, 20f), luck.Range(1.3f, 1.7f));
        }

        // The weight is 0 within 140 of the middle, which keeps the woods off the castle and the
        // ring of houses.
        town.Scatter([Model.Of(Trees.Oak), Model.Of(Trees.Conifer)], Vector2.Zero, 480, 2600, Height,
            (x, z) => x * x + z * z < 140 * 140 ? 0 : Noise.Smooth(x / 70, z / 70, 3), 1.2f, 1.9f, Trees.Tint);
    }

    /// <summary>A town of the north or the south, of which little more than its towers and trees shows over the awnings.</summary>
    private static void BuildFarTown(Scenery town, Style land)
    {
        var arms = TownArms();
        // WithY replaces the height that was passed in, so callers give 0. A piece without a tint
        // of its own becomes Red.
        void Stand(KitPiece piece, Vector3 at, float yaw, float scale) =>
            town.Add(piece.ModelIn(land), at.WithY(Height(at.X, at.Z)), yaw, scale, piece.Tint?.Invoke(land) ?? Red, arms);

        Stand(Landmarks.Minster, new(14, 0, 96), 190, 1.1f);
        var luck = new Luck(7);
        for (int plot = 0; plot < 48; plot++)
        {
            float yaw = plot * 7.5f;
            // The belfry test comes first, so plots 21 and 45, which also divide by 3, are
            // belfries and not trees. The 48 plots come to 6 belfries, 14 trees and 28 houses.
            var piece = plot % 8 == 5 ? Landmarks.Belfry(22, roofed: true) : plot % 3 == 0 ? Clutter.Tree : Houses.Town(plot);
            Stand(piece, Quaternion.FromEuler(0, yaw, 0) * Vector3.Forward * luck.Range(40f, 58f), yaw + 180, luck.Range(1.2f, 1.6f));
        }

        // Only northern land gets distant woods here, and they rely on Clutter.Tree having a tint.
        if (land.IsNorthern)
        {
            town.Scatter([Clutter.Tree.ModelIn(land)], Vector2.Zero, 480, 1400, Height,
                (x, z) => x * x + z * z < 140 * 140 ? 0 : Noise.Smooth(x / 70, z / 70, 3), 1.2f, 1.9f, (_, _) => Clutter.Tree.Tint!(land));
        }
    }
}

using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Kit;
using Oathfield.Art.Models.Nature;
using Oathfield.Art.Models.War;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using static Oathfield.Scenes.MenuValley;

namespace Oathfield.Scenes;

/// <summary>The eve of a siege, behind the main menu's windows. The left third of the picture is kept quiet for them.</summary>
public static class MenuBackdrop
{
    private const int OurClan = (int)EnumClanName.England;
    private const int TheirClan = (int)EnumClanName.France;
    private const string Spearman = "body/surcoat helmet/kettle boots/mail melee/spear shield/kite";
    private const string Lancer = "body/surcoat helmet/great boots/mail melee/lance/pennon shield/heater horse/destrier/caparison";

    private static readonly Colour Ours = 0x9E3830;

    private static readonly Atmosphere Evening = Atmosphere.Dusk with
    {
        SunYaw = -88,
        SunHeight = 13,
        Sun = new Colour(255, 176, 100).Light(4.6f),
        SkyLight = new Colour(140, 150, 204).Light(0.95f),
        GroundLight = new Colour(166, 126, 104).Light(0.6f),
        Zenith = new Colour(26, 84, 150).Light(),
        Horizon = new Colour(232, 196, 156).Light(),
        Glow = new Colour(255, 186, 100).Light(1.4f),
        Sight = 1200,
        HazeHeight = 90,
        Clouds = 0.42f,
        CloudShade = new(0, 1),
    };

    /// <summary>Who is on the brow, where, and which way they look.</summary>
    private static readonly (string Outfit, string Clip, float X, float Z, float Yaw)[] Company =
    [
        ("body/surcoat/fine/cloak helmet/great/fine boots/mail melee/lance/pennon shield/heater horse/destrier/dapple/caparison",
            "ride_stand", 4.2f, 9, -48),
        ("body/hauberk/cloak helmet/nasal boots/boots melee/sword shield/heater head/man/v4/fair", "sword_idle", -4.9f, 11.6f, 75),
        ("body/surcoat helmet/kettle boots/mail melee/spear shield/kite head/man/v3/fair", "spear_idle", -1.2f, 9.9f, 62),
    ];

    /// <summary>The bodies of men on the meadow: their middles, and their files and ranks.</summary>
    private static readonly (string Outfit, string Clip, float X, float Z, int Files, int Ranks, float Spacing)[] Host =
    [
        (Spearman, "spear_idle", -1.5f, 33, 7, 4, 1), (Spearman, "spear_idle", 11, 40, 9, 4, 1),
        (Lancer, "ride_stand", -7, 56, 6, 2, 2.4f), (Spearman, "spear_idle", 21, 64, 11, 3, 1.1f),
        (Spearman, "spear_idle", 1, 84, 12, 3, 1.2f), (Spearman, "spear_idle", 33, 98, 12, 2, 1.3f),
    ];

    private static readonly Model Water = WaterSheet.Over((x, z) => Height(x + Lake.X, z + Lake.Y), reach: 150, deep: 3);

    /// <summary>Builds the view with its camera; the menu applies the graphics preset to what it gives back.</summary>
    public static sc_menu_controll Build()
    {
        Sky.Atmosphere = Evening;
        var root = Country.Build(drel_landscape.EnumTerrainLandscape.SummerLandscape, look: 1, Relief.Mountains);
        root.Find("Background")!.LocalScale = new Vector3(1, 0.62f, 1);
        var water = new Material("Lake").SetFloat("_Scale", 1.2f).SetColor("_Shallows", Color.Hex(0x5C6A5C))
            .SetColor("_Deeps", Color.Hex(0x38485C)).SetFloat("_Mirror", 1);
        root.AddChild("Lake", new Vector3(Lake.X, 0, Lake.Y)).Show(Water, water).IsBackdrop = true;

        var scenery = root.Add<Scenery>();
        BuildCastle(scenery);
        Plant(scenery);
        PitchCamp(scenery);
        DrawUpHost(scenery);
        foreach (var (outfit, clip, x, z, yaw) in Company)
        {
            Stand(new Extra(outfit) { Clan = OurClan, Clip = clip, Phase = Noise.At((int)yaw, 1) }, root, x, z, yaw);
        }

        var hearth = root.AddChild("Hearth", At(Hearth.X, Hearth.Y));
        hearth.Show(SiegeWorks.Hearth);
        hearth.LocalScale = new Vector3(0.7f);
        return root.Add(new sc_menu_controll
        {
            fire = Resources.Need<Template>("effects/fire").Instantiate(hearth.Position + Vector3.Up * 0.2f, Quaternion.Identity, hearth),
            fire_light = hearth.AddChild("Glow", Vector3.Up * 1.1f)
                .Add(new Light { Kind = LightKind.Point, Color = Color.Hex(0xFF9A48), Range = 7 }),
            post_processing = AddCamera(),
        });
    }

    private static Texture Arms(int clan) => Resources.Need<Texture>($"flags/{clan}");

    private static Camera AddCamera()
    {
        var entity = new Entity("Camera") { Tag = Camera.MainTag, Position = new(0, CampHeight + 2.9f, 0), Euler = new(1.5f, 0, 0) };
        entity.Add(new sc_menu_camera2 { offset = 1.2f, speed = 0.12f });
        return entity.Add(new Camera { FieldOfView = 44, ShadowReach = new(45, 330), BloomThreshold = 0.34f });
    }

    private static void Stand(Extra extra, Entity parent, float x, float z, float yaw)
    {
        var man = extra.Build();
        man.SetPose(At(x, z), Quaternion.FromEuler(0, yaw, 0));
        man.SetParent(parent);
    }

    private static void BuildCastle(Scenery scenery)
    {
        var middle = new Vector3(CastleHill.X, CastleHeight, CastleHill.Y);
        var plot = Matrix4x4.CreateTranslation(0, 0, -25) * Scenery.Place(middle, yaw: 28, scale: 1.15f);
        new Stronghold(scenery, plot, Arms(TheirClan)).Raise();
        scenery.Scatter([Model.Of(Woods.Crag)], CastleHill, 90, 110, Height, OnSlope, 0.6f, 1.5f, (_, _) => 0x807A72);
        scenery.Scatter([Model.Of(Woods.Shrub)], CastleHill, 90, 1100, Height, OnSlope, 1.4f, 3, (_, _) => 0x566C34);
        for (int i = 0; i < 12; i++)
        {
            var at = At(66 + i % 4 * 13 + 8 * Noise.At(i, 3), 150 + i / 4 * 14 + 8 * Noise.At(i, 4));
            scenery.Add(i % 3 == 0 ? Houses.Town(i) : Houses.Cottage(i), at, 160 + 110 * Noise.At(i, 5));
        }

        static float OnSlope(float x, float z) =>
            Height(x, z) is > 7 and < CastleHeight - 1 && MathF.Abs(x - Road(z)) > 6 ? Noise.Smooth(x / 14, z / 14, 7) : 0;
    }

    private static void Plant(Scenery scenery)
    {
        static Colour Leaves(float x, float z) =>
            new Colour(0x62, 0x7E, 0x38).Mix(0xB48A34, Maths.Ease(0.45f, 0.9f, Noise.Smooth(x / 11, z / 11, 81)));
        var middle = new Vector2(0, 250);
        Model[] broadleaves = [Model.Of(Woods.Oak), Model.Of(Woods.Beech)];
        scenery.Fineness = Vegetation.TreeFineness;
        scenery.Scatter(broadleaves, middle, 240, 1400, Height, Wooded, tint: Leaves);
        scenery.Scatter([Model.Of(Woods.Spruce)], middle, 245, 1500, Height, Wooded, tint: (_, _) => 0x46643E);
        scenery.Fineness = 1;
        scenery.Add(Model.Of(Woods.Boulder), At(-7.6f, 11), 20, 1, 0x8A847A);
        scenery.Add(Model.Of(Woods.Stones), At(-4.4f, 9.6f), 70, 0.7f, 0x8A847A);
    }

    private static void PitchCamp(Scenery scenery)
    {
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(15.5f, 16), (26, 35), (37, 44), (33, 56), (46, 62), (-27, 32), (-35, 44)])
        {
            scenery.Add(Model.Of(Tent.Pavilion), At(x, z), 235, 1, Ours);
        }

        scenery.Add(Model.Of(Banners.Standing), At(6.9f, 11.2f), -72, 1.25f, Ours, Arms(OurClan));
    }

    private static void DrawUpHost(Scenery scenery)
    {
        foreach (var (outfit, clip, x, z, files, ranks, spacing) in Host)
        {
            for (int i = 0; i < files * ranks; i++)
            {
                var (file, rank) = (i % files - (files - 1) / 2f, i / files - (ranks - 1) / 2f);
                var (across, along) = (file + 0.3f * Noise.At(i, (int)z), 1.4f * rank - 0.15f * file);
                var man = new Extra(outfit) { Clan = OurClan, Clip = clip, Phase = Noise.At(i, 2), IsStill = true };
                Stand(man, scenery.Entity, x + across * spacing, z + along * spacing, 16 * Noise.At(i, 3));
            }

            scenery.Add(Model.Of(Banners.Standing), At(x, z + ranks * spacing), -72, 1.2f, Ours, Arms(OurClan));
        }

        scenery.Add(Model.Of(Catapult.Trebuchet), At(-8, 112), 20, 1.2f, Ours);
        scenery.Add(Model.Of(Catapult.Trebuchet), At(46, 116), -5, 1.2f, Ours);
        scenery.Add(Model.Of(SiegeWorks.Tower), At(29, 135), 5, 1, Ours);
    }
}

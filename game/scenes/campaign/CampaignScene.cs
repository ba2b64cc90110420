/*
 * Builds the campaign map and wires its objects together. Build settles the preferences and the
 * slot's world first, then makes the state objects, the loop, the camera, the player, the HUD and
 * the windows, since the later ones take references to the earlier. Loop, Sun and Rig each make
 * one part and return it, and Build joins the parts through their fields.
 */
using Oathfield.Campaign;

namespace Oathfield.Scenes;

/// <summary>The campaign map of either content set. Under its second name it begins at once, with a ready-made player.</summary>
[Scene(nameof(EnumScene.GlobalMap), (int)EnumScene.GlobalMap)]
[Scene(ReadyName)]
public sealed class CampaignScene : Scene
{
    public const string ReadyName = "campaign";

    /// <summary>
    /// Sun uses it twice, for the sky and for the sunlight, so that the two agree.
    /// </summary>
    private static readonly Atmosphere Air = Atmosphere.Day with
    {
        SunYaw = -114,
        SunHeight = 38,
        Sight = 2300,
        HazeHeight = 600,
        CloudShade = new(0.3f, 700),
    };

    public override IEnumerable<Action> Preparations()
    {
        // Read when the list is made, not when its actions run, so the template's path keeps the
        // set chosen at that moment.
        var set = sc_info_simple.CampaignSet;
        return
        [
            Content.Catalogue.Rehearse, () => BakedClips.Table(), () => Resources.Find<Template>($"campaign/land/{set}"),

            // The first reading is slow, and would hold up the first word with anybody.
            () => Content.Conversations.Read(),
        ];
    }

    public override void Build()
    {
        // Zero means that no scene has been left yet: the program started straight into this one.
        if (SceneLoader.UnloadCount == 0)
        {
            DirectStart.SeedPreferences();
        }

        // This may begin the slot anew, so it has to come before the state objects are made.
        if (Name == ReadyName)
        {
            ChooseWorld(Prefs.GetInt(PrefKey.SaveIndex));
        }

        CoreObjects.Build();
        CoreObjects.Music(EnumMusicType.GlobalMap);
        StateObjects.InfoSimple();
        var game = Loop(StateObjects.Info());
        var rig = game.script_camera = Rig();
        game._camera = rig.Entity;
        var player = game.script_global_player = new Entity("Player").Add(new sc_global_player
        {
            script_game = game,
            script_info = game.script_info,
            main_camera = rig.main_camera,
            target = MapMarkers.Destination(),
        });
        var crown = CampaignHud.Build(game);
        // The input is taken from the game only after the HUD has been built for it; player and
        // camera then share the same one.
        player.script_input = rig.script_input = game.script_global_input;
        var windows = player.script_windows = game.script_global_input.global_windows = CampaignWindows.Build(game, rig.camera_main);
        windows.button_king_ui = crown;
        if (Name == ReadyName)
        {
            new Entity("Ready player").Add<ReadyPlayer>();
        }
    }

    /// <summary>Whoever asks for another world than the slot's gets a new campaign. The slot keeps its own until that is saved.</summary>
    private static void ChooseWorld(int slot)
    {
        // The slot's own set is read before Begin, because it is written back afterwards.
        var (asked, held) = (sc_info_simple.CampaignSet, sc_info.SetOfSlot(slot));
        if (!new SaveSlot(slot).IsSaved || asked == held)
        {
            return;
        }

        new SaveSlot(slot).Begin(asked, $"{asked}");
        if (sc_info_simple.new_campaign is not null)
        {
            // With a new campaign pending, the slot's world is put back: if it held A and B was
            // asked for, the preference says A again.
            Prefs.SetInt(PrefKey.OfSlot(slot, PrefKey.World), (int)held);
        }
    }

    private static sc_global_game Loop(sc_info info)
    {
        var game = CampaignLoop.Build();
        (game.script_info, game.language) = (info, SceneObjects.Find<sc_language>("Language")!);
        game.direction_light = Sun();
        game.script_water = game.Entity.Add(new MapWater { Surface = MapCountry.NewSea() });
        game.global_unit_ob = new("Map object", MapPieces.Piece);
        game.global_fight_ob = new("Map fight", MapMarkers.Fight);
        game.target_task_ob = new("Task marker", MapMarkers.Task);
        game.clan_ai_ob = new("Clan", () => new Entity("Clan").Add<sc_clan_ai>().Entity);
        game.fight_ob = Resources.Need<Template>(sc_fight_info.ObjectName);
        game.Entity.Add<MarkupView>();
        game.Entity.Add(new M_Ads.sc_ads_reward { reward_event = M_Ads.sc_ads_reward.AddMoney });
        return game;
    }

    private static Light Sun()
    {
        // A side effect on the shared sky, besides the light that is returned.
        Sky.Atmosphere = Air;
        var sun = new Entity("Sun").Add(new Light { Color = Color.Hex(0xFFEBC8), Intensity = 1.8f });
        sun.ShineLike(Air);
        return sun;
    }

    private static sc_global_camera Rig()
    {
        // Serves both as the lens's offset and as the rig's starting distance; if the two
        // differed, the view would not match the rig's own figure.
        const float Distance = 130;
        var root = new Entity("Camera");
        var child = root.AddChild("child");
        var lens = child.AddChild("lens", new Vector3(0, 0, -Distance));
        lens.Tag = Camera.MainTag;
        var rig = root.Add(new sc_global_camera
        {
            camera_child = child,
            camera_main = lens,
            main_camera = lens.Add(new Camera { FieldOfView = 40, Near = 2, Far = 1100, ShadowReach = new(230, 600) }),
            ground = LayerMask.Of(Layers.Ground),
            angle = 0,
            angle_min = 25,
            angle_max = 85,
            distance = Distance,
            distance_min = 35,
            distance_max = 280,
            wheel_speed = 900,
            drag_speed = 12,
        });
        // Comes after the limits are set, and 46 lies between them.
        rig.SetAngle(46);
        return rig;
    }
}

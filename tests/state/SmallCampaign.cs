/*
 * Builds the smallest campaign that can be peopled, saved and loaded, wholly in code. Build runs
 * for two scene names: both get the settings and the catalogue of clans, units and items, but only
 * "test-campaign" gets the map. Catalogue makes the clans from Clan, Army and Character and then
 * singles out the player, his recruit's armour and the king. The constants are positions in the
 * lists made here or in the map records made from them, so the order of those lists must not
 * change.
 */
using Oathfield.Scenes;

namespace Oathfield.Tests;

/// <summary>A campaign of the player, one kingdom with a king, a town and a village, and a band of robbers.</summary>
[Scene("test-campaign")]
[Scene("test-campaign-town")]
internal sealed class SmallCampaign : Scene
{
    public const int Kingdom = 1;
    /// <summary>
    /// Catalogue makes clans from 0 up to this number, so that a clan's position in the list equals
    /// its index.
    /// </summary>
    public const int Bandits = (int)EnumClanName.Bandits;

    /// <summary>Map records, and templates of a clan.</summary>
    public const int KingsArmy = 1, Band = 2, Town = 3, Village = 4;
    /// <summary>
    /// Positions in the units list of Clan, to be changed together with it.
    /// </summary>
    public const int Lord = 0, Recruit = 1, Fencer = 2, Hero = 3;

    public override void Build()
    {
        CoreObjects.Build();
        // The only scene listed is the menu, which is where a slot that cannot be loaded is
        // expected to lead.
        new Entity(sc_info_simple.ObjectName).Add(new sc_info_simple
        {
            scenes = ["test-campaign-menu"],
            mod = [new ClassMenuMod { scene = [0] }],
            quality = [new()],
            fight_opt = [new()],
            avatar = [new()],
        });
        new Entity(sc_info.ObjectName).Add(Catalogue());
        // The town scene stops here, so code that runs in it finds the catalogue but no map
        // objects.
        if (Name == "test-campaign")
        {
            BuildMap();
        }
    }

    private static sc_info Catalogue()
    {
        // Three quarters of the first kind, whose unit is left at its default, and one quarter
        // fencers: an army of 40 would be 30 and 10.
        var composition = new ClassSquadType { squad = [new() { procent = 75 }, new() { unit = EnumSquadTypes.Fencer, procent = 25 }] };
        // List sizes follow the highest index that the tests use, such as inventory[4] or item
        // number 93 in the ships of a clan. The third unit points at unit_info 1, which belongs to
        // the kingdom; the Hero template refers to that unit.
        var info = new sc_info
        {
            load_characters = true,
            load_clan_units = true,
            objects = Records.Make(100, () => new ClassObject { info = [1, 1] }),
            flag = Records.Make<ClassFlag>(2),
            book = Records.Make<ClassBook>(2),
            inventory = [.. Records.Make<ClassInventory>(6)],
            inventory_max = [.. new int[6]],
            inventory_not_sell_index = [.. new int[6]],
            unit = [new(), new(), new() { unit_info = 1 }],
            unit_info = [new(), new() { building_clan = Kingdom }],
            clan = [.. Enumerable.Range(0, Bandits + 1).Select(Clan)],
            squad_type = [new() { squad = [composition] }],
            mod_type =
            [
                new()
                {
                    load_global_units = true,
                    year = 1200,
                    army_scale = 50,
                    all_clans = [0, Kingdom, Bandits],
                    clans = [Kingdom],
                    save_clans = [0, Kingdom],
                    clan_respect =
                    [
                        new(),
                        new() { clan2 = (EnumClanName)Kingdom },
                        new() { clan2 = EnumClanName.Bandits, state = EnumClanRespectType.War },
                    ],
                },
            ],
        };
        // The clans all come from the same template, so whatever sets one apart is written over it
        // afterwards. Clan 0 gets the player, and the first army of the kingdom gets the king's
        // title.
        var player = info.clan[0].units[Lord];
        (player.player, player.hero, player.unit) = (true, true, 1);
        info.clan[0].units[Recruit].armor[0] = new(5, 6);
        player.SetItemIndex((int)EnumUnitArmor.Horse, 7);
        info.clan[Kingdom].units[Lord].SetItemIndex((int)EnumUnitArmor.Horse, 7);
        info.clan[Kingdom].global_unit[0].global_unit[0].king = ClassGlobalMapUnit.KingTitle;
        return info;
    }

    /// <summary>
    /// Called once for each clan number, so every clan has units and lists of its own and a change
    /// to one does not reach another.
    /// </summary>
    private static ClassClan Clan(int number) => new()
    {
        index = number,
        ships = [93],
        icon_man = [1],
        squad_type_all = [0],
        squad_type_king = [0],
        squad_type_town = [0],
        squad_type_village = [0],
        units =
        [
            Character(),
            new() { level = 2 },
            new() { squad_type = EnumSquadTypes.Fencer },
            new() { character = true, hero = true, unit = 2, squad_type = EnumSquadTypes.Shooter },
        ],
        global_unit = [new() { global_unit = [Army(number)] }, new()],
    };

    /// <summary>
    /// Home and owner start at -1. The king's army is expected to have the town as its home once
    /// the campaign is peopled, so that link is made later and not here.
    /// </summary>
    private static ClassGlobalMapUnit Army(int number) =>
        new() { clan = number, home = -1, owner = -1, min_units = 40, max_units = 120, commander = new() { clan = number, lord = true } };

    /// <summary>
    /// All save flags are on, so that the level, skills, body and armour of a character pass
    /// through the slot. Six body values are needed because the tests go up to body[5].
    /// </summary>
    private static ClassGlobalUnit Character() => new()
    {
        character = true,
        save = true,
        save_skills = true,
        save_body = true,
        save_armor = true,
        body = Records.Make(6, () => new ClassInt(0)),
    };

    /// <summary>
    /// The town is added before the village, in the order of the record numbers 3 and 4. The king's
    /// army is expected within 15 units of the town's position, so moving the town means changing
    /// that check as well.
    /// </summary>
    private static void BuildMap()
    {
        var builds = new Entity("buildings").Add<sc_add_global_builds>();
        var group = builds.Entity.AddChild("kingdom");
        group.AddChild("town", new(100, 0, 200))
            .Add(new sc_global_build_set { unit = new() { type = EnumGlobalUnitType.TownCastle, type_level = 4, clan = Kingdom } });
        group.AddChild("village", new(-300, 0, 0))
            .Add(new sc_global_build_set { unit = new() { type = EnumGlobalUnitType.Village, clan = Kingdom, owner = -1 } });

        // The map is only to be saved and loaded: neither the loop nor any of its objects ever takes a step.
        var camera = new Entity("camera").Add(new sc_global_camera { Enabled = false });
        // Assigned here directly, and before the game object below, which takes it as its
        // script_windows.
        global_windows.instance = new Entity("Windows") { Active = false }.Add<global_windows>();
        // The catalogue is looked up in the scene, so Build has to add it before calling BuildMap.
        // The two templates make inactive entities, which keeps the clan and army objects created
        // from them from taking steps.
        new Entity(sc_global_game.ObjectName).Add(new sc_global_game
        {
            Enabled = false,
            pause = true,
            script_info = Entity.FindComponent<sc_info>()!,
            script_global_builds = builds,
            script_windows = global_windows.instance,
            script_camera = camera,
            _camera = camera.Entity,
            script_global_player = new Entity("player") { Active = false }.Add(new sc_global_player { target = new Entity("target") }),
            bisnes = Records.Make<ClassBisnes>(2),
            clan_ai_ob = new("clan", () => new Entity { Active = false }.Add<sc_clan_ai>().Entity),
            global_unit_ob = new("piece", () => new Entity { Active = false }.Add<sc_global_unit>().Entity),
        });
    }

    /// <summary>
    /// Empty on purpose: it only has to exist under its name, so that the loader can switch to it
    /// and a test can read that name back.
    /// </summary>
    [Scene("test-campaign-menu")]
    private sealed class Menu : Scene
    {
        public override void Build()
        {
        }
    }
}

using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>Opens the campaign's windows for the tour, each with what the game would have left for it.</summary>
internal static class CampaignTour
{
    private const int WizardPages = 4;

    /// <summary>Every slot that has a window, by its name; then the wizard's later pages and the backgrounds.</summary>
    public static IEnumerable<(string Name, Action Open)> Stops() =>
    [
        .. Enum.GetValues<EnumGWN>().Where(HasWindow).Select(slot => (NameOf(slot), (Action)(() => Open(slot)))),
        .. Enumerable.Range(1, WizardPages - 1).Select(page => ($"player_menu{page}", (Action)(() => Wizard(page)))),
        .. Enum.GetValues<EnumGWindowFon>().Where(kind => Exists(CampaignWindows.Backgrounds + kind))
            .Select(kind => ($"background_{kind}", (Action)(() => Background(kind)))),
        ("advice", Advice),
    ];

    private static global_windows Manager => global_windows.instance;

    private static sc_global_game Game => Manager.script_game;

    private static sc_info Info => Manager.script_info;

    /// <summary>Three names are taken by windows of the menu and of battles.</summary>
    private static string NameOf(EnumGWN slot) => slot is EnumGWN.units or EnumGWN.shop or EnumGWN.profile ? $"campaign_{slot}" : $"{slot}";

    private static bool HasWindow(EnumGWN slot) => slot == EnumGWN.dialog || Exists(CampaignWindows.TemplateOf(slot));

    private static bool Exists(string template) => Resources.Find<Template>(template) is not null;

    private static void Open(EnumGWN slot)
    {
        Begin();
        var (town, lord) = (Nearest(EnumGlobalUnitType.TownCastle), Nearest(EnumGlobalUnitType.Army));
        Meet(slot is EnumGWN.fight or EnumGWN.fight_set or EnumGWN.auto_fight or EnumGWN.dialog or EnumGWN.booty ? lord
            : slot == EnumGWN.shop_ship ? Nearest(EnumGlobalUnitType.Port) : town);
        var army = Info.player_global_unit;
        switch (slot)
        {
            case EnumGWN.map:
                Manager.Button((int)HeadUpButton.Map);
                return;
            case EnumGWN.dialog:
                Manager.OpenDialog((EnumDialog)1, lord, false, 3);
                return;
            case EnumGWN.units_town:
                Manager.OpenExchangeUnits(Game.script_unit, town, 1);
                return;
            case EnumGWN.image_info:
                Manager.OpenInfo(Manager.language.gwn_advisor[12], "", 4, false);
                return;
            case EnumGWN.player_menu:
                Wizard(0);
                return;
            case EnumGWN.many_units:
                Manager.unit_0 = [town, lord];
                break;
            case EnumGWN.inventory or EnumGWN.sell:
                (Manager.sh_objects, Manager.inventory_type) = (Info.inventory[0].item, EnumGwnInventoryType.inventory);
                (Manager.inventory_max, Manager.shop_sale) = (Info.inventory_max[0], slot == EnumGWN.sell);
                break;
            case EnumGWN.shop or EnumGWN.shop2:
                (Manager.sh_objects, Manager.inventory_type) = ([.. Info.player_unit.item.Where(item => item.index > 0)], EnumGwnInventoryType.shop);
                break;
            case EnumGWN.deserters or EnumGWN.death_soldiers or EnumGWN.death_horses:
                (Manager.deserter, Manager.death_soldiers) = ([.. lord.global_unit.unit.Skip(1)], [.. lord.global_unit.unit.Skip(1)]);
                Manager.death_horses = [.. Info.inventory[(int)EnumInventoryType.PackAnimals].item];
                break;
            case EnumGWN.profit:
                Game.profit = [new() { money = -840 }, new() { type = 3, money = 5200, text = town.global_unit.name_text }, new() { type = 13, money = 4360 }];
                break;
            case EnumGWN.army or EnumGWN.menu_king or EnumGWN.menu_diplomacy or EnumGWN.war_peace or EnumGWN.tribute when !army.IsKing():
                Game.script_unit.CheckNewClan(town.global_unit.clan);
                Info.SetKing(Game.script_unit, ClassGlobalMapUnit.KingTitle);
                break;
        }

        Manager.OpenWindow(slot, true);
    }

    /// <summary>Has a campaign under way with nothing open over its map.</summary>
    private static void Begin()
    {
        if (!Manager.Alive() || !Game.script_unit.Alive())
        {
            Stage.Current.Load(CampaignScene.ReadyName);
            Stage.Current.Tick(3);
        }

        if (Manager.current_window_fon != EnumGWindowFon.none)
            Manager.OpenWindowFon(EnumGWindowFon.none);

        Manager.Close();
    }

    /// <summary>Leaves the parameters of a contact, and something in every other one.</summary>
    private static void Meet(sc_global_unit other)
    {
        var (player, army) = (Game.script_unit, Info.player_global_unit);
        (Manager.global_unit_0, Manager.global_unit_1, Manager.global_town_loss) = (player, other, other);
        (Manager.unit_0, Manager.unit_all_0, Manager.unit_1, Manager.unit_all_1) = ([player], [player], [other], [other]);
        (Manager.siege_build, Manager.shop_build) = (other.script_build, other.script_build!);
        (Manager.global_unit, Manager.global_units, Manager.type_units, Manager.unit_price) = (army, army.unit, EnumGwnTypeUnits.squad, 5);
        (Manager.clan_0, Manager.clan_1, Manager.town_loss_clan) = (army.clan, other.global_unit.clan, other.global_unit.clan);
        (Manager.help_index, Manager.text_info) = (19, Manager.language.gwn_help[6]);
        (Manager.shop_sale, Manager.inventory_index) = (false, 0);
    }

    private static sc_global_unit Nearest(EnumGlobalUnitType kind) => Game.unit.Concat(Game.buildings)
        .Where(unit => unit.global_unit is { player: false, active: true, unit.Count: > 0 } record && record.type == kind)
        .MinBy(unit => Vector3.Distance(unit.Entity.Position, Game.script_unit.Entity.Position))!;

    private static void Wizard(int page)
    {
        Prefs.SetInt($"{Prefs.GetInt("save_index")}save", 0);
        if (!Manager.Alive() || Manager.Opened<gwn_player_menu>() is not { } open || open.window_index > page)
        {
            Stage.Current.Load(nameof(EnumScene.GlobalMap));
            Stage.Current.Tick(2);
        }

        var wizard = Manager.Opened<gwn_player_menu>()!;
        while (wizard.window_index < page)
            wizard.Next();
    }

    private static void Background(EnumGWindowFon kind)
    {
        Begin();
        Meet(Nearest(EnumGlobalUnitType.TownCastle));
        if (kind == EnumGWindowFon.siege)
            Manager.SiegeCamp();
        else
            Manager.OpenWindowFon(kind);
    }

    private static void Advice()
    {
        Begin();
        Info.save_info.advisor = true;
        Manager.OpenWindow(EnumGWN.menu_advisor, true);
        Manager.Opened<gwn_advisor>()!.Trade();
        Info.save_info.advisor = false;
    }
}

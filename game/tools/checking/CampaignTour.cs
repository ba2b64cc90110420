/*
 * Turns the campaign's windows, backgrounds and opening pages into named actions that a tour can
 * run one after another. Stops fixes the names when it is called, but the scene is touched only
 * when an action runs. Most stops go through Begin, which makes sure a campaign is running, and
 * Approach, which stages a meeting, a fight or a siege; Open then calls Prepare to fill the
 * manager's parameters before the window appears. Wizard stands apart, since it needs a campaign
 * that has not begun.
 */
using Oathfield.Campaign;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>Opens the campaign's windows for the tour, each with what the game would have left for it.</summary>
internal static class CampaignTour
{
    /// <summary>
    /// Page 0 becomes the stop player_menu and pages 1 to 3 become player_menu1 to player_menu3.
    /// They close the list because Wizard clears the saved flag and may load the map afresh.
    /// </summary>
    private const int WizardPages = 4;
    private const int ProductionTabs = 4;

    /// <summary>Every slot that has a window, by its name; then the backgrounds, and the pages that begin a campaign.</summary>
    public static IEnumerable<(string Name, Action Open)> Stops() =>
    [
        .. Enum.GetValues<EnumGWN>().Where(HasWindow).Select(slot => (NameOf(slot), (Action)(() => Open(slot)))),
        .. Enum.GetValues<EnumGWindowFon>().Where(kind => Exists(CampaignWindows.Backgrounds + kind))
            .Select(kind => ($"background_{kind}", (Action)(() => Background(kind)))),
        ("advice", Advice),
        .. Enumerable.Range(0, ProductionTabs).Select(tab => ($"production{tab}", (Action)(() => Production(tab)))),
        .. Enumerable.Range(0, WizardPages)
            .Select(page => (page == 0 ? "player_menu" : $"player_menu{page}", (Action)(() => Wizard(page)))),
    ];

    /// <summary>
    /// The instance is looked up at each use, so code that runs after a scene load does not hold on
    /// to the manager from before it.
    /// </summary>
    private static global_windows Manager => global_windows.instance;

    private static sc_global_game Game => Manager.script_game;

    private static sc_info Info => Manager.script_info;

    /// <summary>Three names are taken by windows of the menu and of battles.</summary>
    private static string NameOf(EnumGWN slot) => slot is EnumGWN.units or EnumGWN.shop or EnumGWN.profile ? $"campaign_{slot}" : $"{slot}";

    /// <summary>
    /// The dialog needs no template here because Open brings it up through OpenDialog. player_menu
    /// is left out because the wizard's stops already cover it.
    /// </summary>
    private static bool HasWindow(EnumGWN slot) =>
        slot == EnumGWN.dialog || slot != EnumGWN.player_menu && Exists(CampaignWindows.TemplateOf(slot));

    private static bool Exists(string template) => Resources.Find<Template>(template) is not null;

    private static void Open(EnumGWN slot)
    {
        // The order is fixed: Approach needs the holding that Begin provides, and Prepare reads
        // the global_unit_1 that the approach leaves behind.
        Begin();
        Approach(slot);
        Prepare(slot);
        switch (slot)
        {
            case EnumGWN.map:
                Manager.Button((int)HeadUpButton.Map);
                break;
            case EnumGWN.dialog:
                Manager.OpenDialog(EnumDialog.Lord, Manager.global_unit_1, false, Backdrop.Wayside);
                break;
            case EnumGWN.image_info:
                Manager.OpenInfo(Manager.language.gwn_advisor[12], "", NewsPicture.War, false);
                break;
            case EnumGWN.shop or EnumGWN.shop2:
                // The item windows are reached through a market, the armour market for shop and
                // the food market for shop2, so the market must be open before its button 0 can be
                // pressed.
                Manager.OpenWindow(slot == EnumGWN.shop ? EnumGWN.market_armor : EnumGWN.market_food, true);
                Manager.Opened<gwn_shop_objects>()!.ButtonPressed(0);
                break;
            default:
                Manager.OpenWindow(slot, true);
                break;
        }
    }

    /// <summary>Brings the player to the kind of place or army that the window is about.</summary>
    private static void Approach(EnumGWN slot)
    {
        switch (slot)
        {
            case EnumGWN.fight or EnumGWN.fight_set or EnumGWN.auto_fight or EnumGWN.dialog or EnumGWN.booty:
                Encounters.Attack(Encounters.ForeignLord());
                // The fight window is opened only so that FightInfo has it to work with; the Close
                // at the end of the method takes it away again.
                Manager.OpenWindow(EnumGWN.fight, true);
                Game.FightInfo();
                break;
            case EnumGWN.fight_set_siege or EnumGWN.attack_town:
                Encounters.Besiege(Encounters.ForeignPlace(Encounters.Castle));
                Manager.OpenWindow(EnumGWN.fight, true);
                Game.FightInfo();
                break;
            case EnumGWN.shop_ship:
                Encounters.Meet(Encounters.ForeignPlace(Encounters.Port));
                break;
            default:
                // Find cannot come back empty here, since Begin has given the player a place if he
                // had none.
                Encounters.Meet(Game.buildings.Find(place => place.IsPlayerClan())!);
                break;
        }

        // Closing leaves the map clear, so that the window of the stop is opened afresh by Open.
        Manager.Close();
    }

    /// <summary>Leaves something in every parameter that a contact does not set.</summary>
    private static void Prepare(EnumGWN slot)
    {
        // The foreign lord supplies the rival clan and the fallen soldiers for all slots, even
        // those whose approach was a peaceful meeting.
        var (army, other, lord) = (Info.player_global_unit, Manager.global_unit_1, Encounters.ForeignLord());
        (Manager.squad_global_unit_0, Manager.squad_global_unit_1, Manager.global_town_loss) = (Game.script_unit, other, other);
        (Manager.global_unit, Manager.global_units, Manager.type_units, Manager.unit_price) = (army, army.unit, EnumGwnTypeUnits.squad, 5);
        (Manager.clan_0, Manager.clan_1, Manager.town_loss_clan) = (army.clan, lord.global_unit.clan, lord.global_unit.clan);
        (Manager.help_index, Manager.text_info) = ((int)MessageText.AskCommand, Manager.language[MessageText.NoHoldings]);
        (Manager.deserter, Manager.death_soldiers) = ([.. lord.global_unit.unit.Skip(1)], [.. lord.global_unit.unit.Skip(1)]);
        // The spread makes a new list, so the window cannot alter the catalogue's pack animals
        // through it.
        Manager.death_horses = [.. Info.inventory[(int)EnumInventoryType.PackAnimals].item];
        (Manager.sh_objects, Manager.inventory_index, Manager.inventory_max) = (Info.inventory[0].item, 0, Info.inventory_max[0]);
        // This is set on every call, so a sale left over from the sell stop does not carry into
        // the next one.
        Manager.shop_sale = slot == EnumGWN.sell;
        (Manager.inventory_type, Manager.create_solder_type, Manager.buisnese_index) = (EnumGwnInventoryType.inventory, 3, 0);
        if (slot == EnumGWN.many_units)
        {
            Manager.unit_0 = [other, lord];
        }

        if (slot == EnumGWN.booty)
        {
            Game.Booty();
        }

        // The demand is written to the window's object before OpenWindow shows it. Without that
        // component the step is skipped.
        if (slot == EnumGWN.war_tribute_aply && Manager.WindowObject(slot)!.Get<gwn_tribute_aply>() is { } demand)
        {
            (demand.clan, demand.tribute, demand.money) = (lord.global_unit.clan, 20, 1200);
        }

        // The sample account adds up: 5200 from towns less 840 for soldiers gives the total of
        // 4360.
        Game.profit =
        [
            new() { type = (int)AccountLine.Soldiers, money = -840 },
            new() { type = (int)AccountLine.Towns, money = 5200, text = other.global_unit.name_text },
            new() { type = (int)AccountLine.Total, money = 4360 },
        ];
    }

    /// <summary>Has a campaign under way, with the player a king of one town and nothing open over the map.</summary>
    private static void Begin()
    {
        // The scene is loaded only when no campaign is running, so later stops carry on in the
        // same one.
        if (!Manager.Alive() || !Game.script_unit.Alive())
        {
            Stage.Current.Load(CampaignScene.ReadyName);

            // The towns take a moment to fill their markets.
            Stage.Current.Tick(Time.TicksPerSecond / 2);
        }

        // The holding is granted once: as soon as the player's clan has a place, later calls skip
        // this.
        if (!Game.buildings.Exists(place => place.IsPlayerClan()))
        {
            Veterans.Stock();
            Encounters.OwnPlace(Encounters.Town);
        }

        if (Manager.current_window_fon != EnumGWindowFon.none)
        {
            Manager.OpenWindowFon(EnumGWindowFon.none);
        }

        Manager.Close();
    }

    private static void Wizard(int page)
    {
        // With the saved flag at 0 for the current slot, loading the map leads to the opening
        // menu, which the code below expects to find.
        Prefs.SetInt(PrefKey.OfSlot(Prefs.GetInt(PrefKey.SaveIndex), PrefKey.Saved), 0);
        // The wizard is only ever moved forward, so a page already passed needs a fresh load. From
        // page 1 a call for page 3 takes two steps of Next, while a call for page 0 loads the map
        // again.
        if (!Manager.Alive() || Manager.Opened<gwn_player_menu>() is not { } open || open.window_index > page)
        {
            Stage.Current.Load(nameof(EnumScene.GlobalMap));
            Stage.Current.Tick(2);
        }

        var wizard = Manager.Opened<gwn_player_menu>()!;
        while (wizard.window_index < page)
        {
            wizard.Next();
        }
    }

    private static void Background(EnumGWindowFon kind)
    {
        Begin();
        // The siege camp needs a besieged castle, and fight_set_siege makes Approach stage one.
        // For other backgrounds menu_camp falls to the default case, a meeting at the player's own
        // place.
        Approach(kind == EnumGWindowFon.siege ? EnumGWN.fight_set_siege : EnumGWN.menu_camp);
        if (kind == EnumGWindowFon.siege)
        {
            Manager.SiegeCamp();
        }
        else
        {
            Veterans.BeginWork(kind);
        }
    }

    /// <summary>A coop that is half fitted out.</summary>
    private static void Production(int tab)
    {
        const int Coop = 1;
        Open(EnumGWN.menu_bisnes_empty);
        // Opened finds the list window only because Open has just shown it.
        var (kind, list) = (Info.buisnese_create[Coop], Manager.Opened<gwn_buisnes_empty>()!);
        // The first object is 0 and the rest come from the kind, which leaves the coop partly
        // equipped. The spreads copy the lists, so the catalogue's business stays as it was; the
        // kind must have at least one object.
        list.Premises[1] = new ClassBuildBuisnes
        {
            type = Coop, trader = true, workers_count = 1, animals_count = 10,
            objects = [0, .. kind.objects[1..]], food = [.. kind.food], product = [.. kind.products],
        };
        // Button 1 picks the premises filled just above, and the window this opens is the one that
        // has the tabs.
        list.ButtonPressed(1);
        Manager.Opened<gwn_create_buisnese>()!.OpenWindow(tab);
    }

    private static void Advice()
    {
        Begin();
        Info.save_info.advisor = true;
        Manager.OpenWindow(EnumGWN.menu_advisor, true);
        Manager.Opened<gwn_advisor>()!.Trade();
        // The flag is needed only while the advice opens, and it is taken back so that later stops
        // run without the advisor.
        Info.save_info.advisor = false;
    }
}

using Oathfield.Campaign;
using static sc_language;

/// <summary>The four pages that begin a campaign: difficulty, names, homeland and the player's story.</summary>
public class gwn_player_menu : PolledWindow, ICampaignWindow, IEscapeHandler
{
    private const int MostMoney = 25_000;
    private const int MoneyPerDifficulty = 5_000;
    private const int DeveloperMoney = 1_000_000;
    private const int DeveloperLevels = 20;
    private const int Difficulties = 5;

    public gui_button2 button_ok;
    public gui_button2 button_back;
    public gui_mobile_label lab_name;
    public gui_mobile_label lab_clan_name;
    public gui_label lab_money;
    public gui_label lab_difficulty;
    public gui_label lab_dif_level;
    public gui_label lab_dif_retreat;
    public gui_label lab_dif_spirit;
    public gui_label lab_dif_food;
    public gui_label lab_dif_stamina;
    public gui_label lab_dif_food_animal;
    public gui_label lab_dif_item_permision;
    public gui_list list_clan;
    public gui_slider slider_difficulty;
    public gui_button2[] button_history = [];

    /// <summary>The pages.</summary>
    public Entity[] window = [];

    /// <summary>The clan of each row of <see cref="list_clan"/>.</summary>
    public List<int> clan = [];
    public int window_index;
    public int history;

    public int Homeland => clan[list_clan.select_num];

    private int StartMoney => Math.Clamp(MostMoney - MoneyPerDifficulty * slider_difficulty.value, 0, MostMoney);

    private bool OnLastPage => window_index == window.Length - 1;

    public void Activate()
    {
        var world = script_info.current_mod;
        list_clan.Reset();

        // The rebels take part in diplomacy, but have no land to begin in.
        clan = [.. world.clans.Skip(1).Where(world.main_clans.Contains)];
        foreach (int index in clan)
        {
            list_clan.names.Add(script_info.NameOnMap(index));
            list_clan.colors.Add(WindowKit.OnWood(script_info.clan[index].color));
            list_clan.icons.Add(ClanRows.Arms(index));
        }

        script_windows.SelectList(0, 0);
        (lab_name.text, lab_clan_name.text) = (script_info.player_name, script_info.clan[0].name);
        slider_difficulty.value = script_info.difficulty;
        Turn(0);
    }

    /// <summary>Goes to the next page; the last is left only by choosing a story.</summary>
    public void Next()
    {
        if (!OnLastPage)
        {
            Turn(1);
        }
    }

    /// <summary>Goes back a page, and from the first to the main menu.</summary>
    public void Escape()
    {
        if (window_index == 0)
        {
            gwn_menu.LeaveForMainMenu();
        }
        else if (!OnLastPage)
        {
            Turn(-1);
        }
    }

    /// <summary>Makes the player's character as chosen, then the world around him.</summary>
    public void PlayGame()
    {
        bool developer = script_game.start_money;
        var outfit = script_info.clan[Homeland].player_history[history];
        StoreChoices();
        Train(script_info.player_unit, developer);
        Dress(script_info.player_unit, outfit);
        Pack(outfit);
        script_info.AddMoney(developer ? DeveloperMoney : StartMoney);
        script_info.CreateGlobalUnits();
        StepOutside();
        script_windows.OpenWindow(developer ? EnumGWN.none : EnumGWN.menu_skills, true);
        script_windows.history.Clear();

        // The hero of the slot's last campaign, if there was one, gives way in one step.
        if (sc_info_simple.new_campaign is not null)
        {
            script_info.Save();
        }
    }

    protected override void OnFrame()
    {
        if (window_index == 0)
        {
            ShowDifficulty();
        }

        if (WindowKit.TakePress(button_ok))
        {
            Next();
        }
        else if (WindowKit.TakePress(button_back))
        {
            Turn(-1);
        }
        else if (OnLastPage && Array.FindIndex(button_history, WindowKit.TakePress) is >= 0 and var story)
        {
            history = story;
            PlayGame();
        }
    }

    private static int Worn() => Rand.Range(70, 100);

    private void Turn(int pages)
    {
        Input.HearsDoubleClick = false;
        window_index = Math.Clamp(window_index + pages, 0, window.Length - 1);
        button_ok.Enabled = !OnLastPage;
        button_back.Enabled = window_index > 0 && !OnLastPage;
        for (int i = 0; i < window.Length; i++)
        {
            window[i].Active = i == window_index;
        }
    }

    private void ShowDifficulty()
    {
        int level = script_info.difficulty = slider_difficulty.value;
        var rules = script_info.difficulties[level];
        slider_difficulty.text = Pair(language[CampaignText.Difficulty], language.gwn_difficulty[level]);
        lab_difficulty.texture = script_info.res_icon_difficulty.Load(level);
        lab_money.text = Pair(language[CampaignText.StartMoney], StartMoney);
        lab_dif_level.text = Pair(Capital(language[LevelText.Level]), rules.level);
        lab_dif_retreat.text = Pair(language[CampaignText.FreeRetreat], rules.retreat);
        lab_dif_spirit.text = Switch(language[ReportText.Spirit], rules.squad_fight_spirit);
        lab_dif_food.text = Switch(language[ReportText.FoodStocks], rules.squad_food);
        lab_dif_stamina.text = Switch(language[ReportText.Stamina], rules.squad_stamina);
        lab_dif_food_animal.text = Switch(language[ReportText.ForageStocks], rules.animal_food);
        lab_dif_item_permision.text = Switch(language[CampaignText.SkillsLimitGear], rules.item_permission);

        string Switch(string rule, bool on) => Pair(rule, language[on ? ButtonText.Yes : ButtonText.No]);
    }

    private void StoreChoices()
    {
        // An army without a home of its own is set down at one of its friend's places.
        script_info.player_global_unit.friend = Homeland;
        (script_info.player_name, script_info.clan[0].name) = (lab_name.text, lab_clan_name.text);
        script_info.StoreNames();
        (script_info.save_info.player_nation, script_info.save_info.player_history) = (Homeland, history);
    }

    /// <summary>The player begins on dry land before his first town, where its houses do not hide him.</summary>
    private void StepOutside()
    {
        const float Clearance = 10;
        var home = script_game.buildings.MinBy(place => place.DistanceTo(script_game.script_unit));
        if (!home.Alive())
        {
            return;
        }

        var land = CampaignLand.Of(script_info.mod);
        Vector3[] sides = [-Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ];
        var spots = sides.Select(side => home.Entity.Position + side * (home.global_unit.scale + Clearance));
        foreach (var spot in spots.Where(spot => land.At(new Vector2(spot.X, spot.Z)).Inland > 0).Take(1))
        {
            script_game.script_unit_move.JumpTo(spot);
        }
    }

    private void Train(ClassGlobalUnit player, bool developer)
    {
        var story = script_info.start_history[history];
        int level = script_info.difficulties[script_info.difficulty].level;
        player.level = level + story.level + (developer ? DeveloperLevels : 0);
        player.skills.score = 2 * level;
        foreach (var (i, points) in story.skill.Index())
        {
            player.skills.skill[i].score += points + (developer ? Rand.Range(30, 50) : 0);
        }

        foreach (var (i, points) in story.base_skill.Index())
        {
            player.skills.base_skill[i].score += points + (developer ? Rand.Range(10, 15) : 0);
        }

        script_info.SetHealthUnit(player);
    }

    private static void Dress(ClassGlobalUnit player, ClassClanPlayerHistory outfit)
    {
        if (outfit.hair_color.Length > 0)
        {
            int colour = Rand.Pick(outfit.hair_color);
            player.body[(int)EnumBodyType.HairColor].value[0] = player.body[(int)EnumBodyType.BeardColor].value[0] = colour;
        }

        foreach (var (slot, choices) in outfit.body.Take((int)EnumBodyType.Face).Index().Where(each => each.Item.value.Length > 0))
        {
            player.body[slot].value[0] = Rand.Pick(choices.value);
        }

        foreach (var (slot, choices) in outfit.armor.Index().Where(each => each.Item.value.Length > 0))
        {
            player.SetItemIndex(slot, Rand.Pick(choices.value));
            (player.item[slot].condition, player.item[slot].health) = (Worn(), 100);
        }
    }

    private void Pack(ClassClanPlayerHistory outfit)
    {
        int draws = outfit.inventory_count * (Difficulties - script_info.difficulty);
        foreach (var (family, choices) in outfit.inventory.Index().Where(each => each.Item.value.Length > 0))
        {
            for (int draw = 0; draw < draws; draw++)
            {
                if (!Rand.OneIn(3))
                {
                    script_info.AddInventoryOld(family, Rand.Pick(choices.value), Worn(), Worn());
                }
            }
        }

        foreach (var (family, given) in outfit.inventory_main.Index())
        {
            Array.ForEach(given.value, item => script_info.AddInventoryOld(family, item, Worn(), Worn()));
        }

        script_info.clan[0].ships[0] = outfit.ship;
        script_info.AddInventoryOld((int)EnumInventoryType.Ships, outfit.ship, Rand.Range(0, 100), 100);
    }
}

using System.Runtime.CompilerServices;

// The builders: each gives its tables the columns of the same name in content/texts.
public partial class sc_language
{
    /// <summary>Builds every table anew. The "Language" object is authored with it; no text is copied.</summary>
    public void UpdateLanguages()
    {
        foreach (var table in button)
        {
            table.language.Clear();
        }

        Fill(menu_language);
        Mod();
        GameMod();
        GlobalMod();
        Map();
        ClanName();
        UnitName();
        UnitTypeNew();
        UnitNation();
        UnitTitle();
        TeamName();
        BaseSkills();
        Skills();
        BaseSkillsInfo();
        SkillsInfo();
        SkillsType();
        SkillsExperience();
        SkillManType();
        ObjectCondition();
        ObjectHealth();
        Level();
        Time();
        Other();
        Entrance();
        Shop();
        Inventory();
        ObjectName();
        GameMenu();
        Fight();
        HelpBox();
        LandScape();
        Menu();
        MenuQuestions();
        NewGame();
        MenuOptions();
        MenuWindow();
        GwnHelp();
        GwnHelpSimple();
        GwnWar();
        GwnProfit();
        GwnMail();
        GwnOther();
        GlobalMenu();
        GwnTown();
        GwnOWMarket();
        GwnTownLoss();
        GwnTownLossButton();
        GwnArmy();
        GwnKing();
        GwnInfo();
        GwnDialog();
        GwnDifficulty();
        GwnBisnes();
        GwnSiegeShop();
        GwnSpirit();
        GwnCreateBuisnese();
        GwnWarReason();
        GwnAdvisor();
        GwnStartHistory();
        ProductType();
        Fill(peoples);
        Fill(battle_labels);
        Fill(map_labels);
        Fill(engines);
        Fill(realm_hints);
        Fill(captions);
        Fill(squads);
        Log.Trace("UpdateLanguages");
    }

    public void Mod() => Fill(mod);

    public void GameMod() => Fill(game_mod);

    public void GlobalMod() => Fill(global_mod);

    public void Map() => Fill(map);

    public void ClanName() => Fill(clan_name);

    public void UnitName() => Fill(unit_name);

    public void UnitTypeNew() => Fill(unit_type);

    public void UnitNation() => Fill(unit_nation);

    public void UnitTitle() => Fill(unit_title);

    public void TeamName() => Fill(team_name);

    public void BaseSkills() => Fill(base_skills);

    public void Skills() => Fill(skills);

    public void BaseSkillsInfo() => Fill(base_skills_info);

    public void SkillsInfo() => Fill(skills_info);

    public void SkillsType() => Fill(skills_type);

    public void SkillsExperience() => Fill(skills_experience);

    public void SkillManType() => Fill(skill_man_type);

    public void ObjectCondition() => Fill(object_condition);

    public void ObjectHealth() => Fill(object_health);

    public void Level() => Fill(window_level);

    public void Time()
    {
        Fill(time);
        Fill(week);
        Fill(mounth);
    }

    public void Other() => Fill(other);

    public void Entrance()
    {
        Fill(entrance);
        Fill(entrance_info);
    }

    public void Shop()
    {
        Fill(shop_objects);
        Fill(object_info);
    }

    public void Inventory() => Fill(inventory);

    public void ObjectName() => Fill(object_name);

    public void GameMenu() => Fill(game_menu);

    public void Fight() => Fill(fight);

    public void HelpBox() => Fill(helpbox);

    public void LandScape() => Fill(landscape);

    public void Menu() => Fill(menu);

    public void MenuQuestions() => Fill(menu_question);

    public void NewGame() => Fill(menu_button);

    public void MenuOptions() => Fill(menu_options);

    public void MenuWindow() => Fill(menu_window);

    public void GwnHelp() => Fill(gwn_help);

    public void GwnHelpSimple() => Fill(gwn_help_simple);

    public void GwnWar() => Fill(gwn_war);

    public void GwnProfit() => Fill(gwn_profit);

    public void GwnMail() => Fill(gwn_mail);

    public void GwnOther() => Fill(gwn_other);

    public void GlobalMenu() => Fill(global_menu);

    public void GwnTown() => Fill(gwn_town);

    public void GwnOWMarket() => Fill(gwn_open_windows);

    public void GwnTownLoss() => Fill(gwn_town_loss);

    public void GwnTownLossButton() => Fill(gwn_town_loss_button);

    public void GwnArmy() => Fill(gwn_army);

    public void GwnKing() => Fill(gwn_king);

    public void GwnInfo() => Fill(gwn_info);

    public void GwnDialog() => Fill(gwn_dialog);

    public void GwnDifficulty() => Fill(gwn_difficulty);

    public void GwnBisnes() => Fill(gwn_bisnes);

    public void GwnSiegeShop() => Fill(gwn_siege_shop);

    public void GwnSpirit() => Fill(gwn_spirit);

    public void GwnCreateBuisnese() => Fill(gwn_create_buisnese);

    public void GwnWarReason() => Fill(gwn_war_reason);

    public void GwnAdvisor() => Fill(gwn_advisor);

    public void GwnStartHistory() => Fill(gwn_start_history);

    public void ProductType() => Fill(product_type);

    private static void Fill(ClassLanguage table, [CallerArgumentExpression(nameof(table))] string name = "")
    {
        table.language.Clear();
        table.language.AddRange(TextLibrary.Shared[name]);
    }

    private static void Fill(ClassLanguage[] tables, [CallerArgumentExpression(nameof(tables))] string name = "")
    {
        for (int i = 0; i < tables.Length; i++)
        {
            Fill(tables[i], $"{name}.{i}");
        }
    }
}

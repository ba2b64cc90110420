using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layout of the options, which the menu and the battle's pause menu both open.</summary>
internal static class OptionsWindow
{
    private const int VeryLow = 18;
    private const int Low = 19;
    private const int Average = 20;
    private const int High = 21;
    private const int Maximum = 23;
    private const int Off = 77;
    private const int Simple = 78;
    private const float ColumnGap = 48;

    [Resource(BattleWindows.Options)]
    private static Entity Window()
    {
        var screen = Ui.Screen("Options").Shade();
        var window = screen.Root.Add<wn_options>();
        var page = screen.Window(Title(texts => texts.menu[3]), 1040, 660, window.Back);
        var (back, _, defaults) = Footer(page);
        back.Button(BackWord, window.Back, "left", main: true);
        defaults.Button(Option(2), window.DefaultSettings);

        var tabs = page.Top(36, 12);
        Area[] leaves = [page.Group("Game"), page.Group("Graphics"), page.Group("Controls")];
        Game(leaves[0].Columns(2, ColumnGap), window);
        Graphics(leaves[1].Columns(2, ColumnGap), window);
        KeyList.Fill(leaves[2]);
        tabs.Tabs(Open, Option(0), Option(17), Option(KeyList.TitleRow));
        Open(0);
        ReportChanges(window);
        return screen.Root;

        void Open(int tab) => Array.ForEach(leaves, leaf => leaf.Entity.Active = leaf == leaves[tab]);
    }

    private static void Game(Area[] halves, wn_options window)
    {
        var (left, right) = (halves[0], halves[1]);
        left.Heading(Menu(54));
        Language(Choice(left, Title(texts => texts.menu[2])), window);
        window.slider_volume = Number(left, Option(4), 0, 100, "%");
        window.slider_music_volume = Number(left, Option(5), 0, 100, "%");
        window.slider_sensitivity = Number(left, Option(3), 5, 100);
        window.slider_interface_alpha = Number(left, Option(71), 20, 100, "%");
        left.Top(8);
        left.Heading(Option(55));
        window.toggle_wn_food = Switch(left, Option(51));
        window.toggle_wn_stamina = Switch(left, Option(104));
        window.toggle_wn_animal_food = Switch(left, Option(52));
        window.toggle_wn_ships = Switch(left, Option(53));

        right.Heading(Option(44));
        window.toggle_tp_player = Switch(right, Option(30));
        window.toggle_tp_enemy = Switch(right, Option(66));
        window.toggle_visual_damage = Switch(right, Option(67));
        window.toggle_visual_enemy = Switch(right, Option(68));
        window.toggle_kills_list = Switch(right, Option(48));
        window.toggle_kills_list_online = Switch(right, Option(49));
        window.toggle_weapon_drop_shot = Switch(right, Option(50));
        window.toggle_horses = Switch(right, Title(texts => texts.shop_objects[3][0]));
        window.toggle_hide_interface = Switch(right, Option(69));
    }

    private static void Graphics(Area[] halves, wn_options window)
    {
        var (left, right) = (halves[0], halves[1]);
        left.Heading(Option(9));
        window.slider_graphics = left.Line(default, out window.text_graphics, 0.55f).Slider(1, DetailPresets.Graphics().Length);
        window.dropdown_resolution = Choice(left, Option(60));
        window.dropdown_fps = Choice(left, Option(75));
        window.dropdown_fps.SetOptions(Drel.sc_settings.instance.fps_array.Select(rate => $"{rate}"));
        window.dropdown_shadows = Grades(left, 14, Off, Simple, Low, Average, High, Maximum);
        window.dropdown_textures = Grades(left, 58, VeryLow, Low, Average, High);
        window.dropdown_shaders = Grades(left, 59, VeryLow, Low, Average, High, Maximum);
        left.Top(4);
        window.toggle_full_screen = Switch(left, Option(74));
        window.toggle_full_screen.Changed += Screen.SetFullscreen;
        window.toggle_fps = Switch(left, Option(76));

        // The choice is kept, but no picture depends on it, so it is not shown.
        window.dropdown_shadows_static = Grades(left, 57, Off, Simple);
        window.dropdown_shadows_static.Entity.Parent!.Active = false;

        right.Heading(Option(1));
        window.slider_trees = Number(right, Option(63), 0, 100, "%");
        window.slider_grass = Number(right, Option(64), 0, 100, "%");
        window.slider_rocks = Number(right, Option(65), 0, 100, "%");
        window.slider_storm_blizzard = Number(right, Option(31), 0, 100, "%");
        window.slider_deaths = Number(right, Option(47), 0, 200);
        window.slider_fight_optimization = Number(right, Option(105), 0, DetailPresets.Battles().Length - 1);
        right.Top(4);
        window.toggle_dynamic_vegetation = Switch(right, Option(61));
        window.toggle_rain_effect = Switch(right, Option(62));
    }

    /// <summary>A choice among rows of the options' texts, which follows the language.</summary>
    private static UiDropDown Grades(Area column, int labelRow, params int[] rows)
    {
        var list = Choice(column, Option(labelRow));
        Fill();
        Words.Live(() => sc_language.instance.menu_options[rows[^1]]).Bind(list.Entity, _ => Fill());
        return list;

        void Fill() => list.SetOptions(rows.Select(row => sc_language.instance.menu_options[row]));
    }

    private static void Language(UiDropDown list, wn_options window)
    {
        list.SetOptions(LanguageNames(sc_language.instance));
        window.activate_events = [new() { true_event = () => list.Value = window.language.language }];
        list.Changed += chosen =>
        {
            if (window.script_menu.Alive())
            {
                window.script_menu.SetLanguage(chosen);
            }
            else
            {
                window.language.SetLanguage(chosen);
            }
        };
    }

    private static void ReportChanges(wn_options window)
    {
        foreach (var slider in window.Entity.GetAllInChildren<UiSlider>(includeInactive: true))
        {
            slider.Changed += _ => window.Change();
        }

        foreach (var toggle in window.Entity.GetAllInChildren<UiToggle>(includeInactive: true))
        {
            toggle.Changed += _ => window.Change();
        }

        foreach (var list in window.Entity.GetAllInChildren<UiDropDown>(includeInactive: true))
        {
            list.Changed += _ => window.Change();
        }
    }
}

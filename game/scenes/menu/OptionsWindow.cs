/*
 * Lays out the options as three tabs, for the game, the graphics and the keys, and stores the
 * controls in the fields of a wn_options component. Window adds that component first, because the
 * buttons and handlers call its methods. Game and Graphics then fill two columns each, and KeyList
 * fills the third tab. ReportChanges comes last and connects the sliders, toggles and lists it
 * finds to the component's Change. Texts are passed as rows of the language tables, and the
 * drop-downs built by Grades refill themselves when the language changes.
 */
using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layout of the options, which the menu and the battle's pause menu both open.</summary>
internal static class OptionsWindow
{
    private const float ColumnGap = 48;

    [Resource(BattleWindows.Options)]
    private static Entity Window()
    {
        var screen = Ui.Screen("Options").Shade();
        var window = screen.Root.Add<wn_options>();
        var page = screen.Window(Title(texts => texts[MainMenuText.Options]), 1040, 660, window.Back);
        var (back, _, defaults) = Footer(page);
        back.Button(BackWord, window.Back, "left", main: true);
        defaults.Button(Option(OptionText.Defaults), window.DefaultSettings);

        var tabs = page.Top(36, 12);
        // The three leaves lie in the same place, and Open shows one of them at a time. Their
        // order must match the captions given to Tabs, since the tab's number is the index into
        // this array.
        Area[] leaves = [page.Group("Game"), page.Group("Graphics"), page.Group("Controls")];
        Game(leaves[0].Columns(2, ColumnGap), window);
        Graphics(leaves[1].Columns(2, ColumnGap), window);
        KeyList.Fill(leaves[2]);
        tabs.Tabs(Open, Option(OptionText.Game), Option(OptionText.Graphics), Option(OptionText.Controls));
        // All the leaves are active after being built, so this picks the first one before the
        // window is seen.
        Open(0);
        // Has to follow all the filling: it searches the finished tree, and a control added later
        // would not be connected. Being last also keeps anything raised during the filling from
        // reaching Change.
        ReportChanges(window);
        return screen.Root;

        void Open(int tab) => Array.ForEach(leaves, leaf => leaf.Entity.Active = leaf == leaves[tab]);
    }

    private static void Game(Area[] halves, wn_options window)
    {
        var (left, right) = (halves[0], halves[1]);
        left.Heading(Menu(MenuText.Main));
        Language(Choice(left, Title(texts => texts[MainMenuText.Language])), window);
        window.slider_volume = Number(left, Option(OptionText.Volume), 0, 100, "%");
        window.slider_music_volume = Number(left, Option(OptionText.MusicVolume), 0, 100, "%");
        // Sensitivity stops at 5 and the interface's alpha at 20, while the volumes go down to 0.
        window.slider_sensitivity = Number(left, Option(OptionText.Sensitivity), 5, 100);
        window.slider_interface_alpha = Number(left, Option(OptionText.InterfaceAlpha), 20, 100, "%");
        // Cuts a strip that nothing uses, as a gap before the next heading.
        left.Top(8);
        left.Heading(Option(OptionText.Notices));
        window.toggle_wn_food = Switch(left, Option(OptionText.SoldiersHunger));
        window.toggle_wn_stamina = Switch(left, Option(OptionText.SoldiersWeariness));
        window.toggle_wn_animal_food = Switch(left, Option(OptionText.AnimalsHunger));
        window.toggle_wn_ships = Switch(left, Option(OptionText.ShipsLacking));

        right.Heading(Option(OptionText.BattleSettings));
        window.toggle_tp_player = Switch(right, Option(OptionText.MarkFriends));
        window.toggle_tp_enemy = Switch(right, Option(OptionText.MarkEnemies));
        window.toggle_visual_damage = Switch(right, Option(OptionText.ShowDamage));
        window.toggle_visual_enemy = Switch(right, Option(OptionText.ShowTarget));
        window.toggle_kills_list = Switch(right, Option(OptionText.KillsOffline));
        window.toggle_kills_list_online = Switch(right, Option(OptionText.KillsOnline));
        window.toggle_weapon_drop_shot = Switch(right, Option(OptionText.ShootOnRelease));
        window.toggle_horses = Switch(right, Title(texts => texts[ShelfText.Horses]));
        window.toggle_hide_interface = Switch(right, Option(OptionText.HideInterface));
    }

    private static void Graphics(Area[] halves, wn_options window)
    {
        var (left, right) = (halves[0], halves[1]);
        left.Heading(Option(OptionText.Quality));
        // Starts at 1, so its value is one more than the index of a preset, unlike the soldier
        // detail below, which starts at 0.
        window.slider_graphics = left.Line(default, out window.text_graphics, 0.55f).Slider(1, DetailPresets.Graphics().Length);
        // Added before ReportChanges adds its handler, so on a move FollowGraphics runs first and
        // Change after it.
        window.slider_graphics.Changed += _ => window.FollowGraphics();
        window.dropdown_resolution = Choice(left, Option(OptionText.Resolution));
        window.dropdown_fps = Choice(left, Option(OptionText.FrameRate));
        // The rows follow fps_array, so a choice is a position in that array and not a rate.
        window.dropdown_fps.SetOptions(Drel.sc_settings.instance.fps_array.Select(rate => $"{rate}"));
        // The order of the grades gives the numbers of the choices: Off is 0, Simple 1, and so on
        // up to Maximum at 5. Inserting one in the middle would shift the meaning of the values
        // after it.
        window.dropdown_shadows = Grades(left, OptionText.Shadows, OptionText.Off, OptionText.Simple, OptionText.Low, OptionText.Average,
            OptionText.High, OptionText.Maximum);
        window.dropdown_textures =
            Grades(left, OptionText.Textures, OptionText.VeryLow, OptionText.Low, OptionText.Average, OptionText.High);
        window.dropdown_shaders =
            Grades(left, OptionText.Shaders, OptionText.VeryLow, OptionText.Low, OptionText.Average, OptionText.High, OptionText.Maximum);
        left.Top(4);
        window.toggle_full_screen = Switch(left, Option(OptionText.FullScreen));
        window.toggle_full_screen.Changed += Screen.SetFullscreen;
        window.toggle_fps = Switch(left, Option(OptionText.ShowFrameRate));

        // The choice is kept, but no picture depends on it, so it is not shown.
        window.dropdown_shadows_static = Grades(left, OptionText.StaticShadows, OptionText.Off, OptionText.Simple);
        // Switches off the parent, so the label goes along with the list. ReportChanges still
        // connects the list, because it includes what is inactive.
        window.dropdown_shadows_static.Entity.Parent!.Active = false;

        right.Heading(Option(OptionText.Optimization));
        window.slider_trees = Number(right, Option(OptionText.Trees), 0, 100, "%");
        window.slider_grass = Number(right, Option(OptionText.Grass), 0, 100, "%");
        window.slider_rocks = Number(right, Option(OptionText.Rocks), 0, 100, "%");
        window.slider_storm_blizzard = Number(right, Option(OptionText.Storm), 0, 100, "%");
        window.slider_deaths = Number(right, Option(OptionText.Corpses), 0, 200);
        window.slider_fight_optimization = Number(right, Option(OptionText.SoldierDetail), 0, DetailPresets.Battles().Length - 1);
        right.Top(4);
        window.toggle_dynamic_vegetation = Switch(right, Option(OptionText.MovingPlants));
        window.toggle_rain_effect = Switch(right, Option(OptionText.Rain));
    }

    /// <summary>A choice among rows of the options' texts, which follows the language.</summary>
    private static UiDropDown Grades(Area column, OptionText label, params OptionText[] grades)
    {
        var list = Choice(column, Option(label));
        Fill();
        // The last grade's text stands for the whole list: the callback ignores the word it is
        // given and refills every row. At least one grade is therefore required, or the index
        // would throw.
        Words.Live(() => sc_language.instance[grades[^1]]).Bind(list.Entity, _ => Fill());
        return list;

        // Looks the words up again on each run, so the rows come out in the language of that
        // moment.
        void Fill() => list.SetOptions(grades.Select(grade => sc_language.instance[grade]));
    }

    private static void Language(UiDropDown list, wn_options window)
    {
        list.SetOptions(LanguageNames(sc_language.instance));
        // Reads the language when the event fires and not now, so the list shows the current one
        // even if it was changed elsewhere in between.
        window.activate_events = [new() { true_event = () => list.Value = window.language.language }];
        list.Changed += chosen =>
        {
            // With a living menu the choice goes through it. When the options are opened from a
            // battle there may be no menu, and the language is then set directly.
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
        // Inactive controls must be included in all three searches, since the second and third
        // tabs are already hidden by now.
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

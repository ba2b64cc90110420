/*
 * Builds the pages of lists, armies, grids, choosers, battle widgets and older controls, all
 * filled with invented records worked out from an index. Each method cuts its page into places,
 * makes a widget in each and then sets the widget's fields. Sizes that depend on the screen are
 * set in the callback given to Place, which receives the current fit. Widgets that read from game
 * objects get ones made for the purpose, on entities that are inactive or with the component
 * disabled, so that they only hold data. Names, tints, icons, info, language and words come from
 * the rest of the class.
 */
using Oathfield.Art.Skinning;

namespace Oathfield.Scenes;

/// <summary>The pages of lists, tables, grids and battle widgets.</summary>
public sealed partial class WidgetsScene
{
    /// <summary>
    /// Two rows of three places in reading order: 0 to 2 are the upper row, 3 to 5 the lower.
    /// Boards builds on the same order.
    /// </summary>
    private static Area[] Six(Area page) => [.. page.Rows(2, 16).SelectMany(row => row.Columns(3, 16))];

    private void ShowLists(Area page)
    {
        var places = Six(page);
        var names = places[0].GuiList<gui_list>();
        (names.names, names.select_num) = ([.. Many(1000, Named)], 1);

        // The texts, colours and icons are parallel arrays with one entry for each line, so all
        // five need the same length, eight here.
        var lines = places[1].GuiList<gui_list2>(56);
        (lines.text_0, lines.text_2) = ([.. Many(8, Named)], [.. Many(8, _ => words.Attack)]);
        (lines.text_1, lines.colors, lines.texture_icon) =
            ([.. Many(8, i => $"+{i * 35}")], [.. Many(8, Tint)], [.. Many<Texture?>(8, Icon)]);

        // The remainder is taken before the subtraction, so the second count runs 80, 30, -20,
        // -70, 60, 10, -40 and shows the bar with values below zero as well.
        places[2].GuiList<gui_list_bar>(56).element.AddRange(
            Many(7, i => new ClassGUIListBar { name = Named(i), _color = Tint(i), bar_count_0 = 100, bar_count_1 = 80 - i * 50 % 180 }));
        places[3].GuiList<gui_list_box>(40, 2).element.AddRange(Many(14, i => new ClassGUIList { name = Named(i), _color = Tint(i) }));
        places[4].GuiList<gui_list_simple>().element.AddRange(Many(9, i => new ClassGLS { text = Named(i), color = Tint(i) }));

        // Taken from the place before the line box, which then fills what is left. The box gets
        // the button afterwards, to be cleared by it.
        var clear = places[5].Bottom(36).GuiNewButton(words.Retreat);
        var lineBox = places[5].GuiInfo();
        lineBox.button_clear = clear;
        // The second line gets a whole sentence, so that a long text is seen among short ones.
        lineBox.element.AddRange(Many(4, i => new ClassGLS { text = i == 1 ? words.Sentence : Named(i), color = Tint(i) }));
    }

    private void ShowArmies(Area page)
    {
        var places = Six(page);
        var armies = Many(2, i => new ClassGlobalMapUnit { name = Named(i), name_text = Named(i), clan = i + 1, unit = Army(i + 1) })
            .ToList();
        // The soldiers are reckoned up for each army before any table below is given it.
        armies.ForEach(army => army.ColculateSolders());
        // The same armies again, wrapped in map units for the widgets that ask for those. The
        // components are disabled, so they only carry their army.
        var onMap = armies.ConvertAll(army => new Entity(army.name).Add(new sc_global_unit { global_unit = army, Enabled = false }));

        var table = places[0].GuiList<gui_units>(48);
        (table.global_unit, table.script_info, table.language) = (armies[0], info, language);
        // A fresh list with the same numbers as the second army's, not the list held by armies[1].
        var entries = places[1].GuiList<gui_units2>(48);
        (entries.unit, entries.script_info, entries.select_num) = (Army(2), info, 2);
        var side = places[2].GuiList<gui_units_info>(30);
        (side.global_unit, side.script_info, side.language) = (onMap, info, language);
        var older = places[3].GuiList<gui_units_info2>(30);
        (older.global_unit, older.script_info, older.language) = (armies, info, language);

        var losses = places[4].GuiList<gui_list_loss>(32);
        (losses.script_info, losses.language, losses.lang_index, losses.color_label) = (info, language, [13, 115], [Tint(0), Tint(3)]);
        // Two sides with three types each, whose losses are 3, 4 and 5.
        losses.units.AddRange(Many(2, i => new ClassGlobalTypeUnitSimpleArray
        {
            units = [.. Many(3, type => new ClassGlobalTypeUnitSimple { clan = i + 1, type = type + 1, count = 3 + type })],
        }));

        var towns = places[5].GuiList<gui_clan_towns>(30);
        towns.script_game = new Entity("Map").Add(new sc_global_game { unit = onMap, Enabled = false });
        (towns.text, towns.clan) =
            (words.Title, [.. Many(2, i => new ClassClan { name_text = Named(i + 2), color = Tint(i), building = [0, 1] })]);
    }

    /// <summary>
    /// Six types whose living fall from 12 to 2 in steps of two, while experience goes round 0,
    /// 120, 240. A seventh type would have nobody alive, and an eighth would count below zero.
    /// </summary>
    private static List<ClassGlobalTypeUnit> Army(int clan) =>
        [.. Many(6, i =>
            new ClassGlobalTypeUnit { clan = clan, type = i + 1, count = 12, count_alive = 12 - 2 * i, experience = 120 * (i % 3) })];

    private void ShowGrids(Area page)
    {
        var places = Six(page);
        var items = places[0].GuiGrid<gui_inventory>(5);
        // Eighteen items whose prices rise from 40 to 1145 while their condition falls from 100 to
        // 15. A twenty-second item would fall below zero.
        items.objects = [.. Many(18, i => new ClassInventoryItem { index = 1 + i, price = 40 + i * 65, condition = 100 - i * 5 })];
        (items.not_sell_index, items.draw_nums) = (1, true);
        items.ReScale(25);

        // The remainder lets the icons repeat if there are fewer than sixteen. The bars go from 0
        // to 90, within their maximum of 100.
        places[1].GuiGrid<gui_inventory_custom>(5).SetObjects([.. Many(16, i => new ClassICObject
        {
            res_image = "icons/" + Icons[i % Icons.Length],
            text_0 = $"{i * 6}",
            info = Named(i),
            bar_value = i * 6,
            bar_value_max = 100,
        })]);
        places[2].GuiGrid<gui_inventory_hard>(1, 64).objects.AddRange(
            Many(6, i => new ClassISObjectHard { image = Icon(i), price = i * 120, text_0 = Named(i), text_1 = words.Attack }));
        places[3].GuiGrid<gui_inventory_simple>(4).objects.AddRange(Many(10, i => new ClassISObject { image = Icon(i), price = i * 15 }));

        var colours = places[4].GuiGrid<gui_inventory_simple1>(6);
        colours.image_color = true;
        // The factor falls from 1 to 0.275 at the last dot. The divisor must stay a float: whole
        // numbers would give 0 for each of the thirty and leave the colours unchanged.
        colours.objects.AddRange(Many(30, i => new ClassISObject { image = Ui.Picture("skin/dot"), color = Tint(i) * (1 - i / 40f) }));

        places[5].Top(44, 16).GuiChoices()
            .element.AddRange(Many(2, i => new gui_inventory_clamp.ClassEement { text = Named(i), color = Tint(i) }));
        places[5].Top(93, 16).GuiStrip<gui_inv_list>().element.AddRange(
            Many(4, i => new ClassGiuInvList { texture = Icon(i), text_0 = $"{i + 1}", text_1 = $"{i * 250}" }));
        // The names are also the file names of the icons, so each needs a picture under icons/.
        string[] orders = ["line", "column", "wedge", "square", "attack", "hold"];
        places[5].Top(62).GuiStrip<gui_list_squad_type>()
            .element.AddRange(orders.Select(order => new ClassGiuInvListST { res_texture = "icons/" + order }));
    }

    private void ShowChoosers(Area page)
    {
        // The rooms take the foot of the page first, and the two columns share what remains.
        ShowRooms(page.Bottom(192, 16).GuiServers());
        var places = page.Columns(2, 16);
        // The two remainders bring up each mixture of horses and catapults: both on map 0, neither
        // on 1, horses alone on 2, catapults alone on 3. Teams alternate between two and three.
        var maps = places[0].GuiGrid<gui_maps>(3, 130);
        (maps.language, maps.map) = (language, [.. Many(7, i => new ClassGameMap
        {
            name = Named(i),
            name_index = -1,
            res_image = "banners/" + i,
            horses = i % 2 == 0,
            catapults = i % 3 == 0,
            NEW = i == 4,
            in_develop = i == 5,
            teams = 2 + i % 2,
            vote_count = i == 1 ? 3 : 0,
        })]);
        // The modes start at 1, passing over the enum's value 0. The icons are not wrapped here,
        // so there must be at least five.
        var modes = places[1].GuiGrid<gui_mods>(3, 130);
        (modes.language, modes.element) =
            (language, [.. Many(5, i => new ClassGameMod { mod = (EnumGameMod)(i + 1), res_image = "icons/" + Icons[i] })]);
    }

    /// <summary>A room of each kind. The one of this version is locked and has no window to ask in, so nothing is ever joined.</summary>
    private void ShowRooms(gui_servers_list list)
    {
        // Given to the menu as its own version and used for the rooms, so that some match it, one
        // is newer and one older.
        const float version = 2;
        RoomInfo Room(int number, float madeWith, bool official = false)
        {
            // The plain keys start as a boxed 0, and the lines below add those that differ. Room 1
            // gets 2 for "l" and "gm", and 10 for "b". The version is boxed as a float, so a
            // reader must unbox it as one.
            var properties = "t i c0 c1 c2 m".Split(' ').ToDictionary(key => key, _ => (object)0);
            (properties["l"], properties["gm"], properties["b"]) = (number + 1, number + 1, 10 * number);
            (properties["a"], properties["v"]) = (official ? 1 : 0, madeWith);
            return new RoomInfo(Named(number), 2 + number, 16, Open: true, Locked: true, properties);
        }

        // Inactive, so that the menu and the info on it are there only to be read by the list.
        var asleep = new Entity("Menu") { Active = false };
        (list.script_language, list.script_menu) = (language, asleep.Add(new sc_main_menu { online_version = version }));
        list.script_info_simple = asleep.Add(new sc_info_simple { mod = [new() { name_index = 0 }] });
        // In order: official and of this version, an ordinary one of this version, a newer one, an
        // older one, and one more of this version.
        list.Rooms = [Room(0, version, official: true), Room(1, version), Room(2, version + 1), Room(3, version - 1), Room(4, version)];
    }

    private void ShowBattle(Area page)
    {
        var field = page.Panel(Ground.Board);
        // Every second icon is used, up to index 6, so there must be at least seven. The first two
        // squads carry the check mark.
        field.Against(Align.BottomLeft, 400, 64).GuiSquads(5).objects.AddRange(
            Many(4, i => new ClassSLObject { res_image = "icons/" + Icons[i * 2], image_active = i < 2 ? Ui.Picture("check") : null }));
        field.At(40, 140, 64, 64).GuiWeapons().weapon.AddRange(
            Many(3, i => new ClassWeapon { info = new ClassObject { image_res = "icons/" + Icons[i * 2] } }));
        // The timer holds the greatest float, so that the mark stays for as long as the page is
        // looked at.
        field.At(420, 160, 32, 32).GuiDamage("sword").element.Add(
            new ClassGUIDamageElement { image = Icon(0), text = "34%", alpha = 1, timer = float.MaxValue });

        // Two teams with invented scores. The input component on the same inactive entity is only
        // the way by which the score widget reaches them.
        var game = new Entity("Teams") { Active = false }
            .Add(new sc_game { team = [new() { score = 12, controll_points = 2 }, new() { score = 7 }] });
        field.Against(Align.Top, 100, 36).GuiScore().script_input = game.Entity.Add(new sc_input { script_game = game });

        var kills = new gui_kills_list { slot_step = 0.9f, text_offset = 0.5f };
        kills.element.AddRange(
            Many(3, i => new ClassGKL_Element { texture = Icon(i), text1 = "Wulf", text2 = "Edda", color1 = Tint(0), color2 = Tint(1) }));
        field.Against(Align.TopRight, 160, 40, 24)
            .Place(kills, fit => (kills.slot_size, kills.font_size) = (fit.Share(72, 40), fit.ListFont(16)));

        string[] marks = ["disc", "ring", "dot", "crosshair", "hit-mark", "chevron"];
        var row = field.Against(Align.BottomRight, 424, 64).Columns(marks.Length);
        for (int i = 0; i < marks.Length; i++)
        {
            row[i].Image("skin/" + marks[i]);
        }

        field.Middle(56, 56).Place(new gui_health_restore { texture = Ui.Picture("health"), horisontal = true });
    }

    private void ShowOlder(Area page)
    {
        var places = Six(page);
        places[0].GuiList<gui_list_watsnew>().element =
            [new() { text = [new() { text = words.Title }, new() { text = words.Attack }], armor = [.. Many(4, Icon)] }];
        var tutorials = places[1].GuiList<gui_toturial_list>();
        tutorials.element = [new()
        {
            text = [new() { text = words.Title }],
            chanel_link = [.. Many(4, i => new ClassTotLink { image = Icon(i), lang = "EN" })],
        }];
        tutorials.element_scale = 0.7f;

        var list = new sc_gui_scroll { button = [.. Many(12, Named)] };
        places[2].Panel(Ground.Slate, 8)
            .Place(list, fit => (list.scroll_size, list.button_size, list.font_size) = (fit.Px(12), fit.Px(36), fit.CaptionFont(16)));
        var text = new gui_label_scroll { text = string.Join(' ', Many(9, _ => words.Sentence)), text_max_size = new Vector2(0.97f, 0) };
        places[3].Panel(Ground.Slate, 8).Place(text, fit => (text.scroll_size, text.scroll_size_thumb, text.font_size) =
            (fit.Share(12, 0) * 10, fit.Share(12, 0) * 10, fit.CaptionFont(16)));

        // Kept in an array because the buttons among them are handed to sc_gui1 further down as
        // well.
        FractionWidget[] controls =
        [
            new gui_button(),
            new gui_button_link { texture = Ui.Picture("skin/button") },
            new gui_tumbler_new { locked = true, lock_offset = 0.12f, pressedColor = Palette.Cream },
            new gui_button_help { texture = Ui.Picture("skin/button"), draw = true },
        ];
        foreach (var control in controls)
        {
            control.text = words.Attack;
            // Each turn of the loop has its own control variable, so each callback sets the font
            // of its own control and not that of the last.
            places[4].Top(44).Place(control, fit => control.font_size = fit.CaptionFont(17));
        }

        var oldest = places[5].Panel(Ground.Board);
        oldest.Entity.Add(new sc_gui1 { button = [.. controls.OfType<gui_button>()], language = language });
        oldest.Entity.Add<sc_gui_icon>();
        var label = new Label { text = words.Title, button = true };
        // The label's font size is a share of the screen's width plus height, less one, so values
        // just below zero are normal: 18 pixels on 1280 by 720 give 18.5 * 100 / 2000 - 1 =
        // -0.075.
        oldest.Top(32).Place(label, fit => label.font_size = (fit.Px(18) + 0.5f) * 100 / (Screen.Width + Screen.Height) - 1);
        var bar = new sc_bar { count_1 = 60 };
        oldest.Top(14).Place(bar, _ => bar.Entity.LocalScale *= 2);
        CentredWidget[] centred =
            [new Button0 { image = Icon(0) }, new Button2 { text = "II", draw_text = true }, new Joystick { maxRadius = 1 }];
        foreach (var widget in centred)
        {
            // These widgets are placed by their centre, so Centre sets both position and scale
            // from the fitted box.
            oldest.Left(96).Middle(88, 88).Place(widget, fit => Centre(widget.Entity, fit.Box));
        }
    }

    /// <summary>
    /// Turns a box in pixels into shares of the screen. On 1280 by 720 a box of 88 by 88 around
    /// (640, 360) gets the position (0.5, 0.5) and the scale 88 * 2 / 2000 = 0.088. One divisor
    /// serves both sides of the scale, so a square stays square on any screen.
    /// </summary>
    private static void Centre(Entity entity, Rect box)
    {
        entity.LocalPosition = new Vector3(box.Center / Screen.Size, 0);
        entity.LocalScale = new Vector3(box.Size * 2 / (Screen.Width + Screen.Height), 1);
    }
}

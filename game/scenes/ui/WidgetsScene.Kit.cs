/*
 * Fills one page with six boards, each of which builds a small working set of canvas components
 * out of layout areas and wires it to real buttons, sliders and texts. ShowKit deals out the
 * boards, and each method then cuts strips from its own board, adds the component and hands it the
 * widgets it drives. A component whose methods serve as button handlers is made before its buttons
 * and gets its pictures and texts afterwards. The boards change state shared with the rest of the
 * scene: the money in info and the chosen language. The soldier's stage stands outside the page
 * and is switched on and off along with its board.
 */
using Drel;
using Oathfield.Art.Skinning;
using Oathfield.Content;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>The page of the canvas components that no window needs as yet.</summary>
public sealed partial class WidgetsScene
{
    private void ShowKit(Area page)
    {
        // Boards gives exactly six panels in reading order, upper row first, so the indexes 0 to 5
        // below use them up.
        var boards = Boards(page);
        ShowSteps(boards[0]);
        ShowHelpAndMoney(boards[1]);
        ShowScrolledLayouts(boards[2]);
        ShowFollowers(boards[3]);
        ShowLanguages(boards[4]);
        ShowFigure(boards[5]);
    }

    /// <summary>A picture for each step of a slider, which the arrows move too.</summary>
    private void ShowSteps(Area board)
    {
        var kit = board.Entity.Add(new ui_slider { images = [.. Many(6, i => Icon(i)!)] });
        var line = board.Top(40);
        line.Left(40).IconButton("stamps/left", kit.ButtonLeft, "skin/button");
        line.Right(40).IconButton("stamps/right", kit.ButtonRight, "skin/button");
        // The range comes from the pictures, so six of them give the steps 0 to 5. The images must
        // therefore be set before this line.
        kit.slider = line.Middle(line.Width, 34).Slider(0, kit.images.Length - 1);
        kit.text_value = board.Bottom(28).Strong(align: Align.Center);
        kit.text_value.Entity.Add<ui_slider_value>();
        kit.image = board.Middle(96, 96).Slot();
    }

    /// <summary>The star blinks until its button is pressed, in any run. The other buttons bring it back and earn money.</summary>
    private void ShowHelpAndMoney(Area board)
    {
        // Made before the button because its Pressed is the handler. The star is handed over once
        // the button's place is known.
        var help = board.Entity.Add(new ui_button_help { key_name = "widgets_help" });
        var place = board.Top(44);
        place.Button(words.Attack, help.Pressed);
        help.image = place.Against(Align.TopRight, 28, 28).Move(6, -8).Image("star");
        board.Top(44).Button(words.Retreat, () => help.draw = true);
        board.Entity.Add(new ui_money_element { text = board.Bottom(28).Count("money") });
        board.Bottom(44).Button(Named(0), () => info.money += 100, icon: "money");
    }

    /// <summary>Cells that fill their width, and lines: both are back at their start whenever the page is opened.</summary>
    private void ShowScrolledLayouts(Area board)
    {
        var places = board.Columns(2, 16);
        var cells = places[0].Grid(10, 10).Content.Entity;
        cells.Get<UiGridLayout>()!.Columns = 3;
        cells.Add(new ui_grid_layout_cell_size { ratioMode = ui_grid_layout_cell_size.RatioMode.Fixed });
        cells.Add(new ui_element_functions { on_enable = true, reset_scroll = true });
        var lines = places[1].List().Content.Entity;
        lines.Add(new ui_scroll_content { on_enable = true });
        lines.Add<ui_rebuild_layout>();
        for (int i = 0; i < 18; i++)
        {
            var cell = Ui.Element("Cell", 10, 10);
            cell.AsButton("skin/slot");
            // The icon covers most of the cell, so it must let the pointer through, or presses
            // would not reach the button below it.
            cell.Root.AddChild("Icon").Add(new UiImage { Sprite = Icon(i), TakesPointer = false }).Rect.Stretch(6, 6);
            cell.Root.SetParent(cells, false);

            var line = Ui.Element("Line", places[1].Width - 16, 32, Ground.Board);
            line.AsButton("skin/plank");
            line.Inset(8, 0).Text(Named(i), 14);
            line.Root.Add<ui_inventory_item_hor>();
            line.Root.SetParent(lines, false);
        }
    }

    /// <summary>The first bar comes, goes and grows; those below it keep out of its way or take its size.</summary>
    private void ShowFollowers(Area board)
    {
        var line = board.Top(34);
        var shown = line.Left(34).Toggle(on: true);
        var size = line.Slider(20, 200);
        // Each call cuts a new lane from the top of the board, so the order of the calls is the
        // order of the bars on screen.
        UiRect Bar(string ground, float width = 60)
        {
            var bar = board.Top(20, 4).Group("Lane").Image(ground, ground == "skin/filling" ? Palette.Gold : null).Rect;
            // Anchor and pivot share the middle of the left edge, so a change of width moves only
            // the right end of the bar.
            bar.SetAnchor(new Vector2(0, 0.5f));
            (bar.Pivot, bar.AnchoredPosition, bar.SizeDelta) = (bar.AnchorMin, Vector2.Zero, new Vector2(width, 20));
            return bar;
        }

        var leader = Bar("skin/filling", 100);
        UiRect[] followers = [.. Many(3, _ => Bar("skin/plank").Stretch())];
        UiRect copy = Bar("skin/plank"), twin = Bar("skin/plank", 30);
        Bar("skin/plank").Entity.Add(new ui_element { scale = 0.2f });
        shown.Changed += on => leader.Entity.Active = on;
        size.Changed += width => leader.SizeDelta = leader.SizeDelta with { X = width };
        // The same width the leader was made with, so slider and bar agree from the start.
        size.Value = 100;

        board.Entity.Add(new ui_edit { target = leader, edit = followers[0], size_left = true, offset_x = new(4, 0) });
        board.Entity.Add(new ui_edit_element { target = leader, edit = followers[1], snap_right = true, snap_offset_x = new(0, 4) });
        followers[2].Entity.Add(new M_Ads.ui_resize_element { target = leader, size_left = true, factor = 0.5f });
        board.Entity.Add(new ui_copy_params { target = leader, current = copy, sizeDeltaX = true });
        // The roles are the other way round from the line above: here the leader goes in as
        // current and the other bar as target.
        board.Entity.Add(new ui_copy_params_start { current = leader, target = twin, sizeDeltaX = true });
    }

    /// <summary>Texts of the tables in the language that the arrows choose, and its arms.</summary>
    private void ShowLanguages(Area board)
    {
        var line = board.Top(40);
        // The count is added before the remainder because a negative number keeps its sign under
        // %. With five languages, a step left from 0 gives (0 - 1 + 5) % 5 = 4, and a step right
        // from 4 gives 0.
        void Turn(int by) =>
            language.SetLanguage((language.language + by + TextLibrary.LanguageCodes.Count) % TextLibrary.LanguageCodes.Count);
        line.Left(40).IconButton("stamps/left", () => Turn(-1), "skin/button");
        line.Right(40).IconButton("stamps/right", () => Turn(1), "skin/button");
        var pieces = board.Top(34).Strong(align: Align.Center);
        var row = board.Bottom(30).Text(align: Align.Center);
        row.Entity.Add(new gwnui_language_element
        {
            text = row,
            update = true,
            language_type = EnumLanguageType.skills,
            language_index = 1
        });
        pieces.Entity.Add(new ui_language_element
        {
            text = pieces,
            update = true,
            language_elements =
            [
                new() { language_type = EnumLanguageType.menu },
                new() { text = " - " },
                new() { language_type = EnumLanguageType.menu, language_index = 1 },
            ],
            activate_elements = [.. TextLibrary.LanguageCodes.Select(code =>
            {
                // One sign for each code, in the order of LanguageCodes, which is also the order
                // that Turn counts in. Sorting or filtering here would pair languages with the
                // wrong signs.
                var sign = line.Group(code);
                sign.Strong(code, 20, Align.Center);
                return sign.Entity;
            })],
        });
    }

    /// <summary>The plain preview of a soldier: a new one on each press, seen from each camera point by turns.</summary>
    private void ShowFigure(Area board)
    {
        // The stage stands 3000 up while its camera sees no farther than 900, so nothing near
        // height zero can get into the picture.
        const float Scale = 10, Altitude = 3000;
        var picture = new Texture(400, 430);
        var stage = new Entity("Figure") { Position = new Vector3(0, Altitude, 0) };
        // Heights and distances are given before scaling: Aim(1, 4) stands at (0, 10, -40) from
        // the stage.
        Entity Aim(float height, float away) => stage.AddChild("Camera point", new Vector3(0, height, -away) * Scale);

        // Holds the records the figure reads from. It is left inactive, as they serve only as data
        // here.
        var records = new Entity("Records") { Active = false };
        var figure = stage.Add(new sc_body
        {
            create_point = stage.AddChild("Stand"),
            script_game = records.Add(new sc_game { color_hair = [.. Colors] }),
            point_weapon = [.. WeaponMounts.All().Skip(1).Take(3)!],
            camera_tr = stage.AddChild("Camera").Add(new Camera { FieldOfView = 30, Far = 900, Target = picture }).Entity,
            camera_point = [Aim(1, 4), Aim(1.6f, 1.5f), Aim(0.5f, 2.4f)],
        });
        // The stage is no child of the board, so hiding the page would not hide it without this.
        board.Entity.Add(new ShownAlong(stage));
        stage.Active = false;

        // Counts the soldiers mustered so far. Zero also means that the catalogue has not been
        // read yet.
        int soldier = 0;
        void Muster()
        {
            // Only who opens the page waits for the catalogue.
            if (soldier == 0)
            {
                figure.script_info = records.Add(Catalogue.Read());
            }

            // The counter is used first and raised after, and the remainder wraps it: with four
            // units the presses give 0, 1, 2, 3, 0. The raise also ends the first-time case above.
            var units = figure.script_info.clan[(int)EnumClanName.England].units;
            figure.CreateUnit(units[soldier++ % units.Length], true, true, true, figure.camera_index);
        }

        var buttons = board.Right(96);
        buttons.Top(44).IconButton("army", Muster, "skin/button");
        // The 3 must match the number of camera points given to the figure.
        buttons.Top(44).IconButton("helmet", () => figure.camera_index = (figure.camera_index + 1) % 3, "skin/button");
        // The width follows from the texture's 400 by 430, so the soldier is not stretched: a
        // board 215 high gives a picture 200 wide.
        board.Middle(board.Height * 400 / 430, board.Height).Image().Sprite = Sprite.Of(picture);
        // Frames come only while the board is shown, so the first soldier is mustered when the
        // page is first opened. Later frames find the counter above zero and do nothing.
        board.Entity.Add(new EachFrame(() =>
        {
            if (soldier == 0)
            {
                Muster();
            }
        }));
    }
}

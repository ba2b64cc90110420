/*
 * Builds two pages of six boards: touch controls, and small components that animate, shape or feed
 * other widgets. Most controls are made first, then placed by a callback that turns the fitted box
 * into shares of the screen, and several boards end in a live line that prints the control's
 * state. Knobs and arrows live in a layer of their own, which ShownAlong switches together with
 * the page. EachFrame polls the flags that widgets raise and passes them on. Both of these
 * components serve the soldier's preview on the kit page too.
 */
using Oathfield.Art.Skinning;

namespace Oathfield.Scenes;

/// <summary>The pages of touch controls and of the small components that serve other widgets.</summary>
public sealed partial class WidgetsScene
{
    /// <summary>
    /// The width in units of the ring and the disc. Half of it, 56, is also the fire button's
    /// smaller radius, so the two must change together.
    /// </summary>
    private const float RoundControl = 112;

    private static Area[] Boards(Area page) => [.. Six(page).Select(place => place.Panel(Ground.Board))];

    /// <summary>Stands a widget by its centre, as round controls are placed.</summary>
    private static void StandOnCentre(Entity entity, Fit fit) => entity.LocalPosition = new Vector3(fit.Box.Center / Screen.Size, 0);

    /// <summary>Units as the radii of joystick and fire button count.</summary>
    private static float Radius(Fit fit, float units) => fit.Px(units) * 10 / (Screen.Width + Screen.Height);

    /// <summary>A picture that stays unseen until its control shows and moves it.</summary>
    private static UiRect Marker(Area layer, string picture, float width, float height)
    {
        var marker = layer.Middle(width, height).Floating(picture, picture);
        marker.Entity.Active = false;
        return marker.Rect;
    }

    /// <summary>
    /// One decimal at most, with a point in any language. The third section also catches what
    /// rounds to nothing, so -0.04 reads 0 and not -0.
    /// </summary>
    private static string Rounded(Vector2 vector) => FormattableString.Invariant($"{vector.X:0.#;-0.#;0}   {vector.Y:0.#;-0.#;0}");

    /// <summary>
    /// Takes the lowest strip of the board, so it is called before the rest is laid out. It gets a
    /// function and not a text, so that the line follows the control's state.
    /// </summary>
    private static void Readout(Area board, Func<string> state) => board.Bottom(20).Note(Words.Live(state), Align.Center);

    private void ShowTouch(Area page)
    {
        // Knobs and arrows are anchored at shares of the whole screen, so they cannot be children of the page.
        var layer = page.Layer("Knobs");
        // Hidden at first; the component added next shows the layer whenever the page is shown.
        layer.Root.Active = false;
        page.Entity.Add(new ShownAlong(layer.Root));

        var boards = Boards(page);
        ShowJoystick(boards[0], layer);
        ShowFireButton(boards[1], layer);
        ShowAttackArea(boards[2], layer);
        ShowTouchArea(boards[3]);
        ShowMovableButtons(boards[4], layer);
        ShowInputManager(boards[5]);
    }

    private static void ShowJoystick(Area board, Area layer)
    {
        var stick = new in_joystick { statical = true, keyboard = true, image = Marker(layer, "skin/disc", 56, 56) };
        Readout(board, () => Rounded(stick.direction));
        var home = board.Middle(RoundControl, RoundControl);
        home.Image("skin/ring", Palette.Gold);
        home.Place(stick, fit =>
        {
            // Position and radii are shares of the screen, so they are worked out in the callback,
            // for the fit it is given. On 1280 by 720 the 44 units become 44 * 10 / 2000 = 0.22,
            // and the 80 become 0.4.
            StandOnCentre(stick.Entity, fit);
            (stick.radius_min, stick.radius_max) = (Radius(fit, 44), Radius(fit, 80));
        });
    }

    private void ShowFireButton(Area board, Area layer)
    {
        var button = new gui_button_fire { press_timer_max = 0.1f, image = Marker(layer, "icons/attack", 64, 64) };
        // Shows the word while the button is held, and the direction of the kick otherwise.
        Readout(board, () => button.pressed ? words.Attack : Rounded(button.kick_direction));
        var home = board.Middle(RoundControl, RoundControl);
        home.Image("skin/disc");
        home.Place(button, fit =>
        {
            StandOnCentre(button.Entity, fit);
            (button.radius_min, button.radius_max) = (Radius(fit, 56), Radius(fit, 80));
        });
    }

    private void ShowAttackArea(Area board, Area layer)
    {
        var swipes = new gui_attack_area
        {
            arrow = Marker(layer, "skin/chevron", 40, 200),
            arrow_point = Marker(layer, "skin/dot", 16, 16),
            press_timer_max = 0.15f,
            radius_max = 0.2f,
        };
        // The pivot at the middle of the lower end keeps the arrow's foot in place when it is
        // turned or lengthened.
        swipes.arrow.Pivot = new Vector2(0.5f, 0);
        Readout(board, () => Rounded(swipes.kick_direction));
        var hint = board.Panel(Ground.Glass, 16);
        // Only the inner panel counts as the area for swipes, although the widget itself is placed
        // on the whole board.
        swipes.area = hint.Rect;
        hint.Entity.Add(new gui_ui_label { label = hint.Paragraph("", 17, Align.Center) }).SetText(words.Sentence);
        board.Place(swipes);
    }

    /// <summary>Dragging across it turns the picture.</summary>
    private static void ShowTouchArea(Area board)
    {
        // The readout has to take its strip before the area takes the rest, so the lambda names a
        // variable that is filled only afterwards. It must not be called before then.
        gui_touch_area area = null!;
        Readout(board, () => Rounded(area.move_delta));
        area = board.GuiTouchArea();
        var picture = board.Middle(RoundControl, RoundControl).GuiPicture("catapult");
        // Only the sideways part of the drag turns the picture; up and down have no effect.
        picture.Entity.Add(new EachFrame(() => picture.rotate += area.move_delta.X));
    }

    /// <summary>One button stays lit when it is tapped; the other has a handle to drag it by.</summary>
    private static void ShowMovableButtons(Area board, Area layer)
    {
        // The button hangs in the layer, but its place belongs to the page. The fitter in that
        // place carries the position across by setting the button's anchor.
        gui_convas_button Stand(Area place, string icon)
        {
            var button = layer.Middle(72, 72).TouchButton(icon);
            // Boxes are measured from the top and anchors from the bottom, hence the 1 minus: a
            // centre at 180 of 720 pixels gives 0.75.
            place.Add("Place").Add(new Fitter(fit =>
                button.Get<UiRect>()!.SetAnchor(new Vector2(fit.Box.Center.X / Screen.Width, 1 - fit.Box.Center.Y / Screen.Height))));
            return button;
        }

        var places = board.Columns(2);
        Stand(places[0], "bow").activate = true;
        // Smaller depths lie nearer the front, so 599 puts the handle just before the windows at
        // 600.
        Stand(places[1], "horse").Entity.Add(new gui_move_button { depth = Ui.Windows - 1 });
    }

    private static void ShowInputManager(Area board)
    {
        var manager = board.Entity.Add(new InputManager { mobile = true });
        // The view is static, so the line reads it from the class and not from the manager made
        // above.
        Readout(board, () => Rounded(InputManager.view));
        // Two rows of four give the cells 0 to 7 that the keys below name. Up is in cell 1, right
        // above down in cell 5, with left and right on either side of it, which makes a cross.
        var cells = board.Middle(280, 136).Rows(2).SelectMany(row => row.Columns(4)).ToArray();
        Button0 Key(int cell, string icon)
        {
            var button = new Button0 { image = Ui.Picture(icon) };
            cells[cell].Image("skin/slot");
            return cells[cell].Inset(8).Place(button, fit => Centre(button.Entity, fit.Box));
        }

        (manager.pauseButton, manager.upButton, manager.resumeButton, manager.exitButton) =
            (Key(0, "hold"), Key(1, "up"), Key(2, "check"), Key(3, "exit"));
        (manager.leftButton, manager.downButton, manager.rightButton, manager.fireButton) =
            (Key(4, "shield"), Key(5, "follow"), Key(6, "sword"), Key(7, "attack"));
    }

    private void ShowHelpers(Area page)
    {
        var boards = Boards(page);
        ShowSlidingButtons(boards[0]);
        ShowAttention(boards[1]);
        ShowCanvasButtons(boards[2]);
        ShowCanvasShapers(boards[3]);
        ShowScreenPictures(boards[4]);
        ShowSharedFont(boards[5]);
    }

    /// <summary>The last button sends the others out and fetches them back.</summary>
    private void ShowSlidingButtons(Area board)
    {
        // Filled by the fitter below, so the switcher's handler relies on a first fit having taken
        // place before any press.
        gui_button_animation? slide = null;
        bool home = true;
        var switcher = board.Bottom(40);
        Entity[] buttons = [.. Many(3, i => board.Top(40).Left(232).GuiButton(Named(i)).Entity)];
        // The flag is turned over within the call and its new value passed on: the first press
        // passes false and sends the buttons out, the second passes true and brings them back.
        switcher.GuiButton(words.Retreat, () => slide!.Animate(home = !home), "follow");

        // It remembers where the buttons stand when it is made, so every new screen size needs a new one.
        var holder = board.Add("Slide");
        holder.Add(new Fitter(fit =>
        {
            // On the first fit there is nothing to remove. Later the old animation must go before
            // the new one is made, or two would move the same buttons.
            if (slide.Alive())
            {
                slide.Entity.DestroyNow();
            }

            // The new animation takes the buttons' present places as home. Without this, a fit
            // while they were out would make the next press pass the wrong direction.
            home = true;
            slide = holder.AddChild("Animation").Add(
                new gui_button_animation { type = gui_button_animation.EnumBA.right, step = fit.Share(28, 0).X, button = buttons });
        }));
    }

    private static void ShowAttention(Area board)
    {
        var (angles, pulse) = (new Vector2(-12, 12), new Vector2(1, 0.4f));
        var places = board.Middle(288, 80).Columns(3, 24);
        var (button, label, newer) = (places[0].GuiPictureButton("star"), places[1].GuiPicture("crown"), places[2].GuiNewLabel());
        newer.texture = Ui.Picture("scroll");
        // Made before the label's animation, which takes it as its target. The third widget turns
        // by itself, on a timer of its own.
        var leader = button.Entity.Add(new gui_button_animation2 { button = button, rotate_angle = angles, rotate_timer = 1 });
        label.Entity.Add(new gui_label_animation { label = label, target = leader, alpha = pulse, alpha_speed = 4 });
        newer.Entity.Add(new gui_new_label_animation { label = newer, rotate_angle = angles, rotate_timer = 2 });
    }

    /// <summary>Canvas elements whose presses are polled; the line below counts the taps.</summary>
    private void ShowCanvasButtons(Area board)
    {
        int taps = 0;
        var held = board.Top(44).Button(words.Attack).Entity.Add<gui_button_ui>();
        var events = board.Entity.Add<gui_canvas_button_event>();
        board.Top(44).Button(words.Retreat, events.DownPressed);

        var plate = board.Top(44);
        plate.Image("skin/button");
        // It has no picture of its own; the plate's image and text are what is seen.
        var unseen = plate.Place(new gui_button_empty { text = Named(0), ui_text = plate.Strong(align: Align.Center) });
        // Adds one for each frame in which either flag is up, so a tap counts once only if its
        // flag lasts a single frame. Two taps in the same frame count as one.
        board.Entity.Add(new EachFrame(() => taps += events.down_pressed || unseen.down_pressed ? 1 : 0));
        Readout(board, () => held.pressed ? words.Attack : $"{taps}");
    }

    private void ShowCanvasShapers(Area board)
    {
        var plate = board.Bottom(40).Middle(100, 40).Panel(Ground.Slate, 0);
        var name = plate.Text(Named(2), align: Align.Center);
        name.Rect.Stretch(12);
        plate.Entity.Add(new gui_convas_width_text { rect_transform = plate.Rect, text = name, minimal = 160, offset = 48, scale = 9 });

        var places = board.Columns(2);
        places[0].Middle(72, 72).Image("settings").Entity.Add(new gui_convas_edit { rotate = -45 });
        places[1].Middle(56, 56).Seal(null).Entity.Add<gui_button_back>();
    }

    /// <summary>The toggle lays a picture over the whole screen.</summary>
    private void ShowScreenPictures(Area board)
    {
        var toggle = board.Bottom(34).GuiToggle(Named(3));
        var veil = board.Place(new gui_test { texture = Ui.Picture("skin/vignette"), Enabled = false });
        // The toggle is asked each frame, so the picture follows it with no handler to attach.
        board.Entity.Add(new EachFrame(() => veil.Enabled = toggle.pressed));

        var places = board.Columns(2);
        var arms = new ClassGUITexture { texture = Ui.Picture("arms/2") };
        // The callback writes into the arms record that the widget already holds, not into the
        // widget.
        places[0].Middle(96, 96).Place(
            new sc_texture { texture = [arms] }, fit => (arms._position, arms.size) = (fit.Box.Position / Screen.Size, fit.Share(96, 96)));

        var image = new gui_image { texture = Ui.Picture("arms/5") };
        places[1].Middle(96, 96).Place(image, fit =>
        {
            // The size of the picture at scale 1, which the box is then divided by. On 1280 by 720
            // the factor is 20, so a texture 64 wide measures 1280, and a box of 96 needs the
            // scale 0.075.
            var natural = new Vector2(image.texture!.Width, image.texture.Height) * ((Screen.Width + Screen.Height) / 100);
            // Positions run from 0 to 2 across the screen here, so its middle is 1.
            image.Entity.LocalPosition = new Vector3(2 * fit.Box.Center / Screen.Size, 0);
            image.Entity.LocalScale = new Vector3(fit.Box.Size / natural, 1);
        });
    }

    /// <summary>Labels that share one font, in a scroll window that a marker ends.</summary>
    private void ShowSharedFont(Area board)
    {
        var font = board.Entity.Add(new sc_gui_setting_font { gui_style = WidgetLook.Strong(Align.Left) });
        var page = board.GuiScrolling(360);
        for (int i = 0; i < 10; i++)
        {
            // All ten labels point to the same setting, so the one font size set in the callback
            // below reaches every one of them.
            page.Top(28).GuiLabel(Named(i)).font_setting = font;
        }

        // The marker's corner counts as the content's size, so it stands as if the window began in the screen's corner.
        var end = page.Entity.Get<gui_scroll_window>()!.end_element = new gui_scroll_end_element();
        page.Place(end, fit =>
        {
            // The box has no size, since only its corner matters. The 360 must stay equal to the
            // height given to GuiScrolling above.
            Fit.Lay(end.Entity, new Rect(fit.Box.Width, fit.Px(360), 0, 0));
            font.font_size = fit.CaptionFont(17);
        });
    }

    /// <summary>Shows another object for as long as its own is shown.</summary>
    private sealed class ShownAlong(Entity other) : Component
    {
        protected override void OnEnable() => other.Active = true;

        protected override void OnDisable()
        {
            // When the scene is torn down the other object may be gone first, and must then be
            // left alone.
            if (other.Alive())
            {
                other.Active = false;
            }
        }
    }

    /// <summary>
    /// Runs an action on each frame of its object, which saves a component class for each small
    /// piece of polling.
    /// </summary>
    private sealed class EachFrame(Action act) : Component
    {
        protected override void OnFrame() => act();
    }
}

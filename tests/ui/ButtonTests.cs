/*
 * Checks when buttons, toggles, sliders, links and text fields answer the pointer and keys, and
 * when they must not. Taps are counted by a callback or by a Poller that reads down_pressed each
 * frame, as a window would. Several tests lay widgets over one another, so that a single touch
 * tries them all. The later ones cover typing, placement by scale rules and a button's animation.
 */
using Oathfield.Scenes;

namespace Oathfield.Tests;

public class ButtonTests : Desk
{
    /// <summary>
    /// The two numbers count the frames in which down_pressed was seen: pressed_up reports at
    /// release, pressed_down at touch, and pressed shows only in button.pressed. Five ticks on each
    /// side prove that a report lasts one frame.
    /// </summary>
    [Theory]
    [InlineData(EnumButtonPressType.pressed_up, 0, 1)]
    [InlineData(EnumButtonPressType.pressed_down, 1, 1)]
    [InlineData(EnumButtonPressType.pressed, 0, 0)]
    public void AWindowSeesOneTapOnce(EnumButtonPressType type, int whileHeld, int afterwards)
    {
        int taps = 0;
        var button = Put(new gui_button2 { pressed_type = type, text_copy = "oath" }, 0, 0, 0.5f, 0.5f);
        button.Entity.Add(new Poller(() => taps += button.down_pressed ? 1 : 0));
        Settle();
        Down(0, 0);
        Stage.Tick(5);
        Assert.Equal((whileHeld, true), (taps, button.pressed));
        Up();
        Stage.Tick(5);
        Assert.Equal((afterwards, afterwards > 0 ? "oath" : ""), (taps, App.Clipboard));
    }

    [Fact]
    public void ATouchThatLeftDoesNotArmTheNextOne()
    {
        int taps = 0;
        Put(new gui_button2 { event_down_pressed = () => taps++ }, 0, 0, 0.2f, 0.2f);
        Put(new gui_new_button { event_down_pressed = () => taps++ }, 0, 0, 0.2f, 0.2f);
        var toggle = Put(new gui_tumbler(), 0, 0, 0.2f, 0.2f);
        Settle();
        // Neither the touch that left nor the one that came in from outside may count. The three
        // widgets share one spot, so the click that follows taps both buttons and flips the
        // toggle.
        Drag(50, 50, 900, 50);
        Drag(900, 50, 50, 50);
        Assert.Equal((0, false), (taps, toggle.pressed));
        Click(50, 50);
        Assert.Equal((2, true), (taps, toggle.pressed));
    }

    [Fact]
    public void AButtonIsDeafWhileArmingBlockedGatedOrCovered()
    {
        int taps = 0;
        var other = Put(new gui_button2 { Enabled = false }, 0, 0, 0.1f, 0.1f);
        var button = Page.At(0, 0, 200, 50).GuiButton("Go", () => taps++);
        button.can_press_buttons = [other];
        Settle();
        button.Enabled = false;
        // The poller turns the button on again in the click's first tick, so the whole click falls
        // into the time in which it is still arming.
        button.Entity.Add(new Poller(() => button.Enabled = true));
        Click(50, 25);

        // While a button listed in can_press_buttons is pressed, this one ignores taps, even
        // though the listed one is disabled.
        other.pressed = true;
        Click(50, 25);
        (other.pressed, Drel.sc_settings.gui_input_disabled) = (false, true);
        Click(50, 25);
        Drel.sc_settings.gui_input_disabled = false;
        var question = Ui.Screen("Question", Ui.Dialogs).Shade();
        Settle();
        Click(50, 25);
        Assert.Equal(0, taps);

        // With the dialog gone the same click counts, which shows that the button was ready and
        // only held back before.
        question.Root.Active = false;
        Settle();
        Click(50, 25);
        Assert.Equal(1, taps);
    }

    [Fact]
    public void DraggingAScrollWindowMovesItsButtonsPressesNoneAndComesToRestEvenInAPause()
    {
        int taps = 0;
        var page = Page.At(0, 0, 400, 300).GuiScrolling(20_000);
        var (button, window) = (page.At(0, 200, 300, 200).GuiButton("Go", () => taps++), page.Entity.Get<gui_scroll_window>()!);
        Time.Scale = 0;
        Settle();
        // The button reaches from 200 to 400 but the window ends at 300, so a click at 350 must
        // not reach it.
        Click(100, 350);
        Drag(100, 250, 100, 150);
        Stage.Tick(30);
        Assert.Equal((0, 0f), (taps, window.update_scroll.move_delta));
        // This is more than the finger's 100 pixels, because the window glides on after release
        // even at a time scale of 0. The button's top is then between 0 and 99, so its 200 pixels
        // of height still hold the click at 150.
        Assert.InRange(window.global_position.Y, 101, 200);
        Assert.Equal(200 - window.global_position.Y, button.rect.Y, 0.01f);
        Click(100, 150);
        Assert.Equal(1, taps);
    }

    [Fact]
    public void TogglingButtonsFlipOnceHoweverLongTheyAreHeld()
    {
        var (active, slot) = (Page.At(0, 0, 100, 100).GuiActiveButton(), Page.At(0, 0, 100, 100).GuiSlot());
        var (padlock, onCanvas) = (Page.At(0, 0, 100, 100).Place(new gui_tumbler_new()), Page.At(200, 0, 100, 100).TouchButton("bow"));
        Settle();
        Down(50, 50);
        Stage.Tick(4);
        Up();
        Click(250, 50);
        Assert.True(active.pressed && slot.pressed && padlock.locked && onCanvas.pressing);
        Assert.Equal(100, onCanvas.rect.Width, 0.2f);
        Click(50, 50);
        Click(250, 50);
        Assert.False(active.pressed || slot.pressed || padlock.locked || onCanvas.pressing);
    }

    [Fact]
    public void PlainButtonsAreTappedAtTouchDownAndAHintIsRemembered()
    {
        ButtonWidget[] buttons =
            [new gui_button(), new gui_button_empty(), new gui_button_help { save_button_pressed = "_seen" }, new gui_button_link()];
        Array.ForEach(buttons, button => Put(button, 0, 0, 0.5f, 0.5f));
        OlderButton[] older = [Put(new Button0(), 0.1f, 0.1f, 0.2f, 0.2f), Put(new Button2(), 0.1f, 0.1f, 0.2f, 0.2f)];
        Settle();
        Down(100, 100);
        Assert.True(buttons.All(button => button.down_pressed) && older.All(button => button.IsDownPressed()));
        // The finger is still down. A hint made now under the same key finds the stored press, and
        // the report of the others is over after one tick.
        var again = Put(new gui_button_help { save_button_pressed = "_seen" }, 0, 0, 0.5f, 0.5f);
        Stage.Tick();
        Assert.False(again.has_pressed || buttons.Any(button => button.down_pressed));
    }

    [Theory]
    [InlineData("https://example.org/oath", true)]
    [InlineData("file:///etc/passwd", false)]
    public void LinksOpenWebAddressesOnly(string link, bool opens)
    {
        Put(new gui_button_link { link = link }, 0, 0, 0.5f, 0.5f);
        Settle();
        Click(100, 100);
        Assert.Equal(opens ? link : null, App.LastLink);
    }

    [Fact]
    public void SliderAndFieldKeepTheirLimits()
    {
        var slider = Page.At(0, 0, 220, 44).GuiSlider(0, 10, " men");
        var field = Page.At(0, 100, 300, 34).GuiField("Name", maxLength: 5);
        slider.value = 50;
        Settle();
        Assert.Equal(["10 men", "Name"], Texts);
        // The first step already takes the finger below the slider's 44 pixels, yet the grip holds
        // and the value follows x.
        Drag(200, 34, 168, 300);
        Click(200, 115);
        Type("Wulfstan");
        // Out of edit mode the Backspace goes nowhere, and the text stays at the five letters that
        // maxLength let in.
        field.edit = false;
        Type("", Key.Backspace);
        Assert.Equal((7, "Wulfs"), (slider.value, field.text));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheWheelMovesASliderUnlessItsPageScrolls(bool scrolls)
    {
        var (left, right) = (Page.At(0, 0, 300, 200), Page.At(400, 0, 300, 200));
        var immediate = (scrolls ? left.GuiScrolling(900) : left).Top(44).GuiSlider(0, 100);
        var onCanvas = (scrolls ? right.Scrolling(900) : right).Top(44).Slider(0, 100);
        Settle();
        // At the top a notch upward cannot move the page, and a slider on it still must not take
        // the notch. Without a scrolling page the same notch adds 5.
        Wheel(100, 34, 1);
        Wheel(500, 22, 1);
        Assert.Equal(scrolls ? (0, 0f) : (5, 5f), (immediate.value, onCanvas.Value));

        Wheel(500, 22, -1);
        var view = onCanvas.Entity.GetInParents<UiScrollView>();
        Assert.Equal(scrolls, view.Alive() && view.Offset > 0);
    }

    [Fact]
    public void GatedInputReachesNoControl()
    {
        var (slider, field) = (Page.At(0, 0, 200, 44).GuiSlider(0, 10), Page.At(0, 100, 200, 40).GuiField());
        var (list, strip) = (Page.At(0, 200, 200, 40).GuiDropDown(), Page.At(0, 300, 200, 40).GuiChoices());
        Page.At(0, 400, 200, 40).Place(new gui_button_link { link = "https://example.org/oath" });
        strip.element = [new(), new()];
        Drel.sc_settings.gui_input_disabled = true;
        Settle();
        // The five controls start 100 pixels apart, so 30, 130 and on to 430 land 30 pixels below
        // each top edge.
        for (int y = 30; y < 500; y += 100)
        {
            Click(150, y);
            Type("a");
        }

        Assert.Equal((0, "", false, false, null), (slider.value, field.text, list.open, strip.selected, App.LastLink));
    }

    [Fact]
    public void TabGoesRoundTheFieldsThatCanBeUsedAndSelectsTheirText()
    {
        var (first, locked) = (Page.At(0, 0, 300, 34).Input(), Page.At(0, 50, 300, 34).Input());
        var (covered, last) = (Page.At(0, 100, 300, 34).Input(), Page.At(0, 150, 300, 34).GuiField());
        Page.At(0, 100, 300, 34).Button("Over it", () => { });
        (locked.Interactable, last.text) = (false, "old");
        first.Focus();
        Settle();
        // Tab passes over the locked field and the one under the button and reaches last, although
        // that is another kind of field. Its text is selected, so b replaces old, and the second
        // Tab wraps round to first.
        Type("a", Key.Tab);
        Type("b", Key.Tab);
        Assert.Equal(("a", "", "b", true), (first.Text, covered.Text, last.text, first.IsFocused));
    }

    [Fact]
    public void TypedArabicIsHeldAsTheTablesHoldItAndEditedInReadingOrder()
    {
        var field = Page.At(0, 0, 300, 34).GuiField();
        field.Focus();
        Settle();
        foreach (char key in "باب 12 Wulf سور")
        {
            Type(key.ToString());
        }

        Assert.Equal(["روس 12 Wulf باب"], Texts);
        // The text is held as it looks from left to right, so the last letter typed stands
        // leftmost. Backspace takes that one, Right steps back over the letter before it, and the
        // new letter goes in between.
        Type("", Key.Backspace, Key.Right);
        Type("ن");
        Assert.Equal("ونس 12 Wulf باب", field.text);

        // The line begins at its right end.
        Click(290, 17);
        Type("ل");
        Assert.Equal("ونس 12 Wulf بابل", field.text);
    }

    [Fact]
    public void PlacementFollowsTheScaleRules()
    {
        var label = Put(
            new gui_label { text = "a", font_size = 20, proporce = true, fixed_width = true, pixel_size = new Vector2(10) }, 0, 0, 1, 1);
        var button = Put(
            new gui_button2 { size_x = true, set_orintation = true, orintation = EnumOrintation.down_right }, 1, 1, 0.1f, 0.1f);
        var bar = Put(new gui_bar { count_1 = 25, bar_scale = new Vector2(10), pixel_size = new Vector2(200, 20) }, 0, 0, 0, 0);
        var newer = Put(new gui_new_label { axis = EnumGuiAxis.y, orintation = EnumOrintation.center, offset_xy_position = new(0.1f, 0) },
            0.5f, 0.5f, 0.5f, 0.5f);
        Settle();
        Assert.Equal((new Vector2(666, 676), 139), (label.size, Drawn.First(call => call.Text == "a").Style.Size));
        Assert.Equal((853f, new Rect(1152, 648, 128, 72)), (button.scale, button.rect));
        // A tenth of 200 by 20 stays free on each side, 20 and 2. Of the 160 between, count_1
        // fills 25 percent, which is 40.
        Assert.Equal(new Rect(20, 2, 40, 16), bar.rect1);
        Assert.Equal(new Rect(560, 180, 360, 360), newer.rect);
    }

    [Fact]
    public void AnAttentionAnimationTurnsThreeTimesAndRests()
    {
        var button = Put(new gui_button2(), 0, 0, 0.1f, 0.1f);
        var animation = button.Entity.Add(new gui_button_animation2 { button = button, rotate_angle = new Vector2(-10, 10) });
        var phases = new List<EnumRBCondition>();
        for (int tick = 0; tick < 300; tick++)
        {
            Stage.Tick();
            // For an empty list LastOrDefault gives the enum's zero value, so a start in that
            // phase is not recorded.
            if (phases.LastOrDefault() != animation.condition)
            {
                phases.Add(animation.condition);
            }
        }

        Assert.Equal("left right left normal none", string.Join(' ', phases));
        Assert.Equal(0, button.rotate);
    }
}

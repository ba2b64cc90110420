/*
 * Loads the page "Widgets" and works its widgets with a simulated pointer, then reads the state
 * they expose. Open loads the page afresh and clicks through the tabs until the wanted widget is
 * shown, so it comes before any Find in a test. Find and All search beneath the page's root,
 * hidden widgets included, but change no tab; what they return can be pressed only while its tab
 * is showing. Tap settles the page after the click, while Down, Move and Up leave a press open so
 * that a test can look at it in between.
 */
using Oathfield.Scenes;

namespace Oathfield.Tests;

/// <summary>A hand on the page of all widgets.</summary>
public class WidgetPageTests : Desk
{
    private const string Link = "https://example.org/oath";

    [Fact]
    public void EveryWidgetStandsOnIt()
    {
        Stage.Load("Widgets");
        var shown = All<Widget>().Select(widget => widget.GetType());
        // The kit is read from the assembly, so a new public widget class fails this test until it
        // is placed on the page.
        var kit = typeof(Widget).Assembly.GetExportedTypes().Where(type => type.IsSubclassOf(typeof(Widget)) && !type.IsAbstract);

        // The money button is the campaign map's own, and cannot work without it.
        Assert.Equal([typeof(ButtonMoney)], kit.Except(shown));
    }

    [Theory]
    [InlineData(typeof(gui_units_info), true)]
    [InlineData(typeof(gui_units_info2), false)]
    [InlineData(typeof(gui_list_loss), true)]
    [InlineData(typeof(gui_clan_towns), true)]
    [InlineData(typeof(gui_list_simple), false)]
    [InlineData(typeof(gui_inventory), true)]
    [InlineData(typeof(gui_inventory_simple1), false)]
    [InlineData(typeof(gui_servers_list), true)]
    [InlineData(typeof(gui_list_watsnew), true)]
    [InlineData(typeof(gui_toturial_list), true)]
    [InlineData(typeof(gui_info_scroll), true)]
    [InlineData(typeof(gui_box_scroll), true)]
    [InlineData(typeof(gui_label_scroll), false)]
    [InlineData(typeof(sc_gui_scroll), false)]
    public void TheWheelScrollsEveryViewAndADragThoseThatAreDragged(Type kind, bool dragged)
    {
        var widget = Open<Widget>(each => each.GetType() == kind);
        // The views keep their offset in differently named fields. A kind that is neither listed
        // here nor an sc_gui_scroll fails at the cast.
        float Offset() => widget switch
        {
            ScrollWidget list => list.scrollPosition.Y,
            gui_info_scroll chat => chat.scroll.Y,
            gui_box_scroll box => box.scroll.Y,
            gui_label_scroll label => label.scrollPosition.Y,
            _ => ((sc_gui_scroll)widget).scrollPosition.Y,
        };

        var middle = Middle(widget);
        Wheel(middle.X, middle.Y, -1);
        Assert.True(Offset() > 0);
        // Five notches back against one forward overshoot the start, so an offset of exactly 0
        // shows that the view stops there.
        Wheel(middle.X, middle.Y, 5);
        Assert.Equal(0, Offset());

        // The offset is 0 again at this point, so whatever is found afterwards comes from the drag
        // alone.
        Drag(middle.X, middle.Y, middle.X, middle.Y - 60);
        Assert.Equal(dragged, Offset() > 0);
    }

    [Fact]
    public void WhatCanBeClickedAnswersThePointer()
    {
        Type[] clickable =
        [
            typeof(UiButton), typeof(UiToggle), typeof(gui_button2), typeof(gui_button_active), typeof(gui_new_button), typeof(gui_button),
            typeof(gui_button_link), typeof(Button0), typeof(gui_tumbler), typeof(gui_tumbler_new), typeof(gui_slider),
            typeof(gui_mobile_label), typeof(gui_drop_down), typeof(gui_inventory_button), typeof(gui_inventory_clamp), typeof(gui_list),
            typeof(gui_list2), typeof(gui_list_box), typeof(gui_units), typeof(gui_units_info), typeof(gui_inventory),
            typeof(gui_inventory_custom), typeof(gui_inventory_hard), typeof(gui_maps), typeof(gui_servers_list), typeof(gui_inv_list),
            typeof(gui_list_squad_type), typeof(gui_list_watsnew), typeof(sc_squad_list), typeof(sc_gui_scroll),
        ];
        // A widget answers when the page's draw calls differ in look or tint between a pointer in
        // the corner and one upon the widget. The exact type is compared, so a derived class
        // cannot stand in for its base.
        bool Answers(Type kind)
        {
            var point = Middle(Open<Component>(each => each.GetType() == kind)) + new Vector2(12, 6);
            (Look, Color)[] Looks(Vector2 pointer)
            {
                Move(pointer.X, pointer.Y);
                // Copied into an array, because the next move of the pointer changes what is drawn
                // and the first picture is still needed for the comparison.
                return [.. Drawn.Select(call => (call.Look, call.Tint))];
            }

            return !Looks(Vector2.Zero).SequenceEqual(Looks(point));
        }

        // Comparing the filtered list with the full one makes a failure name the kind that stayed
        // silent.
        Assert.Equal(clickable, clickable.Where(Answers));
    }

    [Theory]
    [InlineData(typeof(gui_button2))]
    [InlineData(typeof(gui_units))]
    [InlineData(typeof(gui_inventory))]
    [InlineData(typeof(gui_servers_list))]
    [InlineData(typeof(gui_score))]
    [InlineData(typeof(gui_list_watsnew))]
    public void APageThatStandsStillAllocatesNothing(Type shown)
    {
        Open<Widget>(each => each.GetType() == shown);
        // The first second of ticks is left unmeasured, so that what is set up once on showing the
        // widget does not count as allocation of a still page.
        Stage.Tick(60);
        Assert.Equal(0, Allocation.Of(() => Stage.Tick(60)));
    }

    [Fact]
    public void GroupedTablesChooseWhatWasTappedButTheOlderOneIsOnlyLookedAt()
    {
        var side = Open<gui_units_info>();
        var older = Find<gui_units_info2>();
        // Both tables get the same scroll and the same tap, so the different outcome lies in the
        // tables themselves.
        foreach (var table in new GroupedArmyTable[] { side, older })
        {
            Wheel(table.rect.Center.X, table.rect.Center.Y, -50);
            Tap(table.rect.Center);
        }

        Assert.Equal((1, 0), (side.select_num, older.select_num));

        // Under the header and the first clan's four lines stand the second clan's name and its holdings.
        var towns = Find<gui_clan_towns>();
        // Rows are 30 high, so this is 225 down, the middle of row 7 counted from 0. The header is
        // row 0, the first clan takes 1 to 4, the second clan's name is 5 and its holdings start
        // at 6, which makes this holding 1 of clan 1.
        Click(towns.rect.Center.X, towns.rect.Y + 7.5f * 30);
        Assert.Equal((1, 1), (towns.select_num, towns.select_num2));
    }

    [Theory]
    [InlineData(Link, false, true)]
    [InlineData(Link, true, false)]
    [InlineData("file:///etc/passwd", false, false)]
    [InlineData("", false, false)]
    public void NewsAndTutorialsOpenAWebAddressOnATapAlone(string address, bool drag, bool opens)
    {
        var news = Open<gui_list_watsnew>();
        var tutorials = Find<gui_toturial_list>();
        (news.element[0].link, tutorials.element[0].chanel_link[0].link) = ([address], address.Replace("oath", "field"));
        // The tutorial's web address ends in another word than the news page's, so a link still
        // remembered from the first tap cannot pass for the second.
        foreach (var (page, link) in new (LinkPage, string)[] { (news, address), (tutorials, address.Replace("oath", "field")) })
        {
            var cell = page.rect.Position + new Vector2(30, 130);
            // Without a drag both ends coincide and the gesture is a tap. A drag of 45 sideways
            // must open nothing, even from a valid address.
            Drag(cell.X, cell.Y, cell.X + (drag ? 45 : 0), cell.Y);
            Assert.Equal(opens ? link : null, App.LastLink);
        }
    }

    [Fact]
    public void ColoursAndPricedPicturesAreChosenByATap()
    {
        var colours = Open<gui_inventory_simple1>();
        var strip = Find<gui_inv_list>();
        Tap(colours.rect.Position + new Vector2(80, 80));
        // Two and a half slots along and half a slot down is the middle of the third slot, hence
        // index 2.
        Tap(strip.temp_position + new Vector2(2.5f, 0.5f) * strip.temp_slot_size);
        Assert.Equal((7, true, 2, true), (colours.select_num, colours.selected, strip.select_index, strip.select));
    }

    [Fact]
    public void TheClearButtonEmptiesAndHidesTheInfoLines()
    {
        var info = Open<gui_info>();
        Tap(info.button_clear!.rect.Center);
        // The button clears the list and switches off both the widget and itself.
        Assert.Equal((0, false, false), (info.element.Count, info.Enabled, info.button_clear.Enabled));
    }

    [Fact]
    public void TheOlderWidgetsTakeTheirTouches()
    {
        var list = Open<sc_gui_scroll>();
        var (label, stick) = (Find<Label>(), Find<Joystick>());
        // Two and a half rows down is the middle of the third row, index 2.
        Tap(list.rect.Position + new Vector2(50, 2.5f * list.button_size));
        Assert.Equal(2, list.select);

        Down(label.rect.Center.X, label.rect.Center.Y);
        Assert.True(label.IsDownPressed() && label.IsPressed());
        Up();
        Settle();
        // Twenty to the right of the middle is already full deflection, so the offset reads 1. The
        // label must have let go by now, although another press is under way.
        Down(Middle(stick).X + 20, Middle(stick).Y);
        Assert.Equal((false, true), (label.IsPressed(), stick.IsPressed()));
        Assert.Equal(1, stick.GetOffset().X, 0.01f);
    }

    [Fact]
    public void TheTouchControlsFollowTheHand()
    {
        var stick = Open<in_joystick>();
        var (fire, swipes, area) = (Find<gui_button_fire>(), Find<gui_attack_area>(), Find<gui_touch_area>());
        Stage.Tick(30);
        // The check runs while the finger is still down, since these values fall back to zero on
        // release. Settling afterwards keeps one pull from running into the next.
        void Pull(Vector2 from, Action check)
        {
            Down(from.X, from.Y);
            Move(from.X + 50, from.Y);
            check();
            Up();
            Settle();
        }

        Pull(stick.position1, () => Assert.Equal(1, stick.direction.X));
        Pull(fire.position1, () => Assert.Equal(50, fire.kick_direction.X, 0.5f));
        Pull(swipes.rect.Center, () => Assert.True(swipes.delta.X > 49 && swipes.arrow!.Entity.Active));
        Pull(area.rect.Center, () => Assert.Equal(50, area.move_delta.X, 0.5f));
        // The pulls all went to the right, so remnants of them would add up here and not cancel
        // out.
        Assert.Equal(Vector2.Zero, stick.direction + fire.kick_direction + swipes.delta + area.move_delta);

        // What began beside it only strays over it.
        Down(area.rect.X - 5, area.rect.Center.Y);
        Move(area.rect.Center.X, area.rect.Center.Y);
        Assert.Equal(Vector2.Zero, area.move_delta);
        Up();
        Settle();

        var manager = Find<InputManager>();
        Down(Middle(manager.fireButton).X, Middle(manager.fireButton).Y);
        // The manager's fields are read after a tick, unlike the widgets above, which are looked
        // at straight after the move.
        Stage.Tick();
        Assert.Equal((true, false), (manager.fire, manager.left));
        Up();
        Down(640, 250);
        Move(650, 250);
        Stage.Tick();
        // Ten units of pointer travel come out as 2, a fifth of the way moved.
        Assert.Equal(new Vector2(2, 0), InputManager.view);
    }

    [Fact]
    public void CanvasPressesArePolledAndButtonsSlideOutAndHome()
    {
        var held = Open<gui_button_ui>();
        Down(Middle(held).X, Middle(held).Y);
        Assert.True(held.pressed);
        Up();
        Settle();
        Assert.False(held.pressed);

        // Below it stand a button that raises an event's flag and one that draws nothing; the page counts their taps.
        Tap(Middle(held) + new Vector2(0, 52));
        // The count reaches 2 only if both taps arrive, so the button that draws nothing must
        // still take its press.
        Tap(Middle(held) + new Vector2(0, 104));
        Assert.Contains("2", Texts);

        var slide = Find<gui_button_animation>();
        // The same spot is clicked twice: the first click sends the buttons to their end places,
        // the second brings them home. The ticks in between let the slide run out.
        foreach (var places in new[] { slide.button_end_position, slide.button_start_position })
        {
            Click(250, 345);
            Stage.Tick(150);
            Assert.Equal(places[2].X, slide.button[2].Position.X, 0.001f);
        }
    }

    [Fact]
    public void TheCanvasKitAnswersTheHand()
    {
        var steps = Open<ui_slider>();
        // The taps in this test are fixed places on the page, so moving its layout means changing
        // them too.
        Tap(new Vector2(395, 170));
        Assert.Equal(("1", steps.images[1]), (steps.text_value!.Text, steps.image!.Sprite));

        var help = Find<ui_button_help>();
        Assert.True(help.draw);
        Tap(new Vector2(640, 173));
        Assert.Equal((false, false), (help.draw, help.image!.Enabled));
        Tap(new Vector2(640, 307));
        Assert.Equal("100", Find<Drel.ui_money_element>().text!.Text);

        // The follower has the room that its neighbour leaves, and all of it when that is hidden.
        var follower = Find<ui_edit>();
        float held = follower.edit!.OffsetMin.X;
        Tap(new Vector2(105, 446));
        // Hiding the neighbour gives back 100 units: the left offset falls from 104 to 4. The
        // first value had to be read before the tap.
        Assert.Equal((104, 4), (held, follower.edit.OffsetMin.X));

        var sentence = Find<Drel.ui_language_element>();
        string english = sentence.text!.Text;
        Tap(new Vector2(780, 450));
        Assert.NotEqual(english, sentence.text.Text);
        // The signs must follow the language as well as the sentence does: of the first three, the
        // second alone is lit.
        Assert.Equal([false, true, false], sentence.activate_elements[..3].Select(sign => sign.Active));
        Assert.True(Entity.FindByName("Figure")!.Get<sc_body>()!.unit.Alive());
    }

    /// <summary>
    /// Inactive ones are included because widgets on closed tabs are inactive, and Open has to find
    /// its widget before it can show it.
    /// </summary>
    private static List<T> All<T>() where T : Component => Entity.FindByName("Widgets")!.GetAllInChildren<T>(includeInactive: true);

    /// <summary>
    /// Takes the first match in the page's order and throws when there is none.
    /// </summary>
    private static T Find<T>(Func<T, bool>? wanted = null) where T : Component => All<T>().First(wanted ?? (_ => true));

    /// <summary>The middle of the place that the layout gave it.</summary>
    private static Vector2 Middle(Component widget) => widget.Entity.GetInParents<UiRect>()!.ScreenRect.Center;

    private void Tap(Vector2 point)
    {
        Click(point.X, point.Y);
        Settle();
    }

    /// <summary>Loads the page and clicks through its tabs until the widget is shown.</summary>
    private T Open<T>(Func<T, bool>? wanted = null) where T : Component
    {
        Stage.Load("Widgets");
        Settle();
        var widget = Find(wanted);
        foreach (var tab in All<UiButton>())
        {
            // Tabs are told from other buttons by their picture. The widget is asked again before
            // each tab, so the clicking ends as soon as it is shown.
            if (!widget.Entity.ActiveInScene && tab.Get<UiImage>()!.Sprite == Ui.Picture("skin/tab"))
            {
                Tap(Middle(tab));
            }
        }

        return widget;
    }
}

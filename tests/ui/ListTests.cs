/*
 * Checks the scrolling lists, grids, strips and drop-downs, together with the sorting behind them
 * and the cost of drawing. The table Lists builds every kind of list with the same 1,000 rows of
 * the same height, so that one set of coordinates serves them all in the two theories on
 * scrolling. The remaining tests set up a single widget with the few objects it reads. The last
 * ones measure text against its box, allocations and time per tick.
 */
using System.Diagnostics;
using Oathfield.Scenes;

namespace Oathfield.Tests;

public class ListTests : Desk
{
    /// <summary>Lists of 1,000 entries in rows 40 pixels high, from 8 pixels below the top.</summary>
    private static readonly Dictionary<string, Func<Area, ScrollWidget>> Lists = new()
    {
        ["names"] = area => With(area.GuiList<gui_list>(), list => list.names = Thousand(row => $"Row {row}")),
        ["three lines"] = area => With(area.GuiList<gui_list2>(), list => list.text_0 = Thousand(row => $"Row {row}")),
        ["bars"] = area => With(area.GuiList<gui_list_bar>(36), list => list.element = Thousand(_ => new ClassGUIListBar())),
        ["records"] = area => With(area.GuiList<gui_list_box>(), list => list.element = Thousand(_ => new ClassGUIList())),
        ["army"] = area =>
            With(area.GuiList<gui_units>(), list => list.global_unit = new() { unit = Thousand(_ => new ClassGlobalTypeUnit()) }),
        ["entries"] = area => With(area.GuiList<gui_units2>(), list => list.unit = Thousand(_ => new ClassGlobalTypeUnit())),
        ["maps"] = area => With(area.GuiGrid<gui_maps>(1, 40), list => list.map = Thousand(_ => new ClassGameMap())),
        ["modes"] = area => With(area.GuiGrid<gui_mods>(1, 40), list => list.element = Thousand(_ => new ClassGameMod())),
        ["hard"] = area => With(area.GuiGrid<gui_inventory_hard>(1, 40), list => list.objects = Thousand(_ => new ClassISObjectHard())),
        ["simple"] = area => With(area.GuiGrid<gui_inventory_simple>(1, 40), list => list.objects = Thousand(_ => new ClassISObject())),
        ["skills"] = area =>
            With(area.At(0, 0, 71, 300).GuiGrid<gui_inventory_custom>(1), list => list.SetObjects(Thousand(_ => new ClassICObject()))),
    };

    /// <summary>
    /// Only the keys go into the theories, which look up the builder in Lists, so an entry added
    /// there is covered by both.
    /// </summary>
    public static TheoryData<string> Kinds => [.. Lists.Keys];

    /// <summary>English, German, Russian, Arabic and Chinese, each on three screens.</summary>
    public static IEnumerable<object[]> LanguagesAndScreens =>
        from language in new[] { 0, 8, 1, 6, 2 }
        from screen in new[] { (Width: 1280, Height: 720), (Width: 1920, Height: 1080), (Width: 3440, Height: 1440) }
        select new object[] { language, screen.Width, screen.Height };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void ATapChoosesADragOnlyScrollsAndTheWheelKeepsWithinTheRows(string kind)
    {
        var list = Lists[kind](Page.At(0, 0, 300, 300));
        Settle();
        // The rows begin at 8, so 85 pixels into them is row 2.
        Click(30, 8 + 85);
        Assert.Equal(2, list.select_num);

        Drag(30, 8 + 205, 30, 8 + 105);
        // Thirty ticks let the glide run out. It carries the rows past the finger's own 100
        // pixels, and the choice stays as it was.
        Stage.Tick(30);
        Assert.Equal((2, 0f), (list.select_num, list.update_scroll.move_delta));
        Assert.InRange(list.scrollPosition.Y, 101, 200);

        // Fifty notches up are more than the way back and stop at 0. Two notches down must then
        // bring at least 115 and less than 155 pixels, so that a click 5 pixels into the view
        // finds row 3.
        Wheel(30, 100, 50);
        Wheel(30, 100, -2);
        Click(30, 8 + 5);
        Assert.Equal(3, list.select_num);
        Wheel(30, 100, -2000);
        // The view is 300 less 8 at either end, hence 284.
        Assert.Equal(40_000 - 284, list.scrollPosition.Y, 1f);
    }

    [Fact]
    public void AHandThatStraysFromTheThumbOrFromOutsideDoesNotDragTheRows()
    {
        var list = Lists["names"](Page.At(0, 0, 300, 300));
        Settle();
        // This drag begins beside the list, at x 400, and moves nothing as it crosses the rows.
        Drag(400, 250, 100, 50);
        Assert.Equal(0, list.scrollPosition.Y);

        // This one grips the thumb at the right edge and strays 136 pixels to the left. It goes on
        // dragging, and unlike a drag on the rows it has no glide after release.
        Drag(286, 20, 150, 150);
        float released = list.scrollPosition.Y;
        Stage.Tick(30);
        Assert.Equal((true, released), (released > 15_000, list.scrollPosition.Y));
    }

    [Fact]
    public void AnItemGridSelectsOnlyFilledSlotsAndTellsItsWindowManager()
    {
        sc_info.instance = new Entity("Info") { Active = false }.Add(new sc_info { objects = [new(), new()] });
        var grid = Page.At(0, 0, 331, 300).GuiGrid<gui_inventory>(3);
        grid.script_windows = new Entity("Windows") { Active = false }.Add<sc_windows>();
        grid.objects = [new() { index = 1 }, new() { index = 0 }, new() { index = 1, price = 70 }];
        // Seven slots in three columns need three rows, the 3 read from scale.Y below.
        grid.ReScale(7);
        Settle();
        // Both clicks must miss: the middle slot holds index 0, and the second row lies past the
        // three objects.
        Click(150, 50);
        Click(50, 150);
        Assert.Equal((false, 3f), (grid.selected, grid.scale.Y));
        Click(250, 50);
        Assert.True(grid.selected);
        Assert.Same(grid.objects[2], grid.script_windows.select_item);
    }

    [Fact]
    public void SortsAreStableAndNeverGiveUp()
    {
        List<(int Price, int Place)> Priced(params int[] prices) => [.. prices.Select((price, place) => (price, place))];

        // Each price carries its place in the input, which makes stability visible: the two nines
        // stay in the order 1, 2. So do -1 and 0 at the end, in places 3 and 4, as they rank
        // alike.
        Assert.Equal([1, 2, 5, 0, 3, 4], PriceOrder.DearestFirst(Priced(5, 9, 9, -1, 0, 7), each => each.Price).Select(each => each.Place));
        Assert.Equal([3, 0, 1, 2], PriceOrder.CheapestFirst(Priced(3, 3, 10_000_000, 1), each => each.Price).Select(each => each.Place));
        Assert.Equal(Enumerable.Range(0, 900).Reverse(), PriceOrder.DearestFirst([.. Enumerable.Range(0, 900)], price => price));
    }

    [Fact]
    public void ADropDownLiesOverItsNeighboursAndChoosesOnce()
    {
        int taps = 0, chosen = 0;
        var list = Page.At(0, 0, 200, 40).GuiDropDown();
        Page.At(0, 80, 200, 40).GuiButton("Below", () => taps++);
        list.names.AddRange(["a", "b", "c"]);
        list.Entity.Add(new Poller(() => chosen += list.down_pressed ? 1 : 0));
        Settle();
        Click(50, 20);
        Settle();
        Click(50, 100);
        Settle();
        // The chosen row lies over the button at 80 to 120, which must not hear the click. A
        // choice reported for two frames would show here as 2.
        Assert.Equal((2, false, 1, 0), (list.select_index, list.open, chosen, taps));

        // A click beside the open list only closes it.
        Page.At(400, 0, 200, 40).GuiButton("Beside", () => taps++);
        Click(50, 20);
        Settle();
        Click(450, 20);
        Assert.Equal((2, false, 1, 0), (list.select_index, list.open, chosen, taps));
    }

    [Fact]
    public void StripsShareTheirLengthAndTellWhatWasTapped()
    {
        var icons = Put(new gui_list_squad_type { axis = gui_list_squad_type.EnumGuiAxis.x, slot_size = 0.2f }, 0, 0, 1, 1);
        icons.element = [.. Thousand(_ => new ClassGiuInvListST()).Take(10)];
        var teams = Put(new gui_inventory_clamp { orintation = EnumOrintation.center }, 0.5f, 0.6f, 0.8f, 1);
        teams.element = [new(), new(), new(), new()];
        Settle();
        // Ten slots of 0.2 would need 2560 pixels, so they shrink to 128 each. This hits the
        // middle of the last one.
        Click(128 * 9 + 64, 64);
        // Four teams share 0.8 of 1280, which is 256 each from x 128 on, so 500 falls into slot 1.
        Click(500, 400);
        Assert.Equal((128f, 9, true), (icons.temp_slot_size, icons.select_index, icons.select));
        Assert.Equal((new Vector2(256), 1, 0, true), (teams.current_slot_size, teams.select_index, teams.select_index_old, teams.selected));
    }

    [Fact]
    public void ChatLinesAreDrawnWithoutMarkup()
    {
        Page.At(0, 0, 400, 300).GuiChat().element.Add(new ClassGLS { text = "<color=red>I am the host</color>" });
        Settle();
        Assert.True(Drawn.Single(call => call.Text is not null).Style.Plain);
    }

    [Fact]
    public void TheRoomBrowserBearsWhateverStrangersListAndRemembersALockedRoom()
    {
        var asleep = new Entity("Menu") { Active = false };
        var list = Page.At(0, 0, 1200, 300).GuiServers();
        (list.script_language, list.script_info_simple) = (CoreObjects.Language(), asleep.Add<sc_info_simple>());
        list.script_menu = asleep.Add(new sc_main_menu { online_version = 2 });
        list.script_menu_online = asleep.Add(new sc_menu_online { label_password = asleep.Add<gui_mobile_label>() });
        // This room has a 0 under each key and a version equal to online_version. The other lacks
        // most keys and has a text for gm, and it must come out as unknown and Old version instead
        // of failing.
        var current = "t l m gm a b i c0 c1 c2".Split(' ').ToDictionary(key => key, _ => (object)0);
        current["v"] = 2f;
        Stage.Get<Oathfield.Engine.Rooms.RoomClient>().Lobby.AddRange(
        [
            new("<color=red>Official</color>", 1, 8, true, false, new Dictionary<string, object> { ["l"] = -1, ["m"] = 99, ["gm"] = "x" }),
            new("Keep", 1, 8, true, true, current),
        ]);
        Settle();
        Assert.Equal(["1)", "<color=red>Official</color>", "unknown", "unknown", "unknown", "1/8", "Old version"], Texts.Take(7));
        Assert.All(Drawn.Where(call => call.Text is not null), call => Assert.True(call.Style.Plain));

        // The second room is locked, so the click puts it into password_room and leaves selected
        // off.
        Click(1100, 74);
        Assert.Equal(("Keep", false), (list.password_room?.Name, list.selected));
    }

    [Theory]
    [MemberData(nameof(LanguagesAndScreens))]
    public void NoTextOnThePageOfWidgetsRunsOverItsPlace(int language, int width, int height)
    {
        Prefs.SetInt("find_lang", 1);
        Prefs.SetInt("language", language);
        Screen.SetResolution(width, height, false);
        Stage.Load("Widgets");
        var buttons = Entity.FindByName("Widgets")!.GetAllInChildren<UiButton>();
        var tabs = buttons.FindAll(button => button.Get<UiImage>()!.Sprite == Ui.Picture("skin/tab"));
        // Without this the loop would pass on a page where no tab was found.
        Assert.NotEmpty(tabs);
        foreach (var tab in tabs)
        {
            tab.Click();
            Settle();
            // Only texts drawn with Shrink are checked, with one pixel to spare.
            Assert.Empty(Drawn.Where(call => call.Style.Shrink && call.TextSize.X > call.Box.Width + 1).Select(call => call.Text));
        }
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void AThousandRowsScrollWithoutAllocating(string kind)
    {
        var list = Lists[kind](Page.At(0, 0, 300, 300));
        // Single notches bring each row into view on the way. At 57 pixels or more a notch, 700 of
        // them cover the whole list.
        void Scroll(int notches)
        {
            for (int i = 0; i < 700; i++)
            {
                Wheel(30, 100, notches);
            }
        }

        // The first time through, each text is set once.
        Scroll(-1);
        // Shows that the first trip reached the last row, so the measured one meets no text that
        // is new.
        Assert.Equal(40_000 - 284, list.scrollPosition.Y, 1f);
        Assert.Equal(0, Allocation.Of(() =>
        {
            Scroll(1);
            Scroll(-1);
        }));
    }

    [Fact]
    public void TwoHundredWidgetsCostUnderAMillisecond()
    {
        // Ten rows of five cells with four widgets each make the 200. Each widget draws one text,
        // which the count at the end relies on.
        foreach (var cell in Page.Rows(10).SelectMany(row => row.Columns(5)))
        {
            var places = cell.Columns(4);
            places[0].GuiButton("Go");
            places[1].GuiLabel("Name");
            places[2].GuiToggle("On");
            places[3].GuiBar(Color.Red, "50");
        }

        // One undisturbed tick proves it. On a busy machine that, and the optimised code, can be long in coming.
        Stage.Tick(2);
        double quickest = double.MaxValue;
        // The loop stops at the first tick within a millisecond and gives up after 30,000 slower
        // ones.
        for (int i = 0; i < 30_000 && quickest > 1; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Stage.Tick();
            quickest = Math.Min(quickest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        Assert.Equal(200, Texts.Length);
        Assert.InRange(quickest, 0, 1);
    }

    private static List<T> Thousand<T>(Func<int, T> make) => [.. Enumerable.Range(0, 1000).Select(make)];

    /// <summary>
    /// Hands the widget back so that an entry of Lists can make and fill it in one expression.
    /// </summary>
    private static T With<T>(T widget, Action<T> fill)
    {
        fill(widget);
        return widget;
    }
}

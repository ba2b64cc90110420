/*
 * Checks the canvas controls: clicks and their listeners, layout at several resolutions, change
 * events, text entry and scrolling. The tests build controls through the Area helpers on Desk's
 * page and collect what the listeners say in a list, so that order and number are tested together
 * with the values.
 */
using Oathfield.Scenes;

namespace Oathfield.Tests;

public class CanvasTests : Desk
{
    [Fact]
    public void AFaultInAListenerIsLoggedAndTheGameGoesOn()
    {
        Stage.Forgiving = true;
        Page.At(100, 100, 200, 40).Button("Go", () => throw new InvalidOperationException("broken"));
        Settle();
        Click(150, 120);
        Assert.Contains("broken", Assert.Single(Stage.Journal.Errors));
    }

    [Fact]
    public void AClickCallsListenersInOrderUnlessItEndsElsewhereOrIsCovered()
    {
        var heard = new List<int>();
        var button = Page.At(100, 100, 200, 40).Button("Go", () => heard.Add(1));
        button.Clicked += () => heard.Add(2);
        Settle();
        // Of the four attempts only this one is heard. The others end off the button, meet it
        // locked, or hit the dialog above it.
        Click(150, 120);
        Drag(150, 120, 600, 120);
        button.Interactable = false;
        Click(150, 120);
        button.Interactable = true;
        Ui.Screen("Question", Ui.Dialogs).Shade();
        Settle();
        Click(150, 120);
        Assert.Equal([1, 2], heard);
    }

    /// <summary>
    /// The scale is the smaller of width / 1280 and height / 720. At 3440 by 1440 it is 2, so the
    /// layout is 2560 wide with 440 free on each side: 440 + 200 = 640. The pinned image keeps to
    /// the real edge: 3440 - 200 = 3240.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 150, 1770)]
    [InlineData(3440, 1440, 640, 3240)]
    [InlineData(1024, 768, 80, 944)]
    public void LayoutsScaleAndPinnedOnesKeepToTheirEdge(int width, int height, float centredLeft, float pinnedLeft)
    {
        var (centred, pinned) = (Page.At(100, 0, 50, 50).Image(), Page.Pinned(Align.TopRight).Against(Align.TopRight, 100, 50).Image());
        Screen.SetResolution(width, height, false);
        Assert.Equal(centredLeft, centred.Rect.ScreenRect.X, 0.01f);
        Assert.Equal(pinnedLeft, pinned.Rect.ScreenRect.X, 0.01f);
    }

    [Fact]
    public void OnlyThePlayerRaisesChanges()
    {
        var heard = new List<string>();
        var toggle = Page.At(0, 0, 200, 30).Toggle("On", on => heard.Add($"toggle {on}"));
        var slider = Page.At(0, 100, 220, 30).Slider(0, 10, value => heard.Add($"slider {value}"));
        var list = Page.At(0, 200, 200, 30).DropDown(entry => heard.Add($"entry {entry}"), "a", "b", "c");
        (toggle.IsOn, slider.Value, list.Value) = (true, 99, 1);
        Settle();
        Assert.Equal((10f, "b"), (slider.Value, list.Caption.Text));

        Click(100, 15);
        Click(70, 115);
        Click(100, 215);
        Click(100, 315);
        Click(100, 215);
        // The open list takes this click to close itself, so the toggle is not heard a second
        // time.
        Click(100, 15);
        Assert.Equal(["toggle False", "slider 3", "entry 2"], heard);
        Assert.False(list.IsOpen);
    }

    [Fact]
    public void ASliderDraggedToItsLeftEndReadsZeroWithoutASign()
    {
        var slider = Page.At(0, 0, 220, 30).Slider(0, 10);
        slider.Value = 1;
        Settle();
        Drag(30, 15, 5, 15);
        // Compared as text, because a negative zero equals 0 as a number but prints as -0.
        Assert.Equal("0", $"{slider.Value}");
    }

    [Fact]
    public void AFieldIsEditedWithinItsLimitAndTellsWhenThatEnds()
    {
        var ended = new List<string>();
        var field = Page.At(0, 0, 300, 34).Input(maxLength: 4, ended: ended.Add, content: FieldContent.Digits);
        Settle();
        Type("9");
        Click(200, 15);
        // The a is no digit and the 5 is over the limit, which leaves 1234. The keys then remove 3
        // and 1, and the 7 goes in front of 24. The 9 came before the focus and is lost.
        Type("1a2345", Key.Left, Key.Backspace, Key.Home, Key.Delete);
        Assert.True(Gui.IsTyping);
        Type("7", Key.Enter);
        Assert.Equal(["724"], ended);
        Assert.False(Gui.IsTyping || field.IsFocused);
    }

    [Fact]
    public void AListScrollsByWheelDragAndBarAndADragClicksNoRow()
    {
        int clicked = -1;
        var view = Page.At(0, 0, 316, 200).List(gap: 0);
        foreach (int number in Enumerable.Range(0, 100))
        {
            var row = Ui.Element("Row", 10, 40);
            row.AsButton(click: () => clicked = number);
            row.Root.SetParent(view.Content.Entity, false);
        }

        Settle();
        Wheel(100, 100, -2);
        Assert.Equal(120, view.Offset);
        Drag(100, 150, 100, 50);
        Assert.Equal((220f, -1), (view.Offset, clicked));
        // At offset 220 this is 250 pixels down the rows, and 250 / 40 gives row 6.
        Click(100, 30);
        Assert.Equal(6, clicked);
        Drag(310, 20, 310, 700);
        // The end is 100 rows of 40 less the 200 in view.
        Assert.Equal(3800, view.Offset);
        Assert.InRange(Drawn.Length, 5, 10);
    }
}

/*
 * Tests single interface parts: a feed, a list, a drag area and a hint. xUnit builds a new
 * instance for each case, so each has its own stage, which Dispose closes afterwards. Time passes
 * only through the stage's ticks, and pointer input takes effect through them too.
 */
using Oathfield.Scenes;

namespace Oathfield.Tests;

public sealed class KitTests : IDisposable
{
    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(4, 3)]
    [InlineData(12, 1.5f)]
    public void AFeedDropsItsOldestLineSoonerWhenMoreAreWaiting(int lines, float seconds)
    {
        var root = new Entity();
        var row = new Template("Line", () => Row(entity => new ui_info_element { text = entity.Add<UiText>() }));
        var feed = root.Add(new ui_info { parent = root, element_prefab = row });
        for (int i = 0; i < lines; i++)
        {
            feed.AddElement($"line {i}");
        }

        // The two checks stand five ticks either side of the expected moment, so the line may go
        // neither early nor late.
        stage.Tick((int)(seconds * Time.TicksPerSecond) - 5);
        Assert.Equal("line 0", feed.element[0].text.Text);
        stage.Tick(10);
        Assert.Equal("line 1", feed.element[0].text.Text);
        Assert.False(feed.element[^1].Entity.Active);
    }

    [Fact]
    public void AListMarksOneRowAndClampsTheChoice()
    {
        var row = new Template("Row", () => Row(entity =>
            new Drel.ui_element { buttons = [entity.Add<UiButton>()], image_select = entity.Add(new UiImage { Enabled = false }) }));
        var list = new Entity().Add(new Drel.ui_list { element = row });
        list.SelectFirstElement(true);
        for (int i = 0; i < 3; i++)
        {
            list.AddElement(true, true);
        }

        // Index 5 is beyond three rows and lands on the last, index 2.
        list.SelectElement(5, true);
        Assert.Equal([false, false, true], list.elements.Select(each => each.image_select!.Enabled));
        list.elements[1].GetButton(0).Click();
        Assert.Equal([false, true, false], list.elements.Select(each => each.image_select!.Enabled));
    }

    [Fact]
    public void ADragRaisesNoReleaseAndATapDoes()
    {
        int releases = 0;
        var pad = Ui.Screen("Map").Add("Pad");
        pad.Add<UiImage>();
        var area = pad.Add(new Drel.sc_input_area { event_pressed_up = () => releases++, invertXOutputValue = true });
        Move(100);
        stage.Input.Press(Key.Mouse0);
        Move(100);
        Move(140);
        Move(160);
        // Only the last step counts, 140 to 160, and the inverted X axis turns 20 into -20. The
        // whole way from the press would give -60.
        Assert.Equal(new Vector2(-20, 0), area.drag_position);
        stage.Input.Release(Key.Mouse0);
        stage.Tick(2);
        Assert.Equal((0, Vector2.Zero), (releases, area.drag_position));

        // The pointer now stays where it is between press and release, which makes this a tap.
        stage.Input.Press(Key.Mouse0);
        stage.Tick(2);
        stage.Input.Release(Key.Mouse0);
        stage.Tick(2);
        Assert.Equal(1, releases);

        void Move(float x)
        {
            stage.Input.PointAt(x, 300);
            stage.Tick();
        }
    }

    [Fact]
    public void AHintClosesWhileTheGameIsPausedThreeSecondsAfterItWasLastOpened()
    {
        var hint = Resources.Need<Template>(HintWindows.Hint).Instantiate().Get<wn_help>()!;
        Time.Scale = 0;
        hint.Open("No room.");
        stage.Tick(120);
        hint.Open("No money.");
        // 290 ticks have passed since the first opening but 170 since the second. The hint is
        // still open, so opening it again restarted the wait.
        stage.Tick(170);
        Assert.True(hint.Entity.Active);
        stage.Tick(20);
        Assert.False(hint.Entity.Active);
    }

    /// <summary>
    /// The callback gets the entity first, so it can add the parts that its component refers to.
    /// </summary>
    private static Entity Row(Func<Entity, Component> component)
    {
        var entity = new Entity();
        return entity.Add(component(entity)).Entity;
    }
}

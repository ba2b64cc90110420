/// <summary>Clicks a button over and over while it is held down.</summary>
public sealed class AutoRepeat(UiButton button) : Component
{
    private const int DelayTicks = 24, IntervalTicks = 5;

    private int held;

    protected override void OnFrame()
    {
        held = button.IsHeld ? held + 1 : 0;
        if (held >= DelayTicks && held % IntervalTicks == 0)
        {
            button.Click();
        }
    }
}

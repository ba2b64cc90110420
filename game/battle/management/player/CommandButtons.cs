/// <summary>Offers a developer a button for each of the battle screen's numbered commands.</summary>
public sealed class CommandButtons : Component
{
    private const int Abreast = 14;
    private const float Side = 44;

    private bool shown;

    /// <summary>
    /// The exclusive or flips the flag only on a developer's key press; on other frames it keeps
    /// its value.
    /// </summary>
    protected override void OnFrame() => shown ^= App.Developer && Input.Pressed(BattleKeys.Commands);

    protected override void OnGui()
    {
        if (!shown || !sc_input.instance.Alive())
        {
            return;
        }

        // Centres a full row: 14 buttons of 44 take 616, so a width of 1920 leaves 652 at the
        // left.
        float left = (Screen.Width - Abreast * Side) / 2;
        for (int command = 1; command <= sc_input.LastCommand; command++)
        {
            // Commands count from 1 but cells from 0, so command 15 opens row 1 at column 0.
            var (row, column) = Math.DivRem(command - 1, Abreast);
            if (Gui.Button(new Rect(left + column * Side, Screen.Height / 6 + row * Side, Side, Side), $"{command}"))
            {
                sc_input.instance.SetCommand(command);
            }
        }
    }
}

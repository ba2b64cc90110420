/// <summary>The player's standing: fame, respect, right to the throne, fighting spirit and the lords' support.</summary>
public class gwn_info : PolledWindow
{
    /// <summary>The rows of the table `gwn_info` that name the five.</summary>
    private static readonly ReportText[] Rows =
        [ReportText.Fame, ReportText.Respect, ReportText.ThroneRight, ReportText.Spirit, ReportText.LordsSupport];

    public gui_button2 button_back;
    public gui_label[] label = new gui_label[Rows.Length];
    public gui_bar[] bar = new gui_bar[Rows.Length];

    protected override void OnFrame()
    {
        ReadOnlySpan<int> values =
            [script_info.fame, script_info.respect, script_info.throne, script_info.spirit, script_info.lord_support];
        for (int i = 0; i < Rows.Length; i++)
        {
            label[i].text = language[Rows[i]];
            (bar[i].text, bar[i].count_0, bar[i].count_1) = ($"{values[i]}/{sc_info.FullScale}", sc_info.FullScale, values[i]);
        }

        if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
        }
    }
}

/// <summary>A developer's tool: the arrow keys step the label on its object through some typefaces.</summary>
public class sc_font_view : Component
{
    public Typeface[] fonts = Enum.GetValues<Typeface>();
    public int index;

    protected override void OnFrame()
    {
        int step = (Input.Released(Key.Right) ? 1 : 0) - (Input.Released(Key.Left) ? 1 : 0);
        var label = Get<gui_label>();
        if (step == 0 || fonts.Length == 0 || !label.Alive() || label.gui_style is null)
        {
            return;
        }

        index = Math.Clamp(index + step, 0, fonts.Length - 1);
        label.gui_style.Font = fonts[index];
    }
}

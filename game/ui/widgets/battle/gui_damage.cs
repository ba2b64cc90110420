/*
 * Shows short-lived hit markers, each a picture with a caption. AddElement appends a marker to the
 * shared list and enables the widget; while update is set, the frame step then takes the markers
 * through waiting, rising and removal, and the draw step paints the same list with each marker's
 * own rise and opacity. The step that removes the last marker disables the widget again.
 */
using Oathfield.Engine.Widgets;

/// <summary>One hit marker.</summary>
public class ClassGUIDamageElement
{
    public Texture? image;
    public string text = "";
    /// <summary>Seconds before it starts to rise.</summary>
    public float timer;
    /// <summary>How far it has risen, in scale values.</summary>
    public float position;
    public float alpha;
}

/// <summary>Markers of hits, which wait, rise and fade. Between hits the widget is disabled and costs nothing.</summary>
public class gui_damage : PlacedWidget
{
    private const float WaitSeconds = 0.5f;
    private const float HighestRise = 0.5f;
    private const float FadeFactor = 1.5f;

    /// <summary>The markers move and fade.</summary>
    public bool update;
    public float speed = 1;
    public Color color = Color.White;
    /// <summary>Has no effect: a marker's shadow is black and fades with it.</summary>
    public Color color_shadow = Color.Black;
    public GuiStyle? gui_style = WidgetLook.OverPicture();
    public Texture?[] texture = [];
    /// <summary>Oldest first.</summary>
    public List<ClassGUIDamageElement> element = [];

    public void AddElement(int picture, string caption)
    {
        if (!Drel.sc_settings.instance.game_settings.visual_damage)
        {
            return;
        }

        if (element.Count > 0)
        {
            // Ends the previous marker's wait, so that it starts to rise ahead of the new one
            // instead of lying under it for up to half a second.
            element[^1].timer = 0;
        }

        element.Add(new ClassGUIDamageElement
        {
            image = texture.ElementAtOrDefault(picture),
            text = caption,
            alpha = 1,
            timer = WaitSeconds,
        });
        Enabled = true;
    }

    protected override void OnEnable() => Place(Third);

    protected override void OnFrame()
    {
        Place(Third);
        if (!update)
        {
            return;
        }

        int spent = 0;
        foreach (var marker in element)
        {
            Advance(marker);
            spent += marker.position > HighestRise ? 1 : 0;
        }

        // Cutting from the front is enough: an older marker starts to rise no later than a newer
        // one and all share one speed, so the spent ones come first in the list.
        element.RemoveRange(0, spent);
        if (spent > 0 && element.Count == 0)
        {
            Enabled = false;
        }
    }

    protected override void Draw()
    {
        if (sc_input.instance.Alive() && sc_input.instance.canvas_group.Alpha == 0)
        {
            return;
        }

        var style = CaptionStyle(gui_style);
        foreach (var marker in element)
        {
            var area = rect.Shifted(0, -marker.position * scale);
            DrawPicture(area, marker.image, color.WithAlpha(marker.alpha));
            if (Shadow)
            {
                DrawText(area.Shifted(font_pos + ShadowOffset), marker.text, style, Color.Black.WithAlpha(marker.alpha));
            }

            DrawText(area.Shifted(font_pos), marker.text, style, Color.White.WithAlpha(marker.alpha));
        }
    }

    private void Advance(ClassGUIDamageElement marker)
    {
        if (marker.timer > 0)
        {
            marker.timer -= Time.Delta;
            return;
        }

        marker.position += speed * Time.Delta;
        if (marker.alpha > 0)
        {
            // Opacity falls 1.5 times as fast as the marker rises, so at the removal height of 0.5
            // it has gone from 1 to 0.25.
            marker.alpha -= FadeFactor * speed * Time.Delta;
        }
    }
}

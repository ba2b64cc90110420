/// <summary>Shows the frame rate, averaged over a hundred frames, when the player asked for it.</summary>
public class sc_fps : Component
{
    private const float LowTrackingDelay = 30;

    public bool draw_fps;
    public bool draw_low_fps;
    public int fps;
    public float fps_count_max = 100;
    public float fps_low;
    public float fps_full;
    public int fps_count;
    public UiText lab_fps;

    private (int Rate, float Low) shown = (-1, 0);

    public void DrawFPS()
    {
        draw_fps = Prefs.GetInt(PrefKey.ShowFps) == 1;
        lab_fps.Enabled = draw_fps;
    }

    public void StartLowFPS() => fps_low = 1000;

    protected override void OnStart()
    {
        DrawFPS();
        Invoke(nameof(StartLowFPS), LowTrackingDelay);
    }

    protected override void OnFrame()
    {
        if (!draw_fps)
        {
            return;
        }

        // Ticks always last the same; what the player wants to know is how often a picture is drawn.
        fps_full += 1.01f * Time.PicturesPerSecond;
        if (++fps_count >= fps_count_max)
        {
            fps = (int)(fps_full / fps_count_max);
            fps_full = 0;
            fps_count = 0;
        }

        if (draw_low_fps)
        {
            fps_low = MathF.Min(fps_low, fps);
        }

        if (shown != (fps, fps_low))
        {
            Write();
        }
    }

    private void Write()
    {
        shown = (fps, fps_low);
        string colour = fps switch
        {
            < 20 => "red",
            < 40 => "yellow",
            _ => "lime",
        };

        lab_fps.Text = $"FPS: <color={colour}>{fps}</color>" + (draw_low_fps ? $" L {(int)MathF.Ceiling(fps_low)}" : "");
    }
}

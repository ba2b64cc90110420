using Oathfield.Tools;

/// <summary>Saves what a camera sees at each press of Q. The numbers begin anew with every scene.</summary>
public class sc_screen_shot : ToolComponent
{
    private const float NoticeSeconds = 2.3f;

    public Camera? mainCam;
    public bool showText = true;

    /// <summary>Within the content folder; it is read once, at the start.</summary>
    public string directoryName = "Screens";

    private string? path;
    private string mainPath = "";
    private string? cName;
    private int i;

    public IEnumerator<Wait> SaveScreenshot(string name)
    {
        if (Exposure.Begin(mainCam, Screen.Width, Screen.Height) is not { } exposure)
        {
            yield break;
        }

        yield return Exposure.Time;

        showText = true;
        byte[] png = exposure.End().ToPng(alpha: false);
        Report(() => File.WriteAllBytes($"{mainPath}{name}.png", png));
        yield return Wait.Seconds(NoticeSeconds);

        showText = false;
    }

    protected override void OnStart()
    {
        path = ContentFolder.Path + "/";
        mainPath = path + directoryName + "/";
        Report(() => Directory.CreateDirectory(mainPath));
    }

    protected override void OnFrame()
    {
        if (!Input.Pressed(Key.Q))
        {
            return;
        }

        cName = $"Screen_{++i}";
        StartRoutine(SaveScreenshot(cName));
    }

    protected override void OnGui()
    {
        if (showText)
        {
            Gui.Label(new Rect(100, 200, 200, 50), "Saving screen!!");
        }
    }

    private static void Report(Action writing)
    {
        try
        {
            writing();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"No screenshot can be saved: {error.Message}");
        }
    }
}

/// <summary>Takes a small picture with a camera at each press of Q, and shows it in the screen's corner.</summary>
public class sc_avatar_creator : ToolComponent
{
    public Camera? main_camera;
    public Texture? texture;
    public int size_x = 128;
    public int size_y = 128;

    /// <summary>Asks for the corner of the next picture of the camera on its own object.</summary>
    public bool shot;

    public void CreateAvatar() => texture = Exposure.Begin(main_camera, size_x, size_y)?.End() ?? texture;

    public IEnumerator<Wait> SaveScreenshot()
    {
        if (Exposure.Begin(main_camera, size_x, size_y) is not { } exposure)
        {
            yield break;
        }

        texture = new Texture(size_x, size_y);
        yield return Exposure.Time;

        texture = exposure.End();
    }

    protected override void OnEnable()
    {
        if (Get<Camera>() is var own && own.Alive())
        {
            own.Rendered += TakeShot;
        }
    }

    protected override void OnDisable()
    {
        if (Get<Camera>() is var own && own.Alive())
        {
            own.Rendered -= TakeShot;
        }
    }

    protected override void OnFrame()
    {
        if (Input.Pressed(Key.Q))
        {
            CreateAvatar();
        }
    }

    protected override void OnGui()
    {
        if (texture is not null)
        {
            Gui.DrawTexture(new Rect(0, 0, 200, 200), texture);
        }
    }

    private void TakeShot(Camera camera)
    {
        if (shot)
        {
            (texture, shot) = (camera.ReadPicture().Corner(size_x, size_y), false);
        }
    }
}

/// <summary>A mark without behaviour.</summary>
public class TakeScreenshot : ToolComponent;

/// <summary>The time for which a camera draws into a picture instead of the screen.</summary>
internal sealed class Exposure(Camera camera, Texture target)
{
    public static readonly Wait Time = Wait.Seconds(0.3f);

    public static Exposure? Begin(Camera? camera, int width, int height)
    {
        if (!camera.Alive() || width < 1 || height < 1)
        {
            Log.Error("A capture needs a camera and a size.");
            return null;
        }

        var target = camera.Target = new Texture(width, height);
        camera.RenderNow();
        return new Exposure(camera, target);
    }

    /// <summary>Gives the camera back to the screen.</summary>
    public Texture End()
    {
        camera.Target = null;
        target.Release();
        return target.Corner(target.Width, target.Height);
    }
}

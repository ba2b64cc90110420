namespace Oathfield.Scenes;

/// <summary>Turns a layout's units into the measures that immediate widgets count in, for the screen as it is now.</summary>
/// <param name="Box">The widget's place in whole pixels.</param>
public readonly record struct Fit(Rect Box)
{
    public float Px(float units) => MathF.Round(units * Gui.Scale);

    /// <summary>Units as fractions of the screen.</summary>
    public Vector2 Share(float width, float height) => new Vector2(Px(width), Px(height)) / Screen.Size;

    /// <summary>Units as steps of a picture's inset.</summary>
    public float Fine(float units) => Px(units) / Widget.FineUnit;

    /// <summary>The <c>font_size</c> of a button, label or bar whose letters are so many units high.</summary>
    public float CaptionFont(float units) => Letters(units) / (Widget.Third / 100f) - 1;

    /// <summary>The <c>font_size</c> of a list or grid.</summary>
    public float ListFont(float units) => Letters(units) / Math.Max(1, Widget.TextUnit) - 1;

    /// <summary>The <c>size</c> of a text record.</summary>
    public float RecordFont(float units) => Letters(units) * 100 / Functions.GetAxis(EnumGuiAxis.xy);

    /// <summary>Gives an object the local position and scale that lay its widget over a rectangle of pixels.</summary>
    public static void Lay(Entity entity, Rect box)
    {
        entity.LocalPosition = new Vector3(box.Position / Screen.Size, 0);
        entity.LocalScale = new Vector3(box.Size / Screen.Size, 1);
    }

    // Widgets cut the fraction off their font size.
    private float Letters(float units) => Px(units) + 0.5f;
}

/// <summary>Keeps an immediate widget on its place in a layout: it fits it when it appears and whenever the screen changes size.</summary>
internal sealed class Fitter(Action<Fit> fit) : Component
{
    private Vector2 fittedFor;

    protected override void OnEnable() => OnFrame();

    protected override void OnFrame()
    {
        if (fittedFor == Screen.Size)
        {
            return;
        }

        fittedFor = Screen.Size;
        var box = Get<UiRect>()!.ScreenRect;
        var (low, high) = (Vector2.Round(box.Position), Vector2.Round(box.Position + box.Size));
        fit(new Fit(new Rect(low, high - low)));
    }
}

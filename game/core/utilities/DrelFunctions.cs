using System.Globalization;

namespace Drel;

/// <summary>What to do with a text that a player typed.</summary>
public enum EnumCheckText
{
    Normal = 0,
    Skip = 1,
    Ban = 2,
}

/// <summary>Colours with a name of their own.</summary>
public enum EnumColor
{
    white = 0,
    cyan = 1,
    pink = 2,
}

/// <summary>Small operations of the canvas windows, the settings and the battlefield builder.</summary>
public static partial class Functions
{
    private static readonly string[] BannedTags = ["<quad", "<size", "width=", "<sprite"];
    private static readonly string[] SkippedTags = ["<color", "<b>", "<a>", "<i>", "<alpha", "<line", "<font"];

    /// <summary>A maximum below the minimum counts as the minimum.</summary>
    public static int Clamp(int value, int min, int max) => Math.Max(min, Math.Min(value, max));

    public static float Clamp(float value, float min, float max) => MathF.Max(min, MathF.Min(value, max));

    public static float Abs(float value) => MathF.Abs(value);

    public static float Percent(float value, float maximum) => maximum == 0 ? 0 : value / maximum * 100;

    public static Vector3 VectorXZ(Vector3 vector) => new(vector.X, 0, vector.Z);

    public static Vector3 MiddlePos(List<Entity> transforms)
    {
        var sum = Vector3.Zero;
        foreach (var transform in transforms)
        {
            sum += transform.Position;
        }

        return sum / Math.Max(transforms.Count, 1);
    }

    public static Vector3 MiddlePos(List<Vector3> positions) =>
        positions.Aggregate(Vector3.Zero, Vector3.Add) / Math.Max(positions.Count, 1);

    public static float GetDeltaTime() => global::Functions.GetDeltaTime();

    public static Color GetColor(EnumColor color) => color switch
    {
        EnumColor.cyan => new Color(0, 0.54901963f, 1, 1),
        EnumColor.pink => Color.Magenta,
        _ => Color.White,
    };

    public static Color ConvertColorFrom255(Color color) => new(color.R / 255, color.G / 255, color.B / 255, color.A / 255);

    public static Color SetColorAlpha(Color color, float alpha) => color.WithAlpha(alpha);

    public static string GetTegColor(Color color) => global::Functions.GetTegColor(color);

    public static string GetColorText(string text, Color color) => global::Functions.GetColorText(text, color);

    /// <summary>Classifies a typed name or chat line by its markup. Such texts are drawn without markup as well.</summary>
    public static EnumCheckText CheckText(string? text)
    {
        if (BannedTags.Any(tag => ContainsText(text, tag)))
        {
            return EnumCheckText.Ban;
        }

        return SkippedTags.Any(tag => ContainsText(text, tag)) ? EnumCheckText.Skip : EnumCheckText.Normal;
    }

    public static bool ContainsText(string? text, string? search) =>
        !string.IsNullOrEmpty(text) && !string.IsNullOrEmpty(search)
        && CultureInfo.InvariantCulture.CompareInfo.IndexOf(text, search, CompareOptions.IgnoreCase) >= 0;

    public static string InsertBetweenCharacters(string? text, string separator) => string.Join(separator, (text ?? "").ToCharArray());

    public static string GetSavePath() => DataFolder.Path;

    /// <summary>The screen's sizes, smallest first. A desktop reports them wide already, so none is turned.</summary>
    public static (int Width, int Height)[] GetSupportedResolutions() => [.. Screen.Resolutions];

    public static void ListDestroy(List<Entity> transforms)
    {
        foreach (var transform in transforms)
        {
            if (transform.Alive())
            {
                transform.Destroy();
            }
        }
    }

    public static void TransformResetLocalOrientation(Entity transform)
    {
        transform.LocalPosition = Vector3.Zero;
        transform.LocalRotation = Quaternion.Identity;
        transform.LocalScale = Vector3.One;
    }

    /// <summary>Makes count by count copies on a square grid.</summary>
    public static Entity[] CreateObjectsOnGrid(Template template, int count, Vector3 position, int step, bool centred)
    {
        int half = centred ? count * step / 2 : 0;
        var made = new Entity[count * count];
        for (int i = 0; i < made.Length; i++)
        {
            var offset = new Vector3(step * (i / count) - half, 0, step * (i % count) - half);
            made[i] = template.Instantiate(position + offset, Quaternion.Identity);
        }

        return made;
    }

    public static Sprite? CreateSprite(Texture? texture) => global::Functions.CreateSprite(texture);

    public static void PlayAudio(AudioSource? source, ClassAudio sound)
    {
        if (!source.Alive())
        {
            return;
        }

        source.Enabled = true;
        global::Functions.PlayAudio(source, sound.audio, sound.volume);
    }

    /// <summary>Pinch and drag for the canvas map.</summary>
    public static class InputCustom
    {
        public static float Zoom() => sc_settings.gui_input_disabled ? 0 : DoubleTouchDeltaPosition();

        /// <summary>Negative while two fingers move apart, positive while they close. The wheel pinches too.</summary>
        public static float DoubleTouchDeltaPosition()
        {
            if (Input.TouchCount != 2)
            {
                return -Input.Pinch;
            }

            var first = Input.Touches[0];
            var second = Input.Touches[1];
            return Vector2.Distance(first.Position, second.Position)
                - Vector2.Distance(first.Position + first.Delta, second.Position + second.Delta);
        }

        public static Vector2 Move()
        {
            if (sc_settings.gui_input_disabled)
            {
                return Vector2.Zero;
            }

            foreach (var touch in Input.Touches)
            {
                if (touch.Phase == TouchPhase.Moved)
                {
                    return touch.Delta;
                }
            }

            return Vector2.Zero;
        }

        public static float GetTouchDeltaTime(Touch touch) => global::Functions.GetTouchDeltaTime(touch);
    }
}

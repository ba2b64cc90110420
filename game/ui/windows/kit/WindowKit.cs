using System.Text.RegularExpressions;

/// <summary>Steps that the element kits share.</summary>
public static partial class WindowKit
{
    private const float LeastLightness = 0.62f;
    private const float MostLightness = 0.28f;

    /// <summary>Makes a row from its template at the end of a list, and returns the row's component.</summary>
    public static T AddRow<T>(Template template, Entity parent) where T : Component
    {
        var row = template.Instantiate(Vector3.Zero, Quaternion.Identity, parent);
        Drel.Functions.TransformResetLocalOrientation(row);
        return row.Get<T>()!;
    }

    /// <summary>Makes a window from its template, as large as its parent; nothing if there is no such template.</summary>
    public static Entity? CreateWindow(ResourcesTransform template, Entity parent)
    {
        var made = template.LoadAsync()?.Instantiate(parent);
        if (!made.Alive())
        {
            return null;
        }

        made.LocalScale = Vector3.One;
        var rect = made.Get<UiRect>();
        if (rect.Alive())
        {
            rect.Stretch();
        }

        return made;
    }

    /// <summary>Closes the drop-down that is open among these windows; false if none is.</summary>
    public static bool CloseOpenList(Entity windows)
    {
        if (windows.GetAllInChildren<UiDropDown>().Find(static each => each.IsOpen) is { } list)
        {
            list.Close();
            return true;
        }

        if (windows.GetAllInChildren<gui_drop_down>().Find(static each => each.open) is { } older)
        {
            older.Close();
            return true;
        }

        return false;
    }

    public static void DestroyRow(Component? row)
    {
        if (!row.Alive())
        {
            return;
        }

        // Hidden at once, so that no layout of this frame leaves room for it.
        row.Entity.Active = false;
        row.Entity.Destroy();
    }

    /// <summary>Plays the sound source of the component's own object, if it has one.</summary>
    public static void PlayOwnSound(Component owner)
    {
        var source = owner.Entity.Get<AudioSource>();
        if (source.Alive())
        {
            source.Play();
        }
    }

    /// <summary>Shows or hides an object that a layout may have left out.</summary>
    public static void Show(Entity? entity, bool shown)
    {
        if (entity.Alive() && entity.Active != shown)
        {
            entity.Active = shown;
        }
    }

    public static void ShowObjectOf(Component? part, bool shown)
    {
        if (part.Alive())
        {
            Show(part.Entity, shown);
        }
    }

    /// <summary>Switches a component that a layout may have left out.</summary>
    public static void Enable(Component? part, bool enabled)
    {
        if (part.Alive())
        {
            part.Enabled = enabled;
        }
    }

    /// <summary>Makes a bar as long as its percentage.</summary>
    public static void ScaleBar(UiRect? bar, float percent)
    {
        if (bar.Alive())
        {
            bar.Entity.LocalScale = new Vector3(percent / 100, 1, 1);
        }
    }

    /// <summary>Shows or hides a bar together with the frame that it lies in.</summary>
    public static void ShowBar(UiRect? bar, bool shown)
    {
        if (bar.Alive())
        {
            Show(bar.Entity.Parent, shown);
        }
    }

    /// <summary>A rectangle's size, or zero while it is hidden.</summary>
    public static Vector2 ShownSize(UiRect rect) => rect.Entity.ActiveInScene ? rect.SizeDelta : Vector2.Zero;

    /// <summary>Puts a scroll view's content back at its start.</summary>
    public static void ResetOffsets(UiRect? content)
    {
        if (!content.Alive())
        {
            return;
        }

        content.OffsetMax = Vector2.Zero;
        content.OffsetMin = Vector2.Zero;
    }

    /// <summary>A clan's or team's colour, lightened as far as letters on dark wood need.</summary>
    public static Color OnWood(Color color)
    {
        float lacking = Maths.Clamp01((LeastLightness - Lightness(color)) / MathF.Max(1 - Lightness(color), 0.01f));
        return color + (Color.White - color) * lacking;
    }

    /// <summary>Lighter still, for small letters over the map.</summary>
    public static Color OnLand(Color color) => Maths.Lerp(OnWood(color), Color.White, 0.35f);

    /// <summary>Lightens every colour that a text's tags name.</summary>
    public static string OnWood(string text) => Repaint(text, OnWood);

    /// <summary>A colour darkened for letters on parchment.</summary>
    public static Color OnParchment(Color color) => (color * MathF.Min(1, MostLightness / MathF.Max(Lightness(color), 0.01f))).WithAlpha(1);

    /// <summary>Darkens every colour that a text's tags name.</summary>
    public static string OnParchment(string text) => Repaint(text, OnParchment);

    /// <summary>The one of the two that suits a ground on which plain letters have the colour <paramref name="ink"/>.</summary>
    public static Color Readable(Color color, Color ink) => Lightness(ink) > 0.5f ? OnWood(color) : OnParchment(color);

    /// <summary>Whether an immediate-mode button was pressed; the press is used up.</summary>
    public static bool TakePress(gui_button2? button) => button.Alive() && Take(ref button.down_pressed);

    /// <summary>True once for each time that a polled widget raises its flag.</summary>
    public static bool Take(ref bool flag)
    {
        bool raised = flag;
        flag = false;
        return raised;
    }

    private static string Repaint(string text, Func<Color, Color> shade) => ColourTags().Replace(text, tag =>
        Functions.GetColorText(tag.Groups[2].Value, shade(Color.Hex(Convert.ToUInt32(tag.Groups[1].Value, 16)))));

    [GeneratedRegex("<color=#([0-9A-Fa-f]{6})[0-9A-Fa-f]{2}>([^<]*)</color>")]
    private static partial Regex ColourTags();

    private static float Lightness(Color color) => 0.3f * color.R + 0.59f * color.G + 0.11f * color.B;
}

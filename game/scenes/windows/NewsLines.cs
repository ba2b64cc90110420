using Oathfield.Engine.Widgets;

namespace Oathfield.Scenes;

/// <summary>The lines of news over the map and over a battle, each on a dark plate so that it can be read on any ground.</summary>
internal static class NewsLines
{
    public const float Width = 720;

    public static Template Row => new("News", Line);

    private static Entity Line()
    {
        var row = Ui.Element("News", Width, 24, Ground.Glass);
        var plate = row.Image();
        (plate.Sprite, plate.Color, plate.Rect.Pivot) = (MapPieces.Plate, Color.Hex(0x140D08, 0.84f), new Vector2(0, 0.5f));
        plate.Rect.Stretch();
        var text = row.Inset(14, 0).Strong(size: 16);
        row.Root.Add(new Underlay(plate, text));
        return row.Root.Add(new ui_info_element { text = text }).Entity;
    }

    /// <summary>Keeps the plate as long as the words.</summary>
    private sealed class Underlay(UiImage plate, UiText words) : Component
    {
        protected override void OnLateFrame() =>
            plate.Entity.LocalScale = new Vector3(MathF.Min((words.PreferredSize.X + 32) / Width, 1), 1, 1);
    }
}

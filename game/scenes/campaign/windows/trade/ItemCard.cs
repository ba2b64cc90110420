using System.Text.RegularExpressions;
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.TradeParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>
/// The panel of the item that a window describes: its picture, and its measures as a table beside those of what is worn now.
/// </summary>
internal sealed partial class ItemCard(ItemWindow window, UiImage picture, gui_label captions, gui_label values, gui_label changes)
    : Component
{
    private static readonly Color Better = Color.Hex(0x9BD65A);
    private static readonly Color Worse = Color.Hex(0xFF7A66);

    private string? prose;
    private ClassInventoryItem? shown;

    /// <summary>A piece of a soldier's outfit is exchanged in place.</summary>
    private int shownKind;

    /// <summary>Fills a place with the card. What the texts leave of it goes to the picture.</summary>
    public static void Build(Area place, ItemWindow window, bool wear = true)
    {
        var card = place.Panel(Ground.Board, 18);
        window.label_name = card.Top(28, 0).GuiLabel(size: 19, align: Align.Center, font: Typeface.Strong);
        window.label_name.gui_style!.TextColor = Palette.PaleGold;
        card.Top(12, 4).Rule();
        var foot = card.Bottom(30, 4);
        window.label_price = Sum(foot.Right(104));
        var skill = window.lab_skill_factor = foot.GuiNewLabel();

        // The rules' pure red cannot be read on wood.
        Keep(card, () => skill.gui_style.TextColor = skill.text_params.gui_style.TextColor == Color.Red ? Worse : Better);
        if (wear)
        {
            window.bar_condition = card.Bottom(20, 4).GuiBar(Palette.Leaf);
            window.bar_health = card.Bottom(20, 4).GuiBar(Palette.Vermilion);
        }

        var table = card.Bottom(68, 4);
        window.info = table.GuiLabel(size: 17, align: Align.TopLeft, wrap: true);
        var changes = table.Right(56).GuiLabel(size: 17, align: Align.TopRight, font: Typeface.Strong);
        var values = table.Right(56).GuiLabel(size: 17, align: Align.TopRight, font: Typeface.Strong);
        var captions = table.GuiLabel(size: 17, align: Align.TopLeft);
        float side = MathF.Min(card.Width, card.Height);
        card.Entity.Add(new ItemCard(window, card.Middle(side, side).Image(), captions, values, changes));
    }

    /// <summary>The line of stats, split into its measures.</summary>
    public static string[] Measures(string stats) =>
        [.. stats.Split("  ", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(measure => measure.Trim('.'))];

    protected override void OnLateFrame()
    {
        // The table takes the place of the line of stats, whenever the window has written a new one; a book keeps its prose.
        if (window.info.text == prose && window.Described == shown && shown.index == shownKind)
        {
            return;
        }

        shown = window.Described;
        shownKind = shown.index;
        picture.Texture = PictureOf(shown.index);
        var rows = Rows(shown);
        var worn = Rows(WornInPlaceOf(shown));
        string words = string.Join('\n', rows.Select(row => row.Caption));
        (captions.text, prose) = rows.Any(row => row.Amount is not null) ? (words, "") : ("", words);
        window.info.text = prose;
        values.text = string.Join('\n', rows.Select(row => row.Value));
        changes.text = string.Join('\n', rows.Zip(worn, (row, own) => Change(row.Amount - own.Amount)));
    }

    private static string Change(float? by) =>
        by is null or 0 ? "" : Functions.GetColorText(FormattableString.Invariant($"{by:+0.##;-0.##}"), by > 0 ? Better : Worse);

    private static Row[] Rows(ClassInventoryItem? item) =>
        item is { index: > 0 } ? [.. Measures(Info.GetObjectInfo(item)).Select(Read)] : [];

    private static Row Read(string measure)
    {
        if (Valued().Match(measure) is not { Success: true, Groups: var parts })
        {
            return new Row(measure, "", null);
        }

        float amount = float.Parse(parts["amount"].ValueSpan, System.Globalization.CultureInfo.InvariantCulture);
        return new Row(parts["caption"].Value, parts["value"].Value, amount);
    }

    /// <summary>"Length-1.2m"; in a language that reads from the right the value comes first.</summary>
    [GeneratedRegex(@"^(?<caption>\D+?) ?- ?(?<value>(?<amount>\d+(\.\d+)?)m?)$|^(?<value>(?<amount>\d+(\.\d+)?)m?) ?- ?(?<caption>\D+)$")]
    private static partial Regex Valued();

    private ClassInventoryItem? WornInPlaceOf(ClassInventoryItem item) =>
        Info.objects[item.index].type is var slot and <= (int)EnumObjectType.Horses && !window.Wearer.item.Contains(item)
            ? window.Wearer.item.ElementAtOrDefault(slot)
            : null;

    private readonly record struct Row(string Caption, string Value, float? Amount);
}

using Oathfield.Art.Skinning;
using Oathfield.Content;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The conversation window: the speaker at the left over a plate that tells of him, and a page of speech and replies.</summary>
internal static class DialogWindow
{
    private const string Reply = "windows/dialog-reply";
    private const string Result = "windows/dialog-result";
    private const float PageWidth = 560;
    private const float ReplyHeight = 40;
    private const float ReplyGap = 4;

    /// <summary>Persons, titles, places, numbers, money, professions and skills, as inks on parchment.</summary>
    private static readonly uint[] Inks = [0x8C2416, 0x5C2A70, 0x1F4A86, 0x16585A, 0x7C4C00, 0x2F5A1A, 0x1F4A86];

    [Resource(sc_dialog.TemplatePath)]
    private static Entity Build()
    {
        var screen = Ui.Screen(sc_dialog.TemplatePath);
        screen.Root.Active = false;
        var window = new sc_dialog
        {
            dialog = Conversations.Read().Trees,
            color = [.. Inks.Select(ink => Color.Hex(ink))],
            sounds = [new() { audio = Resources.Load<AudioClip>("sounds/coins") }],
            audio_source = screen.Root.Add(new AudioSource { Spatial = false }),
            template_button_dialog = Resources.Need<Template>(Reply),
            info_list = Results(screen.Pinned(Align.TopLeft).At(24, 72, 280, 240)),
        };
        var purse = screen.Pinned(Align.TopLeft).At(24, 24, 148, 40).Panel(Ground.Glass, 0).Inset(10, 7);
        purse.Count("money", Words.Live(() => $"{sc_info.instance.money}"), 17);
        Plate(screen.Pinned(Align.BottomLeft).Against(Align.BottomLeft, 360, 112, margin: 24).Panel(Ground.Slate, 14), window);

        var page = SidePage(screen, Align.Right, PageWidth, out var title);
        window.text_name = title.Text(size: 22, align: Align.Center, color: Palette.PaleGold, font: Typeface.Title);
        window.button_close = page.At(page.Width - 8, -58, 48, 48).Seal(window.ButtonClose).Entity;
        window.text_answer = page.Inset(12, 4).Paragraph(size: 21);
        var replies = page.List(ReplyGap);
        window.parent_buttons = replies.Content.Entity;
        page.Entity.Add(new PageFit(window, page.Rect, page.Box, page.Rule().Rect, replies.Rect));
        return screen.Root.Add(window).Entity;
    }

    [Resource(Reply)]
    private static Entity BuildReply()
    {
        var row = Ui.Element("Reply", PageWidth - 72, ReplyHeight);
        var reply = new sc_dialog_button();
        reply.button = row.AsButton("skin/row", reply.Press);
        var room = row.Inset(12, 1);
        reply.text_key = room.Left(20, 4).Strong(color: Palette.Vermilion);
        reply.text = room.Paragraph(size: 18, align: Align.Left);
        return row.Root.Add(reply).Entity;
    }

    private static void Plate(Area plate, sc_dialog window)
    {
        var frame = plate.Left(plate.Height, 14);
        Follow(frame.Image(), () => $"initials/{SpeakersClan(window)}");
        window.image_avatar = frame.Inset(5).Image();
        Follow(frame.Inset(20).Image(color: Palette.PaleGold), () => window.image_avatar.Sprite is null ? "stamps/chat" : "");

        window.text_level = plate.Top(28, 2).Strong(size: 18, color: Palette.PaleGold);
        var bar = new Drel.ui_bar { image_bar = plate.Bottom(16, 4).Bar(Palette.Leaf), colors = [Palette.Leaf, Palette.Blood] };
        bar.text = plate.Text(size: 16);
        window.respect_bar = plate.Entity.Add(bar);
    }

    private static int SpeakersClan(sc_dialog window) => window.global_respondent?.clan ?? window.respondent?.clan ?? 0;

    private static ui_info Results(Area place)
    {
        var list = place.Stack(4).Entity;
        return list.Add(new ui_info { parent = list, element_prefab = Resources.Need<Template>(Result), most_shown = 6 });
    }

    [Resource(Result)]
    private static Entity BuildResult()
    {
        var row = Ui.Element("Result", 280, 34);
        return row.Root.Add(new ui_info_element { text = row.Panel(Ground.Glass, 0).Inset(12, 0).Strong(size: 18) }).Entity;
    }

    /// <summary>Makes the page as long as its words, so that a short exchange leaves the scene in view.</summary>
    private sealed class PageFit(sc_dialog window, UiRect page, Rect room, UiRect rule, UiRect replies) : Component
    {
        private const float LeastSpeech = 84;
        private const float MostSpeech = 308;
        private const float RuleHeight = 12;
        private const float Margin = 8;

        private readonly Vector2 fullSize = page.SizeDelta;
        private readonly Vector2 fullPlace = page.AnchoredPosition;

        protected override void OnLateFrame()
        {
            float speech = Math.Clamp(MathF.Ceiling(window.text_answer.PreferredSize.Y) + Margin, LeastSpeech, MostSpeech);
            float top = speech + RuleHeight + 2 * Margin;
            float wanted = window.button_dialog.Count * (ReplyHeight + ReplyGap);
            float shown = MathF.Min(wanted, room.Height - top);
            float bar = shown < wanted ? UiScrollView.BarWidth + UiScrollView.BarGap : 0;
            window.text_answer.Rect.Place(new Rect(room.X + 16, room.Y + Margin, room.Width - 32, speech));
            rule.Place(new Rect(room.X, room.Y + Margin + speech, room.Width, RuleHeight));
            replies.Place(new Rect(room.X + 4, room.Y + top, room.Width - 8 - bar, shown));

            float spare = room.Height - top - shown;
            page.SizeDelta = fullSize - new Vector2(0, spare);
            page.AnchoredPosition = fullPlace + new Vector2(0, spare * (1 - page.Pivot.Y));
        }
    }
}

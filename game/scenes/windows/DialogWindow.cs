using Oathfield.Art.Skinning;
using Oathfield.Content;
using static Oathfield.Scenes.BattleWindows;

namespace Oathfield.Scenes;

/// <summary>The conversation window: the speaker at the left over a plate that tells of him, and a page of speech and replies.</summary>
internal static class DialogWindow
{
    private const string Reply = "windows/dialog-reply";
    private const string Result = "windows/dialog-result";
    private const float PageWidth = 600;
    private const float ReplyHeight = 40;
    private const float ReplyGap = 4;
    private const int RepliesInView = 8;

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
            info_list = Results(screen.Pinned(Align.TopLeft).At(24, 24, 400, 240)),
        };
        Plate(screen.Pinned(Align.BottomLeft).Against(Align.BottomLeft, 440, 112, margin: 24).Panel(Ground.Slate, 14), window);

        var page = SidePage(screen, Align.Right, PageWidth, out var title);
        window.text_name = title.Text(size: 22, align: Align.Center, color: Palette.PaleGold, font: Typeface.Title);
        window.text_name.RichText = false;
        window.button_close = page.At(page.Width - 8, -58, 48, 48).Seal(window.ButtonClose).Entity;

        // The scroll bar lies in the page's margin, so that the replies stand in its middle.
        var replies = page.Bottom(RepliesInView * (ReplyHeight + ReplyGap) - ReplyGap, 4);
        window.parent_buttons = replies.At(4, 0, replies.Width + 8, replies.Height).List(ReplyGap).Content.Entity;
        page.Bottom(12, 4).Rule();
        window.text_answer = page.Inset(12, 4).Paragraph(size: 21);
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

        var top = plate.Top(28, 2);
        top.Right(116).Count("money", Words.Live(() => $"{sc_info.instance.money}"), 17);
        window.text_level = top.Strong(size: 18, color: Palette.PaleGold);
        var bar = new Drel.ui_bar { image_bar = plate.Bottom(16, 4).Bar(Palette.Leaf), colors = [Palette.Leaf, Palette.Blood] };
        bar.text = plate.Text(size: 16);
        window.respect_bar = plate.Entity.Add(bar);
    }

    private static int SpeakersClan(sc_dialog window) => window.global_respondent?.clan ?? window.respondent?.clan ?? 0;

    private static ui_info Results(Area place)
    {
        var list = place.Stack(4).Entity;
        return list.Add(new ui_info { parent = list, element_prefab = Resources.Need<Template>(Result), max_timer = 5, most_shown = 6 });
    }

    [Resource(Result)]
    private static Entity BuildResult()
    {
        var row = Ui.Element("Result", 400, 34);
        return row.Root.Add(new ui_info_element { text = row.Panel(Ground.Glass, 0).Inset(12, 0).Strong(size: 18) }).Entity;
    }
}

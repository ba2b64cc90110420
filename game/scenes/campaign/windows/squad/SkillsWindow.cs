/*
 * Builds the skills window from `Info.skill_info`: a header on the character, a column for each
 * base skill with its skills beneath, and a panel for explanations. `Build` cuts the page and lets
 * `BaseSkill` and `Skill` fill the columns; both go through `Row`, which creates the `ui_skill`
 * and its plus button. The results are stored in arrays of `gwnui_skills` by their number in the
 * table, and clicks go back to that window with the same number.
 */
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.BattleWindows;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layout of the skills: a column under each base skill, and a panel below that explains the one last clicked.</summary>
internal static class SkillsWindow
{
    /// <summary>
    /// Heights with the gap beneath included: a head is 72 + 4 and a row 44 + 2, so the sheet's
    /// height can be reckoned from them.
    /// </summary>
    private const float HeadHeight = 76;
    private const float RowPitch = 46;

    private static ClassAllSkillInfo Table => Info.skill_info;

    [Resource(Skills)]
    private static Entity Build()
    {
        var screen = Ui.Screen("Skills").Shade();
        var window = new gwnui_skills
        {
            audio_source = Speaker(screen.Root),
            audio_source_level = Speaker(screen.Root.AddChild("Fanfare"), "horn-gather"),
            sound = [new() { audio = SoundOf("page") }, new() { audio = SoundOf("quill") }],
        };
        // On activation the first base skill is explained, so the panel does not wait for a click.
        window.activate_events = [new() { true_event = () => window.PressButtonBaseSkillInfo(0) }];
        var page = screen.Window("", 1200, 660, window.Back, out window.text_name).Inset(-8, -4);
        var arrows = page.Against(Align.Top, 520, 40).Move(0, -56);
        window.button_unit_prev = arrows.Left(40).IconButton("stamps/left", window.PressButtonPreviousiUnit, "skin/button").Rect;
        window.button_unit_next = arrows.Right(40).IconButton("stamps/right", window.PressButtonNextUnit, "skin/button").Rect;

        Header(page.Top(48), window);
        Explanation(page.Bottom(116).Panel(Ground.Well, 10), window);
        // Tall enough for the longest column: seven skills need 76 + 46 * 7 = 398.
        var sheet = page.Scrolling(HeadHeight + RowPitch * Table.base_skill.Max(each => each.skills.Length));
        window.content = sheet.Rect;
        var pools = page.Top(28).Panel(Ground.Slate, 2);
        window.skill_scores = pools.Rect;
        foreach (var (number, column) in sheet.Columns(Table.base_skill.Length, 10).Index())
        {
            window.base_skill[number] = BaseSkill(column.Top(HeadHeight - 4, 4), number, window);
            window.text_local_score2[number] = pools.Columns(Table.base_skill.Length)[number].Count("star");
            foreach (int skill in Table.base_skill[number].skills)
            {
                // Filed by the skill's number in the table, not by its row, so the columns may
                // list the skills in any order.
                window.skill[skill] = Skill(column.Top(RowPitch - 2, 2), skill, window);
            }
        }

        return screen.Root.Add(window).Entity;
    }

    private static void Header(Area line, gwnui_skills window)
    {
        var portrait = line.Left(48, 12).Slot();
        ClassGlobalUnit? shown = null;
        Keep(portrait.Entity, () =>
        {
            // The bust is fetched only when the character changes, and `shown` remembers whose it
            // is. With no unit the last portrait stays.
            if (window.unit is { } character && character != shown)
            {
                portrait.Texture = Busts.Of(shown = character);
            }
        });
        window.text_level = line.Left(120).Strong(size: 20);
        window.bar_experience =
            Measure(line.Left(240, 24), Title(texts => texts[CampaignText.Experience]), Palette.Gold, out window.text_experience);
        var armour = line.Left(200, 32).Group("Defence");
        var bar = Measure(armour, Title(texts => texts[LevelText.Defence]), Palette.Lapis, out var value);
        window.defence_skill = armour.Entity.Add(new ui_skill { text_score = value, bar_score = bar });
        window.button_undo = line.Right(180).Inset(0, 4).Button(Title(texts => texts[CaptionText.Undo]), window.PressButtonUndo,
            "cross").Rect;
        if (App.Developer)
        {
            line.Right(40).Inset(0, 4).IconButton("save", window.PressButtonSetSkills);
        }

        window.text_score = line.Middle(line.Width, 30).Count("fame", size: 20);
    }

    private static UiRect Measure(Area place, Words caption, Color color, out UiText value)
    {
        // Of the 20 cut off, the bar takes the upper 14 and leaves 6 clear below. Caption and
        // value then share the rest, one from the left and the other from the right.
        var bar = place.Bottom(20, 0).Top(14).Bar(color);
        place.Text(caption);
        value = place.Strong(size: 16, align: Align.Right);
        return bar.Rect;
    }

    private static ui_skill BaseSkill(Area place, int number, gwnui_skills window)
    {
        var room = place.Clickable("skin/plank", () => window.PressButtonBaseSkillInfo(number), out _).Inset(8);
        var row = Row(room, () => window.PressButtonBaseSkillPlus(number), room.Against(Align.BottomRight, 28, 28));
        room.Left(40).Middle(40, 40).Image().Texture = Table.base_skill[number].image.LoadAsync();
        var line = room.Top(26, 2);
        row.text_score = line.Right(28, 2).Strong(size: 20, align: Align.Center);
        row.text_name = line.Text(size: 19, color: Palette.PaleGold, font: Typeface.Title);
        // Cuts away the strip where the plus button already stands in the corner, since `Against`
        // reserved no room for it; without this the count and the bar would run under the button.
        room.Right(28, 0);
        window.text_local_score[number] = room.Right(54, 6).Count("star", size: 15);
        row.bar_score = room.Middle(room.Width, 10).Bar(Table.base_skill_color).Rect;
        return row;
    }

    private static ui_skill Skill(Area place, int number, gwnui_skills window)
    {
        var room = place.Clickable("skin/row", () => window.PressButtonSkillInfo(number), out _).Inset(4, 3);
        var row = Row(room, () => window.PressButtonSkillPlus(number), room.Right(26, 3).Middle(26, 26));
        row.but_plus.Entity.Add(new AutoRepeat(row.but_plus));
        room.Left(28, 4).Middle(28, 28).Image().Texture = Table.skill[number].image.LoadAsync();
        // The plate of 44 less 3 above and below leaves 38, and the lines of 21, 9 and 7 add up to
        // 37, so there is no room for another.
        var line = room.Top(21, 0);
        row.text_score = line.Right(26, 0).Strong(size: 16, align: Align.Right);
        row.text_name = line.Text(size: 15);
        row.text_bar_experience = room.Right(30, 2).Note(align: Align.Right);
        row.bar_score = room.Top(9, 0).Bar(Table.skill_color).Rect;
        row.bar_experience = room.Top(7).Bar(Palette.Gold).Rect;
        return row;
    }

    private static ui_skill Row(Area room, Action raise, Area plus)
    {
        var row = room.Entity.Add(new ui_skill { event_button_plus = raise });
        // The button calls `ui_skill`, which holds `raise` as its event, so a press passes through
        // the component and not straight to the window.
        row.but_plus = plus.IconButton("stamps/plus", row.PressButtonPlus, "skin/button");
        row.but_plus.Selected = true;
        return row;
    }

    private static void Explanation(Area well, gwnui_skills window)
    {
        var panel = well.Group("Explanation");
        // Cut before the halves are split, so no text runs under the cross.
        panel.Right(24).Top(24).IconButton("stamps/cross", () => window.PressButtonCloseSkillInfo(0), "skin/button");
        var halves = panel.Columns(2, 24);
        // The order of the initialisers matters: in each half the first text cuts its strip from
        // the top and the paragraph after it fills the remainder.
        window.skill_info = panel.Entity.Add(new ui_skill_info
        {
            text_name = halves[0].Top(24, 2).Strong(size: 19, color: Palette.Vermilion),
            text_info = halves[0].Paragraph(size: 16),
            text_type = halves[1].Top(56, 0).Paragraph(size: 15),
            text_experience = halves[1].Paragraph(size: 15),
        });
    }
}

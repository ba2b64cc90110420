/*
 * Draws two scrolling lists in immediate mode, where each pass works out its layout again from the
 * data. Both add up the height of their content first, open the view with it, then walk down block
 * by block with a running top, passing over what lies outside the visible area. The loss list is
 * filled by its owner, through Empty and then Add, and only shows its tallies. The clan list also
 * takes taps: a pair of numbers, clan and holding, records the choice and decides which rows are
 * highlighted in later passes.
 */
using Oathfield.Art.Skinning;

/// <summary>One side's losses: a block for each kind of loss, with its total and a line for each type of soldier.</summary>
public class gui_list_loss : ScrollWidget
{
    private const string TitleWithoutLanguage = "Убитые";
    private const string LineWithoutCampaign = "Элитный Мечник Рус (12)";
    private const float LineShare = 0.9f;
    /// <summary>
    /// These index both the tallies and the colours given to Caption, so their order must match in
    /// each.
    /// </summary>
    private const int Killed = 0;
    private const int Wounded = 1;

    public Vector2 slot_size = new(0.1f);
    /// <summary>
    /// Added to the cell after slot_size has been multiplied by the screen's size, so it is in
    /// pixels while slot_size is a fraction.
    /// </summary>
    public Vector2 pixel_slot_size;
    public bool draw_texture = true;
    /// <summary>For each group, the row of the general campaign texts that names it, and its colour.</summary>
    public int[] lang_index = [];
    public Color[] color_label = [];
    public ClassTextParams params_label = WidgetLook.Params(WidgetLook.Strong());
    public ClassTextParams params_units = WidgetLook.Params(WidgetLook.Text(Align.Left));
    public windows? script_windows;
    public global_windows? script_global_windows;
    public sc_language? language;
    public sc_info? script_info;
    /// <summary>One tally for each group: the killed, then the wounded.</summary>
    public List<ClassGlobalTypeUnitSimpleArray> units = [];
    /// <summary>
    /// Scratch total of the group being drawn; DrawGroup restarts it, so after a drawing pass it
    /// holds the last group's total, not the sum. Use Fallen for that.
    /// </summary>
    public int unit_count;

    /// <summary>The killed and the wounded together.</summary>
    public int Fallen => units[Killed].GetCount() + units[Wounded].GetCount();

    /// <summary>
    /// Leaves no tallies at all, so Empty must run before Add, Fallen or Caption, which index both
    /// groups.
    /// </summary>
    public void Reset()
    {
        units = [];
        scrollPosition = Vector2.Zero;
    }

    /// <summary>Starts anew with nobody killed or wounded.</summary>
    public void Empty() => units = [new(), new()];

    /// <summary>Each entry stands for one soldier.</summary>
    public void Add(List<ClassGlobalTypeUnit> killed, List<ClassGlobalTypeUnit> wounded)
    {
        killed.ForEach(entry => units[Killed].Add(entry.clan, entry.type));
        wounded.ForEach(entry => units[Wounded].Add(entry.clan, entry.type));
    }

    /// <summary>A side's name with its killed and wounded, each in a colour; and the same plain, for a shadow.</summary>
    public (string Text, string Shadow) Caption(string side, Color[] colors)
    {
        var (killed, wounded) = (units[Killed].GetCount().ToString(), units[Wounded].GetCount().ToString());
        return ($"{side} ({Functions.GetColorText(killed, colors[Killed])}/{Functions.GetColorText(wounded, colors[Wounded])})",
            $"{side} ({killed}/{wounded})");
    }

    protected override void OnStart()
    {
        if (script_windows.Alive())
        {
            (language, script_info) = (script_windows.language, script_windows.script_info);
        }

        // Runs second, so when both owners are alive the global one's language and campaign win.
        if (script_global_windows.Alive())
        {
            (language, script_info) = (script_global_windows.language, script_global_windows.script_info);
        }
    }

    protected override void Draw()
    {
        Frame();
        if (draw_texture)
        {
            DrawBackground(Background, orBox: true);
        }

        Functions.SetTextParams(params_label, LocalBox.Size + pixel_size, 0);
        Functions.SetTextParams(params_units, LocalBox.Size + pixel_size, 0);
        var cell = slot_size * Screen.Size + pixel_slot_size;
        float height = 0;
        foreach (var group in units)
        {
            height += GroupHeight(group, cell);
        }

        BeginView(new Vector2(1, height));
        float top = 0;
        // Nothing in here takes input, so passes that don't draw skip the groups.
        for (int group = 0; Gui.IsDrawing && group < units.Count; group++)
        {
            DrawGroup(group, top, cell);
            top += GroupHeight(units[group], cell);
        }

        Gui.EndScrollView();
    }

    private static float Indent(Vector2 cell) => cell.X / 20;

    /// <summary>
    /// One line for the title, one for each entry, and the indent again as a margin at the bottom.
    /// With a cell of 200 by 40 and 3 entries: 10 + 40 * 4 = 170.
    /// </summary>
    private static float GroupHeight(ClassGlobalTypeUnitSimpleArray group, Vector2 cell) => Indent(cell) + cell.Y * (group.units.Count + 1);

    private void DrawGroup(int group, float top, Vector2 cell)
    {
        var (entries, color) = (units[group].units, group < color_label.Length ? color_label[group] : Palette.Cream);
        Gui.Box(new Rect(0, top, cell.X, GroupHeight(units[group], cell)));
        unit_count = 0;
        for (int i = 0; i < entries.Count; i++)
        {
            // Counted before the visibility test, so that the title's total includes lines
            // scrolled out of view.
            unit_count += entries[i].count;
            var line = new Rect(new Vector2(Indent(cell), top + cell.Y * (i + 1)), cell * LineShare);
            if (!line.Overlaps(Gui.Visible))
            {
                continue;
            }

            Gui.Box(line);
            Functions.DrawText(script_info.Alive() ? script_info.GetUnitName(entries[i]) : LineWithoutCampaign, line, params_units, color);
        }

        // Comes after the loop because unit_count is complete only then.
        string title = language.Alive()
            ? language.GetText(language.gwn_other, group < lang_index.Length ? lang_index[group] : -1) : TitleWithoutLanguage;
        Functions.DrawText(Phrases.Of($"{title} ({unit_count})"), new Rect(0, top, cell.X, cell.Y), params_label, color);
    }
}

/// <summary>Clans, each followed by its holdings and their garrisons; tapping a holding chooses it.</summary>
public class gui_clan_towns : ScrollWidget
{
    public List<ClassClan> clan = [];
    public sc_global_game script_game;
    /// <summary>The header.</summary>
    public string text = "";
    public Vector2 slot_size = new(0.1f);
    public Color select_color = Color.White;
    /// <summary>The chosen holding's place among those of the chosen clan.</summary>
    public int select_num2;

    public gui_clan_towns() => gui_style_text = WidgetLook.Text();

    public void Reset()
    {
        (clan, select_num2) = ([], 0);
        Rewind();
    }

    protected override void Draw()
    {
        Frame();
        DrawBackground(Background, orBox: false);
        var line = new Rect(Vector2.Zero, slot_size * Screen.Size);
        // Starts at 1 for the header. A clan takes its name, its holdings and one spare line, so
        // clans with 3 and 0 holdings give 1 + 5 + 2 = 8. DrawClan's block height uses the same
        // count, and the two must change together.
        int lines = 1;
        foreach (var each in clan)
        {
            lines += each.building.Count + 2;
        }

        BeginView(new Vector2(1, lines * line.Height));
        Gui.Box(line);
        if (gui_style_text is not null)
        {
            PullBack(clan.Count);
            float top = line.Height;
            for (int i = 0; i < clan.Count; i++)
            {
                top += DrawClan(i, line with { Y = top });
            }

            DrawShadowed(line, text, RowStyle(Color.White));
        }

        Gui.EndScrollView();
    }

    /// <summary>Gives the height of the clan's block.</summary>
    private float DrawClan(int number, Rect line)
    {
        var holdings = clan[number].building;
        var block = line with { Height = line.Height * (holdings.Count + 2) };
        // A hidden block still reports its full height, or the clans below it would move up.
        if (!block.Overlaps(Gui.Visible))
        {
            return block.Height;
        }

        DrawBox(block, number == select_num ? Color.White : Color.Gray);
        for (int i = 0; i < holdings.Count; i++)
        {
            DrawHolding(number, i, line with { Y = line.Y + line.Height * (i + 1) });
        }

        // Only the text waits for a drawing pass; the holdings above run in every pass because
        // their buttons need the input ones.
        if (Gui.IsDrawing)
        {
            DrawShadowed(line, Phrases.Of($"{clan[number].name_text} ({holdings.Count})"), RowStyle(clan[number].color));
        }

        return block.Height;
    }

    private void DrawHolding(int number, int holding, Rect line)
    {
        // Holdings are numbered from 0 within each clan, so the holding's number alone would mark
        // one in several clans.
        bool chosen = number == select_num && holding == select_num2;
        var button = new Rect(line.Width / 10, line.Y, line.Width * 0.8f, line.Height * 0.9f);
        // The highlight uses the choice from before this press, so a newly tapped holding is shown
        // as chosen from the next pass.
        if (Press(button, chosen ? select_color : Color.White, chosen))
        {
            PlaySound();
            (select_num, select_num2) = (number, holding);
        }

        if (!Gui.IsDrawing)
        {
            return;
        }

        // A clan's building list holds keys into script_game.unit, not the holdings themselves;
        // the name and the count come from the record found there.
        var record = script_game.unit[clan[number].building[holding]].global_unit;
        DrawShadowed(button, Phrases.Of($"{record.name_text} ({record.unit_count})"), RowStyle(clan[number].color));
        if (chosen)
        {
            Gui.DrawTexture(button, SelectionPicture);
        }
    }
}

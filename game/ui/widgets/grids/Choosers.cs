using Oathfield.Engine.Widgets;

/// <summary>A grid of pictures from which a battle's map or mode is chosen, with names, votes and small marks.</summary>
public abstract class PictureChooser : ScrollWidget
{
    private static readonly Color Dimmed = new(0.3f, 0.3f, 0.3f, 1);
    private static readonly Color Band = new(0.1f, 0.06f, 0.04f, 0.8f);
    private static readonly Color ChosenBand = Color.Hex(0xA5301F);
    private static readonly Color Notice = Color.Hex(0xFF7A66);

    public sc_language? language;
    /// <summary>The columns, and the rows as last worked out.</summary>
    public Vector2 scale;
    /// <summary>The cell of the contents and that of the button, in widths of the screen.</summary>
    public Vector2 slot_size = new(0.24f);
    public Vector2 fon_size = new(0.24f);
    public float pixel_slot_size;
    /// <summary>Cells and offsets count in heights of the screen instead.</summary>
    public bool height_scale;
    /// <summary>The picture's margin.</summary>
    public float slot_step;
    /// <summary>The offsets of name, votes and number, in tenths of what cells count in.</summary>
    public Vector2 text_pos1;
    public Vector2 text_pos2;
    public Vector2 numb_pos;
    public Vector2 text_max_size;
    /// <summary>Pixels of a band across the picture's foot, for the name to stand on; it is red in the chosen cell.</summary>
    public float name_band;
    /// <summary>The pitch of stacked marks, in marks.</summary>
    public float icon_step = 1;
    /// <summary>The thumb's length in scale values; 0 lets it follow the content.</summary>
    public float scroll_height;
    public bool box;
    /// <summary>Cells look like the skin's box instead of its button.</summary>
    public bool box_element = true;
    public bool draw_number;
    /// <summary>A ribbon and a corner badge for what is new.</summary>
    public Texture? texture_new = WidgetLook.Picture("icons/star");
    public Texture? texture_new2;
    public Texture? texture_horses = WidgetLook.Picture("icons/horse");
    public Texture? texture_catapults = WidgetLook.Picture("icons/catapult");
    public Texture? texture_team = WidgetLook.Picture("icons/shield");
    public Texture? texture_voted;
    public AudioClip? sound;
    /// <summary>The colours of the name and of the votes.</summary>
    public Color color = Color.White;
    public Color color1 = Color.White;
    /// <summary>The chosen cell is marked.</summary>
    public bool select = true;
    public bool can_select = true;

    // For a scene's author; no rule reads this.
    /// <summary>A cell was tapped.</summary>
    public bool selected;

    protected PictureChooser()
    {
        scroll_size = new Vector2(0.015f, 0.03f);
        res_skin_0 = WidgetLook.GridSkin;
        gui_style_text = WidgetLook.OverPicture();
        gui_style_text.Padding = new Vector2(8, 0);
    }

    protected abstract int Count { get; }

    protected float Unit => height_scale ? Screen.Height : Screen.Width;

    public void Select(int entry)
    {
        if (!can_select)
        {
            return;
        }

        PlaySound(sound, Entity.Position);
        (select_num, selected, select) = (entry, true, true);
    }

    protected abstract Entry EntryAt(int number);

    protected abstract string NameAt(int number, sc_language texts);

    protected override void Draw()
    {
        int columns = Columns(scale);
        scale.Y = Math.Max(1, (Count + columns - 1) / columns);
        Frame(lowerBarInside: true);
        DrawBackground(Widened(back_round_size * Third), box);
        Gui.Skin.VerticalThumb.FixedHeight = scroll_height * Third;
        PullBack(Count);

        var extra = new Vector2(pixel_slot_size / columns);
        var (content, button) = (slot_size * Unit + extra, fon_size * Unit + extra);
        BeginView(content * new Vector2(columns, scale.Y));
        foreach (var (number, cell) in Cells(button, columns, scale.Y))
        {
            bool tapped = Press(cell, Color.White, style: box_element ? Gui.Skin.Box : null);
            if (number < Count && Gui.IsDrawing)
            {
                DrawEntry(number, cell, new Rect(content * new Vector2(number % columns, number / columns), content));
            }

            if (number < Count && tapped)
            {
                Select(number);
            }
        }

        Gui.EndScrollView();
    }

    private void DrawEntry(int number, Rect button, Rect content)
    {
        var entry = EntryAt(number);
        var picture = (content with { Y = button.Y }).Shrunk(slot_step * FineUnit);
        Gui.Color = entry.InDevelopment ? Dimmed : Color.White;
        Gui.DrawTexture(picture, entry.Image.LoadAsync());
        if (name_band > 0)
        {
            Gui.Color = select && number == select_num ? ChosenBand : Band;
            Gui.DrawTexture(picture with { Y = picture.YMax - name_band, Height = name_band }, Sprite.White);
        }

        Gui.Color = Color.White;
        DrawHover(button);
        DrawTexts(number, entry, content);
        DrawMarks(entry, picture with { Height = picture.Height - name_band }, content.Width);
        if (entry.Voted)
        {
            Gui.DrawTexture(button, texture_voted);
        }

        if (select && number == select_num)
        {
            Gui.DrawTexture(button, SelectionPicture);
        }
    }

    private void DrawTexts(int number, in Entry entry, Rect cell)
    {
        if (RowStyle() is not { } style)
        {
            return;
        }

        if (style.WordWrap)
        {
            (style.FixedWidth, style.FixedHeight) = (cell.Width * text_max_size.X, cell.Height * text_max_size.Y);
        }

        float tenth = Unit / 10;
        if (language.Alive())
        {
            DrawShadowed(cell.Shifted(text_pos1 * tenth), NameAt(number, language), style, color);
        }

        if (entry.Votes > 0)
        {
            DrawShadowed(cell.Shifted(text_pos2 * tenth), Decimal(entry.Votes), style, color1);
        }

        if (draw_number)
        {
            DrawShadowed(cell.Shifted(numb_pos * tenth), Decimal(number), style);
        }

        style.FontSize = (int)(style.FontSize / 1.2f);
        if (entry.InDevelopment && language.Alive())
        {
            DrawShadowed(cell.Shifted(entry.NoticeOffset), language[MenuText.InDevelopment], style, Notice);
        }
    }

    private void DrawMarks(in Entry entry, Rect picture, float cellWidth)
    {
        float side = cellWidth / 5;
        var place = new Rect(picture.XMax - side, picture.YMax - side, side, side);
        ReadOnlySpan<Texture?> marks = [entry.Quality, entry.Horses ? texture_horses : null, entry.Engines ? texture_catapults : null];
        foreach (var mark in marks)
        {
            Gui.DrawTexture(place, mark);
            place.Y -= mark is null ? 0 : side * icon_step;
        }

        if (entry.IsNew)
        {
            Gui.DrawTexture(new Rect(place.X, place.Y + side / 2, side, side / 2), texture_new);
            Gui.DrawTexture(new Rect(picture.XMax - cellWidth / 4, picture.Y, cellWidth / 4, cellWidth / 4), texture_new2);
        }

        float team = cellWidth / 7;
        for (int i = 0; i < entry.Teams; i++)
        {
            Gui.DrawTexture(new Rect(picture.X + team * i, picture.YMax - team, team, team), texture_team);
        }
    }

    /// <summary>What a cell shows of a map or of a mode.</summary>
    protected readonly record struct Entry(
        ResourcesTexture Image, bool IsNew, bool Horses, bool Engines, bool Voted, bool InDevelopment, int Teams, int Votes)
    {
        public Texture? Quality { get; init; }

        /// <summary>In pixels.</summary>
        public Vector2 NoticeOffset { get; init; }
    }
}

/// <summary>The maps to choose from.</summary>
public class gui_maps : PictureChooser
{
    public List<ClassGameMap> map = [];
    public Texture? texture_HD = WidgetLook.Picture("icons/camera");

    protected override int Count => map.Count;

    public void Reset()
    {
        map.Clear();
        Rewind();
    }

    public void DelleteHideMaps() => map.RemoveAll(each => each.hide);

    protected override Entry EntryAt(int number)
    {
        var it = map[number];
        return new(it.res_image, it.NEW, it.horses, it.catapults, it.voted, it.in_develop, it.teams, it.vote_count)
        {
            Quality = it.HD ? texture_HD : null,
            NoticeOffset = new Vector2(0, -name_band / 2),
        };
    }

    protected override string NameAt(int number, sc_language texts) =>
        texts.map.language.Count > 0 && map[number].name_index >= 0 ? texts.GetText(texts.map, map[number].name_index) : map[number].name;
}

/// <summary>The game modes to choose from.</summary>
public class gui_mods : PictureChooser
{
    public List<ClassGameMod> element = [];

    protected override int Count => element.Count;

    public void Reset()
    {
        element.Clear();
        Rewind();
    }

    public void DelleteHideelements() => element.RemoveAll(each => each.hide);

    protected override Entry EntryAt(int number)
    {
        var it = element[number];
        return new(it.res_image, it.NEW, it.horses, it.catapults, it.voted, it.in_develop, it.teams, it.vote_count)
        {
            NoticeOffset = text_pos2 * Unit / 10,
        };
    }

    protected override string NameAt(int number, sc_language texts) =>
        texts.game_mod.language.Count > 0 ? texts.GetText(texts.game_mod, (int)element[number].mod) : element[number].mod.ToString();
}

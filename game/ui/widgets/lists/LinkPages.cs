using Oathfield.Engine.Widgets;

/// <summary>A scrolling page of lines and of pictures that open web addresses. Its length is known from the pass before.</summary>
public abstract class LinkPage : ScrollWidget
{
    /// <summary>The page's own texts.</summary>
    public ClassLanguage text = new();
    /// <summary>Pictures in a row.</summary>
    public int scale = 3;
    /// <summary>Its height is that of a line's box.</summary>
    public Vector2 slot_size = new(0.1f);
    public sc_language? language;

    public Vector2 temp_slot_size;
    public Vector2 temp_size;
    /// <summary>The side of a picture's cell.</summary>
    public float temp_slot_scale;
    /// <summary>How far down the page has been drawn; after a pass, its length.</summary>
    public float temp_pos;

    // For a scene's author; no rule reads this.
    public Vector2 temp_position;

    protected LinkPage() => gui_style_text = WidgetLook.Text(wrap: true);

    protected float LineHeight => temp_size.Y * 0.15f;

    protected int PerRow => Math.Max(1, scale);

    protected abstract void DrawPage();

    protected override void Draw()
    {
        Frame();
        DrawBackground(Background, orBox: false);
        (temp_position, temp_size, temp_slot_size) = (LocalBox.Position, LocalBox.Size, slot_size * Screen.Size);
        temp_slot_scale = temp_size.X / PerRow;
        BeginView(new Vector2(1, temp_pos));
        temp_pos = 0;
        DrawPage();
        Gui.EndScrollView();
    }

    /// <summary>The line that ends where the page has got to: its own text, or a row of the page's table.</summary>
    protected void DrawLine(string own, int row)
    {
        string line = row < 0 ? own : text.Get(language.Alive() ? language.language : sc_language.Current, row);
        DrawShadowed(new Rect(0, temp_pos - LineHeight, temp_size.X, temp_slot_size.Y), line, RowStyle());
    }

    protected int RowsFor(int pictures) => (pictures + PerRow - 1) / PerRow;

    protected Rect Cell(int number) =>
        new(temp_slot_scale * (number % PerRow), temp_pos + temp_slot_scale * (number / PerRow), temp_slot_scale, temp_slot_scale);
}

/// <summary>A line of news.</summary>
public class ClassWNEText
{
    public string text = "";
    /// <summary>The row of the page's table that is shown in place of the text; below 0, none.</summary>
    public int type = -1;
    /// <summary>How many lines it stands below the one before.</summary>
    public int offset = 1;
}

/// <summary>What is new in one version.</summary>
public class ClassWhatsNewElement
{
    public float version;
    public Texture?[] armor = [];
    /// <summary>The address of each picture; may be shorter or hold empty ones.</summary>
    public string[] link = [];
    public ClassWNEText[] text = [];
}

/// <summary>The news of the game's versions, the newest on top.</summary>
public class gui_list_watsnew : LinkPage
{
    /// <summary>Oldest first.</summary>
    public ClassWhatsNewElement[] element = [];
    public bool shadow_image;

    protected override void DrawPage()
    {
        for (int i = element.Length - 1; i >= 0; i--)
        {
            temp_pos += LineHeight / 2;
            foreach (var line in element[i].text)
            {
                temp_pos += LineHeight * line.offset;
                DrawLine(line.text, line.type);
            }

            int rows = RowsFor(element[i].armor.Length);
            for (int cell = 0; cell < rows * PerRow; cell++)
            {
                DrawCell(element[i], cell);
            }

            temp_pos += rows * temp_slot_scale;
        }
    }

    private void DrawCell(ClassWhatsNewElement news, int number)
    {
        Gui.Box(Cell(number));
        if (number >= news.armor.Length || news.armor[number] is not { } picture)
        {
            return;
        }

        var area = Cell(number).Shrunk(temp_size.Y * 0.025f);
        if (PressUnseen(area) && number < news.link.Length)
        {
            App.OpenLink(news.link[number]);
        }

        if (shadow_image)
        {
            DrawPicture(area.Shifted(-ShadowOffset, ShadowOffset), picture, Color.Black);
        }

        Gui.DrawTexture(area, picture);
    }
}

/// <summary>A line of a tutorial, with a picture that opens an address if wanted.</summary>
public class ClassTEText
{
    public string text = "";
    /// <summary>The row of the page's table that is shown in place of the text; below 0, none.</summary>
    public int type = -1;
    public string link_text = "";
    public Texture? link_texture;
}

/// <summary>A cell of a tutorial that opens an address.</summary>
public class ClassTotLink
{
    public Texture? image;
    public Texture? video_logo;
    public string link = "";
    public string name = "";
    /// <summary>The language of what is linked.</summary>
    public string lang = "";
}

/// <summary>One entry of the tutorial page.</summary>
public class ClassTotElement
{
    public string name = "";
    public float version;
    public ClassTotLink[] chanel_link = [];
    public ClassTEText[] text = [];
}

/// <summary>A page of tutorials: lines of text, then a grid of links.</summary>
public class gui_toturial_list : LinkPage
{
    public ClassTotElement[] element = [];
    /// <summary>Size and shadow of the cells' labels.</summary>
    public float font_size_element = 1;
    public float shadow_size_element = 0.3f;
    /// <summary>A cell's picture against the cell, and the gap between cells against the page's height.</summary>
    public float element_scale = 1;
    public float element_border = 0.05f;
    public float link_scale = 1;
    public float video_logo_scale = 1;
    public float video_logo_offset;
    /// <summary>The styles of a cell's language and of its name.</summary>
    public GuiStyle? gui_style_text_element = WidgetLook.OverPicture(Align.TopRight);
    public GuiStyle? gui_style_text_element2 = WidgetLook.OverPicture(Align.Bottom);

    protected override void DrawPage()
    {
        foreach (var entry in element)
        {
            temp_pos += LineHeight / 2;
            foreach (var line in entry.text)
            {
                temp_pos += LineHeight;
                DrawLinePicture(line);
                DrawLine(line.text, line.type);
            }

            for (int i = 0; i < entry.chanel_link.Length; i++)
            {
                DrawLink(entry.chanel_link[i], Cell(i));
            }

            temp_pos += RowsFor(entry.chanel_link.Length) * temp_slot_scale;
        }
    }

    private void DrawLinePicture(ClassTEText line)
    {
        if (line.link_texture is null)
        {
            return;
        }

        float width = temp_slot_scale * link_scale;
        var area = new Rect((temp_size.X - width) / 2, temp_pos - LineHeight, width, width / 6);
        if (PressUnseen(area))
        {
            App.OpenLink(line.link_text);
        }

        Gui.DrawTexture(area, line.link_texture);
    }

    private void DrawLink(ClassTotLink link, Rect place)
    {
        var (side, gap) = (place.Width, temp_size.Y * element_border);
        var cell = place.Shrunk(gap / 2);
        if (link.image is not null && Press(cell))
        {
            App.OpenLink(link.link);
        }

        Gui.DrawTexture(cell.Shrunk(side * (1 - element_scale) / 2), link.image);
        Gui.DrawTexture(
            new Rect(cell.Position + new Vector2(side * video_logo_offset), new Vector2(side * video_logo_scale - gap)), link.video_logo);
        DrawLabel(cell, link.lang, gui_style_text_element);
        DrawLabel(cell, link.name, gui_style_text_element2);
    }

    private void DrawLabel(Rect cell, string label, GuiStyle? own)
    {
        var style = Sized(own, (font_size_element + 1) * TextUnit);
        if (shadow)
        {
            DrawText(cell.Shifted(new Vector2(shadow_size_element * FineUnit)), label, style, Color.Black);
        }

        DrawText(cell, label, style, Color.White);
    }
}

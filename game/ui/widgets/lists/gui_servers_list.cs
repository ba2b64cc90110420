/*
 * Draws a scrolling table of network rooms and turns taps into a selection, a join, a password
 * prompt or a store link. Draw works out the pixel sizes, then passes each room to DrawRoom, which
 * lays down the box and the tap area, lets DrawColumns write the texts and ends with DrawAction.
 * Properties are read through Number, whose -1 makes the name lookups answer with the unknown
 * text. The helpers use the language, info and menu objects untested, because Draw has tested them
 * beforehand.
 */
using Oathfield.Engine.Widgets;

/// <summary>
/// The rooms of the lobby, one to a row. Names and properties come from strangers: none is trusted to be there or in range.
/// </summary>
public class gui_servers_list : ScrollWidget
{
    private const string Unknown = "unknown";

    /// <summary>Rooms that list no more properties than this were made by an old version.</summary>
    private const int OldPropertyCount = 10;

    public sc_language? script_language;
    public sc_info_simple? script_info_simple;
    public sc_main_menu? script_menu;
    /// <summary>
    /// Unlike the three above, this one is not needed to show rooms; it is tested only when a
    /// locked room is tapped.
    /// </summary>
    public sc_menu_online? script_menu_online;
    /// <summary>Where the update button leads.</summary>
    public string store_link = "";
    /// <summary>The mark of a room that calls itself official.</summary>
    public Texture? icon_admin = WidgetLook.Picture("icons/crown");
    public ResourcesTexture icon_lock = "icons/lock";
    /// <summary>Every room counts as official.</summary>
    public bool draw_logo;
    /// <summary>The mark's side in tenths of the scale value, and the action's width in tenths of the screen.</summary>
    public float icon_size = 0.3f;
    public float button_size = 0.3f;
    /// <summary>Where each column begins, as a fraction of the screen's width.</summary>
    public float pos_admin, pos_index, pos_name, pos_map, pos_mod, pos_game_mod, pos_players, pos_bots, pos_button;
    public Vector2 slot_size = new(0.1f);
    /// <summary>The inset of a row's box, in tenths of the scale value.</summary>
    public Vector2 slot_step;
    /// <summary>Added to every column's text.</summary>
    public string text_plus = "";
    public GuiSkin? gui_skin;
    public Color color_shadow, color_index, color_name, color_map, color_mod, color_game_mod, color_players, color_bots;
    public Color color_button = Color.White;

    /// <summary>A row was tapped, and which.</summary>
    public bool selected;
    public int select_index;
    /// <summary>The room for which the password was last asked.</summary>
    public RoomInfo? password_room;
    public Vector2 current_slot_size;

    public ref Vector2 scroll_position => ref scrollPosition;

    public Vector2 position => rect.Position;

    public Vector2 size => rect.Size;

    public float scale => Third;

    public Vector2 current_slot_step => slot_step * scale / 10;

    public Vector2 current_scroll_size => temp_scroll_size;

    public float current_icon_size => icon_size * scale / 10;

    public float current_button_size => pixel_size.X + button_size * Screen.Width / 10;

    /// <summary>Rooms to show in place of the lobby's.</summary>
    public IReadOnlyList<RoomInfo>? Rooms { get; set; }

    protected override void Draw()
    {
        temp_scroll_size = scroll_size * Screen.Size;
        rect = new Rect(LocalBox.Position + pixel_position, LocalBox.Size + pixel_size);
        current_slot_size = slot_size * Screen.Size;
        UseSkin(gui_skin, res_skin_0);
        Gui.Skin.SizeBars(temp_scroll_size);
        DrawBackground(rect, orBox: false);

        var rooms = Rooms ?? Network.Rooms;
        BeginView(new Vector2(rect.Width - 2 * temp_scroll_size.X, current_slot_size.Y * rooms.Count));
        if (rooms.Count > 0 && script_info_simple.Alive() && script_language.Alive() && script_menu.Alive())
        {
            foreach (var (i, row) in Cells(current_slot_size, 1, rooms.Count))
            {
                // Joining may empty the lobby.
                if (i < rooms.Count)
                {
                    DrawRoom(rooms[i], i, row);
                }
            }
        }
        else if (script_language.Alive())
        {
            DrawColumn(new Rect(Vector2.Zero, current_slot_size), pos_name, pos_button, Word(MenuText.NoServers), color_name);
        }

        Gui.EndScrollView();
    }

    /// <summary>
    /// Gives -1 both for an absent property and for one that is not an int, so callers need a
    /// single test for unusable values.
    /// </summary>
    private static int Number(RoomInfo room, string key) => room.Properties.GetValueOrDefault(key) is int number ? number : -1;

    private string Word(MenuText row) => script_language![row];

    private string Plus(string text) => Phrases.Of($"{text}{text_plus}");

    /// <summary>
    /// The range test catches Number's -1 as well as rows past the table's end; the unknown text is
    /// returned without text_plus.
    /// </summary>
    private string RowOrUnknown(ClassLanguage table, int row) =>
        row >= 0 && row < table.Rows ? Plus(script_language!.GetText(table, row)) : Unknown;

    /// <summary>
    /// A negative name_index means the set carries its own name; otherwise the name is a row of the
    /// language's table. Both number and name_index must then lie below table.Rows: with 5 rows,
    /// set 2 with name_index 7 gives the unknown text.
    /// </summary>
    private string ContentSet(int number)
    {
        if (number < 0 || script_info_simple!.mod.ElementAtOrDefault(number) is not { } set)
        {
            return Unknown;
        }

        var table = script_language!.mod;
        return set.name_index < 0 ? set.name : number < table.Rows && set.name_index < table.Rows
            ? script_language.GetText(table, set.name_index)
            : Unknown;
    }

    private void DrawRoom(RoomInfo room, int number, Rect row)
    {
        // A room without an "a" property reads as -1 and so is not official unless draw_logo is
        // set.
        bool official = draw_logo || Number(room, "a") > 0;
        var inner = row.Shrunk(current_slot_step.X, current_slot_step.Y);
        DrawBox(inner with { Width = inner.Width - temp_scroll_size.X + pixel_size.X },
            official ? Color.Green : number % 2 == 0 ? Color.White : Color.Gray);
        // The tap area stops where the action's column begins, so that a tap there does not also
        // select the row: with inner.X 10, pos_button 0.8 and a screen 1000 wide, it is at most
        // 790 wide and ends at 800.
        if (PressUnseen(inner with { Width = MathF.Min(inner.Width - current_button_size, pos_button * Screen.Width - inner.X) }))
        {
            (selected, select_index) = (true, number);
        }

        // select_index starts at 0, so without the test of selected the first row would be marked
        // before any tap.
        if (selected && number == select_index)
        {
            DrawPicture(inner, SelectionPicture, Color.Green);
        }

        // The columns take no taps, so their texts are built only while drawing; the buttons
        // before and after must run on the other passes too.
        if (Gui.IsDrawing)
        {
            DrawColumns(room, number, row);
        }

        float mark = current_icon_size;
        if (official)
        {
            Gui.DrawTexture(new Rect(pos_admin * Screen.Width, row.Center.Y - mark / 2, mark, mark), icon_admin);
        }

        DrawAction(room, new Rect(pos_button * Screen.Width, row.Y, current_button_size, row.Height));
    }

    private void DrawColumns(RoomInfo room, int number, Rect row)
    {
        DrawColumn(row, pos_index, pos_name, Phrases.Of($"{number + 1}){text_plus}"), color_index);
        DrawColumn(row, pos_name, pos_map, Plus(room.Name.Replace("\n", " ")), color_name);
        DrawColumn(row, pos_map, pos_mod, RowOrUnknown(script_language!.map, Number(room, "l")), color_map);
        DrawColumn(row, pos_mod, pos_game_mod, Plus(ContentSet(Number(room, "m"))), color_mod);
        DrawColumn(row, pos_game_mod, pos_players, RowOrUnknown(script_language.game_mod, Number(room, "gm")), color_game_mod);
        DrawColumn(row, pos_players, pos_bots, Phrases.Of($"{room.PlayerCount}/{room.MaxPlayers}{text_plus}"), color_players);
        DrawColumn(row, pos_bots, pos_button, Phrases.Of($"{room.Properties.GetValueOrDefault("b")}{text_plus}"), color_bots);
    }

    /// <summary>A text that is kept within its column, when the next one stands to its right.</summary>
    private void DrawColumn(Rect row, float start, float next, string text, Color color)
    {
        // From 0.3 to 0.5 on a screen 1000 wide, the column starts at 300 and is 200 wide; when
        // next is not greater than start, the row's full width is used instead.
        var column = row with { X = start * Screen.Width, Width = next > start ? (next - start) * Screen.Width : row.Width };
        Gui.BeginArea(column);
        DrawPlain(new Rect(Vector2.Zero, column.Size), text, color, shadow, centred: false);
        Gui.EndArea();
    }

    /// <summary>
    /// Chooses by AgeOf: above 0 offers the store link, 0 offers joining if the room lists more
    /// than OldPropertyCount properties, and the rest get a plain label. At age 0, 11 properties
    /// give the join button and 10 give the label.
    /// </summary>
    private void DrawAction(RoomInfo room, Rect area)
    {
        int age = Lobby.AgeOf(room, script_menu!);
        if (age > 0)
        {
            if (Press(area, Color.White, style: GuiSkin.Default.Button))
            {
                App.OpenLink(store_link);
            }

            DrawPlain(area, Word(MenuText.Update), color_button, shadowed: true, centred: true);
        }
        else if (age == 0 && room.Properties.Count > OldPropertyCount)
        {
            DrawJoin(room, area);
        }
        else
        {
            DrawPlain(area, Word(MenuText.OldVersion), Color.White, shadowed: false, centred: true);
        }
    }

    private void DrawJoin(RoomInfo room, Rect area)
    {
        bool tapped = Press(area, Color.White, style: GuiSkin.Default.Button);
        DrawPlain(area, Word(MenuText.Join), color_button, shadowed: true, centred: true);
        if (room.Locked)
        {
            Gui.DrawTexture((area with { Width = area.Height }).Shrunk(area.Height / 5), icon_lock.LoadAsync());
        }

        // An unlocked room is joined at once. A locked one needs script_menu_online, and the tap
        // does nothing if that is not alive.
        if (tapped && !room.Locked)
        {
            script_menu!.Join(room);
        }
        else if (tapped && script_menu_online.Alive())
        {
            // Set before the panel opens, so the room is already known to anything OpenPassword
            // starts.
            password_room = room;
            script_menu_online.OpenPassword(true);
        }
    }

    /// <summary>
    /// Rich text is turned off so that markup in a stranger's room name shows as plain letters.
    /// Without centred the style keeps its own alignment.
    /// </summary>
    private void DrawPlain(Rect area, string text, Color color, bool shadowed, bool centred)
    {
        if (Sized(gui_style_text, Third / 100f * (font_size + 1)) is not { } style)
        {
            return;
        }

        (style.RichText, style.Alignment) = (false, centred ? Align.Center : style.Alignment);
        if (shadowed)
        {
            DrawText(area.Shifted(new Vector2(ShadowOffset)), text, style, color_shadow);
        }

        DrawText(area, text, style, color);
    }
}

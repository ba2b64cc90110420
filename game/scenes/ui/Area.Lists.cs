using Oathfield.Art.Skinning;
using Oathfield.Engine.Widgets;

namespace Oathfield.Scenes;

/// <summary>The immediate lists, grids and strips that an area can be filled with. Each brings its own dark ground.</summary>
public sealed partial class Area
{
    private const float BarUnits = 12;
    private const float BarGapUnits = 3;

    /// <summary>Any of the lists and army tables.</summary>
    public T GuiList<T>(float rowHeight = 40, int columns = 1) where T : ScrollWidget, new()
    {
        var list = new T();
        return Scroller(list, 16, (fit, width) =>
            FitRows(list, fit, new Vector2(MathF.Floor(width / columns), fit.Px(rowHeight)), columns));
    }

    /// <summary>
    /// Any of the item, skill and record grids, and the choosers of maps and modes. Cells are square unless given a height.
    /// </summary>
    public T GuiGrid<T>(int columns, float cellHeight = 0, float font = 14, float inset = 7) where T : ScrollWidget, new()
    {
        var grid = new T();
        if (grid is gui_inventory_simple)
        {
            Panel(Ground.Slate);
        }

        return Scroller(grid, grid is PictureChooser ? 17 : font, (fit, width) =>
        {
            float side = MathF.Floor(width / columns);
            FitCells(grid, fit, new Vector2(side, cellHeight > 0 ? fit.Px(cellHeight) : side), columns, fit.Fine(inset));
        });
    }

    /// <summary>The lobby's rooms; it wants 900 units or more.</summary>
    public gui_servers_list GuiServers(float rowHeight = 44)
    {
        var list = new gui_servers_list();
        list.color_index = list.color_mod = list.color_bots = Palette.FadedCream;
        list.color_name = list.color_map = list.color_game_mod = list.color_players = Color.White;
        Panel(Ground.Slate);
        return Inset(Gap).Place(list, fit =>
        {
            float width = (fit.Box.Width - fit.Px(BarUnits + BarGapUnits)) / Screen.Width;
            (list.scroll_size, list.scroll_ver, list.font_size) = (fit.Share(BarUnits, 0), true, fit.CaptionFont(16));
            list.slot_size = new Vector2(width + list.scroll_size.X, fit.Px(rowHeight) / Screen.Height);
            (list.pos_index, list.pos_admin, list.pos_name, list.pos_map) = (0, 0.05f * width, 0.075f * width, 0.3f * width);
            (list.pos_mod, list.pos_game_mod, list.pos_players, list.pos_bots) =
                (0.44f * width, 0.57f * width, 0.72f * width, 0.8f * width);
            (list.pos_button, list.button_size, list.icon_size) = (0.85f * width, 1.5f * width, fit.Px(24) * 10 / Widget.Third);
        }, clicks: true);
    }

    /// <summary>Texts that share this area's width, or its height, between them.</summary>
    public gui_inventory_clamp GuiChoices(bool vertical = false)
    {
        var strip = new gui_inventory_clamp
        {
            axis = vertical ? EnumAxis.vertical : EnumAxis.horizontal,
            orintation = EnumOrintation.top_left,
        };
        return Place(strip, fit => (strip.thickness, strip.font_pixels) = (vertical ? fit.Box.Width : fit.Box.Height, fit.Px(17)));
    }

    /// <summary>Square cells along this area's longer side: <c>gui_list_squad_type</c> or <c>gui_inv_list</c>.</summary>
    public T GuiStrip<T>() where T : IconStrip, new()
    {
        var (strip, inRow) = (new T { slot_step = 0.04f }, Width >= Height);
        if (strip is gui_list_squad_type icons)
        {
            (icons.axis, icons.texture_back) = (inRow ? gui_list_squad_type.EnumGuiAxis.x : gui_list_squad_type.EnumGuiAxis.y, "skin/cell");
        }
        else if (strip is gui_inv_list pictures)
        {
            (pictures.axis, pictures.box) = (inRow ? gui_inv_list.EnumGuiAxis.x : gui_inv_list.EnumGuiAxis.y, false);
        }

        return Place(strip, fit =>
        {
            var share = fit.Box.Size / Screen.Size;
            (strip.slot_size, strip.max_slot_size) = inRow ? (share.Y, share.X) : (share.X, share.Y);
        });
    }

    /// <summary>Info lines from the top of this area.</summary>
    public gui_info GuiInfo(float size = 15)
    {
        var info = new gui_info();
        return Place(info, fit => info.font_size = fit.ListFont(size));
    }

    public gui_info_scroll GuiChat(float size = 16)
    {
        var chat = new gui_info_scroll();
        return Panel(Ground.Slate, Gap)
            .Place(chat, fit => (chat.font_size, chat.scroll_size) = (fit.ListFont(size), fit.Share(BarUnits, 0) * 10));
    }

    /// <summary>Hit markers that rise from this area: a picture by its number, and a text to its right.</summary>
    public gui_damage GuiDamage(params string[] pictures)
    {
        var markers = new gui_damage
        {
            update = true,
            speed = 0.35f,
            texture = [.. pictures.Select(Ui.Picture)],
            font_position = new Vector2(1.1f, 0),
        };
        markers.gui_style = WidgetLook.OverPicture(Align.Left);
        (markers.gui_style.Shrink, markers.gui_style.Padding) = (false, Vector2.Zero);
        return Captioned(markers, default, 20);
    }

    /// <summary>The squads' row: square slots as high as this area.</summary>
    public sc_squad_list GuiSquads(int slots)
    {
        var row = new sc_squad_list { scale = slots };
        return Place(row, fit => (row.slot_size, row.slot_step) = (new Vector2(fit.Box.Height / Screen.Width), fit.Fine(8)), clicks: true);
    }

    /// <summary>The weapon ring, opening to the right of this area's middle; three slots are as high as the area each.</summary>
    public gui_weapon_new GuiWeapons()
    {
        var ring = new gui_weapon_new { weapon_size = 0.7f, slot_step = 0.42f };
        return Place(ring, fit =>
        {
            Fit.Lay(ring.Entity, new Rect(fit.Box.Center, Vector2.One));
            ring.slot_size = fit.Box.Height * 10 / Widget.Third;
        });
    }

    /// <summary>The teams' score plates, to both sides of this area's middle and as high as it is.</summary>
    public gui_score GuiScore()
    {
        var score = new gui_score { font_size = 5 };
        return Place(score, fit =>
        {
            score.position = new Vector2(fit.Box.Center.X, fit.Box.Y) / Screen.Size;
            score.size = fit.Box.Height * 10 / (Screen.Width + Screen.Height);
        });
    }

    private static void FitRows(ScrollWidget widget, Fit fit, Vector2 row, int columns)
    {
        var share = row / Screen.Size;
        switch (widget)
        {
            case RowList list:
                (list.slot_size, list.scale.X) = (share, columns);
                FitRowTexts(list, fit, row);
                break;
            case gui_list_simple list:
                list.slot_size = share;
                break;
            case ArmyTable table:
                (table.slot_size, table.icon_border, table.bar_color, table.bar_scale) = (share, fit.Px(6), Palette.Leaf, 0.085f);
                (table.bar_color_yellow, table.bar_color_red) = (Palette.Gold, Palette.Blood);
                break;
            case GroupedArmyTable table:
                table.slot_size = share;
                break;
            case gui_list_loss losses:
                losses.slot_size = share;
                (losses.params_label.size, losses.params_units.size) = (fit.RecordFont(17), fit.RecordFont(15));
                break;
            case gui_clan_towns towns:
                towns.slot_size = share;
                break;
            case LinkPage page:
                page.Entity.LocalScale -= new Vector3(fit.Share(BarGapUnits, 0), 0);
                page.pixel_size.X = fit.Px(BarGapUnits);
                page.slot_size.Y = page.Entity.LocalScale.Y * 0.15f;
                page.scale = columns > 1 ? columns : page.scale;
                break;
        }
    }

    private static void FitRowTexts(RowList list, Fit fit, Vector2 row)
    {
        if (list is gui_list_bar bars)
        {
            var quarter = new Vector2(0, row.Y / 4 * 10 / Screen.Height);
            (bars.text_pos, bars.text_pos1, bars.step, bars.gui_style_text) =
                (-quarter, quarter, fit.Share(0, 4).Y, WidgetLook.OverPicture());
        }
        else if (list is gui_list2 lines)
        {
            lines.font_size3 = fit.ListFont(14) / lines.font_size;

            // The name follows the icon, and the remark stands before the sum.
            (lines.gui_style_text_0!.Alignment, lines.gui_style_text_0.Padding) = (Align.Left, new Vector2(row.Y / Gui.Scale + 8, 0));
            (lines.gui_style_text_2!.Alignment, lines.gui_style_text_2.Padding) = (Align.Right, new Vector2(96, 0));
        }
    }

    private static void FitCells(ScrollWidget widget, Fit fit, Vector2 cell, int columns, float inset)
    {
        var share = cell / Screen.Width;
        switch (widget)
        {
            case gui_inventory items:
                (items.slot_size, items.slot_step, items.border, items.scale.X, items.bar_scale) =
                    (share.X, inset, fit.Px(6), columns, 0.06f);
                items.gui_style_text!.Padding = new Vector2(7, 11);
                break;
            case gui_inventory_custom skills:
                (skills.slot_size, skills.slot_step, skills.border, skills.scale.X) = (share.X, fit.Fine(4), fit.Px(6), columns);
                (skills.draw_bar, skills.draw_text_0, skills.draw_info, skills.color_bar) = (true, true, true, Palette.Gold);
                skills.params_num.size = skills.params_text_0.size = skills.params_info.size = fit.RecordFont(15);
                break;
            case gui_inventory_simple grid:
                (grid.slot_size, grid.slot_step, grid.scale.X) = (share, inset, columns);
                break;
            case gui_inventory_simple1 grid:
                (grid.slot_size, grid.fon_size, grid.slot_step, grid.scale.X) = (share, share, inset, columns);
                grid.scroll_size.X = fit.Px(BarUnits) / Widget.Third;
                grid.Entity.LocalScale += new Vector3(0, fit.Share(0, BarUnits).Y, 0);
                break;
            case gui_inventory_hard grid:
                FitWideCells(grid, cell, columns, inset);
                break;
            case PictureChooser chooser:
                (chooser.slot_size, chooser.fon_size, chooser.slot_step, chooser.scale.X) = (share, share, fit.Fine(5), columns);
                chooser.text_pos1 = new Vector2(0, (cell.Y / 2 - fit.Px(21)) * 10 / Screen.Width);
                chooser.text_pos2 = new Vector2(0, (fit.Px(20) - cell.Y / 2) * 10 / Screen.Width);
                chooser.name_band = fit.Px(32);
                break;
        }
    }

    /// <summary>The picture is a square at the left; the two texts stand to its right, one above the other.</summary>
    private static void FitWideCells(gui_inventory_hard grid, Vector2 cell, int columns, float inset)
    {
        var tenths = cell * 10 / Screen.Width;
        (grid.axis, grid.scale.X, grid.slot_step) = (gui_inventory_hard.EnumAxis.width, columns, inset);
        (grid.fon_size, grid.slot_size) = (cell / Screen.Width, new Vector2(MathF.Min(cell.X, cell.Y), cell.Y) / Screen.Width);
        bool wide = cell.X > cell.Y * 1.5f;
        grid.gui_style_text = WidgetLook.OverPicture(wide ? Align.Left : Align.Center);
        grid.text_pos1 = new Vector2(wide ? tenths.Y : 0, -tenths.Y * (wide ? 0.17f : 0.3f));
        grid.text_pos2 = new Vector2(wide ? tenths.Y : 0, wide ? tenths.Y * 0.17f : 0);
        grid.price_pos = new Vector2(0, tenths.Y * 0.3f);
    }

    /// <summary>Fits frame, ground, bar and letters; the rest is told how many pixels wide the content is.</summary>
    private T Scroller<T>(T list, float font, Action<Fit, float> fitContent) where T : ScrollWidget
    {
        (list.texture, list.scroll_ver) = (Ui.Picture("skin/slate"), true);
        return Place(list, fit =>
        {
            var view = fit.Box.Shrunk(fit.Px(Gap));
            view.Width -= fit.Px(BarUnits);
            Fit.Lay(list.Entity, view);
            bool countsInThirds = list is PictureChooser or gui_inventory_hard or gui_inventory_simple1;
            list.back_round_size = countsInThirds ? new Vector2(fit.Px(Gap) / Widget.Third) : fit.Share(Gap, Gap);
            (list.scroll_size, list.font_size) = (fit.Share(BarUnits, 0), fit.ListFont(font));
            fitContent(fit, view.Width - fit.Px(BarGapUnits));
        }, clicks: true);
    }
}

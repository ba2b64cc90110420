using Oathfield.Engine.Widgets;

/// <summary>A widget whose position, size and offsets each follow a chosen side of the screen.</summary>
public abstract class AxisWidget : Widget
{
    public Texture? texture;
    /// <summary>What the size and <see cref="offset_position"/> count in.</summary>
    public EnumGuiAxis axis = EnumGuiAxis.none;
    public EnumGuiAxis axis_position = EnumGuiAxis.none;
    public EnumOrintation orintation = EnumOrintation.top_left;
    /// <summary>The parent object's local position is added.</summary>
    public bool parent;
    public Vector2 offset_position;
    /// <summary>Offsets in screen widths, in screen heights and in the mean of both.</summary>
    public Vector2 offset_x_position;
    public Vector2 offset_y_position;
    public Vector2 offset_xy_position;
    public Vector2 pixel_position;
    public Vector2 pixel_size;
    public gui_scroll_window? scroll_window;

    public Vector2 global_position;
    public Vector2 temp_scale;
    public Vector2 temp_scale_position;
    public float temp_scale_simple;
    public Vector2 temp_local_position;
    public Vector2 temp_offset_position;
    public Vector2 temp_position;
    public Vector2 temp_size;
    public Vector2 temp_center_pos;
    public Rect rect;

    protected void Place()
    {
        global_position = scroll_window.Alive() ? scroll_window.global_position : Vector2.Zero;
        temp_scale = Functions.GetAxisVector2(axis);
        temp_scale_position = Functions.GetAxisVector2(axis_position);
        temp_scale_simple = Functions.GetAxis(axis);
        temp_local_position = LocalPosition;
        if (parent && Entity.Parent.Alive())
        {
            temp_local_position += new Vector2(Entity.Parent.LocalPosition.X, Entity.Parent.LocalPosition.Y);
        }

        temp_offset_position = offset_position * temp_scale + offset_x_position * Screen.Width + offset_y_position * Screen.Height
            + offset_xy_position * Functions.GetAxis(EnumGuiAxis.xy);
        temp_position = temp_offset_position + temp_scale_position * temp_local_position - global_position + pixel_position;
        temp_size = LocalScale * temp_scale + pixel_size;
        temp_center_pos = Functions.GetOrintation(orintation, temp_size);
        rect = new Rect(temp_position + temp_center_pos, temp_size);
    }
}

/// <summary>An axis-placed widget with a box, an image and a text: what the newer label and button share.</summary>
public abstract class AxisTextWidget : AxisWidget
{
    public ResourcesTexture res_texture = new();
    public string text = "";
    public bool shadow_text;
    public bool shadow_image;
    public bool shadow_box;
    public float rotate;
    public float rotate_speed;
    /// <summary>The text's offset and its word-wrap box, as fractions of the size.</summary>
    public Vector2 text_position;
    public Vector2 text_max_size;
    public Vector2 shadow_image_offset;
    public ClassTextParams text_params = WidgetLook.Params(WidgetLook.Text());
    public GuiStyle gui_style = WidgetLook.Text();
    public GuiSkin? skin;
    public ResourcesSkin res_skin = new();
    public sc_gui_setting_font? font_setting;
    public Color color_normal = Color.White;
    public Color color_shadow = Color.Black;

    public ClassTextParams temp_text_params = new();
    public float temp_text_size;
    public Rect rect_shadow;
    public Rect rect_text;
    public Rect rect_text_shadow;

    protected Rect Seen => scroll_window.Alive() && scroll_window.clip ? rect.Within(scroll_window.rect) : rect;

    protected void PlaceWithText(bool scaleOwnParams)
    {
        const float percent = 0.01f;
        Place();
        temp_text_params = font_setting.Alive() ? font_setting.text_params : text_params;
        temp_text_size = temp_scale_simple * temp_text_params.size * percent;
        rect_text = rect.Shifted(temp_size * text_position);
        rect_shadow = rect.Shifted(shadow_image_offset * temp_scale_simple * percent);
        rect_text_shadow = rect_text.Shifted(temp_text_params.shadow_offset * temp_text_size * percent);
        if (scaleOwnParams)
        {
            Functions.SetTextParams(text_params, temp_size, temp_scale_simple);
        }

        rotate += Time.Delta * rotate_speed;
    }

    /// <summary>Clips, turns and takes the skin; tells whether there is one.</summary>
    protected bool BeginDrawing()
    {
        if (scroll_window.Alive() && scroll_window.clip)
        {
            Gui.Clip(scroll_window.rect);
        }

        Turn(rotate, rect);
        return UseSkin(skin, res_skin);
    }

    protected void DrawImage(Color tint, Look look = Look.Normal)
    {
        var image = Picture(texture, res_texture);
        if (shadow_image)
        {
            DrawPicture(rect_shadow, image, color_shadow);
        }

        DrawPicture(rect, image, tint, look);
    }

    /// <summary>The text in a copy of a style, to which the shared font settings give only their letters and colour.</summary>
    protected void DrawStyled(GuiStyle own, bool shadow)
    {
        var style = Sized(own, temp_text_size)!;
        if (font_setting.Alive())
        {
            (style.Font, style.Bold, style.TextColor) =
                (font_setting.gui_style.Font, font_setting.gui_style.Bold, font_setting.gui_style.TextColor);
        }

        if (style.WordWrap)
        {
            (style.FixedWidth, style.FixedHeight) = (temp_size.X * text_max_size.X, temp_size.Y * text_max_size.Y);
        }

        if (shadow)
        {
            DrawText(rect_text_shadow, text, style, temp_text_params.color_shadow);
        }

        DrawText(rect_text, text, style, Color.White);
    }
}

using Oathfield.Engine.Widgets;

/// <summary>An image and a text, each of them optional.</summary>
public class gui_label : FractionWidget
{
    public Texture? texture;
    public ResourcesTexture res_texture = new();
    /// <summary>The image casts a shadow.</summary>
    public bool shadow_label;
    /// <summary>That side always counts in scale values, without the extra pixels.</summary>
    public bool fixed_width;
    public bool fixed_height;
    public EnumGuiAxis axis;
    public float rotate;
    public float rotate_speed;
    public float alpha = 1;
    public float alpha_text = 1;
    /// <summary>Multiplies the size.</summary>
    public float scale = 1;
    /// <summary>Drawn as the shadow in place of the text, when not empty.</summary>
    public string text_shadow = "";
    public Color color = Color.White;
    public Color color_shadow = Color.Black;
    public GuiStyle? gui_style = WidgetLook.Text();

    public float scale_temp => Unit;

    protected override void OnFrame()
    {
        float unit = UnitOf(axis);
        var (free, tied) = (LocalScale * scale * Measure(unit) + pixel_size, LocalScale * scale * unit);
        Place(unit, offset_position * Measure(unit), new Vector2(fixed_width ? tied.X : free.X, fixed_height ? tied.Y : free.Y));
        rotate += Time.Delta * rotate_speed;
    }

    protected override void OnDestroy() => texture = null;

    protected override void Draw()
    {
        if (!Gui.IsDrawing)
        {
            return;
        }

        ClipToWindow();
        var image = Picture(texture, res_texture);
        if (shadow_label)
        {
            DrawPicture(rect.Shifted(ShadowOffset), image, HalfBlack);
        }

        Turn(rotate, rect);
        DrawPicture(rect, image, color.WithAlpha(alpha));
        Turn(-rotate, rect);
        DrawCaption(gui_style, text, string.IsNullOrEmpty(text_shadow) ? text : text_shadow, color_shadow.WithAlpha(alpha_text),
            alpha_text);
    }
}

/// <summary>A text in a box.</summary>
public class gui_box : PlacedWidget
{
    public EnumGuiAxis axis;
    /// <summary>The box casts a shadow.</summary>
    public bool shadow_label;
    public bool box = true;
    public float alpha = 1;
    public Color color = Color.White;
    public Color color_shadow = Color.Black;
    public GuiStyle? gui_style = WidgetLook.Text(wrap: true);
    public GuiSkin? skin_0;
    public ResourcesSkin res_skin_0 = new();

    protected override void OnFrame()
    {
        float unit = UnitOf(axis, gui_scroll_window.AxisDivisor);
        Place(unit, offset_position * Measure(unit));
    }

    protected override void Draw()
    {
        if (!Gui.IsDrawing)
        {
            return;
        }

        ClipToWindow();
        UseSkin(skin_0, res_skin_0);
        if (shadow_label)
        {
            DrawBox(rect.Shifted(ShadowOffset), HalfBlack);
        }

        if (box)
        {
            DrawBox(rect, color.WithAlpha(alpha));
        }

        DrawCaption(gui_style, text, text, color_shadow, 1);
    }
}

/// <summary>The newer label, placed by axes: a box if it has a skin, an image and a text.</summary>
public class gui_new_label : AxisTextWidget
{
    public string text_shadow = "";
    /// <summary>The text is drawn in <see cref="AxisTextWidget.gui_style"/> instead of by its text record.</summary>
    public bool use_gui_style = true;

    // For a scene's author; no rule reads this.
    public float image_scale = 1;

    protected override void OnFrame() => PlaceWithText(scaleOwnParams: true);

    protected override void Draw()
    {
        if (!Gui.IsDrawing)
        {
            return;
        }

        if (BeginDrawing())
        {
            if (shadow_box)
            {
                DrawBox(rect_shadow, color_shadow);
            }

            DrawBox(rect, color_normal);
        }

        DrawImage(color_normal);
        if (use_gui_style)
        {
            DrawStyled(gui_style, temp_text_params.shadow != EnumTextShadow.none);
        }
        else if (string.IsNullOrEmpty(text_shadow))
        {
            Functions.DrawText(text, rect_text, temp_text_params, Color.White);
        }
        else
        {
            Functions.DrawText(text, text_shadow, rect_text, temp_text_params, Color.White);
        }
    }
}

/// <summary>A bare text.</summary>
public class gui_text : PlacedWidget
{
    public GuiStyle? gui_style = WidgetLook.Text();

    protected override void OnFrame() => Place(Third);

    protected override void Draw() => DrawCaption(gui_style);
}

/// <summary>A value as a filling that grows from the left, with a caption.</summary>
public class gui_bar : PlacedWidget
{
    /// <summary>The filling lies over the back instead of under it.</summary>
    public bool front;
    public float alpha1 = 1;
    /// <summary>The filling's margins: in percent of the bar, and in pixels.</summary>
    public Vector2 bar_scale;
    public Vector2 border;
    /// <summary>The maximum, and the value.</summary>
    public float count_0 = 100;
    public float count_1 = 100;
    public Texture? texture;
    public Texture? texture_back;
    public ResourcesTexture res_texture = WidgetLook.Filling;
    public ResourcesTexture res_texture_back = WidgetLook.Frame;
    public GuiStyle? gui_style = WidgetLook.OverPicture();
    public GuiSkin? gui_skin;
    public GuiSkin? gui_skin_back;
    public ResourcesSkin res_skin = new();
    public ResourcesSkin res_skin_back = new();
    public Color _color = Color.White;
    public Color _color_back = Color.White;

    /// <summary>The filling.</summary>
    public Rect rect1;

    // For a scene's author; no rule reads this.
    public float alpha2 = 1;

    protected override void OnFrame()
    {
        Place(Third);
        var margin = size * bar_scale / 100 + border;
        rect1 = rect.Shrunk(margin.X, margin.Y);
        rect1.Width *= count_0 > 0 ? Maths.Clamp01(count_1 / count_0) : 0;
    }

    protected override void Draw()
    {
        if (!Gui.IsDrawing)
        {
            return;
        }

        ClipToWindow();
        if (front)
        {
            DrawLayer(rect, Picture(texture_back, res_texture_back), SkinOf(gui_skin_back, res_skin_back), _color_back);
        }

        DrawLayer(rect1, Picture(texture, res_texture), SkinOf(gui_skin, res_skin), _color.WithAlpha(alpha1));
        if (!front)
        {
            DrawLayer(rect, Picture(texture_back, res_texture_back), SkinOf(gui_skin_back, res_skin_back), _color_back);
        }

        DrawCaption(gui_style);
    }

    private static void DrawLayer(Rect area, Texture? image, GuiSkin? skin, Color tint) =>
        DrawPicture(area, image ?? skin?.Box.Background, tint);
}

/// <summary>A canvas text together with its shadow copy.</summary>
public class gui_ui_label : Component
{
    public UiText? label;
    public UiText? label_shadow;
    public string text = "";

    // For a scene's author; no rule reads this.
    public bool activate;

    public void SetText(string shown)
    {
        if (shown == text)
        {
            return;
        }

        text = shown;
        if (label.Alive())
        {
            label.Text = shown;
        }

        if (label_shadow.Alive())
        {
            label_shadow.Text = shown;
        }
    }

    public void Activate(bool shown)
    {
        activate = shown;
        if (label.Alive())
        {
            label.Entity.Active = shown;
        }

        if (label_shadow.Alive())
        {
            label_shadow.Entity.Active = shown;
        }
    }

    public void SetColor(float r, float g, float b, float a)
    {
        if (label.Alive())
        {
            label.Color = new Color(r, g, b, a);
        }
    }
}

/// <summary>A picture sized by its own pixels, whose centre is placed in half screens.</summary>
public class gui_image : Widget
{
    public Texture? texture;
    public Texture? texture2;

    protected override void Draw()
    {
        if (texture is null)
        {
            return;
        }

        var size = LocalScale * new Vector2(texture.Width, texture.Height) * ((Screen.Width + Screen.Height) / 100);
        var area = new Rect(LocalPosition * new Vector2(Screen.Width / 2, Screen.Height / 2) - size / 2, size);
        Gui.DrawTexture(area, texture);
        Gui.DrawTexture(area, texture2);
    }
}

/// <summary>A picture that seems to spin: its width or height swings to its mirror image and back.</summary>
public class gui_health_restore : PlacedWidget
{
    public bool horisontal;
    public bool vertical;
    public float alpha = 1;
    /// <summary>The change of a flip factor per frame.</summary>
    public float speed = 0.01f;
    public Vector2 texture_size = Vector2.One;
    public Texture? texture;
    public Color color = Color.White;

    /// <summary>The flip factors, and whether the width and the height are growing back.</summary>
    public Vector2 temp_scale = Vector2.One;
    public bool direction1;
    public bool direction2;

    protected override void OnFrame()
    {
        Place(Third);
        position += size / 2 - size * texture_size * temp_scale / 2;
        size *= new Vector2(horisontal ? temp_scale.X : 1, vertical ? temp_scale.Y : 1);
        rect = new Rect(position + center_pos, size * texture_size);
        if (horisontal)
        {
            Flip(ref temp_scale.X, ref direction1);
        }

        if (vertical)
        {
            Flip(ref temp_scale.Y, ref direction2);
        }
    }

    protected override void Draw() => DrawPicture(rect, texture, color.WithAlpha(alpha));

    private void Flip(ref float factor, ref bool growing)
    {
        if (factor > -1 && !growing)
        {
            factor -= speed;
            growing = factor <= -1;
        }

        if (factor < 1 && growing)
        {
            factor += speed;
            growing = factor < 1;
        }
    }
}

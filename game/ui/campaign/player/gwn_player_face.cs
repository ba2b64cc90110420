/// <summary>Changes the player's looks in place, with his head on the preview.</summary>
public class gwn_player_face : PolledWindow, ICampaignWindow
{
    /// <summary>With none at all.</summary>
    public const int Beards = 19;

    public gui_button2 button_back;
    public gui_button2 button_head_left;
    public gui_button2 button_head_right;
    public gui_button2 button_hair_left;
    public gui_button2 button_hair_right;
    public gui_button2 button_beard_left;
    public gui_button2 button_beard_right;
    public gui_button2 button_face_left;
    public gui_button2 button_face_right;
    public gui_tumbler tum_helmet;
    public gui_button_active but_man;
    public gui_button_active but_woman;
    public gui_inventory_simple1 hair_color;
    public gui_inventory_simple1 beard_color;
    public Texture? color_texture;
    public ClassGlobalUnit player_unit;
    public int face_index;

    private static sc_body_screen Preview => sc_body_screen.instance;

    public ref int Look(EnumBodyType part) => ref player_unit.body[(int)part].value[0];

    public void Activate()
    {
        player_unit = script_info.player_unit;
        Preview.Activate(true, _gui: 3, _camera: 4, 0, 0);
        SetGender(player_unit.man);
        FillPalette(hair_color, EnumBodyType.HairColor);
        FillPalette(beard_color, EnumBodyType.BeardColor);
        face_index = Look(EnumBodyType.Face);
    }

    public void CreatePersonage() => Preview.CreateUnit(
        player_unit, _sword: false, _bow: false, _shield: false, _player: true, _horse: false,
        tum_helmet.pressed, _lider: true, 0, _anim: 1);

    public void NextHead(bool _next) => Change(EnumBodyType.Head, _next, script_info.player_heads.Length);

    public void NextHair(bool _next) => Change(EnumBodyType.Hair, _next, script_info.res_hair_player[player_unit.man].Lenght());

    public void NextBeard(bool _next) => Change(EnumBodyType.Beard, _next, Beards);

    public void NextFace(bool _next)
    {
        face_index = Step(face_index, _next, script_info.player_faces.Length);
        if (!Preview.face.Alive())
        {
            return;
        }

        Wearer.PaintFace(Preview.face, script_info.res_tex_face[player_unit.man].LoadAsync(face_index));
        Look(EnumBodyType.Face) = face_index;
    }

    protected override void OnFrame()
    {
        if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
            return;
        }

        if (tum_helmet.down_pressed)
        {
            CreatePersonage();
        }

        if (but_man.down_pressed || but_woman.down_pressed)
        {
            SetGender(but_man.down_pressed ? 0 : 1);
        }

        Arrows(button_head_left, button_head_right, NextHead);
        Arrows(button_hair_left, button_hair_right, NextHair);
        Arrows(button_beard_left, button_beard_right, NextBeard);
        Arrows(button_face_left, button_face_right, NextFace);
        TakeColour(hair_color, EnumBodyType.HairColor, Preview.hair);
        TakeColour(beard_color, EnumBodyType.BeardColor, Preview.beard);
    }

    /// <summary>A choice beyond the list, as after a change of gender, comes back into it.</summary>
    private static int Step(int choice, bool next, int count) => (choice + (next ? 1 : count - 1)) % count;

    private static void Arrows(gui_button2 left, gui_button2 right, Action<bool> step)
    {
        if (WindowKit.TakePress(left))
        {
            step(false);
        }
        else if (WindowKit.TakePress(right))
        {
            step(true);
        }
    }

    private void Change(EnumBodyType part, bool next, int count)
    {
        Look(part) = Step(Look(part), next, count);
        CreatePersonage();
    }

    private void SetGender(int gender)
    {
        player_unit.man = gender;
        (but_man.pressed, but_woman.pressed) = (gender == 0, gender == 1);
        CreatePersonage();
    }

    private void FillPalette(gui_inventory_simple1 grid, EnumBodyType part)
    {
        grid.Reset();
        grid.objects.AddRange(script_info.color_player_hair.Select(color => new ClassISObject { color = color, image = color_texture }));
        grid.select_num = Look(part);
    }

    private void TakeColour(gui_inventory_simple1 grid, EnumBodyType part, Entity? shown)
    {
        if (!grid.selected)
        {
            return;
        }

        grid.selected = false;
        Look(part) = grid.select_num;
        Wearer.Dye(shown, script_info.color_player_hair[grid.select_num]);
    }
}

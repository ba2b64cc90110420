using Oathfield.Art.Skinning;

namespace Oathfield.Scenes;

// The buttons, each with the key that presses it, and the controls that only fingers need.
internal sealed partial class BattleScreen
{
    private const float KeySize = 44;
    private const float CapHeight = 20;

    /// <summary>The handle of a round control, in thirds of the screen's width and height together.</summary>
    private const float RoundHandle = 0.15f;

    private static string NameOf(Key key) => key switch
    {
        Key.LeftShift => "Shift",
        Key.LeftControl => "Ctrl",
        Key.Escape => "Esc",
        Key.Left => "←",
        Key.Right => "→",
        _ => key.ToString(),
    };

    public static void KeyCap(Area room, string name) => room.Panel(Ground.Slate, 0).Text(name, 13, Align.Center, Palette.PaleGold);

    /// <summary>A button low in the middle of the screen for what is at hand, with the key that uses things.</summary>
    public static Area Prompt(Area layer, Words caption, string icon, Action use)
    {
        var prompt = layer.Pinned(Align.Bottom).Against(Align.Bottom, 264, 48, 104).Group("Prompt");
        var cap = prompt.Left(36, gap: 6).Middle(36, 36);
        var button = prompt.Button(caption, use, icon);
        button.Entity.Add(new HotKey(BattleKeys.Use, button.Click));
        cap.Panel(Ground.Slate, 0).Strong(NameOf(BattleKeys.Use), 18, Align.Center, Palette.PaleGold);
        return prompt;
    }

    /// <summary>A place in the row along the lower right edge, counted from the corner.</summary>
    private static Area Place(Area screen, int number) =>
        screen.Against(Align.BottomRight, KeySize, KeySize, Margin).Move(-(KeySize + 8) * number, -10);

    /// <summary>Hangs the key's name on the lower rim of a button, so that it moves and hides with it.</summary>
    private static void Label(Entity button, Key key)
    {
        string name = NameOf(key);
        var cap = Ui.Element("Key", name.Length > 1 ? 14 + 6 * name.Length : CapHeight, CapHeight, Ground.Slate);
        KeyCap(cap, name);
        cap.Root.SetParent(button, keepWorldPose: false);
        cap.Root.LocalScale = Vector3.One / button.LocalScale;
        cap.Rect.Pivot = new Vector2(0.5f, 0.6f);
        cap.Rect.SetAnchor(new Vector2(0.5f, 0));
        cap.Rect.AnchoredPosition = Vector2.Zero;
    }

    /// <param name="presses">False where the key is heard elsewhere, and only its name is wanted here.</param>
    private static gui_convas_button Polled(Area room, string icon, string name, Key key, bool presses = true)
    {
        var button = room.TouchButton(icon, name);
        button.key = presses ? key : Key.None;
        Label(button.Entity, key);
        return button;
    }

    private static UiButton Keyed(Area room, string icon, Key key, Action click)
    {
        var button = room.IconButton(icon, click, "skin/disc");
        button.Entity.Add(new HotKey(key, button.Click));
        Label(button.Entity, key);
        return button;
    }

    /// <summary>Keeps something in one row with the polled ones, which stand at their shares of a screen of any shape.</summary>
    private static void KeepShare(UiRect thing, Area place)
    {
        thing.Entity.SetParent(place.Root, keepWorldPose: false);
        thing.SetAnchor(new Vector2(place.Box.Center.X / Gui.UnitsWide, 1 - place.Box.Center.Y / Gui.UnitsHigh));
        (thing.AnchoredPosition, thing.SizeDelta) = (Vector2.Zero, place.Box.Size);
    }

    /// <summary>Colours a round button's glass, behind its icon.</summary>
    private static UiImage Wash(Entity button, Color colour)
    {
        var wash = button.AddChild("Wash").Add(new UiImage { Sprite = Ui.Picture("skin/dot"), Color = colour, TakesPointer = false });
        wash.Rect.Stretch(3, 3);
        wash.Entity.SiblingIndex = 0;
        return wash;
    }

    private static gui_convas_button Lit(gui_convas_button button)
    {
        button.activate = true;
        var glow = Wash(button.Entity, Palette.Gold.WithAlpha(0.8f));
        glow.Entity.Add(new Lamp(button, glow));
        return button;
    }

    /// <summary>What a mouse button does, for a screen without the round controls that fingers press.</summary>
    private static void MouseHint(Area room, string icon, string mouse)
    {
        var hint = room.Group("Hint");
        hint.Image("skin/disc");
        hint.Inset(KeySize / 5).Image(icon);
        hint.Against(Align.Bottom, 24, 24).Move(0, 13).Image(mouse);
        KeepShare(hint.Rect, room);
    }

    private static in_joystick Joystick(Area layer)
    {
        var home = layer.At(120, 420, 130, 130);
        return Centred(home, "joystick", new in_joystick { image = home.Inset(36).Floating("Knob", "skin/disc").Rect });
    }

    private static gui_button_fire FireButton(Area room, string icon) =>
        Centred(room, "but_" + icon, new gui_button_fire { image = room.Floating(icon, "icons/" + icon).Rect, press_timer_max = 0.1f });

    /// <summary>A round control stands by its centre, in shares of the screen.</summary>
    private static T Centred<T>(Area room, string name, T control) where T : Widget
    {
        var entity = room.Root.AddChild(name, new Vector3(room.Box.Center / new Vector2(Gui.UnitsWide, Gui.UnitsHigh), 0));
        control.depth = Ui.Hud - 1;
        return entity.Add(control);
    }

    private Area TouchLayer(Area parent)
    {
        var layer = parent.Layer("Touch");
        layer.Root.Active = false;
        hud.touch_controls = [.. hud.touch_controls, layer.Root];
        return layer;
    }

    /// <summary>Gives controls the handles by which the layout editor drags them.</summary>
    private void MakeMovable(float handleScale, params Component[] controls)
    {
        foreach (var control in controls)
        {
            control.Entity.Add(new gui_move_button { scale = handleScale, depth = Ui.Hud - 2, Enabled = false });
        }

        hud.opt_button = [.. hud.opt_button, .. controls.Select(control => control.Entity)];
    }

    private void BuildCommonButtons()
    {
        Area Slot(int number) => screen.Against(Align.TopLeft, KeySize, KeySize, Margin).Move((KeySize + 10) * number, -4);
        hud.ui_but_menu = Polled(Slot(0), "settings", "but_menu", Key.Escape, presses: false);
        hud.ui_but_list = Polled(Slot(1), "scroll", "but_list", Key.Tab, presses: false);
        hud.ui_but_chat = Polled(Slot(2), "chat", "but_chat", Key.Enter, presses: false);

        // Squads belong to field battles and the list to team games, so the two never meet.
        hud.ui_but_squad = Polled(Slot(1), "army", "but_squad", BattleKeys.Squads);
        hud.ui_but_exit = Polled(Slot(2), "map", "but_exit", BattleKeys.Leave);
        hud.ui_but_exit.SetEnabled(false);
        hud.but_hide_ui = Keyed(Slot(3), "minus", BattleKeys.HideScreen, hud.EnabledDisabledUI);
        KeepShare(hud.but_hide_ui.Rect, Slot(3));
        MakeMovable(1, hud.ui_but_menu, hud.ui_but_list, hud.ui_but_chat, hud.ui_but_squad);
    }

    private void BuildSoldierButtons(Area layer)
    {
        Area Slot(int number) => Place(layer, number).Move(-32, 0);
        var corner = layer.Against(Align.BottomRight, 76, 76, Margin).Move(0, -10);
        hud.ui_but_sel_weap = Polled(corner, "sword", "but_weapon", BattleKeys.Weapons);
        hud.ui_but_zoom = Polled(Slot(1), "lens", "but_zoom", BattleKeys.Zoom);
        hud.ui_but_aim = Lit(Polled(Slot(2), "target", "but_aim", BattleKeys.AimAssist));
        hud.ui_but_run = Lit(Polled(Slot(3), "boots", "but_run", BattleKeys.Pace, presses: false));
        hud.ui_but_camera = Polled(Slot(4), "camera", "but_camera", BattleKeys.Camera);
        hud.ui_but_voice = Polled(Slot(5), "speaker", "but_voice", BattleKeys.Voice);
        var mouse = layer.Layer("Mouse");
        mouse.Root.Active = !Input.HasTouchScreen;
        MouseHint(Place(mouse, 7).Move(-44, 0), "icons/attack", "icons/mouse-left");
        MouseHint(Place(mouse, 6).Move(-44, 0), "icons/shield", "icons/mouse-right");
        hud.ui_but_dismount = Polled(layer.Against(Align.Bottom, 64, 64, 96), "horse", "but_use", BattleKeys.Use, presses: false);
        hud.use_icon = hud.ui_but_dismount.Entity.Find("Icon")!.Get<UiImage>()!;
        hud.ui_but_dismount.SetEnabled(false);

        // The icon has a holder of its own, which hides while the list is open; the button stays, to close it again.
        var icon = hud.ui_but_sel_weap.Entity.Find("Icon")!;
        var holder = hud.ui_but_sel_weap.Entity.AddChild("Weapon");
        holder.Add<UiRect>().Stretch();
        holder.SiblingIndex = 0;

        // A bow or a haft would be lost on the dark glass.
        Wash(holder, Color.Hex(0xC8B48C, 0.55f));
        icon.SetParent(holder, keepWorldPose: false);
        hud.select_weap_icon = icon.Get<UiImage>()!;
        hud.select_weap_icon.Rect.Stretch(4, 4);
        hud.list_weapon = layer.Pinned(Align.BottomRight).Against(Align.BottomRight, 72, 72, Margin).Move(-200, -200).GuiWeapons();
        hud.list_weapon.Enabled = false;

        var talk = Prompt(layer, "", "chat", () => hud.but_talk.Pressed());
        hud.but_talk = Hidden(talk.Entity.Add(new ui_button { text = talk.Entity.GetInChildren<UiText>() }));

        BuildVoicePanel(layer.Pinned(Align.BottomRight));
        BuildTouchControls(TouchLayer(layer));
        MakeMovable(1, hud.ui_but_sel_weap, hud.ui_but_zoom, hud.ui_but_aim, hud.ui_but_run);
        MakeMovable(1, hud.ui_but_camera, hud.ui_but_voice, hud.ui_but_dismount);
    }

    private void BuildVoicePanel(Area corner)
    {
        var panel = corner.Against(Align.BottomRight, 230, 220, Margin).Move(-130, -80).Panel(Ground.Glass, 10);
        hud.input_voice = Hidden(panel);
        var rows = panel.Rows(5, gap: 4);
        hud.but_v_a = Cry(rows[0], "1");
        hud.but_v_ae = Cry(rows[1], "2");
        hud.but_v_c = Cry(rows[2], "3");
        hud.but_v_l = Cry(rows[3], "4");
        hud.but_v_b = Cry(rows[4], NameOf(BattleKeys.Voice));

        static gui_button2 Cry(Area row, string key)
        {
            KeyCap(row.Left(22, gap: 6).Middle(22, 22), key);
            return row.GuiButton("");
        }
    }

    private void BuildTouchControls(Area layer)
    {
        hud.joystick = Joystick(layer);
        hud.but_fire = FireButton(layer.At(1120, 440, 100, 100), "attack");
        hud.but_defence = FireButton(layer.At(1010, 520, 80, 80), "shield");
        MakeMovable(RoundHandle, hud.joystick, hud.but_fire, hud.but_defence);

        var swipes = layer.At(760, 150, 500, 350);
        var hint = swipes.Panel(Ground.Glass, 24);
        hud.label_help_fire = hint.Entity.Add(new gui_ui_label { label = hint.Paragraph("", 20, Align.Center) });
        hud.attack_area = swipes.Place(new gui_attack_area
        {
            area = Hidden(hint.Rect),
            arrow = Hidden(layer.Middle(40, 40).Floating("Swipe", "skin/chevron").Rect),
            arrow_point = Hidden(layer.Middle(16, 16).Floating("Swipe start", "skin/dot").Rect),
            press_timer_max = 0.15f,
            radius_max = 0.2f,
        });
    }

    /// <summary>Lights a switch while it is on.</summary>
    private sealed class Lamp(gui_convas_button button, UiImage glow) : Component
    {
        protected override void OnLateFrame() => glow.Enabled = button.pressing;
    }
}

using Oathfield.Art.Skinning;

namespace Oathfield.Scenes;

/// <summary>The controls of the command view, each with its key, and the captions that say what is chosen.</summary>
public sealed class CommandScreen : Component
{
    private const float Cell = 52;
    private const float Margin = 10;
    private const float PanelHeight = 112;

    private static readonly string[] KindIcons =
        ["crown", "army", "boots", "attack", "sword", "spear", "bow", "horse", "attack", "sword", "spear", "bow", "catapult"];

    /// <summary>How many kinds stand under each heading of the picker.</summary>
    private static readonly int[] GroupSizes = [2, 5, 5, 1];

    private static readonly Key[] KindKeys =
        [Key.Grave, Key.D1, Key.D2, Key.D3, Key.D4, Key.D5, Key.D6, Key.D7, Key.D8, Key.D9, Key.D0, Key.Minus, Key.Equal];

    private static readonly Key[] FormationKeys = [Key.F1, Key.F2, Key.F3, Key.F4, Key.F5];
    private static readonly Key[] OrderKeys = [Key.Z, Key.X, Key.C, Key.V, Key.B];
    private static readonly Key[] TargetKeys = [Key.F6, Key.F7, Key.F8, Key.F9];

    private readonly List<(Entity Panel, gui_list_squad_type List)> strips = [];
    private sc_squad_controll view;
    private UiRect picker;
    private UiRect footer;
    private UiRect pad;

    public static void Build(sc_squad_controll view, Entity root)
    {
        var screen = new CommandScreen { view = view };
        var canvas = Ui.Screen(root.AddChild("Controls"), Ui.Hud);
        screen.BuildPicker(canvas.Pinned(Align.Top));
        screen.BuildOrders(canvas.Pinned(Align.Bottom));
        screen.BuildCorners(canvas);
        root.Add(new SquadKeys
        {
            view = view,
            close = BattleKeys.Squads,
            squads = KindKeys,
            formations = FormationKeys,
            commands = OrderKeys,
            engineTargets = TargetKeys,
        });
        root.Add(screen);
    }

    protected override void OnLateFrame()
    {
        foreach (var (panel, list) in strips)
        {
            panel.Active = list.Enabled && view.SelectedSquad.Alive();
        }

        var padBox = pad.ScreenRect;
        view.limits_y = new Vector2(footer.ScreenRect.Y / Screen.Height, picker.ScreenRect.YMax / Screen.Width);
        view.limits_target_x = new Vector2(padBox.X, Screen.Width - padBox.XMax) / Screen.Width;
        view.limits_target_y = new Vector2(padBox.YMax / Screen.Height, padBox.Y / Screen.Width);
        view.UseBands();
        view.enemy_arrow.LocalScale = new Vector3(view.Zoom);
    }

    private static void LabelKeys(Area row, Key[] keys)
    {
        foreach (var key in keys)
        {
            string name = key switch
            {
                Key.Grave => "~",
                Key.Minus or Key.Equal or >= Key.D0 and <= Key.D9 => ((char)key).ToString(),
                _ => key.ToString(),
            };
            row.Left(Cell, gap: 0).Text(name, 14, Align.Center, Palette.Gold);
        }
    }

    private Words Row(SquadText row) => Words.Live(() => sc_language.instance[row]);

    private void BuildPicker(Area top)
    {
        var panel = top.Against(Align.Top, Cell * KindIcons.Length + Margin * 2, PanelHeight, Margin).Group("Picker");
        picker = panel.Rect;
        var room = panel.Panel(Ground.Slate, Margin);
        var headings = room.Top(22, gap: 0);
        for (int group = 0; group < GroupSizes.Length; group++)
        {
            var heading = headings.Left(Cell * GroupSizes[group], gap: 0);
            heading.Against(Align.Bottom, heading.Width - 8, 1, margin: 2).Image("skin/white", Palette.Gold.WithAlpha(0.6f));
            heading.Move(0, -3).Text(Row(SquadText.Groups + group), 14, Align.Center);
        }

        view.list_squad = room.Top(Cell, gap: 0).GuiSquads(KindIcons.Length);
        view.list_squad.objects = [.. KindIcons.Select((icon, kind) => new ClassSLObject { index = kind, res_image = "icons/" + icon })];
        LabelKeys(room, KindKeys);
        top.Against(Align.Top, 560, 32, PanelHeight + Margin + 6).Panel(Ground.Glass, 4).Text(Words.Live(Hint), 16, Align.Center);
    }

    private string Hint()
    {
        bool picked = view.list_squad.objects[view.list_squad.select_num].image_active is not null;
        return sc_language.instance[view.target_pos ? SquadText.PlaceHint
            : view.SelectedSquad.Alive() && view.list_squad_type.Enabled ? SquadText.Kinds + view.list_squad.select_num
            : picked && !view.SelectedSquad.Alive() ? SquadText.NobodyHint
            : SquadText.ChooseHint];
    }

    private void BuildOrders(Area bottom)
    {
        var row = bottom.Against(Align.Bottom, Cell * 14 + Margin * 8, PanelHeight, Margin).Group("Orders");
        footer = row.Rect;
        view.list_squad_type = Strip(row, SquadText.Formation, FormationKeys,
            ("scattered", SquadText.Loose), ("block", SquadText.Square), ("open-block", SquadText.OpenSquare), ("line", SquadText.Line),
            ("open-line", SquadText.OpenLine));
        view.list_squad_command = Strip(row, SquadText.Order, OrderKeys,
            ("charge", SquadText.Charge), ("defend", SquadText.Halt), ("up", SquadText.Advance), ("follow", SquadText.Follow),
            ("hold", SquadText.GoToPlace));
        view.list_catapult_command = Strip(row, SquadText.Target, TargetKeys,
            ("attack", SquadText.Anything), ("helmet", SquadText.Soldiers), ("catapult", SquadText.Engines), ("castle", SquadText.Gate));
    }

    private gui_list_squad_type Strip(Area row, SquadText name, Key[] keys, params (string Icon, SquadText Caption)[] choices)
    {
        var panel = row.Left(Cell * choices.Length + Margin * 2, Margin).Group("Strip");
        var room = panel.Panel(Ground.Slate, Margin);
        var heading = room.Top(22, gap: 0).Inset(4, 0).Move(0, -2);
        var list = room.Top(Cell, gap: 0).GuiStrip<gui_list_squad_type>();
        list.element = [.. choices.Select(choice => new ClassGiuInvListST { res_texture = "icons/" + choice.Icon })];
        heading.Text(Row(name), 15);
        heading.Strong(Words.Live(() => sc_language.instance[choices[list.select_index].Caption]), 15, Align.Right, Palette.Gold);
        LabelKeys(room, keys);
        strips.Add((panel.Entity, list));
        return list;
    }

    private void BuildCorners(Area canvas)
    {
        var right = canvas.Pinned(Align.BottomRight).Against(Align.BottomRight, 150, 100, Margin + 6);
        view.but_back = right.Bottom(44).GuiButton(Words.Live(() => sc_language.instance[SquadText.Back]), main: true);
        var zoom = right.Columns(2);
        view.button_zoom_minus = zoom[0].GuiButton(icon: "minus");
        view.button_zoom_plus = zoom[1].GuiButton(icon: "plus");

        var joystick = canvas.Pinned(Align.BottomLeft).Against(Align.BottomLeft, 190, 190, Margin).Group("joystick");
        (view.joystick, pad) = (joystick.Entity, joystick.Rect);
        var room = joystick.Panel(Ground.Glass, Margin);
        var title = room.Top(30);
        view.but_target_close = title.Right(30).GuiButton(icon: "cross");
        title.Text(Row(SquadText.Pad), 15);
        var cross = room.Middle(120, 120);
        cross.Against(Align.Top, 36, 36).Image("up");
        cross.Against(Align.Bottom, 36, 36).Image("down");
        cross.Against(Align.Left, 36, 36).Image("left");
        cross.Against(Align.Right, 36, 36).Image("right");
    }
}

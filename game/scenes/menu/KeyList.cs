using Oathfield.Art.Skinning;
using Oathfield.Campaign;
using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The keys of the battle and of the map, as the menus and the options list them.</summary>
internal static class KeyList
{
    public const int TitleRow = 73;

    private const float LineHeight = 26;

    public static void Fill(Area page)
    {
        var halves = page.Columns(2, 48);
        halves[0].Heading(Option(102));
        Line(halves[0], Option(79), "W  A  S  D");
        Line(halves[0], Option(80), Option(97));
        Line(halves[0], Option(81), Name(BattleKeys.Attack));
        Line(halves[0], Option(82), Name(BattleKeys.Block));
        Line(halves[0], Option(83), Words.Live(() => $"{BattleKeys.Weapons},  1-9,  {Wheel}"));
        Line(halves[0], Option(84), Name(BattleKeys.Use));
        Line(halves[0], Option(85), Name(BattleKeys.Zoom));
        Line(halves[0], Option(86), Name(BattleKeys.Pace));
        Line(halves[0], Menu(66), Name(BattleKeys.AimAssist));
        Line(halves[0], Option(93), Name(BattleKeys.Ready));

        halves[1].Heading(Option(103));
        Line(halves[1], Option(88), Name(BattleKeys.Squads));
        Line(halves[1], Option(89), Name(BattleKeys.Camera));
        Line(halves[1], Option(90), Words.Live(() => $"{BattleKeys.CameraDistance} + {Wheel}"));
        Line(halves[1], Option(94), Name(BattleKeys.FreeCamera));
        Line(halves[1], Option(91), Name(BattleKeys.FreePointer));
        Line(halves[1], Option(92), Name(BattleKeys.HideScreen));
        Line(halves[1], Option(74), Name(Key.F11));
        Line(halves[1], Title(texts => texts.gwn_other[98]), Name(Key.Escape));

        // A custom battle and the campaign's have no other players to call to.
        halves[1].Top(8, 0);
        halves[1].Heading(Option(106));
        Line(halves[1], Option(87), Name(BattleKeys.Voice));
        Line(halves[1], Option(95), Name(Key.Tab));
        Line(halves[1], Option(96), Name(Key.Enter));
        Line(halves[1], Title(texts => $"{texts.menu_button[0]} / {texts.menu_button[1]}"), $"{BattleKeys.VoteYes} / {BattleKeys.VoteNo}");
    }

    public static void FillForMap(Area page)
    {
        var halves = page.Columns(2, 48);
        foreach (var (number, (button, name)) in CampaignKeys().Index())
        {
            Line(halves[number / 7], name, button);
        }
    }

    private static (Words Keys, Words Deed)[] CampaignKeys() =>
    [
        (Option(98), Option(79)),
        ("W  A  S  D", Option(80)),
        (Option(100), Option(90)),
        (KeyOf(HeadUpButton.Save), Title(texts => texts.global_menu[4])),
        (KeyOf(HeadUpButton.Menu), Title(texts => $"{texts.Back} / {texts.gwn_other[98]}")),
        (NameOf(Key.F11), Option(74)),
        (KeyOf(HeadUpButton.Map), Title(texts => texts.global_menu[1])),
        (KeyOf(HeadUpButton.Squad), Title(texts => texts.global_menu[2])),
        (KeyOf(HeadUpButton.Player), Title(texts => texts.global_menu[5])),
        (KeyOf(HeadUpButton.Inventory), Title(texts => texts.other[14])),
        (KeyOf(HeadUpButton.States), Title(texts => texts.global_menu[3])),
        (KeyOf(HeadUpButton.Title), Title(texts => texts.map_labels[2])),
        (KeyOf(HeadUpButton.Task), Title(texts => texts.map_labels[3])),
        (KeyOf(HeadUpButton.Shop), Title(texts => texts.map_labels[4])),
    ];

    private static string KeyOf(HeadUpButton button) => NameOf(global_windows.ButtonKeys[(int)button]);

    private static string Wheel => sc_language.instance.menu_options[100];

    private static Words Name(Key key) => key switch
    {
        Key.Mouse0 => Option(98),
        Key.Mouse1 => Option(99),
        Key.Space => Option(101),
        _ => NameOf(key),
    };

    public static string NameOf(Key key) => key switch
    {
        Key.LeftShift => "Shift",
        Key.LeftControl => "Ctrl",
        Key.Escape => "Esc",
        _ => key.ToString(),
    };

    private static void Line(Area column, Words deed, Words keys)
    {
        var line = column.Top(LineHeight, 3);
        line.Right(164).Panel(Ground.Slate, 0).Inset(8, 0).Strong(keys, 15, Align.Center, Palette.PaleGold);
        line.Text(deed);
    }
}

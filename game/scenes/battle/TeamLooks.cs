using Oathfield.Art.Heraldry;

namespace Oathfield.Scenes;

/// <summary>How the teams are told apart: their colours, banners and the signals about their flags.</summary>
public static class TeamLooks
{
    /// <summary>Every map is made for two teams.</summary>
    public const int Teams = 2;

    /// <summary>Blue against red: green would be lost in the grass.</summary>
    private static readonly int[] NameRows = [2, 1, 0];

    /// <summary>A small shield's point with a dark rim, which holds against sky, snow and grass alike.</summary>
    private static readonly Texture Pointer = Texture.Painted(64, 64, static (u, v) =>
    {
        float inside = MathF.Min(0.9f - v, (v - 0.04f - 1.8f * MathF.Abs(u - 0.5f)) / 2);
        float bright = float.Lerp(0.18f, 1, Maths.Ease(0.04f, 0.07f, inside));
        return new Color(bright, bright, bright, Maths.Ease(-0.015f, 0.015f, inside));
    });

    public static IReadOnlyList<Color> Colours { get; } = [Color.Hex(0x4C8DF0), Color.Hex(0xE8483A), Color.Hex(0x58B858)];

    [Resource("flag_39")]
    public static Sprite FirstBanner() =>
        HeraldryPainter.Flag(new Arms(Field.Plain, Tincture.Blue, Tincture.Gold, Charge.Lily, Tincture.Gold));

    [Resource("flag_37")]
    public static Sprite SecondBanner() =>
        HeraldryPainter.Flag(new Arms(Field.Plain, Tincture.Red, Tincture.Gold, Charge.Eagle, Tincture.Gold));

    public static Texture[] Banners() =>
        [Resources.Need<Texture>("flag_39"), Resources.Need<Texture>("flag_37"), Resources.Need<Texture>("flag_37")];

    public static void Fill(sc_game game)
    {
        game.team_info = [.. Enumerable.Range(0, Teams).Select(Info)];
        game.team_controll = [.. Enumerable.Range(0, Teams).Select(_ => new ClassTeamControll())];
        game.team_color = [.. Colours.Select(colour => new ClassTeamColor
        {
            color = colour,
            mat_team_point = new Material("Team point") { Color = colour, Shading = Shading.Flat, MainTexture = Pointer },
            mat_select_point = new Material("Squad patch") { Color = colour, Shading = Shading.Overlay },
        })];
    }

    private static ClassTeamInfo Info(int team) => new()
    {
        all_mod = new() { name = NameRows[team] },
        flag_material = new Material("Team flag"),
        flag_taken = BattleTables.Sounds(0.8f, "horn-attack"),
        flag_droped = BattleTables.Sounds(0.8f, "war-drum"),
        flag_returned = BattleTables.Sounds(0.8f, "horn-gather"),
        flag_scored = BattleTables.Sounds(0.9f, "crowd-cheers"),
    };
}

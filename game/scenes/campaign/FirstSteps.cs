/*
 * Shows one piece of advice at the top of the screen, chosen anew each late frame from the
 * player's fame, buildings, men, money and shares.
 */
namespace Oathfield.Scenes;

/// <summary>A line over the map that tells a beginner what to do next, until he has made a name.</summary>
internal sealed class FirstSteps : Component
{
    private const int SmallestBand = 10, KnownAtFame = 50;

    private readonly sc_global_game game;
    private readonly Entity plate;
    private readonly UiText words;

    public FirstSteps(Area screen, sc_global_game game)
    {
        this.game = game;
        var panel = screen.Against(Align.Top, 600, 44, 8).Panel(Ground.Glass);
        plate = panel.Entity;
        // Lets clicks on the plate through to the map.
        plate.Get<UiImage>()!.TakesPointer = false;
        panel.Left(28).Image("scroll");
        words = panel.Strong(size: 16, align: Align.Center);
    }

    protected override void OnLateFrame()
    {
        var info = game.script_info;
        plate.Active = info.fame < KnownAtFame && info.GetPlayerClan().building.Count == 0;
        if (!plate.Active)
        {
            return;
        }

        bool landed = game.buildings.Exists(static place => place.script_build!.old_buisness.Contains(true));
        // The first need that applies wins. With 12 men, 1600 in money and no share, it is
        // BuyLand; bisnes[0] has to be the cheapest for that.
        words.Text = game.language[info.player_global_unit.unit_count < SmallestBand ? MapText.GetMen
            : !landed && info.money >= game.bisnes[0].price ? MapText.BuyLand
            : MapText.HuntBandits];
    }
}

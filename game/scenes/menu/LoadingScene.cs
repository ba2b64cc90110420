using Oathfield.Art.Skinning;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>What is seen between two scenes: a picture of where the player is going, how far the way has come, and a tip.</summary>
[Scene(nameof(EnumScene.Loading), (int)EnumScene.Loading)]
public sealed class LoadingScene : Scene
{
    private const int CastleMap = 2;

    public override void Build()
    {
        CoreObjects.Build();
        var maps = StateObjects.InfoSimple().map;
        var goal = maps.Find(map => map.name_level == Prefs.GetString(sc_info_simple.LoadingLevelKey)) ?? maps[CastleMap];
        var screen = Ui.Screen("Loading");
        screen.Backdrop("skin/vignette").Color = Color.Black;
        screen.Backdrop("skin/oak").Color = Color.Hex(0x8C847C);

        var column = screen.Middle(600, 688).On(Ground.Board);
        column.Top(128, 8).Middle(384, 128).Image("skin/wordmark");
        MenuParts.Framed(column.Top(400, 20), goal.res_image.path);
        var bar = column.Top(14).Bar(Palette.Gold);
        column.Top(28).Text(Title(texts => texts[CampaignText.Loading]), 18, Align.Center, Palette.PaleGold);
        column.GuiLabel(size: 17, align: Align.Center, wrap: true).Entity.Add(new sc_help { text = [.. TextLibrary.Shared["tips"]] });
        screen.Root.Add(new Filling(bar, screen.Root.Add<SceneJourney>()));
        Input.PointerCaught = false;
    }

    /// <summary>The bar creeps on while the journey waits to set out, and then follows it.</summary>
    private sealed class Filling(UiImage bar, SceneJourney journey) : Component
    {
        private const float Waiting = 0.8f;

        protected override void OnCreate() => bar.Fill = 0;

        protected override void OnLateFrame() =>
            bar.Fill = MathF.Max(Maths.MoveTowards(bar.Fill, Waiting, Waiting * Time.UnscaledDelta), journey.Progress);
    }
}

using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

public sealed class FailedSaveTests : IDisposable
{
    private readonly LiveCampaign map = new();

    public FailedSaveTests()
    {
        Info.fame = 10;
        Info.Save();
        Directory.CreateDirectory(Path.Combine(DataFolder.Path, Prefs.FileName + FileStore.Waiting));
        Info.fame = 20;
    }

    public void Dispose() => map.Dispose();

    [Fact]
    public void ASaveThatFailsAsTheMapIsLeftIsToldOnTheNextMap()
    {
        map.Reload();
        map.Stage.Tick();

        Assert.Equal(10, Info.fame);
        Assert.Contains(sc_info.FailedSaveMessage, News);
    }

    [Fact]
    public void SaveAndQuitStaysInACampaignThatCouldNotBeSaved()
    {
        Windows.OpenWindow(EnumGWN.menu, true);
        map.Stage.Tick();
        Windows.Opened<gwn_menu>()!.button[gwn_menu.Quit]!.down_pressed = true;
        map.Stage.Tick(2);

        Assert.False(App.IsQuitting);
        Assert.Contains(sc_info.FailedSaveMessage, News);
    }
}

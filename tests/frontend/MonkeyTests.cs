using Oathfield.Tools;

namespace Oathfield.Tests;

public sealed class MonkeyTests
{
    [Fact]
    public void APlayerWhoDoesAnythingMeetsNoFault()
    {
        using var stage = new Stage();
        Monkey.Play("22", "2", "8");
        Assert.Empty(stage.Journal.Errors);
        Assert.True(SceneLoader.UnloadCount >= 4 && sc_main_menu.instance.Alive());
    }

    [Fact]
    public void NorDoesHeOnCampaign()
    {
        using var stage = new Stage();
        Monkey.PlayCampaigns("2", "1", "4");
        Assert.Empty(stage.Journal.Errors);
        Assert.True(SceneLoader.UnloadCount >= 4 && sc_main_menu.instance.Alive());
    }
}

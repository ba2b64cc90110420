using Oathfield.Scenes;

namespace Oathfield.Tests;

/// <summary>The profile file, the road between scenes, and the object that travels it.</summary>
public sealed class ProfileTests : IDisposable
{
    private const string Here = "test-profile", Waiting = "test-profile-loading", There = "test-profile-map";

    private readonly Stage stage = new();

    public ProfileTests() => stage.Load(Here);

    private static sc_info_simple Profile => sc_info_simple.instance;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AFirstStartMakesTheFilesAndAProfileThatComesBack()
    {
        Assert.Equal(71, Directory.GetFiles(DataFolder.Path, "S*.xml").Length);
        Assert.Matches("^[0-9a-zA-Z]{50}$", Profile.prifile_info.id);
        string name = Profile.prifile_info.name;
        Assert.Matches(@"^Player \d{1,4}$", name);
        stage.Load(Here);
        Assert.Equal(name, Profile.prifile_info.name);

        var saved = Profile.prifile_info;
        (saved.name, saved.ban, saved.ban_min, saved.avatar) = ("Ёж <\"&\">", true, 15, 3);
        Profile.SaveProfile();
        stage.Load(Here);
        Assert.Equivalent(saved, Profile.prifile_info, strict: true);
    }

    [Theory]
    [InlineData("!!!")]
    [InlineData("bm90IHhtbA==")]
    [InlineData("PHJvb3QgaWQ9IngiIG5hbWU9InkiLz4=")]
    public void ADamagedProfileFallsBackToThePreferencesAndIsKept(string damaged)
    {
        DataFolder.Write(sc_info_simple.ProfileFile, damaged);
        Prefs.SetString("p_n", "Aldric");
        Prefs.SetInt("graphics", 99);
        stage.Load(Here);
        Assert.Equal(("Aldric", 50), (Profile.prifile_info.name, Profile.prifile_info.id.Length));
        Assert.Equal(damaged, DataFolder.Read(sc_info_simple.ProfileFile + ".damaged"));
    }

    [Fact]
    public void AProfileThatCannotBeOpenedForAMomentIsNotReplaced()
    {
        string id = Profile.prifile_info.id;
        stage.Forgiving = true;
        using (File.Open(Path.Combine(DataFolder.Path, sc_info_simple.ProfileFile), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            stage.Load(Here);
            Assert.NotEqual(id, Profile.prifile_info.id);
        }

        stage.Load(Here);
        Assert.Equal(id, Profile.prifile_info.id);
    }

    [Fact]
    public void TheLoadingSceneLeadsOnlyToListedScenes()
    {
        Time.Scale = 0;
        Profile.LoadScene(EnumModScene.GlobalMap, true);
        stage.Tick(30);
        Assert.Equal(Waiting, SceneLoader.ActiveName);
        Assert.True(stage.TickUntil(() => SceneLoader.ActiveName == There, 2));

        Profile.LoadScene(There, true);
        Prefs.SetString(sc_info_simple.LoadingLevelKey, "test-campaign");
        Assert.True(stage.TickUntil(() => SceneLoader.ActiveName == Here, 2));

        stage.Forgiving = true;
        Profile.LoadScene("test-campaign", false);
        Assert.False(SceneLoader.IsLoading);
    }

    [Fact]
    public void TheHandOffSurvivesALoadWithoutTheMapsComponents()
    {
        var handOff = StateObjects.FightInfo().Get<sc_fight_info>()!;
        handOff.FU_1.Add(new ClassGlobalMapUnit { unit = [new()], script_unit = new Entity { Active = false }.Add<sc_global_unit>() });
        handOff.AddMessage(32, Color.Red);
        stage.Tick();
        stage.Load(There);

        Assert.Same(handOff, sc_fight_info.instance);
        Assert.Equal((null, 1), (handOff.FU_1[0].script_unit, handOff.FU_1[0].unit.Count));
        Assert.Equal((1, 0), (handOff.TakeMessages().Count, handOff.TakeMessages().Count));
    }

    [Fact]
    public void ATownKeepsItsBooksUntilAnotherIsVisited()
    {
        var (handOff, campaign) = (new sc_fight_info(), StateObjects.Info());
        campaign.global_unit = [.. Records.Make<ClassGlobalMapUnit>(3)];
        handOff.LoadBuildInfo(1, campaign);
        int[] books = [.. handOff.build_info.books];
        Assert.InRange(books.Distinct().Count(), 3, 5);

        campaign.GetWhereabouts(campaign.current_mod.hero[2]).building = 1;
        handOff.LoadBuildInfo(1, campaign);
        Assert.Equal(books, handOff.build_info.books);
        Assert.Equal([2], handOff.build_info.heroes);

        campaign.book = campaign.book[..2];
        handOff.LoadBuildInfo(2, campaign);
        Assert.Equal((2, campaign.current_mod.hero.Count), (handOff.build_info.books.Count, handOff.build_info.heroes_info.Count));
    }

    [Scene(Here)]
    [Scene(Waiting)]
    [Scene(There)]
    private sealed class Stop : Scene
    {
        public override void Build()
        {
            CoreObjects.Build();
            StateObjects.InfoSimple().scenes = [Here, Waiting, There];
            if (Name == Waiting)
            {
                new Entity().Add<SceneJourney>();
            }
        }
    }
}

namespace Oathfield.Tests;

public sealed class StorageTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void PreferencesReachTheDiskAtTheEndAndKeepTheirKinds()
    {
        using (new Stage(dataFolder: folder))
        {
            Prefs.SetInt("count", -3);
            Prefs.SetFloat("volume", 0.1f);
            Prefs.SetString("name", "i:Æthel\n\"red\"");
            Assert.Empty(Directory.GetFiles(folder));
        }

        using var stage = new Stage(dataFolder: folder);
        Assert.Equal((-3, 0.1f, "i:Æthel\n\"red\""), (Prefs.GetInt("count"), Prefs.GetFloat("volume"), Prefs.GetString("name")));
        Assert.Equal((0, "", false), (Prefs.GetInt("name"), Prefs.GetString("absent"), Prefs.Has("absent")));
        Assert.Throws<ArgumentException>(() => DataFolder.Write("../outside", ""));
    }

    [Fact]
    public void DamagedPreferencesAreSetAsideRatherThanLost()
    {
        File.WriteAllText(Path.Combine(folder, Prefs.FileName), "{ \"cut\": \"i:");
        using var stage = new Stage(dataFolder: folder);

        Assert.Equal(0, Prefs.GetInt("cut"));
        Assert.Equal("{ \"cut\": \"i:", DataFolder.Read(Prefs.FileName + ".damaged"));
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("a folder")]
    [InlineData("locked for a start")]
    [InlineData("locked for good")]
    public void PreferencesThatCannotBeReadComeFromTheirSpareCopyAndAreNotWrittenOver(string state)
    {
        string file = Path.Combine(folder, Prefs.FileName), document = new('x', 1000);
        using (new Stage(dataFolder: folder))
        {
            Prefs.SetInt("saved", 1);
            Prefs.SetString("document", document);
        }

        var holder = state is "missing" or "a folder" ? null : File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None);
        if (holder is null)
        {
            File.Delete(file);
        }

        if (state == "a folder")
        {
            Directory.CreateDirectory(Path.Combine(file, "kept"));
        }

        using (new Stage(dataFolder: folder))
        {
            Assert.Equal(1, Prefs.GetInt("saved"));
            if (state == "locked for a start")
            {
                holder!.Dispose();
            }

            Prefs.SetInt("later", 2);
        }

        holder?.Dispose();
        using var stage = new Stage(dataFolder: folder);
        Assert.Equal((1, 2), (Prefs.GetInt("saved"), Prefs.GetInt("later")));
        Assert.Equal(state == "locked for a start", Prefs.GetString("document") == document);
        Assert.Equal(
            state == "locked for good",
            Directory.GetFiles(folder, "*.unread").Any(old => File.ReadAllText(old).Contains(document)));
    }

    [Fact]
    public void TwoGamesOnOneFolderStoreOnlyWhatEachHasChanged()
    {
        using (new Stage(dataFolder: folder))
        {
            Prefs.SetInt("volume", 50);
        }

        using var idle = new Stage(dataFolder: folder);
        Prefs.SetDefault("hero", "Player");
        using (new Stage(dataFolder: folder))
        {
            Prefs.SetString("hero", "Edric");
            Prefs.Delete("volume");
            DataFolder.WriteTogether([new("army", "a hundred men")], _ => Assert.Fail("The army was not written."));
            Assert.True(DataFolder.TryClaim());
            idle.Enter();
            Assert.False(DataFolder.TryClaim());
        }

        idle.Enter();
        Prefs.SetInt("music", 7);
        Prefs.Save();
        Prefs.SetInt("music", 8);
        Prefs.Save();
        Assert.Equal((true, "Edric", 8), (Prefs.Refresh(), Prefs.GetString("hero"), Prefs.GetInt("music")));
        Assert.Equal((false, "a hundred men", true), (Prefs.Has("volume"), DataFolder.Read("army"), DataFolder.TryClaim()));
    }

    [Fact]
    public void AFolderThatCannotBeMadeRefusesWritingButNotPlaying()
    {
        File.WriteAllText(Path.Combine(folder, "file"), "");
        using var stage = new Stage(dataFolder: Path.Combine(folder, "file", "game"));
        Prefs.SetInt("count", 3);
        Prefs.Save();
        Assert.Equal((3, 1), (Prefs.GetInt("count"), stage.Journal.ErrorCount));
    }

    [Fact]
    public void AGroupThatCannotTakeItsPlaceIsStillReadAsOne()
    {
        using var stage = new Stage(dataFolder: folder);
        Array.ForEach(["a", "c"], name => DataFolder.Write(name, "old"));
        Directory.CreateDirectory(Path.Combine(folder, "b"));
        int refusals = 0;
        void WriteAll(string text) => DataFolder.WriteTogether([new("a", text), new("b", text), new("c", text)], _ => refusals++);

        WriteAll("new");
        WriteAll("newer");

        Assert.Equal(("new", "new", "new", 1), (DataFolder.Read("a"), DataFolder.Read("b"), DataFolder.Read("c"), refusals));
    }

    [Theory]
    [InlineData("a=old b=old a.new=ne", "old")]
    [InlineData("a=old b=old a.new=new b.new=new", "old")]
    [InlineData("a=old b=old a.new=new b.new=new commit=", "new")]
    [InlineData("a=new b=old b.new=new commit=", "new")]
    [InlineData("a=new b=new commit=", "new")]
    public void WhereverACrashFellAGroupOfFilesIsOfOneMoment(string leftBehind, string expected)
    {
        foreach (string[] file in leftBehind.Split(' ').Select(entry => entry.Split('=')))
        {
            File.WriteAllText(Path.Combine(folder, file[0]), file[1]);
        }

        using var stage = new Stage(dataFolder: folder);

        Assert.Equal((expected, expected), (DataFolder.Read("a"), DataFolder.Read("b")));
        Assert.Equal(2, Directory.GetFiles(folder).Length);
    }
}

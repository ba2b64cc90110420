using M_Pool;
using Oathfield.Scenes;
using static M_LG.sc_lod_controller;

namespace Oathfield.Tests;

public sealed class ServiceTests : IDisposable
{
    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void SettingsKeepChoicesAndMendThoseThatTheirListsLack()
    {
        Prefs.SetInt("music_volume", 0);
        Prefs.SetInt("fps_type", -1);
        Prefs.SetInt("graphics", 99);
        CoreObjects.Settings();
        Assert.Equal((0, 50), (Prefs.GetInt("music_volume"), Prefs.GetInt("volume")));
        Assert.Equal(60, Screen.PictureCap);
        Assert.Equal(14, Drel.sc_settings.current_quality.index);

        Prefs.SetInt("resolution", 2);
        Drel.sc_settings.instance.SetResolution(-1);
        Assert.Equal((-1, 1280, 720), (Prefs.GetInt("resolution"), Screen.Width, Screen.Height));
    }

    [Fact]
    public void HandlesForgetWhatTheyHoldWhenASceneIsUnloaded()
    {
        stage.Load(DrillGroundScene.SceneName);
        var held = new Template("held", () => new Entity());
        var one = new ResourcesTransform { current_transform = held };
        var many = new ResourcesTransforms { current_transform = [held] };
        var named = new ClassObjectRes { transform = new Entity { SurvivesLoads = true } };
        Assert.True(one.Load() == held && many.Load(0) == held && named.transform.Alive());

        stage.Load(DrillGroundScene.SceneName);

        Assert.True(one.Load() is null && many.Load(0) is null && !named.transform.Alive());
    }

    [Fact]
    public void StuckArrowsAreCappedAndExpireOnlyWhileTimeRuns()
    {
        var pool = sc_pool_controller.instance;
        pool.objects.current_transform = [new Template("arrow", () => new Entity()), null];
        var arrows = Enumerable.Range(1, 302).Select(x => pool.PoolInstantiate(0, null, new Vector3(x, 0, 0), Vector3.Zero)).ToList();
        Assert.Same(arrows[0], arrows[301]);
        Assert.Equal(302, arrows[0].Position.X);
        Assert.Equal(2, pool.PoolInstantiate(0, null, Vector3.Zero, Vector3.Zero).Position.X);

        Time.Scale = 0;
        stage.Tick(700);
        Assert.True(arrows[5].Active);
        Time.Scale = 1;
        stage.Tick(610);
        Assert.False(arrows[5].Active);
    }

    [Theory]
    [InlineData(9, 0)]
    [InlineData(10, 1)]
    [InlineData(199, 1)]
    [InlineData(200, -1)]
    [InlineData(-9, 0)]
    [InlineData(-15, -1)]
    public void DetailFollowsDistanceAndView(float ahead, int shownLevel)
    {
        new Entity { Tag = Camera.MainTag }.Add<Camera>();
        var thing = new Entity { Position = new Vector3(0, 0, ahead) };
        Renderer[] levels = [thing.AddChild("near").Add<MeshRenderer>(), thing.AddChild("far").Add<MeshRenderer>()];
        instance.AddLOD(thing, levels, EnumTypeDistance.LOD_Unit, fov: true, clamp: true, size: 0);
        stage.Tick(30);
        Assert.Equal([shownLevel == 0, shownLevel == 1], levels.Select(level => level.Enabled));
    }

    [Fact]
    public void PooledLevelsGoBackWhenTheirObjectIsDestroyed()
    {
        new Entity { Tag = Camera.MainTag }.Add<Camera>();
        int number = sc_pool_controller.instance.AddPool("oak", new Template("oak", () => new Entity()));
        var tree = new Entity { Position = new Vector3(0, 0, 5) };
        var lod = instance.AddLOD(tree, [number], EnumTypeDistance.LOD_GM_Trees, fov: false, clamp: false, size: 0);
        var shown = lod.pools[0].transform!;
        Assert.Equal((true, tree.Position), (shown.Active, shown.Position));

        tree.Destroy();
        stage.Tick(30);
        Assert.False(shown.Active);
        Assert.Empty(instance.lods);
    }

    [Fact]
    public void FinishedSoundSourcesAreReused()
    {
        var sounds = M_SC.sc_sound_controller.instance;
        var clip = Resources.Need<AudioClip>("sounds/click");
        var first = sounds.PlaySound(clip, Vector3.Zero, 1, 10);
        Assert.NotSame(first, sounds.PlaySound(clip, Vector3.Zero, 1, 10));
        stage.Tick(180);
        sounds.PlaySound(clip, Vector3.Zero, 1, 10);
        Assert.Equal(2, sounds.Entity.ChildCount);
    }
}

/*
 * Checks the battle world from the sync text that chooses a landscape to the terrain, plants,
 * shadows, footsteps and weather that come of it. A test that needs a scene opens a Stage first
 * and disposes it at the end; Build then sets up the shared objects and feeds the text to the
 * landscape selector, whose script_terrain holds the result. GroundAt asks physics for the ground,
 * so heights kept by the terrain are compared with what a body would stand on. Prefs, Shaders and
 * sc_weather_new.instance are reached statically, so tests set them after the Stage is open.
 */
using Oathfield.Engine.Rendering;
using Oathfield.Scenes;
using Oathfield.Tools;
using Weather = sc_weather_new.EnumWeather;

namespace Oathfield.Tests;

public class BattlefieldTests
{
    /// <summary>
    /// Landscapes 0 to 11; the sync text test clamps 99 to the same last index, so a new landscape
    /// means changing both.
    /// </summary>
    public static TheoryData<int> AllLandscapes => [.. Enumerable.Range(0, 12)];

    [Theory]
    [MemberData(nameof(AllLandscapes))]
    public void ArmiesFindGentleDryGroundAndTreesStandOnIt(int landscape)
    {
        // Seeding with the landscape number gives each case its own repeatable random draws.
        using var stage = new Stage(seed: landscape);
        // The remainders and the quotient spread the other choices over the twelve cases:
        // landscape 7 gives variant 3, texture 1 and forest 2, with the tree count at its highest,
        // 4.
        var terrain = Build($"{landscape}|0|{landscape % 4}|{landscape / 4}|{landscape % 5}|0|4|").script_terrain!;
        stage.Tick(10);

        for (int yaw = 0; yaw < 360; yaw += 45)
        {
            // Eight points, 45 degrees apart on a circle of radius 135 about the centre. A normal
            // with Y above 0.8 means a slope under about 37 degrees, and only landscapes 9 to 11
            // must also lie above height 0.
            var ground = GroundAt(Quaternion.FromEuler(0, yaw, 0) * Vector3.Forward * 135);
            Assert.True(ground.Normal.Y > 0.8f && (landscape < 9 || ground.Point.Y > 0), $"At {yaw}: {ground.Point}, {ground.Normal}");
        }

        // The team modes put their camps there.
        Assert.True(Physics.IsClear(Vector3.Down * 20, Vector3.Up * 20, 65, LayerMask.Of(Layers.Default)));
        // Assert.All passes on an empty list, so the trees must first be shown to exist.
        Assert.NotEmpty(terrain.trees);
        Assert.All(terrain.trees, tree => Assert.Equal(GroundAt(tree.Position).Point.Y, tree.Position.Y, 0.05f));
        Assert.Contains(terrain.shadow_map!.Pixels, value => value < 200);
        Assert.DoesNotContain(stage.Journal.Lines, line => line.Level != LogLevel.Info);
    }

    [Theory]
    [InlineData("crag")]
    [InlineData("boulder")]
    public void ARockStopsAManWhereItsStoneIsSeen(string kind)
    {
        using var stage = new Stage();
        // The template under test stands at the origin, while a bare mesh of the near detail, with
        // the same height and scale, stands 50 to the right as the reference for what is seen.
        var rock = Resources.Need<Template>($"vegetation/{kind}/888888").Instantiate();
        (rock.Position, rock.LocalScale) = (new Vector3(0, -0.3f, 0), new Vector3(1.5f));
        var (points, indices) = Vegetation.ModelOf(kind).Geometry.Triangles(Detail.Near);
        var seen = new Entity("seen") { Position = rock.Position + Vector3.Right * 50, LocalScale = rock.LocalScale };
        seen.Add(new MeshCollider { Mesh = new CollisionMesh(points, indices) });
        for (int yaw = 0; yaw < 360; yaw += 15)
        {
            var away = Quaternion.FromEuler(0, yaw, 0) * Vector3.Forward * 9;
            // Both rays start 9 out at height 0.4 and run to the middle axis. The point on the
            // reference is moved back by 50 before the two are compared.
            Assert.True(Physics.Raycast(seen.Position.WithY(0.4f) + away, -away, out var stone, 9));
            var surface = stone.Point - Vector3.Right * 50;
            Assert.True(Physics.Raycast(away.WithY(0.4f), -away, out var solid, 9));
            Yard.AssertNear(surface, solid.Point, 0.2f);
            // A ball of radius 0.25 on the visible surface must touch something, which fails if
            // the collider lies too far inside the stone.
            Assert.False(Physics.IsClear(surface, surface, 0.25f, LayerMask.All));
        }
    }

    [Fact]
    public void TheStoredVegetationIsWhatTheToolsMake()
    {
        using var stage = new Stage();
        // Enum values come in ascending order, so this takes the highest relief that is not
        // handmade, and only that one is baked again.
        foreach (var relief in Enum.GetValues<Relief>().Reverse().Where(relief => !BakedNature.Of(relief).IsHandmade).Take(1))
        {
            string stored = ContentFolder.Read(BakedNature.FileOf(relief));
            // Only the stored text has its line endings evened out, so the baker itself has to
            // write plain line feeds.
            Assert.True(stored.ReplaceLineEndings("\n") == NatureBaker.Make(relief), "Run: play tool bake-nature");
        }
    }

    /// <summary>
    /// Fields 0, 2, 3, 4 and 6 of the text are landscape, variant, texture, forest and trees.
    /// Missing fields count as 0, negative ones rise to 0 and those too large fall to the last
    /// choice.
    /// </summary>
    [Theory]
    [InlineData("3|0|2|1|2|0|4|", 3, 2, 1, 2, 4)]
    [InlineData("5|1|", 5, 0, 0, 0, 0)]
    [InlineData("99|99|99|99|99|99|99|", 11, 3, 2, 4, 4)]
    [InlineData("-4|-1|-1|-1|-1|-1|-1|", 0, 0, 0, 0, 0)]
    public void ASyncTextFixesEveryChoice(string text, int landscape, int variant, int texture, int forest, int trees)
    {
        using var stage = new Stage();
        var selector = Build(text);
        var built = selector.script_terrain!;
        // A landscape may have fewer variants than the selector allows, so the expected variant is
        // cut to the last one it has.
        Assert.Equal((landscape, Math.Min(variant, built.variants.Length - 1), texture, forest, trees),
            (selector.current_landscape, built.variant, built.texture, built.forest, built.trees_count));
    }

    /// <summary>
    /// One bad field rejects the whole text, even after a readable landscape as in "3|x|". The last
    /// case has only digits but exceeds a 32-bit integer.
    /// </summary>
    [Theory]
    [InlineData("None")]
    [InlineData("3|x|")]
    [InlineData("99999999999|")]
    public void ATextThatCannotBeReadBuildsNothing(string text)
    {
        using var stage = new Stage();
        Assert.False(Build(text).script_terrain.Alive());
    }

    [Fact]
    public void TilesWrapAroundThePlayableSquare()
    {
        using var stage = new Stage();
        var terrain = TerrainTemplates.Bare(Relief.Plain);
        terrain.SetVariant(3, 3, limits: true);
        // With variant (3, 3) the near tiles are 0, 3, 12 and 15, which wrap round to lie side by
        // side at 0 and 250. Going from index 0 to 3 changes Z, and from 0 to 12 changes X.
        Assert.Equal(
            [(0, 250, 250), (3, 250, 0), (12, 0, 250), (15, 0, 0)],
            terrain.Tiles.Index().Where(tile => !tile.Item.lod)
                .Select(tile => (tile.Index, (int)tile.Item.Entity.LocalPosition.X, (int)tile.Item.Entity.LocalPosition.Z)));
    }

    [Fact]
    public void FootstepsFollowTheClimateAndAreGroundBeyondTheTable()
    {
        using var stage = new Stage();
        var terrain = Build("1|").script_terrain!;
        Assert.Equal((int)EnumFootStep.snow, terrain.GetPointMaterial(3, 0, 4));
        Assert.Equal((int)EnumFootStep.ground, terrain.GetPointMaterial(-400, 0, 4000));
        Assert.Null(terrain.GetPoint(-250.5f, 0, 0));
        // The position (3.5, 4.5) must give the height at (3, 4), so fractions go down to the
        // lower whole metre.
        Assert.Equal(GroundAt(new Vector3(3, 0, 4)).Point.Y, terrain.GetPoint(3.5f, 0, 4.5f)!.height, 0.01f);
    }

    [Fact]
    public void RecordsAreThinnedFromTheEndAndClearingsOverruleKeepAreas()
    {
        List<ClassTerrainObjectInfo> records = [.. Enumerable.Range(1, 250).Select(x => new ClassTerrainObjectInfo { pos = new(x, 0, 0) })];
        // Counted back from the end in hundreds, the first 25 of each hundred stay: 250 to 226,
        // 150 to 126 and 50 to 26. The last, partial hundred also keeps a full 25, so 75 remain
        // and not 62.
        drel_terrain.RemoveObjectsInfoPercent(records, 25);
        Assert.Equal([.. Enumerable.Range(26, 25), .. Enumerable.Range(126, 25), .. Enumerable.Range(226, 25)],
            records.Select(record => (int)record.pos.X));

        ClassObjectsArea keep = new() { radius = 200, greater = true }, clearing = new() { radius = 100 };
        // The clearing takes the 25 records within 100 and the keep area removes nothing while a
        // clearing is listed. Given alone in the next call, on the 50 left over, it removes
        // another 25.
        drel_terrain.CheckAreas(records, [keep, clearing]);
        Assert.Equal(50, records.Count);
        drel_terrain.CheckAreas(records, [keep]);
        Assert.Equal(25, records.Count);
    }

    [Fact]
    public void ARebuildForNewOptionsLeavesNothingOfTheOld()
    {
        using var stage = new Stage();
        var terrain = Build("0|0|0|0|0|0|4|").script_terrain!;
        // The preferences change only after the build, so it is the second pass that must clear
        // away what the first one planted.
        Prefs.SetInt("trees", 0);
        Prefs.SetInt("rocks", 0);
        terrain.SetOptionsObjects();
        Assert.Empty(terrain.Entity.GetAllInChildren<CapsuleCollider>());
        Assert.Empty(terrain.terrain_shadows);
    }

    [Fact]
    public void WithoutWeightsTheFirstTreeAreaIsTaken()
    {
        using var stage = new Stage();
        var terrain = Build("0|0|0|0|0|0|4|").script_terrain!;
        (terrain.tree_area, terrain.tree_area_percents) = (-1, []);
        // The -1 drops the area chosen during Build and the empty list leaves no weights to draw
        // by, so loading has to fall back on index 0.
        terrain.LoadTerrain();
        Assert.Equal(0, terrain.tree_area);
        Assert.NotEmpty(terrain.trees);
    }

    [Fact]
    public void OnlineMoreObjectSetsThanCountersAreStillPlanted()
    {
        using var stage = new Stage();
        var terrain = Build("0|0|0|0|0|0|4|").script_terrain!;
        ClassTerrainObjectInfo In(int set) => new() { create = true, objects_index = set };
        // Seven sets make 6 the last valid index. The record with 99 points past them and must
        // still be planted, hence two entities.
        var sets = Enumerable.Repeat(terrain.Climate!.forest[0].trees[0], 7).ToArray();
        List<Entity> planted = [];
        terrain.connected = true;
        terrain.CreateObjects([In(6), In(99)], planted, sets, [], drel_terrain.EnumObjectType.tree, terrain.tree_parent!, null);
        Assert.Equal(2, planted.Count);
    }

    [Fact]
    public void StampsMultiplyWrapAroundAndAreSkippedOffTheMap()
    {
        using var stage = new Stage();
        var map = Texture.Filled(256, 256, Color.White);
        var terrain = new Entity("Terrain").Add(new drel_terrain { shadow_map = map });
        drel_terrain.ClassLandscapeShadowStamp At(float x, float angle = 0) =>
            new()
            {
                stamp = Texture.Filled(8, 4, Color.Black), position_x = x, position_y = 50, width = 1, height = 1, alpha = 0.4f,
                angle = angle
            };

        // Positions are percentages of the map, so 50 is pixel 128. The two stamps at 0 reach over
        // the left edge to pixel 250 and multiply: 0.6 * 0.6 = 0.36. The one at 100 is skipped
        // with the single warning; wrapped as well, it would darken that pixel to 0.216.
        terrain.ChangeShadowMap([At(0), At(0), At(100), At(50, 90)]);

        Assert.Equal(0.36f, map.GetPixel(250, 128).R, 0.01f);
        // Turned by 90 degrees, the long side of the stamp runs along Y, so the pixel 13 above the
        // centre is darkened and the one 13 to its right stays white.
        Assert.Equal((0.6f, 1), (map.GetPixel(128, 141).R, map.GetPixel(141, 128).R));
        Assert.Single(stage.Journal.Lines, line => line.Level == LogLevel.Warning);
    }

    [Theory]
    [InlineData(Weather.rain, "Rain", 250, 500, 0.3f)]
    [InlineData(Weather.rain_hight, "Rain", 500, 1000, 0.7f)]
    [InlineData(Weather.snow, "Snow", 250, 125, 0)]
    [InlineData(Weather.snow_hight, "Snow", 500, 250, 0)]
    [InlineData(Weather.storm, "Storm", 500, 250, 0)]
    [InlineData(Weather.storm_snow, "Blizzard", 500, 250, 0)]
    public void AWrittenWeatherIsAppliedInTheNextFrameAndNonsenseIsNot(Weather written, string falling, int most, int rate, float wet)
    {
        using var stage = new Stage();
        Build("None");
        // The expected particle limits and rates hold for these settings, so changing either one
        // means changing the table above.
        sc_info_simple.current_quality = new ClassQuality { rain_snow = 50, storm = true };
        Prefs.SetInt("storm_blizzard", 100);
        var weather = sc_weather_new.instance;
        // Snow comes first so that the written weather has something to replace, and the undefined
        // 77 comes last to show that it leaves the written one in place. Each value needs its own
        // tick to be taken up.
        foreach (var value in (Weather[])[Weather.snow, written, (Weather)77])
        {
            weather.weather = value;
            stage.Tick();
        }

        // Exactly one active child proves that the system of the earlier weather was switched off.
        var system = Assert.Single(weather.Entity.Children.ToArray(), child => child.Active).Get<ParticleSystem>()!;
        Assert.Equal((written, falling, most, rate, wet),
            (weather.weather, system.Entity.Name, system.MaxParticles, (int)system.Rate, Shaders.GetFloat("_Rain")));
    }

    [Fact]
    public void PastRainIsNeitherHeardAgainNorLeftOnTheNextScene()
    {
        using var stage = new Stage();
        Build("None");
        var weather = sc_weather_new.instance;
        weather.Weather(Weather.rain);
        weather.Weather(Weather.sunny);
        // Switching the entity off and on must not start the rain sound again once the weather is
        // sunny.
        weather.Entity.Active = false;
        weather.Entity.Active = true;
        Assert.False(weather.audio_source!.IsPlaying);

        // Rain raises the _Rain shader value again, so the 0 after loading can only come from the
        // change of scene.
        weather.Weather(Weather.rain);
        stage.Load("test-pair");
        Assert.Equal(0, Shaders.GetFloat("_Rain"));
    }

    /// <summary>
    /// Sets up the shared objects before the selector that reads the text. An unreadable text such
    /// as "None" yields these objects without a terrain, which is what the weather tests use.
    /// </summary>
    private static drel_landscape Build(string syncText)
    {
        CoreObjects.Build();
        StateObjects.InfoSimple();
        var selector = Landscapes.Build(null);
        selector.CreateLandscapeInfo(syncText);
        return selector;
    }

    /// <summary>
    /// Fails the test at once when there is no ground, so callers can use the hit unchecked.
    /// </summary>
    private static RayHit GroundAt(Vector3 place)
    {
        Assert.True(nc_terrain_info.FindGround(place, Layers.Static, out var hit), $"No ground at {place}");
        return hit;
    }
}

/*
 * Checks the terrain tools, the weather, the shader switch and the landscape of a level by running
 * them in a small stage and reading the resulting entities. The terrain tests cut a relief, run
 * the authoring commands by name or by call, and compare tiles, materials and ground heights with
 * what the cut should give. The weather and field tests instead load a scene and let time pass
 * until the components have reacted. Each test opens its own stage or battle and disposes of it at
 * the end.
 */
using Oathfield.Scenes;
using Oathfield.Tools;

namespace Oathfield.Tests;

public sealed class OlderWorldTests
{
    [Theory]
    [InlineData(4, 4, false, "CreateFULL_4X4")]
    [InlineData(4, 2, false, "CreateFULL_4X4_2Parts")]
    [InlineData(2, 4, true, "CreateWithFonFULL_2X2")]
    public void SplittingPutsEveryPieceIntoTheTileThatItLiesIn(int tiles, int pieces, bool background, string command)
    {
        using var stage = new Stage();
        var tool = CutTerrain.Cut(Relief.Plain, tiles, pieces, background);
        Assert.True(tool.Call(command));
        // Only tiles with exactly the expected number of pieces are counted, because the list can
        // hold others: the 2 by 4 case counts 4 tiles of 16 pieces, yet index 5 is read further
        // down.
        Assert.Equal(tiles * tiles, tool.groups.Count(tile => tile.ChildCount == pieces * pieces));
        foreach (var tile in tool.groups)
        {
            // Positions are taken relative to the tile, so one range fits them all. The range is
            // half open: a piece at 250 belongs to the next tile.
            var corners = tile.GetAllInChildren<MeshRenderer>().ConvertAll(mesh => mesh.Entity.Position - tile.Position);
            Assert.NotEmpty(corners);
            Assert.All(corners, corner => Assert.True(corner is { X: >= 0 and < 250, Z: >= 0 and < 250 }));
        }

        // This comes after the loop because it regroups the pieces: a tile then has a single
        // child, and the pieces hang below that.
        tool.CreateTerrainLod();
        Assert.Equal(pieces * pieces, Assert.Single(tool.groups[5].Children.ToArray()).ChildCount);
    }

    [Fact]
    public void TerrainCommandsDressTrimAndShareTheTiles()
    {
        using var stage = new Stage();
        // The second terrain is only the target that the copy command further down writes to.
        var (terrain, other) = (Split(), Split());
        (var near, var far) = (new Material().SetTexture("_Splat1", Texture.White), new Material());
        (terrain.settings.landscape_materials, terrain.context_menu_target_terrain) = ([near, far], other);

        terrain.SetMaterialsLODS();
        Assert.Equal([near, far, far, far], Looks());
        terrain.SetMaterialsLODS_Split();
        Assert.Equal([near, near, far, far], Looks());
        terrain.SetTexturesSimple();
        // Only a slot that already held a texture gets the simple one. The second slot was empty
        // and has to stay so.
        Assert.Equal((Resources.Need<Texture>("texture_simple_0"), null), (near.GetTexture("_Splat1"), near.GetTexture("_Splat2")));

        terrain.SetVariant(1, 1, limits: true);
        terrain.CopyGroupsInfoNoTP();
        Assert.Same(terrain.Tiles[3].trees, other.Tiles[3].trees);
        terrain.CreateTerrainLod();
        // Four tiles keep all 16 renderers, 4 pieces with 4 levels each, and the other twelve are
        // down to 4 each, which makes 112.
        Assert.Equal(12 * 4 + 4 * 16, terrain.Entity.GetAllInChildren<MeshRenderer>().Count);

        // The query runs again at each call, so it shows the materials as the last command left
        // them.
        IEnumerable<Material?> Looks() => terrain.Tiles[0].Entity.Child(0).GetAllInChildren<MeshRenderer>().Select(mesh => mesh.Material);

        static drel_terrain Split()
        {
            var tool = CutTerrain.Cut(Relief.Plain, 4, 2, background: false);
            tool.CreateFULL_4X4_2Parts();
            return tool.Entity.Add<drel_terrain>();
        }
    }

    [Theory]
    [InlineData("", "variant=8 CreateTerrainLod RecMatrix")]
    [InlineData("2 4 background CreateWithFonFULL_2X2", "RecMatrix")]
    public void WhatAnAuthorHasDoneToATerrainCanBeFoughtOn(string cut, string commands)
    {
        using var stage = new Stage();
        // Splitting an empty string still yields one empty word, so the filter is what makes the
        // first case a terrain without any cut.
        var work = new TerrainWork
        {
            Relief = Relief.Hills,
            Cut = [.. cut.Split(' ').Where(word => word != "")],
            Commands = [.. commands.Split(' ')],
        };
        var terrain = work.Raise();
        terrain.Create();
        foreach (var place in (Vector3[])[new(-200, 0, 150), new(3, 0, 4), new(240, 0, -240)])
        {
            Assert.True(Physics.Raycast(place.WithY(400), Vector3.Down, out var ground, 800, LayerMask.Of(Layers.Ground)));
            // Takes the world point back to the coordinates of the uncut relief, so that the
            // raised ground can be compared with the height the relief gives there.
            var authored = place - terrain.Entity.Position + terrain.variant_offset;
            Assert.Equal(Land.Of(Relief.Hills).HeightAt(authored.X, authored.Z), ground.Point.Y, 0.5f);
        }

        Assert.True(terrain.matrix.Alive());
        Assert.NotEqual(-1, terrain.matrix.GetTexture(400, 400));
    }

    [Fact]
    public void TheOlderWeatherTurnsToNightAndItsShowerEnds()
    {
        using var stage = new Stage();
        stage.Load(DayAndNightScene.SceneName);
        stage.Tick(2);
        var weather = Entity.FindComponent<sc_weather>()!;
        Assert.True(stage.TickUntil(() => weather.time.X == 1, seconds: 60));
        // Once the first part of the time has reached 1, the change is complete: the mode is
        // night, the third part is 1 and the light is out.
        Assert.Equal((sc_weather._Time.night, 1, 0), (weather._time, weather.time.Z, weather.light_0.Intensity));
        Assert.Equal(weather.sky_box_night._index, weather.index);

        weather.Rain();
        // The value has to be seen above zero first. Otherwise the wait for its return to zero
        // could pass without a shower ever having begun.
        Assert.True(stage.TickUntil(() => weather.ground_color > 0.05f && weather.rain_ob!.Active, seconds: 6));
        Assert.True(stage.TickUntil(() => !weather.rain && weather.ground_color == 0, seconds: 300));
        Assert.False(weather.rain_ob!.Active);
        Assert.Empty(stage.Journal.Errors);
    }

    [Theory]
    [InlineData(0, Shading.Plain, 0)]
    [InlineData(1, Shading.Surface, 1)]
    public void TheQualitySwitchChoosesEachGroupsShader(int quality, Shading house, float bumpsAndShine)
    {
        using var stage = new Stage();
        Prefs.SetInt("UseHightQuality", quality);
        var (wall, helmet) = (new Material(), new Material());
        // The groups share one low shader and differ only in the high one, so with quality 0 both
        // come out alike.
        ClassSetShader Group(sc_set_shader.EnumSetShader high, params Material[] materials) =>
            new() { material = materials, hight_shader = high, low_shader = sc_set_shader.EnumSetShader.Mobile_Diffuse };
        // The helmet stands in both groups, and the later one decides: with quality 1 it stays
        // plain but gets bumps and shine, while the wall turns to the surface shading.
        var shaders = new Entity("Switch").Add(new sc_set_shader
        {
            material = [Group(default, wall, helmet), Group(sc_set_shader.EnumSetShader.Mobile_Bumped_Specular, helmet)],
        });
        stage.Tick(2);

        Assert.Equal((house, Shading.Plain), (wall.Shading, helmet.Shading));
        Assert.Equal((bumpsAndShine, bumpsAndShine), (helmet.GetFloat("_Bumps"), helmet.GetFloat("_Shines")));
        Assert.All(shaders.shaders, name => Assert.NotNull(Resources.Load<NamedShader>(name)));
    }

    [Fact]
    public void TheOlderFieldFollowsTheLevelsSettings()
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: OlderFieldScene.SceneName);
        var (field, level) = (Entity.FindComponent<sc_landscape>()!, battle.Game.level_info);
        battle.PlayUntil(() => field.script_landscape.Alive(), 5);
        var first = field.script_landscape;
        level.landscape++;
        // The new landscape gets time to replace the first before texture and trees change, so
        // those two are tested on the landscape that stays.
        battle.Play(0.1f);
        (level.landscape_texture, level.trees) = (9, !level.trees);
        battle.Play(0.1f);

        var (skin, castle) = (field.script_landscape!, field.fon_castle!);
        // Texture 9 of the level has to arrive as index 2, both here and in the castle's own list
        // of textures.
        Assert.Equal((false, 2, level.trees), (first.Alive(), skin.material_index, skin.trees!.Active));
        Assert.Same(castle.tex_castle[2], castle.mesh_castle.Material!.MainTexture);
        Assert.Same(skin.mesh_terrain_plane.Material, castle.mesh_ground.Material);
    }
}

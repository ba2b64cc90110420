/*
 * Checks how markup placed in a level becomes posts for soldiers, and how a level picks its
 * variant and banner. Areas and towers are added either to a running battle or in the BuildLevel
 * of MarkedField, and the posts are then read from the spawn_area of the game settings. Both
 * routes matter, because markup built with its level comes to life together with the ground it has
 * to find.
 */
using Oathfield.Scenes;

namespace Oathfield.Tests;

public sealed class MarkupTests
{
    /// <summary>
    /// The counts fit a square ten to a side: step 1 gives 10 * 10 posts, step 3 gives 3 * 3, and
    /// step 11 none. An ambush area yields posts only when ambushes are laid.
    /// </summary>
    [Theory]
    [InlineData(1, 0, false, false, 100)]
    [InlineData(3, 0, false, false, 9)]
    [InlineData(11, 0, false, false, 0)]
    [InlineData(1, 150, false, false, 0)]
    [InlineData(1, 0, true, false, 0)]
    [InlineData(1, 0, true, true, 100)]
    public void AnAreaPutsItsPostsOnTheGroundWithinReach(float step, float altitude, bool ambush, bool laid, int posts)
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle);
        battle.Fight.set_ambush = laid;
        // The area hangs 5 above the given altitude. From there its posts must drop to the ground
        // at 0, while from 155 the ground is out of reach.
        new Entity { Position = new Vector3(0, altitude + 5, 0) }.Add(new le_soldiers_area { step = step, ambush = ambush, team = 1 });
        battle.Play(0.1f);

        var area = battle.Game.game_setting.spawn_area[1];
        ClassTeamSoldierPoint[] made = [.. area.archer_points, .. area.swordsman_points];
        Assert.Equal(posts, made.Length);
        Assert.All(made, post => Assert.True(MathF.Abs(post.position.Y) < 0.01f && post.ambush == ambush));
    }

    [Fact]
    public void MarkupBuiltWithItsLevelFindsTheGroundAndTurnsWithItsBuilding()
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle, scene: nameof(MarkedField));
        var area = battle.Game.game_setting.spawn_area[0];

        var onTower = Assert.Single(area.archer_points);
        // The tower at x = 10 is turned by 90 degrees, so the post's local offset of 2 along z
        // becomes 2 along x, giving 12, and its own 30 degrees add up to 120.
        Assert.True(Vector3.Distance(new Vector3(12, 7, 0), onTower.position) < 0.01f);
        Assert.Equal(120, onTower.rotation.Y, 0.01f);
        // Each area yields four posts. The area at z = -10 has to come first although it is built
        // second, because the other gives up its priority.
        Assert.Equal([-10, -10, -10, -10, 10, 10, 10, 10], area.swordsman_points.Select(post => MathF.Sign(post.position.Z) * 10));
    }

    [Fact]
    public void ALevelTakesTheVariantAndShowsTheBannerThatTheBattleNames()
    {
        using var battle = new SmallBattle(EnumGameMod.CustomBattle);
        Material[] materials = [new("wall"), new("wall from afar")];
        new Entity().Add(new Drel.sc_level
        {
            materials = materials,
            levels = [new(), new() { materials = [new() { index_lod_1 = 1, color = Color.Red }] }],
        });
        // Made while the team has no flag, so it must hide itself, and it stays hidden after the
        // flag is set below.
        var bare = new Entity().Add<Drel.sc_flag_check>().Entity;
        // Selects the second variant, whose single entry colours material 0 and, through
        // index_lod_1, material 1 as well.
        battle.Game.level_info.level_settings = 1;
        battle.Play(0.2f);
        battle.Game.team[0].flag = 3;
        var flying = new Entity().Add<Drel.sc_flag_check>().Entity;
        battle.Play(0.2f);

        Assert.Equal((Color.Red, Color.Red, false, true), (materials[0].Color, materials[1].Color, bare.Active, flying.Active));
    }

    [Scene(nameof(MarkedField))]
    private sealed class MarkedField : DrillGroundScene
    {
        protected override void BuildLevel()
        {
            base.BuildLevel();
            Level.spawn_area = [new()];
            Point("Late", new Vector3(0, 3, 10)).Add(new le_soldiers_area { step = 5, archers = false, priority = false });
            Point("First", new Vector3(0, 3, -10)).Add(new le_soldiers_area { step = 5, archers = false });
            Point("Tower", new Vector3(10, 0, 0), 90).Add(new le_tower { archer_points = [new(0, 7, 2, 30)] });
            // With percent 0 this tower must give no post, or the Assert.Single above would fail.
            Point("Empty tower", Vector3.Zero).Add(new le_tower { archer_points = [Vector4.Zero], percent = 0 });
        }
    }
}

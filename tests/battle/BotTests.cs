/*
 * Plays small battles and checks what bots do by themselves: seeking enemies, aiming, riding,
 * getting past obstacles and holding posts. xUnit makes a new instance for each case, so each one
 * has a fresh skirmish in field, which Dispose ends afterwards. A test adds men from the shared
 * recruits, may build obstacles with Yard.Box or set a bot's fields by hand, and then lets time
 * pass until a condition holds or a limit runs out. Two tests play in a battle of their own,
 * because they need another Shown or a game mode.
 */
using Oathfield.Scenes;

namespace Oathfield.Tests;

public sealed class BotTests : IDisposable
{
    /// <summary>
    /// The tests share these templates. A variant comes from a with expression, which copies the
    /// recruit and leaves the template as it is.
    /// </summary>
    private static readonly Recruit Swordsman = new(EnumWeaponLocalType.sword) { Bot = true };
    private static readonly Recruit Archer = new(EnumWeaponLocalType.bow) { Bot = true };
    private static readonly Recruit Dummy = new(EnumWeaponLocalType.sword);

    private readonly Skirmish field = new();

    public void Dispose() => field.Dispose();

    [Theory]
    [InlineData(EnumWeaponLocalType.sword, false)]
    [InlineData(EnumWeaponLocalType.spear, false)]
    [InlineData(EnumWeaponLocalType.bow, false)]
    [InlineData(EnumWeaponLocalType.sword, true)]
    [InlineData(EnumWeaponLocalType.bow, true)]
    public void A_bot_finds_a_far_enemy_and_kills_him(EnumWeaponLocalType weapon, bool mounted)
    {
        field.Add(new Recruit(weapon) { Bot = true, Horse = mounted }, team: 0, z: -60, x: 20);
        var victim = field.Add(Dummy, team: 1);
        field.Settle();
        victim.health /= 2;
        Assert.True(field.Until(() => victim.death, 180), $"{victim.health} of {victim.health_max} left");
    }

    [Theory]
    [InlineData(15, 0, false, true, 3, 5)]
    [InlineData(15, 0, true, false, 1, 2)]
    [InlineData(10, 5, false, false, 1, 2)]
    [InlineData(50, 0, false, false, 4.7f, 5.8f)]
    public void The_search_minds_walls_and_height_and_waits_for_far_enemies(
        float z, float height, bool wall, bool found, float soonest, float latest)
    {
        var bot = field.Add(Swordsman, team: 0).script_bot!;
        var foe = field.Add(Dummy, team: 1, z);
        field.Play(0.5f);
        foe.Entity.Position += Vector3.Up * height;
        // The box is built in each case, but without a wall its centre lies at -9 and its top at
        // -4.5, beneath the men. With a wall it reaches from -4.5 to 4.5 and stands at z 5,
        // between the bot and his foe.
        Yard.Box(new Vector3(0, wall ? 0 : -9, 5), new Vector3(9, 9, 1));
        bot.FindEnemyNew();
        // The search is spread over several updates. Running them here in one go, with no tick in
        // between, keeps both men where they were put.
        while (bot.find_enemy_update)
        {
            bot.FindEnemyUpdate();
        }

        Assert.Equal(found, bot.enemy.Alive());
        // The timer holds the wait before the next search: 1 to 2 for a near foe who was not
        // found, but 4.7 to 5.8 for one at 50 m.
        Assert.InRange(bot.find_enemy_timer, soonest, latest);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(20, 1 + 20 / 410f)]
    [InlineData(-10, 1 / (1 + 10 / 450f))]
    public void An_archer_aims_ahead_of_his_enemy_and_above_him(float height, float arcFactor)
    {
        var bot = field.Add(Archer, team: 0).script_bot!;
        var foe = field.Add(Dummy, team: 1);
        // The foe is 30 m away whatever his height: at 20, z is the root of 900 - 400, about 22.4.
        // So only the height changes the arc between the cases.
        foe.Entity.Position = new Vector3(0, height, MathF.Sqrt(900 - height * height));
        foe.current_velocity = Vector3.Right * 5;
        bot.enemy = foe;
        // The lead of 2.475 m is 0.495 s of his 5 m/s. On level ground the aim lies 1.5 + 1.034
        // above his position; at height 20 the second part grows by 20/410 to 1.085.
        Yard.AssertNear(foe.Entity.Position + new Vector3(2.475f, 1.5f + 900 / 870f * arcFactor, 0), bot.CalculateTargetPos());
    }

    [Fact]
    public void A_bot_mounts_a_loose_horse_and_frees_one_that_it_gives_up()
    {
        var man = field.Add(Swordsman, team: 0);
        var horse = field.AddHorse(new Vector3(6, 0, 4));
        Assert.True(field.Until(() => horse.script_man_busy.Alive(), 6));

        horse.Entity.Position = new Vector3(30, 0, 0);
        field.Play(0.1f);
        // The claim is held at both ends, so the horse must have let go of the man and the bot of
        // the horse.
        Assert.False(horse.script_man_busy.Alive() || man.script_bot!.script_horse.Alive());

        horse.Entity.Position = man.Entity.Position + new Vector3(-6, 0, 4);
        Assert.True(field.Until(() => man.use == sc_man.EnumUse.horse, 30));
    }

    [Theory]
    [InlineData(Shown.Baked)]
    [InlineData(Shown.Unseen)]
    public void Attackers_file_through_a_gateway_and_up_the_stairs_to_their_posts(Shown shown)
    {
        using var yard = new Skirmish(shown);
        yard.Game.navmesh = true;
        // The two walls end at x -1.5 and 1.5, which leaves a gateway 3 m wide. Their tops are at
        // 4 and their far face is at z 2.
        Yard.Box(new Vector3(-21.5f, 2, 0), new Vector3(40, 4, 4));
        Yard.Box(new Vector3(21.5f, 2, 0), new Vector3(40, 4, 4));
        for (int step = 0; step < 16; step++)
        {
            // Sixteen steps on the far side rise by 0.25 each. The lowest is at z 8.2; the last is
            // at z 2.2, is 4 high and touches the wall, so the men must pass the gateway before
            // they can climb.
            Yard.Box(new Vector3(-10, (step + 1) / 8f, 2 + (15.5f - step) * 0.4f), new Vector3(2.5f, (step + 1) / 4f, 0.4f));
        }

        List<ClassTeamSoldierPoint> posts =
            [.. Enumerable.Range(0, 8).Select(i => new ClassTeamSoldierPoint { position = new(-14 - 2 * i, 9, 0) })];
        yard.Game.game_setting.spawn_area = [new(), new() { swordsman_points = posts }];
        sc_man[] men = [.. Enumerable.Range(0, 8).Select(i => yard.Add(Swordsman, team: 0, z: -20, x: i * 2))];
        Array.ForEach(men, man => man.TacticCastle(1, 100, 0));

        // The posts are given at height 9, but whoever reaches one stands on the wall at 4, so the
        // distance is measured to that height.
        bool arrived = yard.Until(
            () => men.All(man => Vector3.Distance(man.Entity.Position, man.target_point!.position.WithY(4)) < 1.5f), 90);
        Assert.True(arrived, string.Join(' ', men.Select(man => man.Entity.Position)));
    }

    [Fact]
    public void A_bot_who_was_shut_in_a_nook_finds_out_that_he_can_walk_on()
    {
        Yard.Box(new Vector3(-0.9f, 1, 0), new Vector3(1, 2, 2));
        Yard.Box(new Vector3(0.9f, 1, 0), new Vector3(1, 2, 2));
        Yard.Box(new Vector3(0, 1, -1), new Vector3(3, 2, 1));
        // The lid closes a space 0.8 m wide and 1 m deep around the bot. He has five seconds to
        // fail in it before the lid goes.
        var lid = Yard.Box(new Vector3(0, 1, 1), new Vector3(3, 2, 1));
        var bot = field.Add(Swordsman, team: 0).script_bot!;
        field.Play(1);
        (bot.target_position, bot.target, bot.stop_distance) = (new Vector3(0, 0, 20), true, 1);
        field.Play(5);
        lid.Entity.DestroyNow();
        Assert.True(field.Until(() => !bot.target || bot.Entity.Position.Z > 18, 80), $"{bot.Entity.Position}");
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_bot_gets_past_what_stands_in_its_way_and_halts_at_its_goal(bool mounted, bool ways)
    {
        field.Game.navmesh = ways;
        Yard.Box(new Vector3(0, 1, 12), new Vector3(4, 2, 4));
        var bot = field.Add(Swordsman with { Horse = mounted }, team: 0).script_bot!;
        field.Play(1);
        // The first goal lies behind the box and the second back on the near side. The others are
        // a few metres apart, so he has to turn sharply, each time from where he halted before.
        foreach (var goal in (Vector3[])[new(0, 0, 26), new(1, 0, 0), new(7, 0, 3), new(1, 0, 6), new(-6, 0, 4), new(-7, 0, 9)])
        {
            (bot.target_position, bot.target, bot.stop_distance) = (goal, true, 1);
            bot.Go();
            // He halts within 1 m of the goal, so 1.1 leaves him a tenth to spare. Heights don't
            // count.
            Assert.True(
                field.Until(() => (goal - bot.this_transform.Position).Flat.Length() < 1.1f, 20),
                $"{goal} {bot.this_transform.Position}");
        }
    }

    [Theory]
    [InlineData(EnumGameMod.CaptureFlag)]
    [InlineData(EnumGameMod.Bomb)]
    public void A_bot_brings_the_flag_home_and_the_bomb_to_its_target(EnumGameMod mode)
    {
        using var battle = new SmallBattle(mode);
        Swordsman.Enlist(0, Vector3.Zero, 0);
        SmallBattle.Stand(1, new Vector3(300, 0, 0));
        var bomb = battle.Game.game_setting.bomb;
        // Only the bomb mode reads the bomb. With the flag, success shows in the other team's
        // score, which falls below the score that the mode sets.
        battle.PlayUntil(
            () => mode == EnumGameMod.Bomb
                ? bomb!.condition == sc_bomb.EnumCondition.Planted
                : battle.Game.team[1].score < battle.Game.CurrentMode.score,
            170);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Holders_start_on_their_posts_and_a_post_returns_when_its_man_dies(bool mounted)
    {
        ClassTeamSoldierPoint held = new() { position = new Vector3(5, 0, 5), rotation = new Vector3(0, 90, 0) };
        ClassTeamSoldierPoint start = new() { position = new Vector3(-5, 0, 5), type = EnumSoldierPoint.spawn };
        var area = new ClassSpawnArea { archer_points = [held, start] };
        field.Game.game_setting.spawn_area = [area, new()];
        sc_man[] men = [.. Enumerable.Range(0, 3).Select(i => field.Add(Archer with { Horse = mounted }, team: 0, x: i * 2))];
        Array.ForEach(men, man => man.TacticCastle(0, 100, 0));
        field.Settle();

        // Only the first man gets the post to hold. The second merely starts at the spawn point,
        // so he has no target point and nothing to do.
        Assert.Equal([held, null, null], men.Select(man => man.target_point));
        Assert.Equal([EnumBotDoing.tactic_defence, EnumBotDoing.none, EnumBotDoing.none], men.Select(man => man.script_bot!.doing));
        Yard.AssertNear(held.position, men[0].Entity.Position.Flat, 0.2f);
        Yard.AssertNear(start.position, men[1].Entity.Position.Flat, 0.2f);
        Assert.Equal(90, men[0].Entity.Euler.Y, 1f);

        men[0].Damage(1e6f, Vector3.Zero, 0, null, HitSide.FromPosition, EnumDamageType.none);
        // Points leave the list when they are given out. The death brings back the held post
        // alone, while the spawn point stays used up.
        Assert.Same(held, Assert.Single(area.archer_points));
    }
}

using Oathfield.Engine.Rendering;
using Oathfield.Scenes;
using static EnumGameMod;

namespace Oathfield.Tests;

public sealed class TeamModeTests
{
    [Theory]
    [InlineData(Standard)]
    [InlineData(BattleOfNations)]
    [InlineData(WeaponRace)]
    [InlineData(Mercenaries)]
    [InlineData(CaptureFlag)]
    [InlineData(Bomb)]
    [InlineData(Dynamic)]
    [InlineData(OneKick)]
    public void BotsFightAGameToItsEndAndTheNextBeginsWithSidesChanged(EnumGameMod mode)
    {
        using var battle = new SmallBattle(mode, bots: 7, () => Prefs.SetInt("team_0", mode == Mercenaries ? 23 : 1));
        var game = battle.Game;
        game.Spectator();

        // A flag or a bomb may win the game before anybody falls.
        game.team.ForEach(side => side.score = 100);
        battle.PlayUntil(() => game.all_player_info.Exists(record => record.kills > 0), 1000);
        game.team.ForEach(side => side.score = mode.CountsDeaths ? 5 : 1);
        game.game_timer = mode == Standard ? 0 : Math.Min(game.game_timer, 120);

        battle.PlayUntil(() => game.game_condition == EnumGameCondition.restart_game, 1000);

        Assert.Contains(game.team, side => side.score < 1);
        Assert.Contains(game.all_player_info, record => record.kills > 0);

        battle.PlayUntil(() => game.round_condition != EnumRoundCondition.clear_scene, 11);
        Assert.Equal([1, 0], game.team.Select(side => side.spawn_area_index));
        Assert.All(game.team, side => Assert.Equal((game.CurrentMode.score, 0), (side.score, side.man.Count)));
        Assert.All(game.all_player_info, record => Assert.Equal((0, game.CurrentMode.start_money), (record.kills, record.money)));
    }

    [Fact]
    public void SpareHorsesWearTheColoursOfTheirSide()
    {
        using var battle = new SmallBattle(BattleOfNations, bots: 2);
        battle.PlayUntil(() => battle.Game.team_controll.TrueForAll(side => side.horse.Exists(horse => horse.body.Alive())), 20);
        foreach (var horse in battle.Game.team_controll.SelectMany(side => side.horse))
        {
            Assert.Same(Liveries.Of(horse.team_spawn, 0), horse.body!.Get<Figure>()!.Livery);
        }
    }

    [Fact]
    public void TheShipsChangeColoursWithTheTeams()
    {
        using var battle = AfterChangingEnds("BattleSea");
        var ships = battle.Stage.Roots.Single(root => root.Name == "Grappled ships").Children.ToArray();
        Assert.Equal([1, 1, 0, 0], ships.Select(ship =>
            battle.Game.team.FindIndex(side => ship.Find("Sail")!.Get<MeshRenderer>()!.Material == side.man[0].Livery)));
    }

    [Fact]
    public void ACampChangesColoursWithTheTeams()
    {
        using var battle = AfterChangingEnds("BattleField");
        var game = battle.Game;
        var (camera, system, start) = (Camera.Main!, Stage.Get<RenderSystem>(), game.game_setting.spawn_area[0].area[0].Entity);
        camera.Entity.SetPose(start.Position + Vector3.Up * 2, Quaternion.Look(start.Position.Flat));
        do
        {
            system.Collect(camera);
        }
        while (system.Queue.AwaitModels());

        // Only arms that are to be seen have a slot.
        Assert.Equal([false, true], game.team.Select((side, team) => Liveries.Of(team, side.clan).MainTexture!.ArmsSlot > 0));
    }

    [Fact]
    public void AHorseThatFellLiesThereUntilTheRoundIsCleared()
    {
        using var battle = new SmallBattle(BattleOfNations, bots: 2);
        var game = battle.Game;
        var horse = game.CreateHorse(Recruit.Middling(EnumObjectType.Horses), Vector3.Zero, Vector3.Zero);
        battle.Play(1);
        horse.Death();
        game.WinnerRound();
        battle.PlayUntil(() => game.round_condition == EnumRoundCondition.clear_scene, 11);
        Assert.True(horse.Alive());
        battle.PlayUntil(() => game.round_condition == EnumRoundCondition.play, 11);
        Assert.False(horse.Alive());
    }

    [Fact]
    public void AStandardRoundWaitsForThePlayerAndPaysWinnersAndLosers()
    {
        using var battle = new SmallBattle(Standard, bots: 2);
        (var game, var rules) = (battle.Game, battle.Game.CurrentMode);
        battle.Play(rules.buy_timer + 1);
        Assert.Equal((EnumRoundCondition.buy, 0), (game.round_condition, game.man.Count));

        EnterAsFirstUnit(game);
        battle.PlayUntil(() => game.man.Count == 3, 1);
        var loser = game.team[1].man[0].player_info!;
        int leftAfterShopping = loser.money;
        Assert.True(leftAfterShopping < rules.start_money);
        game.team[1].man[0].UnDamaged(false);
        sc_game.KillOutright(game.team[1].man[0]);

        battle.PlayUntil(() => game.round_condition == EnumRoundCondition.buy, 21);
        Assert.Equal([rules.score, rules.score - 1], game.team.Select(side => side.score));
        Assert.Equal(
            (rules.start_money + rules.winner_money, leftAfterShopping + rules.loser_money), (game.player_info!.money, loser.money));
    }

    [Fact]
    public void ATiedRoundIsADrawAndAGameOfNothingElseEndsInOne()
    {
        using var battle = new SmallBattle(Standard, bots: 2);
        (var game, var rules) = (battle.Game, battle.Game.CurrentMode);
        for (int round = 1; round <= 3; round++)
        {
            Assert.NotEqual(EnumGameCondition.restart_game, game.game_condition);
            game.team_winner = 0;
            game.WinnerRound();
            Assert.Equal((-1, rules.score, rules.score), (game.team_winner, game.team[0].score, game.team[1].score));
        }

        Assert.Equal(rules.start_money + 3 * rules.loser_money, game.player_info!.money);
        battle.Stage.Tick();
        Assert.Equal((EnumGameCondition.restart_game, -1), (game.game_condition, game.team_winner));
    }

    [Theory]
    [InlineData(CaptureFlag, "by the clock")]
    [InlineData(Dynamic, "by a death while the round is cheered")]
    public void WithATeamsLastPointTheGameEndsAtOnce(EnumGameMod mode, string lost)
    {
        using var battle = new SmallBattle(mode, bots: 2);
        var game = battle.Game;
        SmallBattle.Stand(0, Vector3.Zero);
        var fallen = SmallBattle.Stand(1, Vector3.Forward * 9);
        battle.PlayUntil(() => game.man.Count == 4, 20);
        SmallBattle.Stand(0, Vector3.Right);
        game.team[1].score = lost == "by the clock" ? 1 : 2;
        game.game_timer = 0.001f;
        battle.Stage.Tick();
        if (lost != "by the clock")
        {
            Assert.Equal(EnumRoundCondition.cheer, game.round_condition);
            fallen.UnDamaged(false);
            sc_game.KillOutright(fallen);
            battle.Stage.Tick(2);
        }

        Assert.Equal((EnumGameCondition.restart_game, 0), (game.game_condition, game.team_winner));
    }

    [Fact]
    public void WhoReturnsFromWatchingBelongsToHisNewTeamAltogether()
    {
        using var battle = new SmallBattle(Standard);
        var game = battle.Game;
        game.SetTeam(1);
        game.Spectator();
        game.Spectator();
        Assert.Equal((0, 0), (game.player_info!.team, game.player_team));
    }

    [Fact]
    public void ATeamThatNobodyPlaysInDoesNotEndTheRound()
    {
        using var battle = new SmallBattle(Standard);
        EnterAsFirstUnit(battle.Game);
        battle.Play(3);
        Assert.Equal(EnumRoundCondition.play, battle.Game.round_condition);
    }

    [Fact]
    public void ExperienceClimbsOneStepAtATimeAndABotsDoubles()
    {
        using var battle = new SmallBattle(BattleOfNations, bots: 1);
        (var player, var bot) = (battle.Game.all_player_info[0], battle.Game.all_player_info[1]);
        int[] steps = battle.Game.CurrentMode.experience_max;

        player.AddExperience(steps[0] + 20, false);
        Assert.Equal((1, 20, steps[1]), (player.current_unit, player.experience, player.experience_max));
        player.AddExperience(100_000, true);
        Assert.Equal(2, player.current_unit);
        player.AddExperience(1, true);
        player.AddExperience(100_000, true);
        Assert.Equal((3, steps[3]), (player.current_unit, player.experience));

        bot.experience = 40;
        bot.AddExperience(5, false);
        Assert.Equal(85, bot.experience);
    }

    [Theory]
    [InlineData("burns down", 3, 2)]
    [InlineData("is smashed", 2, 3)]
    [InlineData("goes off as the clock ends the round", 3, 3)]
    public void APlantedBombDecidesTheRoundOnce(string fate, int attackers, int defenders)
    {
        using var battle = new SmallBattle(Bomb);
        (var game, var bomb) = (battle.Game, battle.Game.game_setting.bomb!);
        SmallBattle.Stand(1, bomb.Entity.Position + Vector3.Right * 1.5f);
        var carrier = SmallBattle.Stand(0, bomb.Entity.Position + Vector3.Forward * 2.5f);
        battle.PlayUntil(() => bomb.owner == carrier, 1.2f);
        bomb.Damage(10_000, Vector3.Zero, 0, null);
        carrier.SetPosition(game.game_setting.bomb_target_point[1].Position - Vector3.Forward, true);
        battle.PlayUntil(() => bomb.condition == sc_bomb.EnumCondition.Planted, 1.2f);

        // No key sets it off.
        Stage.Current.Input.Tap(Key.E);
        battle.Play(0.1f);
        Assert.Equal(sc_bomb.EnumCondition.Planted, bomb.condition);

        if (fate == "is smashed")
        {
            bomb.Damage(bomb.health_max, Vector3.Zero, 0, null);
        }
        else
        {
            game.game_timer = fate == "burns down" ? 100 : 21;
            battle.Play(23);
            Assert.True(!carrier.Alive() || carrier.death);
        }

        Assert.Equal([attackers, defenders], game.team.Select(side => side.score));
    }

    [Fact]
    public void AFlagIsCapturedOnlyWhileTheCarriersOwnIsAtHome()
    {
        using var battle = new SmallBattle(CaptureFlag);
        (var blue, var red) = (battle.Game.team[0].script_flag!, battle.Game.team[1].script_flag!);
        var thief = SmallBattle.Stand(1, blue.Entity.Position.Flat + Vector3.Right);
        var carrier = SmallBattle.Stand(0, red.Entity.Position.Flat + Vector3.Right);
        battle.PlayUntil(() => blue.owner == thief && red.owner == carrier, 1.2f);

        thief.SetPosition(Vector3.Zero, true);
        carrier.SetPosition(blue.base_point!.Position.Flat, true);
        battle.Play(2);
        sc_game.KillOutright(thief);
        battle.Play(2);
        Assert.Equal((sc_flag.EnumCondition.Dropped, EnumRoundCondition.play), (blue.condition, battle.Game.round_condition));

        SmallBattle.Stand(0, Vector3.Right * 2);
        battle.PlayUntil(() => battle.Game.round_condition == EnumRoundCondition.cheer, 2.5f);
        Assert.Equal((0, 2, sc_flag.EnumCondition.Base), (battle.Game.team_winner, battle.Game.team[1].score, red.condition));
    }

    [Fact]
    public void ARoundBeginsWithTheFlagsAtHomeHoweverTheLastOneEnded()
    {
        using var battle = new SmallBattle(CaptureFlag);
        var flag = battle.Game.team[0].script_flag!;
        var thief = SmallBattle.Stand(1, flag.Entity.Position.Flat + Vector3.Right);
        battle.PlayUntil(() => flag.owner == thief, 1.2f);
        thief.SetPosition(Vector3.Zero, true);
        battle.Play(0.1f);
        battle.Game.game_timer = 0.001f;
        battle.Stage.Tick();
        Assert.Equal(EnumRoundCondition.cheer, battle.Game.round_condition);

        battle.PlayUntil(() => battle.Game.round_condition == EnumRoundCondition.play, 25);
        Yard.AssertNear(flag.base_point!.Position, flag.Entity.Position, 0.01f);
        Assert.Equal(sc_flag.EnumCondition.Base, flag.condition);
    }

    [Theory]
    [InlineData(BattleOfNations, false)]
    [InlineData(Battle, true)]
    [InlineData(CustomBattle, true)]
    [InlineData(EnumGameMod.Arena, true)]
    public void TheRulesOfAQuickBattleStayInIt(EnumGameMod mode, bool allowed)
    {
        using var battle = new SmallBattle(mode, prepare: () =>
        {
            Prefs.SetString("qb_aim", "False");
            Prefs.SetString("bows", "False");
            if (mode is Battle or EnumGameMod.Arena)
            {
                FieldBattleTests.HandOff(SmallBattle.Army(EnumClanName.France, (1, 1)), SmallBattle.Army(EnumClanName.England, (1, 1)));
            }
        });
        Assert.Equal((allowed, allowed), (battle.Game.aim, battle.Game.bows));
    }

    [Fact]
    public void WithoutBowsEveryChoiceKeepsItsOwnWeaponRace()
    {
        using var battle = new SmallBattle(WeaponRace, prepare: () => Prefs.SetString("bows", "False"));
        var game = battle.Game;
        Array.Reverse(game.ClanOffer(0)!.man[0].man);
        game.SetTeam(0);
        foreach ((int place, var choice) in game.player_units.Index())
        {
            game.SetPIUnit(choice.clan, choice.type, place);
            Assert.Equal(choice.type, game.UnitTypeOf(game.player_info!)!.man);
        }
    }

    internal static void EnterAsFirstUnit(sc_game game)
    {
        game.SetTeam(0);
        game.SetPIUnit(game.player_units[0].clan, game.player_units[0].type, 0);
        game.SpawnAndPlay(false);
    }

    private static SmallBattle AfterChangingEnds(string scene)
    {
        // Neither clan's own colour is its side's, so their arms are painted for this battle alone: no other test can have shown them.
        var battle = new SmallBattle(BattleOfNations, bots: 2, scene: scene, prepare: static () =>
        {
            Prefs.SetInt("team_0", (int)EnumClanName.England);
            Prefs.SetInt("team_1", (int)EnumClanName.France);
        });
        battle.Game.Winner();
        battle.PlayUntil(() => battle.Game.team[1].spawn_area_index == 0 && battle.Game.man.Count == 2, 30);
        battle.Stage.Tick(2);
        return battle;
    }
}

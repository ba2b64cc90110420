using Oathfield.Scenes;

namespace Oathfield.Tests;

/// <summary>Players who meet in one battle. None of their games may log an error.</summary>
public abstract class OnlineBattle : Peers
{
    protected static sc_game Game => sc_game.instance;

    public override void Dispose()
    {
        string[] errors = [.. Stages.SelectMany(stage => stage.Journal.Errors)];
        base.Dispose();
        Assert.Empty(errors);
    }

    protected static RoomProperties Room(int bots, EnumGameMod mode = EnumGameMod.CaptureFlag) =>
        new() { Mode = mode, Bots = bots, Clans = [10, 11, 0] };

    protected static void LoadBattle(Stage stage, string name, string scene = SmallBattle.Field)
    {
        stage.Load(scene);
        Game.script_info_simple.prifile_info.name = name;
        Game.script_info_simple.scenes[(int)EnumScene.Menu] = "test-campaign-menu";
    }

    /// <summary>What the current stage has under the number of another stage's object.</summary>
    protected static T? Copy<T>(T original) where T : Component =>
        NetView.Find(original.Entity.Get<NetView>()!.Id) is { } view && view.Alive() ? view.Get<T>() : null;

    protected static sc_horse AddHorse(Vector3 place) =>
        Game.CreateHorse(Recruit.Middling(EnumObjectType.Horses), place, Vector3.Zero);

    /// <summary>
    /// Goes the menu's way: connects, asks for the room and loads the battle at once. The first to come creates the room.
    /// </summary>
    protected Stage Join(string name, int bots = 0, string scene = SmallBattle.Field, EnumGameMod mode = EnumGameMod.CaptureFlag)
    {
        var stage = Connect(name);
        Assert.True(Stages.Count == 1 ? Network.CreateRoom("field", Room(bots, mode).ToOptions(8, "")) : Network.JoinRoom("field"));
        LoadBattle(stage, name, scene);
        Until(stage, () => Game.create_game);
        return stage;
    }

    protected Stage Connect(string name) => Connect(new Stage(Stages.Count + 1), name);

    /// <summary>Gives a stage's player his soldier.</summary>
    protected sc_man Enlist(Stage stage, int team)
    {
        Until(stage, () => Game is { start_game: true, round_condition: EnumRoundCondition.play });
        Game.SetTeam(team);
        Game.SetPIUnit(Game.player_units[0].clan, Game.player_units[0].type, 0);
        Game.SpawnAndPlay(false);
        return Game.script_man!;
    }

    protected void Leave(Stage stage)
    {
        stage.Enter();
        Network.Disconnect();
        Stages.Remove(stage);
        stage.Dispose();
    }
}

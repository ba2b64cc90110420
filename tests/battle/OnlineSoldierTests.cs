/*
 * Joins a host and a guest stage in one room and checks what each peer learns of the other's
 * soldiers and horses, and which orders an owner accepts from a peer. Join brings a stage into the
 * room; Pair enlists a soldier on one stage and finds his copy on the other by the view's id.
 * Statics such as sc_game.instance, NetView and Network answer for the current stage. Until leaves
 * its stage current, so Enter has to come before work on the other one.
 */
using Oathfield.Scenes;

namespace Oathfield.Tests;

public sealed class OnlineSoldierTests : Peers
{
    private readonly Stage host;
    private readonly Stage guest;

    public OnlineSoldierTests()
    {
        // The host has to come first, since the guest can only join a room that exists.
        var room = new RoomProperties { Mode = EnumGameMod.BattleOfNations, Clans = [(int)EnumClanName.France, (int)EnumClanName.England] };
        host = Join("Ann", () => Network.CreateRoom("field", room.ToOptions(4, "")));
        guest = Join("Bo", () => Network.JoinRoom("field"));
    }

    /// <summary>
    /// Each change is made on the owner's man and awaited on the copy, except the last: there the
    /// copy is struck, the owner's man dies of it, and the copy then disappears.
    /// </summary>
    [Fact]
    public void ACopyLearnsWhoItIsDressesFollowsAndDiesWithItsOwner()
    {
        var (man, copy) = Pair(host, guest, new Recruit(EnumWeaponLocalType.sword) { Shield = true }, team: 0);
        Until(guest, () => copy.current_weapon_index == man.current_weapon_index && copy.have_shield && copy.c_helmet.Alive());
        Assert.Equal((false, 1, man.player_name), (copy.is_mine, copy.team_enemy, copy.player_name));
        Assert.Contains(copy, sc_game.instance.team[0].man);

        man.SetPosition(new Vector3(20, 0, 0), false);
        man.Shield(true, false);
        Until(guest, () => copy.shield_collider!.Enabled && copy.Entity.Position.X > 19.9f);

        // Until has left the guest current, and the bomb has to be taken on the owner's stage.
        host.Enter();
        man.TakeObjectBomb(true);
        Until(guest, () => copy.old_take_object == 4);
        host.Enter();
        man.TakeObjectBomb(false);
        Until(guest, () => copy.old_take_object == 0 && copy.current_weapon.index == man.current_weapon.index);

        copy.Hit(100_000, Vector3.Zero, 0, null, 0);
        Until(host, () => man.death);
        Until(guest, () => !copy.Alive());
    }

    /// <summary>
    /// The guest owns the man and the host holds the copy. The copy's health already comes from the
    /// stream when the damage message is played on it.
    /// </summary>
    [Fact]
    public void AHurtThatTheStreamHasOvertakenIsNotCountedTwiceAndADeathIsScoredOnce()
    {
        Until(guest, () => sc_game.instance is { start_game: true, round_condition: EnumRoundCondition.play });
        var game = sc_game.instance;
        game.SetTeam(0);
        game.SetPIUnit(game.player_units[0].clan, game.player_units[0].type, 0);
        game.SpawnAndPlay(false);
        Until(guest, () => game.man.Count == 1);
        var man = game.man[0];
        man.health = 5;
        // The pattern matches only a list of exactly one man, whose health is 5.
        Until(host, () => sc_game.instance.man is [{ health: 5 } seen] && seen.animator.Alive());
        var copy = sc_game.instance.man[0];
        int score = sc_game.instance.team[0].score;
        // Counted again, 50 would kill a copy with 5 health left; it must stay alive.
        copy.DamageNet(50, 0, 0);
        Assert.False(copy.death);

        guest.Enter();
        man.Hit(100_000, Vector3.Zero, 0, null, 0);
        Until(host, () => copy.death);
        // Leaves time for a second count of the same death, which would make the score fall by
        // two.
        Play(30);
        host.Enter();
        Assert.Equal(score - 1, sc_game.instance.team[0].score);
    }

    /// <summary>
    /// The guest sends the owner messages that must change nothing: negative damage, damage beyond
    /// the range of int, indexes outside the tables, and orders that only the owner may give. The
    /// last message is a plain wound of 1 with odd indexes, and it must count.
    /// </summary>
    [Fact]
    public void APeerCannotHealRemoveOrRenameAnothersSoldierNorCrashItsTables()
    {
        var (man, copy) = Pair(host, guest, new Recruit(EnumWeaponLocalType.sword) { Shield = true }, team: 1);
        var view = copy.net_view!;
        view.Send(nameof(sc_man.DamageNet), NetTarget.Owner, -500f, 0, 0);
        view.Send(nameof(sc_man.ShieldDamageNet), NetTarget.Owner, -500f, 99);
        view.Send(nameof(sc_man.DamageNet), NetTarget.Owner, 3e9f, 0, 0);
        view.Send(nameof(sc_man.HitVisualNet), NetTarget.Owner, 7, new Vector2(5, 9));
        view.Send(nameof(sc_man.HitDirectionNet), NetTarget.Owner, 1, new Vector2(5, 9));
        view.Send(nameof(sc_man.SendParamsNet), NetTarget.Owner, "Fool", true, 1, 0, 0);
        view.Send(nameof(sc_man.TakeObjectOwnerNet), NetTarget.Owner, 4);
        view.Send(nameof(sc_man.DestroyObjectNet), NetTarget.Owner);
        view.Send(nameof(sc_man.DamageNet), NetTarget.Owner, 1f, 99, 99);

        // The one valid wound marks the point at which the messages have arrived.
        Until(host, () => man.health != man.health_max);
        Play(10);
        Assert.True(man.Alive() && !man.hit && !man.is_player && man.hit_direction == Vector2.Zero);
        // Exactly one point is gone: -500 has not healed him and 3e9 has not killed him.
        Assert.Equal((man.health_max - 1, man.shield_health_max, 0), (man.health, man.shield_health, man.current_take_object));
    }

    [Fact]
    public void APeerCannotHealAHorseGiveItAwayOrSeatAnothersSoldierOnIt()
    {
        host.Enter();
        var horse = sc_game.instance.CreateHorse(Recruit.Middling(EnumObjectType.Horses), new Vector3(5, 0, 0), Vector3.Zero);
        var (_, copy) = Pair(host, guest, new Recruit(EnumWeaponLocalType.sword), team: 0);
        // The guest is current after Pair, so this finds his copy of the host's horse under the
        // shared id.
        var view = NetView.Find(horse.net_view!.Id)!;
        view.Send(nameof(sc_horse.DamageNet), NetTarget.Owner, -500);
        view.Send(nameof(sc_horse.SetOwnerNet), NetTarget.Owner, Network.Master);
        view.Send(nameof(sc_horse.SetViewIDNet), NetTarget.Owner, copy.net_view!.Id);
        view.Send(nameof(sc_horse.DamageNet), NetTarget.Owner, 1);

        Until(host, () => horse.health != horse.health_max);
        Play(10);
        // Only the wound of 1 has counted; the horse still has no rider and no owner.
        Assert.Equal((horse.health_max - 1, 0, null), (horse.health, horse.man_id, horse.net_view.Owner));
    }

    [Fact]
    public void AHorseGoesToWhoeverMountsItAndEachWoundCountsOnce()
    {
        host.Enter();
        var horse = sc_game.instance.CreateHorse(Recruit.Middling(EnumObjectType.Horses), new Vector3(1.2f, 0, 0), Vector3.Zero);
        horse.Damage(10, 0, null);
        // A blow of 10 may cost up to 15. Counted twice it would cost at least 20, so the upper
        // bound catches a double wound.
        Assert.InRange(horse.health_max - horse.health, 10, 15);

        // The parts are swapped: the guest owns the rider and the host sees the copy.
        var (rider, seenByHost) = Pair(guest, host, new Recruit(EnumWeaponLocalType.axe) { Player = true }, team: 1);
        int id = horse.net_view!.Id;
        // The guest must know the horse with its wound before he mounts, or the health compared
        // later would start from a wrong figure.
        Until(guest, () => NetView.Find(id).Alive() && NetView.Find(id)!.Get<sc_horse>()!.health == horse.health);
        var ridden = NetView.Find(id)!.Get<sc_horse>()!;
        rider.Mounting(ridden);
        Until(guest, () => rider.use == sc_man.EnumUse.horse && rider.doing == EnumDoing.none);
        Assert.Equal((true, horse.speed), (ridden.IsSimulatedHere, ridden.speed));
        Until(host, () => seenByHost.script_horse == horse);

        int before = ridden.health;
        // Struck on the host's stage, although the guest now simulates the horse; the wound has to
        // travel to him and count once.
        horse.Damage(10, 0, null);
        Until(guest, () => ridden.health < before);
        Assert.InRange(before - ridden.health, 10, 15);

        rider.Dismounting();
        Until(host, () => !seenByHost.script_horse.Alive() && seenByHost.doing == EnumDoing.none);
    }

    /// <summary>
    /// While the host is there, the guest's copy of the bot has no script_bot. Once he has gone,
    /// the guest must own it, give it one and let its body move by physics.
    /// </summary>
    [Fact]
    public void WhenTheMasterLeavesTheNextOneDrivesTheBots()
    {
        var (_, copy) = Pair(host, guest, new Recruit(EnumWeaponLocalType.spear) { Bot = true }, team: 0);
        Until(guest, () => copy.IsArmed);
        Assert.False(copy.script_bot.Alive());

        // As when the stream has armed him before the owner's answer comes.
        copy.weapon_skill = -1;
        copy.RequestParams();
        Until(guest, () => copy.weapon_skill == copy.unit.GetSkill(EnumSkill.Polearm));
        host.Enter();
        Network.Disconnect();
        // Taken from the list before it is disposed, so that waiting on the guest no longer steps
        // a dead stage.
        Stages.Remove(host);
        host.Dispose();
        Until(guest, () => copy.script_bot.Alive() && copy.is_mine && !copy.rigid_body.IsKinematic);
    }

    /// <summary>A soldier on his owner's stage and his identified copy on the other, which is then the current one.</summary>
    private (sc_man Man, sc_man Copy) Pair(Stage owner, Stage other, Recruit recruit, int team)
    {
        owner.Enter();
        var man = (recruit with { Baked = false }).Enlist(team, Vector3.Zero, 0);
        int id = man.net_view!.Id;
        // The copy may appear before its details do; set_params shows that they have come.
        Until(other, () => NetView.Find(id).Alive() && NetView.Find(id)!.Get<sc_man>()!.set_params);
        return (man, NetView.Find(id)!.Get<sc_man>()!);
    }

    /// <summary>
    /// The way in is passed as a function because it must run after the stage is connected and its
    /// scene loaded.
    /// </summary>
    private Stage Join(string name, Func<bool> enter)
    {
        var stage = Connect(new Stage(), name);
        stage.Load(DrillGroundScene.SceneName);
        Assert.True(enter());
        Until(stage, () => sc_game.instance.start_game);
        return stage;
    }
}

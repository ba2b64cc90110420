namespace Oathfield.Tests;

/// <summary>What one peer alone knows or runs, when he leaves, hands it on, or is not heard.</summary>
public sealed class HandoverTests : OnlineBattle
{
    [Theory]
    [InlineData(EnumGameMod.Bomb, 4)]
    [InlineData(EnumGameMod.CaptureFlag, 2)]
    public void WhatAPlayerCarriesIsSeenByAllAndStaysWithHimWhenTheMasterLeaves(EnumGameMod mode, int thing)
    {
        (Stage host, Stage guest, Stage third) = (Join("Ann", mode: mode), Join("Bo", mode: mode), Join("Cy", mode: mode));
        sc_man carrier = Enlist(guest, team: 0);
        Until(host, () => Copy(carrier) is { IsArmed: true });
        sc_man seen = Copy(carrier)!;
        sc_flag? flag = Game.team[1].script_flag;
        if (flag.Alive())
        {
            flag.FlagTaken(seen);
        }
        else
        {
            Game.game_setting.bomb!.SetTeam(0);
            Game.game_setting.bomb.Taken(seen);
        }

        Until(third, () => Copy(carrier) is { } copy && copy.Alive() && copy.old_take_object == thing);
        sc_man watched = Copy(carrier)!;
        Assert.Equal(carrier.current_weapon.index, watched.current_weapon.index);
        Assert.DoesNotContain(watched.weapon, held => held != watched.current_weapon && held.objects.Exists(model => model!.Active));

        Leave(host);
        Until(guest, () => Network.IsMaster);
        Play(70);
        guest.Enter();
        Assert.Equal(carrier, mode == EnumGameMod.Bomb ? Game.game_setting.bomb!.owner : Game.team[1].script_flag!.owner);
        sc_game.KillOutright(carrier);
        Until(third, () => Game.game_setting.bomb is var bomb && bomb.Alive()
            ? bomb.condition == sc_bomb.EnumCondition.Dropped
            : Game.team[1].script_flag!.condition == sc_flag.EnumCondition.Dropped);
    }

    [Fact]
    public void TheNextMastersBotsStandOnTheirFeetServeTheirEngineAndKeepTheirProgress()
    {
        const EnumGameMod Race = EnumGameMod.WeaponRace;
        (Stage host, Stage guest) = (Join("Ann", bots: 3, mode: Race), Join("Bo", mode: Race));
        Until(guest, () => Game.man.Count(soldier => soldier.IsArmed && soldier.set_params) == 3);
        sc_man[] copies = [.. Game.man];
        host.Enter();
        sc_man[] bots = [.. copies.Select(copy => Copy(copy)!)];
        Array.ForEach(bots, bot => bot.script_bot!.Enabled = false);
        sc_siege engine = Game.CreateSiege(sc_game.RandomCatapultItem(), new Vector3(30, 0, 30), Vector3.Zero)!;
        sc_horse horse = AddHorse(bots[0].Entity.Position + Vector3.Right);
        Play(5);
        host.Enter();
        bots[0].Mounting(horse);
        bots[1].UseSiege(engine);
        bots[2].player_info!.AddExperience(1000, true);
        int weapon = bots[2].current_weapon.index;
        Until(guest, () => copies[0].animator!.GetInteger("doing") != 0 && copies[1].script_siege.Alive()
            && copies[2].current_weapon_index == weapon);

        // As if this one had come to the field a moment before the master left.
        copies[0].undamaged = true;
        Leave(host);
        Until(guest, () => copies.All(copy => copy.script_bot.Alive()));
        Assert.Equal((EnumDoing.none, 0), (copies[0].doing, copies[0].animator!.GetInteger("doing")));
        Assert.Equal((sc_man.EnumUse.siege, EnumDoing.force_siege, true), (copies[1].use, copies[1].doing, copies[1].rigid_body.IsKinematic));
        Assert.Equal((1, 3), (copies[2].player_info!.current_weapon, Game.bots));
        Until(guest, () => !copies[0].undamaged);
    }

    [Fact]
    public void WhoeverLeavesIsNotCountedAmongTheSoldiersAnyMore()
    {
        (Stage host, Stage guest) = (Join("Ann"), Join("Bo"));
        sc_man soldier = Enlist(guest, team: 1);
        Until(host, () => Copy(soldier) is { IsArmed: true } && Game.team[1].man.Count == 1);
        Leave(guest);
        Until(host, () => Network.PlayerCount == 1);
        host.Tick();
        Assert.Equal((0, 0), (Game.man.Count, Game.team[1].man.Count));
    }

    [Fact]
    public void ABotWhomNobodyKnowsAnyMoreIsReplaced()
    {
        (Stage host, Stage guest) = (Join("Ann", bots: 1), Join("Bo"));
        Until(guest, () => Game.man is [{ IsArmed: true, set_params: true }]);
        sc_man stranger = Game.man[0];
        stranger.set_params = false;
        Leave(host);
        Until(guest, () => !stranger.Alive() && Game.man is [var next] && next.script_bot.Alive());
    }

    [Fact]
    public void AHorseThatAGuestRidesIsShownInFullAndGoesWithTheClearing()
    {
        (Stage host, Stage guest) = (Join("Ann"), Join("Bo"));
        sc_man rider = Enlist(guest, team: 0);
        Until(host, () => Copy(rider) is { IsArmed: true });
        sc_horse horse = AddHorse(Copy(rider)!.Entity.Position + Vector3.Right);
        Until(host, () => horse.lod > 0);
        Until(guest, () => Copy(horse).Alive());
        sc_horse ridden = Copy(horse)!;
        rider.Mounting(ridden);
        Until(host, () => horse.script_man.Alive());
        Assert.Equal((0, true), (horse.lod, horse.anim_component!.Enabled));

        Game.Winner();
        Until(guest, () => !ridden.Alive());
        Until(host, () => !horse.Alive() && Game.man.Count == 0);
    }

    [Fact]
    public void WhoFellOnOnePeerAloneStandsUpThereAgain()
    {
        (Stage host, Stage guest) = (Join("Ann", bots: 1, mode: EnumGameMod.BattleOfNations), Join("Bo", mode: EnumGameMod.BattleOfNations));
        Until(host, () => Game.man.Count == 1);
        sc_man bot = Game.man[0];
        sc_horse horse = AddHorse(new Vector3(5, 0, 5));
        sc_siege engine = Game.CreateSiege(sc_game.RandomCatapultItem(), new Vector3(30, 0, 30), Vector3.Zero)!;
        Until(guest, () => Copy(bot) is { IsArmed: true, set_params: true } && Copy(horse) is { create: true } && Copy(engine).Alive());

        // The blow is struck here, and its owner never hears of it.
        Copy(bot)!.Death();
        Copy(horse)!.Death();
        Copy(engine)!.Death();
        Until(guest, () => Copy(bot) is { death: false, IsArmed: true, set_params: true });
        Until(guest, () => Copy(horse) is { death: false, create: true } && Copy(engine) is { death: false });
        Assert.Equal((1, 1, 1), (Game.man.Count, Game.horse.Count, Game.siege.Count));
        Assert.Equal(bot.player_name, Copy(bot)!.player_name);
    }

    [Fact]
    public void BlowsHurtTheHostAsTheyHurtAGuestAndOnlyItsBearerBreaksAShield()
    {
        (Stage host, Stage guest) = (Join("Ann"), Join("Bo"));
        sc_man own = Enlist(host, team: 0);
        sc_man other = Enlist(guest, team: 1);
        Until(host, () => Copy(other) is { IsArmed: true });
        Game.script_info.difficulty = 0;
        Assert.InRange(Unarmoured(own), 50, 75);
        Assert.InRange(Unarmoured(Copy(other)!), 50, 75);

        // A blow that his stream has overtaken.
        sc_man bearer = Copy(other)!;
        bearer.CreateShield(Scenes.Recruit.Middling(EnumObjectType.Shields));
        bearer.have_shield = true;
        bearer.ShieldDamageNet(bearer.shield_health + 1, 0);
        Assert.True(bearer.have_shield && bearer.shield.Alive());

        static float Unarmoured(sc_man man) =>
            man.Damage(100, Vector3.Zero, 0, null, sc_man.SideFromPosition, EnumDamageType.none) * (man.armor / 100 + 1);
    }
}

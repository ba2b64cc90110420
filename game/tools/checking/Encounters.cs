/*
 * Sets up a chosen situation on a running campaign map by moving armies, changing relations and
 * granting goods. The encounter command looks a name up in ByName, adds men if asked and then runs
 * the entry. Most entries pick an army or a place, prepare it and end in Meet, which puts the
 * player beside it and triggers the contact. All of them work on the live game and leave their
 * changes in it. War and engines are arranged before the meeting, so that they are already in
 * force when it happens.
 */
using Oathfield.Campaign;

namespace Oathfield.Tools;

/// <summary>Brings the player of a running campaign to a clash, a siege or a town at once, for pictures and tests.</summary>
public static class Encounters
{
    public const int Castle = sc_info.CastleLevel, Village = sc_info.VillageLevel, Town = sc_info.TownLevel, Port = sc_info.PortLevel;

    /// <summary>A ram, a siege tower and a catapult.</summary>
    private static readonly int[] Engines = [84, 86, 91];

    /// <summary>
    /// The targets are sought inside the lambdas, so they are picked from the state of the campaign
    /// at the moment of the command. Only "crown" stops without a meeting.
    /// </summary>
    private static readonly Dictionary<string, Action> ByName = new()
    {
        ["lord"] = () => Attack(ForeignLord()),
        ["gang"] = () => Meet(Gangs.MinBy(Player.DistanceTo)!, ready: false),
        ["strong-gang"] = () => Meet(Gangs.MaxBy(gang => gang.power)!, ready: false),
        ["fleet"] = () => AttackAtSea(ForeignLord()),
        ["siege"] = () => Besiege(ForeignPlace(Castle)),
        ["storm-castle"] = () => Storm(ForeignPlace(Castle)),
        ["storm-town"] = () => Storm(ForeignPlace(Town)),
        ["storm-port"] = () => Storm(ForeignPlace(Port)),
        ["king"] = () => Audience(Game.unit[ForeignLord().GetClan().king]),
        ["defence"] = () => Relieve(OwnPlace(Castle)),
        ["town"] = () => Meet(Game.buildings.Where(place => place.global_unit.type_level == Town).MaxBy(place => place.friend.Count)!),
        ["own-town"] = () => Meet(OwnPlace(Town)),
        ["port"] = () => Meet(ForeignPlace(Port)),
        ["arena"] = () => Meet(Game.buildings.First(place => place.script_build!.arena > 0)),
        ["village"] = () => Meet(ForeignPlace(Village)),
        ["crown"] = () => OwnPlace(Town),
    };

    private static sc_global_game Game => sc_global_game.instance;

    private static sc_info Info => sc_info.instance;

    private static sc_global_unit Player => Game.script_unit;

    /// <summary>
    /// Bandit armies that are visible and not already in a fight, so that a meeting with one can
    /// begin afresh.
    /// </summary>
    private static IEnumerable<sc_global_unit> Gangs =>
        Game.unit.Where(army => army is { hide: false, IsBuilding: false, global_unit.clan: (int)EnumClanName.Bandits }
            && !army.fight.Alive());

    /// <summary>
    /// An unknown or missing name only lists the valid ones. The men are added before the encounter
    /// runs, so they take part in it.
    /// </summary>
    [Command("encounter", "[NAME [MEN]]: on the campaign map, gives the player so many more men and brings him to a clash or a place")]
    public static void Stage(params string[] words)
    {
        if (words is not [var name, ..] || !ByName.TryGetValue(name, out var stage))
        {
            Log.Error($"The encounters are: {string.Join(' ', ByName.Keys)}");
            return;
        }

        // Matches exactly two words; the second must be a whole number, or int.Parse throws.
        if (words is [_, var men])
        {
            Reinforce(int.Parse(men));
        }

        stage();
    }

    /// <summary>Soldiers of the player's home country, shared among four of its kinds.</summary>
    public static void Reinforce(int men)
    {
        int clan = Info.save_info.player_nation;
        // Numbered before the filter, because a soldier is named by his place among all templates
        // of the clan, characters included. The four highest levels are taken.
        var kinds = Info.clan[clan].units.Index().Where(kind => !kind.Item.character).OrderByDescending(kind => kind.Item.level).Take(4);
        foreach (var (type, _) in kinds.Where(_ => men > 0))
        {
            // Whole division: 100 men give 25 of each kind, 10 give 2 of each and so 8 in all.
            Player.AddSoldersNew(ClassGlobalTypeUnit.Of(clan, type, men / 4));
        }
    }

    /// <summary>A lord of a realm that the player has taken nothing from: lords follow their fiefs.</summary>
    public static sc_global_unit ForeignLord() => Game.unit.First(army =>
        army is { player: false, global_unit: { type: EnumGlobalUnitType.Army, king: 0, unit_count: > 10 } }
        && army.GetClan().native_buildings is [_, ..] fiefs && !fiefs.Exists(fief => Game.unit[fief].IsPlayerClan()));

    /// <summary>
    /// The size is one of the level constants above and must match exactly. Throws if no foreign
    /// place of that level is left.
    /// </summary>
    public static sc_global_unit ForeignPlace(int size) =>
        Game.buildings.First(place => place.global_unit.type_level == size && !place.IsPlayerClan());

    /// <summary>Makes the player king of a place.</summary>
    public static sc_global_unit OwnPlace(int size)
    {
        // Found before the crowning, while it is still foreign. The clan is read from the player
        // only afterwards, so the place goes to whichever one he then belongs to.
        var place = ForeignPlace(size);
        Crown();
        place.NewClan(Player.global_unit.clan);
        place.TakeLordsAlong();
        return place;
    }

    public static void Crown() => Info.SetKing(Player, ClassGlobalMapUnit.KingTitle);

    /// <summary>
    /// Sets the player down at the other's own scale along X, beside it and not on top of it, and
    /// then reports the contact as if he had run into it.
    /// </summary>
    public static void Meet(sc_global_unit other, bool ready = true)
    {
        Game.script_unit_move.JumpTo(other.Entity.Position + new Vector3(other.global_unit.scale, 0, 0));
        Game.HitUnit(Player, other, ready);
    }

    public static void Attack(sc_global_unit enemy)
    {
        GoToWar(enemy);
        // Only something that can move is brought out of hiding.
        if (enemy.script_move.Alive())
        {
            enemy.script_move.Hide(false, null);
        }

        Meet(enemy);
    }

    /// <summary>
    /// Moves a lord to open water before the attack, so that the clash happens there.
    /// </summary>
    public static void AttackAtSea(sc_global_unit army)
    {
        var land = CampaignLand.Of(Info.current_mod.mod);
        // A grid of 20 by 20 points around the middle, from -0.45 to about 0.455 of the land's
        // size in each direction; i % 20 is the column and i / 20 the row.
        var spots = Enumerable.Range(0, 400).Select(i => land.Size * (new Vector2(i % 20, i / 20) / 21 - new Vector2(0.45f)));
        // Inland is above 0 on land, so the lowest value is the point farthest out at sea.
        var sea = spots.MinBy(spot => land.At(spot).Inland);
        army.script_move!.Hide(false, null);
        army.script_move.JumpTo(new Vector3(sea.X, 0, sea.Y));
        Attack(army);
    }

    /// <summary>Leaves the player at the question whether to make camp.</summary>
    public static void Besiege(sc_global_unit place)
    {
        // Engines and war come before the meeting, since that is where the question of the camp is
        // put.
        GiveEngines();
        GoToWar(place);
        Meet(place);
    }

    public static void GiveEngines() =>
        Array.ForEach(Engines, engine => Info.AddInventoryOld((int)EnumInventoryType.SiegeEngines, engine, 100, 100));

    /// <summary>Leaves the player before walls whose siege is complete.</summary>
    private static void Storm(sc_global_unit place)
    {
        // The siege is begun and carried to its assault first; Besiege then only has to bring the
        // player there.
        place.script_build!.Siege(Player);
        place.script_build.SiegeAttack();
        Besiege(place);
    }

    /// <summary>The player comes famous, respected and rich enough for whatever he may ask.</summary>
    private static void Audience(sc_global_unit lord)
    {
        // Amounts meant to exceed any demand, granted before the meeting so that the talk already
        // sees them.
        const int Renown = 1000, Treasure = 200_000;
        Game.AddFame(Renown);
        Game.AddRespect(Renown);
        Info.AddMoney(Treasure);
        lord.script_move!.Hide(false, null);
        Meet(lord);
    }

    /// <summary>The player comes to a place of his while an enemy storms it.</summary>
    public static void Relieve(sc_global_unit place)
    {
        var enemy = ForeignLord();
        GoToWar(enemy);
        enemy.script_move!.Hide(false, null);
        // The enemy stands on the side opposite to the one where Meet puts the player.
        enemy.script_move.JumpTo(place.Entity.Position - new Vector3(place.global_unit.scale, 0, 0));
        Game.CreateGlobalFight(enemy, place);
        // Closes what is open after the fight begins, so that the meeting starts with its own
        // window.
        global_windows.instance.Close();
        Meet(place);
    }

    /// <summary>
    /// Writes the state straight into the relation of the two clans, whatever it was before.
    /// </summary>
    private static void GoToWar(sc_global_unit other) =>
        Info.GetRelation(Player.global_unit.clan, other.global_unit.clan).state = EnumClanRespectType.War;
}

/// <summary>Every contact of the player's may end in a battle: this gathers its sides, its engines and its walls.</summary>
public partial class sc_global_game
{
    /// <summary>Armies nearer than this take sides.</summary>
    private const float AllyReach = 25;

    /// <summary>
    /// Divides an item's health into stones. The quotient is cut to a whole number, so 50 health
    /// gives 2 stones and 19 gives none.
    /// </summary>
    private const int HealthPerFireStone = 20;

    /// <summary>
    /// Sorts what the unit carries into the lists of its side, and leaves unit.inventory as it was.
    /// PrepareBattle must have made new lists and teams before this, since a second call for the
    /// same unit would add everything again.
    /// </summary>
    public void HUAddSiegeWeapon(sc_global_unit unit, int side)
    {
        var team = script_fight.team_set[side];
        foreach (var item in unit.inventory)
        {
            var kind = script_info.objects[item.index];
            switch ((EnumObjectType)kind.type)
            {
                // Engines are split by type2: 0 goes to the first list, and whatever else to the
                // second.
                case EnumObjectType.Rams:
                    (kind.type2 == 0 ? team.siege_ram : team.siege_ram2).Add(item);
                    break;
                case EnumObjectType.Siege_towers:
                    (kind.type2 == 0 ? team.siege_tower : team.siege_tower2).Add(item);
                    break;
                case EnumObjectType.Catapults:
                    // The player's catapults are entered twice: here among his own, and below
                    // among those of his side.
                    if (unit.player)
                    {
                        script_fight.siege_weapon_player.Add(item);
                    }

                    (side == 0 ? script_fight.siege_weapon_0 : script_fight.siege_weapon_1).Add(item);
                    break;
                case EnumObjectType.Fire_stones:
                    // The rounding is done for each item, not for the sum: two items of 30 health
                    // give 1 + 1 stones, not 3.
                    team.fire_stone += (int)(item.health / HealthPerFireStone);
                    break;
            }
        }
    }

    /// <summary>
    /// Judges by the ground under the player's army. Where the ray meets nothing, the battle is on
    /// land.
    /// </summary>
    public int GetLandscapeBattleScene()
    {
        bool afloat = LookDown(script_unit.Entity.Position, lm_landscape, out var ground) && IsWater(ground);
        return (int)(afloat ? EnumScene.BattleSea : EnumScene.BattleField);
    }

    /// <summary>
    /// The order matters: defaults come first, a place overwrites them, then the sides are
    /// gathered, and the engines are counted last, when it is known who takes part.
    /// </summary>
    private void PrepareBattle(sc_global_unit other)
    {
        var (windows, battle) = (script_windows, script_fight);
        windows.siege_build = null;
        battle.team = 1;
        // For the forest, -1 means that nobody has chosen: ReadNature fills it from the map only
        // while it is -1, so FightAt must come after this line.
        battle.landscape_texture = battle.forest = battle.trees_count = -1;
        if (other.script_build.Alive())
        {
            FightAt(other.script_build);
            // Without a living owner, flag[0] keeps whatever it held.
            if (other.GetOwner() is var owner && owner.Alive())
            {
                battle.flag[0] = owner.global_unit.flag;
            }

            battle.flag[1] = player_global_unit.flag;
        }

        battle.global_map_player = player_global_unit;
        (windows.global_unit_0, windows.global_unit_1, windows.shop_build) = (script_unit, other, other.script_build!);
        (windows.unit_0, windows.unit_1) = ([script_unit], [other]);
        // Without a war, each side stays at its one member. Sides must be complete before they are
        // copied into the unit_all lists below.
        if (other.IsAtWarWith(script_unit))
        {
            GatherSides(other, windows.unit_0, windows.unit_1);
        }

        (windows.unit_all_0, windows.unit_all_1) = ([.. windows.unit_0], [.. windows.unit_1]);

        windows.scene = battle.scene_type = (EnumScene)GetLandscapeBattleScene();
        (battle.siege_weapon_0, battle.siege_weapon_1, battle.siege_weapon_player, battle.team_set) = ([], [], [], [new(), new()]);
        // Must be set before Muster, which reads the engines from each member's inventory.
        script_unit.inventory = script_info.GetInventory(EnumInventoryType.SiegeEngines);
        battle.FU_0 = Muster(windows.unit_0, side: 0);
        battle.FU_1 = Muster(windows.unit_1, side: 1);
    }

    /// <summary>
    /// Takes the ground and walls of the battle from a place, whether the player has met it himself
    /// or, through Defend, comes to its help.
    /// </summary>
    private void FightAt(sc_global_build town)
    {
        var (battle, look, record) = (script_fight, town.build, town.script_unit.global_unit);
        // SetLandscapePlayer then reads the landscape at this town and not under the player's
        // army.
        script_windows.siege_build = town;
        (battle.level, battle.level_settings) = (look.level, look.level_settings);
        battle.landscape_texture = Math.Clamp(look.landscape_texture, 0, 2);
        // A town's forest always ends up from 0 to LastForest, so 7 becomes 4 and -1 becomes 0,
        // and ReadNature leaves it alone.
        battle.forest = Math.Clamp(look.forest, 0, LastForest);
        battle.trees_count = Math.Clamp(look.trees_count, 0, 4);
        (battle.type_castle, battle.tower, battle.clan) = (record.type_castle, record.tower, record.old_clan);
        (battle.gate, battle.gate_weapon) = (record.gate, record.gate_weapon);
    }

    /// <summary>
    /// Both lists already hold their leader. Third parties join by Leaning: respect of 30 for the
    /// player's clan and 10 for the enemy's gives 20, so they are ours; at 0 they stay out.
    /// </summary>
    private void GatherSides(sc_global_unit enemy, List<sc_global_unit> ours, List<sc_global_unit> theirs)
    {
        foreach (var third in unit)
        {
            if (third.player || ReferenceEquals(third, enemy) || third.hide)
            {
                continue;
            }

            int leaning = Leaning(third, script_unit, enemy);
            // The enemy's helpers are measured from the player's army, but the player's own
            // helpers from the enemy.
            if (leaning < 0 && !third.IsBuilding && third.DistanceTo(script_unit) < AllyReach)
            {
                theirs.Add(third);
            }
            else if (leaning > 0 && !third.IsBuilding && third.DistanceTo(enemy) < AllyReach)
            {
                ours.Add(third);
            }
            else if (leaning > 0 && third.script_build.Alive() && third.DistanceTo(enemy) < AllyReach && Fights(enemy, third))
            {
                // A friendly place joins only if it is already fighting this enemy, and the battle
                // then moves to its walls.
                Defend(third.script_build, enemy, ours);
            }
        }

        // Sheltering armies are hidden, so the loop above has passed over them; those inside the
        // enemy's place are added here.
        theirs.AddRange(enemy.friend.Where(guest => !guest.player && Leaning(guest, script_unit, enemy) < 0));

        // Whoever has a truce with the player keeps it when others fight him.
        theirs.RemoveAll(third => !ReferenceEquals(third, enemy) && third.global_unit.ignore_unit == script_unit.index);
    }

    /// <summary>
    /// Above 0 for who sides with the first, below for who sides with the second: whoever stands better with one than with the other
    /// is at war with the one or in union with the other.
    /// </summary>
    private int Leaning(sc_global_unit third, sc_global_unit first, sc_global_unit second) =>
        script_info.GetClanRespect(first.global_unit.clan, third.global_unit.clan)
        - script_info.GetClanRespect(second.global_unit.clan, third.global_unit.clan);

    /// <summary>
    /// Looks only at the first entry of each side, so a place further down a list does not count.
    /// </summary>
    private static bool Fights(sc_global_unit army, sc_global_unit place) =>
        army.fight.Alive() && (ReferenceEquals(army.fight.units_all_1[0], place) || ReferenceEquals(army.fight.units_all_2[0], place));

    /// <summary>
    /// Turns the contact into the defence of a town: FightAt overwrites the ground chosen so far,
    /// and team changes from 1 to 0.
    /// </summary>
    private void Defend(sc_global_build town, sc_global_unit enemy, List<sc_global_unit> ours)
    {
        FightAt(town);
        script_fight.team = 0;
        ours.Add(town.script_unit);
        // The loop in GatherSides skips hidden armies, so the garrison's guests come in here, if
        // they are at war with the enemy.
        ours.AddRange(town.script_unit.friend.Where(guest => !guest.player && guest.IsAtWarWith(enemy)));
    }

    /// <summary>
    /// Adds up the engines of a side and gives its records in the order of its members.
    /// </summary>
    private List<ClassGlobalMapUnit> Muster(List<sc_global_unit> members, int side)
    {
        foreach (var member in members)
        {
            if (member.script_build.Alive())
            {
                // Replaces the scene that was read from the landscape. If several members are
                // places, the last one decides.
                script_windows.scene = script_info.levels[member.script_build.build.level].scene;
            }

            HUAddSiegeWeapon(member, side);
        }

        return members.ConvertAll(member => member.global_unit);
    }
}

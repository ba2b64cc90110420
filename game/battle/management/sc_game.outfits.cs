// Which unit a player or bot takes in the team modes, and what a bot buys for it.
public partial class sc_game
{
    private const int MeleeSlot = 4;
    private const int RangedSlot = 5;

    /// <summary>Lists the unit types that the local player may choose from at his step of the ladder.</summary>
    public void LoadModUnits()
    {
        if (!player_info.Alive() || !team.HasIndex(player_info.team) || !game_mod.HasRounds)
        {
            return;
        }

        int clan = team[player_info.team].clan;
        player_units.Clear();
        foreach (var type in UnitTypesOf(player_info))
        {
            if (IsAllowed(clan, type))
            {
                player_units.Add(new ClassGlobalTypeUnit { count = 1, clan = clan, type = type.man });
            }
        }
    }

    /// <summary>Takes the local player's choice of unit.</summary>
    public void SetPIUnit(int _clan, int _type, int _current_type)
    {
        if (!player_info.Alive())
        {
            return;
        }

        ConsiderUnit(_type, _current_type);
        player_info.chosen = true;
        GiveUnit(player_info, _clan, _type, player_info.current_type);
    }

    /// <summary>Remembers which unit type the local player has before him, though he has not decided yet.</summary>
    public void ConsiderUnit(int _type, int _current_type)
    {
        if (!player_info.Alive())
        {
            return;
        }

        // The window counts only the types that it shows, which without bows are not all.
        var types = UnitTypesOf(player_info);
        bool counted = types.HasIndex(_current_type) && types[_current_type].man == _type;
        int found = counted ? -1 : Array.FindIndex(types, type => type.man == _type);
        player_info.current_type = found >= 0 ? found : _current_type;
    }

    /// <summary>Where the type that he considered last stands among those that he may choose from.</summary>
    public int ConsideredRow => player_info.Alive() && UnitTypeOf(player_info) is { } type
        ? Math.Max(0, player_units.FindIndex(entry => entry.type == type.man))
        : 0;

    /// <summary>What a team's clan offers in the running mode, if anything.</summary>
    public ClassClanGameMod? ClanOffer(int teamIndex)
    {
        if (!team.HasIndex(teamIndex))
        {
            return null;
        }

        var modes = script_info.clan[team[teamIndex].clan].game_mods.mod;
        return modes.HasIndex((int)game_mod) ? modes[(int)game_mod] : null;
    }

    /// <summary>The unit type that a record plays now, if its clan offers any.</summary>
    public ClassCGMMan? UnitTypeOf(sc_player_info record)
    {
        var types = UnitTypesOf(record);
        return types.Length > 0 ? types.AtOrNearest(record.current_type) : null;
    }

    private ClassCGMMan[] UnitTypesOf(sc_player_info record) =>
        ClanOffer(record.team) is { man.Length: > 0 } offer ? offer.man.AtOrNearest(record.current_unit).man : [];

    private bool IsAllowed(int clan, ClassCGMMan type) => bows
        || script_info.clan[clan].units[type.man].unit_type == EnumUnitType.swordsman;

    /// <summary>Lets a bot choose and shop. Returns false when his clan has no unit for him.</summary>
    private bool EquipBot(sc_player_info bot)
    {
        if (!bot.chosen && game_mod.HasBots)
        {
            int clan = team[bot.team].clan;
            var types = UnitTypesOf(bot);
            int drawn = DrawUnitType(clan, types);
            if (drawn < 0)
            {
                return false;
            }

            bot.chosen = game_mod == EnumGameMod.Standard;
            GiveUnit(bot, clan, types[drawn].man, drawn);
        }

        if (!bot.buyed && bot.money > 0)
        {
            GoShopping(bot);
        }

        return true;
    }

    /// <summary>Draws by weight among the allowed types; -1 when there is none.</summary>
    private int DrawUnitType(int clan, ClassCGMMan[] types)
    {
        int total = 0;
        foreach (var type in types)
        {
            total += WeightOf(type);
        }

        int ticket = Rand.Range(0, Math.Max(total, 1));
        for (int index = 0; index < types.Length; index++)
        {
            ticket -= WeightOf(types[index]);
            if (ticket < 0)
            {
                return index;
            }
        }

        return -1;

        int WeightOf(ClassCGMMan type) => IsAllowed(clan, type) ? Math.Max(type.procent, 0) : 0;
    }

    private void GiveUnit(sc_player_info record, int clan, int template, int typeIndex)
    {
        record.unit_clan = clan;
        record.unit_type = template;
        record.current_type = typeIndex;
        var source = script_info.clan[clan].units[template];
        var own = source.Clone(false);
        for (int slot = 0; slot < Math.Min(own.armor.Length, source.armor.Length); slot++)
        {
            int[] variants = source.armor[slot].value;
            own.armor[slot].value[0] = variants.Length > 0 ? Rand.Pick(variants) : 0;
        }

        if (game_mod == EnumGameMod.WeaponRace && UnitTypeOf(record) is { weapon_race.Length: > 0 } type)
        {
            GiveRaceWeapon(own, type.weapon_race.AtOrNearest(record.current_weapon));
        }

        record.unit = own;
    }

    private static void GiveRaceWeapon(ClassGlobalUnit own, int weapon)
    {
        if (own.armor[RangedSlot].value[0] != 0)
        {
            own.armor[RangedSlot].value[0] = weapon;
            own.armor[MeleeSlot].value[0] = 0;
        }
        else
        {
            own.armor[MeleeSlot].value[0] = weapon;
        }
    }

    private void GoShopping(sc_player_info bot)
    {
        if (bot.unit is null || UnitTypeOf(bot) is not { buy_armor.Length: > 0 } type)
        {
            return;
        }

        int first = Rand.Range(0, type.buy_armor.Length);
        for (int visited = 0; visited < type.buy_armor.Length; visited++)
        {
            int[] offers = type.buy_armor[(first + visited) % type.buy_armor.Length].value;
            for (int draw = 0; draw < offers.Length; draw++)
            {
                if (TryBuy(bot, bot.unit, Rand.Pick(offers)))
                {
                    break;
                }
            }
        }
    }

    private bool TryBuy(sc_player_info bot, ClassGlobalUnit own, int itemIndex)
    {
        var item = script_info.objects[itemIndex];
        int slot = (int)item.type;
        if (!own.armor.HasIndex(slot) || bot.money < item.price)
        {
            return false;
        }

        float worn = StrengthOf(script_info.objects[own.armor[slot].value[0]]);
        float offered = StrengthOf(item);

        // A poor bot improves in small steps instead of spending everything on one piece.
        bool rich = bot.money > CurrentMode.max_money / 2;
        if (offered <= worn || 100 * worn / offered <= 10 && !rich)
        {
            return false;
        }

        own.armor[slot].value[0] = itemIndex;
        bot.money -= item.price;
        return true;
    }

    private static float StrengthOf(ClassObject item) => item.info.Length > 0 ? item.info[0] : 0;
}

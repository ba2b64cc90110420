using static EnumAnswerCondition;

// What a conversation asks about the campaign. A question about somebody who is not there fails, whichever answer was expected.
public partial class sc_dialog
{
    /// <summary>Stops at the deciding element: those after it neither take money nor throw dice.</summary>
    public bool CheckCondition(ClassDialogCondition _condition) => _condition.type == EnumDialogConditionType.All
        ? _condition.element.All(CheckConditionElement)
        : _condition.element.Any(CheckConditionElement);

    public bool CheckConditionElement(ClassDialogConditionElement _condition)
    {
        switch (_condition.condition)
        {
            case None or > Truce:
                return true;
            case PlayerIsMan:
                return player?.man == 0;
            case PlayerIsWoman:
                return player?.man == 1;
            case PlayerPays when script_info.CheckMoney(_condition.value_int) == _condition.value_bool:
                AddMoney(-_condition.value_int);
                return true;
            case PlayerPays:
                return false;
            default:
                return Outcome(_condition) == _condition.value_bool;
        }
    }

    private bool? Outcome(ClassDialogConditionElement asked)
    {
        var (side, army, mover) = (RecordOf(asked.unit), ArmyOf(asked.unit), MoverOf(asked.unit));
        return asked.condition switch
        {
            Untitled => Same(side?.king, ClassGlobalMapUnit.NoTitle),
            King => side?.IsKing(),
            Warlord => side?.IsWarlord(),
            Bandit => Same(side?.clan, (int)EnumClanName.Bandits),
            PlayerInFirstClan => Same(global_player?.old_clan, global_player?.clan),
            RespondentInFirstClan => Same(global_respondent?.old_clan, global_respondent?.clan),
            SameClan => Same(global_player?.clan, global_respondent?.clan),
            PlayerClan => Same(global_player?.clan, asked.value_int),
            RespondentClan => Same(global_respondent?.clan, asked.value_int),
            PlayerHasHoldings => HasHoldings(global_player),
            RespondentHasHoldings => HasHoldings(global_respondent),
            AtWar => ClansStand(EnumClanRespectType.War),
            AtPeace => ClansStand(EnumClanRespectType.Peace),
            Allied => ClansStand(EnumClanRespectType.Union),
            Truce => army.Alive() ? army.IsPeace() : null,

            PlayerCaughtUp => script_global_windows.Alive() ? script_global_windows.player_hit_unit : null,
            PowerAbove => OpposingPowerAbove(asked.value_float),
            InFight => army.Alive() ? army.fight.Alive() : null,

            // Sheltering, rather than having arrived somewhere: so has a besieger, and he must stay open to attack.
            InCastle => mover.Alive() ? mover.target_build.Alive() : null,

            Soldiers => Compare(side?.unit_count, asked.value_int),
            SoldiersToMinimum => Compare(side?.unit_count, side?.min_units),
            SoldiersToMaximum => Compare(side?.unit_count, side?.max_units),
            SoldiersToRetreat => Compare(side?.unit_count, script_info.GetDifficultyClass().retreat),
            RoomInSquad => script_info.GetMaxSolders() > script_info.GetSaveMaxSolders(),
            HeroInSquad => respondent is null ? null : script_info.CheckHero(respondent.clan, respondent.type),

            Memory => Compare(GetDialog(asked.unit, asked.dialog_param), asked.value_int),
            Townsman => Compare(TownsmanValue(asked.dialog_param_bot), asked.value_int),
            Whim => Compare(WhimOfRespondent(asked.param), asked.value_int),

            // The campaign keeps a lord's feelings with his army, where the bar reads them.
            Relation => Compare(global_respondent?.player_relation ?? unit_respondent?.relation[0], asked.value_int),
            PlayerConvinces => Convinces(player),
            RespondentConvinces => Convinces(respondent),

            BooksellerInTavern => build_info.bookseller,
            TravellerInTavern => build_info.traveler,
            HeroInTavern => build_info.heroes.Count > 0,
            SawVisitor => script_talk_man.Alive() ? script_talk_man.see_unit_tavern[asked.param] : null,

            FameForKing => script_info.fame > script_info.info_king_fame,
            RespectForKing => script_info.respect > script_info.info_king_respect,
            FameForWarlord => script_info.fame > script_info.info_warlord_fame,
            RespectForWarlord => script_info.respect > script_info.info_warlord_respect,
            _ => null,
        };

        static bool? Same(int? value, int? other) => value is null || other is null ? null : value == other;

        bool? Compare(int? value, int? other) => value is null || other is null ? null : asked.compare switch
        {
            EnumCompareType.Equal => value == other,
            EnumCompareType.Greater => value > other,
            EnumCompareType.Less => value < other,
            _ => null,
        };
    }

    private bool? HasHoldings(ClassGlobalMapUnit? lord) =>
        lord is null ? null : lord.home >= 1 && script_info.global_unit[lord.home].attack;

    private bool? ClansStand(EnumClanRespectType state) => global_player is null || global_respondent is null
        ? null
        : script_info.GetClanRespect(global_player.clan, global_respondent.clan) == (int)state;

    private bool? OpposingPowerAbove(float percent)
    {
        if (!script_global_windows.Alive())
        {
            return null;
        }

        int ours = script_global_windows.CalculateUnitsPower(script_global_windows.unit_0);
        int theirs = script_global_windows.CalculateUnitsPower(script_global_windows.unit_1);
        int times = theirs == 0 ? 0 : ours / theirs;
        return times == 0 || percent < 100f / times;
    }

    private int? WhimOfRespondent(int whim) => MoverOf(EnumInsertUnit.Respondent) is var mover && mover.Alive() ? mover.dialog[whim] : null;

    private bool Convinces(ClassGlobalUnit? speaker)
    {
        if (speaker is null)
        {
            return false;
        }

        var listener = speaker == player ? respondent : player;
        int charm = listener is { man: 1 } ? speaker.GetSkill(EnumSkill.Courtship) : 0;
        return Rand.Range(0, script_info.skill_info.conviction_random)
            < speaker.GetSkill(EnumSkill.Persuasion) + speaker.GetBaseSkill(EnumBaseSkill.Charisma) / 2 + charm;
    }
}

using static EnumDialogFunction;

// What a conversation does. A function that needs somebody who is not there does nothing.
public partial class sc_dialog
{
    private const int MoneySound = 0;
    private const int FameForMeetingLord = 10;
    private const int FameForMeetingTownsman = 3;
    private const int RelationForMeeting = 10;

    private static sc_global_game? Campaign => sc_global_game.instance;

    /// <summary>Runs every element; it stops the step if any of them does. <paramref name="_log"/> names the node.</summary>
    public EnumDialogFunctionReturn Function(ClassDialogFunction _function, string _log)
    {
        var result = EnumDialogFunctionReturn.None;
        foreach (var element in _function.element)
        {
            result |= FunctionElement(element);
        }

        return result;
    }

    public EnumDialogFunctionReturn FunctionElement(ClassDialogFunctionElement _function)
    {
        if (Answer(_function.type, _function.value_int))
        {
            return EnumDialogFunctionReturn.Stop;
        }

        Act(_function);
        if (script_global_windows.Alive() && script_global_player.Alive() && Campaign.Alive())
        {
            ActOnMap(_function, script_global_windows, Campaign, script_global_player);
        }

        return EnumDialogFunctionReturn.None;
    }

    public void AddMoney(int _money)
    {
        if (_money == 0)
        {
            return;
        }

        script_info.AddMoney(_money);
        info_list.AddElement(Bright(_money < 0 ? "-" : "+", _money < 0 ? Color.Red : Color.Green)
            + Bright($"{Math.Abs(_money)}", color[(int)Ink.Money]));
        PlaySound(MoneySound);
    }

    public void AddPlayerRelation(int _relation)
    {
        if (global_respondent is null)
        {
            return;
        }

        global_respondent.AddPlayerRelation(_relation);
        var army = global_respondent.script_unit;
        if (army.Alive() && army.script_move.Alive())
        {
            army.script_move.UpdatePlayerRelation();
        }

        ReportGain(language[CampaignText.Relationship], _relation);
        UpdateRespondentInfo();
    }

    /// <summary>The functions that see to the speech and the replies themselves; false for all others.</summary>
    private bool Answer(EnumDialogFunction function, int value)
    {
        Action? answer = function switch
        {
            Back => BackElement,
            Restart => () => LoadDialog(current_dialog),
            Close => ButtonClose,
            WhereIsLord => () => Say(GetNearBuild(LordOfRespondentsClan(value))),
            WhereIsKing => () => Say(GetNearBuild(KingOf(global_respondent))),
            OfferRansom => () => Bargain(playerPays: true, value),
            DemandRansom => () => Bargain(playerPays: false, value),
            PersuadeForKing => () => Persuade(EnumDialogParam.GaveThroneRight, TalkRow.CrownPromised),
            PersuadeForWarlord => () => Persuade(EnumDialogParam.GaveLordsSupport, TalkRow.CommandPromised),
            HireHero => () => Hire(PriceOfHero, hero => script_info.AddHero(hero.clan, hero.type)),
            HireSoldier => () => Hire(PriceOfSoldier, Enlist),
            OfferBook => () => PraiseBook(value),
            BuyBook => () => SellBook(value),
            AskForHero => () => InformOfHero(value, NoMoney),
            AskForVisitor => () => InformOfHero(value, None),
            TellOfHero => () => RevealHero(value),
            PlayMelody => () => Play(value),
            _ => null,
        };
        answer?.Invoke();
        return answer is not null;
    }

    private void Act(ClassDialogFunctionElement function)
    {
        switch (function.type)
        {
            case Remember:
                if (function.dialog_param == EnumDialogParam.Acquainted && GetDialog(function.unit, function.dialog_param) == 0)
                {
                    Meet(FameForMeetingLord, RelationForMeeting);
                }

                SetDialog(function.unit, function.dialog_param, function.value_int);
                break;
            case SetTownsman when script_talk_man.Alive():
                if (function.dialog_param_bot == EnumBotTownDialog.Acquaintance && TownsmanValue(function.dialog_param_bot) == 0)
                {
                    Meet(FameForMeetingTownsman, relation: 0);
                }

                script_talk_man.dialog[(int)function.dialog_param_bot] = function.value_int;
                break;
            case SetPlayerClan:
                global_player?.clan = function.value_int;
                break;
            case SetRespondentClan:
                global_respondent?.clan = function.value_int;
                break;
            case HeroStays when unit_respondent is not null:
                script_info.unit_info[unit_respondent.unit_info].timer = Rand.Range(15, 30);
                LoadResetElement();
                break;
            case NoMoney:
                Say(AnyRow(TalkRow.NoMoney));
                LoadResetElement();
                break;
        }
    }

    private void Meet(int fame, int relation)
    {
        if (script_windows.Alive())
        {
            script_windows.script_game.AddFame(fame);
        }

        if (Campaign.Alive())
        {
            Campaign.AddFame(fame);
        }

        if (Campaign.Alive() && relation != 0)
        {
            AddPlayerRelation(relation);
        }

        ReportGain(language[ReportText.Fame], fame);
    }

    private void ReportGain(string caption, int amount) => info_list.AddElement(caption + Bright($" +{amount}", Color.Green));

    /// <summary>The lines of the info list stand on a dark ground, unlike the speech.</summary>
    private static string Bright(string text, Color tint) => Functions.GetColorText(text, WindowKit.OnWood(tint));
}

using Oathfield.Campaign;
using static EnumDialogFunction;

// The functions of the campaign map: ransoms, oaths, claims, orders and partings.
public partial class sc_dialog
{
    private const int PersuadedSupport = 20;
    private const int FarthestLandmark = 10000;

    /// <summary>Where an army was last seen.</summary>
    public string GetNearBuild(ClassGlobalMapUnit? _unit)
    {
        var army = _unit?.script_unit;
        var place = army.Alive() && Campaign.Alive()
            ? Campaign.FindNearBuild(army.Entity.Position, FarthestLandmark, EnumFNBtype.NoVillages)
            : null;
        return place.Alive() ? Whereabouts(GetLanguageDialog(TalkRow.LastSeen), place.global_unit.name_text, place.global_unit.clan)
            : GetLanguageDialog(TalkRow.NotSeen);
    }

    private string Whereabouts(string sentence, string place, int clan) =>
        Fill(sentence, ("*", Paint(place, Ink.Place)), ("&", StateName(clan)));

    private ClassGlobalMapUnit? LordOfRespondentsClan(int position) =>
        global_respondent is null ? null : script_info.global_unit[script_info.clan[global_respondent.clan].unit[position]];

    private void ActOnMap(ClassDialogFunctionElement function, global_windows manager, sc_global_game campaign, sc_global_unit own)
    {
        var (value, lord) = (function.value_int, script_global_respondent);
        switch (function.type)
        {
            case OpenWindow:
                manager.ActivateWindow(value, true);
                break;
            case EnumDialogFunction.Escape when MoverOf(function.unit) is var mover && mover.Alive():
                mover.RandomNearPosition(value);
                break;
            case DismissSoldiers when ArmyOf(function.unit) is var army && army.Alive():
                Dismiss(army, value);
                break;
            case Respect:
                campaign.AddRespect(value);
                break;
            case Spirit:
                campaign.AddSpirit(value);
                break;
            case ThroneRight:
                Promise(EnumDialogParam.GaveThroneRight, value);
                break;
            case LordsSupport:
                Promise(EnumDialogParam.GaveLordsSupport, value);
                break;
            case Swear when global_respondent is not null:
                script_info.ResetLordDialog();
                script_info.SetKing(own, ClassGlobalMapUnit.NoTitle);

                // Told while it is still another's state: afterwards it would be a gain with his own.
                campaign.AddClanRespect((int)EnumClanName.Player, global_respondent.clan, Rand.Range(5, 15));
                own.NewClan(global_respondent.clan);
                break;
            case Renounce when global_respondent is not null:
                script_info.ResetLordDialog();
                own.NewClan((int)EnumClanName.Player);
                script_info.SetKing(own, ClassGlobalMapUnit.KingTitle);
                campaign.AddDeclareWar(global_respondent.clan, (int)EnumClanName.Player, WarReason.Betrayal, "");

                // If they have met in a town, it is an enemy's by now, and no longer open to him.
                manager.back = false;
                break;
            case FollowPlayer when lord.Alive() && lord.script_move.Alive() && lord.script_bot.Alive():
                lord.script_bot.TargetFollow(own);
                break;
            case AttackCastle when lord.Alive():
                manager.OpenMap(Drel.wn_global_map.EnumMod.DialogAttack, lord);
                break;
            case GoToPlace when lord.Alive():
                manager.OpenMap(Drel.wn_global_map.EnumMod.DialogDefence, lord);
                break;
            case Replenish when lord.Alive():
                manager.OpenExchangeUnits(own, lord, Backdrop.Camp);
                break;
            case HeroLeaves:
                LetHeroGo(campaign, own);
                break;
        }
    }

    /// <summary>The further a price is from the one that suits the other side best, the likelier it is taken as an insult.</summary>
    private void Bargain(bool playerPays, int greed)
    {
        if (!script_global_windows.Alive() || !script_global_player.Alive() || !script_global_respondent.Alive())
        {
            return;
        }

        int price = playerPays
            ? GetPriceGlobalUnit(script_global_player, RansomOffers - 1 - greed)
            : GetPriceGlobalUnit(script_global_respondent, greed);
        if (playerPays && !script_info.CheckMoney(price))
        {
            Say(AnyRow(TalkRow.NoMoney));
            LoadResetElement();
            return;
        }

        bool insulted = greed > 0 && Rand.Range(0, greed) != 0;
        if (insulted || !Convinces(player))
        {
            string refusal = insulted
                ? GetLanguageDialog(playerPays ? TalkRow.TooStingy : TalkRow.TooGreedy)
                : ToPlayer(TalkRow.NotConvinced);
            Say(refusal, AnyRow(playerPays ? TalkRow.BattleCry : TalkRow.RatherFight));
            SetDialog(EnumInsertUnit.Respondent, EnumDialogParam.WasRude, 1);
            LoadResetElement();
        }
        else if (playerPays)
        {
            Say(GetLanguageDialogInsert(TalkRow.RansomTaken, "*", Price(price)));
            SetDialog(EnumInsertUnit.Respondent, EnumDialogParam.PlayerPaidForLife, 1);
            script_global_respondent.SetIgnoreUnit(script_global_player.global_unit.index);
            AddMoney(-price);
            LoadQuitElement();
        }
        else
        {
            Say(GetLanguageDialogInsert(TalkRow.RansomPaid, "*", Price(price)));
            SetDialog(EnumInsertUnit.Respondent, EnumDialogParam.PaidForLife, 1);
            script_global_player.SetIgnoreUnit(script_global_respondent.global_unit.index);

            // It is the end of his own truce that makes a lord forget the payment; without one he could never fight the player again.
            script_global_respondent.SetIgnoreUnit(script_global_player.global_unit.index);
            AddMoney(price);
            script_global_windows.SaveSoon();
            LoadResetElement();
        }
    }

    private void Persuade(EnumDialogParam promise, int row)
    {
        SetDialog(EnumInsertUnit.Respondent, EnumDialogParam.WasRude, 1);
        if (Convinces(player))
        {
            Say(ToPlayer(TalkRow.Agreed), ToPlayer(row));
            Promise(promise, PersuadedSupport);
        }
        else
        {
            Say(ToPlayer(TalkRow.NotConvinced));
        }

        LoadResetElement();
    }

    private void Promise(EnumDialogParam promise, int amount)
    {
        if (!Campaign.Alive())
        {
            return;
        }

        SetDialog(EnumInsertUnit.Respondent, promise, 1);
        bool crown = promise == EnumDialogParam.GaveThroneRight;
        if (crown)
        {
            Campaign.AddThrone(amount);
        }
        else
        {
            Campaign.AddLordSupport(amount);
        }

        var tint = amount < 1 ? Color.Red : crown ? Campaign.color_info[(int)InfoColour.LordSupport] : Color.Cyan;
        string caption = Bright(language[crown ? ReportText.ThroneRight : ReportText.LordsSupport], tint);
        string sign = amount >= 1 ? Bright(" +", Color.Green) : Bright(" -", Color.Red);
        info_list.AddElement(caption + sign + Bright($"{Math.Abs(amount)}", color[(int)Ink.Person]));
    }

    private string ToPlayer(params int[] rows) =>
        Gendered(Functions.RandomValues(rows), EnumAnswerInsert.PastEnding, EnumInsertUnit.Player);

    private static void Dismiss(sc_global_unit army, int soldiers)
    {
        army.ColculateCharacters();
        var record = army.global_unit;
        for (int i = 0; i < soldiers && record.unit.Count > record.character_counts; i++)
        {
            army.RemoveSolder(record.unit[Rand.Range(record.character_counts, record.unit.Count)]);
        }

        army.ColculateSolders();
    }

    private void LetHeroGo(sc_global_game campaign, sc_global_unit own)
    {
        if (global_type_respondent is null || respondent is null || unit_respondent is null)
        {
            return;
        }

        own.RemoveSolder(global_type_respondent);
        own.ColculateSolders();
        script_info.SetSquadSkills(own.global_unit);
        var whereabouts = script_info.unit_info[unit_respondent.unit_info];
        whereabouts.status = EnumUnitStatus.Gone;
        whereabouts.timer = Rand.Range(30, 60);

        string news = $"{Bright(respondent.name_text, Color.Green)} {Bright(language[ReportText.LeavesYou], Color.Red)}";
        campaign.InfoAdd(news);
        info_list.AddElement(news);
        LoadResetElement();
    }
}

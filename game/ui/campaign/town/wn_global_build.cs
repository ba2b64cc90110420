namespace Drel;

/// <summary>A town, castle, port or village that the player has come to: who holds it, who stays in it, and what it offers.</summary>
public class wn_global_build : sc_window, IEscapeHandler
{
    private const int LordCard = 0;

    public ui_windows fon_windows;
    public UiImage image_photo;
    public UiText text_name;
    public UiText text_owner;
    public UiText text_clan;
    public ui_bar bar_respect;
    public ui_list list_lords;
    public UiRect but_soldiers;
    public UiRect but_recruits;
    public UiRect but_street;
    public UiRect but_market;
    public UiRect but_town;
    public UiRect but_squad_control;
    public UiRect but_control;
    public UiRect but_fight_squad;
    public UiRect but_squad;
    public sc_global_unit? current_build;

    /// <summary>The lord whose card was opened last.</summary>
    public sc_global_unit? select_unit;

    private global_windows Manager => script_global_windows;

    public override void Activate()
    {
        current_build = Manager.global_unit_1;
        if (!current_build.Alive())
        {
            return;
        }

        LoadLords();
        Describe(current_build);
        ShowActions(current_build);
    }

    public void LoadLords()
    {
        fon_windows.OpenWindow(-1);
        list_lords.Clear();
        foreach (var lord in current_build!.friend)
        {
            var row = list_lords.AddElement(false, false);
            row.SetImage(lord.GetLeaderAvatar(), 0);
            row.SetText(lord.GetSoldiersCount(), 0);
            row.GetButton(0).Clicked += () => SelectLord(lord);
        }
    }

    public void SelectLord(sc_global_unit _unit)
    {
        select_unit = _unit;
        fon_windows.GetWindow(LordCard).text[0].Text = _unit.global_unit.name_text;
        fon_windows.OpenWindow(LordCard);
    }

    public void TalkLord()
    {
        fon_windows.OpenWindow(-1);
        if (select_unit.Alive())
        {
            Manager.OpenDialog(EnumDialog.Lord, select_unit, true, Backdrop.Street);
        }
    }

    public void ButtonSoldiers() => Open(EnumGWN.menu_soldiers);

    public void ButtonMarket() => Open(EnumGWN.market);

    public void ButtonTown() => Open(EnumGWN.menu_town2);

    public void ButtonControl() => Open(EnumGWN.menu_town_control);

    public void ButtonRecruits()
    {
        if (!current_build.Alive())
        {
            return;
        }

        var pool = current_build.script_build!.recruit;
        if (pool.unit.Count == 0)
        {
            Manager.Notify(MessageText.NoVolunteers);
        }
        else
        {
            Manager.OpenUnits(EnumGwnTypeUnits.volunteers, pool, pool.unit, wn_squad_units.SoldierPrice, Backdrop.Street);
        }
    }

    public void ButtonFightSquad()
    {
        if (current_build.Alive() && current_build.IsPlayerClan())
        {
            ButtonSquad();
        }
        else
        {
            Open(EnumGWN.fight);
        }
    }

    /// <summary>Shows the garrison.</summary>
    public void ButtonSquad()
    {
        if (current_build.Alive())
        {
            var garrison = current_build.global_unit;
            Manager.OpenUnits(EnumGwnTypeUnits.squad_other, garrison, garrison.unit, wn_squad_units.SoldierPrice, Backdrop.Street);
        }
    }

    public void ButtonSquadControl()
    {
        if (current_build.Alive())
        {
            Manager.OpenExchangeUnits(script_global_game.script_unit, current_build, Backdrop.Street);
        }
    }

    public void ButtonStreet()
    {
        if (current_build.Alive())
        {
            WF_Street();
        }
    }

    public void ButtonWait()
    {
        if (!current_build.Alive())
        {
            return;
        }

        script_global_game.script_unit_move.Hide(true, current_build);
        SaveAndClose();
    }

    public void ButtonBack()
    {
        script_global_game.script_unit_move.CreateDefaultIcon();
        SaveAndClose();
    }

    public void Escape()
    {
        if (fon_windows.current_window == LordCard)
        {
            fon_windows.OpenWindow(-1);
        }
        else
        {
            ButtonBack();
        }
    }

    protected override void OnDestroy()
    {
        if (image_photo.Alive())
        {
            image_photo.Sprite = null;
        }
    }

    private void Describe(sc_global_unit place)
    {
        var (record, owner) = (place.global_unit, place.GetOwner());
        image_photo.Sprite = Functions.CreateSprite(script_info.res_unit_photo[0].LoadAsync(record.photo));
        var mood = WindowKit.OnWood(record.player_relation < 0 ? Color.Red : Color.Green);
        bar_respect.SetValue(record.GetPlayerRelation(true));
        bar_respect.SetText(
            sc_language.Join(language[CampaignText.Relationship], " ", Functions.GetColorText(record.player_relation.ToString(), mood)));
        text_name.Text = place.GetNameSoldiers2();
        text_owner.Enabled = owner.Alive();
        if (owner.Alive())
        {
            text_owner.Text = sc_language.Pair(language[CampaignText.Owner], owner.GetNameSoldiers2());
        }

        var clan = script_info.GetClan(record.clan);
        text_clan.Text = Functions.GetColorText(clan.name_text, WindowKit.OnWood(clan.color));
    }

    private void ShowActions(sc_global_unit place)
    {
        bool village = place.global_unit.type == EnumGlobalUnitType.Village;
        bool controlled = place.ObeysPlayer;
        bool friendly = place.IsPlayerClan() || place.IsPeace();
        but_soldiers.Entity.Active = but_market.Entity.Active = but_town.Entity.Active = !village;
        but_recruits.Entity.Active = but_street.Entity.Active = village;
        but_control.Entity.Active = controlled && !village;
        but_squad_control.Entity.Active = controlled;
        but_fight_squad.Entity.Active = !controlled && !friendly;
        but_squad.Entity.Active = !controlled && friendly;
    }

    private void Open(EnumGWN next)
    {
        if (current_build.Alive())
        {
            Manager.OpenWindow(next, true);
        }
    }
}

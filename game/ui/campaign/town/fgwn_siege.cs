/// <summary>The camp before a besieged place: it shows the works' progress and offers the assault. Leaving it lifts the siege.</summary>
public class fgwn_siege : sc_window
{
    private const float Done = 100;

    public UiRect bar;

    /// <summary>The camp is pitched in the first half of the siege, the engines are built in the second.</summary>
    public UiRect bar_camp;
    public UiRect bar_weapon;
    public Entity but_attack;

    /// <summary>The besieged place.</summary>
    public sc_global_unit? unit;

    public sc_global_build? Place => unit.Alive() ? unit.script_build : null;

    public override void Activate()
    {
        if (unit.Alive() && !unit.fight.Alive())
        {
            Lift(EnumBuildStatus.Attack);
        }

        unit = script_global_windows.global_unit_1;
        but_attack.Active = false;
        ShowProgress(0);
    }

    public void ButtonClose()
    {
        SiegeFalse();
        script_global_windows.SiegeCampFalse();
        script_global_windows.OpenWindowFon(EnumGWindowFon.none);
    }

    public void ButtonAttack()
    {
        script_global_game.script_unit.HitUnit(unit!);
        ButtonClose();
    }

    /// <summary>Storms the place without waiting for the works.</summary>
    public void Attack()
    {
        Place!.siege.process = Done;
        Place.status = EnumBuildStatus.Attack;
        ButtonAttack();
    }

    /// <summary>Lifts the player's siege, unless the place is ready to be stormed.</summary>
    public void SiegeFalse() => Lift(EnumBuildStatus.Siege);

    protected override void OnFrame()
    {
        bool ended = Place is { status: EnumBuildStatus.Normal } && !unit!.IsAtWarWith(script_global_game.script_unit);
        if (ended || !script_global_game.script_unit_move.IsCamping())
        {
            ButtonClose();
        }

        if (script_global_game.pause || !Place.Alive())
        {
            return;
        }

        if (Place.status == EnumBuildStatus.Siege && Place.siege.process > 0)
        {
            ShowProgress(Place.siege.process);
        }
        else if (Place.status == EnumBuildStatus.Attack)
        {
            ShowProgress(Done);
            WindowKit.Show(but_attack, true);
        }
    }

    private void ShowProgress(float percent)
    {
        WindowKit.ScaleBar(bar, percent);
        WindowKit.ScaleBar(bar_camp, Math.Clamp(2 * percent, 0, Done));
        WindowKit.ScaleBar(bar_weapon, Math.Clamp(2 * percent - Done, 0, Done));
    }

    private void Lift(EnumBuildStatus stage)
    {
        if (Place.Alive() && Place.status == stage && Place.siege.unit == script_info.player_global_unit.index)
        {
            Place.LoseBesieger();
        }
    }
}

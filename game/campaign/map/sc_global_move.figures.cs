/// <summary>The three figures that stand for an army: a soldier or rider, a ship, a camp.</summary>
public partial class sc_global_move
{
    /// <summary>
    /// More than looks: OnFrame takes the speed at sea while icon_index is Ship.
    /// </summary>
    public enum EnumIcon
    {
        Player = 0,
        Ship = 1,
        Camp = 2,
    }

    /// <summary>
    /// Goes by old_clan, not by clan, so an army may look different from the others in its present
    /// clan.
    /// </summary>
    private ClassClan NativeClan => Info.clan[Record.old_clan];

    public void CreateDefaultIcon()
    {
        bool mounted = script_bot.Alive() ? Info.Rides(Record) : sc_global_unit.HasHorse(script_game.player);
        CreateIcon(Record.icon = Rand.Pick(mounted ? NativeClan.icon_horse : NativeClan.icon_man));
        // CreateIcon leaves the soldier showing whatever the ground is, so an army that starts on
        // water gets its ship only here.
        UpdateIcon();
    }

    /// <summary>
    /// Replaces all three figures, not just the soldier; ship and camp are drawn anew at random and
    /// start out hidden.
    /// </summary>
    public void CreateIcon(int index)
    {
        Replace(ref icon_player, Info.res_icon.Load(index), active: true);
        script_anim = icon_player.Alive() ? icon_player.Get<sc_global_anim>() : null;
        if (script_anim.Alive())
        {
            // A new figure knows nothing of a march under way, so it is told here.
            script_anim.run = move;
        }

        CreateShip(Rand.Pick(NativeClan.ships));
        CreateCamp(Rand.Pick(NativeClan.icon_camp));
    }

    public void CreateShip(int index) => Replace(ref icon_ship, Info.objects[index].res_objects.Load(0), active: false);

    public void CreateCamp(int index) => Replace(ref icon_camp, Info.res_icon_camp.Load(index), active: false);

    /// <summary>
    /// Water goes before camp: an army that camps there shows its ship. Where the ray meets
    /// nothing, the figure stays as it is.
    /// </summary>
    public void UpdateIcon()
    {
        if (sc_global_game.LookDown(Entity.Position, script_game.lm_global_unit, out var ground))
        {
            ActivateIcon(sc_global_game.IsWater(ground) ? EnumIcon.Ship : IsCamping() ? EnumIcon.Camp : EnumIcon.Player);
        }
    }

    public void ActivateIcon(EnumIcon icon)
    {
        icon_index = icon;
        Show(icon_player, EnumIcon.Player);
        Show(icon_ship, EnumIcon.Ship);
        Show(icon_camp, EnumIcon.Camp);
        // A full fleet is no overload: with room for 100, the warning comes at 101 soldiers.
        // SpeedAtSea slows the overloaded fleet, and 20 too many halve its speed.
        if (icon == EnumIcon.Ship && script_unit.player && !script_game.pause && Info.overall_capacity < Record.unit_count)
        {
            script_game.Warn(PrefKey.WarnOfShips, MessageText.Overloaded);
        }

        void Show(Entity? figure, EnumIcon kind)
        {
            if (figure.Alive())
            {
                figure.Active = kind == icon;
            }
        }
    }

    /// <summary>In spite of its name: true shows the figure, and false hides it.</summary>
    public void HideIcon(bool shown)
    {
        if (script_anim.Alive())
        {
            script_anim.Hide(shown);
        }

        // An army inside a place stays unseen even when the camera is near.
        body.Active = shown && !IsHide();
        OutCamera(!shown);
    }

    protected override void OnDestroy() => (icon_player, icon_ship, icon_camp, script_anim) = (null, null, null, null);

    /// <summary>
    /// Without a template the old figure is still destroyed and the field becomes null, which is
    /// why callers test it with Alive.
    /// </summary>
    private void Replace(ref Entity? figure, Template? template, bool active)
    {
        if (figure.Alive())
        {
            figure.DestroyNow();
        }

        figure = template?.Instantiate(made =>
        {
            // The parent is set before the pose, since the pose is measured from the body.
            made.SetParent(body, keepWorldPose: false);
            made.SetLocalPose(Vector3.Zero, Quaternion.Identity);
            made.Active = active;
        });
    }
}

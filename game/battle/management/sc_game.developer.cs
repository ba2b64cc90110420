// Switches that take parts of every soldier away, to see what each costs.
public partial class sc_game
{
    public void OptimizeGrounded()
    {
        optimize_grounded = !optimize_grounded;
        ForEachLivingSoldier(soldier => soldier.OptimizeGrounded(optimize_grounded));
    }

    public void IsKinematic(bool value) => ForEachLivingSoldier(soldier => soldier.IsKinematic(value));

    public void ActivateManSkeleton()
    {
        activate_man_skeleton = !activate_man_skeleton;
        ForEachSoldier(soldier => WindowKit.Show(soldier.spine_2, activate_man_skeleton));
    }

    public void ActivateMan()
    {
        activate_man = !activate_man;
        ForEachSoldier(soldier => WindowKit.Show(soldier.transform_child, activate_man));
    }

    public void ActivateSkeleton()
    {
        activate_skeleton = !activate_skeleton;
        ForEachSoldier(soldier => WindowKit.Show(soldier.pelvus, activate_skeleton));
    }

    public void ActivateSkin()
    {
        activate_skin = !activate_skin;
        ForEachSoldier(ShowSkin);
    }

    public void ActivateShield()
    {
        activate_shield = !activate_shield;
        ForEachSoldier(soldier => soldier.Shield(activate_shield, false));
    }

    public void ActivateVisibling()
    {
        activate_visibling = !activate_visibling;
        ForEachSoldier(soldier =>
        {
            if (!activate_visibling)
            {
                soldier.SetVisible(true);
            }

            soldier.visibling = activate_visibling;
        });
    }

    public void ActivateTP()
    {
        activate_tp = !activate_tp;
        ForEachSoldier(soldier =>
        {
            if (soldier.script_squad_gui.Alive() && soldier.script_squad_gui.team_point.Alive())
            {
                soldier.script_squad_gui.team_point.Entity.Active = activate_tp && !soldier.player;
            }
        });
    }

    public void ActivateObjectParent()
    {
        activate_op = !activate_op;
        object_parents.DropDestroyed();
        object_parents.ForEach(follower => follower.Activate(activate_op));
    }

    public void ActivateLOD() => M_LG.sc_lod_controller.instance.Activate();

    public void Activate0() => activate_0 = !activate_0;

    public void Activate1() => activate_1 = !activate_1;

    public void Activate2() => activate_2 = !activate_2;

    public void Activate3() => activate_3 = !activate_3;

    public void Activate4() => activate_4 = !activate_4;

    private void ShowSkin(sc_man soldier)
    {
        var group = soldier.transform_child.Alive() ? soldier.transform_child.Get<LodGroup>() : null;
        if (!group.Alive())
        {
            return;
        }

        foreach (var renderer in group.Levels.SelectMany(level => level.Renderers))
        {
            renderer.Entity.Active = activate_skin;
        }
    }

    private void ForEachLivingSoldier(Action<sc_man> change) => ForEachSoldier(soldier =>
    {
        if (!soldier.death)
        {
            change(soldier);
        }
    });
}

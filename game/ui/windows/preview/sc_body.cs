/// <summary>A plain preview of a soldier, for a scene that places its own.</summary>
public class sc_body : Wearer
{
    private const int DefaultBody = 100;
    private const float FigureScale = 10;
    private const float GlideRate = 10;

    public Entity create_point;
    public sc_info script_info;
    public sc_game script_game;
    public Entity? unit;
    /// <summary>
    /// Needs a template for each entry of point, since FindBones reads both with the same number.
    /// </summary>
    public Template[] point_weapon = [];
    public Entity? camera_tr;
    /// <summary>
    /// Filled by FindBones for the current figure: 0 takes a sword, 1 a big sword, 2 the bow's
    /// model 0.
    /// </summary>
    public Entity[] point = new Entity[3];
    public Entity?[] camera_point = [];
    public int camera_index;

    // For a scene's author; no rule reads these.
    public gui_button2? button_back;
    public float angle;

    protected override sc_info Catalogue => script_info;

    public void CreateUnit(ClassGlobalUnit _unit, bool _sword, bool _bow, bool _shield, int _camera)
    {
        camera_index = _camera;
        if (unit.Alive())
        {
            unit.DestroyNow();
        }

        var armour = Worn(_unit, EnumUnitArmor.BodyArmour) ?? script_info.objects[DefaultBody];
        unit = Wear(armour, 0, Entity);
        // The body carries the bones, so without it nothing more can be hung and the preview stays
        // empty.
        if (!unit.Alive())
        {
            return;
        }

        unit.SetPose(create_point.Position, create_point.Rotation);
        // Must come before the pieces below: it refills point from the new body, where the old
        // values belong to the destroyed figure.
        FindBones(unit);
        Hang(script_info.hand.LoadAsync(0), hand_l);
        Hang(script_info.hand.LoadAsync(1), hand_r);
        var boots = Worn(_unit, EnumUnitArmor.Boots) ?? script_info.objects[DefaultBoots];
        Wear(boots, 0, foot_l);
        Wear(boots, 1, foot_r);
        CreateHead(_unit);
        Wear(_shield ? Worn(_unit, EnumUnitArmor.Shield) : null, 0, fofearm_l);
        if (_sword && Worn(_unit, EnumUnitArmor.Sword) is { } melee)
        {
            Wear(melee, 0, point[melee.type2 == (int)EnumWeaponLocalType.sword_big ? 1 : 0]);
        }

        var ranged = _bow ? Worn(_unit, EnumUnitArmor.Bow) : null;
        Wear(ranged, 1, spine_2);
        Wear(ranged, 0, point[2]);
        unit.LocalScale = new Vector3(FigureScale);
    }

    public override void FindBones(Entity _unit)
    {
        base.FindBones(_unit);
        for (int number = 0; number < point.Length; number++)
        {
            // The first child of the hung template, not its root, becomes the point that weapons
            // hang from.
            point[number] = Hang(point_weapon[number], number == 0 ? spine_1 : spine_2).Child(0);
        }
    }

    protected override void OnFrame()
    {
        // An index outside the array gives null, and the camera then stays where it is.
        var goal = camera_point.ElementAtOrDefault(camera_index);
        if (!camera_tr.Alive() || !goal.Alive())
        {
            return;
        }

        // Each frame covers Delta * 10 of the remaining way, so the glide slows near the goal: at
        // 0.02 s a frame, 10 units shrink to 8, then 6.4.
        camera_tr.Position = Maths.Lerp(camera_tr.Position, goal.Position, Time.Delta * GlideRate);
        camera_tr.Euler = Maths.Lerp(camera_tr.Euler, goal.Euler, Time.Delta * GlideRate);
    }

    private static Entity? Wear(ClassObject? item, int model, Entity bone) => Hang(item?.res_objects.LoadAsync(model), bone);

    private void CreateHead(ClassGlobalUnit wearer)
    {
        var helmet = Worn(wearer, EnumUnitArmor.Helmet);
        int hair = Look(wearer, EnumBodyType.Hair);
        if (helmet is not null)
        {
            Headgear.ShowHair(Wear(helmet, 0, head), () => hair > 0 ? script_info.res_hair[wearer.man].LoadAsync(hair) : null);
        }
        else if (hair > 0)
        {
            // The colour is picked anew on each build, so the same soldier may come out with
            // different hair.
            Dye(Hang(script_info.res_hair[wearer.man].LoadAsync(hair), head), Rand.Pick(script_game.color_hair));
        }

        // The head is left out only under a helmet whose flag 0 is unset.
        if (helmet is null || Flag(helmet, 0))
        {
            Hang(script_info.res_head[wearer.man].LoadAsync(Look(wearer, EnumBodyType.Head)), head);
        }
    }
}

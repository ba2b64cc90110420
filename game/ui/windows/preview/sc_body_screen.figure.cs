// Assembles the figure from a unit's lists.
public partial class sc_body_screen
{
    private const int ShieldPoint = 7;

    private static readonly Vector3 AboutFace = new(0, 180, 0);
    private static readonly Vector3 BareBack = new(0, 0.804f, 0.073f);
    private static readonly Vector3 RiderCameraLift = new(0, 0.5f, 0);

    private static sc_info Info => sc_info.instance;

    protected override sc_info Catalogue => Info;

    /// <summary>
    /// Builds a figure of one random appearance of the unit, with the parts that the switches ask for. <paramref name="_lider"/>
    /// clears the stage first; a negative <paramref name="_anim"/> takes the controller of the stand point.
    /// </summary>
    public void CreateUnit(
        ClassGlobalUnit _unit, bool _sword, bool _bow, bool _shield, bool _player, bool _horse, bool _helmet,
        bool _lider, int _point, int _anim)
    {
        if (_lider)
        {
            DestroyUnit();
        }

        ShowShadow(mounted: false);
        var armour = Worn(_unit, EnumUnitArmor.BodyArmour) ?? Info.objects[Rand.Pick(Info.body_type[_unit.man].body)];
        if (!CreateBody(ModelOf(armour, 0), _point, _anim < 0 ? _point : _anim))
        {
            return;
        }

        unit!.Get<Figure>()!.Livery = Liveries.OfArms(Info.ArmsOf(_unit.clan));
        bool takesPieces = !Flag(armour, 0) && armour.type2 == 0;
        if (takesPieces)
        {
            CreateLimbs(Worn(_unit, EnumUnitArmor.Boots) ?? Info.objects[DefaultBoots]);
        }

        var helmet = _helmet ? Worn(_unit, EnumUnitArmor.Helmet) : null;
        var worn = CreateArmor(null, helmet, 0, head);
        if (takesPieces)
        {
            (face, hair, beard) = MakeHead(_unit, part => Look(_unit, part), helmet, worn);
        }

        if (!Flag(armour, 1))
        {
            CreateArms(_unit, _sword, _bow, _shield);
        }

        var steed = _horse ? Worn(_unit, EnumUnitArmor.Horse) : null;
        cameras.LocalPosition = steed is not null && Mount(steed) ? RiderCameraLift : Vector3.Zero;
    }

    /// <summary>Shows a unit alone, with all his arms.</summary>
    public void ShowArmed(ClassGlobalUnit kind, bool mounted = true) => CreateUnit(
        kind, _sword: true, _bow: true, _shield: true, _player: false, mounted, _helmet: true, _lider: true, _point: 0, _anim: -1);

    /// <summary>Shows him as he will stand in the field: in the colour of his side, with the arms of the clan that leads it.</summary>
    public void ShowInTeam(ClassGlobalUnit kind, int team, int leadingClan, bool mounted)
    {
        ShowArmed(kind, mounted);
        foreach (var body in (ReadOnlySpan<Entity?>)[unit, horse])
        {
            if (body.Alive() && body.Get<Figure>() is var figure && figure.Alive())
            {
                figure.Livery = Liveries.Sample(team, leadingClan);
            }
        }
    }

    /// <summary>Shows a helmet or a body armour on the mannequin.</summary>
    public void CreateUnitPreview(ClassObject _object)
    {
        DestroyUnit();
        ShowShadow(mounted: false);
        var kind = (EnumObjectType)_object.type;
        if (!CreateBody(kind == EnumObjectType.Armour ? _object.res_objects.LoadAsync(0) : armour_preview.body.LoadAsync(), 0, 0))
        {
            return;
        }

        Hang(armour_preview.hands.LoadAsync(0), hand_l);
        Hang(armour_preview.hands.LoadAsync(1), hand_r);
        Hang(armour_preview.boots.LoadAsync(0), foot_l);
        Hang(armour_preview.boots.LoadAsync(1), foot_r);
        if (kind != EnumObjectType.Helmet || Flag(_object, 0))
        {
            Hang(armour_preview.head.LoadAsync(), head);
        }

        if (kind == EnumObjectType.Helmet)
        {
            Headgear.ShowHair(CreateArmor(null, _object, 0, head), () => armour_preview.hair.LoadAsync());
        }
        else
        {
            Hang(armour_preview.hair.LoadAsync(), head);
        }
    }

    /// <summary>Clears the stage.</summary>
    public void DestroyUnit()
    {
        foreach (var figure in create_point.SelectMany(Functions.GetChilds).Append(weapon).Append(horse))
        {
            if (figure.Alive())
            {
                figure.DestroyNow();
            }
        }

        WindowKit.Show(shadow, false);
        WindowKit.Show(shadow_horse, false);
    }

    /// <summary>Shows the weapon of a catalogue number by itself.</summary>
    public void CreateWeapon(int _object) => weapon = Hang(Info.objects[_object].res_objects.LoadAsync(0), weapon_point);

    private void ShowShadow(bool mounted)
    {
        WindowKit.Show(shadow, !mounted);
        WindowKit.Show(shadow_horse, mounted);
    }

    private bool CreateBody(Template? model, int standPoint, int poses)
    {
        unit = Hang(model, create_point[standPoint]);
        if (!unit.Alive())
        {
            return false;
        }

        WindowKit.Enable(unit.Get<sc_animation_man>(), false);
        var animator = unit.Get<Animator>()!;
        animator.Controller = controller[poses];
        animator.Enabled = true;
        FindBones(unit);
        return true;
    }

    public override void FindBones(Entity _unit)
    {
        base.FindBones(_unit);
        for (int number = 1; number < point.Length; number++)
        {
            CreatePoint(number, number is 1 or 3 or 8 ? spine_1 : spine_2);
        }
    }

    private void CreatePoint(int _point, Entity _bone)
    {
        var marker = Hang(point_weapon.ElementAtOrDefault(_point), _bone);
        point[_point] = marker.Alive() ? marker.Child(0) : null;
    }

    private void CreateLimbs(ClassObject boots)
    {
        Hang(Info.hand.LoadAsync(0), hand_l);
        Hang(Info.hand.LoadAsync(1), hand_r);
        CreateArmor(null, boots, 0, foot_l);
        CreateArmor(null, boots, 1, foot_r);
    }

    private void CreateArms(ClassGlobalUnit wearer, bool melee, bool ranged, bool shield)
    {
        if (shield && Worn(wearer, EnumUnitArmor.Shield) is { } carried)
        {
            SlingShield(carried, point[ShieldPoint]);
        }

        if (melee)
        {
            CreateMelee(Worn(wearer, EnumUnitArmor.Sword));
            CreateMelee(Worn(wearer, EnumUnitArmor.Sword2));
        }

        if (ranged && Worn(wearer, EnumUnitArmor.Bow) is { } bow)
        {
            CreateRanged(bow);
        }
    }

    private void CreateMelee(ClassObject? item)
    {
        var place = item is null ? null : point[(int)weapon_type[item.type2].weapon_point];
        if (!place.Alive() || place.ChildCount > 0)
        {
            return;
        }

        var weapon = CreateArmor(null, item, 0, place);
        if (weapon.Alive())
        {
            weapon.SetLocalPose(item!.equip_pos, Quaternion.FromEuler(item.rotation + item.equip_rot));
            Scabbard.Sheathe(weapon);
        }
    }

    private void CreateRanged(ClassObject item)
    {
        var carrying = weapon_type[item.type2];
        if (carrying.weapon_point == EnumWeaponPointType.none)
        {
            return;
        }

        if (carrying.create_weapon)
        {
            CreateArmor(null, item, 0, point[(int)carrying.weapon_point]);
        }

        var carrier = (EnumWeaponLocalType)item.type2 switch
        {
            EnumWeaponLocalType.crossbow => leg_r,
            EnumWeaponLocalType.throwing_axes => spine_1,
            _ => spine_2,
        };

        if (carrying.create_quiver)
        {
            CreateArmor(null, item, 1, carrier);
        }
    }

    private bool Mount(ClassObject steed)
    {
        horse = Hang(steed.res_objects.LoadAsync(0), create_point_horse, AboutFace);
        if (!horse.Alive())
        {
            return false;
        }

        ShowShadow(mounted: true);
        var clips = horse.Get<ClipPlayer>();
        if (clips.Alive() && clips.Has("idle"))
        {
            clips.Play("idle");
            clips["idle"].Speed = 0.5f;
        }

        var rider = unit!;
        var frame = horse.Get<Figure>();
        if (frame.Alive())
        {
            frame.Livery = rider.Get<Figure>()!.Livery;
        }

        bool saddled = frame.Alive() && frame.HasBone("bone");
        rider.SetParent(saddled ? frame!.Bone("bone") : horse);
        rider.SetLocalPose(saddled ? Vector3.Zero : BareBack, Quaternion.FromEuler(saddled ? AboutFace : Vector3.Zero));
        rider.Get<Animator>()!.SetBool("horse", true);
        Cloak.Drape(rider, seated: true);
        return true;
    }
}

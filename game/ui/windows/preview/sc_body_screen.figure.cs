// Assembles the figure from a unit's lists.
public partial class sc_body_screen
{
    // Catalogue numbers that the rules rely on.
    public const int DefaultBoots = 101;
    private const int FallbackHelmet = 379;
    private const int FallbackBoots = 869;
    private const int FallbackBody = 968;

    private const int ShieldPoint = 7;

    private static readonly Vector3 AboutFace = new(0, 180, 0);
    private static readonly Vector3 BareBack = new(0, 0.804f, 0.073f);
    private static readonly Vector3 RiderCameraLift = new(0, 0.5f, 0);

    private static sc_info Info => sc_info.instance;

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
        var model = armour.res_objects.LoadAsync(0) ?? Info.objects[FallbackBody].res_objects.LoadAsync(0);
        if (!CreateBody(model, _point, _anim < 0 ? _point : _anim))
        {
            return;
        }

        unit!.Get<Figure>()!.Livery = Liveries.OfArms(Info.ArmsOf(_unit.clan));
        bool takesPieces = !Flag(armour, 0) && armour.type2 == 0;
        if (takesPieces)
        {
            CreateLimbs(Worn(_unit, EnumUnitArmor.Boots) ?? Info.objects[DefaultBoots]);
        }

        CreateHead(_unit, _helmet ? Worn(_unit, EnumUnitArmor.Helmet) : null, takesPieces);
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
            Headgear.ShowHair(CreateArmor(null, _object, 0, head, false), () => armour_preview.hair.LoadAsync());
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

    /// <summary>An instance of a model exactly on its parent; nothing without a model.</summary>
    public static Entity? Hang(Template? model, Entity parent, Vector3 turn = default, Vector3 place = default)
    {
        var piece = model?.Instantiate(parent);
        if (piece.Alive())
        {
            piece.SetLocalPose(place, Quaternion.FromEuler(turn));
        }

        return piece;
    }

    /// <summary>One of the choices of a slot, at random.</summary>
    public static int Pick(ClassInt[] lists, int slot, int missing = 0) =>
        slot < lists.Length && lists[slot].value.Length > 0 ? Rand.Pick(lists[slot].value) : missing;

    public static bool Flag(ClassObject item, int number) => number < item.value.Length && item.value[number];

    /// <summary>Colours a piece of hair at all its levels of detail.</summary>
    public static void Dye(Entity? part, Color color)
    {
        if (part.Alive())
        {
            part.GetAllInChildren<Renderer>().ForEach(renderer => renderer.OwnMaterial.Color = color);
        }
    }

    private static ClassObject? Worn(ClassGlobalUnit wearer, EnumUnitArmor slot) =>
        Pick(wearer.armor, (int)slot) is > 0 and var index ? Info.objects[index] : null;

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

    private void FindBones(Entity _unit)
    {
        var figure = _unit.Get<Figure>()!;
        pelvus = figure.Bone("abdomen");
        spine_1 = figure.Bone("spine");
        spine_2 = figure.Bone("thorax");
        head = figure.Bone("head");
        (leg_l, leg_r) = Pair("thigh");
        (foot_l, foot_r) = Pair("calf");
        (fofearm_l, fofearm_r) = Pair("forearm");
        (hand_l, hand_r) = Pair("hand");
        (item_l, item_r) = Pair("item");
        for (int number = 1; number < point.Length; number++)
        {
            CreatePoint(number, number is 1 or 3 or 8 ? spine_1 : spine_2);
        }

        (Entity, Entity) Pair(string bone) => (figure.Bone(bone + ".L"), figure.Bone(bone + ".R"));
    }

    private void CreatePoint(int _point, Entity _bone)
    {
        var marker = Hang(point_weapon.ElementAtOrDefault(_point), _bone);
        point[_point] = marker.Alive() ? marker.Child(0) : null;
    }

    /// <summary>Hangs the given model on a bone, or else that model of the item, or else that of a stand-in of the item's kind.</summary>
    private static Entity? CreateArmor(Template? _object, ClassObject _object_class, int _object_index, Entity? _bone, bool _equip)
    {
        int standIn = (EnumObjectType)_object_class.type switch
        {
            EnumObjectType.Helmet => FallbackHelmet,
            EnumObjectType.Armour => FallbackBody,
            EnumObjectType.Boots => FallbackBoots,
            _ => 0,
        };

        var model = _object ?? _object_class.res_objects.LoadAsync(_object_index)
            ?? Info.objects[standIn].res_objects.LoadAsync(_object_index);
        if (!_bone.Alive())
        {
            return null;
        }

        return _equip
            ? Hang(model, _bone, _object_class.rotation + _object_class.equip_rot, _object_class.equip_pos)
            : Hang(model, _bone, _object_class.rotation);
    }

    private void CreateLimbs(ClassObject boots)
    {
        Hang(Info.hand.LoadAsync(0), hand_l);
        Hang(Info.hand.LoadAsync(1), hand_r);
        CreateArmor(null, boots, 0, foot_l, false);
        CreateArmor(null, boots, 1, foot_r, false);
    }

    private void CreateHead(ClassGlobalUnit wearer, ClassObject? helmet, bool takesPieces)
    {
        if (helmet is not null)
        {
            int style = Pick(wearer.body, (int)EnumBodyType.Hair, missing: 1);
            Headgear.ShowHair(
                CreateArmor(null, helmet, 0, head, false), () => style > 0 ? HairStyles(wearer).LoadAsync(style) : null,
                wearer.character ? ChosenHairColour(wearer) : null);
        }
        else if (takesPieces)
        {
            CreateHair(wearer);
        }

        if (!takesPieces || (helmet is not null && !Flag(helmet, 0)))
        {
            return;
        }

        var heads = wearer.character ? Info.res_head_player : Info.res_head;
        var made = Hang(heads[wearer.man].LoadAsync(Pick(wearer.body, (int)EnumBodyType.Head)), head);
        if (!wearer.character || !made.Alive())
        {
            return;
        }

        face = made;
        PaintFace(made, Info.res_tex_face[wearer.man].LoadAsync(Pick(wearer.body, (int)EnumBodyType.Face)));
        if (wearer.man == 0 && (helmet is null || Flag(helmet, 1)))
        {
            GrowBeard(made, wearer);
        }
    }

    private void CreateHair(ClassGlobalUnit wearer)
    {
        int style = Pick(wearer.body, (int)EnumBodyType.Hair, missing: 1);
        if (style <= 0)
        {
            return;
        }

        var made = Hang(HairStyles(wearer).LoadAsync(style), head);
        if (wearer.character)
        {
            hair = made;
        }

        Dye(made, wearer.character ? ChosenHairColour(wearer) : Rand.Pick(Info.color_hair));
    }

    private static ResourcesTransforms HairStyles(ClassGlobalUnit wearer) =>
        (wearer.character ? Info.res_hair_player : Info.res_hair)[wearer.man];

    private static Color ChosenHairColour(ClassGlobalUnit wearer) =>
        Info.color_player_hair[Pick(wearer.body, (int)EnumBodyType.HairColor)];

    public static void PaintFace(Entity model, Texture? complexion)
    {
        var root = model.Find("root");
        foreach (var skin in (root.Alive() ? root : model.Child(0)).GetAllInChildren<Renderer>())
        {
            skin.OwnMaterial.MainTexture = complexion;
        }
    }

    private void GrowBeard(Entity model, ClassGlobalUnit wearer)
    {
        int style = Pick(wearer.body, (int)EnumBodyType.Beard);
        var beards = model.Find("beards");
        if (style <= 0 || !beards.Alive() || style > beards.ChildCount)
        {
            return;
        }

        beard = beards.Child(style - 1);
        beard.Active = true;
        Dye(beard, Info.color_player_hair[Pick(wearer.body, (int)EnumBodyType.BeardColor)]);
    }

    private void CreateArms(ClassGlobalUnit wearer, bool melee, bool ranged, bool shield)
    {
        if (shield && Worn(wearer, EnumUnitArmor.Shield) is { } carried)
        {
            CreateShield(carried);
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

    private void CreateShield(ClassObject item)
    {
        var shield = CreateArmor(null, item, 0, point[ShieldPoint], false);
        if (shield.Alive() && shield.Find("shield_point") is var strap && strap.Alive())
        {
            shield.SetLocalPose(strap.LocalPosition, strap.LocalRotation);
        }
    }

    private void CreateMelee(ClassObject? item)
    {
        var place = item is null ? null : point[(int)weapon_type[item.type2].weapon_point];
        if (place.Alive() && place.ChildCount == 0)
        {
            Scabbard.Sheathe(CreateArmor(null, item!, 0, place, true));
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
            CreateArmor(null, item, 0, point[(int)carrying.weapon_point], false);
        }

        var carrier = (EnumWeaponLocalType)item.type2 switch
        {
            EnumWeaponLocalType.crossbow => leg_r,
            EnumWeaponLocalType.throwing_axes => spine_1,
            _ => spine_2,
        };

        if (carrying.create_quiver)
        {
            CreateArmor(null, item, 1, carrier, false);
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

using M_LG;

// Dresses the soldier: body, armour, head, shield and weapons, each hung on its bone.
public partial class sc_man
{
    // Catalogue numbers that the rules rely on.
    private const int BareHands = 1;
    private const int DefaultBoots = 101;
    private const int FallbackHelmet = 379;
    private const int FallbackBoots = 869;
    private const int FallbackBody = 968;
    private const int LightBanner = 817;
    private const int MiddleBanner = 818;
    private const int HeavyBanner = 819;

    private const int ShieldMount = 7;

    public Entity Get_hand_l() => hand_l;

    public Entity Get_hand_r() => hand_r;

    public Entity Get_fofearm_l() => fofearm_l;

    public Entity Get_fofearm_r() => fofearm_r;

    public Entity GetPelvis() => pelvus;

    /// <summary>Draws a whole outfit from the unit's lists.</summary>
    public void CreateMan()
    {
        capsule_collider.Material = script_game.player_material ?? capsule_collider.Material;
        CreateBody(Draw(EnumUnitArmor.BodyArmour));
        CreateHelmet(Draw(EnumUnitArmor.Helmet));
        CreateBoots(Draw(EnumUnitArmor.Boots));
        CreateHead(
            Draw(EnumBodyType.Head, 1),
            Draw(EnumBodyType.Hair, 1),
            Draw(EnumBodyType.Beard, 0),
            Draw(EnumBodyType.Face, 0),
            Draw(EnumBodyType.HairColor, 0),
            Draw(EnumBodyType.BeardColor, 0));

        CreateShield(Draw(EnumUnitArmor.Shield));
        AddWeapon(BareHands);
        AddWeapon(BannerInsteadOf(Draw(EnumUnitArmor.Sword)));
        AddWeapon(Draw(EnumUnitArmor.Sword2));
        AddWeapon(Draw(EnumUnitArmor.Bow));
        CreateHorse(Draw(EnumUnitArmor.Horse));
        if (unit.character && !unit.player)
        {
            WeaponSelectCharacter();
        }
        else
        {
            WeaponSelectCurrent();
        }
    }

    /// <summary>Builds everything anew from the recorded numbers.</summary>
    public void CreateCurrentBody()
    {
        // Selecting the old weapon overwrites the number of the one that the owner may have drawn meanwhile.
        var wanted = current_weapon_index;
        CreateBody(current_body);
        CreateHelmet(current_helmet);
        CreateBoots(current_boot);
        CreateHead(current_head, current_hair, current_beard, 0, 0, 0);
        CreateShield(current_shield);
        foreach (var carried in weapon)
        {
            CreateWeapon(carried);
        }

        WeaponSelect(weapon_index, true, false);
        current_weapon_index = wanted;
    }

    public void CreateBody(int _index)
    {
        var index = _index != 0 ? _index : Rand.Pick(script_info.body_type[unit.man].body);
        var item = script_info.objects[index];
        var model = item.res_objects.LoadAsync(0) ?? script_info.objects[FallbackBody].res_objects.LoadAsync(0);
        current_body = old_body = index;
        if (model is null)
        {
            return;
        }

        full_costume = Flag(item, 0);
        full_costume_weapon = Flag(item, 1);
        DiscardBody();
        body = transform_child = Hang(model, this_transform, new Vector3(0, 180, 0));
        SetUpAnimation();
        WearLivery();
        if (!full_costume)
        {
            gauntle_l = CreateArmor(script_info.hand.LoadAsync(0), null, 0, hand_l);
            gauntle_r = CreateArmor(script_info.hand.LoadAsync(1), null, 1, hand_r);
        }

        lod_class = UnitDetail.Register(transform_child, shadow);
        CalculateArmor();
    }

    public void FindBones()
    {
        var figure = transform_child.Get<Figure>()!;
        pelvus = figure.Bone("abdomen");
        spine_1 = figure.Bone("spine");
        spine_2 = figure.Bone("thorax");
        head = figure.Bone("head");
        point_0 = figure.Bone("point_0");
        leg_l = figure.Bone("thigh.L");
        leg_r = figure.Bone("thigh.R");
        foot_l = figure.Bone("calf.L");
        foot_r = figure.Bone("calf.R");
        fofearm_l = figure.Bone("forearm.L");
        fofearm_r = figure.Bone("forearm.R");
        hand_l = figure.Bone("hand.L");
        hand_r = figure.Bone("hand.R");
        item_l = Grip(figure.Bone("item.L"), -90);
        item_r = Grip(figure.Bone("item.R"), 90);
        bone = [pelvus, spine_1, spine_2, head, leg_l, leg_r, foot_l, foot_r, fofearm_l, fofearm_r, hand_l, hand_r, item_l, item_r];
    }

    public void CreateHelmet(int _index)
    {
        if (!TakesPieces)
        {
            return;
        }

        Discard(ref c_helmet);
        if (_index > 0)
        {
            c_helmet = CreateArmor(null, script_info.objects[_index], 0, head);
            current_helmet = old_helmet = _index;
        }

        CreateHead(current_head, current_hair, current_beard, 0, 0, 0);
        CalculateArmor();
    }

    public void CreateBoots(int _index)
    {
        if (!TakesPieces)
        {
            return;
        }

        Discard(ref c_boot_l);
        Discard(ref c_boot_r);
        current_boot = old_boot = _index != 0 ? _index : DefaultBoots;
        c_boot_l = CreateArmor(null, script_info.objects[current_boot], 0, foot_l);
        c_boot_r = CreateArmor(null, script_info.objects[current_boot], 1, foot_r);
        CalculateArmor();
    }

    public void CreateHead(int _head, int _hair, int _beard, int _face, int _color_hair, int _color_beard)
    {
        if (!TakesPieces)
        {
            return;
        }

        var helmet = c_helmet.Alive() ? script_info.objects[current_helmet] : null;
        Discard(ref c_head);
        if (helmet is null || Flag(helmet, 0))
        {
            var heads = unit.character ? script_info.res_head_player : script_info.res_head;
            c_head = CreateArmor(heads[unit.man].LoadAsync(_head), null, 0, head);
        }

        if (unit.character && c_head.Alive())
        {
            PaintFace(c_head, _face);
            if (_beard > 0 && unit.man == 0 && (helmet is null || Flag(helmet, 1)))
            {
                GrowBeard(c_head, _beard, _color_beard);
            }
        }

        Discard(ref c_hair);
        if (_hair > 0 && helmet is null)
        {
            GrowHair(_hair, _color_hair);
        }

        Headgear.ShowHair(
            c_helmet, () => _hair > 0 ? HairStyles[unit.man].LoadAsync(_hair) : null,
            unit.character ? script_info.color_player_hair[_color_hair] : null);

        current_head = old_head = _head;
        current_hair = old_hair = _hair;
        current_beard = old_beard = _beard;
    }

    public void CreateShield(int _index)
    {
        if (!transform_child.Alive())
        {
            return;
        }

        ShieldDelete();
        Discard(ref shield_point);
        if (_index < 1)
        {
            return;
        }

        var item = script_info.objects[_index];
        current_shield = old_shield = _index;
        shieldWasStruck = false;
        shield_health = shield_health_max = GetItemConditionInfo((int)EnumUnitArmor.Shield, item.info[0]);
        shield = CreateArmor(null, item, 0, fofearm_l);
        if (!shield.Alive())
        {
            return;
        }

        shield.LocalRotation = Quaternion.Identity;
        var face = shield.Find("collider");
        shield_collider = face.Alive() ? face.Get<Collider>() : null;
        if (shield_collider.Alive())
        {
            shield_collider.Entity.Layer = BattleLayers.Shield;
            shield_collider.Enabled = false;
        }

        if (full_costume_weapon)
        {
            Show(shield.Find("root"), false);
        }
        else if (ShowsStowedWeapons)
        {
            StowShield(item);
        }
    }

    public void ShieldDelete()
    {
        SetAnimator("have_shield", false);
        have_shield = false;
        Discard(ref shield);
    }

    public void AddWeapon(int _index)
    {
        if (_index == 0)
        {
            return;
        }

        var item = script_info.objects[_index];
        var added = new ClassWeapon { index = _index, info = item, kick_type = script_game.kick_type[item.type2] };
        weapon.Add(added);
        CreateWeapon(added);
    }

    public void CreateWeapon(ClassWeapon _weapon)
    {
        if (_weapon.index == 0 || !transform_child.Alive())
        {
            return;
        }

        _weapon.objects.Clear();
        var ranged = _weapon.kick_type.type == EnumWeaponType.bow;
        if (!ranged)
        {
            _weapon.weapon_controller = weapon_controller.Alive() ? weapon_controller : CreateWeaponController();
            _weapon.weapon_collider = _weapon.weapon_controller.collision;
        }

        if (full_costume_weapon)
        {
            return;
        }

        var model = _weapon.weapon_object = CreateArmor(null, _weapon.info, 0, bone[(int)_weapon.kick_type.bone]);
        if (model.Alive())
        {
            _weapon.objects.Add(model);
            if (ranged)
            {
                CreateProjectiles(_weapon, model);
            }
            else if (Flag(_weapon.info, 1) && fight_unit.flag > 0)
            {
                RaiseBanner(model);
            }
        }

        StowWeapon(_weapon);
    }

    /// <summary>Makes the one trigger that all his melee weapons share.</summary>
    public sc_weapon_controller CreateWeaponController()
    {
        var trigger = Hang(script_game.weapon_controller, item_r, new Vector3(0, -90, 0)).Children[0];
        trigger.Layer = BattleLayers.Weapons(team);
        weapon_controller = trigger.Get<sc_weapon_controller>()!;
        weapon_controller.script_man = this;
        if (script_horse.Alive())
        {
            SpareHorse(script_horse, true);
        }

        return weapon_controller;
    }

    /// <summary>Hangs a model on a bone: the given one, or else model <paramref name="_object_index"/> of the catalogue record.</summary>
    public Entity? CreateArmor(Template? _object, ClassObject? _object_class, int _object_index, Entity _bone)
    {
        var model = _object ?? (_object_class is null ? null : LoadModel(_object_class, _object_index));
        if (model is null)
        {
            return null;
        }

        var piece = Hang(model, _bone, _object_class?.rotation ?? Vector3.Zero);
        var levels = piece.Get<LodGroup>();
        if (levels.Alive())
        {
            RegisterPiece(levels, (EnumObjectType?)_object_class?.type is EnumObjectType.Swords or EnumObjectType.Bows);
        }

        return piece;
    }

    public void CalculateArmor() =>
        armor = ArmourOf(EnumUnitArmor.BodyArmour, current_body)
            + ArmourOf(EnumUnitArmor.Helmet, current_helmet)
            + ArmourOf(EnumUnitArmor.Boots, current_boot);

    /// <summary>An item's value as it serves this soldier: a hero's things wear out, everybody else's are always new.</summary>
    public int GetItemConditionInfo(int _item, float _info) =>
        unit.hero ? Functions.GetItemConditionInfo(unit.item[_item], _info) : (int)_info;

    public void ActivateGauntles(bool _activate)
    {
        Show(gauntle_l, _activate);
        Show(gauntle_r, _activate);
    }

    /// <summary>In the team modes a side's clan is known beforehand; elsewhere it is that of its first man.</summary>
    public Material Livery => Liveries.Of(
        script_bot_town.Alive() ? sc_town.Hosts : team,
        HasTeam && script_game.game_mod.IsTeamMode ? script_game.team[team].clan : fight_unit.global_unit?.clan ?? clan);

    private bool TakesPieces => !full_costume && transform_child.Alive();

    private bool ShowsStowedWeapons => player ? FightOptions.visible_weapon_player : FightOptions.visible_weapon;

    private int Draw(EnumUnitArmor slot) => Draw(unit.armor, (int)slot, 0);

    private int Draw(EnumBodyType feature, int otherwise) => Draw(unit.body, (int)feature, otherwise);

    private static int Draw(ClassInt[] lists, int index, int otherwise) =>
        index < lists.Length && lists[index] is { value.Length: > 0 } list ? Rand.Pick(list.value) : otherwise;

    private static bool Flag(ClassObject item, int index) => index < item.value.Length && item.value[index];

    private static Entity Hang(Template model, Entity parent, Vector3 turn = default)
    {
        var piece = model.Instantiate(parent);
        piece.SetLocalPose(Vector3.Zero, Quaternion.FromEuler(turn));
        return piece;
    }

    private static Entity Grip(Entity grip, float roll)
    {
        grip.Name = "item";
        grip.LocalEuler = new Vector3(0, 0, roll);
        return grip;
    }

    private int ArmourOf(EnumUnitArmor slot, int index) =>
        index > 0 ? GetItemConditionInfo((int)slot, script_info.objects[index].info[0]) : 0;

    /// <summary>One in five common soldiers of an army with a flag carries it, on a spear about as good as his weapon.</summary>
    private int BannerInsteadOf(int melee)
    {
        if (full_costume_weapon || unit.character || fight_unit.flag <= 0 || !Rand.OneIn(5) || melee == 0)
        {
            return melee;
        }

        return script_info.objects[melee].info[0] switch
        {
            < 30 => LightBanner,
            < 60 => MiddleBanner,
            _ => HeavyBanner,
        };
    }

    private void DiscardBody()
    {
        if (transform_child.Alive())
        {
            // The aim pivot belongs to the soldier, though the baked player keeps it under the body.
            rotate_object.SetParent(this_transform, false);
            transform_child.DestroyNow();
        }

        weapon_controller = null;
        weapon_controller_enabled = false;
        old_take_object = 0;
    }

    private void WearLivery()
    {
        if (transform_child.Alive())
        {
            transform_child.Get<Figure>()!.Livery = Livery;
        }
    }

    private void SetUpAnimation()
    {
        transform_child.Add(new sc_animator { script_man = this });
        animator = transform_child.Get<Animator>();
        animation_man = transform_child.Get<sc_animation_man>();
        if (animation_man.Alive())
        {
            rotate_object.SetParent(transform_child, false);
            animation_man.skip_frame_factor = FightOptions.skip_frame_factor;
            animation_man.rotate_object = rotate_object;
        }

        FindBones();
        SetAnimatorParams();
        AddLODController();
        Invoke(nameof(AnimatorCullMode), 0.1f);
    }

    private Template? LoadModel(ClassObject item, int index)
    {
        var fallback = (EnumObjectType)item.type switch
        {
            EnumObjectType.Helmet => FallbackHelmet,
            EnumObjectType.Armour => FallbackBody,
            EnumObjectType.Boots => FallbackBoots,
            _ => 0,
        };

        return item.res_objects.LoadAsync(index) ?? (fallback == 0 ? null : script_info.objects[fallback].res_objects.LoadAsync(index));
    }

    private void RegisterPiece(LodGroup levels, bool isWeapon)
    {
        var controller = sc_lod_controller.instance;
        var distances = isWeapon ? sc_lod_controller.EnumTypeDistance.LOD_5_10_15_20 : sc_lod_controller.EnumTypeDistance.LOD_10_20_40_80;
        controller.AddLOD(levels, distances, false, true, 1);
        var root = levels.Entity.Find("root");
        if (root.Alive())
        {
            controller.AddLodTransform(lod_class, root);
        }
        else
        {
            controller.AddLodTransforms(lod_class, levels);
        }
    }

    private void PaintFace(Entity model, int face)
    {
        var root = model.Find("root");
        var skin = root.Alive() ? root : model.Children[0];
        var texture = script_info.res_tex_face[unit.man].LoadAsync(face);
        foreach (var level in skin.Children)
        {
            if (level.Get<Renderer>() is var renderer && renderer.Alive())
            {
                renderer.OwnMaterial.MainTexture = texture;
            }
        }
    }

    private void GrowBeard(Entity model, int number, int colour)
    {
        var beards = model.Find("beards");
        if (beards.Alive() && number <= beards.ChildCount)
        {
            beards.Children[number - 1].Active = true;
            Dye(beards.Children[number - 1], script_info.color_player_hair[colour]);
        }
    }

    private ResourcesTransforms[] HairStyles => unit.character ? script_info.res_hair_player : script_info.res_hair;

    private void GrowHair(int number, int chosenColour)
    {
        c_hair = CreateArmor(HairStyles[unit.man].LoadAsync(number), null, 0, head);
        var anyColour = Rand.Pick(script_info.color_hair);
        if (!c_hair.Alive())
        {
            return;
        }

        for (var i = 0; i < Math.Min(2, c_hair.ChildCount); i++)
        {
            Dye(c_hair.Children[i], unit.character ? script_info.color_player_hair[chosenColour] : anyColour);
        }
    }

    private static void Dye(Entity part, Color colour)
    {
        if (part.Get<Renderer>() is var renderer && renderer.Alive())
        {
            renderer.OwnMaterial.Color = colour;
        }
    }

    private void StowShield(ClassObject item)
    {
        shield_point = Hang(script_game.weapon_point[ShieldMount]!, spine_2);
        shield_hide = CreateArmor(null, item, 0, shield_point.Children[0]);
        if (!shield_hide.Alive())
        {
            return;
        }

        Show(shield_hide.Find("collider"), false);
        var strap = shield_hide.Find("shield_point");
        if (strap.Alive())
        {
            shield_hide.LocalPosition = strap.LocalPosition;
            shield_hide.LocalRotation = strap.LocalRotation;
        }
    }

    private void CreateProjectiles(ClassWeapon ranged, Entity model)
    {
        ranged.weapon_projectile = model.Find("pr");
        Show(ranged.weapon_projectile, true);
        if (player ? FightOptions.visible_quiver_player : FightOptions.visible_quiver)
        {
            var carrier = ranged.info.type2 == (int)EnumWeaponLocalType.crossbow ? leg_r : bone[(int)ranged.kick_type.bone_quiver];
            ranged.weapon_projectile_pack = CreateArmor(null, ranged.info, 1, carrier);
        }

        ranged.projectile = CreateArmor(null, ranged.info, 2, bone[(int)ranged.kick_type.bone_object]);
        if (ranged.projectile.Alive())
        {
            ranged.projectile.LocalRotation = Quaternion.Identity;
            ranged.projectile.Active = false;
        }
    }

    private void RaiseBanner(Entity spear)
    {
        var flags = spear.Find("flags");
        if (!flags.Alive())
        {
            return;
        }

        spear.LocalEuler = new Vector3(200, 0, 0);
        var cloth = flags.Find("flag_" + Rand.Range(0, 3));
        Show(cloth, true);
        if (cloth.Alive() && cloth.Get<Renderer>() is var renderer && renderer.Alive())
        {
            renderer.OwnMaterial.MainTexture = script_info.flag[fight_unit.flag].res_image.LoadAsync();
        }
    }

    private void StowWeapon(ClassWeapon carried)
    {
        if (weapon_point.Length == 0)
        {
            weapon_point = new Entity?[script_game.weapon_point.Length];
        }

        var place = carried.kick_type.weapon_point;
        if (place == EnumWeaponPointType.none || weapon_point[(int)place].Alive() || !ShowsStowedWeapons)
        {
            return;
        }

        var mount = Hang(script_game.weapon_point[(int)place]!, place == EnumWeaponPointType.sword ? spine_1 : spine_2);
        weapon_point[(int)place] = mount;
        carried.weapon_hide = CreateArmor(null, carried.info, 0, mount.Children[0]);
        Scabbard.Sheathe(carried.weapon_hide);
    }
}

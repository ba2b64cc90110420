/*
 * Builds the soldier's models from catalogue numbers and rebuilds them when those numbers change.
 * CreateMan draws a new outfit from the unit's lists, CreateCurrentBody repeats the work from the
 * recorded numbers, and ApplyOneChange calls the methods for single pieces when a current_ number
 * differs from its old_ twin. CreateBody has to run first: it destroys the former body and finds
 * the bones on which the later pieces hang. The helmet precedes the head, which is made to go with
 * it. The entries of the weapon list outlive the body, and the melee ones share one trigger,
 * weapon_controller.
 */
using M_LG;

// Dresses the soldier: body, armour, head, shield and weapons, each hung on its bone.
public partial class sc_man
{
    // Catalogue numbers that the rules rely on.
    private const int BareHands = 1;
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
        // PutOnHelmet does not add up the armour; CreateBoots does so on the next line, when both
        // numbers are known.
        PutOnHelmet(Draw(EnumUnitArmor.Helmet));
        CreateBoots(Draw(EnumUnitArmor.Boots));
        CreateHead(
            Look(unit, EnumBodyType.Head),
            Look(unit, EnumBodyType.Hair),
            Look(unit, EnumBodyType.Beard),
            Look(unit, EnumBodyType.Face),
            Look(unit, EnumBodyType.HairColor),
            Look(unit, EnumBodyType.BeardColor));

        CreateShield(Draw(EnumUnitArmor.Shield));
        // Bare hands take place 0 of the list, so the first melee weapon stands at 1 and a second
        // at 2, which HoldsSecondWeapon relies on. Empty slots are skipped: without a first
        // weapon, the one from Sword2 moves up to 1.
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
        int wanted = current_weapon_index;
        CreateBody(current_body);
        PutOnHelmet(current_helmet);
        CreateBoots(current_boot);
        CreateHead(current_head, current_hair, current_beard, 0, 0, 0);
        CreateShield(current_shield);
        // The entries stay and only their models are made anew, so weapon_index still means the
        // same weapon below. CreateBody has cleared weapon_controller, so the first melee entry
        // makes a new trigger and the others take it over.
        foreach (var carried in weapon)
        {
            CreateWeapon(carried);
        }

        WeaponSelect(weapon_index, true, false);
        current_weapon_index = wanted;
    }

    public void CreateBody(int _index)
    {
        // 0 picks a random body for the unit's kind. The number picked is what gets recorded, so a
        // later CreateCurrentBody gives the same body again.
        int index = _index != 0 ? _index : Rand.Pick(script_info.body_type[unit.man].body);
        var item = script_info.objects[index];
        var model = ModelOf(item, 0);
        // Recorded even if there is no model. Otherwise ApplyOneChange would find current_body
        // unlike old_body on each tick and never get to the other pieces. Without a model the
        // former body, if any, stays on.
        current_body = old_body = index;
        if (model is null)
        {
            return;
        }

        full_costume = Flag(item, 0);
        full_costume_weapon = Flag(item, 1);
        DiscardBody();
        body = transform_child = Hang(model, this_transform, new Vector3(0, 180, 0));
        // Finds the new body's bones, so it must come before the gauntlets, which hang on hand_l
        // and hand_r.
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
        FindBones(transform_child);
        point_0 = transform_child.Get<Figure>()!.Bone("point_0");
        Grip(item_l, -90);
        Grip(item_r, 90);
        // The order is a contract: weapons, quivers and carried objects choose their bone by
        // casting an enum value to an index, with pelvus at 0, item_l at 12 and item_r at 13.
        // Moving an entry would hang things on the wrong limb.
        bone = [pelvus, spine_1, spine_2, head, leg_l, leg_r, foot_l, foot_r, fofearm_l, fofearm_r, hand_l, hand_r, item_l, item_r];
    }

    public void CreateHelmet(int _index)
    {
        PutOnHelmet(_index);
        // The head depends on whether a helmet is worn, so it is remade each time. Face and
        // colours are passed as 0 because CreateHead records only head, hair and beard.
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
        // The number recorded is the one after the default is filled in: asked for 0, both fields
        // become DefaultBoots, and ApplyOneChange sees nothing left to do.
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

        Discard(ref c_head);
        Discard(ref c_hair);
        // Must keep the order of EnumBodyType, since MakeHead asks for a part by its enum value
        // used as an index.
        int[] looks = [_head, _hair, _beard, _face, _color_hair, _color_beard];
        var helmet = c_helmet.Alive() ? script_info.objects[current_helmet] : null;
        (c_head, c_hair, _) = MakeHead(unit, part => looks[(int)part], helmet, c_helmet);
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
        // Taking the shield away leaves current_shield and old_shield as they are. ApplyOneChange
        // sets old_shield itself afterwards; without that it would remove the shield again on each
        // tick and hold up the changes that come after.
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
            // Stops nothing until ShieldNetwork raises the shield and switches the collider on.
            shield_collider.Enabled = false;
        }

        // A costume that brings its own weapons hides only the shield's "root"; its health and its
        // collider are set up as for any other.
        if (full_costume_weapon)
        {
            WindowKit.Show(shield.Find("root"), false);
        }
        else if (ShowsStowedWeapons)
        {
            StowShield(item);
        }
    }

    /// <summary>
    /// Leaves current_shield and shield_health alone. Since have_shield is now false, Shield lets
    /// him block only with a weapon whose kick_type allows defence.
    /// </summary>
    public void ShieldDelete()
    {
        SetAnimator("have_shield", false);
        have_shield = false;
        Discard(ref shield);
    }

    /// <summary>
    /// The entry joins the list even while he has no body. CreateWeapon then returns at once, and
    /// CreateCurrentBody makes the model when the body is there.
    /// </summary>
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
        bool ranged = _weapon.kick_type.type == EnumWeaponType.bow;
        // Comes before the costume check below, so that a soldier whose costume shows its own
        // weapons still has a trigger to strike with.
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
        // Relies on the template having the trigger as its first child. It hangs on item_r,
        // whichever bone the weapon's model uses, and so moves with the right hand.
        var trigger = Hang(script_game.weapon_controller, item_r, new Vector3(0, -90, 0)).Children[0];
        trigger.Layer = BattleLayers.Weapons(team);
        weapon_controller = trigger.Get<sc_weapon_controller>()!;
        weapon_controller.script_man = this;
        // A trigger made while he is in the saddle knows nothing of the horse yet, so the horse is
        // spared here again.
        if (script_horse.Alive())
        {
            SpareHorse(script_horse, true);
        }

        return weapon_controller;
    }

    /// <summary>The piece's detail is chosen together with the body's.</summary>
    public override Entity? CreateArmor(Template? _object, ClassObject? _object_class, int _object_index, Entity? _bone)
    {
        var piece = base.CreateArmor(_object, _object_class, _object_index, _bone);
        if (piece.Alive() && piece.Get<LodGroup>() is var levels && levels.Alive())
        {
            // Gauntlets come without a catalogue entry; the null type matches neither kind, so
            // they get the longer distances.
            RegisterPiece(levels, (EnumObjectType?)_object_class?.type is EnumObjectType.Swords or EnumObjectType.Bows);
        }

        return piece;
    }

    /// <summary>
    /// Goes by the recorded numbers, not by the models. For a common soldier, pieces worth 40, 20
    /// and 10 give 70, and a number of 0 adds nothing. Run it again whenever one of the three
    /// changes.
    /// </summary>
    public void CalculateArmor() =>
        armor = ArmourOf(EnumUnitArmor.BodyArmour, current_body)
            + ArmourOf(EnumUnitArmor.Helmet, current_helmet)
            + ArmourOf(EnumUnitArmor.Boots, current_boot);

    /// <summary>An item's value as it serves this soldier: a hero's things wear out, everybody else's are always new.</summary>
    public int GetItemConditionInfo(int _item, float _info) =>
        unit.hero ? Functions.GetItemConditionInfo(unit.item[_item], _info) : (int)_info;

    public void ActivateGauntles(bool _activate)
    {
        WindowKit.Show(gauntle_l, _activate);
        WindowKit.Show(gauntle_r, _activate);
    }

    /// <summary>In the team modes a side's clan is known beforehand; elsewhere it is that of its first man.</summary>
    public Material Livery => Liveries.Of(
        script_bot_town.Alive() ? sc_town.Hosts : team,
        HasTeam && script_game.game_mod.IsTeamMode ? script_game.team[team].clan : fight_unit.global_unit?.clan ?? clan);

    protected override sc_info Catalogue => script_info;

    /// <summary>
    /// While this is false, helmet, boots and head calls return before touching either models or
    /// numbers.
    /// </summary>
    private bool TakesPieces => !full_costume && transform_child.Alive();

    private bool ShowsStowedWeapons => player ? FightOptions.visible_weapon_player : FightOptions.visible_weapon;

    private int Draw(EnumUnitArmor slot) => Pick(unit.armor, (int)slot);

    private static void Grip(Entity grip, float roll)
    {
        grip.Name = "item";
        grip.LocalEuler = new Vector3(0, 0, roll);
    }

    /// <summary>His head is still to be made up to go with it.</summary>
    private void PutOnHelmet(int index)
    {
        if (!TakesPieces)
        {
            return;
        }

        Discard(ref c_helmet);
        // With 0 the old helmet comes off but the numbers stay. ApplyOneChange passes
        // current_helmet, which is then 0 already, and brings old_helmet into line itself.
        if (index > 0)
        {
            c_helmet = CreateArmor(null, script_info.objects[index], 0, head);
            current_helmet = old_helmet = index;
        }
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

        // The limits belong to the upper class: a weapon worth 29 becomes the light banner, 30 the
        // middle one and 60 the heavy one.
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

        // The trigger hung on the old body. Clearing the field makes the next melee CreateWeapon
        // build another.
        weapon_controller = null;
        weapon_controller_enabled = false;
        // What he carried hung on the old body too. With 4 in current_take_object and 0 here,
        // ApplyOneChange sees a difference and calls TakeObject(4) for the new body.
        old_take_object = 0;
    }

    /// <summary>
    /// A town bot counts as sc_town.Hosts instead of his team. Outside the team modes the clan is
    /// that of fight_unit.global_unit, and his own only where that is null.
    /// </summary>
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
            // The pivot goes under the new body here; DiscardBody takes it out again before that
            // body is destroyed, or it would be lost with it.
            rotate_object.SetParent(transform_child, false);
            animation_man.skip_frame_factor = FightOptions.skip_frame_factor;
            animation_man.rotate_object = rotate_object;
        }

        FindBones();
        SetAnimatorParams();
        AddLODController();
        Invoke(nameof(AnimatorCullMode), 0.1f);
    }

    private void RegisterPiece(LodGroup levels, bool isWeapon)
    {
        var controller = sc_lod_controller.instance;
        // Swords and bows step down in detail at half the distance or less: 5, 10, 15 and 20
        // against 10, 20, 40 and 80 for other pieces.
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

    private void StowShield(ClassObject item)
    {
        // The slung shield hangs under this mount, so when CreateShield discards shield_point,
        // shield_hide goes too.
        shield_point = Hang(script_game.weapon_point[ShieldMount]!, spine_2);
        shield_hide = SlingShield(item, shield_point.Children[0]);
    }

    private void CreateProjectiles(ClassWeapon ranged, Entity model)
    {
        ranged.weapon_projectile = model.Find("pr");
        WindowKit.Show(ranged.weapon_projectile, true);
        if (player ? FightOptions.visible_quiver_player : FightOptions.visible_quiver)
        {
            // A crossbow's pack goes on the right leg whatever its kick_type says; other ranged
            // weapons use bone_quiver.
            var carrier = ranged.info.type2 == (int)EnumWeaponLocalType.crossbow ? leg_r : bone[(int)ranged.kick_type.bone_quiver];
            ranged.weapon_projectile_pack = CreateArmor(null, ranged.info, 1, carrier);
        }

        // One catalogue item supplies three models: 0 is the weapon, 1 the pack and 2 this
        // projectile, which stays inactive for now.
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
        WindowKit.Show(cloth, true);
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
        // The first weapon to claim a place keeps it: if two share one, the second gets no stowed
        // model. After a change of body the old mounts are no longer alive, so their places count
        // as free and are filled anew.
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

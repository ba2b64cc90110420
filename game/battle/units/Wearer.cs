using System.Diagnostics.CodeAnalysis;

/// <summary>
/// Whoever is dressed from the catalogue, in a battle or in a preview: his bones, how things hang on them, and how his head is made up.
/// </summary>
public abstract class Wearer : Component
{
    /// <summary>The catalogue number of what those wear who own no boots.</summary>
    public const int DefaultBoots = 101;

    // They stand in for items without a model.
    private const int FallbackHelmet = 379;
    private const int FallbackBoots = 869;
    private const int FallbackBody = 968;

    public Entity pelvus;
    public Entity spine_1;
    public Entity spine_2;
    public Entity leg_l;
    public Entity leg_r;
    public Entity foot_l;
    public Entity foot_r;
    public Entity fofearm_l;
    public Entity fofearm_r;
    public Entity hand_l;
    public Entity hand_r;
    public Entity item_l;
    public Entity item_r;
    public Entity head;

    protected abstract sc_info Catalogue { get; }

    /// <summary>An instance of a model exactly on its parent; nothing without a model.</summary>
    [return: NotNullIfNotNull(nameof(model))]
    public static Entity? Hang(Template? model, Entity parent, Vector3 turn = default)
    {
        if (model is null)
        {
            return null;
        }

        var piece = model.Instantiate(parent);
        piece.SetLocalPose(Vector3.Zero, Quaternion.FromEuler(turn));
        return piece;
    }

    /// <summary>Colours a piece of hair.</summary>
    public static void Dye(Entity? part, Color color)
    {
        if (part.Alive())
        {
            part.GetAllInChildren<Renderer>().ForEach(renderer => renderer.OwnMaterial.Color = color);
        }
    }

    public static void PaintFace(Entity model, Texture? complexion)
    {
        var root = model.Find("root");
        foreach (var skin in (root.Alive() ? root : model.Child(0)).GetAllInChildren<Renderer>())
        {
            skin.OwnMaterial.MainTexture = complexion;
        }
    }

    public virtual void FindBones(Entity _unit)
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

        (Entity, Entity) Pair(string bone) => (figure.Bone(bone + ".L"), figure.Bone(bone + ".R"));
    }

    /// <summary>Hangs the given model on a bone, or else that model of the item, or else that of a stand-in of the item's kind.</summary>
    public virtual Entity? CreateArmor(Template? _object, ClassObject? _object_class, int _object_index, Entity? _bone) =>
        _bone.Alive() ? Hang(_object ?? ModelOf(_object_class, _object_index), _bone, _object_class?.rotation ?? Vector3.Zero) : null;

    /// <summary>One of the choices of a slot, at random.</summary>
    protected static int Pick(ClassInt[] lists, int slot, int missing = 0) =>
        slot < lists.Length && lists[slot].value.Length > 0 ? Rand.Pick(lists[slot].value) : missing;

    /// <summary>One of the looks that a unit's lists allow, at random.</summary>
    protected static int Look(ClassGlobalUnit wearer, EnumBodyType part) =>
        Pick(wearer.body, (int)part, missing: part is EnumBodyType.Head or EnumBodyType.Hair ? 1 : 0);

    protected static bool Flag(ClassObject item, int number) => number < item.value.Length && item.value[number];

    /// <summary>One of the things that a unit may wear in a slot.</summary>
    protected ClassObject? Worn(ClassGlobalUnit wearer, EnumUnitArmor slot) =>
        Pick(wearer.armor, (int)slot) is > 0 and var index ? Catalogue.objects[index] : null;

    protected Template? ModelOf(ClassObject? item, int number)
    {
        int standIn = (EnumObjectType?)item?.type switch
        {
            EnumObjectType.Helmet => FallbackHelmet,
            EnumObjectType.Armour => FallbackBody,
            EnumObjectType.Boots => FallbackBoots,
            _ => 0,
        };
        return item?.res_objects.LoadAsync(number) ?? (standIn == 0 ? null : Catalogue.objects[standIn].res_objects.LoadAsync(number));
    }

    /// <summary>Makes up his head as far as it is seen below what he wears on it.</summary>
    /// <param name="look">Chooses each part, and is asked only for what is there.</param>
    protected (Entity? Head, Entity? Hair, Entity? Beard) MakeHead(
        ClassGlobalUnit wearer, Func<EnumBodyType, int> look, ClassObject? helmet, Entity? worn)
    {
        (Entity? made, Entity? beard) = (null, null);
        if (helmet is null || Flag(helmet, 0))
        {
            var heads = wearer.character ? Catalogue.res_head_player : Catalogue.res_head;
            made = CreateArmor(heads[wearer.man].LoadAsync(look(EnumBodyType.Head)), null, 0, head);
        }

        if (wearer.character && made.Alive())
        {
            PaintFace(made, Catalogue.res_tex_face[wearer.man].LoadAsync(look(EnumBodyType.Face)));
            beard = wearer.man == 0 && (helmet is null || Flag(helmet, 1)) ? GrowBeard(made, look) : null;
        }

        int style = look(EnumBodyType.Hair);
        if (style <= 0 && helmet is null)
        {
            return (made, null, beard);
        }

        var styles = (wearer.character ? Catalogue.res_hair_player : Catalogue.res_hair)[wearer.man];
        Color? chosen = wearer.character ? Catalogue.color_player_hair[look(EnumBodyType.HairColor)] : null;
        if (helmet is not null)
        {
            Headgear.ShowHair(worn, () => style > 0 ? styles.LoadAsync(style) : null, chosen);
            return (made, null, beard);
        }

        var hair = CreateArmor(styles.LoadAsync(style), null, 0, head);
        Dye(hair, chosen ?? Rand.Pick(Catalogue.color_hair));
        return (made, hair, beard);
    }

    /// <summary>Slings a shield on a back, by its strap if it has one.</summary>
    protected Entity? SlingShield(ClassObject item, Entity? mount)
    {
        var shield = CreateArmor(null, item, 0, mount);
        if (shield.Alive() && shield.Find("collider") is var face && face.Alive())
        {
            face.Active = false;
        }

        if (shield.Alive() && shield.Find("shield_point") is var strap && strap.Alive())
        {
            shield.SetLocalPose(strap.LocalPosition, strap.LocalRotation);
        }

        return shield;
    }

    private Entity? GrowBeard(Entity model, Func<EnumBodyType, int> look)
    {
        int style = look(EnumBodyType.Beard);
        var beards = model.Find("beards");
        if (style <= 0 || !beards.Alive() || style > beards.ChildCount)
        {
            return null;
        }

        var beard = beards.Child(style - 1);
        beard.Active = true;
        Dye(beard, Catalogue.color_player_hair[look(EnumBodyType.BeardColor)]);
        return beard;
    }
}

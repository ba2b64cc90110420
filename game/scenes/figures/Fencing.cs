using Oathfield.Art.Clips;
using static EnumAnimLegasy;

namespace Oathfield.Scenes;

/// <summary>The ways of carrying a weapon: the animator's "weapon", and the row of the tables of strides and blocks.</summary>
public enum Carry
{
    Fists,
    Sword,
    Great,
    Spear,
    Pike,
    Bow,
    Crossbow,
}

/// <summary>One swing or shot, with the events that the soldier's rules wait for.</summary>
/// <param name="Slot">Its place in the table of baked clips; none for the next free one.</param>
/// <param name="Line">Where the defender sees it come: x to his right, y from above.</param>
/// <param name="Pace">How fast it is played at middling skill.</param>
public sealed record Blow(string Name, EnumAnimLegasy Slot, Vector2 Line = default, float Damage = 1, float Pace = 1)
{
    // The blade is dangerous from just before the moment at which it is seen to land until it has swung through.
    private const float Warning = 0.08f;
    private const float DangerBefore = 0.09f;
    private const float DangerAfter = 0.16f;
    private const float Recovered = 0.12f;

    public Clip Clip => field ??= WithEvents(ClipShelf.Get(Name));

    /// <summary>Seconds into the clip at which the blow lands or the shot leaves.</summary>
    public float Climax => Clip.TimeOf(IsShot ? nameof(sc_man.Shoot) : nameof(Mark.Strike));

    /// <summary>Where it waits until it is let go.</summary>
    public float Poised => Clip.TimeOf(nameof(Mark.Poised));

    public bool IsShot => Name.EndsWith("_shot", StringComparison.Ordinal) || Name.EndsWith("_throw", StringComparison.Ordinal);

    private static Clip WithEvents(Clip clip) =>
        clip with { Events = [.. clip.Events.SelectMany(Answers), new(clip.Length - Recovered, nameof(sc_man.KickFalse))] };

    private static ClipEvent[] Answers(ClipEvent mark) => Enum.Parse<Mark>(mark.Method) switch
    {
        Mark.Strike =>
        [
            mark, new(Warning, nameof(sc_man.DefenceEnemy)),
            new(mark.Time - DangerBefore, nameof(sc_man.StartKick)), new(mark.Time + DangerAfter, nameof(sc_man.EndKick)),
        ],
        Mark.Release => [mark with { Method = nameof(sc_man.Shoot) }],
        Mark.Grab => [mark with { Method = nameof(sc_man.ActivateArrow) }],
        Mark.Draw => [mark with { Method = nameof(sc_man.BowReleaseSound) }],
        Mark.Loaded => [mark with { Method = nameof(sc_man.ActivateArrowFalse2) }],
        _ => [mark],
    };
}

/// <summary>Every blow, and which of them each kind of weapon deals.</summary>
public static class Fencing
{
    /// <summary>The animator's "select_weapon".</summary>
    public const int FromHip = 1, FromBack = 2;

    private static readonly Vector2 Above = Vector2.UnitY;

    // A blow from the attacker's right comes at the defender's left.
    private static readonly Vector2 FromRight = -Vector2.UnitX, FromLeft = Vector2.UnitX;

    /// <summary>The animator's "kick" is the place in this list, counted from 1.</summary>
    public static readonly Blow[] Blows =
    [
        new("fists_thrust", hand_front), new("fists_low", hand_down),
        new("fists_right", hand_right, FromRight), new("fists_left", hand_left, FromLeft),
        new("sword_overhead", sword_up, Above, 1.15f), new("sword_thrust", sword_front, Damage: 0.95f),
        new("sword_right", sword_righttoleft, FromRight), new("sword_left", sword_lefttoright, FromLeft),
        new("great_overhead", big_sword_up, Above, 1.15f), new("great_thrust", big_sword_front, Damage: 0.95f),
        new("great_right", big_sword_right, FromRight), new("great_left", big_sword_left, FromLeft),
        new("spear_high", spear_up), new("spear_low", none),
        new("pike_overhead", none, Above, 1.1f), new("pike_high", none), new("pike_low", none),
        new("bow_shot", bow, Pace: 1.2f), new("crossbow_shot", cross_bow),
        new("javelin_throw", throwing_javelin, Pace: 0.85f), new("axe_throw", throwing_axe, Pace: 0.85f),
    ];

    /// <summary>The attack types, by <see cref="EnumWeaponLocalType"/>.</summary>
    public static ClassKickType[] KickTypes() =>
    [
        Melee(EnumWeaponLocalType.hand, Carry.Fists, EnumSkill.None, EnumWeaponPointType.none,
            "fists_thrust fists_right fists_low fists_left"),
        Melee(EnumWeaponLocalType.sword, Carry.Sword, EnumSkill.OneHanded, EnumWeaponPointType.sword,
            "sword_overhead sword_right sword_thrust sword_left"),
        Melee(EnumWeaponLocalType.sword_big, Carry.Great, EnumSkill.TwoHanded, EnumWeaponPointType.sword_big,
            "great_overhead great_right great_thrust great_left"),
        Melee(EnumWeaponLocalType.axe, Carry.Sword, EnumSkill.OneHanded, EnumWeaponPointType.axe,
            "sword_overhead sword_right sword_overhead sword_left"),
        Melee(EnumWeaponLocalType.axe_big, Carry.Great, EnumSkill.TwoHanded, EnumWeaponPointType.axe_big,
            "great_overhead great_right great_overhead great_left"),
        Melee(EnumWeaponLocalType.spear, Carry.Spear, EnumSkill.Polearm, EnumWeaponPointType.none,
            "spear_high spear_high spear_low spear_low"),
        Melee(EnumWeaponLocalType.spear_big, Carry.Pike, EnumSkill.Polearm, EnumWeaponPointType.none,
            "pike_overhead pike_high pike_low pike_high"),
        Ranged(EnumWeaponLocalType.bow, Carry.Bow, EnumSkill.Bow, EnumWeaponPointType.bow, "bow_shot", "bow-shot", sight: 1),
        Ranged(EnumWeaponLocalType.crossbow, Carry.Crossbow, EnumSkill.Crossbow, EnumWeaponPointType.crossbow, "crossbow_shot",
            "crossbow-shot", sight: 1),
        Ranged(EnumWeaponLocalType.javelin, Carry.Spear, EnumSkill.Throwing, EnumWeaponPointType.none, "javelin_throw", "spear-thrust",
            sight: 0.45f),
        Ranged(EnumWeaponLocalType.throwing_axes, Carry.Sword, EnumSkill.Throwing, EnumWeaponPointType.none, "axe_throw", "heavy-swing",
            sight: 0.35f),
    ];

    /// <summary>The clip of a block without a shield; <paramref name="line"/> is where the blow comes from.</summary>
    public static string Parry(Carry carry, Vector2 line)
    {
        string hands = carry switch { Carry.Great => "great", Carry.Pike => "pike", _ => "sword" };
        return $"{hands}_block_{(line.Y > 0.5f ? "up" : line.X < -0.5f ? "left" : line.X > 0.5f ? "right" : "front")}";
    }

    /// <param name="blows">What it does when the mouse went up, left, down and right.</param>
    private static ClassKickType Melee(EnumWeaponLocalType kind, Carry carry, EnumSkill skill, EnumWeaponPointType stowed, string blows)
    {
        string[] asked = blows.Split(' ');
        string[] known = [.. asked.Distinct()];
        int[] answers = [.. asked.Select(name => Array.IndexOf(known, name) + 1)];
        var type = Common(kind, carry, skill, stowed, known);
        type.base_skill = EnumBaseSkill.Strength;
        type.defence = carry != Carry.Fists;
        type.sound_select = carry == Carry.Fists ? []
            : [BattleTables.Clip(kind <= EnumWeaponLocalType.sword_big ? "sword-draw" : "sword-sheathe")];

        // With no direction held, a man cuts from the right.
        type.attack_direction = [answers[1], answers[1], .. answers, answers[0]];
        return type;
    }

    private static ClassKickType Ranged(
        EnumWeaponLocalType kind, Carry carry, EnumSkill skill, EnumWeaponPointType stowed, string shot, string sound, float sight)
    {
        var type = Common(kind, carry, skill, stowed, [shot]);
        type.type = EnumWeaponType.bow;
        type.base_skill = EnumBaseSkill.Agility;
        type.distance = sight;
        type.attack_direction = [1, 1, 1, 1, 1, 1, 1];
        type.sound_select = [BattleTables.Clip("sword-sheathe")];
        type.sound_shot = [new ClassAudio { audio = BattleTables.Clip(sound), volume = 0.8f }];
        return type;
    }

    private static ClassKickType Common(EnumWeaponLocalType kind, Carry carry, EnumSkill skill, EnumWeaponPointType stowed,
        string[] blows) => new()
        {
            name = kind.ToString(),
            local_type = kind,
            bone = carry == Carry.Bow ? EnumBone.item_l : EnumBone.item_r,
            bone_object = EnumBone.item_r,
            bone_quiver = EnumBone.spine_2,
            weapon_point = stowed,
            skill = skill,
            type_anim = (int)carry,
            select_anim = stowed is EnumWeaponPointType.sword or EnumWeaponPointType.none ? FromHip : FromBack,
            shield = carry is Carry.Fists or Carry.Sword or Carry.Spear,
            IK = true,
            direction = [Direction(blows[0]), .. blows.Select(Direction)],
        };

    private static ClassKickDirection Direction(string name)
    {
        int number = Array.FindIndex(Blows, blow => blow.Name == name);
        var blow = Blows[number];
        return new ClassKickDirection
        {
            name = name,
            animation = number + 1,
            animation_legasy = BakedClips.SlotOf(name),
            damage = blow.Damage,
            time_kick_start = blow.Climax / blow.Clip.Length,
            time_kick_middle = blow.Climax / blow.Pace,
            time_kick_full = blow.Clip.Length / blow.Pace,
            direction = blow.Line,
            hit_direction = new Vector2(-blow.Line.X, 0),
        };
    }
}

/*
 * Turns named clips into the form that sc_animation_man plays, and numbers them. NameSlots fixes
 * the order once: first a place for each value of EnumAnimLegasy, then the strides and blows that
 * have no such value. Table and SlotOf both read that list, so a number from SlotOf fits the array
 * from Table. Get makes a clip on first request through Make, which finds the source and has
 * EventTable turn its events into numbers.
 */
using System.Collections.Concurrent;
using Oathfield.Art;
using Oathfield.Art.Clips;

namespace Oathfield.Scenes;

/// <summary>The clips, masks and layers of the crowd's player. Clips and masks are made once and shared.</summary>
public static class BakedClips
{
    /// <summary>
    /// One entry of an event table stands for three poses.
    /// </summary>
    private const int FramesPerEvent = 3;
    private const int Levels = 5;

    /// <summary>The event numbers that the soldier polls, by the methods that they stand for.</summary>
    private static readonly Dictionary<string, int> EventNumbers = new()
    {
        [nameof(sc_man.StartKick)] = 1, [nameof(sc_man.Shoot)] = 1,
        [nameof(sc_man.EndKick)] = 2, [nameof(sc_man.ActivateArrow)] = 2,
        [nameof(sc_man.KickFalse)] = 3, [nameof(sc_man.Mount)] = 3, [nameof(sc_man.Dismount)] = 3,
        [nameof(sc_man.DefenceEnemy)] = 4, [nameof(sc_man.BowReleaseSound)] = 4,
        [nameof(sc_man.ActivateArrowFalse2)] = 5,
    };

    /// <summary>
    /// Two threads that ask for the same new name may both run Make, but GetOrAdd gives both the
    /// one clip that was stored.
    /// </summary>
    private static readonly ConcurrentDictionary<string, sc_animation_clip> Made = new();
    private static readonly Lazy<List<string>> Slots = new(NameSlots);

    /// <summary>
    /// Static fields are set from top to bottom, so the masks must stay above BodyMasks and
    /// ArmMasks, which would otherwise take nulls.
    /// </summary>
    private static readonly sc_animation_mask Nothing = new() { empty = true };
    private static readonly sc_animation_mask WholeBody = Mask(_ => true, aims: false);
    private static readonly sc_animation_mask WholeBodyAiming = Mask(_ => true, aims: true);
    private static readonly sc_animation_mask Legs = Mask(bone => !Human.IsUpper(bone), aims: false);
    private static readonly sc_animation_mask UpperBody = Mask(Human.IsUpper, aims: true);

    // A man who stands strikes with his whole body; one who moves or rides keeps his legs for that.
    private static readonly ClassAnimLayerMask[] BodyMasks = [new() { mask = [WholeBody, WholeBody] }, new() { mask = [Nothing, Legs] }];
    /// <summary>
    /// Read place by place against BodyMasks: where that has Nothing, the arms' layer moves the
    /// whole body, and where it has Legs, this one has the upper body.
    /// </summary>
    private static readonly ClassAnimLayerMask[] ArmMasks =
        [new() { mask = [UpperBody, UpperBody] }, new() { mask = [WholeBodyAiming, UpperBody] }];

    /// <summary>
    /// A bone's index is cast straight to EnumAnimBone, here and in Mask, so the enum must keep the
    /// skeleton's order.
    /// </summary>
    private static readonly sc_animation_man.ClassAnimBone[] Bones =
    [
        .. Enumerable.Range(0, Human.Skeleton.Count)
            .Select(bone => new sc_animation_man.ClassAnimBone { name = (EnumAnimBone)bone, root = Human.Skeleton.Parent(bone),
                bone = bone }),
    ];

    /// <summary>A player for a person's body. It is off until the soldier chooses it.</summary>
    public static sc_animation_man Player() => new()
    {
        Enabled = false,
        bone = Bones,
        layer = [new() { layer_mask = BodyMasks }, new() { layer_mask = ArmMasks }],
        fade_pos = 24,
        fade_rot = 1700,
        own_beat = true,
    };

    /// <summary>
    /// The array is new at each call, but the clips in it are shared, so a change to one reaches
    /// every holder.
    /// </summary>
    public static sc_animation_clip[] Table() => [.. Slots.Value.Select(Get)];

    /// <summary>Where a clip stands in <see cref="Table"/>.</summary>
    public static EnumAnimLegasy SlotOf(string name) => (EnumAnimLegasy)Slots.Value.IndexOf(name, 1);

    public static sc_animation_clip Get(string name) => Made.GetOrAdd(name, Make);

    /// <summary>The stride for a cell of the locomotion grid, whose steps are half of a full run.</summary>
    public static string Cell(Carry carry, int right, int forward) => (right, forward) == (0, 0)
        ? Repertoire.Standing(carry, onGuard: carry is Carry.Sword)
        : Repertoire.Stride(carry, Repertoire.Eighth(right, forward), runs: Math.Max(Math.Abs(right), Math.Abs(forward)) == 2);

    private static sc_animation_clip Make(string name)
    {
        // Null for a name that is no blow's; the clip then comes from the switch, and the speed is
        // 1.
        Blow? blow = Array.Find(Fencing.Blows, blow => blow.Name == name);
        // The method names given to Ending are keys of EventNumbers, which is how mounting and
        // dismounting get their number 3.
        var clip = blow?.Clip ?? name switch
        {
            "mount_left" or "mount_right" => Repertoire.Ending(name, nameof(sc_man.Mount)),
            "dismount" => Repertoire.Ending(name, nameof(sc_man.Dismount)),
            _ => ClipShelf.Get(name),
        };
        return new sc_animation_clip
        {
            name = name,
            speed = blow?.Pace ?? 1,
            time = clip.Length,
            loop = clip.Loops,
            frame = clip.Poses!,
            fade_frames = clip.Loops ? 22 : 14,
            fade_bone = clip.Travel > 0 ? Human.CalfR : Human.HandR,
            event_frame = EventTable(clip),
        };
    }

    /// <summary>
    /// Zero means no event. If two events fall into one entry, the later in the list wins.
    /// </summary>
    private static int[] EventTable(Clip clip)
    {
        int[] table = new int[clip.Poses!.Count / FramesPerEvent];
        foreach (var moment in clip.Events)
        {
            // Events whose method has no number are passed over.
            if (EventNumbers.TryGetValue(moment.Method, out int number))
            {
                // Picks the entry whose middle lies nearest to the event. With 30 poses the table
                // has 10 entries, and an event at 0.42 of the clip gives 4.2 - 0.5 = 3.7, so entry
                // 4. Clamp keeps an event at the very end in the last entry.
                table[Math.Clamp(Maths.RoundToInt(moment.Time / clip.Length * table.Length - 0.5f), 0, table.Length - 1)] = number;
            }
        }

        return table.Any(number => number != 0) ? table : [];
    }

    /// <summary>
    /// Only the abdomen takes its position from a clip; other moving bones just turn. In the test
    /// for global, "or" joins the two bones into one pattern, so aims governs both. All levels get
    /// equal settings.
    /// </summary>
    private static sc_animation_mask Mask(Predicate<int> moves, bool aims) => new()
    {
        bones =
        [
            .. Enumerable.Range(0, Human.Skeleton.Count).Select(bone => new ClassAnimMaskBone
            {
                name = (EnumAnimBone)bone,
                lod = [.. Enumerable.Repeat(new ClassAnimMaskBoneLod
                {
                    global = aims && bone is Human.Spine or Human.Thorax,
                    update_position = moves(bone) && bone == Human.Abdomen,
                    update_rotation = moves(bone),
                }, Levels)],
            }),
        ],
    };

    // The places that have names come first; the strides and blows that have none follow.
    private static List<string> NameSlots()
    {
        // Put uses enum values as indexes, so they must run from 0 without gaps. Places that
        // nothing below fills keep fists_idle.
        string[] slots = [.. Enum.GetValues<EnumAnimLegasy>().Select(_ => "fists_idle")];
        Strides(EnumAnimLegasy.idle, Carry.Fists);
        Strides(EnumAnimLegasy.idle_sword, Carry.Great);
        Strides(EnumAnimLegasy.idle_axe, Carry.Pike);
        Parries(EnumAnimLegasy.defence_front, Carry.Sword);
        Parries(EnumAnimLegasy.defence_sword_front, Carry.Great);
        Parries(EnumAnimLegasy.defence_axe_front, Carry.Pike);
        Put(EnumAnimLegasy.shielding, "block_shield");
        // Several names fill consecutive places from the first one on, so these calls depend on
        // the order of the enum's members.
        Put(EnumAnimLegasy.axe_front, "great_thrust", "great_overhead", "great_left", "great_right");
        Put(EnumAnimLegasy.hit_spine_front, "hit_front", "ride_stand", "lance_shield");
        Put(EnumAnimLegasy.run_forward_shield, "sword_run_0", "death_backward", "death_forward", "mount_right", "mount_left", "dismount",
            "lance");
        // Runs after the fixed names, so a blow replaces whatever stood in its slot.
        foreach (var blow in Fencing.Blows.Where(blow => blow.Slot != EnumAnimLegasy.none))
        {
            Put(blow.Slot, blow.Name);
        }

        // Cells 0 to 24 cover -2 to 2 both ways. Cell 14 gives right 14 % 5 - 2 = 2 and forward 14
        // / 5 - 2 = 0, a run to the right; cell 12 is standing.
        var strides =
            from carry in Enum.GetValues<Carry>()
            from cell in Enumerable.Range(0, 25)
            select Cell(carry, cell % 5 - 2, cell / 5 - 2);
        // Except also drops repeats within the strides and blows, so cells that share a stride add
        // it once. These names get numbers beyond the enum's own.
        return [.. slots, .. strides.Concat(Fencing.Blows.Select(blow => blow.Name)).Except(slots)];

        void Put(EnumAnimLegasy first, params string[] names) => names.CopyTo(slots, (int)first);

        void Strides(EnumAnimLegasy first, Carry carry)
        {
            // The order decides which place gets which direction. Eighth 6 is third, so its walk
            // lands 3 places after the standing clip and its run 8 further, at 11.
            int[] eighths = [0, 4, 6, 2, 7, 1, 5, 3];
            Put(first, [
                Cell(carry, 0, 0), .. eighths.Select(way => Repertoire.Stride(carry, way, runs: false)),
                .. eighths.Select(way => Repertoire.Stride(carry, way, runs: true))]);
        }

        // Fills four places: the default line, then up, negative x and positive x.
        void Parries(EnumAnimLegasy first, Carry carry) =>
            Put(first, [.. ((Vector2[])[default, Vector2.UnitY, -Vector2.UnitX, Vector2.UnitX])
                .Select(line => Fencing.Parry(carry, line))]);
    }
}

/*
 * Builds the one AnimatorController that Shared hands out, and keeps nothing about any single man:
 * his state comes in through the Animator's parameters. Clips are loaded once into flat tables,
 * and methods such as HitCell, CarryOf and Stride turn parameters into places in them, so a table
 * and its index must change together. Build stacks the layers, from the legs up to the whole body.
 * Within a layer the states stand in order of precedence, the general ones last. Events near the
 * end of some clips call back into sc_man.
 */
using Oathfield.Art;
using Oathfield.Art.Clips;

namespace Oathfield.Scenes;

/// <summary>The states of a soldier's animator. The soldier weighs layers 4 and 5 against each other by how fast he moves.</summary>
public sealed class SoldierController
{
    /// <summary>
    /// Must stay the place of "whole body" in Build's list, counted from 0, because the Alighted
    /// state asks this layer for its present state.
    /// </summary>
    private const int WholeBodyLayer = 6;
    private const float FullRun = 3.5f;
    private const float SlowestStride = 0.3f;
    private const float SlowestRun = 2.6f;
    private const string Dismount = "dismount";
    private const string Alighted = "alighted";

    /// <summary>
    /// Lazy also for the order of initialising: static fields are set from top to bottom, and an
    /// instance needs Carries, which comes further down.
    /// </summary>
    private static readonly Lazy<AnimatorController> Made = new(() => new SoldierController().Build());

    /// <summary>By the animator's "weapon_type".</summary>
    private static readonly string[] SkillParameters =
    [
        "param_one_handed", "param_one_handed", "param_two_handed", "param_one_handed", "param_two_handed",
        "param_polearm", "param_polearm", "param_bow", "param_crossbow", "param_throwing", "param_throwing",
    ];

    /// <summary>The seconds in which the shield comes up, by "param_shield".</summary>
    private static readonly float[] ShieldRaising = [0.45f, 0.36f, 0.27f, 0.18f, 0.1f];

    /// <summary>
    /// CarryOf's number serves both as a place in this list and as a Carry value, so the values
    /// must run from 0 without gaps.
    /// </summary>
    private static readonly Carry[] Carries = Enum.GetValues<Carry>();

    // States are asked for their clips every tick, so no name is put together then.
    private readonly Clip[] idles = Load(Carries.Select(carry => Repertoire.Standing(carry, onGuard: false)));
    private readonly Clip[] guards = Load(Carries.Select(carry => Repertoire.Standing(carry, onGuard: true)));
    /// <summary>
    /// Sixteen clips for each carry, eight walks and then eight runs, by eighths of a turn. Stride
    /// counts the same way: carry 2 running to the right is 2 * 16 + 8 + 2 = 42.
    /// </summary>
    private readonly Clip[] strides = Load(
        from carry in Carries from step in Enumerable.Range(0, 16) select Repertoire.Stride(carry, step % 8, runs: step >= 8));

    private readonly Clip[] parries = Load(
        from carry in Carries from cell in Enumerable.Range(0, 6) select Fencing.Parry(carry, new(cell % 3 - 1, cell / 3)));

    private readonly Clip[] flinches = [.. ByHit(Repertoire.Flinch).Select(name => Repertoire.Ending(name, nameof(sc_man.HitFalse)))];
    private readonly Clip[] falls = Load(ByHit(Repertoire.Fall));
    /// <summary>
    /// Picked by Gait: a "direction_fwd" of 4 and a "speed" of 3 give min(2, 3) = 2, the trot.
    /// </summary>
    private readonly Clip[] seats = Load(["ride_stand", "ride_walk", "ride_trot", "ride_gallop"]);
    private readonly Clip[] lances = Load(["lance", "lance_shield"]);
    private readonly Clip[] crew = Load(Repertoire.Crew);
    private readonly Clip[] pastimes = Load(Repertoire.Pastimes);
    private readonly Clip[] draws = [Draw("draw_hip"), Draw("draw_back")];
    /// <summary>
    /// Place 0 is "doing_local" 1. Values 1 to 4 call DoingLocalFalse shortly before they end; from
    /// BothArms on, the clips keep their own events.
    /// </summary>
    private readonly Clip[] gestures =
    [
        .. Repertoire.Gestures.Select((name, index) =>
            index + 1 < (int)Bearing.BothArms ? Repertoire.Ending(name, nameof(sc_man.DoingLocalFalse)) : ClipShelf.Get(name)),
    ];

    private readonly Clip javelinGuard = ClipShelf.Get("javelin_guard");

    public static AnimatorController Shared => Made.Value;

    private static Clip[] Load(IEnumerable<string> names) => [.. names.Select(name => ClipShelf.Get(name) with { Events = [] })];

    /// <summary>
    /// Lays out 30 cells, the last 15 for hits from behind, each half with five heights of three
    /// sides. HitCell is the inverse: "hit" 2, height 3 and side -1 give 15 + 9 - 1 + 1 = 24, which
    /// unpacks here to the same three.
    /// </summary>
    private static IEnumerable<string> ByHit(Func<bool, int, int, string> clip) =>
        Enumerable.Range(0, 30).Select(cell => clip(cell >= 15, cell % 15 / 3, cell % 3 - 1));

    private static int HitCell(Animator a) =>
        (a.GetInteger("hit") == 2 ? 15 : 0) + Math.Clamp(a.GetInteger("direction_hit_y"), 0, 4) * 3
            + Math.Clamp(a.GetInteger("direction_hit_x"), -1, 1) + 1;

    /// <summary>
    /// The time of the grab is read from the shelf's clip, since Ending has replaced the events in
    /// its own copy.
    /// </summary>
    private static Clip Draw(string name)
    {
        var clip = Repertoire.Ending(name, nameof(sc_man.SelectWeaponFalse));
        var grab = new ClipEvent(ClipShelf.Get(name).TimeOf(nameof(Mark.Grab)), nameof(sc_man.SelectWeaponSound));
        return clip with { Events = [grab, .. clip.Events] };
    }

    /// <summary>Numbers may come from another machine, so none is trusted to lie within its list.</summary>
    private static T At<T>(T[] list, int index) => list[Math.Clamp(index, 0, list.Length - 1)];

    private static int CarryOf(Animator a) => Math.Clamp(a.GetInteger("weapon"), 0, Carries.Length - 1);

    private static Blow BlowOf(Animator a) => At(Fencing.Blows, a.GetInteger("kick") - 1);

    private static bool Rides(Animator a) => a.GetBool("horse");

    /// <summary>The rider moves with his horse; one who fights sits still, as his "speed" then falls to nothing.</summary>
    private static int Gait(Animator a) => Math.Min(
        Maths.RoundToInt(MathF.Abs(a.GetFloat("direction_fwd")) / 2), Maths.RoundToInt(MathF.Abs(a.GetFloat("speed"))));

    /// <summary>
    /// A parameter of 0 or less counts as 1, so an unset skill does not stop the clip.
    /// </summary>
    private static float Rate(Animator a, string parameter) => a.GetFloat(parameter) is > 0 and var rate ? rate : 1;

    // The directions are shares of the man's own full run, which grows twice as fast with his skill as "param_speed" does.
    private static float GroundSpeed(Animator a) =>
        new Vector2(a.GetFloat("direction_bwd"), a.GetFloat("direction_fwd")).Length() * FullRun * (2 * Rate(a, "param_speed") - 1);

    /// <summary>
    /// A shot, or a blow with "wind_up", is held at Poised until "can_attack" is set;
    /// float.MaxValue lies beyond the clip's end and so holds nothing.
    /// </summary>
    private static float Hold(Animator a, Clip clip)
    {
        var blow = BlowOf(a);
        return !a.GetBool("can_attack") && (blow.IsShot || a.GetBool("wind_up")) ? blow.Poised : float.MaxValue;
    }

    private static BoneMask[] Mask(Predicate<int> moves, bool steady = false) =>
    [
        .. Enumerable.Range(0, Human.Skeleton.Count).Select(bone =>
            new BoneMask(!moves(bone) ? 0 : steady && bone == Human.Spine ? 0.7f : 1, steady && bone is Human.Spine or Human.Thorax)),
    ];

    /// <summary>
    /// The order matters outside too, as the soldier weighs layers 4 and 5 by number. Those two run
    /// the same Actions on the lower and the upper body; the lower is Silent, so that one clip's
    /// events do not come twice.
    /// </summary>
    private AnimatorController Build()
    {
        var arms = Mask(bone => bone is >= Human.ShoulderL and <= Human.HandR);
        var upper = Mask(Human.IsUpper, steady: true);
        return new AnimatorController(
            new AnimatorLayer("legs", Legs()),
            new AnimatorLayer("rider's arms", RidersArms()) { Mask = arms },
            new AnimatorLayer("load", Load()) { Mask = arms },
            new AnimatorLayer("gesture", Gestures()) { Mask = Mask(Human.IsUpper) },
            new AnimatorLayer("footwork", [.. Actions(onFoot: true)]) { Mask = Mask(bone => !Human.IsUpper(bone)), Silent = true },
            new AnimatorLayer("action", [.. Actions(onFoot: false)]) { Mask = upper, KeepsWeight = true },
            new AnimatorLayer("whole body", WholeBody()))
        {
            LookBones = [Human.Spine, Human.Thorax, Human.Head],
        };
    }

    /// <summary>
    /// Riding comes first, since a rider's "direction_fwd" could also satisfy "move". A stride
    /// keeps pace with the ground: at a speed of 1.75, a clip with a Travel of 1.4 plays at 1.25.
    /// </summary>
    private AnimatorState[] Legs() =>
    [
        new("ride", a => At(seats, Gait(a))) { When = Rides, Fade = 0.3f },
        new("move", Stride)
        {
            When = a => GroundSpeed(a) > SlowestStride,
            Speed = a => Math.Clamp(GroundSpeed(a) / Stride(a).Travel, 0.55f, 1.5f),
        },
        new("guard", a => a.GetInteger("weapon_type") == (int)EnumWeaponLocalType.javelin ? javelinGuard : guards[CarryOf(a)])
        {
            When = a => a.GetBool("fight"),
            Fade = 0.25f,
        },
        new("idle", a => idles[CarryOf(a)]) { Fade = 0.35f },
    ];

    /// <summary>
    /// Eighth takes "direction_bwd" as the share to the right.
    /// </summary>
    private Clip Stride(Animator a) => strides[
        CarryOf(a) * 16 + (GroundSpeed(a) > SlowestRun ? 8 : 0)
            + Repertoire.Eighth(a.GetFloat("direction_bwd"), a.GetFloat("direction_fwd"))];

    private AnimatorState[] RidersArms() =>
    [
        new("both hands", a => idles[CarryOf(a)]) { When = a => Rides(a) && (Carry)CarryOf(a) is Carry.Great or Carry.Crossbow },
    ];

    private AnimatorState[] Load() =>
    [
        new("carry", a => At(gestures, a.GetInteger("doing_local") - 1))
        {
            When = a => (Bearing)a.GetInteger("doing_local") is Bearing.BothArms or Bearing.Pole,
        },
    ];

    /// <summary>
    /// Values 5 and 6 of "doing_local" match no state here, because the "load" layer shows them.
    /// </summary>
    private AnimatorState[] Gestures() =>
    [
        new("draw", a => At(draws, a.GetInteger("select_weapon") - 1))
        {
            When = a => a.GetInteger("select_weapon") > 0,
            RestartsOn = "select_weapon",
        },
        new("gesture", a => At(gestures, a.GetInteger("doing_local") - 1))
        {
            When = a => a.GetInteger("doing_local") is > 0 and < (int)Bearing.BothArms,
            RestartsOn = "doing_local",
        },
        new("manner", a => At(gestures, a.GetInteger("doing_local") - 1))
        {
            When = a => a.GetInteger("doing_local") >= (int)Bearing.Sweep,
            RestartsOn = "doing_local",
            Fade = 0.5f,
        },
    ];

    /// <param name="onFoot">For the legs, which a rider keeps in the stirrups.</param>
    private IEnumerable<AnimatorState> Actions(bool onFoot)
    {
        var shield = ClipShelf.Get("block_shield");
        yield return new("hit", a => flinches[HitCell(a)])
        {
            // "hit" alone only says from where: it is set for a busy man too, who must go on with his work.
            When = If(a => a.GetBool("flinch")),
            RestartsOn = "hit",
            Speed = _ => 1.2f,
            Fade = 0.1f,
        };
        yield return new("blow", a => BlowOf(a).Clip)
        {
            When = If(a => a.GetInteger("kick") > 0),
            RestartsOn = "kick",
            Speed = a => BlowOf(a).Pace * Rate(a, At(SkillParameters, a.GetInteger("weapon_type"))),
            HoldsAt = Hold,
        };
        yield return new("lance", a => lances[a.GetBool("have_shield") ? 1 : 0])
        {
            When = If(a => a.GetInteger("doing") == Repertoire.Couching),
        };
        yield return new("crew", a => At(crew, a.GetInteger("doing") - (int)CrewWork.Push))
        {
            // Crank is 8, so this leaves 9, which is MountingRight, and the pastimes from 10 to
            // the whole body.
            When = If(a => a.GetInteger("doing") is >= (int)CrewWork.Push and <= (int)CrewWork.Crank),
        };
        // One state for each level of skill, as Fade is a fixed number: "param_shield" 2 raises
        // the shield in 0.27 seconds.
        for (int step = 0; step < ShieldRaising.Length; step++)
        {
            // A copy for each round: the lambdas would otherwise share the loop's own variable,
            // which ends at 5.
            int mastered = step;
            yield return new("shield", shield)
            {
                When = If(a => a.GetBool("shield") && a.GetBool("have_shield") && a.GetInteger("param_shield") == mastered),
                Fade = ShieldRaising[step],
            };
        }

        // Reached by a man without a shield, or with a "param_shield" outside 0 to 4.
        yield return new("parry", Parry) { When = If(a => a.GetBool("shield")), Fade = 0.15f };

        // Adds to each condition that the man is not dead and, for the footwork, that he does not
        // ride; his arms may still act in the saddle.
        Func<Animator, bool> If(Func<Animator, bool> wanted) => a => wanted(a) && !a.GetBool("death") && !(onFoot && Rides(a));
    }

    /// <summary>
    /// Carry 1 with y 0.8 and x 0.9 gives 6 + 3 + 1 + 1 = 11, the last of its six.
    /// </summary>
    private Clip Parry(Animator a) => parries[
        CarryOf(a) * 6 + (a.GetFloat("direction_defend_y") > 0.5f ? 3 : 0)
            + Math.Clamp(Maths.RoundToInt(a.GetFloat("direction_defend_x")), -1, 1) + 1];

    /// <summary>
    /// Death outranks the rest. Alighted can follow only Dismount, and then holds itself by its own
    /// name until "horse" is cleared, so the rider's seat does not show again in between.
    /// </summary>
    private AnimatorState[] WholeBody() =>
    [
        new("death", a => falls[HitCell(a)]) { When = a => a.GetBool("death") },
        Climb("mount_left", Repertoire.MountingLeft, nameof(sc_man.Mount)),
        Climb("mount_right", Repertoire.MountingRight, nameof(sc_man.Mount)),
        Climb(Dismount, Repertoire.Dismounting, nameof(sc_man.Dismount)),

        // He counts as a rider until his hips have settled beside the horse.
        new(Alighted, a => idles[CarryOf(a)]) { When = a => Rides(a) && a.StateName(WholeBodyLayer) is Dismount or Alighted, Fade = 0.3f },
        new("pastime", a => At(pastimes, a.GetInteger("doing") - Repertoire.FirstPastime))
        {
            When = a => a.GetInteger("doing") >= Repertoire.FirstPastime,
            Fade = 0.4f,
        },
    ];

    /// <summary>
    /// The clip's name is also the state's, which Alighted looks for. At this speed a clip of 2.6
    /// seconds lasts 2, and calls the method about 0.08 before its end.
    /// </summary>
    private static AnimatorState Climb(string clip, int doing, string method) =>
        new(clip, Repertoire.Ending(clip, method)) { When = a => a.GetInteger("doing") == doing, Speed = _ => 1.3f, Fade = 0.3f };
}

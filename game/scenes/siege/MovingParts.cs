namespace Oathfield.Scenes;

/// <summary>Turns a wheel by the way that it has come, so that it also answers to steering and to being pushed.</summary>
internal sealed class RollingWheel(float radius) : Component
{
    private Vector3 lastPlace;

    protected override void OnStart() => lastPlace = Entity.Position;

    protected override void OnLateFrame()
    {
        float rolled = Vector3.Dot(Entity.Position - lastPlace, Entity.Root.Forward);
        if (MathF.Abs(rolled) > 0.002f)
        {
            lastPlace = Entity.Position;
            Entity.Rotate(rolled / radius * Maths.RadToDeg, 0, 0);
        }
    }
}

/// <summary>Keeps an engine on its wheels: driven against a rock at a set speed, it would climb it and turn over.</summary>
internal sealed class Ballast(Body body) : Component
{
    private const float SteepestLean = 22;

    protected override void OnLateFrame()
    {
        float tooFar = Maths.Angle(Entity.Up, Vector3.Up) - SteepestLean;
        if (tooFar > 0)
        {
            Entity.Rotation = Quaternion.AngleAxis(tooFar, Vector3.Cross(Entity.Up, Vector3.Up)) * Entity.Rotation;
            body.AngularVelocity = Vector3.Zero;
        }
    }
}

/// <summary>Stretches a metre of rope from where it is tied to something that moves.</summary>
internal sealed class TautRope(Entity end, float thickness) : Component
{
    protected override void OnLateFrame()
    {
        var span = end.Position - Entity.Position;
        Entity.Rotation = Quaternion.Look(span);
        Entity.LocalScale = new Vector3(thickness, thickness, MathF.Max(span.Length(), 0.01f));
    }
}

/// <summary>Raises a bolt thrower's muzzle by as much as the bolt will fall: the player aims straight at his man.</summary>
internal sealed class RangeSight(sc_siege engine) : Component
{
    /// <summary>A bolt falls by the square of its way over this.</summary>
    private const float Flatness = 900;

    protected override void OnLateFrame()
    {
        float range = MathF.Min(Vector3.Distance(Entity.Position, engine.target_point.Position), engine.range);
        Entity.LocalEuler = new Vector3(-MathF.Atan(range / Flatness) * Maths.RadToDeg, 0, 0);
    }
}

/// <summary>Has a crew do its work only while there is any: else the men push, or stand ready.</summary>
internal sealed class CrewPoses(sc_siege engine, sc_siege.EnumAnim work) : Component
{
    private readonly int[] tasks = Array.ConvertAll(engine.place, place => place.anim);

    protected override void OnFrame()
    {
        // The pause between two blows starts the ram's crew afresh, and so keeps them in time with the log.
        bool works = engine.current_anim == work && engine.anim_condition != sc_siege.EnumAnimCondition.none;
        var otherwise = engine.current_anim == sc_siege.EnumAnim.move ? CrewWork.Push : CrewWork.Aim;
        for (int index = 0; index < tasks.Length; index++)
        {
            engine.place[index].anim = works ? tasks[index] : (int)otherwise;
        }
    }
}

/// <summary>The stones that lie ready at an engine, until its last one is in the bowl.</summary>
internal sealed class Stock(sc_siege engine, Entity heap) : Component
{
    protected override void OnFrame() => heap.Active = engine.projectile_count > 1;
}

/// <summary>Shakes the view of a player who is near, each time that it is switched on.</summary>
internal sealed class Jolt(float strength, float reach) : Component
{
    protected override void OnEnable()
    {
        var rig = sc_camera2.instance;
        if (rig.Alive() && strength * (1 - Vector3.Distance(rig.Entity.Position, Entity.Position) / reach) is var felt
            && felt > rig.explosion_effect)
        {
            rig.ExplosionEffect(felt);
        }
    }
}

/// <summary>Leaves an effect behind each time that it is switched on, which outlasts its own return to a pool.</summary>
internal sealed class Aftermath(Template effect, float seconds) : Component
{
    protected override void OnEnable() => effect.Instantiate(Entity.Position, Quaternion.Identity).Destroy(seconds);
}

/// <summary>Lets a gangway fall from the moment that it is shown.</summary>
internal sealed class FallingBoard(float fromPitch, float toPitch, float seconds) : Component
{
    private float fallen;

    protected override void OnFrame()
    {
        fallen += Time.Delta / seconds;
        Entity.LocalEuler = new Vector3(Maths.Lerp(fromPitch, toPitch, fallen * fallen), 0, 0);
        Enabled = fallen < 1;
    }
}

/// <summary>The bar behind a gate, which presses a leaf shut again after a blow.</summary>
internal sealed class BarredLeaf(Body leaf) : Component
{
    private const float Stiffness = 220;

    protected override void OnFrame()
    {
        float ajar = Maths.DeltaAngle(0, Entity.LocalEuler.Y) * Maths.DegToRad;
        leaf.AngularVelocity -= Vector3.Up * ajar * Stiffness * Time.Delta;
    }
}

/// <summary>Shows a health bar only once there is damage to tell of, and not in the face of the player who works the engine.</summary>
internal sealed class ShownWhenHurt(sc_unit unit, Entity bar) : Component
{
    protected override void OnFrame() =>
        bar.Active = unit.health < unit.health_max && !(sc_game.instance.script_man is var own && own.Alive() && own.script_siege == unit);
}

/// <summary>Dresses all of an object's models in the colour and arms of the side that holds it.</summary>
internal sealed class SideColours(Func<int> side) : Component
{
    private static readonly Material Undyed = new("Undyed") { Color = Color.Hex(0xCDBF9F) };

    private List<MeshRenderer> dressed = [];
    private int shownSide = sc_siege.NoTeam;

    protected override void OnCreate()
    {
        dressed = Entity.GetAllInChildren<MeshRenderer>(includeInactive: true).FindAll(renderer => renderer.Material is null);
        Dress(Undyed);
    }

    protected override void OnFrame()
    {
        var game = sc_game.instance;
        int team = side();

        // A side's first soldier decides what it wears.
        if (team != shownSide && game.Alive() && game.team.HasIndex(team) && game.team[team].man is [var first, ..] && first.Alive())
        {
            shownSide = team;
            Dress(first.Livery);
        }
    }

    private void Dress(Material livery)
    {
        foreach (var renderer in dressed)
        {
            renderer.Material = livery;
        }
    }
}

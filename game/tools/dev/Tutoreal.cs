/*
 * Subscribes in OnCreate to events of its own renderer and hinge and of the particle collisions in
 * the stage, and adds a Clickable whose press or click loads the next scene. Listeners on things
 * it does not own go through WhileAlive, because they are not unsubscribed and may outlast it. The
 * Clickable is its own, so OnDestroy removes that instead.
 */
using Oathfield.Tools;

/// <summary>A sample of how to listen to the stage's rarer news. It hears of them even while it is switched off.</summary>
public class Tutoreal : ToolComponent
{
    public const string NextScene = "SomeLevel";

    private const float Push = 5;

    protected override void OnCreate()
    {
        if (Get<Renderer>() is var renderer && renderer.Alive())
        {
            // The new visibility is ignored: a change either way switches this component off, and
            // nothing here switches it on again.
            renderer.VisibilityChanged += WhileAlive<bool>(_ => Enabled = false);
        }

        if (Get<Hinge>() is var hinge && hinge.Alive())
        {
            hinge.Broke += WhileAlive<float>(force => TellOfBreak(hinge, force));
        }

        // Collects the sprays that exist at this moment, inactive ones too; one made later is not
        // heard.
        foreach (var spray in Stage.Current.Roots.SelectMany(root => root.GetAllInChildren<ParticleCollisions>(includeInactive: true)))
        {
            spray.Struck += WhileAlive<RayHit>(hit => PushOther(spray.Entity, hit.Entity));
        }

        var mouse = Entity.Add<Clickable>();
        mouse.Pressed += () => SceneLoader.Load(NextScene);
        mouse.Clicked += () => SceneLoader.Load(NextScene);
        mouse.Released += () => Log.Info("Drag ended!");
    }

    protected override void OnEnable() => Log.Info("script was enabled");

    protected override void OnStart()
    {
        InvokeRepeating("Void", 1, 0.1f);
        // Cancelled in the same call that scheduled it, before the first delay of 1 has passed, so
        // the repeating call does not come to run.
        if (IsInvoking("Void"))
        {
            CancelInvoke();
        }
    }

    protected override void OnDisable() => Log.Info("script was removed");

    protected override void OnDestroy()
    {
        // If just this component is removed, its object lives on, and a Clickable left behind
        // would still load the scene.
        if (Get<Clickable>() is var mouse && mouse.Alive())
        {
            mouse.Destroy();
        }
    }

    private static void TellOfBreak(Hinge hinge, float force)
    {
        // A flat hinge reports the reaction it holds itself, and the force passed in goes unused.
        // The invariant format keeps a decimal point in every culture: 12.5 prints as 12.50.
        if (hinge is not Hinge2D flat)
        {
            Log.Info($"Joint Broke!, force: {force}");
            return;
        }

        Log.Info("A joint has just been broken!");
        Log.Info(FormattableString.Invariant(
            $"The broken joint exerted a reaction force of ({flat.ReactionForce.X:F2}, {flat.ReactionForce.Y:F2})"));
        Log.Info($"The broken joint exerted a reaction torque of {flat.ReactionTorque}");
    }

    /// <summary>Whether its own particles strike a thing or a thing's particles strike it, the other is pushed away.</summary>
    private void PushOther(Entity source, Entity struck)
    {
        // Every spray in the stage reports here, so a hit between two other objects gives null and
        // ends at the next test.
        var other = source == Entity ? struck : struck == Entity ? source : null;
        if (other.Alive() && other.Get<Body>() is var body && body.Alive())
        {
            // Normalized, so the push has the same strength at any distance and points away from
            // this object.
            body.AddForce((other.Position - Entity.Position).Normalized * Push);
        }
    }

    /// <summary>
    /// Tests at the time of the event, not of subscribing. Each call returns a new delegate, so
    /// calling it again does not give one that could be used to unsubscribe.
    /// </summary>
    private Action<T> WhileAlive<T>(Action<T> listener) => news =>
    {
        if (this.Alive())
        {
            listener(news);
        }
    };
}

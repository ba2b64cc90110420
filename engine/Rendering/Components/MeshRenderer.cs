using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>Shows a rigid model at its entity, at the level of detail that its size in the picture calls for.</summary>
public class MeshRenderer : Renderer
{
    private DetailFade _fade;

    public Model? Model { get; set; }

    /// <summary>Keeps to one level, for a renderer that is itself a level of some group.</summary>
    public Detail? Detail { get; set; }

    /// <summary>Below 1 it takes its coarser levels sooner: for large things whose detail is small, such as trees.</summary>
    public float Fineness { get; set; } = 1;

    /// <summary>Somebody carries or pushes it: no snow settles on it, and it gives way to a camera that comes too near.</summary>
    public bool IsCarried { get; set; }

    /// <summary>0..1, shifts shade and stains. Without it, things that stand still take it from their place.</summary>
    public float? Seed { get; set; }

    public override void Show(RenderQueue queue)
    {
        ref readonly var world = ref Entity.World;
        if (Model is null || !queue.Sees(Model, world, out var detail, Fineness))
        {
            return;
        }

        Seed ??= Noise.At((int)(world.M41 * 31), (int)(world.M43 * 31));
        _fade.Follow(Detail ?? detail, queue.Tick);
        var appearance = Appearance.Of(Material, Seed.Value) with { Shadowless = !CastsShadows };
        queue.Add(Model, _fade, world, appearance, IsCarried ? BonePalette.Carried : 0);
    }
}

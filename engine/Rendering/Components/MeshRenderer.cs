using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>
/// Whether snow settles on a rigid thing, and whether it gives way to a camera that comes too near. The shaders get these numbers
/// in place of an offset of bones.
/// </summary>
public enum Handling
{
    /// <summary>Gathers snow and stays solid, as a house.</summary>
    None = 0,

    /// <summary>Stays clear of snow and gives way, as a sword.</summary>
    Carried = BonePalette.Carried,

    /// <summary>Gathers snow and gives way, as a catapult.</summary>
    Pushed = -2,

    /// <summary>Stays clear of snow and solid, as a ship's deck.</summary>
    Swept = -3,
}

/// <summary>Shows a rigid model at its entity, at the level of detail that its size in the picture calls for.</summary>
public class MeshRenderer : Renderer
{
    private DetailFade fade;

    public Model? Model { get; set; }

    /// <summary>Keeps to one level, for a renderer that is itself a level of some group.</summary>
    public Detail? Detail { get; set; }

    /// <summary>Below 1 it takes its coarser levels sooner: for large things whose detail is small, such as trees.</summary>
    public float Fineness { get; set; } = 1;

    public Handling Handling { get; set; }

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
        fade.Follow(Detail ?? detail, queue.Tick);
        var appearance = Appearance.Of(Material, Seed.Value) with { Shadowless = !CastsShadows };
        queue.Add(Model, fade, world, appearance, AddBones(queue));
    }

    /// <summary>A thing that bends adds its bones to the picture and tells their offset. Asked only while it is seen.</summary>
    protected virtual int AddBones(RenderQueue queue) => (int)Handling;
}

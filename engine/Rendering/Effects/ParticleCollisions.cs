namespace Oathfield.Engine;

/// <summary>Lets the particles of its entity's system end on what they meet, in every tick and whether or not they are shown.</summary>
public sealed class ParticleCollisions : Component
{
    private readonly List<RayHit> hits = [];

    /// <summary>Once for each particle.</summary>
    public event Action<RayHit>? Struck;

    public LayerMask Layers { get; set; } = Physics.DefaultRayLayers;

    protected override void OnLateFrame()
    {
        hits.Clear();
        if (Time.Delta > 0 && Get<ParticleSystem>() is { IsPlaying: true } system)
        {
            system.Collide(Layers, hits);
        }

        foreach (var hit in hits)
        {
            Struck?.Invoke(hit);
        }
    }
}

using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>Marks a hull that floats along its entity's z. Water foams around it, and behind it while it moves.</summary>
public sealed class Wake : Renderer
{
    /// <summary>Metres a second at which the foam is thickest.</summary>
    private const float FullSpeed = 4;
    private const float SettlingSeconds = 2.5f;
    private const float LongestTrail = 60;

    private Vector3 lastPlace;
    private float way;
    private float trail;

    /// <summary>Half the hull's beam and half its length, at the waterline.</summary>
    public required Vector2 HalfSize { get; init; }

    public override void Show(RenderQueue queue)
    {
        var (place, ahead) = (Entity.Position, Entity.Forward.Flat.Normalized);
        if (queue.View.Shows(place, HalfSize.Y + trail, out _, throwsShadow: false))
        {
            queue.AddWake(new Vector4(place.X, place.Z, ahead.X, ahead.Z), new Vector4(HalfSize, way, trail));
        }
    }

    protected override void OnStart() => lastPlace = Entity.Position;

    protected override void OnLateFrame()
    {
        if (Time.Delta > 0)
        {
            float run = (Entity.Position - lastPlace).Flat.Length();
            way = Maths.Lerp(way, MathF.Min(run / Time.Delta / FullSpeed, 1), Time.Delta / SettlingSeconds);
            (trail, lastPlace) = (MathF.Min(trail + run * 2, LongestTrail), Entity.Position);
        }
    }
}

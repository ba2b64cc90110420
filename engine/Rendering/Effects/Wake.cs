using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>Marks a hull that floats along its entity's z. Water foams around it, and behind it while it moves.</summary>
public sealed class Wake : Renderer
{
    /// <summary>Metres a second at which the foam is thickest.</summary>
    private const float FullSpeed = 4;
    private const float SettlingSeconds = 2.5f;
    private const float LongestTrail = 60;

    private Vector3 _lastPlace;
    private float _way;
    private float _trail;

    /// <summary>Half the hull's beam and half its length, at the waterline.</summary>
    public required Vector2 HalfSize { get; init; }

    public override void Show(RenderQueue queue)
    {
        var (place, ahead) = (Entity.Position, Entity.Forward.Flat.Normalized);
        if (queue.View.Shows(place, HalfSize.Y + _trail, out _, throwsShadow: false))
        {
            queue.AddWake(new Vector4(place.X, place.Z, ahead.X, ahead.Z), new Vector4(HalfSize, _way, _trail));
        }
    }

    protected override void OnStart() => _lastPlace = Entity.Position;

    protected override void OnLateFrame()
    {
        if (Time.Delta > 0)
        {
            var run = (Entity.Position - _lastPlace).Flat.Length();
            _way = Maths.Lerp(_way, MathF.Min(run / Time.Delta / FullSpeed, 1), Time.Delta / SettlingSeconds);
            (_trail, _lastPlace) = (MathF.Min(_trail + (run * 2), LongestTrail), Entity.Position);
        }
    }
}

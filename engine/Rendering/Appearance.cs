namespace Oathfield.Engine.Rendering;

/// <summary>How finely a thing is drawn: close up, in the crowd, at the horizon.</summary>
public enum Detail
{
    Near,
    Middle,
    Far,
}

/// <summary>What sets one copy of a mesh apart from the next.</summary>
/// <param name="Tint">Colour of the tinted parts: a clan's colour, a dye, hair.</param>
/// <param name="Arms">The coat of arms on shields, surcoats and banners; without one they show the tint.</param>
/// <param name="Seed">0..1, shifts shade and stains so that no two copies are alike.</param>
public readonly record struct Appearance(Colour Tint, Texture? Arms = null, float Seed = 0.5f)
{
    public static readonly Appearance Plain = new(Colour.White);

    /// <summary>For what is not a plain solid surface: land, water, markers.</summary>
    public Material? Material { get; init; }

    /// <summary>Leaves this copy out of the sun's shadows.</summary>
    public bool Shadowless { get; init; }

    /// <summary>How far it has faded away, 0..1.</summary>
    public float Faded { get; init; }

    public static Appearance Of(Material? material, float seed = 0.5f) => material is null
        ? Plain with { Seed = seed }
        : new(material.Color, material.MainTexture, seed) { Material = material, Faded = 1 - Math.Clamp(material.Color.A, 0, 1) };
}

/// <summary>Remembers a thing's level of detail, so that the next one dissolves in over a few ticks instead of popping up.</summary>
public struct DetailFade
{
    private const float Ticks = 18;

    /// <summary>What was out of sight for longer shows its new level at once.</summary>
    private const int LongestGap = 5;

    private long seenAt;
    private long changedAt;

    public Detail Current { get; private set; }

    public Detail Former { get; private set; }

    /// <summary>How much of the former level still shows, 0..1.</summary>
    public float Left { get; private set; }

    /// <summary>Call once for each picture, with the level that the view asks for.</summary>
    public void Follow(Detail wanted, long tick)
    {
        if (seenAt == 0 || tick - seenAt > LongestGap)
        {
            (Current, Former) = (wanted, wanted);
        }
        else if (wanted != Current && Left == 0)
        {
            (Former, Current, changedAt) = (Current, wanted, tick - 1);
        }

        seenAt = tick;
        Left = Former == Current ? 0 : MathF.Max(0, 1 - (tick - changedAt) / Ticks);
    }
}

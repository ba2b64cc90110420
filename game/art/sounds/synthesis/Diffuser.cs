namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>
/// Breaks one sharp sound into hundreds of small ones without changing its colour, as rough walls, trees and furniture do.
/// Without it a drum would be followed by separate claps.
/// </summary>
internal sealed class Diffuser
{
    private const float Turn = 0.62f;
    private static readonly float[] Milliseconds = [4.3f, 6.9f, 10.7f, 16.3f];

    private readonly float[][] delays;
    private readonly int[] places = new int[Milliseconds.Length];

    public Diffuser(float size) => delays = [.. Milliseconds.Select(time => new float[Signal.Count(time * size * 0.001f) | 1])];

    public float Next(float input)
    {
        for (int k = 0; k < delays.Length; k++)
        {
            float[] delay = delays[k];
            float earlier = delay[places[k]], kept = input + Turn * earlier;
            delay[places[k]] = kept + 1e-18f;
            if (++places[k] == delay.Length)
            {
                places[k] = 0;
            }

            input = earlier - Turn * kept;
        }

        return input;
    }
}

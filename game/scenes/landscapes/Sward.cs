using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>
/// The short grass around the camera. Its blades are drawn with the ground's own material, so each has the colour and the shade of
/// the spot that it grows on, and none grows where the ground is not grass.
/// </summary>
public sealed class Sward : Renderer
{
    private const float PatchSize = 3;
    private const float FullReach = 54;
    private const float NearShare = 0.2f;
    private const float MiddleShare = 0.45f;

    /// <summary>Each coarser level is the first blades of the finer one, made wider.</summary>
    private static readonly Model Patch = new(() => [Blades(1500, 0.011f), Blades(520, 0.02f), Blades(170, 0.04f)]);

    private readonly Func<float, float, float> height;

    /// <param name="height">The ground's height at a place on its maps.</param>
    public Sward(Func<float, float, float> height) => (this.height, IsBackdrop) = (height, true);

    /// <summary>Tells a ground's material which of its layers are grass, and where on its maps the world's origin lies.</summary>
    /// <param name="underfoot">The <see cref="EnumFootStep"/> of each layer.</param>
    public static void Sow(Material ground, int[] underfoot, Vector3 origin)
    {
        var grassy = Array.ConvertAll(underfoot, surface => surface == (int)EnumFootStep.grass ? 1f : 0).AsSpan();
        ground.SetVector("_Origin", new Vector4(origin, 0)).SetVector("_Grassy1", new Vector4(grassy))
            .SetVector("_Grassy2", new Vector4(grassy[4..]));
    }

    public override void Show(RenderQueue queue)
    {
        if (Material is not { } ground || ground.GetVector("_Grassy1") + ground.GetVector("_Grassy2") == Vector4.Zero)
        {
            return;
        }

        float reach = FullReach * Prefs.GetInt(PrefKey.Grass, 100) / 100 * MathF.Min(Quality.Fineness, 1);
        var (eye, origin) = (queue.View.Eye, ground.GetVector("_Origin"));
        for (int row = Maths.FloorToInt((eye.Z - reach) / PatchSize); row * PatchSize < eye.Z + reach; row++)
        {
            for (int column = Maths.FloorToInt((eye.X - reach) / PatchSize); column * PatchSize < eye.X + reach; column++)
            {
                var place = new Vector2(column + 0.5f, row + 0.5f) * PatchSize;
                var onMaps = place + new Vector2(origin.X, origin.Z);
                var centre = new Vector3(place.X, height(onMaps.X, onMaps.Y), place.Y);
                float away = Vector3.Distance(centre, eye) / reach;
                if (away < 1 && queue.View.Shows(centre, PatchSize, out _, throwsShadow: false))
                {
                    var detail = away < NearShare ? Detail.Near : away < MiddleShare ? Detail.Middle : Detail.Far;
                    var world = OnSlope(centre, onMaps, (int)(Noise.At(column, row) * 4), Maths.Ease(1, 0.6f, away));
                    queue.Add(Patch, detail, world, Appearance.Plain with { Material = ground });
                }
            }
        }
    }

    private static Mesh Blades(int count, float halfWidth)
    {
        var vertices = new List<Vertex>();
        for (int i = 0; i < count; i++)
        {
            var foot = new Vector2(Noise.At(i, 1, 70) - 0.5f, Noise.At(i, 2, 70) - 0.5f) * PatchSize;
            float tall = float.Lerp(0.09f, 0.3f, Noise.At(i, 3, 70) * Noise.Smooth(foot.X * 2.5f, foot.Y * 2.5f, 71) * 1.5f);
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var (side, lean) =
                (new Vector3(cos, 0, sin) * halfWidth, new Vector3(Noise.At(i, 4, 70) - 0.5f, 0, Noise.At(i, 5, 70) - 0.5f) * tall);
            var root = new Vector3(foot.X, -0.02f, foot.Y);
            vertices.AddRange(
                [Corner(root - side, foot, 0), Corner(root + side, foot, 0), Corner(root + lean + Vector3.Up * tall, foot, tall)]);
        }

        return Mesh.Of([.. vertices], [.. Enumerable.Range(0, vertices.Count)], Shading.Blades, shadowless: true);

        static Vertex Corner(Vector3 place, Vector2 foot, float rise) => new()
        {
            Position = place,
            Normal = Vertex.PackNormal(Vector3.Up, rise * 1.4f),
            Colour = rise > 0 ? uint.MaxValue : Vertex.Pack(196, 196, 196, 225),
            Binding = Vertex.Pack(0, 0, 0, (byte)Surface.Grass),
            Pattern = foot,
        };
    }

    /// <summary>Shears a patch onto the slope, so that its blades stay upright.</summary>
    private Matrix4x4 OnSlope(Vector3 centre, Vector2 onMaps, int quarterTurns, float height)
    {
        const float half = PatchSize / 2;
        var (x, z) = (onMaps.X, onMaps.Y);
        var slope = Matrix4x4.Identity with
        {
            M12 = (this.height(x + half, z) - this.height(x - half, z)) / PatchSize,
            M22 = height * (0.6f + Noise.Smooth(x / 9, z / 9, 72)),
            M32 = (this.height(x, z + half) - this.height(x, z - half)) / PatchSize,
            Translation = centre,
        };
        return Matrix4x4.CreateRotationY(quarterTurns * MathF.PI / 2) * slope;
    }
}

using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Ground;

/// <summary>
/// Tiling pictures of ground, some four metres across, at "ground/...". They are pale and nearly without colour, which a
/// landscape gives them; their alpha is their height.
/// </summary>
public static class GroundPictures
{
    private const int Side = 512;

    private static readonly Dictionary<string, Action<Sheet>> Painters = new()
    {
        ["grass"] = Grass,
        ["earth"] = sheet => Stones(Soil(sheet), count: 420, largest: 6),
        ["gravel"] = sheet => Stones(Soil(sheet), count: 4200, largest: 9),
        ["litter"] = Litter,
        ["rock"] = Rock,
        ["sand"] = Sand,
        ["clay"] = Clay,
        ["snow"] = Snow,
    };

    public static IEnumerable<Texture> All => Painters.Keys.Select(name => Resources.Need<Texture>($"ground/{name}"));

    [Resource("ground/*")]
    public static Texture? Find(string name) => Painters.TryGetValue(name, out var paint) ? Tiling(paint) : null;

    /// <summary>The soft shade under a crown, for stamping onto the ground.</summary>
    [Resource("ground/shade")]
    public static Texture Shade() => Texture.Painted(64, 64, (u, v) =>
    {
        float away = new Vector2(u - 0.5f, v - 0.5f).Length() * 2 + (Noise.Layered(u * 7, v * 7, 2) - 0.5f) * 0.3f;
        return new Color(0, 0, 0, Noise.Ease((0.95f - away) / 0.75f));
    });

    private static Texture Tiling(Action<Sheet> paint) => new(Side, Side, () =>
    {
        var sheet = new Sheet();
        paint(sheet);
        return sheet.ToBytes();
    })
    { Repeats = true };

    private static float Hills(float u, float v, int period, int layers, int seed) => Noise.LayeredTiles(u, v, period, layers, seed);

    private static void Grass(Sheet sheet)
    {
        sheet.Fill((u, v) => new Vector4(new Vector3(0.6f + 0.14f * Hills(u, v, 8, 3, 1)), 0.3f));
        for (int i = 0; i < 42000; i++)
        {
            var (u, v) = (Noise.At(i, 1), Noise.At(i, 2));
            var (clump, dry) = (Hills(u, v, 12, 3, 2), Noise.At(i, 3) * Hills(u, v, 5, 2, 3));
            float bright = 0.52f + 0.26f * Noise.At(i, 4) + 0.3f * clump;
            var colour = new Vector4(bright * (0.92f + 0.36f * dry), bright, bright * (0.9f + 0.1f * dry), 0.25f + 0.6f * clump);
            sheet.Stroke(u, v, Noise.At(i, 5) * MathF.Tau, 5 + (int)(9 * Noise.At(i, 6)), colour);
        }
    }

    private static Sheet Soil(Sheet sheet)
    {
        sheet.Fill((u, v) =>
        {
            var (lumps, grit) = (Hills(u, v, 10, 5, 4), Noise.At((int)(u * Side), (int)(v * Side), 5));
            float lit = (lumps - Hills(u + 0.004f, v + 0.004f, 10, 5, 4)) * 1.3f;
            return new Vector4(new Vector3(0.62f + 0.3f * lumps + 0.08f * grit + lit), 0.15f + 0.6f * lumps);
        });
        return sheet;
    }

    private static void Stones(Sheet sheet, int count, float largest)
    {
        for (int i = 0; i < count; i++)
        {
            var (bright, size) = (0.68f + 0.3f * Noise.At(i, 7), 1.5f + largest * MathF.Pow(Noise.At(i, 8), 4));
            sheet.Pebble(
                Noise.At(i, 9), Noise.At(i, 10), size, Noise.At(i, 11) * MathF.PI, new Vector3(bright, bright * 1.02f, bright * 1.1f));
        }
    }

    private static void Litter(Sheet sheet)
    {
        Grass(sheet);
        for (int i = 0; i < 2600; i++)
        {
            var (u, v, bright) = (Noise.At(i, 12), Noise.At(i, 13), 0.6f + 0.3f * Noise.At(i, 14));
            if (Hills(u, v, 6, 2, 6) > Noise.At(i, 15))
            {
                sheet.Pebble(u, v, 3 + 2 * Noise.At(i, 16), Noise.At(i, 17) * MathF.PI, new Vector3(1.4f, 0.98f, 0.9f) * bright);
            }
        }
    }

    private static void Rock(Sheet sheet) => sheet.Fill((u, v) =>
    {
        var (rough, (edge, slab)) = (Hills(u, v, 8, 6, 7), Cells(u, v, 6, 8));
        float lit = (rough - Hills(u + 0.004f, v + 0.004f, 8, 6, 7)) * 1.8f;
        float crack = 1 - 0.3f * (1 - Noise.Ease(edge / 0.07f)) * Noise.Ease((rough - 0.35f) * 4);
        return new Vector4(new Vector3((0.56f + 0.16f * slab + 0.32f * rough + lit) * crack), (0.35f + 0.6f * rough) * crack);
    });

    /// <summary>Ripples with a long bright back and a short dark lee, and the grit that the wind leaves between them.</summary>
    private static void Sand(Sheet sheet)
    {
        sheet.Fill((u, v) =>
        {
            float along = Maths.Repeat(u * 15 + v * 6 + Hills(u, v, 5, 3, 9) * 3.6f, 1);
            float ripple = (along < 0.72f ? along / 0.72f * 0.55f : -MathF.Sin((along - 0.72f) / 0.28f * MathF.PI))
                * Noise.Ease((Hills(u, v, 4, 2, 10) - 0.2f) * 1.8f);
            float grit = 0.1f * Noise.At((int)(u * Side), (int)(v * Side), 11) + 0.08f * Hills(u, v, 40, 2, 18);
            return new Vector4(new Vector3(0.715f + 0.11f * ripple + grit), 0.45f + 0.15f * ripple);
        });
        Stones(sheet, count: 130, largest: 2.5f);
    }

    private static void Clay(Sheet sheet)
    {
        sheet.Fill((u, v) =>
        {
            var (rough, (edge, plate)) = (Hills(u, v, 7, 5, 12), Cells(u, v, 15, 13));
            float whole = 1 - (1 - Noise.Ease(edge / 0.09f)) * Noise.Ease((rough - 0.35f) * 4);
            return new Vector4(
                new Vector3((0.7f + 0.06f * plate + 0.16f * rough) * (0.7f + 0.3f * whole)), 0.2f + 0.5f * rough * whole);
        });
        Stones(sheet, count: 160, largest: 4);
    }

    /// <summary>The wind leaves a crust of low steps, each with a bright lip and a blue lee.</summary>
    private static void Snow(Sheet sheet) => sheet.Fill((u, v) =>
    {
        float drift = Hills(u, v, 5, 5, 14);
        float step = Maths.Repeat(u * 3 + v * 6 + Hills(u, v, 3, 4, 16) * 4.5f, 1);
        float crust = Noise.Ease(step / 0.07f) * MathF.Pow(1 - step, 4) - 0.45f * MathF.Pow(step, 6) * Noise.Ease((1 - step) / 0.04f);
        float shade = (drift - Hills(u + 0.008f, v + 0.004f, 5, 5, 14)) * 0.65f + 0.035f * Noise.At((int)(u * Side), (int)(v * Side), 15)
            - 0.3f * crust * Noise.Ease((Hills(u, v, 4, 2, 17) - 0.35f) * 3);
        return new Vector4(0.805f + shade, 0.805f + shade * 0.8f, 0.805f + shade * 0.45f, 0.3f + 0.5f * drift);
    });

    /// <summary>For a pattern of cracked plates: how far a place is from a crack, and a value of its plate.</summary>
    private static (float Edge, float Plate) Cells(float u, float v, int across, int seed)
    {
        var place = new Vector2(u, v) * across + new Vector2(Hills(u, v, 16, 3, seed), Hills(u, v, 16, 3, seed + 5)) * 0.4f;
        var (nearest, second, plate) = (9f, 9f, 0f);
        for (int i = 0; i < 9; i++)
        {
            var (x, y) = ((int)place.X + i % 3 - 1, (int)place.Y + i / 3 - 1);
            var (column, row) = ((x + across) % across, (y + across) % across);
            float away = Vector2.Distance(place, new Vector2(x + Noise.At(column, row, seed), y + Noise.At(column, row, seed + 1)));
            second = MathF.Min(second, MathF.Max(away, nearest));
            (nearest, plate) = away < nearest ? (away, Noise.At(column, row, seed + 2)) : (nearest, plate);
        }

        return (second - nearest, plate);
    }

    /// <summary>Colour and height of each pixel; what is drawn over an edge comes in at the opposite one.</summary>
    private sealed class Sheet
    {
        private readonly Vector4[] pixels = new Vector4[Side * Side];

        private ref Vector4 this[float x, float y] => ref pixels[((int)y + Side) % Side * Side + ((int)x + Side) % Side];

        public void Fill(Func<float, float, Vector4> at) =>
            Parallel.For(0, pixels.Length, i => pixels[i] = at(i % Side / (float)Side, i / Side / (float)Side));

        /// <summary>A blade, darker at its foot.</summary>
        public void Stroke(float u, float v, float angle, int length, Vector4 colour)
        {
            var (sin, cos) = MathF.SinCos(angle);
            for (int step = 0; step < length; step++)
            {
                ref var pixel = ref this[u * Side + cos * step, v * Side + sin * step];
                pixel = Vector4.Lerp(pixel, colour, 0.35f + 0.65f * step / length);
            }
        }

        /// <summary>An oval with a dark rim where it meets the ground.</summary>
        public void Pebble(float u, float v, float radius, float angle, Vector3 colour)
        {
            const float rim = 1.35f;
            var (turn, reach) = (Matrix3x2.CreateRotation(angle), (int)(radius * rim) + 1);
            for (int y = -reach; y <= reach; y++)
            {
                for (int x = -reach; x <= reach; x++)
                {
                    float away = (Vector2.Transform(new Vector2(x, y), turn) * new Vector2(1, 1.45f)).Length() / radius;
                    ref var pixel = ref this[u * Side + x, v * Side + y];
                    pixel = away < 1 ? new Vector4(colour * (1.02f - 0.2f * away * away + 0.05f * (x + y) / radius), 1 - 0.35f * away)
                        : pixel * (away < rim ? 0.86f : 1);
                }
            }
        }

        public byte[] ToBytes()
        {
            byte[] bytes = new byte[pixels.Length * 4];
            for (int i = 0; i < pixels.Length; i++)
            {
                (bytes[i * 4], bytes[i * 4 + 1], bytes[i * 4 + 2], bytes[i * 4 + 3]) = new Color(pixels[i]).ToBytes();
            }

            return bytes;
        }
    }
}

using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.War;

/// <summary>A broad ship that carries a company on its deck, with a ramp at the bow. y 0 is the water.</summary>
public static class Warship
{
    public const float Half = 15;
    public const float Deck = 2;
    public const float RampWidth = 2.6f;
    public const float RampLength = 7;
    public const float MastAt = 3;

    /// <summary>Where the stern castle begins.</summary>
    public const float Poop = -12;

    /// <summary>The straight stretches of one side's rail.</summary>
    public static readonly (float From, float To)[] Rails = [.. Enumerable.Range(-6, 12).Select(part => (part * 2.5f, (part + 1) * 2.5f))];

    /// <summary>Half the width of the deck.</summary>
    public static float Beam(float z) => 3.5f - 2 * MathF.Pow(MathF.Abs(z) / Half, 4);

    public static void Hull(MeshBuilder mesh)
    {
        mesh.Crease = 25;
        mesh.BothSides(() => Side(mesh));
        mesh.Paint(Surface.Planks, 0xA48660);
        mesh.Sheet(2, 20, new Vector2(7, Half * 2),
            (u, v) => new Vector3((2 * u - 1) * Beam(Half * (2 * v - 1)), Deck, Half * (2 * v - 1)));
        mesh.Paint(Surface.Planks, Timber.DarkOak);
        mesh.BothEnds(() => mesh.Sheet(1, 6, new Vector2(3, 3), (u, v) => Skin(1, v, 0) * new Vector3(1 - 2 * u, 1, 1), twoSided: true));
        mesh.Crease = 50;
        mesh.BothSides(() => Prow(mesh));
        Castle(mesh);
        Rigging(mesh);
    }

    /// <summary>From its port along +z.</summary>
    public static void Oar(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Timber.Ash);
        mesh.Bar(5, new(0, 0, -0.3f), new(0, 0, 2.5f), 0.05f, 0.04f);
        mesh.Beam(new(0, 0, 2.3f), new(0, 0, 3.3f), 0.04f, 0.24f, 0.01f);
    }

    public static void Ramp(MeshBuilder mesh) => Timber.Gangway(mesh, RampWidth, RampLength);

    /// <summary>The right side from stern (u 0) to bow, keel (v 0) to deck.</summary>
    private static Vector3 Skin(float u, float v, float proud)
    {
        float along = 2 * u - 1;
        v = Math.Clamp(v, 0, 1);
        float keel = -1.1f + 0.8f * MathF.Pow(MathF.Abs(along), 4);
        return new Vector3(
            Beam(along * Half) * MathF.Pow(v, 0.4f) + proud, float.Lerp(keel, Deck, v), along * (Half - 2.6f * (1 - v) * (1 - v)));
    }

    private static void Side(MeshBuilder mesh)
    {
        const int strakes = 9;
        for (int strake = 0; strake < strakes; strake++)
        {
            bool painted = strake == strakes - 2;
            mesh.Paint(Surface.Wood, painted ? Colour.White : Timber.DarkOak.Shade(strake < 4 ? 0.7f : 1 + 0.1f * (strake % 3)), painted);
            mesh.Sheet(20, 2, new Vector2(Half * 2, 0.4f),
                (u, v) => Skin(u, (strake + (v < 1 ? 0 : 1f)) / strakes, v == 0.5f ? 0.05f : 0), twoSided: true);
        }

        foreach (var (from, to) in Rails)
        {
            var (start, end) = (new Vector3(Beam(from), Deck, from), new Vector3(Beam(to), Deck, to));
            mesh.Paint(Surface.Planks, Timber.Oak);
            mesh.Beam(start + Vector3.UnitY * 0.42f, end + Vector3.UnitY * 0.42f, 0.1f, 0.95f);
            mesh.Paint(Surface.Wood, Timber.Ash);
            mesh.Beam(start + Vector3.UnitY * 0.92f, end + Vector3.UnitY * 0.92f, 0.2f, 0.1f, 0.02f);
            mesh.Box(start, new Vector3(0.22f, 1.15f, 0.22f), 0.03f);
            mesh.Box(end, new Vector3(0.21f, 1.14f, 0.21f), 0.03f);
            int count = (int)((to - from) / 0.82f);
            for (int shield = 0; shield < count; shield++)
            {
                using (mesh.At(Vector3.Lerp(start, end, (shield + 0.5f) / count), yaw: (end - start).Heading))
                {
                    Timber.Shield(mesh, new Vector3(0.1f + 0.02f * (shield % 2), 0.55f, 0), tinted: shield % 2 == 0);
                }
            }
        }
    }

    /// <summary>One of the two carved horns between which the ramp hangs.</summary>
    private static void Prow(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Timber.DarkOak);
        Ring[] horn =
        [
            new(new Vector3(0.9f, -0.2f, 12.9f), 0.14f, 0.24f), new(new Vector3(1.45f, 1.3f, 14.8f), 0.16f, 0.3f),
            new(new Vector3(1.6f, 3, 15.4f), 0.16f, 0.3f), new(new Vector3(1.6f, 4.6f, 15.3f), 0.14f, 0.24f),
            new(new Vector3(1.6f, 5.5f, 15.6f), 0.13f, 0.2f),
        ];
        mesh.Loft(8, horn);
        mesh.Paint(Surface.Steel, Timber.Bronze);
        mesh.Blob(8, new(1.6f, 5.65f, 15.75f), new Vector3(0.2f, 0.28f, 0.4f));
        mesh.Bar(6, new(1.6f, 5.75f, 15.9f), new(1.6f, 5.8f, 16.6f), 0.16f, 0.07f);
        mesh.Bar(6, new(1.6f, 5.52f, 15.9f), new(1.6f, 5.3f, 16.45f), 0.11f, 0.04f);
        mesh.Bar(4, new(1.6f, 5.8f, 15.6f), new(1.6f, 6.3f, 15.2f), 0.1f, 0.01f);
    }

    private static void Castle(MeshBuilder mesh)
    {
        const float top = Deck + 2.3f, middle = -13.7f;
        mesh.Paint(Surface.Planks, Timber.Oak);
        mesh.Box(new Vector3(0, Deck, middle + 0.2f), new Vector3(3.1f, 2.3f, 3), 0.05f);
        mesh.Box(new Vector3(0, top, middle), new Vector3(4.6f, 0.2f, 4), 0.04f);
        mesh.Paint(Surface.Plain, 0x1E1814);
        mesh.Box(new Vector3(0, Deck, Poop), new Vector3(0.9f, 1.8f, 0.06f));
        for (int side = 0; side < 4; side++)
        {
            using var _ = mesh.At(new Vector3(0, top, middle), yaw: side * 90);
            var (reach, half) = side % 2 == 0 ? (2f, 2.3f) : (2.3f, 2f);
            mesh.Paint(Surface.Planks, Colour.White, tinted: true);
            mesh.Box(new Vector3(0, 0.2f, reach), new Vector3(half * 2, 0.55f, 0.1f), 0.02f);
            mesh.Paint(Surface.Planks, Timber.Ash);
            for (int merlon = -2; merlon <= 2; merlon++)
            {
                mesh.Box(new Vector3(merlon * (half - 0.25f) / 2, 0.75f, reach), new Vector3(0.5f, 0.45f, 0.1f), 0.02f);
            }
        }

        mesh.Paint(Surface.Wood, Timber.Oak);
        mesh.BothSides(() => mesh.Beam(new(2.4f, Deck + 1.3f, -13), new(2.2f, -1.2f, -15.6f), 0.1f, 0.4f, 0.02f));
    }

    private static void Rigging(MeshBuilder mesh)
    {
        const float yard = 14.6f, foot = 6.4f, spread = 4.3f;
        var top = new Vector3(0, 16, MastAt);
        mesh.Paint(Surface.Wood, 0x8E6A46);
        mesh.Bar(10, new(0, Deck, MastAt), top + new Vector3(0, 1.6f, 0), 0.26f, 0.12f);
        mesh.BothSides(() => mesh.Bar(6, new(0, yard, MastAt + 0.3f), new(spread + 0.6f, yard - 0.1f, MastAt + 0.3f), 0.14f, 0.07f));
        using (mesh.At(top))
        {
            mesh.Paint(Surface.Planks, Timber.Oak);
            mesh.Lathe(10, [new(0.2f, -0.5f), new(0.65f, -0.1f), new(0.72f, 0.7f)]);
        }

        mesh.Crease = 60;
        mesh.Paint(Surface.Sail, 0xE8E0D0);
        mesh.Wind = point => point.Y < yard - 0.4f ? 0.3f : 0;
        mesh.Sheet(mesh.IsNear ? 14 : 6, mesh.IsNear ? 10 : 4, Vector2.One, (u, v) =>
        {
            float belly = MathF.Sin(u * MathF.PI) * MathF.Sin((0.15f + v * 0.85f) * MathF.PI);
            float height = float.Lerp(foot, yard, v) + 1.4f * belly * (1 - v);
            return new Vector3((1 - 2 * u) * spread, height, MastAt + 0.45f + 2.1f * belly);
        }, twoSided: true);
        mesh.Wind = null;
        mesh.Paint(Surface.Rope, 0x7A6A4C);
        mesh.BothSides(() =>
        {
            foreach (float z in (ReadOnlySpan<float>)[-3.6f, -2.2f, 1.8f])
            {
                mesh.Bar(3, top, new(Beam(z), Deck + 0.9f, z), 0.03f, 0.03f);
            }

            mesh.Bar(3, new(spread, foot, MastAt + 0.45f), new(Beam(-9), Deck + 0.9f, -9), 0.025f, 0.025f);
            mesh.Bar(3, top, new(1.6f, 5, 15.4f), 0.03f, 0.03f);
            mesh.Bar(3, top, new(spread + 0.4f, yard, MastAt + 0.3f), 0.02f, 0.02f);
        });
        mesh.Bar(3, top, new(0, Deck + 2.5f, -15), 0.03f, 0.03f);
    }
}

using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

using Slice = (float Z, float Y, float Width, float Depth);

namespace Oathfield.Art.Models.Animals;

/// <summary>
/// Builds a beast from slices as it is seen from the side. The coat comes first and is then marked; horn, eyes and gear come last.
/// What belongs to the head is measured from the poll, with z along the face.
/// </summary>
internal sealed class Anatomy(MeshBuilder mesh, Design design, Beast beast)
{
    private readonly Matrix4x4 headPlace =
        Matrix4x4.CreateRotationX(float.DegreesToRadians(beast.Tilt)) * Matrix4x4.CreateTranslation(Beast.InSpace(beast.Poll));

    private readonly List<(Vector3 Place, float Width)> feet = [];
    private Ring[] trunk = [], head = [];

    public MeshBuilder Mesh => mesh;

    public Design Design => design;

    /// <summary>1 within an egg, fading to 0 at its shell. It lies on both flanks.</summary>
    public static float Spot(Vector3 point, Vector3 centre, Vector3 radius) =>
        Maths.Ease(1.1f, 0.8f, ((point with { X = MathF.Abs(point.X) } - centre) / radius).Length());

    /// <summary>Patches of about this size that cover so much of the hide, other ones on either flank.</summary>
    public float Patches(Vector3 point, float size, float cover) => Maths.Ease(cover + 0.03f, cover - 0.03f,
        Noise.Layered((point.Z + point.X * 0.6f) / size + 20, (point.Y + point.X * 0.5f) / size + 20, 2, design.Variant + 3));

    /// <summary>All that follows moves with this bone.</summary>
    public void On(BeastBone bone) => mesh.Skin = _ => new Binding((int)bone);

    /// <summary>From the rump to the breast.</summary>
    public void Trunk(float square, params ReadOnlySpan<Slice> slices)
    {
        On(BeastBone.Trunk);
        trunk = Rounded(slices, 0, 3, square);

        // Lofted level and then lifted, so that the slices stay upright and what is draped over them fits.
        int first = mesh.CornerCount;
        mesh.Loft(24, [.. trunk.Select(ring => ring with { Centre = ring.Centre.Flat })]);
        mesh.Rework(first, corner =>
            corner with { Position = corner.Position + Vector3.UnitY * Section(trunk, corner.Position.Z).Centre.Y });
    }

    public void Neck(params ReadOnlySpan<Slice> slices)
    {
        OnNeck();
        mesh.Loft(14, Rounded(slices, 0, 2));
    }

    /// <summary>All that follows bends with the neck.</summary>
    public void OnNeck()
    {
        Vector3 root = Beast.InSpace(beast.Shoulder), way = Beast.InSpace(beast.Poll) - root;
        mesh.Skin = point => Vector3.Dot(point - root, way) / way.LengthSquared() is var along && along < 0.6f
            ? Binding.Between((int)BeastBone.Trunk, (int)BeastBone.Neck, along, -0.15f, 0.5f)
            : Binding.Between((int)BeastBone.Neck, (int)BeastBone.Head, along, 0.7f, 1.1f);
    }

    public void Head(float square, params ReadOnlySpan<Slice> slices)
    {
        using var _ = OnHead();
        head = Rounded(slices, 0, 2, square);
        mesh.Loft(16, head);
    }

    public MeshBuilder.Scope OnHead()
    {
        On(BeastBone.Head);
        return mesh.Within(headPlace);
    }

    /// <summary>A pair of them, from within the trunk down to the foot.</summary>
    public void Legs(float aside, params ReadOnlySpan<Slice> slices)
    {
        float top = slices[0].Y;
        mesh.Skin = point => Binding.Between((int)BeastBone.Feet, (int)BeastBone.Trunk, point.Y, top * 0.45f, top * 0.8f);
        var rings = Rounded(slices, aside, 2);
        mesh.BothSides(() => mesh.Loft(10, rings));
        feet.Add((rings[^1].Centre, rings[^1].Width));
    }

    public void Tail(params ReadOnlySpan<Slice> slices)
    {
        On(BeastBone.Tail);
        Form(8, 0, slices);
    }

    /// <summary>Any other rounded part, so far to the side of the spine.</summary>
    public void Form(int sides, float aside, params ReadOnlySpan<Slice> slices) => mesh.Loft(sides, Rounded(slices, aside, 2));

    /// <summary>A horn, tusk or tine that curves through points.</summary>
    public void Horn(float thick, params ReadOnlySpan<Vector3> points)
    {
        var rings = new Ring[points.Length];
        for (int i = 0; i < rings.Length; i++)
        {
            float size = thick * (0.1f + 0.9f * MathF.Pow(1 - i / (rings.Length - 1f), 0.6f));
            rings[i] = new Ring(points[i], size, size);
        }

        mesh.Loft(6, Rounded(rings, 2));
    }

    /// <summary>Mixes a colour into all that is built so far.</summary>
    public void Mark(Colour colour, Func<Vector3, float> share) =>
        mesh.Rework(0, corner => corner with { Colour = corner.Colour.Mix(colour, Maths.Clamp01(share(corner.Position))) });

    public void MarkHead(Colour colour, Func<Vector3, float> share)
    {
        Matrix4x4.Invert(headPlace, out var toHead);
        mesh.Rework(0, corner => corner.Binding.First != (int)BeastBone.Head ? corner : corner with
        {
            Colour = corner.Colour.Mix(colour, Maths.Clamp01(share(Vector3.Transform(corner.Position, toHead)))),
        });
    }

    /// <param name="spread">Degrees from upright toward the side.</param>
    /// <param name="lean">Degrees toward the nose.</param>
    public void Ears(Vector3 root, float length, float width, float spread, float lean, Colour outside, Colour inside, Colour? tip = null)
    {
        using var head = OnHead();
        mesh.BothSides(() =>
        {
            using var _ = mesh.At(root, pitch: lean, roll: -spread);
            using var opening = mesh.At(Vector3.Zero, yaw: 50 * MathF.Cos(float.DegreesToRadians(spread)));
            mesh.Paint(Surface.Coat, outside);
            mesh.Loft(8, [new(-0.1f * length, width * 0.45f, width * 0.4f), new(0.2f * length, width * 0.8f, width * 0.45f),
                new(0.5f * length, width, width * 0.4f), new(0.78f * length, width * 0.7f, width * 0.28f)]);
            mesh.Colour = tip ?? outside;
            mesh.Loft(8, [new(0.78f * length, width * 0.7f, width * 0.28f), new(length, width * 0.15f, width * 0.1f)]);
            mesh.Colour = inside;
            mesh.Blob(8, new Vector3(0, 0.48f * length, width * 0.26f), new Vector3(width * 0.66f, length * 0.36f, width * 0.22f));
        });
    }

    /// <summary>A point on the right cheek, so far along the face and so many degrees above its middle.</summary>
    public Vector3 Cheek(float z, float degrees) => OnRing(Section(head, z), degrees);

    /// <summary>The same on the trunk.</summary>
    public Vector3 Flank(float z, float degrees, float proud = 0) => OnRing(People.Garment.Thicker(Section(trunk, z), proud), degrees);

    public void Eyes(float z, float degrees, float size, Colour? rim = null)
    {
        using var _ = OnHead();
        var eye = Cheek(z, degrees);
        mesh.BothSides(() =>
        {
            if (rim is { } colour)
            {
                mesh.Paint(Surface.Plain, colour);
                mesh.Blob(8, eye, new Vector3(0.55f, 1.45f, 1.6f) * size);
            }

            mesh.Paint(Surface.Coat, 0x120E0C);
            mesh.Blob(8, eye, new Vector3(0.85f, 1, 1.15f) * size);
            mesh.Paint(Surface.Plain, 0xE8E4DC);
            mesh.Blob(4, eye + new Vector3(0.62f, 0.45f, 0.2f) * size, new Vector3(size * 0.26f));
        });
    }

    /// <summary>Nostrils, and the line of the mouth so far back from them.</summary>
    public void Muzzle(float z, float nostril, float mouth)
    {
        using var _ = OnHead();
        mesh.Paint(Surface.Plain, 0x2A1E1A);
        float end = head[^1].Centre.Z;
        mesh.BothSides(() =>
        {
            mesh.Blob(6, Cheek(z, 35), new Vector3(0.8f, 1, 1.1f) * nostril);
            mesh.Cord(4, nostril * 0.2f, nostril * 0.3f, Cheek(z - mouth, -22), Cheek(z - mouth / 2, -26), Cheek(z, -30), Cheek(end, -60));
        });
    }

    public void Hooves(Colour colour, bool cloven)
    {
        On(BeastBone.Feet);
        mesh.Paint(Surface.Leather, colour);
        mesh.BothSides(() => feet.ForEach(foot =>
        {
            var (at, size) = foot;
            foreach (float toe in (ReadOnlySpan<float>)(cloven ? [-0.5f, 0.5f] : [0]))
            {
                float width = size * (cloven ? 0.66f : 1.15f), x = at.X + toe * size;
                mesh.Loft(8, [new(0, width * 1.15f, size * 1.5f, at.Z + size * 0.3f, x),
                    new(at.Y + size * 0.2f, width, size * 1.15f, at.Z, x)]);
            }
        }));
    }

    /// <summary>A cloth or strap over the trunk, from one z to another, down to so many degrees under its middle.</summary>
    public void Drape(float from, float to, float down, float proud)
    {
        On(BeastBone.Trunk);
        mesh.Sheet(mesh.Cuts(14), to - from > 0.2f ? mesh.Cuts(8) : 1, new Vector2(1, to - from),
            (u, v) => Flank(float.Lerp(from, to, v), float.Lerp(-down, 180 + down, u), proud), twoSided: true);
    }

    /// <summary>A noseband at this z and the straps that hold it.</summary>
    public void Halter(float z, Colour colour)
    {
        using var _ = OnHead();
        mesh.Paint(Surface.Leather, colour);
        foreach (float at in (ReadOnlySpan<float>)[z, 0.03f])
        {
            mesh.Loft(16, [People.Garment.Thicker(Section(head, at - 0.013f), 0.007f),
                People.Garment.Thicker(Section(head, at + 0.013f), 0.007f)], open: true);
        }

        mesh.BothSides(() => mesh.Cord(4, 0.011f, 0.011f, Cheek(0.03f, 0), Cheek(z * 0.35f, -8), Cheek(z * 0.7f, -8), Cheek(z, 0)));
    }

    private static Vector3 OnRing(Ring ring, float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        float reach = MathF.Pow(MathF.Pow(MathF.Abs(cos), ring.Square) + MathF.Pow(MathF.Abs(sin), ring.Square), -1 / ring.Square);
        return ring.Centre + new Vector3(cos * ring.Width, sin * ring.Depth, 0) * reach;
    }

    private static Ring Section(Ring[] rings, float z)
    {
        int next = Array.FindIndex(rings, 1, ring => ring.Centre.Z >= z) is > 0 and var found ? found : rings.Length - 1;
        var (a, b) = (rings[next - 1], rings[next]);
        float share = Maths.InverseLerp(a.Centre.Z, b.Centre.Z, z);
        return new Ring(
            Vector3.Lerp(a.Centre, b.Centre, share), float.Lerp(a.Width, b.Width, share), float.Lerp(a.Depth, b.Depth, share), a.Square);
    }

    private Ring[] Rounded(ReadOnlySpan<Slice> slices, float aside, int steps, float square = 2) =>
        Rounded([.. slices.ToArray().Select(slice => new Ring(slice.Y, slice.Width, slice.Depth, slice.Z, aside, square))], steps);

    /// <summary>Near by, a curve through the rings takes the place of the straight spans between them.</summary>
    private Ring[] Rounded(Ring[] rings, int steps) => !mesh.IsNear ? rings :
    [
        .. Enumerable.Range(0, (rings.Length - 1) * steps + 1).Select(step =>
        {
            float Curve(Func<Ring, float> of)
            {
                float At(int offset) => of(rings[Math.Clamp(step / steps + offset, 0, rings.Length - 1)]);
                var (t, a, b, c, d) = (step % steps / (float)steps, At(-1), At(0), At(1), At(2));
                return b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
            }

            return new Ring(Curve(ring => ring.Centre.Y), Curve(ring => ring.Width), Curve(ring => ring.Depth),
                Curve(ring => ring.Centre.Z), Curve(ring => ring.Centre.X), rings[0].Square);
        }),
    ];
}

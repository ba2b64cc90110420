/*
 * Builds hair, brows and beards onto a mesh, mostly as shells grown from the surface of a head. A
 * haircut supplies two functions of a place, how far it lies within the hair's edge and how thick
 * the hair is there; Grow joins them through Rising and hands the result to Head.Shell, which cuts
 * away whatever falls below zero. Begin sets the mesh's brush, and that state lasts, so knots,
 * tails and braids must be built after the shell that called it.
 */
using Oathfield.Engine.Modelling;

namespace Oathfield.Art.Models.People;

/// <summary>Hair and beards: shells around the head, thick where hair grows. The copy's tint is the hair's colour.</summary>
internal static class Hair
{
    /// <summary>
    /// Edges are combined as distances: MathF.Min keeps only what lies within both, MathF.Max what
    /// lies within either. The tonsure is thus the hairline's area less everything above 1.775 or
    /// further forward than 0.075, and the mohawk a strip reaching 0.04 to each side of the middle.
    /// </summary>
    public static readonly Dictionary<string, Action<MeshBuilder, Design>> Kinds = new()
    {
        ["cropped"] = (mesh, _) => Scalp(mesh, 0.005f),
        ["short"] = (mesh, _) => Scalp(mesh, 0.015f),
        ["bowl"] = (mesh, _) => Grow(mesh, p => p.Y - 1.665f - 0.06f * Maths.Ease(0.01f, 0.06f, p.Z), p => 0.02f + Locks(p, 12, 0.003f)),
        ["long"] = (mesh, _) => Falling(mesh, 1.54f),
        ["tresses"] = (mesh, _) => Tresses(mesh),
        ["curly"] = (mesh, _) => Grow(mesh, OverHairline, p => 0.024f + 0.009f * MathF.Sin(p.Heading * 0.2f) * MathF.Sin(p.Y * 130)),
        ["tonsure"] = (mesh, _) =>
            Grow(mesh, p => MathF.Min(OverHairline(p), MathF.Min(1.775f - p.Y, 0.075f - p.Z)), p => 0.012f + Locks(p, 9, 0.003f)),
        ["mohawk"] = (mesh, _) => Grow(mesh, p => MathF.Min(OverHairline(p), 0.04f - MathF.Abs(p.X)), p => 0.032f + Locks(p, 9, 0.005f)),
        ["topknot"] = (mesh, _) => Knot(mesh, new Vector3(0, 1.825f, -0.035f), 0.032f),
        ["bun"] = (mesh, _) => Knot(mesh, new Vector3(0, 1.72f, -0.135f), 0.048f),
        ["ponytail"] = (mesh, _) => Ponytail(mesh),
        ["braids"] = (mesh, _) => Braids(mesh),
    };

    /// <summary>
    /// Beards by number: how far they cover the jaw (0 none, 1 the chin, 2 all), their length, and the moustache's droop.
    /// </summary>
    private static readonly (int Cover, float Length, float Droop, bool Forked)[] Beards =
    [
        (2, -0.004f, -1, false), (0, 0, 0.01f, false), (0, 0, 0.035f, false), (0, 0, 0.08f, false), (0, 0, -0.012f, false),
        (1, 0.01f, -1, false), (1, 0.012f, 0.02f, false), (1, 0.05f, 0.03f, false), (1, 0.11f, 0.08f, false),
        (2, 0.002f, 0.015f, false), (2, 0.012f, -1, false), (2, 0.016f, 0.025f, false), (2, 0.04f, 0.03f, false),
        (2, 0.07f, -1, false), (2, 0.08f, 0.04f, false), (2, 0.14f, 0.05f, false), (2, 0.07f, 0.04f, true), (2, 0.14f, 0.07f, true),
    ];

    public static int BeardCount => Beards.Length;

    /// <summary>What grows on a common head: brows, and for most men a beard that goes with the variant.</summary>
    public static void OfFace(MeshBuilder mesh, Design design)
    {
        // The beard is laid on this design's own head, since jaw, chin and cheeks differ from
        // those of Head.Plain.
        var head = new Head(design);
        Begin(mesh);
        if (!mesh.IsFar())
        {
            float thick = head.IsWoman ? 0.0026f : design.Vary(0.004f, 0.0058f, 11);
            // Only the inner end of the brow moves, between 1.699 and 1.705, so it stays below the
            // next point at 1.706.
            float frown = design.Vary(-0.003f, 0.003f, 12);
            mesh.BothSides(() => mesh.Cord(
                5, thick, thick / 2, new(-0.012f, 1.702f + frown, 0.1025f), new(-0.026f, 1.706f, 0.1015f), new(-0.042f, 1.707f, 0.095f),
                new(-0.057f, 1.702f, 0.0805f)));
        }

        // The numbers index Beards, and -1 means clean-shaven; a number added here must stay below
        // BeardCount.
        int beard = design.Has("eastern") ? design.Pick(-1, 2, 7, -1, 3, 8, 1) : design.Pick(11, -1, 2, 12, 9, 6, -1, 14, 1, 16);
        if (beard >= 0 && !head.IsWoman && !design.Has("plain"))
        {
            Beard(mesh, head, beard);
        }
    }

    /// <summary>What shows of it under a hat.</summary>
    public static void Locks(MeshBuilder mesh)
    {
        // UnderBrim sets no brush of its own, so Begin has to come first to make the shell hair.
        // Helmets use the same shell as a leather lining.
        Begin(mesh);
        Helmets.UnderBrim(mesh);
    }

    /// <summary>
    /// The number must lie from 0 to BeardCount - 1, or the lookup throws. Shell, hanging part and
    /// moustache are decided separately: number 1 is a moustache alone, number 16 has all three.
    /// </summary>
    public static void Beard(MeshBuilder mesh, Head head, int number)
    {
        (int cover, float length, float droop, bool forked) = Beards[number];
        Begin(mesh);
        if (cover > 0)
        {
            head.Shell(mesh, p =>
            {
                float side = MathF.Abs(p.X);
                float cheek = 1.604f + 0.07f * Maths.Ease(0.025f, 0.085f, side);
                // The nearest edge counts: the cheek line above, 1.545 below, and a limit behind.
                // Cover 1 also stops 0.034 from the middle, which leaves only the chin.
                float inside = MathF.Min(MathF.Min(cheek - p.Y, p.Y - 1.545f), cover == 2 ? p.Z + 0.002f : MathF.Min(p.Z, 0.034f - side));
                float chin = Bump(p.X, 0.05f) * Bump(p.Y - 1.57f, 0.03f);
                // Length counts up to 0.02 here, as longer hair hangs from the loft below. At the
                // chin a length of 0.016 gives 0.006 + 0.016 * 1.3, about 0.027; a negative length
                // thins the shell to stubble.
                return Rising(inside, 0.006f + MathF.Min(length, 0.02f) * (0.3f + chin) + Locks(p, 14, 0.001f));
            });
        }

        if (length > 0.03f)
        {
            // A forked beard of full cover is 0.031 wide on each side with centres 0.024 from the
            // middle, so its halves merge at the top and part where they narrow further down.
            float width = (cover == 2 ? 0.052f : 0.024f) * (forked ? 0.6f : 1);
            float apart = forked ? 0.024f : 0;
            mesh.BothSides(() => mesh.Loft(8,
            [
                new(1.598f, width * 0.7f, 0.016f, 0.076f, apart), new(1.58f, width, 0.036f, 0.078f, apart),
                new(1.555f, width * 0.95f, 0.038f, 0.086f, apart),
                new(1.56f - length * 0.6f, width * 0.65f, 0.02f, 0.115f + length * 0.15f, apart),
                new(1.55f - length, 0.004f, 0.004f, 0.125f + length * 0.25f, apart),
            ]));
        }

        // A droop of -1 stands for no moustache. Other negative values turn the ends up: -0.012
        // puts them at 1.624, above the middle at 1.621.
        if (droop > -1 && !mesh.IsFar())
        {
            mesh.BothSides(() => mesh.Cord(
                6, 0.0075f, 0.003f, new(0, 1.621f, 0.106f), new(-0.018f, 1.619f, 0.103f), new(-0.033f, 1.612f, 0.094f),
                new(-0.042f, 1.612f - droop, 0.092f)));
        }
    }

    /// <summary>
    /// Strands vary the thickness by a quarter, so a scalp of 0.015 runs from about 0.011 to 0.019.
    /// </summary>
    private static void Scalp(MeshBuilder mesh, float thick) => Grow(mesh, OverHairline, p => thick + Locks(p, 9, thick / 4));

    /// <summary>
    /// Joins the hairline's area to a fall behind the face that ends at the given height. Below
    /// 1.64 its front edge draws back, and below 1.66 it thickens, to about 0.049 at 1.54, which
    /// makes up for the neck being narrower than the skull.
    /// </summary>
    private static void Falling(MeshBuilder mesh, float to) => Grow(
        mesh, p => MathF.Max(OverHairline(p), MathF.Min(0.035f - MathF.Max(0, 1.64f - p.Y) * 0.7f - p.Z, p.Y - to)), p =>
            0.018f + MathF.Max(0, 1.66f - p.Y) * 0.26f + Locks(p, 11, 0.005f));

    private static void Tresses(MeshBuilder mesh)
    {
        Falling(mesh, 1.54f);
        // Starts at 1.66, well above the lower edge of the fall, so that the two overlap without a
        // gap.
        mesh.Loft(10, [new(1.66f, 0.085f, 0.04f, -0.08f), new(1.52f, 0.1f, 0.035f, -0.105f), new(1.4f, 0.09f, 0.025f, -0.15f),
            new(1.28f, 0.04f, 0.01f, -0.15f)]);
    }

    private static void Knot(MeshBuilder mesh, Vector3 place, float size)
    {
        // Comes first because it also sets the brush with which the knot is made.
        Scalp(mesh, 0.008f);
        mesh.Blob(10, place, new Vector3(size, size * 1.15f, size));
    }

    private static void Ponytail(MeshBuilder mesh)
    {
        Scalp(mesh, 0.009f);
        mesh.Cord(7, 0.028f, 0.01f, new(0, 1.73f, -0.11f), new(0, 1.69f, -0.15f), new(0, 1.58f, -0.15f), new(0, 1.46f, -0.145f));
    }

    private static void Braids(MeshBuilder mesh)
    {
        Falling(mesh, 1.62f);
        if (mesh.IsFar())
        {
            return;
        }

        // In y and z: from behind the ears over the collar, and down a chest in the thickest armour.
        Vector2[] knots = [new(1.63f, 0), new(1.597f, 0.004f), new(1.565f, 0.016f), new(1.539f, 0.039f), new(1.516f, 0.067f),
            new(1.492f, 0.096f), new(1.465f, 0.123f), new(1.432f, 0.143f), new(1.395f, 0.155f)];
        mesh.BothSides(() =>
        {
            foreach (var (i, knot) in knots.Index())
            {
                // Every other knot sits 0.004 further out, which gives the braid its plaited
                // waver.
                mesh.Blob(6, new Vector3(-0.09f - 0.004f * (i % 2), knot.X, knot.Y), new Vector3(0.018f, 0.026f, 0.018f));
            }
        });
    }

    /// <param name="inside">
    /// How far a place lies within the hair's edge; the hair rises from there, so that the edge is a smooth line.
    /// </param>
    private static void Grow(MeshBuilder mesh, Func<Vector3, float> inside, Func<Vector3, float> thickness)
    {
        Begin(mesh);
        // Haircuts take nothing from the design, so they are shaped on the plain head.
        Head.Plain.Shell(mesh, p => Rising(inside(p), thickness(p)));
    }

    /// <summary>
    /// The edge, where inside is 0, has no thickness, and a thickness of 0.015 is reached about
    /// 0.021 further in. Thickness must not fall below -0.012, or Math.Clamp throws.
    /// </summary>
    private static float Rising(float inside, float thickness) => Math.Clamp(inside * 0.7f, -0.012f, thickness);

    private static void Begin(MeshBuilder mesh)
    {
        mesh.Shadowless = true;
        mesh.Skin = Human.Neck;
        mesh.Crease = 70;
        // Painted a light grey, so that the tint of each copy decides the colour.
        mesh.Paint(Surface.Hair, 0xD8D8D8, tinted: true);
    }

    /// <summary>How far a place lies above the hairline, which is high over the forehead, over the ears, low at the nape.</summary>
    private static float OverHairline(Vector3 p) =>
        p.Y - 1.585f - 0.095f * Maths.Ease(-0.07f, -0.015f, p.Z) - 0.062f * Maths.Ease(0.015f, 0.07f, p.Z);

    /// <summary>Strands that stand out a little, as if combed with the fingers.</summary>
    private static float Locks(Vector3 p, int count, float depth) => depth * MathF.Sin(MathF.Atan2(p.X, p.Z) * count + p.Y * 40);

    /// <summary>
    /// A smooth hill: 1 at distance 0, about 0.37 at one width, and the same to either side.
    /// </summary>
    private static float Bump(float distance, float width) => MathF.Exp(-distance * distance / (width * width));
}

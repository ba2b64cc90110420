/*
 * Models for a soldiers' camp, each a static KitPiece that ties a name to a build method and, for
 * most, to the solids that stand in for it. A build method gets a mesh builder and a style, sets a
 * paint, then adds shapes, which take that paint until the next Paint call, so the order of the
 * lines matters. Lengths are in metres, with y up and ground level at zero. Variation between
 * logs, stones and spears comes from Noise.At, fed with the loop index.
 */
using Oathfield.Art.Models.War;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Kit;

/// <summary>What soldiers put up, before the walls and behind them. All of it shows its side's arms and faces +z.</summary>
public static class Camp
{
    /// <summary>
    /// Shared by the logs, the rail and the solid, so they change together. The number of logs does
    /// not follow it: a longer palisade spreads its 19 logs farther apart.
    /// </summary>
    public const float PalisadeLength = 6;

    private static readonly Colour Canvas = 0xC4B89C;
    private static readonly Colour Wicker = 0x7E6844;

    /// <summary>A ridge tent for six men, open at +z.</summary>
    public static KitPiece Tent { get; } = new("ridge tent", BuildTent, Clutter.Low(3.4f, 1.6f, 4.2f)) { InLivery = true };

    /// <summary>
    /// The solid ends at 2.4 m, while the points of the logs end between 2.5 and 3 m. Clutter.Low
    /// sets a guard 3 m high over the same ground.
    /// </summary>
    public static KitPiece Palisade { get; } = new("palisade", BuildPalisade, Clutter.Low(PalisadeLength, 2.4f, 0.4f));

    /// <summary>Baskets of earth, which shelter a man up to his chest.</summary>
    public static KitPiece Gabions { get; } = new("gabions", BuildGabions, Clutter.Low(2.7f, 1.1f, 0.9f));

    /// <summary>Spears and shields, ready to hand.</summary>
    public static KitPiece Rack { get; } = new("rack", BuildRack, Clutter.Low(2.6f, 1.2f, 0.8f));

    /// <summary>Round stones for the engines.</summary>
    public static KitPiece Shot { get; } = new("shot", BuildShot, Clutter.Low(1.7f, 0.9f, 1.7f, Stuff.Stone));

    /// <summary>Trunks, and one on trestles that the carpenters are squaring.</summary>
    public static KitPiece Timberyard { get; } = new("timberyard", BuildTimberyard, Clutter.Low(6, 1, 3.6f));

    /// <summary>Crossed stakes with doors and casks thrown against them, 4 m long.</summary>
    public static KitPiece Barricade { get; } = new("barricade", BuildBarricade, Clutter.Low(4, 1.1f, 1.3f));

    /// <summary>A platform on four legs, from which the camp is watched.</summary>
    public static KitPiece Lookout { get; } =
        new("lookout", BuildLookout, Solid.Box(Vector3.Down, new Vector3(3.4f, 5, 3.4f), Stuff.Guard));

    /// <summary>
    /// Hearth's build method takes a mesh and no style, which is what KitPiece.Of wraps. No solids
    /// are handed over here.
    /// </summary>
    public static KitPiece Hearth { get; } = KitPiece.Of(SiegeWorks.Hearth);

    /// <summary>
    /// Builds the +x half of the cloth and the +z pole, and leaves the rest to BothSides and
    /// BothEnds. The cloth action sets its canvas paint itself, because it ends on the tinted white
    /// of the hem, which would otherwise carry over into another pass.
    /// </summary>
    private static void BuildTent(MeshBuilder mesh, Style style)
    {
        const float half = 1.75f, ridge = 2.3f, end = 2.1f;
        mesh.BothSides(() =>
        {
            mesh.Paint(Surface.Cloth, Canvas);
            // The canvas begins at 0.16 of the way up the slope, just where the tinted hem further
            // down ends. Change both numbers together, and keep six columns in both sheets, or the
            // seam opens.
            mesh.Sheet(6, 4, new Vector2(end * 2, 3), (u, v) => Slope(u, float.Lerp(0.16f, 1, v)), twoSided: true);
            mesh.Sheet(2, 2, new Vector2(half, ridge), (u, v) => new Vector3(half * (1 - v) * u, v * ridge - 0.1f, -end), twoSided: true);
            // The door flap. Its inner edge lies at half the tent's half-width on the ground,
            // 0.875 m from the middle, at about 0.7 m halfway up, and meets the other flap at the
            // ridge.
            mesh.Sheet(2, 3, new Vector2(half, ridge), (u, v) => new Vector3(
                half * (1 - v) * float.Lerp(0.5f + 0.3f * MathF.Sin(v * 3), 1, u), v * ridge - 0.1f, end), twoSided: true);
            mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
            mesh.Sheet(6, 1, new Vector2(end * 2, 0.5f), (u, v) => Slope(u, v * 0.16f), twoSided: true);
        });
        mesh.BothEnds(() =>
        {
            mesh.Paint(Surface.Wood, style.Timber.Shade(1.5f));
            mesh.Bar(5, new(0, -0.2f, end), new(0, ridge + 0.35f, end), 0.045f, 0.035f);
            mesh.Paint(Surface.Rope, 0xA89878);
            mesh.Bar(3, new(0, ridge + 0.1f, end), new(0.5f, -0.1f, end + 1.4f), 0.012f, 0.012f);
        });

        // The cloth hangs in between its poles.
        static Vector3 Slope(float u, float v) =>
            new(half * (1 - v), v * ridge - 0.1f - 0.2f * MathF.Sin(u * MathF.PI) * MathF.Sin(v * 2.4f), (2 * u - 1) * end);
    }

    /// <summary>
    /// Logs sit in the middle of equal shares of the length, the first at -2.84 m and the next 0.32
    /// m on. Palisades set end to end therefore keep the same spacing across the joint.
    /// </summary>
    private static void BuildPalisade(MeshBuilder mesh, Style style)
    {
        const int logs = 19;
        for (int i = 0; i < logs; i++)
        {
            var foot = new Vector3(((i + 0.5f) / logs - 0.5f) * PalisadeLength, -1, 0);
            // The feet are 1 m below ground, which leaves 2.1 to 2.6 m of log in sight. The point
            // then starts as thick as the log ends, 0.15, so that no step shows between them.
            var neck = foot + new Vector3(0, 3.1f + 0.5f * Noise.At(i, 1), 0.2f * Noise.At(i, 2));
            mesh.Paint(Surface.Bark, style.Timber.Shade(1.25f + 0.5f * Noise.At(i, 3)));
            mesh.Bar(6, foot, neck, 0.17f, 0.15f);
            mesh.Paint(Surface.Wood, 0xA48860);
            mesh.Bar(6, neck, neck + Vector3.Up * 0.4f, 0.15f, 0.01f);
        }

        mesh.Paint(Surface.Wood, style.Timber);
        mesh.Box(new Vector3(0, 1.4f, -0.15f), new Vector3(PalisadeLength, 0.14f, 0.12f));
    }

    private static void BuildGabions(MeshBuilder mesh, Style style)
    {
        for (int i = -1; i <= 1; i++)
        {
            // The square of i moves both outer baskets 0.12 m forward and leaves the middle one
            // back. The frame lasts until the end of the pass, so the turns do not add up from
            // basket to basket.
            using var _ = mesh.At(new Vector3(i * 0.9f, -0.1f, 0.12f * (i * i)), i * 40, roll: i * 3);
            float height = 1.2f + 0.15f * Noise.At(i, 5);
            mesh.Paint(Surface.Rope, Wicker);
            // Thirteen rows swing between radii of 0.43 and 0.46 m, which gives the ripple of
            // woven wicker. The basket has no lid; the mound of earth below is 0.47 m wide from
            // its middle and so covers the rim.
            mesh.Lathe(10, [.. Enumerable.Range(0, 13).Select(row => new Vector2(0.43f + row % 2 * 0.03f, height * row / 12))],
                open: true);
            mesh.Paint(Surface.Rock, 0x5E5040);
            mesh.Blob(8, new Vector3(0, height - 0.05f, 0), new Vector3(0.47f, 0.16f, 0.47f), 0.15f, i);
            mesh.Paint(Surface.Wood, style.Timber.Shade(1.2f));
            for (int stake = 0; stake < 7; stake++)
            {
                var (sin, cos) = MathF.SinCos(stake * MathF.Tau / 7);
                mesh.Bar(4, new(sin * 0.45f, 0, cos * 0.45f), new(sin * 0.45f, height + 0.2f, cos * 0.45f), 0.03f, 0.02f);
            }
        }
    }

    private static void BuildRack(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Wood, style.Timber.Shade(1.3f));
        mesh.BothSides(() => mesh.Box(new Vector3(1.25f, -0.2f, 0), new Vector3(0.12f, 1.75f, 0.12f), 0.02f));
        mesh.Box(new Vector3(0, 1.35f, 0), new Vector3(2.8f, 0.1f, 0.1f));
        for (int i = 0; i < 8; i++)
        {
            // Feet stand an even 0.29 m apart, while the upper ends stray up to 0.1 m to either
            // side. From z -0.4 to 0.2 the shafts lean so that they pass the crossbar about where
            // it lies.
            var (foot, x) = (new Vector3((i - 3.5f) * 0.29f, 0, -0.4f), (i - 3.5f) * 0.29f + 0.2f * (Noise.At(i, 1) - 0.5f));
            var neck = new Vector3(x, 2.3f + 0.3f * Noise.At(i, 2), 0.2f);
            mesh.Paint(Surface.Wood, 0x8A6A48);
            mesh.Bar(5, foot, neck, 0.02f, 0.018f);
            mesh.Paint(Surface.Steel, 0x9A9EA4);
            // The shaft's direction is normalized, so the blade goes on in line with it and is
            // 0.32 m long however long the spear is.
            mesh.Bar(4, neck, neck + (neck - foot).Normalized * 0.32f, 0.04f, 0.003f);
        }

        mesh.Paint(Surface.Arms, Colour.White);
        for (int i = -1; i <= 1; i++)
        {
            using var _ = mesh.At(new Vector3(i * 0.8f, 0.45f, 0.2f), pitch: -7, roll: i * 4);
            // A shield, pointed below: the square root widens it from 0.09 m at the foot to its
            // full 0.66 m at about v = 0.61, where the Min holds it. The sine bulges its middle
            // 0.07 m forward.
            mesh.Sheet(4, 4, Vector2.One, (u, v) => new Vector3(
                (0.5f - u) * 0.66f * MathF.Sqrt(MathF.Min(0.02f + v * 1.6f, 1)), v * 0.9f, 0.07f * MathF.Sin(u * MathF.PI)),
                twoSided: true);
        }
    }

    /// <summary>
    /// Stacks 9, 4 and 1 stones. Centring each layer on (side - 1) / 2 puts the second at half
    /// steps, in the hollows of the first. The layers rise by 0.7 of the spacing, about the 0.707
    /// at which balls stacked so would touch.
    /// </summary>
    private static void BuildShot(MeshBuilder mesh, Style style)
    {
        for (int layer = 0; layer < 3; layer++)
        {
            int side = 3 - layer;
            for (int i = 0; i < side * side; i++)
            {
                var at = new Vector3(i % side - (side - 1) / 2f, 0.4f + layer * 0.7f, i / side - (side - 1) / 2f) * 0.54f;
                mesh.Paint(Surface.Rock, style.Stone.Shade(0.7f + 0.25f * Noise.At(i, layer)));
                mesh.Blob(9, at, new Vector3(0.28f), 0.08f, i + layer);
            }
        }
    }

    private static void BuildTimberyard(MeshBuilder mesh, Style style)
    {
        for (int i = 0; i < 6; i++)
        {
            // Three trunks, then two in their hollows, then one. The shift of up to 0.6 m keeps
            // them between x -3 and 3, inside the 6 m of the solid.
            var (y, z) = i < 3 ? (0.2f, i * 0.54f) : i < 5 ? (0.66f, (i - 2.5f) * 0.54f) : (1.1f, 0.54f);
            float shift = Noise.At(i, 1) * 0.6f;
            mesh.Paint(Surface.Bark, style.Timber.Shade(1.2f + 0.4f * Noise.At(i, 2)));
            mesh.Bar(8, new(shift - 3, y, z - 1.5f), new(shift + 2.4f, y, z - 1.5f), 0.28f, 0.24f);
        }

        mesh.Paint(Surface.Wood, 0xA88C60);
        mesh.Box(new Vector3(0, 0.8f, 1.2f), new Vector3(5.4f, 0.32f, 0.34f), 0.03f);
        mesh.Paint(Surface.Wood, style.Timber.Shade(1.3f));
        mesh.BothSides(() =>
        {
            // The two legs cross at y 0.7 and z 1.2, right below the beam, whose underside is at
            // 0.8 m. They stand 0.1 m apart in x, so they pass each other instead of running
            // through one another.
            mesh.Beam(new(1.8f, -0.1f, 0.6f), new(1.8f, 1.1f, 1.5f), 0.1f, 0.1f);
            mesh.Beam(new(1.9f, -0.1f, 1.8f), new(1.9f, 1.1f, 0.9f), 0.1f, 0.1f);
        });
    }

    private static void BuildBarricade(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Bark, style.Timber.Shade(1.3f));
        mesh.Bar(7, new(-2, 0.7f, 0), new(2, 0.7f, 0), 0.13f, 0.12f);
        for (int i = 0; i < 10; i++)
        {
            // Every other stake leans the other way. Each passes z = 0 at about 0.71 m, so it
            // rests against the long pole at 0.7 m; move the pole and the stakes' ends have to
            // move too.
            var (x, way) = ((i - 4.5f) * 0.4f, i % 2 == 0 ? 1 : -1);
            var (foot, tip) = (new Vector3(x, -0.05f, -0.62f * way), new Vector3(x + 0.15f * Noise.At(i, 1), 1.6f, 0.72f * way));
            mesh.Paint(Surface.Wood, style.Timber.Shade(1.3f + 0.5f * Noise.At(i, 2)));
            mesh.Bar(5, foot, Vector3.Lerp(foot, tip, 0.85f), 0.06f, 0.055f);
            mesh.Paint(Surface.Wood, 0xA48860);
            mesh.Bar(5, Vector3.Lerp(foot, tip, 0.85f), tip, 0.055f, 0.005f);
        }

        mesh.Paint(Surface.Planks, style.Timber.Shade(1.6f));
        mesh.Beam(new(-0.9f, 0, 0.7f), new(-0.8f, 1.05f, 0.15f), 1.7f, 0.06f);
        Clutter.Ware(mesh, "barrel", new Vector3(1.4f, 0, -0.35f), scale: 1.2f);
        Clutter.Ware(mesh, "sack", new Vector3(0.6f, 0, 0.4f), 70, 1.2f);
        Clutter.Ware(mesh, "crate", new Vector3(-1.3f, 0, -0.4f), 20, 1.1f);
    }

    private static void BuildLookout(MeshBuilder mesh, Style style)
    {
        const float deck = 5.5f;
        // Builds one side with its corner leg and turns it by 90 degrees for the others. BothSides
        // mirrors the single brace, so that two cross on each face.
        for (int side = 0; side < 4; side++)
        {
            using var _ = mesh.At(Vector3.Zero, side * 90);
            mesh.Paint(Surface.Bark, style.Timber.Shade(1.4f));
            mesh.Bar(6, new(1.6f, -1, 1.6f), new(1.15f, deck + 2.4f, 1.15f), 0.16f, 0.11f);
            mesh.BothSides(() => mesh.Bar(5, new(1.5f, 0.6f, 1.52f), new(-1.3f, deck - 0.5f, 1.32f), 0.07f, 0.06f));
            mesh.Paint(Surface.Planks, style.Timber.Shade(1.6f));
            // Two parapets are 2.98 m long and reach the outer faces of their neighbours at 1.49
            // m; the other two, at 2.82 m, stop at the inner faces at 1.41 m. Equal lengths would
            // overlap or gape at the corners.
            mesh.Box(new Vector3(0, deck - 0.2f, 1.45f), new Vector3(side % 2 == 0 ? 2.98f : 2.82f, 1.25f, 0.08f));
        }

        // The floor keeps the plank paint set last in the loop above.
        mesh.Box(new Vector3(0, deck - 0.18f, 0), new Vector3(2.9f, 0.12f, 2.9f));
        mesh.Hanging(new Vector3(0, deck + 0.9f, 1.55f), 1.2f, 2);
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.2f));
        Buildings.Roofs.Gable(mesh, deck + 2.2f, 1.8f, 1.7f, 1, 0.1f);
    }
}

/*
 * Makes the gatehouse, the keep, the terrace with its footing and the round towers, each as a
 * KitPiece of a drawing method and a list of solids. The two are written separately and meet only
 * in the constants, so a measure typed as a plain number in one must be followed up in the other.
 * Shaft and Crown draw the round towers, and the gatehouse uses both of them, while the keep takes
 * only Crown, for its turret. Weather comes straight after the bare masonry and before the trim,
 * because it recolours what is already in the mesh.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Engine.Modelling;
using static Oathfield.Art.Models.Kit.Walls;

namespace Oathfield.Art.Models.Kit;

/// <summary>What rises above the walls. Nobody goes inside: a walk ends at a tower's door.</summary>
public static class Towers
{
    /// <summary>
    /// BuildGatehouse draws its railing from -8 to 8, which is half of this on either side, so
    /// change them together.
    /// </summary>
    public const float GatehouseLength = 16;
    public const float GateWidth = 4;
    public const float GateHeight = 5;
    public const float TerraceHeight = 4;

    private const float GateTowerRadius = 2.8f;
    private const float GateTowerHeight = 13;
    private const float KeepSide = 15;
    private const float KeepHeight = 22;
    private const float TerraceWidth = 40;
    private const float TerraceDepth = 26;
    private const float FlightWidth = 8;
    private const float FlightLength = 8;

    // The gallery from tower to tower.
    private const float BridgeFloor = 11.4f;
    private const float BridgeHeight = 2.1f;
    /// <summary>
    /// The towers' inner sides are 2 * (5.9 - 2.8) = 6.2 m apart, so at 7 m the gallery runs 0.4 m
    /// into each.
    /// </summary>
    private const float BridgeSpan = 7;
    private const float BridgeDepth = 2.6f;

    /// <summary>The foot of the gatehouse's opening, where the gate hangs.</summary>
    public static readonly Vector3 GateFoot = new(0, 0, 3.1f);

    /// <summary>The outer edge of the floor above the gate.</summary>
    public static readonly Vector3 AboveGate = new(0, Height, 4);

    /// <summary>
    /// The tower at +x; the other one is had by turning the sign of X. Static initializers run from
    /// top to bottom, so this and AboveGate must stay above Gatehouse, which would otherwise read
    /// them as zero.
    /// </summary>
    private static readonly Vector3 GateTower = new(5.9f, 0, 4.2f);

    /// <summary>Two towers before an arch. The walk leads over it.</summary>
    public static KitPiece Gatehouse { get; } = new("gatehouse", BuildGatehouse,
    [
        .. new[] { -1, 1 }.SelectMany(side => (Solid[])
        [
            Solid.Box(new Vector3(side * 5, -Sunk, 0.8f), new Vector3(6, Height + Sunk, 5.7f)),
            .. Solid.Column(GateTower with { X = GateTower.X * side }, GateTowerRadius + 0.15f, GateTowerHeight + 1),
        ]),
        Solid.Box(new Vector3(0, GateHeight, 0.8f), new Vector3(GateWidth, Height - GateHeight, 5.7f)),
        Solid.Box(AboveGate - new Vector3(0, 0, 0.2f), new Vector3(7, 3, 0.4f), Stuff.Guard),
        Solid.Box(new Vector3(0, BridgeFloor, GateTower.Z), new Vector3(BridgeSpan, BridgeHeight, BridgeDepth + 0.8f), Stuff.Wood),
        InnerRail(-GatehouseLength / 2, GatehouseLength / 2),
    ]);

    /// <summary>The lord's tower, 15 m square, with its door at +z.</summary>
    public static KitPiece Keep { get; } =
        new("keep", BuildKeep, Solid.Box(new Vector3(0, -Sunk, 0), new Vector3(KeepSide + 0.8f, KeepHeight + Sunk, KeepSide + 0.8f)))
        {
            // On the face of the solid, 7.9 m out. The drawn door sits 5 cm further in, on the
            // face of the plinth.
            Door = new Vector3(0, 0, KeepSide / 2 + 0.4f),
        };

    /// <summary>A raised ward, 40 m by 26 m, with a broad flight of stairs at +z.</summary>
    public static KitPiece Terrace { get; } = new("terrace", BuildTerrace,
    [
        Solid.Box(Vector3.Down, new Vector3(TerraceWidth, TerraceHeight + 1, TerraceDepth)),
        Solid.Ramp(new(0, -0.25f, TerraceDepth / 2 + FlightLength + 0.5f), new(0, TerraceHeight, TerraceDepth / 2), FlightWidth, 3),
        .. Cheeks(-1), .. Cheeks(1), .. TerraceParapets.SelectMany(side => Stonework.ParapetSolids(side.Middle, side.Length, side.Yaw)),
    ]);

    /// <summary>
    /// Each middle lies on the outer face, 0.25 m beyond the terrace's edge, and the yaw turns +z
    /// outwards. The two front pieces cover x from 4 to 20 on either side, which leaves a gap of 8
    /// m, the width of the stairs.
    /// </summary>
    private static (Vector3 Middle, float Length, float Yaw)[] TerraceParapets =>
    [
        (new(-12, TerraceHeight, 13.25f), 16, 0), (new(12, TerraceHeight, 13.25f), 16, 0),
        (new(0, TerraceHeight, -13.25f), TerraceWidth, 180),
        (new(20.25f, TerraceHeight, 0), TerraceDepth, 90), (new(-20.25f, TerraceHeight, 0), TerraceDepth, -90),
    ];

    /// <summary>The masonry under a terrace on a slope. All of it lies below the origin.</summary>
    public static KitPiece Footing(Vector2 size) => new($"footing {size.X} {size.Y}", (mesh, style) =>
    {
        const float deep = 30;
        mesh.Paint(Surface.Stone, style.Stone.Shade(0.86f));
        // The top ends 5 cm below the origin, so that it does not fall together with ground laid
        // at 0, and the sides stand out 0.3 m all round.
        mesh.Mass(Vector3.Down * deep, new Vector3(size.X + 0.6f, deep - 0.05f, size.Y + 0.6f));
    });

    /// <summary>A round tower with doors at the height of the walk on all four sides.</summary>
    public static KitPiece Round(float radius = 4.6f, float height = 14, bool roofed = true) => new(
        $"tower {radius} {height} {roofed}", (mesh, style) =>
        {
            Shaft(mesh, style, radius, height);
            Crown(mesh, style, radius, height, roofed);
            for (int side = 0; side < 4; side++)
            {
                using var _ = mesh.At(Vector3.Zero, side * 90);
                // Set 5 cm into the curve of the wall, so that the flat frame does not float at
                // its edges.
                mesh.Light(style, new Vector3(0, Height + 0.2f, radius - 0.05f), 1, 2.1f);
            }
        }, Solid.Column(new Vector3(0, -Sunk, 0), radius + 0.1f, height + Sunk + 1));

    /// <summary>
    /// Expects a height above 4.8 m: the upper profile goes from 2.4 to height / 2, and would turn
    /// back on itself in a lower tower. The corner count is taken first, so that Weather stains
    /// both parts of the wall but not the bands and slits that follow.
    /// </summary>
    private static void Shaft(MeshBuilder mesh, Style style, float radius, float height)
    {
        int first = mesh.CornerCount;
        mesh.Paint(Surface.Stone, style.Stone.Shade(0.86f));
        mesh.Lathe(28, [new(radius + 0.7f, -3), new(radius + 0.4f, 0), new(radius, 2.4f)], open: true);
        mesh.Paint(Surface.Stone, style.Stone);
        mesh.Lathe(28, [new(radius, 2.4f), new(radius + 0.02f, height / 2), new(radius, height)]);
        mesh.Weather(style, first);
        mesh.Paint(Surface.Rock, style.Trim);
        // The lower band runs from 2.3 to 2.57 and so covers the seam at 2.4, where the stone
        // changes its shade.
        foreach (float y in (ReadOnlySpan<float>)[2.3f, Height - 0.5f])
        {
            float proud = radius + 0.14f;
            mesh.Lathe(28, [new(radius, y), new(proud, y + 0.05f), new(proud, y + 0.22f), new(radius, y + 0.27f)], open: true);
        }

        for (int i = 0; i < 8; i++)
        {
            using var _ = mesh.At(Vector3.Zero, 45 + i * 45);
            // Even slits look out on the diagonals, high up. Odd ones look to the four sides,
            // where Round has its doors, and so stay low at 3.8 m.
            Masonry.ArrowSlit(mesh, new Vector3(0, i % 2 == 0 ? height - 3.6f : 3.8f, radius), style.Trim);
        }
    }

    /// <summary>A ring on corbels, with battlements or a gallery under a roof.</summary>
    private static void Crown(MeshBuilder mesh, Style style, float radius, float y, bool roofed)
    {
        // The count is of merlons, about 1.7 m apart: a radius of 4.6 gives 18. The loop below
        // makes twice as many corbels, one every 10 degrees in that case, and sets a merlon over
        // every other one.
        var (outer, count) = (radius + 0.55f, (int)(MathF.Tau * (radius + 0.5f) / 1.7f));
        bool isTimbered = roofed && !style.IsSouthern;
        mesh.Paint(Surface.Stone, style.Stone);
        mesh.Lathe(28, [new(radius, y - 0.45f), new(outer, y - 0.4f), new(outer, y + Stonework.BreastHeight)]);
        for (int i = 0; i < count * 2; i++)
        {
            using var _ = mesh.At(Vector3.Zero, 180f * i / count);
            mesh.Paint(Surface.Rock, style.Trim);
            mesh.Box(new Vector3(0, y - 0.8f, radius + 0.22f), new Vector3(0.36f, 0.4f, 0.64f));
            mesh.Box(new Vector3(0, y - 1.15f, radius + 0.1f), new Vector3(0.36f, 0.35f, 0.36f));
            if (i % 2 == 0)
            {
                mesh.Merlon(style, new Vector3(0, y + Stonework.BreastHeight, outer - 0.25f));
            }
        }

        if (isTimbered)
        {
            mesh.Paint(Surface.Planks, style.Timber);
            // The planks end at y + 2.3 and the roof starts at y + 2.15, so no gap shows under the
            // eaves. The merlons' caps, at y + 1.97, just fit beneath.
            mesh.Lathe(20, [new(radius - 0.1f, y + 0.8f), new(radius - 0.1f, y + 2.3f)], open: true);
        }

        if (roofed)
        {
            mesh.Spire(style, isTimbered ? y + 2.15f : y + 0.9f, isTimbered ? outer : radius);
            // The factor 2.1 is the steepness that Spire gives its cone, so the two must change
            // together. Under a timbered roof the pole starts 2.65 m below the tip and, being 5.85
            // m long, stands 3.2 m clear of it.
            mesh.RoofFlag(new Vector3(0, y + (isTimbered ? outer * 2.1f : radius * 2.1f - 1.3f) - 0.5f, 0));
        }
        else
        {
            mesh.RoofFlag(new Vector3(0, y + 0.8f, 0));
        }
    }

    private static void BuildGatehouse(MeshBuilder mesh, Style style)
    {
        // The outer face of the side blocks: their middle at z = 0.8 plus half of 5.7.
        const float front = 3.65f;
        int first = mesh.CornerCount;
        mesh.Paint(Surface.Stone, style.Stone);
        // Each block covers x from 2 to 8, and what is left between them is the width of the gate.
        mesh.BothSides(() => mesh.Mass(new Vector3(5, -Sunk, 0.8f), new Vector3(6, Height + Sunk, 5.7f)));
        mesh.Weather(style, first);
        mesh.Spandrels(GateWidth, GateHeight, front - 0.2f);
        mesh.Spandrels(GateWidth, GateHeight, 0.2f - HalfThick);
        // Stops 2 cm short of the walk, so that its top does not flicker through the floor laid
        // over it.
        mesh.Box(new Vector3(0, GateHeight, 0.8f), new Vector3(GateWidth, Height - GateHeight - 0.02f, 5.7f));
        mesh.Floor(new Vector3(0, Height, 0.8f), GateWidth, 5.7f);
        foreach (float side in (ReadOnlySpan<float>)[-1, 1])
        {
            using var _ = mesh.At(GateTower with { X = GateTower.X * side });
            Shaft(mesh, style, GateTowerRadius, GateTowerHeight);
            Crown(mesh, style, GateTowerRadius, GateTowerHeight, roofed: false);
            mesh.Hanging(new Vector3(0, 11.2f, GateTowerRadius + 0.16f), 2, 3.8f);
        }

        mesh.Surround(style, new Vector3(0, 0, front), GateWidth, GateHeight, 0.65f);
        // The ends run into the towers on both sides. It has no merlons, so Gatehouse gives it a
        // plain guard box and does not call ParapetSolids.
        mesh.Parapet(style, AboveGate, 6.6f, merlons: false);
        GateBridge(mesh, style);
        Portcullis(mesh, front - 0.1f);
        mesh.Paint(Surface.Rubble, style.Stone.Shade(0.8f));
        mesh.Floor(new Vector3(0, 0.03f, 2), GateWidth, 9);
        mesh.Rail(style, new Vector3(-8, Height, 0.1f - HalfThick), new Vector3(8, Height, 0.1f - HalfThick));
        using (mesh.At(Vector3.Zero, 180))
        {
            mesh.Surround(style, new Vector3(0, 0, HalfThick), GateWidth, GateHeight, 0.65f);
            mesh.BothSides(() => mesh.Hanging(new Vector3(4.8f, 6.4f, HalfThick + 0.1f), 1.7f, 3));
        }
    }

    /// <summary>A roofed gallery from tower to tower, high enough to leave the walk and the oil pot free.</summary>
    private static void GateBridge(MeshBuilder mesh, Style style)
    {
        const float span = BridgeSpan, depth = BridgeDepth;
        using var _ = mesh.At(new Vector3(0, BridgeFloor, GateTower.Z));
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.55f));
        mesh.Box(Vector3.Zero, new Vector3(span, BridgeHeight, depth));
        mesh.BothEnds(() =>
        {
            mesh.Paint(Surface.Wood, style.Timber);
            mesh.Box(new Vector3(0, -0.15f, depth / 2), new Vector3(span, 0.3f, 0.24f));
            mesh.BothSides(() => mesh.Beam(new(3.4f, -1.7f, 1.1f), new(1.7f, 0, 1.1f), 0.22f, 0.22f));
            for (int i = -2; i <= 2; i++)
            {
                // Painted afresh on each turn, because the dark opening below leaves its own paint
                // behind.
                mesh.Paint(Surface.Wood, style.Timber);
                mesh.Box(new Vector3((i + 0.5f) * 1.25f, 0, depth / 2), new Vector3(0.16f, BridgeHeight, 0.14f));
                mesh.Paint(Surface.Plain, Stonework.Dark);
                mesh.Box(new Vector3(i * 1.25f, 1, depth / 2), new Vector3(0.5f, 0.6f, 0.05f));
            }
        });
        mesh.Paint(style.IsSouthern ? Surface.Planks : Surface.Tiles, style.IsSouthern ? style.Timber : style.Spires);
        Roofs.Gable(mesh, 2, span / 2, 1.7f, style.IsSouthern ? 0.5f : 1.7f, 0.14f);
    }

    /// <summary>It is drawn up: only its teeth show under the arch.</summary>
    private static void Portcullis(MeshBuilder mesh, float z)
    {
        mesh.Paint(Surface.Steel, 0x34343A);
        // At this height the arch is about 1.56 m wide to each side and the bar 1.7 m, so its ends
        // vanish in the stone. The upper bar is shorter because the arch has closed in to 1.13 m
        // there.
        mesh.Box(new Vector3(0, 4.25f, z), new Vector3(GateWidth - 0.6f, 0.08f, 0.08f));
        mesh.Box(new Vector3(0, 4.65f, z), new Vector3(GateWidth - 1.4f, 0.08f, 0.08f));
        for (int i = -3; i <= 3; i++)
        {
            mesh.Box(new Vector3(i * 0.46f, 4.05f, z), new Vector3(0.08f, 1, 0.08f));
            mesh.Bar(4, new(i * 0.46f, 4.05f, z), new(i * 0.46f, 3.75f, z), 0.06f, 0.005f);
        }
    }

    private static void BuildTerrace(MeshBuilder mesh, Style style)
    {
        const int steps = 18;
        mesh.Paint(Surface.Stone, style.Stone.Shade(0.92f));
        // Ends at 3.98, just under the floor that is laid at TerraceHeight in a paint of its own.
        mesh.Mass(Vector3.Down, new Vector3(TerraceWidth, TerraceHeight + 0.98f, TerraceDepth));
        // Starting from 0 takes in the whole mesh, so this must come before anything that should
        // keep its clean colour.
        mesh.Weather(style, firstCorner: 0);
        mesh.Paint(Surface.Stone, style.Trim.Shade(0.8f));
        mesh.Floor(new Vector3(0, TerraceHeight, 0), TerraceWidth, TerraceDepth);
        // Drawn 4 cm shorter than the solids, so that the ends do not meet in one plane at the
        // corners. Merlons must still round both lengths to the same count: 16 and 15.96 both give
        // 8, but 15 would give 8 and 14.96 only 7.
        Array.ForEach(TerraceParapets, side => mesh.Parapet(style, side.Middle, side.Length - 0.04f, side.Yaw));
        for (int i = 0; i < steps; i++)
        {
            // The first tread is at 3.89 and the last at 0.11. The ramp in Terrace falls at the
            // same slope of one in two and passes through the middle of each tread, so feet stay
            // close to the stone.
            var (top, z) = (TerraceHeight * (1 - (i + 0.5f) / steps), TerraceDepth / 2 + (i + 0.5f) * FlightLength / steps);
            mesh.Paint(Surface.Rock, style.Trim.Shade(i % 2 == 0 ? 0.92f : 0.85f));
            // The front edge ends with its own step, while the back reaches 0.2 m in under the
            // next one up. The block is 0.3 m thick against a rise of 0.22 m, so nothing shows
            // between them.
            mesh.Box(new Vector3(0, top - 0.3f, z - 0.1f), new Vector3(FlightWidth, 0.3f, FlightLength / steps + 0.2f), 0.03f);
        }

        mesh.BothSides(() =>
        {
            mesh.Paint(Surface.Stone, style.Stone);
            // The same boxes serve as solids. They are 4.8, 3.8, 2.8 and 1.8 m high going down,
            // and Y is set to 0 because Mass wants the foot and not the centre.
            foreach (var cheek in Cheeks(1))
            {
                mesh.Mass(cheek.Centre with { Y = 0 }, cheek.Size);
            }

            mesh.Door(style, new Vector3(12, 0, TerraceDepth / 2));
        });
    }

    /// <summary>The stepped wall beside the terrace's stairs.</summary>
    private static IEnumerable<Solid> Cheeks(int side) => Enumerable.Range(0, 4).Select(i => Solid.Box(
        new Vector3(side * (FlightWidth / 2 + 0.4f), 0, TerraceDepth / 2 + (i + 0.5f) * FlightLength / 4),
        new Vector3(0.8f, TerraceHeight * (4 - i) / 4 + 0.8f, FlightLength / 4)));

    private static void BuildKeep(MeshBuilder mesh, Style style)
    {
        const float half = KeepSide / 2;
        mesh.Paint(Surface.Stone, style.Stone.Shade(0.86f));
        mesh.Mass(new Vector3(0, -Sunk, 0), new Vector3(KeepSide + 0.7f, 6, KeepSide + 0.7f));
        mesh.Paint(Surface.Stone, style.Stone.Mix(style.Trim, 0.35f));
        mesh.Mass(new Vector3(0, 4, 0), new Vector3(KeepSide, KeepHeight - 4, KeepSide));
        mesh.Weather(style, firstCorner: 0);
        mesh.Paint(Surface.Rock, style.Trim);
        mesh.Box(new Vector3(0, 4.4f, 0), new Vector3(KeepSide + 0.9f, 0.3f, KeepSide + 0.9f), 0.1f);
        mesh.Box(new Vector3(0, 14.5f, 0), new Vector3(KeepSide + 0.3f, 0.3f, KeepSide + 0.3f), 0.06f);
        mesh.Door(style, new Vector3(0, 0, half + 0.35f), 2.6f, 3.8f);
        for (int side = 0; side < 4; side++)
        {
            using var _ = mesh.At(Vector3.Zero, side * 90);
            KeepFace(mesh, style, half);
        }

        mesh.Paint(Surface.Stone, style.Stone);
        // The turret stands on the middle of the roof, and Crown then takes its top as the base
        // for its own ring and roof.
        mesh.Lathe(24, [new(3.6f, KeepHeight), new(3.6f, KeepHeight + 6)]);
        Crown(mesh, style, 3.6f, KeepHeight + 6, roofed: true);
    }

    private static void KeepFace(MeshBuilder mesh, Style style, float half)
    {
        // At 12 m long it reaches x = 6 on both sides, while the corner turrets begin at 5.4, so
        // its ends are hidden in them.
        mesh.Parapet(style, new Vector3(0, KeepHeight, half + 0.3f), KeepSide - 3);
        Masonry.ProudStones(mesh, -half + 1, half - 1, 5, KeepHeight - 2, half, 7, style.Stone);
        mesh.Hanging(new Vector3(0, 13.8f, half + 0.1f), 3, 5.6f);
        for (int i = -1; i <= 1; i++)
        {
            mesh.Light(style, new Vector3(i * 3.4f, 16.4f, half), 1.1f, 2.6f);
        }

        mesh.BothSides(() => mesh.Light(style, new Vector3(4, 9.5f, half)));
        // From here on the origin is the corner at +x and +z, since Spire draws about the axis of
        // the current frame. BuildKeep calls this once for each side, so one turret here makes
        // four in all.
        using var _ = mesh.At(new Vector3(half - 0.3f, 0, half - 0.3f));
        mesh.Paint(Surface.Stone, style.Stone);
        // Grows out of the corner from a radius of 0.3 at 13 m to 1.8 at 15.5 m, so the turret
        // needs no footing below.
        mesh.Lathe(16, [new(0.3f, 13), new(1.8f, 15.5f), new(1.8f, 20), new(1.8f, KeepHeight + 3.5f)]);
        mesh.Spire(style, KeepHeight + 3.5f, 1.85f);
        using (mesh.At(Vector3.Zero, 45))
        {
            mesh.Light(style, new Vector3(0, KeepHeight + 0.6f, 1.76f), 0.4f, 1.3f);
        }
    }
}

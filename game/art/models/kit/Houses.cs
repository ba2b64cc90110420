/*
 * Builds the kit's houses, temple and shed as meshes, together with the solid boxes that stand for
 * them. A house goes through Of, which puts its measures into a Plan, makes the solids at once and
 * leaves the mesh to a delegate that picks Framed or Flat once the style is known. Framed stacks
 * floors, calls Front for each side and ends with Roof, while Flat raises one block and calls
 * ClayFloor. Paint, Crease and Yielding are settings of the shared MeshBuilder, so the order of
 * painting and building matters.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Kit;

/// <summary>Dwellings of any size: timber-framed under steep roofs, or flat-roofed in the south. The door is at +z.</summary>
public static class Houses
{
    /// <summary>Every town house has this plot, so that they stand in rows.</summary>
    public const float PlotWidth = 7;
    public const float PlotDepth = 8;

    private const float Storey = 2.8f;
    /// <summary>
    /// Each framed floor juts this much beyond the one below, at the front and the back but not at
    /// the sides, so that houses in a row still meet wall to wall.
    /// </summary>
    private const float Jetty = 0.28f;

    /// <summary>
    /// Chosen by the variant. Framed takes the sign's colour with a fixed remainder of 4, so the
    /// list must not get shorter than that.
    /// </summary>
    private static readonly Colour[] Shutters = [0x4E6E62, 0x7A3C30, 0x44587A, 0x6E5838];
    private static readonly Colour[] Straws = [0x94794C, 0x7E6C4C, 0x9C8456, 0x86704A];

    /// <summary>Nave and bell tower, or hall, dome and slender tower in the south: 12 m wide and 26 m deep.</summary>
    public static KitPiece Temple { get; } = new("temple", BuildTemple,
        Solid.Box(new Vector3(0, -1, -3), new Vector3(12, 11, 20)), Solid.Box(new Vector3(0, -1, 9.5f), new Vector3(6.4f, 24, 6.4f)));

    /// <summary>An open shed on posts, 10 m by 4.5 m: a stable, a forge or a store.</summary>
    public static KitPiece Shed { get; } = new("shed", BuildShed,
        Solid.Box(new Vector3(0, 0, -1.2f), new Vector3(10, 3.4f, 2.1f), Stuff.Wood),
        Solid.Box(Vector3.Zero, new Vector3(10, 3, 4.5f), Stuff.Guard));

    /// <summary>One of ten town houses of two or three floors.</summary>
    public static KitPiece Town(int variant) =>
        Of(PlotWidth, PlotDepth, floors: variant % 10 % 3 == 1 ? 3 : 2, variant % 10, gableFront: variant % 10 % 4 != 2);

    /// <summary>One of four thatched cottages, 8 m by 5.5 m.</summary>
    public static KitPiece Cottage(int variant) => Of(8, 5.5f, floors: 1, variant % 4, gableFront: false, thatched: true);

    /// <param name="variant">Chooses colours and details.</param>
    /// <param name="gableFront">The ridge runs from front to back.</param>
    public static KitPiece Of(float width, float depth, int floors, int variant, bool gableFront = false, bool thatched = false)
    {
        // The variant must not be negative, because its remainder is an index into lists of
        // colours. There must be at least one floor, because the range of upper floors below
        // throws on a negative count.
        var plan = new Plan(width, depth, floors, variant, gableFront, thatched);
        // A record prints its public properties, so houses that differ in any argument get
        // different names. The solids are fixed before a style is known and serve both ways of
        // building. Those of the upper floors deepen by the jetty, and a house of one floor has
        // none.
        return new KitPiece($"{plan}",
            (mesh, style) => (style.IsSouthern ? (Action<MeshBuilder, Style, Plan>)Flat : Framed)(mesh, style, plan),
            [
                Solid.Box(new Vector3(0, -1, 0), new Vector3(width, plan.Eaves + 1, depth)),
                Solid.Box(new Vector3(0, plan.Eaves, 0), new Vector3(width * 0.55f, 2, depth * 0.55f), Stuff.Wood),
                .. Enumerable.Range(1, floors - 1).Select(floor =>
                    Solid.Box(new Vector3(0, floor * Storey, 0), new Vector3(width, Storey, depth + floor * Jetty * 2))),
            ])
        {
            // The chimney's foot is given in the roof's space, so it needs the same quarter turn
            // that Framed gives the roof. Shaft and cap end 0.85 above the height of the ridge,
            // and 0.9 just clears them.
            Door = new Vector3(0, 0, depth / 2),
            Chimney = Quaternion.FromEuler(0, gableFront ? 90 : 0, 0) * plan.ChimneyFoot + Vector3.Up * (plan.Eaves + plan.Rise + 0.9f),
        };
    }

    private static void Framed(MeshBuilder mesh, Style style, Plan plan)
    {
        var plaster = style.Plasters[plan.Variant % style.Plasters.Length];
        var infill = style.IsNorthern && plaster.B < 0x70 ? Surface.Planks : Surface.Plaster;
        mesh.Paint(Surface.Rubble, style.Stone.Shade(0.9f));
        mesh.Box(new Vector3(0, -1.5f, 0), new Vector3(plan.Width + 0.16f, 2, plan.Depth + 0.16f), 0.05f);
        for (int floor = 0; floor < plan.Floors; floor++)
        {
            // Only a house with upper floors stands on stone, and every third variant does
            // without: 1 and 2 have it, 0 and 3 are framed throughout.
            bool isStone = floor == 0 && plan.Floors > 1 && plan.Variant % 3 != 0;
            // From a depth of 8 m the floors grow to 8.56 and 9.12. The topmost must agree with
            // TopDepth in Plan, or the roof would not fit the walls.
            float depth = plan.Depth + floor * Jetty * 2;
            using var _ = mesh.At(new Vector3(0, floor * Storey, 0));
            mesh.Paint(isStone ? Surface.Rubble : infill, isStone ? style.Stone : plaster);
            mesh.Mass(Vector3.Zero, new Vector3(plan.Width, Storey, depth));
            mesh.Paint(Surface.Wood, style.Timber);
            mesh.Box(new Vector3(0, floor > 0 ? -0.14f : 0, 0), new Vector3(plan.Width + 0.18f, 0.3f, depth + 0.18f), 0.03f);
            for (int side = 0; side < 4; side++)
            {
                // After the turn, Front can treat each side as one that faces +z. Even sides are
                // as long as the house is wide, odd ones as long as the floor is deep.
                using var turned = mesh.At(Vector3.Zero, side * 90);
                var (along, away) = side % 2 == 0 ? (plan.Width, depth) : (depth, plan.Width);
                Front(mesh, style, plan, along, away / 2, hasDoor: floor == 0 && side == 0, isFramed: !isStone);
            }
        }

        using (mesh.At(new Vector3(0, plan.Eaves, 0), plan.GableFront ? 90 : 0))
        {
            // Roof reads the surface and colour of its gables from the mesh, where the last Front
            // has left timber.
            mesh.Paint(infill, plaster);
            Roof(mesh, style, plan);
        }

        if (plan.Floors > 1 && plan.Variant % 3 == 2)
        {
            Sign(mesh, style, new Vector3(plan.Width / 2 - 0.5f, 3.3f, plan.Depth / 2 + Jetty), Shutters[plan.Variant % 4]);
        }
    }

    /// <summary>One side of one floor: bays with a window, a door or a brace.</summary>
    private static void Front(MeshBuilder mesh, Style style, Plan plan, float length, float z, bool hasDoor, bool isFramed)
    {
        // The count is odd, so that there is a middle bay for the door. A side of 8 m gives 5,
        // then (5 - 1) / 2 * 2 + 1 = 5 bays of 1.6 m. A side of 7 m gives 4 and so only 3 bays,
        // hence the 2 extra, which make 5 bays of 1.4 m. From 7.25 m the division reaches 5 by
        // itself.
        int bays = ((int)(length / 1.45f) - 1) / 2 * 2 + 1 + (length is > 6 and < 7.25f ? 2 : 0);
        float bay = length / bays;

        // Neighbours in a row are odd and even by turns, so that the posts where they touch take each other in.
        float corner = plan.Variant % 2 == 0 ? 0.26f : 0.3f;
        for (int i = 0; i < bays; i++)
        {
            var (left, middle) = (i * bay - length / 2, (i + 0.5f) * bay - length / 2);
            // With 5 bays the door takes bay 2, and windows go into 1 and 3. With 3 bays the door
            // takes the only odd one, so the other two get windows instead of braces.
            if (hasDoor && i == bays / 2)
            {
                Doorway(mesh, style, new Vector3(middle, 0, z));
            }
            else if (i % 2 == 1 || bays == 3 && hasDoor)
            {
                Window(mesh, style, plan, new Vector3(middle, 1.15f, z));
            }
            else if (isFramed && mesh.Detail != Detail.Far)
            {
                float lean = (i < bays / 2 ? 0.5f : -0.5f) * bay;
                mesh.Paint(Surface.Wood, style.Timber);
                mesh.Beam(new(middle - lean, 0.1f, z), new(middle + lean, Storey - 0.1f, z), 0.14f, 0.08f);
                // The second beam makes a cross, in the middle bay or in every braced bay of an
                // even variant. It is thinner by 0.01, so that the two faces do not coincide where
                // they meet.
                if (plan.Variant % 2 == 0 || i == bays / 2)
                {
                    mesh.Beam(new(middle + lean, 0.1f, z), new(middle - lean, Storey - 0.1f, z), 0.14f, 0.07f);
                }
            }

            // A bay sets the post at its left edge only. The right end of the side is closed by
            // the corner post of a neighbouring side.
            if (isFramed)
            {
                mesh.Paint(Surface.Wood, style.Timber);
                mesh.Box(new Vector3(left, 0, z), new Vector3(i == 0 ? corner : 0.17f, Storey, i == 0 ? corner : 0.12f));
            }
        }

        mesh.Paint(Surface.Wood, style.Timber);
        mesh.Box(new Vector3(0, Storey - 0.2f, z), new Vector3(length, 0.2f, 0.14f));
    }

    private static void Doorway(MeshBuilder mesh, Style style, Vector3 foot)
    {
        mesh.Paint(Surface.Wood, style.Timber);
        mesh.Box(foot, new Vector3(1.45f, 2.35f, 0.24f), 0.03f);
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.55f));
        mesh.Arched(foot + new Vector3(0, 0.15f, 0), 1.1f, 2.05f, 0.3f);
        mesh.Paint(Surface.Rock, style.Trim.Shade(0.9f));
        mesh.Box(foot + new Vector3(0, -0.4f, 0.3f), new Vector3(1.6f, 0.55f, 0.6f), 0.04f);
    }

    /// <summary>
    /// The foot is the middle of the pane's lower edge, on the face of the wall. From afar only the
    /// dark pane is left.
    /// </summary>
    private static void Window(MeshBuilder mesh, Style style, Plan plan, Vector3 foot)
    {
        mesh.Paint(Surface.Plain, 0x262A30);
        mesh.Box(foot, new Vector3(0.7f, 1, 0.1f));
        if (mesh.Detail == Detail.Far)
        {
            return;
        }

        mesh.Paint(Surface.Wood, style.Timber.Shade(1.2f));
        mesh.Box(foot + new Vector3(0, -0.12f, 0), new Vector3(1.3f, 0.12f, 0.28f));
        mesh.Box(foot + new Vector3(0, 1, 0), new Vector3(1, 0.1f, 0.18f));
        mesh.Box(foot, new Vector3(0.05f, 1, 0.14f));
        mesh.Box(foot + new Vector3(0, 0.58f, 0), new Vector3(0.7f, 0.05f, 0.14f));
        mesh.Paint(Surface.Planks, Shutters[plan.Variant % Shutters.Length]);
        // The shutters start 0.36 from the middle, just clear of the pane's edge at 0.35, and end
        // at 0.7. The window is thus 1.4 m wide, a whole bay on a side of 7 m.
        mesh.Box(foot + new Vector3(-0.53f, 0, 0.08f), new Vector3(0.34f, 1, 0.06f));
        mesh.Box(foot + new Vector3(0.53f, 0, 0.08f), new Vector3(0.34f, 1, 0.06f));
    }

    /// <summary>Gables in the paint at hand, the roof with its ridge along x, and a chimney.</summary>
    private static void Roof(MeshBuilder mesh, Style style, Plan plan)
    {
        // The paint is read before anything is painted here, so the caller must set the infill
        // first. It is kept because the second gable needs it again after the timber and window of
        // the first.
        var (halfLength, halfSpan, rise, infill, plaster) = (plan.HalfLength, plan.HalfSpan, plan.Rise, mesh.Surface, mesh.Colour);
        foreach (float yaw in (ReadOnlySpan<float>)[90, -90])
        {
            using var _ = mesh.At(Vector3.Zero, yaw);
            float z = halfLength;
            mesh.Paint(infill, plaster);
            // The width shrinks with v until both edges meet at the ridge, which makes a triangle
            // of the sheet. At v = 0.5 it is as wide as halfSpan, the length of the cross beam
            // there.
            mesh.Sheet(2, 2, new Vector2(halfSpan * 2, rise), (u, v) => new Vector3((1 - 2 * u) * halfSpan * (1 - v), v * rise, z));
            mesh.Paint(Surface.Wood, style.Timber);
            mesh.Box(new Vector3(0, rise * 0.5f, z), new Vector3(halfSpan, 0.16f, 0.12f));
            mesh.Box(new Vector3(0, rise * 0.5f, z), new Vector3(0.16f, rise * 0.48f, 0.1f));
            mesh.BothSides(() =>
            {
                mesh.Box(new Vector3(halfSpan * 0.4f, 0, z), new Vector3(0.16f, rise * 0.52f, 0.1f));
                mesh.Beam(new(halfSpan + 0.25f, -0.35f, z + 0.3f), new(0, rise - 0.05f, z + 0.3f), 0.24f, 0.1f);
            });
            Window(mesh, style, plan, new Vector3(0, 0.35f, z));
        }

        float overhang = plan.Thatched ? 0.4f : 0.25f;
        // Lowering the eaves by this much keeps the slope while the roof reaches past the walls.
        // With a rise of 4.2 over a half span of 3.5, an overhang of 0.25 drops 0.3, and 4.5 /
        // 3.75 is 1.2 again.
        float drop = overhang * rise / halfSpan;
        mesh.Crease = 50;
        if (plan.Thatched)
        {
            Roofs.Thatch(mesh, Straws[plan.Variant % Straws.Length], -drop, halfLength + 0.45f, halfSpan + overhang, rise + drop);
        }
        else
        {
            mesh.Paint(Surface.Tiles, style.Roofs[plan.Variant * 3 % style.Roofs.Length]);
            Roofs.Gable(mesh, -drop, halfLength + 0.45f, halfSpan + overhang, rise + drop, 0.2f);
        }

        // Set again after the covering, or the chimney and what is built later would keep the
        // roof's value.
        mesh.Crease = 42;
        var chimney = plan.ChimneyFoot;
        mesh.Paint(Surface.Rubble, style.Stone.Shade(0.9f));
        // The shaft starts at the eaves and passes through the roof, so its foot need not be
        // fitted to the slope.
        mesh.Box(chimney, new Vector3(0.8f, rise + 0.7f, 0.8f));
        mesh.Paint(Surface.Rock, style.Trim.Shade(0.8f));
        mesh.Box(chimney + new Vector3(0, rise + 0.7f, 0), new Vector3(1, 0.15f, 1), 0.03f);
    }

    private static void Sign(MeshBuilder mesh, Style style, Vector3 root, Colour colour)
    {
        // This is a setting of the mesh and not of one box, so it is switched off at the end, or
        // whatever is built next would get it too.
        mesh.Yielding = true;
        mesh.Paint(Surface.Wood, style.Timber);
        mesh.Box(root + new Vector3(0, 0, 0.7f), new Vector3(0.08f, 0.08f, 1.4f));
        mesh.Paint(Surface.Planks, colour);
        mesh.Box(root + new Vector3(0, -0.78f, 0.9f), new Vector3(0.06f, 0.7f, 0.8f));
        mesh.Paint(Surface.Steel, 0xC9A254);
        mesh.Blob(8, root + new Vector3(0, -0.43f, 0.9f), new Vector3(0.07f, 0.2f, 0.2f));
        mesh.Yielding = false;
    }

    /// <summary>Clay walls with the beams' ends showing, a roof terrace, and an awning over the door.</summary>
    private static void Flat(MeshBuilder mesh, Style style, Plan plan)
    {
        var plaster = style.Plasters[plan.Variant % style.Plasters.Length];
        mesh.Paint(Surface.Plaster, plaster);
        // One block holds all the floors, as there are no jetties here, so each side lies equally
        // far out on every floor.
        mesh.Mass(new Vector3(0, -1, 0), new Vector3(plan.Width, plan.Eaves + 1, plan.Depth));
        mesh.Box(new Vector3(0, plan.Eaves, 0), new Vector3(plan.Width * 0.55f, 2, plan.Depth * 0.55f), 0.1f);
        mesh.Paint(Surface.Rubble, style.Stone.Shade(0.9f));
        mesh.Box(new Vector3(0, -1.5f, 0), new Vector3(plan.Width + 0.12f, 2.2f, plan.Depth + 0.12f), 0.05f);
        if (plan.Variant % 3 == 0)
        {
            mesh.Paint(Surface.Plaster, plaster.Shade(1.08f));
            // The dome sits on top of the room on the roof. The shorter side sets its size, so
            // that it does not outgrow that room.
            mesh.Blob(16, new Vector3(0, plan.Eaves + 2, 0), new Vector3(MathF.Min(plan.Width, plan.Depth) * 0.25f));
        }

        for (int side = 0; side < 4; side++)
        {
            using var _ = mesh.At(Vector3.Zero, side * 90);
            var (along, away) = side % 2 == 0 ? (plan.Width, plan.Depth / 2) : (plan.Depth, plan.Width / 2);
            mesh.Paint(Surface.Plaster, plaster.Shade(1.05f));
            // The parapets overlap at the corners. Those of the odd sides are 0.02 higher, so that
            // the tops do not lie in one plane.
            mesh.Box(new Vector3(0, plan.Eaves - 0.1f, away - 0.12f), new Vector3(along + 0.1f, 0.6f + side % 2 * 0.02f, 0.36f), 0.07f);
            for (int floor = 0; floor < plan.Floors; floor++)
            {
                ClayFloor(mesh, style, plan, new Vector3(0, floor * Storey, away), along);
            }
        }

        mesh.Door(style, new Vector3(0, 0, plan.Depth / 2 + 0.05f), 1.2f, 2.2f);

        // It hangs over the ends of the beams.
        Clutter.Awning(mesh, new Vector3(0, 2.92f, plan.Depth / 2), 3.2f, 1.4f, Shutters[plan.Variant % Shutters.Length].Shade(1.35f));
    }

    private static void ClayFloor(MeshBuilder mesh, Style style, Plan plan, Vector3 foot, float length)
    {
        mesh.Paint(Surface.Wood, style.Timber);
        // The test of the detail in the loop's condition leaves out all the beams from afar. A
        // side of 7 m has seven, from -2.9 to 2.8.
        for (float x = 0.6f - length / 2; x < length / 2 && mesh.Detail != Detail.Far; x += 0.95f)
        {
            mesh.Box(foot + new Vector3(x, Storey - 0.35f, 0.1f), new Vector3(0.14f, 0.14f, 0.5f));
        }

        mesh.BothSides(() => mesh.Light(style, foot + new Vector3(length * 0.29f, 1.1f, 0), 0.55f, 1));
        // The foot is at 0 on the ground floor, so this bay juts out from upper floors only. Its
        // cover lies at 2, where the box ends: 0.6 + 1.4.
        if (foot.Y > 0 && plan.Variant % 2 == 1)
        {
            mesh.Paint(Surface.Lamellae, style.Timber.Shade(1.3f));
            mesh.Box(foot + new Vector3(0, 0.6f, 0.2f), new Vector3(1.5f, 1.4f, 0.6f), 0.03f);
            mesh.Paint(Surface.Planks, style.Timber);
            mesh.Box(foot + new Vector3(0, 2, 0.25f), new Vector3(1.8f, 0.1f, 0.8f));
        }
    }

    private static void BuildShed(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.5f));
        mesh.Mass(new Vector3(0, -0.5f, -1.2f), new Vector3(10, 3.4f, 2.1f));
        mesh.Paint(Surface.Wood, style.Timber);
        // Four posts, at -4.8, -1.6, 1.6 and 4.8. The limit of 5 leaves room for rounding in the
        // sum.
        for (float x = -4.8f; x < 5; x += 3.2f)
        {
            mesh.Box(new Vector3(x, -0.5f, 2), new Vector3(0.24f, 3, 0.24f), 0.03f);
            mesh.Beam(new(x, 1.7f, 2), new(x, 2.7f, 1.1f), 0.12f, 0.12f);
        }

        mesh.Box(new Vector3(0, 2.35f, 2), new Vector3(10, 0.2f, 0.2f));
        mesh.Rail(style, new Vector3(-4.8f, -0.1f, 2), new Vector3(4.8f, -0.1f, 2));
        mesh.Paint(Surface.Thatch, 0xC0A458);
        for (int i = 0; i < 4; i++)
        {
            mesh.Blob(10, new Vector3(i * 2.2f - 3.3f, 0.1f, 0.6f), new Vector3(1.2f, 0.7f + i % 2 * 0.5f, 0.9f), 0.2f, i);
        }

        mesh.Crease = 50;
        mesh.Paint(Surface.Thatch, 0x9C8450);
        Roofs.Gable(mesh, 2.45f, 5.4f, 2.6f, style.IsSouthern ? 0.7f : 1.7f, 0.28f);
    }

    private static void BuildTemple(MeshBuilder mesh, Style style)
    {
        var stone = style.Stone.Mix(style.Trim, 0.6f);
        // The nave is built along x and turned, so that its 20 m run from back to front. It ends
        // at z = 7 and the tower begins at 6.4, so the two overlap and leave no gap.
        using (mesh.At(new Vector3(0, 0, -3), 90))
        {
            mesh.Paint(Surface.Stone, stone);
            mesh.Mass(new Vector3(0, -1, 0), new Vector3(20, 11, 11));
            mesh.BothEnds(() =>
            {
                for (float x = -9.5f; x < 10; x += 4.75f)
                {
                    mesh.Paint(Surface.Stone, stone.Shade(0.92f));
                    mesh.Box(new Vector3(x, -1, 5.7f), new Vector3(0.9f, 8.5f, 0.9f), 0.06f);
                    // A window stands half a bay past its buttress. Past the last one, at 9.5, the
                    // wall ends, so the minimum holds the window at 7.12, where the bay before has
                    // its own.
                    mesh.Light(style, new Vector3(MathF.Min(x + 2.37f, 7.12f), 3.5f, 5.5f), 1.4f, 4.6f);
                }
            });
            NaveRoof(mesh, style, stone);
        }

        using var _ = mesh.At(new Vector3(0, 0, 9.5f));
        mesh.Paint(Surface.Stone, stone);
        mesh.Mass(new Vector3(0, -1, 0), new Vector3(6.2f, 24, 6.2f));
        mesh.Door(style, new Vector3(0, 0, 3.1f), 2.6f, 4.2f);
        mesh.Paint(Surface.Rock, style.Trim);
        foreach (float y in (ReadOnlySpan<float>)[6, 16, 22.7f])
        {
            mesh.Box(new Vector3(0, y, 0), new Vector3(6.7f, 0.4f, 6.7f), 0.1f);
        }

        for (int side = 0; side < 4; side++)
        {
            using var turned = mesh.At(Vector3.Zero, side * 90);
            mesh.BothSides(() => mesh.Light(style, new Vector3(1.1f, 17.6f, 3.1f), 1.1f, 3.6f));
            mesh.Light(style, new Vector3(0, 9, 3.1f), 1.3f, 3.8f);
        }

        // The scale comes before the move, so the spire is stretched from its foot, which stays at
        // 23.3 in any style.
        using var steep = mesh.Within(Matrix4x4.CreateScale(1, style.IsSouthern ? 1.2f : 1.8f, 1)
            * Matrix4x4.CreateTranslation(0, 23.3f, 0));
        mesh.Spire(style, 0, 3.1f);
    }

    private static void NaveRoof(MeshBuilder mesh, Style style, Colour stone)
    {
        if (style.IsSouthern)
        {
            mesh.BothEnds(() => mesh.Parapet(style, new Vector3(0, 10, 5.7f), 20));
            mesh.Spire(style, 10.2f, 5.2f);
            return;
        }

        mesh.Paint(Surface.Stone, stone);
        // The gables peak at 16.5, just under the ridge of the tiles at 9.7 + 6.9 = 16.6, so they
        // do not show through.
        mesh.BothSides(() => mesh.Triangle(new(10, 10, -5.5f), new(10, 10, 5.5f), new(10, 16.5f, 0)));
        mesh.Paint(Surface.Tiles, style.Spires);
        Roofs.Gable(mesh, 9.7f, 10.4f, 5.8f, 6.9f, 0.22f);
    }

    private sealed record Plan(float Width, float Depth, int Floors, int Variant, bool GableFront, bool Thatched)
    {
        public float Eaves => Floors * Storey;

        /// <summary>
        /// A gable in front turns the ridge along the depth, so length and span change places. A
        /// town house of two floors then has 4.28 here and 3.5 as its half span.
        /// </summary>
        public float HalfLength => (GableFront ? TopDepth : Width) / 2;

        public float HalfSpan => (GableFront ? Width : TopDepth) / 2;

        public float Rise => HalfSpan * (Thatched ? 1.05f : 1.1f + Variant % 3 * 0.1f);

        /// <summary>In the roof's own space, whose ridge runs along x.</summary>
        public Vector3 ChimneyFoot => new(HalfLength * (Variant % 2 == 0 ? 0.5f : -0.45f), 0, -HalfSpan * 0.3f);

        /// <summary>
        /// The roof rests on the topmost floor, which has gathered one jetty in front and one
        /// behind for each floor above the first.
        /// </summary>
        private float TopDepth => Depth + (Floors - 1) * Jetty * 2;
    }
}

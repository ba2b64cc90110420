/*
 * Builds a timber-framed town house from two stacked boxes with beams laid over their faces. Tiled
 * calls Frame for each floor, then adds gables, roof and chimney; Frame turns the mesh a quarter
 * at a time and has Side dress each face as if it looked to +z. Lengths passed as halfX, halfZ and
 * along are half sizes, measured from the middle of the house.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Buildings;

/// <summary>A house for the eye alone. The door is at +z.</summary>
public static class House
{
    private static readonly Colour Timber = 0x5E4434;
    private static readonly Colour Lime = 0xE2D6BC;

    /// <summary>A townsman's house of two floors, the upper one jutting out.</summary>
    public static void Tiled(MeshBuilder mesh)
    {
        Frame(mesh, 2.9f, 2.5f, 2.6f);
        // Lifts the frame by the lower floor's height, so the upper floor is described from y = 0
        // again. The roof and chimney come after the scope and use full heights: the upper walls
        // end at 2.6 + 2.5 = 5.1.
        using (mesh.At(new Vector3(0, 2.6f, 0)))
        {
            mesh.Paint(Surface.Wood, Timber);
            mesh.Box(new Vector3(0, -0.1f, 0), new Vector3(6.4f, 0.28f, 5.7f), 0.04f);
            // Half sizes grow from 2.9 by 2.5 to 3.1 by 2.8, which makes the overhang. With ground
            // off, there is neither stone foot nor door.
            Frame(mesh, 3.1f, 2.8f, 2.5f, ground: false);
            Gables(mesh, 3.1f, 2.8f, 2.5f, 3.1f);
        }

        // Must come after both Frame calls, since Frame sets the crease to 42.
        mesh.Crease = 50;
        mesh.Paint(Surface.Tiles, Masonry.Clay);
        Roofs.Gable(mesh, 5.0f, 3.55f, 3.25f, 3.4f, 0.18f);
        // Reaches 5 + 4.4 = 9.4, clear of the gable peak at 5.1 + 3.1 = 8.2.
        Chimney(mesh, new Vector3(-1.6f, 5, -0.8f), 4.4f);
    }

    /// <summary>Plaster between posts, rails and braces, on a stone foot.</summary>
    private static void Frame(MeshBuilder mesh, float halfX, float halfZ, float height, bool ground = true)
    {
        mesh.Grounded = true;
        mesh.Crease = 42;
        mesh.Paint(Surface.Plaster, Lime);
        mesh.Box(Vector3.Zero, new Vector3(halfX * 2, height, halfZ * 2));
        if (ground)
        {
            mesh.Paint(Surface.Rubble, 0xA09686);
            mesh.Box(new Vector3(0, -0.8f, 0), new Vector3(halfX * 2 + 0.24f, 1.3f, halfZ * 2 + 0.24f), 0.06f);
        }

        for (int side = 0; side < 4; side++)
        {
            // The odd sides face along x, so width and distance from the middle change places.
            // Only side 0 of a ground floor gets the door, and side 3 has no window.
            var (along, away) = side % 2 == 0 ? (halfX, halfZ) : (halfZ, halfX);
            using (mesh.At(Vector3.Zero, yaw: side * 90))
            {
                Side(mesh, along, away, height, door: ground && side == 0, window: side != 3);
            }
        }
    }

    private static void Side(MeshBuilder mesh, float along, float away, float height, bool door, bool window)
    {
        mesh.Paint(Surface.Wood, Timber);
        Beam(mesh, new(-along, height - 0.12f, away), new(along, height - 0.12f, away), 0.22f);
        Beam(mesh, new(-along, height * 0.52f, away), new(along, height * 0.52f, away), 0.15f);
        // Counts bays, not posts: the loop sets one post more. Half widths of 2.5 to 3.1 all
        // truncate to 2, giving three posts, and the minimum of 2 keeps a middle post on narrow
        // walls.
        int posts = Math.Max(2, (int)(along * 0.9f));
        for (int i = 0; i <= posts; i++)
        {
            float x = float.Lerp(-along, along, i / (float)posts);
            Beam(mesh, new(x, 0.3f, away), new(x, height, away), 0.2f);
        }

        float bay = 2 * along / posts;
        // Each brace climbs from the foot of the first inner post to the top of the corner post.
        mesh.BothSides(() => Beam(mesh, new(-along + bay, 0.5f, away), new(-along + 0.15f, height * 0.95f, away), 0.14f));
        if (door)
        {
            mesh.Paint(Surface.Planks, 0x6E5038);
            mesh.Box(new Vector3(0.5f, 0.1f, away + 0.04f), new Vector3(1.05f, 2.0f, 0.14f), 0.02f);
            mesh.Paint(Surface.Wood, Timber.Shade(0.85f));
            mesh.Box(new Vector3(0.5f, 2.1f, away + 0.05f), new Vector3(1.4f, 0.18f, 0.26f), 0.02f);
            mesh.Paint(Surface.Rock, 0xA8A092);
            mesh.Box(new Vector3(0.5f, -0.3f, away + 0.45f), new Vector3(1.5f, 0.45f, 0.8f), 0.05f);
        }

        if (window)
        {
            // Beside a door the window moves to the left half, since the door stands at x = 0.5.
            // Its sill at 0.56 of the height sits just above the rail at 0.52.
            Window(mesh, new Vector3(door ? -along * 0.5f : 0.35f, height * 0.56f, away));
        }
    }

    private static void Window(MeshBuilder mesh, Vector3 foot)
    {
        mesh.Paint(Surface.Plain, 0x2E2620);
        mesh.Box(foot, new Vector3(0.72f, 0.7f, 0.1f));
        mesh.Paint(Surface.Planks, 0x5E7468);
        foreach (float side in (ReadOnlySpan<float>)[-1, 1])
        {
            // The frame is set at the pane's edge, so the shutter turns about its hinge and not
            // its own middle.
            using (mesh.At(foot + new Vector3(side * 0.38f, 0, 0.06f), yaw: side * 28))
            {
                mesh.Box(new Vector3(side * 0.2f, -0.02f, 0), new Vector3(0.38f, 0.76f, 0.05f), 0.01f);
            }
        }
    }

    private static void Gables(MeshBuilder mesh, float halfX, float halfZ, float eaves, float rise)
    {
        foreach (float yaw in (ReadOnlySpan<float>)[90, -90])
        {
            // After the turn, the gable's width lies along x and its distance from the middle
            // along z, so halfZ and halfX swap roles.
            using (mesh.At(Vector3.Zero, yaw))
            {
                mesh.Paint(Surface.Plaster, Lime);
                mesh.Triangle(new(halfZ, eaves, halfX), new(-halfZ, eaves, halfX), new(0, eaves + rise, halfX));
                mesh.Paint(Surface.Wood, Timber);
                Beam(mesh, new(0, eaves, halfX), new(0, eaves + rise, halfX), 0.18f);
                // At 0.45 of the rise the triangle is still 0.55 of its full width, so a collar of
                // 0.5 stays inside the slope: 1.4 against 1.54.
                var (side, collar) = (halfZ * 0.5f, eaves + rise * 0.45f);
                mesh.BothSides(() => Beam(mesh, new(-side, eaves, halfX), new(-side, collar + 0.1f, halfX), 0.14f));
                Beam(mesh, new(-side, collar, halfX), new(side, collar, halfX), 0.14f);
            }
        }
    }

    private static void Chimney(MeshBuilder mesh, Vector3 foot, float height)
    {
        mesh.Paint(Surface.Rubble, 0xA39888);
        mesh.Box(foot, new Vector3(0.85f, height, 0.8f), 0.06f);
        mesh.Paint(Surface.Rock, 0xB4AA98);
        mesh.Box(foot + new Vector3(0, height, 0), new Vector3(1.02f, 0.16f, 0.96f), 0.04f);
    }

    /// <summary>A timber of the frame, a little proud of the wall.</summary>
    private static void Beam(MeshBuilder mesh, Vector3 from, Vector3 to, float thick) =>
        mesh.Beam(from, to, thick, 0.12f, 0.02f);
}

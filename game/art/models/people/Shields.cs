using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>
/// Shields with their clan's arms. They hang on "item.L": the fist holds the grip behind the middle,
/// the face looks away from the body (-x) and the top points along the knuckles (+z).
/// </summary>
public static class Shields
{
    /// <summary>Turns a shield that was built upright and facing +z into the hand.</summary>
    private static readonly Matrix4x4 InHand = new(
        0, -1, 0, 0,
        0, 0, 1, 0,
        -1, 0, 0, 0,
        -0.055f, 0, 0, 1);

    public static void Kite(MeshBuilder mesh) => Shield(
        mesh, new Vector2(0.58f, 1.10f), new Vector2(0, -0.18f), curve: 0.09f, boss: false,
        y => y > 0.62f
            ? MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((y - 0.62f) / 0.38f, 2)))
            : MathF.Pow(MathF.Max(0, y / 0.62f), 0.62f));

    public static void Heater(MeshBuilder mesh) => Shield(
        mesh, new Vector2(0.60f, 0.74f), new Vector2(0, -0.06f), curve: 0.07f, boss: false,
        y => MathF.Min(1, 1.06f * MathF.Pow(MathF.Max(0, y / 0.72f), 0.6f)));

    public static void Round(MeshBuilder mesh) => Shield(
        mesh, new Vector2(0.78f, 0.78f), Vector2.Zero, curve: 0.02f, boss: true,
        y => MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((2 * y) - 1, 2))));

    /// <param name="halfWidth">Half the width at a share of the height, 1 being the widest.</param>
    private static void Shield(
        MeshBuilder mesh, Vector2 size, Vector2 middle, float curve, bool boss, Func<float, float> halfWidth)
    {
        mesh.Crease = 50;
        using var _ = mesh.Within(InHand);
        var (columns, rows) = mesh.Detail switch { Detail.Near => (8, 12), Detail.Middle => (4, 5), _ => (2, 3) };

        mesh.Paint(Surface.Arms, Colour.White);
        var first = mesh.CornerCount;
        mesh.Sheet(columns, rows, Vector2.One, (u, v) => Place(u, v, 0.012f));
        mesh.Rework(first, corner => corner with { Pattern = OnField(corner.Position) });

        mesh.Paint(Surface.Planks, 0x8A6A48);
        mesh.Sheet(columns, rows, size, (u, v) => Place(1 - u, v, -0.006f));

        mesh.Paint(boss ? Surface.Steel : Surface.Leather, boss ? 0x9EA3AA : 0x4A3628);
        Rim(mesh, rows, Place);
        if (boss)
        {
            mesh.Paint(Surface.Steel, 0xB4B8BE);
            using (mesh.At(new Vector3(0, 0, 0.01f), pitch: 90))
            {
                mesh.Lathe(14,
                [
                    new(0.110f, 0), new(0.108f, 0.012f), new(0.078f, 0.016f),
                    new(0.062f, 0.045f), new(0.020f, 0.062f), new(0.002f, 0.064f),
                ]);
            }
        }

        // Seen from the front, u runs from the shield's left to its right, which is from +x to -x.
        Vector3 Place(float u, float v, float proud)
        {
            var x = (1 - (2 * u)) * size.X / 2 * halfWidth(v);
            var y = (size.Y * (v - 0.5f)) + middle.Y;
            var bent = curve * (1 - MathF.Pow(2 * x / size.X, 2)) + (boss ? 0.04f * (1 - MathF.Pow(2 * y / size.Y, 2)) : 0);
            return new Vector3(x, y, bent + proud);
        }

        // The arms fill the square that the shield just fits.
        Vector2 OnField(Vector3 placed)
        {
            Matrix4x4.Invert(InHand, out var upright);
            var p = Vector3.Transform(placed, upright);
            var span = MathF.Max(size.X, boss ? size.Y : size.X * 1.15f);
            return new Vector2(0.5f - (p.X / size.X), 1 - ((middle.Y + (size.Y / 2) - p.Y) / span));
        }
    }

    private static void Rim(MeshBuilder mesh, int rows, Func<float, float, float, Vector3> place)
    {
        for (var side = 0; side <= 1; side++)
        {
            for (var row = 0; row < rows; row++)
            {
                var (low, high) = (row / (float)rows, (row + 1) / (float)rows);
                var (a, b) = side == 0 ? (high, low) : (low, high);
                var inset = side == 0 ? 0.05f : 0.95f;
                mesh.Quad(place(side, a, -0.006f), place(side, b, -0.006f), place(side, b, 0.018f), place(side, a, 0.018f));
                mesh.Quad(place(side, a, 0.018f), place(side, b, 0.018f), place(inset, b, 0.016f), place(inset, a, 0.016f));
            }
        }
    }
}

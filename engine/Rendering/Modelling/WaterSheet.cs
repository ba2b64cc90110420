using Oathfield.Engine.Rendering;

namespace Oathfield.Engine.Modelling;

/// <summary>A level sheet of water around the origin. Each corner knows its depth, for colour and foam.</summary>
public static class WaterSheet
{
    private const int Cells = 250;

    /// <param name="ground">Height of the bed at x and z, measured from the surface.</param>
    /// <param name="reach">Metres from the middle to the edge.</param>
    /// <param name="deep">Depth in metres from which the bed no longer shows.</param>
    /// <param name="even">1 makes all cells equal; less lets them grow towards the horizon.</param>
    public static Model Over(Func<float, float, float> ground, float reach, float deep, float even = 1) => new(() =>
    {
        var vertices = new Vertex[(Cells + 1) * (Cells + 1)];
        for (int i = 0; i < vertices.Length; i++)
        {
            var (x, z) = (Line(i % (Cells + 1)), Line(i / (Cells + 1)));
            float depth = Math.Clamp(-ground(x, z) / deep, 0, 1);
            vertices[i] = new Vertex
            {
                Position = new Vector3(x, 0, z),
                Normal = Vertex.PackNormal(Vector3.UnitY, 0),
                Colour = Vertex.Pack(255, 255, 255, (byte)(depth * 255)),
            };
        }

        return [new Mesh(vertices, WetCells(vertices), Shading.Water, shadowless: true)];

        float Line(int number)
        {
            float t = 2f * number / Cells - 1;
            return reach * (even * t + (1 - even) * t * t * t * t * t);
        }
    });

    private static ushort[] WetCells(Vertex[] vertices)
    {
        var indices = new List<ushort>();
        for (int cell = 0; cell < Cells * Cells; cell++)
        {
            int a = cell + cell / Cells;
            int[] corners = [a, a + 1, a + Cells + 2, a, a + Cells + 2, a + Cells + 1];
            if (corners.Any(corner => vertices[corner].Colour >> 24 > 0))
            {
                indices.AddRange(corners.Select(corner => (ushort)corner));
            }
        }

        return [.. indices];
    }
}

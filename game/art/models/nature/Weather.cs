using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Nature;

/// <summary>Things of air. The tint colours them.</summary>
public static class Weather
{
    /// <summary>A column of about 14 metres that leans with the wind.</summary>
    public static void Smoke(MeshBuilder mesh)
    {
        for (int i = 0; i < 13; i++)
        {
            float rise = i / 12f;
            var centre = new Vector3(
                5 * rise * rise + Offset(i, 1, 0.5f + rise), 0.6f + 13 * rise, Offset(i, 2, 0.5f + rise));
            Puff(mesh, centre, 0.7f + 2.1f * rise, float.Lerp(0.8f, 0.25f, rise), i);
        }
    }

    /// <summary>Kicked up by hooves and boots, some ten metres wide and low.</summary>
    public static void Dust(MeshBuilder mesh)
    {
        for (int i = 0; i < 12; i++)
        {
            Puff(mesh, new Vector3(Offset(i, 3, 9), 0.5f + 0.5f * Noise.At(i, 4), Offset(i, 5, 4)), 1.6f, 0.24f, i);
        }
    }

    /// <summary>A cloud that one looks down upon, some twenty metres long.</summary>
    public static void Cloud(MeshBuilder mesh)
    {
        for (int i = 0; i < 16; i++)
        {
            float along = i / 15f * 2 - 1;
            float size = 3.4f * (1.15f - along * along);
            Puff(mesh, new Vector3(along * 9, 0.35f * size, Offset(i, 6, 5)), size, 0.8f, i);
        }
    }

    private static void Puff(MeshBuilder mesh, Vector3 centre, float radius, float density, int seed)
    {
        mesh.Shading = Shading.Mist;
        mesh.Shadowless = true;
        mesh.Crease = 180;
        mesh.Paint(Surface.Plain, Colour.White, tinted: true);
        int first = mesh.CornerCount;
        mesh.Blob(14, centre, new Vector3(radius, radius * 0.78f, radius), 0.06f, seed);
        mesh.Rework(first, corner => corner with { Density = density });
    }

    private static float Offset(int i, int what, float reach) => (Noise.At(i, what, 51) - 0.5f) * reach;
}

using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>Casts posed figures into one rigid model, for figures that are many, small and only need to be recognised.</summary>
public static class Statue
{
    private const uint TintedBit = 128u << 24;

    /// <summary>All that an object shows, as it stands now. Livery stays tinted; the mesh is made when it is first drawn.</summary>
    public static Model Of(Entity root)
    {
        var renderers = root.GetAllInChildren<MeshRenderer>().FindAll(renderer => renderer.Model is not null);
        var worn = renderers.OfType<FigureRenderer>().ToList();
        var skeletons = root.GetAllInChildren<Figure>().ToDictionary(figure => figure, figure => figure.SkinMatrices());
        var parts = renderers.ConvertAll(renderer =>
        {
            if (renderer is not FigureRenderer { Fit: not PartFit.Held } part)
            {
                return new Part(renderer.Model!, [renderer.Entity.World], null);
            }

            var wearer = part.Entity.GetInParents<Figure>()!;
            var dye = part.Dye switch
            {
                Dye.Complexion => worn.Select(other => other.Complexion).LastOrDefault(skin => skin is not null) ?? wearer.Complexion,
                Dye.Hair => wearer.HairColour,
                _ => default(Colour?),
            };
            return new Part(part.Model!, skeletons[wearer], dye);
        });
        return new Model(() =>
        {
            var middle = Cast(parts, Detail.Middle);
            return [middle, middle, Cast(parts, Detail.Far)];
        });
    }

    private static Mesh Cast(List<Part> parts, Detail detail)
    {
        var (vertices, indices) = (new List<Vertex>(), new List<int>());
        foreach (var part in parts)
        {
            int first = vertices.Count;
            part.Model.Geometry[detail]?.CopyTo(vertices, indices, Matrix4x4.Identity);
            for (int i = first; i < vertices.Count; i++)
            {
                vertices[i] = part.Set(vertices[i]);
            }
        }

        return Mesh.Of([.. vertices], [.. indices], Shading.Surface, shadowless: false);
    }

    /// <param name="Bones">Just one for a rigid part.</param>
    /// <param name="Dye">Takes the place of the tint for good.</param>
    private sealed record Part(Model Model, Matrix4x4[] Bones, Colour? Dye)
    {
        public Vertex Set(Vertex vertex)
        {
            uint binding = vertex.Binding;
            var pose = Bones.Length == 1
                ? Bones[0]
                : Matrix4x4.Lerp(Bones[(byte)binding], Bones[(byte)(binding >> 8)], (byte)(binding >> 16) / 255f);
            vertex = vertex.Placed(pose);
            if (Dye is not { } dye || (binding & TintedBit) == 0)
            {
                return vertex;
            }

            // A face would show the wearer's arms.
            uint surface = (binding & ~TintedBit) >> 24;
            uint paint = vertex.Colour;
            return vertex with
            {
                Binding = (surface == (uint)Surface.Face ? (uint)Surface.Skin : surface) << 24,
                Colour = Vertex.Pack(Times(paint, dye.R), Times(paint >> 8, dye.G), Times(paint >> 16, dye.B), (byte)(paint >> 24)),
            };

            static byte Times(uint channel, byte share) => (byte)((byte)channel * share / 255);
        }
    }
}

using Raylib_cs;

namespace Oathfield.Engine.Rendering;

/// <summary>A mesh on the graphics card.</summary>
internal sealed class CardMesh : IDisposable
{
    private const int SignedByte = 0x1400;

    private readonly uint vertexArray, vertices, indices;
    private readonly int indexCount;
    private readonly CardMesh? rest;

    public unsafe CardMesh(Mesh mesh)
    {
        rest = mesh.Rest is null ? null : new CardMesh(mesh.Rest);
        indexCount = mesh.Indices.Length;

        vertexArray = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(vertexArray);
        fixed (Vertex* vertices = mesh.Vertices)
        {
            this.vertices = Rlgl.LoadVertexBuffer(vertices, mesh.Vertices.Length * Vertex.Size, false);
        }

        Attribute(0, 3, Rlgl.FLOAT, false, 0);
        Attribute(1, 4, SignedByte, true, 12);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, true, 16);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, false, 20);
        Attribute(4, 2, Rlgl.FLOAT, false, 24);
        fixed (ushort* indices = mesh.Indices)
        {
            this.indices = Rlgl.LoadVertexBufferElement(indices, indexCount * sizeof(ushort), false);
        }

        Rlgl.DisableVertexArray();
    }

    /// <summary>The number of the last picture that showed it.</summary>
    public long LastDrawn { get; set; }

    /// <summary>Draws copies of this mesh from a part of the shared instance buffer.</summary>
    public unsafe void Draw(uint buffer, int first, int count)
    {
        Rlgl.EnableVertexArray(vertexArray);
        Rlgl.EnableVertexBuffer(buffer);
        int start = first * Instance.Size;
        PerInstance(5, 4, Rlgl.FLOAT, false, start);
        PerInstance(6, 4, Rlgl.FLOAT, false, start + 16);
        PerInstance(7, 4, Rlgl.FLOAT, false, start + 32);
        PerInstance(8, 4, Rlgl.UNSIGNED_BYTE, true, start + 48);
        PerInstance(9, 3, Rlgl.FLOAT, false, start + 52);
        Rlgl.DrawVertexArrayElementsInstanced(0, indexCount, null, count);
        rest?.Draw(buffer, first, count);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(vertexArray);
        Rlgl.UnloadVertexBuffer(vertices);
        Rlgl.UnloadVertexBuffer(indices);
        rest?.Dispose();
    }

    private static void Attribute(uint index, int size, int type, bool normalised, int offset)
    {
        Rlgl.SetVertexAttribute(index, size, type, normalised, Vertex.Size, offset);
        Rlgl.EnableVertexAttribute(index);
    }

    private static void PerInstance(uint index, int size, int type, bool normalised, int offset)
    {
        Rlgl.SetVertexAttribute(index, size, type, normalised, Instance.Size, offset);
        Rlgl.EnableVertexAttribute(index);
        Rlgl.SetVertexAttributeDivisor(index, 1);
    }
}

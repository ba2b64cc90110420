using Raylib_cs;

namespace Oathfield.Engine.Rendering;

/// <summary>One triangle that covers the whole picture. Its vertex shader makes the corners, so it needs no data.</summary>
internal sealed class ScreenTriangle
{
    private readonly uint vertexArray = Rlgl.LoadVertexArray();

    public void Draw()
    {
        Rlgl.EnableVertexArray(vertexArray);
        Rlgl.DrawVertexArray(0, 3);
    }
}

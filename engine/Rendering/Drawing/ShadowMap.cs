using Raylib_cs;

namespace Oathfield.Engine.Rendering;

/// <summary>
/// How far the sun's light gets, twice in one texture: on the left a fine square around what is close to the camera,
/// on the right a wide one for the rest.
/// </summary>
internal sealed class ShadowMap
{
    private uint framebuffer;
    private int size;

    public uint Texture { get; private set; }

    /// <param name="program">The depth program, in use and with its other values set.</param>
    public void Draw(RenderQueue queue, ShaderProgram program)
    {
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, size * 2, size);
        Rlgl.ClearScreenBuffers();

        Rlgl.Viewport(0, 0, size, size);
        program.Set("viewProjection", queue.View.Fine.Projection);
        queue.DrawShadows(fine: true);

        Rlgl.Viewport(size, 0, size, size);
        program.Set("viewProjection", queue.View.Wide.Projection);
        queue.DrawShadows(fine: false);
    }

    public void Resize(int size)
    {
        if (size == this.size)
        {
            return;
        }

        if (framebuffer != 0)
        {
            Rlgl.UnloadFramebuffer(framebuffer);
        }

        this.size = size;
        framebuffer = Rlgl.LoadFramebuffer();
        Texture = OpenGl.AttachDepth(framebuffer, size * 2, size);
        OpenGl.DropColours(framebuffer);
    }
}

/// <summary>A square of the world as the sun sees it, laid along the camera's line of sight.</summary>
internal readonly struct SunSquare
{
    private const float LeastDepth = 600;

    private readonly float half;

    public SunSquare(in Viewpoint camera, Vector3 sun, float reach, int texels)
    {
        half = reach / 2;
        Texels = texels;
        Texel = reach / texels;

        // Whole texels only, or the shadows' edges crawl when the camera moves.
        var view = Matrix4x4.CreateLookAtLeftHanded(sun, Vector3.Zero, MathF.Abs(sun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY);
        var seen = Vector3.Transform(camera.Position + camera.Forward * half * 0.85f, view);
        float x = MathF.Floor(seen.X / Texel) * Texel;
        float y = MathF.Floor(seen.Y / Texel) * Texel;
        float depth = MathF.Max(LeastDepth, reach * 3) / 2;
        Projection = view
            * Matrix4x4.CreateOrthographicOffCenterLeftHanded(x - half, x + half, y - half, y + half, seen.Z - depth, seen.Z + depth)
            * Viewpoint.ToGlDepth;
    }

    /// <summary>World to the sun's clip space.</summary>
    public Matrix4x4 Projection { get; }

    /// <summary>Metres from side to side.</summary>
    public float Reach => half * 2;

    public int Texels { get; }

    /// <summary>Metres that one texel of the shadow map covers.</summary>
    public float Texel { get; }

    /// <summary>Whether a ball can throw a shadow within the square.</summary>
    public bool Touches(Vector3 centre, float radius)
    {
        var seen = Vector3.Transform(centre, Projection);
        float edge = 1 + radius / half;
        return MathF.Abs(seen.X) < edge && MathF.Abs(seen.Y) < edge && MathF.Abs(seen.Z) < edge;
    }
}

using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

// What all the parts of a figure share in a picture: one test of the view, one level of detail, one set of bones.
public sealed partial class Figure
{
    private RenderQueue? pictureQueue;
    private long picture;
    private bool isInPicture;
    private bool bodyIsDrawn;

    /// <summary>
    /// The renderers of the body itself, one for each level of detail. What hangs on it shows only while one of them does.
    /// </summary>
    public Renderer[] Body { get; set; } = [];

    /// <summary>The wearer's colour and coat of arms, for every part without a material of its own.</summary>
    public Material? Livery { get; set; }

    public Colour Complexion { get; set; } = 0xBE8A68;

    public Colour HairColour { get; set; } = 0x5A3E28;

    /// <summary>0..1, shifts shade and stains so that no two figures are alike.</summary>
    public float Seed { get; set; } = 0.5f;

    /// <summary>The radius by which its level of detail is chosen.</summary>
    public float Size { get; init; } = 1;

    /// <summary>Whether some camera sees the body. A figure without one always counts as seen.</summary>
    public bool IsVisible
    {
        get
        {
            foreach (var level in Body)
            {
                if (level.IsRunning)
                {
                    return level.IsVisible;
                }
            }

            return Body.Length == 0;
        }
    }

    internal DetailFade Fade;

    /// <summary>Where its bones stand in the picture's palette.</summary>
    internal int PaletteOffset { get; private set; }

    /// <summary>Joins the picture at the first asking; false if it is not in it.</summary>
    internal bool Enter(RenderQueue queue)
    {
        if (queue == pictureQueue && queue.Picture == picture)
        {
            return isInPicture;
        }

        (pictureQueue, picture, bodyIsDrawn) = (queue, queue.Picture, false);
        float radius = Size * RenderQueue.LargestScale(Entity.World);
        Detail detail = default;
        isInPicture = HasRunningBody() && queue.View.Shows(Entity.PointToWorld(positions[0]), radius, out detail);
        if (isInPicture)
        {
            Fade.Follow(detail, queue.Tick);
            PaletteOffset = queue.Bones.Add(rotations.Length);
            Skeleton.WorkOut(positions, rotations, queue.Bones.At(PaletteOffset));
        }

        return isInPicture;
    }

    /// <summary>Where each bone takes the resting skin, in the world.</summary>
    internal Matrix4x4[] SkinMatrices()
    {
        var moves = new BoneMove[rotations.Length];
        Skeleton.WorkOut(positions, rotations, moves);
        return Array.ConvertAll(moves, move => move.Matrix * Entity.World);
    }

    /// <summary>True for the first of the body's levels that asks in a picture: they all hold the same model.</summary>
    internal bool TakeBodyTurn() => !bodyIsDrawn && (bodyIsDrawn = true);

    private bool HasRunningBody()
    {
        foreach (var level in Body)
        {
            if (level.IsRunning)
            {
                return true;
            }
        }

        return Body.Length == 0;
    }
}

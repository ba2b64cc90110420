using System.Runtime.InteropServices;
using Raylib_cs;

namespace Oathfield.Engine.Rendering;

// The queue's side on the graphics card.
public sealed partial class RenderQueue
{
    /// <summary>Pictures after which a mesh that none of them showed leaves the card.</summary>
    private const int KeptUnseen = 3600;

    private readonly Dictionary<Mesh, CardMesh> onCard = [];
    private Instance[] staging = new Instance[1024];
    private uint buffer;
    private int bufferSize;
    private long lastSweep;

    internal Span<Batch> Filled => CollectionsMarshal.AsSpan(filled);

    /// <summary>Lays the instances side by side, mesh by mesh. It needs no graphics card.</summary>
    public void Pack()
    {
        if (Copies > staging.Length)
        {
            staging = new Instance[Copies * 2];
        }

        // By insertion, which leaves those of one rank in their order.
        for (int i = 1; i < filled.Count; i++)
        {
            for (int at = i; at > 0 && filled[at - 1].Rank > filled[at].Rank; at--)
            {
                Filled.Slice(at - 1, 2).Reverse();
            }
        }

        int first = 0;
        foreach (var batch in filled)
        {
            batch.CopyTo(staging, first);
            first += batch.Count;
        }
    }

    /// <summary>Sends the instances to the graphics card.</summary>
    internal unsafe void Upload()
    {
        if (picture - lastSweep > KeptUnseen)
        {
            Sweep(KeptUnseen);
        }

        Pack();
        if (bufferSize < staging.Length)
        {
            Rlgl.UnloadVertexBuffer(buffer);
            bufferSize = staging.Length;
            buffer = Rlgl.LoadVertexBuffer(null, bufferSize * Instance.Size, true);
        }

        fixed (Instance* instances = staging)
        {
            Rlgl.UpdateVertexBuffer(buffer, instances, Copies * Instance.Size, 0);
        }
    }

    internal void Draw(Batch batch, bool coarsely) => Draw(coarsely ? batch.FineShadow : batch.Mesh, batch.First, batch.Count);

    /// <summary>The height of the first water that asks for a mirror image and is seen from above.</summary>
    internal float? MirrorLevel()
    {
        foreach (var batch in filled)
        {
            if (batch.Shading == Shading.Water && batch.Material?.GetFloat("_Mirror") > 0
                && staging[batch.First].Place(Vector3.Zero).Y is var level && level < View.Eye.Y)
            {
                return level;
            }
        }

        return null;
    }

    internal void DrawShadows(bool fine)
    {
        // In shadows as sharp as a preview's, a coarser shape would stand out of the finer one and leave dark patches on it.
        bool exactly = fine && View.Fine.Reach < 20;
        foreach (var batch in filled)
        {
            if (batch.CountWithin(fine) is > 0 and var count)
            {
                Draw(exactly ? batch.Mesh : fine ? batch.FineShadow : batch.WideShadow, batch.First, count);
            }
        }
    }

    /// <summary>Lets go of the meshes and materials that were not shown in so many pictures.</summary>
    internal void Sweep(int unseenFor)
    {
        lastSweep = picture;
        foreach (var (mesh, onCard) in this.onCard)
        {
            if (picture - onCard.LastDrawn > unseenFor)
            {
                onCard.Dispose();
                this.onCard.Remove(mesh);
            }
        }

        Sweep(plainBatches, unseenFor);
        Sweep(materialBatches, unseenFor);
    }

    /// <summary>A scene's materials end with it, and its ground's pictures are too large to wait for a sweep.</summary>
    internal void ForgetMaterials() => Sweep(materialBatches, unseenFor: -1);

    private void Sweep<TKey>(Dictionary<TKey, Batch> batches, int unseenFor)
        where TKey : notnull
    {
        foreach (var (key, batch) in batches)
        {
            if (picture - batch.LastUsed > unseenFor)
            {
                batch.Mesh.LastBatch = null;
                batches.Remove(key);
            }
        }
    }

    private void Draw(Mesh mesh, int first, int count)
    {
        if (!this.onCard.TryGetValue(mesh, out var onCard))
        {
            this.onCard[mesh] = onCard = new CardMesh(mesh);
        }

        onCard.LastDrawn = picture;
        onCard.Draw(buffer, first, count);
    }
}

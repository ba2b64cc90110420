using System.Runtime.InteropServices;
using Raylib_cs;

namespace Oathfield.Engine.Rendering;

// The queue's side on the graphics card.
public sealed partial class RenderQueue
{
    /// <summary>Pictures after which a mesh that none of them showed leaves the card.</summary>
    private const int KeptUnseen = 3600;

    private readonly Dictionary<Mesh, CardMesh> _onCard = [];
    private Instance[] _staging = new Instance[1024];
    private uint _buffer;
    private int _bufferSize;
    private long _lastSweep;

    internal Span<Batch> Filled => CollectionsMarshal.AsSpan(_filled);

    /// <summary>Lays the instances side by side, mesh by mesh. It needs no graphics card.</summary>
    public void Pack()
    {
        if (Copies > _staging.Length)
        {
            _staging = new Instance[Copies * 2];
        }

        // By insertion, which leaves those of one rank in their order.
        for (var i = 1; i < _filled.Count; i++)
        {
            for (var at = i; at > 0 && _filled[at - 1].Rank > _filled[at].Rank; at--)
            {
                Filled.Slice(at - 1, 2).Reverse();
            }
        }

        var first = 0;
        foreach (var batch in _filled)
        {
            batch.CopyTo(_staging, first);
            first += batch.Count;
        }
    }

    /// <summary>Sends the instances to the graphics card.</summary>
    internal unsafe void Upload()
    {
        if (_picture - _lastSweep > KeptUnseen)
        {
            Sweep(KeptUnseen);
        }

        Pack();
        if (_bufferSize < _staging.Length)
        {
            Rlgl.UnloadVertexBuffer(_buffer);
            _bufferSize = _staging.Length;
            _buffer = Rlgl.LoadVertexBuffer(null, _bufferSize * Instance.Size, true);
        }

        fixed (Instance* instances = _staging)
        {
            Rlgl.UpdateVertexBuffer(_buffer, instances, Copies * Instance.Size, 0);
        }
    }

    internal void Draw(Batch batch, bool coarsely) => Draw(coarsely ? batch.FineShadow : batch.Mesh, batch.First, batch.Count);

    /// <summary>The height of the first water that asks for a mirror image and is seen from above.</summary>
    internal float? MirrorLevel()
    {
        foreach (var batch in _filled)
        {
            if (batch.Shading == Shading.Water && batch.Material?.GetFloat("_Mirror") > 0
                && _staging[batch.First].Place(Vector3.Zero).Y is var level && level < View.Eye.Y)
            {
                return level;
            }
        }

        return null;
    }

    internal void DrawShadows(bool fine)
    {
        foreach (var batch in _filled)
        {
            if (batch.CountWithin(fine) is > 0 and var count)
            {
                Draw(fine ? batch.FineShadow : batch.WideShadow, batch.First, count);
            }
        }
    }

    /// <summary>Lets go of the meshes and materials that were not shown in so many pictures.</summary>
    internal void Sweep(int unseenFor)
    {
        _lastSweep = _picture;
        foreach (var (mesh, onCard) in _onCard)
        {
            if (_picture - onCard.LastDrawn > unseenFor)
            {
                onCard.Dispose();
                _onCard.Remove(mesh);
            }
        }

        Sweep(_plainBatches, unseenFor);
        Sweep(_materialBatches, unseenFor);
    }

    /// <summary>A scene's materials end with it, and its ground's pictures are too large to wait for a sweep.</summary>
    internal void ForgetMaterials() => Sweep(_materialBatches, unseenFor: -1);

    private void Sweep<TKey>(Dictionary<TKey, Batch> batches, int unseenFor)
        where TKey : notnull
    {
        foreach (var (key, batch) in batches)
        {
            if (_picture - batch.LastUsed > unseenFor)
            {
                batch.Queue = null;
                batches.Remove(key);
            }
        }
    }

    private void Draw(Mesh mesh, int first, int count)
    {
        if (!_onCard.TryGetValue(mesh, out var onCard))
        {
            _onCard[mesh] = onCard = new CardMesh(mesh);
        }

        onCard.LastDrawn = _picture;
        onCard.Draw(_buffer, first, count);
    }
}

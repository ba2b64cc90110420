namespace Oathfield.Engine.Rendering;

/// <summary>
/// Collects everything that a picture shows. Copies of one mesh end up side by side in one instance buffer,
/// so each mesh costs one draw call however many copies there are. Filling it needs no graphics card.
/// </summary>
public sealed partial class RenderQueue
{
    private const float FigureRadius = 2.5f;
    private const int MostWakes = 16;

    private readonly Dictionary<Mesh, Batch> plainBatches = [];
    private readonly Dictionary<(Mesh, Material), Batch> materialBatches = [];
    private readonly List<Batch> filled = [];
    private readonly HashSet<Model> unready = [];
    private readonly Vector4[] wakes = new Vector4[MostWakes * 2];
    private int wakeCount;
    private (Vector3 Place, ShadowReach Reach) lastFigure;
    private long picture;

    public BonePalette Bones { get; } = new();

    /// <summary>Things ask it whether they are worth adding.</summary>
    public View View { get; } = new();

    /// <summary>The tick that the picture shows.</summary>
    public long Tick { get; private set; }

    /// <summary>Draw calls that the picture itself takes, without its shadows.</summary>
    public int Batches => filled.Count;

    /// <summary>Triangles in the picture itself, without its shadows.</summary>
    public long TrianglesAdded => Loads.Sum(load => load.Triangles);

    /// <summary>What the picture asks of the graphics card, mesh by mesh.</summary>
    public IEnumerable<MeshLoad> Loads => filled.Select(batch => batch.Load);

    /// <summary>Bytes that go to the graphics card for this picture: its copies and its bones.</summary>
    public int UploadSize => Copies * Instance.Size + Bones.Size;

    public int Copies { get; private set; }

    /// <summary>Whether something was left out because its model or its coat of arms is still being made.</summary>
    public bool MissesModels => unready.Count > 0 || Armorial.Misses;

    internal Armorial Armorial { get; } = new();

    /// <summary>For each hull in view its place and heading in x and z, then its half size, its way and the length of its trail.</summary>
    internal ReadOnlySpan<Vector4> Wakes => wakes.AsSpan(0, wakeCount * 2);

    /// <summary>Counts the pictures that this queue has begun.</summary>
    internal long Picture => picture;

    /// <summary>Forgets the last picture. The view is aimed apart from this.</summary>
    public void Begin(long tick)
    {
        foreach (var batch in filled)
        {
            batch.Clear();
        }

        filled.Clear();
        unready.Clear();
        Armorial.Misses = false;
        Bones.Clear();
        (Tick, Copies, wakeCount) = (tick, 0, 0);
        lastFigure.Place = new Vector3(float.NaN);
        picture++;
    }

    /// <summary>A model's meshes, or null while they are being made.</summary>
    public Model.Shape? ShapeOf(Model model)
    {
        var shape = model.Peek();
        if (shape is null)
        {
            unready.Add(model);
        }

        return shape;
    }

    /// <summary>Adds a rigid thing if it can be seen.</summary>
    public void Add(Model model, in Matrix4x4 world, in Appearance appearance)
    {
        if (Sees(model, world, out var detail))
        {
            Add(model, detail, world, appearance);
        }
    }

    /// <summary>Whether a rigid thing can be seen where it stands, and how finely.</summary>
    public bool Sees(Model model, in Matrix4x4 world, out Detail detail, float fineness = 1)
    {
        detail = Detail.Far;
        return ShapeOf(model) is { } shape && View.Shows(
            Vector3.Transform(shape.Centre, world), shape.Radius * LargestScale(world), out detail, !shape.Shadowless, fineness);
    }

    /// <summary>Adds a part of something that was found to be in view.</summary>
    /// <param name="bones">The figure's offset in <see cref="Bones"/>; 0 for a rigid thing that stands by itself.</param>
    public void Add(Model model, Detail detail, in Matrix4x4 world, in Appearance appearance, int bones = 0) =>
        Add(model, detail, world, appearance, bones, 1 - appearance.Faded);

    /// <summary>The same for something that may be dissolving from one level of detail into the next.</summary>
    public void Add(Model model, in DetailFade fade, in Matrix4x4 world, in Appearance appearance, int bones = 0)
    {
        if (fade.Left > 0 && appearance.Faded == 0 && model.Peek() is { } shape && shape[fade.Former] != shape[fade.Current]
            && (appearance.Material?.Shading ?? shape.Finest!.Shading) == Shading.Surface)
        {
            Add(model, fade.Former, world, appearance, bones, -fade.Left);
            Add(model, fade.Current, world, appearance, bones, 1 - fade.Left);
        }
        else
        {
            Add(model, fade.Current, world, appearance, bones);
        }
    }

    /// <summary>Waits for the models that were missed because they are still being made; false if there were none.</summary>
    public bool AwaitModels()
    {
        foreach (var model in unready)
        {
            SpinWait.SpinUntil(() => model.IsReady);
        }

        Armorial.Await();
        return MissesModels;
    }

    /// <summary>The box around every corner of all that was added, with figures taken as they rest. Slow.</summary>
    internal Bounds Extent()
    {
        Bounds? extent = null;
        foreach (var batch in filled)
        {
            foreach (var copy in batch.All)
            {
                foreach (var vertex in batch.Mesh.Vertices)
                {
                    var corner = copy.Place(vertex.Position);
                    extent = extent?.Including(corner) ?? new Bounds(corner, corner);
                }
            }
        }

        return extent ?? default;
    }

    internal static float LargestScale(in Matrix4x4 world) => MathF.Sqrt(
        MathF.Max(world.X.LengthSquared(), MathF.Max(world.Y.LengthSquared(), world.Z.LengthSquared())));

    internal void AddWake(Vector4 pose, Vector4 shape)
    {
        if (wakeCount < MostWakes)
        {
            (wakes[wakeCount * 2], wakes[wakeCount * 2 + 1]) = (pose, shape);
            wakeCount++;
        }
    }

    /// <summary>Adds a copy that throws no shadow and needs no test.</summary>
    internal ref Instance Add(Mesh mesh)
    {
        if (!plainBatches.TryGetValue(mesh, out var batch))
        {
            plainBatches[mesh] = batch =
                new Batch(mesh, null) { Name = $"{mesh.Shading}", Queue = this, FineShadow = mesh, WideShadow = mesh };
        }

        return ref Add(batch, ShadowReach.None);
    }

    /// <summary>The short way for the solid parts of a crowd, which share nearly all that a copy holds.</summary>
    internal void AddPart(Model model, Detail detail, in Instance copy, ShadowReach reach)
    {
        if (ShapeOf(model) is not { } shape || shape[detail] is not { } mesh)
        {
            return;
        }

        if (mesh.LastBatch is not { Material: null } batch || batch.Queue != this)
        {
            mesh.LastBatch = batch = BatchOf(model, detail, null);
        }

        Add(batch, mesh.Shadowless ? ShadowReach.None : reach) = copy;
    }

    private void Add(Model model, Detail detail, in Matrix4x4 world, in Appearance appearance, int bones, float shown)
    {
        if (ShapeOf(model) is not { } shape || shape[detail] is not { } mesh || shown == 0)
        {
            return;
        }

        // All that a solid surface takes from its material travels with the copy, so those share one batch.
        var shading = appearance.Material?.Shading ?? mesh.Shading;
        bool isSolid = shading == Shading.Surface && mesh.Shading == Shading.Surface;
        byte arms = isSolid && appearance.Arms is { } coat ? Armorial.SlotOf(coat, picture) : (byte)0;
        var material = isSolid ? null : appearance.Material;
        if (mesh.LastBatch is not { } batch || batch.Queue != this || batch.Material != material)
        {
            mesh.LastBatch = batch = BatchOf(model, detail, material);
        }

        bool throwsShadow = View.HasShadows && shading < Shading.Water && !mesh.Shadowless && !appearance.Shadowless;
        var reach = !throwsShadow ? ShadowReach.None : bones == 0 ? ReachOf(shape, world) : ReachOfFigure(world);
        Add(batch, reach).Set(world, appearance.Tint, arms, bones, appearance.Seed, shown);
    }

    private ShadowReach ReachOf(Model.Shape shape, in Matrix4x4 world) =>
        ReachOf(Vector3.Transform(shape.Centre, world), shape.Radius * LargestScale(world));

    /// <summary>The parts of a figure come one after another, and one answer serves all that stand so close.</summary>
    internal ShadowReach ReachOfFigure(in Matrix4x4 world)
    {
        if (!(Vector3.DistanceSquared(world.Translation, lastFigure.Place) < FigureRadius * FigureRadius))
        {
            lastFigure = (world.Translation, ReachOf(world.Translation, FigureRadius * 2 * LargestScale(world)));
        }

        return lastFigure.Reach;
    }

    private ShadowReach ReachOf(Vector3 centre, float radius) =>
        View.Fine.Touches(centre, radius) ? ShadowReach.Fine
        : View.Wide.Touches(centre, radius) ? ShadowReach.Wide
        : ShadowReach.None;

    private Batch BatchOf(Model model, Detail detail, Material? material)
    {
        var shape = model.Geometry;
        var mesh = shape[detail]!;
        if (material is null ? plainBatches.TryGetValue(mesh, out var batch) : materialBatches.TryGetValue((mesh, material), out batch))
        {
            return batch;
        }

        // Land shades itself, so its shadow must have its very shape.
        bool isLand = mesh.Shading != Shading.Surface;
        batch = new Batch(mesh, material)
        {
            Name = $"{(model.Name.Length > 0 ? model.Name : material?.Name)} ({detail})",
            Rank = isLand || material is not null ? Detail.Far : detail,
            Queue = this,
            FineShadow = isLand || detail == Detail.Far ? mesh : shape[detail + 1] ?? mesh,
            WideShadow = isLand ? mesh : shape.Coarsest!,
        };
        return material is null ? plainBatches[mesh] = batch : materialBatches[(mesh, material)] = batch;
    }

    private ref Instance Add(Batch batch, ShadowReach reach)
    {
        if (batch.Count == 0)
        {
            filled.Add(batch);
            batch.LastUsed = picture;
        }

        Copies++;
        return ref batch.Add(reach);
    }
}

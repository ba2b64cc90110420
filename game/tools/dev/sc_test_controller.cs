/*
 * Lays out a square grid of copies of a chosen template and offers switches for the camera and for
 * unseen renderers. The many Create methods differ in template and in whether the result is
 * batched; they pass through one of two CreateObjects overloads, which wrap the making of a copy
 * in a function, and end in Fill. Fill replaces the previous grid, so objects holds just the
 * latest one, and DeactivateInvisibleRenderers works on that list.
 */
using Oathfield.Tools;

/// <summary>Fills a scene with a square of copies of one thing, to see what drawing them costs.</summary>
public class sc_test_controller : ToolComponent
{
    /// <summary>
    /// The gap between neighbours, as grid indexes are multiplied by it: with a step of 2, index
    /// (3, 0, 1) stands at (6, 0, 2).
    /// </summary>
    public float step = 1;
    public Entity? batching_root;
    public Entity? camera_transform;
    public Template? obj, obj2, obj_rotate, obj_static, obj_empty;
    public Template? barrel_standart, barrel_mobile, barrel_legasy, barrel_deffault;
    public Template? horse_skin, horse_batch, horse_batch_ns;
    public Template? grass_deffault, grass_dynamic, grass_gibrid;
    public Template?[]? grass_dynamics;
    public Template? grass_deffault2, grass_dynamic2, grass_gibrid2;
    public Template? tree_deffault, tree_dynamic, tree_gibrid;
    public Entity? camera_standard;
    public Entity? camera_render_texture;

    [Stored] internal UiText? text_count;
    [Stored] internal UiText? text_info;

    /// <summary>The copies, in the order of their making.</summary>
    public List<Entity> objects { get; } = [];

    /// <summary>The same: an object is its own transform.</summary>
    public IReadOnlyList<Entity> transforms => objects;

    /// <summary>Whether unseen renderers were last switched off.</summary>
    public bool DIR { get; private set; }

    /// <summary>
    /// The count here and in the methods below is the side of the square, not the total: 10 makes
    /// 100 copies.
    /// </summary>
    public void CreateObjects(int _count) => CreateObjects(_count, obj, false);

    public void CreateObjects2(int _count) => CreateObjects(_count, obj2, false);

    public void CreateObjectsRotate(int _count) => CreateObjects(_count, obj_rotate, false);

    /// <summary>
    /// The one that asks for batching, which Fill does after all copies are in place.
    /// </summary>
    public void CreateObjectsStatic(int _count) => CreateObjects(_count, obj_static, true);

    public void CreateObjectsEmpty(int _count) => CreateObjects(_count, obj_empty, false);

    public void CreateBarrelsStandart(int _count) => CreateObjects(_count, barrel_standart, false);

    public void CreateBarrelsMobile(int _count) => CreateObjects(_count, barrel_mobile, false);

    public void CreateBarrelsLegasy(int _count) => CreateObjects(_count, barrel_legasy, false);

    public void CreateBarrelsDeffault(int _count) => CreateObjects(_count, barrel_deffault, false);

    public void CreateHorseSkin(int _count) => CreateObjects(_count, horse_skin, false);

    public void CreateHorseBatch(int _count) => CreateObjects(_count, horse_batch, false);

    public void CreateHorseBatchNS(int _count) => CreateObjects(_count, horse_batch_ns, false);

    public void CreateGrassDeffault(int _count) => CreateObjects(_count, grass_deffault, false);

    public void CreateGrassDynamic(int _count) => CreateObjects(_count, grass_dynamic, false);

    public void CreateGrassGibrid(int _count) => CreateObjects(_count, grass_gibrid, false);

    public void CreateGrassDynamics(int _count) => CreateObjects(_count, grass_dynamics, false);

    public void CreateGrassDeffault2(int _count) => CreateObjects(_count, grass_deffault2, false);

    public void CreateGrassDynamic2(int _count) => CreateObjects(_count, grass_dynamic2, false);

    public void CreateGrassGibrid2(int _count) => CreateObjects(_count, grass_gibrid2, false);

    public void CreateTreeDeffault(int _count) => CreateObjects(_count, tree_deffault, false);

    public void CreateTreeDynamic(int _count) => CreateObjects(_count, tree_dynamic, false);

    public void CreateTreeGibrid(int _count) => CreateObjects(_count, tree_gibrid, false);

    /// <summary>
    /// A missing template becomes a null function, which leaves it to Fill to report the error.
    /// </summary>
    public void CreateObjects(int _count, Template? _obj, bool _static) =>
        Fill(_count, _static, _obj is null ? null : place => _obj.Instantiate(copy => copy.Position = place));

    /// <summary>
    /// One null among the templates rejects the whole array, as the random pick for each copy could
    /// land on it.
    /// </summary>
    public void CreateObjects(int _count, Template?[]? _obj, bool _static) =>
        Fill(_count, _static, _obj is not { Length: > 0 } || _obj.Contains(null) ? null : place =>
        {
            var copy = Rand.Pick(_obj)!.Instantiate(place, Quaternion.Identity);
            copy.Active = false;
            copy.Active = true;
            return copy;
        });

    public void CamRotate(int _angle)
    {
        if (camera_transform.Alive())
        {
            // Adds to the present angle, so repeated calls go on turning.
            camera_transform.Euler += Vector3.Up * _angle;
        }
    }

    public void CamDIS(int _distance)
    {
        if (Camera.Main is var camera && camera.Alive())
        {
            camera.Far = _distance;
        }
    }

    public void SwitchCameraType()
    {
        foreach (var camera in (Entity?[])[camera_standard, camera_render_texture])
        {
            if (camera.Alive())
            {
                // Each camera is flipped by itself. They take turns if just one was active at the
                // start; two that are both active go off together.
                camera.Active = !camera.Active;
            }
        }
    }

    public void DeactivateInvisibleRenderers()
    {
        // Flipped before the loop, which reads the new value: one call switches off the renderers
        // unseen at that time, the next switches on those unseen then. Copies without a LodGroup
        // of their own are passed over.
        DIR = !DIR;
        var groups = objects.Select(copy => copy.Get<LodGroup>()).Where(group => group.Alive());
        foreach (var renderer in groups.SelectMany(group => group!.Levels).SelectMany(level => level.Renderers))
        {
            if (!renderer.IsVisible)
            {
                renderer.Enabled = !DIR;
            }
        }
    }

    /// <summary>The window waits for every refresh of the screen in any case.</summary>
    protected override void OnStart() => (Quality.Level, Screen.PictureCap) = (Quality.HighestLevel, -1);

    private void Fill(int side, bool combines, Func<Vector3, Entity>? copyAt)
    {
        // Checked before anything is destroyed, so a missing template leaves the old grid
        // standing. A side of 0 or less needs no template and just clears the grid.
        if (copyAt is null && side > 0)
        {
            Log.Error($"{this} lacks a template for this grid.");
            return;
        }

        // Destroyed at once, so that the search for renderers below batching_root does not find
        // old copies among the new.
        objects.ForEach(copy => copy.DestroyNow());
        objects.Clear();
        for (int x = 0; x < side; x++)
        {
            for (int z = 0; z < side; z++)
            {
                // Z runs fastest, so a copy's index is x * side + z: in a square of side 3, the
                // one at x 1, z 2 is number 5.
                objects.Add(copyAt!(new Vector3(x, 0, z) * step));
                objects[^1].SetParent(batching_root);
            }
        }

        if (combines && batching_root.Alive())
        {
            // Takes in every renderer found below the root, including any that this grid did not
            // make.
            Meshes.Batch(batching_root.GetAllInChildren<Renderer>().Select(renderer => renderer.Entity));
            Log.Info("Combine");
        }

        if (text_count.Alive())
        {
            text_count.Text = $"Count: {objects.Count}";
        }
    }
}

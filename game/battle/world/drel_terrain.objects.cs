/*
 * Turns the records baked into the tiles into objects in the scene. LoadTerrain needs the tiles
 * laid out and the climate dressed; it settles the open choices, gathers the records at their
 * places in the world, thins the trees and calls CreateAllObjects. That method clears away the
 * previous run, marks which records to plant and sends each kind through CreateObjects and
 * CreateObject. Near objects go under their kind's parent, while background ones are collected for
 * one merged mesh per kind, which BatchObjects builds at the end. SetOptionsObjects repeats the
 * planting from the same records when options change.
 */
using M_LG;
using M_Pool;

// From the records baked into the tiles to trees, grass, bushes and rocks in the scene.
public partial class drel_terrain
{
    private const int TreesCountLevels = 5;
    /// <summary>
    /// The five levels 0 to 4 thus stand for 0, 25, 50, 75 and 100 percent of the trees.
    /// </summary>
    private const int PercentPerLevel = 25;
    private const int SmallObjectSize = 5;
    private const int TreeSize = 20;
    private const float BackgroundSinking = 0.5f;

    /// <summary>Keeps so many of every hundred records, counted from the last.</summary>
    public static void RemoveObjectsInfoPercent(List<ClassTerrainObjectInfo> records, int percent)
    {
        // The survivors are copied out before the list is emptied, as IsAmong needs the full count
        // for each record. The list object itself stays the same for its other holders.
        List<ClassTerrainObjectInfo> kept = [.. records.Where((_, index) => IsAmong(index, records.Count, percent))];
        records.Clear();
        records.AddRange(kept);
    }

    public static void ObjectsInfoPercent(List<ClassTerrainObjectInfo> records, int percent)
    {
        foreach (var (index, record) in records.Index())
        {
            // Records are only marked, not removed, so a later call with a higher percentage can
            // bring them back.
            record.create = IsAmong(index, records.Count, percent);
        }
    }

    /// <summary>Shows so many of every hundred objects, chosen at random, and hides the rest.</summary>
    public static void ActivateObjectsPercent(List<Entity> objects, int percent)
    {
        // The shuffle orders a copy; the caller's list keeps its order.
        foreach (var (index, entity) in objects.OrderBy(_ => Rand.Value).Index())
        {
            entity.Active = IsAmong(index, objects.Count, percent);
        }
    }

    /// <summary>Clearings take their trees away. Keep areas count only in a list without any clearing.</summary>
    public static void CheckAreas(List<ClassTerrainObjectInfo> records, List<ClassObjectsArea> areas)
    {
        var clearings = areas.FindAll(area => !area.greater);
        // With no areas at all the second rule would remove every record, so LoadTerrain calls
        // this only when it has gathered some.
        records.RemoveAll(record => clearings.Count > 0
            ? clearings.Exists(area => area.Holds(record.pos))
            : !areas.Exists(area => area.Holds(record.pos)));
    }

    /// <summary>Hides the objects that stand in any of the areas.</summary>
    public static void CheckAreas(List<Entity> objects, List<ClassObjectsArea> areas)
    {
        foreach (var entity in objects.Where(entity => areas.Exists(area => area.Holds(entity.Position))))
        {
            entity.Active = false;
        }
    }

    /// <summary>For each set its template numbers, each as often as its weight says.</summary>
    public static List<int>[] GetObjectsPercent(ClassLandscapeObject[]? sets) => Array.ConvertAll(sets ?? [], set =>
        (set.objects_sample.percent ?? []).SelectMany((weight, template) => Enumerable.Repeat(template, Math.Max(weight, 0))).ToList());

    /// <summary>The near and the far material of a kind of grass.</summary>
    public static Material[]? GetTextureMaterials(ClassLandscapeObjectTexture? entry, int index)
    {
        // Null sends CreateObject back to the materials that the sample itself brings, if any.
        if (entry is not { material.Length: > 0 })
        {
            return null;
        }

        index = Math.Clamp(index, 0, entry.material.Length - 1);
        // The index is limited by the near materials alone, so the list of far ones must be at
        // least as long.
        return [entry.material[index], entry.material_lod[index]];
    }

    public void LoadTerrain()
    {
        Log.Trace("LoadTerrain");
        // Variant 0 means no areas, and a draw that yields a negative number ends there too.
        tree_area = tree_area < 0 ? Math.Max(Functions.PercentRandomIndex(tree_area_percents), 0) : tree_area;
        trees_count = trees_count < 0 ? Rand.Range(0, TreesCountLevels) : trees_count;
        // Parents that still live are reused. All four must exist before CreateAllObjects, which
        // relies on them without a check.
        tree_parent = tree_parent.Alive() ? tree_parent : Entity.AddChild("Trees");
        grass_parent = grass_parent.Alive() ? grass_parent : Entity.AddChild("Grass");
        bushes_parent = bushes_parent.Alive() ? bushes_parent : Entity.AddChild("Bushes");
        rocks_parent = rocks_parent.Alive() ? rocks_parent : Entity.AddChild("Rocks");
        // Reads each tile's position and lod flag, so SetVariant must have run before.
        GatherRecords();
        if (Forest is not { } woods)
        {
            return;
        }

        ColourGrass(woods);
        // The climate caps the level: level 4 with a maximum of 3 leaves 75 percent. This removes
        // records for good, unlike the player's option, which only marks them.
        RemoveObjectsInfoPercent(trees_info, Math.Min(trees_count, Climate!.trees_count_max) * PercentPerLevel);
        if (tree_areas.Count > 0)
        {
            CheckAreas(trees_info, tree_areas);
        }

        CreateAllObjects();
    }

    public void SetOptionsObjects()
    {
        // The planting empties terrain_shadows, so the shadows have their turn after it.
        CreateAllObjects();
        SetOptionsShadows();
    }

    public void CreateAllObjects()
    {
        Log.Trace("CreateAllObjects");
        // Kept for the whole run, so that the percentages and the choice of templates below go by
        // the same answer.
        connected = Network.IsConnected;
        // Comes before the check for a forest, so that without one the old objects disappear all
        // the same.
        ClearObjects();
        if (Forest is not { } woods)
        {
            return;
        }

        // Online, whatever can stop a man or an arrow stands on every machine.
        var look = PickGrassLook();
        ObjectsInfoPercent(trees_info, connected ? 100 : Option(PrefKey.Trees));
        // Grass follows the local option even online, so its amount may differ between machines.
        ObjectsInfoPercent(grass_info, Option(PrefKey.Grass));
        // Bushes have no option of their own and follow the one for trees.
        ObjectsInfoPercent(bushes_info, connected ? 100 : Option(PrefKey.Trees));
        ObjectsInfoPercent(rocks_info, connected ? 100 : Option(PrefKey.Rocks));

        CreateObjects(trees_info, trees, woods.trees, GetObjectsPercent(woods.trees), EnumObjectType.tree, tree_parent!, null);
        if (look is not null && woods.grass.ElementAtOrDefault(look.grass_index) is { } meadow)
        {
            // One entry is drawn for all the grass of this run. With fewer than two colours it
            // stays null and the samples' own materials are used.
            var entry = look.color.Length >= 2 && meadow.textures.Length > 0 ? Rand.Pick(meadow.textures) : null;
            CreateObjects(grass_info, grass, meadow.objects, GetObjectsPercent(meadow.objects), EnumObjectType.grass, grass_parent!, entry);
        }

        CreateObjects(bushes_info, bushes, woods.bushes, GetObjectsPercent(woods.bushes), EnumObjectType.bush, bushes_parent!, null);
        CreateObjects(rocks_info, rocks, woods.rocks, GetObjectsPercent(woods.rocks), EnumObjectType.rock, rocks_parent!, null);
        BatchObjects();
    }

    public void CreateObjects(
        List<ClassTerrainObjectInfo> records, List<Entity> created, ClassLandscapeObject[] sets, List<int>[] weights,
        EnumObjectType kind, Entity parent, ClassLandscapeObjectTexture? entry)
    {
        for (int set = 0; set < SetsPerKind; set++)
        {
            // Starting from zero in each run makes NextInTurn give the same sequence again for the
            // same records.
            create_object_index[(int)kind, set] = 0;
        }

        foreach (var record in records.Where(record => record.create && sets.Length > 0))
        {
            int number = Math.Clamp(record.objects_index, 0, sets.Length - 1);
            var sample = sets[number].objects_sample;
            // Online the templates take turns, offline a fixed set uses the baked number, and a
            // random set draws by weight. Weights 2, 0, 1 become the list 0, 0, 2, so template 0
            // comes twice as often as 2 and template 1 never. A set without usable weights draws
            // evenly.
            int template = connected ? NextInTurn(kind, number, sample.objects_old.Lenght())
                : !sets[number].random ? record.prefab_index
                : weights[number].Count > 0 ? Rand.Pick(weights[number])
                : Rand.Range(0, sample.objects_old.Lenght());
            CreateObject(sample, template, kind, parent, record, created, GetTextureMaterials(entry, record.texture_index));
        }
    }

    public void CreateObject(
        Drel.drel_terrain_objects sample, int template, EnumObjectType kind, Entity parent, ClassTerrainObjectInfo record,
        List<Entity> created, Material?[]? materials)
    {
        // A template that cannot be loaded leaves a gap, but online its turn has already been
        // counted.
        if (sample.objects_old.LoadAsync(template) is not { } source)
        {
            return;
        }

        // Materials handed in, as for coloured grass, go before those of the sample.
        materials ??= sample.materials.Lenght() > 0 ? sample.materials.LoadAsync() : null;
        var made = sample.pool ? CreatePooled(source, kind, record, materials) : CreatePlain(source, kind, record);
        // Background objects stay out of the kind's list and parent; HandOver decides where they
        // end.
        if (!record.lod)
        {
            made.SetParent(parent);
            created.Add(made);
        }

        for (int child = 0; child < made.ChildCount && materials is not null; child++)
        {
            var renderer = made.Child(child).Get<MeshRenderer>();
            if (renderer.Alive())
            {
                // The last material serves all further children: with two materials, three
                // children take 0, 1, 1.
                renderer.Material = materials[Math.Min(child, materials.Length - 1)];
            }
        }

        HandOver(made, kind, record.lod);
        if (kind != EnumObjectType.grass)
        {
            AddStamp(made, sample.object_infos.ElementAtOrDefault(template)?.shadow);
        }
    }

    /// <summary>
    /// Counts from the end in blocks of a hundred. Of 250 records, 25 percent keeps 25 to 49, 125
    /// to 149 and 225 to 249. An incomplete block gets no smaller share: of 30 records the same 25
    /// percent keeps the last 25.
    /// </summary>
    private static bool IsAmong(int index, int count, int percent) => (count - 1 - index) % 100 < percent;

    /// <summary>A battle that was not entered through the menu has no options stored yet.</summary>
    private static int Option(string key) => Prefs.GetInt(key, 100);

    private static Entity CreatePlain(Template source, EnumObjectType kind, ClassTerrainObjectInfo record) => source.Instantiate(made =>
    {
        // Trees ignore their baked rotation; the other kinds are turned by it.
        made.SetPose(record.pos, kind == EnumObjectType.tree ? Quaternion.Identity : Quaternion.FromEuler(record.rot));
        made.LocalScale = record.scale;
        if (record.lod)
        {
            // Nobody ever gets there.
            made.GetAllInChildren<Collider>().ForEach(collider => collider.Enabled = false);
        }
    });

    /// <summary>The template of one child of another template.</summary>
    private static Template LevelOf(Template source, int level) => new($"{source.Name}/{level}", () =>
    {
        var whole = source.Instantiate();
        var child = whole.Child(level);
        // The child is detached first, because destroying the whole would take it along.
        child.SetParent(null);
        whole.DestroyNow();
        return child;
    });

    private Entity CreatePooled(Template source, EnumObjectType kind, ClassTerrainObjectInfo record, Material?[]? materials)
    {
        var made = new Entity(source.Name) { Position = record.pos, Euler = record.rot, LocalScale = record.scale };
        // This instance is made only to count the levels, as each level needs a pool of its own.
        var specimen = source.Instantiate();
        int[] pools = new int[specimen.ChildCount];
        specimen.DestroyNow();
        for (int level = 0; level < pools.Length; level++)
        {
            // The name holds template, first material and level, so that grass of one template in
            // two materials gets two different names.
            pools[level] = sc_pool_controller.instance.AddPool(
                $"{source.Name}{materials?[0]?.Name}_LOD_{level}", LevelOf(source, level),
                    materials?[Math.Min(level, materials.Length - 1)]);
        }

        lods[(int)kind]!.lods.Add(sc_lod_controller.instance.AddLOD(
            made, pools, sc_lod_controller.EnumTypeDistance.LOD_10_20_40_80, fov: true, clamp: false, SmallObjectSize));
        return made;
    }

    /// <summary>An object with levels of its own goes to the controller, or, in the background, into its kind's merged mesh.</summary>
    private void HandOver(Entity made, EnumObjectType kind, bool isBackground)
    {
        var group = made.Get<LodGroup>();
        if (isBackground && group.Alive())
        {
            // Must come before the merge, which takes the corners in the world's space.
            made.Position -= Vector3.Up * (seamless ? 0 : BackgroundSinking);
            combine_meshes[(int)kind]!.value.AddRange(group.Levels[^1].Renderers.OfType<MeshRenderer>());
            // Destroy and not DestroyNow, because Combine reads the collected renderers only at
            // the end of the run, and CreateObject still hands this object to AddStamp.
            made.Destroy();
        }
        else if (isBackground)
        {
            made.SetParent(Entity);
            // It hangs on the terrain itself and not on a kind's parent, so ClearObjects can find
            // it only through this list.
            unmerged.Add(made);
        }
        else if (group.Alive() && kind == EnumObjectType.tree)
        {
            sc_lod_controller.instance.AddLOD(
                group, sc_lod_controller.EnumTypeDistance.LOD_20_50_100_400, fov: false, clamp: false, TreeSize);
        }
        else if (group.Alive())
        {
            sc_lod_controller.instance.AddLOD(
                group, sc_lod_controller.EnumTypeDistance.LOD_20_40_80_320, fov: true, clamp: false, SmallObjectSize);
        }
    }

    /// <summary>Every machine walks the same records in the same order, and so takes the same templates.</summary>
    private int NextInTurn(EnumObjectType kind, int set, int templates)
    {
        // Sets from the fifth on share the last counter, since no more are kept for each kind.
        ref int counter = ref create_object_index[(int)kind, Math.Min(set, SetsPerKind - 1)];
        // Three templates come as 0, 1, 2, 0. A shared counter may stand too high for this set: 4
        // with three templates gives 1. Without templates the result is 0.
        int template = counter % Math.Max(templates, 1);
        counter = template + 1 < templates ? template + 1 : 0;
        return template;
    }

    private void GatherRecords()
    {
        (trees_info, grass_info, bushes_info, rocks_info, tree_areas) = ([], [], [], [], []);
        foreach (var tile in Tiles)
        {
            var corner = tile.Entity.LocalPosition + Entity.Position;
            // Trees come from all tiles, and those of the ring are flagged as background. The
            // other kinds come only from playable tiles and keep their own flag.
            trees_info.AddRange(tile.trees.Select(record => record.Moved(corner, tile.lod)));
            if (!tile.lod)
            {
                grass_info.AddRange(tile.grass.Select(record => record.Moved(corner, record.lod)));
                bushes_info.AddRange(tile.bushes.Select(record => record.Moved(corner, record.lod)));
                rocks_info.AddRange(tile.rocks.Select(record => record.Moved(corner, record.lod)));
            }

            if (tree_area >= 1 && tree_area < tile.tree_areas.Count)
            {
                // The area is copied with its new position, so the baked one stays relative to its
                // tile and can be gathered again.
                tree_areas.AddRange(tile.tree_areas[tree_area].areas.Select(area => area with { position = area.position + corner }));
            }
        }
    }

    /// <summary>
    /// Null when the ground has no grass, in which case no grass is coloured or planted.
    /// </summary>
    private ClassGrassInfo? PickGrassLook() => GroundLook is { grass.Length: > 0 } look ? Rand.Pick(look.grass) : null;

    private void ColourGrass(drel_forest_sample woods)
    {
        if (PickGrassLook() is not { color.Length: > 0 } look || woods.grass.ElementAtOrDefault(look.grass_index) is not { } meadow)
        {
            return;
        }

        foreach (var entry in meadow.textures.Where(entry => entry.texture.Has()))
        {
            for (int i = 0; i < entry.material.Length; i++)
            {
                entry.material[i].MainTexture = entry.material_lod[i].MainTexture = entry.texture.LoadAsync();
                // Near and far material get the same colour, so the two levels match. Missing
                // colours repeat the last: two colours on three materials give 0, 1, 1.
                entry.material[i].Color = entry.material_lod[i].Color = look.color[Math.Min(i, look.color.Length - 1)];
            }
        }
    }

    private void ClearObjects()
    {
        terrain_shadows.Clear();
        foreach (var parent in (Entity?[])[tree_parent, grass_parent, bushes_parent, rocks_parent])
        {
            while (parent.Alive() && parent.ChildCount > 0)
            {
                // The loop ends only because DestroyNow takes the child out of the list at once.
                parent.Children[^1].DestroyNow();
            }
        }

        unmerged.Reverse();
        unmerged.ForEach(entity => entity.DestroyNow());
        foreach (var list in (List<Entity>[])[trees, grass, bushes, rocks, unmerged])
        {
            list.Clear();
        }

        foreach (var kind in Enum.GetValues<EnumObjectType>())
        {
            if (lods[(int)kind] is { lods.Count: > 0 } registered)
            {
                sc_lod_controller.instance.RemoveLODS(registered.lods);
            }

            lods[(int)kind] = new sc_lod_controller.LOD_List();
            // The slot is null only in the first run, so each kind gets one merge object that
            // later runs reuse. The check must precede the line that fills the slot.
            if (combine_meshes[(int)kind] is null)
            {
                combine_parents[(int)kind] = AddMergeRoot($"Combine {kind}");
            }

            combine_meshes[(int)kind] = new Drel.ClassMeshFiltersArray();
        }
    }

    private void BatchObjects()
    {
        Log.Trace($"Trees Count: {tree_parent!.ChildCount}");
        Log.Trace($"Bushes Count: {bushes_parent!.ChildCount}");
        Log.Trace($"Grass Count: {grass_parent!.ChildCount}");
        Log.Trace($"Rocks Count: {rocks_parent!.ChildCount}");

        int first = Drel.sc_settings.start_lod_batching;
        Drel.Functions.StaticBatching(tree_parent, first, 4, null, false);
        // Grass is batched from its first level on, while the other kinds start at the level from
        // the settings.
        Drel.Functions.StaticBatching(grass_parent, 0, 4, null, false);
        Drel.Functions.StaticBatching(bushes_parent, first, 2, null, false);
        Drel.Functions.StaticBatching(rocks_parent, first, 2, null, false);
        for (int kind = 0; kind < Kinds; kind++)
        {
            // Runs for a kind without background objects too; Combine checks whether there is a
            // renderer before it uses it.
            Combine(combine_meshes[kind]!.value, combine_parents[kind]!);
        }
    }
}

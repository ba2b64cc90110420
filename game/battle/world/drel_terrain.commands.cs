// What an author does to a terrain by hand before it is fought on.
public partial class drel_terrain : IOutlined
{
    /// <summary>
    /// KeepOnly looks for this name directly under a part, so the meshes in the tiles have to carry
    /// exactly this name.
    /// </summary>
    public const string CoarsestLevel = "TerrainLod_3";

    private const int PreviewedLayers = 7;
    private const float OutlineHeight = 50;

    /// <summary>
    /// Worked out anew at each use from the lod flags that SetVariant leaves on the tiles.
    /// SetVariant clears them without limits, so after SetVariantDeffault the ring is empty and the
    /// commands that walk it only write their log line.
    /// </summary>
    private IEnumerable<Entity> Background => Tiles.Where(tile => tile.lod).Select(tile => tile.Entity);

    /// <summary>
    /// Tile number 5, at column 1 and row 1, comes to lie at the origin; the first tile lies at
    /// (-250, 0, -250) and the last at (500, 0, 500).
    /// </summary>
    public void SetVariantDeffault() => SetVariant(1, 1, limits: false);

    public void ActivateTerrainLods1() => ActivateTerrainLodsEditor(-1);

    public void ActivateTerrainLods2() => ActivateTerrainLodsEditor(-2);

    public void ActivateTerrainLods3() => ActivateTerrainLodsEditor(-3);

    /// <summary>Shows what a build would merge into the background ring.</summary>
    public void ActivateTerrainLodsEditor(float height)
    {
        foreach (var tile in Background)
        {
            // The height is added to where the tile lies now, so a second call sinks the ring
            // again. Unlike in ActivateTerrainLods, seamless plays no part here.
            tile.Position += Vector3.Up * height;
            foreach (var part in tile.Children)
            {
                if (part.Get<LodGroup>() is var group && group.Alive())
                {
                    group.Enabled = false;
                }

                // Only the last child stays visible, the same one that ActivateTerrainLods takes
                // for merging. Of four levels the first three are hidden; a part with one child or
                // none is left as it is.
                part.Children.ToArray().SkipLast(1).ToList().ForEach(finer => finer.Active = false);
            }
        }

        Log.Info("ActivateTerrainLods");
    }

    public void MoveTerrainLods_1() => MoveTerrainLods(-1);

    public void MoveTerrainLods1() => MoveTerrainLods(1);

    public void MoveTerrainLods(float height)
    {
        Background.ToList().ForEach(tile => tile.Position += Vector3.Up * height);
        Log.Info("MoveTerrainLods");
    }

    public void CreateTerrainLod()
    {
        foreach (var tile in Background)
        {
            // The array is a snapshot: KeepOnly hangs the kept mesh on this tile and destroys the
            // old part, which changes the list of children during the walk.
            Array.ForEach(tile.Children.ToArray(), part => KeepOnly(part, CoarsestLevel, tile));
        }

        Log.Info("CreateTerrainLod");
    }

    /// <summary>Replaces an object by its child of that name, which goes to a new holder; without such a child it stays.</summary>
    public static void KeepOnly(Entity whole, string child, Entity holder)
    {
        if (whole.Find(child) is var kept && kept.Alive())
        {
            // The child has to change its parent first, or it would be destroyed together with the
            // whole.
            kept.SetParent(holder);
            whole.DestroyNow();
        }
    }

    public void SetMaterials()
    {
        var materials = settings.landscape_materials;
        foreach (var part in Entity.Children.ToArray().SelectMany(tile => tile.Children.ToArray()))
        {
            // Level and material are matched one to one, so a part with more or fewer levels than
            // there are materials keeps what it wears.
            if (part.ChildCount == materials.Length)
            {
                DressLevels(part, level => level);
            }
        }

        Log.Info("SetMaterials");
    }

    public void SetMaterialsLODS() => SetMaterialsLODS(split: false);

    public void SetMaterialsLODS_Split() => SetMaterialsLODS(split: true);

    /// <param name="split">Of two materials, the near one also goes to the second level.</param>
    public void SetMaterialsLODS(bool split)
    {
        int last = settings.landscape_materials.Length - 1;
        // Without materials last is -1, which is no valid index, so no tile is walked at all.
        foreach (var tile in last < 0 ? [] : Tiles.Select(tile => tile.Entity))
        {
            if (tile.ChildCount == 1)
            {
                // An only child is treated as a mesh without levels and gets the last, farthest
                // material. Its own children are not visited.
                DressLevels(tile, _ => last);
                continue;
            }

            foreach (var part in tile.Children)
            {
                // With two materials, levels 0 to 3 take materials 0, 1, 1, 1, or with split 0, 0,
                // 1, 1. With three they take 0, 1, 2, 2, and split changes nothing.
                DressLevels(part, level => last == 1 && split && level == 1 ? 0 : Math.Min(level, last));
            }
        }

        Log.Info("SetMaterialsLODS");
    }

    public void SetTextures0() => Preview(0);

    public void SetTextures1() => Preview(1);

    public void SetTextures2() => Preview(2);

    public void SetTextures3() => Preview(3);

    public void SetTextures4() => Preview(4);

    public void SetTexturesSimple()
    {
        foreach (var material in settings.landscape_materials)
        {
            for (int layer = 0; layer < PreviewedLayers; layer++)
            {
                // Properties count from 1 and pictures from 0, so _Splat1 shows texture_simple_0
                // and _Splat7 shows texture_simple_6.
                Replace(material, $"_Splat{layer + 1}", $"texture_simple_{layer}");
                Replace(material, $"_Splat{layer + 1}_bumpMap", "texture_simple_n");
            }
        }

        Log.Info("SetTexturesSimple");

        static void Replace(Material material, string property, string picture)
        {
            // A slot that holds no texture stays empty, so a material with fewer layers gains
            // none.
            if (material.GetTexture(property) is not null)
            {
                material.SetTexture(property, Resources.Load<Texture>(picture));
            }
        }
    }

    public void CopyGroupsInfoNoTP() => CopyGroupsInfo(texturePoints: false);

    public void CopyGroupsInfoWithTP() => CopyGroupsInfo(texturePoints: true);

    /// <summary>From then on the other terrain's tiles share these tiles' lists.</summary>
    public void CopyGroupsInfo(bool texturePoints)
    {
        var others = context_menu_target_terrain.Alive() ? context_menu_target_terrain.Entity.Children.ToArray() : [];
        // Tiles are paired by their place among the children, and the walk ends with the shorter
        // terrain. Without a living target the second list is empty and nothing is copied.
        foreach (var (own, other) in Entity.Children.ToArray().Zip(others))
        {
            if (own.Get<drel_terrain_group>() is var from && from.Alive() && other.Get<drel_terrain_group>() is var to && to.Alive())
            {
                (to.lod, to.tree_areas) = (from.lod, from.tree_areas);
                (to.trees, to.grass, to.bushes, to.rocks) = (from.trees, from.grass, from.bushes, from.rocks);
                to.texture_points_x = texturePoints ? from.texture_points_x : to.texture_points_x;
            }
        }

        Log.Info("CopyGroupsInfo");
    }

    public void DrawOutline()
    {
        var half = new Vector2(width_x, width_z) / 2;
        Gizmos.Rectangle(Entity.Position + new Vector3(half.X, OutlineHeight, half.Y), half, Color.Red);
        foreach (var tile in draw_info ? Tiles : [])
        {
            // No record has the number -1, so none stands out here.
            tile.DrawRecords(bushes: Color.Green, marked: -1);
        }
    }

    private void Preview(int look)
    {
        // Needs a climate with at least one texture. A look beyond the last shows the last: of
        // three textures, look 4 shows number 2.
        SetTextures(Math.Min(look, Climate!.textures.Length - 1), landscape);
        Log.Info($"SetTextures{look}");
    }

    /// <summary>
    /// The function must return a valid index for each level. A child without a renderer is passed
    /// over, but still counts as a level.
    /// </summary>
    private void DressLevels(Entity holder, Func<int, int> materialOf)
    {
        for (int level = 0; level < holder.ChildCount; level++)
        {
            if (holder.Child(level).Get<MeshRenderer>() is var shown && shown.Alive())
            {
                shown.Material = settings.landscape_materials[materialOf(level)];
            }
        }
    }
}

// How a tile shows what was baked into it.
public partial class drel_terrain_group : IOutlined
{
    public void DrawOutline()
    {
        if (!draw)
        {
            return;
        }

        // Places in the two arrays serve as distances from the tile: column 3, entry 7 is drawn at
        // (3, 100, 7) from it.
        foreach (var (x, column) in texture_points_x.Index())
        {
            foreach (var (z, layer) in column.texture_points_z.Index())
            {
                var colour = layer switch { 2 => Color.Yellow, 3 => Color.Gray, 4 => Color.Blue, 5 => Color.Red, _ => Color.Green };
                Gizmos.WireSphere(Entity.Position + new Vector3(x, 100, z), 0.5f, colour);
            }
        }

        DrawRecords(bushes: Color.Blue, marked: draw_index);
        foreach (var area in tree_areas.SelectMany(set => set.areas))
        {
            Gizmos.WireSphere(area.position + Vector3.Up * 50, area.radius, Color.Yellow);
        }
    }

    /// <param name="marked">The record of each kind that stands out.</param>
    public void DrawRecords(Color bushes, int marked)
    {
        foreach (var (records, colour) in new[] { (trees, Color.Green), (this.bushes, bushes), (rocks, Color.White) })
        {
            foreach (var (number, record) in records.Index())
            {
                // The number is compared within each kind separately, so one marked number can
                // turn a tree, a bush and a rock red together.
                Gizmos.WireSphere(Entity.Position + record.pos, number == marked ? 2 : 1.5f, number == marked ? Color.Red : colour);
            }
        }
    }
}

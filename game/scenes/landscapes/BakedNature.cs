using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Oathfield.Scenes;

/// <summary>
/// What the nature tools baked into a terrain's tiles, as it is kept in content/landscapes: one record a line, each a list that
/// begins with its kind and its tile. Objects go on with set, template, texture, place, angles and scale; areas with their
/// variant, place, radius and whether they keep trees.
/// </summary>
public sealed class BakedNature
{
    private const string Area = "area";

    /// <summary>Weights of the tree-area variants: none, a glade, a wide clearing.</summary>
    private static readonly int[] AreaWeights = [2, 2, 1];

    private readonly List<(int Tile, drel_terrain.EnumObjectType Kind, ClassTerrainObjectInfo Record)> objects = [];
    private readonly List<(int Tile, int Variant, ClassObjectsArea Area)> areas = [];

    public static string FileOf(Relief relief) => $"landscapes/{relief.ToString().ToLowerInvariant()}.json";

    public static BakedNature Of(Relief relief) => Resources.Need<BakedNature>($"landscapes/nature/{relief}");

    public static string Write(drel_terrain terrain)
    {
        var lines = new List<string>();
        foreach (var (number, tile) in terrain.Tiles.Index())
        {
            foreach (var kind in Enum.GetValues<drel_terrain.EnumObjectType>())
            {
                lines.AddRange(tile.Records(kind).Select(it => Line(
                    kind.ToString(), number, it.objects_index, it.prefab_index, it.texture_index, it.pos.X, it.pos.Y, it.pos.Z,
                    MathF.Round(it.rot.X), MathF.Round(it.rot.Y), MathF.Round(it.rot.Z), it.scale.X)));
            }

            lines.AddRange(tile.tree_areas.SelectMany((set, variant) => set.areas.Select(area =>
                Line(Area, number, variant, area.position.X, area.position.Y, area.position.Z, area.radius, area.greater ? 1 : 0))));
        }

        return new StringBuilder("[\n").AppendJoin(",\n", lines).Append("\n]\n").ToString();
    }

    /// <summary>The records themselves are shared: a build copies them before it changes anything.</summary>
    public void Fill(drel_terrain terrain)
    {
        var tiles = terrain.Tiles;
        terrain.tree_area_percents = [.. AreaWeights];
        tiles.ForEach(tile => tile.tree_areas = [.. AreaWeights.Select(_ => new ClassObjectsAreas())]);
        objects.ForEach(baked => tiles[baked.Tile].Records(baked.Kind).Add(baked.Record));
        areas.ForEach(baked => tiles[baked.Tile].tree_areas[baked.Variant].areas.Add(baked.Area));
    }

    [Resource("landscapes/nature/*")]
    private static BakedNature Read(string relief)
    {
        var baked = new BakedNature();
        using var document = JsonDocument.Parse(ContentFolder.Read(FileOf(Enum.Parse<Relief>(relief))));
        foreach (var record in document.RootElement.EnumerateArray())
        {
            baked.Add(record[0].GetString()!, [.. record.EnumerateArray().Skip(1).Select(value => value.GetSingle())]);
        }

        return baked;
    }

    private static string Line(string kind, params float[] values) =>
        $"[\"{kind}\",{string.Join(',', values.Select(value => (MathF.Round(value, 2) + 0).ToString(CultureInfo.InvariantCulture)))}]";

    private void Add(string kind, ReadOnlySpan<float> values)
    {
        if (kind == Area)
        {
            areas.Add(((int)values[0], (int)values[1],
                new() { position = new Vector3(values[2..]), radius = values[5], greater = values[6] != 0 }));
            return;
        }

        objects.Add(((int)values[0], Enum.Parse<drel_terrain.EnumObjectType>(kind), new ClassTerrainObjectInfo
        {
            objects_index = (int)values[1],
            prefab_index = (int)values[2],
            texture_index = (int)values[3],
            pos = new Vector3(values[4..]),
            rot = new Vector3(values[7..]),
            scale = new Vector3(values[10]),
        }));
    }
}

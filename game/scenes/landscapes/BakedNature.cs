using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Oathfield.Scenes;

/// <summary>
/// What the nature tools baked into a terrain's tiles, as it is kept in content/landscapes: one record a line, each a list that
/// begins with its kind and its tile. Objects go on with set, template, texture, place, angles and scale; areas with their
/// variant, place, radius and whether they keep trees. The variants' weights come first.
/// </summary>
public sealed class BakedNature
{
    private const string Area = "area";
    private const string Weights = "weights";
    private const string ByHand = "by-hand";

    /// <summary>The groups of areas that the scattering heeds. Only a scene's own tools need them again.</summary>
    public static readonly string[] AreaGroups = ["TreeAreas", "GrassAreas", "ObjectAreas"];

    private readonly Dictionary<string, float[]> tools = [];
    private int[] weights = [];

    private readonly List<(int Tile, drel_terrain.EnumObjectType Kind, ClassTerrainObjectInfo Record)> objects = [];
    private readonly List<(int Tile, int Variant, ClassObjectsArea Area)> areas = [];

    public static string FileOf(Relief relief) => $"landscapes/{relief.ToString().ToLowerInvariant()}.json";

    public static BakedNature Of(Relief relief) => Resources.Need<BakedNature>($"landscapes/nature/{relief}");

    /// <summary>Whether somebody has changed what the tools had made.</summary>
    public bool IsHandmade => tools.Count > 0;

    /// <param name="handmade">Only for what was changed by hand: lists that the nature tools alone need again, by name.</param>
    public static string Write(drel_terrain terrain, Dictionary<string, float[]>? handmade = null)
    {
        // An empty variant counts too, or the next one would take its number.
        int variants = terrain.Tiles.Max(tile => tile.tree_areas.Count);
        List<string> lines = [Line(Weights, [.. Enumerable.Range(0, variants).Select(terrain.tree_area_percents.ElementAtOrDefault)])];
        if (handmade is not null)
        {
            lines.Add(Line(ByHand));
            lines.AddRange(handmade.Select(list => Line(list.Key, list.Value)));
        }

        foreach (var (number, tile) in terrain.Tiles.Index())
        {
            foreach (var kind in Enum.GetValues<drel_terrain.EnumObjectType>())
            {
                lines.AddRange(tile.Records(kind).Select(it => Line(
                    kind.ToString(), [number, it.objects_index, it.prefab_index, it.texture_index, it.pos.X, it.pos.Y, it.pos.Z,
                    Degrees(it.rot.X), Degrees(it.rot.Y), Degrees(it.rot.Z), .. Sizes(it.scale)])));
            }

            lines.AddRange(tile.tree_areas.SelectMany((set, variant) => set.areas.Select(area =>
                Line(Area, number, variant, area.position.X, area.position.Y, area.position.Z, area.radius, area.greater ? 1 : 0))));
        }

        return new StringBuilder("[\n").AppendJoin(",\n", lines).Append("\n]\n").ToString();
    }

    public static BakedNature Parse(string text)
    {
        var baked = new BakedNature();
        using var document = JsonDocument.Parse(text);
        foreach (var record in document.RootElement.EnumerateArray())
        {
            baked.Add(record[0].GetString()!, [.. record.EnumerateArray().Skip(1).Select(value => value.GetSingle())]);
        }

        return baked;
    }

    /// <summary>The records themselves are shared: a build copies them before it changes anything.</summary>
    public void Fill(drel_terrain terrain)
    {
        var tiles = terrain.Tiles;
        terrain.tree_area_percents = [.. weights];
        tiles.ForEach(tile => tile.tree_areas = [.. weights.Select(_ => new ClassObjectsAreas())]);
        objects.ForEach(baked => tiles[baked.Tile].Records(baked.Kind).Add(baked.Record));
        areas.ForEach(baked => tiles[baked.Tile].tree_areas[baked.Variant].areas.Add(baked.Area));
    }

    /// <summary>A list that was kept for the nature tools; null if there is none.</summary>
    public float[]? ForTools(string name) => tools.GetValueOrDefault(name);

    [Resource("landscapes/nature/*")]
    private static BakedNature Read(string relief) => Parse(ContentFolder.Read(FileOf(Enum.Parse<Relief>(relief))));

    private static string Line(string kind, params float[] values) => string.Concat(
        values.Select(value => "," + (MathF.Round(value, 2) + 0).ToString(CultureInfo.InvariantCulture))
            .Prepend($"[\"{kind}\"").Append("]"));

    /// <summary>A full turn is none, or whoever saves a file again would change every line with one.</summary>
    private static float Degrees(float angle) => MathF.Round(angle) % 360;

    /// <summary>One number does for what grows alike in all directions.</summary>
    private static float[] Sizes(Vector3 scale) => scale == new Vector3(scale.X) ? [scale.X] : [scale.X, scale.Y, scale.Z];

    private void Add(string kind, ReadOnlySpan<float> values)
    {
        if (kind == Area)
        {
            areas.Add(((int)values[0], (int)values[1],
                new() { position = new Vector3(values[2..]), radius = values[5], greater = values[6] != 0 }));
            return;
        }

        if (kind == Weights)
        {
            weights = [.. values.ToArray().Select(weight => (int)weight)];
            return;
        }

        if (kind == ByHand || AreaGroups.Contains(kind))
        {
            tools[kind] = values.ToArray();
            return;
        }

        objects.Add(((int)values[0], Enum.Parse<drel_terrain.EnumObjectType>(kind), new ClassTerrainObjectInfo
        {
            objects_index = (int)values[1],
            prefab_index = (int)values[2],
            texture_index = (int)values[3],
            pos = new Vector3(values[4..]),
            rot = new Vector3(values[7..]),
            scale = values.Length > 11 ? new Vector3(values[10..]) : new Vector3(values[10]),
        }));
    }
}

using System.Globalization;
using Oathfield.Content;

namespace Oathfield.Scenes;

/// <summary>
/// What an author has had done to a relief's terrain, command by command, as it is kept in content/landscapes. The relief's template
/// does it again each time, so it holds whatever shape the land has by then.
/// </summary>
public sealed class TerrainWork
{
    private const string Store = "landscapes/works.json";

    public Relief Relief { get; set; }

    /// <summary>
    /// Ground that was cut up and regrouped takes the place of the tiles:
    /// how it is cut, then the commands for the pieces.
    /// </summary>
    public List<string> Cut { get; set; } = [];

    public List<string> Commands { get; set; } = [];

    private static List<TerrainWork> Kept =>
        File.Exists(ContentFolder.PathOf(Store)) ? ContentJson.Read<List<TerrainWork>>(Store) : [];

    public static TerrainWork Of(Relief relief) => Kept.Find(work => work.Relief == relief) ?? new TerrainWork { Relief = relief };

    public void Keep()
    {
        var others = Kept.FindAll(work => work.Relief != Relief);
        if (Cut.Count + Commands.Count > 0)
        {
            others.Add(this);
        }

        if (others.Count == 0)
        {
            File.Delete(ContentFolder.PathOf(Store));
            return;
        }

        File.WriteAllText(ContentFolder.PathOf(Store), ContentJson.Print(others.OrderBy(work => work.Relief).ToList()));
    }

    /// <summary>The terrain with its vegetation, and with all this done to it.</summary>
    public drel_terrain Raise()
    {
        var terrain = Cut.Count > 0 ? CutTerrain.Raise(Relief, [.. Cut]) : TerrainTemplates.Bare(Relief);
        BakedNature.Of(Relief).Fill(terrain);
        Commands.ForEach(command => Do(terrain, command));
        return terrain;
    }

    /// <summary>Why no battle could be fought on it, or null: in each layout there must be ground, and room where armies line up.</summary>
    public string? Flaw()
    {
        const int Step = 25, Across = 2 * drel_terrain.TileSize / Step;
        const float Middle = drel_terrain.TileSize, LineUp = 135;
        var terrain = Raise();
        string? flaw = terrain.variants.Length == 0 ? "has no layout" : null;
        foreach (int variant in terrain.variants)
        {
            var first = terrain.variant_combinations[variant];
            terrain.SetVariant((int)first.X, (int)first.Y, limits: true);
            int holes = Enumerable.Range(0, Across * Across)
                .Count(place => GroundAt((place / Across + 0.5f) * Step, (place % Across + 0.5f) * Step) is null);
            bool unfit = Enumerable.Range(0, 8).Select(turn => Quaternion.FromEuler(0, turn * 45, 0) * Vector3.Forward * LineUp)
                .Select(away => GroundAt(Middle + away.X, Middle + away.Z))
                .Any(ground => ground is { } hit && (hit.Normal.Y < 0.8f || Relief == Relief.Coast && hit.Point.Y < 0));
            flaw ??= holes > 0 ? $"has no ground in {holes} of {Across * Across} places"
                : unfit ? "has slopes or water where armies line up" : null;
        }

        terrain.Entity.DestroyNow();
        return flaw;

        RayHit? GroundAt(float x, float z) =>
            Physics.Raycast(terrain.Entity.Position + new Vector3(x, 500, z), Vector3.Down, out var hit, 1000, terrain.layer_mask)
                ? hit : null;
    }

    /// <summary>
    /// "variant=N" lays the tiles out, "layers=RELIEF" takes that relief's table of what lies underfoot;
    /// all else is a method.
    /// </summary>
    public static void Do(drel_terrain terrain, string command)
    {
        switch (command.Split('='))
        {
            case ["variant", var text]:
                int number = int.Parse(text, CultureInfo.InvariantCulture);
                var first = terrain.variant_combinations[number];
                terrain.SetVariant((int)first.X, (int)first.Y, limits: true);
                terrain.variants = [number];
                break;
            case ["layers", var relief]:
                var land = Land.Of(Enum.Parse<Relief>(relief));
                terrain.Tiles.Index().ToList().ForEach(tile => tile.Item.texture_points_x = land.LayersOf(tile.Index));
                break;
            case [nameof(drel_terrain.RecMatrix)]:
                if (!terrain.matrix.Alive())
                {
                    terrain.matrix = terrain.Entity.Add<Drel.sc_terrain_matrix>();
                }

                if (terrain.point_info_x.Length == 0)
                {
                    terrain.UpdatePointsInfo();
                }

                terrain.RecMatrix();
                break;
            default:
                Call(terrain, command);
                break;
        }
    }

    public static void Call(Component tool, string command)
    {
        if (!tool.Call(command))
        {
            throw new ArgumentException($"{tool.GetType().Name} has no command '{command}'.");
        }
    }
}

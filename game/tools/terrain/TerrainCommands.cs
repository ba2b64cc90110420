using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>Runs the terrain's authoring commands by name, says what they have left, and keeps them with the relief's template.</summary>
public static class TerrainCommands
{
    [Command("terrain", "RELIEF|here COMMAND... : a terrain's commands, kept with the relief; also variant=N, to=RELIEF (whom to copy to), "
        + "draw, draw=TILE, and fresh (forgets what was kept). \"here\" tries them on the running scene's terrain")]
    private static void Edit(string[] words)
    {
        if (words[0] == "here")
        {
            var running = Entity.FindComponent<drel_terrain>();
            if (!running.Alive())
            {
                throw new ArgumentException("This scene has no terrain.");
            }

            Array.ForEach(words[1..], word => Do(running, word));
            Report(running.Entity);
            return;
        }

        var relief = ReliefOf(words[0]);
        var work = words.Contains("fresh") ? new TerrainWork { Relief = relief } : TerrainWork.Of(relief);
        var terrain = work.Raise();
        foreach (string word in words.Skip(1).Where(word => word != "fresh"))
        {
            Do(terrain, word);
            if (word.StartsWith("CopyGroupsInfo", StringComparison.Ordinal))
            {
                KeepCopy(relief, terrain.context_menu_target_terrain, word == nameof(drel_terrain.CopyGroupsInfoWithTP));
            }
            else if (word.Split('=')[0] is not ("draw" or "to"))
            {
                work.Commands.Add(word);
            }
        }

        Keep(work);
        Report(terrain.Entity);
        Log.Info($"Kept for {relief}: {string.Join(' ', [.. work.Cut, .. work.Commands])}");
    }

    [Command("split-terrain",
        "RELIEF TILES PIECES [background] COMMAND... : cuts a relief up and regroups the pieces; "
        + "tiles that come out of it become the relief's ground")]
    private static void Split(string[] words)
    {
        var relief = ReliefOf(words[0]);
        var tool = CutTerrain.Regroup(relief, words[1..]);
        Report(tool.Entity);
        if (tool.groups.Count == 0)
        {
            Log.Info($"No tiles have come out of it, so {relief} keeps its ground.");
            return;
        }

        var work = TerrainWork.Of(relief);
        work.Cut = [.. words[1..]];
        Keep(work);
        Log.Info($"{relief} has this ground now. \"terrain {relief} fresh\" gives it back its own.");
    }

    private static void Keep(TerrainWork work)
    {
        if (work.Flaw() is { } flaw)
        {
            throw new InvalidDataException($"Nothing is kept, as the field then {flaw}.");
        }

        work.Keep();
    }

    private static void Do(drel_terrain terrain, string word)
    {
        switch (word.Split('='))
        {
            case ["to", var relief]:
                terrain.context_menu_target_terrain = TerrainWork.Of(ReliefOf(relief)).Raise();
                terrain.context_menu_target_terrain.Entity.Name = relief;
                break;
            case ["draw"]:
                terrain.draw_info = true;
                break;
            case ["draw", var tile]:
                terrain.Tiles[int.Parse(tile)].draw = true;
                break;
            case [var command] when command.Contains("TerrainLod") && !terrain.Tiles.Exists(tile => tile.lod):
                throw new ArgumentException($"{command} is for background tiles, which only a layout has: begin with variant=N.");
            default:
                TerrainWork.Do(terrain, word);
                break;
        }
    }

    /// <summary>What was copied belongs to the other relief: its vegetation, and if asked for what lies underfoot.</summary>
    private static void KeepCopy(Relief from, drel_terrain? other, bool withLayers)
    {
        if (!other.Alive())
        {
            throw new ArgumentException("Name the relief to copy to first: to=RELIEF.");
        }

        var relief = ReliefOf(other.Entity.Name);
        File.WriteAllText(ContentFolder.PathOf(BakedNature.FileOf(relief)), BakedNature.Write(other, handmade: []));
        if (withLayers)
        {
            var work = TerrainWork.Of(relief);
            work.Commands.Add($"layers={from}");
            work.Keep();
        }
    }

    private static Relief ReliefOf(string word) => Enum.Parse<Relief>(word, ignoreCase: true);

    private static void Report(Entity root)
    {
        foreach (var tile in root.GetAllInChildren<drel_terrain_group>())
        {
            var (at, meshes) = (tile.Entity.LocalPosition, tile.Entity.GetAllInChildren<MeshRenderer>().Count);
            Log.Info($"{tile.Entity.Name,-16} at {at.X,4} {at.Y,2} {at.Z,4}: {tile.Entity.ChildCount,2} children, {meshes,2} meshes, "
                + $"{tile.trees.Count} trees{(tile.lod ? ", background" : "")}");
        }
    }
}

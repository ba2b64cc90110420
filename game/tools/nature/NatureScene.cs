/*
 * Sets up a relief for work by hand: it authors the tools, fills the terrain with what was baked
 * and turns those records and areas back into markers that can be edited. The relief comes from
 * the active scene's name. Baking with "here" later writes the tiles and areas of this scene back
 * to the relief's file.
 */
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>A relief with the nature tools, to be run by hand in the scene view.</summary>
[Scene(Prefix + nameof(Relief.Plain))]
[Scene(Prefix + nameof(Relief.Hills))]
[Scene(Prefix + nameof(Relief.Mountains))]
[Scene(Prefix + nameof(Relief.Coast))]
public sealed class NatureScene : Scene
{
    /// <summary>
    /// Used both to name the scenes and to cut the relief out of the name: "nature-Hills" leaves
    /// "Hills" to be parsed.
    /// </summary>
    private const string Prefix = "nature-";

    private static readonly uint[] LayerColours =
        [0x8CD048, 0x2E9E38, 0xD8C060, 0x1C5C34, 0x9A9488, 0xB8784C, 0xF0E0A0, 0x6C7CC0];

    /// <summary>That of the running scene.</summary>
    public static Relief Relief => Enum.Parse<Relief>(SceneLoader.ActiveName[Prefix.Length..]);

    /// <summary>
    /// The order matters: Fill must come before TakeUp and TakeUpAreas, since both read the tiles'
    /// contents.
    /// </summary>
    public override void Build()
    {
        Layers.Apply();
        Landscapes.Sun();
        var creator = NatureBaker.Author(Relief);
        var terrain = creator.target_terrain!;
        var baked = BakedNature.Of(Relief);
        baked.Fill(terrain);
        TakeUp(terrain, creator);
        NatureBaker.TakeUpAreas(baked, creator);
        var look = terrain.landscapes[0].textures[0];
        drel_terrain.SetLayers(terrain.settings.landscape_materials[0], look.texture_samples, isBackground: false);
        terrain.draw_info = true;

        var survey = creator.terrain_info!;
        survey.matrix = terrain.Entity.Add<Drel.sc_terrain_matrix>();
        survey.texture_color = Array.ConvertAll(LayerColours, rgb => Color.Hex(rgb));
        new Entity("Camera") { Tag = Camera.MainTag, Position = new(0, 160, -330), Euler = new(30, 0, 0) }.Add<Camera>();
    }

    /// <summary>What was baked stands in the scene again, so that one kind can be changed and the others kept.</summary>
    private static void TakeUp(drel_terrain terrain, sc_nature_creator creator)
    {
        foreach (var tile in terrain.Tiles)
        {
            foreach (var kind in Enum.GetValues<drel_terrain.EnumObjectType>())
            {
                // These names must match the groups that Author creates.
                var parent = creator.Entity.Find(kind switch
                {
                    drel_terrain.EnumObjectType.tree => "Trees",
                    drel_terrain.EnumObjectType.grass => "Grass",
                    drel_terrain.EnumObjectType.bush => "Bushes",
                    _ => "Rocks",
                })!;
                foreach (var record in tile.Records(kind))
                {
                    var marker = parent.AddChild("Marker");
                    (marker.Position, marker.Euler, marker.LocalScale) = (tile.Entity.Position + record.pos, record.rot, record.scale);
                    // The cast goes by number, so both enums must give a kind the same value.
                    var own = (sc_nature_creator.EnumObjectType)kind;
                    // Marker and info are added as a pair, once for each record, which keeps the
                    // two in step.
                    creator.ReturnObjects(own).Add(marker);
                    creator.AddObjectInfo(own, record.objects_index, record.prefab_index, record.texture_index, 0);
                }
            }
        }
    }
}

/*
 * Builds the entity tree of a campaign map from its Survey: colliders for ground, sea and frame,
 * hidden sheets that tell the kind of nature, wander areas, and the parts that draw and sound the
 * land. The constructor does the surveying once, and Build only hangs the results into a new tree,
 * so maps built from one instance share its country and height fields. Colliders and visible frame
 * are made separately from the same survey size, and must be changed together.
 */
using Oathfield.Campaign;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>The template of a campaign's map: what rays meet on it, and what is seen of it.</summary>
public sealed class MapLand
{
    /// <summary>
    /// The step of the sampling grid, and so about how finely borders between kinds of nature are
    /// told apart.
    /// </summary>
    private const float NatureSpacing = 20;
    /// <summary>
    /// Far under the ground, on a layer of their own, so that the sheets are met only by rays that
    /// ask for Layers.Zones.
    /// </summary>
    private const float NatureDepth = -100;
    private const float FrameWidth = 1000;

    private readonly EnumMod set;
    private readonly Survey survey;
    private readonly MapCountry country;
    private readonly (int Landscape, int Trees, HeightField Field)[] nature;

    private MapLand(EnumMod set)
    {
        (this.set, survey) = (set, Survey.Of(set));
        country = new MapCountry(survey);
        nature = NatureAreas();
    }

    /// <summary>
    /// A name that CampaignLand does not know gives null instead of a template, and no survey is
    /// made.
    /// </summary>
    [Resource("campaign/land/*")]
    private static Template? Of(string name) => CampaignLand.SetNamed(name) is { } set ? new Template(name, new MapLand(set).Build) : null;

    private static Entity Part(Entity root, string name, int layer, Vector3 position, string tag = "") =>
        new(name, root) { Layer = layer, Tag = tag, LocalPosition = position };

    private Entity Build()
    {
        var root = new Entity("Map");
        // Height fields start at this corner, while the sea and the frame are centred on the
        // origin, so the survey has to be centred there too.
        var (corner, size) = (new Vector3(survey.Corner.X, 0, survey.Corner.Y), new Vector3(survey.Size.X, 1, survey.Size.Y));
        Part(root, "Ground", Layers.Ground, corner).Add(new HeightFieldCollider { Field = survey.Heights });
        // The box is 1 thick and sunk by half of that, which puts its upper face at height 0.
        Part(root, "Sea", Layers.Water, -Vector3.Up / 2, sc_global_game.WaterTag).Add(new BoxCollider { Size = size });
        foreach (var side in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
        {
            // The two X sides run on past the land by FrameWidth at both ends and so fill the
            // corners. For land 600 wide, such a box is centred at 800 and reaches from 300 to
            // 1300.
            var extent = side.X != 0 ? new Vector3(FrameWidth, 1, size.Z + 2 * FrameWidth) : new Vector3(size.X, 1, FrameWidth);
            Part(root, "Frame", Layers.Fences, side * (size + extent) / 2, sc_global_player.FrameTag)
                .Add(new BoxCollider { Size = extent });
        }

        foreach (var (landscape, trees, field) in nature)
        {
            var area = Part(root, "Nature", Layers.Zones, corner.WithY(NatureDepth));
            area.Add(new HeightFieldCollider { Field = field });
            area.Add(new drel_global_nature_area { landscape = landscape, trees = [trees] });
        }

        foreach (var area in survey.Built.WanderAreas)
        {
            root.AddChild("Wander area", survey.On(area.Centre)).Add(new sc_global_place { size = new Vector2(area.HalfSide) });
        }

        root.AddChild("Country").Add(new MapCountry.View(country));
        root.AddChild("Ambience").Add(new MapAmbience(survey));
        Frame(root.AddChild("Table").Add<Scenery>());
        if (Stage.IsLive)
        {
            CampaignChart.Large(set).Order();
        }

        return root;
    }

    /// <summary>The land is a relief in an oaken frame with a gilded lip.</summary>
    private void Frame(Scenery table)
    {
        var half = survey.Size / 2;
        // Width, height and tint. All three start at the land's edge, so the inner ones must be
        // higher to show above the wider.
        ReadOnlySpan<(float, float, Colour)> mouldings = [(3, 5, 0xA08444), (22, 4, 0x4C3620), (FrameWidth, 1, 0x34220E)];
        foreach (var (width, height, tint) in mouldings)
        {
            for (int side = 0; side < 4; side++)
            {
                // Odd sides are turned by a quarter, so length and distance swap. With halves of
                // 300 and 200, the lip's first beam is 606 long and lies from 200 to 203 out; the
                // extra 3 at each end closes the corners.
                var (along, reach) = side % 2 == 0 ? (half.X, half.Y) : (half.Y, half.X);
                var beam = Matrix4x4.CreateScale(2 * (along + width), 2 * height, width)
                    * Matrix4x4.CreateTranslation(0, 0, reach + width / 2);
                table.Add(Meshes.Cube, beam * Scenery.Place(default, side * 90), tint);
            }
        }
    }

    /// <summary>
    /// One sheet under the whole map for each kind of nature, raised where that kind is at home: a ray from above meets the right one
    /// first. A few dozen sheets do what would take thousands of boxes.
    /// </summary>
    private (int, int, HeightField)[] NatureAreas()
    {
        // One more point than steps, to have points on both edges: 600 / 20 gives 31 columns.
        var (columns, rows) = ((int)(survey.Size.X / NatureSpacing) + 1, (int)(survey.Size.Y / NatureSpacing) + 1);
        var sheets = new SortedDictionary<(int Landscape, int Trees), float[]>();
        for (int i = 0; i < columns * rows; i++)
        {
            // Points go row by row, the order the HeightField gets them in: with 31 columns, i =
            // 33 is column 2 of row 1, 40 and 20 from the corner.
            var ground = survey.At(survey.Corner + new Vector2(i % columns, i / columns) * NatureSpacing);
            if (!sheets.TryGetValue((ground.Landscape, ground.Trees), out float[]? sheet))
            {
                sheets[(ground.Landscape, ground.Trees)] = sheet = new float[columns * rows];
            }

            // Each point is raised in exactly one sheet and stays 0 in the others. Between
            // neighbours of different kinds, one sheet falls as the other rises, so the border
            // lies midway.
            sheet[i] = 1;
        }

        return [.. sheets.Select(sheet =>
            (sheet.Key.Landscape, sheet.Key.Trees, new HeightField(columns, rows, NatureSpacing, sheet.Value)))];
    }
}

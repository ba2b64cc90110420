// Trying random places until enough of them have passed a recipe's tests.
public partial class sc_nature_creator
{
    /// <summary>
    /// Crowded ground or strict rules may never yield the wanted count, so the tries are limited as
    /// well.
    /// </summary>
    private const int MostTries = 30000;
    private const int MostTriesOld = 10000;
    private const int MostHelpPoints = 5000;

    /// <summary>
    /// Replaces all objects of one kind. Each try draws a rule, one of its templates and one of its
    /// cells, and plants only if every test passes; a failed try is simply spent.
    /// </summary>
    public void CreateObjects(ClassCreateSample _sample, int _sample_index, EnumObjectType _type, Entity? _parent)
    {
        DeleteObjects(ReturnObjects(_type));
        ReturnObjectsInfo(_type).Clear();
        // The list in made is the very one that Plant adds to, so its count rises as the loop runs
        // and ends it.
        var (rules, areas, made) = (WeightedRules(_sample), AreasOf(_type), ReturnObjects(_type));
        // Cells are sorted out once for each rule, which spares the loop the test of allowing
        // areas. Distinct is needed because a rule listed twice would be a duplicate key and
        // throw. A second layer of -1 adds no cells.
        var candidates = _sample.objects.Distinct().ToDictionary(rule => rule, rule =>
            CellsOf(rule.terrain_texture).Concat(CellsOf(rule.terrain_texture2)).Where(cell => IsAllowed(PlaceOf(cell), areas)).ToList());
        Log.Info($"{_sample.objects.Length}");

        for (int tries = 0; tries < MostTries && made.Count < _sample.objects_count && rules.Count > 0; tries++)
        {
            var rule = Rand.Pick(rules);
            int template = Rand.Range(0, rule.prefabs.Length);
            if (candidates[rule].Count == 0)
            {
                // A rule without cells still uses up a try, but the loop goes on, as other rules
                // may have ground.
                continue;
            }

            var cell = Rand.Pick(candidates[rule]);
            var place = PlaceOf(cell);
            // The ray comes first because Plant needs its hit. The texture test comes last because
            // it also leaves help points, which are thus drawn only for places that passed all the
            // rest. For room, a min_distance of 5 and a template's 2 make 7, to which each
            // neighbour's own distance is added.
            if (nc_terrain_info.FindGround(place, layer_mask, out var hit)
                && SurvivesThinning(place, areas)
                && HasRoom(place, _type, rule.distance.ElementAtOrDefault(template) + _sample.min_distance)
                && JoinsGroup(place, _type, _sample)
                && KeepsAway(place, _sample.check_distance)
                && KeepsAway(place, _sample.check_distance2)
                && TextureAround(cell, rule.check_texture_distance) is { } texture)
            {
                Plant(_type, rule, template, texture, hit, _parent);
            }
        }

        Log.Info($"CreateObjects - {made.Count}");
    }

    /// <summary>The plain scatter: trees on one layer, a distance apart.</summary>
    public void CreateTreesOld()
    {
        if (RecipeOf(tree_samples, sample_tree) is not { } recipe)
        {
            return;
        }

        DeleteTrees();
        var (rules, areas) = (WeightedRules(recipe), AreasOf(EnumObjectType.tree));
        // Only the first layer of a rule counts here, and allowing areas are not asked; areas
        // merely thin.
        var candidates = recipe.objects.Distinct().ToDictionary(rule => rule, rule => CellsOf(rule.terrain_texture).ToList());
        for (int tries = 0; tries < MostTriesOld && trees.Count < recipe.objects_count && rules.Count > 0; tries++)
        {
            var rule = Rand.Pick(rules);
            int template = Rand.Range(0, rule.prefabs.Length);
            // Distances are measured from the point struck, and neither tree's own distance is
            // added to min_distance.
            if (candidates[rule].Count > 0
                && nc_terrain_info.FindGround(PlaceOf(Rand.Pick(candidates[rule])), layer_mask, out var hit)
                && SurvivesThinning(hit.Point, areas)
                && !AnyWithin(hit.Point, EnumObjectType.tree, recipe.min_distance, withOwnRoom: false))
            {
                Plant(EnumObjectType.tree, rule, template, rule.terrain_texture, hit, parent_trees);
            }
        }

        Log.Info($"CreateTreesOld - {trees.Count}");
    }

    /// <summary>
    /// Repeats each rule as often as its percent says, so that an even draw becomes a weighted one.
    /// Percents of 50 and 25 give 75 entries, and the first rule is drawn two times in three. Zero
    /// or less drops a rule; if none is left, the callers' loops do not run.
    /// </summary>
    private static List<ClassCreateObject> WeightedRules(ClassCreateSample recipe) =>
        [.. recipe.objects.SelectMany(rule => Enumerable.Repeat(rule, Math.Max(rule.percent, 0)))];

    /// <summary>Only a group of nothing but allowing areas keeps anything out.</summary>
    private static bool IsAllowed(Vector3 place, nc_object_area?[] areas) =>
        areas.Length == 0 || areas.Any(area => !area.Alive() || area.less || area.Holds(place));

    /// <summary>
    /// The first living thinning area, in the order of the children, that holds the place decides
    /// alone; overlapping ones do not add up. A percent of 30 lets about 30 places in 100 through,
    /// 0 none and 100 all.
    /// </summary>
    private static bool SurvivesThinning(Vector3 place, nc_object_area?[] areas)
    {
        var deciding = areas.FirstOrDefault(area => area.Alive() && area.less && area.Holds(place));
        return !deciding.Alive() || Rand.Range(0, 100) < deciding.percent;
    }

    /// <summary>An entry for each child of the kind's group; it is empty where the child is no active area.</summary>
    private nc_object_area?[] AreasOf(EnumObjectType kind)
    {
        // Bushes and rocks share one group. Without a group the array is empty and everything is
        // allowed. An inactive child leaves a null, which IsAllowed counts as open, so switching
        // off one allowing area opens the whole ground.
        var group = Entity.Find(OfKind(kind, "TreeAreas", "GrassAreas", "ObjectAreas", "ObjectAreas"));
        return group.Alive() ? [.. group.Children.ToArray().Select(child => child.Active ? child.Get<nc_object_area>() : null)] : [];
    }

    /// <summary>
    /// A negative or unknown layer has no cells. The numbers point into the survey's points, so
    /// both lists must come from the same survey.
    /// </summary>
    private IEnumerable<nc_terrain_info.ClassPoint> CellsOf(int texture) =>
        terrain_info!.texture_points.ElementAtOrDefault(texture)?.points.Select(number => terrain_info.points[number]) ?? [];

    /// <summary>
    /// The cell's y runs along z. Cell (12, 30) lies 12 metres along x and 30 along z, which is
    /// right only for a survey with a step of 1.
    /// </summary>
    private Vector3 PlaceOf(nc_terrain_info.ClassPoint cell) => terrain_info!.Entity.Position + new Vector3(cell.x, 0, cell.y);

    /// <summary>
    /// Exactly 0 skips the test, while a negative sum refuses every place.
    /// </summary>
    private bool HasRoom(Vector3 place, EnumObjectType kind, float room) =>
        room == 0 || room > 0 && !AnyWithin(place, kind, room, withOwnRoom: true);

    /// <summary>
    /// Founding a group gets harder as objects grow in number. With max_group_count at 100, the
    /// 41st object is free to stand alone in 59 draws of 100; once 99 stand, each new one must be
    /// near another. A negative max_distance refuses everything.
    /// </summary>
    private bool JoinsGroup(Vector3 place, EnumObjectType kind, ClassCreateSample recipe) =>
        recipe.max_distance == 0 || recipe.max_distance > 0
        && (ReturnObjects(kind).Count < Rand.Range(0, recipe.max_group_count)
            || AnyWithin(place, kind, recipe.max_distance, withOwnRoom: true));

    /// <summary>
    /// The kind is looked up only for a distance above 0, so a rule of kind none is harmless at 0
    /// and throws otherwise.
    /// </summary>
    private bool KeepsAway(Vector3 place, ClassCheckDistance rule) =>
        rule.distance == 0 || rule.distance > 0 && !AnyWithin(place, rule.type_objects, rule.distance, withOwnRoom: false);

    /// <summary>
    /// Goes through all objects of the kind and leaves height out. One exactly at the distance does
    /// not count as within. Records are read by the object's index, so the two lists must stay
    /// parallel.
    /// </summary>
    private bool AnyWithin(Vector3 place, EnumObjectType kind, float distance, bool withOwnRoom)
    {
        var (objects, records) = (ReturnObjects(kind), ReturnObjectsInfo(kind));
        for (int i = 0; i < objects.Count; i++)
        {
            if (objects[i].Alive() && (objects[i].Position - place).Flat.Length() < distance + (withOwnRoom ? records[i].distance : 0))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The layer that prevails around a cell, or null if any cell there has one that the rule does not allow.</summary>
    private int? TextureAround(nc_terrain_info.ClassPoint cell, ClassCheckTextureDistance rule)
    {
        // The lead counts cells of the first layer against cells of the second.
        var (survey, side, lead) = (terrain_info!, rule.distance, 0);
        for (int i = 0; i < side * side; i++)
        {
            // Turns one running number into a square around the cell. A side of 3 covers offsets
            // -1 to 1, a side of 4 covers -2 to 1.
            var (x, z) = (cell.x + i / side - side / 2, cell.y + i % side - side / 2);
            // Cells with x or z at 0, like those beyond the survey, become -1. A rule with
            // ordinary layer numbers therefore refuses a square that reaches them.
            int texture = x > 0 && z > 0 && survey.Holds(x, z) ? survey.GetTexturePoint(x, z) : -1;
            if (texture >= 0)
            {
                AddHelpPoints(survey.Entity.Position + new Vector3(x, 0, z), survey.ColorOf(texture), MostHelpPoints);
            }

            if (texture != rule.terrain_texture && (rule.terrain_texture2 < 0 || texture != rule.terrain_texture2))
            {
                return null;
            }

            lead += texture == rule.terrain_texture ? 1 : -1;
        }

        // A tie goes to the first layer: in a square of 2, two cells of each leave the lead at 0.
        // A side of 0 gives the rule's first layer untested, and a negative side always refuses.
        return side < 0 ? null : lead < 0 ? rule.terrain_texture2 : rule.terrain_texture;
    }

    /// <summary>
    /// Object and record are added together, which keeps the lists parallel. The record holds the
    /// template's own distance without min_distance, or 0 where the rule lists none.
    /// </summary>
    private void Plant(EnumObjectType kind, ClassCreateObject rule, int template, int texture, in RayHit ground, Entity? parent)
    {
        var lean = rule.normal ? Quaternion.FromTo(Vector3.Up, ground.Normal) : Quaternion.Identity;
        var tilt = Rand.InsideUnitCircle * rule.random_angle;
        // The turn and the small random tilt are applied first and the lean of the ground over
        // them, so the object turns about the slope's normal rather than the vertical.
        var made = rule.prefabs[template].Instantiate(
            ground.Point, lean * Quaternion.FromEuler(tilt.X, Rand.Range(0f, 360f), tilt.Y), parent);
        made.LocalScale = new Vector3(Rand.Range(rule.scale_min, rule.scale_max));
        ReturnObjects(kind).Add(made);
        AddObjectInfo(kind, rule.objects_index, template, texture, rule.distance.ElementAtOrDefault(template));
    }
}

namespace Oathfield.Scenes;

/// <summary>The steps of the two options that trade detail for speed.</summary>
public static class DetailPresets
{
    public const int DefaultBattle = 3;
    private const int GraphicsSteps = 15;
    private const int WordCount = 6;
    private const int DetailLevels = 5;

    /// <summary>From the plainest picture to the finest; the settings object keeps a list with the same numbers.</summary>
    public static ClassQuality[] Graphics() => [.. Enumerable.Range(0, GraphicsSteps).Select(step =>
    {
        int grade = step * (WordCount - 1) / (GraphicsSteps - 1);
        return new ClassQuality
        {
            name = $"Step {step + 1}",
            name_index = (int)OptionText.VeryLow + grade,
            quality = grade,
            water_quality = grade,
            camera_distance = 300 + 50 * step,
            rain_snow = 10 * step,
            trees = step >= 1,
            fog = step >= 3,
            shadows = true,
            storm = step >= 7,
            post_process = step >= 9,
        };
    })];

    /// <summary>From the cheapest soldiers to the fullest.</summary>
    public static ClassFightOpt[] Battles() =>
    [
        Battle(skipFrames: 4, lod: [1, 2, 3, 3], heardLevels: 2, shadedLevels: 0, quivers: false, stowed: false, dropped: false),
        Battle(skipFrames: 3, lod: [0, 2, 3, 3], heardLevels: 2, shadedLevels: 1, quivers: true, stowed: false, dropped: false),
        Battle(skipFrames: 2, lod: [0, 1, 2, 3], heardLevels: 2, shadedLevels: 2, quivers: true, stowed: false, dropped: true),
        Battle(skipFrames: 1, lod: [0, 1, 2, 3], heardLevels: 3, shadedLevels: 4, quivers: true, stowed: true, dropped: true),
    ];

    private static ClassFightOpt Battle(int skipFrames, int[] lod, int heardLevels, int shadedLevels, bool quivers, bool stowed,
        bool dropped) => new()
        {
            skip_frame_factor = skipFrames,
            lod = lod,
            lod_man = [.. Enumerable.Range(0, DetailLevels)
            .Select(level => new ClassFOLodMan { audio = level < heardLevels, shadow = level < shadedLevels })],
            visible_weapon_player = true,
            visible_quiver_player = true,
            visible_weapon = stowed,
            visible_quiver = quivers,
            visible_weapon_death = dropped,
            visible_shield_death = dropped,
        };
}

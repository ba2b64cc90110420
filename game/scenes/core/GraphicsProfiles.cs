/*
 * Supplies the quality and shader tables that CoreObjects.Settings hands to a new sc_settings.
 * Both are built afresh at each call, so callers share no entries.
 */
using Drel;

namespace Oathfield.Scenes;

/// <summary>What the graphics slider and the shader choice of the options select, from the plainest to the best.</summary>
public static class GraphicsProfiles
{
    /// <summary>
    /// Each index repeats the entry's place in the array, so an insertion means renumbering the
    /// entries after it. Entries of one level differ only in detailDistance, which falls as quality
    /// rises: 8 to 10 share level 3 and go from 1 to 0.9.
    /// </summary>
    public static sc_settings.ClassQuality[] Quality() =>
    [
        Profile(0, "Very low", level: 0, stamps: 256, detailDistance: 2.2f),
        Profile(1, "Very low", level: 0, stamps: 256, detailDistance: 2),
        Profile(2, "Low", level: 1, stamps: 512, detailDistance: 1.8f),
        Profile(3, "Low", level: 1, stamps: 512, detailDistance: 1.65f),
        Profile(4, "Low", level: 1, stamps: 512, detailDistance: 1.5f),
        Profile(5, "Medium", level: 2, stamps: 1024, detailDistance: 1.35f),
        Profile(6, "Medium", level: 2, stamps: 1024, detailDistance: 1.2f),
        Profile(7, "Medium", level: 2, stamps: 1024, detailDistance: 1.1f),
        Profile(8, "High", level: 3, stamps: 1024, detailDistance: 1),
        Profile(9, "High", level: 3, stamps: 1024, detailDistance: 0.95f),
        Profile(10, "High", level: 3, stamps: 1024, detailDistance: 0.9f),
        Profile(11, "Very high", level: 4, stamps: 2048, detailDistance: 0.85f),
        Profile(12, "Very high", level: 4, stamps: 2048, detailDistance: 0.8f),
        Profile(13, "Very high", level: 4, stamps: 2048, detailDistance: 0.7f),
        Profile(14, "Maximum", level: 5, stamps: 2048, detailDistance: 0.6f),
    ];

    /// <summary>
    /// Each entry keeps the switches of the one before and adds to them. The last sets no max_lod
    /// and so keeps the default of ClassShaders.
    /// </summary>
    public static sc_settings.ClassShaders[] Shaders() =>
    [
        new() { name = "Very low", max_lod = 100 },
        new() { name = "Low", max_lod = 200, occlusion = true },
        new() { name = "Medium", max_lod = 300, occlusion = true, smoothness = true },
        new() { name = "High", max_lod = 400, occlusion = true, smoothness = true, metallic = true, rain_effect = true },
        new() { name = "Maximum", occlusion = true, smoothness = true, metallic = true, rain_effect = true, normal = true },
    ];

    /// <summary>
    /// The division drops the remainder, so levels 0 to 5 give a water quality of 0, 0, 1, 1, 2 and
    /// 2.
    /// </summary>
    private static sc_settings.ClassQuality Profile(int index, string name, int level, int stamps, float detailDistance) => new()
    {
        index = index,
        name = name,
        quality = level,
        water_quality = level / 2,
        shadows_texture_resolution = stamps,
        lod_index = detailDistance,
    };
}

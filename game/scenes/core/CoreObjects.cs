using Drel;
using M_LG;
using M_Pool;

namespace Oathfield.Scenes;

/// <summary>The services that stand in every scene, and the templates of those that are made on first use.</summary>
public static class CoreObjects
{
    /// <summary>Every scene's builder calls this first.</summary>
    public static void Build()
    {
        Language();
        Settings();
    }

    public static sc_language Language()
    {
        var language = new sc_language();
        language.UpdateLanguages();
        return new Entity("Language").Add(language);
    }

    public static sc_settings Settings() => new Entity("Settings").Add(new sc_settings
    {
        graphics = { quality = GraphicsProfiles.Quality(), setting_shaders = GraphicsProfiles.Shaders() },
    });

    /// <summary>The background music of the campaign map or of a battle.</summary>
    public static musicScript Music(EnumMusicType playlist)
    {
        var player = new Entity("Music");
        return player.Add(new musicScript
        {
            type = playlist,
            audio_source = player.Add(new AudioSource { Spatial = false }),

            // The map has little else to be heard, and its music is then as loud as a battle.
            music = [Playlist(2.8f, "map-calm", "map-dark", "adventure-traveler", "serenity"), Playlist(0.6f, "battle")],
        });
    }

    private static ClassAudioArray Playlist(float volume, params string[] pieces) => new()
    {
        audios = [.. pieces.Select(piece => new ClassAudio { audio = Resources.Load<AudioClip>($"music/{piece}"), volume = volume })],
    };

    [Resource("PoolController")]
    private static Entity PoolController() =>
        new Entity("PoolController").Add(new sc_pool_controller { objects = new("projectiles/stuck", "projectiles/stuck-bloody") }).Entity;

    [Resource("LodController")]
    private static Entity LodController() => new Entity("LodController").Add<sc_lod_controller>().Entity;
}

namespace Oathfield.Scenes;

/// <summary>Mixes birds, wind and surf by the land around the player's army.</summary>
internal sealed class MapAmbience(Survey survey) : Component
{
    private const float Loudest = 0.35f;

    /// <summary>The share of the way to its new volume that a sound goes in a tick.</summary>
    private const float Easing = 0.02f;

    private AudioSource birds, wind, surf;

    protected override void OnStart() => (birds, wind, surf) = (Loop("birds"), Loop("wind"), Loop("sea"));

    protected override void OnFrame()
    {
        var rig = sc_global_game.instance.script_camera;
        var ground = survey.At(new Vector2(rig.Entity.Position.X, rig.Entity.Position.Z));
        float barren = Maths.Clamp01(3 * MathF.Max(ground.Desert, MathF.Max(ground.Snow, ground.Mountains)));
        float wet = Maths.Ease(60, 0, ground.Inland);
        float heard = rig.main_camera.IsRunning ? Loudest : 0;
        Fade(birds, heard * (1 - barren) * (1 - wet) * (0.5f + 0.5f * ground.Forest));
        Fade(wind, heard * (0.15f + 0.7f * barren + 0.3f * ground.Steppe));
        Fade(surf, heard * wet);
    }

    private static void Fade(AudioSource source, float volume) => source.Volume = float.Lerp(source.Volume, volume, Easing);

    private AudioSource Loop(string sound) => Entity.AddChild(sound).Add(new AudioSource
    {
        Clip = Resources.Load<AudioClip>($"sounds/{sound}"), Spatial = false, Loop = true, Volume = 0, PlayOnEnable = true,
    });
}

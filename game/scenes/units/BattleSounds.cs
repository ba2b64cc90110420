namespace Oathfield.Scenes;

/// <summary>The voices of soldiers and horses, and what one material sounds like on another.</summary>
public static class BattleSounds
{
    /// <summary>The throats of each body set: men, then women.</summary>
    private static readonly string[][] Throats = [["deep", "plain", "hoarse", "young"], ["woman"]];

    public static void Fill(sc_game game)
    {
        FillVoices(game);
        FillImpacts(game);
        FillAnimals(game);
        game.sound_release_bow = Clips("bow-draw");
        game.sound_destroy_shield = Clips("shield-breaks");
        game.sound_foot_step = Sets(
            "step-earth", "step-grass", "step-snow", "step-sand", "step-wood", "step-metal", "step-stone", "step-gravel");
    }

    private static void FillVoices(sc_game game)
    {
        game.sound_attack = Cries("effort");
        game.sound_hit_damage = Cries("pain");
        game.sound_death = Cries("death");
        game.sound_fire_damage = Cries("scream");
        game.sound_breath = Cries("breath");
        game.voice_laugh = Cries("laugh");
        game.voice_attack = Calls("attack");
        game.voice_attack_enemy = Calls("battle-cry");
        game.voice_cheer = Calls("cheer");
        game.voice_siege_force = Calls("hold");
        game.voice_command_attack = Calls("follow");
    }

    // A table's row is what was struck. Its columns are sword, axe, mace, wooden weapon, hand and arrow,
    // except between two weapons, where rows and columns are blade, metal, wood and hand.
    private static void FillImpacts(sc_game game)
    {
        game.sound_body_fall = BattleTables.Sounds(0.9f, "body-fall");
        game.sound_damage = Sets(
            "steel-on-flesh", "steel-on-leather", "arrow-in-flesh", "steel-on-mail", "steel-on-plate", "mace-on-plate");
        game.sound_damage[0].sound = Clips("steel-on-flesh", "steel-on-mail");
        game.damage_material = [new(0, 0, 1, 1, 1, 2), new(3, 3, 5, 1, 1, 2), new(4, 4, 5, 5, 1, 4)];

        game.sound_hit_shield = Sets("steel-on-shield", "steel-on-iron-shield", "wood-on-wood", "arrow-in-wood", "arrow-on-iron");
        game.shield_material = [new(1, 1, 1, 0, 2, 4), new(1, 1, 1, 0, 2, 4), new(0, 0, 0, 2, 2, 3), new(0, 0, 0, 2, 2, 3)];

        game.sound_hit_weapon = Sets("steel-on-steel", "steel-on-wood", "wood-on-wood", "steel-on-leather");
        game.weapon_material = [new(0, 0, 1, 3), new(0, 0, 1, 3), new(1, 1, 2, 3), new(3, 3, 3, 3)];

        game.sound_hit_other = Sets(
            "steel-on-earth", "steel-on-stone", "steel-on-wood", "steel-on-plate", "wood-on-wood", "steel-on-leather");
        game.other_material = [new(0, 0, 0, 0, 5, 0), new(1, 1, 1, 4, 5, 1), new(2, 2, 2, 4, 5, 2), new(3, 3, 3, 2, 5, 3)];
    }

    private static void FillAnimals(sc_game game)
    {
        game.sound_animal_idle = [Set("horse-snort", "horse-snort", "horse-whinny")];
        game.sound_animal_damage = Sets("horse-pain");
        game.sound_animal_death = Sets("horse-death");
        game.sound_animal_step = [new() { sound = Sets("stride-walk", "stride-canter", "stride-gallop") }];
    }

    private static AudioClip[] Clips(params string[] names) => Array.ConvertAll(names, name => Resources.Need<AudioClip>("sounds/" + name));

    // The sounds are mixed against each other where they are made, so all play at full volume.
    private static ClassAudioClip Set(params string[] variants) => new() { name = variants[0], volume = 1, sound = Clips(variants) };

    private static ClassAudioClip[] Sets(params string[] names) => Array.ConvertAll(names, name => Set(name));

    private static ClassAudioClip[] Cries(string cry) =>
        Array.ConvertAll(Throats, throats => Set(Array.ConvertAll(throats, throat => $"{throat}-{cry}")));

    /// <summary>Calls have no words, so one entry serves every language.</summary>
    private static ClassAudioClip2[] Calls(string call) => Array.ConvertAll(Cries(call), set => new ClassAudioClip2 { sound = [set] });
}

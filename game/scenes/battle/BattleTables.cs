namespace Oathfield.Scenes;

/// <summary>The battle manager's authored tables, which all battle scenes share.</summary>
public static class BattleTables
{
    public static void Fill(sc_game game)
    {
        game.game_mod_info = ModeRules.Table();
        game.game_setting.mod = [.. game.game_mod_info.Select(rules => new ClassGameModSetting { game_mod = rules.game_mod })];
        TeamLooks.Fill(game);
        SoldierTables.Fill(game);
        FigureTables.Fill(game);
        FillMasks(game);
        FillTemplates(game);
        WallEngines.Fill(game);
        FillSounds(game);
    }

    /// <summary>The ground and the filling of a health bar that is drawn on the screen.</summary>
    public static Texture[] BarPictures => [Ui.Picture("skin/groove")!, Ui.Picture("skin/filling")!];

    public static AudioClip Clip(string name) => Resources.Need<AudioClip>("sounds/" + name);

    public static ClassAudioClip Sounds(float volume, params string[] names) =>
        new() { name = names[0], volume = volume, sound = Array.ConvertAll(names, Clip) };

    private static void FillMasks(sc_game game)
    {
        game.layer_mask_kick = Layers.Kick;
        game.layer_mask_unit = Layers.Unit;
        game.layer_mask_swordsman = Layers.Swordsman;
        game.layer_mask_static = Layers.Static;
        game.layer_mask_static_default = Layers.StaticDefault;
        game.layer_mask_static_default_water = Layers.StaticDefaultWater;
        game.layer_mask_spawn = Layers.Spawn;
    }

    private static void FillTemplates(sc_game game)
    {
        EnumProjectile[] kinds = [.. Enum.GetValues<EnumProjectile>().Where(kind => kind != EnumProjectile.none)];
        game.textures = BarPictures;
        game.res_projectile = new([.. kinds.Select(kind => $"projectiles/{kind}")]);
        game.projectile = [.. kinds.Select(_ => new ClassTransformList())];
        game.res_object = new() { bomb = ObjectiveTemplates.Bomb, flag = ObjectiveTemplates.Flag, flag_base = "objectives/flag-stand" };
        game.explosion = [Resources.Need<Template>("explosions/blast")];
        game.res_explosion_effect = new("explosions/fireball");
        game.squad_catapult = new Template("Engine marker", EngineMarker);

        // By the engines' kill icons: catapult, ram, siege tower, bolt thrower, defence tower.
        game.res_texture_kill = new("icons/catapult", "icons/ram", "icons/siege-tower", "icons/crossbow", "icons/castle");
    }

    private static Entity EngineMarker()
    {
        var holder = new Entity("Engine marker");
        var marker = SquadMarker.Under(holder, size: 3, height: 4).Entity;
        marker.SetParent(null);
        holder.DestroyNow();
        return marker;
    }

    private static void FillSounds(sc_game game)
    {
        // In the order of EnumSoundEffect.
        game.sound_effect = [Clip("gain"), Clip("crowd-cheers"), Clip("horn-retreat"), Clip("coins"), Clip("sword-draw")];
        game.sound_horn = [Clip("horn-attack")];
        game.sound_stone_impact = [Clip("stone-on-ground")];
        game.sound_bomb_planted = [new() { audio = Clip("horn-attack"), volume = 0.9f }];

        // Row 0 for shafts, row 1 for thrown blades; then by surface: earth, grass, snow, sand, wood, metal, stone, gravel.
        game.sound_hit_projectile =
        [
            BySurface(soft: "arrow-in-earth", wood: "arrow-in-wood", metal: "arrow-on-iron", stone: "arrow-on-stone"),
            BySurface(soft: "steel-on-earth", wood: "steel-on-wood", metal: "steel-on-plate", stone: "steel-on-stone"),
        ];
    }

    private static ClassAudioClip2 BySurface(string soft, string wood, string metal, string stone) =>
        new() { sound = Array.ConvertAll([soft, soft, soft, soft, wood, metal, stone, soft], name => Sounds(0.8f, name)) };
}

namespace Oathfield.Scenes;

/// <summary>What the battle manager must be given for its soldiers and horses, besides the clip and weapon tables.</summary>
public static class SoldierTables
{
    public static void Fill(sc_game game)
    {
        game.man_object = Resources.Need<Template>(UnitTemplates.Soldier);
        game.horse_object = Resources.Need<Template>(UnitTemplates.Horse);
        game.player_material = PhysicsMaterials.Soldier;
        game.fire_man = UnitTemplates.Burning;
        game.smola_man = UnitTemplates.Scalded;
        game.take_object = CarriedObjects.Table();
        game.dynamic_shadow = BlobShadows.Shapes();
        BattleSounds.Fill(game);
    }
}

/// <summary>Makes a defence tower shoot at the soldiers below, with a crew or without.</summary>
public class sc_tower : SiegeBrain
{
    public MeshRenderer roof;
    public MeshRenderer body;
    public Vector3 enemy_angle;

    // For a scene's author; no rule reads this.
    public float enemy_distance;

    public void SetTowerMaterial(bool _roof, Material? _body, Material? _roof_material)
    {
        // The body and the engine's death_material get the same value, null included.
        body.Material = script_siege.death_material = _body;
        if (_roof)
        {
            roof.Material = _roof_material;
        }
        else
        {
            // Without a roof its whole entity is switched off and _roof_material is ignored; a
            // later call with a roof doesn't switch it on again.
            roof.Entity.Active = false;
        }
    }

    protected override void OnStart() => script_siege.find_enemy_timer = Rand.Range(1f, 3f);

    protected override void OnFrame()
    {
        var engine = script_siege;
        if (engine.death || BattleIsOver)
        {
            return;
        }

        if (engine.enemy_man.Alive())
        {
            var feet = engine.enemy_man.Entity.Position;
            enemy_distance = DistanceTo(feet);
            engine.target_point.Position = feet + ChestHeight;
            // Measured from shot_point to the chest, not from the tower to the feet, as
            // AllowsPitch has to judge the line of the shot.
            enemy_angle = Quaternion.Look(feet + ChestHeight - engine.shot_point.Position).Euler;
            if (engine.AllowsPitch(enemy_angle))
            {
                engine.Fire();
            }
        }

        // Runs even while a target lives, but stops with the engine's death or the battle's end.
        CountDownEnemySearch();
    }
}

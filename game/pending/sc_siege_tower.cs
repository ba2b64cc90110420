public partial class sc_siege_tower : Component
{
    public Entity[] target_point = [];
    public float platform_angle_open = -60;
    /// <summary>
    /// May be null, so test it before using the obstacle.
    /// </summary>
    public WayObstacle? stop_ob;
    public void Restart() => NotBuilt("sc_siege_tower.Restart");
}

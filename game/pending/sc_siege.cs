public partial class sc_siege : sc_unit
{
    public class ClassPlace
    {
        public Entity point;
        /// <summary>
        /// Both man and busy_man may be null, separately from each other, so test the one that is
        /// about to be used.
        /// </summary>
        public sc_man? man;
        public sc_man? busy_man;
        public int anim;
        public int man_id;
    }

    public ClassPlace[] place = [];
    /// <summary>
    /// Starts at 0, which is a valid index into place only once that array holds an element.
    /// </summary>
    public int controll_place;
    public float throttle;
    public float steer;

    public void UpdatePlaces() => NotBuilt("sc_siege.UpdatePlaces");

    public void SetViewID(NetView? _view, int _place) => NotBuilt("sc_siege.SetViewID");

    public void SetOwner() => NotBuilt("sc_siege.SetOwner");
    public int kill_icon;
    public ClassInventoryItem item = new();
    /// <summary>
    /// Starts at 999999 rather than at zero, so a siege engine whose count nobody sets still has
    /// projectiles.
    /// </summary>
    public int projectile_count = 999999;
    public sc_scuad_soldier? script_squad_gui;
    public void SetHealth(int _health) => NotBuilt("sc_siege.SetHealth");
    public void SetTeamSpawn(int _team) => NotBuilt("sc_siege.SetTeamSpawn");
    public enum EnumSiegeType { catapult, ram, siege_tower, balista, tower }
    public enum EnumTarget { none, man, siege, gate }
    /// <summary>
    /// Left unset, this is catapult, the first value of the enum, so another kind of engine must
    /// set it.
    /// </summary>
    public EnumSiegeType type;
    /// <summary>
    /// Left unset, this is none, which is the value 0 of EnumTarget.
    /// </summary>
    public EnumTarget main_target_type;
    /// <summary>
    /// May be null, as may target_point, whereas find_point and camera_point are declared as always
    /// present.
    /// </summary>
    public Entity? target;
    public Entity find_point;
    public float find_radius;
    public bool other_doing;
    public bool full;
    public bool activate;
    public bool controlled;
    public EnumCamera camera_type;
    public Entity camera_point;
    public Entity? target_point;
    public float range;
    public float range_min;
    public void Fire() => NotBuilt("sc_siege.Fire");
    public void NullEnemy() => NotBuilt("sc_siege.NullEnemy");
}

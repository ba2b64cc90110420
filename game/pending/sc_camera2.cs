public partial class sc_camera2 : Component
{
    public Entity camera_main_transform;

    public void SetRotationHor(float _rot) => NotBuilt("sc_camera2.SetRotationHor");

    public void ExplosionEffect(float power) => NotBuilt("sc_camera2.ExplosionEffect");
    public bool controll;
    public sc_exit_arrow? arrow;
    public bool mobile;
    /// <summary>
    /// The ! only quiets the compiler and checks nothing at run time, so a caller that reads this
    /// before an instance is stored may get null.
    /// </summary>
    public static sc_camera2 instance { get => Singleton<sc_camera2>.Value!; set => Singleton<sc_camera2>.Value = value; }
}

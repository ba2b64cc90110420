/// <summary>The campaign map's camera, as far as a save keeps it.</summary>
public partial class sc_global_camera : Component
{
    public float distance;

    public float GetAngle() => Entity.Euler.X;

    public void SetAngle(float angle) => Entity.Euler = new Vector3(angle, 0, 0);
}

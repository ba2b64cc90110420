public partial class drel_terrain : Component
{
    /// <summary>
    /// The position is not looked at: the answer is material 0 everywhere.
    /// </summary>
    public int GetPointMaterial(Vector3 _pos)
    {
        NotBuilt("drel_terrain.GetPointMaterial");
        return 0;
    }
    public void SetOptionsObjects() => NotBuilt("drel_terrain.SetOptionsObjects");
    public void SetOptionsShadows() => NotBuilt("drel_terrain.SetOptionsShadows");
}

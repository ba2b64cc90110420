public partial class drel_terrain : Component
{
    public int GetPointMaterial(Vector3 _pos)
    {
        NotBuilt("drel_terrain.GetPointMaterial");
        return 0;
    }
}

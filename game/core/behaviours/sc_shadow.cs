namespace M_SS;

/// <summary>Turns a blob shadow by chance, so that no two lie alike.</summary>
public class sc_shadow : Component
{
    protected override void OnStart() => Entity.LocalEuler += new Vector3(0, 0, Rand.Range(0, 360));
}

namespace Drel;

/// <summary>Stands on the oil pot's model and hands the events of its clip to the pot.</summary>
public class sc_oil_pot_animator : Component
{
    public sc_katel? script_katel;

    public void StartFire()
    {
        if (script_katel.Alive())
        {
            script_katel.StartFire();
        }
    }

    public void FireFalse()
    {
        if (script_katel.Alive())
        {
            script_katel.FireFalse();
        }
    }

    public void PlaySound(int _index)
    {
        if (script_katel.Alive())
        {
            script_katel.PlaySound(_index);
        }
    }
}

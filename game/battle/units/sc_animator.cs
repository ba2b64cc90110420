/// <summary>Passes the events of the animator's clips on to the soldier. Two layers may play one clip, so repeats are dropped.</summary>
public partial class sc_animator : Component
{
    private const float RepeatSeconds = 0.1f;

    public sc_man script_man;

    // Set while a repeat of the event is ignored.
    public bool event_de;
    public bool event_kf;
    public bool event_sk;
    public bool event_ek;
    public bool event_sh;
    public bool event_aa;
    public bool event_hf;
    public bool event_sws;
    public bool event_swf;

    public void DefenceEnemy()
    {
        if (Admit(ref event_de, nameof(EventDE)))
        {
            script_man.DefenceEnemy();
        }
    }

    public void KickFalse()
    {
        if (Admit(ref event_kf, nameof(EventKF)))
        {
            script_man.KickFalse();
        }
    }

    public void StartKick()
    {
        if (Admit(ref event_sk, nameof(EventSK)))
        {
            script_man.StartKick();
        }
    }

    public void EndKick()
    {
        if (Admit(ref event_ek, nameof(EventEK)))
        {
            script_man.EndKick();
        }
    }

    public void Shoot()
    {
        if (Admit(ref event_sh, nameof(EventSH)))
        {
            script_man.Shoot();
        }
    }

    public void ActivateArrow()
    {
        if (Admit(ref event_aa, nameof(EventAA)))
        {
            script_man.ActivateArrow();
        }
    }

    public void HitFalse()
    {
        if (Admit(ref event_hf, nameof(EventHF)))
        {
            script_man.HitFalse();
        }
    }

    public void SelectWeaponSound()
    {
        if (Admit(ref event_sws, nameof(EventSWS)))
        {
            script_man.SelectWeaponSound();
        }
    }

    public void SelectWeaponFalse()
    {
        if (Admit(ref event_swf, nameof(EventSWF)))
        {
            script_man.SelectWeaponFalse();
        }
    }

    public void ActivateArrowFalse() => script_man.ActivateArrowFalse();

    public void ActivateArrowFalse2() => script_man.ActivateArrowFalse2();

    public void BowReleaseSound() => script_man.BowReleaseSound();

    public void DoingLocalFalse() => script_man.DoingLocalFalse();

    public void Mount() => script_man.Mount();

    public void Dismount() => script_man.Dismount();

    public void EventDE() => event_de = false;

    public void EventKF() => event_kf = false;

    public void EventSK() => event_sk = false;

    public void EventEK() => event_ek = false;

    public void EventSH() => event_sh = false;

    public void EventAA() => event_aa = false;

    public void EventHF() => event_hf = false;

    public void EventSWS() => event_sws = false;

    public void EventSWF() => event_swf = false;

    protected override void OnCreate()
    {
        if (Get<Animator>() is var animator && animator.Alive())
        {
            animator.IkPass += script_man.LookAtAim;
        }
    }

    private bool Admit(ref bool blocked, string reset)
    {
        if (blocked)
        {
            return false;
        }

        blocked = true;
        Invoke(reset, RepeatSeconds);
        return true;
    }
}

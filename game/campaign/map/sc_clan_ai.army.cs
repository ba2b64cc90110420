/// <summary>A clan's armies of lords.</summary>
public partial class sc_clan_ai
{
    /// <summary>What an army marches for.</summary>
    public enum EnumArmyType
    {
        point = 0,
        defence = 1,
        attack = 2,
    }

    /// <summary>What an army is doing now.</summary>
    public enum EnumArmyCondition
    {
        idle = 0,
        wait = 1,
        go = 2,
        siege = 3,
    }

    /// <summary>Lords who march together until their time runs out. It is only the plan: each lord reads it and acts by himself.</summary>
    public class ClassArmy
    {
        /// <summary>The share of his soldiers that must be fit for a lord to lead an army, or to keep up with it.</summary>
        public const int FitToMarch = 30;

        private const float BaseLifetime = 120;

        public EnumArmyType type;
        public EnumArmyCondition condition;
        public sc_clan_ai clan_ai;
        /// <summary>What is left of its lifetime, and the whole of it.</summary>
        public float timer;
        public float timer_max;
        /// <summary>How long it still gathers.</summary>
        public float timer_wait;
        public Vector3 target_position;
        public Vector3 wait_position;
        public sc_global_unit? target;
        public sc_global_unit? leader;
        public List<sc_global_unit> units = [];

        /// <summary>An army that the player has only formed has no goal yet.</summary>
        public bool HasOrder => target_position != Vector3.Zero;

        /// <summary>Without help its lords will not dare to besiege their goal.</summary>
        public bool IsTooWeak => type == EnumArmyType.attack && target.Alive()
            && !sc_global_bot.Dares(units.Sum(lord => lord.OpenPower), target.power);

        internal Vector3 Middle => Drel.Functions.MiddlePos(units.ConvertAll(lord => lord.Entity));

        public int GetIndex() => clan_ai.armies.IndexOf(this);

        public int GetUnitsCount() => units.Sum(lord => lord.global_unit.unit_count);

        public int GetUnitsAliveCount() => units.Sum(lord => lord.global_unit.unit_alive_count);

        public void SetTarget(EnumArmyType _type, sc_global_unit _target)
        {
            SetTarget(_type, _target.Entity.Position);
            target = _target;
        }

        public void SetTarget(EnumArmyType _type, Vector3 _position)
        {
            (type, target, target_position) = (_type, null, _position);
            SetTimerDistance(BaseLifetime);
        }

        public void SetTimerDistance(float _base) =>
            SetTimer(Vector3.Distance(Middle, target_position) / 10 + _base + Rand.Range(0, _base));

        public void SetTimer(float _seconds) => timer = timer_max = _seconds;

        public void Command(EnumArmyCondition _condition) => condition = _condition;

        public void SetLeader(sc_global_unit _unit) => leader = _unit;

        public void SetBestLeader(bool _player)
        {
            var best = units
                .Where(lord => Marches(lord) && (_player || !lord.player) && lord.IsReadyAndRestoreSoldiers(FitToMarch))
                .MaxBy(lord => lord.global_unit.unit_alive_count);
            if (best.Alive())
            {
                SetLeader(best);
            }
        }

        public void AddUnits(List<sc_global_unit> _units)
        {
            _units.ForEach(lord => lord.script_move!.CreateArmy(this));
            units.AddRange(_units);
        }

        public void RemoveUnit(sc_global_unit _unit)
        {
            if (!units.Remove(_unit))
            {
                return;
            }

            Dismiss(_unit);
            if (units.Count == 0)
            {
                clan_ai.DestroyArmy(this);
            }
        }

        /// <summary>He marches with it no longer, and so cannot lead it.</summary>
        internal void Dismiss(sc_global_unit lord)
        {
            if (Marches(lord))
            {
                lord.script_move!.DestroyArmy();
            }

            if (ReferenceEquals(leader, lord))
            {
                leader = null;
                SetBestLeader(false);
            }
        }

        /// <summary>A lord who was sent away stays on the roll, and may have joined another army since.</summary>
        internal bool Marches(sc_global_unit lord) => lord.script_move!.Army == this;
    }
}

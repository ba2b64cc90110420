/// <summary>A clan's armies of lords, as a save keeps them. The planning that raises and leads them comes with the campaign map.</summary>
public partial class sc_clan_ai : Component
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

    public ClassClan clan;
    public sc_global_game script_game;
    public sc_info script_info;
    public List<ClassArmy> armies = [];

    /// <summary>An army that gathers among its lords; none of no lords. The player leads it only if that is asked for.</summary>
    public ClassArmy? CreateArmy(List<sc_global_unit> units, bool player)
    {
        if (units.Count == 0)
            return null;
        var army = new ClassArmy { clan_ai = this, units = [.. units], timer = 180, timer_max = 180, timer_wait = 30 };
        army.wait_position = script_game.GetPosition(army.Middle);
        army.SetBestLeader(player);
        army.condition = EnumArmyCondition.wait;
        armies.Add(army);
        return army;
    }

    /// <summary>Lords who march together, until their time runs out.</summary>
    public class ClassArmy
    {
        private const float BaseLifetime = 120;

        public EnumArmyType type;
        public EnumArmyCondition condition;
        public sc_clan_ai clan_ai;
        public float timer;
        public float timer_max;
        public float timer_wait;
        public Vector3 target_position;
        public Vector3 wait_position;
        public sc_global_unit? target;
        public sc_global_unit? leader;
        public List<sc_global_unit> units = [];

        internal Vector3 Middle => units.Aggregate(Vector3.Zero, (sum, lord) => sum + lord.Entity.Position) / units.Count;

        public void SetTarget(EnumArmyType _type, sc_global_unit _target)
        {
            SetTarget(_type, _target.Entity.Position);
            target = _target;
        }

        public void SetTarget(EnumArmyType _type, Vector3 _position)
        {
            (type, target, target_position) = (_type, null, _position);
            timer = timer_max = Vector3.Distance(Middle, target_position) / 10 + BaseLifetime + Rand.Range(0, BaseLifetime);
        }

        public void SetBestLeader(bool player)
        {
            var best = units
                .Where(lord => (player || !lord.player) && IsFit(lord.global_unit))
                .MaxBy(lord => lord.global_unit.unit_alive_count);
            if (best.Alive())
                leader = best;
        }

        private static bool IsFit(ClassGlobalMapUnit army) =>
            army.unit_count >= army.min_units && army.unit_alive_count >= 0.3f * army.unit_count;
    }
}

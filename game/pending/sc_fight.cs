public partial class sc_fight : Component
{
    public bool castle;
    public static sc_fight instance { get => Singleton<sc_fight>.Value!; set => Singleton<sc_fight>.Value = value; }

    /// <summary>
    /// The parameter is nullable, so callers may pass a missing unit without testing it first.
    /// </summary>
    public void DeathUnit(ClassFU? unit) => NotBuilt("sc_fight.DeathUnit");

    public void DeathHorse(ClassFU? unit) => NotBuilt("sc_fight.DeathHorse");
}

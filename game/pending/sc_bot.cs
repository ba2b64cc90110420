public partial class sc_bot : Component
{
    public sc_game script_game;
    public sc_man script_man;
    public bool other_doing;
    /// <summary>
    /// Starts true, so a new bot can command until something clears the flag.
    /// </summary>
    public bool can_command = true;
    public sc_bomb? enemy_bomb;

    public void SetKickTimer(float time) => NotBuilt("sc_bot.SetKickTimer");

    public void SetEnemy(sc_man enemy) => NotBuilt("sc_bot.SetEnemy");

    /// <summary>
    /// The result is read from script_man, so that field must be set first; the bot keeps no target
    /// position here.
    /// </summary>
    public Vector3 CalculateTargetPos()
    {
        NotBuilt("sc_bot.CalculateTargetPos");
        return script_man.target_position;
    }
    public EnumBotDoing doing;
}

/// <summary>
/// none comes first and so has value 0, which makes it the starting value of a bot's doing field
/// without an assignment.
/// </summary>
public enum EnumBotDoing { none, tactic_defence, tactic_attack, attack }

public partial class sc_man
{
    public void Defence(int _random, int _random_all) => NotBuilt("sc_man.Defence");
    public void Attack(int _random) => NotBuilt("sc_man.Attack");
    public void TacticCastle(int _team, int _random, int _random_all) => NotBuilt("sc_man.TacticCastle");
}

public partial class sc_squad_controll : Component
{
    public static sc_squad_controll instance => Singleton<sc_squad_controll>.Value!;
    public void Activate(bool activate) => NotBuilt("sc_squad_controll.Activate");
}

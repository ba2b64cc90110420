public partial class sc_bot : Component
{
    public sc_game script_game;
    public sc_man script_man;
    public bool other_doing;
    public bool can_command = true;
    public sc_bomb? enemy_bomb;

    public void SetKickTimer(float time) => NotBuilt("sc_bot.SetKickTimer");

    public void SetEnemy(sc_man enemy) => NotBuilt("sc_bot.SetEnemy");

    public Vector3 CalculateTargetPos()
    {
        NotBuilt("sc_bot.CalculateTargetPos");
        return script_man.target_position;
    }
}

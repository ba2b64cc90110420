/// <summary>Moves an army over the campaign map.</summary>
public partial class sc_global_move : Component
{
    public sc_global_game script_game;
    public sc_global_unit script_unit;
    public sc_global_bot? script_bot;
}

/// <summary>A lord's own mind on the campaign map.</summary>
public partial class sc_global_bot : Component;

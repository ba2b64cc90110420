/// <summary>The buttons over the map. Rows of <c>global_menu</c>.</summary>
public enum HudText
{
    Menu = 0,
    Map = 1,
    Squad = 2,
    States = 3,
    Save = 4,
    Player = 5,
}

/// <summary>The physics layers and tags by which fighters tell friend from foe.</summary>
public static class BattleLayers
{
    public const int LocalPlayer = 17;
    public const int RiderlessHorse = 15;
    public const int Shield = 31;

    public const string ShieldTag = "shield";
    public const string CrushingTag = "damage_object";

    /// <summary>The soldiers and ridden horses of a team.</summary>
    public static int Fighters(int team) => 11 + team;

    /// <summary>The melee triggers of a team.</summary>
    public static int Weapons(int team) => 13 + team;

    /// <summary>A part of a ship or an engine, which takes along what sticks in it and who lies on it.</summary>
    public static bool MayMove(Entity part) => part.Tag == "dinamic" || part.Root.Tag == "siege";
}

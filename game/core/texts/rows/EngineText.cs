/// <summary>Siege engines and how to serve them. Rows of <c>engines</c>.</summary>
public enum EngineText
{
    Catapult = 0,
    Ballista = 3,
    DefenceTower = 4,
    Oil = 5,
    Join = 6,
    Leave = 7,
    Aim = 8,
    Shoot = 9,
    Pour = 10,
    Spent = 11,
}

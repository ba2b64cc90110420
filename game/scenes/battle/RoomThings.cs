namespace Oathfield.Scenes;

/// <summary>What stands in an online battle, and who may bring it there.</summary>
public static class RoomThings
{
    /// <summary>Five times what a battle has. They push each other: a heap of hundreds brings every game to a standstill.</summary>
    private const int MostCatapults = 50;

    /// <summary>As many as a room has place for.</summary>
    private const int Any = int.MaxValue;

    /// <summary>A player makes only his record and his soldier; horses, engines and prizes are the master's business.</summary>
    public static IReadOnlyDictionary<string, (NetMaker Maker, int Most)> Makers { get; } = new Dictionary<string, (NetMaker, int)>
    {
        [ObjectiveTemplates.PlayerRecord] = (NetMaker.Player, Any),
        [UnitTemplates.Soldier] = (NetMaker.Player, Any),
        [UnitTemplates.Horse] = (NetMaker.Master, Any),
        [ObjectiveTemplates.Flag] = (NetMaker.Master, Any),
        [ObjectiveTemplates.Bomb] = (NetMaker.Master, Any),
        [Catapults.Light] = (NetMaker.Master, MostCatapults),
        [Catapults.Heavy] = (NetMaker.Master, MostCatapults),
        [WallEngines.Manned] = (NetMaker.Master, Any),
        [WallEngines.Tower] = (NetMaker.Master, Any),
        [WallEngines.RoofedTower] = (NetMaker.Master, Any),
    };
}

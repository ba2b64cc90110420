namespace Oathfield.Scenes;

/// <summary>What stands in an online battle, and who may bring it there.</summary>
public static class RoomThings
{
    /// <summary>A player makes only his record and his soldier; horses, engines and prizes are the master's business.</summary>
    public static IReadOnlyDictionary<string, NetMaker> Makers { get; } = new Dictionary<string, NetMaker>
    {
        [ObjectiveTemplates.PlayerRecord] = NetMaker.Player,
        [UnitTemplates.Soldier] = NetMaker.Player,
        [UnitTemplates.Horse] = NetMaker.Master,
        [ObjectiveTemplates.Flag] = NetMaker.Master,
        [ObjectiveTemplates.Bomb] = NetMaker.Master,
        [Catapults.Light] = NetMaker.Master,
        [Catapults.Heavy] = NetMaker.Master,
        [WallEngines.Manned] = NetMaker.Master,
        [WallEngines.Tower] = NetMaker.Master,
        [WallEngines.RoofedTower] = NetMaker.Master,
    };
}

namespace Oathfield.Scenes;

/// <summary>The player's side of a battle scene: camera, controls, screen and windows.</summary>
public static class BattleView
{
    public static void Build(sc_game game, Vector3 overlook, Vector3 target)
    {
        NotBuilt("the player's camera, controls and battle screen");
        var camera = new Entity("Camera") { Tag = Camera.MainTag, Position = overlook };
        camera.LookAt(target);
        camera.Add<Camera>();
    }
}

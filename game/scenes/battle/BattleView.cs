namespace Oathfield.Scenes;

/// <summary>The player's side of a battle scene: camera, controls, screen and windows.</summary>
public static class BattleView
{
    public static void Build(sc_game game)
    {
        NotBuilt("the player's camera, controls and battle screen");
        var camera = new Entity("Camera") { Tag = Camera.MainTag, Position = new Vector3(24, 9, -10) };
        camera.LookAt(Vector3.Zero);
        camera.Add<Camera>();
    }
}

using Oathfield.Engine.Hosting;

return Launcher.Run(args, title: "Oathfield", firstScene: "Menu", developerTools: Oathfield.Tools.SceneView.Install);

using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>The main menu's backdrop with no window before it, for working on it and for the store page.</summary>
[Scene("Backdrop")]
public sealed class BackdropViewer : Scene
{
    public override void Build() => MenuBackdrop.Build();
}

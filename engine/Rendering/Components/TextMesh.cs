using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>Words at a place in the world. They face the camera, and are set anew at their size on the screen, so they stay sharp.</summary>
public sealed class TextMesh : Renderer
{
    public string Text { get; set; } = "";

    public Color Color { get; set; } = Color.White;

    public float FontSize { get; set; } = 32;

    /// <summary>The letters' height in metres for each unit of font size, before the entity's scale.</summary>
    public float MetresPerUnit { get; set; } = 0.01f;

    public bool Bold { get; set; }

    public bool Underline { get; set; }

    /// <summary>Tags are shown as they stand: for whatever another player typed.</summary>
    public bool Plain { get; set; }

    public override void Show(RenderQueue queue) => NotBuilt("TextMesh");
}

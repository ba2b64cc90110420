using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>Shows a <see cref="Modelling.Terrain"/>. Its material comes from a <see cref="GroundPalette"/>.</summary>
public sealed class TerrainRenderer : Renderer
{
    public TerrainRenderer(Terrain terrain) => (Terrain, IsBackdrop) = (terrain, true);

    public Terrain Terrain { get; }

    public override void Show(RenderQueue queue) => Terrain.Show(queue, Entity.World, Material);
}

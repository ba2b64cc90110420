using Oathfield.Engine.Modelling;
using Climate = drel_landscape.EnumTerrainLandscape;

namespace Oathfield.Scenes;

/// <summary>
/// Ground of a scene's own shape in the looks of the battlefields: 1000 m around the origin, finest in the middle, with its
/// grass and the land beyond. It is only for the eye. At its edge the height should be about 6 m, where the background begins.
/// </summary>
public sealed class Countryside
{
    private const int PaintSamples = 800;
    private const int ChannelsPerMap = 4;

    private readonly Func<float, float, float> height;
    private readonly Terrain terrain;
    private readonly Texture[] controls;

    /// <summary>Keep it in a static field: its meshes and maps are made once, when they are first drawn.</summary>
    public Countryside(Func<float, float, float> height, Painter paint)
    {
        var maps = new Lazy<byte[][]>(() => Paint(paint));
        this.height = height;
        terrain = new Terrain(LandForms.Extent / 2f, 250, 0.16f, height, (_, _) => default);
        controls = [.. Enumerable.Range(0, 2)
            .Select(map => new Texture(PaintSamples, PaintSamples, () => maps.Value[map]) { Repeats = true })];
    }

    /// <summary>Lays <see cref="GroundLayer"/>s over a place, which begins as open ground, with <see cref="LandForms.Cover"/>.</summary>
    public delegate void Painter(float x, float z, Span<float> shares);

    /// <param name="look">Which of the climate's three looks.</param>
    /// <param name="beyond">The shape of the land on the horizon.</param>
    public Entity Build(Climate climate, int look, Relief beyond)
    {
        var (root, ground) = (new Entity("Countryside"), Dress(climate, look, beyond));
        root.Add(Surface()).Material = ground;
        Surround(root, ground, climate, look, beyond);
        return root;
    }

    public IEnumerable<Action> Preparations() => [terrain.Prepare, () => _ = controls[0].Pixels];

    /// <summary>The bare shape, which waits for a material from <see cref="Dress"/>.</summary>
    public TerrainRenderer Surface() => new(terrain);

    public Material Dress(Climate climate, int look, Relief beyond)
    {
        var dress = Climates.For(beyond)[(int)climate].textures[look];
        var ground = new Material("Ground") { Shading = Shading.Splat }
            .SetTexture("_Control1", controls[0]).SetTexture("_Control2", controls[1]).SetFloat("_Noise", dress.noise);
        drel_terrain.SetLayers(ground, dress.texture_samples, isBackground: false);
        Sward.Sow(ground, [.. dress.texture_samples.Select(layer => (int)layer.physic_material)], Vector3.Zero);
        return ground;
    }

    /// <summary>Adds the grass and the horizon.</summary>
    public void Surround(Entity root, Material ground, Climate climate, int look, Relief beyond)
    {
        var dress = Climates.For(beyond)[(int)climate].textures[look];
        root.Add(new Sward(height) { Material = ground });
        var background = dress.fon.Load()!.Instantiate(root).Get<drel_terrain_fon>()!;
        drel_terrain.SetLayers(background.mat_terrain!, dress.texture_samples_fon, isBackground: true);
    }

    /// <summary>The maps repeat, so that what lies below 0 is found at their far end.</summary>
    private static byte[][] Paint(Painter paint)
    {
        byte[][] maps = [new byte[PaintSamples * PaintSamples * ChannelsPerMap], new byte[PaintSamples * PaintSamples * ChannelsPerMap]];
        Parallel.For(0, PaintSamples, row =>
        {
            Span<float> shares = stackalloc float[LandForms.LayerCount];
            for (int column = 0; column < PaintSamples; column++)
            {
                shares.Clear();
                shares[(int)GroundLayer.Open] = 1;
                paint(PlaceOf(column), PlaceOf(PaintSamples - 1 - row), shares);
                for (int layer = 0; layer < shares.Length; layer++)
                {
                    maps[layer / ChannelsPerMap][(row * PaintSamples + column) * ChannelsPerMap + layer % ChannelsPerMap] =
                        (byte)(shares[layer] * byte.MaxValue);
                }
            }
        });
        return maps;

        static float PlaceOf(int sample) =>
            (sample + 0.5f - (sample < PaintSamples / 2 ? 0 : PaintSamples)) * LandForms.Extent / PaintSamples;
    }
}

/*
 * Builds a stretch of ground with two labelled rows of effects, small ones in front and large ones
 * behind, seen by a main camera and by one from above. Build sets up everything that stays; the
 * Replay component then starts the effects again at each interval and breaks a new mantlet.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.War;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>
/// Shows the particle effects side by side, with a portrait, a second camera and a shattering; all begin anew every few seconds.
/// </summary>
[Scene("Effects")]
public sealed class EffectsViewer : Scene
{
    private static readonly Countryside Lawn = new((_, _) => 0, (_, _, _) => { });

    /// <summary>
    /// Each name is both the resource under effects/ and the label on the ground; the order is that
    /// from left to right.
    /// </summary>
    private static readonly string[] Small = ["fire", "burning", "torch", "puff", "sparks", "blood", "splinters", "scalded"];
    private static readonly string[] Large = ["blaze", "smoke", "dust", "explosion", "splash", "oil"];

    public override void Build()
    {
        Lawn.Build(drel_landscape.EnumTerrainLandscape.SummerLandscape, 0, Relief.Plain);
        new Entity("Camera") { Tag = Camera.MainTag, Position = new(0, 2.6f, -7), Euler = new(4, 0, 0) }.Add<Camera>();
        var above = new Entity("From above") { Position = new(0, 30, 4), Euler = new(90, 0, 0) };
        // The inset takes a fifth of the width and a quarter of the height, up against the far end
        // of both axes.
        above.Add(new Camera { Orthographic = true, Depth = 1, Viewport = new(0.8f, 0.75f, 0.2f, 0.25f) });

        Line(Small, spacing: 1.6f, z: 0);
        Line(Large, spacing: 8, z: 20);
        var ring = new Material { Shading = Shading.Flat, MainTexture = Resources.Need<Texture>("skin/ring"), Color = Color.Red };
        new Entity("Marker") { Position = new(0, 0.3f, 4), Euler = new(90, 0, 0), LocalScale = new(3) }.Show(Meshes.Quad, ring);
        new Entity("Show").Add<Replay>();
    }

    private static void Line(string[] effects, float spacing, float z)
    {
        foreach (var (i, name) in effects.Index())
        {
            // The row is centred on x = 0: eight effects at a spacing of 1.6 run from -3.5 * 1.6 =
            // -5.6 to 5.6. Oil starts at a height of 7, so that it has room to fall.
            var place = new Vector3((i - (effects.Length - 1) / 2f) * spacing, name == "oil" ? 7 : 0.4f, z);
            Resources.Need<Template>($"effects/{name}").Instantiate(place, Quaternion.Identity);
            // The label lies on the ground a step nearer to the main camera than its effect. Its
            // size grows with the spacing, 16 in front and 80 behind.
            new Entity(name) { Position = place.WithY(0) + Vector3.Back }.Add(
                new TextMesh { Text = name, FontSize = spacing * 10, Underline = z > 0 });
        }
    }

    private sealed class Replay : Component
    {
        private const float Interval = 4;

        private readonly Texture portrait = Portraits.Of(Model.Of(Tent.Pavilion), new Material { Color = Color.Hex(0x3A5C8C) });

        protected override void OnStart() => InvokeRepeating(nameof(Again), 0, Interval);

        protected override void OnGui() => Gui.DrawTexture(new Rect(8, 8, portrait.Width, portrait.Height), portrait);

        private void Again()
        {
            // The walk goes over a copy, so the stage's roots may change meanwhile. Only the first
            // particle system under each root is played, and roots without one are passed over.
            foreach (var root in Stage.Current.Roots.ToArray())
            {
                root.GetAllInChildren<ParticleSystem>().Take(1).ToList().ForEach(effect => effect.Play());
            }

            // Every round needs a mantlet of its own, as the last one has been broken.
            var mantlet = new Entity("Mantlet") { Position = new(3, 0, 5) }.Show(SiegeWorks.Mantlet);
            _ = mantlet.Model!.Geometry;
            Shatter.Break(mantlet.Entity, Vector3.Forward, drop: 0);
        }
    }
}

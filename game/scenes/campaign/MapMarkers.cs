/*
 * Makes the marker entities of the campaign map in code: rings that turn on the ground, icons that
 * face the camera, and the dust and score of a fight. The factories return roots that their
 * callers place and, for Destination and Highlight, switch on; small private components then keep
 * the parts up to date by reading the game's state each frame. Circle and Sign are the shared
 * pieces. Circle's ring has radius 1, so a root's scale is the radius of the ring on it.
 */
using Oathfield.Art.Models.Nature;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>The signs on the campaign map: where the player is going, where his task lies, where armies fight.</summary>
public static class MapMarkers
{
    /// <summary>
    /// PieceLook also measures the slope under an army over this reach. The inner edge in BaseRing
    /// is a fixed 3.1, so a change here moves the outer edge only.
    /// </summary>
    public const float BaseRadius = 3.5f;

    public static readonly Colour Gold = 0xF0C85C;

    /// <summary>
    /// White, for the material to tint. The band is full within 0.04 of radius 0.9 and gone at
    /// 0.055. Near either axis it is cut, which leaves four arcs: (0.9, 0) is clear, while (0.64,
    /// 0.64) is solid.
    /// </summary>
    private static readonly Texture Ring = Texture.Painted(256, 256, static (u, v) =>
    {
        var spot = new Vector2(u - 0.5f, v - 0.5f) * 2;
        float band = Maths.Ease(0.055f, 0.04f, MathF.Abs(spot.Length() - 0.9f));
        float gaps = Maths.Ease(0.08f, 0.1f, MathF.Min(MathF.Abs(spot.X), MathF.Abs(spot.Y)));
        return new Color(1, 1, 1, band * gaps);
    });

    /// <summary>The ring around an army's feet, tinted. It reaches into the ground, which is seldom level.</summary>
    public static Model Base { get; } = Model.Of(BaseRing);

    public static Entity Destination()
    {
        var root = new Entity("Destination") { Active = false };
        var ring = Circle(root, Gold.ToColor(0.9f));
        ring.Entity.LocalPosition = new Vector3(0, -0.15f, 0);
        // It sits on the root and switches only the renderer, so it goes on running while the ring
        // is hidden.
        root.Add(new WhileMarching(ring));
        return root;
    }

    public static Entity Highlight()
    {
        var root = new Entity("Highlight") { Active = false };
        Circle(root, Color.White.WithAlpha(0.55f));
        return root;
    }

    /// <summary>The rules scale it to three times its place's radius.</summary>
    public static Entity Task()
    {
        var root = new Entity("Task marker");
        // Sign draws at its own size whatever the scale above it, so the root's scale raises the
        // icon without enlarging it.
        root.AddChild("sign", new Vector3(0, 0.7f, 0)).Add(new Sign("scroll", 6));
        // The parent is the turning entity, which is scaled in place of the quad. For a place of
        // radius 10 the root's scale is 30 and the ring's radius 18.6.
        var ring = Circle(root, Color.Hex(0xFFB840, 0.55f)).Entity.Parent!;
        (ring.LocalPosition, ring.LocalScale) = (new Vector3(0, -0.1f, 0), new Vector3(0.62f));
        return root;
    }

    public static Entity Fight()
    {
        var root = new Entity("Map fight");
        // All that is seen hangs here, so that AmongFighters can move it while the root stays
        // where the rules put it.
        var look = root.AddChild("look");
        look.AddChild("sign", new Vector3(0, 11, 0)).Add(new Sign("attack", 6));
        // The clouds start 60 degrees apart, and the middle one turns against the other two, so
        // they never move as one.
        for (int cloud = 0; cloud < 3; cloud++)
        {
            var dust = look.AddChild("dust");
            dust.Show(Weather.Dust, 0xC8B494);
            dust.LocalEuler = new Vector3(0, cloud * 60, 0);
            dust.Add(new sc_enemy_point { plane = dust, speed = cloud == 1 ? -50 : 35 });
        }

        var score = MapPieces.Label(look, LabelRank.Score);
        (score.PlateInk, score.Leeway) = (static _ => Color.Hex(0x1C120A), 1);

        // The rules hang the first names 1 above and 4.2 below it; its own words go halfway between.
        (score.Entity.LocalPosition, score.Offset, score.Bold) = (new Vector3(0, 24, 0), new Vector3(0, -1.6f, 0), true);
        score.Entity.Add<EvenOnScreen>();
        // The fight component is made first, as AmongFighters reads its lists of units.
        look.Add(new AmongFighters(root.Add(new sc_global_fight { name_text = score })));
        return root;
    }

    private static void BaseRing(MeshBuilder mesh)
    {
        mesh.Shadowless = true;
        mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
        // Radius and height, from the foot of the outer wall over the rim at 0.4 to the foot of
        // the inner one. Both feet go 1.2 down to stay buried on uneven ground.
        Vector2[] profile = [new(BaseRadius, -1.2f), new(BaseRadius, 0.25f), new(3.3f, 0.4f), new(3.1f, 0.3f), new(3.1f, -1.2f)];
        mesh.Sheet(32, profile.Length - 1, Vector2.One, (u, v) =>
        {
            // v picks one of the five points: 0.5 gives index 2. Rounding keeps a product just
            // under a whole number from falling to the point before.
            var (point, (sin, cos)) = (profile[(int)MathF.Round(v * (profile.Length - 1))], MathF.SinCos(u * MathF.Tau));
            return new Vector3(cos * point.X, point.Y, sin * point.X);
        }, twoSided: true);
    }

    /// <summary>A turning ring of radius 1 that no hill hides.</summary>
    private static MeshRenderer Circle(Entity parent, Color color)
    {
        // Two entities, because the outer one spins about the vertical while the inner keeps the
        // tilt that lays the quad flat. The quad is 1 wide, so doubling it gives radius 1.
        var turning = parent.AddChild("turning");
        turning.Add(new sc_enemy_point { plane = turning, speed = 25 });
        var ring = turning.AddChild("ring");
        (ring.LocalEuler, ring.LocalScale) = (new Vector3(90, 0, 0), new Vector3(2));
        return ring.Show(Meshes.Quad, new Material("Ring") { Shading = Shading.Overlay, MainTexture = Ring, Color = color });
    }

    private sealed class WhileMarching(MeshRenderer ring) : Component
    {
        /// <summary>
        /// Without a script_move the pattern fails and the ring is hidden.
        /// </summary>
        protected override void OnLateFrame() => ring.Enabled = sc_global_player.instance.script_move is { move: true };
    }

    /// <summary>Keeps a fight's signs between the figures that began it.</summary>
    private sealed class AmongFighters(sc_global_fight fight) : Component
    {
        protected override void OnFrame()
        {
            // Both sides need at least one unit; until then, or once a list is empty, the signs
            // stay where they last were.
            if (fight is { units_all_1: [var attacker, ..], units_all_2: [var defender, ..] })
            {
                Entity.Position = (attacker.ShownPosition + defender.ShownPosition) / 2;
            }
        }
    }

    /// <summary>Labels keep their size at every zoom, so the gaps between them must too.</summary>
    private sealed class EvenOnScreen : Component
    {
        protected override void OnFrame()
        {
            const float TrueSizeAt = 96;
            var eye = sc_global_game.instance.script_camera.camera_main.Position;
            // At a distance of 96 the scale is 1, at 192 it is 2, so the label's offset looks
            // equally large from both.
            Entity.LocalScale = new Vector3(Vector3.Distance(Entity.Position, eye) / TrueSizeAt);
        }
    }

    /// <summary>An icon that faces the camera and bobs.</summary>
    private sealed class Sign(string icon, float size) : Renderer
    {
        private readonly Appearance look = Appearance.Of(new Material(icon) { Shading = Shading.Overlay, MainTexture = Ui.Picture(icon) });

        /// <summary>
        /// The quad takes the camera's own rotation, and the bob is added afterwards in world
        /// space, so it stays vertical. It swings 0.6 each way, once in about 105 ticks.
        /// </summary>
        public override void Show(RenderQueue queue) => queue.Add(
            Meshes.Quad,
            Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(queue.View.Camera.Rotation)
                * Matrix4x4.CreateTranslation(Entity.Position + Vector3.Up * 0.6f * MathF.Sin(queue.Tick * 0.06f)),
            look);
    }
}

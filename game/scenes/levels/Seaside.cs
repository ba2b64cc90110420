using Oathfield.Art.Models.Harbour;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>What the levels on the water share. The sea is at height 0 and opens towards +z, as on every coast.</summary>
internal static class Seaside
{
    private const float Edge = LandForms.Extent / 2f;

    /// <summary>Water shallower than this can be waded; no way leads over the bed below it.</summary>
    private const float Wading = 1.2f;

    /// <summary>Keep it in a static field.</summary>
    public static Model Sheet(Func<float, float, float> height) => WaterSheet.Over(height, reach: 2600, deep: 4.5f, even: 0.07f);

    /// <summary>Adds the water, its sound and its gulls to a level whose ground is built.</summary>
    /// <param name="swell">Metres from the level to a crest.</param>
    public static void Build(sc_game game, Model sheet, float swell)
    {
        // Whoever goes indoors leaves the ground behind, and with it the surf.
        var sea = Entity.FindByName("Ground")!.AddChild("Sea");
        sea.Layer = Layers.Water;
        var water = new Material("Sea").SetFloat("_Scale", 1.6f).SetFloat("_Swell", swell).SetFloat("_Mirror", 1);
        sea.Show(sheet, water).IsBackdrop = true;
        sea.Add(new BoxCollider { Center = new(0, -1, 0), Size = new(LandForms.Extent, 2, LandForms.Extent) });
        sea.Add(new WaterColour(game, water));
        sea.Add<Lifeline>();
        Ambience(sea, "sea");
        Ways.Area = Ways.Area with { Min = Ways.Area.Min.WithY(-Wading) };
    }

    public static void Ambience(Entity holder, string sound) => holder.Add(new AudioSource
    {
        Clip = Resources.Load<AudioClip>($"sounds/{sound}"), Spatial = false, Loop = true, Volume = 0.5f, PlayOnEnable = true,
    });

    /// <summary>Leads a level's own heights over into those of the coast on the horizon.</summary>
    public static float JoinHorizon(float x, float z, float height)
    {
        float beyond = LandForms.Shore(x, MathF.Max(z, -Edge)) + 6 * Maths.Ease(LandForms.ShoreDistance - 40, -Edge * 1.2f, z);
        return float.Lerp(height, beyond, Maths.Ease(Edge - 110, Edge - 10, MathF.Max(MathF.Abs(x), MathF.Abs(z))));
    }

    /// <summary>Dry patches, woods, sand at the water and rock where it is steep.</summary>
    public static void Paint(float x, float z, Span<float> shares, Func<float, float, float> heightAt, float woods)
    {
        var (height, ragged) = (heightAt(x, z), Noise.Layered(x / 7, z / 7, 2, 5) - 0.5f);
        if (height < -5)
        {
            LandForms.Cover(shares, GroundLayer.Beach, 1);
            return;
        }

        float slope = new Vector2(heightAt(x + 1, z) - height, heightAt(x, z + 1) - height).Length();
        LandForms.Cover(shares, GroundLayer.Dry, Maths.Ease(0.45f, 0.75f, Noise.Layered(x / 34, z / 34, 3, 6) + 0.3f * ragged));
        LandForms.Cover(shares, GroundLayer.Woods, woods);
        LandForms.Cover(shares, GroundLayer.Beach, Maths.Ease(1.9f, 1.4f, height + 0.5f * ragged));
        LandForms.Cover(shares, GroundLayer.Rock, Maths.Ease(0.55f, 0.85f, slope + 0.5f * ragged));
    }

    /// <summary>Something that rides the waves, and that nobody can board.</summary>
    public static Entity Float(Action<MeshBuilder> model, float x, float z, float yaw, Colour paint, float tossing = 1)
    {
        var boat = new Entity("Boat") { Position = new Vector3(x, 0, z), Euler = new Vector3(0, yaw, 0) };
        return boat.AddChild("Hull").Show(model, paint).Entity.Add(new Tossing(x + z, tossing)).Entity;
    }

    public static void Beacon(Site site, Vector3 foot)
    {
        site.Put(Art.Models.Kit.KitPiece.Of(Waterfront.Beacon), foot);
        Workshop.Effect(site.Entity, "fire", foot + Vector3.Up * 16.7f, size: 2.6f);
    }

    /// <summary>Strews rocks where the sea meets the land. They are not solid: allow them only where nobody walks.</summary>
    public static void Crags(Func<float, float, float> height, float reach, float largest, Func<float, float, bool> where) =>
        new Entity("Crags").Add<Scenery>().Scatter([Model.Of(Waterfront.Skerry)], Vector2.Zero, reach, tries: 12000,
            height, (x, z) => where(x, z) && height(x, z) is > -2.5f and < 1 ? 1 : 0, largest / 3, largest);

    public static void Gulls(Vector3 centre, int count)
    {
        var flock = new Entity("Gulls") { Position = centre };
        for (int bird = 0; bird < count; bird++)
        {
            flock.AddChild("Gull").Show(Waterfront.Gull).Entity.Add(new Wheeling(bird));
        }
    }

    private sealed class Tossing(float phase, float strength) : Component
    {
        protected override void OnFrame()
        {
            float time = Time.Now + phase;
            Entity.LocalPosition = Vector3.Up * 0.08f * MathF.Sin(time * 1.2f);
            Entity.LocalEuler = new Vector3(1.5f * MathF.Sin(time * 1.1f), 0, 3.5f * MathF.Sin(time * 0.83f)) * strength;
        }
    }

    /// <summary>Each gull has a circle of its own, and leans into it.</summary>
    private sealed class Wheeling(int bird) : Component
    {
        private const float Speed = 6;
        private const float WingBeat = 7;

        private readonly float radius = 9 + 26 * Noise.At(bird, 1);
        private readonly int way = bird % 3 == 0 ? -1 : 1;

        protected override void OnFrame()
        {
            float angle = way * Time.Now * Speed / radius + bird * 2.4f;
            var (sin, cos) = MathF.SinCos(angle);
            Entity.LocalPosition = new Vector3(sin * radius, 9 * Noise.At(bird, 2) + 1.5f * MathF.Sin(angle * 2), cos * radius);
            Entity.LocalEuler = new Vector3(0, angle * Maths.RadToDeg + way * 90, way * -18);
            Entity.LocalScale = new Vector3(1, 1.2f + MathF.Sin(Time.Now * WingBeat + bird), 1);
        }
    }
}

/// <summary>Keeps water in the colours of the battle's land, which is chosen only when the game starts.</summary>
file sealed class WaterColour(sc_game game, Material water) : Component
{
    private int? landscape;

    protected override void OnLateFrame()
    {
        if (landscape != game.level_info.landscape)
        {
            landscape = game.level_info.landscape;
            FieldAir.Dye(water, LevelGround.ClimateOf(game.level_info.landscape));
        }
    }
}

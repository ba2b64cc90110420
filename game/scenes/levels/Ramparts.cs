using Oathfield.Art.Models.Kit;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>What a stretch of curtain wall is.</summary>
public enum Stretch
{
    /// <summary>Plain wall; the plain stretches of one curtain share the length that the others leave.</summary>
    Plain,

    /// <summary>Plain wall under a timber gallery.</summary>
    Roofed,
    Gatehouse,
    Bastion,
    Postern,

    /// <summary>Stairs that climb in the direction in which the curtain is laid.</summary>
    Stairs,
    StairsBack,

    /// <summary>Stairs with a breach in the parapet above them.</summary>
    Breach,
    BreachBack,
}

/// <summary>Lays a ring of walls on level ground at height 0, and remembers the places in it that a siege is fought over.</summary>
public sealed class Ramparts(Site site)
{
    private const float LongestPlain = 14;

    /// <summary>A plain stretch of this length has room for stores within and ivy without.</summary>
    private const float ShortestDressed = 9;

    private const float TowerRadius = 4.4f;

    public Entity Gatehouse { get; private set; }

    public List<Entity> Bastions { get; } = [];

    public List<Entity> Breaches { get; } = [];

    public List<Entity> PosternDoors { get; } = [];

    /// <summary>The places behind the embrasures, with their yaw as the fourth value.</summary>
    public List<Vector4> Posts { get; } = [];

    /// <summary>One straight curtain between the middles of two towers. Go round clockwise, as seen from above.</summary>
    public void Curtain(Vector2 from, Vector2 to, params Stretch[] stretches)
    {
        var (start, way) = (new Vector3(from.X, 0, from.Y), new Vector3(to.X - from.X, 0, to.Y - from.Y));
        float plain = (way.Length() - stretches.Sum(LengthOf)) / stretches.Count(IsPlain);
        var (laid, parts) = (0f, (int)MathF.Ceiling(plain / LongestPlain));
        foreach (var stretch in stretches.SelectMany(stretch => Enumerable.Repeat(stretch, IsPlain(stretch) ? parts : 1)))
        {
            float length = IsPlain(stretch) ? plain / parts : LengthOf(stretch);
            Lay(stretch, length, start + way.Normalized * (laid + length / 2), way.Heading - 90);
            laid += length;
        }
    }

    /// <summary>A corner tower. It swallows the ends of its curtains, so lay those first.</summary>
    public void Tower(float x, float z, float height, bool roofed = true)
    {
        site.Put(Towers.Round(TowerRadius, height, roofed), x, z);
        site.Put(Trimmings.Ivy(x < 0 ? 11 : 8, TowerRadius), x, z, new Vector3(x, 0, z - 60).Heading);
        Posts.RemoveAll(post => Vector2.Distance(new(post.X, post.Z), new(x, z)) < TowerRadius + 1.5f);
    }

    private static bool IsPlain(Stretch stretch) => stretch is Stretch.Plain or Stretch.Roofed;

    private static float LengthOf(Stretch stretch) => stretch switch
    {
        Stretch.Plain or Stretch.Roofed => 0,
        Stretch.Gatehouse => Towers.GatehouseLength,
        Stretch.Bastion => Walls.BastionLength,
        Stretch.Postern => Walls.PosternLength,
        _ => Walls.StairLength,
    };

    private void Lay(Stretch stretch, float length, Vector3 at, float yaw)
    {
        bool isBreach = stretch is Stretch.Breach or Stretch.BreachBack;
        var piece = stretch switch
        {
            Stretch.Plain or Stretch.Roofed => Walls.Plain(MathF.Round(length, 2)),
            Stretch.Gatehouse => Towers.Gatehouse,
            Stretch.Bastion => Walls.Bastion,
            Stretch.Postern => Walls.Postern,
            _ => Walls.Stairs(stretch is Stretch.Stairs or Stretch.Breach ? 1 : -1, isBreach),
        };
        var laid = site.Put(piece, at, yaw);
        Posts.AddRange(piece.Posts.Select(post => new Vector4(laid.PointToWorld(post.AsVector3()), yaw + post.W)));
        if (isBreach)
        {
            Breaches.Add(laid);
        }
        else if (stretch == Stretch.Gatehouse)
        {
            Gatehouse = laid;
        }
        else if (stretch == Stretch.Bastion)
        {
            Bastions.Add(laid);
        }
        else if (stretch == Stretch.Postern)
        {
            PosternDoors.Add(site.Put(Walls.PosternDoor, at, yaw));
        }
        else if (stretch == Stretch.Roofed)
        {
            site.Put(Trimmings.Hoarding(MathF.Round(length, 2)), at, yaw);
        }
        else if (stretch == Stretch.Plain && length >= ShortestDressed)
        {
            Dress(laid, yaw);
        }
    }

    private void Dress(Entity wall, float yaw)
    {
        float chance = Noise.At((int)wall.Position.X, (int)wall.Position.Z);
        if (chance < 0.6f)
        {
            site.Put(Trimmings.Ivy(6), wall.PointToWorld(new Vector3((chance - 0.3f) * 8, 0, Walls.HalfThick)), yaw);
        }

        site.Put(chance > 0.4f ? Trimmings.LeanTo : Trimmings.Ivy(6), wall.PointToWorld(Vector3.Back * Walls.HalfThick), yaw + 180);
    }
}

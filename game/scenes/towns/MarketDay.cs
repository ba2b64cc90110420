using Oathfield.Art.Models.Kit;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>Sets out what stands on a level's squares only while it is visited. Places are in x and z.</summary>
public sealed class MarketDay(Site site, Style land)
{
    /// <summary>Beasts stand on the paving, which lies a little over the ground.</summary>
    private const float Underfoot = 0.03f;

    private static readonly Vector3[] FoldPlaces = [new(-1, 0, -0.6f), new(0.9f, 0, 0.6f), new(-0.8f, 0, 0.65f), new(1, 0, -0.6f)];

    private int beasts;

    public static KitPiece Greengrocer { get; } = Market.Booth(3, "cabbage", "carrots", "apples", "pumpkin");

    public static KitPiece Baker { get; } = Market.Booth(2, "bread", "cob", "cheese", "flat-bread");

    public static KitPiece Draper { get; } = Market.Booth(1, "silk", "cloth", "wool", "furs");

    public static KitPiece Butcher { get; } = Market.Booth(0, "meat", "sausage", "roast", "links");

    public static KitPiece Fishmonger { get; } = Market.Booth(1, "fish", "smoked-fish", "salt");

    public static KitPiece Potter { get; } = Market.Spread(1, "pottery", "oil", "milk", "wine");

    public static KitPiece Spicer { get; } = Market.Spread(0, "spice", "rice", "honey", "flour");

    public static KitPiece Barrow { get; } = Market.Barrow("pumpkin", "cabbage", "sack");

    public void Put(params (KitPiece Piece, float X, float Z, float Yaw)[] things) =>
        Array.ForEach(things, thing => site.Put(thing.Piece, thing.X, thing.Z, thing.Yaw));

    /// <summary>Poles at these places, and pennons from each to the next.</summary>
    public void Pennons(params Vector2[] places)
    {
        Vector3[] tops = [.. places.Select(place => site.Put(Market.Pole, place.X, place.Y).Position + Vector3.Up * Market.PoleHeight)];
        foreach (var (from, to) in tops.Zip(tops.Skip(1)))
        {
            float span = MathF.Round(Vector3.Distance(from, to), 1);
            site.Put(Trimmings.Bunting(span, gathered: true), (from + to) / 2, (to - from).Heading - 90);
        }
    }

    /// <summary>Four beasts for sale. The south keeps goats in place of swine.</summary>
    public void Fold(string kind, float x, float z, float yaw)
    {
        var fold = site.Put(Market.Fold, x, z, yaw);
        site.Put(Furniture.Straw(3.7f, 2.7f, stalks: 70), fold.Position + Vector3.Up * Underfoot, yaw);
        foreach (var (number, place) in FoldPlaces.Index())
        {
            Beast(land.IsSouthern && kind == "pig" ? "goat" : kind, fold, place, 70 + number * 170);
        }
    }

    /// <summary>Two pack animals of the land at a rail.</summary>
    public void Hitch(float x, float z, float yaw)
    {
        var rail = site.Put(Market.HitchingRail, x, z, yaw);
        Beast("donkey", rail, new Vector3(-0.8f, 0, 0.1f), 8);
        Beast(land.IsSouthern ? "camel" : "mule", rail, new Vector3(0.8f, 0, -0.1f), -6);
    }

    /// <summary>A few birds that scratch about a place and hinder nobody.</summary>
    public void Fowl(string kind, float x, float z)
    {
        var yard = site.Put(Furniture.Straw(2, 2, stalks: 14), x, z);
        for (int bird = 0; bird < 4; bird++)
        {
            Beast(kind, yard, Quaternion.FromEuler(0, bird * 100, 0) * Vector3.Forward * (0.4f + Noise.At(bird, beasts)), bird * 137);
        }
    }

    private void Beast(string kind, Entity ground, Vector3 place, float yaw) => Resources.Need<Template>($"animal/{kind}/v{beasts++ % 2}")
        .Instantiate(Room.Spot(ground, place + Vector3.Up * Underfoot, yaw));
}

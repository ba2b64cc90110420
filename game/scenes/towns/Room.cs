using Oathfield.Art.Models.Kit;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>Builds the template of an interior: walls with the door at -z, furniture, lights, and places for people.</summary>
internal sealed class Room
{
    /// <summary>The daylight comes aslant through the windows at +x; the rest is what walls and flames throw back.</summary>
    public static readonly Atmosphere Air = Atmosphere.Studio with
    {
        SunYaw = 104,
        SunHeight = 27,
        SkyLight = new Colour(204, 202, 206).Light(0.8f),
        GroundLight = new Colour(210, 190, 164).Light(0.6f),
        Zenith = new Colour(214, 228, 244).Light(1.4f),
        Horizon = new Colour(255, 240, 214).Light(1.4f),
        Clouds = 0,
    };

    private static readonly Color Flame = Color.Hex(0xFFCC98);

    private static readonly ClassInteriorDoing[] AtTable =
    [
        new() { doing = EnumDoing.eat_table_left }, new() { doing = EnumDoing.eat_table_right },
        new() { doing = EnumDoing.idle_table_left }, new() { doing = EnumDoing.idle_table_right },
        new() { doing = EnumDoing.drink_table_left, take_object = (int)Carried.Mug },
        new() { doing = EnumDoing.drink_table_right, take_object = (int)Carried.Mug },
    ];

    private readonly Vector3 size;
    private int tables;

    public Room(string name, Func<Vector3, KitPiece> walls, Vector3 size)
    {
        this.size = size;
        Root = new Entity(name);
        Interior = Root.Add(new sc_interior
        {
            door_trigger = Visit.Door(Root, new Vector3(0, 0, -size.Z / 2), yaw: 0),
            dl_color = Color.Hex(0xFFE8C4),
            dl_intensity = 3.4f,
            air = Air,
        });
        Site = Furnishings();
        Site.Put(walls(size), 0, 0);
    }

    public Entity Root { get; }

    public sc_interior Interior { get; }

    public Site Site { get; }

    public static Entity Spot(Entity parent, Vector3 at, float yaw)
    {
        var spot = parent.AddChild("Spot", at);
        spot.LocalEuler = new Vector3(0, yaw, 0);
        return spot;
    }

    /// <summary>A group of pieces that is switched on and off as one.</summary>
    public Site Furnishings()
    {
        var site = Site.On(sc_game.instance, (_, _) => 0);
        site.Entity.SetParent(Root, keepWorldPose: false);
        return site;
    }

    public void Put(params (KitPiece Piece, float X, float Z, float Yaw)[] things) =>
        Array.ForEach(things, thing => Site.Put(thing.Piece, thing.X, thing.Z, thing.Yaw));

    public void Chandelier(float x, float z) =>
        Glow(Site.Put(Furniture.Chandelier, new Vector3(x, size.Y - 0.1f, z)), Vector3.Down * 1.3f, intensity: 1.1f, range: 8);

    public void Lantern(float x, float z) =>
        Glow(Site.Put(Furniture.HangingLantern, new Vector3(x, size.Y, z)), Vector3.Down * 2, intensity: 1.1f, range: 8);

    public void Fireplace(float x, float z, float yaw) => Burn(Site.Put(Furniture.Fireplace, x, z, yaw), new Vector3(0, 0.9f, 0.9f));

    /// <summary>An open fire in the floor.</summary>
    public void Hearth(float x, float z) => Burn(Site.Put(Furniture.Spit, x, z), new Vector3(0, 1.5f, 0));

    /// <summary>A table with up to four guests. Visitors to the town may take their seats, unless they are kept.</summary>
    public void Table(float x, float z, float yaw, int[] guests, bool kept = false)
    {
        var table = Site.Put(Furniture.Table(tables++), x, z, yaw);
        foreach (var (seat, guest) in guests.Index())
        {
            var (side, end) = (seat % 2 == 0 ? 1 : -1, seat is 0 or 3 ? 0.6f : -0.6f);
            var point = Spot(table, new Vector3(end, 0, -side * Furniture.BenchAside), side > 0 ? 0 : 180);
            Add(new() { man = guest, point = point, type = EnumManTownType.man, doing = AtTable, blocked = kept });
        }
    }

    /// <summary>Somebody who always stands here.</summary>
    public ClassInteriorMan Person(int template, float x, float z, float yaw, EnumManTownType role, Carried holds = Carried.Nothing) =>
        Add(new() { man = template, point = Spot(Root, new Vector3(x, 0, z), yaw), type = role, take_object = (int)holds, blocked = true });

    private static void Burn(Entity hearth, Vector3 light)
    {
        Site.Kindle(hearth, "fire", height: 0.25f);
        Glow(hearth, light, intensity: 2, range: 7);
        hearth.Add(new AudioSource { Clip = Resources.Load<AudioClip>("sounds/fire"), Loop = true, PlayOnEnable = true, MaxDistance = 9 });
    }

    private static void Glow(Entity holder, Vector3 at, float intensity, float range) =>
        holder.AddChild("Glow", at).Add(new Light { Kind = LightKind.Point, Color = Flame, Intensity = intensity, Range = range });

    private ClassInteriorMan Add(ClassInteriorMan place)
    {
        Interior.man = [.. Interior.man, place];
        return place;
    }
}

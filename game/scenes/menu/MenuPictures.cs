using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Harbour;
using Oathfield.Art.Models.Kit;
using Oathfield.Art.Models.Nature;
using Oathfield.Art.Models.War;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using static EnumClanName;

namespace Oathfield.Scenes;

/// <summary>The pictures of the maps and of the modes: each a view of a small place, set up from the game's own models.</summary>
internal static partial class MenuPictures
{
    private const int PictureHeight = 480;
    private const int MapWidth = 720;
    private const int ModeWidth = 540;
    private const string Knight = "body/surcoat helmet/great boots/mail hand/mail melee/sword shield/heater";
    private const string Spearman = "body/tabard helmet/kettle boots/boots melee/spear shield/kite";
    private const string Rider = "body/surcoat helmet/great boots/mail hand/mail melee/lance/pennon shield/heater horse/destrier/caparison";

    private static readonly Colour Red = 0xA83228;
    private static readonly Colour Blue = 0x2F5B94;
    private static readonly Colour Leaves = 0x6A8238;
    private static readonly Atmosphere Noon = Atmosphere.Day with { SunYaw = -130, SunHeight = 36, Sight = 1400, CloudShade = new(0, 1) };

    private static readonly Atmosphere Evening = Noon with
    {
        SunYaw = 125,
        SunHeight = 17,
        Sun = new Colour(255, 190, 124).Light(3.8f),
        Horizon = new Colour(232, 200, 160).Light(),
    };

    /// <summary>Has them taken now, so that they are there when a page shows them.</summary>
    public static void OrderAll(sc_info_simple lists)
    {
        lists.map.ForEach(map => map.res_image.Load());
        lists.game_mod.ForEach(mode => mode.res_image.Load());
    }

    [Resource("pictures/maps/*")]
    private static Texture? Map(string name) => name switch
    {
        "Field" => View(Field, MapWidth, Noon, new(-4, 1.2f, -7.4f), new(-2.3f, 1.5f, 0)),
        "Town" => View(WalledTown, MapWidth, Noon, new(-28, 24, -50), new(0, 9, 14)),
        "Castle" => View(Fortress, MapWidth, Evening, new(40, 3.5f, -78), new(2, 13.5f, 10)),
        "Port" => View(Harbour, MapWidth, Noon, new(-24, 8, -54), new(0, 8, 4), bySea: true),
        "Village" => View(Hamlet, MapWidth, Evening, new(6, 3, -25), new(0, 5, 6)),
        "Sea" => View(Fleet, MapWidth, Evening, new(-12, 4, -290), new(-58, 9, -280), bySea: true),
        _ => null,
    };

    /// <summary>What the campaign tells of may befall any state, so these bear no state's arms.</summary>
    [Resource("pictures/news/*")]
    private static Texture? News(string name)
    {
        return name switch
        {
            "Field" => Told(Field, Noon, new(-4, 1.2f, -7.4f), new(-2.3f, 1.5f, 0)),
            "Town" => Told(WalledTown, Noon, new(-28, 24, -50), new(0, 9, 14)),
            "Castle" => Told(Fortress, Evening, new(40, 3.5f, -78), new(2, 13.5f, 10)),
            "Village" => Told(Hamlet, Evening, new(6, 3, -25), new(0, 5, 6)),
            _ => null,
        };

        Texture Told(Action<Diorama> setUp, Atmosphere air, Vector3 eye, Vector3 target) => View(
            () => new Diorama { Holders = PlainCloth, Everybody = EnumClanName.Town }, setUp, (MapWidth, PictureHeight), air, eye, target);
    }

    [Resource("pictures/modes/*")]
    private static Texture? Mode(string name) => name switch
    {
        nameof(EnumGameMod.Standard) => Close(Duel, Noon),
        nameof(EnumGameMod.BattleOfNations) => Close(Host, Evening),
        nameof(EnumGameMod.WeaponRace) => Close(ManyArms, Noon),
        nameof(EnumGameMod.Mercenaries) => Close(Hirelings, Evening),
        nameof(EnumGameMod.CaptureFlag) => Close(Chase, Evening),
        nameof(EnumGameMod.Bomb) => Close(Powder, Noon),
        nameof(EnumGameMod.Dynamic) => View(Charge, ModeWidth, Evening, new(0, 1, -6.2f), new(0, 1.2f, 0)),
        nameof(EnumGameMod.OneKick) => Close(LastBlow, Noon),
        _ => null,
    };

    private static Texture Close(Action<Diorama> setUp, Atmosphere air) =>
        View(setUp, ModeWidth, air, new(0, 0.9f, -4.3f), new(0, 0.9f, 0));

    private static Texture View(Action<Diorama> setUp, int width, Atmosphere air, Vector3 eye, Vector3 target, bool bySea = false) =>
        View(() => new Diorama(bySea), setUp, (width, PictureHeight), air, eye, target);

    public static Texture View(
        Func<Diorama> land, Action<Diorama> setUp, (int Width, int Height) size, Atmosphere air, Vector3 eye, Vector3 target)
    {
        var place = new Template(setUp.Method.Name, () =>
        {
            var diorama = land();
            setUp(diorama);
            return diorama.Root;
        });
        return Portraits.Of(place, new Framing { Width = size.Width, Height = size.Height, Air = air, Eye = eye, Centre = target });
    }

    private static void Field(Diorama place)
    {
        for (int i = 0; i < 7; i++)
        {
            place.Pose(Rider, i % 2 == 0 ? England : Rus, "ride_gallop", i * 0.37f % 1, -3.6f + i * 2.3f, i * 1.5f + i % 2 * 1.5f, 232);
        }

        place.Put(Banners.Standing, 2, 12, 60, 1.3f, Red, England);
        place.Put(Woods.OldOak, -9, 36, tint: Leaves);
        place.Grass(0, 0, 9, 900);
    }

    private static void WalledTown(Diorama place)
    {
        place.Put(Towers.Gatehouse, 0, 0, 180);
        foreach (int side in (int[])[-1, 1])
        {
            place.Put(Walls.Plain(60), side * 38, 0, 180);
            place.Put(Towers.Round(), side * 32, 0, 180);
        }

        for (int i = 0; i < 40; i++)
        {
            place.Put(Houses.Town(i), (i % 10 - 3.5f) * 10 + 3 * Noise.At(i, 1), 13 + i / 10 * 13, 180 + i % 3 * 90);
        }

        place.Put(Houses.Temple, 40, 46, 250);
        place.Put(Clutter.Cart, -6, -12, 30);
    }

    private static void Fortress(Diorama place)
    {
        place.Castle();
        place.Put(SiegeWorks.Tower, 15, -16, 0, 1, Red);
        place.Put(Catapult.Trebuchet, 17, -48, -20, 0.9f, Red);
        for (int i = 0; i < 14; i++)
        {
            place.Pose(Spearman, England, "spear_idle", i * 0.3f % 1, 28 + i % 7 * 1.1f, -52 + i / 7 * 2 + i % 7 * 0.6f, -25);
        }
    }

    private static void Harbour(Diorama place)
    {
        for (int i = 0; i < 22; i++)
        {
            place.Put(Houses.Town(i), (i % 11 - 3) * 9, 15 + i / 11 * 13, 180);
        }

        for (int i = -4; i < 10; i++)
        {
            place.Put(Waterfront.Quay, i * Waterfront.QuayLength, -1, 180, lift: 1.2f);
        }

        place.Put(Houses.Temple, 34, 48, 200);
        place.Put(Waterfront.Crane, 4, 3, 180);
        place.Put(Waterfront.Beacon, 36, 3);
        place.Put(Waterfront.Smack, 1, -22, 120, 1, Red);
        place.Put(Waterfront.Skiff, -13, -26, 60, 1, Blue);
        place.PutOwn(Cog.Hull, -10, -8, 90, Blue);
        place.PutOwn(Cog.FurledSail, -10, -8, 90, Blue);
    }

    private static void Hamlet(Diorama place)
    {
        (float X, float Z, float Yaw)[] cottages = [(-8, 2, 130), (-4, 20, 170), (-20, 20, 150), (16, 32, 240)];
        foreach (var (variant, (x, z, yaw)) in cottages.Index())
        {
            place.Put(Houses.Cottage(variant), x, z, yaw);
        }

        var hub = Quaternion.FromEuler(0, 200, 0) * Farm.MillHub;
        place.Put(Farm.Mill, 7, 22, 200);
        place.Put(Farm.MillSails, 7 + hub.X, 22 + hub.Z, 200, lift: hub.Y);
        place.Put(Clutter.Haystack, 9, 3);
        place.Put(Clutter.Cart, 5.5f, -3, 60);
        place.Put(Clutter.Well, 0, 2);
        place.Put(Clutter.Fence(8), -2, -9, 15);
        place.Tree(-15, 11, 1.3f);
        place.Pose(Extra.Peasant.Outfit, Rus, "spear_idle", 0, 3.5f, -10, 190);
        place.Grass(3, -8, 10, 700);
    }

    private static void Fleet(Diorama place)
    {
        Ship(place, Cog.Sail, -58, -290, 55, England);
        Ship(place, Cog.Sail, -84, -258, 125, France);
        Ship(place, Cog.Sail, -170, -262, 70, England);
    }

    private static void Ship(Diorama place, Action<MeshBuilder> sail, float x, float z, float yaw, EnumClanName clan)
    {
        foreach (var part in (Action<MeshBuilder>[])[Cog.Hull, sail])
        {
            place.Put(part, x, z, yaw, 1, clan == France ? Blue : Red, clan);
        }
    }

    private static void Duel(Diorama place)
    {
        place.Pose(Knight, England, "sword_overhead", 0.33f, -0.7f, 0, 105);
        place.Pose(Knight, France, "block_shield", 0.5f, 0.75f, 0, 255);
        place.Grass(0, 2, 5, 300);
    }

    private static void Host(Diorama place)
    {
        for (int i = 0; i < 12; i++)
        {
            var (file, rank) = (i % 6, i / 6);
            var (outfit, clip) = i == 1 ? (Knight, "sword_guard") : (Spearman, "spear_guard");
            place.Pose(outfit, France, clip, i * 0.3f % 1, (file - 1.4f) * 0.85f, file * 0.5f + rank * 1.5f, 195);
        }

        place.Put(Banners.Standing, -1.2f, 6, 70, 0.75f, Blue, France);
        place.Grass(0, 2, 5, 300);
    }

    private static void ManyArms(Diorama place)
    {
        place.Pose("body/jerkin helmet/hood/green boots/boots bow/long quiver/arrows", Rus, "bow_shot", 0.55f, -0.9f, 0.9f, 235);
        place.Pose("body/plate helmet/hounskull boots/plate hand/plate melee/greatsword", Germany, "great_guard", 0, 0, -0.2f, 175);
        place.Pose("body/byrnie helmet/spectacle boots/wraps melee/bearded-axe shield/round", Vikings, "sword_guard", 0, 1, 0.8f, 150);
        place.Grass(0, 2, 5, 300);
    }

    private static void Hirelings(Diorama place)
    {
        place.Pose("body/studded/umber/sash helmet/bandana/red boots/boots melee/falchion shield/buckler",
            Pirates, "sword_guard", 0, -0.55f, -0.1f, 160);
        place.Pose("body/brigandine/green helmet/kettle boots/boots crossbow/heavy", Rebels, "crossbow_guard", 0, 0.65f, 0.3f, 215);
        place.Put(Tent.Pavilion, 1.5f, 9, 190, 1, 0x4A6A3C);
        place.Grass(0, 2, 5, 300);
    }

    private static void Chase(Diorama place)
    {
        place.Pose(Knight, England, "sword_run_0", 0.2f, -0.6f, 0, 215);
        place.Pose(Spearman, France, "spear_run_0", 0.7f, 1.5f, 3, 215);
        place.Put(Banners.Standing, 0.2f, 2.4f, 75, 0.6f, Blue, France);
        place.Grass(0, 2, 5, 300);
    }

    private static void Powder(Diorama place)
    {
        place.Put(Prizes.Keg, -0.45f, -0.3f, 30, 1.3f);
        place.Put(Prizes.Stores, 0, 8, 180, 1, 0xC98A2E);
        place.Pose(Spearman, England, "spear_guard", 0, 0.75f, 0.4f, 205);
        place.Grass(0, 2, 5, 200);
    }

    private static void Charge(Diorama place)
    {
        place.Pose("body/lamellar helmet/spired boots/riding melee/sabre shield/round horse/courser/chestnut",
            Rus, "ride_gallop", 0.3f, 0, 0, 128);
        place.Pose(Rider, England, "ride_gallop", 0.7f, -2.4f, 4.5f, 128);
        place.Grass(0, 1, 6, 400);
    }

    private static void LastBlow(Diorama place)
    {
        place.Pose("body/hauberk helmet/nasal boots/boots melee/dane-axe", Vikings, "great_right", 0.55f, -0.75f, 0.2f, 115);
        place.Pose(Knight, Germany, "death_backward", 0.25f, 0.55f, 0, 260);
        place.Grass(0, 2, 5, 300);
    }
}

/*
 * Sets up small scenes from models and renders each to a texture when its resource path is asked
 * for. Picture serves the named camp scenes and Mustered the ranks of a clan; both pass a set-up
 * method, an atmosphere, an eye and a target to View. The set-up methods fill a Diorama with posed
 * figures and objects, and share helpers for seats, fires and backdrops. The eye looks towards
 * growing z, so a larger z lies farther back in the picture.
 */
using Oathfield.Art.Heraldry;
using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Harbour;
using Oathfield.Art.Models.Kit;
using Oathfield.Art.Models.Nature;
using Oathfield.Art.Models.War;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using static EnumClanName;

namespace Oathfield.Scenes;

/// <summary>Scenes from the life of an army in the field, set up from the game's own models.</summary>
internal static class CampPictures
{
    /// <summary>
    /// 660 / 440 = 1.5; without the cast the whole numbers would divide to 1. It does not hold for
    /// Drinks, Feast and Award, which are Narrow.
    /// </summary>
    public const float Aspect = Wide / (float)High;

    /// <summary>
    /// The constant is both the path that callers ask for and the case that Picture matches, here
    /// "pictures/camp/Hunt", so renaming it changes both together.
    /// </summary>
    public const string Hunt = Folder + nameof(Hunt);
    public const string Fishing = Folder + nameof(Fishing);
    public const string Forge = Folder + nameof(Forge);
    public const string Reading = Folder + nameof(Reading);
    /// <summary>
    /// Lies in the other folder, so Mustered draws it, with 0 as the number of the arms.
    /// </summary>
    public const string Muster = Musters + "0";
    public const string Captives = Folder + nameof(Captives);
    public const string Cheer = Folder + nameof(Cheer);
    public const string Rest = Folder + nameof(Rest);
    public const string Drinks = Folder + nameof(Drinks);
    public const string Feast = Folder + nameof(Feast);
    public const string Award = Folder + nameof(Award);
    public const string Desertion = Folder + nameof(Desertion);
    public const string Starved = Folder + nameof(Starved);
    public const string Carcass = Folder + nameof(Carcass);

    private const string Folder = "pictures/camp/";
    private const string Musters = "pictures/muster/";
    private const int High = 440;
    private const int Wide = 660;
    private const int Narrow = 366;
    private const int Snow = 1;
    /// <summary>
    /// An outfit is a list of parts divided by spaces. Whatever is appended to one must therefore
    /// begin with a space, as in Spearman.
    /// </summary>
    private const string Captain = "body/surcoat/cloak hair/short boots/mail hand/mail";
    private const string Footman = "body/tabard helmet/kettle boots/boots";
    private const string Spearman = Footman + " melee/spear shield/kite";
    private const string Sergeant = "body/hauberk helmet/nasal boots/boots";
    private const string Comrade = "body/gambeson/tan hair/bowl head/man/v3 boots/boots";
    /// <summary>
    /// The height at which books and dishes are set down on "goods/table". Another table model may
    /// need another height.
    /// </summary>
    private const float TableTop = 0.78f;

    private static readonly Colour Red = 0xA83228;
    private static readonly Colour Blue = 0x2F5B94;
    private static readonly Colour Leaves = 0x6A8238;
    private static readonly Atmosphere Noon = Atmosphere.Day with { SunYaw = -130, SunHeight = 34, Sight = 1000, CloudShade = new(0, 1) };
    private static readonly Atmosphere Sunset = Atmosphere.Dusk with { SunYaw = 118, CloudShade = new(0, 1) };
    /// <summary>
    /// View compares with this value to decide on snow. A scene that passes an altered copy would
    /// lose its snowy ground.
    /// </summary>
    private static readonly Atmosphere Frost = Atmosphere.Winter with { CloudShade = new(0, 1) };

    /// <summary>A clan's men in their ranks, under the arms that it bears at present.</summary>
    public static string MusterOf(int clan) => Phrases.Of($"{Musters}{sc_info.instance.ArmsOf(clan)}");

    /// <summary>
    /// Looks the clan up at each call, so the path follows a change of the player's clan or its
    /// arms.
    /// </summary>
    public static string OwnMuster() => MusterOf(sc_info.instance.GetPlayerClanIndex());

    /// <summary>
    /// The path carries the number of the arms, not of the clan, so clans that bear the same arms
    /// share one path. A name that is not a number throws, where Picture gives null for a name it
    /// does not know.
    /// </summary>
    [Resource(Musters + "*")]
    private static Texture Mustered(string arms) =>
        View(place => Ranks(place, (EnumClanName)int.Parse(arms)), Noon, new(0, 1.1f, -4.4f), new(0, 1.2f, 0));

    /// <summary>
    /// The name comes without its folder, which is put back so that the constants can serve as
    /// cases. Fishing has its eye and target some 30 farther out than the rest, because its boat
    /// lies off the shore.
    /// </summary>
    [Resource(Folder + "*")]
    private static Texture? Picture(string name) => (Folder + name) switch
    {
        Hunt => View(Stalk, Sunset with { Sight = 260 }, new(0.3f, 1.4f, -3.9f), new(0.2f, 1.15f, 0)),
        Fishing => View(Angle, Sunset, new(0.2f, 1.3f, -36), new(0.2f, 1.15f, -30), bySea: true),
        Forge => View(Smithy, Sunset, new(0, 1.3f, -4), new(0, 1.1f, 0)),
        Reading => View(Study, Sunset, new(0, 1.5f, -2.8f), new(0, 0.9f, 0)),
        Captives => View(Pen, Noon, new(0, 1.2f, -4.4f), new(0, 1.1f, 0)),
        Cheer => View(Huzzah, Sunset, new(0, 1, -4.4f), new(0, 1.3f, 0)),
        Rest => View(Bivouac, Sunset, new(0, 1.5f, -4.8f), new(0, 0.9f, 0)),
        Drinks => View(Tap, Noon, new(0, 1.3f, -4), new(0, 1.05f, 0), Narrow),
        Feast => View(Banquet, Sunset, new(0, 1.7f, -3.6f), new(0, 0.95f, 0), Narrow),
        Award => View(Largesse, Noon, new(0, 1.3f, -4.4f), new(0, 1.05f, 0), Narrow),
        Desertion => View(Flight, Sunset with { SunYaw = 20, SunHeight = 7 }, new(0, 1.1f, -4.4f), new(0, 1.1f, 0)),
        Starved => View(Famine, Frost, new(0, 1.5f, -4.4f), new(0, 0.8f, 0)),
        Carcass => View(FallenHorse, Frost, new(0, 1.5f, -4.8f), new(0, 0.8f, 0)),
        _ => null,
    };

    /// <summary>
    /// The Diorama is made inside the lambda, so it is MenuPictures that decides when it is built.
    /// The height is the same for all pictures; a scene may change the width alone.
    /// </summary>
    private static Texture View(
        Action<Diorama> setUp, Atmosphere air, Vector3 eye, Vector3 target, int width = Wide, bool bySea = false) =>
        MenuPictures.View(() => new Diorama(bySea, air == Frost ? Snow : 0), setUp, (width, High), air, eye, target);

    private static void Stalk(Diorama place)
    {
        // After the outfit and clan come the clip, the phase in it from 0 to 1, then x, z and the
        // yaw.
        place.Pose("body/jerkin/olive helmet/hood/green boots/boots bow/long quiver/arrows", Rus, "bow_shot", 0.55f, -0.85f, 0, 48);
        Thing(place, "animal/deer", 1.9f, 0, 4.6f, 250, 1.25f);
        Thing(place, "animal/deer", 4.4f, 0, 9, 110, 1.1f);
        (float X, float Z)[] trees = [(-3.4f, 6), (6.5f, 13), (-1.5f, 19), (3, 26), (-8, 17), (11, 24), (-6, 30), (8, 36), (0, 40)];
        foreach (var (i, (x, z)) in trees.Index())
        {
            // Trees 1, 4 and 7 are birches and the other six oaks. The growing turn keeps trees of
            // one model from looking alike.
            place.Put(i % 3 == 1 ? Woods.Birch : Woods.Oak, x, z, i * 70, 0.8f, Leaves);
        }

        place.Put(Woods.Shrub, -2.3f, 2.4f, tint: Leaves, scale: 0.7f);
        place.Put(Woods.Boulder, 0.4f, 7);
        place.Grass(0.5f, 4, 8, 900);
    }

    private static void Angle(Diorama place)
    {
        place.Put(Waterfront.Skiff, 0, -30, 75, 0.85f, Blue);
        place.Pose("body/tunic/brown/worn helmet/straw-hat boots/wraps", Rus, "crew_aim", 0.1f, -0.5f, -30.1f, 100);
        Thing(place, "goods/rod", 0.85f, 0.9f, -30.2f, 0, 2.2f, roll: -14);
        Thing(place, "goods/barrel", -1.35f, 0.1f, -30.3f, 0);
        place.Put(Waterfront.Smack, 9, -8, 110, 0.8f, Red);
        for (int i = 0; i < 9; i++)
        {
            // The shore behind the boat: x runs from -22 to 22 in steps of 5.5, while z repeats 7,
            // 12, 17 so that the trees do not stand in a line.
            place.Put(i % 2 == 0 ? Woods.Oak : Woods.Birch, -22 + i * 5.5f, 7 + i % 3 * 5, i * 50, 1, Leaves);
        }
    }

    private static void Smithy(Diorama place)
    {
        const string Smith = "body/apron/umber hair/cropped head/man/v4 boots/boots melee/hammer/45cm";
        place.Pose(Smith, Rus, "sword_overhead", 0.3f, -0.55f, 0.3f, 125);
        Thing(place, "goods/anvil", 0.3f, 0, -0.25f, 20, 1.9f);
        Thing(place, "goods/iron", 1.2f, 0, -0.4f, 30);
        Fire(place, 1.5f, 1.6f);
        place.Put(Camp.Rack, -2, 3.4f, 160);
        Tents(place);
    }

    private static void Study(Diorama place)
    {
        Sit(place, "body/noble/navy hair/long boots/boots", "eat_left", 0.11f, 0.1f, 0.5f, 200);
        Thing(place, "goods/table", -0.05f, 0, -0.1f, 20);
        // Put takes the method itself as the model. Place and turn follow the table closely, so
        // moving the table means moving both books.
        place.Put(OpenBook, -0.05f, 0, 20, lift: TableTop);
        Thing(place, "goods/book/green", 0.42f, TableTop, -0.2f, 150, 0.8f);
        Thing(place, "goods/chest", -1.35f, 0, 0.9f, 160);
        place.Put(Tent.Pavilion, 1.6f, 4.4f, 200, 1, Blue);
        Tents(place);
    }

    /// <summary>
    /// Draws one half, from the spine at u = 0 outwards; BothSides supplies the other. The cover
    /// reaches 0.02 beyond the page, which lies a little higher to keep the two surfaces apart.
    /// </summary>
    private static void OpenBook(MeshBuilder mesh) => mesh.BothSides(() =>
    {
        mesh.Paint(Surface.Leather, 0x7C2C28);
        mesh.Sheet(1, 1, new Vector2(0.3f), (u, v) => new Vector3(u * 0.27f, 0.01f, (0.5f - v) * 0.36f), twoSided: true);
        mesh.Paint(Surface.Plaster, 0xF0E4C4);
        // The page rises from 0.015 at the spine to 0.075 at about a third of its width, then
        // falls to about 0.04 at the edge. Eight steps across are there for this curve; the flat
        // cover needs one.
        mesh.Sheet(8, 1, new Vector2(0.3f), (u, v) =>
            new Vector3(u * 0.25f, 0.015f + 0.06f * MathF.Sin(MathF.Sqrt(u) * 2.7f), (0.5f - v) * 0.33f), twoSided: true);
    });

    private static void Ranks(Diorama place, EnumClanName clan)
    {
        place.Pose(Captain + " melee/sword shield/heater", clan, "sword_idle", 0, -1.1f, -0.3f, 165);
        for (int i = 0; i < 14; i++)
        {
            // Two ranks of seven. Man 8 has file 1 and rank 1, which puts him at x = 1.12 and z =
            // 2.65, with phase 0.4. The shifted phases keep the men from moving as one.
            var (file, rank) = (i % 7, i / 7);
            place.Pose(Spearman, clan, "spear_idle", i * 0.3f % 1, file * 0.62f + rank * 0.5f, 0.6f + file * 0.75f + rank * 1.3f, 205);
        }

        // The cloth takes the first colour of the arms, so the banner matches the men, whatever
        // number was asked for.
        place.Put(Banners.Standing, -1.6f, 4, 70, 0.7f, Arms.ColorOf(Arms.Of((int)clan).First), clan);
        Tents(place);
    }

    private static void Pen(Diorama place)
    {
        string[] rags = ["body/rags hair/long", "body/shirt/worn hair/bowl head/man/v2", "body/tunic/ragged/grey hair/curly head/man/v5"];
        foreach (var (i, outfit) in rags.Index())
        {
            // The three stand at x = -0.2, 0.6 and 1.4, the middle one 0.6 farther back, each
            // turned 15 degrees more than the last.
            place.Pose(outfit + " boots/bare", Rebels, "weary", i * 0.3f, -0.2f + i * 0.8f, 0.3f + i % 2 * 0.6f, 170 + i * 15);
        }

        place.Pose(Spearman, England, "spear_idle", 0, -1.35f, -0.2f, 140);
        place.Put(Camp.Palisade, 1.5f, 3.2f, 185);
        Tents(place);
    }

    private static void Huzzah(Diorama place)
    {
        for (int i = 0; i < 9; i++)
        {
            // Men 0, 3 and 6 are sergeants. Those with even numbers hold sword and shield and use
            // "cheer"; the others have free hands for "cheer_both". The two tests must stay in
            // step.
            string outfit = (i % 3 == 0 ? Sergeant : Footman) + (i % 2 == 0 ? " melee/sword shield/heater" : "");
            // Five men in front and four behind. i / 5 is a whole number, 0 or 1, before it is
            // multiplied: man 7 stands at x = 0.45 and z = 2.1, in a gap of the front row.
            var (x, z) = ((i % 5 - 2) * 0.9f + i / 5 * 0.45f, i / 5 * 1.6f + i % 2 * 0.5f);
            place.Pose(outfit, England, i % 2 == 0 ? "cheer" : "cheer_both", 0.35f + i % 3 * 0.1f, x, z, 160 + i * 6);
        }

        place.Put(Banners.Standing, 0.3f, 5, 70, 0.8f, Red, England);
        Tents(place);
    }

    private static void Bivouac(Diorama place)
    {
        Fire(place, 0, 0);
        Sit(place, Comrade, "sit_left", 0.4f, -1.4f, 0.5f, 120);
        Sit(place, Footman + " prop/mug", "drink_right", 0.1f, 1.4f, 0.6f, 240);
        place.Put(Camp.Tent, -2.4f, 5.5f, 160);
        Tents(place);
    }

    private static void Tap(Diorama place)
    {
        Sit(place, Comrade + " prop/mug", "drink_right", 0.45f, -0.45f, 0, 140);
        place.Pose(Footman + " prop/mug", England, "cheer", 0.4f, 0.5f, 0.6f, 200);
        place.Put(Clutter.Barrels, -0.4f, 2.4f, 20);
        Thing(place, "goods/barrel", 0.35f, 0, -0.5f, 0);
        Tents(place);
    }

    private static void Banquet(Diorama place)
    {
        Sit(place, Sergeant, "eat_right", 0.35f, -0.4f, 0.6f, 175);
        Sit(place, Comrade + " prop/mug", "drink_left", 0.1f, 0.42f, 0.6f, 190);
        Thing(place, "goods/table", -0.62f, 0, 0, 0);
        Thing(place, "goods/table", 0.68f, 0, 0, 0);
        foreach (var (i, dish) in ((string[])["bread", "roast", "cheese", "ham", "wine"]).Index())
        {
            // Five dishes from x = -0.75 to 0.77 run across both tables, whose centres are at
            // -0.62 and 0.68. A sixth would need a longer board.
            Thing(place, "goods/" + dish, -0.75f + i * 0.38f, TableTop, -0.15f, i * 40, 0.8f);
        }

        Fire(place, 1, 3.5f);
        Tents(place);
    }

    private static void Largesse(Diorama place)
    {
        place.Pose(Captain, England, "command", 0.45f, -0.6f, 0.3f, 125);
        place.Pose(Sergeant, England, "cheer_both", 0.4f, 0.65f, 1, 215);
        Thing(place, "goods/chest", 0.25f, 0, -0.4f, 190, 1.2f);
        Thing(place, "goods/coins", -0.25f, 0, -0.6f, 0, 1.2f);
        place.Put(Banners.Standing, 0, 4, 70, 0.7f, Red, England);
        Tents(place);
    }

    private static void Flight(Diorama place)
    {
        for (int i = 0; i < 3; i++)
        {
            // The yaw of 15 turns their backs to the eye, and each man is 2.2 farther off than the
            // one before, so the file walks away into the distance.
            place.Pose((i == 1 ? Footman : Comrade) + " prop/sack", England, "fists_walk_0", i * 0.37f, i * 0.9f, 0.8f + i * 2.2f, 15);
        }

        Thing(place, "shield/kite/red", -0.8f, 0.45f, -0.4f, 170, roll: 20);
        place.Put(Camp.Tent, -3.4f, 3.5f, 120);
        place.Put(Woods.BareOak, 7, 24);
        place.Grass(0, 2, 6, 500);
    }

    private static void Famine(Diorama place)
    {
        // Phase 1 is the end of the clip, so the man already lies on the ground.
        place.Pose(Footman, England, "death_backward", 1, 0.2f, -0.3f, 250);
        place.Pose(Comrade, England, "death_forward", 1, 1.2f, 2.4f, 120);
        place.Pose(Sergeant, England, "weary", 0.4f, -1.1f, 0.8f, 130);
        Waste(place);
    }

    private static void FallenHorse(Diorama place)
    {
        place.Pose(Comrade, England, "weary", 0.4f, -1.4f, 0.9f, 130);
        var horse = Thing(place, "horse/rouncey/bay", 0.5f, 0, 0.4f, 100).Get<Figure>()!;
        // The copy drops the clip's events, so that posing the horse at the end sets none of them
        // off; the loaded clip keeps its own.
        var death = Resources.Need<Clip>("clips/horse_death") with { Events = [] };
        horse.Pose(death, death.Length);
        Waste(place);
    }

    /// <summary>
    /// The backdrop of the two Frost scenes, with bare trees and no grass, which would not suit the
    /// snow.
    /// </summary>
    private static void Waste(Diorama place)
    {
        place.Put(Clutter.Cart, 3, 7, 240);
        place.Put(Camp.Tent, -4, 10, 150);
        place.Put(Woods.BareOak, 1, 22);
        place.Put(Woods.BareBirch, -8, 26);
    }

    /// <summary>
    /// The camp behind most scenes. It begins at z = 14, well beyond their figures, so a scene can
    /// use the space in front of that freely.
    /// </summary>
    private static void Tents(Diorama place)
    {
        place.Put(Tent.Pavilion, -4, 14, 160, 1, Red);
        place.Put(Tent.Pavilion, 5.5f, 17, 200, 1, 0xC9A254);
        place.Put(Tent.Pavilion, 0.5f, 26, 190, 1, Blue);
        place.Put(Woods.OldOak, -10, 32, tint: Leaves);
        place.Put(Woods.Oak, 12, 36, tint: Leaves);
        place.Grass(0, 4, 5, 300);
    }

    private static void Fire(Diorama place, float x, float z)
    {
        place.Put(SiegeWorks.Hearth, x, z);
        place.Put(SiegeWorks.Campfire, x, z);
    }

    /// <summary>
    /// The clip alone would leave the figure sitting on air, so a crate goes under it at the same
    /// spot and turn. The clan is fixed to England.
    /// </summary>
    private static void Sit(Diorama place, string outfit, string clip, float phase, float x, float z, float yaw)
    {
        place.Pose(outfit, England, clip, phase, x, z, yaw);
        Thing(place, "goods/crate", x, 0, z, yaw);
    }

    /// <summary>
    /// Unlike Put, this places a ready template at a free height and can tilt it by roll. The
    /// entity is returned for callers that must go on working with it, as FallenHorse does.
    /// </summary>
    private static Entity Thing(Diorama place, string model, float x, float y, float z, float yaw, float scale = 1, float roll = 0)
    {
        var thing = Resources.Need<Template>(model).Instantiate(place.Root);
        (thing.Position, thing.Euler, thing.LocalScale) = (new Vector3(x, y, z), new Vector3(0, yaw, roll), new Vector3(scale));
        return thing;
    }
}

/*
 * Shows figures, goods or pictures under one row entity. Build lays flat ground, makes the camera
 * and stands Peoples there; later commands swap the row by way of Row, except "lineup-look", which
 * only moves the camera. Stand and Things place models about the origin and end in Aim, whereas
 * Kinds and Items cover the screen with a Sheet. Aim finds the camera by its name, so Build must
 * have run first.
 */
using System.Globalization;
using Oathfield.Art.Models;
using Oathfield.Content;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>
/// People, horses and clips in a row on a meadow, to be looked at. In a script, the "lineup-" commands change who stands there.
/// </summary>
[Scene("lineup")]
public sealed class LineupScene : Scene
{
    private const string RowName = "Row";
    private const float FieldOfView = 24;

    private static readonly Extra[] Peoples =
    [
        new("body/surcoat/fine helmet/great/fine boots/mail melee/sword shield/heater") { Clan = 10, Clip = "sword_guard" },
        new("body/jerkin helmet/hood boots/boots bow/long quiver/arrows head/man/v3/fair") { Clan = 11, Clip = "bow_idle" },
        new("body/byrnie/fur helmet/spectacle boots/wraps melee/bearded-axe shield/round head/man/v7/fair")
            { Clan = 14, Clip = "sword_idle" },
        new("body/lamellar/cloak helmet/spired/aventail boots/boots/red melee/spear shield/almond head/man/v4/fair")
            { Clan = 1, Clip = "spear_idle" },
        new("body/mail-kaftan helmet/turban-helm/white boots/pointed melee/scimitar shield/sipar head/man/v5/olive-skin")
            { Clan = 21, Clip = "sword_idle" },
        new("body/steppe-lamellar helmet/steppe-helm/tassel boots/pointed bow/composite head/man/v2/eastern")
            { Clan = 18, Clip = "bow_guard" },
        new("body/yoroi/fine helmet/kabuto/dark/fine boots/suneate melee/nodachi head/man/v1/eastern") { Clan = 3, Clip = "great_guard" },
    ];

    public override void Build()
    {
        Sky.Atmosphere = Atmosphere.Day with { SunYaw = -140, SunHeight = 38 };
        new Entity("Ground").Add(new TerrainRenderer(new Terrain(1200, 100, 0.07f, (_, _) => 0, (_, _) => default))
        {
            Material = GroundPalette.Meadow.ToMaterial(),
        });
        // Must come before Stand, whose call to Aim looks this entity up by name.
        new Entity("Camera") { Tag = Camera.MainTag }.Add(new Camera { FieldOfView = FieldOfView });
        Stand(Peoples, heading: 165);
    }

    /// <summary>
    /// Extra takes its paths parted by spaces, so each + becomes one. Clans run from 10 to 14 and
    /// begin again: the sixth man is of clan 10.
    /// </summary>
    [Command("lineup-wear", "HEADING CLIP OUTFIT...: men in the given outfits, whose paths are joined by +")]
    private static void Wear(string[] args) => Stand(
        [.. args.Skip(2).Select((outfit, i) => new Extra(outfit.Replace('+', ' ')) { Clip = args[1], Clan = 10 + i % 5 })], Read(args[0]));

    /// <summary>
    /// Splits "ride_gallop:0.5" into the clip and its Phase; without a colon the Phase is 0. The
    /// horse gallops for "ride_gallop" alone and stands otherwise.
    /// </summary>
    [Command("lineup-clips", "HEADING OUTFIT CLIP[:SHARE]...: one man for each clip, held still at that share of it")]
    private static void Clips(string[] args) => Stand(
        [.. args.Skip(2).Select(clip => clip.Split(':')).Select(clip => new Extra(args[1].Replace('+', ' '))
        {
            Clip = clip[0],
            Gait = clip[0] == "ride_gallop" ? "horse_gallop" : "horse_stand",
            Phase = clip.Length > 1 ? Read(clip[1]) : 0,
            Clan = 10,
            IsStill = true,
        })],
        Read(args[0]));

    [Command("lineup-things", "HEADING SPACING PATH...: beasts or goods, so many metres apart")]
    private static void Things(string[] args)
    {
        var row = Row();
        // Three things 2 metres apart make a width of 6 and stand at x = -2, 0 and 2, each in the
        // middle of its own stretch.
        float spacing = Read(args[1]), width = (args.Length - 2) * spacing;
        foreach (var (i, path) in args.Skip(2).Index())
        {
            var place = new Vector3((i + 0.5f) * spacing - width / 2, 0, 0);
            Resources.Need<Template>(path).Instantiate(place, Quaternion.FromEuler(0, Read(args[0]), 0), row);
        }

        Aim(Vector3.Up * spacing * 0.4f, width * 1.4f);
    }

    [Command("lineup-kinds", "FAMILY [WORDS]: the pictures of all kinds of a family of items")]
    private static void Kinds(string[] args)
    {
        string words = args.Length > 1 ? "/" + args[1] : "";
        // The slash keeps a family from matching a longer name that merely begins with it.
        string[] paths = [.. ItemModels.Paths.Where(path =>
            args[0].Split('+').Any(family => path.StartsWith(family + "/", StringComparison.Ordinal)))];
        // Tested before Row is called, so a mistyped family leaves the present row standing.
        if (paths.Length == 0)
        {
            throw new ArgumentException($"There is no family '{args[0]}'.");
        }

        Row().Add(new Sheet([.. paths.Select(path => Resources.Need<Texture>($"picture/{path}{words}"))]));
    }

    [Command("lineup-items", "FIRST COUNT: the shop pictures of the catalogue's items, by family")]
    private static void Items(string[] args)
    {
        var wares = Catalogue.Read().objects.Where(item => item.price > 0).OrderBy(item => item.type).ThenBy(item => item.name);
        // Sorting by type and name lets successive calls page through the list: 0 40, then 40 40.
        var page = wares.Skip((int)Read(args[0])).Take((int)Read(args[1]));
        Row().Add(new Sheet([.. page.Select(item => Resources.Need<Texture>(item.image_res.path))]));
    }

    [Command("lineup-look", "X Y DISTANCE: moves the camera")]
    private static void Look(string[] args) => Aim(new Vector3(Read(args[0]), Read(args[1]), 0), Read(args[2]));

    private static float Read(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private static Entity Row()
    {
        // The former row goes before the new one takes its name, so that FindByName has one to
        // find.
        var former = Entity.FindByName(RowName);
        if (former.Alive())
        {
            former.DestroyNow();
        }

        return new Entity(RowName);
    }

    private static void Stand(Extra[] people, float heading)
    {
        bool riders = people.Any(man => man.Outfit.Contains("horse/", StringComparison.Ordinal));
        float spacing = riders ? 2.4f : 1.05f;
        var row = Row();
        for (int i = 0; i < people.Length; i++)
        {
            var man = people[i].Build();
            man.SetParent(row);
            // Centres the row on x = 0: seven men at 1.05 metres stand from -3.15 to 3.15.
            man.SetPose(new Vector3((i - (people.Length - 1) / 2f) * spacing, 0, 0), Quaternion.FromEuler(0, heading, 0));
        }

        Aim(new Vector3(0, riders ? 1.4f : 1.1f, 0), MathF.Max(6, people.Length * spacing * 1.4f));
    }

    private static void Aim(Vector3 point, float distance)
    {
        var camera = Entity.FindByName("Camera")!;
        // The turn is set first, because Forward follows from it; stepping back along Forward then
        // keeps the point in the middle of the view.
        camera.Euler = new Vector3(5, 0, 0);
        camera.Position = point - camera.Forward * distance;
    }

    /// <summary>Fills the screen with pictures.</summary>
    private sealed class Sheet(Texture[] pictures) : Component
    {
        protected override void OnGui()
        {
            // Aims at about 2.1 times as many columns as rows: 40 pictures give the root of 84,
            // rounded up to 10 columns in 4 rows. Without pictures the side is infinite, but the
            // loop then never uses it.
            int columns = (int)MathF.Ceiling(MathF.Sqrt(pictures.Length * 2.1f));
            float side = (float)Screen.Width / columns;
            Gui.Color = Color.Hex(0x3A322A);
            Gui.DrawTexture(new Rect(0, 0, Screen.Width, Screen.Height), Texture.White);
            Gui.Color = Color.White;
            for (int i = 0; i < pictures.Length; i++)
            {
                // Whole-number division comes before the scaling: with 10 columns, picture 13
                // lands in column 3 of row 1, counted from 0.
                Gui.DrawTexture(new Rect(i % columns * side, i / columns * side, side, side), pictures[i]);
            }
        }
    }
}

using Oathfield.Art.Skinning;

namespace Oathfield.Scenes;

/// <summary>Names a town's doors and its people of note on the screen, and offers the nearest door to a key.</summary>
internal sealed class Wayfinder(sc_town town) : Component
{
    private const int MostLabels = 14;
    private const float Reach = 2.6f;
    private const float OverDoor = 2.7f, OverHead = 1.95f, OverSeat = 1.5f;

    /// <summary>What is hit closer to a door than this is its own porch, awning or tent.</summary>
    private const float Porch = 2.2f;

    /// <summary>A second look from so far beside the camera tells a pole or a trunk from a house.</summary>
    private const float PastPoles = 1.5f;
    private const float HiddenOpacity = 0.55f;
    private const float LabelWidth = 240, BadgeSize = 38, PlateHeight = 26, PlateMargin = 20;

    /// <summary>In shares of the screen. Of two labels that are closer than this, the nearer thing keeps its own.</summary>
    private static readonly Vector2 Elbowroom = new(0.09f, 0.07f);

    private readonly List<Way> ways = [];
    private readonly List<(UiRect Rect, UiImage Disc, UiImage Icon, UiRect Plate, UiText Text)> labels = [];
    private Entity screen;
    private Entity prompt;
    private Way? offered;
    private int shown;

    private sc_game Game => town.script_game;

    public void Add(Vector3 place, string icon, Func<string> caption, Action use) =>
        ways.Add(new Way(town.Entity.AddChild("Way", place), Ui.Picture(icon), caption, use));

    public void Add(sc_door_trigger door, string icon, Func<string> caption) => ways.Add(Through(door, icon, caption));

    protected override void OnStart()
    {
        var screen = Ui.Screen("Town signs", Ui.Hud);
        this.screen = screen.Root;
        for (int i = 0; i < MostLabels; i++)
        {
            var label = Ui.Element("Label", LabelWidth, BadgeSize + PlateHeight, Ground.World);
            var badge = label.Top(BadgeSize, gap: 0).Middle(BadgeSize, BadgeSize);
            var plate = label.Panel(Ground.Glass, 0);
            var name = label.Strong("", 16, Align.Center, Palette.PaleGold);
            labels.Add((label.Rect, badge.Image("skin/disc"), badge.Inset(7).Image(), plate.Rect, name));
            label.Root.SetParent(this.screen, keepWorldPose: false);
            label.Rect.Pivot = new Vector2(0.5f, 0);
        }

        prompt = BattleScreen.Prompt(screen, Words.Live(() => offered?.Caption() ?? ""), "exit", () => offered?.Use()).Entity;
        prompt.Active = false;
    }

    protected override void OnLateFrame()
    {
        var player = Game.script_man;
        screen.Active = player.Alive() && Game.script_windows!.current_window == EnumWindow.none;
        if (!screen.Active)
        {
            return;
        }

        (offered, shown) = (null, 0);
        var room = town.interior_activate ? town.interior[town.current_interior_point].interior : null;
        if (room.Alive())
        {
            Point(Through(room.door_trigger, "exit", () => Game.language[EntranceText.Exit]), player!);
        }

        foreach (var way in ways.Where(way => !room.Alive() && way.Place.Active).OrderBy(way => way.DistanceTo(player!)))
        {
            Point(way, player!);
        }

        foreach (var person in Game.man.Where(IsOfNote))
        {
            Label(person.Entity.Position + Vector3.Up * (Manners.IsSeated(person) ? OverSeat : OverHead), null, person.player_name);
        }

        for (int i = 0; i < labels.Count; i++)
        {
            labels[i].Rect.Entity.Active = i < shown;
        }

        // Talk has the same key and the same place on the screen.
        prompt.Active = offered is not null && !Game.script_input!.but_talk.Enabled();
    }

    private static bool IsOfNote(sc_man person) =>
        person.Alive() && person.Entity.ActiveInScene && person.script_bot_town is var mind && mind.Alive()
        && !mind.attacked && (mind.talk_man.Alive() || mind.type == EnumManTownType.barman
            || mind.dialog_type is EnumDialog.TavernHero or EnumDialog.Bookseller or EnumDialog.Traveller);

    private static bool IsWalledOff(Vector3 eye, Vector3 place) =>
        Physics.Linecast(eye, place, out var wall, Layers.Static) && Vector3.Distance(wall.Point, place) > Porch;

    /// <summary>The key does what a step into the doorway does.</summary>
    private Way Through(sc_door_trigger door, string icon, Func<string> caption) =>
        new(door.Entity, Ui.Picture(icon), caption, () => door.Remember(Game.script_man!.Entity));

    private void Point(Way way, sc_man player)
    {
        // A door behind other houses shows its badge alone, or its name would seem to belong to them.
        var (lens, place) = (Game.script_camera!.camera_main_transform, way.Place.Position + Vector3.Up * OverDoor);
        bool isHidden = IsWalledOff(lens.Position + lens.Right * PastPoles, place) && IsWalledOff(lens.Position, place);
        Label(place, way.Icon, isHidden ? null : way.Caption());
        if (way.DistanceTo(player) < Reach)
        {
            offered = way;
        }
    }

    private void Label(Vector3 place, Sprite? picture, string? caption)
    {
        var seen = Game.script_camera!.main_camera.WorldToViewport(place);
        var anchor = new Vector2(seen.X, seen.Y);
        if (seen.Z <= 0 || seen.X is < 0 or > 1 || shown == labels.Count
            || labels.Take(shown).Any(earlier => ((earlier.Rect.AnchorMin - anchor) / Elbowroom).Length() < 1))
        {
            return;
        }

        var (rect, disc, icon, plate, text) = labels[shown++];
        rect.SetAnchor(anchor);
        rect.AnchoredPosition = Vector2.Zero;
        disc.Enabled = icon.Enabled = picture is not null;
        disc.Color = icon.Color = Color.White with { A = caption is null ? HiddenOpacity : 1 };
        plate.Entity.Active = caption is not null;
        (icon.Sprite, text.Text) = (picture, caption ?? "");
        float width = text.PreferredSize.X + PlateMargin;
        plate.Place(new Rect((LabelWidth - width) / 2, BadgeSize, width, PlateHeight));
    }

    private sealed record Way(Entity Place, Sprite? Icon, Func<string> Caption, Action Use)
    {
        public float DistanceTo(sc_man player) => Vector3.Distance(Place.Position, player.Entity.Position);
    }
}

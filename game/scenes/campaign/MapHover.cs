/*
 * Every late frame this finds the piece under the pointer, fills the card from that piece's
 * record, lays the ring around it and sets the card where it covers neither the pointer nor a
 * panel. PointedAt decides what is meant, Describe writes the text, and FreePlace picks the spot.
 * When PointedAt finds nothing, card and ring are hidden together and the rest is skipped. No
 * choice is kept between frames, so a piece that dies or changes hands is shown rightly on the
 * next one.
 */
using Oathfield.Art.Skinning;

namespace Oathfield.Scenes;

/// <summary>A card beside the pointer that tells which army or place a click would choose.</summary>
internal sealed class MapHover : Component
{
    /// <summary>
    /// In interface units; FreePlace multiplies them by Gui.Scale to get pixels.
    /// </summary>
    private const float Width = 290, Height = 84;

    /// <summary>Between so many times the other's power and its inverse, either side may win.</summary>
    private const float ClearOdds = 1.4f;

    /// <summary>
    /// Judged from the player's side: an ally or a weaker foe is Good, while a siege or even odds
    /// are Doubtful.
    /// </summary>
    private static readonly Color Good = Color.Hex(0xA8E088), Doubtful = Color.Hex(0xF0B050), Bad = Color.Hex(0xFF8470);

    private readonly sc_global_game game;
    private readonly UiRect card;
    private readonly UiImage arms;
    private readonly UiText name, allegiance, soldiers, standing;
    /// <summary>
    /// A root entity of its own, not a child of the card, so hiding the card does not hide it;
    /// OnDisable has to.
    /// </summary>
    private readonly Entity ring = MapMarkers.Highlight();

    public MapHover(Area screen, sc_global_game game)
    {
        this.game = game;
        var panel = screen.At(0, 0, Width, Height).Panel(Ground.Slate, 10);
        // The card may lie under the pointer when FreePlace finds no free side, and must not take
        // the pointer from the map then.
        panel.Entity.Get<UiImage>()!.TakesPointer = false;
        card = panel.Rect;
        // Makes the top left corner the point that ScreenPosition sets, as OnLateFrame expects.
        card.Pivot = new Vector2(0, 1);
        arms = panel.Left(48).Middle(48, 54).Image();
        name = panel.Top(24, gap: 0).Strong(size: 18, color: Palette.PaleGold);
        allegiance = panel.Top(18, gap: 2).Note();
        standing = panel.Right(136).Strong(size: 15, align: Align.Right);
        soldiers = panel.Count("army", size: 14);
    }

    protected override void OnLateFrame()
    {
        var piece = PointedAt();
        card.Entity.Active = ring.Active = piece.Alive();
        if (!piece.Alive())
        {
            return;
        }

        Describe(piece, game.language);
        (ring.Position, ring.LocalScale) = (piece.ShownPosition, new Vector3(piece.global_unit.scale + 3));
        // FreePlace counts down from the top and ScreenPosition up from the bottom: on a screen
        // 1080 high, a corner at 200 becomes 880.
        var corner = FreePlace().Position;
        card.ScreenPosition = new Vector2(corner.X, Screen.Height - corner.Y);
    }

    protected override void OnDisable() => WindowKit.Show(ring, false);

    private sc_global_unit? PointedAt()
    {
        if (game.pause || game.script_camera.condition != EnumCameraCondition.None || IsPointerOnPanel()
            || game.script_global_player.PointAt(Input.MousePosition) is not { } point)
        {
            return null;
        }

        // A piece found by what is drawn at the pointer wins outright; the ground point is tried
        // only after it.
        if (game.script_global_player.ShownAt(Input.MousePosition) is var shown && shown.Alive())
        {
            return shown;
        }

        // An army at a town's gate is the smaller thing, and what was aimed at.
        sc_global_unit? found = null;
        // The smallest touched piece wins, so an army of scale 3 beats a town of scale 10. At
        // equal scales the earlier in the list stays.
        foreach (var piece in game.unit)
        {
            // An army counts only while its name is drawn; places always do.
            bool seen = piece.draw_name || piece.global_unit.type != EnumGlobalUnitType.Army;
            if (seen && sc_global_player.IsTouched(piece, point) && !(found.Alive() && found.global_unit.scale <= piece.global_unit.scale))
            {
                found = piece;
            }
        }

        return found;
    }

    /// <summary>Below the pointer at its right, or where else it hides no part of the display, in pixels from the top left.</summary>
    private Rect FreePlace()
    {
        var size = new Vector2(Width, Height) * Gui.Scale;
        var gap = new Vector2(18 * Gui.Scale);
        Rect? first = null;
        // Tried in order: below right, above right, below left, above left. At scale 1 with the
        // pointer at (500, 400), the corner goes to (518, 418), then (518, 298), whose lower edge
        // at 382 is again 18 from the pointer.
        foreach (var side in (ReadOnlySpan<Vector2>)[Vector2.Zero, Vector2.UnitY, Vector2.UnitX, Vector2.One])
        {
            var corner = Input.Pointer + gap - side * (size + 2 * gap);
            // Clamping keeps the card on the screen but can push it over the pointer near an edge,
            // hence the test that follows.
            var place = new Rect(Vector2.Clamp(corner, Vector2.Zero, Screen.Size - size), size);
            if (!place.Contains(Input.Pointer) && !IsPanelIn(place))
            {
                return place;
            }

            // If all four sides fail, the card goes below right after all, clamped.
            first ??= place;
        }

        return first!.Value;
    }

    private bool IsPointerOnPanel() => IsPanelIn(new Rect(Input.Pointer, Vector2.Zero));

    /// <summary>
    /// Panels count only while they run. The board is asked about two opposite corners, which for
    /// IsPointerOnPanel's empty rectangle are the same point.
    /// </summary>
    private bool IsPanelIn(Rect place)
    {
        var display = game.script_global_input;
        foreach (var panel in display.ignore_elements)
        {
            if (panel.IsRunning && panel.Get<UiRect>()!.ScreenRect.Overlaps(place))
            {
                return true;
            }
        }

        // The siege camp's board lies in front of all this.
        return display.IsCoveredAt(place.Position) || display.IsCoveredAt(place.Position + place.Size);
    }

    /// <summary>
    /// The standing takes the first case that fits. A siege comes before ownership, so the player's
    /// own besieged place shows it too, while his other pieces show nothing. At war, only armies
    /// get odds; places just say so.
    /// </summary>
    private void Describe(sc_global_unit piece, sc_language texts)
    {
        var (record, info) = (piece.global_unit, game.script_info);
        int own = info.player_global_unit.clan;
        string clan = info.clan[record.clan].name_text;
        string kind = record.type switch
        {
            EnumGlobalUnitType.Army => "",
            EnumGlobalUnitType.Port => texts[PlaceText.Port],
            EnumGlobalUnitType.Village => texts[PlaceText.Village],
            _ => texts.map[record.type_level == sc_info.TownLevel ? 1 : 2],
        };
        arms.Sprite = Ui.Picture(Phrases.Of($"arms/{sc_info.instance.ArmsOf(record.clan)}"));
        name.Text = record.name_text;
        allegiance.Text = kind.Length == 0 ? clan : sc_language.Pair(kind, clan);
        soldiers.Text = piece.GetSoldiersCount();
        (standing.Text, standing.Color) =
            piece.script_build is { status: not EnumBuildStatus.Normal } ? (texts[CampaignText.Siege], Doubtful)
            : record.clan == own ? ("", Palette.Cream)
            : (EnumClanRespectType)info.GetClanRespect(record.clan, own) switch
            {
                EnumClanRespectType.War when !piece.IsBuilding => Odds(piece.power, game.script_unit.OpenPower, texts),
                EnumClanRespectType.War => (texts[CampaignText.War], Bad),
                EnumClanRespectType.Union => (texts[CampaignText.Union], Good),
                _ => (texts[CampaignText.Truce], Palette.FadedCream),
            };
    }

    /// <summary>
    /// With theirs at 100, ours at 150 exceeds 140 and they are weaker; ours at 130 is even; ours
    /// at 70 makes them stronger, as 100 exceeds 98. Two zeros are even.
    /// </summary>
    private static (string, Color) Odds(int theirs, int ours, sc_language texts) =>
        ours > ClearOdds * theirs ? (texts[MapText.Weaker], Good)
        : theirs > ClearOdds * ours ? (texts[MapText.Stronger], Bad)
        : (texts[MapText.Even], Doubtful);
}

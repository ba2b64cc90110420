using Drel;

namespace Oathfield.Scenes;

/// <summary>
/// Sets the strategic map's names so that none covers another. A state's name moves to open country; a place's takes the first free
/// side of its emblem, towns before castles before villages, and is left out if there is none.
/// </summary>
internal sealed class ChartLettering(sc_global_map map) : Component
{
    /// <summary>Apart from the zoom, only the marks that the player sets change anything.</summary>
    private const int TicksBetween = 30;

    private const float Gap = 2;

    /// <summary>Of a line's height, letters fill so much.</summary>
    private const float Inked = 0.8f;

    /// <summary>Below, above, right and left.</summary>
    private static readonly Vector2[] Sides = [-Vector2.UnitY, Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX];

    /// <summary>For towns, castles and the rest: the widest view that names them, and what it costs to cover one.</summary>
    private static readonly (float NamedUntil, float Weight)[] Ranks = [(900, 6), (520, 1.5f), (260, 0.5f)];

    private readonly List<(Rect Box, float Weight)> taken = [];
    private float letteredSize;

    protected override void OnEnable() => letteredSize = 0;

    protected override void OnLateFrame()
    {
        float size = map.GetCameraOrthographicSize();
        if (size == letteredSize && Time.Frame % TicksBetween != 0)
        {
            return;
        }

        letteredSize = size;
        taken.Clear();
        foreach (var sign in map.icons)
        {
            if (sign.Entity.ActiveInScene)
            {
                Take(sign);
            }
        }

        foreach (var label in map.names)
        {
            if (label.Entity.Active)
            {
                taken.Add((Around(Spot(label), EmblemSize(label) * Inked), Ranks[RankOf(label)].Weight));
            }
        }

        // Towns are named before the states, which have more room to move.
        NamePlaces(rank: 0, size);
        if (map.content_states.Entity.Active)
        {
            map.states.ForEach(NameState);
        }

        NamePlaces(rank: 1, size);
        NamePlaces(rank: 2, size);
    }

    private static int RankOf(ui_global_map_name label) => label.target.global_unit switch
    {
        { type_level: sc_info.TownLevel } => 0,
        { type: EnumGlobalUnitType.TownCastle } => 1,
        _ => 2,
    };

    private static Vector2 Spot(Component label) => label.Get<UiRect>()!.AnchoredPosition;

    private static Vector2 SizeOf(UiText words) => words.PreferredSize * new Vector2(1, Inked) + new Vector2(2 * Gap, 0);

    private static Rect Around(Vector2 middle, Vector2 size) => new(middle - size / 2, size);

    /// <summary>From near, the place's own buildings stand for it.</summary>
    private Vector2 EmblemSize(ui_global_map_name label) => label.img_point.Sprite is null
        ? new Vector2(label.target.global_unit.scale * MapPieces.PlaceScale * Gui.UnitsHigh / letteredSize)
        : label.Get<UiRect>()!.Size * label.img_point.Entity.LocalScale.X;

    private void Take(ui_global_map_icon sign)
    {
        const float Weight = 20;
        const int MostCounts = 3;
        taken.Add((Around(Spot(sign), sign.Get<UiRect>()!.Size), Weight));
        if (sign.texts is not [var count, ..])
        {
            return;
        }

        // Armies that march together have their counts one over the other.
        var (shift, size) = (new Vector2(0, StrategicMap.CountAbove), SizeOf(count));
        for (int line = 0; line < MostCounts && Cost(Around(Spot(sign) + shift, size)) > 0; line++)
        {
            shift.Y += size.Y;
        }

        count.Rect.AnchoredPosition = shift;
        taken.Add((Around(Spot(sign) + shift, size), Weight));
    }

    private void NamePlaces(int rank, float size)
    {
        foreach (var label in map.names)
        {
            // When a target is chosen, few places are shown, and each of them matters.
            if (label.Entity.Active && RankOf(label) == rank)
            {
                label.txt_name.Enabled = (size < Ranks[rank].NamedUntil || map.current_mod != wn_global_map.EnumMod.Map) && FindSide(label);
            }
        }
    }

    private bool FindSide(ui_global_map_name label)
    {
        var size = SizeOf(label.txt_name);

        // The second round steps over an army that stands on the place.
        foreach (float away in (ReadOnlySpan<float>)[Gap, 18])
        {
            foreach (var side in Sides)
            {
                var shift = side * ((EmblemSize(label) + size) / 2 + new Vector2(away));
                var box = Around(Spot(label) + shift, size);
                if (Cost(box) > 0)
                {
                    continue;
                }

                label.txt_name.Rect.AnchoredPosition = shift;
                taken.Add((box, Ranks[RankOf(label)].Weight));
                return true;
            }
        }

        return false;
    }

    private void NameState(ui_global_map_icon label)
    {
        const int Steps = 4;
        const float Weight = 40, CostOfStraying = 0.12f;
        var (words, size) = (label.texts[0], SizeOf(label.texts[0]));
        var (best, least) = (Vector2.Zero, float.MaxValue);
        for (int column = -Steps; column <= Steps; column++)
        {
            for (int row = -Steps; row <= Steps; row++)
            {
                var shift = new Vector2(column, row) * size.Y * 0.6f;
                float cost = Cost(Around(Spot(label) + shift, size)) + CostOfStraying * shift.LengthSquared();
                if (cost < least)
                {
                    (best, least) = (shift, cost);
                }
            }
        }

        words.Rect.AnchoredPosition = best;
        taken.Add((Around(Spot(label) + best, size), Weight));
    }

    /// <summary>How much a box would cover, weighed by what that is.</summary>
    private float Cost(Rect box)
    {
        float cost = 0;
        foreach (var (other, weight) in taken)
        {
            if (other.Overlaps(box))
            {
                cost += weight * (MathF.Min(box.XMax, other.XMax) - MathF.Max(box.X, other.X))
                    * (MathF.Min(box.YMax, other.YMax) - MathF.Max(box.Y, other.Y));
            }
        }

        return cost;
    }
}

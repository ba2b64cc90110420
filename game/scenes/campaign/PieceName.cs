namespace Oathfield.Scenes;

/// <summary>Whose label stays where there is no room for both: the later one here.</summary>
internal enum LabelRank
{
    FarPlace = 1,
    FarTown,
    Army,
    Titled,
    Fighter,
    Enemy,
    Place,
    Town,
    Score,
    Player,
}

/// <summary>Fits a map object's label to what it is, and gives a place a name that is seen from afar.</summary>
internal sealed class PieceName(sc_global_unit piece) : Component
{
    private TextMesh? farName;

    private ClassGlobalMapUnit Record => piece.global_unit;

    private bool IsTown => piece.IsBuilding && Record.type_level == sc_info.TownLevel;

    protected override void OnStart()
    {
        if (!piece.IsBuilding)
        {
            return;
        }

        // In a fight the rules make all names small; a place's must still be seen from every height.
        piece.name_text_tmp.MetresPerUnit = 0.4f;
        piece.name_text_tmp.Entity.Parent!.LocalPosition = new Vector3(0, 5, 0);
        farName = MapPieces.Label(Entity, IsTown ? LabelRank.FarTown : LabelRank.FarPlace);
        (farName.Entity.LocalPosition, farName.Plate, farName.Ink) = (new Vector3(0, Record.scale + 6, 0), null, WindowKit.OnLand);
        (farName.Bold, farName.Heights) = (true, new Vector2(10, 14));
    }

    protected override void OnLateFrame()
    {
        var label = piece.name_text_tmp;
        if (farName.Alive())
        {
            (farName.Text, farName.Color) = (label.Entity.Active ? "" : Record.name_text, piece.color);
        }

        if (!label.Entity.Active)
        {
            return;
        }

        // The names of a fight stand in rows, which leave no room to grow or to move.
        bool inRow = piece.fight.Alive() && piece.fight.draw_name;
        label.Heights = label.Heights with { Y = inRow ? 13 : IsTown ? 18 : piece.IsBuilding || piece.player ? 15 : 14 };
        label.Leeway = piece.IsBuilding ? 3 : inRow ? 0.4f : 2.2f;
        label.Rank = (int)Rank();
    }

    private LabelRank Rank() => piece switch
    {
        { player: true } => LabelRank.Player,
        { IsBuilding: true } => IsTown ? LabelRank.Town : LabelRank.Place,
        _ when piece.fight.Alive() => LabelRank.Fighter,
        _ when piece.IsAtWarWith(piece.script_game.script_unit) => LabelRank.Enemy,
        _ => piece.IsKingOrWarlord() ? LabelRank.Titled : LabelRank.Army,
    };
}

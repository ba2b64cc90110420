using Oathfield.Campaign;

namespace Drel;

/// <summary>A sign on the strategic map that follows an object or stays at a point.</summary>
public class ui_global_map_icon : ui_element
{
    public Entity? target;
    public Vector3 target_position;

    public void SetTarget(Entity _target) => target = _target;

    public void SetTarget(Vector3 _target) => target_position = _target;
}

/// <summary>The dot and the name of a place on the strategic map.</summary>
public class ui_global_map_name : Component
{
    public sc_global_unit target;
    public UiText txt_name;
    public UiImage img_point;
    public UiImage img_status;

    public void SetElement(sc_global_unit _target, string _name, Color _color) =>
        (target, txt_name.Text, txt_name.Color, img_point.Color) = (_target, _name, WindowKit.OnLand(_color), _color);

    public void SetStatus(bool _activate, Sprite? _sprite, Color _color) =>
        (img_status.Enabled, img_status.Sprite, img_status.Color) = (_activate, _sprite, _color);
}

/// <summary>Holds two of the campaign scene's templates.</summary>
public class sc_info_global : Component
{
    // For a scene's author; no rule reads these.
    public Template? global_unit_ob;
    public Template? clan_ai_ob;
}

/// <summary>How the strategic map and its window mark the player's task and the armies of his realm.</summary>
internal static class MapSigns
{
    private const int AttackMark = 0, DefenceMark = 1, GarrisonMark = 2, PointMark = 3;

    /// <summary>The task's picture, its small mark and that mark's colour; none without a task.</summary>
    public static (int Picture, int Mark, Color Color)? OfTask(Color garrison) =>
        !sc_global_game.instance.task_castle.Alive() ? null : (TaskKind)sc_info.instance.save_info.task_type switch
        {
            TaskKind.Campaign => (0, AttackMark, Color.Red),
            TaskKind.Garrison => (0, GarrisonMark, garrison),
            TaskKind.Village => (1, AttackMark, Color.Red),
            TaskKind.Defence => (0, DefenceMark, Color.Green),
            _ => null,
        };

    /// <summary>The armies that lords lead for a player who is king or warlord, each with its number.</summary>
    public static IEnumerable<(int Number, sc_clan_ai.ClassArmy Army, sc_global_unit Leader)> Armies()
    {
        var info = sc_info.instance;
        var mind = info.clan[info.player_global_unit.clan].clan_ai;
        if (!info.player_global_unit.IsKingOrWarlord() || !mind.Alive())
        {
            yield break;
        }

        foreach (var (index, army) in mind.armies.Index())
        {
            if (army.leader is var leader && leader.Alive() && !leader.player)
            {
                yield return (index + 1, army, leader);
            }
        }
    }

    public static void MarkArmy(ui_element element, int slot, sc_global_unit leader, Sprite?[] marks)
    {
        var (mark, color) = (sc_clan_ai.EnumArmyType)leader.script_move!.GetArmyCondition() switch
        {
            sc_clan_ai.EnumArmyType.point => (marks[PointMark], Color.Green),
            sc_clan_ai.EnumArmyType.defence => (marks[DefenceMark], Color.Green),
            sc_clan_ai.EnumArmyType.attack => (marks[AttackMark], Color.Red),
            _ => (null, Color.White),
        };
        element.SetImage(mark, slot).Color = color;
        element.GetTransform(0).Entity.Active = true;
    }
}

/// <summary>A fight on the map without the player: a round every two seconds, until one side has no fit soldier.</summary>
public class sc_global_fight : Component
{
    private const float RoundSeconds = 2;
    private const int HitsPerRound = 10;
    private const float SightDistance = 100;
    private const int NameFontSize = 15;

    /// <summary>On each side. A tower of all who fight in a great battle would cover the map.</summary>
    private const int MostNames = 5;

    public GuiStyle gui_style = new();
    /// <summary>Shows the score. The names of the sides are stacked in its space, so its scale sets their spacing.</summary>
    public TextMesh name_text;
    /// <summary>The attackers and the defenders who are still fighting.</summary>
    public List<sc_global_unit> units1 = [];
    public List<sc_global_unit> units2 = [];
    /// <summary>All who have ever joined them.</summary>
    public List<sc_global_unit> units_all_1 = [];
    public List<sc_global_unit> units_all_2 = [];
    public int units_count_1;
    public int units_count_2;
    public bool draw_name;
    public sc_global_game script_game;
    public float camera_timer;
    public float camera_timer_max;
    public float timer_fight;

    // For a scene's author; no rule reads this.
    public sc_info script_info;

    /// <summary>From now on the object neither moves nor thinks.</summary>
    public void Join(sc_global_unit unit, bool attackers)
    {
        (attackers ? units1 : units2).Add(unit);
        (attackers ? units_all_1 : units_all_2).Add(unit);
        unit.fight = this;
        unit.ActivateComponents(false);
        ColculateUnits();
    }

    public void Fight()
    {
        timer_fight = 0;
        if (script_game.pause)
        {
            return;
        }

        script_game.GlobalFight(units1, units2, HitsPerRound);
        ColculateUnits();
        script_game.EndFight(units1, units2, units_all_1, units_all_2, Entity, false);
    }

    public void ColculateUnits()
    {
        units_count_1 = units1.Sum(unit => unit.global_unit.unit_alive_count);
        units_count_2 = units2.Sum(unit => unit.global_unit.unit_alive_count);
    }

    public void InCamera()
    {
        float distance = Vector3.Distance(Entity.Position, script_game._camera.Position);
        (draw_name, camera_timer, camera_timer_max) = (distance < SightDistance, 0, sc_global_unit.SecondsUnseen(distance));
    }

    /// <summary>Shows the score, with the attackers' names above it and the defenders' below.</summary>
    public void UpdateUnits()
    {
        name_text.Entity.Active = draw_name;
        if (!draw_name)
        {
            return;
        }

        name_text.Entity.Rotation = script_game.script_camera.main_camera.Entity.Rotation;
        name_text.Text = Phrases.Of($"{units_count_1} VS {units_count_2}");
        for (int i = 0; i < units_all_1.Count; i++)
        {
            ShowName(units_all_1[i], i, 2 * i + 1);
        }

        for (int i = 0; i < units_all_2.Count; i++)
        {
            ShowName(units_all_2[i], i, -(2 * i + 4.2f));
        }
    }

    /// <summary>Lets everybody go, with no winner.</summary>
    public void End()
    {
        foreach (var unit in units_all_1.Concat(units_all_2).Where(Holds))
        {
            unit.ActivateComponents(true);
            unit.FightFalse();
        }

        Enabled = false;
        Entity.Destroy();
    }

    public void DrawText(Rect position, string text)
    {
        gui_style.TextColor = Color.Black;
        Gui.Label(position with { X = position.X - 2, Y = position.Y - 2 }, text, gui_style);
        gui_style.TextColor = Color.White;
        Gui.Label(position, text, gui_style);
    }

    protected override void OnStart() => InCamera();

    protected override void OnFrame()
    {
        if (!script_game.pause)
        {
            if ((camera_timer += Time.Delta) > camera_timer_max)
            {
                InCamera();
            }

            if ((timer_fight += Time.Delta) >= RoundSeconds)
            {
                Fight();
            }
        }

        UpdateUnits();
    }

    /// <summary>The player's own battle may have taken somebody out of this one.</summary>
    private bool Holds(sc_global_unit unit) => ReferenceEquals(unit.fight, this);

    private void ShowName(sc_global_unit unit, int row, float height)
    {
        if (!Holds(unit))
        {
            return;
        }

        var label = unit.name_text_tmp;
        label.Entity.Active = row < MostNames;
        label.Entity.Position = name_text.Entity.PointToWorld(Vector3.Up * height);
        label.Text = Phrases.Of($"{unit.GetName()}-{unit.global_unit.unit_count}");
        (label.FontSize, label.Bold, label.Underline) = (NameFontSize, true, true);
    }
}

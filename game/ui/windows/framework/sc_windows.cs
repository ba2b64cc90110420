/// <summary>The kinds of inventory window.</summary>
public enum EnumGwnInventoryType
{
    shop = 0,
    inventory = 1,
    booty = 2,
}

/// <summary>The base of the window managers: what windows get from them, and the item choice of two-sided windows.</summary>
public partial class sc_windows : Component
{
    public const int BaseSkillBar = 30;
    public const int SkillBar = 100;

    public sc_language language;
    public sc_info script_info;
    public sc_info_simple script_info_simple;
    public EnumGwnInventoryType inventory_type;

    // Two selection slots, one for each grid; the window that owns the grids clears the flags.
    public bool select_object;
    public int select_index;
    public int select_index1;
    public int object_index;
    public int object_index1;
    public ClassInventoryItem? select_item;
    public ClassInventoryItem? select_item1;

    // For a scene's author; no rule reads this.
    public bool select_object1;

    /// <summary>Notes row <paramref name="_object"/> of a grid in slot <paramref name="_index"/>.</summary>
    public void SelectObject(int _index, List<ClassInventoryItem> _objects, int _object)
    {
        int row = Drel.Functions.Clamp(_object, 0, _objects.Count - 1);
        var item = _objects.ElementAtOrDefault(row);
        Choose(_index, row, item?.index ?? 0, item);
    }

    public void SelectObject(int _index, List<int> _objects, int _object)
    {
        int row = Drel.Functions.Clamp(_object, 0, _objects.Count - 1);
        Choose(_index, row, _objects.ElementAtOrDefault(row), null);
    }

    /// <summary>Describes an item in three labels.</summary>
    public void SetItem(ClassInventoryItem _item, gui_label _info, gui_label _l_name, gui_label _l_price)
    {
        if (_item.index == 0)
        {
            _l_name.text = language[TradeText.NotChosen];
            _l_price.text = "0";
            _info.text = "";
            return;
        }

        string name = language.object_name[script_info.objects[_item.index].name_index];
        _l_name.text = sc_language.Join(name, script_info.GetItemCondition(_item));
        _l_price.text = _item.price.ToString();
        _info.text = script_info.GetObjectInfo(_item);
    }

    /// <summary>Describes an item in three labels and two bars.</summary>
    public void SetItem(
        ClassInventoryItem _item, gui_label _info, gui_label _l_name, gui_label _l_price, gui_bar _b_cond, gui_bar _b_health)
    {
        SetItem(_item, _info, _l_name, _l_price);
        var listed = script_info.objects[_item.index];
        _b_cond.Enabled = listed.condition_type != 0;
        if (_b_cond.Enabled)
        {
            _b_cond.text = language[CampaignText.Condition];
            _b_cond.count_1 = _item.condition;
        }

        _b_health.Enabled = inventory_type != EnumGwnInventoryType.shop && listed.health_type != 0;
        if (_b_health.Enabled)
        {
            _b_health.text = language.object_health[(int)listed.health_type];
            _b_health.count_1 = _item.health;
        }
    }

    /// <summary>Tells in a label whether the unit has the skill that the item asks for.</summary>
    public void CheckSkillPermission(ClassInventoryItem _item, ClassGlobalUnit _unit, gui_new_label _l_skfac)
    {
        var permission = script_info.CheckSkillPermission(_unit, _item.index);
        _l_skfac.text_params.gui_style.TextColor = permission.color;
        _l_skfac.text = permission.text;
    }

    /// <summary>Fills a grid with the unit's base skills, then its skills.</summary>
    public void AddSkills(gui_inventory_custom _skills, ClassGlobalUnit _unit)
    {
        var table = script_info.skill_info;
        _skills.objects.Clear();
        for (int i = 0; i < table.base_skill.Length; i++)
        {
            int score = _unit.skills.base_skill[i].score;
            _skills.objects.Add(SkillCell(table.base_skill[i].image, table.base_skill_color, language.base_skills[i], score, BaseSkillBar));
        }

        foreach (int i in table.skill_list)
        {
            int score = _unit.skills.skill[i].score;
            _skills.objects.Add(SkillCell(table.skill[i].image, table.skill_color, language.skills[i], score, SkillBar));
        }

        _skills.ReScale(0);
    }

    private static ClassICObject SkillCell(ResourcesTexture picture, Color color, string name, int score, int most) => new()
    {
        res_image = picture,
        color_bar = color,
        color_text_0 = color,
        text_0 = score.ToString(),
        info = name,
        bar_value = score,
        bar_value_max = most,
    };

    private void Choose(int slot, int row, int catalogueIndex, ClassInventoryItem? item)
    {
        if (slot == 0)
        {
            (select_index, object_index, select_item, select_object) = (row, catalogueIndex, item ?? select_item, true);
        }
        else if (slot == 1)
        {
            (select_index1, object_index1, select_item1, select_object1) = (row, catalogueIndex, item ?? select_item1, true);
        }
    }
}

using Oathfield.Art.Skinning;

namespace Drel;

/// <summary>The row of one army: its task, its strength and a tile for each of its lords.</summary>
public class ui_army_element : Component
{
    public sc_clan_ai.ClassArmy army;
    public wn_army_controll script_army_controll;
    public UiRect content;
    public UiRect button_lord_plus;
    public Template lord_element_template;
    public UiText? txt_name;
    public UiText? txt_soldiers_count;
    public UiText? txt_target;
    public UiText? txt_target_clan;
    public UiImage img_target;
    public UiImage img_target_icon;
    public UiRect bar_soldiers;
    public UiRect bar_time;
    public List<ui_army_lord_element> lord_elements = [];

    public void SetName(string _name) => Write(txt_name, _name);

    public void SetSoldiersCount(string _count) => Write(txt_soldiers_count, _count);

    public void SetTargetText(string _target, string _clan, Color _color)
    {
        Write(txt_target, _target);
        Write(txt_target_clan, _clan);
        if (txt_target_clan.Alive())
        {
            txt_target_clan.Color = WindowKit.OnWood(_color);
        }
    }

    public void SetTargetImage(Sprite? _image, Sprite? _icon, Color _color) =>
        (img_target.Sprite, img_target_icon.Sprite, img_target_icon.Color) = (_image, _icon, _color);

    public void SetBarSoldiers(float _percent) => WindowKit.ScaleBar(bar_soldiers, _percent);

    public void SetBarTime(float _percent) => WindowKit.ScaleBar(bar_time, _percent);

    public void UpdateLordElements(List<sc_global_unit> _lords)
    {
        DeActivateLordElements();
        foreach (var (i, lord) in _lords.Index())
        {
            ActivateLordElement(i < lord_elements.Count ? lord_elements[i] : CreateLordElement(), lord, false);
        }

        button_lord_plus.Entity.SiblingIndex = content.Entity.ChildCount - 1;
    }

    public ui_army_lord_element CreateLordElement()
    {
        var tile = WindowKit.AddRow<ui_army_lord_element>(lord_element_template, content.Entity);
        tile.CanSelect(false);
        tile.onButtonClick += script_army_controll.SelectLord;
        lord_elements.Add(tile);
        return tile;
    }

    public void ActivateLordElement(ui_army_lord_element _element, sc_global_unit _lord, bool _block)
    {
        var icons = script_army_controll.GetLordIcons();
        var state = !_lord.IsReadyAndRestoreSoldiers(sc_clan_ai.ClassArmy.FitToMarch) ? icons[wn_army_controll.TooFew]
            : _lord.fight.Alive() ? icons[wn_army_controll.Fights]
            : null;
        _element.army = army;
        _element.Show(_lord, state, _block);
        _element.SetIcon2(ReferenceEquals(army.leader, _lord) ? icons[wn_army_controll.Leads] : null, Color.Green);
    }

    public void DeActivateLordElements() => lord_elements.ForEach(tile => tile.Entity.Active = false);

    public void Select(bool _value)
    {
        WindowKit.PlayOwnSound(this);
        script_army_controll.SelectArmy(army);
    }

    public void AddArmy() => script_army_controll.AddArmy(army);

    private static void Write(UiText? widget, string text)
    {
        if (widget.Alive())
        {
            widget.Text = text;
        }
    }
}

/// <summary>The tile of a lord, in an army's row or in the picker.</summary>
public class ui_army_lord_element : Component
{
    public sc_clan_ai.ClassArmy? army;
    public sc_global_unit? lord;
    public UiImage img_avatar;
    public UiImage img_icon;
    public UiImage img_icon2;
    public UiImage img_select;
    public UiText txt_soldiers_count;
    public Color color_select = Color.White;
    public Color color_block = Color.White;
    public bool select;

    /// <summary>The tile can be selected.</summary>
    public bool selecting = true;
    public bool block;

    public delegate void OnButtonClick(ui_army_lord_element _element);

    public event OnButtonClick? onButtonClick;

    /// <summary>Shows a lord, with the sign of what is amiss with him.</summary>
    public void Show(sc_global_unit shown, Sprite? trouble, bool blocked)
    {
        lord = shown;
        Set(shown.GetLeaderAvatar(), shown.GetSoldiersCount());
        SetIcon(trouble, Palette.Blood);
        Block(blocked);
    }

    public void Set(Sprite? _avatar, string _soldiers_count) =>
        (img_avatar.Sprite, txt_soldiers_count.Text, Entity.Active) = (_avatar, _soldiers_count, true);

    public void SetIcon(Sprite? _icon, Color _color) =>
        (img_icon.Sprite, img_icon.Color, img_icon.Enabled) = (_icon, _color, _icon is not null);

    public void SetIcon2(Sprite? _icon, Color _color) =>
        (img_icon2.Sprite, img_icon2.Color, img_icon2.Enabled) = (_icon, _color, _icon is not null);

    public void Block(bool _value)
    {
        block = _value;
        Mark(select);
    }

    public void Select(bool _value)
    {
        onButtonClick?.Invoke(this);
        if (selecting)
        {
            Mark(_value);
        }
    }

    public void SelectThumbler()
    {
        WindowKit.PlayOwnSound(this);
        Select(!select);
    }

    public bool GetSelect() => select;

    public void CanSelect(bool _value) => selecting = _value;

    private void Mark(bool chosen)
    {
        select = chosen && !block;
        (img_select.Enabled, img_select.Color) = (select || block, block ? color_block : color_select);
    }
}

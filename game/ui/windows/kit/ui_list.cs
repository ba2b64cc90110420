/// <summary>A list of rows with picture, text, number and two bars, of which one can be selected.</summary>
public class ui_list : Component
{
    public bool number = true;
    public bool text = true;
    public bool select = true;
    public bool bar_0 = true;
    public bool bar_1 = true;
    public List<ui_list_element> slot = [];
    public ui_list_element? current_element;
    public Template prefab_slot;
    public UiRect parent_slot;

    /// <summary>Raised by every selection; the owner clears it.</summary>
    public bool selected;
    public int select_index;

    // For a scene's author; no rule reads this.
    public sc_info? script_info;

    /// <summary>
    /// _index becomes the row's index, which the row's own Select passes on as a position in slot.
    /// Number rows from 0 in the order they are added, or a row will select another one.
    /// </summary>
    public void AddElement(int _index, Sprite? _image, string _text, float _bar_0, float _bar_1)
    {
        var row = WindowKit.AddRow<ui_list_element>(prefab_slot, parent_slot.Entity);
        slot.Add(row);
        row.script_list = this;
        row.index = _index;
        row.image.Sprite = _image;
        row.image.Enabled = true;
        row.text.Text = _text;
        row.text.Enabled = text;
        row.number.Text = _index.ToString();
        row.number.Enabled = number;
        WindowKit.ShowBar(row.bar_0, bar_0);
        WindowKit.ShowBar(row.bar_1, bar_1);
        row.SetBar0(_bar_0);
        row.SetBar1(_bar_1);
    }

    /// <summary>
    /// select_index and current_element keep their old values here, so current_element may refer to
    /// a destroyed row until the next Select.
    /// </summary>
    public void Clear()
    {
        slot.ForEach(WindowKit.DestroyRow);
        slot.Clear();
    }

    public void Select(int _index)
    {
        // An index past the end is ignored, but a negative one passes and becomes 0 below: with 3
        // rows, 3 does nothing and -1 selects the first.
        if (!select || _index >= slot.Count || slot.Count == 0)
        {
            return;
        }

        selected = true;
        // The old index can exceed a refilled list: 15 chosen out of 20 rows, then 5 new ones. The
        // old mark goes before the new one is set, so choosing the same row again keeps it marked.
        if (select_index < slot.Count && slot[select_index].Alive())
        {
            slot[select_index].select.Enabled = false;
        }

        select_index = Math.Max(_index, 0);
        current_element = slot[select_index];
        current_element.select.Enabled = true;
        WindowKit.PlayOwnSound(this);
    }
}

/// <summary>A row of a <see cref="ui_list"/>.</summary>
public class ui_list_element : Component
{
    public ui_list? script_list;
    public UiImage image;
    public UiImage select;
    public UiText text;
    public UiText number;
    public UiRect? bar_0;
    public UiRect? bar_1;
    public int index;

    public void SetBar0(float _value) => WindowKit.ScaleBar(bar_0, _value);

    public void SetBar1(float _value) => WindowKit.ScaleBar(bar_1, _value);

    public void Select()
    {
        if (script_list.Alive())
        {
            script_list.Select(index);
        }
    }
}

/// <summary>A row of the save-slot window.</summary>
public class ui_save_slot : Component
{
    public UiText txt_name;
    public UiImage img_select;
}

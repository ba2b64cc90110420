namespace Drel;

/// <summary>Makes elements from a template under a scroll view's content and keeps one of them selected.</summary>
public class ui_list : Component
{
    public bool reset_scroll = true;
    public Template element;
    public UiRect? content;
    public List<ui_element> elements = [];
    public ui_element? select_element;
    public int select_index;

    public void Clear()
    {
        elements.ForEach(WindowKit.DestroyRow);
        elements.Clear();
    }

    /// <summary>Adds an element; with <paramref name="_select"/> a click on its button 0 selects it.</summary>
    public ui_element AddElement(bool _select, bool _visual)
    {
        int position = elements.Count;
        var added = CreateElement();
        if (_select)
        {
            added.GetButton(0).Clicked += () => SelectElement(position, _visual);
        }

        return added;
    }

    public ui_element CreateElement()
    {
        elements.Add(WindowKit.AddRow<ui_element>(element, content.Alive() ? content.Entity : Entity));
        return elements[^1];
    }

    public void SelectElement(int _index, bool _visual)
    {
        if (elements.Count == 0)
        {
            return;
        }

        select_index = Functions.Clamp(_index, 0, elements.Count - 1);
        if (select_element.Alive() && !ReferenceEquals(select_element, elements[select_index]))
        {
            select_element.UnSelect();
        }

        select_element = elements[select_index];
        if (_visual)
        {
            select_element.Select();
        }
    }

    public void SelectFirstElement(bool _visual) => SelectElement(0, _visual);

    /// <summary>Lays out the content with all that is in it. The scroll bar stands beside the view and needs no room in it.</summary>
    public void ForceRebuildLayoutImmediate()
    {
        if (content.Alive())
        {
            content.RebuildLayout();
        }
    }

    /// <summary>Waits for the elements made in this frame, then lays them out.</summary>
    public IEnumerator<Wait> IEnumeratorForceRebuildLayoutImmediate()
    {
        yield return Wait.RealSeconds(0.01f);
        ForceRebuildLayoutImmediate();
    }

    public void ResetScroll() => WindowKit.ResetOffsets(content);

    protected override void OnEnable()
    {
        if (reset_scroll)
        {
            ResetScroll();
        }

        StartRoutine(IEnumeratorForceRebuildLayoutImmediate());
    }
}

/// <summary>Shows at most one of a window's sub-pages.</summary>
public class ui_windows : Component
{
    public ClassWindow[] windows = [];
    public int current_window = -1;
    public bool play_sound = true;

    /// <summary>Shows a sub-page anew; -1 shows none.</summary>
    public void OpenWindow(int _window)
    {
        Input.HearsDoubleClick = false;
        if (current_window >= 0)
        {
            windows[current_window].window.Entity.Active = false;
        }

        if (_window >= 0)
        {
            windows[_window].window.Entity.Active = true;
        }

        current_window = _window;
        if (play_sound)
        {
            WindowKit.PlayOwnSound(this);
        }
    }

    public ClassWindow GetWindow(int _window) => windows[_window];

    /// <summary>One sub-page, with what its window fills on it.</summary>
    public class ClassWindow
    {
        public string name = "";
        public UiRect window;
        public ui_list? list;
        public UiText[] text = [];
    }
}

/// <summary>Marks the object that holds a window's sub-pages.</summary>
public class sc_windows : Component;

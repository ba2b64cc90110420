/// <summary>One line of the info feed.</summary>
public class ClassUIInfoElement
{
    public string text = "";
    public Color color;
}

/// <summary>A row of the info feed.</summary>
public class ui_info_element : Component
{
    public UiText text;
}

/// <summary>One entry of the kill feed: who felled whom, and with what.</summary>
public class ClassUKLInfoElement
{
    public string name_left = "";
    public string name_right = "";
    public Color color_left;
    public Color color_right;
    public Sprite? weapon;
    public bool horse;
}

/// <summary>A row of the kill feed.</summary>
public class ui_kill_list_element : Component
{
    public UiImage weapon;
    public UiImage horse;
    public UiText name_left;
    public UiText name_right;
}

/// <summary>A queue of messages that empties itself, oldest first, shown in rows that are made one a frame and kept.</summary>
public abstract class Feed<TEntry, TRow> : Component where TRow : Component
{
    protected const int LongestQueue = 100;

    /// <summary>The seconds an entry stays while few are waiting.</summary>
    public float max_timer = 3;

    /// <summary>Only so many of the latest entries get a row, or a great battle would be hidden behind its own news.</summary>
    public int most_shown = int.MaxValue;
    public Template element_prefab;
    public Entity parent;
    public Entity? button_clear;
    public List<TRow> element = [];
    public float timer;

    protected abstract List<TEntry> Entries { get; }

    protected abstract float SecondsPerEntry { get; }

    public void Clear()
    {
        Entries.Clear();
        foreach (var row in element)
        {
            Hide(row);
        }

        WindowKit.Show(button_clear, false);
    }

    protected void Queue(TEntry entry)
    {
        if (Entries.Count == LongestQueue)
        {
            Entries.RemoveAt(0);
        }

        Entries.Add(entry);
        WindowKit.Show(button_clear, true);
    }

    protected abstract void Fill(TRow row, TEntry entry);

    protected abstract void Blank(TRow row);

    protected override void OnFrame()
    {
        if (Entries.Count > 0)
        {
            Age();
        }

        int shown = Math.Min(Entries.Count, most_shown);
        if (element.Count < shown)
        {
            element.Add(WindowKit.AddRow<TRow>(element_prefab, parent));
            Hide(element[^1]);
            return;
        }

        for (int i = 0; i < shown; i++)
        {
            WindowKit.ShowObjectOf(element[i], true);
            Fill(element[i], Entries[Entries.Count - shown + i]);
        }

        for (int i = shown; i < element.Count; i++)
        {
            if (element[i].Entity.Active)
            {
                Hide(element[i]);
            }
        }
    }

    private void Age()
    {
        if (timer < SecondsPerEntry)
        {
            timer += Time.Delta;
            return;
        }

        Entries.RemoveAt(0);
        timer = 0;
        if (Entries.Count == 0)
        {
            WindowKit.Show(button_clear, false);
        }
    }

    private void Hide(TRow row)
    {
        row.Entity.Active = false;
        Blank(row);
    }
}

/// <summary>The coloured lines that tell what just happened, in battle, on the map and in conversations.</summary>
public class ui_info : Feed<ClassUIInfoElement, ui_info_element>
{
    private const int LinesPerPace = 5;

    public List<ClassUIInfoElement> text = [];

    /// <summary>Reworks each line as it comes, for a dark ground.</summary>
    public Func<string, string>? ink;

    // For a scene's author; no rule reads this.
    public ui_info_element? element_free;

    protected override List<ClassUIInfoElement> Entries => text;

    protected override float SecondsPerEntry => max_timer / (Math.Clamp(text.Count, LinesPerPace, LongestQueue) / LinesPerPace);

    public void AddElement(string _text) => AddElement(_text, Color.White);

    public void AddElement(string _text, Color _color) =>
        Queue(new ClassUIInfoElement { text = ink?.Invoke(_text) ?? _text, color = _color });

    protected override void Fill(ui_info_element row, ClassUIInfoElement entry)
    {
        row.text.Text = entry.text;
        row.text.Color = ink is null ? entry.color : WindowKit.OnWood(entry.color);
    }

    protected override void Blank(ui_info_element row)
    {
        row.text.Text = "";
        row.text.Color = Color.White;
    }
}

/// <summary>The battle's kill messages.</summary>
public class ui_kills_list : Feed<ClassUKLInfoElement, ui_kill_list_element>
{
    public float min_elements = 5;
    public List<ClassUKLInfoElement> element_info = [];

    protected override List<ClassUKLInfoElement> Entries => element_info;

    protected override float SecondsPerEntry
    {
        get
        {
            float waiting = Drel.Functions.Clamp(element_info.Count, min_elements, LongestQueue);
            return max_timer / (waiting * waiting / (min_elements * min_elements));
        }
    }

    public void AddElement(ClassUKLInfoElement _element) => Queue(_element);

    public void AddElement(string _name_left, string _name_right, Color _color_left, Color _color_right, Sprite? _weapon, bool _horse) =>
        Queue(new ClassUKLInfoElement
        {
            name_left = _name_left,
            name_right = _name_right,
            color_left = _color_left,
            color_right = _color_right,
            weapon = _weapon,
            horse = _horse,
        });

    protected override void Fill(ui_kill_list_element row, ClassUKLInfoElement entry)
    {
        row.name_left.Text = entry.name_left;
        row.name_left.Color = WindowKit.OnWood(entry.color_left);
        row.name_right.Text = entry.name_right;
        row.name_right.Color = WindowKit.OnWood(entry.color_right);
        row.weapon.Sprite = entry.weapon;
        row.horse.Enabled = entry.horse;
    }

    protected override void Blank(ui_kill_list_element row)
    {
        row.name_left.Text = "";
        row.name_right.Text = "";
    }
}

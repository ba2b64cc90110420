public partial class ui_info : Component
{
    public void AddElement(string text, Color color) => NotBuilt("ui_info.AddElement");
}

public partial class ui_kills_list : Component
{
    public void AddElement(ClassUKLInfoElement element) => NotBuilt("ui_kills_list.AddElement");
}

public partial class ClassUKLInfoElement
{
    /// <summary>
    /// Both names start as empty text, so an element with one side unnamed can be shown without a
    /// null check. The weapon sprite, though, may be null.
    /// </summary>
    public string name_left = "";
    public string name_right = "";
    public Color color_left;
    public Color color_right;
    public Sprite? weapon;
    public bool horse;
}

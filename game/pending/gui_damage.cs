public partial class gui_damage : Component
{

    /// <summary>
    /// Neither index nor text is used; only the method's name is passed on.
    /// </summary>
    public void AddElement(int index, string text) => NotBuilt("gui_damage.AddElement");
}

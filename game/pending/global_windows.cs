/// <summary>Opens and closes the windows of the campaign.</summary>
public partial class global_windows : sc_windows
{
    public void SelectList(int row, int slot) => NotBuilt("global_windows.SelectList");

    /// <summary>
    /// Held in the shared Singleton slot. The exclamation mark only quiets the compiler, so reading
    /// this before it is set yields null.
    /// </summary>
    public static global_windows instance { get => Singleton<global_windows>.Value!; set => Singleton<global_windows>.Value = value; }

    public void ActivateWindow(int _num, bool _history) => NotBuilt("global_windows.ActivateWindow");

    public void OpenInfo(string text, string help, int picture, bool save) => NotBuilt("global_windows.OpenInfo");

    public bool shop_sale;
    public int inventory_index;

    public void Back() => NotBuilt("global_windows.Back");

    /// <summary>
    /// Goes through ActivateWindow by number, so EnumGWN.none arrives there as -1.
    /// </summary>
    public void OpenWindow(EnumGWN _window, bool _history) => ActivateWindow((int)_window, _history);

    /// <summary>
    /// The result is null, so callers must cope with having no current building.
    /// </summary>
    public sc_global_unit? GetCurrentBuild()
    {
        NotBuilt("global_windows.GetCurrentBuild");
        return null;
    }
}

/// <summary>The campaign's windows by number.</summary>
public enum EnumGWN
{
    /// <summary>
    /// Set explicitly to -1, which leaves 0 free: a member added after it without a value would
    /// become 0.
    /// </summary>
    none = -1,
}

public partial class global_windows
{
    public sc_global_input global_input;

    public void SetOptFPS() => NotBuilt("global_windows.SetOptFPS");
}

/// <summary>The campaign map's head-up display.</summary>
public partial class sc_global_input : Component
{
    public void SetAvatar() => NotBuilt("sc_global_input.SetAvatar");
}

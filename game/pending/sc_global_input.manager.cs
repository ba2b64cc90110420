public partial class sc_global_input : Component
{
    /// <summary>
    /// Nullable, so code that places the task panel must allow for an input without one.
    /// </summary>
    public UiRect? rect_transform_task;

    public void SetAvatar() => NotBuilt("sc_global_input.SetAvatar");

    /// <summary>
    /// Limits come as two Vector2 values, one per axis, and ReSetTouchLimit takes none.
    /// </summary>
    public void SetTouchLimit(Vector2 _x, Vector2 _y) => NotBuilt("sc_global_input.SetTouchLimit");

    public void ReSetTouchLimit() => NotBuilt("sc_global_input.ReSetTouchLimit");
}

public partial class sc_global_player : Component;

public partial class sc_global_camera
{
    public bool controll;
}

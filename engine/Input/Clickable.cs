namespace Oathfield.Engine;

/// <summary>Tells what the left mouse button does on its entity's collider, as the main camera shows it. Widgets come first.</summary>
public sealed class Clickable : Component
{
    private bool held;

    public event Action? Pressed;

    /// <summary>After a press on it, wherever the pointer is by then.</summary>
    public event Action? Released;

    /// <summary>Released over the collider on which it was pressed.</summary>
    public event Action? Clicked;

    protected override void OnFrame()
    {
        if (Input.Pressed(Key.Mouse0) && IsUnderPointer())
        {
            held = true;
            Pressed?.Invoke();
        }
        else if (held && Input.Released(Key.Mouse0))
        {
            held = false;
            if (IsUnderPointer())
            {
                Clicked?.Invoke();
            }

            Released?.Invoke();
        }
    }

    protected override void OnDisable() => held = false;

    private bool IsUnderPointer() =>
        !Input.PointerCaught && !Gui.IsPointerOver && Camera.Main is { } camera
        && Physics.Raycast(camera.ScreenRay(Input.MousePosition), out var hit, camera.Far) && hit.Entity == Entity;
}

/// <summary>A body's cloak in its two shapes: hanging to the knees, and spread over a horse's back.</summary>
public sealed class Cloak(Renderer hanging, Renderer spread) : Component
{
    /// <summary>Does nothing to a body without a cloak.</summary>
    public static void Drape(Entity? body, bool seated)
    {
        if (body.Alive() && body.Get<Cloak>() is var cloak && cloak.Alive())
        {
            cloak.Show(seated);
        }
    }

    private void Show(bool seated) => (hanging.Enabled, spread.Enabled) = (!seated, seated);
}

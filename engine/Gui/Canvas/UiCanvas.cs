using Oathfield.Engine.Widgets;

namespace Oathfield.Engine;

/// <summary>
/// The root of retained widgets. It covers the screen, wherever its object hangs, and draws the elements below it in
/// the order of the hierarchy.
/// </summary>
public sealed class UiCanvas : Component
{
    /// <summary>Smaller is in front. Immediate widgets, at depth 0 unless told otherwise, share this scale.</summary>
    public int Depth { get; set; } = 1000;

    protected override void OnEnable() => Stage.Get<GuiSystem>().Canvases.Add(this);

    protected override void OnDisable() => Stage.Get<GuiSystem>().Canvases.Remove(this);

    internal void Show(GuiSystem system)
    {
        var screen = Placement.OfScreen;
        system.List.Depth = Depth;
        Show(Entity, new UiPass(system, screen, screen.Box, 1, TakesPointer: true));
    }

    private static void Show(Entity entity, UiPass pass)
    {
        var group = entity.Get<UiGroup>();
        if (group.Alive() && group.Enabled)
        {
            pass = pass with { Opacity = pass.Opacity * group.Alpha, TakesPointer = pass.TakesPointer && group.TakesPointer };
        }

        var inner = pass;
        var components = entity.Components;
        for (int i = 0; i < components.Length; i++)
        {
            if (components[i] is UiElement { Enabled: true } element)
            {
                pass.List.Clip = pass.Clip;
                pass.List.Turn = pass.Place.Turn;
                element.Show(pass);
                inner = element.ForChildren(inner);
            }
        }

        for (int i = 0; i < entity.ChildCount; i++)
        {
            ShowChild(entity.Children[i], inner);
        }
    }

    private static void ShowChild(Entity child, in UiPass pass)
    {
        if (!child.Active || child.Get<UiCanvas>().Alive())
        {
            return;
        }

        var rect = child.Get<UiRect>();
        if (!rect.Alive())
        {
            Show(child, pass);
            return;
        }

        UiLayout.Fit(rect);
        var place = rect.PlaceIn(pass.Place);

        // Rows that have scrolled out of view are left out with all that is in them.
        if (!pass.Culls || place.Box.Y < pass.Clip.Y + pass.Clip.Height && place.Box.Y + place.Box.Height > pass.Clip.Y)
        {
            Show(child, pass with { Place = place, Culls = false });
        }
    }
}

/// <summary>What an element is told when its turn comes: where it lies and what its parents have laid on it.</summary>
internal readonly record struct UiPass(GuiSystem System, Placement Place, Rect Clip, float Opacity, bool TakesPointer, bool Culls = false)
{
    public DrawList List => System.List;

    public Rect Box => Place.Box;

    public Color Tint => new(1, 1, 1, Opacity);

    public void Claim(Component owner)
    {
        if (TakesPointer)
        {
            System.Pointer.Add(new Hit(Box.Within(Clip), List.Depth, HitKind.Solid, new ControlId(owner, 0), owner.Entity));
        }
    }
}

/// <summary>A component that takes part in its canvas.</summary>
public abstract class UiElement : Component
{
    private UiRect? rect;

    private protected UiElement()
    {
    }

    /// <summary>The rectangle of its object; one is added when there is none.</summary>
    public UiRect Rect
    {
        get
        {
            if (!rect.Alive())
            {
                rect = Entity.Get<UiRect>();
                rect = rect.Alive() ? rect : Entity.Add<UiRect>();
            }

            return rect;
        }
    }

    internal virtual void Show(in UiPass pass)
    {
    }

    internal virtual UiPass ForChildren(in UiPass pass) => pass;
}

/// <summary>Fades an element together with all that is in it.</summary>
public sealed class UiGroup : Component
{
    public float Alpha { get; set; } = 1;

    public bool TakesPointer { get; set; } = true;
}

/// <summary>Shows what is in it only within its own rectangle.</summary>
public sealed class UiMask : UiElement
{
    internal override UiPass ForChildren(in UiPass pass) => pass with { Clip = pass.Clip.Within(pass.Box) };
}

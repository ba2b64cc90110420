using Oathfield.Engine.Text;

namespace Oathfield.Engine.Widgets;

/// <summary>Runs the interface: pointer events at the start of a tick; canvases and the one immediate pass at its end.</summary>
[AlwaysRunning]
public sealed class GuiSystem : StageSystem
{
    private Surface? surface;

    public GuiSystem()
    {
        List = new DrawList(Texts);
        Pass = new ImmediatePass(this);
        Editor = new TextEditor(this);
    }

    /// <summary>Collects the drawing calls of every tick, also without a picture, so that tests can look at them.</summary>
    public bool Records { get; set; }

    /// <summary>What the last pass drew, in the order of its calls.</summary>
    public ReadOnlySpan<DrawCall> Drawn => List.Calls;

    /// <summary>All the places that took the pointer in the last pass.</summary>
    public IEnumerable<Rect> Places => Pointer.Places;

    internal TextCache Texts { get; } = new();

    internal DrawList List { get; }

    internal Pointer Pointer { get; } = new();

    internal ImmediatePass Pass { get; }

    internal TextEditor Editor { get; }

    internal List<UiCanvas> Canvases { get; } = [];

    public override void BeginTick()
    {
        Pointer.BeginTick();
        Editor.BeginTick();
    }

    public override void RunGui()
    {
        List.IsOn = Stage.IsDrawing || Records;
        List.Clear();
        var soloist = Stage.Current.Soloist;
        for (int i = 0; i < Canvases.Count && !soloist.Alive(); i++)
        {
            Canvases[i].Show(this);
        }

        RunComponents(soloist);
        Pointer.EndPass();
        Editor.EndPass();
        if (Stage.IsDrawing)
        {
            List.Flush(CurrentSurface());
        }
    }

    public override void SceneUnloaded() => Pass.Forget();

    public override void Dispose() => surface?.Dispose();

    private void RunComponents(Entity? soloist)
    {
        var components = Stage.Current.GuiCalls.Sweep();
        for (int i = 0, count = components.Count; i < count; i++)
        {
            if (components[i].IsRunning && (!soloist.Alive() || components[i].Entity.IsWithin(soloist)))
            {
                Pass.Begin(components[i]);
                components[i].Run(Calls.Gui);
            }
        }
    }

    private Surface CurrentSurface()
    {
        if (surface is null || surface.Scale != Gui.Scale || surface.IsFull)
        {
            surface?.Dispose();
            surface = new Surface(Gui.Scale);
        }

        return surface;
    }
}

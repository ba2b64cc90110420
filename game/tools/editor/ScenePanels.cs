using Oathfield.Engine.Widgets;

namespace Oathfield.Tools;

/// <summary>The scene view's widgets: the tree of objects, the selected one's fields and commands, and a command line.</summary>
public sealed class ScenePanels : Component
{
    private const string Help = "right mouse: look  |  W A S D Q E, wheel, Shift: fly  |  click: select  |  F: go there  |  Home: play on";
    private const float Row = 22;
    private const float TreeWidth = 210;
    private const float InspectorWidth = 330;
    private const float BarWidth = 16;
    private const int LongestText = 4000;

    private static readonly Color Shade = new(0.07f, 0.06f, 0.05f, 0.82f);
    private static readonly Color Alarm = Color.Hex(0xFF9078);

    private readonly HashSet<Entity> unfolded = [];
    private Vector2 treeScroll;
    private Vector2 inspectorScroll;
    private (object Owner, Setting Setting, string Text)? draft;
    private string commandLine = "";
    private Entity? shown;
    private GuiStyle text;
    private GuiStyle button;
    private GuiStyle field;

    private static float RowHeight => MathF.Round(Row * Gui.Scale);

    protected override void OnGui()
    {
        Style();

        float height = Screen.Height - 3 * RowHeight;
        float width = InspectorWidth * Gui.Scale;

        // Controls are known by their order, so the tree, whose rows come and go, is last.
        Footer(new Rect(0, height, Screen.Width, 3 * RowHeight));
        if (shown != Selection.Current)
        {
            Reveal(Selection.Current);
        }

        if (shown.Alive())
        {
            Panel(new Rect(Screen.Width - width, 0, width, height), ref inspectorScroll, [.. Sheet(shown)]);
        }

        Panel(new Rect(0, 0, TreeWidth * Gui.Scale, height), ref treeScroll, [.. Branches(null, 0)]);
    }

    private static void Backdrop(Rect box)
    {
        Gui.Color = Shade;
        Gui.DrawTexture(box, Texture.White);
        Gui.Color = Color.White;
        Gui.Block(box);
    }

    private static void Panel(Rect box, ref Vector2 scroll, List<Action<Rect>> rows)
    {
        Backdrop(box);
        float width = box.Width - BarWidth * Gui.Scale;
        scroll = Gui.BeginScrollView(box, scroll, new Vector2(width, rows.Count * RowHeight));
        for (int i = 0; i < rows.Count; i++)
        {
            rows[i](new Rect(0, i * RowHeight, width, RowHeight).Shrunk(4, 1));
        }

        Gui.EndScrollView();
    }

    /// <summary>A slip of the author's is a line in the log, and the panels go on.</summary>
    private static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            Log.Error(error.Message);
        }
    }

    private void Style()
    {
        text ??= new GuiStyle { Alignment = Align.Left, RichText = false };
        button ??= Gui.Skin.Button.Copy();
        field ??= Gui.Skin.TextField.Copy();
        text.FontSize = button.FontSize = field.FontSize = (int)(14 * Gui.Scale);
        button.Padding = field.Padding = new Vector2(4, 0);
    }

    private void Reveal(Entity? selected)
    {
        (shown, draft, inspectorScroll) = (selected, null, default);
        unfolded.RemoveWhere(entity => !entity.Alive());
        for (var at = selected; at.Alive() && at.Parent.Alive(); at = at.Parent)
        {
            unfolded.Add(at.Parent);
        }
    }

    private IEnumerable<Action<Rect>> Branches(Entity? parent, int depth) =>
        ScenePaths.Below(parent).Where(entity => entity != Entity.Root).SelectMany(entity =>
            (unfolded.Contains(entity) ? Branches(entity, depth + 1) : []).Prepend(box => Branch(box, entity, depth)));

    private void Branch(Rect box, Entity entity, int depth)
    {
        float side = box.Height * 0.7f;
        var fold = box with { X = box.X + depth * side, Width = side };
        if (entity.ChildCount > 0 && Gui.Button(fold, unfolded.Contains(entity) ? "-" : "+", text) && !unfolded.Remove(entity))
        {
            unfolded.Add(entity);
        }

        Gui.Color = entity == shown ? Color.Yellow : entity.ActiveInScene ? Color.White : Color.Gray;
        if (Gui.Button(box with { X = fold.XMax, Width = box.XMax - fold.XMax }, entity.Name, text))
        {
            Selection.Current = entity;
        }

        Gui.Color = Color.White;
    }

    private IEnumerable<Action<Rect>> Sheet(Entity entity)
    {
        yield return box => Title(box, ScenePaths.Of(entity));
        foreach (var setting in Inspector.SettingsOf(entity))
        {
            yield return box => Edit(box, entity, setting);
        }

        foreach (var component in entity.Components.ToArray())
        {
            yield return box => Title(box, component.GetType().Name);
            foreach (var setting in Inspector.SettingsOf(component))
            {
                yield return box => Edit(box, component, setting);
            }

            foreach (var command in Inspector.CommandsOf(component))
            {
                yield return box => Offer(box, component, command.Name);
            }
        }
    }

    private void Title(Rect box, string title)
    {
        Gui.Color = Color.Yellow;
        Gui.Label(box, title, text);
        Gui.Color = Color.White;
    }

    private void Offer(Rect box, Component component, string command)
    {
        if (Gui.Button(box, command, button))
        {
            Try(() => Inspector.Run(component, command));
        }
    }

    /// <summary>A click steps a switch or a choice on; anything else is typed, and taken when the field is left.</summary>
    private void Edit(Rect box, object owner, Setting setting)
    {
        var place = box with { X = box.X + box.Width * 0.4f, Width = box.Width * 0.6f };
        Gui.Label(box with { Width = box.Width * 0.4f }, setting.Name, text);
        if (setting.Type == typeof(bool) || setting.Type.IsEnum)
        {
            object[] choices = setting.Type.IsEnum ? [.. Enum.GetValues(setting.Type).Cast<object>()] : [false, true];
            if (Gui.Button(place, setting.Text, button))
            {
                setting.Set(choices[(Array.IndexOf(choices, setting.Get()) + 1) % choices.Length]);
            }

            return;
        }

        bool isDrafted = draft?.Owner == owner && draft.Value.Setting.Name == setting.Name;
        string before = isDrafted ? draft!.Value.Text : setting.Text;
        string after = Gui.TextField(place, before, Math.Max(LongestText, before.Length), field);
        if (after != before)
        {
            draft = (owner, setting, after);
        }
    }

    private void Footer(Rect box)
    {
        Backdrop(box);
        var line = (box with { Height = RowHeight }).Shrunk(4, 1);
        Gui.Label(line, SceneView.Markup is var markup && markup.Alive() && markup.create ? BrushKeys.Help : Help, text);
        if (Stage.Current.Journal.Lines is [.., var last])
        {
            Gui.Color = last.Level == LogLevel.Info ? Color.Cyan : Alarm;
            Gui.Label(line.Shifted(0, RowHeight), last.Text.Split('\n')[0], text);
            Gui.Color = Color.White;
        }

        commandLine = Gui.TextField(line.Shifted(0, 2 * RowHeight), commandLine, LongestText, field);
        bool entered = Gui.IsTyping && (Input.Pressed(Key.Enter) || Input.Pressed(Key.KeypadEnter));
        if (entered)
        {
            Gui.StopTyping();
        }

        if (draft is var (_, setting, typed) && (!Gui.IsTyping || Input.Pressed(Key.Mouse0)))
        {
            draft = null;
            Try(() => setting.Text = typed);
        }
        else if (entered && commandLine.Length > 0)
        {
            // The echo takes the place of an old error, and a line that failed stays to be put right.
            Log.Info($"> {commandLine}");
            if (Commands.Run(commandLine.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
            {
                commandLine = "";
            }
        }
    }
}

using Oathfield.Engine.Widgets;

namespace Oathfield.Engine;

/// <summary>When a scroll bar is there.</summary>
public enum BarMode
{
    WhenNeeded,
    Always,

    /// <summary>The view still scrolls, without a bar.</summary>
    Never,
}

/// <summary>Scroll views and layout groups.</summary>
public static partial class Gui
{
    /// <summary>How far one notch of the wheel scrolls, in units.</summary>
    internal const float WheelUnits = 60;

    private const float BarUnits = 12;
    private const float RowGapUnits = 3;

    /// <summary>
    /// Opens a view onto a larger content: until <see cref="EndScrollView"/>, rectangles count from the content's corner
    /// and are clipped. Gives the offset after bars and wheel, kept between 0 and content less view.
    /// </summary>
    public static Vector2 BeginScrollView(
        Rect box, Vector2 offset, Vector2 content, BarMode horizontal = BarMode.WhenNeeded, BarMode vertical = BarMode.WhenNeeded)
    {
        var (pass, pointer, skin) = (Pass, Runner.Pointer, Pass.Styles);
        var (id, upId, acrossId) = (pass.NextId(), pass.NextId(), pass.NextId());
        var outer = pass.ToScreen(box);
        var bars = BarsOf(outer.Size, content, horizontal, vertical);
        var view = new Rect(outer.Position, outer.Size - bars);
        var range = Vector2.Max(content - view.Size, Vector2.Zero);
        pass.Claim(outer, id, HitKind.View);
        if (pass.Enabled && pointer.WheelTarget == id)
        {
            offset -= (range.Y > 0 ? Vector2.UnitY : Vector2.UnitX) * pointer.Wheel * WheelUnits * Scale;
        }

        offset = Vector2.Clamp(offset, Vector2.Zero, range);
        if (bars.X > 0)
        {
            var bar = new Rect(view.X + view.Width, view.Y, bars.X, view.Height);
            offset.Y = ScrollBar(upId, bar, 1, offset.Y, range.Y, skin.VerticalBar, skin.VerticalThumb);
        }

        if (bars.Y > 0)
        {
            var bar = new Rect(view.X, view.Y + view.Height, view.Width, bars.Y);
            offset.X = ScrollBar(acrossId, bar, 0, offset.X, range.X, skin.HorizontalBar, skin.HorizontalThumb);
        }

        pass.Enter(view, offset);
        return offset;
    }

    public static void EndScrollView() => Pass.Leave();

    /// <summary>Opens a clipped area that layout calls fill from the top.</summary>
    public static void BeginArea(Rect box)
    {
        Pass.Enter(Pass.ToScreen(box), Vector2.Zero);
        Pass.Layout.Groups.Push(new LayoutGroup(new Rect(0, 0, box.Width, box.Height)));
    }

    public static void EndArea()
    {
        Pass.Layout.Groups.Pop();
        Pass.Leave();
    }

    /// <summary>Opens a group, as wide as the one around it and as high as its contents, on the ground of a style.</summary>
    public static void BeginGroup(GuiStyle? style = null)
    {
        var (list, groups) = (Runner.List, Pass.Layout.Groups);
        var padding = style is null ? Vector2.Zero : Vector2.Round(style.Padding * Scale);
        var room = Rest(groups.Peek()).Shifted(0, style?.MarginTop ?? 0);

        // The ground lies under contents whose height is not known yet: its call is mended when the group ends.
        int before = list.Calls.Length;
        DrawTexture(room, style?.Background);
        groups.Push(new LayoutGroup(room.Shrunk(padding.X, padding.Y), Padding: padding, Ground: list.Calls.Length > before ? before : -1));
    }

    public static void EndGroup()
    {
        var groups = Pass.Layout.Groups;
        var (group, outer) = (groups.Pop(), groups.Pop());
        if (group.Ground >= 0)
        {
            ref var ground = ref Runner.List.Calls[group.Ground].Box;
            ground = new Rect(ground.X, ground.Y, ground.Width, group.Used + 2 * group.Padding.Y);
        }

        float bottom = group.Room.Y + group.Used + group.Padding.Y + MathF.Round(RowGapUnits * Scale);
        groups.Push(outer with { Used = bottom - outer.Room.Y });
    }

    /// <summary>A label as high as its text needs, below what the group already holds.</summary>
    public static void LayoutLabel(string? text, GuiStyle? style = null)
    {
        var groups = Pass.Layout.Groups;
        style ??= Pass.Styles.Label;
        var group = groups.Pop();
        var (room, padding) = (style.Fix(Rest(group)), style.Padding * Scale);
        float height = style.FixedHeight > 0 ? style.FixedHeight : Measure(text, style, room.Width - 2 * padding.X).Y + 2 * padding.Y;
        Label(new Rect(room.X, room.Y + style.MarginTop, room.Width, height), text, style);
        groups.Push(group with { Used = group.Used + style.MarginTop + height });
    }

    /// <summary>A scroll view over the rest of the group. Its content is as high as it was in the pass before.</summary>
    public static Vector2 BeginLayoutScrollView(Vector2 offset)
    {
        var layout = Pass.Layout;
        var (id, room) = (Pass.NextId(), Rest(layout.Groups.Peek()));
        var content = new Vector2(0, layout.Heights.GetValueOrDefault(id));
        float bar = BarsOf(room.Size, content, BarMode.Never, BarMode.WhenNeeded).X;
        offset = BeginScrollView(room, offset, content, BarMode.Never);
        layout.Groups.Push(new LayoutGroup(new Rect(0, 0, room.Width - (bar > 0 ? bar + RowGapUnits * Scale : 0), room.Height), Id: id));
        return offset;
    }

    /// <summary>Returns how high the content is.</summary>
    public static float EndLayoutScrollView()
    {
        var group = Pass.Layout.Groups.Pop();
        Pass.Layout.Heights[group.Id] = group.Used;
        EndScrollView();
        return group.Used;
    }

    private static Rect Rest(in LayoutGroup group) =>
        new(group.Room.X, group.Room.Y + group.Used, group.Room.Width, group.Room.Height - group.Used);

    /// <summary>The room that the bars take: each may make the other one needed.</summary>
    private static Vector2 BarsOf(Vector2 size, Vector2 content, BarMode horizontal, BarMode vertical)
    {
        var skin = Pass.Styles;
        float width = skin.VerticalBar.FixedWidth > 0 ? skin.VerticalBar.FixedWidth : BarUnits * Scale;
        float height = skin.HorizontalBar.FixedHeight > 0 ? skin.HorizontalBar.FixedHeight : BarUnits * Scale;
        var bars = Vector2.Zero;
        for (int round = 0; round < 2; round++)
        {
            bars.X = IsShown(vertical, content.Y, size.Y - bars.Y) ? width : 0;
            bars.Y = IsShown(horizontal, content.X, size.X - bars.X) ? height : 0;
        }

        return bars;
    }

    private static bool IsShown(BarMode mode, float content, float view) =>
        mode == BarMode.Always || mode == BarMode.WhenNeeded && content > view + 0.5f;

    private static float ScrollBar(ControlId id, Rect bar, int axis, float offset, float range, GuiStyle groove, GuiStyle thumb)
    {
        var (pass, pointer) = (Pass, Runner.Pointer);
        var (length, fixedLength) = (bar.Size[axis], axis == 0 ? thumb.FixedWidth : thumb.FixedHeight);
        var size = bar.Size;
        size[axis] = MathF.Min(length, fixedLength > 0 ? fixedLength : MathF.Max(size[1 - axis] * 2, length * length / (length + range)));
        float way = length - size[axis];
        pass.Claim(bar, id, HitKind.Control);
        if (pass.Enabled && pointer.Grabbed == id && way > 0 && range > 0)
        {
            float along = pointer.Position[axis] - bar.Position[axis];
            if (pointer.WentDown)
            {
                // A press beside the thumb fetches it by its middle.
                float grip = along - way * offset / range;
                pass.Grip = grip >= 0 && grip <= size[axis] ? grip : size[axis] / 2;
            }

            offset = Math.Clamp((along - pass.Grip) / way, 0, 1) * range;
        }

        var corner = bar.Position;
        corner[axis] += range > 0 ? way * offset / range : 0;
        Runner.List.Picture(groove.Background, bar, pass.Tint);
        Runner.List.Picture(range > 0 ? thumb.Background : null, new Rect(corner, size), pass.Tint, pointer.LookOf(id));
        return offset;
    }
}

namespace Oathfield.Scenes;

/// <summary>The grounds on which a layout builds.</summary>
public enum Ground
{
    /// <summary>Parchment in an oak frame: a window.</summary>
    Page,

    /// <summary>A loose leaf of parchment, on wood or over a page.</summary>
    Sheet,

    /// <summary>A darker area within a page: lists, grids, groups.</summary>
    Well,

    /// <summary>Dark oak: menus, side bars.</summary>
    Board,

    /// <summary>Dark and opaque, with a gold line: notices.</summary>
    Slate,

    /// <summary>See-through: whatever lies over the battlefield.</summary>
    Glass,

    /// <summary>No panel at all: the world shows through.</summary>
    World,
}

/// <summary>Where layouts begin. See README.md beside this file.</summary>
public static class Ui
{
    /// <summary>Depths of canvases, from the back to the front.</summary>
    public const int Hud = 1000;

    public const int Windows = 600;
    public const int Dialogs = 300;
    public const int Notices = 100;

    private const string ClickSound = "sounds/click";

    /// <summary>A new object that is a canvas; gives its 1280 by 720 units, centred on any screen.</summary>
    public static Area Screen(string name, int depth = Windows) => Screen(new Entity(name), depth);

    /// <summary>Makes an object a canvas; gives its 1280 by 720 units, centred on any screen.</summary>
    public static Area Screen(Entity root, int depth = Windows)
    {
        root.Add<UiRect>().Stretch();
        root.Add(new UiCanvas { Depth = depth });
        return Area.OnScreen(root, Align.Center, depth);
    }

    /// <summary>The root of a row or a cell, for templates that lists make their elements from.</summary>
    public static Area Element(string name, float width, float height, Ground ground = Ground.Page)
    {
        var entity = new Entity(name);
        entity.Add(new UiRect { SizeDelta = new Vector2(width, height) });
        return new Area(entity, entity, new Rect(0, 0, width, height), ground, Windows);
    }

    /// <summary>A sprite by its path; a bare name is an icon.</summary>
    public static Sprite? Picture(string? path) =>
        string.IsNullOrEmpty(path) ? null : Sprite.Of(Resources.Load<Texture>(path.Contains('/') ? path : "icons/" + path));

    internal static AudioClip? Click => Resources.Load<AudioClip>(ClickSound);

    internal static void PlayClick() => Sound.Play(Click);
}

using Raylib_cs;

namespace Oathfield.Engine.Widgets;

/// <summary>A rectangle of a texture on the graphics card, in its pixels.</summary>
internal readonly record struct Patch(Texture2D Page, float X, float Y, float Width, float Height)
{
    public Patch Part(float x, float y, float width, float height) => new(Page, X + x, Y + y, width, height);
}

/// <summary>
/// Collects small pictures on few large textures, so that a whole window of text, panels and icons goes to the
/// graphics card in a handful of batches. It grows page by page: patches handed out earlier stay valid.
/// </summary>
internal sealed class Atlas : IDisposable
{
    private const int PageSide = 2048;

    // Empty pixels between neighbours keep smoothed sampling from reaching over.
    private const int Gap = 2;

    private readonly List<Texture2D> pages = [];
    private readonly List<Shelf> shelves = [];
    private int nextTop;

    public int PageCount => pages.Count;

    public Patch Add(byte[] pixels, int width, int height)
    {
        var shelf = FindShelf(width + Gap, height + Gap);
        var patch = new Patch(shelf.Page, shelf.Used, shelf.Top, width, height);
        shelf.Used += width + Gap;
        Raylib.UpdateTextureRec(shelf.Page, new Rectangle(patch.X, patch.Y, width, height), pixels);
        return patch;
    }

    public void Dispose()
    {
        if (pages.Count > 0 && Raylib.IsWindowReady())
        {
            pages.ForEach(Raylib.UnloadTexture);
        }

        pages.Clear();
        shelves.Clear();
    }

    private Shelf FindShelf(int width, int height)
    {
        // A shelf much higher than the picture would waste its space.
        var best = shelves.Where(shelf => shelf.Height >= height && shelf.Height <= height * 5 / 4 + 4 && shelf.Used + width <= PageSide)
            .MinBy(shelf => shelf.Height);
        if (best is not null)
        {
            return best;
        }

        if (pages.Count == 0 || nextTop + height > PageSide)
        {
            AddPage();
        }

        var opened = new Shelf(pages[^1], nextTop, height);
        nextTop += height;
        shelves.Add(opened);
        return opened;
    }

    private void AddPage()
    {
        var blank = Raylib.GenImageColor(PageSide, PageSide, Raylib_cs.Color.Blank);
        var page = Raylib.LoadTextureFromImage(blank);
        Raylib.UnloadImage(blank);
        Raylib.SetTextureFilter(page, Raylib_cs.TextureFilter.Bilinear);
        pages.Add(page);
        nextTop = Gap;
    }

    private sealed record Shelf(Texture2D Page, int Top, int Height)
    {
        public int Used { get; set; } = Gap;
    }
}

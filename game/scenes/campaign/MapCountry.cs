using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>The look of a campaign's land, in tiles that are made when a camera comes near and dropped long after it has left.</summary>
public sealed class MapCountry
{
    /// <summary>Tiles are made so far ahead of the view, and not looked at beyond <see cref="Camera.Far"/>.</summary>
    private const float MadeWithin = 380;

    /// <summary>A tile that so many pictures of the map had no use for is dropped.</summary>
    private const int KeptUnused = 5000;

    private readonly CountryTile[] tiles;
    private long pictures;

    public MapCountry(Survey survey)
    {
        var count = Vector2.Truncate(survey.Size / CountryTile.Side + new Vector2(0.999f));
        tiles = [.. Enumerable.Range(0, (int)(count.X * count.Y)).Select(i =>
            new CountryTile(survey, survey.Corner + new Vector2(i % (int)count.X, i / (int)count.X) * CountryTile.Side))];
    }

    public static Material NewSea() =>
        new Material("Sea").SetFloat("_Scale", 2.5f).SetColor("_Shallows", Color.Hex(0x549C98)).SetColor("_Deeps", Color.Hex(0x1E526E));

    /// <summary>Shows a country.</summary>
    public sealed class View : Renderer
    {
        private readonly MapCountry country;

        public View(MapCountry country) => (this.country, IsBackdrop) = (country, true);

        public override void Show(RenderQueue queue)
        {
            var sea = Appearance.Of(sc_global_game.instance.script_water!.Surface);
            long picture = ++country.pictures;
            foreach (ref var tile in country.tiles.AsSpan())
            {
                float away = Vector3.Distance(tile.Centre, queue.View.Eye);
                bool seen = away < queue.View.Camera.Far && queue.View.Touches(tile.Centre, CountryTile.Side);
                if (seen)
                {
                    tile.Show(queue, sea);
                }
                else if (away < MadeWithin)
                {
                    tile.Order();
                }

                if (seen || away < MadeWithin)
                {
                    tile.LastUsed = picture;
                }
                else if (tile.LastUsed > 0 && picture - tile.LastUsed > KeptUnused)
                {
                    tile = tile.Unmade();
                }
            }
        }
    }
}

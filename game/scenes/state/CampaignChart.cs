using Oathfield.Campaign;
using Oathfield.Content;
using Oathfield.Engine.Painting;

namespace Oathfield.Scenes;

/// <summary>Paints a campaign's land as a chart, with its roads and its places in their clans' colours.</summary>
public static class CampaignChart
{
    private const int MenuWidth = 480;

    private static readonly Color Ink = Color.Hex(0x2B2118);

    public static Texture Paint(EnumMod set, int width)
    {
        var land = CampaignLand.Of(set);
        float scale = width / land.Size.X;
        int height = (int)(land.Size.Y * scale);
        return new Texture(width, height, () =>
        {
            var picture = new Picture(width, height);
            PaintGround(picture, land, scale);
            picture.View = Matrix3x2.CreateScale(scale, -scale) * Matrix3x2.CreateTranslation(width / 2f, height / 2f);
            PaintPlaces(picture, CampaignPlaces.Read(set));
            return picture.ToBytes();
        });
    }

    [Resource("charts/*")]
    private static Texture? Small(string set) => Enum.IsDefined(typeof(EnumMod), set) ? Paint(Enum.Parse<EnumMod>(set), MenuWidth) : null;

    [Command("draw-map", "SET FILE.png: paints a content set's land, roads and places")]
    private static void Draw(string[] words) => File.WriteAllBytes(words[1], Paint(Enum.Parse<EnumMod>(words[0]), 1800).ToPng());

    private static void PaintGround(Picture picture, CampaignLand land, float scale)
    {
        var ground = new Campaign.Ground[picture.Width, picture.Height];
        Parallel.For(0, picture.Height, y =>
        {
            for (int x = 0; x < picture.Width; x++)
                ground[x, y] = land.At(new Vector2(x - picture.Width / 2f, picture.Height / 2f - y) / scale);
        });

        picture.Fill(Shape.Box(0, 0, picture.Width, picture.Height), Color.White).Shade((x, y, _) =>
        {
            float rise = (ground[x, y].Height - ground[Math.Max(x - 1, 0), Math.Max(y - 1, 0)].Height) * scale;
            float light = ground[x, y].Inland < 0 ? 1 : Math.Clamp(1 + rise * 0.22f, 0.55f, 1.3f);
            return (ColorOf(ground[x, y]) * light).WithAlpha(1).Channels;
        });
    }

    private static Color ColorOf(Campaign.Ground ground)
    {
        if (ground.Inland < 0)
            return Mix(Color.Hex(0x7FAAA8), 0x3A6378, -ground.Inland / 70);

        var color = Mix(Color.Hex(0x93A25E), 0xA39B62, ground.Hills * 2);
        color = Mix(color, 0x486B3E, (ground.Forest - 0.12f) * 5);
        color = Mix(color, 0xDCC08A, ground.Desert * 2.5f);
        color = Mix(color, 0x8D8272, ground.Mountains * 2.5f);
        color = Mix(color, 0xECEFF0, Math.Max(ground.Snow * 2.5f, (ground.Height - 58) / 20));
        return Mix(color, 0xD8CB9C, 1 - ground.Inland / 9);

        static Color Mix(Color under, uint over, float share) => under + (Color.Hex(over) - under) * Math.Clamp(share, 0, 1);
    }

    private static void PaintPlaces(Picture picture, CampaignPlaces built)
    {
        var clans = Catalogue.ReadProfileLists().Clans;
        foreach (var road in built.Roads)
        {
            var (from, to) = (built.Places[road.From].Spot, built.Places[road.To].Spot);
            picture.Stroke(new Shape().Move(from.X, from.Y).Line(to.X, to.Y), 3, Color.Hex(0x6B5132, 0.7f));
        }

        foreach (var place in built.Places)
        {
            var dot = Shape.Circle(place.Spot.X, place.Spot.Y, place.Radius * 1.6f);
            picture.Fill(dot, clans[place.Unit.clan].color).Stroke(dot, 3, Ink);
        }
    }
}

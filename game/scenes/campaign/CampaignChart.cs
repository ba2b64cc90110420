using Oathfield.Campaign;
using Oathfield.Content;
using Oathfield.Engine.Painting;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>Paints a campaign's land as a chart, with its woods, its roads and its places in their clans' colours.</summary>
public static class CampaignChart
{
    private const int MenuWidth = 480;

    private static readonly Color Ink = Color.Hex(0x2B2118);

    // The emblems reach about ten from their middle, y upward.
    private static readonly Shape Town =
        Shape.Parse("M -11 -7 L -11 4 -8 8 -5 4 -5 1 -3 1 -3 7 0 13 3 7 3 1 5 1 5 4 8 8 11 4 11 -7 Z");
    private static readonly Shape Keep =
        Shape.Parse("M -6 -8 L -5 3 -7 4 -7 9 -4 9 -4 6 -1.5 6 -1.5 9 1.5 9 1.5 6 4 6 4 9 7 9 7 4 5 3 6 -8 Z");
    private static readonly Shape Cottage = Shape.Parse("M -6 -6 L -6 1 -8 1 0 8 8 1 6 1 6 -6 Z");
    private static readonly Shape Boat = Shape.Parse("M -6 -8 L -11 -2 -2 -2 -2 11 8 1 1 0 1 -2 11 -2 6 -8 Z");
    private static readonly Shape Fir = Shape.Parse("M -9 -8 L 0 16 9 -8 Z");
    private static readonly Shape Oak = Shape.Circle(0, 0, 9);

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
            if (width > MenuWidth)
                PaintWoods(picture, land);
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

        var color = Mix(Color.Hex(0x8A9F58), 0x9C9C62, ground.Hills * 1.5f);
        color = Mix(color, 0xBDB372, ground.Steppe);
        color = Mix(color, 0xDCC08A, ground.Desert * 3);
        color = Mix(color, 0x5E7E46, ground.Forest * 3.5f);
        color = Mix(color, 0x8D8272, ground.Mountains * 3);
        color = Mix(color, 0xE2E7EA, Math.Max(ground.Snow * 2.2f, (ground.Height - 72) / 22));
        color = Mix(color, 0xD8CB9C, 1 - ground.Inland / 7);
        return Mix(color, 0x5E93A4, -ground.ToRiver * 0.6f);

        static Color Mix(Color under, uint over, float share) => under + (Color.Hex(over) - under) * Math.Clamp(share, 0, 1);
    }

    /// <summary>From north to south, so that each tree stands before those behind it.</summary>
    private static void PaintWoods(Picture picture, CampaignLand land)
    {
        const int Gap = 13;
        for (int z = (int)land.Size.Y / 2; z > -land.Size.Y / 2; z -= Gap)
        {
            for (int x = (int)-land.Size.X / 2; x < land.Size.X / 2; x += Gap)
            {
                var spot = new Vector2(x + Noise.At(x, z, 1) * Gap, z + Noise.At(x, z, 2) * Gap / 2);
                var ground = land.At(spot);
                if (ground is not { Inland: > 8, Mountains: < 0.15f, ToRiver: > 5 } || ground.Forest * 3 < 0.2f + Noise.At(x, z, 3))
                    continue;

                var crown = ground.Snow > 0 || spot.Y > land.Size.Y / 4 ? Fir : Oak;
                picture.Fill(Placed(crown, spot + new Vector2(2, -1.5f), 6), Ink.WithAlpha(0.3f));
                picture.Fill(Placed(crown, spot, 6), (Color.Hex(0x3F6838) * (0.85f + 0.35f * Noise.At(x, z, 4))).WithAlpha(1));
            }
        }
    }

    private static void PaintPlaces(Picture picture, CampaignPlaces built)
    {
        var clans = Catalogue.ReadProfileLists().Clans;
        foreach (var road in built.Roads)
        {
            var (from, to) = (built.Places[road.From].Spot, built.Places[road.To].Spot);
            Vector2 first = Bend(1 / 3f, salt: 1), second = Bend(2 / 3f, salt: 2);
            var way = new Shape().Move(from.X, from.Y).Curve(first.X, first.Y, second.X, second.Y, to.X, to.Y);
            picture.Stroke(way, 6, Color.Hex(0x5A4228, 0.55f)).Stroke(way, 3, Color.Hex(0xE0CC9C));

            Vector2 Bend(float share, int salt) => Vector2.Lerp(from, to, share)
                + new Vector2(from.Y - to.Y, to.X - from.X) * (Noise.At(road.From, road.To, salt) - 0.5f) * 0.45f;
        }

        foreach (var place in built.Places)
        {
            var emblem = place.Unit.type switch
            {
                EnumGlobalUnitType.Village => Cottage,
                EnumGlobalUnitType.Port => Boat,
                _ => place.Unit.type_level == sc_info.TownLevel ? Town : Keep,
            };
            var mark = Placed(emblem, place.Spot, 8 + place.Radius * 1.1f);
            picture.Stroke(mark, 6, Ink).Fill(mark, clans[place.Unit.clan].color);
        }
    }

    private static Shape Placed(Shape emblem, Vector2 spot, float size) =>
        emblem.Transform(Matrix3x2.CreateScale(size / 10) * Matrix3x2.CreateTranslation(spot));
}

using Oathfield.Campaign;
using Oathfield.Content;
using Oathfield.Engine.Painting;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>Paints a campaign's land as a chart, with its woods, its roads and its places in their clans' colours.</summary>
public static class CampaignChart
{
    private const int MenuWidth = 480, LargeWidth = 2800;

    /// <summary>A chart shows the land that armies walk on so many times as high.</summary>
    private const float ChartRelief = 1.8f;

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

    private static readonly Dictionary<Shape, Sprite> Emblems = new[] { Town, Keep, Cottage, Boat }.ToDictionary(shape => shape, Outlined);

    /// <summary>An arrowhead at the top of its square, to be turned about an army's picture.</summary>
    public static Sprite Heading { get; } = Outlined(Shape.Parse("M -5 7.5 L 0 13 5 7.5 0 6 Z"));

    /// <summary>White, to be tinted.</summary>
    public static Sprite EmblemOf(ClassGlobalMapUnit place) => Emblems[ShapeOf(place)];

    /// <summary>The strategic map's: land and roads alone, as places change hands.</summary>
    public static Texture Large(EnumMod set) => Resources.Need<Texture>($"campaign/chart/{set}");

    [Resource("campaign/chart/*")]
    private static Texture? Surveyed(string name) => CampaignLand.SetNamed(name) is { } set
        ? Paint(set, LargeWidth, (picture, chosen) => PaintSurveyed(picture, Survey.Of(chosen)))
        : null;

    /// <summary>The menu's: it is too small to need the survey, which takes its time.</summary>
    [Resource("charts/*")]
    private static Texture? Small(string name) => CampaignLand.SetNamed(name) is not { } set ? null
        : Paint(set, MenuWidth, (picture, chosen) =>
        {
            var (land, built) = (CampaignLand.Of(chosen), CampaignPlaces.Read(chosen));
            PaintGround(picture, land.Size, land.At);
            built.Roads.ForEach(road => PaintRoad(picture, [built.Places[road.From].Spot, built.Places[road.To].Spot], 6));
            PaintPlaces(picture, built);
        });

    [Command("draw-map", "SET FILE.png: paints a content set's land, roads and places")]
    private static void Draw(string[] words)
    {
        var chart = Paint(Enum.Parse<EnumMod>(words[0]), LargeWidth, (picture, set) =>
        {
            PaintSurveyed(picture, Survey.Of(set));
            PaintPlaces(picture, Survey.Of(set).Built);
        });
        File.WriteAllBytes(words[1], chart.ToPng());
    }

    private static Texture Paint(EnumMod set, int width, Action<Picture, EnumMod> paint)
    {
        var size = CampaignLand.Of(set).Size;
        int height = (int)(size.Y * width / size.X);
        return new Texture(width, height, () =>
        {
            var picture = new Picture(width, height);
            paint(picture, set);
            return picture.ToBytes();
        });
    }

    private static void PaintSurveyed(Picture picture, Survey survey)
    {
        PaintGround(picture, survey.Size, spot => survey.Between(spot) with { Height = survey.HeightAt(spot) * ChartRelief });
        PaintWoods(picture, survey);
        Array.ForEach(survey.Roads, road => PaintRoad(picture, road, 4));
        var edge = Shape.Box(survey.Corner.X, survey.Corner.Y, survey.Size.X, survey.Size.Y);
        picture.Stroke(edge, 44, Ink).Stroke(edge, 36, Color.Hex(0xC8A45C)).Stroke(edge, 22, Color.Hex(0x5E3C22));
    }

    /// <summary>Leaves the picture's view in the land's own units.</summary>
    private static void PaintGround(Picture picture, Vector2 size, Func<Vector2, Campaign.Ground> groundAt)
    {
        float scale = picture.Width / size.X;
        int step = Math.Max((int)(Survey.Spacing * scale * 0.7f), 1);
        var samples = new (Color Color, float Height)[picture.Width, picture.Height];
        Parallel.For(0, picture.Height, y =>
        {
            for (int x = 0; x < picture.Width; x++)
            {
                var ground = groundAt(new Vector2(x - picture.Width / 2f, picture.Height / 2f - y) / scale);
                samples[x, y] = (ColorOf(ground), MathF.Max(ground.Height, 0));
            }
        });

        picture.Fill(Shape.Box(0, 0, picture.Width, picture.Height), Color.White).Shade((x, y, _) =>
        {
            // Taken across a whole step of the survey, whose grid would else show.
            var (before, after) = (samples[Math.Max(x - step, 0), Math.Max(y - step, 0)],
                samples[Math.Min(x + step, picture.Width - 1), Math.Min(y + step, picture.Height - 1)]);
            float rise = (after.Height - before.Height) * scale / (2 * step);
            float grain = 0.96f + 0.05f * Noise.Smooth(x / 14f, y / 14f) + 0.03f * Noise.At(x, y);
            return (samples[x, y].Color * Math.Clamp(1 + rise * 0.2f, 0.55f, 1.3f) * grain).WithAlpha(1).Channels;
        });
        picture.View = Matrix3x2.CreateScale(scale, -scale) * Matrix3x2.CreateTranslation(picture.Width / 2f, picture.Height / 2f);
    }

    private static Color ColorOf(Campaign.Ground ground)
    {
        if (ground.Inland < 0)
        {
            // The coast is inked, and echoed out to sea as chart makers do.
            float echo = Maths.Ease(0.75f, 1, MathF.Cos(ground.Inland * 0.55f)) * Maths.Ease(-42, 0, ground.Inland);
            var sea = Mix(Mix(Color.Hex(0x7FAAA8), 0x3A6378, -ground.Inland / 70), 0x3A6378, echo * 0.4f);
            return Mix(sea, 0x4A4434, 0.8f + ground.Inland / 3.5f);
        }

        var color = Mix(Color.Hex(0x8A9F58), 0x9C9C62, ground.Hills * 1.5f);
        color = Mix(color, 0xBDB372, ground.Steppe);
        color = Mix(color, 0xDCC08A, ground.Desert * 3);
        color = Mix(color, 0x5E7E46, ground.Forest * 3.5f);
        color = Mix(color, 0x8D8272, ground.Mountains * 3);
        color = Mix(color, 0xE2E7EA, Math.Max(ground.Snow * 2.2f, (ground.Height - 72) / 22));
        color = Mix(color, 0xD8CB9C, 1 - ground.Inland / 7);
        color = Mix(color, 0x4A4434, 0.8f - ground.Inland / 1.5f);
        return Mix(color, 0x5E93A4, -ground.ToRiver * 0.6f);

        static Color Mix(Color under, uint over, float share) => under + (Color.Hex(over) - under) * Math.Clamp(share, 0, 1);
    }

    /// <summary>From north to south, so that each tree stands before those behind it.</summary>
    private static void PaintWoods(Picture picture, Survey land)
    {
        const int Gap = 13;
        for (int z = (int)land.Size.Y / 2; z > -land.Size.Y / 2; z -= Gap)
        {
            for (int x = (int)-land.Size.X / 2; x < land.Size.X / 2; x += Gap)
            {
                var spot = new Vector2(x + Noise.At(x, z, 1) * Gap, z + Noise.At(x, z, 2) * Gap / 2);
                var ground = land.At(spot);
                if (ground is not { Inland: > 8, Mountains: < 0.15f, ToRiver: > 5 } || ground.Forest * 3 < 0.2f + Noise.At(x, z, 3))
                {
                    continue;
                }

                var crown = ground.Snow > 0 || spot.Y > land.Size.Y / 4 ? Fir : Oak;
                picture.Fill(Placed(crown, spot + new Vector2(2, -1.5f), 6), Ink.WithAlpha(0.3f));
                picture.Fill(Placed(crown, spot, 6), (Color.Hex(0x3F6838) * (0.85f + 0.35f * Noise.At(x, z, 4))).WithAlpha(1));
            }
        }
    }

    private static void PaintRoad(Picture picture, Vector2[] points, float width)
    {
        var way = points.Skip(1).Aggregate(new Shape().Move(points[0].X, points[0].Y), (line, point) => line.Line(point.X, point.Y));
        picture.Stroke(way, width, Color.Hex(0x5A4228, 0.55f)).Stroke(way, width / 2, Color.Hex(0xE0CC9C));
    }

    private static void PaintPlaces(Picture picture, CampaignPlaces built)
    {
        var clans = Catalogue.ReadProfileLists().Clans;
        foreach (var place in built.Places)
        {
            var mark = Placed(ShapeOf(place.Unit), place.Spot, 8 + place.Radius * 1.1f);
            picture.Stroke(mark, 6, Ink).Fill(mark, clans[place.Unit.clan].color);
        }
    }

    private static Shape ShapeOf(ClassGlobalMapUnit place) => place.type switch
    {
        EnumGlobalUnitType.Village => Cottage,
        EnumGlobalUnitType.Port => Boat,
        _ => place.type_level == sc_info.TownLevel ? Town : Keep,
    };

    private static Sprite Outlined(Shape shape) => new PaintedSprite(
        (width, height, _) => new Picture(width, height)
        {
            View = Matrix3x2.CreateScale(width / 29f, -height / 29f) * Matrix3x2.CreateTranslation(width / 2f, height / 2f),
        }.Stroke(shape, 2.6f, Ink).Fill(shape, Color.White),
        aspect: 1);

    private static Shape Placed(Shape emblem, Vector2 spot, float size) =>
        emblem.Transform(Matrix3x2.CreateScale(size / 10) * Matrix3x2.CreateTranslation(spot));
}

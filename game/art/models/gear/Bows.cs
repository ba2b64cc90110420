/*
 * Builds bows, crossbows, quivers and missiles, with the skin that lets a bow bend. Bow and
 * Crossbow set mesh.Skin before each limb, call String while it is still in force, and clear it
 * before they add rigid parts. Missile puts the point at the origin; Nocked, Thrown and
 * BoltOnStock only choose a place and a turn for it, then hand over to it. It sends a knife to
 * Blades, an axe head to Hafted and shafts to Shafted.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Gear;

/// <summary>
/// Bows, crossbows and thrown weapons as a fist holds them, and what they shoot. A string's middle is bound to bone 1
/// and the limbs' tips to bone 2, so that both follow the drawing hand.
/// </summary>
internal static class Bows
{
    /// <summary>The length of the upper and lower limb, and how far the tips curl forward.</summary>
    public static readonly Dictionary<string, (float Upper, float Lower, float Curl)> Kinds = new()
    {
        ["short"] = (0.55f, 0.55f, 0), ["hunting"] = (0.7f, 0.7f, 0.01f), ["long"] = (0.9f, 0.9f, 0),
        ["recurve"] = (0.66f, 0.66f, 0.07f), ["composite"] = (0.58f, 0.58f, 0.12f), ["yumi"] = (1.25f, 0.72f, 0.05f),
    };

    /// <summary>
    /// Half the span of the prod: the tips of a light one lie at x = -0.28 and 0.28.
    /// </summary>
    public static readonly Dictionary<string, float> Crossbows =
        new() { ["light"] = 0.28f, ["heavy"] = 0.34f, ["arbalest"] = 0.38f, ["repeating"] = 0.3f };

    /// <summary>
    /// Stone, knife and axe have cases of their own in Missile. The others fall through to Shafted,
    /// where a name without a case, such as javelin or harpoon, gets the long shaft without
    /// feathers.
    /// </summary>
    public static readonly string[] Missiles = ["arrow", "bolt", "big-bolt", "javelin", "dart", "harpoon", "axe", "knife", "stone"];

    /// <summary>The middle of a bow's string at rest; a bow shoots along -y.</summary>
    public static readonly Vector3 BowString = new(0, 0.15f, 0);

    /// <summary>The middle of a crossbow's string, loosed and spanned; its stock lies along -y.</summary>
    public static readonly Vector3 CrossbowString = new(0, -0.3f, 0.072f), CrossbowNut = new(0, -0.06f, 0.072f);

    private static readonly Colour Hemp = 0xD8CCB0;
    private static readonly Colour Ash = 0xB08C5C;

    public static void Bow(MeshBuilder mesh, Design design)
    {
        (float upper, float lower, float curl) = Kinds[design.Kind];
        var wood = design.Main ?? (design.Kind == "yumi"
            ? design.Pick<Colour>(0xA88C50, 0x8C3024, 0xB8A468, 0x70402C)
            : design.Pick<Colour>(0x8A5A34, 0x7A4C2C, 0xA87C48, 0x70482E));
        mesh.Crease = 60;
        // The lower limb has a negative length, so one loop builds both: z and limb change sign
        // together and their ratio stays positive.
        foreach (float limb in (ReadOnlySpan<float>)[upper, -lower])
        {
            // The weight of bone 2 grows with the square of the distance: a quarter halfway out,
            // all of it at the tip. Min is needed because the fitting at the tip reaches to 1.02.
            mesh.Skin = p => new Binding(0, 2, MathF.Min(1, MathF.Pow(p.Z / limb, 2)));
            mesh.Paint(Surface.Wood, wood);
            float stout = 1 + 0.25f * (int)mesh.Detail;
            mesh.Loft(6, [.. Enumerable.Range(0, 8)
                .Select(i => new Ring(Limb(i / 7f), (0.019f - i * 0.0016f) * stout, (0.016f - i * 0.0013f) * stout))]);
            if (mesh.IsNear && design.Grade > 0)
            {
                mesh.Fitting(design);
                mesh.Bar(6, Limb(0.93f), Limb(1.02f), 0.011f, 0.006f);
                mesh.Bar(6, Limb(0.3f), Limb(0.35f), 0.018f, 0.018f);
            }

            // Has to run before the skin changes, since String tells the ends of its bar apart by
            // the weights this limb gives them.
            String(mesh, Limb(1), BowString);

            // The curl is multiplied by the sine of pi at the tip and vanishes there, so each tip
            // lies at the y of BowString and the resting string is straight whatever the curl. At
            // share 0.8 a recurve has 0.096 from the bend and 0.044 from the curl, together 0.14.
            Vector3 Limb(float share) =>
                new(0, BowString.Y * share * share + curl * MathF.Sin(share * share * MathF.PI) * (2 * share - 0.9f), limb * share);
        }

        mesh.Skin = null;
        mesh.Paint(Surface.Rope, design.Second ?? design.Leather);
        mesh.Bar(8, new(0, 0, -0.07f), new(0, 0, 0.07f), 0.021f, 0.021f);
    }

    public static void Crossbow(MeshBuilder mesh, Design design)
    {
        float span = Crossbows[design.Kind];
        mesh.Paint(Surface.Wood, design.Main ?? design.Pick<Colour>(0x8A6242, 0x6A4830, 0xA07C50));
        mesh.Loft(8, [new(0.26f, 0.02f, 0.04f, 0.02f, square: 3), new(0.08f, 0.02f, 0.03f, 0.036f, square: 3),
            new(-0.44f, 0.022f, 0.024f, 0.042f, square: 3)]);
        if (design.Kind == "repeating")
        {
            // The box covers y from -0.34 to -0.04, the whole travel of the string between
            // CrossbowString and CrossbowNut, and sits just above it.
            mesh.Box(new Vector3(0, -0.34f, 0.125f), new Vector3(0.036f, 0.3f, 0.09f), 0.005f);
        }

        mesh.BothSides(() =>
        {
            // Level with CrossbowString in y and z, so the loosed string runs straight from tip to
            // tip.
            var tip = new Vector3(-span, CrossbowString.Y, CrossbowString.Z);
            // Squaring drops the sign of x, so the weight is the same on either side.
            mesh.Skin = p => new Binding(0, 2, MathF.Min(1, MathF.Pow(p.X / span, 2)));
            mesh.Paint(design.Kind == "arbalest" ? Surface.Steel : Surface.Wood, design.Kind == "arbalest" ? design.Metal : 0x54402E);
            float stout = design.Kind == "arbalest" ? 0.021f : 0.028f;
            mesh.Cord(5, stout, 0.012f, new(0, -0.4f, 0.05f), new(-span * 0.55f, -0.375f, 0.058f), tip);
            String(mesh, tip, CrossbowString);
        });
        mesh.Skin = null;
        if (mesh.IsNear)
        {
            // The cord that lashes the prod to the stock, and the nut of horn that holds the string.
            mesh.Paint(Surface.Rope, Hemp.Shade(0.8f));
            mesh.Loft(6, [new(-0.3f, 0.027f, 0.028f, 0.04f, square: 3), new(-0.37f, 0.036f, 0.03f, 0.04f, square: 3)]);
            mesh.Paint(Surface.Plain, Hemp);
            // The nut has a radius of 0.02 and its centre lies 0.02 behind CrossbowNut, so the
            // spanned string rests against its front.
            Vector3 nut = CrossbowNut + new Vector3(0, 0.02f, -0.012f), axle = Vector3.UnitX * 0.024f;
            mesh.Bar(6, nut - axle, nut + axle, 0.02f, 0.02f);
        }

        mesh.Fitting(design);
        mesh.Box(new Vector3(0, -0.43f, 0.044f), new Vector3(0.056f, 0.06f, 0.058f), 0.006f);
        if (!mesh.IsFar())
        {
            mesh.Cord(4, 0.006f, 0.004f, new(0, -0.04f, 0.015f), new(0, 0.02f, -0.03f), new(0, 0.17f, -0.045f));
            mesh.BothSides(() =>
                mesh.Cord(4, 0.006f, 0.006f, new(-0.02f, -0.44f, 0.04f), new(-0.05f, -0.52f, 0.04f), new(0, -0.55f, 0.04f)));
        }
    }

    public static void BoltOnStock(MeshBuilder mesh, Design design)
    {
        // The pitch turns the point from +z to -y. A bolt is 0.42 long, so with its point moved
        // that far forward its tail meets the spanned string; a new length in Shafted has to be
        // repeated here.
        using var _ = mesh.At(CrossbowNut + new Vector3(0, -0.42f, 0.004f), pitch: 90);
        Missile(mesh, design, "bolt");
    }

    /// <summary>The arrow in the drawing hand: its nock at the origin, its point along +y.</summary>
    public static void Nocked(MeshBuilder mesh, Design design)
    {
        // Moves the point forward by the arrow's length, which brings the nock back to the origin.
        // The 0.9 has to match the arrow's length in Shafted.
        using var _ = mesh.At(new Vector3(0, design.Kind == "arrow" ? 0.9f : 0.3f, 0), pitch: -90);
        Missile(mesh, design, design.Kind);
    }

    /// <summary>A javelin lies the other way round in the fist, its point along -z.</summary>
    public static void Thrown(MeshBuilder mesh, Design design)
    {
        // Missile has the point at the origin, so each kind is shifted until its handle lies in
        // the fist: the knife's grip, from -0.32 to -0.22, ends up between -0.06 and 0.04. A
        // javelin is held 0.8 behind its point, with 0.7 of its shaft on the other side.
        using var _ = design.Kind switch
        {
            "axe" => mesh.At(new Vector3(0, 0, 0.38f)),
            "knife" => mesh.At(new Vector3(0, 0, 0.26f)),
            "stone" => mesh.At(new Vector3(0, 0, 0.04f)),
            _ => mesh.At(new Vector3(0, 0, design.Kind == "dart" ? -0.5f : -0.8f), yaw: 180),
        };
        Missile(mesh, design, design.Kind);
    }

    /// <summary>In flight: the point at the origin, along +z.</summary>
    public static void Missile(MeshBuilder mesh, Design design, string kind)
    {
        switch (kind)
        {
            case "stone":
                mesh.Paint(Surface.Rock, 0x8C8880);
                mesh.Blob(8, new Vector3(0, 0, -0.04f), new Vector3(0.05f), 0.15f);
                break;
            case "knife":
                // Fixed measurements, so the table in Blades is not consulted and the design's
                // kind need not be in it.
                Blades.Blade(mesh, design, -0.22f, 0, 0.018f, 1.2f, 0);
                mesh.Leather(design);
                mesh.Bar(6, new(0, 0, -0.32f), new(0, 0, -0.22f), 0.012f, 0.012f);
                break;
            case "axe":
                mesh.Paint(Surface.Wood, design.Main ?? Ash);
                mesh.Bar(6, new(0, 0, -0.46f), new(0, 0, 0.02f), 0.015f, 0.015f);
                Hafted.Bit(mesh, design, design.Vary(0.12f, 0.16f), design.Vary(0.04f, 0.1f, 1), 0.05f);
                break;
            default:
                Shafted(mesh, design, kind);
                break;
        }
    }

    /// <summary>Worn like clothing, so that it sits right whichever bone it is hung on.</summary>
    public static void Quiver(MeshBuilder mesh, Design design)
    {
        bool onBack = design.Kind is "arrows" or "javelins";
        float length = design.Kind switch { "arrows" => 0.52f, "javelins" => 0.7f, "bolts" => 0.3f, _ => 0.18f };
        mesh.Skin = _ => new Binding(onBack ? Human.Thorax : Human.Abdomen);
        // The origin is the quiver's foot. Subtracting the length keeps the mouth near one height,
        // about 1.5 on the back or 1.02 at the hip, however long the quiver is.
        using var _ = onBack ? mesh.At(new Vector3(-0.09f, 1.5f - length, -0.2f), roll: -22)
            : mesh.At(new Vector3(0.27f, 1.02f - length, -0.07f), pitch: 14, roll: 8);
        mesh.Paint(Surface.Leather, design.Main ?? design.Leather);
        mesh.Lathe(10, [new(0.035f, 0), new(0.048f, 0.02f), new(0.055f, length)]);
        mesh.Paint(Surface.Leather, Colour.White, tinted: true);
        mesh.Lathe(10, [new(0.058f, length - 0.06f), new(0.06f, length + 0.002f)], open: true);
        for (int shaft = 0; shaft < (mesh.IsFar() || design.Kind == "pouch" ? 0 : 6); shaft++)
        {
            // Steps of 2.4 radians, about 137 degrees, scatter the shafts round the mouth without
            // lining them up. Each also stands out a little further than the last.
            var (sin, cos) = MathF.SinCos(shaft * 2.4f);
            var foot = new Vector3(sin * 0.028f, length, cos * 0.028f);
            var way = new Vector3(sin * 0.1f, 1, cos * 0.1f) * length * (0.3f + 0.02f * shaft);
            mesh.Paint(Surface.Wood, Ash);
            mesh.Bar(4, foot, foot + way, 0.006f, 0.006f);
            mesh.Paint(Surface.Plain, design.Kind == "javelins" ? design.Metal : shaft % 3 == 0 ? 0xB8523E : 0xE0D8C4);
            // Reaches past the shaft's end to cover it. For javelins it narrows to a point, for
            // the rest it stays broad like feathers.
            mesh.Bar(3, foot + way * 0.55f, foot + way * 1.15f, 0.016f, design.Kind == "javelins" ? 0.002f : 0.012f);
        }
    }

    private static void Shafted(MeshBuilder mesh, Design design, string kind)
    {
        (float length, float thick, float feathers) = kind switch
        {
            "arrow" => (0.9f, 0.006f, 0.13f),
            "bolt" => (0.42f, 0.008f, 0.08f),
            "big-bolt" => (1.6f, 0.024f, 0.26f),
            "dart" => (0.95f, 0.01f, 0.16f),
            _ => (1.5f, 0.013f, 0f),
        };
        // Thickened with each step of detail so that a thin shaft still shows from afar. This
        // comes before the head is measured, so the head grows with it: an arrow's is 0.054 long
        // at step 0.
        thick *= 1 + 0.5f * (int)mesh.Detail;
        float head = thick * (feathers > 0 ? 9 : design.Vary(14, 24));
        mesh.Paint(Surface.Wood, design.Main ?? Ash);
        // Ends inside the head, which begins at -head, so no gap shows between them.
        mesh.Bar(5, new(0, 0, -length), new(0, 0, -head * 0.8f), thick, thick);
        mesh.Metal(design, shade: 1.15f);
        mesh.Loft(4, [new(new Vector3(0, 0, -head), thick, thick), new(new Vector3(0, 0, -head * 0.6f), thick * 0.7f, thick * 2.4f),
            new(Vector3.Zero, 0.001f, 0.001f)]);
        if (kind == "harpoon")
        {
            mesh.Bar(4, new(0, 0, -head * 0.5f), new(0, 0.06f, -head * 1.2f), 0.01f, 0.002f);
        }

        if (design.Has("bloody"))
        {
            mesh.Paint(Surface.Coat, 0x6A1410);
            mesh.Bar(5, new(0, 0, -length * 0.4f), new(0, 0, -head), thick * 1.15f, thick * 1.4f);
        }

        mesh.Paint(Surface.Plain, design.Second ?? 0xE6E0D0);
        for (int vane = 0; vane < (feathers > 0 ? 3 : 0); vane++)
        {
            using var _ = mesh.At(new Vector3(0, 0, 0.015f - length), roll: vane * 120);
            // The outer edge is only 0.55 as long as the root, so the vane slopes down toward the
            // point. An arrow's is 0.13 long at the shaft and about 0.07 outside.
            mesh.Sheet(1, 1, Vector2.One, (u, v) =>
                new Vector3(0, v * (thick + feathers * 0.17f), u * feathers * (1 - 0.45f * v)), twoSided: true);
        }
    }

    /// <summary>
    /// Half a string, from a limb's tip to the middle. The limb's skin gives the tip a full share
    /// of bone 2 and the middle none; afterwards each corner is bound wholly to bone 2 or bone 1,
    /// so the string stays straight while the limb bends.
    /// </summary>
    private static void String(MeshBuilder mesh, Vector3 tip, Vector3 middle)
    {
        if (mesh.IsFar())
        {
            return;
        }

        mesh.Paint(Surface.Plain, Hemp);
        // Taken before the bar is added, so that only the string's own corners are bound anew and
        // the limb keeps its gradual weights.
        int first = mesh.CornerCount;
        mesh.Bar(3, tip, middle, 0.003f, 0.003f);

        // The bar has corners at its two ends only, and the limb's own skin has already put the far ones on bone 2.
        mesh.Rework(first, corner => corner with { Binding = new Binding(corner.Binding.Share > 0.5f ? 2 : 1) });
    }
}

/*
 * Adds the pieces worn over the plain body, sleeves and skirt. Most find their place through
 * OnTrunk or On, which turn a height, an angle and a thickness into a point, so they follow the
 * same cross-sections as the cloth beneath. Each method sets mesh.Skin before it adds geometry,
 * directly or through Body or Fist, but most leave the paint to the caller. Small pieces are left
 * out at a distance.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

// What is sewn, strapped or thrown over the plain cuts.
internal static partial class Garment
{
    /// <summary>A band over the trunk from one height and angle to another: a lapel, a baldric, a row of buttons' ground.</summary>
    public static void Strip(MeshBuilder mesh, float thick, Vector2 from, Vector2 to, float width)
    {
        // A far figure gets no strips at all, so nothing that must be seen from afar should rely
        // on them.
        if (mesh.IsFar())
        {
            return;
        }

        mesh.Skin = Human.Torso;
        // The cast comes before the division, so columns grow by whole steps of 14 degrees: a
        // width of 5 gives one, 16 gives two and 80 gives six.
        mesh.Sheet(1 + (int)width / 14, mesh.Cuts(18), new Vector2(0.05f, 0.5f), (u, v) =>
        {
            var place = Vector2.Lerp(from, to, v);

            // Over the shoulders, outward is upward.
            var lift = Vector3.UnitY * 0.008f * Maths.Ease(1.42f, 1.48f, place.X);
            // X is the height and Y the angle, with the width spread evenly around it. The extra 7
            // mm comes on top of the thickness the caller gives.
            return OnTrunk(place.X, place.Y + (u - 0.5f) * width, thick + 0.007f) + lift;
        }, twoSided: true);
    }

    /// <summary>Rivets, studs or buttons in rows around the trunk.</summary>
    public static void Studs(MeshBuilder mesh, float thick, int rows, float fromAngle, float toAngle, int columns)
    {
        mesh.Skin = Human.Torso;
        // Only near figures have studs; otherwise the count is zero and the loop doesn't run.
        for (int i = 0; i < (mesh.IsNear ? rows * columns : 0); i++)
        {
            // Dividing i by columns as whole numbers gives the row. Rows must be at least 2, or
            // the last divisor is zero. Six rows stand 0.062 apart.
            float y = float.Lerp(1.12f, 1.43f, i / columns / (rows - 1f));
            // The half step centres each stud in its share, so a full circle doesn't put the first
            // and last on one spot.
            float angle = float.Lerp(fromAngle, toAngle, (i % columns + 0.5f) / columns);
            mesh.Bar(4, OnTrunk(y, angle, thick - 0.002f), OnTrunk(y, angle, thick + 0.007f), 0.009f, 0.004f);
        }
    }

    /// <summary>A round plate on chest and back.</summary>
    public static void Discs(MeshBuilder mesh, float thick, float radius, float angle = 0, float y = 1.3f)
    {
        mesh.Skin = Human.Torso;
        foreach (float side in (ReadOnlySpan<float>)[angle, 180 - angle])
        {
            // A front plate turns by only 0.6 of its angle and so faces more nearly forward: at 40
            // degrees it is turned by 24, while its partner at 140 on the back is turned by the
            // full 140.
            using var _ = mesh.At(OnTrunk(y, side, thick), yaw: side * (side is > 90 or < -90 ? 1 : 0.6f), pitch: 90);
            mesh.Lathe(14, [new(radius, -0.015f), new(radius, 0.004f), new(radius * 0.8f, 0.008f), new(radius * 0.4f, 0.018f),
                new(0.002f, 0.022f)]);
        }
    }

    /// <summary>Stiff flaps that hang from the belt, each between two angles on both sides.</summary>
    public static void Flaps(MeshBuilder mesh, float thick, float hem, float from, float to, float top = Waist, int rows = 5)
    {
        mesh.Skin = Human.Skirt;
        var size = new Vector2((to - from) * 0.004f, Waist - hem);
        mesh.BothSides(() => mesh.Sheet(mesh.Cuts((int)(to - from) / 14 + 1), mesh.Cuts(rows), size with { Y = top - hem }, (u, v) =>
        {
            float y = float.Lerp(hem, top, v);
            // Nothing is added at the belt and 0.1 at a height of 0.65, fastest near the top. The
            // top must not lie above Waist, since the power of a negative number is not a number.
            float spread = thick + 0.1f * MathF.Pow((Waist - y) / 0.4f, 0.55f);
            return On(new Ring(y, 0.16f + spread, 0.118f + spread, square: 2.3f), float.Lerp(from, to, u));
        }, twoSided: true));
    }

    /// <summary>Flat guards that hang from the shoulders over the upper arms.</summary>
    public static void ShoulderBoards(MeshBuilder mesh, float width, float hem, float top = 1.5f)
    {
        // The board is shared between upper arm and thorax by height, from 0 at 1.36 to 1 at 1.6,
        // so it gives when the arm lifts.
        mesh.Skin = p => new Binding(p.X > 0 ? Human.UpperArmR : Human.UpperArmL, Human.Thorax, Maths.InverseLerp(1.36f, 1.6f, p.Y));
        mesh.BothSides(() => mesh.Sheet(mesh.Cuts(4), mesh.Cuts(3), new Vector2(width * 2.4f, top - hem), (u, v) =>
        {
            float y = float.Lerp(hem, top, v);
            float across = u * 2 - 1;
            float reach = 0.29f + (1.4f - y) * 0.08f - 0.05f * Maths.Ease(1.4f, 1.52f, y);
            // Bends the front and back edges 5 cm in toward the arm. The board measures twice the
            // given width from edge to edge.
            return new Vector3(-reach + 0.05f * across * across, y, across * width);
        }, twoSided: true));
    }

    public static void Pauldrons(MeshBuilder mesh, int lames)
    {
        mesh.Skin = Human.Arm;
        mesh.BothSides(() =>
        {
            for (int lame = 0; lame < (mesh.IsFar() ? 1 : lames); lame++)
            {
                // Each lame sits 48 mm below the last but is 86 mm high, so neighbours overlap by
                // 38 mm and show no gap.
                float y = 1.495f - 0.048f * lame;
                float width = 0.084f - 0.004f * lame;
                int first = mesh.CornerCount;
                mesh.Loft(12,
                [
                    new(y - 0.07f, width + 0.004f, width + 0.01f, 0, -0.202f),
                    new(y - 0.025f, width - 0.004f, width + 0.002f, 0, -0.196f),
                    new(y + 0.004f, width * 0.66f, width * 0.76f, 0, -0.188f),
                    new(y + 0.016f, width * 0.2f, width * 0.3f, 0, -0.18f),
                ]);
                if (lame > 0)
                {
                    mesh.Lap(first, y - 0.07f, y - 0.01f);
                }
            }
        });
    }

    public static void Elbows(MeshBuilder mesh)
    {
        mesh.Skin = Human.Arm;
        mesh.BothSides(() => mesh.Loft(10,
            [new(1.11f, 0.064f, 0.066f, 0, -0.211f), new(1.16f, 0.076f, 0.08f, -0.006f, -0.21f), new(1.21f, 0.066f, 0.07f, 0, -0.207f)]));
    }

    /// <summary>A short cape over the shoulders.</summary>
    public static void Mantle(MeshBuilder mesh, float thick, float hem)
    {
        mesh.Skin = Human.Torso;
        // The first ring lies inside and 2 cm above the hem, so the cape's edge turns under. It
        // leaves out the thickness on purpose, to stay hidden.
        mesh.Loft(22,
        [
            new(hem + 0.02f, 0.19f, 0.125f, 0, square: 2.4f),
            new(hem, 0.232f + thick, 0.134f + thick, 0, square: 2.4f),
            new(1.452f, 0.226f + thick, 0.112f + thick, -0.005f, square: 2.4f),
            new(1.498f, 0.176f + thick, 0.088f + thick, -0.01f, square: 2.3f),
            new(1.528f, 0.092f + thick, 0.074f + thick, -0.01f),
            new(1.565f, 0.058f + thick, 0.064f + thick, -0.008f),
        ], open: true);
    }

    /// <summary>The upright collar of mail and padding, which keeps a soldier's neck from looking bare and long.</summary>
    public static void Neckband(MeshBuilder mesh)
    {
        if (mesh.IsNear)
        {
            mesh.Skin = Human.Torso;
            mesh.Loft(12, [new(1.51f, 0.105f, 0.092f, -0.014f), new(1.54f, 0.078f, 0.08f, -0.014f), new(1.572f, 0.072f, 0.076f, -0.014f)]);
        }
    }

    /// <summary>A thick roll around the neck: a scarf, or with tufts a fur.</summary>
    public static void Collar(MeshBuilder mesh, float width, float tufts = 0)
    {
        mesh.Skin = Human.Torso;
        int first = mesh.CornerCount;
        // The width both lowers and spreads the roll: 0.02 starts at 1.49 and 0.11 at 1.445. The
        // last ring drops back inside the one before it, which closes the top edge inward.
        mesh.Loft(20,
        [
            new(1.50f - width * 0.5f, 0.09f + width * 0.9f, 0.1f + width * 0.3f, -0.006f),
            new(1.52f - width * 0.3f, 0.1f + width * 1.1f, 0.105f + width * 0.45f, -0.008f),
            new(1.535f, 0.09f + width * 0.8f, 0.092f + width * 0.3f, -0.014f),
            new(1.565f, 0.074f + width * 0.2f, 0.076f, -0.016f),
            new(1.55f, 0.05f, 0.05f, -0.014f),
        ], open: true);
        if (tufts > 0)
        {
            mesh.Tuft(first, tufts);
        }
    }

    /// <summary>With a border, and with the wearer's charge on the back if it is in his colour.</summary>
    public static void Cloak(MeshBuilder mesh, float hem, Colour border, bool seated)
    {
        hem = seated ? 0.86f : hem;
        mesh.Skin = p => Binding.Between(seated ? Human.Abdomen : Human.Spine, Human.Thorax, p.Y, seated ? 1 : 0.8f, 1.35f);
        // Still above 1.2, then moving more the lower it hangs, up to 0.35 at a height of 0.5.
        mesh.Wind = p => Math.Clamp((1.2f - p.Y) * 0.5f, 0, 0.35f);
        mesh.Surface = mesh.Tinted ? Surface.Badge : Surface.Cloth;
        float[] heights = mesh.IsNear ? [hem, (hem + 1.05f) / 2, 1.05f, 1.2f, 1.36f, 1.45f, 1.505f, 1.54f]
            : seated ? [hem, 1.05f, 1.42f, 1.54f] : [hem, 1.42f, 1.5f, 1.54f];
        int rows = heights.Length - 1, first = mesh.CornerCount;
        // Rows are unevenly spaced, so v only serves to find the index. Rounding protects it from
        // small errors that a plain cast would turn into the row below.
        mesh.Sheet(mesh.Cuts(18), rows, Vector2.One, (u, v) => Drape(u, heights[Maths.RoundToInt(v * rows)]), twoSided: true);
        // Centres the pattern on the back at a height of 1.24 and makes it 0.3 across. The border
        // is added afterwards and keeps its own coordinates.
        mesh.Rework(first, corner => corner with
        {
            Pattern = new Vector2(0.5f) + new Vector2(corner.Position.X, corner.Position.Y - 1.24f) / 0.3f,
        });
        if (!mesh.IsFar())
        {
            mesh.Paint(Surface.Cloth, border);
            // Continues 4 cm below the hem with the same Drape, so its upper edge meets the cloth
            // fold for fold.
            mesh.Sheet(mesh.Cuts(18), 1, new Vector2(0.9f, 0.04f), (u, v) => Drape(u, hem - 0.04f * (1 - v)), twoSided: true);
        }

        Vector3 Drape(float u, float y)
        {
            float low = (1.54f - y) / (1.54f - hem);
            float fold = MathF.Sin(u * 28) * 0.034f * low;
            float shoulder = MathF.Sqrt(Maths.InverseLerp(1.54f, 1.44f, y));
            var ring = new Ring(
                y, 0.1f + 0.15f * shoulder + 0.07f * low + fold, 0.1f + 0.08f * shoulder + 0.13f * low + fold, square: 2.6f);
            // Centred on 180, the back. At the neck the cloth reaches round 200 degrees, over the
            // shoulders, and narrows to 130 a quarter of the way down.
            var place = On(ring, 180 + (u - 0.5f) * float.Lerp(200, 130, Maths.Ease(0.04f, 0.25f, low)));
            if (!seated)
            {
                return place;
            }

            // The middle lies over the cantle and on the croup; the sides fall down the flanks.
            float middle = MathF.Sin(u * MathF.PI);
            // The shift grows with the square of low, so the neck stays put. At the hem the middle
            // moves 0.26 back and 0.13 up, while the edges only spread outward by a quarter.
            return place + new Vector3(place.X * 0.25f, 0.13f * middle * middle * low, -0.26f * middle) * low * low;
        }
    }

    /// <summary>A broad cloth around the waist, knotted at the left hip.</summary>
    public static void Sash(MeshBuilder mesh, float thick)
    {
        // Body also sets the skin to the torso, which the knot keeps. The hanging ends change to
        // that of the skirt.
        Body(mesh, thick + 0.012f, 1.02f, 1.12f);
        if (mesh.IsFar())
        {
            return;
        }

        var knot = OnTrunk(1.06f, -40, thick + 0.02f);
        mesh.Blob(6, knot, new Vector3(0.03f));
        mesh.Skin = Human.Skirt;
        mesh.Loft(5, [new(knot, 0.015f, 0.01f), new(knot + new Vector3(-0.04f, -0.1f, 0.05f), 0.035f, 0.008f),
            new(knot + new Vector3(-0.05f, -0.28f, 0.075f), 0.04f, 0.006f)]);
    }

    public static void Pouch(MeshBuilder mesh, float thick)
    {
        if (!mesh.IsNear)
        {
            return;
        }

        // Bound to the abdomen alone, so the pouch stays stiff when the body bends.
        mesh.Skin = _ => new Binding(Human.Abdomen);
        using var _ = mesh.At(OnTrunk(1.04f, 128, thick + 0.035f), yaw: 128, pitch: -14);
        mesh.Loft(8, [new(-0.13f, 0.035f, 0.012f), new(-0.1f, 0.058f, 0.028f), new(-0.03f, 0.052f, 0.024f), new(0, 0.04f, 0.01f)]);
    }

    public static void Gloves(MeshBuilder mesh)
    {
        if (!mesh.IsFar())
        {
            // Fist sets its own skin but no paint, so the gloves take whatever the caller painted
            // last.
            mesh.BothSides(() => Fist(mesh, 0.0035f));
        }
    }
}

/*
 * Draws the buildings of a settlement on the campaign map into one MeshBuilder, in the shapes and
 * colours of the culture given at construction. The public building methods open a frame at the
 * place they are given, and the private parts then draw in local measures; frames nest, so Gate
 * and Keep can call Tower. Paint is state that stays on the builder: Gable, SweptRoof and Dome use
 * whatever is set, while Hall, Cupola, Yurt, Finial and Openings set their own and may leave it
 * behind, so a roof has to be painted just before it is drawn.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Map;

/// <summary>The ways of building that can be told apart from the height of the campaign map.</summary>
public enum Culture
{
    West,
    North,
    South,
    East,
    Orient,
    /// <summary>
    /// Houses are yurts, but towers and keeps share their shapes with the Orient; the temple is the
    /// default case.
    /// </summary>
    Steppe,
}

/// <summary>Houses, towers and temples of one culture, in the map's units, with doors towards -z. Towers wear the owner's colour.</summary>
internal sealed class Architecture(MeshBuilder mesh, Culture culture, bool snowy)
{
    private static readonly Colour Gold = 0xD8AC48, Whitewash = 0xDCD2BC, Timber = 0x7C5C3E, Dark = 0x2A221C, Lacquer = 0x9C3A2C;

    private int Sides => mesh.Sides(12);

    /// <summary>
    /// Only sets the paint; the caller draws. The north has no case of its own and falls to the
    /// planks.
    /// </summary>
    public void Masonry(float shade = 1)
    {
        (var surface, Colour colour) = culture switch
        {
            Culture.West => (Surface.Stone, 0xB0A898),
            Culture.South => (Surface.Stone, 0xCCB898),
            Culture.East => (Surface.Stone, 0xCCA876),
            Culture.Orient => (Surface.Stone, 0x9A968C),
            Culture.Steppe => (Surface.Plaster, 0xB89C74),
            _ => (Surface.Planks, 0xA88860),
        };
        mesh.Paint(surface, colour.Shade(shade));
    }

    /// <summary>A stretch of wall whose outside is to the right of its way.</summary>
    public void Wall(Vector3 from, Vector3 to, float height)
    {
        float length = Vector3.Distance(from, to);
        // The frame sits halfway, with z along the wall and x to its right. Only the yaw is kept,
        // so the wall stands upright between points of unequal height. The two points must differ,
        // as their difference gives the direction.
        using var _ = mesh.At((from + to) / 2, Quaternion.Look(to - from).Euler.Y);
        Masonry();
        mesh.Box(new(0, -2, 0), new(0.9f, height + 2, length));
        Masonry(1.08f);
        // Rounding down spreads the merlons a little: 10 units give 10 of them, at a spacing of 1.
        // A wall under 0.95 gets none.
        int merlons = (int)(length / 0.95f);
        for (int i = 0; i < merlons && !mesh.IsFar(); i++)
        {
            mesh.Box(new(0.33f, height, ((i + 0.5f) / merlons - 0.5f) * length), new(0.32f, 0.45f, 0.55f));
        }
    }

    public void Tower(Vector3 foot, float radius, float height, float yaw = 0)
    {
        using var _ = mesh.At(foot, yaw);
        Masonry();
        if (culture is Culture.West or Culture.East)
        {
            mesh.Lathe(Sides, [new(radius * 1.15f, -2), new(radius, 1), new(radius, height - 0.7f), new(radius * 1.2f, height - 0.4f),
                new(radius * 1.2f, height)]);
        }
        else
        {
            mesh.Box(new(0, -2, 0), new(radius * 1.8f, height + 2, radius * 1.8f));
            mesh.Box(new(0, height - 0.7f, 0), new(radius * 2.1f, 0.7f, radius * 2.1f));
        }

        Openings(new(0, height - 1.7f, 0), radius * 1.01f, radius * 1.01f, 1);
        // Painted only now, since Openings leaves its dark paint behind.
        mesh.Paint(Surface.Tiles, Brushes.Dyed, tinted: true);
        switch (culture)
        {
            case Culture.West:
                mesh.Lathe(Sides, [new(radius * 1.38f, height), new(radius * 0.6f, height + radius), new(0.02f, height + radius * 2.5f)]);
                break;
            case Culture.East:
                Dome(height, radius * 0.92f, onion: false);
                break;
            case Culture.Orient or Culture.Steppe:
                SweptRoof(height, radius * 1.5f, radius * 1.5f);
                break;
            default:
                Roofs.Hip(mesh, height, radius * 1.3f, radius * 1.3f, radius * (culture == Culture.North ? 2.4f : 1));
                break;
        }
    }

    public void Gate(Vector3 foot, float height)
    {
        using var _ = mesh.At(foot);
        Masonry(1.05f);
        mesh.Box(new(0, -2, 0), new(3, height + 2.6f, 1.7f));
        mesh.Paint(Surface.Plain, Dark);
        // At 1.8 deep in a block of 1.7, the dark plate stands 0.05 proud at the front and the
        // back and passes for an open gateway.
        mesh.Plate([new(-0.65f, -1), new(0.65f, -1), new(0.65f, 1.4f), new(0, 2), new(-0.65f, 1.4f)], 1.8f);
        Tower(new(-1.8f, 0, -0.2f), 0.68f, height + 1);
        Tower(new(1.8f, 0, -0.2f), 0.68f, height + 1);
    }

    public void House(Vector3 foot, float yaw, int seed, bool rustic)
    {
        using var _ = mesh.At(foot, yaw);
        float shade = float.Lerp(0.82f, 1.1f, Noise.At(seed, 1));
        // The sizes hang on the seed, so a house keeps its shape when it is drawn again. With
        // noise from 0 to 1 it is 2 to 3 wide, and 1.1 to 1.4 high if rustic or 1.5 to 2.8 if not.
        var size = new Vector3(2 + Noise.At(seed, 2), rustic ? 1.1f + 0.3f * Noise.At(seed, 3) : 1.5f + 1.3f * Noise.At(seed, 3), 1.7f);
        if (culture == Culture.Steppe)
        {
            Yurt(size.X * 0.5f, Whitewash.Shade(shade));
            return;
        }

        mesh.Paint(culture == Culture.North ? Surface.Planks : Surface.Plaster, culture switch
        {
            Culture.North => Timber.Shade(shade + 0.1f),
            Culture.East => Whitewash.Mix(0xC49A68, Noise.At(seed, 4)),
            _ => Whitewash,
        });
        mesh.Box(new(0, -1.5f, 0), size + new Vector3(0, 1.5f, 0));
        if (culture == Culture.East)
        {
            // Shades the wall's own paint, so it has to follow the box and come before Openings.
            mesh.Colour = mesh.Colour.Shade(0.88f);
            if (seed % 3 == 0)
            {
                Dome(size.Y, 0.7f, onion: false);
            }
            else
            {
                mesh.Box(new(size.X * 0.2f, size.Y, 0.2f), new(size.X * 0.5f, 0.7f, 1.1f));
            }
        }
        else
        {
            Roof(size, rustic && seed % 4 != 0, shade, seed);
        }

        Openings(new(0, size.Y - 0.85f, 0), size.X / 2, size.Z / 2, 2);
    }

    /// <summary>The lord's own tower.</summary>
    public void Keep(Vector3 foot)
    {
        using var _ = mesh.At(foot);
        if (culture is Culture.Orient or Culture.Steppe)
        {
            Masonry();
            // Reaches from -1 to 2.4, where the pagoda's first storey stands.
            mesh.Box(new(0, -1, 0), new(5.6f, 3.4f, 5), 0.2f);
            Pagoda(2.4f, 2.1f, 3);
            return;
        }

        Masonry(1.06f);
        mesh.Box(new(0, -1, 0), new(4.2f, 7.6f, 3.8f));
        Openings(new(0, 3.4f, 0), 2.1f, 1.9f, 2);
        Openings(new(0, 5.2f, 0), 2.1f, 1.9f, 3);
        mesh.Paint(Surface.Tiles, Brushes.Dyed, tinted: true);
        if (culture == Culture.East)
        {
            Dome(6.6f, 1.7f, onion: true);
        }
        else
        {
            Roofs.Hip(mesh, 6.6f, 2.4f, 2.2f, culture == Culture.South ? 1.4f : 2.8f);
        }

        Tower(new(2.1f, 0, 1.7f), 0.95f, 8.8f);
    }

    /// <summary>What a town prays in; about six units across.</summary>
    public void Temple(Vector3 foot, float scale)
    {
        // The scale comes first, so it does not stretch the distance to the foot.
        using var _ = mesh.Within(Matrix4x4.CreateScale(scale) * Matrix4x4.CreateTranslation(foot));
        switch (culture)
        {
            case Culture.West:
                Hall(new(0.8f, 0, 0), new(5.4f, 3.8f, 2.6f), 0xC8C0AE);
                mesh.Paint(Surface.Tiles, 0x5E6A7C);
                Gable(new(5.4f, 3.8f, 2.6f), 2, x: 0.8f);
                Hall(new(-2.4f, 0, 0), new(2, 7, 2), 0xC8C0AE);
                mesh.Paint(Surface.Tiles, 0x5E6A7C);
                using (mesh.At(new(-2.4f, 0, 0)))
                {
                    mesh.Lathe(8, [new(1.45f, 7), new(0.7f, 8.2f), new(0.02f, 12)]);
                }

                break;
            case Culture.North:
                Hall(default, new(4.2f, 4.2f, 4.2f), Whitewash);
                Cupola(new(0, 4.2f, 0), 1.05f, 2.4f, Gold);
                for (int i = 0; i < 4; i++)
                {
                    Cupola(new(i % 2 * 2.8f - 1.4f, 4.2f, i / 2 * 2.8f - 1.4f), 0.55f, 1.1f, 0x4C8468);
                }

                break;
            case Culture.South:
                Hall(default, new(6, 2.8f, 3), 0xD0A888);
                mesh.Paint(Surface.Tiles, 0xB06444);
                Gable(new(6, 2.8f, 3), 0.9f);
                Hall(default, new(3.8f, 4.6f, 3.8f), 0xD0A888);
                mesh.Paint(Surface.Plaster, 0x8C98A4);
                Dome(4.6f, 1.9f, onion: false);
                break;
            case Culture.East:
                Hall(default, new(4.6f, 3.4f, 4.2f), Whitewash);
                Cupola(new(0, 3.4f, 0), 1.7f, 1, 0x3C9CA0);
                // A minaret is a cupola with a drum of 10 on a radius of 0.42; starting from -1,
                // the drum reaches 9.
                Cupola(new(-3, -1, -1.8f), 0.42f, 10, 0x3C9CA0);
                Cupola(new(3, -1, -1.8f), 0.42f, 10, 0x3C9CA0);
                break;
            case Culture.Orient:
                Pagoda(0, 1.9f, 5);
                break;
            default:
                Yurt(3, Whitewash.Mix(Gold, 0.25f));
                break;
        }
    }

    private void Roof(Vector3 house, bool thatched, float shade, int seed)
    {
        Colour colour = thatched ? 0xB89850 : culture switch
        {
            Culture.North => 0x8C7860,
            Culture.Orient => 0x566068,
            _ => seed % 5 == 1 && culture == Culture.West ? 0x667080 : 0xB05C3C,
        };
        // Snow overrides both the material and the colour, whatever the culture or the thatch.
        mesh.Paint(snowy ? Surface.Plaster : thatched ? Surface.Thatch : Surface.Tiles, snowy ? 0xD4DCE6 : colour.Shade(shade));
        if (culture == Culture.Orient)
        {
            SweptRoof(house.Y, house.X / 2 + 0.45f, house.Z / 2 + 0.45f);
        }
        else
        {
            Gable(house, culture == Culture.South ? 0.6f : 1.25f);
        }
    }

    private void Gable(Vector3 house, float rise, float x = 0)
    {
        // Turned so that the plate's depth runs along the house's x. It starts 0.1 below the
        // wall's top, which the extra 0.1 of rise makes up, so the ridge lies at house.Y + rise.
        using var _ = mesh.At(new(x, house.Y - 0.1f, 0), yaw: 90);
        float half = house.Z / 2 + 0.22f;
        mesh.Plate([new(-half, 0), new(half, 0), new(0, rise + 0.1f)], house.X + 0.3f);
    }

    /// <summary>A hipped roof whose eaves turn up.</summary>
    private void SweptRoof(float eaves, float halfX, float halfZ)
    {
        Roofs.Hip(mesh, eaves, halfX, halfZ, halfZ * 0.36f);
        // The two hips make one bent roof, with a slope of 0.36 below and 1.125 above. The upper
        // starts 0.1 of halfZ up, just under the lower one's surface, which is at 0.13 there, so
        // no gap shows.
        Roofs.Hip(mesh, eaves + halfZ * 0.1f, halfX - halfZ * 0.36f, halfZ * 0.64f, halfZ * 0.72f);
        for (int corner = 0; corner < 4 && !mesh.IsFar(); corner++)
        {
            // Remainder and quotient give the signs of x and z: 0 is (-1, -1), 1 is (1, -1), 2 is
            // (-1, 1) and 3 is (1, 1).
            var tip = new Vector3(corner % 2 * 2 - 1, 0, corner / 2 * 2 - 1) * new Vector3(halfX, 0, halfZ);
            mesh.Bar(4, (tip * 0.8f).WithY(eaves + 0.05f), (tip * 1.1f).WithY(eaves + 0.35f), 0.16f, 0.04f);
        }
    }

    private void Pagoda(float foot, float half, int storeys)
    {
        // The loop moves foot and half themselves, so after it foot lies one storey past the last:
        // 8.1 for three storeys from 2.4. The finial is set from there.
        for (int storey = 0; storey < storeys; storey++, foot += 1.9f, half *= 0.82f)
        {
            Hall(new(0, foot, 0), new(half * 2, 1.6f, half * 2), storeys > 3 ? Lacquer : Whitewash);
            // The number of storeys picks the dress: the keep's 3 take the owner's colour, and the
            // temple's 5 have fixed paints.
            mesh.Paint(Surface.Tiles, storeys > 3 ? 0x4C6860 : Brushes.Dyed, tinted: storeys <= 3);
            SweptRoof(foot + 1.6f, half + 0.8f, half + 0.8f);
        }

        Finial(foot + 0.8f);
    }

    private void Yurt(float radius, Colour felt)
    {
        mesh.Paint(Surface.Cloth, felt);
        mesh.Lathe(Sides, [new(radius, -1), new(radius, radius * 0.7f), new(radius * 0.2f, radius * 1.2f)]);
        mesh.Paint(Surface.Cloth, Brushes.Dyed, tinted: true);
        mesh.Lathe(Sides, [new(radius * 1.02f, radius * 0.52f), new(radius * 1.03f, radius * 0.72f)], open: true);
        mesh.Lathe(Sides, [new(radius * 0.32f, radius * 1.14f), new(0.02f, radius * 1.32f)]);
        mesh.Paint(Surface.Plain, Lacquer);
        mesh.Box(new(0, 0, -radius), new(radius * 0.4f, radius * 0.52f, 0.12f));
    }

    private void Hall(Vector3 foot, Vector3 size, Colour colour)
    {
        mesh.Paint(Surface.Plaster, colour);
        mesh.Box(foot - Vector3.Up, size + Vector3.Up);
        Openings(foot + new Vector3(0, size.Y - 1.2f, 0), size.X / 2, size.Z / 2, (int)size.X);
    }

    private void Cupola(Vector3 foot, float radius, float drum, Colour colour)
    {
        using var _ = mesh.At(foot);
        mesh.Paint(Surface.Plaster, Whitewash);
        mesh.Lathe(Sides, [new(radius * 0.85f, 0), new(radius * 0.8f, drum * 0.85f), new(radius * 1.05f, drum * 0.87f), new(radius, drum)]);
        mesh.Paint(Surface.Silk, colour);
        Dome(drum, radius, onion: true);
        // The onion is 2 radii high, so the finial is rooted inside its tip.
        Finial(drum + radius * 1.8f);
    }

    private void Dome(float foot, float radius, bool onion)
    {
        // Points are radius and height as shares of the dome's radius: an onion swells to 1.15 and
        // ends 2 up, a plain dome ends 1.05 up.
        Vector2[] profile = onion
            ? [new(0.9f, 0), new(1.15f, 0.45f), new(1, 0.95f), new(0.35f, 1.45f), new(0.02f, 2)]
            : [new(1, 0), new(0.93f, 0.38f), new(0.7f, 0.72f), new(0.38f, 0.94f), new(0.02f, 1.05f)];
        mesh.Lathe(Sides, [.. profile.Select(point => point * radius + new Vector2(0, foot))]);
    }

    private void Finial(float foot)
    {
        mesh.Paint(Surface.Silk, Gold);
        mesh.Bar(4, new(0, foot - 0.6f, 0), new(0, foot + 0.8f, 0), 0.1f, 0.03f);
    }

    /// <summary>A row of windows in the front and back, and one in each side.</summary>
    private void Openings(Vector3 sill, float halfX, float halfZ, int count)
    {
        // Returning here leaves the caller's paint as it was, so callers cannot count on either
        // paint afterwards and must set their own.
        if (mesh.IsFar())
        {
            return;
        }

        mesh.Paint(Surface.Plain, Dark);
        for (int i = 0; i < count; i++)
        {
            // The box runs through the whole building and stands out 0.02 at both faces, so one
            // makes a front and a back window. With count 2 and halfX 1 they are at -0.425 and
            // 0.425.
            mesh.Box(sill + new Vector3(((i + 0.5f) / count - 0.5f) * halfX * 1.7f, 0, 0), new(0.28f, 0.5f, halfZ * 2 + 0.04f));
        }

        mesh.Box(sill, new(halfX * 2 + 0.04f, 0.5f, 0.28f));
    }
}

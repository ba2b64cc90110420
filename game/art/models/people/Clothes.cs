using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>What people wear on the body. Tinted parts take the copy's dye or clan colour.</summary>
public static class Clothes
{
    private static readonly Colour Brass = 0xC9A254;
    private static readonly Colour Rings = 0x84888E;

    public static void Tunic(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
        Garment.Body(mesh, 0);
        Garment.Sleeves(mesh, 0.002f, 0.92f);
        Garment.Skirt(mesh, 0.002f, hem: 0.62f, flare: 0.07f, folds: 9, depth: 0.07f);

        // A linen shirt shows at the neck.
        mesh.Paint(Surface.Cloth, 0xD8C8A0);
        Garment.Body(mesh, 0.004f, from: 1.48f);
        Garment.Belt(mesh, 0.004f, Brass);
        Garment.Hands(mesh, Surface.Skin, 0xE0A888);
    }

    /// <summary>A coat of many layers of linen, sewn in upright ridges.</summary>
    public static void Gambeson(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Quilt, Colour.White, tinted: true);
        Garment.Body(mesh, 0.012f);
        Garment.Sleeves(mesh, 0.012f, 0.93f);
        Garment.Skirt(mesh, 0.014f, hem: 0.66f, flare: 0.055f, folds: 5, depth: 0.03f);
        Garment.Belt(mesh, 0.018f, 0x9A9488);
        Garment.Hands(mesh, Surface.Leather, 0x8A6848);
    }

    /// <summary>A mail shirt over a padded one that shows at the hem and at the wrists.</summary>
    public static void MailShirt(MeshBuilder mesh)
    {
        MailSleeves(mesh);
        mesh.Paint(Surface.Mail, Rings);
        Garment.Body(mesh, 0.012f);
        Garment.Skirt(mesh, 0.014f, hem: 0.70f, flare: 0.05f, folds: 7, depth: 0.035f);
        if (mesh.Detail != Detail.Far)
        {
            mesh.Paint(Surface.Quilt, Colour.White, tinted: true);
            Garment.Skirt(mesh, 0.006f, hem: 0.63f, flare: 0.045f, folds: 7, depth: 0.035f, from: 0.75f);
        }

        Garment.Belt(mesh, 0.018f, 0x9A9488);
    }

    /// <summary>All that a surcoat leaves to be seen of a mail shirt.</summary>
    public static void MailSleeves(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Mail, Rings);
        Garment.Sleeves(mesh, 0.014f, 1.04f, flare: 0.008f);
        mesh.Paint(Surface.Quilt, Colour.White, tinted: true);
        Garment.Sleeves(mesh, 0.005f, 0.92f, from: 1.1f);
        Garment.Hands(mesh, Surface.Leather, 0x7A5A40);
    }

    /// <summary>A sleeveless coat over the armour, in the clan's colour with its charge on chest and back.</summary>
    public static void Surcoat(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Badge, Colour.White, tinted: true);
        var first = mesh.CornerCount;
        Garment.Body(mesh, 0.021f);
        Garment.Skirt(mesh, 0.022f, hem: 0.52f, flare: 0.085f, folds: 8, depth: 0.09f);
        mesh.Rework(first, corner => corner with { Pattern = OnChest(corner.Position) });
        Garment.Belt(mesh, 0.027f, Brass);
    }

    /// <summary>Breastplate, backplate, shoulder pieces and arm plates, worn over mail.</summary>
    public static void PlateHarness(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Steel, 0xB8BCC2);
        mesh.Skin = Human.Torso;
        mesh.Loft(20,
        [
            new(1.060f, 0.182f, 0.142f, 0.002f, square: 2.3f),
            new(1.110f, 0.172f, 0.134f, 0.004f, square: 2.3f),
            new(1.220f, 0.186f, 0.150f, 0.010f, square: 2.3f),
            new(1.310f, 0.196f, 0.158f, 0.010f, square: 2.3f),
            new(1.400f, 0.188f, 0.144f, 0.002f, square: 2.4f),
            new(1.470f, 0.130f, 0.104f, -0.010f),
            new(1.500f, 0.088f, 0.086f, -0.012f),
        ]);
        mesh.Skin = Human.Arm;
        mesh.BothSides(() =>
        {
            for (var lame = 0; lame < 3; lame++)
            {
                var y = 1.49f - (0.045f * lame);
                var width = 0.078f - (0.004f * lame);
                mesh.Loft(12,
                [
                    new(y - 0.062f, width + 0.006f, width + 0.008f, 0, -0.197f),
                    new(y - 0.02f, width, width, 0, -0.190f),
                    new(y + 0.016f, width * 0.6f, width * 0.6f, 0, -0.182f),
                ]);
            }

            mesh.Loft(10, [new(0.94f, 0.047f, 0.05f, 0, -0.218f), new(1.10f, 0.062f, 0.064f, 0, -0.212f)]);
            mesh.Loft(10,
            [
                new(1.11f, 0.060f, 0.062f, 0, -0.211f),
                new(1.16f, 0.070f, 0.074f, 0, -0.209f),
                new(1.21f, 0.062f, 0.066f, 0, -0.206f),
            ]);
        });
    }

    /// <summary>Lays the charge on a square of the chest, and mirrored on the back.</summary>
    private static Vector2 OnChest(Vector3 p) => new Vector2(0.5f, 0.5f) + (new Vector2(-p.X, p.Y - 1.25f) / 0.27f);
}

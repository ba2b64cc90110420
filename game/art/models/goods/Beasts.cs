/*
 * Builds standing animals from a table of proportions. Four-legged kinds are Beast records whose
 * Build derives trunk, hump, neck, tail, head, legs and load from a few lengths, mostly as
 * multiples of Girth, so one number reshapes many parts. The two birds share the fixed body in
 * Bird, with only the feathers and the neck to tell them apart. Paired features are modelled once
 * on the -x side and repeated through BothSides, and the ground is at y = 0.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Goods;

/// <summary>Pack animals, livestock and game, standing still and looking along +z.</summary>
internal static class Beasts
{
    /// <summary>
    /// Each entry keeps one Beast for all its builds, which works because Build changes nothing in
    /// the record. The birds ignore the design, so a Main colour has no effect on them.
    /// </summary>
    public static readonly Dictionary<string, Action<MeshBuilder, Design>> Kinds = new()
    {
        ["donkey"] = new Beast(0x847A70, 0.62f, 0.25f, 0.5f, Neck: 0.34f, Ears: 0.22f, Laden: true).Build,
        ["mule"] = new Beast(0x54402F, 0.8f, 0.28f, 0.6f, Neck: 0.44f, Ears: 0.2f, Laden: true).Build,
        ["packhorse"] = new Beast(0x8A5A36, 0.88f, 0.32f, 0.66f, Neck: 0.55f, Ears: 0.11f, Laden: true).Build,
        ["camel"] = new Beast(0xC09C68, 1.15f, 0.33f, 0.68f, Neck: 0.75f, Ears: 0.06f, Hump: 0.3f, Laden: true).Build,
        ["ox"] = new Beast(0x6A5038, 0.6f, 0.42f, 0.78f, Neck: 0.1f, Horns: 0.32f, Hump: 0.1f, Laden: true).Build,
        ["cow"] = new Beast(0xA8683C, 0.62f, 0.38f, 0.74f, Neck: 0.14f, Horns: 0.16f).Build,
        ["pig"] = new Beast(0xDCA090, 0.2f, 0.27f, 0.48f, Neck: -0.02f, Ears: 0.1f).Build,
        ["boar"] = new Beast(0x4A3C32, 0.26f, 0.28f, 0.5f, Neck: -0.02f, Hump: 0.08f, Fleece: Surface.Hair).Build,
        ["sheep"] = new Beast(0xDCD4C0, 0.32f, 0.27f, 0.42f, Neck: 0.16f, Fleece: Surface.Hair).Build,
        ["goat"] = new Beast(0xB0A898, 0.42f, 0.18f, 0.38f, Neck: 0.26f, Horns: 0.2f).Build,
        ["deer"] = new Beast(0xA06C40, 0.72f, 0.22f, 0.52f, Neck: 0.48f, Horns: 0.42f, Ears: 0.13f).Build,
        ["hare"] = new Beast(0x9C8468, 0.06f, 0.11f, 0.17f, Neck: 0.1f, Ears: 0.2f).Build,
        ["hen"] = (mesh, _) => Bird(mesh, 0xA8602C, 0.12f),
        ["goose"] = (mesh, _) => Bird(mesh, 0xE4E0D4, 0.3f),
    };

    /// <param name="Girth">Half the trunk's height.</param>
    /// <param name="Length">Half its length.</param>
    /// <param name="Neck">How high the head is carried over the trunk's middle.</param>
    private sealed record Beast(
        Colour Coat, float Legs, float Girth, float Length, float Neck,
        float Ears = 0.08f, float Horns = 0, float Hump = 0, bool Laden = false, Surface Fleece = Surface.Coat)
    {
        public void Build(MeshBuilder mesh, Design design)
        {
            // The trunk's centre. The belly hangs about 0.2 of Girth below the top of Legs, so the
            // legs start inside the body; a cow's centre is at 0.62 + 0.304 = 0.924.
            float middle = Legs + Girth * 0.8f;
            Colour coat = design.Main ?? Coat;
            mesh.Crease = 80;
            mesh.Paint(Fleece, coat);
            mesh.Loft(14, [.. ((float[])[-1.1f, -0.95f, -0.6f, 0, 0.6f, 0.95f, 1.1f]).Select(z =>
            {
                // The 1.01 leaves the end rings a tenth of Girth instead of closing them to
                // nothing, and keeps the root clear of negative numbers.
                float size = Girth * MathF.Sqrt(1.01f - MathF.Pow(MathF.Abs(z) / 1.1f, 3.5f));
                return new Ring(new Vector3(0, middle, z * Length), size * 0.85f, size);
            })]);
            if (Hump > 0)
            {
                // A hump above 0.2, the camel's, sits mid-back; lower ones, on the ox and the
                // boar, sit over the shoulders.
                mesh.Blob(10, new Vector3(0, middle + Girth * 0.7f, Length * (Hump > 0.2f ? 0 : 0.5f)),
                    new Vector3(Girth * 0.55f, Hump + Girth * 0.25f, Length * 0.45f));
            }

            // A longer neck carries the head further forward as well as higher. The slightly
            // negative Neck of pig and boar leaves it about level with the trunk.
            var poll = new Vector3(0, middle + Neck + Girth * 0.25f, Length * 1.15f + Neck * 0.4f);
            // Starts inside the trunk so that no seam shows at the chest.
            mesh.Cord(10, Girth * 0.72f, Girth * 0.38f, new(0, middle, Length * 0.65f), Vector3.Lerp(new(0, middle, Length), poll, 0.55f),
                poll);
            mesh.Cord(5, Girth * 0.08f, Girth * 0.14f, new(0, middle + Girth * 0.6f, -Length), new(0, middle, -Length * 1.2f),
                new(0, middle - Legs * 0.6f, -Length * 1.2f));
            // Animals with hair for fleece get a darker, smooth head. This has to follow the neck
            // and tail, which keep the fleece.
            mesh.Paint(Surface.Coat, Fleece == Surface.Hair ? coat.Shade(0.6f) : coat);
            Head(mesh, poll);
            // Leg models the one at -x and +z; the nested calls repeat it into four.
            mesh.BothSides(() => mesh.BothEnds(() => Leg(mesh, coat, middle)));
            if (Laden)
            {
                Load(mesh, middle);
            }
        }

        private void Head(MeshBuilder mesh, Vector3 poll)
        {
            // The head scales with Girth, while ears and horns have lengths of their own.
            Vector3 nose = poll + new Vector3(0, -0.6f, 1.15f) * Girth;
            mesh.Blob(10, poll, new Vector3(Girth * 0.44f));
            mesh.Bar(10, poll, nose, Girth * 0.42f, Girth * 0.24f);
            mesh.Blob(8, nose, new Vector3(Girth * 0.26f));
            // Ears and horns both spring from this point, so moving it moves both.
            Vector3 temple = poll + new Vector3(-0.28f, 0.28f, 0) * Girth;
            mesh.BothSides(() => mesh.Cord(5, Girth * 0.12f, 0.008f, temple, temple + new Vector3(-0.3f, 0.6f, -0.1f) * Ears,
                temple + new Vector3(-0.45f, 1.1f, -0.2f) * Ears));
            mesh.Paint(Surface.Plain, 0x16110E);
            // About 0.449 of Girth from the poll, just outside the skull's 0.44, so the eyes show.
            mesh.BothSides(() => mesh.Blob(5, poll + new Vector3(-0.35f, 0.02f, 0.28f) * Girth, new Vector3(Girth * 0.06f)));
            if (Horns > 0)
            {
                mesh.Paint(Surface.Leather, 0xD4C8A8);
                mesh.BothSides(() => mesh.Cord(5, 0.03f, 0.004f, temple, temple + new Vector3(-0.55f, 0.35f, 0.1f) * Horns,
                    temple + new Vector3(-0.6f, 1, 0.2f) * Horns));
            }
        }

        private void Leg(MeshBuilder mesh, Colour coat, float middle)
        {
            (float x, float z) = (-Girth * 0.5f, Length * 0.66f);
            mesh.Paint(Surface.Coat, coat.Shade(0.85f));
            // The top ring is at the trunk's centre, which buries the joint.
            mesh.Loft(8, [new(middle, Girth * 0.36f, Girth * 0.5f, z, x), new(Legs * 0.6f, Girth * 0.18f, Girth * 0.2f, z, x),
                new(0.05f, Girth * 0.13f, Girth * 0.14f, z, x)]);
            // Changes the colour alone, so the hoof keeps the coat's surface. It starts at 0.06,
            // above the leg's last ring at 0.05, to overlap it.
            mesh.Colour = 0x342C26;
            mesh.Bar(8, new(x, 0.06f, z), new(x, 0, z), Girth * 0.15f, Girth * 0.19f);
        }

        private void Load(MeshBuilder mesh, float middle)
        {
            mesh.Paint(Surface.Cloth, 0x9A3A30);
            // Wider than the trunk, 0.9 of Girth against about 0.85, and raised by 0.03 so that it
            // lies over the back.
            mesh.Loft(14, [new(new Vector3(0, middle + 0.03f, -Length * 0.45f), Girth * 0.9f, Girth),
                new(new Vector3(0, middle + 0.03f, Length * 0.4f), Girth * 0.9f, Girth)]);
            mesh.Paint(Surface.Cloth, 0xC0AC80);
            // The packs have a fixed size whatever the animal; only their distance from the middle
            // follows Girth.
            mesh.BothSides(() => mesh.Blob(10, new Vector3(-Girth * 1.1f, middle + 0.05f, 0), new Vector3(0.15f, 0.22f, 0.26f), 0.08f));
            mesh.Paint(Surface.Cloth, 0x566440);
            // Adding Hump lifts the roll over it: the camel's lies at 2.124 with its underside at
            // 2.024, just touching the hump's top near 2.03.
            mesh.Bar(10, new(-0.3f, middle + Girth + Hump + 0.08f, 0), new(0.3f, middle + Girth + Hump + 0.08f, 0), 0.1f, 0.1f);
        }
    }

    private static void Bird(MeshBuilder mesh, Colour feathers, float neck)
    {
        mesh.Crease = 80;
        mesh.Paint(Surface.Hair, feathers);
        mesh.Blob(12, new Vector3(0, 0.24f, 0), new Vector3(0.11f, 0.12f, 0.17f));
        // A longer neck lowers the tail's tip: 0.392 for the hen, 0.32 for the goose.
        mesh.Cord(6, 0.08f, 0.01f, new(0, 0.26f, -0.1f), new(0, 0.34f, -0.19f), new(0, 0.44f - neck * 0.4f, -0.25f));
        var head = new Vector3(0, 0.32f + neck, 0.17f);
        mesh.Bar(8, new(0, 0.26f, 0.1f), head, 0.065f, 0.03f);
        mesh.Blob(8, head, new Vector3(0.042f));
        mesh.Paint(Surface.Leather, 0xE0982C);
        mesh.Bar(5, head, head + new Vector3(0, -0.012f, 0.09f), 0.022f, 0.004f);
        // The legs start at 0.15, inside a body that reaches down to 0.12.
        mesh.BothSides(() => mesh.Cord(4, 0.009f, 0.012f, new(-0.04f, 0.15f, 0), new(-0.04f, 0.01f, 0), new(-0.045f, 0.005f, 0.06f)));
        mesh.Paint(Surface.Plain, 0x16110E);
        mesh.BothSides(() => mesh.Blob(5, head + new Vector3(-0.034f, 0.01f, 0.016f), new Vector3(0.007f)));
        // The neck's length stands in for the kind here: the hen at 0.12 gets a red comb, the
        // goose at 0.3 does not. The comb keeps the eyes' plain surface.
        if (neck < 0.2f)
        {
            mesh.Colour = 0xC02820;
            mesh.Blob(6, head + Vector3.UnitY * 0.045f, new Vector3(0.008f, 0.025f, 0.035f));
        }
    }
}

namespace Oathfield.Engine.Modelling;

/// <summary>What a thing is made of. To add a surface, name it here and describe it in the table below.</summary>
public enum Surface : byte
{
    Plain,
    Skin,
    Hair,
    Coat,
    Cloth,
    Quilt,
    Mail,
    Steel,
    Leather,
    Rope,
    Wood,
    Planks,
    Stone,
    Rubble,
    Rock,
    Plaster,
    Thatch,
    Tiles,
    Bark,
    Leaves,
    Grass,

    /// <summary>A whole coat of arms; pattern coordinates 0..1 span it.</summary>
    Arms,

    /// <summary>Tinted cloth with the charge alone where the pattern coordinates are within 0..1.</summary>
    Badge,

    Fire,

    /// <summary>Skin with the texture's emblem laid over it where the pattern coordinates are within 0..1.</summary>
    Face,

    Silk,
    Scales,
    Lamellae,
    Cobbles,

    /// <summary>A whole coat of arms on canvas, which the daylight shines through.</summary>
    Sail,
}

/// <summary>The looks of all surfaces, as the surface shader reads them: five vectors each.</summary>
public static class SurfaceTable
{
    /// <summary>One row. Lengths are in metres, strengths 0..1.</summary>
    private sealed record Look
    {
        /// <summary>Width and height of a stone, tile, plank or ring. The default is too small to show.</summary>
        public Vector2 Cell { get; init; } = new(0.00001f, 0.00001f);

        /// <summary>Width of the dark line between cells.</summary>
        public float Gap { get; init; }

        /// <summary>How far in from its edge a cell is rounded.</summary>
        public float Bevel { get; init; } = 0.001f;

        /// <summary>How far each row is shifted against the one below, in cells.</summary>
        public float Shift { get; init; }

        /// <summary>Difference in shade from cell to cell.</summary>
        public float Variety { get; init; }

        /// <summary>Shadow that a row throws on the upper edge of the row below it.</summary>
        public float Overlap { get; init; }

        public float Stain { get; init; }

        /// <summary>Repeats of the noise in a metre, along and up: unequal numbers make strokes.</summary>
        public Vector2 Grain { get; init; } = Vector2.One;

        public float Paint { get; init; }

        public float Relief { get; init; }

        /// <summary>Size and strength of the sun's reflection.</summary>
        public float Sharpness { get; init; } = 20;

        public float Shine { get; init; }

        public float Metal { get; init; }

        /// <summary>How far light creeps round to the dark side.</summary>
        public float Softness { get; init; } = 0.15f;

        /// <summary>1 makes the cells round, like rings.</summary>
        public float Round { get; init; }

        /// <summary>Light of its own, as fire has it.</summary>
        public float Glow { get; init; }

        /// <summary>1 paints the whole coat of arms over the surface, 2 its charge alone.</summary>
        public float Heraldry { get; init; }
    }

    private const int RowLength = 5;

    private static readonly Dictionary<Surface, Look> Looks = new()
    {
        [Surface.Plain] = new(),
        [Surface.Skin] = new() { Grain = new(3, 3), Paint = 0.12f, Shine = 0.03f, Softness = 0.35f },
        [Surface.Hair] = new() { Grain = new(9, 1.2f), Paint = 0.7f, Relief = 0.8f, Shine = 0.05f },
        [Surface.Coat] = new()
        {
            Grain = new(1.6f, 1.1f), Paint = 0.25f, Relief = 0.2f, Sharpness = 12, Shine = 0.12f, Softness = 0.25f,
        },
        [Surface.Cloth] = new() { Grain = new(0.6f, 0.13f), Paint = 0.3f, Relief = 1.1f, Stain = 0.2f, Softness = 0.25f },
        [Surface.Quilt] = new()
        {
            Cell = new(0.055f, 0.6f), Gap = 0.004f, Bevel = 0.025f,
            Grain = new(2, 2), Paint = 0.25f, Relief = 0.3f, Stain = 0.3f, Softness = 0.2f,
        },
        [Surface.Mail] = new()
        {
            // Rings larger than life, and a grain in rows that still glitters when they are too small to see.
            Cell = new(0.02f, 0.016f), Round = 1, Shift = 0.5f, Variety = 0.4f,
            Grain = new(1.6f, 4.5f), Paint = 0.75f, Relief = 0.9f, Stain = 0.25f, Sharpness = 22, Shine = 0.25f, Metal = 0.55f,
        },
        [Surface.Steel] = new()
        {
            Grain = new(0.7f, 1.6f), Paint = 0.2f, Relief = 0.1f, Stain = 0.15f,
            Sharpness = 90, Shine = 0.9f, Metal = 0.88f,
        },
        [Surface.Leather] = new()
        {
            Grain = new(5, 5), Paint = 0.4f, Relief = 0.3f, Stain = 0.3f, Sharpness = 14, Shine = 0.07f,
        },
        [Surface.Rope] = new() { Cell = new(0.5f, 0.03f), Gap = 0.005f, Bevel = 0.012f, Grain = new(6, 6), Paint = 0.4f },
        [Surface.Wood] = new() { Grain = new(4, 0.35f), Paint = 0.55f, Relief = 0.5f, Stain = 0.3f },
        [Surface.Planks] = new()
        {
            Cell = new(0.2f, 3.1f), Gap = 0.012f, Bevel = 0.02f, Variety = 0.35f,
            Grain = new(4, 0.3f), Paint = 0.5f, Relief = 0.4f, Stain = 0.3f,
        },
        [Surface.Stone] = new()
        {
            Cell = new(0.75f, 0.38f), Gap = 0.025f, Bevel = 0.07f, Shift = 0.5f, Variety = 0.3f,
            Grain = new(1.3f, 1.3f), Paint = 0.4f, Relief = 0.5f, Stain = 0.35f,
        },
        [Surface.Rubble] = new()
        {
            Cell = new(0.4f, 0.26f), Gap = 0.03f, Bevel = 0.08f, Shift = 0.5f, Variety = 0.45f,
            Grain = new(1.6f, 1.6f), Paint = 0.5f, Relief = 0.6f, Stain = 0.3f,
        },
        [Surface.Cobbles] = new()
        {
            Cell = new(0.23f, 0.19f), Gap = 0.016f, Bevel = 0.08f, Shift = 0.5f, Variety = 0.55f,
            Grain = new(0.12f, 0.12f), Paint = 0.55f, Relief = 0.3f, Stain = 0.22f,
        },
        [Surface.Rock] = new() { Grain = new(0.8f, 1.1f), Paint = 0.5f, Relief = 0.7f, Stain = 0.3f },
        [Surface.Plaster] = new() { Grain = new(0.7f, 0.7f), Paint = 0.25f, Relief = 0.25f, Stain = 0.3f },
        [Surface.Thatch] = new()
        {
            Cell = new(2000, 0.62f), Bevel = 0.06f, Overlap = 0.28f,
            Grain = new(1.3f, 0.16f), Paint = 0.9f, Relief = 1.1f, Stain = 0.35f,
        },
        [Surface.Tiles] = new()
        {
            Cell = new(0.26f, 0.3f), Gap = 0.015f, Bevel = 0.04f, Shift = 0.5f, Variety = 0.5f, Overlap = 0.5f,
            Grain = new(2, 2), Paint = 0.3f, Relief = 0.3f, Stain = 0.35f,
        },
        [Surface.Bark] = new() { Grain = new(3, 0.6f), Paint = 0.8f, Relief = 1, Stain = 0.3f },
        [Surface.Leaves] = new() { Grain = new(1.1f, 1.1f), Paint = 0.5f, Relief = 0.3f, Softness = 0.45f },
        [Surface.Grass] = new() { Softness = 0.5f },
        [Surface.Arms] = new()
        {
            Heraldry = 1, Grain = new(2, 0.6f), Paint = 0.25f, Relief = 0.2f, Stain = 0.3f, Sharpness = 18, Shine = 0.06f,
        },
        [Surface.Sail] = new() { Heraldry = 1, Grain = new(1.6f, 0.35f), Paint = 0.4f, Relief = 0.5f, Softness = 0.45f, Glow = 0.14f },
        [Surface.Badge] = new()
        {
            Heraldry = 2, Grain = new(0.17f, 0.04f), Paint = 0.3f, Relief = 1.1f, Stain = 0.2f, Softness = 0.25f,
        },
        [Surface.Face] = new() { Heraldry = 2, Grain = new(0.7f, 0.7f), Paint = 0.12f, Shine = 0.03f, Softness = 0.35f },
        [Surface.Silk] = new() { Grain = new(0.7f, 0.12f), Paint = 0.25f, Relief = 0.9f, Sharpness = 16, Shine = 0.04f, Softness = 0.25f },
        [Surface.Scales] = new()
        {
            Cell = new(0.042f, 0.04f), Gap = 0.003f, Bevel = 0.016f, Shift = 0.5f, Variety = 0.35f, Overlap = 0.45f,
            Grain = new(2, 2), Paint = 0.2f, Stain = 0.2f, Sharpness = 30, Shine = 0.35f, Metal = 0.55f,
        },
        [Surface.Lamellae] = new()
        {
            Cell = new(0.028f, 0.07f), Gap = 0.004f, Bevel = 0.008f, Variety = 0.3f, Overlap = 0.6f,
            Grain = new(2, 2), Paint = 0.2f, Stain = 0.2f, Sharpness = 30, Shine = 0.25f, Metal = 0.4f,
        },
        [Surface.Fire] = new() { Grain = new(1, 0.5f), Paint = 0.8f, Glow = 1.2f },
    };

    public static Vector4[] ForShader()
    {
        var rows = new Vector4[Looks.Count * RowLength];
        foreach (var (surface, look) in Looks)
        {
            int row = (int)surface * RowLength;
            rows[row] = new Vector4(look.Cell, look.Gap, look.Bevel);
            rows[row + 1] = new Vector4(look.Shift, look.Variety, look.Overlap, look.Stain);
            rows[row + 2] = new Vector4(look.Grain, look.Paint, look.Relief);
            rows[row + 3] = new Vector4(look.Sharpness, look.Shine, look.Metal, look.Softness);
            rows[row + 4] = new Vector4(look.Round, look.Glow, look.Heraldry, 0);
        }

        return rows;
    }
}

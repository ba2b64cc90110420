using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models;

/// <summary>An item's model as its path describes it: "helmet/nasal/gilded/aventail/red". The words are listed in the README.</summary>
public sealed class Design
{
    private static readonly Dictionary<string, Colour> Colours = new()
    {
        ["red"] = 0xA83A30, ["crimson"] = 0x7C2230, ["orange"] = 0xC86A2C, ["saffron"] = 0xDE9C32, ["yellow"] = 0xD8BC50,
        ["green"] = 0x3E6B3A, ["olive"] = 0x6E7448, ["teal"] = 0x2E7074, ["blue"] = 0x3A5C94, ["navy"] = 0x28365A,
        ["sky"] = 0x7CA0C0, ["purple"] = 0x5E3870, ["black"] = 0x302E32, ["grey"] = 0x7C7C7A, ["white"] = 0xC8C2B4,
        ["linen"] = 0xB09E7C, ["tan"] = 0xA88458, ["brown"] = 0x74523A, ["umber"] = 0x4C382A,
    };

    private static readonly Dictionary<string, Colour> Metals = new()
    {
        ["iron"] = 0x80848A, ["steel"] = 0xA0A4AC, ["dark"] = 0x54565C, ["bronze"] = 0xB08850, ["gilded"] = 0xC09C4C,
        ["silver"] = 0xBCC0C4, ["lacquer"] = 0x38302E, ["wooden"] = 0xA8845A,
    };

    private static readonly Dictionary<string, int> Grades = new() { ["ragged"] = -2, ["worn"] = -1, ["fine"] = 1, ["rich"] = 2 };

    private readonly HashSet<string> words = [];

    private Design(string path, string kind) => (Path, Kind) = (path, kind);

    public string Path { get; }

    public string Family => Path[..Path.IndexOf('/')];

    public string Kind { get; }

    /// <summary>The colour of its cloth or paint; none for the wearer's.</summary>
    public Colour? Main { get; private set; }

    public Colour? Second { get; private set; }

    /// <summary>From -2, ragged, to 2, rich.</summary>
    public int Grade { get; private set; }

    public int Variant { get; private set; }

    /// <summary>Metres from fist to point, if the path says.</summary>
    public float? Length { get; private set; }

    /// <summary>Its metal, browned by rust as far as it is worn.</summary>
    public Colour Metal
    {
        get
        {
            string name = Metals.Keys.FirstOrDefault(Has) ?? (Grade > 0 ? "steel" : "iron");
            return Metals[name].Mix(0x6E4A30, Math.Max(0, -Grade) * 0.2f);
        }
    }

    /// <summary>The metal of buckles, rivets and rims.</summary>
    public Colour Fitting => Grade switch { 2 => 0xE0B850, 1 => 0xC09C58, _ => Metal.Shade(0.85f) };

    public Colour Leather =>
        Pick<Colour>(0x6B4A32, 0x5A3E2C, 0x7E5A3A, 0x48342A, 0x74452E).Mix(0x6C645C, Math.Max(0, -Grade) * 0.25f);

    /// <summary>Null if a word is neither a general one nor among the family's own.</summary>
    public static Design? Parse(string path, IReadOnlyCollection<string> ownWords)
    {
        string[] parts = path.Split('/');
        var design = new Design(path, parts[1]);
        return parts.Skip(2).All(word => design.Take(word, ownWords)) ? design : null;
    }

    public bool Has(string word) => words.Contains(word);

    /// <summary>One of several, by the variant.</summary>
    public T Pick<T>(params ReadOnlySpan<T> choices) => choices[Variant % choices.Length];

    /// <summary>A number within a range that differs from variant to variant; each <paramref name="salt"/> varies by itself.</summary>
    public float Vary(float from, float to, int salt = 0) => float.Lerp(from, to, Variant == 0 ? 0.5f : Noise.At(Variant, salt, 77));

    private bool Take(string word, IReadOnlyCollection<string> ownWords)
    {
        words.Add(word);
        if (Colours.TryGetValue(word, out var colour))
        {
            Second = Main is null ? (Colour?)null : colour;
            Main ??= colour;
        }
        else if (Grades.TryGetValue(word, out int grade))
        {
            Grade = grade;
        }
        else if (word is ['v', >= '0' and <= '9'])
        {
            Variant = word[1] - '0';
        }
        else if (word.EndsWith("cm", StringComparison.Ordinal) && int.TryParse(word[..^2], out int centimetres) && centimetres > 0)
        {
            Length = centimetres / 100f;
        }
        else
        {
            return Metals.ContainsKey(word) || ownWords.Contains(word);
        }

        return true;
    }
}

/// <summary>The brushes that a design hands to a builder.</summary>
internal static class Brushes
{
    /// <summary>Under the wearer's colour: dyed wool is duller than the paint of his arms.</summary>
    public static readonly Colour Dyed = 0xC4C0BC;

    /// <summary>The main colour, or else the wearer's; what is worn has faded.</summary>
    public static void Cloth(this MeshBuilder mesh, Design design, Surface surface = Surface.Cloth, float shade = 1)
    {
        var colour = (design.Main ?? Dyed).Mix(0x8A8070, Math.Max(0, -design.Grade) * 0.16f);
        mesh.Paint(surface == Surface.Cloth && design.Grade == 2 ? Surface.Silk : surface, colour.Shade(shade), design.Main is null);
    }

    /// <summary>
    /// The second colour. A thing with just one colour of its own is trimmed in the wearer's, so that sides can be told apart.
    /// </summary>
    public static void Trim(this MeshBuilder mesh, Design design, Surface surface = Surface.Cloth)
    {
        var plain = design.Grade > 0 ? 0xBC9844 : design.Pick<Colour>(0xAC9C78, 0x3E342C, 0x94784C);
        bool wearers = design is { Main: not null, Second: null };
        mesh.Paint(surface, wearers ? Dyed : design.Second ?? plain, wearers);
    }

    public static void Metal(this MeshBuilder mesh, Design design, Surface surface = Surface.Steel, float shade = 1)
    {
        if (design.Has("lacquer") && surface != Surface.Mail)
        {
            mesh.Cloth(design, surface == Surface.Steel ? Surface.Coat : surface, shade * 0.85f);
        }
        else
        {
            var colour = design.Has("lacquer") ? 0x54565C : design.Metal;
            mesh.Paint(design.Has("wooden") ? Surface.Wood : surface, colour.Shade(shade * (surface == Surface.Mail ? 0.86f : 1)));
        }
    }

    public static void Fitting(this MeshBuilder mesh, Design design) =>
        mesh.Paint(design.Has("wooden") ? Surface.Wood : Surface.Steel, design.Fitting);

    public static void Leather(this MeshBuilder mesh, Design design, float shade = 1) =>
        mesh.Paint(Surface.Leather, design.Leather.Shade(shade));

    /// <summary>A cord, strap or horn through points, thinning from one thickness to another.</summary>
    public static void Cord(this MeshBuilder mesh, int sides, float from, float to, params ReadOnlySpan<Vector3> points)
    {
        Span<Ring> rings = stackalloc Ring[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            float thick = float.Lerp(from, to, i / (points.Length - 1f));
            rings[i] = new Ring(points[i], thick, thick);
        }

        mesh.Loft(sides, rings);
    }

    /// <summary>Makes all that was built since <paramref name="first"/> shaggy.</summary>
    public static void Tuft(this MeshBuilder mesh, int first, float depth) => mesh.Rework(first, corner =>
    {
        var p = corner.Position;
        float tuft = Noise.At((int)MathF.Round(p.X * 300), (int)MathF.Round(p.Z * 300), (int)MathF.Round(p.Y * 300));
        return corner with
        {
            Position = p + (p.Flat.Normalized - Vector3.UnitY * 0.6f) * tuft * depth,
            Colour = corner.Colour.Shade(0.8f + 0.4f * tuft),
        };
    });

    /// <summary>Darkens a plate built since <paramref name="first"/> toward its top, where the next one laps over it.</summary>
    public static void Lap(this MeshBuilder mesh, int first, float hem, float top) => mesh.Rework(first, corner =>
        corner with { Colour = corner.Colour.Shade(1.08f - 0.5f * Maths.InverseLerp(hem, top, corner.Position.Y)) });

    /// <summary>How many pieces a sheet is cut into at this level of detail.</summary>
    public static int Cuts(this MeshBuilder mesh, int near) => Math.Max(1, near / (1 + (int)mesh.Detail));

    public static bool IsFar(this MeshBuilder mesh) => mesh.Detail == Detail.Far;
}

using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Kit;

/// <summary>How a land builds: its stone, its timber, and the colours among which its houses choose.</summary>
public sealed record Style(string Name, Colour Stone, Colour Trim, Colour Timber, Colour Spires, Colour[] Plasters, Colour[] Roofs)
{
    public static readonly Style Summer = new(
        "summer", 0xA39A88, 0xBDB39E, 0x54392A, 0x4E5C78,
        [0xDDD0B4, 0xD4B888, 0xD8C8B8, 0xC9A48C, 0xC4C4A8], [0x9E523A, 0x8A4A38, 0xA86844, 0x62666E, 0x7E4836]);

    public static readonly Style Winter = new(
        "winter", 0x84868A, 0xA2A2A2, 0x42322A, 0x6A3A34,
        [0x8A6E52, 0xC4BCAC, 0x7E4A3A, 0xB8A482, 0x766450], [0x565A62, 0x5A4C40]);

    public static readonly Style Desert = new(
        "desert", 0xB89C74, 0xD0BA94, 0x664A32, 0x3E8C8E,
        [0xC8AA80, 0xD8C8A8, 0xBE9670, 0xDCD2BC, 0xC4A078], [0xB09068]);

    /// <summary>Flat roofs, domes and stepped battlements.</summary>
    public bool IsSouthern => ReferenceEquals(this, Desert);

    public bool IsNorthern => ReferenceEquals(this, Winter);
}

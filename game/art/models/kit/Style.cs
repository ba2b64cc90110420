using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Kit;

/// <summary>How a land builds: its stone, its timber, and the colours among which its houses choose.</summary>
public sealed record Style(string Name, Colour Stone, Colour Trim, Colour Timber, Colour Spires, Colour[] Plasters, Colour[] Roofs)
{
    public static readonly Style Summer = new(
        "summer", 0x9C9484, 0xB4AB98, 0x4A3C30, 0x565E6C,
        [0xD0C6B0, 0xC8B48E, 0xCCC2B6, 0xC0A694, 0xBCBCA6], [0x8C5844, 0x785040, 0x94684C, 0x5A5E64, 0x6E5040]);

    public static readonly Style Winter = new(
        "winter", 0x84868A, 0xA2A2A2, 0x3E342C, 0x5E403C,
        [0x8A6E52, 0xC4BCAC, 0x7E4A3A, 0xB8A482, 0x766450], [0x565A62, 0x5A4C40]);

    public static readonly Style Desert = new(
        "desert", 0xA48C6A, 0xB8A686, 0x5E4C3A, 0x4A7C80,
        [0xB09878, 0xBCAE96, 0xA8866A, 0xC0B8A8, 0xAC9070], [0xB09068]);

    /// <summary>Flat roofs, domes and stepped battlements.</summary>
    public bool IsSouthern => ReferenceEquals(this, Desert);

    public bool IsNorthern => ReferenceEquals(this, Winter);
}

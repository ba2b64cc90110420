using Raylib_cs;

namespace Oathfield.Engine.Rendering;

/// <summary>
/// The coats of arms in use, side by side in one texture, so that soldiers of all clans are still drawn in one call.
/// A slot is two tiles: the whole coat, and its charge alone. Slot 0 means none; the longest unseen coat gives up its slot.
/// </summary>
internal sealed class Armorial
{
    private const int TilesAcross = 16;
    private const int TileSize = 192;
    private const int Slots = TilesAcross * TilesAcross / 2;
    private const int Size = TileSize * TilesAcross;
    private const PixelFormat Format = PixelFormat.UncompressedR8G8B8A8;

    private readonly Dictionary<Texture, byte> _slots = [];
    private readonly (Texture? Arms, int Version, long LastSeen)[] _tenants = new (Texture?, int, long)[Slots];
    private readonly List<byte> _changed = [];
    private uint _texture;

    public byte SlotOf(Texture arms, long picture)
    {
        var slot = arms.ArmsSlot;
        if (_tenants[slot].Arms != arms && !_slots.TryGetValue(arms, out slot))
        {
            slot = Vacate();
            _slots[arms] = slot;
            _tenants[slot] = (arms, -1, picture);
        }

        ref var tenant = ref _tenants[slot];
        (tenant.LastSeen, arms.ArmsSlot) = (picture, slot);
        if (tenant.Version != arms.Version)
        {
            tenant.Version = arms.Version;
            _changed.Add(slot);
        }

        return slot;
    }

    public unsafe uint Upload()
    {
        if (_changed.Count == 0)
        {
            return _texture;
        }

        if (_texture == 0)
        {
            _texture = Rlgl.LoadTexture(null, Size, Size, Format, 1);
        }

        foreach (var slot in _changed)
        {
            var arms = _tenants[slot].Arms!;
            Paint(slot * 2, arms);
            Paint((slot * 2) + 1, arms.Emblem ?? arms);
        }

        _changed.Clear();
        int levels;
        Rlgl.GenTextureMipmaps(_texture, Size, Size, Format, &levels);
        Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
        Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        return _texture;
    }

    private byte Vacate()
    {
        var oldest = 1;
        for (var slot = 2; slot < Slots; slot++)
        {
            oldest = _tenants[slot].LastSeen < _tenants[oldest].LastSeen ? slot : oldest;
        }

        if (_tenants[oldest].Arms is { } leaving)
        {
            _slots.Remove(leaving);
        }

        return (byte)oldest;
    }

    private unsafe void Paint(int tile, Texture picture)
    {
        fixed (byte* pixels = picture.Resized(TileSize, TileSize).Pixels)
        {
            Rlgl.UpdateTexture(_texture, tile % TilesAcross * TileSize, tile / TilesAcross * TileSize, TileSize, TileSize, Format, pixels);
        }
    }
}

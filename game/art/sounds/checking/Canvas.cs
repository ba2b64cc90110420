using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Oathfield.Art.Sounds.Checking;

/// <summary>A small picture in memory that can be saved as PNG.</summary>
public sealed class Canvas(int width, int height)
{
    // Digits, point, k and s, three dots wide and five high, a row in each three bits.
    private const string Signs = "0123456789.ks-";

    private readonly byte[] pixels = new byte[width * height * 3];

    private static readonly int[] Dots =
        [0b111101101101111, 0b010110010010111, 0b111001111100111, 0b111001111001111, 0b101101111001001, 0b111100111001111,
            0b111100111101111,
         0b111001001001001, 0b111101111101111, 0b111101111001111, 0b000000000000010, 0b101101110101101, 0b011100010001110,
             0b000000111000000];

    public void Dot(int x, int y, (byte Red, byte Green, byte Blue) colour)
    {
        if (x < 0 || y < 0 || x >= width || y >= height)
        {
            return;
        }

        int place = (y * width + x) * 3;
        (pixels[place], pixels[place + 1], pixels[place + 2]) = colour;
    }

    public void Box(int x, int y, int wide, int high, (byte, byte, byte) colour)
    {
        for (int row = y; row < y + high; row++)
        {
            for (int column = x; column < x + wide; column++)
            {
                Dot(column, row, colour);
            }
        }
    }

    public void Text(int x, int y, string text, (byte, byte, byte) colour)
    {
        foreach (char sign in text)
        {
            int dots = Signs.Contains(sign) ? Dots[Signs.IndexOf(sign)] : 0;
            for (int i = 0; i < 15; i++)
            {
                if ((dots >> (14 - i) & 1) == 1)
                {
                    Box(x + i % 3 * 2, y + i / 3 * 2, 2, 2, colour);
                }
            }

            x += 8;
        }
    }

    public void Save(string path)
    {
        using var file = File.Create(path);
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);
        byte[] header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, 2);
        Chunk(file, "IHDR", header);
        using var packed = new MemoryStream();
        using (var zip = new ZLibStream(packed, CompressionLevel.Fastest, true))
        {
            for (int row = 0; row < height; row++)
            {
                zip.WriteByte(0);
                zip.Write(pixels, row * width * 3, width * 3);
            }
        }

        Chunk(file, "IDAT", packed.ToArray());
        Chunk(file, "IEND", []);
    }

    private static void Chunk(Stream file, string name, byte[] data)
    {
        byte[] named = [.. Encoding.ASCII.GetBytes(name), .. data];
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(named);
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(named));
        file.Write(number);
    }

    private static uint Checksum(ReadOnlySpan<byte> data)
    {
        uint sum = uint.MaxValue;
        foreach (byte value in data)
        {
            sum ^= value;
            for (int bit = 0; bit < 8; bit++)
            {
                sum = (sum >> 1) ^ ((sum & 1) * 0xEDB88320u);
            }
        }

        return ~sum;
    }
}

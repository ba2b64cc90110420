using System.Runtime.InteropServices;
using System.Text;
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds;

public static class WavFile
{
    public static void Write(string path, Waveform clip)
    {
        int bytes = clip.Samples.Length * sizeof(short), frame = clip.Channels * sizeof(short);
        using var writer = new BinaryWriter(File.Create(path));
        writer.Write(Encoding.ASCII.GetBytes("RIFF"));
        writer.Write(36 + bytes);
        writer.Write(Encoding.ASCII.GetBytes("WAVEfmt "));
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)clip.Channels);
        writer.Write(Signal.Rate);
        writer.Write(Signal.Rate * frame);
        writer.Write((short)frame);
        writer.Write((short)(8 * sizeof(short)));
        writer.Write(Encoding.ASCII.GetBytes("data"));
        writer.Write(bytes);
        writer.Write(MemoryMarshal.AsBytes(clip.Samples.AsSpan()));
    }
}

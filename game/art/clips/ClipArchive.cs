using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Oathfield.Art.Clips;

/// <summary>
/// All baked clips in one file. Solving them takes many seconds, so the result is kept with the content;
/// a clip is unpacked when it is first asked for.
/// </summary>
public sealed class ClipArchive
{
    private const int ValuesPerBone = 7;
    private const float StepsPerMetre = 4000;
    private const float StepsPerUnitTurn = 4000;

    private readonly Dictionary<string, Entry> entries = [];

    private sealed record Entry(Clip Head, bool IsHorse, int Frames, ulong Fingerprint, byte[] Packed);

    public IEnumerable<string> Names => entries.Keys;

    public static ClipArchive Read(string path)
    {
        var archive = new ClipArchive();
        using var reader = new BinaryReader(File.OpenRead(path));
        for (int left = reader.ReadInt32(); left > 0; left--)
        {
            var head = new Clip(reader.ReadString(), reader.ReadSingle())
            {
                Loops = reader.ReadBoolean(),
                Travel = reader.ReadSingle(),
                Events = [.. Enumerable.Range(0, reader.ReadByte()).Select(_ => new ClipEvent(reader.ReadSingle(), reader.ReadString()))],
            };
            archive.entries[head.Name] =
                new Entry(head, reader.ReadBoolean(), reader.ReadInt32(), reader.ReadUInt64(), reader.ReadBytes(reader.ReadInt32()));
        }

        return archive;
    }

    /// <summary>Bakes the motions; those that an older archive holds unchanged are taken from it.</summary>
    public static ClipArchive Bake(IEnumerable<Motion> motions, ClipArchive? older)
    {
        var archive = new ClipArchive();
        foreach (var entry in motions.AsParallel().AsOrdered()
            .Select(motion => older?.Holds(motion) == true ? older.entries[motion.Name] : Pack(motion)))
        {
            archive.entries.Add(entry.Head.Name, entry);
        }

        return archive;
    }

    /// <summary>Whether the archive has this motion as it is written now.</summary>
    public bool Holds(Motion motion) => entries.TryGetValue(motion.Name, out var entry) && entry.Fingerprint == Fingerprint(motion);

    public void Write(string path)
    {
        using var writer = new BinaryWriter(File.Create(path));
        writer.Write(entries.Count);
        foreach ((var head, bool isHorse, int frames, ulong fingerprint, byte[] packed) in entries.Values)
        {
            writer.Write(head.Name);
            writer.Write(head.Length);
            writer.Write(head.Loops);
            writer.Write(head.Travel);
            writer.Write((byte)head.Events.Length);
            foreach (var moment in head.Events)
            {
                writer.Write(moment.Time);
                writer.Write(moment.Method);
            }

            writer.Write(isHorse);
            writer.Write(frames);
            writer.Write(fingerprint);
            writer.Write(packed.Length);
            writer.Write(packed);
        }
    }

    public Clip? Unpack(string name)
    {
        if (!entries.TryGetValue(name, out var entry))
        {
            return null;
        }

        var skeleton = entry.IsHorse ? Horse.Skeleton : Human.Skeleton;
        int stride = skeleton.Count * ValuesPerBone;
        short[] values = new short[entry.Frames * stride];
        BrotliDecoder.TryDecompress(entry.Packed, MemoryMarshal.AsBytes(values.AsSpan()), out _);
        for (int i = stride; i < values.Length; i++)
        {
            values[i] += values[i - stride];
        }

        var poses = new BonePose[entry.Frames * skeleton.Count];
        for (int i = 0; i < poses.Length; i++)
        {
            ReadOnlySpan<short> bone = values.AsSpan(i * ValuesPerBone);
            int parent = skeleton.Parent(i % skeleton.Count);
            poses[i] = Baker.Below(
                parent < 0 ? null : poses[i - i % skeleton.Count + parent],
                new Vector3(bone[0], bone[1], bone[2]) / StepsPerMetre,
                Quaternion.Normalize(new Quaternion(bone[3], bone[4], bone[5], bone[6])));
        }

        return entry.Head with { Poses = new PoseTrack(skeleton.Count, poses) };
    }

    // Whole numbers, each as its change from the frame before: that packs to about a tenth.
    private static Entry Pack(Motion motion)
    {
        var clip = Baker.Bake(motion);
        var poses = clip.Poses!;
        var rounded = new List<short>();
        for (int frame = 0; frame < poses.Count; frame++)
        {
            foreach (var bone in poses[frame])
            {
                var place = bone.LocalPosition * StepsPerMetre;
                var turn = bone.LocalRotation * StepsPerUnitTurn;
                float[] numbers = [place.X, place.Y, place.Z, turn.X, turn.Y, turn.Z, turn.W];
                rounded.AddRange(numbers.Select(number => (short)MathF.Round(number)));
            }
        }

        int stride = poses.Bones * ValuesPerBone;
        short[] changes = [.. rounded.Select((value, i) => i < stride ? value : (short)(value - rounded[i - stride]))];
        byte[] packed = new byte[BrotliEncoder.GetMaxCompressedLength(changes.Length * sizeof(short))];
        BrotliEncoder.TryCompress(MemoryMarshal.AsBytes(changes.AsSpan()), packed, out int length);
        return new Entry(clip with { Poses = null }, motion.Skeleton == Horse.Skeleton, poses.Count, Fingerprint(motion), packed[..length]);
    }

    // Coarsely rounded, so that the last digits of another machine's arithmetic hardly ever count as a change.
    private static ulong Fingerprint(Motion motion)
    {
        var marks = motion.Events.Select(moment => new Vector3(moment.Time, (int)moment.What, 0));
        Vector3[] intent =
            [.. motion.Intent().Concat(marks).Append(motion.Origin).Select(value => Vector3.Round(value * 97) + Vector3.One)];
        return BitConverter.ToUInt64(SHA256.HashData(MemoryMarshal.AsBytes(intent.AsSpan())));
    }
}

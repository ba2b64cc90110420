using System.Diagnostics;
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Checking;

/// <summary>Renders every sound in every variant, prints what it measures and says what is wrong.</summary>
public static class SoundCheck
{
    public static int Run()
    {
        // Rendered one by one, so that the times are true; measured side by side.
        var checks = new List<Task<(string Line, string[] Faults)>>();
        double total = 0;
        foreach (var recipe in Catalogue.All.Values)
        {
            long start = Stopwatch.GetTimestamp();
            var clips = Enumerable.Range(0, recipe.Variants).Select(recipe.Render).ToArray();
            double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            total += milliseconds;
            checks.Add(Task.Run(() => Check(recipe, clips, milliseconds / clips.Length)));
        }

        var faults = new List<string>();
        Console.WriteLine("sound                  variants  seconds  render ms  loudness dB  centre Hz  fall s  turn");
        foreach (var check in checks)
        {
            Console.WriteLine(check.Result.Line);
            faults.AddRange(check.Result.Faults);
        }

        Console.WriteLine($"All sounds rendered one after another in {total / 1000:0.0} s");
        faults.AddRange(Music.Orchestra.Pieces.SelectMany(MusicCheck.Faults));
        foreach (string fault in faults)
        {
            Console.WriteLine($"FAULT {fault}");
        }

        int failed = faults.Select(fault => fault.Split(',', ':', ' ')[0]).Distinct().Count();
        Console.WriteLine($"{Catalogue.All.Count - failed} passed, {failed} failed");
        return failed == 0 ? 0 : 1;
    }

    private static (string, string[]) Check(Recipe recipe, Waveform[] clips, double milliseconds)
    {
        var all = clips.Select(Measures.Of).ToArray();
        float Mean(Func<Measures, float> value) => all.Average(value);
        string line = $"{recipe.Name,-22} {recipe.Variants,8} {Mean(m => m.Seconds),8:0.00} {milliseconds,10:0.0} "
            + $"{Mean(m => m.Loudness),12:0.0} {Mean(m => m.Centre),10:0} {Mean(m => m.Fall),7:0.00} {Mean(m => m.Turn),5:0.00}";

        var faults = new List<string>();
        void Expect(bool fine, string fault)
        {
            if (!fine)
            {
                faults.Add($"{recipe.Name}: {fault}");
            }
        }

        Expect(all.All(m => m.Peak < 0.99f), "it clips");
        Expect(all.All(m => m.Offset < 0.002f), "it does not swing around zero");
        Expect(all.All(m => m.Edge < 0.02f), "it clicks at its start or end");
        Expect(all.Max(m => m.Loudness) - all.Min(m => m.Loudness) < 1.5f, "its variants differ in loudness");
        Expect(clips.Select(clip => clip.Samples.Length).Distinct().Count() == clips.Length || clips.Length == 1
            || !clips[0].Samples.SequenceEqual(clips[1].Samples), "its variants are the same");
        Expect(!clips[0].Loops || !Measures.HasSeam(clips[0]), "one hears where it starts again");
        if (Likeness.Known.TryGetValue(recipe.Name, out var real))
        {
            Expect(Mean(m => m.Centre) >= real.LowCentre && Mean(m => m.Centre) <= real.HighCentre,
                $"its power lies around {Mean(m => m.Centre):0} Hz");
            Expect(Mean(m => m.Fall) >= real.ShortFall && Mean(m => m.Fall) <= real.LongFall,
                $"it falls silent in {Mean(m => m.Fall):0.00} s");
            Expect(Mean(m => m.Turn) >= real.LowTurn && Mean(m => m.Turn) <= real.HighTurn,
                $"its colour turns by {Mean(m => m.Turn):0.00}");
        }

        return (line, [.. faults]);
    }
}

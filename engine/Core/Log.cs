namespace Oathfield.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

public readonly record struct LogLine(LogLevel Level, string Text);

/// <summary>Lines for developers. They go to the current stage's journal, or from other threads to the console.</summary>
public static class Log
{
    private static readonly Journal Stageless = new() { Echo = true };

    private static Journal Journal => Stage.CurrentOrNone?.Journal ?? Stageless;

    public static void Info(string text) => Journal.Write(LogLevel.Info, text);

    /// <summary>A line that only somebody who started the game as a developer wants to read.</summary>
    public static void Trace(string text)
    {
        if (App.Developer)
        {
            Info(text);
        }
    }

    public static void Warning(string text) => Journal.Write(LogLevel.Warning, text);

    public static void WarnOnce(string text) => Journal.WriteOnce(LogLevel.Warning, text);

    public static void Error(string text) => Journal.Write(LogLevel.Error, text);
}

/// <summary>The latest lines that a stage has logged.</summary>
public sealed class Journal
{
    private const int Kept = 10_000;

    private readonly List<LogLine> lines = [];
    private readonly HashSet<string> said = [];

    public event Action<LogLine>? Written;

    /// <summary>Whether lines are also printed.</summary>
    public bool Echo { get; set; }

    public IReadOnlyList<LogLine> Lines => lines;

    public IEnumerable<string> Errors => lines.Where(line => line.Level == LogLevel.Error).Select(line => line.Text);

    public int ErrorCount { get; private set; }

    public void Write(LogLevel level, string text)
    {
        var line = new LogLine(level, text);
        lock (lines)
        {
            if (lines.Count == Kept)
            {
                lines.RemoveRange(0, Kept / 2);
            }

            lines.Add(line);
            ErrorCount += level == LogLevel.Error ? 1 : 0;
        }

        if (Echo && level == LogLevel.Info)
        {
            Console.WriteLine(text);
        }
        else if (Echo)
        {
            Console.Error.WriteLine($"{level.ToString().ToLowerInvariant()}: {text}");
        }

        Written?.Invoke(line);
    }

    public void WriteOnce(LogLevel level, string text)
    {
        lock (lines)
        {
            if (!said.Add(text))
            {
                return;
            }
        }

        Write(level, text);
    }
}

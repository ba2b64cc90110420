using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace Oathfield.Engine;

/// <summary>
/// Marks a static method, with no parameter or a string array, as a command of "play tool". It fails by logging an error or throwing.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class CommandAttribute(string name, string help = "") : Attribute
{
    private const string Separator = ": ";

    public string Name { get; } = name;

    public string Help { get; } = help;

    /// <summary>The help begins with the arguments that must be given, in capitals: "NAME FILE.png [SIZE]: what it does".</summary>
    internal int LeastArguments => Takes.Split(' ').TakeWhile(word => word is [>= 'A' and <= 'Z', ..]).Count();

    /// <summary>Dots or alternatives in the help leave their number open.</summary>
    internal int MostArguments => !Help.Contains(Separator) || Takes.Contains("...") || Takes.Contains(" | ")
        ? int.MaxValue
        : Takes.Split(' ').Length;

    /// <summary>An argument may hold a colon of its own.</summary>
    private string Takes => Help.Split(Separator)[0];
}

/// <summary>Runs authoring commands by name on the current stage.</summary>
public static class Commands
{
    private static readonly Dictionary<string, (MethodInfo Method, CommandAttribute Mark)> Known =
        Registry.MethodsMarked<CommandAttribute>().ToDictionary(found => found.Mark.Name);

    /// <summary>Runs them in order and stops at the first that fails. Words that name no command are arguments of the one before.</summary>
    public static bool Run(IReadOnlyList<string> words)
    {
        if (words.Count == 0 || !Known.ContainsKey(words[0]))
        {
            foreach (var (name, command) in Known.OrderBy(entry => entry.Key, StringComparer.Ordinal))
            {
                Log.Info($"{name,-24} {command.Mark.Help}".TrimEnd());
            }

            if (words.Count > 0)
            {
                Log.Error($"There is no command '{words[0]}'.");
            }

            return words.Count == 0;
        }

        for (int at = 0; at < words.Count;)
        {
            string[] arguments = [.. words.Skip(at + 1).TakeWhile(word => !Known.ContainsKey(word))];
            if (!RunOne(words[at], arguments))
            {
                return false;
            }

            at += 1 + arguments.Length;
        }

        return true;
    }

    /// <summary>Reads an argument that counts or numbers things.</summary>
    public static int Number(string word, int least = 1, int most = int.MaxValue) =>
        int.TryParse(word, CultureInfo.InvariantCulture, out int number) && number >= least && number <= most
            ? number
            : throw new ArgumentException($"'{word}' is no number from {least}{(most < int.MaxValue ? $" to {most}" : " on")}.");

    private static bool RunOne(string name, string[] arguments)
    {
        var stage = Stage.Current;
        var (method, mark) = Known[name];
        int errors = stage.Journal.ErrorCount;
        try
        {
            if (arguments.Length > 0 && method.GetParameters().Length == 0)
            {
                Log.Error($"There is no command '{arguments[0]}', and {name} takes no arguments.");
            }
            else if (arguments.Length < mark.LeastArguments)
            {
                Log.Error($"Too few arguments. {name} {mark.Help}");
            }
            else if (arguments.Length > mark.MostArguments)
            {
                Log.Error($"'{arguments[mark.MostArguments]}' is too much. {name} {mark.Help}");
            }
            else
            {
                Registry.Call(method, arguments);
            }
        }
        catch (NullReferenceException error) when (error.TargetSite == method)
        {
            stage.Journal.Write(LogLevel.Error, $"This scene has not what {name} works on. {name} {mark.Help}");
        }
        catch (Exception error) when (BlamesItsInput(error))
        {
            string reason = error is IndexOutOfRangeException or ArgumentOutOfRangeException ? "There is no such number." : error.Message;
            stage.Journal.Write(LogLevel.Error, $"{reason.ReplaceLineEndings(" ")} {name} {mark.Help}");
        }
        catch (Exception error)
        {
            stage.Journal.Write(LogLevel.Error, $"{name} failed: {error}");
        }

        // The command may have played on stages of its own.
        stage.Enter();
        return stage.Journal.ErrorCount == errors;
    }

    /// <summary>
    /// Whether somebody asked for what is not there or can't be read. Any other exception is a fault, and its trace is wanted.
    /// </summary>
    private static bool BlamesItsInput(Exception error) => error is ArgumentException or FormatException or OverflowException
        or InvalidDataException or InvalidOperationException or IndexOutOfRangeException or KeyNotFoundException
        or JsonException or IOException or UnauthorizedAccessException;
}

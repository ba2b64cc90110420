/*
 * Puts a catalogue, a profile and the components that edit them on one inactive entity, and lets a
 * caller drive them by words. Run takes a word that either sets an input or names a command;
 * commands go through Call, which finds the method by reflection among those that Commands lists.
 * Inputs stay on the components between runs, so a value such as copy_clan is set by one word and
 * read by a later one. Held shows what the clipboards contain afterwards.
 */
using System.Globalization;
using System.Reflection;
using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>
/// A catalogue with the authoring components beside it, on an object that sleeps, so that no slot or profile is loaded into it.
/// </summary>
public sealed class Workbench
{
    public Workbench(sc_info info, sc_info_simple profile)
    {
        var bench = new Entity("Workbench") { Active = false };
        Info = bench.Add(info);
        Profile = bench.Add(profile);
        Shop = bench.Add<gwn_shop_objects>();
        Comander = bench.Add<Comander>();
        // No property keeps this helper, yet its commands can be run, because Commands walks the
        // components of the entity.
        bench.Add(new CommanderHelper { script_info_simple = profile });
        Lists = bench.Add<ComanderCopyElement>();
        OneClan = bench.Add<sc_copy_clan>();
    }

    public sc_info Info { get; }

    public sc_info_simple Profile { get; }

    public gwn_shop_objects Shop { get; }

    public Comander Comander { get; }

    /// <summary>The name of every command that the components offer.</summary>
    public IEnumerable<string> CommandNames => Commands().Select(command => command.Method.Name);

    /// <summary>What the clipboards hold, a line for each.</summary>
    public IEnumerable<string> Held
    {
        // Lines are made as the caller walks them, so they show the clipboards at that moment. An
        // array_int that is set but empty still gets a line, an empty list_int does not.
        get
        {
            if (Lists.array_int is { } copy)
            {
                yield return $"array_int: {string.Join(' ', copy)}";
            }

            if (Lists.list_int.Count > 0)
            {
                yield return $"list_int: {string.Join(' ', Lists.list_int)}";
            }

            // Numbers count from 0, and a missing list counts as an empty one.
            foreach (var (number, list) in (Lists.classList_int ?? []).Index())
            {
                yield return $"classList_int {number}: {string.Join(' ', list.value)}";
            }

            if (OneClan.clan is { } clan)
            {
                yield return $"clan: {ContentJson.Print(clan)}";
            }
        }
    }

    private ComanderCopyElement Lists { get; }

    private sc_copy_clan OneClan { get; }

    /// <summary>Whether a command wants a text after it.</summary>
    public bool TakesText(string name) =>
        Commands().Any(command => command.Method.Name == name && command.Method.GetParameters().Length > 0);

    /// <summary>Runs a command by its name, or sets an input such as "copy_clan=3".</summary>
    public void Run(string word, string? text = null)
    {
        // Only a word with exactly one '=' can match an input: "copy_clan=3" splits into
        // "copy_clan" and "3". Anything else falls to the default and is looked up as a command.
        switch (word.Split('='))
        {
            case ["array_int_index", var number]:
                Lists.array_int_index = int.Parse(number, CultureInfo.InvariantCulture);
                break;
            case ["clan", var number]:
                OneClan.clan = Info.clan[int.Parse(number, CultureInfo.InvariantCulture)];
                break;
            case ["copy_clan", var number]:
                Info.copy_clan = int.Parse(number, CultureInfo.InvariantCulture);
                break;
            case ["paste_clan", var number]:
                Info.paste_clan = int.Parse(number, CultureInfo.InvariantCulture);
                break;
            case ["mod", var set]:
                Info.mod = Enum.Parse<EnumMod>(set);
                break;
            default:
                Call(word == "CommandAddGameModToClan" ? nameof(sc_info.CommandSetGameModToClan) : word, text);
                break;
        }
    }

    private void Call(string name, string? text)
    {
        // Without a match the default tuple holds two nulls, which the next test catches. If two
        // components share a name, the first on the entity answers.
        var (owner, method) = Commands().FirstOrDefault(command => command.Method.Name == name);
        if (method is null)
        {
            throw new InvalidDataException($"There is no catalogue command '{name}'.");
        }

        // DoNotWrapExceptions lets a command's own exception reach the caller instead of a
        // TargetInvocationException. The text must be given exactly when the method has a
        // parameter, or Invoke throws.
        object? answer = method.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, text is null ? null : [text], null);
        if (answer is IEnumerable<string> lines)
        {
            Log.Info(string.Join('\n', lines));
        }
    }

    /// <summary>
    /// Offers public instance methods that the component's own class declares and whose parameters,
    /// if any, are strings; property accessors are special names and drop out. Comander offers them
    /// under any name, the others only with the prefix "Command".
    /// </summary>
    private IEnumerable<(Component Owner, MethodInfo Method)> Commands() =>
        from owner in Info.Entity.Components.ToArray()
        from method in owner.GetType().GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        where method.GetParameters().All(parameter => parameter.ParameterType == typeof(string)) && !method.IsSpecialName
        where owner is Comander || method.Name.StartsWith("Command", StringComparison.Ordinal)
        select (owner, method);
}

using System.Globalization;
using System.Reflection;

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
        bench.Add(new CommanderHelper { script_info_simple = profile });
        bench.Add<ComanderCopyElement>();
    }

    public sc_info Info { get; }

    public sc_info_simple Profile { get; }

    public gwn_shop_objects Shop { get; }

    public Comander Comander { get; }

    /// <summary>The name of every command that the components offer.</summary>
    public IEnumerable<string> CommandNames => Commands().Select(command => command.Method.Name);

    /// <summary>Runs a command by its name, or sets an input such as "copy_clan=3".</summary>
    public void Run(string word)
    {
        switch (word.Split('='))
        {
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
                Call(word == "CommandAddGameModToClan" ? nameof(sc_info.CommandSetGameModToClan) : word);
                break;
        }
    }

    private void Call(string name)
    {
        var (owner, method) = Commands().FirstOrDefault(command => command.Method.Name == name);
        if (method is null)
        {
            throw new InvalidDataException($"There is no catalogue command '{name}'.");
        }

        method.CreateDelegate<Action>(owner)();
    }

    private IEnumerable<(Component Owner, MethodInfo Method)> Commands() =>
        from owner in Info.Entity.Components.ToArray()
        from method in owner.GetType().GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        where method.ReturnType == typeof(void) && method.GetParameters().Length == 0
        where owner is Comander || method.Name.StartsWith("Command", StringComparison.Ordinal)
        select (owner, method);
}

using System.Reflection;

namespace Oathfield.Engine;

/// <summary>Scenes, resource makers and commands, found once by their attributes in the assemblies of the game.</summary>
internal static class Registry
{
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Type[] Types =
    [
        .. Directory.GetFiles(AppContext.BaseDirectory, "Oathfield*.dll")
            .Order(StringComparer.Ordinal)
            .SelectMany(file => Assembly.Load(Path.GetFileNameWithoutExtension(file)).GetTypes()),
    ];

    public static readonly Type[] AlwaysRunning = [.. Types.Where(type => type.IsDefined(typeof(AlwaysRunningAttribute), false))];

    public static readonly SceneEntry[] Scenes = OneOfEach(
        from type in Types
        from mark in type.GetCustomAttributes<SceneAttribute>(false)
        select new SceneEntry(mark.Name, mark.Number, type),
        (one, other) => one.Name.Equals(other.Name, StringComparison.OrdinalIgnoreCase) || one.Number >= 0 && one.Number == other.Number);

    public static SceneEntry? SceneNamed(string name) =>
        Array.Find(Scenes, scene => scene.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public static IEnumerable<(MethodInfo Method, T Mark)> MethodsMarked<T>() where T : Attribute =>
        from type in Types
        from method in type.GetMethods(Statics)
        from mark in method.GetCustomAttributes<T>(false)
        select (method, mark);

    /// <summary>
    /// The entries as they are. Of two that answer to one name, one would never be found, so the game doesn't start with them.
    /// </summary>
    public static T[] OneOfEach<T>(IEnumerable<T> entries, Func<T, T, bool> clash)
    {
        T[] all = [.. entries];
        for (int i = 1; i < all.Length; i++)
        {
            if (Array.FindIndex(all, 0, i, earlier => clash(earlier, all[i])) is >= 0 and var first)
            {
                throw new InvalidOperationException($"One name has two makers: {all[first]} and {all[i]}.");
            }
        }

        return all;
    }

    /// <summary>Calls a static method and lets its exceptions through as they are.</summary>
    public static object? Call(MethodInfo method, object argument) =>
        method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, method.GetParameters().Length == 0 ? [] : [argument], null);
}

internal sealed record SceneEntry(string Name, int Number, Type Type)
{
    public Scene Make()
    {
        var scene = (Scene)Activator.CreateInstance(Type, nonPublic: true)!;
        scene.Name = Name;
        scene.Number = Number;
        return scene;
    }
}

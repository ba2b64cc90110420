/*
 * Makes building functions available as models by path. When the class is first used, reflection
 * gathers the public static void methods under this namespace that take one MeshBuilder, and files
 * each under the path that PathOf derives from its type and name. Find looks a path up and
 * Standing wraps the result in a template; both give null for an unknown path.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Oathfield.Engine.Modelling;

namespace Oathfield.Art.Models;

/// <summary>Finds building functions by path: "models/buildings/castle/round-tower" is <c>Buildings.Castle.RoundTower</c>.</summary>
public static partial class ModelPaths
{
    /// <summary>
    /// Must stay above Builders, which reads it, as static fields are set in textual order.
    /// </summary>
    private static readonly string Home = typeof(ModelPaths).Namespace + ".";

    /// <summary>
    /// Two methods with the same path make ToDictionary throw, and the class then cannot be used.
    /// </summary>
    private static readonly Dictionary<string, MethodInfo> Builders = (
        from type in typeof(ModelPaths).Assembly.GetExportedTypes()
        where type.FullName!.StartsWith(Home, StringComparison.Ordinal)
        from method in type.GetMethods(BindingFlags.Public | BindingFlags.Static)
        where method.ReturnType == typeof(void) && method.GetParameters() is [{ } only] && only.ParameterType == typeof(MeshBuilder)
        select method).ToDictionary(PathOf);

    [Resource("models/*")]
    public static Model? Find(string path) =>
        Builders.TryGetValue(path, out var method) ? Model.Of(method.CreateDelegate<Action<MeshBuilder>>()) : null;

    /// <summary>An object that shows the model and does nothing else.</summary>
    [Resource("models/*")]
    public static Template? Standing(string path) =>
        Find(path) is { } model ? new Template(path, () => new Entity(Path.GetFileName(path)).Show(model).Entity) : null;

    private static string PathOf(MethodInfo method) =>
        WordStart().Replace($"{method.DeclaringType!.FullName![Home.Length..]}.{method.Name}".Replace('.', '/'), "-").ToLowerInvariant();

    [GeneratedRegex("(?<=[a-z])(?=[A-Z])")]
    private static partial Regex WordStart();
}

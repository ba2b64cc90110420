using System.Collections.Concurrent;
using System.Reflection;

namespace Oathfield.Engine;

/// <summary>Things that are found by path, made on first use, shared by all stages and never changed by their users.</summary>
public static class Resources
{
    private static readonly Maker[] Makers =
    [
        .. Registry.OneOfEach(
                Registry.MethodsMarked<ResourceAttribute>().Select(found => new Maker(found.Mark.Path, found.Method)),
                (one, other) => one.Hides(other) || other.Hides(one))
            .OrderBy(maker => maker.IsFamily)
            .ThenByDescending(maker => maker.Stem.Length),
    ];

    private static readonly ConcurrentDictionary<(string Path, Type Kind), object?> Answers = [];

    /// <summary>The resource of that kind at a path. A missing one gives null and one line in the log; the empty path, just null.</summary>
    public static T? Load<T>(string? path) where T : class
    {
        var found = Find<T>(path);
        if (found is null && !string.IsNullOrEmpty(path))
        {
            Log.WarnOnce($"There is no {typeof(T).Name} at '{path}'.");
        }

        return found;
    }

    /// <summary>For builders, to which a missing resource is a fault.</summary>
    public static T Need<T>(string path) where T : class =>
        Find<T>(path) ?? throw new KeyNotFoundException($"There is no {typeof(T).Name} at '{path}'.");

    /// <summary>As <see cref="Load{T}"/>, without the line in the log.</summary>
    public static T? Find<T>(string? path) where T : class =>
        string.IsNullOrEmpty(path) ? null : (T?)Answers.GetOrAdd((path, typeof(T)), static key => Search(key.Path, key.Kind));

    /// <summary>A path at which a resource has been found; null for what is none. It searches all, so it is for tools.</summary>
    public static string? PathOf(object resource) =>
        Answers.Where(answer => answer.Value == resource).Select(answer => answer.Key.Path).Min(StringComparer.Ordinal);

    private static object? Search(string path, Type kind)
    {
        foreach (var maker in Makers)
        {
            if (maker.Serves(path, kind) && maker.Make(path) is { } made)
            {
                return made;
            }
        }

        return null;
    }

    private sealed class Maker(string pattern, MethodInfo method)
    {
        private readonly ConcurrentDictionary<string, Lazy<object?>> made = [];

        public bool IsFamily { get; } = pattern.EndsWith('*');

        public string Stem { get; } = pattern.TrimEnd('*');

        private bool BuildsEntity => method.ReturnType == typeof(Entity);

        private Type Kind => BuildsEntity ? typeof(Template) : method.ReturnType;

        public bool Serves(string path, Type kind) =>
            (IsFamily ? path.StartsWith(Stem, StringComparison.Ordinal) : path == Stem) && kind.IsAssignableFrom(Kind);

        /// <summary>Whether it would answer whoever asks for what the other makes.</summary>
        public bool Hides(Maker other) => IsFamily == other.IsFamily && Stem == other.Stem && other.Kind.IsAssignableFrom(Kind);

        public object? Make(string path) => made.GetOrAdd(path, _ => new Lazy<object?>(() =>
        {
            string rest = path[Stem.Length..];
            return BuildsEntity ? new Template(path, () => (Entity)Registry.Call(method, rest)!) : Registry.Call(method, rest);
        })).Value;

        public override string ToString() => $"{method.DeclaringType}.{method.Name} ('{pattern}')";
    }
}

/// <summary>
/// Marks a static method as the maker of the resource at a path. With a path that ends in "*" it takes the rest of the path and
/// answers null to what it does not know. A maker of an <see cref="Entity"/> is found as a <see cref="Template"/>; a family that
/// must be able to refuse a name returns the template itself.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class ResourceAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}

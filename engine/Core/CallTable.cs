using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Oathfield.Engine;

/// <summary>The calls that the stage makes on components; each is named after its method, less the "On".</summary>
[Flags]
internal enum Calls
{
    None = 0,
    Create = 1 << 0,
    Enable = 1 << 1,
    Start = 1 << 2,
    Frame = 1 << 3,
    Animated = 1 << 4,
    LateFrame = 1 << 5,
    Gui = 1 << 6,
    Disable = 1 << 7,
    Destroy = 1 << 8,
    Contact = 1 << 9,
    TriggerStay = 1 << 10,
    TriggerExit = 1 << 11,
}

/// <summary>What is known of a class of components: the calls it overrides, and its methods by name. Made once for each class.</summary>
internal sealed class CallTable
{
    public const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, CallTable> Tables = [];

    private readonly Dictionary<string, Lazy<Action<Component, int>>> byName = [];

    private CallTable(Type type)
    {
        for (var level = type; level != typeof(Component); level = level.BaseType!)
        {
            // Of two methods with one name, the one without an argument is meant.
            foreach (var method in level.GetMethods(Own).OrderBy(method => method.GetParameters().Length))
            {
                if (method.GetBaseDefinition().DeclaringType == typeof(Component))
                {
                    Overrides |= Enum.TryParse(method.Name.AsSpan(2), out Calls call) ? call : Calls.None;
                }
                else if (CanBeCalledByName(method))
                {
                    byName.TryAdd(method.Name, new(() => Compile(method)));
                }
            }
        }
    }

    public Calls Overrides { get; }

    public static CallTable Of(Type type) => Tables.GetOrAdd(type, static type => new CallTable(type));

    public Action<Component, int>? Find(string method) => byName.GetValueOrDefault(method)?.Value;

    private static bool CanBeCalledByName(MethodInfo method) =>
        !method.IsGenericMethod && !method.IsSpecialName && method.GetParameters() switch
        {
            [] => true,
            [var only] => only.ParameterType == typeof(int),
            _ => false,
        };

    private static Action<Component, int> Compile(MethodInfo method)
    {
        var component = Expression.Parameter(typeof(Component));
        var argument = Expression.Parameter(typeof(int));
        var target = Expression.Convert(component, method.DeclaringType!);
        var call = Expression.Call(target, method, method.GetParameters().Select(_ => argument));
        return Expression.Lambda<Action<Component, int>>(call, component, argument).Compile();
    }
}

using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Oathfield.Engine.Rooms;

/// <summary>A method that peers may call, with the rule on who may and the kinds of its arguments.</summary>
internal sealed class RemoteMethod
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, Dictionary<string, RemoteMethod>> Tables = [];

    private readonly Caller caller;
    private readonly bool describes;
    private readonly Type[] kinds;
    private readonly Action<Component, object?[]> call;

    private RemoteMethod(MethodInfo method, RemoteAttribute mark)
    {
        (caller, describes, MostASecond) = (mark.Caller, mark.Describes, mark.MostASecond);
        kinds = [.. method.GetParameters().Select(parameter => parameter.ParameterType)];
        var component = Expression.Parameter(typeof(Component));
        var arguments = Expression.Parameter(typeof(object?[]));
        var body = Expression.Call(
            Expression.Convert(component, method.DeclaringType!),
            method,
            kinds.Select((kind, i) => Expression.Convert(Expression.ArrayIndex(arguments, Expression.Constant(i)), kind)));
        call = Expression.Lambda<Action<Component, object?[]>>(body, component, arguments).Compile();
    }

    /// <summary>Who says what a thing is: the room, whoever has told it. It is nobody's driver, and no master.</summary>
    public static NetPlayer Describer { get; } = new(Wire.Room, "");

    public int MostASecond { get; }

    public static RemoteMethod? Find(Component component, string name) =>
        Tables.GetOrAdd(component.GetType(), Collect).GetValueOrDefault(name);

    /// <summary>Whether the call, on whichever of the entity's components answers it, only says what the thing is.</summary>
    public static bool IsDescription(NetView view, string name)
    {
        foreach (var component in view.Entity.Components)
        {
            if (Find(component, name) is { } method)
            {
                return method.describes;
            }
        }

        return false;
    }

    /// <summary>False, and nothing happens, if the sender has no right to it or the arguments do not fit.</summary>
    public bool TryCall(Component component, NetView view, NetPlayer sender, object?[] arguments)
    {
        if (!(sender == Describer ? describes : Allows(view, sender)) || arguments.Length != kinds.Length)
        {
            return false;
        }

        object?[] fitted = new object?[kinds.Length];
        for (int i = 0; i < kinds.Length; i++)
        {
            if (!Fit(arguments[i], kinds[i], out fitted[i]))
            {
                return false;
            }
        }

        call(component, fitted);
        return true;
    }

    private static Dictionary<string, RemoteMethod> Collect(Type type)
    {
        var table = new Dictionary<string, RemoteMethod>();
        for (var level = type; level != typeof(Component); level = level.BaseType!)
        {
            foreach (var method in level.GetMethods(Own))
            {
                if (method.GetCustomAttribute<RemoteAttribute>() is { } mark)
                {
                    table.TryAdd(method.Name, new RemoteMethod(method, mark));
                }
            }
        }

        return table;
    }

    private static bool Fit(object? value, Type kind, out object? fitted)
    {
        fitted = value switch
        {
            int number when kind.IsEnum => Enum.ToObject(kind, number),
            Enum member when kind == typeof(int) => Convert.ToInt32(member),
            _ => value,
        };
        return fitted is null ? kind == typeof(NetPlayer) : fitted.GetType() == kind && (!kind.IsEnum || Enum.IsDefined(kind, fitted));
    }

    private bool Allows(NetView view, NetPlayer sender) => caller switch
    {
        Caller.Master => sender.IsMaster,
        Caller.Owner => sender == view.Driver,
        Caller.OwnerOrMaster => sender == view.Driver || sender.IsMaster,
        _ => true,
    };
}

using System.Reflection;

namespace Oathfield.Tools;

/// <summary>A value of an object or a component that an author can read and set.</summary>
public sealed record Setting(string Name, Type Type, Func<object?> Get, Action<object?> Set)
{
    public string Text
    {
        get => FieldValues.Print(Get(), Type);
        set => Set(FieldValues.Parse(value, Type));
    }
}

/// <summary>Reaches the fields and commands of any component by name.</summary>
public static class Inspector
{
    private const BindingFlags Public = BindingFlags.Instance | BindingFlags.Public;

    private static IEnumerable<string> ToolNames => ToolTypes.Select(type => type.Name);

    private static IEnumerable<Type> ToolTypes =>
        typeof(Inspector).Assembly.GetExportedTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IAuthored)));

    public static Component Attach(Entity entity, string typeName) =>
        ToolTypes.FirstOrDefault(type => type.Name == typeName) is { } known
            ? entity.Add((Component)Activator.CreateInstance(known)!)
            : throw new InvalidDataException($"There is no tool '{typeName}'. Try {string.Join(", ", ToolNames)}.");

    public static Setting[] SettingsOf(Entity entity) =>
    [
        new("active", typeof(bool), () => entity.Active, value => entity.Active = (bool)value!),
        new("layer", typeof(int), () => entity.Layer, value => entity.Layer = (int)value!),
        new("position", typeof(Vector3), () => entity.LocalPosition, value => entity.LocalPosition = (Vector3)value!),
        new("euler", typeof(Vector3), () => entity.LocalEuler, value => entity.LocalEuler = (Vector3)value!),
        new("scale", typeof(Vector3), () => entity.LocalScale, value => entity.LocalScale = (Vector3)value!),
    ];

    /// <summary>Those of its fields that can be written. <see cref="NonSerializedAttribute"/> marks what belongs to the moment.</summary>
    public static IEnumerable<Setting> SettingsOf(Component component) =>
        from field in component.GetType().GetFields(Public | BindingFlags.NonPublic)
        where field.IsPublic || field.IsDefined(typeof(StoredAttribute))
        where FieldValues.CanWrite(field.FieldType) && !field.IsDefined(typeof(NonSerializedAttribute))
        select new Setting(field.Name, field.FieldType, () => field.GetValue(component), value => field.SetValue(component, value));

    /// <summary>The public methods of its own, whatever they take.</summary>
    public static IEnumerable<MethodInfo> MethodsOf(Component component) => component.GetType().GetMethods(Public)
        .Where(method => !method.IsSpecialName && method.GetBaseDefinition().DeclaringType!.Assembly == typeof(Inspector).Assembly);

    /// <summary>Those that are offered as buttons.</summary>
    public static IEnumerable<MethodInfo> CommandsOf(Component component) => MethodsOf(component).Where(method =>
        method.ReturnType == typeof(void) && method.GetParameters().Length == 0
        && method.Name is not (nameof(IOutlined.DrawOutline) or nameof(IOutlinedWhenSelected.DrawGizmosSelected)));

    /// <summary>Calls a method with written arguments, and logs its answer. False if the component has none that takes so many.</summary>
    public static bool Run(Component component, string name, params string[] arguments)
    {
        var method = MethodsOf(component).FirstOrDefault(each => each.Name == name && each.GetParameters().Length == arguments.Length);
        if (method is null)
        {
            return false;
        }

        object?[] values = [.. method.GetParameters().Zip(arguments, (wanted, text) => FieldValues.Parse(text, wanted.ParameterType))];
        object? answer = method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, values, null);
        if (answer is IEnumerator<Wait> routine)
        {
            component.StartRoutine(routine);
        }
        else if (FieldValues.CanWrite(method.ReturnType))
        {
            Log.Info(FieldValues.Print(answer, method.ReturnType));
        }

        if (component is not ToolComponent tool)
        {
            return true;
        }

        if (tool.Lack is { } lack)
        {
            Log.Error($"{tool} lacks {lack}.");
        }

        if (method.IsDefined(typeof(ReplayedAttribute)) && !tool.Replays.Contains(name))
        {
            tool.Replays.Add(name);
        }

        return true;
    }
}

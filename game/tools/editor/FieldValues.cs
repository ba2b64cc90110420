using System.Text.Json;
using System.Text.Json.Serialization;
using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>
/// The one written form of a field's value, for the inspector, the commands and the files. It is JSON: vectors, colours and layers
/// are lists of numbers; objects, components and materials are the paths of their objects; templates and textures those of resources.
/// </summary>
public static class FieldValues
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters =
        {
            new JsonStringEnumConverter(),
            new References(),
            ShortForm.Of<Vector2, float[]>(parts => new(parts[0], parts[1]), vector => [vector.X, vector.Y]),
            ShortForm.Of<Vector3, float[]>(parts => new(parts), vector => [vector.X, vector.Y, vector.Z]),
            ShortForm.Of<Quaternion, Vector3>(angles => Quaternion.FromEuler(angles), turn => turn.Euler),
            ShortForm.Of<Color, float[]>(parts => new(new Vector4(parts)), color => [color.R, color.G, color.B, color.A]),
            ShortForm.Of<LayerMask, int[]>(
                layers => LayerMask.Of(layers), mask => [.. Enumerable.Range(0, Physics.LayerCount).Where(mask.Has)]),
        },
    };

    /// <summary>Leaves out the records of the game's own components, which lead on to half the scene.</summary>
    public static bool CanWrite(Type type) =>
        type.IsPrimitive || type.IsEnum || IsReference(type) || type == typeof(string)
        || Options.Converters.Any(converter => converter.Type == type)
        || type.DeclaringType?.IsAssignableTo(typeof(ToolComponent)) == true
        || type.IsSZArray && CanWrite(type.GetElementType()!)
        || type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) && CanWrite(type.GenericTypeArguments[0]);

    public static JsonElement Write(object? value, Type type) => JsonSerializer.SerializeToElement(value, type, Options);

    public static object? Read(JsonElement value, Type type) => value.Deserialize(type, Options);

    /// <summary>As somebody types it: a text, a name or a path needs no quotes.</summary>
    public static object? Parse(string text, Type type)
    {
        bool isBare = type == typeof(string) || (type.IsEnum || IsReference(type)) && text != "null" && !int.TryParse(text, out _);
        return Read(isBare ? Write(text, typeof(string)) : JsonElement.Parse(text), type);
    }

    public static string Print(object? value, Type type) =>
        Write(value, type) is var written && written.ValueKind == JsonValueKind.String ? written.GetString()! : written.GetRawText();

    private static bool IsReference(Type type) =>
        type.IsAssignableTo(typeof(SceneThing)) || type == typeof(Template) || type == typeof(Texture) || type == typeof(Material);

    private static string? PathOf(object thing) => thing switch
    {
        SceneThing gone when !gone.Alive() => null,
        Entity entity => ScenePaths.Of(entity),
        Component component => ScenePaths.Of(component.Entity),
        Template or Texture => Resources.PathOf(thing),
        _ => Stage.Current.Roots.SelectMany(root => root.GetAllInChildren<Renderer>(includeInactive: true))
            .Where(renderer => renderer.Material == thing).Select(PathOf).FirstOrDefault(),
    };

    private static object Find(string path, Type type)
    {
        if (type == typeof(Template) || type == typeof(Texture))
        {
            return type == typeof(Template) ? Resources.Need<Template>(path) : Resources.Need<Texture>(path);
        }

        var entity = ScenePaths.Need(path);
        var parts = entity.Components.ToArray();
        object?[] held = [entity, .. parts, .. parts.OfType<Renderer>().Select(renderer => renderer.Material)];
        return held.FirstOrDefault(type.IsInstanceOfType) ?? throw new InvalidDataException($"'{path}' has no {type.Name}.");
    }

    private sealed class References : JsonConverterFactory
    {
        public override bool CanConvert(Type typeToConvert) => IsReference(typeToConvert);

        public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(Reference<>).MakeGenericType(typeToConvert))!;
    }

    private sealed class Reference<T> : JsonConverter<T> where T : class
    {
        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            (T)Find(reader.GetString()!, typeToConvert);

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteStringValue(PathOf(value));
    }
}

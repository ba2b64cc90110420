/*
 * Reads, copies and prints records under one shared set of JSON options. Read fetches a file's
 * bytes for Parse, which turns faults in the JSON into errors that name the file, while Print
 * hands the finished JSON to RecordLines for its layout. As the serializer first meets a type,
 * KeepAuthoredFields strips its members and LeaveOutDefaults then gives the remaining ones a test
 * against a new record. Copy obeys the same rules, so a stripped field starts afresh in the copy.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Oathfield.Content;

/// <summary>Reads records from the content folder, strictly, and prints them one a line with their defaults left out.</summary>
public static class ContentJson
{
    /// <summary>
    /// The modifiers run in the order given, so no default is worked out for a stripped field.
    /// Because unmapped members are disallowed, a file that names a stripped field is refused like
    /// one with a misspelt name.
    /// </summary>
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        AllowDuplicateProperties = false,
        PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepAuthoredFields, LeaveOutDefaults } },
        Converters =
        {
            new JsonStringEnumConverter(),
            ShortForm.Of<ClassInt, int[]>(values => new(values), holder => holder.value),
            ShortForm.Of<ClassListInt, List<int>>(values => new() { value = values }, holder => holder.value),
            ShortForm.Of<ClassSkill, int>(score => new() { score = score }, skill => skill.score),
            ShortForm.Of<ClassBaseSkill, int>(score => new() { score = score }, skill => skill.score),
            ShortForm.Of<Color, string>(hex => Color.Hex(Convert.ToUInt32(hex.TrimStart('#'), 16)), HexOf),
            ShortForm.Of<Vector2, float[]>(parts => new(parts), vector => [vector.X, vector.Y]),
            ShortForm.Of<Vector3, float[]>(parts => new(parts), vector => [vector.X, vector.Y, vector.Z]),
            ShortForm.Of<ResourcesTexture, string>(path => new(path), handle => handle.path),
            ShortForm.Of<ResourcesSprite, string>(path => new(path), handle => handle.path),
            ShortForm.Of<ResourcesTransform, string>(path => new(path), handle => handle.path),
            ShortForm.Of<ResourcesTextures, string[]>(paths => new(paths), handle => handle.path),
            ShortForm.Of<ResourcesSprites, string[]>(paths => new(paths), handle => handle.path),
            ShortForm.Of<ResourcesTransforms, string[]>(paths => new(paths), handle => handle.path),
        },
    };

    /// <summary>New records from a file of the content folder.</summary>
    public static T Read<T>(string file) => Parse<T>(File.ReadAllBytes(ContentFolder.PathOf(file)), file);

    /// <exception cref="InvalidDataException">Names the file and the line of an unknown field or a wrong value.</exception>
    public static T Parse<T>(ReadOnlySpan<byte> json, string file)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json, Options) ?? throw new JsonException("The file holds nothing.");
        }
        catch (JsonException fault)
        {
            throw new InvalidDataException($"{file}, line {fault.LineNumber + 1}: {fault.Message}", fault);
        }
    }

    /// <summary>Works out how a class is read, without making one.</summary>
    public static void Learn<T>()
    {
        // Only locked options keep the type information they build; without the lock the work done
        // here could be lost to later reads.
        Options.MakeReadOnly();
        Options.GetTypeInfo(typeof(T));
    }

    public static string Print<T>(T records) => RecordLines.Print(JsonSerializer.SerializeToElement(records, Options));

    /// <summary>An equal record that shares nothing with this one.</summary>
    public static T Copy<T>(T record) => JsonSerializer.Deserialize<T>(JsonSerializer.SerializeToUtf8Bytes(record, Options), Options)!;

    /// <summary>
    /// Alpha is not written: the bytes 255, 128 and 0 give "#FF8000".
    /// </summary>
    private static string HexOf(Color color)
    {
        var (red, green, blue, _) = color.ToBytes();
        return $"#{red:X2}{green:X2}{blue:X2}";
    }

    /// <summary>Things of a scene are never content, nor is what the state object learns while the game runs.</summary>
    private static void KeepAuthoredFields(JsonTypeInfo type)
    {
        // Runs backwards because RemoveAt shifts the later members down; a type that is not an
        // object starts at -1 and is passed over.
        for (int i = type.Kind == JsonTypeInfoKind.Object ? type.Properties.Count - 1 : -1; i >= 0; i--)
        {
            var field = type.Properties[i];
            // The name compared here has already been through the snake case policy, so it matches
            // the table list only because those fields are in lower snake case themselves. The
            // fields objects, clan and squad_type are not listed; Catalogue.Read fills them
            // separately.
            bool authored =
                type.Type == typeof(sc_info) ? Catalogue.IsTable(field.Name) : !field.PropertyType.IsAssignableTo(typeof(SceneThing));
            if (!authored)
            {
                type.Properties.RemoveAt(i);
            }
        }
    }

    private static void LeaveOutDefaults(JsonTypeInfo type)
    {
        if (type is not { Kind: JsonTypeInfoKind.Object, CreateObject: { } create })
        {
            return;
        }

        foreach (var field in type.Properties)
        {
            // Made at the first write, as this type is still being set up here and reading has no
            // use for it. Comparing text makes lists equal by content. ClassSquadTypeUnit.procent
            // starts at 100, so 100 is left out and 0 is written; changing such a starting value
            // changes the meaning of files that omit it.
            var untouched = new Lazy<string>(() => Text(field.Get!(create())));
            field.ShouldSerialize = (_, value) => Text(value) != untouched.Value;

            string Text(object? value) => JsonSerializer.Serialize(value, field.PropertyType, Options);
        }
    }
}

using System.Text;
using System.Text.Json;

namespace Oathfield.Content;

/// <summary>Lays JSON out so that each record has a line, and a change to a record is one line in a review.</summary>
internal static class RecordLines
{
    /// <summary>A record that prints longer than this is a table of its own, and is opened up.</summary>
    private const int LongestRecord = 1500;

    public static string Print(JsonElement root)
    {
        var text = new StringBuilder();
        Open(text, root, 0);
        return text.Append('\n').ToString();
    }

    private static void Write(StringBuilder text, JsonElement value, int depth)
    {
        string line = value.GetRawText();
        bool opens = value.ValueKind switch
        {
            JsonValueKind.Object => line.Length > LongestRecord,
            JsonValueKind.Array => value.GetArrayLength() > 0 && value[0].ValueKind == JsonValueKind.Object,
            _ => false,
        };
        if (opens)
        {
            Open(text, value, depth);
        }
        else
        {
            text.Append(line);
        }
    }

    private static void Open(StringBuilder text, JsonElement container, int depth)
    {
        bool isList = container.ValueKind == JsonValueKind.Array;
        var members = isList
            ? container.EnumerateArray().Select(element => (Label: "", Value: element))
            : container.EnumerateObject().Select(field => (Label: $"\"{field.Name}\": ", field.Value));

        text.Append(isList ? '[' : '{');
        string separator = "\n";
        foreach (var (label, value) in members)
        {
            text.Append(separator).Append(' ', 2 * (depth + 1)).Append(label);
            Write(text, value, depth + 1);
            separator = ",\n";
        }

        text.Append('\n').Append(' ', 2 * depth).Append(isList ? ']' : '}');
    }
}

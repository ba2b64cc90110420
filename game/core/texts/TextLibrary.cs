/*
 * Reads the .jsonl files of the texts folder into tables of language columns. In a file, a line
 * with a "table" field opens a table, and the lines after it add rows to it until the next such
 * line. OpenTable makes the empty columns and AddRow extends them all together, so the columns of
 * a table stay equally long. Shared fetches the library from Resources under the name "texts",
 * which ReadAll carries.
 */
using System.Text.Json;

/// <summary>The text tables of content/texts, read once and shared by every scene.</summary>
public sealed class TextLibrary
{
    /// <summary>
    /// The position here is the column number, and English must stay first because it fills the
    /// gaps of the others. A table with 3 columns holds en, ru and zh.
    /// </summary>
    public static readonly IReadOnlyList<string> LanguageCodes = ["en", "ru", "zh", "ja", "pt", "es", "ar", "tr", "de", "fr", "it", "th"];

    private readonly Dictionary<string, ClassString[]> tables = [];

    public static TextLibrary Shared => Resources.Load<TextLibrary>("texts")!;

    /// <summary>The columns of a table. They are shared: read them, never change them.</summary>
    public IReadOnlyList<ClassString> this[string table] => tables[table];

    [Resource("texts")]
    private static TextLibrary ReadAll()
    {
        var library = new TextLibrary();
        foreach (string file in Directory.GetFiles(ContentFolder.PathOf("texts"), "*.jsonl").Order())
        {
            library.Read(Path.GetFileName(file), File.ReadLines(file));
        }

        return library;
    }

    /// <summary>Adds the tables of one file; a faulty line is an <see cref="InvalidDataException"/> that names it.</summary>
    public void Read(string file, IEnumerable<string> lines)
    {
        ClassString[]? columns = null;
        int number = 0;
        foreach (string line in lines)
        {
            // Blank lines count too, so that the number in a fault message matches the file.
            number++;
            if (string.IsNullOrWhiteSpace(line))
            {
                continue;
            }

            try
            {
                using var document = JsonDocument.Parse(line);
                if (document.RootElement.TryGetProperty("table", out _))
                {
                    columns = OpenTable(document.RootElement);
                }
                else
                {
                    AddRow(columns ?? throw new FormatException("a row before any table"), document.RootElement);
                }
            }
            catch (Exception fault) when (fault is JsonException or FormatException or InvalidOperationException or KeyNotFoundException)
            {
                throw new InvalidDataException($"{file}, line {number}: {fault.Message}", fault);
            }
        }
    }

    private ClassString[] OpenTable(JsonElement header)
    {
        string name = header.GetProperty("table").GetString() ?? "";
        int count = header.GetProperty("columns").GetInt32();
        if (header.GetPropertyCount() != 2 || count < 1 || count > LanguageCodes.Count)
        {
            throw new FormatException("a table has a name and 1 to 12 columns, nothing else");
        }

        ClassString[] columns = [.. Enumerable.Range(0, count).Select(_ => new ClassString())];
        // The dictionary spans all files, so a name can be used only once in the whole folder.
        return tables.TryAdd(name, columns) ? columns : throw new FormatException($"a second table {name}");
    }

    private static void AddRow(ClassString[] columns, JsonElement row)
    {
        // Rows must run from 0 without gaps, because the number itself is not kept: it becomes the
        // index in each list.
        if (row.GetProperty("row").GetInt32() != columns[0].text.Count)
        {
            throw new FormatException($"row {columns[0].text.Count} was expected");
        }

        foreach (var field in row.EnumerateObject())
        {
            if (field.Name != "row" && !LanguageCodes.Take(columns.Length).Contains(field.Name))
            {
                throw new FormatException($"unknown field {field.Name}");
            }
        }

        // An absent or null cell takes the English text, and without English an empty one, so each
        // column still grows by one.
        string english = Cell(row, 0) ?? "";
        for (int column = 0; column < columns.Length; column++)
        {
            columns[column].text.Add(ReadingOrder.Turn(Cell(row, column) ?? english));
        }
    }

    private static string? Cell(JsonElement row, int column) =>
        row.TryGetProperty(LanguageCodes[column], out var cell) ? cell.GetString() : null;
}

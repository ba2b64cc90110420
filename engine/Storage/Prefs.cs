using System.Globalization;
using System.Text.Json;

namespace Oathfield.Engine;

/// <summary>Small values by name. They live in memory and reach the disk at scene changes, saves and quitting.</summary>
public static class Prefs
{
    internal const string FileName = "preferences.json";

    /// <summary>Holds the short values once more: some, such as whether a save exists, are the only way to files that are whole.</summary>
    private const string SpareName = "preferences.spare.json";

    private const int LongestSpared = 200;

    private static readonly JsonSerializerOptions Layout = new() { WriteIndented = true };

    private static Table Values => Stage.Get<Table>();

    public static bool Has(string key) => Values.Entries.ContainsKey(key);

    /// <summary>A key that is absent or holds another kind of value reads as the fallback.</summary>
    public static int GetInt(string key, int fallback = 0) => Values.Entries.GetValueOrDefault(key) is int value ? value : fallback;

    public static float GetFloat(string key, float fallback = 0) => Values.Entries.GetValueOrDefault(key) is float value ? value : fallback;

    public static string GetString(string key, string fallback = "") => Values.Entries.GetValueOrDefault(key) as string ?? fallback;

    public static void SetInt(string key, int value) => Set(key, value);

    public static void SetFloat(string key, float value) => Set(key, value);

    public static void SetString(string key, string value) => Set(key, value);

    public static void Delete(string key) => Values.Changed |= Values.Entries.Remove(key);

    /// <summary>Writes them if any has changed. A disk that refuses is logged; the game goes on.</summary>
    public static void Save()
    {
        DataFolder.Finish();
        if (!Values.Changed)
        {
            return;
        }

        SaveWith([], error => Log.Error($"The preferences could not be written: {error.Message}"));
        DataFolder.Finish();
    }

    internal static void SaveWith(KeyValuePair<string, string>[] files, Action<Exception> refused)
    {
        var (store, table) = (DataFolder.Store, Values);
        var entries = table.Entries.ToArray();
        table.Changed = false;
        store.WriteBehind(() => [.. files, .. FilesOf(entries)], error =>
        {
            table.Changed = true;
            refused(error);
        });
    }

    private static KeyValuePair<string, string>[] FilesOf(KeyValuePair<string, object>[] entries)
    {
        var stored = entries
            .OrderBy(entry => entry.Key, StringComparer.Ordinal)
            .ToDictionary(entry => entry.Key, entry => Encode(entry.Value));
        var spared = stored.Where(entry => entry.Value.Length <= LongestSpared).ToDictionary();
        return [new(FileName, JsonSerializer.Serialize(stored, Layout)), new(SpareName, JsonSerializer.Serialize(spared))];
    }

    private static void Set<T>(string key, T value) where T : IEquatable<T>
    {
        if (Values.Entries.GetValueOrDefault(key) is T old && old.Equals(value))
        {
            return;
        }

        Values.Entries[key] = value;
        Values.Changed = true;
    }

    private static string Encode(object value) =>
        string.Create(CultureInfo.InvariantCulture, $"{(value is int ? 'i' : value is float ? 'f' : 's')}:{value}");

    private static object? Decode(string? text) => text switch
    {
        ['i', ':', .. var digits] when int.TryParse(digits, CultureInfo.InvariantCulture, out int number) => number,
        ['f', ':', .. var digits] when float.TryParse(digits, CultureInfo.InvariantCulture, out float number) => number,
        ['s', ':', .. var rest] => rest,
        _ => null,
    };

    private sealed class Table
    {
        public readonly Dictionary<string, object> Entries = [];
        public bool Changed;

        public Table()
        {
            try
            {
                Read();
            }
            catch (Exception error) when (FileStore.IsRefusal(error))
            {
                Log.Error($"The preferences could not be read or set aside: {error.Message}");
            }
        }

        private void Read()
        {
            if (DataFolder.Read(FileName) is not { } text)
            {
                return;
            }

            if (TryRead(text))
            {
                return;
            }

            Log.Warning("The preferences are damaged; what could not be read comes from their spare copy or starts from its default.");
            TryRead(DataFolder.Read(SpareName) ?? "");
            Changed = true;

            // The next save would write over the only copy of what a person might still rescue.
            DataFolder.Write(FileName + ".damaged", text);
        }

        /// <summary>Takes every value that can be read and is not known yet. False if any could not.</summary>
        private bool TryRead(string text)
        {
            try
            {
                var stored = JsonSerializer.Deserialize<Dictionary<string, string?>>(text) ?? [];
                foreach (var (key, encoded) in stored)
                {
                    if (Decode(encoded) is { } value)
                    {
                        Entries.TryAdd(key, value);
                    }
                }
                return Entries.Count == stored.Count;
            }
            catch (JsonException)
            {
                return false;
            }
        }
    }
}

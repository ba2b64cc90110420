using System.Globalization;
using System.Text.Json;

namespace Oathfield.Engine;

/// <summary>Small values by name. They live in memory and reach the disk at scene changes, saves and quitting.</summary>
/// <remarks>Several games may share one file: each then stores only what it has itself changed.</remarks>
public static class Prefs
{
    internal const string FileName = "preferences.json";

    /// <summary>Holds the short values once more: some, such as whether a save exists, are the only way to files that are whole.</summary>
    internal const string SpareName = "preferences.spare.json";

    private const int LongestSpared = 200;

    private static readonly JsonSerializerOptions Layout = new() { WriteIndented = true };

    private static Table Values => Stage.Get<Table>();

    public static bool Has(string key) => Values.Entries.ContainsKey(key);

    /// <summary>A key that is absent or holds another kind of value reads as the fallback.</summary>
    public static int GetInt(string key, int fallback = 0) => Values.Entries.GetValueOrDefault(key) is int value ? value : fallback;

    public static float GetFloat(string key, float fallback = 0) => Values.Entries.GetValueOrDefault(key) is float value ? value : fallback;

    public static string GetString(string key, string fallback = "") => Values.Entries.GetValueOrDefault(key) as string ?? fallback;

    /// <summary>For a switch that is stored as the text "True" or "False".</summary>
    public static bool GetBool(string key, bool fallback) => bool.TryParse(GetString(key), out bool value) ? value : fallback;

    public static void SetInt(string key, int value) => Set(key, value);

    public static void SetFloat(string key, float value) => Set(key, value);

    public static void SetString(string key, string value) => Set(key, value);

    /// <summary>Gives a key that is missing its first value, which yields to whatever another game stores.</summary>
    public static void SetDefault(string key, int value) => Values.Entries.TryAdd(key, value);

    public static void SetDefault(string key, string value) => Values.Entries.TryAdd(key, value);

    public static void Delete(string key)
    {
        if (Values.Entries.Remove(key))
        {
            Values.Changed.Add(key);
        }
    }

    /// <summary>Remembers how some keys stand; calling the result puts them back.</summary>
    public static Action Remember(IEnumerable<string> keys)
    {
        var before = keys.ToDictionary(key => key, Values.Entries.GetValueOrDefault);
        return () =>
        {
            Overlay(Values.Entries, before);
            Values.Changed.UnionWith(before.Keys);
        };
    }

    /// <summary>Writes them if any has changed. A disk that refuses is logged; the game goes on.</summary>
    public static void Save()
    {
        DataFolder.Finish();
        if (Values is { Changed.Count: 0, MustMend: false })
        {
            return;
        }

        SaveWith([], error => Log.Error($"The preferences could not be written: {error.Message}"));
        DataFolder.Finish();
    }

    /// <summary>Takes over what another game has stored meanwhile. False if there was nothing.</summary>
    public static bool Refresh()
    {
        var (store, table) = (DataFolder.Store, Values);
        if (!store.Exists || store.VersionOf(FileName) == table.Seen)
        {
            return false;
        }

        var own = table.Changed.ToDictionary(key => key, table.Entries.GetValueOrDefault);
        table.Entries.Clear();
        table.Read(store);
        Overlay(table.Entries, own);
        return true;
    }

    internal static void SaveWith(KeyValuePair<string, string>[] files, Action<Exception> refused)
    {
        var (store, table) = (DataFolder.Store, Values);
        var (entries, own) = (table.Entries.ToDictionary(), table.Changed);
        (table.Changed, table.MustMend) = ([], false);
        Dictionary<string, object>? shared = null;
        store.WorkBehind(
            () =>
            {
                shared = store.VersionOf(FileName) == table.Seen ? null : ReadShared(store);
                if (shared is not null)
                {
                    Overlay(shared, own.ToDictionary(key => key, entries.GetValueOrDefault));
                }

                store.Put([.. files, .. FilesOf(shared ?? entries)]);
                if (shared is null)
                {
                    table.Seen = store.VersionOf(FileName);
                }
            },
            error =>
            {
                // As long as memory lacks what others have stored, this game must know what is its own.
                if (error is not null || shared is not null)
                {
                    table.Changed.UnionWith(own);
                }

                if (error is not null)
                {
                    refused(error);
                }
            });
    }

    /// <summary>What is on the disk now. If that cannot be read it is set aside, as it may be whole, and the answer is null.</summary>
    private static Dictionary<string, object>? ReadShared(FileStore store)
    {
        var stored = new Dictionary<string, object>();
        string file = store.Newest(FileName);
        try
        {
            if (TryTake(File.ReadAllText(file), stored))
            {
                return stored;
            }
        }
        catch (Exception error) when (FileStore.IsRefusal(error))
        {
        }

        if (File.Exists(file))
        {
            File.Move(file, $"{store.PathOf(FileName)}.{DateTime.UtcNow:yyyyMMddHHmmssfff}.unread");
        }

        return null;
    }

    private static void Overlay(Dictionary<string, object> entries, Dictionary<string, object?> changes)
    {
        foreach (var (key, value) in changes)
        {
            if (value is null)
            {
                entries.Remove(key);
            }
            else
            {
                entries[key] = value;
            }
        }
    }

    /// <summary>Takes every value that can be read and is not known yet. False if any could not be read.</summary>
    private static bool TryTake(string text, Dictionary<string, object> entries)
    {
        try
        {
            var stored = JsonSerializer.Deserialize<Dictionary<string, string?>>(text) ?? [];
            bool isWhole = true;
            foreach (var (key, encoded) in stored)
            {
                if (Decode(encoded) is { } value)
                {
                    entries.TryAdd(key, value);
                }
                else
                {
                    isWhole = false;
                }
            }

            return isWhole;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private static KeyValuePair<string, string>[] FilesOf(Dictionary<string, object> entries)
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
        Values.Changed.Add(key);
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

        /// <summary>The keys that this game has set or deleted since memory and disk were last the same.</summary>
        public HashSet<string> Changed = [];

        /// <summary>The version of the file that memory holds all of.</summary>
        public (DateTime, long) Seen;

        /// <summary>The file is missing or damaged, and is to be written even if nothing changes.</summary>
        public bool MustMend;

        public Table()
        {
            if (DataFolder.Store is { Exists: true } store)
            {
                Read(store);
            }
        }

        public void Read(FileStore store)
        {
            Seen = store.VersionOf(FileName);
            string? text = null;
            try
            {
                // Something else has made a folder of this name, which would keep every save from its place.
                string file = store.PathOf(FileName);
                if (Directory.Exists(file))
                {
                    Directory.Move(file, $"{file}.{DateTime.UtcNow:yyyyMMddHHmmssfff}.folder");
                }

                text = ReadText(store, FileName);
                if (text is not null && TryTake(text, Entries))
                {
                    return;
                }

                if (text is not null)
                {
                    Log.Warning(
                        "The preferences are damaged; what could not be read comes from their spare copy or starts from its default.");

                    // The next save would write over the only copy of what a person might still rescue.
                    store.Write([new(FileName + ".damaged", text)]);
                }

                MustMend = true;
            }
            catch (Exception error) when (FileStore.IsRefusal(error))
            {
                Log.Error($"The preferences could not be read or set aside: {error.Message}");
                Seen = (DateTime.MaxValue, 0);
            }

            try
            {
                TryTake(ReadText(store, SpareName) ?? "{}", Entries);
                MustMend &= Entries.Count > 0;
            }
            catch (Exception error) when (FileStore.IsRefusal(error))
            {
                Log.Error($"The preferences' spare copy could not be read: {error.Message}");
            }
        }

        private static string? ReadText(FileStore store, string name) =>
            File.Exists(store.Newest(name)) ? File.ReadAllText(store.Newest(name)) : null;
    }
}

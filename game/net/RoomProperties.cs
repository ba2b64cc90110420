using System.Diagnostics.CodeAnalysis;
using System.Globalization;

/// <summary>The set-up of an online battle as its room carries it: the one place that writes and reads the twelve properties.</summary>
/// <remarks>
/// Rooms are made by strangers, so reading is strict: one missing, mistyped or absurd value and the room is none of ours.
/// </remarks>
public sealed record RoomProperties
{
    public const string OfficialKey = "a";
    public const string BotsKey = "b";
    public const int MostPlayers = 64;
    public const int MostBots = 100;
    public const int MostSpares = 100;
    public const int TeamSlots = 3;

    /// <summary>The service checks the password itself; the lobby only learns that there is one.</summary>
    private const string LockMark = "*";

    /// <summary>All keys, in the order in which the lobby shows them.</summary>
    public static IReadOnlyList<string> Keys { get; } = ["t", "l", "m", "gm", OfficialKey, "v", BotsKey, "i", "c0", "c1", "c2", "p"];

    /// <summary>The kind of battle: 0 quick, 1 campaign, 2 custom.</summary>
    public int GameType { get; init; }

    /// <summary>The position in the menu's list of maps.</summary>
    public int Map { get; init; }

    public EnumMod ContentSet { get; init; }

    public EnumGameMod Mode { get; init; } = EnumGameMod.Standard;

    /// <summary>Above 0 in a room of the game's makers.</summary>
    public int Official { get; init; }

    public float Version { get; init; }

    public int Bots { get; init; }

    public int Horses { get; init; }

    public int Catapults { get; init; }

    public bool Bows { get; init; } = true;

    public bool Aim { get; init; } = true;

    /// <summary>The clan of each team slot; 0 leaves the slot without a team.</summary>
    public IReadOnlyList<int> Clans { get; init; } = [0, 0, 0];

    public bool Locked { get; init; }

    public static bool TryRead(IReadOnlyDictionary<string, object> table, [NotNullWhen(true)] out RoomProperties? room)
    {
        bool sound = true;
        string[] rules = Value("i", "").Split('|');
        room = new RoomProperties
        {
            GameType = Number("t", 0, 2),
            Map = Number("l", 0, int.MaxValue),
            ContentSet = (EnumMod)Number("m", 0, Enum.GetValues<EnumMod>().Length - 1),
            Mode = (EnumGameMod)Number("gm", (int)EnumGameMod.Standard, (int)EnumGameMod.OneKick),
            Official = Value(OfficialKey, 0),
            Version = Value("v", 0f),
            Bots = Number(BotsKey, 0, MostBots),
            Horses = Spares(0),
            Catapults = Spares(1),
            Bows = Switch(2),
            Aim = Switch(3),
            Clans = [.. Enumerable.Range(0, TeamSlots).Select(slot => Math.Max(0, Value("c" + slot, 0)))],
            Locked = Value("p", "").Length > 0,
        };
        room = sound && float.IsFinite(room.Version) ? room : null;
        return room is not null;

        T Value<T>(string key, T otherwise)
        {
            if (table.GetValueOrDefault(key) is T value)
            {
                return value;
            }

            sound = false;
            return otherwise;
        }

        int Number(string key, int least, int most)
        {
            int value = Value(key, least);
            sound &= value >= least && value <= most;
            return value;
        }

        int Spares(int field)
        {
            bool read = int.TryParse(rules.ElementAtOrDefault(field), NumberStyles.None, CultureInfo.InvariantCulture, out int count);
            sound &= read && count <= MostSpares;
            return count;
        }

        bool Switch(int field)
        {
            sound &= bool.TryParse(rules.ElementAtOrDefault(field), out bool on);
            return on;
        }
    }

    /// <summary>Whether a game with that many clans and maps has what the room names, and the room has a team at all.</summary>
    public bool Fits(int clans, int maps = int.MaxValue) => Map < maps && Clans.All(clan => clan < clans) && Clans.Any(clan => clan > 0);

    /// <summary>How to create the room: visible, open, and locked when a password is given.</summary>
    public RoomOptions ToOptions(int maxPlayers, string password) =>
        new(Math.Clamp(maxPlayers, 0, MostPlayers), (this with { Locked = password.Length > 0 }).ToTable())
        {
            LobbyKeys = [.. Keys],
            Password = password,
        };

    public Dictionary<string, object> ToTable() => new()
    {
        ["t"] = GameType,
        ["l"] = Map,
        ["m"] = (int)ContentSet,
        ["gm"] = (int)Mode,
        [OfficialKey] = Official,
        ["v"] = Version,
        [BotsKey] = Bots,
        ["i"] = string.Create(CultureInfo.InvariantCulture, $"{Horses}|{Catapults}|{Bows}|{Aim}|0|0"),
        ["c0"] = Clans.ElementAtOrDefault(0),
        ["c1"] = Clans.ElementAtOrDefault(1),
        ["c2"] = Clans.ElementAtOrDefault(2),
        ["p"] = Locked ? LockMark : "",
    };
}

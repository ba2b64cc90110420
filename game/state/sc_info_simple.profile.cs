using System.Security.Cryptography;
using System.Xml;
using System.Xml.Linq;

/// <summary>The profile file, and the empty files that every slot begins with.</summary>
public partial class sc_info_simple
{
    public const string ProfileFile = "SP.xml";
    private const int IdLength = 50;

    private static readonly string[] SlotFilePrefixes = ["SM", "SG", "SUNITS", "SB", "SC", "SCU", "SCH"];

    public void FindSavePath() => save_path = Drel.Functions.GetSavePath();

    /// <summary>The names of a slot's documents, as files and as preferences.</summary>
    public static IEnumerable<string> FilesOf(int slot) => SlotFilePrefixes.Select(prefix => $"{prefix}{slot}.xml");

    public void CreateSaveFiles()
    {
        var slotFiles = Enumerable.Range(0, sc_info.SlotCount).SelectMany(FilesOf);
        Attempt("created", () =>
        {
            foreach (string name in slotFiles.Prepend(ProfileFile))
            {
                string path = Path.Combine(save_path, name);
                if (!File.Exists(path))
                {
                    File.Open(path, FileMode.OpenOrCreate).Dispose();
                }
            }
        });
    }

    public void LoadProfile()
    {
        string text = "";
        profile_unread = !save_old_type && !Attempt("read", () => text = DataFolder.Read(ProfileFile) ?? "");

        if (text.Length == 0)
        {
            ReadProfileKeys();
        }
        else if (!TryReadProfileFile(text))
        {
            // The next save writes over the file, and someone might still rescue it.
            Attempt("set aside", () => DataFolder.Write(ProfileFile + ".damaged", text));
            Log.Warning("The profile file is damaged; the profile comes from the preferences or begins anew.");
            ReadProfileKeys();
        }

        if (prifile_info.id.Length == 0)
        {
            // Not from the stage's luck: two players with one seed must not share an id.
            prifile_info.id = string.Concat(RandomNumberGenerator.GetItems<string>(symbol, IdLength));
            SaveProfile();
        }

        if (prifile_info.name.Length == 0)
        {
            prifile_info.name = Remembered($"Player {Rand.Range(0, 10000)}");
        }
    }

    public void SaveProfile()
    {
        if (save_old_type || profile_unread || !DataFolder.Exists(ProfileFile))
        {
            WriteProfileKeys();
            return;
        }

        var root = new XElement(
            "root",
            new XAttribute("id", prifile_info.id),
            new XAttribute("name", SlotElement.Printable(prifile_info.name)),
            new XAttribute("av", prifile_info.avatar),
            new XAttribute("b", prifile_info.ban),
            new XAttribute("bf", prifile_info.ban_forever),
            new XAttribute("bm", prifile_info.ban_min),
            new XAttribute("bt", prifile_info.ban_time),
            new XAttribute("bc", prifile_info.ban_count));
        Attempt("written", () => DataFolder.Write(ProfileFile, Encode(root.ToString())));
    }

    public string Encode(string plainText) => SlotSeal.Encode(plainText);

    public string Decode(string base64EncodedData) => SlotSeal.Decode(base64EncodedData);

    /// <summary>Every scene reads the profile anew, but a player whose name is not stored yet keeps the first that he was given.</summary>
    private static string Remembered(string name) => Stage.Get<Kept>().GuestName ??= name;

    /// <summary>A disk that refuses must not keep a scene from loading.</summary>
    private static bool Attempt(string what, Action fileWork)
    {
        try
        {
            fileWork();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The profile's files could not be {what}: {error.Message}");
            return false;
        }
    }

    /// <summary>Takes the whole profile from the file, or nothing.</summary>
    private bool TryReadProfileFile(string text)
    {
        try
        {
            var root = XElement.Parse(Decode(text));
            prifile_info = new ClassPrifileInfo
            {
                id = Required("id"),
                name = Required("name"),
                avatar = (int?)root.Attribute("av") ?? prifile_info.avatar,
                ban = bool.Parse(Required("b")),
                ban_forever = bool.Parse(Required("bf")),
                ban_min = (int?)root.Attribute("bm") ?? prifile_info.ban_min,
                ban_time = (int?)root.Attribute("bt") ?? prifile_info.ban_time,
                ban_count = (int?)root.Attribute("bc") ?? prifile_info.ban_count,
            };
            return true;

            string Required(string name) => root.Attribute(name)?.Value ?? throw new FormatException($"No {name}.");
        }
        catch (Exception error) when (error is FormatException or XmlException or OverflowException)
        {
            return false;
        }
    }

    private void ReadProfileKeys()
    {
        prifile_info.id = Prefs.GetString("p_id", prifile_info.id);
        prifile_info.name = Prefs.GetString("p_n", prifile_info.name);
        prifile_info.avatar = Prefs.GetInt("p_a", prifile_info.avatar);
        prifile_info.ban = Prefs.GetBool("p_b", prifile_info.ban);
        prifile_info.ban_forever = Prefs.GetBool("p_bf", prifile_info.ban_forever);
        prifile_info.ban_min = Prefs.GetInt("p_bm", prifile_info.ban_min);
        prifile_info.ban_time = Prefs.GetInt("p_bt", prifile_info.ban_time);
        prifile_info.ban_count = Prefs.GetInt("p_bc", prifile_info.ban_count);
    }

    private void WriteProfileKeys()
    {
        Prefs.SetString("p_id", prifile_info.id);
        Prefs.SetString("p_n", prifile_info.name);
        Prefs.SetInt("p_a", prifile_info.avatar);
        Prefs.SetString("p_b", prifile_info.ban.ToString());
        Prefs.SetString("p_bf", prifile_info.ban_forever.ToString());
        Prefs.SetInt("p_bm", prifile_info.ban_min);
        Prefs.SetInt("p_bt", prifile_info.ban_time);
        Prefs.SetInt("p_bc", prifile_info.ban_count);
    }
}

using Oathfield.Content;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>
/// Proves that every number, text row and path in a catalogue leads somewhere, and that it has the shape the rules rely on.
/// </summary>
public sealed partial class ContentCheck
{
    private readonly sc_info info;
    private readonly sc_info_simple profile;
    private readonly List<string> faults = [];

    private ContentCheck(sc_info info, sc_info_simple profile) => (this.info, this.profile) = (info, profile);

    /// <summary>What is wrong with a catalogue, a line for each fault.</summary>
    public static List<string> Faults(sc_info info, sc_info_simple profile)
    {
        var check = new ContentCheck(info, profile);
        check.CheckItems();
        check.CheckFixedNumbers();
        check.CheckTables();
        check.CheckTrade();
        check.CheckClans();
        check.CheckCharacters();
        check.CheckMenus();
        foreach (var set in info.mod_type)
        {
            check.CheckContentSet(set);
        }

        return [.. check.faults.Distinct()];
    }

    /// <summary>The captions that code shows by name and that some language leaves blank.</summary>
    public static IEnumerable<string> BlankCaptions(sc_language texts)
    {
        var tables = typeof(sc_language).GetProperties()
            .Select(property => (property, Rows: property.GetIndexParameters() is [{ ParameterType: { IsEnum: true } rows }] ? rows
                : null));
        foreach (var (table, rows) in tables.Where(table => table.Rows is not null))
        {
            foreach (object? row in Enum.GetValues(rows!))
            {
                for (texts.language = 0; texts.language < TextLibrary.LanguageCodes.Count; texts.language++)
                {
                    if (string.IsNullOrWhiteSpace((string)table.GetValue(texts, [row])!))
                    {
                        yield return $"{rows!.Name}.{row} is blank in {TextLibrary.LanguageCodes[texts.language]}";
                    }
                }
            }
        }
    }

    /// <summary>The made files that are not what their base makes.</summary>
    public static IEnumerable<string> StaleFiles()
    {
        var made = ContentCommands.MakeFiles(new BaseData());
        var stored = ContentCommands.StoredFiles().ToDictionary(file => file, ContentFolder.Read);
        return made.Keys.Union(stored.Keys).Where(file => made.GetValueOrDefault(file) != stored.GetValueOrDefault(file));
    }

    /// <summary>What the game's scenes ask for in their first moments, models, clips and sounds among it, and do not get.</summary>
    public static List<string> MissingFromScenes()
    {
        var caller = Stage.Current;
        List<string> missing = [];
        foreach (string scene in Enum.GetNames<EnumScene>().Where(SceneLoader.Exists).ToList())
        {
            using var stage = new Stage { Forgiving = true };
            stage.Load(scene);
            stage.Tick(10);
            missing.AddRange(stage.Journal.Lines
                .Where(line => line.Level == LogLevel.Error
                    || line.Text.StartsWith("There is no", StringComparison.Ordinal) && line.Text.Contains(" at '"))
                .Select(line => $"{scene}: {line.Text}"));
        }

        caller.Enter();
        return missing;
    }

    /// <summary>The reliefs on which no battle can be fought, whatever has been done to them by hand.</summary>
    public static IEnumerable<string> BrokenFields()
    {
        var caller = Stage.Current;
        foreach (var relief in Enum.GetValues<Relief>())
        {
            string? fault;
            using (new Stage())
            {
                try
                {
                    fault = TerrainWork.Of(relief).Flaw() is { } flaw ? $"the field of {relief} {flaw}" : null;
                }
                catch (Exception error)
                {
                    fault = $"no battle can be fought on {relief}: {error.Message}";
                }
            }

            // Only now: a stage that ends leaves the thread without one.
            caller.Enter();
            if (fault is not null)
            {
                yield return fault;
            }
        }
    }

    [Command("check-content", "proves that all that the content and the scenes name exists, and that the catalogue is what its base makes")]
    private static void Run()
    {
        List<string> found =
        [
            .. Faults(Catalogue.Read(), StateObjects.ProfileRecords()),
            .. ConversationCheck.Faults(Conversations.Read(), Catalogue.Read()),
            .. BlankCaptions(AllTexts()),
            .. StaleFiles().Select(file => $"{file} is not what its base makes: run make-content"),
            .. MissingFromScenes(),
            .. BrokenFields(),
        ];
        found.ForEach(Log.Error);
        Log.Info(found.Count == 0 ? "The content is sound." : $"{found.Count} faults.");
    }

    private static sc_language AllTexts()
    {
        var texts = new sc_language();
        texts.UpdateLanguages();
        return texts;
    }

    private bool Expect(bool holds, string fault)
    {
        if (!holds)
        {
            faults.Add(fault);
        }

        return holds;
    }

    private bool ExpectCount<T>(IReadOnlyCollection<T> list, int count, string what) =>
        Expect(list.Count == count, $"{what} has {list.Count} entries, not {count}");

    private bool ExpectIn<T>(int position, IReadOnlyCollection<T> list, string what) =>
        Expect(position >= 0 && position < list.Count, $"{what} names {position}, of {list.Count}");

    private void ExpectText(string table, int row, string what) =>
        Expect(TextLibrary.Shared[table].All(column => !string.IsNullOrWhiteSpace(column.text.ElementAtOrDefault(row))),
            $"{what} names the empty row {row} of {table}");

    private void ExpectResources<T>(string what, params string[] paths) where T : class
    {
        foreach (string path in paths)
        {
            Expect(Resources.Find<T>(path) is not null, $"{what} names the missing {typeof(T).Name} '{path}'");
        }
    }

    /// <summary>Each number is an item, of one of the families where any are given.</summary>
    private void ExpectItems(IEnumerable<int> items, string what, params EnumObjectType[] families)
    {
        foreach (int item in items.Where(item => ExpectIn(item, info.objects, what)))
        {
            var family = (EnumObjectType)info.objects[item].type;
            Expect(families.Length > 0 ? families.Contains(family) : family != EnumObjectType.None,
                $"{what} names item {item}, of family {family}");
        }
    }

    /// <summary>A list for each equipment slot; a lord may carry a bow where his sword would be.</summary>
    private void ExpectEquipment(ClassInt[] slots, string what)
    {
        foreach (var (slot, choices) in slots.Index())
        {
            EnumObjectType[] families = (EnumUnitArmor)slot is EnumUnitArmor.Sword or EnumUnitArmor.Sword2
                ? [EnumObjectType.Swords, EnumObjectType.Bows]
                : [(EnumObjectType)slot];
            ExpectItems(choices.value.Where(item => item != 0), $"{what}, {(EnumUnitArmor)slot}", families);
        }
    }
}

/*
 * Checks that a campaign slot comes back with the values it was saved with, even when its files
 * are cut, scrambled, half replaced or from an early save, and that a slot past repair is left
 * alone. xUnit builds the class anew for each test case, so each has its own temporary folder, a
 * stage over it and a freshly peopled SmallCampaign. The usual path is LiveALittle to fill the
 * state, Info.Save, harm done to the stored texts, then Restart, with Snapshot compared across it.
 * SavedFields feeds both LiveALittle and Snapshot, so a field named there is both filled and
 * compared.
 */
using System.Collections;
using System.Globalization;
using System.Xml.Linq;
using static Oathfield.Tests.SmallCampaign;

namespace Oathfield.Tests;

public sealed class SlotTests : IDisposable
{
    /// <summary>
    /// The same names serve as Prefs keys for a second copy of the texts, so harming a file alone
    /// still leaves the loader something to fall back on.
    /// </summary>
    private static readonly string[] Files = ["SM0.xml", "SG0.xml", "SUNITS0.xml", "SB0.xml", "SC0.xml", "SCU0.xml", "SCH0.xml"];

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private Stage stage;

    /// <summary>
    /// CreateGlobalUnits is called only here, on the map that Open has just loaded. Restart leaves
    /// it out, so after a restart the units have to come from the stored slot.
    /// </summary>
    public SlotTests()
    {
        stage = new Stage(dataFolder: folder);
        Open();
        Info.CreateGlobalUnits();
    }

    /// <summary>
    /// Read through the static instance on each use, because every scene load builds a new
    /// catalogue and a kept reference could point at the old one.
    /// </summary>
    private static sc_info Info => sc_info.instance;

    public void Dispose()
    {
        // The stage goes first, since it works in the folder that the next line removes.
        stage.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The ranges 21 to 39 and 7 to 13 are centred on 30 and 10, the 75 to 25 split of the squad
    /// composition in SmallCampaign. They are ranges because the counts may vary, while the order
    /// Lord, Recruit, Fencer is fixed. Both lords get the same horse item in the catalogue, yet 7
    /// is expected in the player's armour and 0 in the kingdom lord's.
    /// </summary>
    [Fact]
    public void ANewCampaignIsPeopledAndLinked()
    {
        var (player, king, band) = (Info.global_unit[0], Info.global_unit[KingsArmy], Info.global_unit[Band]);

        Assert.Equal(("Player", 500, 900), (Info.player_name, Info.squad_stamina, Info.spirit));
        Assert.Equal((12, 1200), (Info.script_global_game!.time.hour, Info.script_global_game.time.year));
        Assert.Equal([player.commander], player.unit);
        Assert.Equal([Lord, Recruit, Fencer], king.unit.Select(entry => entry.type));
        Assert.InRange(king.unit[1].count, 21, 39);
        Assert.InRange(king.unit[2].count, 7, 13);
        Assert.Equal((KingsArmy, Town, Town), (Info.clan[Kingdom].king, king.home, Info.unit_info[1].building));
        Assert.Equal([Town, Village], Info.clan[Kingdom].building);
        Assert.InRange(Vector3.Distance(king.script_unit!.Entity.Position, new(100, 0, 200)), 0, 15);
        Assert.Equal((7, 0), (Info.player_unit.armor[6].value[0], Info.clan[Kingdom].units[Lord].armor[6].value[0]));
        Assert.Empty(player.script_unit!.inventory);
        Assert.InRange(king.script_unit.inventory.Count(item => item.index is 91 or 92), 5, 14);
        Assert.Single(band.script_unit!.inventory, item => item.index is not (86 or 88));
    }

    [Fact]
    public void EveryValueComesBackWhateverTheCountriesOfWritingAndReading()
    {
        // These cultures differ in decimal separators, minus signs, digits, calendars and the
        // casing of the letter i, each of which can spoil text that is formatted or parsed without
        // a fixed culture.
        string[] countries = ["en-US", "de-DE", "fr-FR", "ru-RU", "tr-TR", "ar-SA", "fa-IR", "sv-SE", "th-TH", "ja-JP"];
        var home = CultureInfo.CurrentCulture;
        LiveALittle();
        string before = Snapshot();
        try
        {
            foreach (string country in countries)
            {
                // The save still runs under the culture of the round before, and the restart under
                // the next one. The second round, for instance, writes as en-US and reads as
                // de-DE. The state is carried from round to round, so a small loss in any of them
                // would still show at the end.
                Info.Save();
                CultureInfo.CurrentCulture = new CultureInfo(country);
                Restart();
                Assert.Equal(before, Snapshot());
            }
        }
        finally
        {
            // Restored even when an assertion throws, so that the foreign culture does not stay in
            // force for whatever runs next.
            CultureInfo.CurrentCulture = home;
        }
    }

    [Fact]
    public void AFileCutOrScrambledAtAnyByteGivesWayToItsCopy()
    {
        LiveALittle();
        Info.Save();
        foreach (string name in Files)
        {
            string whole = DataFolder.Read(name)!;
            // Parsed while the file is still intact, to be the reference for every scrambled
            // variant below.
            var document = Info.LoadInfo(name);
            for (int at = 0; at < whole.Length; at++)
            {
                // Swaps one character for 'w', or for 'x' where it already is 'w', so the text
                // differs from the stored one at every position. The cut on the next line runs
                // from the empty text up to all but the last character.
                string scrambled = whole[..at] + (whole[at] == 'w' ? 'x' : 'w') + whole[(at + 1)..];
                Assert.Null(SlotSeal.Open(whole[..at]));
                if (SlotSeal.Open(scrambled) is not { } opened)
                {
                    continue;
                }

                // Only harm to the checksum's own name gets through, and leaves it behind as one more attribute.
                opened.ReplaceAttributes(opened.Attributes().TakeLast(document.Attributes().Count()).ToList());
                Assert.True(XNode.DeepEquals(document, opened));
            }

            // Leaves the first half of each file on disk, so the restart below can only succeed by
            // way of the copies.
            DataFolder.Write(name, whole[..(whole.Length / 2)]);
        }

        // Taken from the live objects, which the harm done to the files does not touch.
        string before = Snapshot();
        Restart();
        Assert.Equal(before, Snapshot());
    }

    /// <summary>
    /// Two saves are taken whose texts differ in every slot file, and then each state that an
    /// interrupted second save can leave on disk is laid out by hand. Before the marker exists the
    /// earlier moment must load, and from then on the later one, never a mixture.
    /// </summary>
    [Fact]
    public void ASaveStoppedBetweenAnyTwoFilesComesBackAsOneMoment()
    {
        LiveALittle();
        var (earlier, before) = SaveAndLook();
        Info.AddMoney(1);
        Info.script_global_game!.time.day++;
        Info.global_unit[KingsArmy].recruit++;
        Info.global_unit[Town].script_build!.siege.clan++;
        Info.clan[Kingdom].war_time++;
        Info.clan[Kingdom].units[Lord].level++;
        Info.unit_info[1].timer++;
        var (later, after) = SaveAndLook();
        // A file that was equal in both saves could be taken from the wrong one without the
        // snapshots showing it, so the changes above must reach all of them.
        Assert.All(Files, name => Assert.NotEqual(earlier[name], later[name]));

        // Every file is first written beside the old one; then the marker is set, and they take their places one by one.
        string[] names = [.. later.Keys];
        // With the seven slot files and the preferences there are 8 names, so done runs from 0 to
        // 16. At 3, three new texts wait beside the old files; at 8 all of them wait, still
        // unmarked; at 9 the marker is set and none has been placed; at 16 seven are placed and
        // the last still waits.
        for (int done = 0; done <= 2 * names.Length; done++)
        {
            bool marked = done > names.Length;
            // The files are laid out between two stages, so the new stage finds them at its start
            // just as a game would after being stopped.
            Restart(meanwhile: () =>
            {
                foreach (var (position, name) in names.Index())
                {
                    bool placed = marked && position < done - names.Length - 1;
                    Put(name, placed ? later[name] : earlier[name]);
                    if (position < done && !placed)
                    {
                        Put(name + FileStore.Waiting, later[name]);
                    }
                }

                if (marked)
                {
                    Put(FileStore.Marker, "");
                }
            });
            Assert.Equal(marked ? after : before, Snapshot());
        }

        (Dictionary<string, string> Texts, string Values) SaveAndLook()
        {
            Info.Save();
            return (Files.Append(Prefs.FileName).ToDictionary(name => name, name => DataFolder.Read(name)!), Snapshot());
        }
    }

    /// <summary>
    /// Keeps none or half of the preferences text. The name is set to something other than the
    /// "Player" of a new campaign and is compared by itself, because Snapshot does not include it.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.5)]
    public void ASlotOutlivesPreferencesThatAreCutOff(double kept)
    {
        LiveALittle();
        Prefs.SetString("0player_name", "Aldric");
        Info.Save();
        string before = Snapshot(), whole = DataFolder.Read(Prefs.FileName)!;

        Restart(meanwhile: () => Put(Prefs.FileName, whole[..(int)(whole.Length * kept)]));

        Assert.Equal(("Aldric", before), (Info.player_name, Snapshot()));
    }

    /// <summary>
    /// Values outside 0 to 9 are drawn to the nearer end: -1 becomes 0 and 10 becomes 9. The
    /// preference is set before Open, since the index is read again when the scene loads.
    /// </summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(10, 9)]
    public void OnlyTheTenSlotsCanBeChosen(int asked, int slot)
    {
        Prefs.SetInt("save_index", asked);
        Open();
        Assert.Equal(slot, Info.save_index);
    }

    /// <summary>
    /// SmallCampaign gives the recruit of the player's clan this armour in the catalogue, and the
    /// loaded slot must still show the value 5.
    /// </summary>
    [Fact]
    public void ThePlayersSoldiersKeepTheirArmourThroughASave()
    {
        Info.Save();
        Restart();

        Assert.Equal([5], Info.player_clan.units[Recruit].armor[0].value);
    }

    [Fact]
    public void ASlotBeyondRescueLeadsToTheMenuAndIsNotWrittenOver()
    {
        Info.Save();
        // Both the file and its copy are spoiled; with either one intact the slot could still be
        // loaded.
        DataFolder.Write("SC0.xml", "broken");
        Prefs.SetString("SC0.xml", "broken too");
        string player = DataFolder.Read("SM0.xml")!;
        // Load and Tick are called apart instead of through Open, so that EagerSaver is already in
        // the scene when the first frame runs and tries to save over the damaged slot.
        stage.Load("test-campaign");
        new Entity().Add<EagerSaver>();
        stage.Tick();

        Assert.Equal(("test-campaign-menu", sc_info.DamagedSlotMessage), (SceneLoader.ActiveName, Prefs.GetString("menu_log")));
        Assert.Equal((player, "broken"), (DataFolder.Read("SM0.xml"), DataFolder.Read("SC0.xml")));
    }

    [Fact]
    public void ASaveThatFailsOrIsSwitchedOffChangesNothing()
    {
        // While load is set, Save must write nothing, which SlotIsSaved shows because no save has
        // been made yet in this folder.
        Info.load = true;
        Info.Save();
        Assert.False(Info.SlotIsSaved);

        Info.load = false;
        Info.Save();
        // A local function that reads anew on each call, so the same expression gives the stored
        // texts before and after the failing save.
        string[] Stored() => [DataFolder.Read("SM0.xml")!, Prefs.GetString("SM0.xml")];
        string[] before = Stored();
        // A directory of this name makes it impossible to write a file there, so the save fails at
        // one file. SM0.xml and its copy must then stay as they were too, and one error is
        // expected in the journal.
        Directory.CreateDirectory(Path.Combine(folder, "SCU0.xml.new"));
        Info.fame = 77;
        Info.Save();

        Assert.Equal(before, Stored());
        Assert.Single(stage.Journal.Errors);
    }

    /// <summary>
    /// The town scene has no map, so these calls have to change the stored armies themselves. The
    /// player loses the Fencer, then gains two recruits, which join in one entry of 2, and a hero,
    /// who is entered once although added twice. That makes 1 + 1 + 2 = 4 soldiers. The hero's
    /// template has unit 2, whose unit_info is 1, which is why the status of unit_info[1] becomes
    /// Squad.
    /// </summary>
    [Fact]
    public void TownsAndBattlesPatchTheStoredArmies()
    {
        var (player, king) = (Info.global_unit[0], Info.global_unit[KingsArmy]);
        player.unit.Add(new() { clan = Kingdom, type = Fencer });
        Info.Save();
        Open("test-campaign-town");

        player.unit.RemoveAt(1);
        king.unit.RemoveAt(1);
        king.start_loss = 0;
        Info.SaveFihtUnits([player, king]);
        Info.AddSolder(Kingdom, Recruit);
        Info.AddSolder(Kingdom, Recruit);
        Info.AddHero(Kingdom, Hero);
        Info.AddHero(Kingdom, Hero);
        Assert.True(Info.CheckHero(Kingdom, Hero));
        Assert.Equal(4, Info.GetSaveMaxSolders());

        Restart();
        Assert.Equal([(Lord, 1), (Hero, 1), (Recruit, 2)], Info.global_unit[0].unit.Select(entry => (entry.type, entry.count)));
        Assert.Equal([Lord, Fencer], Info.global_unit[KingsArmy].unit.Select(entry => entry.type));
        Assert.Equal((0, EnumUnitStatus.Squad), (Info.global_unit[KingsArmy].start_loss, Info.unit_info[1].status));
    }

    /// <summary>
    /// Builds an early save by editing a current one: attributes and elements are removed, the
    /// level is replaced and one inventory is given in a different shape. The expected score is
    /// twice the converted level, so a stored 40 gives level 20 and score 40.
    /// </summary>
    [Theory]
    [InlineData(7, 7)]
    [InlineData(15, 10)]
    [InlineData(40, 20)]
    [InlineData(250, 50)]
    public void AnEarlySaveLoadsWithWhatItLacksAndItsLevelConverted(int stored, int level)
    {
        // Differs from the 100 expected at the end, so the result shows that the default was used
        // once the attribute was gone.
        Info.save_info.trade_factor = 5;
        Info.Save();
        var root = Info.LoadInfo("SM0.xml");
        root.SetAttributeValue("level", stored);
        root.Attributes().Where(attribute => attribute.Name.LocalName is "fl_1" or "tr_f" or "camp_foc").Remove();
        root.Element("inv_type_2")!.ReplaceWith(
            XElement.Parse("<inv_type_2 co='3' nsi='1'>3<inv_0>91</inv_0><inv_2 h='4' c='5'>84</inv_2></inv_type_2>"));
        DataFolder.Write("SM0.xml", Info.Encode(root.ToString()));
        // With the copy deleted, the empty root written next is the only content left for this
        // file.
        Prefs.Delete("SCU0.xml");
        DataFolder.Write("SCU0.xml", Info.Encode("<root/>"));
        var businesses = Info.LoadInfo("SB0.xml");
        businesses.Descendants("ob_1").Remove();
        DataFolder.Write("SB0.xml", Info.Encode(businesses.ToString()));
        Restart();

        Assert.Equal((level, 2 * level, 100), (Info.player_unit.level, Info.player_unit.skills.score, Info.save_info.trade_factor));
        // The entry 91 has no health attribute and gets 100, while 84 keeps its 4. The missing
        // inv_1 is passed over and adds no item, although the stored count is 3.
        Assert.Equal([(91, 100), (84, 4)], Info.inventory[2].item.Select(item => (item.index, (int)item.health)));
    }

    /// <summary>Every saved field, as the objects that hold them and their names.</summary>
    private static IEnumerable<(object Holder, string Fields)> SavedFields()
    {
        // Holders are looked up on every call, because a restart replaces the objects. LiveALittle
        // must have run first: the army, the prisoner and the item of inventory 4 that are indexed
        // below are created there. Names are parted by single spaces and must be public fields,
        // since they are found by reflection.
        var (info, loop) = (Info, Info.script_global_game!);
        var (king, town, lord) = (info.global_unit[KingsArmy], info.global_unit[Town].script_build!, info.clan[Kingdom].units[Lord]);
        // Chosen by prefix, so a new counter whose name starts with kills or deaths is covered
        // without an edit here.
        var names = typeof(ClassSaveInfo).GetFields().Select(field => field.Name);
        string deeds = string.Join(' ', names.Where(name => name.StartsWith("kills") || name.StartsWith("deaths")));
        return
        [
            (info, "dept fame respect throne lord_support spirit spirit_count squad_stamina max_price_level inventory_not_sell_index"),
            (info.save_info, "advisor task_info task_type task_castle task_time task_num player_nation player_history"),
            (info.save_info, $"camp_book camp_forging camp_forge_object trade_factor {deeds}"),
            (info.player_unit, "man"),
            (info.player_unit.body[3], "value"), (info.global_unit[0], "flag"), (info.book[1], "readed process"), (info.flag[1], "buyed"),
            (info.player_clan.units[Fencer].item[7], "index health condition"), (info.inventory[4].item[0], "index health condition"),
            (info.global_unit[0].prisoner[0], "clan type count"), (loop.time, "hour day day1 mounth year"),
            (loop.script_camera, "distance"),
            (king, "king squad recruit gate gate_weapon start_loss ignore_unit player_relation tower"),
            (king.unit[1], "count count_alive experience"),
            (info.global_unit[Band], "dialog"), (town, "old_buisness"), (town.siege, "clan unit process"),
            (town.create_buisness[4], "start trader provider type workers_count animals_count objects product food"),
            (info.clan[Kingdom], "destroy war_time peace_time destroy_time tribute tribute_my stat_buildings"),
            (info.current_mod.clan_respect[1], "respect"),
            (info.clan_ai[0].armies[0], "timer timer_max timer_wait target_position wait_position"),
            (lord, "level health"), (lord.skills, "score experience"), (lord.skills.base_skill[4], "score score_skills"),
            (lord.skills.skill[29], "score experience"), (lord.body[5], "value"), (lord.item[4], "health condition"),
            (info.unit_info[1], "building timer"), (info.unit[2], "dialog"),
        ];
    }

    /// <summary>Gives every saved field a value of its own.</summary>
    private static void LiveALittle()
    {
        // What SavedFields cannot fill is set by hand first: the objects it indexes, enum values,
        // and state that is reached through methods. The general loop comes last and overwrites
        // plain fields that these steps may have touched.
        var (king, town) = (Info.global_unit[KingsArmy].script_unit!, Info.global_unit[Town].script_build!);
        var army = Info.clan_ai[0].CreateArmy([king], false)!;
        (army.leader, army.type, army.condition) = (null, sc_clan_ai.EnumArmyType.attack, sc_clan_ai.EnumArmyCondition.go);
        Info.inventory[4].item.Add(new());
        Info.global_unit[0].prisoner.Add(new());
        Info.AddMoney(12345);
        Info.clan[Kingdom].units[Lord].SetItemIndex(4, 33);
        Info.current_mod.clan_respect[1].state = EnumClanRespectType.Union;
        Info.script_global_game!.script_camera.SetAngle(40.5f);
        Info.global_unit[Village].clan = Bandits;
        // A long fraction, a number usually written with an exponent and one with no exact binary
        // form, to show up rounding in the stored text.
        king.Entity.Position = new(-1234.5678f, 1e-7f, 0.1f);
        (town.status, Info.unit_info[1].status) = (EnumBuildStatus.Attack, EnumUnitStatus.Gone);

        // Counting up from -20 gives numeric fields differing values, the first of them negative,
        // so two fields that change places on loading show in the snapshot.
        int next = -20;
        foreach (var (holder, fields) in SavedFields())
        {
            foreach (var field in fields.Split(' ').Select(holder.GetType().GetField))
            {
                // The arm is picked by the type of the current value, so a field must not be null
                // here. A boxed enum does not match int and would fail the cast to IList in the
                // last arm, which is why enums are set by hand above. A list keeps its length, or
                // gets five entries if it was empty.
                field!.SetValue(holder, field.GetValue(holder) switch
                {
                    int => next++,
                    float => (float)next++,
                    bool => true,
                    string => "<Ærø & \"Ω\">\n\tline",
                    Vector3 => new Vector3(next++ / 7f, -0.5f, 1e9f),
                    bool[] flags => flags.Select((_, i) => i == 1).ToArray(),
                    int[] numbers => numbers.Select(_ => next++).ToArray(),
                    var list => (object)Enumerable.Range(0, ((IList)list!).Count is > 0 and var count ? count : 5)
                        .Select(_ => next++).ToList(),
                });
            }
        }
    }

    /// <summary>
    /// Turns the state into one text, so that a mismatch points at the differing line; saved fields
    /// are printed with their names. The camera angle is compared as a whole number after adding
    /// 0.1, so 40.5 and a reloaded 39.95 both read 40.
    /// </summary>
    private static string Snapshot()
    {
        var army = Info.clan_ai[0].armies[0];
        object?[] values =
        [
            Info.money, army.type, army.condition, army.leader, army.target, army.units[0].index, Info.global_unit[Village].clan,
            Info.clan[Kingdom].units[Lord].item[4].index, Info.current_mod.clan_respect[1].state, Info.unit_info[1].status,
            (int)(Info.script_global_game!.script_camera.GetAngle() + 0.1f), Info.global_unit[Town].script_build!.status,
            Info.global_unit.Select(record => record.script_unit!.Entity.Position), Info.global_unit.Select(record => record.unit.Count),
            .. SavedFields().SelectMany(saved => saved.Fields.Split(' ')
                .Select(name => new[] { name, saved.Holder.GetType().GetField(name)!.GetValue(saved.Holder) })),
        ];
        return string.Join('\n', values.Select(Show));

        // Lists are flattened recursively, and strings are kept out of that branch because they
        // are sequences of characters. The invariant culture keeps the text the same while a test
        // switches cultures.
        static string? Show(object? value) => value is IEnumerable list and not string
            ? string.Join(' ', list.Cast<object?>().Select(Show))
            : Convert.ToString(value, CultureInfo.InvariantCulture);
    }

    private void Open(string scene = "test-campaign")
    {
        stage.Load(scene);
        stage.Tick();
    }

    private void Put(string name, string text) => File.WriteAllText(Path.Combine(folder, name), text);

    /// <summary>
    /// The old stage is gone before meanwhile runs, so the harm is done while nothing is using the
    /// folder. The new stage must also start without journal errors, so recovering from a damaged
    /// file has to succeed without logging one.
    /// </summary>
    private void Restart(Action? meanwhile = null)
    {
        stage.Dispose();
        meanwhile?.Invoke();
        stage = new Stage(seed: 2, dataFolder: folder);
        Open();
        Assert.Empty(stage.Journal.Errors);
    }

    /// <summary>
    /// Tries to save in every frame, with fame raised each time so that a save that got through
    /// would carry a changed value.
    /// </summary>
    private sealed class EagerSaver : Component
    {
        protected override void OnFrame()
        {
            Info.fame++;
            Info.Save();
            Info.SaveMain();
        }
    }
}

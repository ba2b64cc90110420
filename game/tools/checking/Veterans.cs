/*
 * Fills the running campaign's player data with a hero, troops, prisoners, skill points and goods,
 * and can open a camp activity directly. Stock writes straight into the lists and fields that
 * sc_info holds, then runs the recalculations that depend on them. Camp turns its word into a
 * window kind for BeginWork, which makes camp before it opens the window.
 */
namespace Oathfield.Tools;

/// <summary>Gives the player of a running campaign what some weeks in the field would, for pictures and tests.</summary>
public static class Veterans
{
    private const int ServiceMinutes = 30;

    /// <summary>An anvil, tools and a rod.</summary>
    private static readonly int[] Tools = [137, 138, 139];

    private static sc_info Info => sc_info.instance;

    private static sc_global_unit Player => sc_global_game.instance.script_unit;

    [Command("veterans", "on the campaign map, gives the player a hero, soldiers to promote, prisoners, skills, books and tools")]
    public static void Stock()
    {
        var (army, skills) = (Info.player_global_unit, Info.player_unit.skills);
        var hero = Info.clan.SelectMany(clan => clan.units).First(unit => unit is { hero: true, player: false });
        // Index 1 puts the hero right behind the army's first entry, so that entry must exist.
        army.unit.Insert(1, ClassGlobalTypeUnit.Of(hero.clan, hero.type, 1));
        var service = Info.unit_info[Info.unit[hero.unit].unit_info];
        (service.status, service.timer) = (EnumUnitStatus.Squad, ServiceMinutes);
        // Soldiers without a next rank are passed over, since these are to be promoted; a clan
        // with few such kinds yields fewer than four entries.
        foreach (var (i, kind) in Soldiers(army.friend).Where(kind => kind.next_solder.Length > 0).Skip(2).Take(4).Index())
        {
            // For i from 0 to 3 the entries have 6, 7, 8 and 9 men, of whom 6, 5, 4 and 3 are
            // alive, with 350, 250, 150 and 50 experience.
            var entry = ClassGlobalTypeUnit.Of(kind.clan, kind.type, 6 + i);
            (entry.count_alive, entry.experience) = (entry.count - 2 * i, 350 - 100 * i);
            army.unit.Add(entry);
        }

        var captured = Soldiers(Encounters.ForeignLord().global_unit.clan).Take(3);
        army.prisoner.AddRange(captured.Select(kind => ClassGlobalTypeUnit.Of(kind.clan, kind.type, 2)));
        skills.score = 3;
        foreach (var skill in (EnumSkill[])[EnumSkill.Leadership, EnumSkill.HuntingFishing, EnumSkill.Forging])
        {
            skills.skill[(int)skill].score = 50;
        }

        int[] materials = [.. Enumerable.Repeat(fgwn_camp_forging.Iron, 3), .. Enumerable.Repeat(fgwn_camp_forging.Wood, 5)];
        // Each item is added by its own call, so the repeats above make the quantities: three of
        // iron, five of wood.
        foreach (int item in (int[])[.. Tools, .. materials, .. Info.book.Take(3).Select(book => book.index)])
        {
            Info.AddInventoryOld((int)EnumInventoryType.Other, item, 100, 100);
        }

        // These come last because they work from the army, skills and goods changed above.
        Player.ColculateSolders();
        Player.SetSquadSkills();
        Info.ColculateInventoryMax();
    }

    /// <summary>
    /// The word must match the rest of an enum name exactly: "forging" becomes camp_forging.
    /// </summary>
    [Command("camp", "hunting|fishing|forging|reading: makes camp and begins this work, whatever it requires")]
    public static void Camp(params string[] words) => BeginWork(Enum.Parse<EnumGWindowFon>("camp_" + words[0]));

    public static void BeginWork(EnumGWindowFon work)
    {
        global_windows.instance.MakeCamp();
        global_windows.instance.OpenWindowFon(work);
    }

    private static IEnumerable<ClassGlobalUnit> Soldiers(int clan) => Info.GetSoldiers([.. Info.clan[clan].units]);
}

using Oathfield.Content;
using Oathfield.Tools;
using static EnumSoldierTypes;

namespace Oathfield.Tests;

/// <summary>The authoring commands, where the made catalogue does not already show what they do.</summary>
public sealed class AuthoringTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly Workbench bench = new(Catalogue.Read(), new sc_info_simple());

    private sc_info Info => bench.Info;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(4, 1, 25.7f, 1.2f, 4700, 5, 2)]
    [InlineData(4, 4, 10, 0.7f, 2700, 10, 1)]
    [InlineData(5, 9, 30, 0, 1500, 5, 2)]
    [InlineData(5, 7, 30, 0, 6000, 5, 2)]
    [InlineData(3, 0, 500, 249, 45000, 0, 4)]
    [InlineData(0, 0, 400, 0, 45000, 0, 10)]
    [InlineData(6, 0, 300, 90, 45000, 0, 23)]
    public void StatsGivePriceStaminaAndRequirement(int family, int kind, float first, float second, int price, float stamina,
        float requirement)
    {
        var item = Info.objects[2] = new ClassObject { type = family, type2 = kind, price = 45000, info = [first, second] };
        bench.Run("CommandAddObjectInfo");
        bench.Run("CommandSetObjectALLInfo");
        Assert.Equal((price, stamina, requirement), (item.price, item.info[2], item.info[3]));
        Assert.Equal("CommandSetObjectALLInfo", stage.Journal.Lines[^1].Text);
    }

    [Fact]
    public void TheExperienceTableGrowsInSinglePrecisionAndNeverOverflows()
    {
        int[] table = Info.skill_info.experience_max = new int[100];
        Info.CommandSetExperienceMax();
        Assert.Equal((3194, 122481, int.MaxValue), (table[19], table[39], table[99]));
    }

    [Fact]
    public void CopiedLordsAreRecordsOfTheirOwn()
    {
        var lords = Info.clan[4].units;
        Info.CommandSetUnitsRange();
        Info.CommandSetRandomUnits();
        Assert.Equal(15, lords[265..280].Select(lord => lord.type).Distinct().Count(type => type is >= 210 and <= 264));
        lords[380].Give(EnumUnitArmor.Sword, 1);
        Assert.Equal([472], lords[360].Choices(EnumUnitArmor.Sword));
    }

    [Fact]
    public void UpgradesAndSquadSlotsFollowTheTypes()
    {
        EnumSoldierTypes[] types =
            [recruit, swordsman, swordsman_experienced, mounted_swordsman, spearman, swordsman, swordsman, mounted_axeman];
        var soldiers = Info.clan[1].units = [.. types.Select(type => new ClassGlobalUnit { soldier_type = type, next_solder = [9] })];
        bench.Run("SetNextSoldierAll");
        bench.Run("SetSquadTypeAllClans");
        Assert.Equal([[1, 4, 5, 6], [2, 3], [], [], [], [2, 3], [2, 3], [9]], soldiers.Select(soldier => soldier.next_solder));
        Assert.Equal([0, 3, 9, 30, 4, 5, 0, 0], soldiers.Select(soldier => (int)soldier.squad_type));
    }

    [Fact]
    public void ArmingAClanRebuildsTheBootyThatItHas()
    {
        var (rider, knight, poor) = (Find(mounted_spearman), Find(mounted_spearman_elite), Find(archer));
        int horse = rider.Choices(EnumUnitArmor.Horse)[0];
        (rider.booty, knight.booty, poor.booty) = ([0, 300, 380, horse], [380], []);
        rider.Give(EnumUnitArmor.Shield, 0);
        knight.Give(EnumUnitArmor.Shield, 514);
        Info.CommandSetClanWeapon();
        Assert.Equal([[300, 441, 442, horse], [514, 801], []], new[] { rider.booty, knight.booty, poor.booty });

        ClassGlobalUnit Find(EnumSoldierTypes type) => Info.clan[10].units.Single(soldier => soldier.soldier_type == type);
    }

    [Fact]
    public void BuyListsNeedTheLinkToTheProfile()
    {
        var bodies = Info.clan[sc_info.MercenaryClan].game_mods.mod[(int)EnumGameMod.Standard].man[0].man[0].buy_armor[1];
        var link = Info.Get<CommanderHelper>()!;
        (bodies.value, link.script_info_simple) = ([], null);
        Info.CommandUpdateModArmor();
        Assert.Empty(bodies.value);

        link.script_info_simple = bench.Profile;
        Info.CommandUpdateModArmor();
        Assert.Equal(105, bodies.value.Length);
    }

    [Fact]
    public void ACorrectionIsRunAfterEverythingElse()
    {
        var made = CatalogueRecipe.Make(new BaseData { Corrections = ["copy_clan=1", "paste_clan=2", "CopyHistory"] }).Info;
        Assert.Same(made.clan[1].player_history, made.clan[2].player_history);
        Assert.Throws<InvalidDataException>(() => bench.Run("Save"));

        var rearmed = CatalogueRecipe.Make(new BaseData { Corrections = ["CommandSetLordsWeapon"] });
        Assert.Empty(ContentCheck.Faults(rearmed.Info, rearmed.Profile));
    }

    [Fact]
    public void ANewKindOfSoldierChangesItsOwnPeopleOnly()
    {
        var before = ContentCommands.MakeFiles(new BaseData());
        var source = new BaseData();
        var own = source.Clans[11].Troops;
        var recruits = Enum.GetValues<EnumSoldierTypes>().Where(type => Troop.Of(type).Rank == 1);
        source.Clans[11].Troops = [.. own, recruits.Except(own).First()];
        var after = ContentCommands.MakeFiles(source);
        Assert.Equal(["catalogue/clans/11.json"], before.Keys.Where(file => before[file] != after[file]));
    }

    [Fact]
    public void TheClipboardsShowWhatTheyHold()
    {
        bench.Shop.objects = [new(), new() { value = [7, 5] }];
        bench.Run("array_int_index=1");
        bench.Run("CommandCopyArayInt");
        Assert.Equal(["array_int: 7 5"], bench.Held);
        bench.Run("CopyText", "a text");
        Assert.Equal("a text", App.Clipboard);
    }

    [Fact]
    public void TheNameListEndsWithTheHeroesAndLeavesOutTheOutlawsTitles()
    {
        var names = Info.CommandAddNames();
        Assert.Equal((661, "Игрок"), (names.Count, names[0]));
        Assert.Equal(Enumerable.Range(641, 9), Enumerable.Range(0, 661).Where(number => names[number].Length == 0));
    }
}

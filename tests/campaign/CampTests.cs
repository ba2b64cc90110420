using Oathfield.Tools;
using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

public sealed class CampTests : IDisposable
{
    private readonly LiveCampaign campaign = new();

    public CampTests() => Veterans.Stock();

    private static List<ClassInventoryItem> Goods => Info.GetInventory(EnumInventoryType.Goods);

    private static List<ClassInventoryItem> Provisions => Info.GetInventory(EnumInventoryType.Provisions);

    public void Dispose()
    {
        Assert.Equal(0, campaign.Stage.Journal.ErrorCount);
        campaign.Dispose();
    }

    [Fact]
    public void TheForgeTakesItsMaterialsAtOnceAndGoesOnWhereItStopped()
    {
        var forge = Begin<fgwn_camp_forging>("forging");
        var smithing = Game.player.skills.skill[(int)EnumSkill.Forging];
        foreach (int score in (int[])[10, 50])
        {
            smithing.score = score;
            forge.AddForgeWeapons();
            Assert.NotEmpty(forge.add_object);
        }

        Assert.All(forge.add_object, weapon => Assert.InRange(Info.objects[weapon.index].price, 1, 50 * 200));
        var listed = Info.objects[forge.add_object[^1].index];
        listed.price = 4001;
        forge.inv_add_objects.Select(forge.add_object.Count - 1);
        forge.AddForgeWeapon();
        forge.AddForgeWeapon();
        int weapon = Assert.Single(Info.save_info.camp_forge_object);
        Assert.Equal((1, 2), (forge.inventory_iron.Count, forge.inventory_wood.Count));

        // At this skill a weapon takes a twentieth of its price in seconds.
        campaign.Run(2);
        Assert.Equal(1, Info.save_info.camp_forging, 0.05f);
        Player.script_move!.Camp(false);
        campaign.Run(1);
        Assert.Equal(EnumGWindowFon.none, Windows.current_window_fon);

        campaign.Reload();
        campaign.Run(0.1f);
        forge = Begin<fgwn_camp_forging>("forging");
        Assert.Equal(weapon, Assert.Single(forge.slot).item.index);
        var (owned, room) = (Goods.Count, Info.inventory_max[0]);
        Info.inventory_max[0] = owned;
        forge.EndForge();
        Assert.Equal((owned, 1), (Goods.Count, forge.slot.Count));

        (Info.inventory_max[0], Info.save_info.camp_forging) = (room, 99.99f);
        campaign.Run(0.2f);
        Assert.Equal(weapon, Assert.Single(Goods.Skip(owned)).index);
        Assert.Empty(Info.save_info.camp_forge_object);
        Assert.Contains("The product is ready +1", News);
    }

    [Theory]
    [InlineData("hunting", 19, 1)]
    [InlineData("fishing", 35, 2)]
    [InlineData("hunting", 100, 9)]
    public void CatchesFillTheLarderAndThinThePlace(string work, int skill, int most)
    {
        var camp = Begin<fgwn_camp_hunting>(work);
        Info.inventory_max[(int)EnumInventoryType.Provisions] = 1000;
        var hauls = new HashSet<int>();
        for (int i = 0; i < 100; i++)
        {
            Provisions.Clear();
            (camp.current_population.population, Info.player_unit.skills.skill[(int)EnumSkill.HuntingFishing].score) = (100, skill);
            camp.AddLoot();
            Assert.Equal(100 - 5 * Provisions.Count, camp.current_population.population);
            Assert.All(Provisions, prey => Assert.Equal(work == "fishing", Info.objects[prey.index].res_objects.path[0].Contains("fish")));
            hauls.Add(Provisions.Count);
        }

        Assert.Equal(most, hauls.Max());
        camp.current_population.population = 0;
        Player.Entity.Position += new Vector3(49, 0, 0);
        Assert.Equal(0, Begin<fgwn_camp_hunting>(work).current_population.population);
        Player.Entity.Position += new Vector3(2, 0, 0);
        Assert.InRange(Begin<fgwn_camp_hunting>(work).current_population.population, 10, 99);
    }

    [Fact]
    public void ABookTeachesItsSkillsOnce()
    {
        Info.player_unit.skills.base_skill[(int)EnumBaseSkill.Intellect].score = 50;
        var camp = Begin<fgwn_camp_reading>("reading");
        camp.list_books.Select(2);
        campaign.Run(1);
        var (book, gain) = (Info.book[2], (int)camp.Volume!.info[0]);
        Assert.Equal(1.2f, book.process, 0.05f);

        var before = (First: Info.GetSkill(book.skill_first), Second: Info.GetSkill(book.skill_second));
        for (int reading = 0; reading < 2; reading++)
        {
            book.process = 99.9f;
            campaign.Run(0.5f);
            Assert.Equal((before.First + gain, before.Second + gain), (Info.GetSkill(book.skill_first), Info.GetSkill(book.skill_second)));
        }
    }

    private static T Begin<T>(string work) where T : CampActivity
    {
        Veterans.Camp(work);
        return Windows.window_fon[(int)Windows.current_window_fon].window!.Get<T>()!;
    }
}

using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

public sealed class UpkeepTests : IDisposable
{
    private readonly LiveCampaign campaign = new();

    public UpkeepTests()
    {
        Info.difficulty = 3;
        Game.ActivateUnits(false);
        Game.CancelInvoke();
        Provisions.Clear();
    }

    private static List<ClassInventoryItem> Provisions => Info.GetInventory(EnumInventoryType.Provisions);

    public void Dispose() => campaign.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(sc_global_unit.ShelterPower)]
    public void TheSquadEatsInOrderAndLeavesWhatIsSpoiltAndNoMoreBehindWalls(int walls)
    {
        int bread = Kind(EnumObjectConditionGlobalType.Food);
        Info.objects[bread].price = 100;
        (Player.power, Player.power_index) = (95 * walls, walls);
        Provisions.AddRange([Food(condition: 20, left: 100), Food(100, left: 20), Food(100, left: 50), Food(5, left: 0)]);
        Game.CheckFood();

        // Five measures, of which the second loaf holds two.
        Assert.Equal([100, 20], Provisions.Select(item => MathF.Round(item.health)));
        Assert.Equal(["Food stocks -1"], News);

        ClassInventoryItem Food(float condition, float left) => new() { index = bread, condition = condition, health = left };
    }

    [Fact]
    public void HungerComesAfterAMinuteThenWoundsAndKillsUntilTheNextMeal()
    {
        var men = Enlist(3, fit: 3);
        Game.player.skills.skill[(int)EnumSkill.Discipline].score = 150;
        Prefs.SetInt("wn_food", 1);
        int spirit = Info.spirit;
        Game.CheckFood();
        Assert.Equal(EnumGWN.text_info, Open);
        Assert.InRange(spirit - Info.spirit, 10, 29);
        campaign.Run(59);
        Assert.False(Game.global_unit_info.hunger);
        campaign.Run(2);
        Assert.True(Game.global_unit_info.hunger);

        Repeat(300, Game.RestoreWoundedUnits);
        Assert.Equal((0, 10), (men.count_alive, Game.player.health));
        Repeat(300, Game.HungerUnits);
        Assert.Single(Player.global_unit.unit);

        Windows.Close();
        Provisions.Add(new() { index = Kind(EnumObjectConditionGlobalType.Food) });
        Game.CheckFood();
        Assert.False(Game.global_unit_info.hunger);
    }

    [Fact]
    public void AnimalsHealWhenFedAndStarveWithout()
    {
        var mules = Info.GetInventory(EnumInventoryType.PackAnimals);
        var mule = new ClassInventoryItem { index = Kind(EnumObjectConditionGlobalType.Animals), health = 0 };
        mules.Add(mule);
        (Player.global_unit.veterinary, Player.global_unit.animalcare) = (20, 50);
        Game.RestoreWoundedHorses();
        Assert.Equal(4 * 18, mule.health);

        Game.CheckHungerAnimals();
        Repeat(300, Game.RestoreWoundedHorses);
        int spirit = Info.spirit;
        Repeat(300, Game.HungerHorses);
        Assert.Empty(mules);
        Assert.Equal((mule, spirit - 5), (Windows.death_horses.Single(), Info.spirit));
    }

    [Fact]
    public void AStarvedHorseIsRiddenNoMore()
    {
        const int Slot = (int)EnumUnitArmor.Horse;
        Game.player.SetItemIndex(Slot, Array.FindIndex(Info.objects, item => item is { type: Slot, info.Length: > 2 }));
        Player.script_move!.CreateDefaultIcon();
        Assert.Contains(Player.global_unit.icon, Info.clan[0].icon_horse);

        (Game.player.item[Slot].health, Game.global_unit_info.hunger_animal) = (0, true);
        Repeat(300, Game.HungerHorses);
        Assert.Contains(Player.global_unit.icon, Info.clan[0].icon_man);
    }

    [Fact]
    public void OnlyWhatIsUsedWearsOut()
    {
        int sword = Array.FindIndex(Info.objects, item => item is { type: (int)EnumObjectType.Swords, condition_type: > 0 });
        var (spare, carried) = (new ClassInventoryItem { index = sword }, new ClassInventoryItem { index = sword });
        Info.AddInventory(EnumInventoryType.Goods, spare);
        Game.player.SetItem(carried, (int)EnumObjectType.Swords);
        Player.global_unit.weaponcare = 50;
        Game.ObjectsCondition();
        Assert.Equal((100, 99.35), (spare.condition, Math.Round(carried.condition, 2)));
    }

    [Fact]
    public void VictoryCheersMarchingTiresAndCampRestsThenBores()
    {
        (Info.spirit, Info.spirit_count, Game.script_fight.info.spirit) = (500, 1, 40);
        Game.CheckSpirit();
        Assert.Equal((540, 19, 0), (Info.spirit, Info.spirit_count, Game.script_fight.info.spirit));
        Repeat(19, Game.CheckSpirit);
        Assert.InRange(Info.spirit, 540 - 59, 540 - 28);

        (Info.squad_stamina, Player.script_move!.move) = (500, true);
        Repeat(30, Game.CheckSquadStamina);
        Game.SquadStamina();
        Assert.InRange(Info.squad_stamina, 401, 450);

        Player.script_move.condition = sc_global_move.EnumCondition.Camp;
        Repeat(30, Game.SquadStaminaCamp);
        Assert.Equal(1000, Info.squad_stamina);
        Assert.StartsWith("Fighting spirit -", News[^1]);
    }

    [Theory]
    [InlineData(700, 20)]
    [InlineData(0, 0)]
    public void OnlyTheDownheartedDesertAndNeverThePlayer(int spirit, int left)
    {
        Enlist(20, fit: 20);
        Info.spirit = spirit;
        Repeat(200, () =>
        {
            Game.Deserters();

            if (Open == EnumGWN.deserters)
            {
                // Nobody asks how many of those who are gone were fit.
                Assert.DoesNotContain(Windows.Opened<gwn_deserters>()!.list.names, name => name.Contains('/'));
            }

            Windows.Close();
        });
        Assert.Equal(left + 1, Player.global_unit.unit_count);
    }

    [Theory]
    [InlineData(sc_global_move.EnumCondition.Idle, 3, 20, 48)]
    [InlineData(sc_global_move.EnumCondition.Camp, 6, 40, 86)]
    public void ACampDoublesCareAndDrill(sc_global_move.EnumCondition condition, int healed, int leastLearnt, int mostLearnt)
    {
        var men = Enlist(10, fit: 0);
        Info.SetHealthUnit(Game.player);
        (Player.script_move!.condition, Game.player.level) = (condition, 30);
        (Player.global_unit.bandaging, Player.global_unit.training, Player.global_unit.trainer) = (25, 10, 0);
        Game.RestoreWoundedUnits();
        Assert.Equal((healed, healed + 1), (men.count_alive, Player.global_unit.unit_alive_count));

        Game.TrainingSquad();
        Assert.InRange(men.experience, leastLearnt, mostLearnt);
        Repeat(5, Game.TrainingSquad);
        Assert.True(Game.lab_squad_arrow!.Enabled);
    }

    [Fact]
    public void AFallenHeroFightsAgainWithAThirdOfHisHealth()
    {
        var fallen = ClassGlobalTypeUnit.Of(Info.current_mod.hero[0].clan, Info.current_mod.hero[0].type, 1);
        var hero = Info.GetClanUnit(fallen);
        Enlist(1, fit: 1);
        Player.global_unit.unit.Add(fallen);
        Info.SetHealthUnit(hero);
        int full = hero.health;
        (fallen.count_alive, hero.health, Player.global_unit.bandaging) = (0, 0, 0);
        Repeat(3, Game.RestoreWoundedUnits);
        Assert.Equal(0, fallen.count_alive);
        Game.RestoreWoundedUnits();
        Assert.Equal(1, fallen.count_alive);
        Assert.InRange(hero.health, full / 3, full / 2);
    }

    [Theory]
    [InlineData(10, 190, 30, 11, 10)]
    [InlineData(10, 190, 15, 11, 0)]
    [InlineData(0, 0, 5000, 7, 20)]
    [InlineData(100, 0, 500, 100, 0)]
    public void SkillsRiseByUse(int score, int experience, int gain, int newScore, int newExperience)
    {
        var skill = Game.player.skills.skill[(int)EnumSkill.Discipline];
        (skill.score, skill.experience) = (score, experience);
        Game.AddSkillExperience(EnumSkill.Discipline, gain, false);
        Assert.Equal((newScore, newExperience), (skill.score, skill.experience));
    }

    [Fact]
    public void FullFameStaysButRespectCanBeLost()
    {
        Info.fame = Info.respect = 1000;
        Game.AddFame(-50);
        Game.AddRespect(-50);
        Assert.Equal((1000, 950, "Respect -50"), (Info.fame, Info.respect, News.Single()));
    }

    private static int Kind(EnumObjectConditionGlobalType kind) => Array.FindIndex(Info.objects, item => item.global_type == kind);

    private static void Repeat(int times, Action rule)
    {
        for (int i = 0; i < times; i++)
        {
            rule();
        }
    }
}

using System.Text;
using Oathfield.Content;
using Oathfield.Scenes;
using Oathfield.Tools;

namespace Oathfield.Tests;

public sealed class CatalogueTests : IDisposable
{
    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TheContentIsSound() => Assert.Empty(ContentCheck.Faults(Catalogue.Read(), StateObjects.ProfileRecords()));

    [Fact]
    public void TheScenesGetAllThatTheyAskFor() => Assert.Empty(ContentCheck.MissingFromScenes());

    /// <summary>The faults are counted on the stage from which the check was called.</summary>
    [Fact]
    public void EveryFieldIsFitForBattleAndTheCheckComesBackFromThem()
    {
        Assert.Empty(ContentCheck.BrokenFields());
        Assert.Same(stage, Stage.Current);
        Assert.Throws<ArgumentException>(() => BakedNature.Parse("[[\"treee\",0]]"));
    }

    [Fact]
    public void TheMadeFilesAreWhatTheBaseMakes() => Assert.Empty(ContentCheck.StaleFiles());

    [Fact]
    public void EveryCaptionIsWrittenInEveryLanguage()
    {
        var texts = new sc_language();
        texts.UpdateLanguages();
        Assert.Empty(ContentCheck.BlankCaptions(texts));

        texts.captions = new ClassLanguage { language = [.. texts.captions.language] };
        texts.captions.language[8] = new ClassString { text = [" ", .. texts.captions.language[8].text.Skip(1)] };
        Assert.Equal(["CaptionText.Undo is blank in de"], ContentCheck.BlankCaptions(texts));
    }

    [Fact]
    public void TheCheckFindsWhatIsBroken()
    {
        var info = Catalogue.Read();
        info.objects[300].res_objects = new("helmet/bucket");
        info.objects[84].type = (int)EnumObjectType.Food;
        info.clan[10].units[1].Give(EnumUnitArmor.Helmet, 380);
        info.clan[11].units[1].Give(EnumUnitArmor.Sword, 0);
        info.clan[12].units[2].squad_type = EnumSquadTypes.robber_0;
        info.unit[5].name_index = 648;
        info.clan[13].units[17].soldier_type = EnumSoldierTypes.archer;

        string found = string.Join('\n', ContentCheck.Faults(info, StateObjects.ProfileRecords()));
        string[] expected = ["helmet/bucket", "item 84 must be", "clan 10, Helmet names item 380", "clan 11 is unarmed",
            "clan 12 has no soldier", "empty row 648", "template 17 of clan 13 must be mounted_swordsman"];
        Assert.All(expected, fault => Assert.Contains(fault, found));
    }

    [Theory]
    [InlineData("{\"name\":\"a\"},\n{\"prise\":3}")]
    [InlineData("{},\n{\"price\":\"dear\"}")]
    [InlineData("{},\n{\"rotation\":[1]}")]
    [InlineData("{},\n{\"res_objects\":null}")]
    public void AFaultyRecordIsNamedByFileAndLine(string records)
    {
        var fault = Assert.Throws<InvalidDataException>(() =>
            ContentJson.Parse<ClassObject[]>(Encoding.UTF8.GetBytes($"[\n{records}\n]"), "items.json"));
        Assert.StartsWith("items.json, line 3", fault.Message);
    }
}

using Oathfield.Scenes;

namespace Oathfield.Tests;

public sealed class TextTests : IDisposable
{
    private const int Russian = 1;
    private const int Arabic = 6;
    private const int Turkish = 7;
    private const int Thai = 11;

    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("uk-UA", 1)]
    [InlineData("zh-TW", 2)]
    [InlineData("th", 0)]
    public void TheSystemLanguageDecidesOnlyTheFirstStart(string system, int expected)
    {
        App.SystemLanguage = system;
        Assert.Equal(expected, CoreObjects.Language().language);

        App.SystemLanguage = "de";
        Assert.Equal(expected, CoreObjects.Language().language);
    }

    [Fact]
    public void LookUpsFallBackToEnglishAndToNothing()
    {
        var texts = CoreObjects.Language();
        texts.SetLanguage(Russian);
        Assert.Equal("Новая игра", texts.GetLanguageType(EnumLanguageType.menu, 0));
        texts.SetLanguage(Thai);
        Assert.Equal("New game", texts.menu[0]);
        Assert.Equal("WHOLE WORLD", texts.GetLanguageType(EnumLanguageType.global_game_mod, 0));
        Assert.Equal("axes", texts.GetLanguageType(EnumLanguageType.shop_objects, 1, 1));
        Assert.All([texts.menu[-1], texts.menu[7], texts.GetLanguageType((EnumLanguageType)20, 0)], text => Assert.Equal("", text));
    }

    [Theory]
    [InlineData("""{"row": 0, "en": "In 10 minutes", "ar": "بعد 10 FPS"}""", "10 FPS دعب")]
    [InlineData("""{"row": 0, "en": "Not translated"}""", "Not translated")]
    public void ArabicIsTurnedButItsNumbersAndLatinWordsStayReadable(string row, string stored)
    {
        var library = new TextLibrary();
        library.Read("test", ["""{"table": "t", "columns": 11}""", row]);
        Assert.Equal(stored, library["t"][Arabic].text[0]);
    }

    [Theory]
    [InlineData(Russian, "Выгнать Bob_1?")]
    [InlineData(Arabic, "؟Bob_1 درط")]
    public void ASentenceIsJoinedInTheOrderOfReading(int language, string shown)
    {
        var texts = CoreObjects.Language();
        texts.SetLanguage(language);
        Assert.Equal(shown, sc_language.Join(texts.menu_window[44], " ", "Bob_1", "?"));
    }

    [Theory]
    [InlineData(0, "ÇEVRIMIÇI YAZI")]
    [InlineData(Turkish, "ÇEVRİMİÇİ YAZI")]
    public void OnlyTurkishCapitalsKeepTheirDots(int language, string capitals)
    {
        CoreObjects.Language().SetLanguage(language);
        Assert.Equal(capitals, sc_language.Upper("Çevrimiçi yazı"));
    }

    [Theory]
    [InlineData("""{"row": 1, "en": "A gap"}""")]
    [InlineData("""{"row": 0, "th": "Beyond the columns"}""")]
    [InlineData("""{"row": 0, "en": """)]
    public void AFaultyLineIsNamed(string row)
    {
        var fault = Assert.Throws<InvalidDataException>(() => new TextLibrary().Read("test", ["""{"table": "t", "columns": 11}""", row]));
        Assert.StartsWith("test, line 2", fault.Message);
    }
}

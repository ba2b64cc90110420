/*
 * Tries text layout without drawing: files are loaded as fonts, colour tags parsed, line ends
 * asked for letter by letter, and captions fitted into a box. The tests share no state. The last
 * one measures a caption first and derives its limits from that, so no font width is written down.
 */
using Oathfield.Engine.Text;

namespace Oathfield.Tests;

public class TypesettingTests
{
    [Theory]
    [InlineData("Oathfield.deps.json")]
    [InlineData("no such font.ttf")]
    public void AFileThatIsNoFontIsPassedOver(string file) =>
        Assert.Null(TrueTypeFace.Load(Path.Combine(AppContext.BaseDirectory, file), 1));

    [Theory]
    [InlineData("<color=#FF0000FF>a<color=red>b</color></color>c", false, "abc")]
    [InlineData("<Blacksmithing> <30 FPS> </color>", false, "<Blacksmithing> <30 FPS> </color>")]
    [InlineData("<color=#FF0000FF>a</color>", true, "<color=#FF0000FF>a</color>")]
    public void OnlyColourTagsAreObeyedAndNoneInPlainText(string text, bool plain, string shown) =>
        Assert.Equal(shown, RichText.Parse(text, plain).Shown);

    [Theory]
    [InlineData("ศัตรูข้ามแม่น้ำ", "ศัตรู|ข้าม|แม่|น้ำ")]
    [InlineData("ปิดประตูเมือง", "ปิดประ|ตู|เมือง")]
    [InlineData("门，派弓", "门，|派|弓")]
    [InlineData("to  the wall", "to  |the |wall")]
    public void LinesEndOnlyWhereTheScriptAllows(string text, string cut) =>
        Assert.Equal(cut, string.Concat(text.Select((letter, at) => (at > 0 && LineBreaks.Allowed(text, at, false) ? "|" : "") + letter)));

    [Fact]
    public void ALongCaptionIsSetSmallerAndAWrappedOneKeepsItsWidth()
    {
        var (texts, style) = (new TextCache(), new TextStyle(Typeface.Text, 20, Color.White) { Shrink = true });
        float natural = texts.Set("Hochlandbogenschützen", style, 0).Size.X;
        Assert.InRange(texts.Fit("Hochlandbogenschützen", style, natural * 0.7f, 30).Size.X, natural * 0.6f, natural * 0.7f + 1);

        // Wrapping wins over the inherited shrinking: the size stays 20 and the text takes more
        // lines.
        var wrapped = texts.Fit("Close the gates and send the archers to the walls", style with { Wrap = true }, 150, 500);
        Assert.True(wrapped is { FontSize: 20, Lines.Length: > 2, Size.X: <= 150 });
    }
}

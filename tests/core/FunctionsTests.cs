namespace Oathfield.Tests;

public class FunctionsTests
{
    [Theory]
    [InlineData(540, -180)]
    [InlineData(-540, -180)]
    [InlineData(725, 5)]
    [InlineData(-1000, 80)]
    [InlineData(180, 180)]
    public void AnglesWrap(float angle, float wrapped) => Assert.Equal(wrapped, Functions.AngleSingle180(angle));

    [Theory]
    [InlineData("<B>loud", Drel.EnumCheckText.Skip)]
    [InlineData("<color=red><sprite=1>", Drel.EnumCheckText.Ban)]
    [InlineData("a<br>b", Drel.EnumCheckText.Normal)]
    public void TypedMarkupIsClassified(string text, Drel.EnumCheckText verdict) => Assert.Equal(verdict, Drel.Functions.CheckText(text));

    [Fact]
    public void ColoursSurviveTheirTags() =>
        Assert.Equal("<color=#FFB500FF>a</color>", Functions.GetColorText("a", Functions.GetColor(EnumFunctionColor.orange)));

    [Fact]
    public void WeightedDrawsFollowTheirWeights()
    {
        using var stage = new Stage();
        var drawn = Enumerable.Range(0, 4000).CountBy(_ => Functions.PercentRandomIndex([0, 3, 1])).ToDictionary();
        Assert.DoesNotContain(0, drawn.Keys);
        Assert.InRange(drawn[1], 2850, 3150);
    }

    [Theory]
    [InlineData(0, 10, 640)]
    [InlineData(500, 10, 1248)]
    [InlineData(-3, -10, 32)]
    public void MarkersOffTheScreenArePinnedToItsBorder(float x, float z, float screenX)
    {
        using var stage = new Stage();
        var camera = new Entity().Add<Camera>();
        var marker = new DynamicFunctions().WorldToScreenPositionClamp(camera, new Vector3(x, 0, z));
        Assert.Equal(screenX, marker.X, 0.5f);
        Assert.Equal(360, marker.Y, 0.5f);
    }
}

/*
 * Gathers the cramped texts of each window on the tour before asserting, so one failure lists them
 * all with their windows.
 */
using Oathfield.Tools;

namespace Oathfield.Tests;

public sealed class LayoutTests
{
    /// <summary>German and Russian have the longest words.</summary>
    [Theory]
    [InlineData("1")]
    [InlineData("8")]
    public void NoWindowCrampsItsTexts(string language)
    {
        using var stage = new Stage();
        var cramped = new List<string>();
        foreach (string window in WindowTour.Names)
        {
            WindowTour.Show(window, language);
            cramped.AddRange(WindowTour.CrampedTexts().Select(text => $"{window}: {text}"));
        }

        Assert.Empty(cramped);
        // A window that logs an error fails even if its texts fit.
        Assert.Equal(0, stage.Journal.ErrorCount);
    }
}

using System.Globalization;

/// <summary>Colours with a name of their own.</summary>
public enum EnumFunctionColor
{
    orange = 0,
}

// Colours and colour tags.
public static partial class Functions
{
    /// <summary>A colour as widgets draw it. They blend in gamma space, so it needs no conversion.</summary>
    public static Color GetColorSpace(Color color) => color;

    /// <summary>"#RRGGBBAA".</summary>
    public static string GetTegColor(Color color) =>
        $"#{Channel(color.R):X2}{Channel(color.G):X2}{Channel(color.B):X2}{Channel(color.A):X2}";

    public static string GetColorText(string text, Color color) => $"<color={GetTegColor(color)}>{text}</color>";

    /// <summary>The colour of "RRGGBB" or "RRGGBBAA"; white for any other text.</summary>
    public static Color GetColorTeg(string hex)
    {
        string digits = hex.Length == 6 ? hex + "FF" : hex;
        if (digits.Length != 8 || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, null, out uint value))
        {
            return Color.White;
        }

        return new Color((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
    }

    public static Color GetColor(EnumFunctionColor color) => color == EnumFunctionColor.orange ? GetColorTeg("FFB500") : Color.White;

    public static Color GetColorHealth(int health, int maximum) => (maximum > 0 ? health * 100L / maximum : 0) switch
    {
        < 33 => Color.Red,
        < 66 => Color.Yellow,
        _ => Color.Green,
    };

    public static Color GetColorIOS(Color color) => new(color.R / 2, color.G / 2, color.B / 2, color.A);

    private static int Channel(float value) => (int)MathF.Round(Math.Clamp(value, 0, 1) * 255);
}

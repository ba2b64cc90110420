using System.Security.Cryptography;
using System.Text;
using System.Xml;
using System.Xml.Linq;

/// <summary>Turns a slot document into the text that is stored, and back.</summary>
/// <remarks>
/// One wrong letter of Base64 can still be good XML with another number in it, so the root carries a checksum of the rest.
/// A document without one is taken on trust.
/// </remarks>
public static class SlotSeal
{
    private const string Checksum = "sum";

    private static readonly XmlWriterSettings Bare = new() { OmitXmlDeclaration = true, Encoding = new UTF8Encoding(false) };

    public static string Encode(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    public static string Decode(string base64) => Encoding.UTF8.GetString(Convert.FromBase64String(base64));

    public static string Close(XElement root)
    {
        // The map stands still during a save, so the sum is put into the text rather than the whole tree written a second time.
        var text = TextOf(root);
        int opening = $"<{root.Name}".Length;
        return Convert.ToBase64String([.. text[..opening], .. Encoding.UTF8.GetBytes($" {Checksum}=\"{Sum(text)}\""), .. text[opening..]]);
    }

    /// <summary>Null if the text is empty or damaged.</summary>
    public static XElement? Open(string stored)
    {
        try
        {
            var root = XElement.Parse(Decode(stored));
            string? sum = root.Attribute(Checksum)?.Value;
            root.SetAttributeValue(Checksum, null);
            return root.Name == "root" && (sum is null || sum == Sum(TextOf(root))) ? root : null;
        }
        catch (Exception error) when (error is FormatException or XmlException)
        {
            return null;
        }
    }

    private static ReadOnlySpan<byte> TextOf(XElement root)
    {
        var text = new MemoryStream();
        using (var writer = XmlWriter.Create(text, Bare))
        {
            root.WriteTo(writer);
        }

        return text.GetBuffer().AsSpan(0, (int)text.Length);
    }

    private static string Sum(ReadOnlySpan<byte> text) => Convert.ToHexString(SHA256.HashData(text), 0, 8);
}

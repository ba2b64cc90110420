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

    public static string Encode(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    public static string Decode(string base64) => Encoding.UTF8.GetString(Convert.FromBase64String(base64));

    public static string Close(XElement root)
    {
        var sealedRoot = new XElement(root.Name, new XAttribute(Checksum, Sum(root)), root.Attributes(), root.Nodes());
        return Encode(sealedRoot.ToString(SaveOptions.DisableFormatting));
    }

    /// <summary>Null if the text is empty or damaged.</summary>
    public static XElement? Open(string stored)
    {
        try
        {
            var root = XElement.Parse(Decode(stored));
            string? sum = root.Attribute(Checksum)?.Value;
            root.SetAttributeValue(Checksum, null);
            return root.Name == "root" && (sum is null || sum == Sum(root)) ? root : null;
        }
        catch (Exception error) when (error is FormatException or XmlException)
        {
            return null;
        }
    }

    private static string Sum(XElement root) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(root.ToString(SaveOptions.DisableFormatting))), 0, 8);
}

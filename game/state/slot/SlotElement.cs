using System.Globalization;
using System.Xml;
using System.Xml.Linq;

/// <summary>A slot document that cannot be read, or lacks something that it must hold.</summary>
public sealed class DamagedSlotException(string message) : Exception(message);

/// <summary>
/// An element of a slot document that is being written or read. Each call carries one value in whichever direction that is,
/// so one description serves both and the two cannot drift apart. An optional value that is absent leaves its field alone.
/// </summary>
public readonly struct SlotElement(XElement xml, bool writing)
{
    public XElement Xml { get; } = xml;

    public bool Writing { get; } = writing;

    /// <summary>A new child when writing; when reading, the one that must be there.</summary>
    public SlotElement Child(string name) => OptionalChild(name) ?? throw Lacks(name);

    public SlotElement? OptionalChild(string name)
    {
        if (!Writing)
        {
            return Xml.Element(name) is { } found ? new SlotElement(found, writing: false) : null;
        }

        var child = new XElement(name);
        Xml.Add(child);
        return new SlotElement(child, writing: true);
    }

    public bool Has(string name) => Xml.Attribute(name) is not null;

    public int Int(string name) => ParseInt(Xml.Attribute(name)?.Value ?? throw Lacks(name));

    public int Int(string name, int fallback) => Has(name) ? Int(name) : fallback;

    /// <summary>The length of a list: the one given when writing, the stored one when reading.</summary>
    public int Count(string name, int count)
    {
        Value(name, ref count);
        return count;
    }

    public void Value(string name, ref string field)
    {
        if (Writing)
        {
            Xml.SetAttributeValue(name, Printable(field));
        }
        else
        {
            field = Xml.Attribute(name)?.Value ?? throw Lacks(name);
        }
    }

    public void Value(string name, ref int field, bool optional = false)
    {
        if (Writing)
        {
            Xml.SetAttributeValue(name, XmlConvert.ToString(field));
        }
        else if (!optional || Has(name))
        {
            field = Int(name);
        }
    }

    public void Value(string name, ref bool field, bool optional = false)
    {
        if (Writing)
        {
            Xml.SetAttributeValue(name, field);
        }
        else if (!optional || Has(name))
        {
            field = ParseFlag(Xml.Attribute(name)?.Value ?? throw Lacks(name));
        }
    }

    public void Member<T>(string name, ref T field, bool optional = false) where T : struct, Enum
    {
        int number = Convert.ToInt32(field);
        Value(name, ref number, optional);
        field = (T)Enum.ToObject(typeof(T), number);
    }

    /// <summary>A real that is stored without its fraction. Saving does not change the field.</summary>
    public void Truncated(string name, ref float field, bool optional = false)
    {
        if (Writing)
        {
            Xml.SetAttributeValue(name, (int)field);
        }
        else if (!optional || Has(name))
        {
            field = Int(name);
        }
    }

    /// <summary>The attributes "x", "y" and "z" after a prefix, to the last bit.</summary>
    public void Point(string prefix, ref Vector3 field)
    {
        Real(prefix + "x", ref field.X);
        Real(prefix + "y", ref field.Y);
        Real(prefix + "z", ref field.Z);
    }

    /// <summary>A number that stands as this element's own text.</summary>
    public void Text(ref int field)
    {
        if (Writing)
        {
            Xml.Add(XmlConvert.ToString(field));
        }
        else
        {
            field = ParseInt(Xml.Value);
        }
    }

    public void Text(ref bool field)
    {
        if (Writing)
        {
            Xml.Add(XmlConvert.ToString(field));
        }
        else
        {
            field = ParseFlag(Xml.Value);
        }
    }

    /// <summary>A real that stands without its fraction as this element's own text.</summary>
    public void TruncatedText(ref float field)
    {
        int whole = (int)field;
        Text(ref whole);
        if (!Writing)
        {
            field = whole;
        }
    }

    /// <summary>Numbers as the texts of children named prefix0, prefix1 and so on. Reading appends them.</summary>
    public void Texts(string prefix, List<int> list, int count)
    {
        for (int i = 0; i < count; i++)
        {
            int value = Writing ? list.ElementAtOrDefault(i) : 0;
            Child(prefix + i).Text(ref value);
            if (!Writing)
            {
                list.Add(value);
            }
        }
    }

    /// <summary>The text without the control characters that XML cannot hold.</summary>
    public static string Printable(string text) =>
        string.Concat(text.Where(letter => XmlConvert.IsXmlChar(letter) || char.IsSurrogate(letter)));

    private static int ParseInt(string text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out int value)
            ? value
            : throw new DamagedSlotException($"'{text}' is no whole number.");

    private static bool ParseFlag(string text) =>
        bool.TryParse(text, out bool value) ? value : throw new DamagedSlotException($"'{text}' is neither true nor false.");

    private void Real(string name, ref float field)
    {
        if (Writing)
        {
            Xml.SetAttributeValue(name, field);
        }
        else if (!float.TryParse(Xml.Attribute(name)?.Value, NumberStyles.Float, CultureInfo.InvariantCulture, out field))
        {
            throw Lacks(name);
        }
    }

    private DamagedSlotException Lacks(string name) => new($"'{Xml.Name}' lacks '{name}'.");
}

/*
 * Reads an XML content file as records whose accessors report bad values to the content folder.
 * Read loads the file and checks the root's name; callers then fetch attributes and child elements
 * by name, and each fetch notes that name in _known. Finish compares the element with _known, so
 * it must come after the last fetch. A child record has a _known of its own and needs its own
 * Finish.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Services;

/// <summary>
/// An element of a content file. <see cref="Finish"/> reports everything that hasn't been read, so that misspelt names are found.
/// </summary>
internal sealed class XmlRecord
{
    private const int MostDays = 36500;

    private readonly ContentFolder _folder;
    private readonly string _file;
    private readonly XElement _element;
    /// <summary>
    /// Names asked for so far, attributes and elements alike, whether or not the element has them.
    /// </summary>
    private readonly HashSet<XName> _known = [];

    private XmlRecord(ContentFolder folder, string file, XElement element) => (_folder, _file, _element) = (folder, file, element);

    /// <summary>Name of the file without its extension.</summary>
    public string Id => Path.GetFileNameWithoutExtension(_file);

    /// <summary>Text of the element, line by line and without indentation.</summary>
    public string Body => string.Join('\n', string.Concat(_element.Nodes().OfType<XText>().Select(text => text.Value))
        .Trim().Split('\n').Select(line => line.Trim()));

    /// <summary>Reads a file's root element; null if the file can't be read or has another root.</summary>
    public static XmlRecord? Read(ContentFolder folder, string file, string element)
    {
        try
        {
            // Without SetLineInfo the line numbers in the reports would be 0.
            var root = XDocument.Load(file, LoadOptions.SetLineInfo).Root!;
            var record = new XmlRecord(folder, file, root);
            if (root.Name == element)
                return record;
            record.Report($"expected {element}, found {root.Name}");
        }
        catch (XmlException e)
        {
            folder.Report(file, e.LineNumber, e.Message);
        }
        catch (IOException)
        {
            folder.Report(file, 1, "the file is missing");
        }
        return null;
    }

    public string Text(string name)
    {
        // An attribute that is present but empty passes without a report.
        if (_element.Attribute(name) == null)
            Report($"{name} is missing");
        return Text(name, "");
    }

    public string Text(string name, string fallback)
    {
        _known.Add(name);
        return _element.Attribute(name)?.Value ?? fallback;
    }

    public int Number(string name, int fallback)
    {
        string text = Text(name, "");
        if (text.Length == 0)
            return fallback;
        // A failed parse leaves 0 in value, so "abc" or 3000000000 is reported and gives 0, not
        // the fallback.
        if (!int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value))
            Report($"{name} is not a whole number: {text}");
        return value;
    }

    /// <summary>Reads a number of days and reports one that is out of range.</summary>
    public int Days(string name, int fallback)
    {
        int days = Number(name, fallback);
        // A number out of range is reported but still returned, so 40000 reaches the caller.
        if (days is < 0 or > MostDays)
            Report($"{name} is {days}, not between 0 and {MostDays}");
        return days;
    }

    public T Choice<T>(string name) where T : struct, Enum
    {
        string text = Text(name);
        // TryParse also takes digits such as "7", so IsDefined is needed to refuse numbers that
        // belong to no member.
        if (Enum.TryParse(text, out T value) && Enum.IsDefined(value))
            return value;
        Report($"{name} is {text}, not one of {string.Join(", ", Enum.GetNames<T>())}");
        return default;
    }

    public List<XmlRecord> Children(string element)
    {
        _known.Add(element);
        return [.. _element.Elements(element).Select(child => new XmlRecord(_folder, _file, child))];
    }

    public void Finish()
    {
        foreach (var attribute in _element.Attributes().Where(attribute => !_known.Contains(attribute.Name)))
            Report($"{_element.Name} has no field {attribute.Name}");
        foreach (var child in _element.Elements().Where(child => !_known.Contains(child.Name)))
            Report($"{_element.Name} has no element {child.Name}");
    }

    public void Refer(string kind, string id) => _folder.Refer(kind, id, _file, ((IXmlLineInfo)_element).LineNumber);

    public void Report(string message) => _folder.Report(_file, ((IXmlLineInfo)_element).LineNumber, message);
}

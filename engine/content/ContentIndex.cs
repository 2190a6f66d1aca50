using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>Which files there are below the content folder, by id and by path, with what each holds. Reads only their first element.</summary>
internal sealed class ContentIndex
{
    /// <summary>Folders and files that have readers of their own.</summary>
    private static readonly string[] Foreign = ["art", "server", "figures", "ui/styles"];

    private readonly Dictionary<string, List<ContentFile>> _byId = new(StringComparer.Ordinal);
    private readonly Dictionary<string, ContentFile> _byPath = new(StringComparer.Ordinal);

    public ContentIndex(string root)
    {
        if (!Directory.Exists(root)) return;
        foreach (string file in Directory.EnumerateFiles(root, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string path = Path.GetRelativePath(root, file).Replace('\\', '/')[..^4];
            if (Foreign.Any(f => path == f || path.StartsWith(f + "/", StringComparison.Ordinal))) continue;
            var entry = new ContentFile(path, file);
            _byPath.Add(path, entry);
            if (!_byId.TryGetValue(entry.Id, out var same)) _byId.Add(entry.Id, same = []);
            same.Add(entry);
        }
    }

    public IEnumerable<ContentFile> Files => _byPath.Values;

    public IEnumerable<string> Ids => _byId.Keys;

    /// <summary>All files that the name could mean: one by its path, or several by their id.</summary>
    public IReadOnlyList<ContentFile> Find(string idOrPath) =>
        _byId.TryGetValue(idOrPath, out var same) ? same : _byPath.TryGetValue(idOrPath, out var file) ? [file] : [];
}

/// <summary>One content file and what was made of it.</summary>
internal sealed class ContentFile(string path, string fullPath)
{
    private string? _rootElement;

    /// <summary>Below the content folder, without ending.</summary>
    public string ContentPath => path;

    public string FullPath => fullPath;

    public string Id { get; } = path[(path.LastIndexOf('/') + 1)..];

    /// <summary>The asset, or the template's root object; null until its first use.</summary>
    public object? Loaded { get; set; }

    /// <summary>Parsed ahead in the background; taken by the first use.</summary>
    public XDocument? Warmed { get; set; }

    /// <summary>Name of the first element; empty when the file can't be read.</summary>
    public string RootElement => _rootElement ??= ReadRootElement();

    public bool IsTemplate => RootElement is TemplateReader.ObjectElement or TemplateReader.IncludeElement;

    private string ReadRootElement()
    {
        try
        {
            using var reader = XmlReader.Create(fullPath);
            reader.MoveToContent();
            return reader.Name;
        }
        catch (XmlException)
        {
            return "";
        }
    }
}

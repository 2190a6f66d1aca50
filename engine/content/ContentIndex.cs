using System.Xml;

namespace Engine;

/// <summary>Index of the files below the content folder, by id and by path. What a file contains is read only when it is needed.</summary>
internal sealed class ContentIndex
{
    /// <summary>Folders and files that aren't indexed, because other classes read them.</summary>
    private static readonly string[] Foreign = ["art", "server", "figures", "ui/styles"];

    private readonly Dictionary<string, List<ContentFile>> _byId = new(StringComparer.Ordinal);
    private readonly Dictionary<string, ContentFile> _byPath = new(StringComparer.Ordinal);
    private readonly Dictionary<Type, IReadOnlyList<ContentFile>> _byKind = [];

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

    /// <summary>Results of earlier searches, so that repeated searches cost next to nothing.</summary>
    public Dictionary<(string Id, Type Kind), object> Known { get; } = [];

    public IReadOnlyCollection<ContentFile> Files => _byPath.Values;

    /// <summary>Returns all files that the name can mean: several by their id, or one by its path.</summary>
    public IReadOnlyList<ContentFile> Find(string idOrPath) =>
        _byId.TryGetValue(idOrPath, out var same) ? same : _byPath.TryGetValue(idOrPath, out var file) ? [file] : [];

    /// <summary>Returns the files of all assets of a type, sorted by id.</summary>
    public IReadOnlyList<ContentFile> OfKind(Type kind)
    {
        if (!_byKind.TryGetValue(kind, out var files))
            _byKind[kind] = files = [.. Files.Where(f => f.CanBe(kind)).OrderBy(f => f.Id, StringComparer.Ordinal)];
        return files;
    }
}

/// <summary>A content file, and the object that was created from it.</summary>
internal sealed class ContentFile(string path, string fullPath)
{
    private string? _rootElement;

    /// <summary>Path below the content folder, without extension.</summary>
    public string ContentPath => path;

    /// <summary>Name of the file in messages about mistakes.</summary>
    public string Name => path + ".xml";

    public string FullPath => fullPath;

    public string Id { get; } = path[(path.LastIndexOf('/') + 1)..];

    /// <summary>The asset, or the template's root object; null until its first use, and for a broken file.</summary>
    public object? Loaded { get; set; }

    public bool IsRead { get; set; }

    /// <summary>Sets an asset's fields; null when that is done.</summary>
    public Action? Fill { get; set; }

    /// <summary>Name of the first element; empty when the file can't be read.</summary>
    public string RootElement => _rootElement ??= ReadRootElement();

    public bool IsTemplate => RootElement is TemplateReader.ObjectElement or TemplateReader.IncludeElement;

    /// <summary>
    /// Returns whether the file can hold an object of that type, judged by its first element alone. Whether a template has a certain
    /// component shows only when it is read.
    /// </summary>
    public bool CanBe(Type kind) => IsTemplate
        ? kind == typeof(SceneObject) || typeof(Component).IsAssignableFrom(kind) || kind.IsInterface
        : !typeof(Component).IsAssignableFrom(kind) && ContentTypes.Find(RootElement, kind) is { } type && typeof(Asset).IsAssignableFrom(type);

    private string ReadRootElement()
    {
        try
        {
            using var reader = XmlReader.Create(fullPath);
            reader.MoveToContent();
            return reader.Name;
        }
        catch (Exception e) when (e is XmlException or IOException)
        {
            return "";
        }
    }
}

using System.Xml;

namespace Engine;

/// <summary>Which files there are below the content folder, by id and by path. What a file holds is found out when it matters.</summary>
internal sealed class ContentIndex
{
    /// <summary>Folders and files that have readers of their own.</summary>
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

    /// <summary>Answers given before, so that asking again costs next to nothing.</summary>
    public Dictionary<(string Id, Type Kind), object> Known { get; } = [];

    public IReadOnlyCollection<ContentFile> Files => _byPath.Values;

    /// <summary>All files that the name could mean: one by its path, or several by their id.</summary>
    public IReadOnlyList<ContentFile> Find(string idOrPath) =>
        _byId.TryGetValue(idOrPath, out var same) ? same : _byPath.TryGetValue(idOrPath, out var file) ? [file] : [];

    /// <summary>The assets of a kind, sorted by id.</summary>
    public IReadOnlyList<ContentFile> OfKind(Type kind)
    {
        if (!_byKind.TryGetValue(kind, out var files))
            _byKind[kind] = files = [.. Files.Where(f => f.CanBe(kind)).OrderBy(f => f.Id, StringComparer.Ordinal)];
        return files;
    }
}

/// <summary>One content file and what was made of it.</summary>
internal sealed class ContentFile(string path, string fullPath)
{
    private string? _rootElement;

    /// <summary>Below the content folder, without ending.</summary>
    public string ContentPath => path;

    /// <summary>As faults name it.</summary>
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

    /// <summary>Tells from the first element alone. For a component the template's root has the last word.</summary>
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

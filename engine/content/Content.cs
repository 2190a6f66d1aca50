using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Everything authored, by id or path. A file is read at its first use and stands for one object from then on.
/// Ids are file names without their ending; all files also answer to their path below the content folder.
/// </summary>
public static class Content
{
    private static string? _root;
    private static ContentIndex? _index;

    /// <summary>The folder that holds the content files: beside the program, or that of the checkout it was built in. Setting it forgets all that was read.</summary>
    public static string Root
    {
        get => _root ??= FindRoot();
        set
        {
            _root = value;
            _index = null;
        }
    }

    private static ContentIndex Index => _index ??= new ContentIndex(Root);

    /// <summary>An <see cref="Asset"/> by id, a template (<see cref="SceneObject"/>), or the component of that kind on a template's root. Null where there is none.</summary>
    public static T? Find<T>(string id) where T : class => (T?)Find(id, typeof(T));

    /// <summary>As <see cref="Find{T}"/>, but a missing one is an error that names the id.</summary>
    public static T Get<T>(string id) where T : class => Find<T>(id) ?? throw new KeyNotFoundException($"No {typeof(T).Name} named {id}");

    /// <summary>All assets of that kind or below it, sorted by id.</summary>
    public static IReadOnlyList<T> All<T>() where T : Asset => [.. Index.Files
        .Where(f => !f.IsTemplate && ContentTypes.Find(f.RootElement, typeof(T)) != null)
        .OrderBy(f => f.Id, StringComparer.Ordinal)
        .Select(f => LoadFile(f, Report)).OfType<T>()];

    /// <summary>
    /// Reads the file and what it refers to from the disk in the background; the answer can be yielded in a routine.
    /// The objects themselves are made on the main thread when the value is first asked for.
    /// </summary>
    public static Load<T> LoadLater<T>(string id) where T : class
    {
        var index = Index;
        return new Load<T>(Task.Run(() => Warm(index, id)), () => Find<T>(id));
    }

    /// <summary>The text of a file (a sheet, say) by its path, with or without ending. Null where there is none.</summary>
    public static string? Text(string path) => FullPath(path) is { } file && TextFile(file) is { } found ? File.ReadAllText(found) : null;

    /// <summary>Paths of all texts below a folder, sorted, without their endings.</summary>
    public static IReadOnlyList<string> Texts(string folder) => FullPath(folder) is { } full && Directory.Exists(full)
        ? [.. Directory.EnumerateFiles(full, "*", SearchOption.AllDirectories)
            .Where(f => Path.GetExtension(f) is ".tsv" or ".txt" or ".csv")
            .Select(f => Path.ChangeExtension(Path.GetRelativePath(Root, f), null).Replace('\\', '/'))
            .Order(StringComparer.Ordinal)]
        : [];

    /// <summary>Any file below the content folder. Null where there is none.</summary>
    public static Stream? Open(string pathWithEnding) => FullPath(pathWithEnding) is { } file && File.Exists(file) ? File.OpenRead(file) : null;

    /// <summary>Reads everything and answers every mistake, sorted by file and line. What was read before is read again.</summary>
    public static IReadOnlyList<ContentFault> Check()
    {
        _index = null;
        var faults = new List<ContentFault>();
        foreach (var file in Index.Files) LoadFile(file, faults.Add);
        foreach (var same in Index.Files.Where(f => !f.IsTemplate).GroupBy(f => (f.RootElement, f.Id)).Where(g => g.Count() > 1))
            faults.Add(new ContentFault(same.Last().ContentPath + ".xml", 0, $"{same.Key.Id} stands in {same.First().ContentPath}.xml too"));
        ContentRules.Run(faults.Add);
        return [.. faults.Distinct().OrderBy(f => f.File, StringComparer.Ordinal).ThenBy(f => f.Line)];
    }

    internal static object? Find(string id, Type type)
    {
        foreach (var file in Index.Find(id))
        {
            bool wantsTemplate = type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type);
            if (file.IsTemplate != wantsTemplate && !type.IsInterface) continue;
            if (!file.IsTemplate && ContentTypes.Find(file.RootElement, type) == null) continue;
            object? loaded = LoadFile(file, Report);
            if (loaded is SceneObject template && type != typeof(SceneObject)) loaded = template.Components.FirstOrDefault(type.IsInstanceOfType);
            if (loaded != null) return loaded;
        }
        return null;
    }

    internal static ContentFile? FileOf(string idOrPath, Func<ContentFile, bool> match) => Index.Find(idOrPath).FirstOrDefault(match);

    internal static IEnumerable<string> IdsOf(Type type) => Index.Files
        .Where(f => f.IsTemplate ? !typeof(Asset).IsAssignableFrom(type) : ContentTypes.Find(f.RootElement, type) != null)
        .Select(f => f.Id);

    private static object? LoadFile(ContentFile file, Action<ContentFault> report)
    {
        if (file.Loaded != null) return file.Loaded;
        XElement root;
        try
        {
            root = (file.Warmed ?? XDocument.Load(file.FullPath, LoadOptions.SetLineInfo)).Root!;
            file.Warmed = null;
        }
        catch (XmlException e)
        {
            report(new ContentFault(file.ContentPath + ".xml", e.LineNumber, e.Message));
            return null;
        }
        var context = new ReadContext(file, report);
        if (file.IsTemplate) return file.Loaded = new TemplateReader(context).Read(root, file.Id);

        if (ContentTypes.Find(root.Name.LocalName, typeof(Asset)) is not { } type)
        {
            context.Fault(root, $"{root.Name.LocalName} is no kind of asset.{NearestName.Hint(root.Name.LocalName, ContentTypes.Names.Where(n => ContentTypes.Find(n, typeof(Asset)) != null))}");
            return null;
        }
        var asset = (Asset)AuthoredType.Of(type).Create();
        asset.Id = file.Id;
        // Known before its fields are read: assets may refer to each other in a circle.
        file.Loaded = asset;
        new RecordReader(context, null).Fill(asset, root);
        context.Finish();
        asset.OnLoaded();
        return asset;
    }

    private static void Report(ContentFault fault) => Log.Error($"[{nameof(Content)}] {fault}");

    /// <summary>Parses a file and every file that its attributes name.</summary>
    private static void Warm(ContentIndex index, string id)
    {
        var open = new Stack<string>([id]);
        while (open.TryPop(out string? next))
        {
            foreach (var file in index.Find(next))
            {
                if (file.Loaded != null || file.Warmed != null) continue;
                try
                {
                    file.Warmed = XDocument.Load(file.FullPath, LoadOptions.SetLineInfo);
                }
                catch (XmlException)
                {
                    // Reported when it is really loaded.
                    continue;
                }
                foreach (var attribute in file.Warmed.Descendants().SelectMany(e => e.Attributes()))
                    foreach (string word in attribute.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries)) open.Push(word);
            }
        }
    }

    /// <summary>Null for paths that lead out of the content folder.</summary>
    private static string? FullPath(string path)
    {
        if (path.Contains('\\') || Path.IsPathRooted(path) || path.Split('/').Any(p => p is ".." or ".")) return null;
        return Path.Combine(Root, path);
    }

    private static string? TextFile(string file)
    {
        if (File.Exists(file)) return file;
        return ((string[])[".tsv", ".txt", ".csv"]).Select(ending => file + ending).FirstOrDefault(File.Exists);
    }

    private static string FindRoot()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "content", "ui"))) return Path.Combine(folder.FullName, "content");
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}

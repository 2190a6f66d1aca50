using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Everything authored, by id or path. A file is read at its first use and stands for one object from then on.
/// Ids are file names without their ending; all files also answer to their path below the content folder. For the
/// main thread only.
/// </summary>
public static class Content
{
    private static readonly string[] TextEndings = [".tsv", ".txt", ".csv"];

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
            ContentLoader.Forget();
        }
    }

    /// <summary>False in an installation that has lost one of these.</summary>
    public static bool HasFolders(params string[] names) => Array.TrueForAll(names, static name => Directory.Exists(Path.Combine(Root, name)));

    /// <summary>For runs whose time is moved by hand: what is read for later is there at once, so that every run is alike.</summary>
    public static bool LoadsAtOnce { get; set; }

    private static ContentIndex Index => _index ??= new ContentIndex(Root);

    /// <summary>
    /// An <see cref="Asset"/> by id, a template (<see cref="SceneObject"/>), the component of that kind on a template's
    /// root, or a picture or sound by its name. Null where there is none.
    /// </summary>
    public static T? Find<T>(string id) where T : class
    {
        if (typeof(T) == typeof(Sprite)) return Sprite.Find(id) is { IsMissing: false } sprite ? (T)(object)sprite : null;
        if (typeof(T) == typeof(SoundClip)) return SoundClip.Find(id) is { IsMissing: false } clip ? (T)(object)clip : null;
        object? found = Refer(id, typeof(T));
        ContentLoader.Complete();
        return (T?)found;
    }

    /// <summary>As <see cref="Find{T}"/>, but a missing one is an error that names the id.</summary>
    public static T Get<T>(string id) where T : class =>
        Find<T>(id) ?? throw new KeyNotFoundException($"There is no {typeof(T).Name} named {id}.{NearestName.Hint(id, IdsOf(typeof(T)))}");

    /// <summary>A template from a text instead of a file, for scenes and tests.</summary>
    public static SceneObject Read(string xml, string name)
    {
        var file = new ContentFile(name, "");
        ContentLoader.Make(file, XElement.Parse(xml, LoadOptions.SetLineInfo));
        ContentLoader.Complete();
        return (SceneObject?)file.Loaded ?? throw new FormatException($"{name} is no template");
    }

    /// <summary>All assets of that kind or below it, sorted by id.</summary>
    public static IReadOnlyList<T> All<T>() where T : Asset
    {
        T[] all = [.. Index.OfKind(typeof(T)).Select(ContentLoader.Refer).OfType<T>()];
        ContentLoader.Complete();
        return all;
    }

    /// <summary>
    /// Reads the file and what it refers to from the disk in the background; the answer can be yielded in a routine.
    /// The objects themselves are made on the main thread when the value is first asked for.
    /// </summary>
    public static Load<T> LoadLater<T>(string id) where T : class
    {
        var index = Index;
        return new Load<T>(LoadsAtOnce ? Task.CompletedTask : Task.Run(() => ContentLoader.Warm(index, id)), () => Find<T>(id));
    }

    /// <summary>The text of a file (a sheet, say) by its path, with or without ending. Null where there is none.</summary>
    public static string? Text(string path)
    {
        if (FullPath(path) is not { } file) return null;
        string? found = File.Exists(file) ? file : TextEndings.Select(ending => file + ending).FirstOrDefault(File.Exists);
        return found == null ? null : File.ReadAllText(found);
    }

    /// <summary>Paths of all texts below a folder, sorted, without their endings.</summary>
    public static IReadOnlyList<string> Texts(string folder) => FullPath(folder) is { } full && Directory.Exists(full)
        ? [.. Directory.EnumerateFiles(full, "*", SearchOption.AllDirectories)
            .Where(f => TextEndings.Contains(Path.GetExtension(f)))
            .Select(f => Path.ChangeExtension(Path.GetRelativePath(Root, f), null).Replace('\\', '/'))
            .Order(StringComparer.Ordinal)]
        : [];

    /// <summary>Any file below the content folder. Null where there is none.</summary>
    public static Stream? Open(string pathWithEnding) => FullPath(pathWithEnding) is { } file && File.Exists(file) ? File.OpenRead(file) : null;

    /// <summary>Reads everything, what was read before too, and answers every mistake, sorted by file and line.</summary>
    public static IReadOnlyList<ContentFault> Check()
    {
        _index = null;
        return [.. ContentLoader.Check(Index).Distinct().OrderBy(f => f.File, StringComparer.Ordinal).ThenBy(f => f.Line)];
    }

    /// <summary>For content files that are being read: what it finds may not have its fields yet.</summary>
    internal static object? Refer(string id, Type type)
    {
        if (Index.Known.TryGetValue((id, type), out object? found)) return found;
        ContentFile? from = null;
        foreach (var file in Index.Find(id))
        {
            if (!file.CanBe(type)) continue;
            object? loaded = ContentLoader.Refer(file);
            if (loaded is SceneObject template && type != typeof(SceneObject)) loaded = template.Components.FirstOrDefault(type.IsInstanceOfType);
            if (loaded == null) continue;
            if (from != null)
            {
                ContentLoader.Report(new ContentFault(file.Name, 0, $"{id} stands for {from.Name} too: name it by its path"));
                break;
            }
            (found, from) = (loaded, file);
        }
        if (from is { Fill: null }) Index.Known[(id, type)] = found!;
        return found;
    }

    /// <summary>Whether a file of that name could be it, without reading the whole of it.</summary>
    internal static bool Knows(string id, Type type) => Index.Find(id).Any(f => f.CanBe(type));

    internal static List<ContentFile> PartsNamed(string idOrPath) => [.. Index.Find(idOrPath).Where(f => f.IsTemplate)];

    internal static IEnumerable<string> IdsOf(Type type) => Index.Files.Where(f => f.CanBe(type)).Select(f => f.Id);

    /// <summary>Null for paths that lead out of the content folder.</summary>
    private static string? FullPath(string path)
    {
        if (path.Contains('\\') || Path.IsPathRooted(path) || path.Split('/').Any(p => p is ".." or ".")) return null;
        return Path.Combine(Root, path);
    }

    private static string FindRoot()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            // Former builds have left empty folders beside the program.
            var screens = new DirectoryInfo(Path.Combine(folder.FullName, "content", "ui"));
            if (screens.Exists && screens.EnumerateFiles("*", SearchOption.AllDirectories).Any()) return screens.Parent!.FullName;
        }
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}

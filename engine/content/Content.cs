using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Finds authored content by id or path. A file is read at its first use and stands for the same object from then on. Ids are file names
/// without extension; the path below the content folder works for all files. For the main thread only.
/// </summary>
public static class Content
{
    private static readonly string[] TextEndings = [".tsv", ".txt", ".csv"];

    private static string? _root;
    private static ContentIndex? _index;

    /// <summary>
    /// Folder with the content files: beside the program, or in the checkout that the program was built from. Setting it discards
    /// everything that has been read.
    /// </summary>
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

    /// <summary>Returns whether all these folders exist; false in an incomplete installation.</summary>
    public static bool HasFolders(params string[] names) => Array.TrueForAll(names, static name => Directory.Exists(Path.Combine(Root, name)));

    /// <summary>
    /// Whether <see cref="LoadLater{T}"/> finishes at once instead of in the background, so that runs with simulated time always take the
    /// same course.
    /// </summary>
    public static bool LoadsAtOnce { get; set; }

    private static ContentIndex Index => _index ??= new ContentIndex(Root);

    /// <summary>
    /// Returns an <see cref="Asset"/> by id, a template (<see cref="SceneObject"/>), the component of that type on a template's root, or a
    /// picture or sound by its name; null if there is none.
    /// </summary>
    public static T? Find<T>(string id) where T : class
    {
        if (typeof(T) == typeof(Sprite)) return Sprite.Find(id) is { IsMissing: false } sprite ? (T)(object)sprite : null;
        if (typeof(T) == typeof(SoundClip)) return SoundClip.Find(id) is { IsMissing: false } clip ? (T)(object)clip : null;
        object? found = Refer(id, typeof(T));
        ContentLoader.Complete();
        return (T?)found;
    }

    /// <summary>Works like <see cref="Find{T}"/>, but throws an exception that names the id if nothing is found.</summary>
    public static T Get<T>(string id) where T : class =>
        Find<T>(id) ?? throw new KeyNotFoundException($"There is no {typeof(T).Name} named {id}.{NearestName.Hint(id, IdsOf(typeof(T)))}");

    /// <summary>Creates a template from a text instead of a file, for test scenes and tests.</summary>
    public static SceneObject Read(string xml, string name)
    {
        var file = new ContentFile(name, "");
        ContentLoader.Make(file, XElement.Parse(xml, LoadOptions.SetLineInfo));
        ContentLoader.Complete();
        return (SceneObject?)file.Loaded ?? throw new FormatException($"{name} is no template");
    }

    /// <summary>Returns all assets of that type or a derived type, sorted by id.</summary>
    public static IReadOnlyList<T> All<T>() where T : Asset
    {
        T[] all = [.. Index.OfKind(typeof(T)).Select(ContentLoader.Refer).OfType<T>()];
        ContentLoader.Complete();
        return all;
    }

    /// <summary>
    /// Reads the file and everything that it refers to from the disk in the background. A routine can yield the result to wait for it. The
    /// objects themselves are created on the main thread when the value is first used.
    /// </summary>
    public static Load<T> LoadLater<T>(string id) where T : class
    {
        var index = Index;
        return new Load<T>(LoadsAtOnce ? Task.CompletedTask : Task.Run(() => ContentLoader.Warm(index, id)), () => Find<T>(id));
    }

    /// <summary>Returns the text of a file, for example a sheet, by its path with or without extension; null if there is none.</summary>
    public static string? Text(string path)
    {
        if (FullPath(path) is not { } file) return null;
        string? found = File.Exists(file) ? file : TextEndings.Select(ending => file + ending).FirstOrDefault(File.Exists);
        return found == null ? null : File.ReadAllText(found);
    }

    /// <summary>Returns the paths of all text files below a folder, sorted and without extension.</summary>
    public static IReadOnlyList<string> Texts(string folder) => FullPath(folder) is { } full && Directory.Exists(full)
        ? [.. Directory.EnumerateFiles(full, "*", SearchOption.AllDirectories)
            .Where(f => TextEndings.Contains(Path.GetExtension(f)))
            .Select(f => Path.ChangeExtension(Path.GetRelativePath(Root, f), null).Replace('\\', '/'))
            .Order(StringComparer.Ordinal)]
        : [];

    /// <summary>Opens any file below the content folder. Returns null if there is none.</summary>
    public static Stream? Open(string pathWithEnding) => FullPath(pathWithEnding) is { } file && File.Exists(file) ? File.OpenRead(file) : null;

    /// <summary>Reads all content files again and returns all mistakes in them, sorted by file and line.</summary>
    public static IReadOnlyList<ContentFault> Check()
    {
        _index = null;
        return [.. ContentLoader.Check(Index).Distinct().OrderBy(f => f.File, StringComparer.Ordinal).ThenBy(f => f.Line)];
    }

    /// <summary>Finds an object for a content file that is still being read. The object's fields may not be set yet.</summary>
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

    /// <summary>Returns whether a file of that name can hold such an object. Only the file's first element is read.</summary>
    internal static bool Knows(string id, Type type) => Index.Find(id).Any(f => f.CanBe(type));

    internal static List<ContentFile> PartsNamed(string idOrPath) => [.. Index.Find(idOrPath).Where(f => f.IsTemplate)];

    internal static IEnumerable<string> IdsOf(Type type) => Index.Files.Where(f => f.CanBe(type)).Select(f => f.Id);

    /// <summary>Returns the path of a file; null for paths that lead out of the content folder.</summary>
    private static string? FullPath(string path)
    {
        if (path.Contains('\\') || Path.IsPathRooted(path) || path.Split('/').Any(p => p is ".." or ".")) return null;
        return Path.Combine(Root, path);
    }

    private static string FindRoot()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            // Folders without files don't count, because earlier builds have left some beside the program.
            var screens = new DirectoryInfo(Path.Combine(folder.FullName, "content", "ui"));
            if (screens.Exists && screens.EnumerateFiles("*", SearchOption.AllDirectories).Any()) return screens.Parent!.FullName;
        }
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}

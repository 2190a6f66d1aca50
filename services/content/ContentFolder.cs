namespace Services;

/// <summary>Finds the files of a content folder and collects the errors in them.</summary>
internal sealed class ContentFolder(string root)
{
    private readonly List<string> _errors = [];

    public List<ContentReference> References { get; } = [];

    /// <summary>Returns the matching files of a subfolder, in ordinal order of their names; none if the folder is missing.</summary>
    public IEnumerable<string> Files(string folder, string pattern)
    {
        string path = Path.Combine(root, folder);
        return Directory.Exists(path) ? Directory.GetFiles(path, pattern).Order(StringComparer.Ordinal) : [];
    }

    public string PathOf(string name) => Path.Combine(root, name);

    public void Report(string file, int line, string message) => _errors.Add($"{NameOf(file)}:{line}: {message}");

    /// <summary>Records an id that must exist in the game.</summary>
    public void Refer(string kind, string id, string file, int line)
    {
        if (id.Length == 0)
            Report(file, line, $"the {kind.ToLowerInvariant()} id is empty");
        else
            References.Add(new ContentReference(kind, id, NameOf(file), line));
    }

    public void ThrowIfFaulty()
    {
        if (_errors.Count > 0)
            throw new ServerContentException(_errors);
    }

    private string NameOf(string file) => Path.GetRelativePath(root, file).Replace('\\', '/');
}

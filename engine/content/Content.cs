namespace Engine;

/// <summary>
/// Everything authored, by id or path. A file is read at its first use and stands for one object from then on.
/// Ids are file names without their ending; templates and texts also answer to their path below the content folder.
/// </summary>
public static class Content
{
    /// <summary>The folder that holds the content files.</summary>
    public static string Root { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>An <see cref="Asset"/> by id, a template (<see cref="SceneObject"/>), or the component of that kind on a template's root. Null where there is none.</summary>
    public static T? Find<T>(string id) where T : class => throw new NotImplementedException();

    /// <summary>As <see cref="Find{T}"/>, but a missing one is an error that names the id.</summary>
    public static T Get<T>(string id) where T : class => Find<T>(id) ?? throw new KeyNotFoundException($"No {typeof(T).Name} named {id}");

    /// <summary>All assets of that kind or below it, sorted by id.</summary>
    public static IReadOnlyList<T> All<T>() where T : Asset => throw new NotImplementedException();

    /// <summary>Loads in the background; the answer can be yielded in a routine.</summary>
    public static Load<T> LoadLater<T>(string id) where T : class => throw new NotImplementedException();

    /// <summary>The text of a file (a sheet, say) by its path without ending. Null where there is none.</summary>
    public static string? Text(string path) => throw new NotImplementedException();

    /// <summary>Paths of all texts below a folder, sorted, without their endings.</summary>
    public static IReadOnlyList<string> Texts(string folder) => throw new NotImplementedException();

    /// <summary>Any file below the content folder. Null where there is none.</summary>
    public static Stream? Open(string pathWithEnding) => throw new NotImplementedException();
}

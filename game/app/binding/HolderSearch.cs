namespace Stellan.DataBind;

/// <summary>Finds the holder to which a setter belongs, and names its place in error messages.</summary>
internal static class HolderSearch
{
    /// <summary>
    /// Returns the authored holder, or else the nearest one above, and logs an error if there is none. Hidden holders are found too,
    /// because setters are created with their whole screen, long before its tabs are first shown.
    /// </summary>
    public static ContextHolder? Find(Component setter, ContextHolder? authored, string path, string? place = null)
    {
        if (authored != null) return authored;
        Debug.LogWarning($"ContextView: {path} has no ContextHolder ready.");
        return Above(setter, place);
    }

    /// <summary>Returns the nearest holder above and logs an error if there is none.</summary>
    public static ContextHolder? Above(Component setter, string? place = null)
    {
        var found = setter.Owner.GetAbove<ContextHolder>();
        if (found == null) Debug.LogError($"ContextView: {place ?? setter.Owner.Place()} has no ContextHolder in parent.");
        return found;
    }

    /// <summary>
    /// Returns the names of the root, the parent and the object itself, separated by points. The parent's name is empty for a root object.
    /// </summary>
    public static string Place(this SceneObject o) => $"{o.Root.Name}.{o.Parent?.Name}.{o.Name}";
}

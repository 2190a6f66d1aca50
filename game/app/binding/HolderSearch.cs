namespace Stellan.DataBind;

/// <summary>How setters find the holder they belong to, and how their messages name a place.</summary>
internal static class HolderSearch
{
    /// <summary>
    /// The authored holder, or the nearest above; a missing one is reported. Hidden holders count: setters are created
    /// with their whole screen, long before a tab of it is first shown.
    /// </summary>
    public static ContextHolder? Find(Component setter, ContextHolder? authored, string path, string? place = null)
    {
        if (authored != null) return authored;
        Debug.LogWarning($"ContextView: {path} has no ContextHolder ready.");
        return Above(setter, place);
    }

    /// <summary>The nearest one; a missing one is reported.</summary>
    public static ContextHolder? Above(Component setter, string? place = null)
    {
        var found = setter.Owner.GetAbove<ContextHolder>();
        if (found == null) Debug.LogError($"ContextView: {place ?? setter.Owner.Place()} has no ContextHolder in parent.");
        return found;
    }

    /// <summary>Root, parent and own name joined by points; a root object has no parent to name.</summary>
    public static string Place(this SceneObject o) => $"{o.Root.Name}.{o.Parent?.Name}.{o.Name}";
}

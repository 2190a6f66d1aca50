namespace Stellan.DataBind;

/// <summary>Shows one group of objects if a flag is true, and another group if it is false.</summary>
internal static class ActiveStates
{
    /// <summary>
    /// Shows and hides the objects. Null entries are skipped; if a name is given, a warning with this name is logged for each.
    /// </summary>
    public static void Set(bool flag, SceneObject?[] onTrue, SceneObject?[] onFalse, string? warnAs = null)
    {
        Set(onTrue, flag, "activeOnTrue", warnAs);
        Set(onFalse, !flag, "activeOnFalse", warnAs);
    }

    private static void Set(SceneObject?[] objects, bool isActive, string arrayName, string? warnAs)
    {
        foreach (var o in objects)
        {
            if (o != null) o.ActiveSelf = isActive;
            else if (warnAs != null) Debug.LogWarning($"{warnAs} has a null GameObject in {arrayName}.");
        }
    }
}

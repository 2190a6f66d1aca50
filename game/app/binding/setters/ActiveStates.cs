namespace Stellan.DataBind;

/// <summary>Shows some objects for true and others for false.</summary>
internal static class ActiveStates
{
    /// <summary>Null entries are skipped; with a name given, each is warned about.</summary>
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

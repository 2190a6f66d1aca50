namespace Stellan.Beta;

/// <summary>A dungeon, before a party goes there.</summary>
public static class UIDungeonDetailPopup
{
    /// <summary>The open one.</summary>
    public static AbstractUICanvas? I => null;
}

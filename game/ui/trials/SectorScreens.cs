namespace Stellan.Beta;

/// <summary>The special places that are entered level by level.</summary>
public enum SectorType
{
    Unknown = -1,
    Mine = 0,
    Tower = 1,
    Hall = 2,
    Sanctum = 3,
    HallNightmare = 100,
    SanctumNightmare = 101,
}

/// <summary>A special place with its levels and its fee.</summary>
public sealed class UISectorDisplay
{
    /// <summary>It is open.</summary>
    public static bool IsValid => false;

    public static UISectorDisplay? I => null;

    public SectorType SectorType => SectorType.Unknown;
}

/// <summary>The trial for gold.</summary>
public sealed class UIGoldDisplay
{
    /// <summary>It is open.</summary>
    public static bool IsValid => false;
}

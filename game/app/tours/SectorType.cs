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

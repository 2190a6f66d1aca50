namespace Stellan.Beta;

/// <summary>A moment in local time.</summary>
public struct PresetTime
{
    /// <summary>Part of the date or the time of day.</summary>
    [Authored] public int year, month, day, hour, minute, second;

    /// <summary>Returns the moment in UTC.</summary>
    public readonly DateTime ToDateTime() => new DateTime(year, month, day, hour, minute, second, DateTimeKind.Local).ToUniversalTime();
}

namespace Stellan.Beta;

/// <summary>A moment by the clock on the wall.</summary>
public struct PresetTime
{
    /// <summary>One part of the date.</summary>
    [Authored] public int year, month, day, hour, minute, second;

    /// <summary>The same moment in UTC.</summary>
    public readonly DateTime ToDateTime() => new DateTime(year, month, day, hour, minute, second, DateTimeKind.Local).ToUniversalTime();
}

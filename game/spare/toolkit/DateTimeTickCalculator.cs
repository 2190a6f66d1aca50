namespace Stellan.Beta;

/// <summary>Converts a time into the text by which dates are stored, and back. Helps authors who write such data.</summary>
public sealed class DateTimeTickCalculator : Asset
{
    /// <summary>The time to convert, in local time.</summary>
    [Authored] public PresetTime time = new() { year = 2020, month = 1, day = 1 };

    /// <summary>The stored date to convert.</summary>
    [Authored] public string tick = "";

    public string result { get; private set; } = "";

    public void ToTickString() => result = time.ToDateTime().ToTickString();

    public void ToDateTime() => result = tick.ToTickDateTime().ToString(CultureInfo.InvariantCulture);
}

namespace Stellan.Beta;

/// <summary>Turns a moment into the text that stored dates have, and back, for whoever writes such data.</summary>
public sealed class DateTimeTickCalculator : Asset
{
    /// <summary>A moment by the clock on the wall.</summary>
    [Authored] public PresetTime time = new() { year = 2020, month = 1, day = 1 };

    /// <summary>A stored date.</summary>
    [Authored] public string tick = "";

    public string result { get; private set; } = "";

    public void ToTickString() => result = time.ToDateTime().ToTickString();

    public void ToDateTime() => result = tick.ToTickDateTime().ToString(CultureInfo.InvariantCulture);
}

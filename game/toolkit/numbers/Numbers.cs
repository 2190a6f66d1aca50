namespace Stellan.DataBind;

/// <summary>Reads the kinds of numbers that contexts publish.</summary>
internal static class Numbers
{
    /// <summary>False, and 0, for anything but an int, a long or a float.</summary>
    public static bool TryRead(object? value, out float number)
    {
        (bool isNumber, number) = value switch
        {
            int n => (true, n),
            long n => (true, n),
            float n => (true, n),
            _ => (false, 0f),
        };
        return isNumber;
    }
}

namespace Stellan.DataBind;

/// <summary>Reads the types of numbers that contexts provide.</summary>
internal static class Numbers
{
    /// <summary>Reads an int, a long or a float. Returns false and 0 for anything else.</summary>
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

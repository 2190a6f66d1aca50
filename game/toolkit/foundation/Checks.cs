/// <summary>Required value of a flag.</summary>
public enum BoolCheckType
{
    False = 0,
    True = 1,
    Ignore = 2,
}

public static class BoolExtensions
{
    /// <summary>
    /// Ignore, like an undefined value, reaches the last arm and so matches both true and false.
    /// </summary>
    public static bool Matches(this BoolCheckType type, bool value) => type switch { BoolCheckType.True => value, BoolCheckType.False => !value, _ => true };
}

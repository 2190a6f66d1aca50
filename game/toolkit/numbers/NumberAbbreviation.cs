namespace Corvane.EngineTools
{
    /// <summary>One unit of short number texts: 1,500 becomes "2K".</summary>
    public struct NumberAbbreviation(double factor, string format)
    {
        /// <summary>From this value on the unit is used; numbers are divided by it.</summary>
        [Authored] public double factor = factor;

        /// <summary>A number format with the unit's letter.</summary>
        [Authored] public string format = format;

        public static NumberAbbreviation Thousands { get; } = new(1e3, "0K");
        public static NumberAbbreviation Millions { get; } = new(1e6, "0M");
        public static NumberAbbreviation Billions { get; } = new(1e9, "0B");
        public static NumberAbbreviation Trillions { get; } = new(1e12, "0T");

        /// <summary>The largest unit first.</summary>
        public static IReadOnlyList<NumberAbbreviation> Common { get; } = [Trillions, Billions, Millions, Thousands];

        /// <summary>The same with a decimal: "1.5K".</summary>
        public static IReadOnlyList<NumberAbbreviation> Tenths { get; } = [.. Common.Select(static a => new NumberAbbreviation(a.factor, a.format.Replace("0", "0.#", StringComparison.Ordinal)))];

        public readonly string Format(int number) => Format((double)number);

        public readonly string Format(float number) => Format((double)number);

        public readonly string Format(double number) => (number / factor).ToString(format, CultureInfo.InvariantCulture);
    }
}

/// <summary>Picks the first unit of a table that fits.</summary>
public static class NumberAbbreviationExtensions
{
    public static string Format(this IReadOnlyList<NumberAbbreviation> abbreviations, int number) => Find(abbreviations, number) ?? number.ToString(CultureInfo.InvariantCulture);

    public static string Format(this IReadOnlyList<NumberAbbreviation> abbreviations, float number) => Find(abbreviations, number) ?? number.ToString(CultureInfo.InvariantCulture);

    public static string Format(this IReadOnlyList<NumberAbbreviation> abbreviations, double number) => Find(abbreviations, number) ?? number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Rounded down to a tenth of its unit, so that nobody reads more than there is.</summary>
    public static string FormatDown(this IReadOnlyList<NumberAbbreviation> abbreviations, double number)
    {
        double factor = abbreviations.FirstOrDefault(a => a.factor <= number).factor;
        return Format(abbreviations, factor > 0 ? number - number % (factor / 10) : number);
    }

    /// <summary>The same rounded up: nobody pays more than he has read.</summary>
    public static string FormatUp(this IReadOnlyList<NumberAbbreviation> abbreviations, double number)
    {
        double tenth = abbreviations.FirstOrDefault(a => a.factor <= number).factor / 10;
        return Format(abbreviations, tenth > 0 ? Math.Ceiling(number / tenth) * tenth : number);
    }

    private static string? Find(IReadOnlyList<NumberAbbreviation> abbreviations, double number)
    {
        // By index: damage numbers come here a hundred times a second.
        for (int i = 0; i < abbreviations.Count; i++)
            if (abbreviations[i].factor <= Math.Abs(number)) return abbreviations[i].Format(number);
        return null;
    }
}

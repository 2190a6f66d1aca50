namespace Corvane.EngineTools
{
    /// <summary>A unit of abbreviated numbers: 1,500 becomes "2K".</summary>
    public struct NumberAbbreviation(double factor, string format)
    {
        /// <summary>Smallest number for which the unit is used. Numbers are divided by it.</summary>
        [Authored] public double factor = factor;

        /// <summary>Format of the divided number, with the unit's letter.</summary>
        [Authored] public string format = format;

        public static NumberAbbreviation Thousands { get; } = new(1e3, "0K");
        public static NumberAbbreviation Millions { get; } = new(1e6, "0M");
        public static NumberAbbreviation Billions { get; } = new(1e9, "0B");
        public static NumberAbbreviation Trillions { get; } = new(1e12, "0T");

        /// <summary>All units without decimals, the largest first.</summary>
        public static IReadOnlyList<NumberAbbreviation> Common { get; } = [Trillions, Billions, Millions, Thousands];

        /// <summary>The same units with one decimal, such as "1.5K".</summary>
        public static IReadOnlyList<NumberAbbreviation> Tenths { get; } = [.. Common.Select(static a => new NumberAbbreviation(a.factor, a.format.Replace("0", "0.#", StringComparison.Ordinal)))];

        public readonly string Format(int number) => Format((double)number);

        public readonly string Format(float number) => Format((double)number);

        public readonly string Format(double number) => (number / factor).ToString(format, CultureInfo.InvariantCulture);
    }
}

/// <summary>Formats numbers with the first unit of a list that isn't too large.</summary>
public static class NumberAbbreviationExtensions
{
    public static string Format(this IReadOnlyList<NumberAbbreviation> abbreviations, int number) => Find(abbreviations, number) ?? number.ToString(CultureInfo.InvariantCulture);

    public static string Format(this IReadOnlyList<NumberAbbreviation> abbreviations, float number) => Find(abbreviations, number) ?? number.ToString(CultureInfo.InvariantCulture);

    public static string Format(this IReadOnlyList<NumberAbbreviation> abbreviations, double number) => Find(abbreviations, number) ?? number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Rounds down to a tenth of the unit, so that players never see more than they have.</summary>
    public static string FormatDown(this IReadOnlyList<NumberAbbreviation> abbreviations, double number)
    {
        double factor = abbreviations.FirstOrDefault(a => a.factor <= number).factor;
        return Format(abbreviations, factor > 0 ? number - number % (factor / 10) : number);
    }

    /// <summary>Rounds up to a tenth of the unit, so that players never pay more than they see.</summary>
    public static string FormatUp(this IReadOnlyList<NumberAbbreviation> abbreviations, double number)
    {
        double tenth = abbreviations.FirstOrDefault(a => a.factor <= number).factor / 10;
        return Format(abbreviations, tenth > 0 ? Math.Ceiling(number / tenth) * tenth : number);
    }

    private static string? Find(IReadOnlyList<NumberAbbreviation> abbreviations, double number)
    {
        // A loop by index allocates no memory. Damage numbers call this method a hundred times a second.
        for (int i = 0; i < abbreviations.Count; i++)
            if (abbreviations[i].factor <= Math.Abs(number)) return abbreviations[i].Format(number);
        return null;
    }
}

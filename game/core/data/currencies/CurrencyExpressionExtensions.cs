/*
 * Turns reward data into CurrencyExpression objects, merges two lists of them, writes them to a
 * log text and credits them to the player's currencies. The list overloads go through Each, which
 * converts one entry at a time. Amounts leave here through ValueFiltered, so a bonus is already
 * included when they are merged or paid. ToLog and Merge reuse static buffers, so neither may run
 * on two threads at once.
 */
using System.Text;

/// <summary>Converts authored rewards into amounts, adds them up and pays them.</summary>
public static class CurrencyExpressionExtensions
{
    private static readonly StringBuilder Builder = new();
    private static readonly OrderedDictionary<Currency, long> MergeBuffer = [];

    /// <summary>
    /// The constructor looks the currency up by the definition's id in CurrencyFactory, so the
    /// factory must already hold an instance for it.
    /// </summary>
    public static CurrencyExpression ToCurrencyExpression(this PromotableRewardDefinition data, int level) => new(data.currency, data.GetPromotedAmount(level));

    /// <summary>
    /// AmountFiltered already includes AmountBonus, so the result has a bonus factor of 0: a base
    /// of 100 and a bonus of 20 become a plain 120.
    /// </summary>
    public static CurrencyExpression ToCurrencyExpression(this RewardDefinition data) => new(data.Currency, data.AmountFiltered);

    /// <summary>Returns null if there are no entries.</summary>
    public static CurrencyExpression[]? ToCurrencyExpression(this IReadOnlyDictionary<string, int>? data) => Each(data, static p => new CurrencyExpression(p.Key, p.Value));

    /// <summary>Returns null if there are no entries.</summary>
    public static CurrencyExpression[]? ToCurrencyExpression(this IReadOnlyList<PromotableRewardDefinition>? data, int level) => Each(data, r => r.ToCurrencyExpression(level));

    /// <summary>Returns null if there are no entries.</summary>
    public static CurrencyExpression[]? ToCurrencyExpression(this IReadOnlyList<RewardDefinition>? data) => Each(data, static r => r.ToCurrencyExpression());

    /// <summary>
    /// Null gives the short "empty" text, while a list without entries gives a heading with the
    /// count 0.
    /// </summary>
    public static string ToLog(this IReadOnlyList<CurrencyExpression>? data, string context)
    {
        if (data == null) return (context.Length > 0 ? context + " " : "") + "empty currency expression.";
        Builder.Clear().Append(context).Append(' ').Append(data.Count).AppendLine(" currency expression(s).");
        foreach (var expression in data) Builder.AppendLine(expression.ToString());
        return Builder.ToString();
    }

    /// <summary>Adds up two lists into one amount for each currency. The first list must not contain a currency twice.</summary>
    public static CurrencyExpression[] Merge(IReadOnlyList<CurrencyExpression> x, IReadOnlyList<CurrencyExpression> y)
    {
        // Also drops entries that a call left behind when it threw halfway, for example on a
        // duplicate in x.
        MergeBuffer.Clear();
        foreach (var expression in x) MergeBuffer.Add(expression.Currency, expression.ValueFiltered);
        foreach (var expression in y)
        {
            // A currency that is missing from x leaves sum at 0 and is appended, so the result
            // keeps the order of x, followed by the new ones of y.
            MergeBuffer.TryGetValue(expression.Currency, out long sum);
            MergeBuffer[expression.Currency] = sum + expression.ValueFiltered;
        }
        // The sums are longs and are capped only here. Bonuses are now part of the base: 100 with
        // a factor of 0.25 plus a plain 50 gives a base of 175 with a factor of 0.
        CurrencyExpression[] merged = [.. MergeBuffer.Select(static p => new CurrencyExpression(p.Key, Amounts.Cap(p.Value)))];
        MergeBuffer.Clear();
        return merged;
    }

    public static void Receive(this CurrencyExpression expression) => expression.Currency.AddAmount(expression.ValueFiltered);

    /// <summary>
    /// For a null list the comparison with a null count is false, so nothing is paid.
    /// </summary>
    public static void Receive(this IReadOnlyList<CurrencyExpression>? expressions)
    {
        for (int i = 0; i < expressions?.Count; i++) expressions[i].Receive();
    }

    public static void Receive(this IReadOnlyList<CurrencyExpression>? expressions, Vector3 position) => expressions.Receive();

    /// <summary>
    /// Null and empty input both give null, so callers have a single case to check.
    /// </summary>
    private static CurrencyExpression[]? Each<T>(IReadOnlyCollection<T>? data, Func<T, CurrencyExpression> convert) => data is { Count: > 0 } ? [.. data.Select(convert)] : null;
}

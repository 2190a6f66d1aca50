using System.Globalization;
using System.Text.RegularExpressions;

namespace Autoplay;

/// <summary>Amounts as a player reads them.</summary>
internal static partial class Amounts
{
    /// <summary>How far above a currency's picture its number may stand.</summary>
    private const int MostSteps = 2;

    /// <summary>All numbers that can be read, as they are written.</summary>
    public static HashSet<string> ReadPages() =>
        [.. Witness.Open.SelectMany(static c => c.Owner.AllBelow<Label>(false)).SelectMany(static l => Read(l.Text))];

    /// <summary>The numbers beside a currency's picture; null where it has none.</summary>
    public static HashSet<string>? ReadPrice(SceneObject button, string currency)
    {
        var icon = CurrencyFactory.Instance.Instances[currency].Definition.icon;
        if (icon == null || button.AllBelow<Image>(false).Find(i => i.Sprite == icon)?.Owner is not { } place) return null;
        for (int i = 0; i < MostSteps && place != button; i++)
        {
            place = place.Parent!;
            if (place.AllBelow<Label>(false).SelectMany(static l => Read(l.Text)).ToHashSet() is { Count: > 0 } numbers) return numbers;
        }
        return null;
    }

    /// <summary>Long amounts are written short.</summary>
    public static bool Say(this HashSet<string> numbers, long amount)
    {
        var currencies = CurrencyFactory.Instance;
        string[] ways = [$"{amount:N0}", $"{amount}", currencies.ToAbbreviatedString((int)amount), currencies.ToAbbreviatedPrice((int)amount)];
        return ways.Any(numbers.Contains);
    }

    private static IEnumerable<string> Read(string text) => Number().Matches(text).Select(static m => m.Value.TrimEnd('.', ','));

    [GeneratedRegex(@"\d[\d,.]*[A-Z]*")]
    private static partial Regex Number();
}

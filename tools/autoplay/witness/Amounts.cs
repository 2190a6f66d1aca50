using System.Globalization;
using System.Text.RegularExpressions;

namespace Autoplay;

/// <summary>Finds amounts of currencies in the texts on the screen.</summary>
internal static partial class Amounts
{
    /// <summary>Number of levels in the tree by which a number may be above its currency's picture.</summary>
    private const int MostSteps = 2;

    /// <summary>Returns all numbers on the open pages, as they are written.</summary>
    public static HashSet<string> ReadPages() =>
        [.. Witness.Open.SelectMany(static c => c.Owner.AllBelow<Label>(false)).SelectMany(static l => Read(l.Text))];

    /// <summary>Returns the numbers beside a currency's picture on the button; null if there are none.</summary>
    public static HashSet<string>? ReadPrice(SceneObject button, string currency)
    {
        var icon = CurrencyFactory.Instance.Instances[currency].Definition.icon;
        if (icon == null || button.AllBelow<Image>(false).Find(i => i.Sprite?.Path == icon.Path)?.Owner is not { } place) return null;
        for (int i = 0; i < MostSteps && place != button; i++)
        {
            place = place.Parent!;
            if (place.AllBelow<Label>(false).SelectMany(static l => Read(l.Text)).ToHashSet() is { Count: > 0 } numbers) return numbers;
        }
        return null;
    }

    /// <summary>Returns whether the amount is among the numbers, written in full or abbreviated.</summary>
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

using Wendmoor.Fablewick.UI.Views;

namespace Stellan.Beta;

/// <summary>
/// The part of the question before "Raise all" that says what the lanes gain, what it costs, and what would be missing afterwards.
/// </summary>
public sealed class UIRaiseQuestion : Component
{
    /// <summary>Says what the lanes gain.</summary>
    [Authored(Required = true)] public Label gains;

    /// <summary>Shows a currency and how much of it is spent. Copied for each currency.</summary>
    [Authored(Required = true)] public RewardView price;

    /// <summary>Contains the copies for the currencies.</summary>
    [Authored(Required = true)] public SceneObject prices;

    /// <summary>Says what would be missing afterwards. Hidden if nothing would be.</summary>
    [Authored(Required = true)] public Label lack;

    internal void Show(string gainsKey, RiseForecast forecast, RiseBill bill)
    {
        if (forecast.Gains.Count == 0) gains.SetKey("Upgrade.NoGains");
        else gains.SetKey(gainsKey, string.Join(", ", forecast.Gains));
        prices.DestroyChildren();
        foreach (var currency in bill.Currencies) price.Copy(prices).Show(new CurrencyExpression(currency, bill.CountOf(currency)));
        lack.Owner.ActiveSelf = forecast.Lack != "";
        lack.Text = forecast.Lack;
    }
}

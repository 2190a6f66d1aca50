using Wendmoor.Fablewick.UI.Views;

namespace Stellan.Beta;

/// <summary>In the question before "Raise all": what the lanes gain by it, what it takes, and what they would lack afterwards.</summary>
public sealed class UIRaiseQuestion : Component
{
    /// <summary>Says what it brings.</summary>
    [Authored(Required = true)] public Label gains;

    /// <summary>A currency and how much of it goes.</summary>
    [Authored(Required = true)] public RewardView price;

    /// <summary>All of these are put into it.</summary>
    [Authored(Required = true)] public SceneObject prices;

    /// <summary>Says what would be missing; gone when nothing is.</summary>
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

namespace Stellan.Beta;

/// <summary>
/// Shows how much a product with the lanes' earnings brings now. The amount changes when a lane wins, so it is updated regularly: the
/// player gets what the text says.
/// </summary>
public sealed class UIOfflineAmount : Component
{
    /// <summary>Shows the amount. When left out, the first label on or below the object.</summary>
    [Authored] public Label? label;

    /// <summary>Says how many hours of absence would bring as much. Hidden if it is less than one.</summary>
    [Authored(Required = true)] public Label worth;

    private readonly Ticker _looks = new(0.5);

    protected override void OnReset() => label ??= Owner.GetBelow<Label>();

    protected override void OnEnable() => _looks.Hurry();

    protected override void OnFrame()
    {
        if (!_looks.Tick()) return;
        var reward = Owner.GetAbove<ProductContextHolder>()?.AssetInstance?.Reward as OfflineProductReward;
        int amount = reward?.Amount ?? 0;
        double hours = reward == null ? 0 : SettingHub.I.OfflineReward.GetHours(reward.offlineCurrency, amount);
        label!.Text = reward == null ? "" : $"{amount:N0}";
        worth.Owner.ActiveSelf = hours >= 1;
        worth.Text = Localization.Get("Away.Worth", hours.ToString("0.#", CultureInfo.InvariantCulture));
    }
}

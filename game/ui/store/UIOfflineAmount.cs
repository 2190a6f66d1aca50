namespace Stellan.Beta;

/// <summary>How much a product with the lanes' earnings brings now. A lane that wins meanwhile changes it: what is read is what comes.</summary>
public sealed class UIOfflineAmount : Component
{
    /// <summary>Shows it; the nearest one below when left out.</summary>
    [Authored] public Label? label;

    /// <summary>Shows how many hours away would bring as much; hidden where it is less than one.</summary>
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

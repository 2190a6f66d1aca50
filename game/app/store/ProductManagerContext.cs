/*
 * Offers the monthly delivery to bound views as named values and one action, worked out from the
 * product module when they are read. The module binds itself when the app starts playing, and its
 * onPropertyChanged then triggers the refresh. Until the server time is known, the values avoid
 * day counts and use fixed fallbacks.
 */
namespace Stellan.DataBind;

/// <summary>Provides the amount that the monthly delivery has waiting and its remaining time.</summary>
public sealed class ProductManagerContext() : AbstractManagerContext<ProductManagerContext, ProjectManager.ProductModule>(Table)
{
    /// <summary>
    /// DeliveredAmount falls back to one day: at 50 per day, 3 waiting days give 150, but none
    /// waiting or an unknown clock gives 50.
    /// </summary>
    private static readonly ContextTable<ProductManagerContext> Table = new()
    {
        Values =
        {
            { "IsDeliverActive", static c => c.IsClockKnown ? c.Module.DaysSinceCollected(out int _) || c.Module.DaysBeforeExpire(out int _) : c.Module.IsDeliveryActive },
            { "HasDeliveredGem", static c => c.IsClockKnown && c.Module.DaysSinceCollected(out int _) },
            { "DaysSinceCollected", static c => c.IsClockKnown ? c.DaysSinceCollected : "0" },
            { "DeliveredAmount", static c => SettingHub.I.Product.gemDeliveryAmount * (c.IsClockKnown && c.Module.DaysSinceCollected(out int days) ? days : 1) },
            { "DaysBeforeExpire", static c => c.IsClockKnown ? c.DaysBeforeExpire : "?" },
        },
        Actions =
        {
            { "GrantDeliveredGem", static c => c.Module.GrantDeliveredGem() },
        },
    };

    private bool IsClockKnown => ProjectManager.I.ServerTime.UtcNow > DateTime.MinValue;

    private object DaysSinceCollected => Module.DaysSinceCollected(out int days) ? days : 0;

    private object DaysBeforeExpire => Module.DaysBeforeExpire(out int days) ? days : 0;

    protected override void Follow(ProjectManager.ProductModule module, Action refresh) => module.onPropertyChanged += refresh;
}

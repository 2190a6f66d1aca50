/*
 * Exposes an offer's state to data binding under string keys, through one static table whose
 * entries read from the context passed to them. PopupAssetInstance calls Bind once its saved
 * values are loaded. From then on its onPropertyChanged, raised about once a second while the
 * offer runs, triggers Refresh.
 */
namespace Stellan.DataBind;

/// <summary>Provides an offer's name, pictures and remaining time.</summary>
public sealed class PopupAssetInstanceContext() : TableContext<PopupAssetInstanceContext>(Table)
{
    /// <summary>
    /// IsImminent switches to the return warning at the second showing, just where GetEnd switches
    /// to the return duration.
    /// </summary>
    private static readonly ContextTable<PopupAssetInstanceContext> Table = new()
    {
        Constants =
        {
            { "Version", static c => c.Offer.Version },
            { "Type", static c => c.Offer.conditionType.ToString() },
            { "Icon", static c => c.Offer.Asset.icon },
            { "Image", static c => c.Offer.Asset.image },
            { "HeaderColor", static c => c.Offer.Asset.headerColor },
            { "BodyColor", static c => c.Offer.Asset.bodyColor },
            { "NameKey", static c => c.Offer.Asset.nameKey },
            { "DescriptionKey", static c => c.Offer.Asset.descriptionKey },
        },
        Values =
        {
            { "IsStart", static c => c.Offer.IsStart },
            { "TimeLeft", static c => TextOf(c.Offer.TimeLeft) },
            { "EndTime", static c => c.Offer.ExpireDateTime },
            { "IsImminent", static c => c.Offer.TimeLeft.TotalMinutes < (c.Offer.IsStart ? c.Offer.Asset.warningDuration : c.Offer.Asset.returnWarningDuration) },
            { "InvokeCount", static c => c.Offer.InvokeCount },
            { "ShowCount", static c => c.Offer.ShowCount },
            { "PurchaseCount", static c => c.Offer.PurchaseCount },
        },
        Actions =
        {
            { "OpenPopup", static c => c.Offer.OpenPopup() },
            { "BufferPopup", static c => c.Offer.BufferPopup() },
            { "FastForward", static c => c.Offer.FastForward() },
        },
    };

    private PopupAssetInstance? _offer;

    public override string ID => _offer?.ID ?? "";

    /// <summary>
    /// Null until Bind, so no table entry may be evaluated earlier.
    /// </summary>
    private PopupAssetInstance Offer => _offer!;

    public void Bind(PopupAssetInstance offer)
    {
        _offer = offer;
        offer.onPropertyChanged += () => Refresh();
        // Values loaded before the handler was added raised no Refresh here.
        Refresh();
    }

    /// <summary>Returns the time as hours and minutes or, in the last hour, as minutes and seconds.</summary>
    internal static string TextOf(TimeSpan time)
    {
        // Negative for an offer that never began, or until the next one-second check ends an
        // expired one.
        if (time < TimeSpan.Zero) return "00:00";
        // TotalHours includes whole days: 26 hours 5 minutes gives "26:05", whereas Hours would be
        // 2.
        int hours = (int)time.TotalHours;
        return hours > 0 ? $"{hours:D2}:{time.Minutes:D2}" : $"{time.Minutes:D2}:{time.Seconds:D2}";
    }
}

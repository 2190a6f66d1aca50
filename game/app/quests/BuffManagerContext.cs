/*
 * Exposes a BuffModule under string keys, with values read from the module and its two windows'
 * owners, First and Advertisement. BuffModule.Activate binds the context once the saved data
 * exists, and the module's change event then drives refresh.
 */
namespace Stellan.DataBind;

/// <summary>Provides which blessings are active, and when they end.</summary>
public sealed class BuffManagerContext() : AbstractManagerContext<BuffManagerContext, StellanManager.BuffModule>(Table)
{
    /// <summary>
    /// The ActivateTime values hold the end of a blessing, not its start. The Advertiesment keys
    /// cover only the advert's blessing, while IsGoldActive, IsExpActive and IsSpeedActive are also
    /// true during the free one.
    /// </summary>
    private static readonly ContextTable<BuffManagerContext> Table = new()
    {
        Values =
        {
            { "IsHighlighted", static c => c.Module.IsHighlighted },
            { "IsFirstAccessible", static c => c.Module.First.IsAccessible },
            { "FirstActivateTime", static c => c.Module.First.ActivateTime },
            { "IsFirstActive", static c => c.Module.First.IsActive },
            { "GoldActivateTime", static c => c.Module.Advertisement.GoldActivateTime },
            { "ExpActivateTime", static c => c.Module.Advertisement.ExpActivateTime },
            { "SpeedActivateTime", static c => c.Module.Advertisement.SpeedActivateTime },
            { "IsGoldAdvertiesmentActive", static c => c.Module.Advertisement.IsGoldActive },
            { "IsExpAdvertiesmentActive", static c => c.Module.Advertisement.IsExpActive },
            { "IsSpeedAdvertiesmentActive", static c => c.Module.Advertisement.IsSpeedActive },
            { "IsGoldActive", static c => c.Module.IsGoldActive },
            { "IsExpActive", static c => c.Module.IsExpActive },
            { "IsSpeedActive", static c => c.Module.IsSpeedActive },
            { "HasAlert", static c => c.Module.HasAlert },
        },
        Actions =
        {
            { "OpenPopup", static c => c.Module.OpenPopup() },
            { "ActivateFirst", static c => c.Module.First.Invoke() },
        },
    };

    /// <summary>
    /// A blessing that runs out writes nothing, so this event comes from the module's check, about
    /// once a second.
    /// </summary>
    protected override void Follow(StellanManager.BuffModule module, Action refresh) => module.onPropertyChanged += refresh;
}

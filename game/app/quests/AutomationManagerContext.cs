/*
 * Exposes an AutomationModule under string keys: two constants from the settings, values read from
 * the module, and actions that call it. The module binds the context in its Activate, after
 * creating its saved data, and Follow then ties refresh to the events that report changes.
 */
namespace Stellan.DataBind;

/// <summary>Provides the state of the level-up button and of the switch for automatic trials.</summary>
public sealed class AutomationManagerContext() : AbstractManagerContext<AutomationManagerContext, StellanManager.AutomationModule>(Table)
{
    /// <summary>
    /// The advert's duration is in minutes, as the module passes it to TimeSpan.FromMinutes.
    /// Dividing by 60f keeps fractions of an hour, so 90 minutes gives 1.5, where an integer
    /// division would give 1.
    /// </summary>
    private static readonly ContextTable<AutomationManagerContext> Table = new()
    {
        Constants =
        {
            { "TrialAdvertisementDuration", static _ => SettingHub.I.GameStage.advertisementAutoTryDuration },
            { "TrialAdvertisementHours", static _ => SettingHub.I.GameStage.advertisementAutoTryDuration / 60f },
        },
        Values =
        {
            { "IsLevelUpHighlighted", static c => c.Module.IsLevelUpHighlighted },
            { "IsTrialHighlighted", static c => c.Module.IsTrialHighlighted },
            { "HasTrialAlert", static c => c.Module.HasTrialAlert },
            { "IsTrialAdvertisementAvailable", static c => c.Module.IsTrialAdvertisementAvailable },
            { "IsTrialUnlocked", static c => c.Module.IsTrialUnlocked },
            { "IsTrialKnown", static c => c.Module.IsTrialUnlocked || ProjectManager.I.UI.IsLimitLevelUpUnlocked },
            { "IsTrialActive", static c => c.Module.IsTrialActive },
            { "IsTrialAutomated", static c => c.Module.IsTrialAutomated },
        },
        Actions =
        {
            { "OnLevelUpClick", static c => c.Module.OnLevelUpClick() },
            { "OnLevelUpPressDown", static c => c.Module.OnLevelUpPress(true) },
            { "OnLevelUpPressUp", static c => c.Module.OnLevelUpPress(false) },
            { "OpenBossTryPackagePopup", static c => c.Module.OpenBossTryPackagePopup() },
            { "OnTrialClick", static c => c.Module.OnTrialClick() },
        },
    };

    protected override void Follow(StellanManager.AutomationModule module, Action refresh)
    {
        module.onPropertyChanged += refresh;
        // IsTrialKnown also reads IsLimitLevelUpUnlocked from the UI, whose changes the module's
        // own event doesn't report.
        ProjectManager.I.UI.onPropertyChanged += refresh;
    }
}

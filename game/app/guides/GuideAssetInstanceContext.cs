/*
 * Publishes one goal to the interface as named constants, values and actions. One static table
 * serves all contexts, because its delegates receive the context and reach the goal through
 * Instance. Bind ties the goal's change callback to Refresh, so Instance has to be set before Bind
 * is called.
 */
namespace Wendmoor.Fablewick;

/// <summary>Shows a goal, and lets the player navigate to it and take its reward.</summary>
public sealed class GuideAssetInstanceContext() : TableContext<GuideAssetInstanceContext>(Table)
{
    /// <summary>
    /// RewardIcon reads the reward definition only for an amount above 0, as it may be null
    /// otherwise. Index is stored from 0 and shown from 1. An active goal starts as IsAchievable;
    /// once achieved it is IsCompletable instead, and once complete it is neither.
    /// </summary>
    private static readonly ContextTable<GuideAssetInstanceContext> Table = new()
    {
        Constants =
        {
            { "TitleKey", static c => c.Instance.Asset.decoration.titleKey },
            { "DescKey", static c => c.Instance.Asset.decoration.descriptionKey },
            { "TypeID", static c => c.Instance.typeId },
            { "Condition", static c => c.Instance.Condition },
            { "RewardIcon", static c => c.Instance.rewardAmount > 0 ? c.Instance.Asset.spec.rewardDefinition!.icon : null },
            { "RewardAmount", static c => c.Instance.rewardAmount },
            { "HasTale", static c => c.Instance.Asset.spec.isDialogueUnlock },
            { "TomorrowKey", static c => c.Instance.Asset.spec.data.TomorrowKey },
            { "HasNavigation", static c => c.Instance.HasNavigation },
            { "ComesByItself", static c => c.Instance is { HasNavigation: false, Asset.spec.category: ContentCategory.Guide } },
        },
        Values =
        {
            { "Icon", static c => c.Instance.Icon },
            { "IsActive", static c => c.Instance.IsActive },
            { "Index", static c => c.Instance.Index + 1 },
            { "IsAchievable", static c => c.Instance is { IsActive: true, IsAchieved: false } },
            { "IsOutOfKeys", static c => c.Instance is { IsActive: true, IsAchieved: false, Asset.spec.data.IsOutOfKeys: true } },
            { "IsAchieved", static c => c.Instance.IsAchieved },
            { "IsCompletable", static c => c.Instance is { IsAchieved: true, IsComplete: false } },
            { "IsComplete", static c => c.Instance.IsComplete },
            { "Max", static c => c.Instance.Max },
            { "Value", static c => c.Instance.Value },
        },
        Actions =
        {
            { "ShowError", static c => UIMessageOverlay.ShowRefusal(c.Instance.Asset.decoration.errorKey) },
            { "Navigate", static c => c.Instance.Navigate() },
            { "Invoke", static c => c.Instance.Invoke() },
            { "Achieve", static c => c.Instance.Achieve() },
            { "Complete", static c => c.Instance.Complete() },
        },
    };

    public override string ID => Instance.ID;

    /// <summary>
    /// Set only in an object initializer. The table's delegates use it without a null check.
    /// </summary>
    internal GuideAssetInstance Instance { get; init; } = null!;

    /// <summary>
    /// The argument must be the goal in Instance, because the table reads that one. Each call adds
    /// another handler.
    /// </summary>
    public void Bind(GuideAssetInstance instance)
    {
        instance.onPropertyChanged += () => Refresh();
        // Covers the state that the goal already had before the handler was added.
        Refresh();
    }
}

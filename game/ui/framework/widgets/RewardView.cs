namespace Wendmoor.Fablewick.UI.Views;

/// <summary>A reward: its picture and how much.</summary>
public sealed class RewardView : Component;

public static class RewardViewExtensions
{
    public static void Set(this IReadOnlyList<RewardView> views, IReadOnlyList<CurrencyExpression>? rewards) { }
}

/// <summary>Fills rows with the rewards that a template names.</summary>
public sealed class RewardDefinitionCollectionSetter : Component
{
    /// <summary>The rows.</summary>
    [Authored] public RewardView[] rewardViews = [];

    public void Set(IReadOnlyList<RewardDefinition>? rewards) => rewardViews.Set(rewards?.Select(static r => r.ToCurrencyExpression()).ToArray());
}

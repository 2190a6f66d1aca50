namespace Wendmoor.Fablewick.UI.Views;

/// <summary>A screen with views for the rewards of a stage.</summary>
public interface IRewardViewContainer
{
    bool HasKillRewardViews { get; }
    IReadOnlyList<RewardView> KillRewardViews { get; }
    bool HasVictoryRewardViews { get; }
    IReadOnlyList<RewardView> VictoryRewardViews { get; }
    bool HasDefeatRewardViews { get; }
    IReadOnlyList<RewardView> DefeatRewardViews { get; }
}

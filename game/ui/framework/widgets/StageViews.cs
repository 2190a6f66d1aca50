namespace Wendmoor.Fablewick.UI.Views;

/// <summary>A screen with rows for what a stage pays.</summary>
public interface IRewardViewContainer
{
    bool HasKillRewardViews { get; }
    IReadOnlyList<RewardView> KillRewardViews { get; }
    bool HasVictoryRewardViews { get; }
    IReadOnlyList<RewardView> VictoryRewardViews { get; }
    bool HasDefeatRewardViews { get; }
    IReadOnlyList<RewardView> DefeatRewardViews { get; }
}

namespace Stellan.Beta;

/// <summary>Says how many duels win the session, and what the winner gets at best.</summary>
public sealed class ArenaStakes : Component
{
    /// <summary>Shows these words.</summary>
    [Authored(Required = true)] public Label text;

    protected override void OnStart()
    {
        var (mine, rivals) = Owner.GetAbove<UIArenaPopup>() is { } duels ? (duels.Registry.PlayerScore, duels.Registry.RivalScore) : Owner.GetAbove<UIArenaExpeditionPopup>()!.Scores;
        var tier = ArenaTier.GetTier(mine)!;
        tier.GetVictoryScore(mine, rivals, ProjectManager.I.Arena.Slots.Count(), 0, out long best);
        tier.GetVictoryRewards(mine, rivals, out var rewards);
        text.Text = Localization.Get("Arena.Stakes", best - mine, rewards?.Sum(static r => r.ValueFiltered) ?? 0);
    }
}

namespace Stellan.Beta;

/// <summary>
/// Shows on the map what a land means for the lane that is to travel: its earnings while the player is away, and the recommended score.
/// </summary>
public sealed class UILandOutlook : Component
{
    /// <summary>Shown once lanes earn while the game is closed.</summary>
    [Authored(Required = true)] public SceneObject earnings;

    /// <summary>Shows the earnings per hour.</summary>
    [Authored(Required = true)] public Label pay;

    /// <summary>Shows the recommended score for the land's level, and the score of the lane's party.</summary>
    [Authored(Required = true)] public Label advised;

    private Colour? _inReach;

    protected override void OnStart() => Refresh();

    /// <summary>Updates the texts for the lane that the map was opened for.</summary>
    public void Refresh()
    {
        if (Owner.GetAbove<UIGameStageSelectDisplay>() is not { } map || Owner.GetAbove<UIWorldGameStageNode>()?.GameStage is not { } stage) return;
        var level = stage.Definition.GetLevel(stage.LevelIndex);
        var inReach = _inReach ??= advised.Colour;
        var goal = StagePosition.FindGoal(stage);
        var boss = goal.BossVariantCount == 0 ? FindBoss(stage, level) : null;
        int score = goal.RecommendedBattleScore, own = PartyWorth.ScoreAt(goal, map.GameSlot.GetCharacters());
        earnings.ActiveSelf = LandPay.IsOpen;
        string earned = LandPay.Write(level);
        // A land begins about as hard as the previous one is where parties get stuck, so that both can pay the same.
        pay.Text = map.GameSlot.GetStageLevel() is { } now && now.StageId != level.StageId && LandPay.Write(now) == earned
            ? Localization.Get("Travel.PaysAlike") : Localization.Get("Travel.Pays", earned);
        // After a defeat, a party goes on at a lower level than the highest one reached, which the land's name shows. The text names the
        // level at which the lane would really begin.
        string from = Localization.Get(goal.StageLevel < stage.LevelAhead ? "Travel.From" : "Common.Level", goal.StageLevel + 1);
        advised.Text = Localization.Get(goal.StageLevel != level.StageLevel ? "Travel.AdvisedBoss" : boss != null ? "Travel.AdvisedBoth" : "Travel.Advised",
            $"{own:N0}", $"{score:N0}", $"{boss?.RecommendedBattleScore:N0}", from);
        advised.Colour = ScoreOutlook.ColourOf(own, score, inReach, isOnDark: true);
    }

    /// <summary>Returns the next boss level of the land that has never been won, or null if there is none.</summary>
    private static GameStageLevel? FindBoss(GameStage stage, GameStageLevel from)
    {
        for (int i = from.StageLevel + 1; i <= stage.Definition.LevelLimit; i++)
            if (stage.Definition.GetLevel(i) is { BossVariantCount: > 0 } boss && !boss.IsLevelCleared()) return boss;
        return null;
    }
}

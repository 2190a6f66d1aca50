namespace Stellan.Beta;

/// <summary>What awaits a lane in a land, where it is to travel: what it earns there while the player is away, and how strong it should be.</summary>
public sealed class UILandOutlook : Component
{
    /// <summary>Shown once lanes earn while the game is closed.</summary>
    [Authored(Required = true)] public SceneObject earnings;

    /// <summary>An hour's earnings.</summary>
    [Authored(Required = true)] public Label pay;

    /// <summary>The battle score that the land's level asks for, and the lane's own.</summary>
    [Authored(Required = true)] public Label advised;

    private Colour? _inReach;

    protected override void OnStart() => Refresh();

    /// <summary>The map shows the way for another lane.</summary>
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
        // Lands go on where the one before was at its walls, and then pay alike.
        pay.Text = map.GameSlot.GetStageLevel() is { } now && now.StageId != level.StageId && LandPay.Write(now) == earned ? Localization.Get("Travel.PaysAlike") : Localization.Get("Travel.Pays", earned);
        // A beaten party has led the land back: whoever goes there begins below the level that its name shows, and reads so.
        string from = Localization.Get(goal.StageLevel < stage.LevelAhead ? "Travel.From" : "Common.Level", goal.StageLevel + 1);
        advised.Text = Localization.Get(goal.StageLevel != level.StageLevel ? "Travel.AdvisedBoss" : boss != null ? "Travel.AdvisedBoth" : "Travel.Advised", $"{own:N0}", $"{score:N0}", $"{boss?.RecommendedBattleScore:N0}", from);
        advised.Colour = ScoreOutlook.ColourOf(own, score, inReach, isOnDark: true);
    }

    /// <summary>The next one that was never beaten.</summary>
    private static GameStageLevel? FindBoss(GameStage stage, GameStageLevel from)
    {
        for (int i = from.StageLevel + 1; i <= stage.Definition.LevelLimit; i++)
            if (stage.Definition.GetLevel(i) is { BossVariantCount: > 0 } boss && !boss.IsLevelCleared()) return boss;
        return null;
    }
}

namespace Stellan.DataBind;

/// <summary>Provides what a lane's card and page show about the progress of its party.</summary>
internal static class LaneProgressEntries
{
    public static ContextValues<LaneProgress> All { get; } = new()
    {
        // Exactly one of these values is true: "NeedsParty", "NeedsFight" and so on.
        { [.. Enum.GetValues<NeedKind>().Select(static kind => new ContextValue<NeedKind, bool>($"Needs{kind}", ContextValues<NeedKind>.Always, need => need == kind))], static l => l.Need },
        { "IsWaiting", static l => l.IsWaiting },

        // The level ahead, and the party's score beside the recommended one, which is 0 if nothing is left to win.
        { "LevelAhead", static l => l.Ahead?.StageLevel + 1 ?? 0 },
        { "IsBossAhead", static l => l.Ahead is { BossVariantCount: > 0 } },
        { "AdvisedScore", static l => l is { IsLandDone: false, Ahead: { } level } ? level.RecommendedBattleScore : 0 },
        { "ScoreHere", static l => l.ScoreAt(l.Ahead) },
        // If the party has just lost, its score isn't quite enough, however high it is.
        { "ScoreHereColour", static l => l.HasLost && l.IsInReach(l.Ahead) ? Palette.Find("Narrow") : ColourAt(l, l.Ahead) },
        { "NeedsAdvice", static l => l.NeedsAdvice },

        { "HasBoss", static l => l.Boss != null },
        { "IsBossHard", static l => l.Boss is { } boss && !l.IsInReach(boss) },
        { "IsBossRetry", static l => l.Boss is { } boss && boss.GetStage()!.LevelMax == boss.StageLevel },
        { "HasBossDifficulty", static l => StageLevelEntries.Difficulty(l.Boss) != null },
        { "BossDifficultyIcon", static l => StageLevelEntries.Difficulty(l.Boss)?.icon },
        // The last boss of a won land, for a party that has fallen back to a lower level and has grown since.
        { "HasBossAgain", static l => l.IsLandDone && l.IsInReach(l.Position.ProgressTrial) },

        // How far the party has come. This number never falls, wherever the party fights now.
        { "LevelReached", static l => l.Land != null ? l.LevelReached + 1 : 0 },
        { "IsTraining", static l => l is { IsBack: true, IsLandDone: false, LosesHere: false } },
        { "LosesHere", static l => l.LosesHere },
        { "EarnsBelow", static l => l is { IsBack: true, IsLandDone: true } },

        { "IsLandDone", static l => l.IsLandDone },
        { "HasGuardian", static l => l.Guardian != null },
        { "HasLandBefore", static l => l.Position.LandBefore != null },
        { "IsBestHere", static l => LaneDestination.IsBestHere(l) },
        { "SlotState", static l => l.State },
    };

    /// <summary>Returns the colour for the party's score, which is shown beside the recommended one.</summary>
    public static Colour ColourAt(LaneProgress lane, GameStageLevel? level) => ScoreOutlook.ColourOf(lane.ScoreAt(level), level?.RecommendedBattleScore ?? 0);
}

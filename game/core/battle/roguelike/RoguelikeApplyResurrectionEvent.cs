/// <summary>Members of a run's party stand again.</summary>
public readonly record struct RoguelikeApplyResurrectionEvent(IReadOnlyList<RoguelikeApplyResurrectionTargetData> Data);

/// <summary>One who stands again, with the part of health before and after.</summary>
public readonly record struct RoguelikeApplyResurrectionTargetData(string Id, float prev, float next);

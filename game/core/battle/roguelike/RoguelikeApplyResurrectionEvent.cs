/// <summary>Reports that fallen members of an expedition's party have been revived.</summary>
public readonly record struct RoguelikeApplyResurrectionEvent(IReadOnlyList<RoguelikeApplyResurrectionTargetData> Data);

/// <summary>A revived hero, with the part of its full health before and after (0 to 1).</summary>
public readonly record struct RoguelikeApplyResurrectionTargetData(string Id, float prev, float next);

using Corvane.EngineTools.Assets.ContextAssets;

/// <summary>Queries on lanes.</summary>
public static class GameSlotExtensions
{
    public static bool IsTourSlot(GameSlot slot) => GameSlotDefinitionExtensions.IsTourSlot(slot.Definition);

    public static bool IsArenaSlot(GameSlot slot) => GameSlotDefinitionExtensions.IsArenaSlot(slot.Definition);

    /// <summary>
    /// Returns the text key of the place where the lane's heroes are: the current level for a tour, the lane's own name for others.
    /// </summary>
    public static string GetPlaceNameKey(this GameSlot slot) => IsTourSlot(slot) && slot.GetStageLevel() is { } level ? level.NameKey : slot.Definition.NameKey;

    /// <summary>Returns whether the lane's party is fighting a boss that hasn't been beaten before.</summary>
    public static bool FightsNewBoss(this GameSlot slot) =>
        slot.Manager is { IsPlaying: true, IsFinished: false, StageLevel: { BossVariantCount: > 0 } level } && !level.IsLevelCleared();
}

/// <summary>Queries on what a lane is used for. A lane without a context has no use.</summary>
public static class GameSlotDefinitionExtensions
{
    public static bool IsTourSlot(GameSlotDefinition slot) => Is(slot, GameSlotFactory.Instance.tourContext);
    public static bool IsTrialSlot(GameSlotDefinition slot) => Is(slot, GameSlotFactory.Instance.trialContext);
    public static bool IsArenaSlot(GameSlotDefinition slot) => Is(slot, GameSlotFactory.Instance.arenaContext);
    public static bool IsRoguelikeSlot(GameSlotDefinition slot) => Is(slot, GameSlotFactory.Instance.roguelikeContext);

    private static bool Is(GameSlotDefinition slot, SimpleContextAsset context) => slot.Context != null && slot.Context.Is(context);
}

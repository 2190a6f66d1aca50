using Corvane.EngineTools.Assets.ContextAssets;

/// <summary>What a lane is for, and trading places.</summary>
public static class GameSlotExtensions
{
    public static bool IsTourSlot(GameSlot slot) => GameSlotDefinitionExtensions.IsTourSlot(slot.Definition);

    public static bool IsArenaSlot(GameSlot slot) => GameSlotDefinitionExtensions.IsArenaSlot(slot.Definition);

    /// <summary>Where its heroes are, as home names it: a lane by its land, anything else by its own name.</summary>
    public static string GetPlaceNameKey(this GameSlot slot) => IsTourSlot(slot) && slot.GetStageLevel() is { } level ? level.NameKey : slot.Definition.NameKey;

    /// <summary>It stands against a boss whom nobody has beaten yet.</summary>
    public static bool FightsNewBoss(this GameSlot slot) =>
        slot.Manager is { IsPlaying: true, IsFinished: false, StageLevel: { BossVariantCount: > 0 } level } && !level.IsLevelCleared();

    /// <summary>Each lane gets the other's party.</summary>
    public static void SwapCharacters(this GameSlot slot, GameSlot otherSlot)
    {
        string?[] own = [.. slot.CharacterIds], others = [.. otherSlot.CharacterIds];
        slot.ResetCharacters();
        slot.SetCharacterIds(others);
        otherSlot.ResetCharacters();
        otherSlot.SetCharacterIds(own);
    }
}

/// <summary>What a lane is for. One without context is for nothing.</summary>
public static class GameSlotDefinitionExtensions
{
    public static bool IsTourSlot(GameSlotDefinition slot) => Is(slot, GameSlotFactory.Instance.tourContext);
    public static bool IsTrialSlot(GameSlotDefinition slot) => Is(slot, GameSlotFactory.Instance.trialContext);
    public static bool IsArenaSlot(GameSlotDefinition slot) => Is(slot, GameSlotFactory.Instance.arenaContext);
    public static bool IsRoguelikeSlot(GameSlotDefinition slot) => Is(slot, GameSlotFactory.Instance.roguelikeContext);

    private static bool Is(GameSlotDefinition slot, SimpleContextAsset context) => slot.Context != null && slot.Context.Is(context);
}

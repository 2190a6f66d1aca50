namespace Wendmoor.Fablewick;

/// <summary>
/// Limits saved levels, grades and amounts to what the current tables contain. An update may have shortened a table, and older games must
/// still load.
/// </summary>
public static class SavedLimits
{
    /// <summary>Queues the limits. They are applied as soon as the saved data is there, before anything is calculated from it.</summary>
    public static void Enqueue()
    {
        CurrencyFactory.Instance.EnqueueInternalPolyFill(LimitAll(CurrencyFactory.Instance, LimitCurrency));
        CharacterFactory.Instance.EnqueueInternalPolyFill(LimitAll(CharacterFactory.Instance, LimitCharacter));
        ItemFactory.Instance.EnqueueInternalPolyFill(LimitAll(ItemFactory.Instance, LimitItem));
        CollectibleFactory.Instance.EnqueueInternalPolyFill(LimitAll(CollectibleFactory.Instance, LimitCollectible));
        CollectibleFactory.Instance.EnqueueInternalPolyFill(LimitAll(CollectibleFactory.Instance, SumUpCollectible));
        GameStageFactory.Instance.EnqueueInternalPolyFill(LimitAll(GameStageFactory.Instance, LimitStage));
        GameSlotFactory.Instance.EnqueueInternalPolyFill(LimitAll(GameSlotFactory.Instance, LimitSlot));
    }

    public static void LimitCurrency(Currency currency) => Limit(currency, CurrencySaveData.AmountKey, Currency.AmountMax);

    public static void LimitCharacter(Character character)
    {
        Limit(character, CharacterSaveData.LevelKey, CharacterLevelTable.Instance.GetLevelMax());
        Limit(character, CharacterSaveData.GradeKey, CharacterGradeTable.Instance.GetGradeMax());
        Limit(character, CharacterSaveData.LimitLevelKey, CharacterLimitLevelTable.Instance.GetLevelMax());
        Limit(character, CharacterSaveData.ElementLevelKey, CharacterElementLevelTable.Instance.GetLevelMax());
        Limit(character, CharacterSaveData.ElementLevelUpTryCountKey, CharacterElementLevelTable.Instance.GetTryCountMax());
        int most = CharacterSkillLevelTable.Instance.GetLevelMax();
        var levels = character.SaveData.li;
        for (int i = 0; i < levels?.Count; i++)
            if (levels[i] < 0 || levels[i] > most) levels[i] = Told(character.Id, $"skill {i}", levels[i], Math.Clamp(levels[i], 0, most));
    }

    public static void LimitItem(Item item)
    {
        bool isArtifact = item.Definition.category == ItemCategory.Artifact;
        Limit(item, ItemSaveData.LevelKey, isArtifact ? ArtifactLevelTable.Instance.GetLevelMax() : ItemLevelTable.Instance.GetLevelMax());
        Limit(item, ItemSaveData.GradeKey, ItemGradeTable.Instance.GetGradeMax());
        Limit(item, ItemSaveData.LimitLevelKey, ItemLimitLevelTable.Instance.GetLevelMax());
    }

    public static void LimitCollectible(Collectible collectible)
    {
        Limit(collectible, CollectibleSaveData.Levelkey, CollectibleExtensions.LevelLimit(collectible));
        Limit(collectible, CollectibleSaveData.StackKey, Currency.AmountMax);
        Limit(collectible, CollectibleSaveData.StackTotalKey, Currency.AmountMax);
    }

    /// <summary>
    /// Sets the level of the collectible for a race, a job or the like to the sum of its characters' levels, because each of those levels
    /// raises it by one.
    /// </summary>
    public static void SumUpCollectible(Collectible collectible)
    {
        if (CollectibleExtensions.IsCharacterCollectible(collectible)) return;
        int sum = CollectibleFactory.Instance.Instances.Values
            .Where(c => CollectibleExtensions.GetCharacterMetaIds(c.Definition.target.Id)?.Contains(collectible.Definition.target.Id) == true).Sum(static c => c.Level);
        if (collectible.Level != sum) collectible.SetInt(CollectibleSaveData.Levelkey, Told(collectible.Id, CollectibleSaveData.Levelkey, collectible.Level, sum));
    }

    public static void LimitStage(GameStage stage)
    {
        int last = stage.Definition.LevelLimit;
        Limit(stage, GameStageSaveData.LevelIndexKey, last);
        Limit(stage, GameStageSaveData.LevelMaxKey, last);
        Limit(stage, GameStageSaveData.LevelClearedKey, last, -1);
        // Nothing unlocks a stage or a level that is open from the beginning, and nothing locks it.
        Limit(stage, GameStageSaveData.LevelLockKey, int.MaxValue, stage.Definition.levelLock);
        if (stage.Definition.isUnlocked && !stage.IsUnlocked) stage.SetBool(GameStageSaveData.IsUnlockedKey, true);
    }

    /// <summary>Limits the level of a lane's stage. A lane without a stage keeps its level of -1.</summary>
    public static void LimitSlot(GameSlot slot)
    {
        if (GameStageFactory.Instance.Definitions.TryGetValue(slot.StageId, out var stage)) Limit(slot, GameSlotSaveData.StageLevelIndexKey, stage.LevelLimit);
    }

    private static IEnumerator<Wait?> LimitAll<TFactory, TInstance, TDefinition>(AbstractInstanceFactoryKeyValueBased<TFactory, TInstance, TDefinition> factory, Action<TInstance> limit)
        where TFactory : AbstractInstanceFactoryKeyValueBased<TFactory, TInstance, TDefinition>
        where TInstance : AbstractInstanceKeyValueBased<TFactory, TInstance, TDefinition>, new()
        where TDefinition : AbstractInstanceDefinitionKeyValueBased<TDefinition>
    {
        foreach (var instance in factory.Instances.Values) limit(instance);
        yield break;
    }

    private static void Limit<TFactory, TInstance, TDefinition>(AbstractInstanceKeyValueBased<TFactory, TInstance, TDefinition> thing, string key, int most, int least = 0)
        where TFactory : AbstractInstanceFactoryKeyValueBased<TFactory, TInstance, TDefinition>
        where TInstance : AbstractInstanceKeyValueBased<TFactory, TInstance, TDefinition>, new()
        where TDefinition : AbstractInstanceDefinitionKeyValueBased<TDefinition>
    {
        int saved = thing.GetInt(key, least), allowed = Math.Clamp(saved, least, Math.Max(least, most));
        if (saved != allowed) thing.SetInt(key, Told(thing.Id, key, saved, allowed));
    }

    private static int Told(string id, string what, int saved, int allowed)
    {
        Log.Warning($"[{nameof(SavedLimits)}] {id}: {what} = {saved} doesn't fit and becomes {allowed}");
        return allowed;
    }
}

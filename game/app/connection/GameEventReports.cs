/*
 * Turns game messages into analytics events. Two sets of subscriptions, each with its own start
 * and end method, lead to handlers that pick an event name and its parameters; Report passes these
 * to SendEvent. Some handlers filter first: currencies by their tracking flags, play results by
 * the flags of the stage level, character levels by segment. Character grades, levels and tiers
 * are read from CharacterFactory as the message is handled, while skill levels come from the
 * message.
 */
namespace Wendmoor.Fablewick;

// Reports game events to analytics automatically.
public sealed partial class AnalyticsManager : IPingReceiver
{
    private const string Advertisement = "advertisement_play", CharacterSummon = "character_summon", ItemSummon = "item_summon";

    /// <summary>
    /// Kept apart from StellanSubscriptions, so that either group can end while the other goes on.
    /// </summary>
    private PingSubscriptions QuenmarshSubscriptions => field ??= new(this);

    private PingSubscriptions StellanSubscriptions => field ??= new(this);

    public void InitializeQuenmarshEvents()
    {
        QuenmarshSubscriptions.Listen<AppReadyEvent>(OnAppReady);
        QuenmarshSubscriptions.Listen<CurrencyEarnedEvent>(OnCurrencyEarned);
        QuenmarshSubscriptions.Listen<CurrencyConsumedEvent>(OnCurrencyConsumed);
        QuenmarshSubscriptions.Listen<GameSlotUnlockedEvent>(OnSlotUnlocked);
        QuenmarshSubscriptions.Listen<GameStageUnlockedEvent>(OnStageUnlocked);
        QuenmarshSubscriptions.Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
        QuenmarshSubscriptions.Listen<GameStageConqueredEvent>(OnStageConquered);
        QuenmarshSubscriptions.Listen<CharacterCreatedEvent>(OnCharacterCreated);
        QuenmarshSubscriptions.Listen<CharacterLevelChangedEvent>(OnCharacterLevelChanged);
        QuenmarshSubscriptions.Listen<CharacterLimitLevelUpEvent>(OnCharacterLimitLevelUp);
        QuenmarshSubscriptions.Listen<CharacterElementLevelUpEvent>(OnCharacterElementLevelUp);
        QuenmarshSubscriptions.Listen<CharacterSkillLevelUpEvent>(OnCharacterSkillLevelUp);
        QuenmarshSubscriptions.Listen<CharacterUpgradeEvent>(OnCharacterUpgrade);
    }

    public void DeinitializeQuenmarshEvents() => QuenmarshSubscriptions.End();

    public void InitializeStellanEvents()
    {
        StellanSubscriptions.Listen<GuideComplete>(OnGuideComplete);
        StellanSubscriptions.Listen<QuestComplete>(OnQuestComplete);
        StellanSubscriptions.Listen<MarketPurchaseComplete>(OnMarketPurchase);
        StellanSubscriptions.Listen<AdvertisementPlayComplete>(OnAdvertisementPlay);
        StellanSubscriptions.Listen<CharacterSummonComplete>(OnCharacterSummon);
        StellanSubscriptions.Listen<ItemSummonComplete>(OnItemSummon);
        StellanSubscriptions.Listen<CollectibleCollectionLevelUpComplete>(OnCollectionLevelUp);
    }

    public void DeinitializeStellanEvents() => StellanSubscriptions.End();

    /// <summary>Returns the id without the part after "@", which says where an object is stored and isn't needed in reports.</summary>
    private static string KindOf(string id) => id.Split('@')[0];

    private bool OnAppReady(AppReadyEvent _)
    {
        // Tests one bit of the flags, so a currency with both Interval and OnEarn is kept too. The
        // list is taken from the currencies that exist when this message arrives.
        Currencies = [.. CurrencyFactory.Instance.Instances.Values.Where(static c => (c.Definition.trackingType & CurrencyDefinition.TrackingType.Interval) != 0)];
        return true;
    }

    private bool OnCurrencyEarned(CurrencyEarnedEvent e) => ReportCurrency(EventData.EventNames.CurrencyEarn, e.CurrencyId, e.Change, CurrencyDefinition.TrackingType.OnEarn);

    private bool OnCurrencyConsumed(CurrencyConsumedEvent e) => ReportCurrency(EventData.EventNames.CurrencyConsume, e.CurrencyId, e.Change, CurrencyDefinition.TrackingType.OnConsume);

    private bool ReportCurrency(string eventName, string currencyId, int change, CurrencyDefinition.TrackingType type)
    {
        // An unknown id and a currency without the flag both end here with false. A currency that
        // has just OnEarn, for example, has its gains reported and its expenses dropped.
        if (!CurrencyFactory.Instance.Instances.TryGetValue(currencyId, out var currency) || (currency.Definition.trackingType & type) == 0) return false;
        // Change is taken from the message, but Amount is the balance at the time of handling.
        return Report(eventName,
        [
            new(EventData.ParamNames.CurrencyId, currencyId),
            new EventData(EventData.ParamNames.Change, (long)change),
            new EventData(EventData.ParamNames.Amount, (long)currency.Amount),
        ]);
    }

    private bool OnSlotUnlocked(GameSlotUnlockedEvent e) => Report(EventData.EventNames.GameSlotUnlock, [new(EventData.ParamNames.GameSlotId, e.GameSlotId)]);

    private bool OnStageUnlocked(GameStageUnlockedEvent e) => Report(EventData.EventNames.GameStageUnlock, [new(EventData.ParamNames.GameStageId, e.GameStageId)]);

    private bool OnStageConquered(GameStageConqueredEvent e) => Report(EventData.EventNames.GameStageConquer, [new(EventData.ParamNames.GameStageId, e.GameStageId)]);

    private bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        // A play without a stage level is not reported. TrackVictory decides for a won play and
        // TrackDefeat for a lost one, so a level can report the one and not the other.
        if (e.GameStageLevel is { } level && (e.IsVictory ? level.TrackVictory : level.TrackDefeat))
            Report(e.IsVictory ? EventData.EventNames.GameStageVictory : EventData.EventNames.GameStageDefeat,
                [new(EventData.ParamNames.GameSlotId, e.GameSlotId), new(EventData.ParamNames.GameStageId, level.StageId), new EventData(EventData.ParamNames.GameStageLevel, (long)level.StageLevel)]);
        return true;
    }

    private bool OnCharacterCreated(CharacterCreatedEvent e) => ReportCharacter(EventData.EventNames.CharacterCreated, e.CharacterId, EventData.ParamNames.Grade, static c => c.Grade);

    private bool OnCharacterLevelChanged(CharacterLevelChangedEvent e)
    {
        int size = characterLevelSegmentSize;
        // Lets the last level of each segment through: with a size of 10, level 9 leaves 9 and is
        // reported, level 10 leaves 0 and isn't, and the next is 19. A size of 1 reports each
        // level. Zero or less turns the filter off, and testing it first also avoids a division by
        // zero.
        if (size > 0 && e.CharacterLevel % size != size - 1) return false;
        // The filter used the level in the message; the reported one is read from the character.
        return ReportCharacter(EventData.EventNames.CharacterLevelUp, e.CharacterId, EventData.ParamNames.Level, static c => c.Level);
    }

    private bool OnCharacterLimitLevelUp(CharacterLimitLevelUpEvent e) =>
        ReportCharacter(EventData.EventNames.CharacterLevelLimitUp, e.CharacterId, EventData.ParamNames.LevelLimit, static c => c.LimitLevel);

    private bool OnCharacterElementLevelUp(CharacterElementLevelUpEvent e) =>
        ReportCharacter(EventData.EventNames.CharacterElementLevelUp, e.CharacterId, EventData.ParamNames.ElementLevel, static c => c.ElementLevel);

    private bool OnCharacterUpgrade(CharacterUpgradeEvent e) => ReportCharacter(EventData.EventNames.CharacterGradeUp, e.CharacterId, EventData.ParamNames.Grade, static c => c.Grade);

    /// <summary>
    /// Takes index and level from the message, so it can't use ReportCharacter, which adds one
    /// value read from the character.
    /// </summary>
    private bool OnCharacterSkillLevelUp(CharacterSkillLevelUpEvent e) => Report(EventData.EventNames.CharacterSkillLevelUp,
        [.. Describe(e.CharacterId), new EventData(EventData.ParamNames.SkillIndex, (long)e.SkillIndex), new EventData(EventData.ParamNames.SkillLevel, (long)e.SkillLevel)]);

    private bool OnGuideComplete(GuideComplete e)
    {
        Report("guide_complete", [new("guideid", e.assetID)]);
        // The message holds just the guide's id while the keys are assets, hence the search
        // through the pairs. Without a match, FirstOrDefault returns an empty pair whose Value is
        // null, and no second event is sent. Otherwise it follows guide_complete and has no
        // parameters.
        if (SettingHub.I.Analytics.guideEventData.FirstOrDefault(p => p.Key.ID == e.assetID).Value is { } name) SendEvent(name);
        return true;
    }

    /// <summary>
    /// KindOf cuts the id at the first "@": "daily@3" is reported as "daily", and an id without "@"
    /// stays whole.
    /// </summary>
    private bool OnQuestComplete(QuestComplete e) => Report("quest_complete", [new("questid", KindOf(e.questId))]);

    private bool OnMarketPurchase(MarketPurchaseComplete e) => Report("market_purchase", [new("type", e.type.ToString()), new("productId", KindOf(e.productId))]);

    private bool OnAdvertisementPlay(AdvertisementPlayComplete e) => Report(Advertisement,
    [
        // The two values have each other's meaning. They stay like this because existing reports are read that way.
        new("advertisement_state", ProjectManager.I.Advertisement.IsAdvertisementFree ? "view" : "skip"),
        new("unitid", e.unitId), new("host_type", e.hostType), new("host_id", KindOf(e.hostId)),
    ]);

    private bool OnCharacterSummon(CharacterSummonComplete e) => ReportSummon(CharacterSummon, e.summonType, e.summonId, e.summonCount);

    private bool OnItemSummon(ItemSummonComplete e) => ReportSummon(ItemSummon, e.summonType, e.summonId, e.summonCount);

    /// <summary>
    /// The message comes once for a whole LeveUpAll that succeeded, not for each entry; a refused
    /// one sends none.
    /// </summary>
    private bool OnCollectionLevelUp(CollectibleCollectionLevelUpComplete e) => Report("collectible_collection_levelup", [new("collection_id", e.raceId)]);

    private bool ReportSummon(string eventName, string type, string id, int count) =>
        Report(eventName, [new("summon_type", type), new("summon_id", id), new EventData("summon_count", (long)count)]);

    /// <summary>
    /// The character has to be in Instances already, because the indexer fails on an unknown id.
    /// </summary>
    private bool ReportCharacter(string eventName, string characterId, string paramName, Func<Character, int> getValue) =>
        Report(eventName, [.. Describe(characterId), new EventData(paramName, (long)getValue(CharacterFactory.Instance.Instances[characterId]))]);

    private static EventData[] Describe(string characterId)
    {
        var character = CharacterFactory.Instance.Instances[characterId];
        // A definition without a tier is reported as tier 0.
        return [new(EventData.ParamNames.CharacterId, character.Id), new EventData(EventData.ParamNames.Tier, (long)(character.Definition.tier?.level ?? 0))];
    }

    /// <summary>
    /// The result says that the event was handed to SendEvent, not that it was delivered.
    /// </summary>
    private bool Report(string eventName, EventData[] data)
    {
        SendEvent(eventName, data);
        return true;
    }
}

namespace Stellan.Beta;

// What modules, authored things and screens tell each other. Those of time, chat and the waiting layer stand with their senders.

public enum MarketProductType
{
    Loot = 0,
    Loft = 1,
    Ore = 2,
    Pub = 3,
    Smith = 4,
}

public enum UIEquipmentShrineType
{
    Weapon = 0,
    Armor = 1,
    Fixed = 2,
}

/// <summary>Buttons that guides show for a while.</summary>
public enum UIShowType
{
    Invasion = 100,
    Village = 200,
}

// Adverts, products and the market
public readonly record struct AdvertisementPlayComplete(string unitId, string hostType, string hostId);
public readonly record struct MarketPaymentComplete(MarketProductType type, string currencyId, int amount);
public readonly record struct MarketPurchaseComplete(MarketProductType type, string productId, int amount);
public readonly record struct PopupInvalidated(string assetInstanceID);
public readonly record struct PopupValidated(string assetInstanceID);

/// <summary>A product was paid; nothing is checked yet.</summary>
public readonly record struct ProductPurchaseComplete(string assetInstanceID);

/// <summary>The payment counts; nothing is granted yet.</summary>
public readonly record struct ProductValidateComplete(string assetInstanceID);

/// <summary>The rewards are granted; nothing is saved yet.</summary>
public readonly record struct ProductProcessComplete(string assetInstanceID, bool isRestore);

/// <summary>Everything about the purchase is saved.</summary>
public readonly record struct ProductFlushComplete(string assetInstanceID, bool isRestore);

// Summons and upgrades
public readonly record struct ArtifactSummonComplete(string summonType, string summonId, int summonCount);
public readonly record struct CharacterSummonComplete(string summonType, string summonId, int summonCount);
public readonly record struct ItemSummonComplete(string summonType, string summonId, int summonCount);
public readonly record struct CollectibleCollectionLevelUpComplete(string raceId);

/// <summary>What can be paid of one kind of upgrade may have changed.</summary>
public readonly record struct CharacterPropertyChanged(CharacterUpgradeType type);

/// <summary>What can be paid of one kind of upgrade may have changed.</summary>
public readonly record struct ItemPropertyChanged(ItemUpgradeType type);

public readonly record struct ArtifactPropertyChanged;
public readonly record struct CharacterContextCollectionPropertyChanged;
public readonly record struct ItemContextCollectionPropertyChanged;
public readonly record struct ArtifactContextCollectionPropertyChanged;
public readonly record struct LoadoutContextPropertyChanged(string LoadoutId);

// The story and its worlds
public readonly record struct DialogueCollectionPropertyChanged(string dialogueAssetId);
public readonly record struct DialogueGrantComplete(string dialogueAssetId);
public readonly record struct DialogueUnlockComplete(string dialogueAssetId);
public readonly record struct DialogueUnlockRequest(string dialogueAssetId);
public readonly record struct DimensionEnter(IWorld parent, int index);
public readonly record struct GameStageDimensionChangeComplete(int dimensionIndex);

/// <summary>Another event's world is shown instead of the running one's; -1: the running one's again.</summary>
public readonly record struct ConsoleDimensionOverride(int dimensionIndex);

// Guides
public readonly record struct GuideAchieve(string assetID, string assetInstanceID);
public readonly record struct GuideActivateBegin(string assetInstanceID);
public readonly record struct GuideActivateEnd(string assetInstanceID);
public readonly record struct GuideComplete(string assetID, string assetInstanceID);
public readonly record struct GuideDeactivateBegin(string assetInstanceID);
public readonly record struct GuideDeactivateEnd(string assetInstanceID);

// Quests
public readonly record struct QuestComplete(string questId);

// Screens
public readonly record struct UICharacterUpgradeDisplaySelect(Character? character);
public readonly record struct UIEquipmentShrineSelect(UIEquipmentShrineType type);
public readonly record struct UIItemUpgradeDisplaySelect(Item item);
public readonly record struct UIShowRequest(UIShowType showType, bool isShow);
public readonly record struct UITrialResultPopupRequested(bool isVictory, string stageId, int level);
public readonly record struct UIUnlockRequest(UILockType lockType, bool isUnlock);

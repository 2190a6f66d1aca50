namespace Stellan.Alpha;

/// <summary>Where a quest is shown, and what begins it anew.</summary>
public enum QuestCategory
{
    Normal = 0,
    Event = 1,
    Arena = 2,
    Roguelike = 3,
    Independent = 99,
    Special = 100,
}

public enum QuestType
{
    /// <summary>Begins anew each day.</summary>
    Daily = 0,

    /// <summary>Pays for each full bar and goes on.</summary>
    Repeat = 1,

    /// <summary>Pays once, or goes on with a higher goal.</summary>
    Achievement = 10,
}

/// <summary>A quest as it is authored: what it asks for and what it pays. The player's progress is its <see cref="AbstractQuest"/>.</summary>
public abstract class AbstractQuestAsset : AbstractAsset
{
    /// <summary>Another number begins the quest anew for everyone; also the title-data key of that number.</summary>
    [Authored] public string version = "0";

    /// <summary>What it pays; nothing when left out.</summary>
    [Authored] public CurrencyDefinition? rewardDefinition;

    /// <summary>How much of it each reward pays.</summary>
    [Authored] public int rewardAmount;

    /// <summary>An advert brings a second reward once the first was taken.</summary>
    [Authored] public bool hasAdvertisementReward;

    /// <summary>What the advert brings; counts only with hasAdvertisementReward.</summary>
    [Authored] public CurrencyDefinition? advertisementRewardDefinition;

    /// <summary>How much of it the advert brings.</summary>
    [Authored] public int advertisementRewardAmount;

    /// <summary>Text key: what is to be done.</summary>
    [Authored, TextKey] public string titleKey = "";

    /// <summary>Text key: how it is done.</summary>
    [Authored, TextKey] public string errorKey = "";

    /// <summary>The place on the map where it is done; nothing when left out.</summary>
    [Authored] public UIWorldUniqueNode.ItemType place;

    /// <summary>The feature that it needs. While that is closed, lists say so.</summary>
    [Authored] public UILockType lockType;

    public override string ID => Id;

    /// <summary>Text key: the feature is closed.</summary>
    public string? ClosedKey => lockType == UILockType.None ? null : $"System.Locked.{lockType}";

    public bool HasAdvertisementReward => HasReward && hasAdvertisementReward;

    public abstract QuestCategory Category { get; }

    public abstract QuestType Type { get; }

    /// <summary>The first goal; 0 for quests that count nothing.</summary>
    public abstract int Max { get; }

    public abstract bool HasReward { get; }

    /// <summary>The player's progress, not begun yet.</summary>
    public abstract AbstractQuest GetScript();
}

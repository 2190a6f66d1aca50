namespace Stellan.Alpha;

/// <summary>Determines where a quest is shown, and on which occasions it starts anew.</summary>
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
    /// <summary>Starts anew every day.</summary>
    Daily = 0,

    /// <summary>Pays a reward each time the goal is reached, and continues.</summary>
    Repeat = 1,

    /// <summary>Pays one reward, or continues with a higher goal.</summary>
    Achievement = 10,
}

/// <summary>
/// The authored data of a quest: what it asks for and its reward. The player's progress is in <see cref="AbstractQuest"/>.
/// </summary>
public abstract class AbstractQuestAsset : AbstractAsset
{
    /// <summary>
    /// Version of the quest: a number, or the title-data key of a number. When it changes, the quest starts anew for all players.
    /// </summary>
    [Authored] public string version = "0";

    /// <summary>Currency of the reward; none if left out.</summary>
    [Authored] public CurrencyDefinition? rewardDefinition;

    /// <summary>Amount of the reward.</summary>
    [Authored] public int rewardAmount;

    /// <summary>Whether an advert gives a second reward after the first one has been taken.</summary>
    [Authored] public bool hasAdvertisementReward;

    /// <summary>Currency of the advert's reward; used only with <see cref="hasAdvertisementReward"/>.</summary>
    [Authored] public CurrencyDefinition? advertisementRewardDefinition;

    /// <summary>Amount of the advert's reward.</summary>
    [Authored] public int advertisementRewardAmount;

    /// <summary>Text key of what has to be done.</summary>
    [Authored, TextKey] public string titleKey = "";

    /// <summary>Text key of how to do it.</summary>
    [Authored, TextKey] public string errorKey = "";

    /// <summary>The place on the map where it is done; none if left out.</summary>
    [Authored] public UIWorldUniqueNode.ItemType place;

    /// <summary>The feature that the quest needs. While it is locked, lists show that.</summary>
    [Authored] public UILockType lockType;

    public override string ID => Id;

    /// <summary>Text key of the message that the feature is locked.</summary>
    public string? ClosedKey => lockType == UILockType.None ? null : $"System.Locked.{lockType}";

    public bool HasAdvertisementReward => HasReward && hasAdvertisementReward;

    public abstract QuestCategory Category { get; }

    public abstract QuestType Type { get; }

    /// <summary>The first goal; 0 for quests that don't count anything.</summary>
    public abstract int Max { get; }

    public abstract bool HasReward { get; }

    /// <summary>Creates the object for the player's progress. It isn't initialised yet.</summary>
    public abstract AbstractQuest GetScript();
}

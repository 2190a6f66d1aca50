namespace Stellan.Alpha;

/// <summary>One of the player's quests, with its authored data, its progress and its context for screens.</summary>
public sealed class Quest : IStringIdentity, IPingSender
{
    public readonly AbstractQuestAsset asset;
    public readonly QuestCategory category;
    public readonly QuestType type;

    /// <summary>Called after each change of the progress.</summary>
    public Action? onPropertyChanged;

    public Quest(AbstractQuestAsset asset)
    {
        (this.asset, category, type) = (asset, asset.Category, asset.Type);
        Core = asset.GetScript();
    }

    public AbstractQuest Core { get; }

    public string AssetID => asset.Id;

    public string ID => asset.Id;

    /// <summary>Position among all quests, by which lists sort quests that are otherwise equal.</summary>
    public int Index { get; set; }

    /// <summary>The context for screens; null before <see cref="Initialize"/> and after <see cref="Deinitialize"/>.</summary>
    public QuestContext? Context { get; set; }

    public bool HasReward => Core.HasReward;

    public string? RewardID => Core.RewardID;

    public int RewardAmount => Core.RewardAmount;

    public bool HasAdvertisementReward => Core.HasAdvertisementReward;

    public string? AdvertisementRewardID => Core.AdvertisementRewardID;

    public int AdvertisementRewardAmount => Core.AdvertisementRewardAmount;

    /// <summary>Whether the goal has been reached.</summary>
    public bool IsAchieved => Core.IsAchieved;

    /// <summary>Whether the reward has been taken.</summary>
    public bool IsComplete => Core.IsComplete;

    public bool IsAdvertisementComplete => Core.IsAdvertisementComplete;

    /// <summary>Whether the quest can't be done now, because its feature is locked or the goal is out of reach.</summary>
    public bool IsClosed => Core.IsTooLate || (asset.lockType != UILockType.None && !IsAchieved && !ProjectManager.I.UI.Data[asset.lockType]);

    /// <summary>Text key of the reason.</summary>
    public string? ClosedKey => Core.IsTooLate ? Core.TooLateKey : asset.ClosedKey;

    public void Initialize(int index)
    {
        Index = index;
        Core.Initialize(this);
        Context = new QuestContext();
        Context.Initialize(this);
        PingSystem.Ping(this, new QuestInitialize(AssetID));
    }

    public void Deinitialize()
    {
        PingSystem.Ping(this, new QuestDeinitialize(AssetID));
        Context?.Deinitialize();
        Context = null;
        Core.Deinitialize();
    }

    public void ShowError() => Core.ShowError();

    public void Reset() => Core.Reset();

    public void Complete() => Core.Complete();

    public void CompleteAdvertisement() => Core.CompleteAdvertisement();

    public bool TrySettle(out CurrencyWrapper? reward) => Core.TrySettle(out reward);

    public bool TryAdvertisementSettle(out CurrencyWrapper? reward) => Core.TryAdvertisementSettle(out reward);
}

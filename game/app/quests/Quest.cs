namespace Stellan.Alpha;

/// <summary>One of the player's quests: what is authored, the progress, and what screens show of it.</summary>
public sealed class Quest : IStringIdentity, IPingSender
{
    public readonly AbstractQuestAsset asset;
    public readonly QuestCategory category;
    public readonly QuestType type;

    /// <summary>After every change of the progress.</summary>
    public Action? onPropertyChanged;

    public Quest(AbstractQuestAsset asset)
    {
        (this.asset, category, type) = (asset, asset.Category, asset.Type);
        Core = asset.GetScript();
    }

    public AbstractQuest Core { get; }

    public string AssetID => asset.Id;

    public string ID => asset.Id;

    /// <summary>Its place among all quests, which breaks ties in lists.</summary>
    public int Index { get; set; }

    /// <summary>Null before the beginning and after the end.</summary>
    public QuestContext? Context { get; set; }

    public bool HasReward => Core.HasReward;

    public string? RewardID => Core.RewardID;

    public int RewardAmount => Core.RewardAmount;

    public bool HasAdvertisementReward => Core.HasAdvertisementReward;

    public string? AdvertisementRewardID => Core.AdvertisementRewardID;

    public int AdvertisementRewardAmount => Core.AdvertisementRewardAmount;

    /// <summary>Its goal is reached.</summary>
    public bool IsAchieved => Core.IsAchieved;

    /// <summary>Its reward was taken.</summary>
    public bool IsComplete => Core.IsComplete;

    public bool IsAdvertisementComplete => Core.IsAdvertisementComplete;

    /// <summary>It can't be done: what it needs isn't open yet, or too few days are left.</summary>
    public bool IsClosed => Core.IsTooLate || (asset.lockType != UILockType.None && !IsAchieved && !ProjectManager.I.UI.Data[asset.lockType]);

    /// <summary>Text key: why.</summary>
    public string? ClosedKey => Core.IsTooLate ? "Quests.TooLate" : asset.ClosedKey;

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

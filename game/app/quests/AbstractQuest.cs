namespace Stellan.Alpha;

/// <summary>
/// The player's progress on one quest. A kind listens to the game and adds to the value; a value that reaches the goal
/// achieves the quest, and settling it pays. Everything is written through to the quest's record.
/// </summary>
public abstract partial class AbstractQuest(AbstractQuestAsset asset) : IPingReceiver
{
    private const string AdvertisementHost = "quest_complete";

    private int questVersion, currentValue, completeCount;
    private string additionalData = "";
    private bool isAchieved, isComplete, isAdvertisementComplete;

    public string AssetID => asset.Id;

    public string ID => asset.Id;

    /// <summary>The entry that it belongs to; null before the beginning and after the end.</summary>
    public Quest? Instance { get; private set; }

    /// <summary>What is saved.</summary>
    public QuestData? Data { get; private set; }

    private PingSubscriptions Subscriptions => field ??= new(this);

    public QuestCategory Category => Instance!.category;

    public QuestType Type => Instance!.type;

    public string TitleKey => asset.titleKey;

    public bool HasReward => asset.HasReward;

    public string? RewardID => HasReward ? asset.rewardDefinition?.Id : null;

    public int RewardAmount => HasReward ? asset.rewardAmount : 0;

    public bool HasAdvertisementReward => asset.HasAdvertisementReward;

    public string? AdvertisementRewardID => HasAdvertisementReward ? asset.advertisementRewardDefinition?.Id : null;

    public int AdvertisementRewardAmount => HasAdvertisementReward ? asset.advertisementRewardAmount : 0;

    public int QuestVersion
    {
        get => questVersion;
        private set => Change(ref questVersion, value, static (d, v) => d.QuestVersion = v);
    }

    /// <summary>May be above the goal until the quest is settled.</summary>
    public int CurrentValue
    {
        get => currentValue;
        protected set => Change(ref currentValue, value, static (d, v) => d.CurrentValue = v);
    }

    /// <summary>Whatever else a kind has to remember.</summary>
    public string AdditionalData
    {
        get => additionalData;
        protected set => Change(ref additionalData, value, static (d, v) => d.AdditionalData = v);
    }

    /// <summary>The goal is reached, and the quest was not begun anew since.</summary>
    public bool IsAchieved
    {
        get => isAchieved;
        protected set => Change(ref isAchieved, value, static (d, v) => d.IsAchieved = v);
    }

    /// <summary>The reward was taken, and nothing counts until the quest begins anew.</summary>
    public bool IsComplete
    {
        get => isComplete;
        protected set => Change(ref isComplete, value, static (d, v) => d.IsComplete = v);
    }

    public bool IsAdvertisementComplete
    {
        get => isAdvertisementComplete;
        private set => Change(ref isAdvertisementComplete, value, static (d, v) => d.IsAdvertisementComplete = v);
    }

    /// <summary>Rewards ever taken. It survives everything.</summary>
    public int CompleteCount
    {
        get => completeCount;
        private set => Change(ref completeCount, value, static (d, v) => d.CompleteCount = v);
    }

    /// <summary>The goal.</summary>
    public virtual int MaxValue => asset.Max;

    /// <summary>How many goals the value covers.</summary>
    public virtual int CompleteEstimate => MaxValue < 1 ? 0 : currentValue / MaxValue;

    /// <summary>It begins anew before the goal can be reached.</summary>
    public virtual bool IsTooLate => false;

    /// <summary>How many rewards the next settlement pays.</summary>
    public virtual int SettleCount => 1;

    public void Initialize(Quest entry)
    {
        Instance = entry;
        Data = new QuestData(this);
        Data.UpdateData();
        (questVersion, completeCount, currentValue, additionalData) = (Data.QuestVersion, Data.CompleteCount, Data.CurrentValue, Data.AdditionalData);
        (isAchieved, isComplete, isAdvertisementComplete) = (Data.IsAchieved, Data.IsComplete, Data.IsAdvertisementComplete);
        CheckVersion();
        OnInitialize();
    }

    public void Deinitialize()
    {
        OnDeinitialize();
        Subscriptions.End();
        (Data, Instance) = (null, null);
    }

    /// <summary>Tells the player how it is done.</summary>
    public void ShowError() => UIMessageOverlay.ShowRefusal(asset.errorKey);

    /// <summary>Begins anew. The number of rewards taken stays.</summary>
    public void Reset()
    {
        Clear();
        OnReset();
        PingSystem.Ping(Instance, new QuestReset(ID));
    }

    public void Achieve()
    {
        if (isAchieved) return;
        IsAchieved = true;
        OnAchieve();
        PingSystem.Ping(Instance, new QuestAchieve(ID));
    }

    /// <summary>Takes the reward.</summary>
    public void Complete()
    {
        if (TrySettle(out var reward) && reward != null) WrapperExtensions.Grant([reward], null, null, alwaysSaves: true);
    }

    /// <summary>Marks the reward as taken and hands it to the caller, who has to grant it.</summary>
    public bool TrySettle(out CurrencyWrapper? reward)
    {
        reward = null;
        if (!isAchieved || isComplete) return false;
        int count = SettleCount;
        CompleteCount = Saturate((long)completeCount + count);
        OnComplete(count);
        if (RewardID is { } id) reward = new CurrencyWrapper(id, Saturate((long)RewardAmount * count));
        PingSystem.Ping(Instance, new QuestComplete(ID));
        return true;
    }

    /// <summary>Plays the advert for the second reward.</summary>
    public void CompleteAdvertisement()
    {
        if (!CanCompleteAdvertisement()) return;
        if (!HasAdvertisementReward)
        {
            IsAdvertisementComplete = true;
            return;
        }
        new Bargain
        {
            Test = CanCompleteAdvertisement,
            Mark = () => IsAdvertisementComplete = true,
            Goods = [new CurrencyWrapper(AdvertisementRewardID!, AdvertisementRewardAmount)],
            OnGiven = () => PingSystem.Ping(Instance, new QuestAdvertisementComplete(ID)),
        }.BeginAfterAdvert(AdvertisementHost, ID);
    }

    /// <summary>As <see cref="TrySettle"/> for the advert's reward; only for players who have bought the adverts away.</summary>
    public bool TryAdvertisementSettle(out CurrencyWrapper? reward)
    {
        reward = null;
        if (!ProjectManager.I.Advertisement.IsAdvertisementFree || !CanCompleteAdvertisement()) return false;
        IsAdvertisementComplete = true;
        if (AdvertisementRewardID is { } id) reward = new CurrencyWrapper(id, AdvertisementRewardAmount);
        PingSystem.Ping(Instance, new QuestAdvertisementComplete(ID));
        return true;
    }

    /// <summary>Adds what a message is worth; below 0 it isn't meant. Values stop at the greatest number.</summary>
    protected internal void Count<TMessage>(Func<TMessage, int> worthOf) => Listen<TMessage>(message =>
    {
        if (isComplete || worthOf(message) is var worth && worth < 0) return false;
        Measure(Saturate((long)currentValue + worth));
        return true;
    });

    protected static int Saturate(long value) => (int)Math.Min(value, int.MaxValue);

    /// <summary>Hears a message until the quest ends.</summary>
    protected internal void Listen<TMessage>(MessageAction<TMessage> action, long order = 0) => Subscriptions.Listen(action, order);

    /// <summary>Sets the value, and achieves the quest when that is enough.</summary>
    protected void Measure(int value)
    {
        CurrentValue = value;
        if (IsGoalReached()) Achieve();
    }

    protected virtual bool IsGoalReached() => currentValue >= MaxValue;

    /// <summary>The record is loaded: the kind begins to listen.</summary>
    protected virtual void OnInitialize() { }

    protected virtual void OnDeinitialize() { }

    protected virtual void OnReset() { }

    protected virtual void OnAchieve() { }

    /// <summary>Rewards are being taken. Here the quest ends; kinds that go on replace this.</summary>
    /// <param name="count">So many at once.</param>
    protected virtual void OnComplete(int count)
    {
        CurrentValue = MaxValue;
        IsAchieved = true;
        IsComplete = true;
    }

    private bool CanCompleteAdvertisement() => Instance != null && isAchieved && !isAdvertisementComplete;

    /// <summary>Another version begins the quest anew.</summary>
    private void CheckVersion()
    {
        int version = FablewickTitleDatabase.GetVersion(asset.version, questVersion);
        if (version == questVersion) return;
        QuestVersion = version;
        Clear();
    }

    private void Clear()
    {
        CurrentValue = 0;
        IsAchieved = false;
        IsComplete = false;
        IsAdvertisementComplete = false;
        AdditionalData = "";
    }

    private void Change<T>(ref T field, T value, Action<QuestData, T> write)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        write(Data!, value);
        Instance?.onPropertyChanged?.Invoke();
    }
}

namespace Stellan.Alpha;

/// <summary>
/// The player's progress on a quest. Subclasses listen to the game and increase the value. When it reaches the goal, the quest is achieved
/// and its reward can be taken. All changes are written to the player's storage at once.
/// </summary>
public abstract partial class AbstractQuest(AbstractQuestAsset asset) : IPingReceiver
{
    private const string AdvertisementHost = "quest_complete";

    private int questVersion, currentValue, completeCount, _restarts;
    private string additionalData = "";
    private bool isAchieved, isComplete, isAdvertisementComplete;

    public string AssetID => asset.Id;

    public string ID => asset.Id;

    /// <summary>
    /// The quest to which this progress belongs; null before <see cref="Initialize"/> and after <see cref="Deinitialize"/>.
    /// </summary>
    public Quest? Instance { get; private set; }

    /// <summary>The saved values.</summary>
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

    /// <summary>The value that counts towards the goal. It can exceed the goal until the reward is taken.</summary>
    public int CurrentValue
    {
        get => currentValue;
        protected set => Change(ref currentValue, value, static (d, v) => d.CurrentValue = v);
    }

    /// <summary>Additional data of a subclass.</summary>
    public string AdditionalData
    {
        get => additionalData;
        protected set => Change(ref additionalData, value, static (d, v) => d.AdditionalData = v);
    }

    /// <summary>Whether the goal has been reached since the quest last started.</summary>
    public bool IsAchieved
    {
        get => isAchieved;
        protected set => Change(ref isAchieved, value, static (d, v) => d.IsAchieved = v);
    }

    /// <summary>Whether the reward has been taken. Nothing counts then until the quest starts anew.</summary>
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

    /// <summary>Number of rewards that have ever been taken. It is never reset.</summary>
    public int CompleteCount
    {
        get => completeCount;
        private set => Change(ref completeCount, value, static (d, v) => d.CompleteCount = v);
    }

    /// <summary>Value at which the goal is reached.</summary>
    public virtual int MaxValue => asset.Max;

    /// <summary>Number of goals that the current value covers.</summary>
    public virtual int CompleteEstimate => MaxValue < 1 ? 0 : currentValue / MaxValue;

    /// <summary>Whether the goal can't be reached any more: the quest starts anew before that, or there is nothing left to do.</summary>
    public virtual bool IsTooLate => false;

    /// <summary>Text key of the reason.</summary>
    public virtual string TooLateKey => "Quests.TooLate";

    /// <summary>Number of rewards that are paid the next time they are taken.</summary>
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

    /// <summary>Tells the player how to do the quest.</summary>
    public void ShowError() => UIMessageOverlay.ShowRefusal(asset.errorKey);

    /// <summary>Starts the quest anew. The number of rewards taken is kept.</summary>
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

    /// <summary>Marks the reward as taken and returns it. The caller has to give it to the player.</summary>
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

    /// <summary>Shows the advert for the second reward.</summary>
    public void CompleteAdvertisement()
    {
        if (!CanCompleteAdvertisement()) return;
        if (!HasAdvertisementReward)
        {
            IsAdvertisementComplete = true;
            return;
        }
        int former = _restarts;
        new Bargain
        {
            // If a new day has begun during the advert, its reward is still due. The quest that has started anew keeps its own.
            Test = () => _restarts != former || CanCompleteAdvertisement(),
            Mark = () => IsAdvertisementComplete = _restarts == former,
            Goods = [new CurrencyWrapper(AdvertisementRewardID!, AdvertisementRewardAmount)],
            OnGiven = () => PingSystem.Ping(Instance, new QuestAdvertisementComplete(ID)),
        }.BeginAfterAdvert(AdvertisementHost, ID);
    }

    /// <summary>
    /// Does the same as <see cref="TrySettle"/> for the advert's reward. Only for players who have bought the removal of adverts.
    /// </summary>
    public bool TryAdvertisementSettle(out CurrencyWrapper? reward)
    {
        reward = null;
        if (!ProjectManager.I.Advertisement.IsAdvertisementFree || !CanCompleteAdvertisement()) return false;
        IsAdvertisementComplete = true;
        if (AdvertisementRewardID is { } id) reward = new CurrencyWrapper(id, AdvertisementRewardAmount);
        PingSystem.Ping(Instance, new QuestAdvertisementComplete(ID));
        return true;
    }

    /// <summary>
    /// Adds the value of each message; messages with a negative value don't count. The sum is limited to the highest int.
    /// </summary>
    protected internal void Count<TMessage>(Func<TMessage, int> worthOf) => Listen<TMessage>(message =>
    {
        if (isComplete || worthOf(message) is var worth && worth < 0) return false;
        Measure(Saturate((long)currentValue + worth));
        return true;
    });

    protected static int Saturate(long value) => (int)Math.Min(value, int.MaxValue);

    /// <summary>Subscribes to a message until the quest ends.</summary>
    protected internal void Listen<TMessage>(MessageAction<TMessage> action, long order = 0) => Subscriptions.Listen(action, order);

    /// <summary>Sets the value, and marks the quest as achieved if the goal has been reached.</summary>
    protected void Measure(int value)
    {
        CurrentValue = value;
        if (IsGoalReached()) Achieve();
    }

    protected virtual bool IsGoalReached() => currentValue >= MaxValue;

    /// <summary>Called when the saved values have been loaded. Subclasses subscribe to messages here.</summary>
    protected virtual void OnInitialize() { }

    protected virtual void OnDeinitialize() { }

    protected virtual void OnReset() { }

    protected virtual void OnAchieve() { }

    /// <summary>Called when rewards are taken. Ends the quest, unless overridden.</summary>
    /// <param name="count">Number of rewards.</param>
    protected virtual void OnComplete(int count)
    {
        CurrentValue = MaxValue;
        IsAchieved = true;
        IsComplete = true;
    }

    private bool CanCompleteAdvertisement() => Instance != null && isAchieved && !isAdvertisementComplete;

    /// <summary>Starts the quest anew if its version has changed.</summary>
    private void CheckVersion()
    {
        int version = FablewickTitleDatabase.GetVersion(asset.version, questVersion);
        if (version == questVersion) return;
        QuestVersion = version;
        Clear();
    }

    private void Clear()
    {
        _restarts++;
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

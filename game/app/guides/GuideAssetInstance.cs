using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>The goal that the player follows now: its state, its reward, and what it opens.</summary>
public sealed partial class GuideAssetInstance : AbstractAssetInstance<GuideAssetInstance, GuideAsset>, IPingSender
{
    private const int IdLength = 10;

    /// <summary>After each change.</summary>
    public Action? onPropertyChanged;

    private bool isActive, isAchieved, isComplete, _isBeginning;
    private int index;
    private string detail = "";

    public GuideAssetInstance(GuideAsset asset) : base(asset)
    {
        Core = Spec.data.GetScript(this);
        Context = new GuideAssetInstanceContext { Instance = this };
    }

    /// <summary>What belongs to a goal and lives with it.</summary>
    public abstract class AbstractModule(GuideAssetInstance owner) : Stellan.AbstractModule<GuideAssetInstance>(owner);

    /// <summary>One kind of thing that a goal opens.</summary>
    public enum UnlockType
    {
        GameSlot = 0,
        GameStage = 1,
        UI = 2,
        Dialogue = 3,
        Stamp = 4,
    }

    /// <summary>The asset's place in the chain, from 0.</summary>
    public int assetIndex => Asset.index;

    public string typeId => Spec.TypeId;

    /// <summary>Empty when it pays nothing.</summary>
    public string rewardId => HasReward ? Spec.rewardDefinition!.Id : "";

    public int rewardAmount => HasReward ? Spec.rewardAmount : 0;

    public string AssetID => Asset.ID;

    public string AssetInstanceID { get; } = Tools.Random.String(IdLength);

    public override string ID => AssetInstanceID;

    public AbstractGuide Core { get; }

    public GuideAssetInstanceContext Context { get; }

    /// <summary>What is saved; there while the goal is active.</summary>
    public GuideAssetInstanceData Data { get; private set; } = null!;

    public Sprite? Icon => Core.Icon;

    public int Max => Core.Max;

    public int Value => Core.Value;

    public bool HasNavigation => Core.HasNavigation;

    public string Condition => Core.Condition;

    public bool IsActive
    {
        get => isActive;
        private set => Change(ref isActive, value);
    }

    /// <summary>How many goals the player has reached before it.</summary>
    public int Index
    {
        get => index;
        set => Change(ref index, value);
    }

    /// <summary>It is reached; the reward may still wait.</summary>
    public bool IsAchieved
    {
        get => isAchieved;
        private set
        {
            if (isAchieved == value) return;
            Data.IsAchieved = value;
            Change(ref isAchieved, value);
        }
    }

    /// <summary>The player had done it before anybody asked.</summary>
    public bool WasAhead { get; private set; }

    /// <summary>What to say of a goal that is reached.</summary>
    public string AchievedKey => WasAhead ? "Guide.Ahead" : SettingHub.I.Guide.guideAchievedMsgKey;

    /// <summary>The reward was taken.</summary>
    public bool IsComplete
    {
        get => isComplete;
        private set
        {
            if (isComplete == value) return;
            Data.IsComplete = value;
            Change(ref isComplete, value);
        }
    }

    /// <summary>The player has asked for its lesson himself.</summary>
    public bool IsAsked { get; private set; }

    /// <summary>The script's own notes. Changing them tells nobody.</summary>
    public string Detail
    {
        get => detail;
        set
        {
            if (detail == value) return;
            Data.Detail = detail = value;
        }
    }

    private GuideSpecData Spec => Asset.spec;

    private bool HasReward => Spec is { rewardDefinition: not null, rewardAmount: > 0 };

    public override void Initialize()
    {
        Context.Bind(this);
        Core.Initialize();
    }

    public override void Deinitialize() => Core.Deinitialize();

    public void InvokePropertyChanged() => onPropertyChanged?.Invoke();

    public void Activate()
    {
        if (isActive) return;
        IsActive = true;
        PingSystem.Ping(this, new GuideActivateBegin(ID));
        Data = new GuideAssetInstanceData(ProjectManager.I.Guide);
        Data.UpdateData();
        (isComplete, isAchieved, detail) = (Data.IsComplete, Data.IsAchieved, Data.Detail);
        _isBeginning = true;
        Core.Activate();
        _isBeginning = false;
        InvokePropertyChanged();
        PingSystem.Ping(this, new GuideActivateEnd(ID));
    }

    /// <summary>Leaves the storage clean for the next goal.</summary>
    public void Deactivate()
    {
        if (!isActive) return;
        PingSystem.Ping(this, new GuideDeactivateBegin(ID));
        Core.Deactivate();
        Detail = "";
        IsAchieved = false;
        IsComplete = false;
        Data = null!;
        PingSystem.Ping(this, new GuideDeactivateEnd(ID));
        IsActive = false;
    }

    /// <summary>The script looks at the game anew, with its notes kept: a lesson begins again where it was left, but not while it still speaks or points. Whoever asks for it gets it at once, also while a boss is fought.</summary>
    public void Resume()
    {
        IsAsked = true;
        Floor.Answer();
        Floor.LeaveFights();
        // What is new is told before any lesson.
        Floor.Hurry(Turn.HomeNews);
        Floor.Hurry(Turn.Goal);
        if (!isActive || isComplete || Floor.IsWantedBy(Turn.Talk, Turn.Goal) || (Floor.IsWantedBy(Turn.Hand) && !GuidePointer.IsLost)) return;
        Core.Deactivate();
        Core.Activate();
        Floor.Hurry(Turn.Goal);
        InvokePropertyChanged();
    }

    /// <summary>Leads the player to what is asked, or to the reward that waits. A task that has no place says why, a lesson begins again.</summary>
    public void Navigate()
    {
        if (isAchieved) Resume();
        else if (Core.Prepare()) return;
        else if (HasNavigation) Core.OnNavigate();
        else if (Spec.category == ContentCategory.Guide) UIMessageOverlay.ShowRefusal(Asset.decoration.errorKey);
        else Resume();
    }

    public void Invoke() => Core.OnInvoke();

    /// <summary>The goal is reached.</summary>
    public void Achieve()
    {
        if (isAchieved) return;
        WasAhead = _isBeginning;
        IsAchieved = true;
        SaveNow();
        Core.OnAchieve();
        ProjectManager.I.StartRoutine(TellAchieved());
        PingSystem.Ping(this, new GuideAchieve(AssetID, ID));
    }

    /// <summary>Takes the reward. What follows from it is saved together with it.</summary>
    public void Complete()
    {
        if (!isAchieved || isComplete) return;
        Floor.Answer();
        IsComplete = true;
        Core.OnComplete();
        if (HasReward) WrapperExtensions.Grant([new CurrencyWrapper(rewardId, rewardAmount)], Finish, null, alwaysSaves: true);
        else Finish();
    }

    /// <summary>What was reached or read holds, whatever ends the game.</summary>
    public void SaveNow() => BackEndTransactionManager.Instance?.BoostAutoFlushDelta();

    /// <summary>Opens one kind of thing, if the goal does so at all.</summary>
    public void Unlock(UnlockType type) => Spec.Unlock(type, this);

    private void Finish()
    {
        PingSystem.Ping(this, new GuideComplete(AssetID, ID));
        Spec.UnlockAll(this);
    }

    private IEnumerator<Wait?> TellAchieved()
    {
        yield return Wait.Seconds(SettingHub.I.Guide.achieveMessageDelay);
        // Whoever has taken the reward knows.
        UIMessageOverlay.Tell(() => isActive ? (Localization.Get(AchievedKey), Localization.Get(Asset.decoration.titleKey)) : null);
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        InvokePropertyChanged();
    }
}

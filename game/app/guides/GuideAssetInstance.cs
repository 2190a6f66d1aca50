using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>The player's state of the current goal: its progress, its reward and what it unlocks.</summary>
public sealed partial class GuideAssetInstance : AbstractAssetInstance<GuideAssetInstance, GuideAsset>, IPingSender
{
    private const int IdLength = 10;

    /// <summary>Called after each change.</summary>
    public Action? onPropertyChanged;

    private bool isActive, isAchieved, isComplete, _isBeginning;
    private int index;
    private string detail = "";

    public GuideAssetInstance(GuideAsset asset) : base(asset)
    {
        Core = Spec.data.GetScript(this);
        Context = new GuideAssetInstanceContext { Instance = this };
    }

    /// <summary>A part of the goal's state.</summary>
    public abstract class AbstractModule(GuideAssetInstance owner) : Stellan.AbstractModule<GuideAssetInstance>(owner);

    /// <summary>Types of objects that a goal can unlock.</summary>
    public enum UnlockType
    {
        GameSlot = 0,
        GameStage = 1,
        UI = 2,
        Dialogue = 3,
        Stamp = 4,
    }

    /// <summary>Position of the goal in the chain, from 0.</summary>
    public int assetIndex => Asset.index;

    public string typeId => Spec.TypeId;

    /// <summary>Id of the reward's currency; empty if there is no reward.</summary>
    public string rewardId => HasReward ? Spec.rewardDefinition!.Id : "";

    public int rewardAmount => HasReward ? Spec.rewardAmount : 0;

    public string AssetID => Asset.ID;

    public string AssetInstanceID { get; } = Tools.Random.String(IdLength);

    public override string ID => AssetInstanceID;

    public AbstractGuide Core { get; }

    public GuideAssetInstanceContext Context { get; }

    /// <summary>The saved values; available while the goal is active.</summary>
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

    /// <summary>Number of goals that the player has reached before this one.</summary>
    public int Index
    {
        get => index;
        set => Change(ref index, value);
    }

    /// <summary>Whether the goal has been met. The reward may still be waiting.</summary>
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

    /// <summary>Whether the player had already met the goal when it began.</summary>
    public bool WasAhead { get; private set; }

    /// <summary>Text key of the message that the goal has been met.</summary>
    public string AchievedKey => WasAhead ? "Guide.Ahead" : SettingHub.I.Guide.guideAchievedMsgKey;

    /// <summary>Whether the reward has been taken.</summary>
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

    /// <summary>Whether the player has asked for the lesson.</summary>
    public bool IsAsked { get; private set; }

    /// <summary>Progress of the goal's logic, in a format of its own. Changes aren't announced.</summary>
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

    /// <summary>Ends the goal and resets its saved values, because the next goal uses the same ones.</summary>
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

    /// <summary>
    /// Starts the goal's logic again with its saved progress, because the player has asked for it: a lesson continues where it was left,
    /// even while a boss is being fought. Does nothing while the lesson still speaks or points.
    /// </summary>
    public void Resume()
    {
        IsAsked = true;
        Floor.Answer();
        Floor.LeaveFights();
        // News is shown before any lesson.
        Floor.Hurry(Turn.HomeNews);
        Floor.Hurry(Turn.Goal);
        if (!isActive || isComplete || Floor.IsWantedBy(Turn.Talk, Turn.Goal) || (GuidePointer.Target != null && !GuidePointer.IsLost)) return;
        Core.Deactivate();
        Core.Activate();
        Floor.Hurry(Turn.Goal);
        InvokePropertyChanged();
    }

    /// <summary>
    /// Leads the player to the place where the goal is met, or to its reward. If a task has no such place, shows the reason; a lesson
    /// starts again.
    /// </summary>
    public void Navigate()
    {
        if (isAchieved) Resume();
        else if (Core.Prepare()) return;
        else if (HasNavigation) Core.OnNavigate();
        else if (Spec.category == ContentCategory.Guide) UIMessageOverlay.ShowRefusal(Asset.decoration.errorKey);
        else Resume();
    }

    public void Invoke() => Core.OnInvoke();

    /// <summary>Marks the goal as met.</summary>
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

    /// <summary>Takes the reward, which is saved together with everything that the goal unlocks.</summary>
    public void Complete()
    {
        if (!isAchieved || isComplete) return;
        Floor.Answer();
        IsComplete = true;
        Core.OnComplete();
        if (!HasReward)
        {
            Finish();
            return;
        }
        // The next goal speaks after the reward has been seen, which is shown only when it has been saved.
        bool isShown = false;
        Floor.Take(Turn.Reveal, () => !isShown);
        WrapperExtensions.Grant([new CurrencyWrapper(rewardId, rewardAmount), .. Core.FindGifts()], Finish, null, alwaysSaves: true, () => isShown = true);
    }

    /// <summary>Saves soon, so that the progress isn't lost if the game is killed.</summary>
    public void SaveNow() => BackEndTransactionManager.Instance?.BoostAutoFlushDelta();

    /// <summary>Unlocks one type of object, if the goal does that.</summary>
    public void Unlock(UnlockType type) => Spec.Unlock(type, this);

    private void Finish()
    {
        PingSystem.Ping(this, new GuideComplete(AssetID, ID));
        Spec.UnlockAll(this);
    }

    private IEnumerator<Wait?> TellAchieved()
    {
        yield return Wait.Seconds(SettingHub.I.Guide.achieveMessageDelay);
        // Not shown if the goal has ended, because the player has then taken the reward.
        UIMessageOverlay.Tell(() => isActive ? (Localization.Get(AchievedKey), Localization.Get(Asset.decoration.titleKey)) : null);
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        InvokePropertyChanged();
    }
}

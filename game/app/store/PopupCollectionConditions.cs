namespace Stellan.Beta;

/// <summary>When an offer of a group comes by itself.</summary>
public abstract class AbstractPopupCollectionConditionData
{
    /// <summary>Seconds of game time between two of them, where that counts.</summary>
    [Authored] public float interval;

    public virtual bool UseInterval => true;

    public abstract AbstractPopupCollectionCondition GetScript(PopupCollectionAssetInstance owner);
}

public abstract class AbstractPopupCollectionCondition(PopupCollectionAssetInstance owner, AbstractPopupCollectionConditionData data) : AbstractModule<PopupCollectionAssetInstance>(owner)
{
    private float lastInvokeTime;

    /// <summary>Lets an offer begin, unless the last one was a moment ago.</summary>
    public void Validate()
    {
        if (data.UseInterval)
        {
            float now = (float)Clock.Seconds;
            if (lastInvokeTime > 0 && now - lastInvokeTime < data.interval) return;
            lastInvokeTime = now;
        }
        Owner.Validate();
    }

    /// <summary>1 always passes, 0 practically never.</summary>
    protected static bool Draw(float factor) => Chance.Float() <= factor;

    /// <summary>Lets an offer begin once the player is at home and nothing lies above it.</summary>
    protected bool ValidateAtHome(float factor) => Draw(factor) && ValidateLater(static () => ProjectManager.I.UI.TargetEscape is UIToursWindow);

    /// <summary>Lets an offer begin after some time of peace.</summary>
    protected bool ValidateLater(Func<bool>? isReady)
    {
        Floor.Ask(Turn.Sale, () =>
        {
            Validate();
            return null;
        }, isReady: isReady);
        return true;
    }
}

/// <summary>The game has begun.</summary>
public sealed class AppReadyPopupCollectionConditionData : AbstractPopupCollectionConditionData
{
    /// <summary>How likely one comes: 1 for always.</summary>
    [Authored] public float invokeFactor = 1;

    public override bool UseInterval => false;

    public override AbstractPopupCollectionCondition GetScript(PopupCollectionAssetInstance owner) => new AppReadyPopupCollectionCondition(owner, this);
}

public sealed class AppReadyPopupCollectionCondition(PopupCollectionAssetInstance owner, AppReadyPopupCollectionConditionData data) : AbstractPopupCollectionCondition(owner, data)
{
    public override void Initialize() => Listen<AppPlayingEvent>(OnAppPlaying, StartOrder.Conditions);

    private bool OnAppPlaying(AppPlayingEvent _) => ValidateAtHome(data.invokeFactor);
}

/// <summary>A day has begun.</summary>
public sealed class DayChangePopupCollectionConditionData : AbstractPopupCollectionConditionData
{
    /// <summary>How likely one comes: 1 for always.</summary>
    [Authored] public float invokeFactor = 1;

    public override bool UseInterval => false;

    public override AbstractPopupCollectionCondition GetScript(PopupCollectionAssetInstance owner) => new DayChangePopupCollectionCondition(owner, this);
}

public sealed class DayChangePopupCollectionCondition(PopupCollectionAssetInstance owner, DayChangePopupCollectionConditionData data) : AbstractPopupCollectionCondition(owner, data)
{
    public override void Initialize() => ListenToDays(() => ValidateAtHome(data.invokeFactor));
}

/// <summary>A trial has ended.</summary>
public sealed class TrialFinishPopupCollectionConditionData : AbstractPopupCollectionConditionData
{
    /// <summary>How likely one comes after a victory, and after a defeat.</summary>
    [Authored] public float victoryInvokeFactor, defeatInvokeFactor;

    /// <summary>The stages whose trials count.</summary>
    [Authored] public GameStageDefinition[] stages = [];

    public override AbstractPopupCollectionCondition GetScript(PopupCollectionAssetInstance owner) => new TrialFinishPopupCollectionCondition(owner, this);
}

public sealed class TrialFinishPopupCollectionCondition(PopupCollectionAssetInstance owner, TrialFinishPopupCollectionConditionData data) : AbstractPopupCollectionCondition(owner, data)
{
    private bool isTriggered;

    public override void Initialize()
    {
        Listen<UITrialResultPopupRequested>(OnResult);
        Listen<UICanvasDeactivateFinish>(OnCanvasClosed);
    }

    private bool OnResult(UITrialResultPopupRequested e) => Array.Exists(data.stages, s => s.Id == e.stageId) && !UISectorAutoTryPopup.IsValid
        && Draw(e.isVictory ? data.victoryInvokeFactor : data.defeatInvokeFactor) && (isTriggered = true);

    private bool OnCanvasClosed(UICanvasDeactivateFinish e)
    {
        if (!isTriggered || e.canvas is not UITrialPopup) return false;
        Validate();
        isTriggered = false;
        return true;
    }
}

/// <summary>A screen opens or closes.</summary>
public sealed class CanvasLifecyclePopupCollectionConditionData : AbstractPopupCollectionConditionData
{
    /// <summary>How likely one comes: 1 for always.</summary>
    [Authored] public float invokeFactor = 1;

    /// <summary>The screen.</summary>
    [Authored(Required = true)] public Lazy<AbstractUICanvas?> canvas;

    /// <summary>The step of its life.</summary>
    [Authored] public LifecycleType lifecycleType;

    public override AbstractPopupCollectionCondition GetScript(PopupCollectionAssetInstance owner) => new CanvasLifecyclePopupCollectionCondition(owner, this);
}

/// <summary>A step of a screen's life. The first and the last count once a run.</summary>
public enum LifecycleType
{
    Initialize = 0,
    Activate = 1,
    Deactivate = 2,
    Deinitialize = 3,
}

public sealed class CanvasLifecyclePopupCollectionCondition(PopupCollectionAssetInstance owner, CanvasLifecyclePopupCollectionConditionData data) : AbstractPopupCollectionCondition(owner, data)
{
    private string? _canvasId;
    private bool _isSpent;

    private string CanvasId => _canvasId ??= data.canvas.Value!.ID;

    public override void Initialize()
    {
        Listen<UICanvasInitializeFinish>(OnInitialized);
        Listen<UICanvasActivateFinish>(OnActivated);
        Listen<UICanvasDeactivateBegin>(OnDeactivating);
        Listen<UICanvasDeinitializeBegin>(OnDeinitializing);
    }

    private bool OnInitialized(UICanvasInitializeFinish e) => OnStep(LifecycleType.Initialize, e.canvas);

    private bool OnActivated(UICanvasActivateFinish e) => OnStep(LifecycleType.Activate, e.canvas);

    private bool OnDeactivating(UICanvasDeactivateBegin e) => OnStep(LifecycleType.Deactivate, e.canvas);

    private bool OnDeinitializing(UICanvasDeinitializeBegin e) => OnStep(LifecycleType.Deinitialize, e.canvas);

    private bool OnStep(LifecycleType step, AbstractUICanvas canvas)
    {
        if (step != data.lifecycleType || canvas.ID != CanvasId || _isSpent) return false;
        // The chance is used up also when the draw fails.
        _isSpent = step is LifecycleType.Initialize or LifecycleType.Deinitialize;
        if (!Draw(data.invokeFactor)) return false;
        bool isOpening = step is LifecycleType.Initialize or LifecycleType.Activate;
        return ValidateLater(isOpening ? () => ProjectManager.I.UI.TargetEscape?.ID == CanvasId : null);
    }
}

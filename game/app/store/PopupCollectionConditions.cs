namespace Stellan.Beta;

/// <summary>Data of the occasion on which a group starts an offer.</summary>
public abstract class AbstractPopupCollectionConditionData
{
    /// <summary>Shortest time in seconds, in game time, between two offers. Used only if <see cref="UseInterval"/> is true.</summary>
    [Authored] public float interval;

    public virtual bool UseInterval => true;

    public abstract AbstractPopupCollectionCondition GetScript(PopupCollectionAssetInstance owner);
}

public abstract class AbstractPopupCollectionCondition(PopupCollectionAssetInstance owner, AbstractPopupCollectionConditionData data) : AbstractModule<PopupCollectionAssetInstance>(owner)
{
    private float lastInvokeTime;

    /// <summary>Starts an offer, unless the interval since the last one isn't over.</summary>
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

    /// <summary>Returns true with a certain probability: always for 1, and practically never for 0.</summary>
    protected static bool Draw(float factor) => Chance.Float() <= factor;

    /// <summary>Starts an offer when the player is on the home screen and nothing covers it.</summary>
    protected bool ValidateAtHome(float factor) => Draw(factor) && ValidateLater(static () => ProjectManager.I.UI.TargetEscape is UIToursWindow);

    /// <summary>Starts an offer after a frame, as soon as the condition is true.</summary>
    protected bool ValidateLater(Func<bool> isReady)
    {
        ProjectManager.I.StartRoutine(Look());
        return true;

        IEnumerator<Wait?> Look()
        {
            do yield return null;
            while (!isReady());
            Validate();
        }
    }
}

/// <summary>Starts an offer when the game has begun.</summary>
public sealed class AppReadyPopupCollectionConditionData : AbstractPopupCollectionConditionData
{
    /// <summary>Probability that an offer starts, from 0 to 1.</summary>
    [Authored] public float invokeFactor = 1;

    public override bool UseInterval => false;

    public override AbstractPopupCollectionCondition GetScript(PopupCollectionAssetInstance owner) => new AppReadyPopupCollectionCondition(owner, this);
}

public sealed class AppReadyPopupCollectionCondition(PopupCollectionAssetInstance owner, AppReadyPopupCollectionConditionData data) : AbstractPopupCollectionCondition(owner, data)
{
    public override void Initialize() => Listen<AppPlayingEvent>(OnAppPlaying, StartOrder.Conditions);

    private bool OnAppPlaying(AppPlayingEvent _) => ValidateAtHome(data.invokeFactor);
}

/// <summary>Starts an offer when a day has begun.</summary>
public sealed class DayChangePopupCollectionConditionData : AbstractPopupCollectionConditionData
{
    /// <summary>Probability that an offer starts, from 0 to 1.</summary>
    [Authored] public float invokeFactor = 1;

    public override bool UseInterval => false;

    public override AbstractPopupCollectionCondition GetScript(PopupCollectionAssetInstance owner) => new DayChangePopupCollectionCondition(owner, this);
}

public sealed class DayChangePopupCollectionCondition(PopupCollectionAssetInstance owner, DayChangePopupCollectionConditionData data) : AbstractPopupCollectionCondition(owner, data)
{
    public override void Initialize() => ListenToDays(() => ValidateAtHome(data.invokeFactor));
}

/// <summary>Starts an offer when a trial has ended.</summary>
public sealed class TrialFinishPopupCollectionConditionData : AbstractPopupCollectionConditionData
{
    /// <summary>Probabilities that an offer starts after a victory and after a defeat.</summary>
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

/// <summary>Starts an offer when a screen opens or closes.</summary>
public sealed class CanvasLifecyclePopupCollectionConditionData : AbstractPopupCollectionConditionData
{
    /// <summary>Probability that an offer starts, from 0 to 1.</summary>
    [Authored] public float invokeFactor = 1;

    /// <summary>The screen.</summary>
    [Authored(Required = true)] public Lazy<AbstractUICanvas?> canvas;

    /// <summary>The step of the screen's life cycle.</summary>
    [Authored] public LifecycleType lifecycleType;

    public override AbstractPopupCollectionCondition GetScript(PopupCollectionAssetInstance owner) => new CanvasLifecyclePopupCollectionCondition(owner, this);
}

/// <summary>Steps of a screen's life cycle. The first and the last one count only once per run.</summary>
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
        // These steps count only once per run, even if the draw fails.
        _isSpent = step is LifecycleType.Initialize or LifecycleType.Deinitialize;
        if (!Draw(data.invokeFactor)) return false;
        bool isOpening = step is LifecycleType.Initialize or LifecycleType.Activate;
        return ValidateLater(() => !isOpening || ProjectManager.I.UI.TargetEscape?.ID == CanvasId);
    }
}

namespace Stellan.Beta;

public readonly record struct UIRoguelikeBattleRegistry(SceneObject Prefab, RoguelikeRoomSaveData data) : IUICanvasRegistry;

/// <summary>
/// A room with a battle. The player sets up the party, watches the battle and sees what it has won. After a defeat, the remaining heroes
/// can try.
/// </summary>
public sealed class UIRoguelikeBattlePopup : AbstractUIPopupCanvas<UIRoguelikeBattlePopup, UIRoguelikeBattleRegistry>
{
    /// <summary>Time, in seconds, for which the party cheers before the result is shown.</summary>
    private const float SecondsOfVictory = 1.5f;

    /// <summary>Hides the party's editor while a battle is being fought, controlled by "Battle Switch".</summary>
    [Authored(Required = true)] public Animator panelAnimator;

    /// <summary>Shows the number of the floor, counted from 1.</summary>
    [Authored] public Label? floorCurrentValue;

    /// <summary>Shows how much time the battle has left.</summary>
    [Authored(Required = true)] public UITrialPopupTimer timer;

    /// <summary>Shows what was found after a victory.</summary>
    [Authored(Required = true)] public UIRoguelikeBattlePopupResult result;

    /// <summary>Shown until the room is won, and while no battle is being fought.</summary>
    [Authored] public RectShape? preparation, exit;

    /// <summary>Describes the place. Shown only in wide windows.</summary>
    [Authored] public RectShape? meanwhile;

    /// <summary>Shows what the room will bring. After a victory, the result is shown instead.</summary>
    [Authored] public RectShape? finds;

    private bool isBattleActive, isFinished, isLeaving;

    /// <summary>Dispose requests don't close the popup, because a battle that has begun is fought to its end.</summary>
    public override bool IsEventDisposable => false;

    public RoguelikeRoomSaveData Data => Registry.data;

    /// <summary>The room's rules. When the party is filled, heroes whom they favour are preferred.</summary>
    public AbstractDamageModifier[] Modifiers { get; set; } = [];

    public bool IsBattleActive
    {
        get => isBattleActive;
        private set
        {
            if (isBattleActive == value) return;
            isBattleActive = value;
            panelAnimator.SetBool("Battle Switch", value);
            if (exit != null) exit.Owner.ActiveSelf = !value;
        }
    }

    public void OnPlayClick()
    {
        if (IsActive && !isFinished && !isLeaving) Data.StartBattleRoomRound();
    }

    /// <summary>Returns to the doors, unless a battle is being fought.</summary>
    public override void OnExitClick()
    {
        if (isFinished) OnCloseClick();
        else if (!IsBattleActive && !isLeaving) IsActive = false;
    }

    /// <summary>Returns to the doors behind the curtain.</summary>
    public void OnCloseClick()
    {
        if (!IsActive || IsBattleActive || isLeaving) return;
        isLeaving = true;
        SettingHub.I.UI.OpenRoguelikeCurtainDisplay(false, () => IsActive = false);
    }

    protected override void ConstructPopup()
    {
        Listen<RoguelikeBattleStartedEvent>(OnStarted);
        Listen<RoguelikeBattleEndedEvent>(OnEnded);
        Listen<RoguelikeBattleVictoryEvent>(OnVictory);
        Listen<RoguelikeSessionFinishedEvent>(OnSessionFinished);
        launchAction += () =>
        {
            if (floorCurrentValue != null) floorCurrentValue.SetKey("Expedition.Floor", ProjectManager.I.Roguelike.FloorIndex + 1);
            timer.Owner.ActiveSelf = result.Owner.ActiveSelf = false;
        };
    }

    protected override void OnFrame()
    {
        if (meanwhile != null) meanwhile.Owner.ActiveSelf = Owner.Get<Canvas>()!.IsWide;
    }

    private bool OnStarted(RoguelikeBattleStartedEvent _)
    {
        if (!IsActive) return false;
        IsBattleActive = true;
        timer.Owner.ActiveSelf = true;
        timer.SetTimer(Data.GetStageLevel());
        return true;
    }

    private bool OnEnded(RoguelikeBattleEndedEvent _)
    {
        if (!IsActive) return false;
        timer.StopTimer();
        if (!isFinished) LeaveBattle();
        return true;
    }

    private bool OnVictory(RoguelikeBattleVictoryEvent _)
    {
        if (!IsActive) return false;
        isFinished = true;
        result.Refresh();
        CallLater(ShowResult, SecondsOfVictory);
        return true;
    }

    private void LeaveBattle() => timer.Owner.ActiveSelf = IsBattleActive = false;

    private void ShowResult()
    {
        LeaveBattle();
        foreach (var former in (RectShape?[])[preparation, finds])
            if (former != null) former.Owner.ActiveSelf = false;
        result.Owner.ActiveSelf = true;
    }

    private bool OnSessionFinished(RoguelikeSessionFinishedEvent _)
    {
        if (!IsActive) return false;
        IsActive = false;
        return true;
    }
}

/// <summary>Shows the element of the room's foes, the room's rules and its rewards.</summary>
public sealed class UIRoguelikeBattlePopupInformation : Component
{
    /// <summary>Shows the foes' element and what beats it.</summary>
    [Authored(Required = true)] public RoguelikeFoesElement element;

    /// <summary>Show one special rule of the room each. Those that aren't needed are hidden.</summary>
    [Authored] public ModifierContextHolder[] modifierContextHolders = [];

    /// <summary>Show one reward of a victory each. Those that aren't needed are hidden.</summary>
    [Authored] public CurrencyContextHolder[] rewardContextHolders = [];

    protected override void OnStart()
    {
        var parent = Owner.GetAbove<UIRoguelikeBattlePopup>()!;
        parent.Modifiers = parent.Data.GetVariation()?.GetModifiers(parent.Data.md) ?? [];
        element.Show(parent.Data);
        modifierContextHolders.ShowRules(parent.Modifiers);
        rewardContextHolders.ShowFinds(parent.Data.rw);
    }
}

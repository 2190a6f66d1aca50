namespace Stellan.Beta;

public readonly record struct UIRoguelikeBattleRegistry(SceneObject Prefab, RoguelikeRoomSaveData data) : IUICanvasRegistry;

/// <summary>A battle room: the party is set up, fights, and sees what it has won. After a defeat the others can try.</summary>
public sealed class UIRoguelikeBattlePopup : AbstractUIPopupCanvas<UIRoguelikeBattlePopup, UIRoguelikeBattleRegistry>
{
    /// <summary>The party cheers before it is told what was won.</summary>
    private const float SecondsOfVictory = 1.5f;

    /// <summary>Puts the party's editor away while a battle runs: "Battle Switch".</summary>
    [Authored(Required = true)] public Animator panelAnimator;

    /// <summary>The floor, as players count.</summary>
    [Authored] public Label? floorCurrentValue;

    /// <summary>Counts the battle's time down.</summary>
    [Authored(Required = true)] public UITrialPopupTimer timer;

    /// <summary>Comes after a victory and shows what was found.</summary>
    [Authored(Required = true)] public UIRoguelikeBattlePopupResult result;

    /// <summary>Shown until the room is won, and only while no battle runs.</summary>
    [Authored] public RectShape? preparation, exit;

    /// <summary>About the place, in a wide window.</summary>
    [Authored] public RectShape? meanwhile;

    /// <summary>What the room will bring: once it has, that is told in its place.</summary>
    [Authored] public RectShape? finds;

    private bool isBattleActive, isFinished, isLeaving;

    /// <summary>A battle that has begun is watched to its end.</summary>
    public override bool IsEventDisposable => false;

    public RoguelikeRoomSaveData Data => Registry.data;

    /// <summary>The room's rules: the party is filled with those whom they suit.</summary>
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

    /// <summary>Back to the doors. A battle that has begun is fought to its end.</summary>
    public override void OnExitClick()
    {
        if (isFinished) OnCloseClick();
        else if (!IsBattleActive && !isLeaving) IsActive = false;
    }

    /// <summary>The same behind the curtain.</summary>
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

/// <summary>The element of the room's foes, its rules, and what it brings.</summary>
public sealed class UIRoguelikeBattlePopupInformation : Component
{
    /// <summary>Shows the foes' element, and what beats it.</summary>
    [Authored(Required = true)] public RoguelikeFoesElement element;

    /// <summary>Each gets one special rule of the room; those too many hide.</summary>
    [Authored] public ModifierContextHolder[] modifierContextHolders = [];

    /// <summary>Each gets one thing that a victory brings; those too many hide.</summary>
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

namespace Stellan.Beta;

/// <summary>What a card tells the display that shows it.</summary>
public interface IRevealDisplay
{
    /// <summary>The player has seen the card.</summary>
    void RequestDetail();

    /// <summary>The player doesn't want to see the card to its end.</summary>
    void RequestSkip();

    /// <summary>The card was there for a moment: it makes room by itself, unless it is the only one.</summary>
    void RequestPass();
}

/// <summary>
/// Shows what came out of a summon, the forge or the loot box, one card at a time, each dressed by its tier. The best new
/// heroes and items are never passed over.
/// </summary>
public abstract class AbstractRevealDisplay<TDisplay, TRegistry, TWrapper, TCard> : AbstractUIDisplayCanvas<TDisplay, TRegistry>, IRevealDisplay
    where TDisplay : AbstractRevealDisplay<TDisplay, TRegistry, TWrapper, TCard>
    where TRegistry : struct, IUICanvasRegistry
    where TWrapper : AbstractWrapper
    where TCard : AbstractRevealCard<TWrapper>
{
    /// <summary>The tier level from which on a new hero or item must be seen.</summary>
    private const int PreciousLevel = 3;

    /// <summary>Leaves out all cards that may be left out.</summary>
    [Authored(Required = true)] public SceneObject skipRect;

    /// <summary>A card for each tier, from the lowest up.</summary>
    [Authored(Required = true)] public TCard normal, elite, legendary, mythic, heroic;

    /// <summary>Seconds from the opening on in which nothing can be touched.</summary>
    [Authored(Min = 0)] public float delay;

    private bool isSkipper;
    private int index;
    private float timer;

    public bool IsInteractable => timer <= 0;

    protected abstract IReadOnlyList<TWrapper> Wrappers { get; }

    protected abstract Action? OnClosed { get; }

    private static bool IsDevelopment => SettingHub.I.App.environment == Environments.Development;

    /// <summary>The card that is shown may be left out.</summary>
    private bool IsShownSkippable => index >= 0 && index < Wrappers.Count && CanSkip(Wrappers[index]);

    public void OnClick()
    {
        if (IsActive && IsInteractable) Advance();
    }

    public void OnSkipClick()
    {
        if (!IsActive || !IsInteractable) return;
        isSkipper = true;
        skipRect.ActiveSelf = false;
        if (IsShownSkippable) Advance();
    }

    public void RequestDetail() => OnClick();

    public void RequestSkip()
    {
        if (IsShownSkippable) OnClick();
    }

    public void RequestPass()
    {
        if (Wrappers.Count > 1) OnClick();
    }

    /// <summary>Goes on like a touch; never closes the display before its last card.</summary>
    public override bool Escape()
    {
        OnClick();
        return true;
    }

    protected static bool CanSkip(TWrapper wrapper, int tierLevel) => tierLevel < PreciousLevel || wrapper is not DuplicableWrapper { isDuplicate: false } || IsDevelopment;

    protected abstract int GetTierLevel(TWrapper wrapper);

    protected override void ConstructDisplay()
    {
        activateAction += Activate;
        launchAction += Advance;
    }

    protected override void OnFrame()
    {
        if (IsActive && timer > 0) timer -= Clock.Delta;
    }

    private bool CanSkip(TWrapper wrapper) => CanSkip(wrapper, GetTierLevel(wrapper));

    private void Activate()
    {
        timer = IsDevelopment ? 0 : delay;
        ShowOnly(null);
        skipRect.ActiveSelf = Wrappers.Count > 1 || (Wrappers.Count == 1 && CanSkip(Wrappers[0]));
        isSkipper = false;
        index = -1;
    }

    /// <summary>To the next card, or to the next that can't be left out.</summary>
    private void Advance()
    {
        do index++;
        while (isSkipper && IsShownSkippable);
        if (index >= Wrappers.Count)
        {
            Close();
            return;
        }
        var card = CardFor(GetTierLevel(Wrappers[index]));
        ShowOnly(card);
        card.Open(Wrappers[index]);
    }

    private TCard CardFor(int tierLevel) => tierLevel switch { 1 => elite, 2 => legendary, 3 => mythic, 4 => heroic, _ => normal };

    private void ShowOnly(TCard? card)
    {
        foreach (var one in new[] { normal, elite, legendary, mythic, heroic }) one.Owner.ActiveSelf = one == card;
    }

    private void Close()
    {
        // Closed first: the action may open the display again.
        var action = OnClosed;
        IsActive = false;
        action?.Invoke();
    }
}

/// <summary>One card: first it is opened, which hides what it holds, then it shows it.</summary>
public abstract class AbstractRevealCard<TWrapper> : Component where TWrapper : AbstractWrapper
{
    /// <summary>Plays each phase by "Invoke Trigger". What it stands on is shown during the phase.</summary>
    [Authored(Required = true)] public Animator openingAnimator, showingAnimator;

    protected TWrapper? wrapper { get; private set; }

    private IRevealDisplay Display => Owner.GetAbove<IRevealDisplay>()!;

    public void Open(TWrapper wrapper)
    {
        this.wrapper = wrapper;
        Bind(wrapper);
        openingAnimator.SetTrigger("Invoke Trigger");
        openingAnimator.Owner.ActiveSelf = true;
        showingAnimator.Owner.ActiveSelf = false;
    }

    /// <summary>The second phase begins.</summary>
    public void Show()
    {
        showingAnimator.SetTrigger("Invoke Trigger");
        showingAnimator.Owner.ActiveSelf = true;
    }

    /// <summary>The first phase ends.</summary>
    public void Close() => openingAnimator.Owner.ActiveSelf = false;

    public void Finished() => Display.RequestDetail();

    public void Skip() => Display.RequestSkip();

    public void Pass() => Display.RequestPass();

    protected abstract void Bind(TWrapper wrapper);
}

/// <summary>The card of something of which a second one becomes something else.</summary>
public abstract class AbstractDuplicableCard<TWrapper> : AbstractRevealCard<TWrapper> where TWrapper : DuplicableWrapper
{
    /// <summary>Shown with what the player never had before.</summary>
    [Authored(Required = true)] public SceneObject newMark;

    /// <summary>Says what a second one has brought.</summary>
    [Authored(Required = true)] public Label second;

    protected abstract void SetContext(TWrapper wrapper);

    protected sealed override void Bind(TWrapper wrapper)
    {
        SetContext(wrapper);
        newMark.ActiveSelf = !wrapper.isDuplicate;
        second.Owner.ActiveSelf = wrapper.currencyEquivalent != null;
        if (wrapper.currencyEquivalent is { } currency) second.SetKey(wrapper.grade > 0 ? "Shrine.SecondAtGrade" : "Shrine.Second", Localization.Get(currency.Definition.NameKey), wrapper.currencyEquivalentAmount, wrapper.grade);
    }
}

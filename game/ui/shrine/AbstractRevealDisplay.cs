namespace Stellan.Beta;

/// <summary>Receives requests from the card that the display shows.</summary>
public interface IRevealDisplay
{
    /// <summary>Called when the player has seen the card.</summary>
    void RequestDetail();

    /// <summary>Called when the player doesn't want to see the rest of the card.</summary>
    void RequestSkip();

    /// <summary>Called when the card was visible for a moment. It makes room for the next one, unless it is the only card.</summary>
    void RequestPass();
}

/// <summary>
/// Shows what came out of a summon, the forge or the loot box, one card at a time. The card's design depends on the tier. New heroes and
/// items of the highest tiers can't be skipped.
/// </summary>
public abstract class AbstractRevealDisplay<TDisplay, TRegistry, TWrapper, TCard> : AbstractUIDisplayCanvas<TDisplay, TRegistry>, IRevealDisplay
    where TDisplay : AbstractRevealDisplay<TDisplay, TRegistry, TWrapper, TCard>
    where TRegistry : struct, IUICanvasRegistry
    where TWrapper : AbstractWrapper
    where TCard : AbstractRevealCard<TWrapper>
{
    /// <summary>The lowest tier level at which a new hero or item can't be skipped.</summary>
    private const int PreciousLevel = 3;

    /// <summary>Skips all cards that can be skipped.</summary>
    [Authored(Required = true)] public SceneObject skipRect;

    /// <summary>The cards for the tiers, from the lowest to the highest.</summary>
    [Authored(Required = true)] public TCard normal, elite, legendary, mythic, heroic;

    /// <summary>Time in seconds after the opening for which input is ignored.</summary>
    [Authored(Min = 0)] public float delay;

    private bool isSkipper;
    private int index;
    private float timer;

    public bool IsInteractable => timer <= 0;

    protected abstract IReadOnlyList<TWrapper> Wrappers { get; }

    protected abstract Action? OnClosed { get; }

    private static bool IsDevelopment => SettingHub.I.App.environment == Environments.Development;

    /// <summary>Whether the current card can be skipped.</summary>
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

    /// <summary>Continues like a touch. The display can't be closed before its last card.</summary>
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

    /// <summary>Shows the next card. If the player skips cards, shows the next one that can't be skipped.</summary>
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
        // The display closes first, because the action may open it again.
        var action = OnClosed;
        if (IsActive) IsActive = false;
        // There was nothing to show, so that the display hasn't opened yet.
        else Dispose();
        action?.Invoke();
    }
}

/// <summary>A card with two phases: at first it is opened while its content is hidden, and then it shows the content.</summary>
public abstract class AbstractRevealCard<TWrapper> : Component where TWrapper : AbstractWrapper
{
    /// <summary>Play the two phases with "Invoke Trigger". Each animator's object is only visible during its phase.</summary>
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

    /// <summary>Starts the second phase.</summary>
    public void Show()
    {
        showingAnimator.SetTrigger("Invoke Trigger");
        showingAnimator.Owner.ActiveSelf = true;
    }

    /// <summary>Ends the first phase.</summary>
    public void Close() => openingAnimator.Owner.ActiveSelf = false;

    public void Finished() => Display.RequestDetail();

    public void Skip() => Display.RequestSkip();

    public void Pass() => Display.RequestPass();

    protected abstract void Bind(TWrapper wrapper);
}

/// <summary>A card for things that are converted if the player already has one.</summary>
public abstract class AbstractDuplicableCard<TWrapper> : AbstractRevealCard<TWrapper> where TWrapper : DuplicableWrapper
{
    /// <summary>Shown if the player has never had the thing before.</summary>
    [Authored(Required = true)] public SceneObject newMark;

    /// <summary>Says what the player gets instead of a second one.</summary>
    [Authored(Required = true)] public Label second;

    protected abstract void SetContext(TWrapper wrapper);

    protected sealed override void Bind(TWrapper wrapper)
    {
        SetContext(wrapper);
        newMark.ActiveSelf = !wrapper.isDuplicate;
        second.Owner.ActiveSelf = wrapper.currencyEquivalent != null;
        if (wrapper.currencyEquivalent is { } currency)
            second.SetKey(wrapper.grade > 0 ? "Shrine.SecondAtGrade" : "Shrine.Second", Localization.Get(currency.Definition.NameKey), wrapper.currencyEquivalentAmount, wrapper.grade);
    }
}

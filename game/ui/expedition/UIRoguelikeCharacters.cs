namespace Stellan.Beta;

/// <summary>Base of the views that show a hero of a run with the remaining health.</summary>
public abstract class UIRoguelikeCharacterAbstract : Component
{
    private const float Visible = 0.00001f;

    /// <summary>Provides the hero to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder characterContextHolder;

    /// <summary>Shows the remaining health, from 0 to 1.</summary>
    [Authored(Required = true)] public ProgressBar healthSlider;

    /// <summary>Shows the remaining health in percent.</summary>
    [Authored] public Label? healthText;

    private float shown = -1;

    /// <summary>The run's own record of the hero, so that every change of it is shown.</summary>
    public RoguelikeCharacterSaveData? Data { get; private set; }

    public void Activate(RoguelikeCharacterSaveData data)
    {
        Data = data;
        characterContextHolder.SetContext(data.Find());
        shown = -1;
        RefreshHealth();
        OnActivate();
    }

    public void Deactivate()
    {
        OnDeactivate();
        characterContextHolder.RemoveContext();
        Data = null;
    }

    public void RefreshHealth()
    {
        if (Data == null || MathF.Abs(shown - Data.GetHealthPercent()) < Visible) return;
        healthSlider.Value = shown = Data.GetHealthPercent();
        if (healthText != null) healthText.Text = shown > 0 ? $"{Math.Max(1, MathF.Round(shown * 100))}%" : Localization.Get("Expedition.Fallen");
        OnRefreshHealth();
    }

    protected override void OnFrame() => RefreshHealth();

    protected abstract void OnActivate();

    protected abstract void OnDeactivate();

    protected virtual void OnRefreshHealth() { }
}

/// <summary>A member of the party at the station.</summary>
public sealed class UIRoguelikeCharacterParty : UIRoguelikeCharacterAbstract
{
    protected override void OnActivate() { }

    protected override void OnDeactivate() { }
}

/// <summary>A hero by the fire between two rooms. All heroes of the run are there.</summary>
public sealed class UIRoguelikeCharacterCamper : UIRoguelikeCharacterAbstract
{
    private const float Paleness = 0.35f;

    /// <summary>The hero's figure, which turns pale when the hero has fallen.</summary>
    [Authored(Required = true)] public CanvasGroup figure;

    protected override void OnActivate() { }

    protected override void OnDeactivate() => healthSlider.Owner.ActiveSelf = false;

    protected override void OnRefreshHealth()
    {
        figure.Alpha = Data.IsStanding() ? 1 : Paleness;
        healthSlider.Owner.ActiveSelf = Data.IsStanding() && Data.GetHealthPercent() < 1;
    }
}

/// <summary>A hero in the list of all heroes of the run.</summary>
public sealed class UIRoguelikeCharacterRoster : UIRoguelikeCharacterAbstract
{
    /// <summary>Chooses the hero. Disabled while the list is only for viewing.</summary>
    [Authored(Required = true)] public Button button;

    /// <summary>Shown if the hero is in the party, and if the hero can't fight.</summary>
    [Authored(Required = true)] public RectShape selectedRect, deactivatedRect;

    private UIRoguelikeRosterDisplay Display => Owner.GetAbove<UIRoguelikeRosterDisplay>()!;

    public void OnClick()
    {
        if (Data != null) Display.OnCharacterClick(Data);
    }

    protected override void OnActivate()
    {
        button.Enabled = Display.IsPicker;
        selectedRect.Owner.ActiveSelf = ProjectManager.I.Roguelike.HasCharacterParty(Data!.id);
        deactivatedRect.Owner.ActiveSelf = !Data.IsStanding();
        Owner.ActiveSelf = true;
    }

    protected override void OnDeactivate() => Owner.ActiveSelf = false;
}

/// <summary>A place of the party before a battle. It can be locked while it has a hero.</summary>
public sealed class UIRoguelikeCharacterSlot : UIRoguelikeCharacterAbstract
{
    /// <summary>
    /// Removes a fallen hero: "Invoke Trigger" starts the animation, which raises "Invoke" when the hero can't be seen any more.
    /// </summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>Shown while the place is locked, while it isn't, and while its hero can't fight.</summary>
    [Authored] public RectShape? lockRect, unlockRect, deactivatedRect;

    /// <summary>The place's index in the party.</summary>
    [Authored] public int index;

    private bool isLocked;

    public bool IsLocked
    {
        get => isLocked;
        set
        {
            isLocked = value;
            if (lockRect != null) lockRect.Owner.ActiveSelf = value;
            if (unlockRect != null) unlockRect.Owner.ActiveSelf = !value;
        }
    }

    private UIRoguelikeBattlePopupParty Party => Owner.GetAbove<UIRoguelikeBattlePopupParty>()!;

    public void SetLock(bool value)
    {
        IsLocked = value;
        Party.SlotLocks.SetSlotLocked(index, value);
    }

    public void SetLock() => Party.SlotLocks.Toggle(index);

    public void OpenSelectPopup()
    {
        if (Party.IsEditable) SettingHub.I.UI.OpenRoguelikeRosterDisplay(Choose, Data);
    }

    public void Remove() => animator.SetTrigger("Invoke Trigger");

    public void AnimationEvent(string eventName)
    {
        if (eventName == "Invoke") Invoke();
    }

    public void Invoke() => Deactivate();

    protected override void OnActivate() { }

    protected override void OnDeactivate() => SetLock(false);

    protected override void OnRefreshHealth()
    {
        if (deactivatedRect != null) deactivatedRect.Owner.ActiveSelf = !Data.IsStanding();
    }

    private void Choose(RoguelikeCharacterSaveData? chosen)
    {
        var module = ProjectManager.I.Roguelike;
        module.RemoveCharacterParty(chosen);
        module.SetCharacterParty(index, chosen);
    }
}

/// <summary>Shows how a hero's health rises from its former to its new value.</summary>
public sealed class UIRoguelikeCharacterStretcher : Component
{
    private const float FadeSpeed = 2;

    /// <summary>Provides the hero to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder characterContextHolder;

    /// <summary>Shows the health, from 0 to 1.</summary>
    [Authored(Required = true)] public ProgressBar healthSlider;

    /// <summary>Covers a hero who had fallen, and fades.</summary>
    [Authored] public CanvasGroup? deactivateGroup;

    private float delay, next;

    public void Activate(string id, float prev, float next)
    {
        delay = 1 + 0.2f * Chance.Float(0, 1);
        this.next = next;
        characterContextHolder.SetContext(RosterContainerExtensions.FindCharacter(id));
        healthSlider.Value = prev;
        Owner.ActiveSelf = true;
    }

    public void Deactivate()
    {
        Owner.ActiveSelf = false;
        characterContextHolder.RemoveContext();
    }

    protected override void OnFrame()
    {
        if ((delay -= Clock.Delta) > 0) return;
        if (deactivateGroup is { Alpha: > 0 }) deactivateGroup.Alpha = Math.Max(0, deactivateGroup.Alpha - FadeSpeed * Clock.Delta);
        if (healthSlider.Value != next) healthSlider.Value = Math.Min(healthSlider.Value + Clock.Delta, next);
    }
}

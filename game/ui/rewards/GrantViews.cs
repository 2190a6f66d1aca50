namespace Stellan.Beta;

/// <summary>Base of the views in the overlay that shows what the player gets. They are reused.</summary>
public abstract class AbstractGrantView : Component
{
    /// <summary>Whether the view is in use.</summary>
    public bool IsActive { get; private set; }

    public void Deactivate()
    {
        if (!IsActive) return;
        IsActive = false;
        Clear();
        Owner.ActiveSelf = false;
    }

    protected abstract void Clear();

    /// <summary>Shows the view at the end of the grid. Returns false if it is already in use.</summary>
    protected bool TryShow()
    {
        if (IsActive) return false;
        IsActive = true;
        Owner.SiblingIndex = int.MaxValue;
        Owner.ActiveSelf = true;
        return true;
    }
}

/// <summary>Base of views that are revealed one after the other.</summary>
public abstract class AbstractGrantReveal : AbstractGrantView
{
    protected const float SecondsBetween = 0.1f;

    /// <summary>
    /// Reveals the view by "New Trigger" and "Duplicate Trigger", from its state "Normal". When left out, the one on the same object.
    /// </summary>
    [Authored] public Animator? animator;

    /// <summary>Time, in seconds, until the view is revealed. Negative if it isn't waiting.</summary>
    protected float timer = -1;

    protected override void OnReset() => animator ??= Get<Animator>();

    protected override void OnFrame()
    {
        if (timer < 0) return;
        timer -= Clock.Delta;
        if (timer > 0) return;
        timer = -1;
        Reveal();
    }

    protected abstract void Reveal();

    protected void RevealIn(float seconds)
    {
        animator!.Play("Normal");
        timer = seconds;
    }
}

/// <summary>Base of views for things that become a currency if the player already has them.</summary>
public abstract class AbstractGrantDuplicable : AbstractGrantReveal
{
    /// <summary>Shows the currency that a second one has become.</summary>
    [Authored(Required = true)] public CurrencyContextHolder currencyContextHolder;

    protected override void Clear() => currencyContextHolder.RemoveContext();

    protected override void Reveal() => animator!.SetTrigger("Duplicate Trigger");

    protected void Begin(int index, DuplicableWrapper wrapper)
    {
        timer = -1;
        if (!wrapper.isDuplicate)
        {
            animator!.SetTrigger("New Trigger");
            return;
        }
        currencyContextHolder.SetContext(wrapper.currencyEquivalent, wrapper.currencyEquivalentAmount);
        RevealIn(index * SecondsBetween);
    }
}

public sealed class UIGrantCharacter : AbstractGrantDuplicable
{
    /// <summary>Provides the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder characterContextHolder;

    /// <summary>
    /// Shows the grade of a new character. Hidden for a character whom the player already has, because this leaves echoes and doesn't raise
    /// the grade yet.
    /// </summary>
    [Authored(Required = true)] public SceneObject grade;

    public void Activate(int index, CharacterSummonWrapper wrapper)
    {
        if (!TryShow()) return;
        grade.ActiveSelf = !wrapper.isDuplicate;
        characterContextHolder.SetContext(wrapper.definition, wrapper.grade, 0);
        Begin(index, wrapper);
    }

    protected override void Clear()
    {
        base.Clear();
        characterContextHolder.RemoveContext();
    }
}

public sealed class UIGrantItem : AbstractGrantDuplicable
{
    /// <summary>Shows the weapon or armour.</summary>
    [Authored(Required = true)] public ItemContextHolder itemContextHolder;

    public void Activate(int index, ItemCraftWrapper wrapper)
    {
        if (!TryShow()) return;
        itemContextHolder.SetContext(wrapper.definition, wrapper.grade, 0);
        Begin(index, wrapper);
    }

    protected override void Clear()
    {
        base.Clear();
        itemContextHolder.RemoveContext();
    }
}

public sealed class UIGrantArtifact : AbstractGrantReveal
{
    private const float SecondsBefore = 0.5f;

    /// <summary>Provides the artifact to everything below it.</summary>
    [Authored(Required = true)] public ArtifactContextHolder artifactContextHolder;

    /// <summary>Whether the artifact is revealed with the greater effect.</summary>
    [Authored] public bool useEffect;

    private bool isLast;

    public void Activate(int index, ArtifactCollectWrapper wrapper, bool isLast)
    {
        if (!TryShow()) return;
        artifactContextHolder.SetContext(wrapper.definition, 0);
        this.isLast = isLast;
        RevealIn(index * SecondsBetween + SecondsBefore);
    }

    /// <summary>Reveals the artifact in the next frame.</summary>
    public void Skip()
    {
        if (timer > 0) timer = 0;
    }

    protected override void Clear() => artifactContextHolder.RemoveContext();

    protected override void Reveal()
    {
        animator!.SetTrigger(useEffect ? "New Trigger" : "Duplicate Trigger");
        if (isLast) Owner.GetAbove<UIGrantOverlay>()!.IsSkipped = true;
    }
}

public sealed class UIGrantCurrency : AbstractGrantView
{
    /// <summary>Provides the currency, with the given amount, to everything below it.</summary>
    [Authored(Required = true)] public CurrencyContextHolder contextHolder;

    public void Activate(CurrencyWrapper wrapper)
    {
        if (!TryShow()) return;
        contextHolder.SetContext(wrapper.currency, wrapper.amount);
    }

    /// <summary>Lets the currency fly to the purse. Called when the player has seen it.</summary>
    public void FlyToPurse()
    {
        if (IsActive && contextHolder.Definition is { } currency) UIPurseFlight.Begin(Owner.Find("Face")!.Transform.WorldPosition, [currency]);
    }

    protected override void Clear() => contextHolder.RemoveContext();
}

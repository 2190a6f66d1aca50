namespace Stellan.Beta;

/// <summary>One thing in the grant overlay. It is used again and again.</summary>
public abstract class AbstractGrantView : Component
{
    /// <summary>It shows something.</summary>
    public bool IsActive { get; private set; }

    public void Deactivate()
    {
        if (!IsActive) return;
        IsActive = false;
        Clear();
        Owner.ActiveSelf = false;
    }

    protected abstract void Clear();

    /// <summary>Puts it at the end of the grid; false while it shows something else.</summary>
    protected bool TryShow()
    {
        if (IsActive) return false;
        IsActive = true;
        Owner.SiblingIndex = int.MaxValue;
        Owner.ActiveSelf = true;
        return true;
    }
}

/// <summary>Something that is revealed in its turn.</summary>
public abstract class AbstractGrantReveal : AbstractGrantView
{
    protected const float SecondsBetween = 0.1f;

    /// <summary>"New Trigger" and "Duplicate Trigger" reveal it, from its state "Normal"; the one on the same object when left out.</summary>
    [Authored] public Animator? animator;

    /// <summary>Seconds until it is revealed; negative when nothing waits.</summary>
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

/// <summary>What turns into a currency when the player has it already.</summary>
public abstract class AbstractGrantDuplicable : AbstractGrantReveal
{
    /// <summary>Shows what a second one became.</summary>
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
    /// <summary>Shows the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder characterContextHolder;

    /// <summary>Shows the grade at which a new one came. A second one leaves echoes, and raises nobody yet.</summary>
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

    /// <summary>Shows the artifact to everything below it.</summary>
    [Authored(Required = true)] public ArtifactContextHolder artifactContextHolder;

    /// <summary>Reveals it with the greater effect.</summary>
    [Authored] public bool useEffect;

    private bool isLast;

    public void Activate(int index, ArtifactCollectWrapper wrapper, bool isLast)
    {
        if (!TryShow()) return;
        artifactContextHolder.SetContext(wrapper.definition, 0);
        this.isLast = isLast;
        RevealIn(index * SecondsBetween + SecondsBefore);
    }

    /// <summary>Reveals it in the next frame.</summary>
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
    /// <summary>Shows the currency, with what was given of it, to everything below it.</summary>
    [Authored(Required = true)] public CurrencyContextHolder contextHolder;

    public void Activate(CurrencyWrapper wrapper)
    {
        if (!TryShow()) return;
        contextHolder.SetContext(wrapper.currency, wrapper.amount);
    }

    /// <summary>The player has seen it.</summary>
    public void FlyToPurse()
    {
        if (IsActive && contextHolder.Definition is { } currency) UIPurseFlight.Begin(Owner.Find("Face")!.Transform.WorldPosition, [currency]);
    }

    protected override void Clear() => contextHolder.RemoveContext();
}

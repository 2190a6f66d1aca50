namespace Stellan.Beta;

/// <summary>What panels know about the screen that contains them.</summary>
public interface IUpgradeDisplay<TThing, TUpgrade> where TThing : class where TUpgrade : struct, Enum
{
    /// <summary>The thing that the player has chosen from the list.</summary>
    TThing? Chosen { get; }

    /// <summary>Whether the screen is open. While it fades out, its buttons can still be seen and hit.</summary>
    bool IsActive { get; }

    /// <summary>Called when a panel has opened.</summary>
    void OnPanelSelect(AbstractUpgradePanel<TThing, TUpgrade> panel);
}

/// <summary>Base of panels, each of which upgrades the player's things in one way.</summary>
public abstract class AbstractUpgradePanel<TThing, TUpgrade> : Component where TThing : class where TUpgrade : struct, Enum
{
    private IUpgradeDisplay<TThing, TUpgrade>? _display;

    public abstract TUpgrade UpgradeType { get; }

    protected TThing? Chosen => _display?.Chosen;

    /// <summary>Whether the screen is open. While it closes, clicks are meant for what lies behind it.</summary>
    protected bool IsOpen => _display!.IsActive;

    /// <summary>Text key of the message that nothing is chosen.</summary>
    protected abstract string NotSelectedKey { get; }

    /// <summary>Text key of the question before everything is upgraded. Empty for the screen's own text.</summary>
    public virtual string InvokeAllMessageKey => "";

    /// <summary>
    /// Returns whether the thing can be upgraded together with all others now, and one of the player's heroes gains by it.
    /// </summary>
    public abstract bool IsDue(TThing thing);

    /// <summary>Returns whether the thing can be upgraded now, even if nobody gains by it yet.</summary>
    public virtual bool CanRise(TThing thing) => IsDue(thing);

    /// <summary>Whether an arrow marks the thing in the list.</summary>
    public virtual bool IsMarked(TThing thing) => IsDue(thing);

    public virtual bool IsInvokeAllPossible(List<TThing> things) => things.Exists(CanRise);

    /// <summary>Text key of the text that says what the lanes gain, if they gain anything.</summary>
    public virtual string GainsKey => "Upgrade.Gains";

    /// <summary>Plans the upgrade of everything, as far as the currencies go. The first things get them first.</summary>
    public abstract RisePlan Reckon(List<TThing> things);

    public void InvokeAll(List<TThing> things) => InvokeAll(Reckon(things));

    /// <summary>Carries out the plan.</summary>
    public virtual void InvokeAll(RisePlan plan) => plan.CarryOut();

    /// <summary>Provides the thing to everything below the panel. Null if nothing is chosen.</summary>
    public abstract void Show(TThing? thing);

    protected override void OnCreate() => _display = Owner.GetAbove<IUpgradeDisplay<TThing, TUpgrade>>();

    protected override void OnEnable() => _display!.OnPanelSelect(this);

    /// <summary>Tries to upgrade the chosen thing, if the screen is open. If that isn't possible, tells the player why.</summary>
    protected bool Try(UpgradeTry<TThing> upgrade)
    {
        // The next level costs more, which nobody has read yet at the second click of a double click.
        if (!IsOpen || Pointer.IsOnlySecondClick) return false;
        string key = NotSelectedKey;
        if (Chosen != null && upgrade(Chosen, out key)) return true;
        UIMessageOverlay.ShowRefusal(key);
        return false;
    }
}

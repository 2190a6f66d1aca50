namespace Stellan.Beta;

/// <summary>What a panel knows of the screen that it stands in.</summary>
public interface IUpgradeDisplay<TThing, TUpgrade> where TThing : class where TUpgrade : struct, Enum
{
    /// <summary>What the player has chosen from the list.</summary>
    TThing? Chosen { get; }

    /// <summary>A panel came up.</summary>
    void OnPanelSelect(AbstractUpgradePanel<TThing, TUpgrade> panel);
}

/// <summary>One way to upgrade the player's things.</summary>
public abstract class AbstractUpgradePanel<TThing, TUpgrade> : Component where TThing : class where TUpgrade : struct, Enum
{
    private IUpgradeDisplay<TThing, TUpgrade>? _display;

    public abstract TUpgrade UpgradeType { get; }

    protected TThing? Chosen => _display?.Chosen;

    /// <summary>Text key: nothing is chosen.</summary>
    protected abstract string NotSelectedKey { get; }

    /// <summary>Text key of the question before all are upgraded; "" for the screen's own.</summary>
    public virtual string InvokeAllMessageKey => "";

    /// <summary>It can rise with all others now, and somebody gains by it: its arrow says so.</summary>
    public abstract bool IsDue(TThing thing);

    /// <summary>Whether an arrow marks the thing in the list.</summary>
    public virtual bool IsMarked(TThing thing) => IsDue(thing);

    public virtual bool IsInvokeAllPossible(List<TThing> things) => things.Exists(IsDue);

    /// <summary>Text key of what that brings the lanes, if it brings any something.</summary>
    public virtual string GainsKey => "Upgrade.Gains";

    /// <summary>What upgrading all would do now: each as far as the currencies go, the first ones first.</summary>
    public abstract RisePlan Reckon(List<TThing> things);

    public void InvokeAll(List<TThing> things) => InvokeAll(Reckon(things));

    /// <summary>Does what was reckoned before.</summary>
    public virtual void InvokeAll(RisePlan plan) => plan.CarryOut();

    /// <summary>Shows it to everything below; null for nothing.</summary>
    public abstract void Show(TThing? thing);

    protected override void OnCreate() => _display = Owner.GetAbove<IUpgradeDisplay<TThing, TUpgrade>>();

    protected override void OnEnable() => _display!.OnPanelSelect(this);

    /// <summary>A rule's try on what is chosen; says why it can't be.</summary>
    protected bool Try(UpgradeTry<TThing> upgrade)
    {
        string key = NotSelectedKey;
        if (Chosen != null && upgrade(Chosen, out key)) return true;
        UIMessageOverlay.ShowRefusal(key);
        return false;
    }
}

namespace Stellan.Beta;

/// <summary>Base of the parts of the arena's popup.</summary>
public abstract class UIArenaPopupComponent : Component
{
    public UIArenaPopup Parent { get; private set; } = null!;

    /// <summary>Called by the popup each time it opens.</summary>
    public void Initialize()
    {
        Parent = Owner.GetAbove<UIArenaPopup>()!;
        OnInitialize();
    }

    protected abstract void OnInitialize();
}

/// <summary>Shows how many duels have been won or lost so far.</summary>
public abstract class UIArenaPopupCount : UIArenaPopupComponent
{
    /// <summary>Shows the number of these duels.</summary>
    [Authored(Required = true)] public Label label;

    /// <summary>Raised when the number has risen.</summary>
    [Authored] public BindableEvent pingEvent { get; } = new();

    protected abstract int Count { get; }

    public void Ping() => pingEvent.Invoke();

    protected override void OnInitialize() => label.Text = "0";

    protected override void OnFrame() => label.Text = Count.ToString(CultureInfo.InvariantCulture);
}

public sealed class UIArenaPopupVictoryCount : UIArenaPopupCount
{
    protected override int Count => Parent.VictoryCount;
}

public sealed class UIArenaPopupDefeatCount : UIArenaPopupCount
{
    protected override int Count => Parent.DefeatCount;
}

/// <summary>Shows how a duel has ended.</summary>
public sealed class UIArenaPopupMark : Component
{
    /// <summary>The duel whose end is shown.</summary>
    [Authored(Required = true)] public UIArenaPopupItem duel;

    /// <summary>Shown until the duel has ended, if it was won, and if it was lost.</summary>
    [Authored(Required = true)] public SceneObject open, won, lost;

    protected override void OnFrame()
    {
        won.ActiveSelf = duel.State == UIArenaPopupItemState.Victory;
        lost.ActiveSelf = duel.State == UIArenaPopupItemState.Defeat;
        open.ActiveSelf = !won.ActiveSelf && !lost.ActiveSelf;
    }
}

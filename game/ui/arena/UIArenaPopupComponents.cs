namespace Stellan.Beta;

/// <summary>A part of the arena's popup.</summary>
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

/// <summary>Counts duels while they are fought.</summary>
public abstract class UIArenaPopupCount : UIArenaPopupComponent
{
    /// <summary>Gets the number of duels that were decided so.</summary>
    [Authored(Required = true)] public Label label;

    /// <summary>It has just risen.</summary>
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

/// <summary>Tells how one duel has ended.</summary>
public sealed class UIArenaPopupMark : Component
{
    /// <summary>The duel whose end it tells.</summary>
    [Authored(Required = true)] public UIArenaPopupItem duel;

    /// <summary>Shown until it has ended, when it was won, and when it was lost.</summary>
    [Authored(Required = true)] public SceneObject open, won, lost;

    protected override void OnFrame()
    {
        won.ActiveSelf = duel.State == UIArenaPopupItemState.Victory;
        lost.ActiveSelf = duel.State == UIArenaPopupItemState.Defeat;
        open.ActiveSelf = !won.ActiveSelf && !lost.ActiveSelf;
    }
}

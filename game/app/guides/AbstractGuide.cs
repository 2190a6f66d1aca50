namespace Wendmoor.Fablewick;

/// <summary>The logic of a goal while the player follows it. Watches the game and marks the goal as achieved.</summary>
public abstract class AbstractGuide(GuideAssetInstance owner) : GuideAssetInstance.AbstractModule(owner)
{
    /// <summary>Loads the saved progress and begins to watch the game.</summary>
    public abstract void Activate();

    /// <summary>Reverses <see cref="Activate"/>.</summary>
    public virtual void Deactivate() => Unlisten();

    public virtual Sprite? Icon => null;

    /// <summary>Value at which the progress bar is full.</summary>
    public virtual int Max => 1;

    public virtual int Value => 0;

    /// <summary>
    /// Whether the button on the goal's panel leads to the place where the goal is met. If not, a lesson starts again and a task shows the
    /// reason.
    /// </summary>
    public virtual bool HasNavigation => false;

    /// <summary>Id of the lane that the goal is about; empty if there is none.</summary>
    public virtual string Condition => "";

    public override void Initialize() { }

    public virtual void OnNavigate() { }

    /// <summary>Leads the player to something that has to be done first. Returns false if there is nothing.</summary>
    public virtual bool Prepare() => false;

    /// <summary>Called when the player has pressed what the goal shows on a screen.</summary>
    public virtual void OnInvoke() { }

    public virtual void OnAchieve() { }

    public virtual void OnComplete() { }

    /// <summary>Returns what the player gets together with the goal's reward.</summary>
    public virtual IEnumerable<AbstractWrapper> FindGifts() => [];

    protected void InvokePropertyChanged() => Owner.InvokePropertyChanged();
}

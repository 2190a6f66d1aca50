namespace Wendmoor.Fablewick;

/// <summary>Watches over a goal while it is the player's. Only then it may achieve it.</summary>
public abstract class AbstractGuide(GuideAssetInstance owner) : GuideAssetInstance.AbstractModule(owner)
{
    /// <summary>Takes up the progress that is saved, and begins to watch.</summary>
    public abstract void Activate();

    /// <summary>Ends what <see cref="Activate"/> has begun.</summary>
    public virtual void Deactivate() => Unlisten();

    public virtual Sprite? Icon => null;

    /// <summary>How far the bar goes.</summary>
    public virtual int Max => 1;

    public virtual int Value => 0;

    /// <summary>The panel's button leads to the place; without it the script begins again.</summary>
    public virtual bool HasNavigation => false;

    /// <summary>What it is about: a lane.</summary>
    public virtual string Condition => "";

    public override void Initialize() { }

    public virtual void OnNavigate() { }

    /// <summary>Leads to what has to come before; false when nothing has.</summary>
    public virtual bool Prepare() => false;

    /// <summary>The player has touched what the goal has put on a screen.</summary>
    public virtual void OnInvoke() { }

    public virtual void OnAchieve() { }

    public virtual void OnComplete() { }

    protected void InvokePropertyChanged() => Owner.InvokePropertyChanged();
}

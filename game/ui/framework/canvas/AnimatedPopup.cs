using Engine;

namespace Stellan.UI;

/// <summary>A popup that its animator's switch "Active Switch" plays in and out. It goes when the closing animation has ended.</summary>
public abstract class AbstractAnimatedPopup<TCanvas, TCanvasRegistry> : AbstractUIPopupCanvas<TCanvas, TCanvasRegistry>
    where TCanvas : AbstractAnimatedPopup<TCanvas, TCanvasRegistry>
    where TCanvasRegistry : struct, IUICanvasRegistry
{
    /// <summary>Plays the popup in and out; the one on the same object when left out.</summary>
    [Authored]
    public Animator? animator;

    private bool _isActive;

    public bool IsActive
    {
        get => _isActive;
        protected set
        {
            if (_isActive == value) return;
            _isActive = value;
            animator?.SetBool("Active Switch", value);
        }
    }

    public virtual void Exit() => IsActive = false;

    public override bool Escape()
    {
        Exit();
        return true;
    }

    public void AnimationEvent(string eventName)
    {
        if (eventName == "Exit") Dispose();
    }

    protected override void OnReset()
    {
        base.OnReset();
        animator ??= Get<Animator>();
    }

    protected override void ConstructPopup() => launchAction += Launch;

    /// <summary>The popup is there; a subclass fills it and calls this.</summary>
    protected virtual void Launch() => IsActive = true;
}

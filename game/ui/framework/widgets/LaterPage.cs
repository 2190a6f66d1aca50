namespace Stellan.UI;

/// <summary>A page that is created when it is first shown, so that the screen around it opens sooner.</summary>
public sealed class LaterPage : Component
{
    /// <summary>Template of the page, which is copied into this object.</summary>
    [Authored(Required = true)] public Lazy<SceneObject?> page;

    private bool _isMade;

    protected override void OnEnable()
    {
        if (_isMade) return;
        _isMade = true;
        page.Value!.Copy(Owner);
    }
}

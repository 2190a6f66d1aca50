namespace Stellan.Beta;

/// <summary>
/// Hides its object if the platform can't send messages, because the question whether they may come at night makes no sense then.
/// </summary>
public sealed class NeedsNightMessages : Component
{
    protected override void OnEnable()
    {
        if (!PlatformSettings.Active.SendsMessages) Owner.ActiveSelf = false;
    }
}

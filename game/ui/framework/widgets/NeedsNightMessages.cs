namespace Stellan.Beta;

/// <summary>Hides its object as long as the platform sends no messages: nobody is asked whether they may come at night.</summary>
public sealed class NeedsNightMessages : Component
{
    protected override void OnEnable()
    {
        if (!PlatformSettings.Active.SendsMessages) Owner.ActiveSelf = false;
    }
}

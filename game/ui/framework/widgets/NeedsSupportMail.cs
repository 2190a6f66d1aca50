using Stellan.Alpha.Actions;

namespace Stellan.Beta;

/// <summary>Hides its object if there is no mail address for support.</summary>
public sealed class NeedsSupportMail : Component
{
    protected override void OnEnable()
    {
        if (Content.Get<OpenContactUrl>("SupportMail").url.Length == 0) Owner.ActiveSelf = false;
    }
}

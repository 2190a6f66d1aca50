using Corvane.EngineTools.Assets.ActionAssets;

namespace Stellan.Alpha.Actions;

/// <summary>Opens a page, or follows a link into the game.</summary>
public class OpenUrl : OpenUrlAsset
{
    protected override string? DeepLinkDummyUrl => SettingHub.Essential.DeepLink.dummyUrl;

    public override void OpenDeepLink(string targetUrl)
    {
        Log.Info("[OpenUrl.OpenDeepLink] url = " + targetUrl);
        SettingHub.Essential.OpenDeepLink(targetUrl);
    }
}

/// <summary>Begins a mail to the support.</summary>
public sealed class OpenContactUrl : OpenUrl
{
    public override bool ShowInvokeButton => false;

    public override void OpenWebLink(string targetUrl) => Application.OpenLink(targetUrl, allowsMail: true);
}

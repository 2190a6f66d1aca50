namespace Corvane.EngineTools.Assets.ActionAssets;

/// <summary>Opens a page in the player's browser. Derived classes can handle links into the game.</summary>
public class OpenUrlAsset : AbstractActionAsset
{
    /// <summary>Whether url is a text key whose text contains the link.</summary>
    [Authored] public bool urlIsLocalizationKey;

    /// <summary>Link or, with urlIsLocalizationKey, its text key.</summary>
    [Authored] public string url = "";

    public override bool ShowInvokeButton => !urlIsLocalizationKey;

    /// <summary>Beginning of links into the game; null if there are none.</summary>
    protected virtual string? DeepLinkDummyUrl => null;

    public override void Invoke()
    {
        string filtered = urlIsLocalizationKey ? Localization.Get(url) : url;
        Log.Info($"[OpenUrlAsset.Invoke] requested; url = {url}, filteredUrl = {filtered}");
        if (string.IsNullOrEmpty(filtered)) Log.Warning($"[OpenUrlAsset.Invoke] ignored; url = {url}, filteredUrl = {filtered}");
        else if (DeepLinkDummyUrl is { Length: > 0 } start && filtered.StartsWith(start, StringComparison.Ordinal)) OpenDeepLink(filtered);
        else OpenWebLink(filtered);
    }

    /// <summary>Opens a link in the browser. Anything but a complete http or https address is refused.</summary>
    public virtual void OpenWebLink(string targetUrl)
    {
        if (Application.OpenLink(targetUrl)) Log.Info($"[OpenUrlAsset.OpenWebLink] url = {url}, filteredUrl = {targetUrl}");
    }

    public virtual void OpenDeepLink(string targetUrl) => Log.Info($"[OpenUrlAsset.OpenDeepLink] url = {url}, filteredUrl = {targetUrl}");
}

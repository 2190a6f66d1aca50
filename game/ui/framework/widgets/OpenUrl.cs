using Services;
using Corvane.EngineTools.Assets.ActionAssets;

namespace Stellan.Alpha.Actions;

/// <summary>Opens a web page, or follows a link into the game.</summary>
public class OpenUrl : OpenUrlAsset
{
    protected override string? DeepLinkDummyUrl => SettingHub.Essential.DeepLink.dummyUrl;

    public override void OpenDeepLink(string targetUrl)
    {
        Log.Info("[OpenUrl.OpenDeepLink] url = " + targetUrl);
        SettingHub.Essential.OpenDeepLink(targetUrl);
    }
}

/// <summary>Starts a mail to support that contains the game's version, the account and the computer.</summary>
public sealed class OpenContactUrl : OpenUrl
{
    private const string Cached = " (cached)";
    private const string TitleFormat = "[{0} 문의]";
    private const string BodyFormat = "\r\n------------------------------------------\r\n"
        + "Game Name : {0}\r\nGame Version : {1}\r\nSDK Version : {2}\r\n"
        + "User Id : {3}\r\nUser InDate : {4}\r\nUser Nickname : {5}\r\nUser Server : {6}\r\n"
        + "Device Model : {7}\r\nDevice OS : {8}\r\nDevice Id : {9}\r\n------------------------------------------\r\n";

    public override bool ShowInvokeButton => false;

    /// <summary>Opens the mail without writing the link to the log, because it contains data about the account and the computer.</summary>
    public override void OpenWebLink(string targetUrl) => Application.OpenLink(LinkOf(targetUrl), allowsMail: true);

    internal static string LinkOf(string address)
    {
        var (backend, errors) = (GameServices.Backend, SettingHub.Essential.ServerError);
        bool isKnown = backend.IsInitialized && backend.Account.IsSignedIn;
        string title = string.Format(CultureInfo.InvariantCulture, TitleFormat, Application.ProductName);
        string body = string.Format(CultureInfo.InvariantCulture, BodyFormat, Application.ProductName, Application.Version, backend.ClientVersion, backend.Account.GuestId + Cached,
            isKnown ? backend.Account.InDate : errors.InDateCache + Cached, isKnown ? backend.Account.Nickname : errors.NicknameCache + Cached, isKnown ? NameOfGroup(backend) : "",
            Device.Model, Device.OperatingSystem, Device.Id);
        return $"{address}?subject={Uri.EscapeDataString(title)}&body={Uri.EscapeDataString(body)}";
    }

    private static string NameOfGroup(IBackend backend) => backend.Groups.GetMyGroup().SendNow() is { IsSuccess: true } reply ? BackendGroup.ReadAll(reply).FirstOrDefault()?.Name ?? "" : "";
}

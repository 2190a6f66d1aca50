using Services;

namespace Stellan.Beta;

/// <summary>What the player reads about one kind of failure.</summary>
public sealed class ServerErrorMessage
{
    /// <summary>Text key of the title.</summary>
    [Authored, TextKey]
    public string titleKey = "";

    /// <summary>Text key of the body.</summary>
    [Authored, TextKey]
    public string messageKey = "";

    /// <summary>Offers the support mail.</summary>
    [Authored]
    public bool showContactButton;

    public void OpenAlert(BackendReturnObject? reply, Action? callback) =>
        SettingHub.Essential.OpenAlertPopup(Title(reply), Body(reply), callback, false, showContactButton);

    /// <param name="reply">Whose codes are shown.</param>
    /// <param name="bodySuffix">Stands behind the body.</param>
    /// <param name="confirmCallback">The first answer, mostly another try.</param>
    /// <param name="abortCallback">The second answer.</param>
    /// <param name="confirmKey">Says what the first answer does.</param>
    /// <param name="abortKey">Says what the second answer does.</param>
    public void OpenConfirm(BackendReturnObject? reply, string? bodySuffix, Action? confirmCallback, Action? abortCallback, string confirmKey = "Answer.TryAgain", string abortKey = "Answer.Back") =>
        SettingHub.Essential.OpenConfirmPopup(Title(reply), Body(reply), bodySuffix, confirmCallback, abortCallback, showContactButton, confirmKey, abortKey);

    private string Title(BackendReturnObject? reply) => Localization.Get(titleKey) + Code(reply?.StatusCode);

    private string Body(BackendReturnObject? reply) => Localization.Get(messageKey) + Code(reply?.ErrorCode);

    private static string Code(string? code) => code == null ? "" : $" ({code})";
}

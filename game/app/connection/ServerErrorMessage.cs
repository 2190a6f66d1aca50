using Services;

namespace Stellan.Beta;

/// <summary>The message that the player reads about one kind of failure.</summary>
public sealed class ServerErrorMessage
{
    /// <summary>Text key of the title.</summary>
    [Authored, TextKey]
    public string titleKey = "";

    /// <summary>Text key of the body.</summary>
    [Authored, TextKey]
    public string messageKey = "";

    /// <summary>Whether the message offers a button to contact support.</summary>
    [Authored]
    public bool showContactButton;

    public void OpenAlert(BackendReturnObject? reply, Action? callback) =>
        SettingHub.Essential.OpenAlertPopup(Title(reply), Body(reply), callback, false, showContactButton);

    /// <param name="reply">The reply whose codes are shown.</param>
    /// <param name="bodySuffix">Text that is added to the message.</param>
    /// <param name="confirmCallback">Called for the first answer, usually to try again.</param>
    /// <param name="abortCallback">Called for the second answer.</param>
    /// <param name="confirmKey">Text key of the first answer.</param>
    /// <param name="abortKey">Text key of the second answer.</param>
    public void OpenConfirm(BackendReturnObject? reply, string? bodySuffix, Action? confirmCallback, Action? abortCallback, string confirmKey = "Answer.TryAgain", string abortKey = "Answer.Back") =>
        SettingHub.Essential.OpenConfirmPopup(Title(reply), Body(reply), bodySuffix, confirmCallback, abortCallback, showContactButton, confirmKey, abortKey);

    private string Title(BackendReturnObject? reply) => Localization.Get(titleKey) + Code(reply?.StatusCode);

    private string Body(BackendReturnObject? reply) => Localization.Get(messageKey) + Code(reply?.ErrorCode);

    private static string Code(string? code) => code == null ? "" : $" ({code})";
}

namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public MailboxSettings Mailbox = new();
}

/// <summary>Settings of the mailbox.</summary>
public sealed class MailboxSettings : AbstractAsset
{
    /// <summary>The storage for the mailbox's own values.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>Time in seconds between two downloads, and after a failed one.</summary>
    [Authored] public float refreshInterval = 300, retryInterval = 5;

    /// <summary>Number of mails per request.</summary>
    [Authored] public int loadingAmount = 20;

    /// <summary>Text keys of the messages that the mail is gone and that there is no mail of this category.</summary>
    [Authored, TextKey] public string mailNotFoundMessageKey = "", categoryNotFoundMessageKey = "";

    public override string ID => Id;
}

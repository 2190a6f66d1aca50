namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public MailboxSettings Mailbox = new();
}

/// <summary>How often the game looks for letters, and how many it takes at once.</summary>
public sealed class MailboxSettings : AbstractAsset
{
    /// <summary>Keeps the mailbox's own flags.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>Seconds between two looks for mail, and after a failed one.</summary>
    [Authored] public float refreshInterval = 300, retryInterval = 5;

    /// <summary>Mails that are asked for at once.</summary>
    [Authored] public int loadingAmount = 20;

    /// <summary>Text keys: the mail is gone, there is none of that kind.</summary>
    [Authored, TextKey] public string mailNotFoundMessageKey = "", categoryNotFoundMessageKey = "";

    public override string ID => Id;
}

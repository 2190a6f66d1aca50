/*
 * Shows one mail in full and leaves claiming its attachments to the mailbox popup found at launch,
 * which handles loading and errors.
 */
namespace Stellan.Beta;

public readonly record struct UIMailboxDetailPopupRegistry(SceneObject Prefab, MailData Mail) : IUICanvasRegistry;

/// <summary>Shows a mail with its full text.</summary>
public sealed class UIMailboxDetailPopup : AbstractUIPopupCanvas<UIMailboxDetailPopup, UIMailboxDetailPopupRegistry>, IBackEndMailView
{
    /// <summary>Shows the whole mail.</summary>
    [Authored(Required = true)] public UIMailView mailView;

    private UIMailboxPopup? _parent;

    public MailData Mail => Registry.Mail;

    public void ReceiveItems()
    {
        // The popup closes below without waiting for the server's reply, so a repeated press ends
        // here and sends no second claim.
        if (!IsActive) return;
        _parent?.ReceiveItems(this);
        IsActive = false;
    }

    protected override void ConstructPopup() => launchAction += () =>
    {
        _parent = World.Find<UIMailboxPopup>();
        mailView.Set(Mail);
    };
}

namespace Stellan.Beta;

// Mail, news and coupons.
public sealed partial class UISettings
{
    /// <summary>The player's mail.</summary>
    [Authored] public Lazy<UIMailboxPopup?>? mailboxPopup;

    /// <summary>One mail.</summary>
    [Authored] public Lazy<UIMailboxDetailPopup?>? mailboxDetailPopup;

    /// <summary>Redeems a code.</summary>
    [Authored] public Lazy<UICouponPopup?>? couponPopup;

    public UIMailboxPopup OpenMailboxPopup() => UIMailboxPopup.Open(new UIMailboxPopupRegistry(Template(mailboxPopup)));

    public UIMailboxDetailPopup OpenMailboxDetailPopup(UIMailboxPopup parent, MailData mail) => UIMailboxDetailPopup.Open(new UIMailboxDetailPopupRegistry(Template(mailboxDetailPopup), mail));

    public UICouponPopup OpenCouponPopup() => UICouponPopup.Open(new UICouponPopupRegistry(Template(couponPopup)));

    public void OpenEventPopup() => ShowUnderConstruction();

    public void OpenNoticePopup(object? targetNotice) => ShowUnderConstruction();
}

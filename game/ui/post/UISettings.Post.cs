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

    /// <summary>What goes on.</summary>
    [Authored] public Lazy<UIEventPopup?>? eventPopup;

    /// <summary>One event.</summary>
    [Authored] public Lazy<UIEventDetailPopup?>? eventDetailPopup;

    /// <summary>The notices.</summary>
    [Authored] public Lazy<UINoticePopup?>? noticePopup;

    public UIMailboxPopup OpenMailboxPopup() => UIMailboxPopup.Open(new UIMailboxPopupRegistry(Template(mailboxPopup)));

    public UIMailboxDetailPopup OpenMailboxDetailPopup(UIMailboxPopup parent, MailData mail) => UIMailboxDetailPopup.Open(new UIMailboxDetailPopupRegistry(Template(mailboxDetailPopup), mail));

    public UICouponPopup OpenCouponPopup() => UICouponPopup.Open(new UICouponPopupRegistry(Template(couponPopup)));

    public void OpenEventPopup() => UIEventPopup.Open(new UIEventPopupRegistry(Template(eventPopup)));

    /// <summary>When nothing else asks for the player. A notice takes their place: one piece of news a day is enough.</summary>
    public void BufferEventPopup() => ProjectManager.I.UI.AddNewsToBuffer(() => ProjectManager.I.ServerNotices.GreetedAt > default(DateTime) ? null : UIEventPopup.Open(new UIEventPopupRegistry(Template(eventPopup))));

    public UIEventDetailPopup OpenEventDetailPopup(ServerEventData targetEvent) => UIEventDetailPopup.Open(new UIEventDetailPopupRegistry(Template(eventDetailPopup), targetEvent));

    /// <summary>When nothing else asks for the player, who may have read it by then.</summary>
    public void BufferNoticePopup(ServerNoticeData notice) => ProjectManager.I.UI.AddNewsToBuffer(() =>
    {
        if (!notice.IsNew || notice.DateTime < ProjectManager.I.ServerNotices.GreetedAt) return null;
        ProjectManager.I.ServerNotices.GreetedAt = ProjectManager.I.ServerTime.UtcNow;
        return OpenNoticePopup(notice);
    });

    /// <param name="targetNotice">Null for the newest.</param>
    public UINoticePopup OpenNoticePopup(ServerNoticeData? targetNotice) => UINoticePopup.Open(new UINoticePopupRegistry(Template(noticePopup), targetNotice));
}

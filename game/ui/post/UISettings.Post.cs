namespace Stellan.Beta;

// Screens for mail, news and coupons.
public sealed partial class UISettings
{
    /// <summary>The player's mail.</summary>
    [Authored] public Lazy<UIMailboxPopup?>? mailboxPopup;

    /// <summary>Shows a mail with its full text and its attachments.</summary>
    [Authored] public Lazy<UIMailboxDetailPopup?>? mailboxDetailPopup;

    /// <summary>Redeems the code of a coupon.</summary>
    [Authored] public Lazy<UICouponPopup?>? couponPopup;

    /// <summary>Lists the current events.</summary>
    [Authored] public Lazy<UIEventPopup?>? eventPopup;

    /// <summary>Shows an event with its full text.</summary>
    [Authored] public Lazy<UIEventDetailPopup?>? eventDetailPopup;

    /// <summary>Shows the developers' notices, one per page.</summary>
    [Authored] public Lazy<UINoticePopup?>? noticePopup;

    public UIMailboxPopup OpenMailboxPopup() => UIMailboxPopup.Open(new UIMailboxPopupRegistry(Template(mailboxPopup)));

    public UIMailboxDetailPopup OpenMailboxDetailPopup(UIMailboxPopup parent, MailData mail) => UIMailboxDetailPopup.Open(new UIMailboxDetailPopupRegistry(Template(mailboxDetailPopup), mail));

    public UICouponPopup OpenCouponPopup() => UICouponPopup.Open(new UICouponPopupRegistry(Template(couponPopup)));

    public void OpenEventPopup() => UIEventPopup.Open(new UIEventPopupRegistry(Template(eventPopup)));

    /// <summary>Announces the newest event at home. A click opens it.</summary>
    public void BufferEventPopup()
    {
        UINewsLine.Tell(static () => Newest()?.Title, () =>
        {
            if (Newest() is not { } told) return;
            OpenEventPopup();
            OpenEventDetailPopup(told);
        });

        static ServerEventData? Newest() => ProjectManager.I.ServerEvents.Events.FirstOrDefault(static e => e.Calls);
    }

    public UIEventDetailPopup OpenEventDetailPopup(ServerEventData targetEvent) => UIEventDetailPopup.Open(new UIEventDetailPopupRegistry(Template(eventDetailPopup), targetEvent));

    /// <summary>Announces a notice at home, unless it has been read by then. A click opens it.</summary>
    public void BufferNoticePopup(ServerNoticeData notice)
    {
        UINewsLine.Tell(() => Current() is { Calls: true } now && now.DateTime >= ProjectManager.I.ServerNotices.GreetedAt ? now.Title : null, () => OpenNoticePopup(notice));

        // The notice is downloaded again when the player changes the language.
        ServerNoticeData Current() => ProjectManager.I.ServerNotices.Notices.FirstOrDefault(n => n.Uuid == notice.Uuid) ?? notice;
    }

    /// <summary>Opens the notices.</summary>
    /// <param name="targetNotice">The notice to show first, or null for the newest one.</param>
    public UINoticePopup OpenNoticePopup(ServerNoticeData? targetNotice) => UINoticePopup.Open(new UINoticePopupRegistry(Template(noticePopup), targetNotice));
}

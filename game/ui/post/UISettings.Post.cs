namespace Stellan.Beta;

// Mail, news and coupons.
public sealed partial class UISettings
{
    /// <summary>The player's mail.</summary>
    [Authored] public Lazy<UIMailboxPopup?>? mailboxPopup;

    /// <summary>One mail with all its text and what it holds.</summary>
    [Authored] public Lazy<UIMailboxDetailPopup?>? mailboxDetailPopup;

    /// <summary>Redeems a code.</summary>
    [Authored] public Lazy<UICouponPopup?>? couponPopup;

    /// <summary>What goes on in these days, one row each.</summary>
    [Authored] public Lazy<UIEventPopup?>? eventPopup;

    /// <summary>One event with all its text.</summary>
    [Authored] public Lazy<UIEventDetailPopup?>? eventDetailPopup;

    /// <summary>What the makers have to say, one notice a page.</summary>
    [Authored] public Lazy<UINoticePopup?>? noticePopup;

    public UIMailboxPopup OpenMailboxPopup() => UIMailboxPopup.Open(new UIMailboxPopupRegistry(Template(mailboxPopup)));

    public UIMailboxDetailPopup OpenMailboxDetailPopup(UIMailboxPopup parent, MailData mail) => UIMailboxDetailPopup.Open(new UIMailboxDetailPopupRegistry(Template(mailboxDetailPopup), mail));

    public UICouponPopup OpenCouponPopup() => UICouponPopup.Open(new UICouponPopupRegistry(Template(couponPopup)));

    public void OpenEventPopup() => UIEventPopup.Open(new UIEventPopupRegistry(Template(eventPopup)));

    /// <summary>Home tells of the newest; a tap opens it.</summary>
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

    /// <summary>Home tells of it, unless it was read by then; a tap opens it.</summary>
    public void BufferNoticePopup(ServerNoticeData notice) =>
        UINewsLine.Tell(() => notice.Calls && notice.DateTime >= ProjectManager.I.ServerNotices.GreetedAt ? notice.Title : null, () => OpenNoticePopup(notice));

    /// <param name="targetNotice">Null for the newest.</param>
    public UINoticePopup OpenNoticePopup(ServerNoticeData? targetNotice) => UINoticePopup.Open(new UINoticePopupRegistry(Template(noticePopup), targetNotice));
}

using Services;

namespace Stellan.Beta;

public readonly record struct UIMailboxPopupRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>A screen that shows one mail.</summary>
public interface IBackEndMailView
{
    MailData Mail { get; }
}

/// <summary>Lists the player's mails. Attachments can be taken one by one, or all at once.</summary>
public sealed class UIMailboxPopup : AbstractUIPopupCanvas<UIMailboxPopup, UIMailboxPopupRegistry>
{
    /// <summary>Template of a mail in the list.</summary>
    [Authored(Required = true)] public UIMailboxPopupListItem listItemTemplate;

    /// <summary>Contains the mails.</summary>
    [Authored(Required = true)] public SceneObject listItemContainer;

    /// <summary>Raised with whether there are mails in the list.</summary>
    [Authored] public BindableEvent<bool> isNotEmptySetter { get; } = new();

    /// <summary>Raised with whether there are no mails in the list.</summary>
    [Authored] public BindableEvent<bool> isEmptySetter { get; } = new();

    /// <summary>Raised with whether there are events that the player hasn't read.</summary>
    [Authored] public BindableEvent<bool> hasNewEventsSetter { get; } = new();

    /// <summary>Raised with whether there are notices that the player hasn't read.</summary>
    [Authored] public BindableEvent<bool> hasNewNoticesSetter { get; } = new();

    private readonly List<UIMailboxPopupListItem> _listItems = [];
    private PostType? _category;

    private static ProjectManager.MailboxModule Module => ProjectManager.I.Mailbox;

    public void SelectAll()
    {
        _category = null;
        Refresh();
    }

    public void SelectCategory(PostType category)
    {
        _category = category;
        Refresh();
    }

    public void Refresh()
    {
        _listItems.Clear();
        listItemContainer.DestroyChildren();
        foreach (var mail in Module.AdminMails.GetMails().Concat(Module.RankMails.GetMails()))
        {
            var item = listItemTemplate.Copy(listItemContainer);
            item.Initialize(this, mail);
            item.Owner.ActiveSelf = _category == null || mail.Category == _category;
            _listItems.Add(item);
        }
        bool isEmpty = !_listItems.Exists(static i => i.Owner.ActiveSelf);
        isEmptySetter.Invoke(isEmpty);
        isNotEmptySetter.Invoke(!isEmpty);
        ShowNews();
    }

    public void ReceiveItems(IBackEndMailView view)
    {
        if (view.Mail.Category.ToMailBasket() is not { } basket) return;
        // There is no answer for a mail that no longer exists, so the loading screen would never close.
        if (basket.GetMails().Contains(view.Mail)) PingSystem.Ping(this, new UILoadActivateRequest("", 0));
        basket.GrantMailContents(view.Mail, EndLoading, reply =>
        {
            EndLoading();
            if (reply.StatusCode != "404") SettingHub.I.ServerError.OpenAlert(reply, null);
        });
    }

    /// <summary>
    /// Takes all attachments. If the server fails in between, the player still gets those that it has already handed out.
    /// </summary>
    public void ReceiveAllItems()
    {
        PingSystem.Ping(this, new UILoadActivateRequest("", 0));
        var received = new List<MailAttachment>();
        Module.AdminMails.ReceiveAllItems(admin =>
        {
            received.AddRange(admin ?? []);
            Module.RankMails.ReceiveAllItems(rank =>
            {
                received.AddRange(rank ?? []);
                Finish(null);
            }, Finish);
        }, Finish);

        void Finish(BackendReturnObject? failure)
        {
            EndLoading();
            received.ReceiveAndGrant();
            if (failure != null) SettingHub.I.ServerError.OpenAlert(failure, null);
        }
    }

    public void OpenEvents()
    {
        SettingHub.I.UI.OpenEventPopup();
        IsActive = false;
    }

    public void OpenNotices()
    {
        SettingHub.I.UI.OpenNoticePopup(null);
        IsActive = false;
    }

    protected override void ConstructPopup()
    {
        Listen<MailboxRefreshEvent>(OnMailboxRefresh);
        Listen<ServerEventDownloadedEvent>(_ => ShowNews());
        Listen<ServerNoticeDownloadedEvent>(_ => ShowNews());
        launchAction += Refresh;
    }

    private bool ShowNews()
    {
        hasNewEventsSetter.Invoke(ProjectManager.I.ServerEvents.Events.Any(static e => e.Calls));
        hasNewNoticesSetter.Invoke(ProjectManager.I.ServerNotices.Notices.Any(static n => n.Calls));
        return true;
    }

    private void EndLoading() => PingSystem.Ping(this, new UILoadDeactivateRequest(0));

    private bool OnMailboxRefresh(MailboxRefreshEvent _)
    {
        if (IsActive) Refresh();
        return IsActive;
    }
}

/// <summary>A mail in the list.</summary>
public sealed class UIMailboxPopupListItem : Component, IBackEndMailView
{
    /// <summary>Shows the mail's heading and its attachments.</summary>
    [Authored(Required = true)] public UIMailView mailView;

    private UIMailboxPopup _parent = null!;

    public MailData Mail { get; private set; } = null!;

    public void Initialize(UIMailboxPopup parent, MailData mail)
    {
        (_parent, Mail) = (parent, mail);
        mailView.Set(mail);
    }

    public void ReceiveItems() => _parent.ReceiveItems(this);

    public void OpenDetail() => SettingHub.I.UI.OpenMailboxDetailPopup(_parent, Mail);
}

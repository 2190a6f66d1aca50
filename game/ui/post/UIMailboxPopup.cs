using Services;

namespace Stellan.Beta;

public readonly record struct UIMailboxPopupRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>A screen that shows one mail.</summary>
public interface IBackEndMailView
{
    MailData Mail { get; }
}

/// <summary>The player's mail. What is attached can be taken one by one, or all at once.</summary>
public sealed class UIMailboxPopup : AbstractUIPopupCanvas<UIMailboxPopup, UIMailboxPopupRegistry>
{
    /// <summary>A mail in the list.</summary>
    [Authored(Required = true)] public UIMailboxPopupListItem listItemTemplate;

    /// <summary>The mails are put into it.</summary>
    [Authored(Required = true)] public SceneObject listItemContainer;

    /// <summary>Gets whether there is something in the list.</summary>
    [Authored] public BindableEvent<bool> isNotEmptySetter { get; } = new();

    /// <summary>Gets true while there is no mail.</summary>
    [Authored] public BindableEvent<bool> isEmptySetter { get; } = new();

    /// <summary>Gets whether there are events that nobody has read.</summary>
    [Authored] public BindableEvent<bool> hasNewEventsSetter { get; } = new();

    /// <summary>Gets whether there are notices that nobody has read.</summary>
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
        hasNewEventsSetter.Invoke(ProjectManager.I.ServerEvents.Events.Any(static e => e.Calls));
        hasNewNoticesSetter.Invoke(ProjectManager.I.ServerNotices.Notices.Any(static n => n.Calls));
    }

    public void ReceiveItems(IBackEndMailView view)
    {
        if (view.Mail.Category.ToMailBasket() is not { } basket) return;
        // A mail that is gone gets no answer, and so nothing that waits for one.
        if (basket.GetMails().Contains(view.Mail)) PingSystem.Ping(this, new UILoadActivateRequest("", 0));
        basket.GrantMailContents(view.Mail, EndLoading, reply =>
        {
            EndLoading();
            if (reply.StatusCode != "404") SettingHub.I.ServerError.OpenAlert(reply, null);
        });
    }

    /// <summary>What was received before a failure is given all the same.</summary>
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
        launchAction += Refresh;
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
    /// <summary>Shows the mail's heading and what it holds.</summary>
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

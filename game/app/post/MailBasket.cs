using System.Text.Json;
using Services;

namespace Stellan.Beta;

/// <summary>The mails of one category. Downloads new ones regularly. A mail stays until it is received or expires.</summary>
/// <param name="category">The category.</param>
/// <param name="updateModuleMails">Whether the mailbox's list of all mails gets the same changes.</param>
public sealed class MailBasket(PostType category, bool updateModuleMails)
{
    private readonly ProjectManager.MailboxModule _parent = ProjectManager.I.Mailbox;
    private readonly List<MailData> _mails = [];
    private Routine? _refreshRoutine;
    private int _removals;

    public bool IsDownloading { get; private set; }

    private static IBackendPosts Server => GameServices.Backend.Posts;

    public IReadOnlyList<MailData> GetMails() => _mails;

    /// <summary>Adds new mails and removes expired ones. Repeats this regularly with the same callbacks.</summary>
    public void DownloadMails(Action? successCallback, Action<BackendReturnObject>? errorCallback)
    {
        const string place = $"[{nameof(MailBasket)}.{nameof(DownloadMails)}]";
        IsDownloading = true;
        _refreshRoutine?.Stop();
        Log.Info($"{place} started; category = {category}");
        var (removals, language) = (_removals, Localization.Language);
        Server.GetPosts(category, _parent.Settings.loadingAmount).Send(reply =>
        {
            IsDownloading = false;
            if (!reply.IsSuccess)
            {
                Log.Error($"{place} failed;\n{reply}");
                RefreshRoutine(_parent.Settings.retryInterval, successCallback, errorCallback);
                errorCallback?.Invoke(reply);
                return;
            }
            if (removals != _removals || language != Localization.Language)
            {
                // This list may still contain mails that have been received meanwhile, or is in the former language.
                DownloadMails(successCallback, errorCallback);
                return;
            }
            var rows = reply.ReturnValue.ArrayOf("postList").ToList();
            foreach (var mail in ServerRows.ReadAll(rows, row => MailDataExtensions.ParseMail(category, row)))
            {
                _mails.Put(mail);
                if (updateModuleMails) _parent.AddMail(mail);
            }
            foreach (var mail in _mails.FindAll(static m => m.ExpirationDateTime <= ProjectManager.I.ServerTime.UtcNow)) Remove(mail);
            Log.Info($"{place} success; category = {category}, mails = {rows.Count}");
            RefreshRoutine(_parent.Settings.refreshInterval, successCallback, errorCallback);
            _parent.Refresh();
            successCallback?.Invoke();
        });
    }

    /// <summary>Receives one mail and gives its attachments. If the basket no longer contains the mail, only shows a message.</summary>
    public void GrantMailContents(MailData mail, Action? successCallback, Action<BackendReturnObject>? errorCallback)
    {
        const string place = $"[{nameof(MailBasket)}.{nameof(GrantMailContents)}]";
        if (!_mails.Contains(mail))
        {
            TellGone();
            return;
        }
        Server.ReceivePost(mail.Category, mail.InDate).Send(reply =>
        {
            if (reply.IsSuccess)
            {
                Remove(mail);
                mail.Attachments?.ReceiveAndGrant();
                _parent.Refresh();
                Log.Info($"{place} success; mail = {mail.InDate}");
                successCallback?.Invoke();
                return;
            }
            if (reply.StatusCode == "404")
            {
                // The mail was received on another device or has expired.
                Log.Warning($"{place} gone; mail = {mail.InDate}");
                Remove(mail);
                _parent.Refresh();
                TellGone();
            }
            else Log.Error($"{place} failed; mail = {mail.InDate}, code = {reply.ErrorCode}\n{reply.Message}");
            errorCallback?.Invoke(reply);
        });
    }

    /// <summary>Receives all mails of the category. The caller has to give the attachments, which are null if there was no mail.</summary>
    public void ReceiveAllItems(Action<List<MailAttachment>?>? successCallback, Action<BackendReturnObject>? errorCallback)
    {
        const string place = $"[{nameof(MailBasket)}.{nameof(ReceiveAllItems)}]";
        Server.ReceiveAllPosts(category).Send(reply =>
        {
            if (reply.IsSuccess)
            {
                var posts = reply.ReturnValue.ArrayOf("postItems").ToList();
                var items = posts.SelectMany(ItemsOf);
                var received = MailAttachment.ParseAll(items.Where(static item => item.ValueKind == JsonValueKind.Object && item.TryGetProperty("item", out _)));
                if (posts.Count > 0)
                    foreach (var mail in _mails.ToArray()) Remove(mail);
                _parent.Refresh();
                Log.Info($"{place} success; category = {category}");
                successCallback?.Invoke(received);
            }
            else if (reply.StatusCode == "404" && reply.Message.Contains("post not found", StringComparison.Ordinal))
            {
                Log.Info($"{place} empty; category = {category}");
                if (_mails.Count > 0)
                {
                    // The mails were received on another device or have expired.
                    foreach (var mail in _mails.ToArray()) Remove(mail);
                    _parent.Refresh();
                    TellGone();
                }
                successCallback?.Invoke(null);
            }
            else
            {
                Log.Error($"{place} failed; category = {category}; code = {reply.ErrorCode}\n{reply.Message}");
                errorCallback?.Invoke(reply);
            }
        });
    }

    /// <summary>Downloads mails again after a number of seconds in game time. Replaces a former wait.</summary>
    public void RefreshRoutine(float duration, Action? successCallback, Action<BackendReturnObject>? errorCallback)
    {
        _refreshRoutine?.Stop();
        _refreshRoutine = ProjectManager.I.CallLater(() =>
        {
            _refreshRoutine = null;
            DownloadMails(successCallback, errorCallback);
        }, duration);
    }

    private static IEnumerable<JsonElement> ItemsOf(JsonElement post) => post.ValueKind == JsonValueKind.Array ? post.EnumerateArray() : [];

    private static void TellGone() => UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(ProjectManager.I.Mailbox.Settings.mailNotFoundMessageKey), "");

    private void Remove(MailData mail)
    {
        _removals++;
        _mails.Remove(mail);
        if (updateModuleMails) _parent.RemoveMail(mail);
    }
}

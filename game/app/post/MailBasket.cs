using System.Text.Json;
using Services;

namespace Stellan.Beta;

/// <summary>The mails of one kind. It looks for new ones by itself, and loses one only when it is received or its time is up.</summary>
/// <param name="category">The kind.</param>
/// <param name="updateModuleMails">The mailbox's own list follows.</param>
public sealed class MailBasket(PostType category, bool updateModuleMails)
{
    private readonly ProjectManager.MailboxModule _parent = ProjectManager.I.Mailbox;
    private readonly List<MailData> _mails = [];
    private Routine? _refreshRoutine;

    public bool IsDownloading { get; private set; }

    private static IBackendPosts Server => GameServices.Backend.Posts;

    public IReadOnlyList<MailData> GetMails() => _mails;

    /// <summary>Adds what is new. Every later look calls the same two.</summary>
    public void DownloadMails(Action? successCallback, Action<BackendReturnObject>? errorCallback)
    {
        const string place = $"[{nameof(MailBasket)}.{nameof(DownloadMails)}]";
        IsDownloading = true;
        _refreshRoutine?.Stop();
        Log.Info($"{place} started; category = {category}");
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

    /// <summary>Receives one mail and gives what is in it. One that the basket doesn't hold is only answered with a toast.</summary>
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
                // Received elsewhere, or its time was up.
                Log.Warning($"{place} gone; mail = {mail.InDate}");
                Remove(mail);
                _parent.Refresh();
                TellGone();
            }
            else Log.Error($"{place} failed; mail = {mail.InDate}, code = {reply.ErrorCode}\n{reply.Message}");
            errorCallback?.Invoke(reply);
        });
    }

    /// <summary>Receives all mails of the kind. The caller gives what was in them; null when there was none.</summary>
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
                    // Received elsewhere, or their time was up.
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

    /// <summary>Looks again after some seconds of play. There is one such wait at a time.</summary>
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
        _mails.Remove(mail);
        if (updateModuleMails) _parent.RemoveMail(mail);
    }
}

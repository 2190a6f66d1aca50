using Services;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>Sent when the mailbox's list may have changed.</summary>
public readonly record struct MailboxRefreshEvent;

public sealed partial class ProjectManager
{
    /// <summary>The player's mail, with a basket for each category.</summary>
    public sealed class MailboxModule(ProjectManager owner) : AbstractWritableModule(owner), IPingSender
    {
        private const string ReceiptsKey = "Receipts";

        private readonly List<MailData> _mails = [];

        private readonly HashSet<string> _receipts = [];

        /// <summary>Raised when the list may have changed, before <see cref="MailboxRefreshEvent"/> is sent.</summary>
        public event Action? OnMailsUpdatedEvent;

        public override string Id => "Mailbox";

        /// <summary>Receipts of all attachments that were received in this run. The server ignores those that it already knows.</summary>
        public IReadOnlyCollection<string> Receipts => _receipts;

        /// <summary>All mails, in the order in which they were added.</summary>
        public IReadOnlyList<MailData> Mails => _mails;

        public MailBasket AdminMails { get; private set; } = null!;

        public MailBasket RankMails { get; private set; } = null!;

        public MailboxManagerContext Context { get; } = new();

        public MailboxSettings Settings => SettingHub.I.Mailbox;

        public void AddMail(MailData mail) => _mails.Put(mail);

        public void RemoveMail(MailData mail) => _mails.Remove(mail);

        /// <summary>
        /// Reports received attachments to the server in the same transaction that saves them. Must be called when they are given.
        /// </summary>
        public void Keep(IEnumerable<MailAttachment> contents)
        {
            _receipts.UnionWith(contents.Select(static a => a.Receipt).Where(static r => r.Length > 0));
            if (_receipts.Count > 0) BackEndTransactionManager.Instance.Enqueue(ReceiptsKey, () => RowWrite.Receive([.. _receipts]), null);
        }

        public void Refresh()
        {
            OnMailsUpdatedEvent?.Invoke();
            PingSystem.Ping(this, new MailboxRefreshEvent());
        }

        protected override void OnInitialize()
        {
            AdminMails = new MailBasket(PostType.Admin, true);
            RankMails = new MailBasket(PostType.Rank, true);
            Context.Bind(this);
            GameServices.Backend.Notifications.PostCreated += OnReceiveAdminMessage;
            GameServices.Backend.Notifications.MessageReceived += OnReceiveUserMessage;
            Listen<ServerTimeInitializedEvent>(OnServerTimeInitialized);
            Listen<LanguageChanged>(OnLanguageChanged);
        }

        protected override void OnDeinitialize()
        {
            GameServices.Backend.Notifications.PostCreated -= OnReceiveAdminMessage;
            GameServices.Backend.Notifications.MessageReceived -= OnReceiveUserMessage;
            _mails.Clear();
        }

        protected override bool OnAppReady(AppReadyEvent e) => false;

        protected override UserDataDefinition GetSaveDefinition() => Settings.saveDefinition;

        /// <summary>Called at the start of play, and when the game returns to the foreground.</summary>
        private bool OnServerTimeInitialized(ServerTimeInitializedEvent _) => Download();

        private bool OnLanguageChanged(LanguageChanged _) => _mails.Count > 0 && Download();

        private bool Download()
        {
            AdminMails.DownloadMails(null, null);
            RankMails.DownloadMails(null, null);
            return true;
        }

        private void OnReceiveAdminMessage(PostType type, string title, string content, string author)
        {
            Log.Info($"[{nameof(MailboxModule)}.{nameof(OnReceiveAdminMessage)}] triggered!");
            if (!AdminMails.IsDownloading) AdminMails.DownloadMails(null, null);
            if (!RankMails.IsDownloading) RankMails.DownloadMails(null, null);
        }

        private void OnReceiveUserMessage() => Log.Info($"[{nameof(MailboxModule)}.{nameof(OnReceiveUserMessage)}] triggered!.");
    }
}

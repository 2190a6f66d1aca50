using Services;

namespace Wendmoor.Fablewick;

/// <summary>The mailbox's list may have changed.</summary>
public readonly record struct MailboxRefreshEvent;

public sealed partial class ProjectManager
{
    /// <summary>The player's mail, in a basket for each kind.</summary>
    public sealed class MailboxModule(ProjectManager owner) : AbstractWritableModule(owner), IPingSender
    {
        private readonly List<MailData> _mails = [];

        /// <summary>As <see cref="MailboxRefreshEvent"/>, and before it.</summary>
        public event Action? OnMailsUpdatedEvent;

        public override string Id => "Mailbox";

        /// <summary>All mails, in the order in which they came.</summary>
        public IReadOnlyList<MailData> Mails => _mails;

        public MailBasket AdminMails { get; private set; } = null!;

        public MailBasket RankMails { get; private set; } = null!;

        public MailboxManagerContext Context { get; } = new();

        public MailboxSettings Settings => SettingHub.I.Mailbox;

        public void AddMail(MailData mail) => _mails.Add(mail);

        public void RemoveMail(MailData mail) => _mails.Remove(mail);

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
            PingSystem.Listen<ServerTimeInitializedEvent>(this, OnServerTimeInitialized);
        }

        protected override void OnDeinitialize()
        {
            GameServices.Backend.Notifications.PostCreated -= OnReceiveAdminMessage;
            GameServices.Backend.Notifications.MessageReceived -= OnReceiveUserMessage;
            PingSystem.Unlisten<ServerTimeInitializedEvent>(this, OnServerTimeInitialized);
            _mails.Clear();
        }

        protected override bool OnAppReady(AppReadyEvent e) => false;

        protected override UserDataDefinition GetSaveDefinition() => Settings.saveDefinition!;

        /// <summary>Play begins, or the game is back in sight.</summary>
        private bool OnServerTimeInitialized(ServerTimeInitializedEvent _)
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

/*
 * Picks the unread notice that opens by itself, and supplies the shared news code with the
 * request, row parser and message for notices. Both the first download and the automatic popup
 * lead to the same attempt, which buffers a popup for one notice. No flag records the attempt, so
 * a notice stays a candidate until it is read.
 */
using System.Text.Json;
using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Notices from the server. The newest unread one opens automatically.</summary>
    public sealed class ServerNoticesModule(ProjectManager owner) : AbstractNewsModule<ServerNoticeData>(owner)
    {
        public override string Id => "Notices";

        public ServerNoticesSettings Settings => SettingHub.I.ServerNotices;

        /// <summary>The notices, the newest first.</summary>
        public IReadOnlyList<ServerNoticeData> Notices => Rows;

        protected override AbstractNewsSettings NewsSettings => Settings;

        /// <summary>
        /// Notices published before this time don't open automatically. Set when automatic opening is unlocked, and reset on a new day.
        /// </summary>
        public DateTime GreetedAt { get; set; }

        protected override long DownloadOrder => -1;

        public void TryToOpenNewNotice()
        {
            if (MayOpen(nameof(TryToOpenNewNotice)) && TryGetNewNotice(out var notice)) SettingHub.I.UI.BufferNoticePopup(notice);
        }

        /// <summary>
        /// Relies on the newest-first order, so the first match is the newest. Calls passes over
        /// notices already read on this device and those whose link leads to a locked feature: if
        /// the newest is locked and the second is unread and unlocked, the second is returned.
        /// </summary>
        public bool TryGetNewNotice([NotNullWhen(true)] out ServerNoticeData? newNotice) => (newNotice = Notices.FirstOrDefault(static n => n.Calls)) != null;

        protected override void OnInitialize()
        {
            base.OnInitialize();
            GameServices.Backend.Notifications.NoticeCreated += OnReceiveNotice;
        }

        protected override void OnDeinitialize()
        {
            base.OnDeinitialize();
            // The notification source would otherwise keep a reference to this module and go on
            // calling it.
            GameServices.Backend.Notifications.NoticeCreated -= OnReceiveNotice;
        }

        protected override void OnAutoPopup() => TryToOpenNewNotice();

        protected override void OnFirstDownload() => TryToOpenNewNotice();

        protected override void OpenList() => SettingHub.I.UI.OpenNoticePopup(null);

        protected override ServerNoticeData Parse(JsonElement row) => ServerNoticeData.Parse(row);

        protected override BackendCall Ask(int amount, string offset) => GameServices.Backend.Server.GetNotices(amount, offset);

        protected override void TellDownloaded() => PingSystem.Ping(this, new ServerNoticeDownloadedEvent());

        private void OnReceiveNotice(string title, string content)
        {
            Log.Info($"[{nameof(ServerNoticesModule)}.{nameof(OnReceiveNotice)}] !");
            // The message's title and content are not used; the notices are requested from the
            // server instead.
            Download(null);
        }
    }
}

/*
 * Decides when the event list opens by itself, and supplies the shared news code with the request,
 * row parser and message for events. A flag lets the first attempt in a run through and stops
 * later ones unless they are forced. When a timer refresh reports a new day, the flag is cleared
 * and a download starts, with another attempt as its callback.
 */
using System.Text.Json;
using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Events from the server. Their list opens automatically once per run, and again on a new day.</summary>
    public sealed class ServerEventsModule(ProjectManager owner) : AbstractNewsModule<ServerEventData>(owner)
    {
        private bool _newEventOpened;

        public override string Id => "Events";

        public ServerEventsSettings Settings => SettingHub.I.ServerEvents;

        /// <summary>The events, the newest first.</summary>
        public IReadOnlyList<ServerEventData> Events => Rows;

        protected override AbstractNewsSettings NewsSettings => Settings;

        public void TryToOpenNewEvent() => TryToOpenNewEvent(false);

        /// <param name="isForced">Whether to open the list even if that has already been tried in this run.</param>
        public void TryToOpenNewEvent(bool isForced)
        {
            if (_newEventOpened && !isForced)
            {
                Log.Info($"[{nameof(ServerEventsModule)}.{nameof(TryToOpenNewEvent)}] Already opened once.");
                return;
            }
            // Set before the checks below, so an attempt that MayOpen refuses, or that finds no
            // events, also counts as the one try.
            _newEventOpened = true;
            if (MayOpen(nameof(TryToOpenNewEvent)) && Events.Count > 0) SettingHub.I.UI.BufferEventPopup();
        }

        protected override void OnInitialize()
        {
            base.OnInitialize();
            Listen<TimerRefreshEvent>(OnTimerRefresh);
        }

        protected override void OnAutoPopup() => TryToOpenNewEvent(true);

        protected override void OnFirstDownload() => TryToOpenNewEvent();

        protected override void OpenList() => SettingHub.I.UI.OpenEventPopup();

        protected override ServerEventData Parse(JsonElement row) => ServerEventData.Parse(row);

        protected override BackendCall Ask(int amount, string offset) => GameServices.Backend.Server.GetEvents(amount, offset);

        protected override void TellDownloaded() => PingSystem.Ping(this, new ServerEventDownloadedEvent());

        private bool OnTimerRefresh(TimerRefreshEvent e)
        {
            // A refresh within the same day changes nothing; an amount of 2 resets once, just as 1
            // does.
            if (e.DayChangeAmount <= 0) return false;
            SetDoNotDisturbToday(false);
            // Has to be cleared before the download, whose callback makes an unforced attempt that
            // would otherwise stop at the flag.
            _newEventOpened = false;
            // The default is the earliest DateTime, so no publication date lies before it.
            Owner.ServerNotices.GreetedAt = default;
            Download(TryToOpenNewEvent);
            return true;
        }
    }
}

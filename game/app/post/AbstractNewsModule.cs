using System.Text.Json;
using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Downloads one kind of news, page by page, at regular intervals. Keeps it sorted by date, the newest first, and opens new items
    /// automatically if that is allowed.
    /// </summary>
    public abstract class AbstractNewsModule<TNews>(ProjectManager owner) : AbstractWritableModule(owner), IPingSender where TNews : AbstractServerNews
    {
        private const string AutoPopupKey = "AutoPopup";

        private readonly List<TNews> _rows = [];
        private Routine? _refreshRoutine;

        public bool IsDownloading { get; private set; }

        /// <summary>Date on which the player chose not to see such news again that day; empty if there is none.</summary>
        public string DoNotDisturbDate
        {
            get => Engine.Preferences.GetString($"{Id}.DoNotDisturbDate");
            private set
            {
                if (value.Length > 0) Engine.Preferences.SetString($"{Id}.DoNotDisturbDate", value);
                else Engine.Preferences.Delete($"{Id}.DoNotDisturbDate");
            }
        }

        /// <summary>Whether the player doesn't want to see such news again today.</summary>
        public bool IsQuietToday => DoNotDisturbDate == Today;

        /// <summary>Whether news can open automatically. Turning this on opens new items at once.</summary>
        public bool AutoPopup
        {
            get => Storage.GetItemBool(Id, AutoPopupKey, false);
            set => SetAutoPopup(value);
        }

        public bool LanguageSupported => NewsSettings.availableLanguages.Length == 0 || NewsSettings.availableLanguages.Contains(Localization.Language);

        protected IReadOnlyList<TNews> Rows => _rows;

        protected abstract AbstractNewsSettings NewsSettings { get; }

        /// <summary>Order in which the kinds of news are downloaded. The first one can also open first.</summary>
        protected virtual long DownloadOrder => 0;

        /// <summary>Key of the next page. Kept after a failure, so that the next attempt continues there.</summary>
        private string Offset { get; set; } = "";

        private static string Today => Device.LocalTime.GetDatestamp();

        public void SetAutoPopup(bool value)
        {
            bool wasOn = AutoPopup;
            Storage.SetItemBool(Id, AutoPopupKey, value);
            if (value && !wasOn) OnAutoPopup();
        }

        public void SetDoNotDisturbToday(bool value) => DoNotDisturbDate = value ? Today : "";

        /// <summary>Opens new items automatically, if that is allowed.</summary>
        protected abstract void OnAutoPopup();

        /// <summary>Opens new items automatically, if that is allowed, after the first download of this run.</summary>
        protected abstract void OnFirstDownload();

        protected abstract void OpenList();

        protected abstract TNews Parse(JsonElement row);

        protected abstract BackendCall Ask(int amount, string offset);

        protected abstract void TellDownloaded();

        protected override void OnInitialize()
        {
            Listen<ServerTimeInitializedEvent>(OnServerTimeInitialized, DownloadOrder);
            Listen<DeepLinkRequestedEvent>(OnDeepLinkRequested);
            Listen<LanguageChanged>(OnLanguageChanged);
        }

        protected override bool OnAppReady(AppReadyEvent e) => false;

        protected override UserDataDefinition GetSaveDefinition() => NewsSettings.saveDefinition;

        protected void Download(Action? successCallback, Action? errorCallback = null)
        {
            if (IsDownloading) return;
            IsDownloading = true;
            _refreshRoutine?.Stop();
            AskPage(successCallback, errorCallback);
        }

        /// <summary>Returns whether news may open automatically, and logs the reason if not.</summary>
        protected bool MayOpen(string place)
        {
            string? refusal = !LanguageSupported ? "Language is not supported." : !AutoPopup ? "Auto popup disabled." : IsQuietToday ? $"Ignored by user; {Today}" : null;
            if (refusal != null) Log.Info($"[{GetType().Name}.{place}] {refusal}");
            else DoNotDisturbDate = "";
            return refusal == null;
        }

        private void AskPage(Action? successCallback, Action? errorCallback) => AskInLanguage(Offset, () => AskPage(successCallback, errorCallback), reply =>
        {
            if (!reply.IsSuccess)
            {
                IsDownloading = false;
                Log.Error($"[{GetType().Name}.OnError] failed;\n{reply}");
                errorCallback?.Invoke();
                Wait(NewsSettings.retryInterval, successCallback, errorCallback);
                return;
            }
            foreach (var item in ServerRows.ReadAll(reply.Rows, Parse))
            {
                // Known items are replaced, because they can change: an event can get new dates in the next month.
                if (_rows.FindIndex(r => r.Uuid == item.Uuid) is >= 0 and var place) _rows[place] = item;
                else _rows.Add(item);
            }
            _rows.Sort(static (a, b) => b.DateTime.CompareTo(a.DateTime));
            Log.Info($"[{GetType().Name}.Parse{Id}] parsed; count = {reply.Rows.Count}");
            Offset = reply.ContinuationKey;
            if (Offset.Length > 0)
            {
                AskPage(successCallback, errorCallback);
                return;
            }
            IsDownloading = false;
            successCallback?.Invoke();
            TellDownloaded();
            Wait(NewsSettings.refreshInterval, successCallback, errorCallback);
        });

        /// <summary>Asks for a page. Ignores the answer if it comes after the player has chosen another language.</summary>
        private void AskInLanguage(string offset, Action? onOtherLanguage, Action<BackendReturnObject> onReply)
        {
            var language = Localization.Language;
            Ask(NewsSettings.downloadAmount, offset).Send(reply =>
            {
                if (language == Localization.Language) onReply(reply);
                else onOtherLanguage?.Invoke();
            });
        }

        /// <summary>Downloads all pages again, to show the known items in the player's new language.</summary>
        private void Translate(string offset) => AskInLanguage(offset, null, reply =>
        {
            if (!reply.IsSuccess)
            {
                Owner.CallLater(() => Translate(offset), NewsSettings.retryInterval);
                return;
            }
            foreach (var item in ServerRows.ReadAll(reply.Rows, Parse))
                if (_rows.FindIndex(r => r.Uuid == item.Uuid) is >= 0 and var place) _rows[place] = item;
            if (reply.ContinuationKey.Length > 0) Translate(reply.ContinuationKey);
            else TellDownloaded();
        });

        private bool OnServerTimeInitialized(ServerTimeInitializedEvent e)
        {
            if (e.ByFocus) return false;
            Download(OnFirstDownload);
            return true;
        }

        private bool OnDeepLinkRequested(DeepLinkRequestedEvent e)
        {
            if (e.Url != "OpenPopup" || !e.Queries.ContainsKey(Id)) return false;
            if (e.Queries.ContainsKey("Try")) OnAutoPopup();
            else OpenList();
            return true;
        }

        private bool OnLanguageChanged(LanguageChanged _)
        {
            if (_rows.Count > 0) Translate("");
            return true;
        }

        private void Wait(float seconds, Action? successCallback, Action? errorCallback)
        {
            _refreshRoutine?.Stop();
            _refreshRoutine = Owner.CallLater(() => Download(successCallback, errorCallback), seconds);
        }
    }
}

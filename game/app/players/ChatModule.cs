/*
 * Connects the game to the chat service and keeps the player's profile there up to date.
 * Initialize only registers listeners; the connection is made in OnAppReady, after the profile has
 * been filled and only if the player is signed in. From then on Update drives the client, and
 * changes of name, portrait or rank are written to CurrentPlayer and passed on to it.
 */
using Services;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// The player's chat: own profile, channels and blocked players. Passes the chat's events on as messages and shows its errors to the
    /// player. The game continues without a connection.
    /// </summary>
    public sealed partial class ChatModule(ProjectManager owner) : AbstractModule(owner), IPingSender, IChatListener
    {
        private const string TimeFormat = "yyyy-MM-dd HH:mm:ss";
        private const string Unknown = "-";

        /// <summary>Called when another channel or none has been selected.</summary>
        public Action? onPropertyChanged;

        /// <summary>
        /// Null until OnAppReady has connected and again after Deinitialize, so calls from
        /// listeners and Update need the null check.
        /// </summary>
        private IChatClient? _client;

        public ChatManagerContext Context { get; } = new();

        public ChatPlayer CurrentPlayer { get; } = new();

        /// <summary>The last message that the player or the game has sent.</summary>
        public ChatMessage CurrentMessage { get; } = new();

        private static ChatSettings Settings => SettingHub.I.Chat;

        private static bool IsDevelopment => SettingHub.I.App.environment == Environments.Development;

        public override void Initialize()
        {
            Listen<AppReadyEvent>(OnAppReady, StartOrder.Modules);
            Listen<AccountNicknameChanged>(OnNicknameChanged);
            Listen<AccountPortraitChanged>(OnPortraitChanged);
            Listen<LeaderboardMyRecordsDownloadedEvent>(OnMyRecordsDownloaded);
            Listen<CollectibleStackAddRequest>(OnCharacterObtained);
            Listen<CharacterUpgradeEvent>(OnCharacterUpgraded);
            Listen<GameStageLevelClearedChangedEvent>(OnStageCleared);
            Owner.updateAction += Update;
        }

        public override void Deinitialize()
        {
            // Update is detached first, so it can't reach a client that has been disposed.
            Owner.updateAction -= Update;
            _client?.Dispose();
            _client = null;
            base.Deinitialize();
        }

        public void OpenChatPopup()
        {
            if (CurrentChannel != null) SettingHub.I.UI.OpenChatDisplay();
            else UIMessageOverlay.ShowRefusal(Settings.noCurrentChannelErrorMsgKey);
        }

        public bool IsCurrentPlayer(ChatPlayer player) => player.Metadata.TryGetValue(ChatSettings.metadata_key_uuid, out string? uuid) && IsCurrentPlayer(uuid);

        /// <summary>
        /// The id is drawn at random in OnAppReady, so it stands for this start of the chat and not
        /// for the account.
        /// </summary>
        public bool IsCurrentPlayer(string uuid) => uuid == CurrentPlayer.Metadata.GetValueOrDefault(ChatSettings.metadata_key_uuid);

        private static void Trace(string line)
        {
            if (IsDevelopment) Log.Info($"[{nameof(ChatModule)}] {line}");
        }

        private bool OnAppReady(AppReadyEvent _)
        {
            var (account, backend) = (App.Instance.AccountData, GameServices.Backend.Account);
            if (!backend.IsSignedIn) return false;
            CurrentPlayer.GamerName = CurrentMessage.GamerName = account.Nickname;
            CurrentPlayer.Avatar = CurrentMessage.Avatar = account.LocalPlayerPortraitIconName;
            CurrentPlayer.Language = CurrentMessage.Language = backend.Language.ToLowerInvariant();
            // Both properties are given the same object. OnMyRecordsDownloaded later replaces the
            // two placeholders; the season score is the one at this moment.
            CurrentPlayer.Metadata = CurrentMessage.Metadata = new()
            {
                [ChatSettings.metadata_key_uuid] = $"{Tools.Random.String(4)}-{Tools.Random.String(4)}-{Tools.Random.String(4)}",
                [ChatSettings.metadata_key_progress_score] = Unknown,
                [ChatSettings.metadata_key_progress_rank] = Unknown,
                [ChatSettings.metadata_key_season_score] = Owner.Arena.SeasonScore.ToString(CultureInfo.InvariantCulture),
                [ChatSettings.metadata_key_indate] = backend.InDate,
            };
            // The context and the profile must be ready before Connect, which receives this module
            // as its listener and the player's metadata.
            Context.Bind(this);
            _client = GameServices.Current.Chat.Connect(this, CurrentPlayer.Avatar, CurrentPlayer.Metadata);
            return true;
        }

        private void Update()
        {
            _client?.Update(Clock.RealDelta);
            DequeueAnnounceMessage();
        }

        private bool OnNicknameChanged(AccountNicknameChanged e)
        {
            // CurrentMessage repeats the sender's data, so it needs the new name too; otherwise
            // the next message would be described with the old one.
            CurrentPlayer.GamerName = CurrentMessage.GamerName = e.nickname;
            _client?.UpdateNickname(e.nickname);
            return true;
        }

        private bool OnPortraitChanged(AccountPortraitChanged e)
        {
            CurrentPlayer.Avatar = CurrentMessage.Avatar = e.portraitIconName;
            _client?.UpdateAvatar(e.portraitIconName);
            return true;
        }

        /// <summary>Updates the player's place in the ranking of progress, which others see next to the player's name.</summary>
        private bool OnMyRecordsDownloaded(LeaderboardMyRecordsDownloadedEvent e)
        {
            var settings = SettingHub.I.Leaderboard;
            // Only a fresh download of the progress ranking counts, and the player must have a
            // place in it.
            if (!e.IsRefresh || e.LeaderboardUuid != settings.progressBasedLeaderboard?.Uuid || settings.ProgressBasedRecord is not { } record) return false;
            bool hasScore = Take(record.Score, ChatSettings.metadata_key_progress_score);
            // In the editor and in development, a random number from 4000 to 4500 takes the place
            // of the real rank.
            bool hasRank = Take(Application.IsEditor || IsDevelopment ? $"{Chance.Int(4000, 4500)}" : record.Rank, ChatSettings.metadata_key_progress_rank);
            // Both values were taken before this test, so its short circuit skips neither.
            if (hasScore || hasRank) _client?.UpdateMetadata(CurrentPlayer.Metadata);
            return true;

            // Hides the module's own Take within this method. A text of "017" is stored as "17";
            // "-1" leaves the previous value and returns false, so two negative numbers send no
            // update.
            bool Take(string text, string key)
            {
                if (!int.TryParse(text, CultureInfo.InvariantCulture, out int number)) return true;
                if (number >= 0) CurrentPlayer.Metadata[key] = number.ToString(CultureInfo.InvariantCulture);
                return number >= 0;
            }
        }
    }
}

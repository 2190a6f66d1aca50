using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // Whom the player doesn't want to hear, what he reports, and how the chat answers.
    public sealed partial class ChatModule
    {
        /// <summary>A reason to report a message: what the chat calls it, and the key of its text.</summary>
        public readonly record struct ReportData(string key, string value);

        private List<ChatBlockedPlayer>? _blockedPlayers;
        private List<ReportData>? _reportReasons;

        /// <summary>Asked for once, and again after each change. Empty without a connection.</summary>
        public List<ChatBlockedPlayer> BlockedPlayers => _client == null ? [] : _blockedPlayers ??= [.. _client.BlockedPlayers];

        /// <summary>Empty without a connection.</summary>
        public List<ReportData> ReportReasons => _client == null ? [] : _reportReasons ??= [.. _client.ReportReasons.Select(static r => new ReportData(r.Key, r.Value))];

        public bool IsBlocked(string gamerName) => BlockedPlayers.Exists(p => p.GamerName == gamerName);

        /// <summary>Asks first; says so when it can't be done.</summary>
        public void AskToBlock(string gamerName)
        {
            if (RefusalOfBlock(gamerName) is { } refusal)
            {
                UIMessageOverlay.ShowRefusal(refusal);
                return;
            }
            string shownName = ForeignText.CleanInside(Nicknames.Show(gamerName), ChatSettings.longest_name);
            SettingHub.I.UI.OpenConfirmPopup(Localization.Get(Settings.blockConfirmTitleKey, shownName), Localization.Get(Settings.blockConfirmMessageKey, shownName),
                () => SendAddBlockGamer(gamerName), null, false, "Chat.Block");
        }

        public void SendAddBlockGamer(string gamerName)
        {
            if (RefusalOfBlock(gamerName) is { } refusal) UIMessageOverlay.ShowRefusal(refusal);
            else if (_client != null)
            {
                _client.AddBlock(gamerName);
                BlockedPlayers.Add(new ChatBlockedPlayer(gamerName, Now));
            }
        }

        public void SendRemoveBlockGamer(string gamerName)
        {
            if (!IsBlocked(gamerName))
            {
                UIMessageOverlay.ShowRefusal(Settings.alreadyUnblockPlayerErrorMsgKey);
                return;
            }
            _client!.RemoveBlock(gamerName);
            BlockedPlayers.RemoveAll(p => p.GamerName == gamerName);
        }

        public void SendReportChatMessage(ulong index, string tag, string keyword, string reason) => _client?.Report(index, tag, keyword, reason);

        public void OnSuccess(ChatSuccess success, object? param)
        {
            Trace($"{nameof(OnSuccess)}: {success}");
            switch (success)
            {
                case ChatSuccess.Report:
                    UIMessageOverlay.ShowRefusal(Settings.reportMsgKey);
                    break;
                case ChatSuccess.AddBlock:
                    UIMessageOverlay.ShowRefusal(Settings.addBlockPlayerMsgKey);
                    TellBlocks(new ChatPlayerBlockAddedEvent());
                    break;
                case ChatSuccess.RemoveBlock:
                    UIMessageOverlay.ShowRefusal(Settings.removeBlockPlayerMsgKey);
                    TellBlocks(new ChatPlayerBlockRemovedEvent());
                    break;
                case ChatSuccess.Connect: break;
                default:
                    UIMessageOverlay.ShowMessage(MessageType.System, success.ToString(), "");
                    break;
            }
        }

        public void OnError(ChatError error, object? param)
        {
            if (IsDevelopment) Log.Warning($"[{nameof(ChatModule)}] {nameof(OnError)}: {error}");
            switch (error)
            {
                case ChatError.WhisperOffline: RefuseMessage(Settings.whisperOfflineErrorMsgKey); break;
                case ChatError.TooManyReports: UIMessageOverlay.ShowRefusal(Settings.tooManyReportErrorMsgKey); break;
                case ChatError.NotMyReport: UIMessageOverlay.ShowRefusal(Settings.notMyReportErrorMsgKey); break;
                case ChatError.ReportMessageDaysLimit: UIMessageOverlay.ShowRefusal(Settings.limitReportMessageDaysErrorMsgKey); break;
                case ChatError.ChannelFull: UIMessageOverlay.ShowRefusal(Settings.channelFullErrorMsgKey); break;
                case ChatError.Banned: RefuseMessage(Settings.chatBannedErrorMsgKey); break;
                case ChatError.MessageTooLong: RefuseMessage(Settings.messageTooLongErrorMsgKey); break;
                case ChatError.MessageFiltered: RefuseMessage(Settings.messageFilteredErrorMsgKey); break;
                case ChatError.MessageSpam: RefuseMessage(Settings.messageSpamErrorMsgKey); break;
                case ChatError.AlreadyBlocked:
                    UIMessageOverlay.ShowRefusal(Settings.alreadyBlockPlayerErrorMsgKey);
                    TellBlocks(new ChatPlayerBlockAddedEvent());
                    break;
                case ChatError.AddBlockFailed: TellBlocks(new ChatPlayerBlockAddedEvent()); break;
                case ChatError.RemoveBlockFailed: TellBlocks(new ChatPlayerBlockRemovedEvent()); break;
                // Nobody has asked for it yet; whoever opens the chat hears of it.
                case ChatError.ConnectFailed: break;
                default:
                    UIMessageOverlay.ShowMessage(MessageType.System, error.ToString(), "");
                    break;
            }
        }

        private string? RefusalOfBlock(string gamerName) =>
            IsBlocked(gamerName) ? Settings.alreadyBlockPlayerErrorMsgKey : BlockedPlayers.Count >= Settings.maxBlockCount ? Settings.blockGamerMaxErrorMsgKey : null;

        /// <summary>The player wrote nothing when an announcement is refused.</summary>
        private void RefuseMessage(string textKey)
        {
            if (CurrentMessage.MessageType == ChatMessageType.System) return;
            UIMessageOverlay.ShowRefusal(textKey);
            PingSystem.Ping(this, new ChatMessageRefusedEvent(CurrentMessage.Message));
        }

        /// <summary>After a failure, too, the chat's own list counts.</summary>
        private void TellBlocks<T>(T message)
        {
            _blockedPlayers = null;
            PingSystem.Ping(this, message);
        }
    }
}

using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // Players whom the player has blocked, reports of messages, and the chat's answers.
    public sealed partial class ChatModule
    {
        /// <summary>A reason to report a message: its name in the chat service and the key of its text.</summary>
        public readonly record struct ReportData(string key, string value);

        private List<ChatBlockedPlayer>? _blockedPlayers;
        private List<ReportData>? _reportReasons;

        /// <summary>The blocked players. Read from the chat when first needed and after each change; empty without a connection.</summary>
        public List<ChatBlockedPlayer> BlockedPlayers => _client == null ? [] : _blockedPlayers ??= [.. _client.BlockedPlayers];

        /// <summary>The reasons for a report; empty without a connection.</summary>
        public List<ReportData> ReportReasons => _client == null ? [] : _reportReasons ??= [.. _client.ReportReasons.Select(static r => new ReportData(r.Key, r.Value))];

        public bool IsBlocked(string gamerName) => BlockedPlayers.Exists(p => p.GamerName == gamerName);

        /// <summary>Asks the player whether to block another player, or shows why that isn't possible.</summary>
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
                // Only players whisper. If an announcement was sent after the whisper, the player is told all the same.
                case ChatError.WhisperOffline when CurrentMessage.MessageType == ChatMessageType.System:
                    UIMessageOverlay.ShowRefusal(Settings.whisperOfflineErrorMsgKey);
                    break;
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
                // Not shown, because the player may not want to chat. Opening the chat shows that it isn't available.
                case ChatError.ConnectFailed: break;
                default:
                    UIMessageOverlay.ShowMessage(MessageType.System, error.ToString(), "");
                    break;
            }
        }

        private string? RefusalOfBlock(string gamerName) =>
            IsBlocked(gamerName) ? Settings.alreadyBlockPlayerErrorMsgKey : BlockedPlayers.Count >= Settings.maxBlockCount ? Settings.blockGamerMaxErrorMsgKey : null;

        /// <summary>
        /// Tells the player that the last message was rejected. Says nothing about announcements, because the player hasn't written them.
        /// </summary>
        private void RefuseMessage(string textKey)
        {
            if (CurrentMessage.MessageType == ChatMessageType.System) return;
            UIMessageOverlay.ShowRefusal(textKey);
            PingSystem.Ping(this, new ChatMessageRefusedEvent(CurrentMessage.Message));
        }

        /// <summary>
        /// Sends a message after a change of the blocked players. The list is read from the chat again, because the change may have failed.
        /// </summary>
        private void TellBlocks<T>(T message)
        {
            _blockedPlayers = null;
            PingSystem.Ping(this, message);
        }
    }
}

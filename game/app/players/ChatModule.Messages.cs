/*
 * Sends the player's chat messages and turns incoming ones into entries of a channel's list.
 * SendChatMessage checks the text and the pause, then SendMessage hands it to the client and
 * describes it in CurrentMessage. Incoming public messages and whispers both pass through
 * TryModifyMessage, which adds the display data, and then Take, which stores them and sends an
 * event. This order matters, because TryModifyMessage compares a new message with the last stored
 * one.
 */
using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // Messages from the player and from others.
    public sealed partial class ChatModule
    {
        private const char Separator = '\t';
        /// <summary>
        /// IsEmpty cuts off these three characters to find the name: "/w Anna " leaves "Anna",
        /// which counts as empty if Anna is a player in the current channel.
        /// </summary>
        private const string WhisperCommand = "/w ";
        private const int MostMessages = 20;
        private static readonly TimeSpan LongestPause = TimeSpan.FromMinutes(5);

        /// <summary>
        /// Clock.RealSeconds at the last successful SendChatMessage. Direct calls of SendMessage
        /// neither wait for the pause nor start one.
        /// </summary>
        private double _lastMessageTime;

        /// <summary>
        /// With a cooldown of 2 seconds, the quotient is 0.25 half a second after a message. A
        /// cooldown of 0 gives infinity or NaN; neither is below 1, so there is no pause.
        /// </summary>
        public bool IsMessageCooldown => MessageCooldownNormalized < 1;

        /// <summary>Elapsed part of the pause after a message; 1 or more when the player can write again.</summary>
        public float MessageCooldownNormalized => (float)((Clock.RealSeconds - _lastMessageTime) / Settings.messageCooldown);

        /// <summary>Sends a message from the player to the current channel.</summary>
        /// <param name="text">The message. With "/w NAME " at its beginning, it is a whisper.</param>
        /// <param name="errorKey">Text key of the reason if the message can't be sent.</param>
        public bool SendChatMessage(string text, out string errorKey)
        {
            // The first case that applies supplies the key, and an empty key lets the text
            // through. The announcement tag is refused anywhere in the text, not just at the
            // beginning. A text of exactly maxMessageLength characters still passes.
            errorKey = IsEmpty(text) ? Settings.messageEmptyErrorMsgKey
                : text.Contains(ChatSettings.message_tag_announce, StringComparison.Ordinal) ? Settings.messageUnsendableErrorMsgKey
                : IsMessageCooldown ? Settings.messageOnCooldownErrorMsgKey
                : text.Length > Settings.maxMessageLength ? Settings.messageTooLongErrorMsgKey : "";
            // SendMessage sets errorKey anew, so its reason reaches the caller. The pause starts
            // only after success; a refused message costs no waiting time.
            if (errorKey.Length > 0 || !SendMessage(text, out errorKey)) return false;
            _lastMessageTime = Clock.RealSeconds;
            return true;
        }

        public bool SendMessage(string text) => SendMessage(text, out _);

        /// <summary>
        /// Looks only at the connection and the channel, not at content, length or pause. True
        /// means that the client was given the text, not that it arrived.
        /// </summary>
        public bool SendMessage(string text, out string errorKey)
        {
            errorKey = _client == null ? Settings.chatNotInitializedErrorMsgKey : CurrentChannel == null ? Settings.noCurrentChannelErrorMsgKey : "";
            if (errorKey.Length > 0) return false;
            var channel = CurrentChannel!;
            _client!.SendMessage(channel.ChannelGroup, channel.ChannelName, channel.ChannelNumber, text);
            (CurrentMessage.ChannelGroup, CurrentMessage.ChannelName, CurrentMessage.ChannelNumber) = (channel.ChannelGroup, channel.ChannelName, channel.ChannelNumber);
            CurrentMessage.MessageType = IsAnnouncement(text) ? ChatMessageType.System : ChatMessageType.Normal;
            CurrentMessage.Message = text;
            CurrentMessage.Time = Now;
            return true;
        }

        public void OnChatMessage(ChatMessage messageInfo)
        {
            Trace($"{nameof(OnChatMessage)}: {messageInfo.GamerName} -> {messageInfo.Message} {messageInfo.Avatar}|{messageInfo.Time}");
            if (Find(messageInfo.ChannelGroup, messageInfo.ChannelName, messageInfo.ChannelNumber) is { } channel && TryReadPublic(channel, messageInfo)) Take(channel, messageInfo);
        }

        public void OnWhisperMessage(ChatWhisper whisperInfo)
        {
            Trace($"{nameof(OnWhisperMessage)}: {whisperInfo.SenderGamerName} -> {whisperInfo.Message} "
                + $"{whisperInfo.SenderAvatar}|{whisperInfo.SenderLanguage}|{string.Join(' ', whisperInfo.SenderMetadata)}");
            // The whisper is filed under the channel selected at this moment; without one it is
            // dropped.
            if (CurrentChannel is not { } channel) return;
            // Becomes a channel message so that whispers and public messages share one list. Tabs
            // in the body turn into blanks, which leaves the one after the tag as the only
            // separator.
            var message = new ChatMessage
            {
                ChannelGroup = channel.ChannelGroup, ChannelName = channel.ChannelName, ChannelNumber = channel.ChannelNumber,
                Index = whisperInfo.Index, Tag = whisperInfo.Tag, Time = whisperInfo.Time,
                GamerName = whisperInfo.SenderGamerName, Avatar = whisperInfo.SenderAvatar, Language = whisperInfo.SenderLanguage, Metadata = new(whisperInfo.SenderMetadata),
                Message = ChatSettings.message_tag_whisper + Separator + whisperInfo.Message.Replace(Separator, ' '),
            };
            message.Metadata[ChatSettings.metadata_key_receiver] = whisperInfo.ReceiverGamerName;
            // Calls TryModifyMessage directly, because TryReadPublic would replace the tab after
            // the tag with a blank.
            if (TryModifyMessage(channel, message)) Take(channel, message);
        }

        public void OnTranslateMessage(List<ChatMessage> messages)
        {
            foreach (var message in messages) Trace($"{nameof(OnTranslateMessage)}: {message.GamerName} -> {message.Message}");
            PingSystem.Ping(this, new ChatMessagesTranslatedEvent(messages));
        }

        public void OnHideMessage(ChatMessage messageInfo)
        {
            Trace($"{nameof(OnHideMessage)}: {messageInfo.GamerName} -> {messageInfo.Message}");
            if (Find(messageInfo.ChannelGroup, messageInfo.ChannelName, messageInfo.ChannelNumber) is { } channel)
                PingSystem.Ping(this, new ChatChannelMessageHiddenEvent(channel, messageInfo));
        }

        public void OnDeleteMessage(ChatMessage messageInfo)
        {
            Trace($"{nameof(OnDeleteMessage)}: {messageInfo.GamerName} -> {messageInfo.Message}");
            if (Find(messageInfo.ChannelGroup, messageInfo.ChannelName, messageInfo.ChannelNumber) is { } channel)
                PingSystem.Ping(this, new ChatChannelMessageDeletedEvent(channel, messageInfo));
        }

        /// <summary>
        /// Prepares a message for being shown. Returns false if it is an announcement that this version of the game doesn't know.
        /// </summary>
        public bool TryModifyMessage(ChatChannel channelInfo, ChatMessage messageInfo)
        {
            // Stays false for system messages and announcements, so neither is joined to the
            // message before it.
            bool isConsecutive = false;
            if (messageInfo.MessageType == ChatMessageType.System) messageInfo.GamerName = ChatSettings.gamer_name_system;
            else if (IsAnnouncement(messageInfo.Message))
            {
                if (!TryTranslateAnnouncement(messageInfo)) return false;
            }
            else isConsecutive = channelInfo.Messages is [.., var last] && Continues(last, messageInfo);
            messageInfo.Metadata[ChatSettings.metadata_key_is_consecutive] = isConsecutive.ToString();
            // Local clock when the message was prepared, unlike its Time. The invariant culture
            // keeps the decimal point independent of the device's language.
            messageInfo.Metadata[ChatSettings.metadata_key_time] = Clock.RealSeconds.ToString(CultureInfo.InvariantCulture);
            return true;
        }

        private static string Now => I.ServerTime.UtcNow.ToString(TimeFormat, CultureInfo.InvariantCulture);

        private static bool IsAnnouncement(string text) => text.StartsWith(ChatSettings.message_tag_announce, StringComparison.Ordinal);

        /// <summary>
        /// Two messages without a receiver match, as null equals null, but whispers to different
        /// players don't. After 12:00:00, a message at 12:04:59 continues the group and one at
        /// 12:05:00 doesn't. A time that can't be read also ends it.
        /// </summary>
        private static bool Continues(ChatMessage last, ChatMessage next) =>
            last.GamerName == next.GamerName && last.Avatar == next.Avatar
            && last.Metadata.GetValueOrDefault(ChatSettings.metadata_key_receiver) == next.Metadata.GetValueOrDefault(ChatSettings.metadata_key_receiver)
            && DateTime.TryParse(last.Time, CultureInfo.InvariantCulture, out var then) && DateTime.TryParse(next.Time, CultureInfo.InvariantCulture, out var now) && now - then < LongestPause;

        private static void Store(ChatChannel channel, ChatMessage message)
        {
            // With 20 messages stored, the next one removes the oldest at index 0, and the count
            // stays at 20.
            if (channel.Messages.Count >= MostMessages) channel.Messages.RemoveAt(0);
            channel.Messages.Add(message);
        }

        /// <summary>Returns whether nothing of the message could be seen. A whisper also needs more than its receiver's name.</summary>
        private bool IsEmpty(string text) =>
            string.IsNullOrWhiteSpace(ForeignText.Clean(text, Settings.maxMessageLength))
            || (text.StartsWith(WhisperCommand, StringComparison.Ordinal) && CurrentChannel?.Players.ContainsKey(text[WhisperCommand.Length..].Trim()) == true);

        /// <summary>
        /// Prepares a message from a channel. Tabs separate the parts of whispers and announcements, so they are removed from all other
        /// messages; players can't imitate a whisper with them.
        /// </summary>
        private bool TryReadPublic(ChatChannel channel, ChatMessage message)
        {
            if (!IsAnnouncement(message.Message)) message.Message = message.Message.Replace(Separator, ' ');
            return TryModifyMessage(channel, message);
        }

        private void Take(ChatChannel channel, ChatMessage message)
        {
            // Stored before the event is sent, so that receivers find the message at the end of
            // the list.
            Store(channel, message);
            PingSystem.Ping(this, new ChatChannelMessageReceivedEvent(channel, message));
        }
    }
}

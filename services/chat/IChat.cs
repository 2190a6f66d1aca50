namespace Services;

public interface IChat
{
    /// <summary>Connects in the background and joins a channel. The listener is told in an update.</summary>
    IChatClient Connect(IChatListener listener, string avatar, IReadOnlyDictionary<string, string> metadata);
}

/// <summary>A connection to the chat. The listener is called only during <see cref="Update"/>.</summary>
public interface IChatClient : IDisposable
{
    IReadOnlyList<ChatBlockedPlayer> BlockedPlayers { get; }

    /// <summary>Texts of the reasons for a report, by key.</summary>
    IReadOnlyDictionary<string, string> ReportReasons { get; }

    /// <summary>Must be called once in each frame.</summary>
    /// <param name="realSeconds">Seconds of real time since the last update.</param>
    void Update(double realSeconds);

    /// <summary>Sends a message to a channel. A text that begins with "/w NAME " is sent to that player only, as a whisper.</summary>
    void SendMessage(string channelGroup, string channelName, ulong channelNumber, string text);
    void Report(ulong index, string tag, string keyword, string reason);
    void AddBlock(string gamerName);
    void RemoveBlock(string gamerName);
    void UpdateNickname(string gamerName);
    void UpdateAvatar(string avatar);
    void UpdateMetadata(IReadOnlyDictionary<string, string> metadata);
}

public interface IChatListener
{
    void OnJoinChannel(ChatChannel channelInfo);
    void OnLeaveChannel(ChatChannel channelInfo);
    void OnJoinChannelPlayer(string channelGroup, string channelName, ulong channelNumber, ChatPlayer player);
    void OnLeaveChannelPlayer(string channelGroup, string channelName, ulong channelNumber, ChatPlayer player);
    void OnUpdatePlayerInfo(string channelGroup, string channelName, ulong channelNumber, ChatPlayer player);
    void OnChangeGamerName(string oldGamerName, string newGamerName);
    void OnChatMessage(ChatMessage messageInfo);
    void OnWhisperMessage(ChatWhisper whisperInfo);
    void OnTranslateMessage(List<ChatMessage> messages);
    void OnHideMessage(ChatMessage messageInfo);
    void OnDeleteMessage(ChatMessage messageInfo);
    void OnSuccess(ChatSuccess success, object? param);
    void OnError(ChatError error, object? param);
}

public enum ChatSuccess { Report, AddBlock, RemoveBlock, Connect }

public enum ChatError
{
    WhisperOffline, TooManyReports, NotMyReport, Banned, MessageTooLong, MessageFiltered, MessageSpam, ChannelFull,
    ReportMessageDaysLimit, AlreadyBlocked, AddBlockFailed, RemoveBlockFailed, ConnectFailed,
}

namespace Services;

public interface IChat
{
    /// <summary>Connects by itself and joins the player to a channel; the listener hears of it in an update.</summary>
    IChatClient Connect(IChatListener listener, string avatar, IReadOnlyDictionary<string, string> metadata);
}

/// <summary>One connection to the chat. The listener is called only inside <see cref="Update"/>.</summary>
public interface IChatClient : IDisposable
{
    IReadOnlyList<ChatBlockedPlayer> BlockedPlayers { get; }

    /// <summary>Reason keys and their texts.</summary>
    IReadOnlyDictionary<string, string> ReportReasons { get; }

    /// <summary>Call once a frame.</summary>
    /// <param name="realSeconds">Real time since the last update.</param>
    void Update(double realSeconds);

    /// <summary>A text that begins with "/w NAME " goes to that player alone, as a whisper.</summary>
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

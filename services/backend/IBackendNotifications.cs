namespace Services;

/// <summary>News that the server sends by itself while the channel is connected. All events are raised in a poll.</summary>
public interface IBackendNotifications
{
    /// <summary>Whether the channel accepted this player, and the reason in words.</summary>
    event Action<bool, string>? Authorized;

    /// <summary>Type, title, content and author of a new mail.</summary>
    event Action<PostType, string, string, string>? PostCreated;

    event Action? MessageReceived;

    /// <summary>Title and content.</summary>
    event Action<string, string>? NoticeCreated;

    void Connect(bool reconnect, int delayMilliseconds, int largestDelayMilliseconds, int attempts);
    void Disconnect();
}

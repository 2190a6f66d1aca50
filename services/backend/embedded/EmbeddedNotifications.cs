/*
 * Turns announcements of the game's host into events for the game. Connect and the Announce
 * methods only add actions to the backend's answers, and these raise the events when they run.
 * Connect's action sets the flag that the announcements check.
 */
namespace Services;

/// <summary>
/// The notification channel. The server of a single player has no news by itself, so the host of the game announces it here.
/// </summary>
public sealed class EmbeddedNotifications : IBackendNotifications
{
    private readonly EmbeddedBackend _backend;
    private bool _isConnected;

    internal EmbeddedNotifications(EmbeddedBackend backend) => _backend = backend;

    public event Action<bool, string>? Authorized;
    public event Action<PostType, string, string, string>? PostCreated;
    public event Action? MessageReceived;
    public event Action<string, string>? NoticeCreated;

    public void Connect(bool reconnect, int delayMilliseconds, int largestDelayMilliseconds, int attempts) => _backend.Answers.Add(() =>
    {
        // Sign-in is read when the action runs, not when Connect is called.
        _isConnected = _backend.Account.IsSignedIn;
        Authorized?.Invoke(_isConnected, _isConnected ? "connected" : "not signed in");
    });

    public void Disconnect() => _isConnected = false;

    public void AnnouncePost(PostType type, string title, string content, string author) => Announce(() => PostCreated?.Invoke(type, title, content, author));
    public void AnnounceMessage() => Announce(() => MessageReceived?.Invoke());
    public void AnnounceNotice(string title, string content) => Announce(() => NoticeCreated?.Invoke(title, content));

    private void Announce(Action raise) => _backend.Answers.Add(() =>
    {
        // Disconnect clears the flag at once, so announcements still waiting at that time are
        // dropped.
        if (_isConnected)
            raise();
    });
}

namespace Services;

/// <summary>
/// All services that the client uses. Callbacks run when the backend's send queue is polled, those of the chat in the chat's own update.
/// </summary>
public interface IServices
{
    IBackend Backend { get; }
    IPlatformSignIn PlatformSignIn { get; }
    IConsent Consent { get; }
    IAdverts Adverts { get; }
    IAnalytics Analytics { get; }
    IAttribution Attribution { get; }
    ICrashReports CrashReports { get; }
    IPushMessages PushMessages { get; }
    IChat Chat { get; }
    IPictures Pictures { get; }
}

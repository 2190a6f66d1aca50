namespace Services;

/// <summary>Everything that lies behind the client. Callbacks of all of them run in the poll of the backend's send queue, those of the chat in its own update.</summary>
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

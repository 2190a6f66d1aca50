namespace Services;

/// <summary>All services in the game's own process, without a network. Released games and tests use the same ones.</summary>
public sealed class EmbeddedServices : IServices, IDisposable
{
    private readonly EmbeddedBackend _backend;
    private readonly EmbeddedCrashReports _crashReports;

    /// <summary>Creates the services. The data is opened later, by <see cref="IBackend.Initialize"/>.</summary>
    public EmbeddedServices(EmbeddedServicesOptions options)
    {
        var clock = new ServerClock(options.SteppedFrom);
        var worker = new SerialWorker();
        var answers = new AnswerQueue(clock, worker, options.Log);
        var accountService = new AccountService();

        _backend = new EmbeddedBackend(options, accountService, clock, worker, answers, Faults);
        _crashReports = new EmbeddedCrashReports(Path.Combine(options.DataFolder, "crashes"));
        PlatformSignIn = new EmbeddedPlatformSignIn(accountService, answers, Faults);
        Consent = new EmbeddedConsent(answers, Faults);
        Adverts = new EmbeddedAdverts(answers, Faults);
        Analytics = new EmbeddedAnalytics(answers, Faults);
        PushMessages = new EmbeddedPushMessages(answers, Faults);
        Chat = new EmbeddedChat(_backend);
        Pictures = new EmbeddedPictures(Path.Combine(options.ContentFolder, "pictures"), worker, answers, Faults);
    }

    /// <summary>Makes services fail or answer late.</summary>
    public Faults Faults { get; } = new();

    public IBackend Backend => _backend;
    public IPlatformSignIn PlatformSignIn { get; }
    public IConsent Consent { get; }
    public IAdverts Adverts { get; }
    public EmbeddedAnalytics Analytics { get; }
    public EmbeddedAttribution Attribution { get; } = new();
    public ICrashReports CrashReports => _crashReports;
    public IPushMessages PushMessages { get; }
    public IChat Chat { get; }
    public IPictures Pictures { get; }

    /// <summary>Announces mail and notices, as the operator of a server would.</summary>
    public EmbeddedNotifications Notifications => _backend.News;

    IAnalytics IServices.Analytics => Analytics;
    IAttribution IServices.Attribution => Attribution;

    /// <summary>Finishes all writes and closes the data.</summary>
    public void Dispose()
    {
        _backend.Dispose();
        _crashReports.Dispose();
    }
}

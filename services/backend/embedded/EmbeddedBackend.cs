using Microsoft.Data.Sqlite;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Services;

/// <summary>The backend in the game's own process: player data in SQLite, everything else from authored content.</summary>
internal sealed class EmbeddedBackend : IBackend, IDisposable
{
    private const string DateFormat = "yyyy-MM-ddTHH:mm:ss.fffffffZ";

    private const int LinuxNoSpace = 28, WindowsDiskFull = unchecked((int)0x80070070);

    private readonly EmbeddedServicesOptions _options;
    private readonly EmbeddedAccount _account;
    private ServerContent? _content;
    private long _lastInDateTicks;

    public EmbeddedBackend(EmbeddedServicesOptions options, AccountService accountService, ServerClock clock, SerialWorker worker, AnswerQueue answers, Faults faults)
    {
        (_options, Clock, Worker, Answers, Faults) = (options, clock, worker, answers, faults);
        Chance = options.Seed is { } seed ? new Random(seed) : new Random();
        Session = new BackendSession(this);
        News = new EmbeddedNotifications(this);
        Server = new EmbeddedServer(this);
        Account = _account = new EmbeddedAccount(this, accountService, options.Language);
        Tables = OwnRows = new EmbeddedTables(this);
        Rankings = OwnRankings = new EmbeddedRankings(this);
        Groups = new EmbeddedGroups(this);
        Posts = OwnPosts = new EmbeddedPosts(this);
        Copies = File = new DataFile(this, options.DataFolder);
    }

    public bool IsInitialized { get; private set; }
    public string ClientVersion => typeof(EmbeddedBackend).Assembly.GetName().Version!.ToString(3);

    public IBackendSendQueue SendQueue => Answers;
    public IBackendServer Server { get; }
    public IBackendAccount Account { get; }
    public IBackendTables Tables { get; }
    public IBackendRankings Rankings { get; }
    public IBackendGroups Groups { get; }
    public IBackendPosts Posts { get; }
    public IBackendNotifications Notifications => News;
    public IBackendCopies Copies { get; }

    public ServerClock Clock { get; }
    public SerialWorker Worker { get; }
    public AnswerQueue Answers { get; }
    public Faults Faults { get; }
    public BackendSession Session { get; }

    /// <summary>The same object as <see cref="Tables"/>, for operations that write rows as a part of their work.</summary>
    public EmbeddedTables OwnRows { get; }
    public EmbeddedPosts OwnPosts { get; }
    public EmbeddedRankings OwnRankings { get; }

    public EmbeddedNotifications News { get; }

    public DataFile File { get; }

    /// <summary>Random numbers for draws and matches. Used only on the worker.</summary>
    public Random Chance { get; }

    /// <summary>Account as the game knows it from the replies so far.</summary>
    public AccountState ShownAccount { get; set; } = AccountState.None;

    public Database Data => IsInitialized ? File.Data! : throw NotInitialized;
    public ServerContent Content => IsInitialized ? _content! : throw NotInitialized;

    private static Refusal NotInitialized => new("400", "InitializeFail", "The backend is not initialised.");

    public BackendCall Initialize() => new EmbeddedCall(this, nameof(Initialize), Open);

    /// <summary>Creates a call that needs no sign-in.</summary>
    public BackendCall Call(Func<BackendReturnObject> work, [CallerMemberName] string operation = "") => new EmbeddedCall(this, operation, work);

    /// <summary>Creates a call that needs a sign-in. The work receives the account's in-date.</summary>
    public BackendCall PlayerCall(Func<string, BackendReturnObject> work, [CallerMemberName] string operation = "") =>
        new EmbeddedCall(this, operation, () => work(Session.Require()));

    public BackendReturnObject CarryOut(Func<BackendReturnObject> work)
    {
        try
        {
            return work();
        }
        catch (Refusal refusal)
        {
            return refusal.ToReply();
        }
        catch (ServerContentException e)
        {
            return new Refusal("400", "InitializeFail", e.Message).ToReply();
        }
        catch (SqliteException e) when (e.SqliteErrorCode == SQLitePCL.raw.SQLITE_BUSY)
        {
            return new Refusal("503", "Service Temporarily Unavailable", "Another program is using the saved data.", BackendRestriction.DataInUse).ToReply();
        }
        catch (Exception e) when (ProblemOf(e) is var problem and not BackendRestriction.None)
        {
            if (problem == BackendRestriction.FolderClosed)
                problem = File.IsReplaced ? BackendRestriction.ReplacedData : DiskSpace.IsGone(_options.DataFolder) ? BackendRestriction.DiskFull : problem;
            return new Refusal("507", "InsufficientStorage", $"The data can't be used: {problem}.", problem).ToReply();
        }
        catch (Exception e)
        {
            // The exception's message may contain data that the player sent; its stack trace doesn't.
            string cause = e is SqliteException sqlite ? $"SQLite {sqlite.SqliteExtendedErrorCode}" : e.GetType().Name;
            Answers.Warn($"{cause}\n{e.StackTrace}");
            return new Refusal("500", "InternalServerError", $"The backend failed: {cause}.").ToReply();
        }
    }

    /// <summary>Returns a new identity: the current time, moved if necessary to be later than all identities before.</summary>
    public string NewInDate()
    {
        _lastInDateTicks = Math.Max(Clock.Now.UtcTicks, _lastInDateTicks + 1);
        return TextOf(new DateTimeOffset(_lastInDateTicks, TimeSpan.Zero));
    }

    public static string TextOf(DateTimeOffset date) => date.UtcDateTime.ToString(DateFormat, CultureInfo.InvariantCulture);

    public static DateTimeOffset DateOf(string inDate) =>
        DateTimeOffset.ParseExact(inDate, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal);

    /// <summary>Returns the date, or null if it is damaged: no clock shows it, not even one that is wrong.</summary>
    public static DateTimeOffset? ClockTimeOf(string text) =>
        DateTimeOffset.TryParseExact(text, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var date) && date.Year is >= 1970 and < 2100 ? date : null;

    public void AnnounceSignedInElsewhere() => Answers.Add(_account.RaiseSignedInElsewhere);

    public void Dispose()
    {
        Worker.Finish();
        IsInitialized = false;
        File.Dispose();
    }

    /// <summary>Returns the problem behind an exception if the player can solve it.</summary>
    private static BackendRestriction ProblemOf(Exception e) => e switch
    {
        SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_FULL } => BackendRestriction.DiskFull,
        SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB } => BackendRestriction.DamagedData,
        SqliteException
        {
            SqliteErrorCode: SQLitePCL.raw.SQLITE_READONLY or SQLitePCL.raw.SQLITE_CANTOPEN or SQLitePCL.raw.SQLITE_PERM or SQLitePCL.raw.SQLITE_IOERR
        } => BackendRestriction.FolderClosed,
        IOException { HResult: LinuxNoSpace or WindowsDiskFull } => BackendRestriction.DiskFull,
        IOException or UnauthorizedAccessException => BackendRestriction.FolderClosed,
        _ => BackendRestriction.None,
    };

    private BackendReturnObject Open()
    {
        if (IsInitialized)
            return Reply.Done;
        // Both are slow on a cold start, so they run at the same time.
        var content = Task.Run(() => ServerContent.Load(_options.ContentFolder));
        File.Open();
        _content = content.GetAwaiter().GetResult();
        IsInitialized = true;

        string? last = Data.ReadValue<string>("select max(last) from (select max(inDate) as last from rows union all select max(inDate) from accounts)");
        _lastInDateTicks = last == null ? 0 : DateOf(last).UtcTicks;
        Session.Refresh("");
        return Reply.Done;
    }
}

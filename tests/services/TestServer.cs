/*
 * Starts the embedded services for a test and gives short ways to reach them. The constructor
 * leaves the backend initialized but nobody signed in, so most tests call `SignIn` first. Time
 * stands still until `Poll` moves it, and callbacks run there too. What they throw lands in
 * `Thrown`, so a test has to look at that list to notice it.
 */
namespace Services.Tests;

/// <summary>Runs the embedded services with a clock that tests move. The folder is deleted afterwards, unless it was given.</summary>
internal sealed class TestServer : IDisposable
{
    public static readonly DateTimeOffset Start = new(2026, 5, 20, 12, 0, 0, TimeSpan.Zero);
    public static readonly string ShippedContent = Path.Combine(AppContext.BaseDirectory, "content", "server");

    private readonly bool _ownsFolder;

    public string Folder { get; }
    public EmbeddedServices Services { get; }
    public List<Exception> Thrown { get; } = [];
    public List<string> Log { get; } = [];

    public IBackend Backend => Services.Backend;
    public IBackendTables Tables => Backend.Tables;
    public IBackendAccount Account => Backend.Account;

    public TestServer(string? folder = null, string? content = null, DateTimeOffset? start = null)
    {
        _ownsFolder = folder == null;
        // A given folder stays after `Dispose`, which lets a test open data that another process
        // has left.
        Folder = folder ?? Directory.CreateTempSubdirectory("services-").FullName;
        Services = new EmbeddedServices(new EmbeddedServicesOptions
        {
            DataFolder = Folder, ContentFolder = content ?? ShippedContent, SteppedFrom = start ?? Start, Seed = 1, Log = Log.Add,
        });
        Backend.SendQueue.Start(log: true, Thrown.Add);
        // Uses `SendNow`, so the backend is ready when the constructor returns, without a poll.
        Backend.Initialize().SendNow();
    }

    public BackendReturnObject SignIn() => Ask(Account.SignInAsGuest());

    /// <summary>Makes the device one that this guest has never used.</summary>
    public void ForgetGuest()
    {
        using var file = new Database(Path.Combine(Folder, "backend.db"));
        // The server finds a returning guest by these entries. The account and its rows stay, but
        // the next sign-in creates a new one.
        file.Execute("delete from device where key like 'guest%'");
    }

    /// <summary>Sends the call as the game does and polls once.</summary>
    public BackendReturnObject Ask(BackendCall call)
    {
        BackendReturnObject? reply = null;
        call.Send(answer => reply = answer);
        // Makes sure that no callback runs inside `Send`. The single poll of 0 seconds must then
        // bring the answer, so a call that was slowed down fails here.
        Assert.Null(reply);
        Poll();
        Assert.NotNull(reply);
        return reply;
    }

    public void Poll(double seconds = 0) => Backend.SendQueue.Poll(seconds);

    public void Dispose()
    {
        // The services have to let go of their files before the folder can be deleted.
        Services.Dispose();
        if (_ownsFolder)
            Directory.Delete(Folder, recursive: true);
    }
}

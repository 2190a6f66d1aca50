/*
 * Drives the saving of rows against an embedded server, with just the databases, the poll and
 * transaction managers and the data handler in the scene. A test calls Load first, queues changes
 * with Write and Delete, and sends them with Flush. Load and Flush step the world themselves until
 * the data is loaded or the manager has answered. Rows shows what the game holds, while Stored
 * asks the server's tables.
 */
using Services;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Tests.Saving;

/// <summary>The way of a changed row to the server and back, without the rest of the game.</summary>
internal sealed class SaveRoad : IDisposable
{
    public const string Table = UserDataFactory.StaticTableName;

    public SaveRoad(string folder, params string[] firstKeys)
    {
        Services = new EmbeddedServices(new EmbeddedServicesOptions
        {
            DataFolder = folder, ContentFolder = GameProgram.ServerFolder, SteppedFrom = new(2026, 5, 20, 12, 0, 0, TimeSpan.Zero), Seed = 1,
        });
        // The services become current and a guest signs in before the scene objects are made, so
        // the managers start with a ready server.
        GameServices.Current = Services;
        _ = Services.Backend.Initialize().SendNow();
        _ = Services.Backend.Account.SignInAsGuest().SendNow();
        _ = new SceneObject("Databases", null, null, new GameDatabase(), new PlayerDatabase(), new UserDataFactory());
        _ = new SceneObject("Server", null, null, new BackEndAsyncPollManager(), Manager = new BackEndTransactionManager { firstKeys = firstKeys }, Data = new BackEndDataHandler());
    }

    public EmbeddedServices Services { get; }

    public BackEndTransactionManager Manager { get; }

    public BackEndDataHandler Data { get; }

    /// <summary>The rows that the server has stored, read without the game.</summary>
    public IReadOnlyDictionary<string, int> Stored =>
        Services.Backend.Tables.Query(Table).SendNow().Rows.ToDictionary(static r => r.GetText("id"), static r => r.GetProperty("mi").GetInt32());

    public static UserDataChunk Row(string id, int value)
    {
        var row = UserDataChunk.Create(id);
        row.mi = value;
        return row;
    }

    public void Load()
    {
        Data.Load();
        while (!Data.IsLoaded) World.Step(0.05);
    }

    public List<UserDataChunk> Rows()
    {
        List<UserDataChunk> found = [];
        // Counts on the callback running before GetTable returns; otherwise the empty list would
        // be returned.
        Data.GetTable<UserDataChunk>(Table, [], null, (rows, _) => found = rows);
        return found;
    }

    public void Write(UserDataChunk row, Action<BaseSaveResult>? callback = null) =>
        Data.SetTableData(Table, row.id, row, DataHandlerSetContentMethod.Queue, callback);

    public void Delete(string id) => Data.DeleteTableData(Table, id, DataHandlerSetContentMethod.Queue, null);

    /// <summary>Sends everything, and waits for the answer.</summary>
    public void Flush()
    {
        bool isDone = false;
        // The callback ends the loop, so a flush needs an answer here even if it stores nothing.
        Manager.FlushAll(_ => isDone = true);
        while (!isDone) World.Step(0.02);
    }

    public void Dispose() => Services.Dispose();
}

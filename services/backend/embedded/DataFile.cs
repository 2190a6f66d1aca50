using System.Globalization;
using System.Text;
using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace Services;

/// <summary>
/// The database file, with three backup copies: the latest, yesterday's and last week's. The file is checked when it is opened. If it is
/// damaged, it is moved away and the newest good copy replaces it.
/// </summary>
internal sealed class DataFile(EmbeddedBackend backend, string folder) : IBackendCopies, IDisposable
{
    private const int DaysUntilOld = 7;

    private readonly string _file = Path.Combine(folder, "backend.db");
    private readonly string _next = Path.Combine(folder, "copies", "next.db");
    private readonly string _latest = Path.Combine(folder, "copies", "latest.db");
    private readonly string _yesterday = Path.Combine(folder, "copies", "yesterday.db");
    private readonly string _lastWeek = Path.Combine(folder, "copies", "last-week.db");

    private bool _isRenumbered;

    public Database? Data { get; private set; }

    /// <summary>Whether another file has taken the place of this one. Nothing more is written then.</summary>
    public bool IsReplaced { get; private set; }

    public DataLoss? Loss { get; private set; }

    public BackendCall Keep() => backend.Call(() =>
    {
        StayInPlace();
        if (backend.Data.FindDamage() is { } damage)
            throw new Refusal("507", "InsufficientStorage", $"The data is damaged: {damage}.", BackendRestriction.DamagedData);
        WriteNext();
        using (var copy = new FileStream(_next, FileMode.Open, FileAccess.ReadWrite))
            copy.Flush(flushToDisk: true);
        File.SetLastWriteTimeUtc(_next, backend.Clock.Now.UtcDateTime);
        PutInPlace();
        return Reply.Done;
    });

    public BackendCall Restore(string table, IReadOnlyList<string> ids) => backend.PlayerCall(me =>
    {
        if (!TryGoBack(copy => ids.All(id => copy.ReadValue<long>("select count(*) from rows where owner = $0 and tableName = $1 and id = $2", me, table, id) > 0)))
            throw Refusal.NotFound("copy");
        backend.Session.Open(me);
        return Reply.Done;
    });

    /// <summary>Opens the database. If it is damaged, opens the newest good copy instead, or a new database if there is none.</summary>
    public void Open()
    {
        if (Data != null)
            return;
        var data = TryOpen(_file);
        // A file that was emptied is valid but has no accounts, while a copy may still have them.
        if (data != null && (data.HasAccounts || !Copies().Any()))
        {
            Data = data;
            return;
        }
        data?.Dispose();
        if (TryGoBack(static copy => copy.HasAccounts))
            return;
        Loss = new DataLoss(null, PutAside());
        Data = new Database(_file);
    }

    /// <summary>
    /// Makes sure that the file is still in its place; called before each write. If another program, such as a cleaner or a cloud client,
    /// has removed the file, everything is written to a new one. If another file has taken its place, that file may contain the player's
    /// data, too: it stays unchanged, and nothing more is written.
    /// </summary>
    public void StayInPlace()
    {
        if (_isRenumbered || !backend.Data.HasMoved)
            return;
        if (IsReplaced || File.Exists(_file))
        {
            if (!IsReplaced && (_isRenumbered = HoldsWhatIsWritten()))
                return;
            IsReplaced = true;
            backend.Data.Execute("pragma query_only = on");
            throw new Refusal("507", "InsufficientStorage", "Another file lies in the place of the saved data.", BackendRestriction.ReplacedData);
        }
        backend.Answers.Warn($"{Path.GetFileName(_file)} was taken away and is written anew.");
        WriteNext();
        Dispose();
        Delete(_file);
        File.Move(_next, _file);
        Data = new Database(_file);
    }

    /// <summary>Deletes all copies, because a copy could bring deleted data back.</summary>
    public void DeleteCopies()
    {
        foreach (string copy in Copies())
            Delete(copy);
    }

    public void Dispose()
    {
        Data?.Dispose();
        Data = null;
    }

    /// <summary>
    /// Returns whether the file in this place is the open one. Some file systems give an open file another number, which looks as if the
    /// file had been replaced. A mark that is written to the database and then found in the file proves the opposite. The write-ahead log
    /// is emptied at the same time, because it must not be applied to a file to which it doesn't belong.
    /// </summary>
    private bool HoldsWhatIsWritten()
    {
        string mark = BackendSession.NewSecret();
        backend.Session.Remember("mark", mark);
        backend.Data.Settle();
        return File.ReadAllBytes(_file).AsSpan().IndexOf(Encoding.ASCII.GetBytes(mark)) >= 0;
    }

    private void WriteNext()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_next)!);
        Delete(_next);
        Database.CreatePrivately(_next);
        try
        {
            backend.Data.Execute("vacuum into $0", _next);
        }
        catch (SqliteException)
        {
            // On a full disk, an incomplete copy would take the space that the next save needs.
            Delete(_next);
            throw;
        }
    }

    private IEnumerable<string> Copies() => new[] { _latest, _yesterday, _lastWeek }.Where(File.Exists);

    private void PutInPlace()
    {
        var now = backend.Clock.Now.UtcDateTime;
        if (File.Exists(_latest) && File.GetLastWriteTimeUtc(_latest).Date != now.Date)
        {
            bool isWeekOver = !File.Exists(_lastWeek) || (now - File.GetLastWriteTimeUtc(_lastWeek)).Duration().TotalDays >= DaysUntilOld;
            if (File.Exists(_yesterday) && isWeekOver)
                File.Move(_yesterday, _lastWeek, overwrite: true);
            File.Move(_latest, _yesterday, overwrite: true);
        }
        File.Move(_next, _latest, overwrite: true);
    }

    /// <summary>
    /// Replaces the data with the newest copy that meets the condition. Returns false and keeps the data if there is none.
    /// </summary>
    private bool TryGoBack(Predicate<Database> isWanted)
    {
        foreach (string copy in Copies())
        {
            Delete(_next);
            File.Copy(copy, _next);
            using var data = TryOpen(_next);
            if (data == null || !isWanted(data))
                continue;
            var since = data.LastChange;
            data.Dispose();
            Loss = new DataLoss(since, PutAside());
            File.Move(_next, _file);
            Data = new Database(_file);
            return true;
        }
        return false;
    }

    /// <summary>Opens a database file; returns null if it is damaged. Throws if anything else prevents it from being opened.</summary>
    private Database? TryOpen(string file)
    {
        Database? data = null;
        string damage;
        try
        {
            data = new Database(file);
            if (data.FindDamage() is not { } found)
                return data;
            damage = found;
        }
        catch (Exception e) when (e is InvalidDataException || (e is SqliteException sqlite && IsDamage(sqlite, file)))
        {
            damage = e.Message;
        }
        data?.Dispose();
        backend.Answers.Warn($"{Path.GetFileName(file)} is damaged: {damage}");
        return null;
    }

    /// <summary>Returns whether the error comes from the file itself rather than from its surroundings.</summary>
    private static bool IsDamage(SqliteException e, string file) => e.SqliteErrorCode switch
    {
        SQLITE_BUSY or SQLITE_LOCKED or SQLITE_NOMEM or SQLITE_FULL or SQLITE_CANTOPEN or SQLITE_PERM => false,
        SQLITE_IOERR => e.SqliteExtendedErrorCode is SQLITE_IOERR_READ or SQLITE_IOERR_SHORT_READ,
        // A single wrong bit in the file's header can mark it as read-only.
        SQLITE_READONLY => Database.CanWrite(file),
        _ => true,
    };

    /// <summary>Moves the current data to the folder for damaged files and returns its new path.</summary>
    private string PutAside()
    {
        Dispose();
        string name = $"backend-{backend.Clock.Now.UtcDateTime.ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}.db";
        string aside = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "damaged")).FullName, name);
        // The write-ahead log may contain the latest changes.
        foreach (string part in (string[])["", "-wal"])
            if (File.Exists(_file + part))
                File.Move(_file + part, aside + part, overwrite: true);
        Delete(_file);
        return aside;
    }

    private static void Delete(string file)
    {
        foreach (string part in (string[])["", "-wal", "-shm"])
            File.Delete(file + part);
    }
}

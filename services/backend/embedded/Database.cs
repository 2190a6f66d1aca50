using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Services;

/// <summary>
/// The SQLite database. Only one thread may use it at a time. All values are passed as parameters, which are named $0, $1 and so on.
/// </summary>
internal sealed partial class Database : IDisposable
{
    private const string InMemory = ":memory:";
    private const int AskWhetherMoved = 20;

    /// <summary>Schema of a correct database, for comparison.</summary>
    private static readonly Lazy<string> Schema = new(static () =>
    {
        using var sound = new Database(InMemory);
        return sound.ReadSchema();
    });

    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _commands = [];

    public Database(string file)
    {
        if (file != InMemory)
            CreatePrivately(file);
        _connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 5 }.ToString());
        try
        {
            _connection.Open();
            _connection.CreateFunction<string, byte[], long>("digest", DigestOf, isDeterministic: true);
            // With a write-ahead log, committed changes survive the end of the process, and the file never contains half a transaction.
            Execute("pragma journal_mode = wal");
            Execute("pragma synchronous = normal");
            Execute("pragma foreign_keys = on");
            if (SQLitePCL.raw.sqlite3_db_readonly(_connection.Handle, "main") == 1)
                throw new SqliteException("The file can only be read.", SQLitePCL.raw.SQLITE_READONLY);
            DatabaseSchema.Update(this);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>
    /// Whether the file's path leads to no file or to another one. Always false on systems that don't let an open file be moved.
    /// </summary>
    public bool HasMoved => ControlFile(_connection.Handle!.DangerousGetHandle(), "main", AskWhetherMoved, out int hasMoved) == SQLitePCL.raw.SQLITE_OK && hasMoved != 0;

    public bool HasAccounts => ReadValue<long>("select count(*) from accounts") > 0;

    /// <summary>Time of the last write to a row; null if there are no rows.</summary>
    public DateTimeOffset? LastChange => ReadValue<string>("select max(updatedAt) from rows") is { } date ? EmbeddedBackend.DateOf(date) : null;

    /// <summary>Returns a description of the damage, or null if all values are as they were written.</summary>
    public string? FindDamage()
    {
        string? state = ReadValue<string>("pragma integrity_check(1)");
        if (state != "ok")
            return state;
        if (ReadSchema() != Schema.Value)
            return "the tables are not as they were made";
        if (ReadValue<string>("select \"table\" from pragma_foreign_key_check limit 1") is { } table)
            return $"an entry in {table} has lost its account";
        return ReadValue<string>("select coalesce(id, 'one without id') from rows where digest <> digest(updatedAt, columns) limit 1") is { } id ? $"row {id}" : null;
    }

    /// <summary>Transfers the write-ahead log into the file, which is then complete by itself and safe from a power cut.</summary>
    public void Settle()
    {
        try
        {
            Execute("pragma wal_checkpoint(truncate)");
        }
        catch (SqliteException)
        {
            // The committed changes are safe in the log, and the next call transfers them.
        }
    }

    /// <summary>Runs a statement and returns the number of changed rows.</summary>
    public int Execute(string sql, params object?[] values) => Prepare(sql, values).ExecuteNonQuery();

    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> readRow, params object?[] values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(readRow(reader));
        return rows;
    }

    /// <summary>Returns the first column of the first row, or the default if there is no row or the value is null.</summary>
    public T? ReadValue<T>(string sql, params object?[] values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        return reader.Read() && !reader.IsDBNull(0) ? reader.GetFieldValue<T>(0) : default;
    }

    /// <summary>Runs work in a transaction. If the work throws or the process dies, none of its changes is stored.</summary>
    public T InTransaction<T>(Func<T> work)
    {
        Execute("begin immediate");
        try
        {
            var result = work();
            Execute("commit");
            return result;
        }
        catch
        {
            // A full disk ends the transaction by itself.
            if (SQLitePCL.raw.sqlite3_get_autocommit(_connection.Handle) == 0)
                Execute("rollback");
            throw;
        }
    }

    public void Dispose()
    {
        foreach (var command in _commands.Values)
            command.Dispose();
        _connection.Dispose();
    }

    /// <summary>Declared here because the SQLite package doesn't contain this function.</summary>
    [LibraryImport("e_sqlite3", EntryPoint = "sqlite3_file_control", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int ControlFile(nint connection, string database, int operation, out int answer);

    private static long DigestOf(string date, byte[] columns)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(date));
        hash.AppendData(columns);
        return BitConverter.ToInt64(hash.GetHashAndReset());
    }

    private string ReadSchema() => string.Join('\n', Read("select coalesce(sql, name) from sqlite_schema order by name", static row => row.GetString(0)));

    private SqliteCommand Prepare(string sql, object?[] values)
    {
        if (!_commands.TryGetValue(sql, out var command))
        {
            command = _connection.CreateCommand();
            command.CommandText = sql;
            for (int i = 0; i < values.Length; i++)
                command.Parameters.Add(new SqliteParameter { ParameterName = $"${i}" });
            _commands[sql] = command;
        }
        for (int i = 0; i < values.Length; i++)
            command.Parameters[i].Value = values[i] ?? DBNull.Value;
        return command;
    }

    /// <summary>Returns whether the operating system allows the file to be written.</summary>
    public static bool CanWrite(string file)
    {
        try
        {
            using var stream = new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Creates a file that only its user can read, because it contains this device's sign-in secrets.</summary>
    public static void CreatePrivately(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        if (File.Exists(file))
            return;
        var options = new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        new FileStream(file, options).Dispose();
    }
}

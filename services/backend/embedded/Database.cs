using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Services;

/// <summary>The SQLite file. Used by one thread at a time; every value goes in as a parameter, $0 upwards.</summary>
internal sealed partial class Database : IDisposable
{
    private const string InMemory = ":memory:";
    private const int AskWhetherMoved = 20;

    /// <summary>The tables as they have to be.</summary>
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
            // With a write-ahead log a commit survives the process, and a file never holds half a transaction.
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

    /// <summary>The file's name leads to no file any more, or to another one. Systems that don't let an open file go never say so.</summary>
    public bool HasMoved => ControlFile(_connection.Handle!.DangerousGetHandle(), "main", AskWhetherMoved, out int hasMoved) == SQLitePCL.raw.SQLITE_OK && hasMoved != 0;

    public bool HasAccounts => ReadValue<long>("select count(*) from accounts") > 0;

    /// <summary>When a row was written last; null without rows.</summary>
    public DateTimeOffset? LastChange => ReadValue<string>("select max(updatedAt) from rows") is { } date ? EmbeddedBackend.DateOf(date) : null;

    /// <summary>Says what is broken; null when every value is as it was written.</summary>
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

    /// <summary>Empties the write-ahead log into the file, which then holds everything by itself, safe from a power cut.</summary>
    public void Settle()
    {
        try
        {
            Execute("pragma wal_checkpoint(truncate)");
        }
        catch (SqliteException)
        {
            // What was committed is safe in the log, and the next time brings it over.
        }
    }

    /// <summary>Rows changed.</summary>
    public int Execute(string sql, params object?[] values) => Prepare(sql, values).ExecuteNonQuery();

    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> readRow, params object?[] values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(readRow(reader));
        return rows;
    }

    /// <summary>The first row's first column, or the default when there is no row or it is null.</summary>
    public T? ReadValue<T>(string sql, params object?[] values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        return reader.Read() && !reader.IsDBNull(0) ? reader.GetFieldValue<T>(0) : default;
    }

    /// <summary>All that the work writes is kept, or nothing when it throws or the process dies.</summary>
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
            // A full disk has ended the transaction already.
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

    /// <summary>The library's own package leaves this one out.</summary>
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

    /// <summary>Whether the system lets this file be written.</summary>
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

    /// <summary>The file holds this device's sign-in secrets, so only its user may read it.</summary>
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

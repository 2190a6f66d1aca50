using Microsoft.Data.Sqlite;

namespace Services;

/// <summary>The SQLite file. Used by one thread at a time; every value goes in as a parameter, $0 upwards.</summary>
internal sealed class Database : IDisposable
{
    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _commands = [];

    public Database(string file)
    {
        CreatePrivately(file);
        _connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 5 }.ToString());
        _connection.Open();
        // With a write-ahead log a commit survives the process, and a file never holds half a transaction.
        Execute("pragma journal_mode = wal");
        Execute("pragma synchronous = normal");
        Execute("pragma foreign_keys = on");
        DatabaseSchema.Update(this);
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

    /// <summary>The file holds this device's sign-in secrets, so only its user may read it.</summary>
    private static void CreatePrivately(string file)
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

using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// Writes the log into the player's folder and keeps the log of the previous run, so that a player who needs help can send both.
/// </summary>
public sealed class LogFile : IDisposable
{
    public const string Name = "log.txt", FormerName = "log-before.txt";

    private const long MostBytes = 4 << 20;

    /// <summary>Time without a certain fault after which its next occurrence is logged as a new fault.</summary>
    private static readonly TimeSpan Calm = TimeSpan.FromMinutes(10);

    private readonly Lock _lock = new();
    private readonly Dictionary<string, (int Times, DateTime Last)> _faults = [];
    private readonly string _folder;
    private StreamWriter? _writer;

    private LogFile(string folder)
    {
        _folder = folder;
        Begin();
        Log.Written += Write;
    }

    /// <summary>Starts a log file in the folder. If the folder can't be written, the game runs without a log file.</summary>
    public static LogFile Open(string folder) => new(folder);

    public void Dispose()
    {
        Log.Written -= Write;
        lock (_lock) End();
    }

    private void Write(LogEntry entry)
    {
        lock (_lock)
        {
            Try(() =>
            {
                if (_writer?.BaseStream.Length > MostBytes) Begin();
                if (_writer == null) return;
                var now = Device.LocalTime;
                string text = entry.ToString();
                int times = entry.Level == LogLevel.Info ? 1 : Count(text, now);
                if (BitOperations.IsPow2(times)) _writer.WriteLine($"{now.ToString("HH:mm:ss", CultureInfo.InvariantCulture)} {(times > 1 ? $"{times} times: " : "")}{text}");
            });
        }
    }

    /// <summary>
    /// Returns how often a fault has occurred in a row. It is written only at its 1st, 2nd, 4th, 8th time and so on: a fault that repeats
    /// in every frame would otherwise push its own beginning out of the log.
    /// </summary>
    private int Count(string fault, DateTime now)
    {
        var (times, last) = _faults.GetValueOrDefault(fault);
        times = now - last < Calm ? times + 1 : 1;
        _faults[fault] = (times, now);
        return times;
    }

    private void Begin() => Try(() =>
    {
        End();
        _faults.Clear();
        string file = Path.Combine(_folder, Name);
        if (File.Exists(file)) File.Move(file, Path.Combine(_folder, FormerName), true);
        // Each line is handed to the operating system at once, so that the last lines are kept when the program crashes.
        _writer = new StreamWriter(new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };
        _writer.WriteLine($"{Application.ProductName} {Application.Version}, {Device.LocalTime.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)}, {Environment.OSVersion}");
    });

    private void End()
    {
        var writer = _writer;
        _writer = null;
        Try(() => writer?.Dispose());
    }

    /// <summary>Runs a file operation. If it fails, for example because the disk is full, the game continues without a log file.</summary>
    private void Try(Action work)
    {
        try
        {
            work();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _writer = null;
        }
    }
}

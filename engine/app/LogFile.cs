using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Writes the log into the player's folder, beside that of the run before: something to send when a player needs help.</summary>
public sealed class LogFile : IDisposable
{
    public const string Name = "log.txt", FormerName = "log-before.txt";

    private const long MostBytes = 4 << 20;

    /// <summary>What went wrong before that is news again.</summary>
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

    /// <summary>A folder that can't be written is no reason not to play: then there is no file.</summary>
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

    /// <summary>A fault that comes back all night, or in every frame, is written at its 1st, 2nd, 4th, 8th time and so on: else it would push out how it began.</summary>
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
        // Whole lines reach the system at once, so that the last ones are there when the program dies.
        _writer = new StreamWriter(new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };
        _writer.WriteLine($"{Application.ProductName} {Application.Version}, {Device.LocalTime.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)}, {Environment.OSVersion}");
    });

    private void End()
    {
        var writer = _writer;
        _writer = null;
        Try(() => writer?.Dispose());
    }

    /// <summary>A full disk ends the file, not the game.</summary>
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

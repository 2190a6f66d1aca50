using System.Globalization;
using System.Numerics;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.AppComponents;
using Services;

namespace Autoplay;

/// <summary>
/// Runs the real game with its services. Game time passes as fast as frames are computed, and each run of an account continues where the
/// last one ended.
/// </summary>
public sealed class GameRun : IDisposable
{
    /// <summary>Time at which every account begins.</summary>
    public static readonly DateTimeOffset FirstDay = new(2026, 1, 5, 9, 0, 0, TimeSpan.Zero);

    private const string ClockName = "clock";

    private static readonly Dictionary<string, ChatError> ChatErrors = new()
    {
        [nameof(IChat.Connect)] = ChatError.ConnectFailed, [nameof(IChatClient.SendMessage)] = ChatError.MessageSpam, [nameof(IChatClient.Report)] = ChatError.TooManyReports,
        [nameof(IChatClient.AddBlock)] = ChatError.AddBlockFailed, [nameof(IChatClient.RemoveBlock)] = ChatError.RemoveBlockFailed,
    };

    private readonly string _clockFile;
    private DateTimeOffset _begunAt;

    /// <summary>
    /// Starts the game. With goals, features open one after the other, as for a real player; without them, everything is open at once.
    /// </summary>
    public GameRun(string dataFolder, int? seed = null, Vector2? size = null, GameWatch? watch = null, bool hasGoals = false)
    {
        Watch = watch ?? new GameWatch();
        Host = new HeadlessHost(dataFolder, seed, size)
        {
            Describe = Describe,
            BeforeKill = SaveClock,
            Fail = Fail,
            Slow = Slow,
            Sleep = Sleep,
            WriteScreens = Watch.WriteScreens,
            Witness = Watch.Witness.Look,
        };
        _clockFile = Path.Combine(dataFolder, ClockName);
        _begunAt = ReadClock(dataFolder) ?? FirstDay;
        Services = GameProgram.Begin(_begunAt, seed);
        Stellan.Beta.GuideSettings.IsOff = !hasGoals;
        Watch.Listen();
        Watch.Witness.Begin();
    }

    public HeadlessHost Host { get; }

    public EmbeddedServices Services { get; }

    public GameWatch Watch { get; }

    /// <summary>Returns the day on which an account was last played, counted from 1; 0 for a new one.</summary>
    public static int FindDay(string dataFolder) => ReadClock(dataFolder) is { } last ? (last.Date - FirstDay.Date).Days + 1 : 0;

    /// <summary>Sets the time at which the folder's next run begins. Days count from 1.</summary>
    public static void SetClock(string dataFolder, int day, int hour)
    {
        Directory.CreateDirectory(dataFolder);
        File.WriteAllText(Path.Combine(dataFolder, ClockName), new DateTimeOffset(FirstDay.Date, TimeSpan.Zero).AddDays(day - 1).AddHours(hour).ToString("O", CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Simulates that the computer sleeps for a number of seconds and wakes up again, with the same notifications as from the real window.
    /// </summary>
    public void Sleep(double seconds)
    {
        _begunAt = _begunAt.AddSeconds(seconds);
        Services.Backend.SendQueue.Poll(seconds);
        World.TellPause(true);
        World.TellPause(false);
    }

    public void Dispose()
    {
        SaveClock();
        Services.Dispose();
        Host.Dispose();
    }

    private static void Describe(GameState state)
    {
        state.Listeners = EventSystem.Instance.SubscriptionCount;
        if (!App.HasSingleton || !App.Instance.IsPlaying) return;
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) state.Currencies[currency.Id] = currency.Amount;
        foreach (var hero in CharacterFactory.Instance.Instances.Values) state.Heroes[hero.Id] = hero.Level;
        foreach (var lane in GameSlotFactory.Instance.Instances.Values)
            if (lane is { IsUnlocked: true, HasStage: true })
                state.Lanes.Add(new LaneState(lane.Id, lane.StageId, lane.StageLevelIndex, [.. lane.CharacterIds.OfType<string>().Where(static id => id != "")]));
    }

    /// <summary>Makes an operation of a service fail the next time it is called, with an error that is typical for this service.</summary>
    public void Fail(string operation) => Services.Faults.FailNext(Known(operation), "503",
        ChatErrors.TryGetValue(operation, out var error) ? error.ToString() : "Service Temporarily Unavailable", "The service is away");

    private void Slow(string operation, double seconds) => Services.Faults.SlowNext(Known(operation), seconds);

    /// <summary>Returns the operation's name if one of the services has a method of that name.</summary>
    private static string Known(string operation) =>
        typeof(IServices).Assembly.GetTypes().Any(t => t.IsInterface && Array.Exists(t.GetMethods(), m => m.Name == operation))
            ? operation
            : throw new ScriptException($"no service has an operation {operation}");

    private static DateTimeOffset? ReadClock(string dataFolder) =>
        Path.Combine(dataFolder, ClockName) is var file && File.Exists(file) ? DateTimeOffset.Parse(File.ReadAllText(file), CultureInfo.InvariantCulture) : null;

    private void SaveClock() => File.WriteAllText(_clockFile, _begunAt.AddSeconds(Clock.RealSeconds).ToString("O", CultureInfo.InvariantCulture));
}

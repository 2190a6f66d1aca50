using System.Globalization;
using Corvane.EngineTools.LocalizationSystem;
using Corvane.Halcyte.AppComponents;
using Services;

namespace Autoplay;

/// <summary>
/// Lets every operation of every service fail once and answer late once: first those of the start, each in a start of its own, then those
/// that need certain steps, then all others while everything is tapped at random. The game must always remain usable. Prints the messages
/// that the player has seen.
/// </summary>
public sealed partial class Storm(string dataFolder, int seed, TextWriter report, GameWatch watch)
{
    private const double SecondsSlow = 8, SecondsToWatch = 15, LongestStart = 120;

    private enum Weather { Calm, Failed, Slow }

    /// <summary>What each operation has gone through, in the order in which the operations were first called.</summary>
    private readonly OrderedDictionary<string, Weather> _operations = [];

    private readonly HashSet<string> _known = [.. Operations];
    private readonly List<string> _faults = [];
    private readonly HashSet<string> _words = [];
    private readonly Random _chance = new(seed);

    /// <summary>Whether the account is new. A new player can't reach most places to which the errands lead.</summary>
    private readonly bool _isNew = GameRun.FindDay(dataFolder) == 0;

    /// <summary>Whether a message has to be read, or a change of a party has to be confirmed.</summary>
    private static bool IsTold => World.Find<UIAlertPopup>() != null || World.Find<UIAutoFillConfirmPopup>() != null;

    private static bool IsAsked => IsTold || World.Find<UIConfirmPopup>() != null;

    private double _watchedUntil;
    private Dictionary<string, int> _purse = [];
    private string _news = "";

    /// <summary>
    /// Operations that no player can cause or that can't fail: nobody signs out or leaves the arena's lists, the simulated adverts have no
    /// form, and some messages to the chat have no answer.
    /// </summary>
    private static readonly string[] OutOfReach =
    [
        nameof(IBackendAccount.SignOut), nameof(IBackendTables.Delete), nameof(IBackendRankings.DeleteRandomInformation), nameof(IConsent.ShowPrivacyOptionsForm),
        nameof(IBackendSendQueue.Start), nameof(IChatClient.UpdateAvatar), nameof(IChatClient.UpdateMetadata),
    ];

    /// <summary>All operations that a player can cause. Those that weren't called in a run are named at its end.</summary>
    public static IEnumerable<string> Operations => typeof(IServices).Assembly.GetTypes().Where(static t => t.IsInterface && t.IsPublic)
        .SelectMany(static t => t.GetMethods())
        .Where(static m => m.ReturnType == typeof(BackendCall)
            || Array.Exists(m.GetParameters(), static p => typeof(Delegate).IsAssignableFrom(p.ParameterType))
            || m.DeclaringType == typeof(IChatClient))
        .Where(static m => !m.IsSpecialName).Select(static m => m.Name).Distinct().Except(OutOfReach);

    public void Play(double minutes)
    {
        Log.Written += Hear;
        try
        {
            TryStarts(dataFolder);
            TryStarts(null, "Guest");
            TryStarts(null, "Platform");
            RunErrands();
            // These operations are also called after the start, so they fail there once more.
            string[] again =
            [
                nameof(IBackendTables.WriteTransaction), nameof(IBackendPosts.GetPosts), nameof(IAdverts.Load),
                nameof(IBackendServer.GetChart), nameof(IBackendServer.GetServerTime),
            ];
            foreach (string operation in again) _operations[operation] = Weather.Calm;
            for (double left = minutes * 60; left > 0;) left -= TapAround(left);
        }
        finally
        {
            Log.Written -= Hear;
        }
        report.WriteLine($"never asked: {string.Join(", ", Operations.Except(_operations.Keys))}");
        report.WriteLine($"not slow yet: {string.Join(", ", _operations.Where(static o => o.Value != Weather.Slow).Select(static o => $"{o.Key} ({o.Value})"))}");
        if (_faults.Count > 0) throw new ScriptException($"{_faults.Count} faults:\n{string.Join("\n", _faults)}");
    }

    /// <summary>
    /// Tests all operations that a start calls and that haven't been tested yet. Without a folder, a new player signs in by the given
    /// button.
    /// </summary>
    private void TryStarts(string? folder, string signIn = "Guest")
    {
        var asked = new List<string>();
        Start(folder, signIn, game => game.Services.Faults.Asked += asked.Add);
        foreach (string operation in asked.Distinct().Where(o => _known.Contains(o) && !_operations.ContainsKey(o)))
        {
            Start(folder, signIn, game => game.Fail(operation), $"{operation} fails");
            Start(folder, signIn, game => game.Services.Faults.SlowNext(operation, SecondsSlow), $"{operation} is slow");
            _operations[operation] = Weather.Slow;
        }
    }

    /// <summary>
    /// Plays from the program's start to home and answers all questions on the way. If a failure ends the game, the next start must work
    /// again.
    /// </summary>
    private void Start(string? folder, string signIn, Action<GameRun> prepare, string what = "")
    {
        using var newcomer = folder == null ? new TemporaryCopy(null) : null;
        using (var game = new GameRun(folder ?? newcomer!.Folder, seed, watch: watch))
        {
            game.Host.ForgivesUntil = double.PositiveInfinity;
            prepare(game);
            _words.Clear();
            _watchedUntil = double.PositiveInfinity;
            EnterGame(game.Host, new Script(game.Host), signIn);
            double homeAt = Clock.RealSeconds;
            // The game copies its saved data only after it has been played for a moment.
            Step(game.Host, SecondsToWatch);
            if (what != "") report.WriteLine($"start: {what,-40} {(game.Host.HasEnded ? "ends" : $"home after {homeAt:F0} s")}  {string.Join(" | ", _words)}");
            if (!game.Host.HasEnded) game.Host.Close();
        }
        World.Reset();
    }

    private void EnterGame(HeadlessHost host, Script script, string signIn = "Guest")
    {
        var hand = new Hand(host, script, _chance);
        while (!host.HasEnded && !UIToursWindow.IsValid)
        {
            if (Clock.RealSeconds > LongestStart)
            {
                _faults.Add($"the start never ends; {Hand.Place}");
                return;
            }
            // If the account has been deleted, the start asks the same questions as for a new player.
            foreach (string step in (string[])["All", signIn, "Touch", "Skip"])
                if (World.Find(step) is { } button) Pointer.Tap(button);
            Step(host, 0.5);
            if (IsAsked) Answer();
        }
        Step(host, 4);
        if (!host.HasEnded) hand.GoHome();
    }

    private static void Answer() => Script.TryTap(IsTold ? "Window/Buttons/Confirm" : "Answers/Confirm");

    /// <summary>
    /// Taps at random until the time is up or the game ends, which some failures cause. Returns the seconds that were played.
    /// </summary>
    private double TapAround(double seconds)
    {
        double begun;
        using (var game = new GameRun(dataFolder, _chance.Next(), watch: watch))
        {
            game.Host.ForgivesUntil = double.PositiveInfinity;
            var script = new Script(game.Host);
            EnterGame(game.Host, script);
            if (game.Host.HasEnded) throw new ScriptException($"the game no longer starts, after {_news}: {string.Join(" | ", _words)}");
            begun = Clock.RealSeconds;
            _watchedUntil = 0;
            var hand = new Hand(game.Host, script, _chance);
            game.Services.Faults.Asked += operation => Strike(game, operation);
            while (!game.Host.HasEnded && Clock.RealSeconds < begun + seconds)
            {
                bool isWatched = Clock.RealSeconds < _watchedUntil;
                hand.Touch();
                if (!isWatched) continue;
                Look();
                if (Clock.RealSeconds < _watchedUntil) continue;
                try
                {
                    hand.GoHome();
                }
                catch (ScriptException e)
                {
                    _faults.Add($"{_news}: {e.Message}");
                    break;
                }
                Tell();
            }
            seconds = Clock.RealSeconds - begun;
            report.WriteLine($"{seconds / 60:F0} minutes, {hand.Known} different buttons{(game.Host.HasEnded ? $", then the game ended by itself: {_news}, {string.Join(" | ", _words)}" : "")}");
            if (!game.Host.HasEnded)
            {
                hand.GoHome();
                game.Host.Close();
            }
        }
        World.Reset();
        return Math.Max(seconds, 1);
    }

    /// <summary>Lets an operation fail or answer late when it is called, one operation at a time.</summary>
    private void Strike(GameRun game, string operation)
    {
        // Operations that only the services call among themselves don't count.
        if (!_known.Contains(operation)) return;
        var weather = _operations.GetValueOrDefault(operation);
        _operations.TryAdd(operation, weather);
        // Deleting the account always fails, because the test still needs it.
        if (operation == nameof(IBackendAccount.Withdraw)) game.Fail(operation);
        if (Clock.RealSeconds < _watchedUntil || weather == Weather.Slow) return;
        if (weather == Weather.Calm) game.Fail(operation);
        else game.Services.Faults.SlowNext(operation, SecondsSlow);
        _operations[operation] = weather + 1;
        _news = $"{operation} {(weather == Weather.Calm ? "fails" : "is slow")} in {Hand.Place}";
        _words.Clear();
        _purse = Purse();
        _watchedUntil = Clock.RealSeconds + SecondsToWatch;
    }

    /// <summary>Reports what the player has seen since the last failure. Returns whether any amount in the purse has changed.</summary>
    private bool Tell(string end = "")
    {
        var now = Purse();
        string change = string.Join(" ", now
            .Where(c => c.Key is not ("Gold" or "AccountExp") && c.Value != _purse.GetValueOrDefault(c.Key))
            .Select(c => $"{c.Key} {c.Value - _purse.GetValueOrDefault(c.Key):+0;-0}"));
        report.WriteLine($"{_news,-60} {change}  {string.Join(" | ", _words)}{(end == "" ? "" : $"  [{end}]")}");
        return change != "";
    }

    /// <summary>Reads the texts of alerts, questions and short messages.</summary>
    private void Look()
    {
        foreach (var popup in World.FindAll<UIAlertPopup>()) Read(popup.Owner);
        foreach (var popup in World.FindAll<UIConfirmPopup>()) Read(popup.Owner);
        foreach (var toast in World.FindAll<UIMessageOverlayItem>()) Read(toast.Owner);
    }

    private void Read(SceneObject from)
    {
        string text = string.Join(" / ", from.AllBelow<Label>(false).Where(static l => l.Owner.GetAbove<Button>() == null && l.Text != "").Select(static l => l.Text.ReplaceLineEndings(" ")));
        if (text != "" && _words.Add(text) && Localization.Language == DeviceLanguage.Korean && !text.Any(static c => c is >= '가' and <= '힣')) _faults.Add($"{_news}: not Korean: {text}");
    }

    private void Step(HeadlessHost host, double seconds)
    {
        for (double end = Clock.RealSeconds + seconds; Clock.RealSeconds < end && !host.HasEnded;) host.Step();
        Look();
    }

    private static Dictionary<string, int> Purse() => App.HasSingleton && App.Instance.IsPlaying ? CurrencyFactory.Instance.Instances.ToDictionary(static c => c.Key, static c => c.Value.Amount) : [];

    /// <summary>
    /// Notes unexpected errors in the log. A failed operation may log an error, but never an exception, and without a failure there must be
    /// no error at all.
    /// </summary>
    private void Hear(LogEntry entry)
    {
        if (entry.Level != Engine.LogLevel.Error || (entry.Exception == null && Clock.RealSeconds < _watchedUntil + SecondsToWatch)) return;
        lock (_faults) _faults.Add(string.Create(CultureInfo.InvariantCulture, $"{Clock.RealSeconds:F0} s, after {_news}, in {Hand.Place}: {entry}"));
    }
}

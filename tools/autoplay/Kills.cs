using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Corvane.Halcyte.AppComponents;
using Microsoft.Data.Sqlite;
using Services;

namespace Autoplay;

/// <summary>
/// Kills the game repeatedly at random moments of a month, while it is played sensibly or by random taps. The next start must find the
/// whole account as it was at one moment of the last minute, so that nothing is lost in part or exists twice.
/// </summary>
public static class Kills
{
    /// <summary>Argument with which the child process is started.</summary>
    public const string Command = "--until-killed";

    /// <summary>Beginning of the last line that a game writes before it is killed.</summary>
    private const string End = "killed";

    private const double MostSecondsLost = 61, LongestGame = 500, LongestStart = 15, SecondsBetweenMoments = 5;

    /// <summary>
    /// Probabilities that the next game begins on another day, that a game is killed before it has started, and that a game is killed right
    /// after it has called a service.
    /// </summary>
    private const double Nights = 0.12, EarlyKills = 0.1, KillsByService = 0.5;

    /// <summary>Probability that a game is killed while it redeems a coupon.</summary>
    private const double KillsByCoupon = 0.15;

    /// <summary>Probability that a turn of play begins with random taps, like a child's.</summary>
    private const double Childhood = 0.35;

    /// <summary>
    /// Probability of a pause without any input, and its longest duration in seconds. During a pause, the game saves less often.
    /// </summary>
    private const double Rests = 0.2, LongestRest = 600;

    private const int TouchesAtOnce = 60, PocketMoney = 1000;

    /// <summary>Key under which a moment lists the letters and coupons that the game has received.</summary>
    private const string Receipts = "Receipts";

    private static readonly string[] Codes = ["FABLEWICK", "EARLYBIRD"];

    /// <summary>State of the account at one moment: each stored entry with all its values.</summary>
    private readonly record struct Moment(double Second, Dictionary<string, string> Things)
    {
        public static Moment Now => new(Clock.RealSeconds, UserDataFactory.Instance.Instances.Values.SelectMany(static row => row.SaveData.xd.Values.Where(IsKept)
            .Select(thing => KeyValuePair.Create($"{row.Id}/{thing.id}", $"{List(thing.lb)}{List(thing.li)}{List(thing.lf)}{List(thing.ls)}{Describe(thing)}"))
            .Append(KeyValuePair.Create(row.Id, Describe(row.SaveData))))
            .Append(KeyValuePair.Create(Receipts, List(ProjectManager.I.Mailbox.Receipts.Order()))).ToDictionary());

        public Moment With(string thing, string values) => this with { Things = new(Things) { [thing] = values } };

        public List<string> FindDifferences(Moment other)
        {
            var (before, after) = (Things, other.Things);
            return [.. before.Keys.Union(after.Keys).Where(k => before.GetValueOrDefault(k) != after.GetValueOrDefault(k))
                .Select(k => $"{k}: {before.GetValueOrDefault(k)} -> {after.GetValueOrDefault(k)}")];
        }

        /// <summary>
        /// Returns whether an entry must be the same after a restart. Left out are the lanes of trials, which begin anew with each start,
        /// rankings, which follow the server, and the sums of the lanes' levels, which are updated a moment after the levels.
        /// </summary>
        private static bool IsKept(UserDataChunkItem thing) => !thing.id.StartsWith("Ranking", StringComparison.Ordinal) && !thing.id.StartsWith("GrowLane", StringComparison.Ordinal)
            && (!GameSlotFactory.Instance.Instances.ContainsKey(thing.id) || Array.Exists(SettingHub.I.GameSlot.tours, t => t.Id == thing.id));

        private static string Describe(KeyedValues values) => $"{List(values.xb)}{List(values.xi)}{List(values.xf)}{List(values.xs)}";

        public static string List<T>(IEnumerable<T>? values) => string.Concat((values ?? []).Select(static v => $"{v} "));
    }

    private readonly record struct Game(List<Moment> Moments, double KilledAt);

    public static void Run(string dataFolder, int count, int seed, TextWriter report)
    {
        var chance = new Random(seed);
        var server = new Server(dataFolder);
        Game? before = null;
        string received = server.TakeNewClaims();
        double mostLost = 0;
        int faults = 0;
        for (int i = 0; i <= count; i++)
        {
            double seconds = chance.NextDouble() < EarlyKills ? -chance.NextDouble() * LongestStart : chance.NextDouble() * LongestGame;
            var game = PlayAndKill(dataFolder, seconds, seed + i);
            string news = game.Moments.Count == 0 ? "killed while it started" : "";
            if (game.Moments.Count > 0 && before is { } last)
            {
                var (lost, differences, changes) = FindLost(last, game.Moments[0].With(Receipts, received));
                mostLost = Math.Max(mostLost, lost);
                news = $"{lost:F1} s were lost before";
                if (lost > MostSecondsLost) news += $":\n  {string.Join("\n  ", changes)}";
                if (differences.Count > 0) news += $", and what is there never was so:\n  {string.Join("\n  ", differences)}";
                if (differences.Count > 0 || lost > MostSecondsLost) faults++;
            }
            report.WriteLine($"kill {i} on day {GameRun.FindDay(dataFolder)} after {game.KilledAt:F1} s: {news}");
            // Until the first save, which may take as long as any other, each start creates a new account with other goods. Such a game
            // can't be compared with the next one.
            if (game.Moments.Count > 0) (before, received) = (server.HasSaved || game.KilledAt > game.Moments[0].Second + MostSecondsLost ? game : null, server.TakeNewClaims());
            if (chance.NextDouble() >= Nights) continue;
            GameRun.SetClock(dataFolder, GameRun.FindDay(dataFolder) + 1, chance.Next(24));
            before = null;
        }
        report.WriteLine($"{count} kills, at most {mostLost:F1} seconds lost, {faults} faults");
        if (faults > 0) throw new ScriptException("something is lost or doubled");
    }

    /// <summary>
    /// Plays in the child process and writes each moment to which the next start may return. The time until the kill counts from the
    /// beginning of play; a negative one counts from the program's start.
    /// </summary>
    public static void PlayUntilKilled(GameRun game, double seconds, int seed)
    {
        var chance = new Random(seed);
        double killedAt = seconds < 0 ? -seconds : double.PositiveInfinity, nextMoment = double.PositiveInfinity;
        bool isKnown = false, endsWithCoupon = seconds >= 0 && chance.NextDouble() < KillsByCoupon;
        bool waitsForService = endsWithCoupon || (seconds >= 0 && chance.NextDouble() < KillsByService);
        game.Services.Faults.Asked += operation =>
        {
            // Deleting the account always fails, because the following games need it.
            if (operation == nameof(IBackendAccount.Withdraw)) game.Fail(operation);
            if (operation == nameof(IBackendTables.WriteTransaction) && isKnown) Tell(Moment.Now);
            if (!waitsForService || Clock.RealSeconds < killedAt || (endsWithCoupon && operation != nameof(IBackendPosts.UseCoupon))) return;
            waitsForService = false;
            // The kill follows within half a second, mostly within a few frames.
            killedAt = Clock.RealSeconds + Math.Pow(chance.NextDouble(), 3) / 2;
        };
        game.Host.AfterStep = () =>
        {
            if (!isKnown && App.HasSingleton && App.Instance.IsPlaying)
            {
                isKnown = true;
                nextMoment = Clock.RealSeconds;
                killedAt = Math.Min(killedAt, Clock.RealSeconds + seconds);
            }
            bool isOver = game.Host.HasEnded || (!waitsForService && Clock.RealSeconds >= killedAt);
            // Moments are also written regularly. While nothing changes, nothing is saved, and this time must not count as lost.
            if (isKnown && (isOver || Clock.RealSeconds >= nextMoment))
            {
                Tell(Moment.Now);
                nextMoment = Clock.RealSeconds + SecondsBetweenMoments;
            }
            if (!isOver) return;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{End} {Clock.RealSeconds}"));
            game.Host.BeforeKill?.Invoke();
            Process.GetCurrentProcess().Kill();
        };
        var player = new Player(game.Host);
        var script = new Script(game.Host);
        var hand = new Hand(game.Host, script, chance);
        Try(player.Enter);
        while (true)
        {
            if (endsWithCoupon && Clock.RealSeconds >= killedAt) Try(() => RedeemCoupon(script, Codes[chance.Next(Codes.Length)]));
            if (chance.NextDouble() < Childhood) Try(() => PlayAsChild(hand));
            if (chance.NextDouble() < Rests) game.Host.Step(chance.NextDouble() * LongestRest);
            Try(() => DailyRound.PlayAny(player, chance));
            Try(() => player.Play(chance.NextDouble() * 2));
        }

        // Returns home if a part of the play fails, because earlier taps or kills may have left something open that is in the way. An error
        // in the log still ends the game.
        void Try(Action play)
        {
            try
            {
                play();
            }
            catch (ScriptException)
            {
                hand.GoHome();
            }
        }
    }

    /// <summary>Taps at random, with enough gems to buy something.</summary>
    private static void PlayAsChild(Hand hand)
    {
        CurrencyFactory.Instance.Instances["Gem"].AddAmount(PocketMoney);
        for (int i = 0; i < TouchesAtOnce; i++) hand.Touch();
        hand.GoHome();
    }

    private static void RedeemCoupon(Script script, string code) => script.Play(new StringReader($"open coupon\ntap Code\ntype {code}\ntap Use\nwait 1"));

    private static void Tell(Moment moment) => Console.WriteLine(JsonSerializer.Serialize(moment));

    /// <summary>
    /// Compares the state that the next start has found with the moment of the killed game that is most like it. Returns the seconds of
    /// play that are lost, the differences from that moment, and what had changed between it and the kill.
    /// </summary>
    private static (double Seconds, List<string> Differences, List<string> Changes) FindLost(Game before, Moment after)
    {
        var (found, differences) = before.Moments.Select(m => (m, m.FindDifferences(after))).Reverse().MinBy(static m => m.Item2.Count);
        return (before.KilledAt - found.Second, differences, found.FindDifferences(before.Moments[^1]));
    }

    private static Game PlayAndKill(string dataFolder, double seconds, int seed)
    {
        string[] arguments = ["--data", dataFolder, "--seed", seed.ToString(CultureInfo.InvariantCulture), Command, seconds.ToString(CultureInfo.InvariantCulture)];
        using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
        var moments = new List<Moment>();
        double? killedAt = null;
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith(End, StringComparison.Ordinal)) killedAt = double.Parse(line[End.Length..], CultureInfo.InvariantCulture);
            else moments.Add(JsonSerializer.Deserialize<Moment>(line));
        }
        game.WaitForExit();
        return killedAt is { } second ? new(moments, second) : throw new ScriptException("the game did not come as far as to be killed");
    }

    /// <summary>Reads the database of the embedded server.</summary>
    private sealed class Server(string dataFolder)
    {
        private HashSet<string> _known = [];

        /// <summary>Whether the player's rows have been written again since they were created.</summary>
        public bool HasSaved => Read("select id from rows where tableName = 'UserData' and updatedAt > inDate limit 1").Count > 0;

        /// <summary>
        /// Returns all letters and coupons that were received since the last call. Afterwards, the coupons can be redeemed again.
        /// </summary>
        public string TakeNewClaims()
        {
            var all = Read("select kind || '/' || name from claims where kind in ('post', 'coupon'); delete from claims where kind = 'coupon'");
            string taken = Moment.List(all.Except(_known).Order());
            _known = [.. all.Where(static c => !c.StartsWith("coupon", StringComparison.Ordinal))];
            return taken;
        }

        private List<string> Read(string query)
        {
            string file = Path.Combine(dataFolder, "backend.db");
            if (!File.Exists(file)) return [];
            using var data = new SqliteConnection($"Data Source={file};Pooling=False");
            data.Open();
            using var command = new SqliteCommand(query, data);
            using var reader = command.ExecuteReader();
            List<string> found = [];
            while (reader.Read()) found.Add(reader.GetString(0));
            return found;
        }
    }
}

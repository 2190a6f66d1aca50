using System.Diagnostics;
using System.Globalization;
using Corvane.Halcyte.AppComponents;
using Wendmoor.Fablewick.FactoryTypeHelpers;

namespace Autoplay;

/// <summary>
/// Kills the game again and again at random moments while it is played with both hands, and looks at what the next start
/// finds: at most the last minute may be missing, and nothing may be there twice.
/// </summary>
public static class Kills
{
    /// <summary>What the child process is told to do.</summary>
    public const string Command = "--until-killed";

    private const double MostSecondsLost = 60, LongestGame = 400;

    /// <summary>
    /// Everything that the player has ever got, which only grows: gold with what levels have cost, heroes called with what
    /// calls them. Paid but not given, it shrinks; given but not paid, it jumps.
    /// </summary>
    private readonly record struct Wealth(double Second, long Gold, long Summons)
    {
        public static Wealth Now
        {
            get
            {
                long gold = CurrencyFactory.Instance.Instances["Gold"].Amount, summons = CurrencyFactory.Instance.Instances["SummonTicket"].Amount;
                foreach (var hero in CharacterFactory.Instance.Instances.Values) gold += CharacterLevelTable.Instance.GetRefundAmount(hero.Level);
                // The codex counts every hero that came, also those that were there already.
                foreach (var entry in CollectibleFactory.Instance.Instances.Values)
                    if (CollectibleExtensions.IsCharacterCollectible(entry)) summons += entry.StackTotal;
                return new(Clock.RealSeconds, gold, summons);
            }
        }

        public static Wealth Read(string line) => line.Split(' ') is [var second, var gold, var summons]
            ? new(double.Parse(second, CultureInfo.InvariantCulture), long.Parse(gold, CultureInfo.InvariantCulture), long.Parse(summons, CultureInfo.InvariantCulture))
            : throw new ScriptException($"the game said \"{line}\"");

        public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Second:F2} {Gold} {Summons}");
    }

    public static void Run(string dataFolder, int count, int seed, TextWriter report)
    {
        var chance = new Random(seed);
        var before = new List<Wealth>();
        double mostLost = 0;
        for (int i = 0; i <= count; i++)
        {
            var game = PlayAndKill(dataFolder, chance.NextDouble() * LongestGame, seed + i);
            if (before.Count > 0)
            {
                double lost = FindLost(before, game[0]);
                mostLost = Math.Max(mostLost, lost);
                report.WriteLine($"kill {i}: after {before[^1].Second,5:F1} s, {lost,4:F1} s lost; gold {game[0].Gold}, heroes called {game[0].Summons}");
            }
            before = game;
        }
        report.WriteLine($"{count} kills, at most {mostLost:F1} seconds lost, nothing doubled");
    }

    /// <summary>The child's part: it says how wealthy it is each second and in its last moment.</summary>
    public static void PlayUntilKilled(HeadlessHost host, double seconds)
    {
        double killedAt = double.PositiveInfinity, nextLine = 0;
        host.AfterStep = () =>
        {
            if (!App.HasSingleton || !App.Instance.IsPlaying) return;
            killedAt = Math.Min(killedAt, Clock.RealSeconds + seconds);
            if (Clock.RealSeconds < Math.Min(nextLine, killedAt)) return;
            Console.WriteLine(Wealth.Now);
            nextLine = Clock.RealSeconds + 1;
            if (Clock.RealSeconds < killedAt) return;
            host.BeforeKill?.Invoke();
            Process.GetCurrentProcess().Kill();
        };
        new FirstHour(host, TextWriter.Null).Play(double.PositiveInfinity);
    }

    /// <summary>Seconds of play that the next start has not found.</summary>
    private static double FindLost(List<Wealth> before, Wealth after)
    {
        var last = before[^1];
        if (after.Gold > last.Gold || after.Summons > last.Summons) throw new ScriptException($"more than there was: {after} after {last}");
        var found = before.FindLast(w => w.Gold <= after.Gold && w.Summons <= after.Summons);
        double lost = last.Second - found.Second;
        return found != default && lost <= MostSecondsLost ? lost : throw new ScriptException($"{lost:F1} seconds are lost: {after} after {last}");
    }

    private static List<Wealth> PlayAndKill(string dataFolder, double seconds, int seed)
    {
        string[] arguments = ["--data", dataFolder, "--seed", seed.ToString(CultureInfo.InvariantCulture), Command, seconds.ToString(CultureInfo.InvariantCulture)];
        using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
        var lines = new List<Wealth>();
        while (game.StandardOutput.ReadLine() is { } line) lines.Add(Wealth.Read(line));
        game.WaitForExit();
        return lines.Count > 0 && game.ExitCode != 1 ? lines : throw new ScriptException("the game did not come as far as to be killed");
    }
}

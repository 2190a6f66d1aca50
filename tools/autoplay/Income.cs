using System.Globalization;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.Types;

namespace Autoplay;

/// <summary>Measures how much gold an hour brings without any input, with the window open and with the game closed.</summary>
public sealed class Income(HeadlessHost host) : IPingReceiver
{
    private const double SecondsAMinute = 60, MinutesAnHour = 60;

    private const string Gold = "Gold";

    private readonly Dictionary<string, (int Wins, long Gold, long Blessed)> _lanes = [];

    /// <summary>All gold that has reached the purse.</summary>
    private long _received;

    /// <summary>
    /// Lets the lanes fight for a number of minutes. Writes a row for each lane, with its final level, one for all other gold that has
    /// reached the purse, and the sum, each without and with the active blessings. In a lane's row, a first victory counts like a repeated
    /// one; what it pays more is other gold.
    /// </summary>
    public void Measure(double minutes, TextWriter table)
    {
        PingSystem.Listen<PlayerCharacterKillEvent>(this, HearKill);
        PingSystem.Listen<GameSlotPlayEndedEvent>(this, HearEnd);
        PingSystem.Listen<CurrencyEarnedEvent>(this, HearPurse);
        for (double end = Clock.Seconds + minutes * SecondsAMinute; Clock.Seconds < end;) host.Step();
        PingSystem.Unlisten<PlayerCharacterKillEvent>(this, HearKill);
        PingSystem.Unlisten<GameSlotPlayEndedEvent>(this, HearEnd);
        PingSystem.Unlisten<CurrencyEarnedEvent>(this, HearPurse);
        table.WriteLine("lane   land and level     wins a minute       open    blessed     closed  open to closed");
        var (wins, gold, blessed, closed) = (0, 0L, 0L, 0);
        foreach (var lane in News.Lanes.Where(static l => l.HasStage))
        {
            var earned = _lanes.GetValueOrDefault(lane.Id);
            int away = FreeLands.PayOf(lane.GetStageLevel()!);
            Write(lane.Id, $"{lane.StageId} {lane.StageLevelIndex + 1}", earned.Wins, earned.Gold, earned.Blessed, away);
            (wins, gold, blessed, closed) = (wins + earned.Wins, gold + earned.Gold, blessed + earned.Blessed, closed + away);
        }
        long other = _received - blessed;
        Write("other", "", 0, other, other, 0);
        Write("all", "", wins, gold + other, _received, closed);
        table.WriteLine("All gold that comes without input is counted; other: places on the map, and what first victories pay more.");

        void Write(string lane, string place, int wins, double gold, double blessed, double closed)
        {
            double hours = minutes / MinutesAnHour;
            string ratio = closed > 0 ? $"{gold / hours / closed:0.00}, blessed {blessed / hours / closed:0.00}" : "";
            string pay = string.Create(CultureInfo.InvariantCulture, $"{gold / hours,10:N0} {blessed / hours,10:N0} {closed,10:N0}");
            table.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{lane,-6} {place,-18} {wins / minutes,13:0.0} {pay}  {ratio}"));
        }
    }

    private static int GoldOf(CurrencyExpression[]? rewards) => rewards?.Where(static r => r.Currency.Id == Gold).Sum(static r => r.ValueFiltered) ?? 0;

    private bool HearKill(PlayerCharacterKillEvent e)
    {
        var battle = e.Damage.Caster.genericMode!;
        Add(battle.Slot.Id, 0, GoldOf(battle.StageLevel.GetKillRewards(false)), GoldOf(battle.StageLevel.GetKillRewards(true)));
        return false;
    }

    private bool HearEnd(GameSlotPlayEndedEvent e)
    {
        int pay = e.IsVictory ? GoldOf(e.GameStageLevel?.GetVictoryOnRetryRewards(false)) : 0;
        Add(e.GameSlotId, e.IsVictory ? 1 : 0, pay, pay);
        return false;
    }

    private bool HearPurse(CurrencyEarnedEvent e)
    {
        if (e.CurrencyId == Gold) _received += e.Change;
        return false;
    }

    private void Add(string lane, int wins, int gold, int blessed)
    {
        var known = _lanes.GetValueOrDefault(lane);
        _lanes[lane] = (known.Wins + wins, known.Gold + gold, known.Blessed + blessed);
    }
}

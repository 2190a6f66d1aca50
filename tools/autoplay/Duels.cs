using System.Globalization;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactorySheetTypes;
using Wendmoor.Fablewick.Types;

namespace Autoplay;

/// <summary>
/// Measures how often the arena's line-up predicts the winner of a duel correctly. Random parties of the account's heroes fight rivals of
/// similar strength. The account isn't meant to be played afterwards.
/// </summary>
public sealed class Duels(HeadlessHost host) : IPingReceiver
{
    private const double LongestDuel = 90, SecondsToRead = 5;

    /// <summary>Highest ratio of the two parties' scores. With a larger difference the winner is obvious.</summary>
    private const double MostApart = 1.7;

    private readonly Dictionary<string, bool> _ends = [];

    /// <summary>
    /// Plays a number of duels and writes a row for each: 1 if the party won, else 0; the party's strength compared with its rival, as the
    /// line-up shows it; both scores; and the heroes of both sides with their stats.
    /// </summary>
    public void Count(int duels, TextWriter table)
    {
        var arena = ProjectManager.I.Arena;
        foreach (var slot in GameSlotFactory.Instance.Instances.Values) slot.Stop();
        GameSlotFactory.Instance.ArenasSetActive(true);
        var rivals = ReadRivals(arena).SelectMany(static r => r.Roster).OfType<ArenaSlotData>().ToArray();
        var heroes = CharacterFactory.Instance.Instances.Values.OrderByDescending(static h => h.BattleScore).Take(24).ToArray();
        var themes = arena.GetTier(arena.SeasonScore)!.themes;
        PingSystem.Listen<GameSlotPlayEndedEvent>(this, Hear);
        for (int done = 0; done < duels; done += arena.Slots.Count)
        {
            heroes = [.. heroes.OrderBy(static _ => Chance.Int(0, int.MaxValue))];
            var pairs = arena.Slots
                .Select((slot, i) => (Slot: slot, Stage: arena.Stages[i], Theme: themes[i], Heroes: heroes.Skip(i * 4).Take(4).ToArray()))
                .Select(p => (p.Slot, p.Stage, p.Theme, p.Heroes, Rival: Choose(rivals, p.Heroes)))
                .Where(static p => p.Rival != null).ToArray();
            if (pairs.Length == 0) throw new ScriptException("no rival is about as strong");
            _ends.Clear();
            foreach (var pair in pairs)
            {
                pair.Slot.SetIsUnlocked(true);
                pair.Stage.SetIsUnlocked(true);
                pair.Slot.SetStageLevel(null);
                pair.Slot.SetCharacterIds([.. pair.Heroes.Select(static h => h.Id)]);
            }
            foreach (var pair in pairs)
            {
                pair.Slot.SetStageLevel(arena.BuildLevel(pair.Stage, pair.Theme, pair.Rival));
                pair.Slot.Play();
            }
            for (double end = Clock.Seconds + LongestDuel; _ends.Count < pairs.Length && Clock.Seconds < end;) host.Step();
            var own = ArenaRivalData.CreateInstance(arena);
            foreach (var pair in pairs)
            {
                var party = own.Roster[arena.Slots.ToList().IndexOf(pair.Slot)]!;
                if (_ends.TryGetValue(pair.Slot.Id, out bool isWon))
                {
                    double strength = DuelForecast.StrengthOf(party, pair.Rival);
                    table.WriteLine(string.Create(CultureInfo.InvariantCulture,
                        $"{(isWon ? 1 : 0)}\t{strength:F2}\t{party.BattleScore}\t{pair.Rival!.BattleScore}\t{Write(party)}\t{Write(pair.Rival)}"));
                }
                pair.Slot.Stop();
            }
            while (pairs.Any(static p => p.Slot.HasManager)) host.Step();
        }
        PingSystem.Unlisten<GameSlotPlayEndedEvent>(this, Hear);
    }

    private IEnumerable<ArenaRivalData> ReadRivals(ProjectManager.ArenaModule arena)
    {
        arena.DownloadMatchmakingTable(0, int.MaxValue / 2, 100, () => arena.DownloadRivalTable(arena.MatchmakingTable, null, null), null);
        host.Step(SecondsToRead);
        return arena.RivalTable.Values;
    }

    private static ArenaSlotData? Choose(ArenaSlotData[] rivals, Character[] party)
    {
        double own = party.Sum(static h => h.BattleScore);
        var alike = rivals.Where(r => Math.Max(r.BattleScore / own, own / r.BattleScore) < MostApart).ToArray();
        return alike.Length == 0 ? null : alike[Chance.Int(0, alike.Length)];
    }

    private static string Write(ArenaSlotData party) => string.Join(' ', party.Characters!.OfType<ArenaCharacterData>().Select(static c =>
        $"{c.Id}:{string.Join(',', c.Properties.Select(static p => $"{p.propertyId}={p.value}"))}:{string.Join('+', c.SkillLevels)}"));

    private bool Hear(GameSlotPlayEndedEvent e)
    {
        _ends[e.GameSlotId] = e.IsVictory;
        return false;
    }
}

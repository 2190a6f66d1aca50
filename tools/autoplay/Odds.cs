using System.Globalization;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactorySheetTypes;
using Corvane.Halcyte.GameModes;

namespace Autoplay;

/// <summary>
/// Measures how often a party wins if its score is just what a level recommends: in lands, in special places, and against bosses. The best
/// party goes first, then the best one of the remaining heroes, so that each account also tells about weak parties. All heroes of a party
/// gain or lose the same number of levels until their score fits; everything else they have stays as it is in the account. The account
/// isn't meant to be played afterwards.
/// </summary>
public sealed class Odds(HeadlessHost host) : IPingReceiver
{
    private const int Places = 4;

    /// <summary>
    /// Largest number of levels that heroes gain or lose. Beyond that, the party would no longer be typical for the place.
    /// </summary>
    private const int MostLevels = 30;

    private const double LongestFight = 200;

    /// <summary>Writes one row for each place, kind of level and party.</summary>
    /// <param name="fights">Number of fights for each row.</param>
    /// <param name="place">Beginning of the places' ids; empty for all places.</param>
    /// <param name="table">Where the rows go.</param>
    public void Count(int fights, string place, TextWriter table)
    {
        foreach (var lane in News.Lanes.ToList()) lane.Stop();
        foreach (var stage in GameStageFactory.Instance.Instances.Values.Where(s => s.IsUnlocked && s.Id.StartsWith(place, StringComparison.Ordinal)).ToList())
        {
            // Fights of other kinds can't be compared: the foes are other players' parties, wounds remain from earlier fights, or the party
            // wins by surviving.
            if (stage.Definition is not { mode: Tour or Trial, victoryOnTimeOut: false }) continue;
            foreach (var kind in Enumerable.Range(0, stage.Definition.LevelLimit + 1).Select(stage.Definition.GetLevel).GroupBy(static l => l.BossVariantCount > 0))
            {
                var left = CharacterFactory.Instance.Instances.Values.Where(c => TrialEntrance.Admits(kind.First(), c)).ToList();
                while (left.Count >= Places)
                {
                    var party = PartyWorth.At(kind.First()).Choose(left, Places, []);
                    left.RemoveAll(party.Contains);
                    int worth = PartyWorth.ScoreAt(kind.First(), party);
                    var level = kind.MinBy(l => Math.Abs(Math.Log((double)l.RecommendedBattleScore / worth)))!;
                    int[] levels = [.. party.Select(static h => h.Level)];
                    if (Fit(party, level)) Count(fights, Find(level, party), level, table);
                    for (int i = 0; i < levels.Length; i++) party[i].SetLevel(levels[i]);
                }
            }
        }
    }

    /// <summary>
    /// Does the same for the lanes with their current parties, at the last normal level and at the last boss that they are strong enough
    /// for.
    /// </summary>
    public void CountLanes(int fights, TextWriter table)
    {
        foreach (var lane in News.Lanes.Where(static l => l is { HasCharacters: true, HasStage: true }).ToList())
        {
            var stage = lane.GetStage()!.Definition;
            var party = lane.GetCharacters();
            foreach (var kind in Enumerable.Range(0, stage.LevelLimit + 1).Select(stage.GetLevel).GroupBy(static l => l.BossVariantCount > 0))
                if (kind.LastOrDefault(l => l.RecommendedBattleScore <= PartyWorth.ScoreAt(l, party)) is { } level) Count(fights, lane, level, table);
        }
    }

    /// <summary>Changes the heroes' levels until the party's score fits. Returns false if that takes too many levels.</summary>
    private static bool Fit(List<Character> party, GameStageLevel level)
    {
        int shift = 0;
        while (shift > -MostLevels && IsEnough()) Shift(-1);
        while (shift < MostLevels && !IsEnough()) Shift(1);
        return IsEnough() && shift > -MostLevels;

        bool IsEnough() => PartyWorth.ScoreAt(level, party) >= level.RecommendedBattleScore;

        void Shift(int by)
        {
            shift += by;
            foreach (var hero in party) hero.SetLevel(Math.Max(0, hero.Level + by));
        }
    }

    /// <summary>Returns the lane that fights this level, with the party arranged as "Best party" does it.</summary>
    private static GameSlot Find(GameStageLevel level, List<Character> party)
    {
        bool isTour = level.GetStage()!.Definition.mode is Tour;
        GameSlotFactory.Instance.ToursSetActive(isTour);
        GameSlotFactory.Instance.TrialSetActive(!isTour);
        if (isTour)
        {
            var lane = News.Lanes.First();
            lane.SetCharacterIds(PartyFiller.Arrange([.. party.Select(static h => h.Id)], Places, static _ => false));
            return lane;
        }
        var loadout = ProjectManager.I.GameSlot.GetLoadout(level);
        var trial = GameSlotFactory.Instance.Instances[loadout.Definition.targetSlots[0].Id];
        trial.SetIsUnlocked(true);
        trial.SetCharacterIds(((FablewickLoadoutApplier)loadout.Definition.Applier).Arrange(loadout, party, level));
        return trial;
    }

    private void Count(int fights, GameSlot lane, GameStageLevel level, TextWriter table)
    {
        // The party is remembered, because trials remove it from their lane after the fight.
        string?[] party = [.. lane.CharacterIds];
        int score = PartyWorth.ScoreAt(level, lane.GetCharacters()), won = Enumerable.Range(0, fights).Count(_ => Wins(lane, party, level));
        string kind = level.BossVariantCount > 0 ? "boss" : "level";
        table.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{level.StageId}\t{level.StageLevel + 1}\t{kind}\t{score}\t{level.RecommendedBattleScore}\t{won}\t{fights}\t{string.Join(' ', party)}"));
    }

    private bool Wins(GameSlot lane, string?[] party, GameStageLevel level)
    {
        lane.SetCharacterIds(party);
        bool? isWon = null;
        PingSystem.Listen<GameSlotPlayEndedEvent>(this, Hear);
        lane.Play(level);
        for (double end = Clock.Seconds + LongestFight; isWon == null && Clock.Seconds < end;) host.Step();
        if (lane.Manager is Trial trial) trial.CleanUpCompletely();
        else lane.Stop();
        while (lane.HasManager) host.Step();
        PingSystem.Unlisten<GameSlotPlayEndedEvent>(this, Hear);
        return isWon == true;

        bool Hear(GameSlotPlayEndedEvent e)
        {
            if (e.GameSlotId == lane.Id) isWon ??= e.IsVictory;
            return false;
        }
    }
}

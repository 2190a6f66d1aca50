using System.Globalization;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactorySheetTypes;

namespace Autoplay;

/// <summary>
/// How often a party wins where its score is just what a level advises. "Fill the party" makes the parties, one after the
/// other out of those who are left, so that each account tells about weak ones, too. The account isn't meant to be played on.
/// </summary>
public sealed class Odds(HeadlessHost host) : IPingReceiver
{
    private const double LongestFight = 200, SecondsToOpen = 0.5;

    /// <summary>A party that much stronger than the land's last level says nothing about it.</summary>
    private const float TooStrong = 1.1f;

    /// <summary>One row for each land, kind of level and party. The other lanes stand in the lands behind, and each land has its turn as the first and as the last of four.</summary>
    public void Count(int fights, string land, TextWriter table)
    {
        var lanes = News.Lanes.ToList();
        var lands = News.Lands.Where(static s => s.IsUnlocked).ToList();
        for (int first = 0; first < lands.Count; first++)
        {
            foreach (var lane in lanes)
            {
                lane.Stop();
                for (int i = 0; i < lane.CharacterIds.Count; i++) lane.SetCharacter(i, null);
            }
            for (int i = 0; i < Math.Min(lanes.Count, lands.Count); i++)
            {
                var stage = lands[(first + i) % lands.Count];
                Fill(lanes[i], stage);
                if (stage.Id.StartsWith(land, StringComparison.Ordinal)) Count(fights, lanes[i], stage, table);
            }
        }
    }

    /// <summary>The same for the lanes as they stand.</summary>
    public void CountLanes(int fights, TextWriter table)
    {
        foreach (var lane in News.Lanes.Where(static l => l is { HasCharacters: true, HasStage: true }).ToList()) Count(fights, lane, lane.GetStage()!, table);
    }

    private void Count(int fights, GameSlot lane, GameStage stage, TextWriter table)
    {
        var party = lane.GetCharacters();
        foreach (var kind in Enumerable.Range(0, stage.Definition.LevelLimit + 1).Select(stage.Definition.GetLevel).GroupBy(static l => l.BossVariantCount > 0))
        {
            if (kind.LastOrDefault(l => l.RecommendedBattleScore <= PartyWorth.ScoreAt(l, party)) is not { } level) continue;
            int score = PartyWorth.ScoreAt(level, party);
            if (score > level.RecommendedBattleScore * TooStrong) continue;
            int won = Enumerable.Range(0, fights).Count(_ => Wins(lane, level));
            table.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{level.StageId}\t{level.StageLevel + 1}\t{(kind.Key ? "trial" : "level")}\t{score}\t{level.RecommendedBattleScore}\t{won}\t{fights}\t{string.Join(' ', lane.CharacterIds)}"));
        }
    }

    private void Fill(GameSlot lane, GameStage stage)
    {
        lane.SetStageLevel(stage.Definition.GetLevel(stage.LevelMax));
        SettingHub.I.UI.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        host.Step(SecondsToOpen);
        var page = World.Find<UITourDetailDisplay>()!;
        page.AutoFill();
        page.OnExitClick();
        host.Step(SecondsToOpen);
        lane.Stop();
    }

    private bool Wins(GameSlot lane, GameStageLevel level)
    {
        bool? isWon = null;
        PingSystem.Listen<GameSlotPlayEndedEvent>(this, Hear);
        lane.Play(level);
        for (double end = Clock.Seconds + LongestFight; isWon == null && Clock.Seconds < end;) host.Step();
        lane.Stop();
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

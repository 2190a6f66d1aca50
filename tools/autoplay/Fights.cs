using System.Globalization;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.Components.Characters;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactorySheetTypes;
using Corvane.Halcyte.GameModes;

namespace Autoplay;

/// <summary>
/// Records how close each fight against a boss was, until its level is won: the party's score, the duration, the health that was left, and
/// the price of a level for all heroes, which would have healed them.
/// </summary>
public sealed class Fights : IPingReceiver
{
    private readonly HashSet<(string Stage, int Level)> _won = [];
    private readonly List<string> _rows = [];

    /// <summary>Subscribes to the message bus. Needed for each run, because its bus starts without listeners.</summary>
    public void Listen() => PingSystem.Listen<GameSlotPlayEndedEvent>(this, e =>
    {
        if (e.GameStageLevel is { BossVariantCount: > 0 } level
            && GameSlotFactory.Instance.Instances[e.GameSlotId].Manager is { } battle and not Arena
            && !_won.Contains((level.StageId, level.StageLevel)))
        {
            Note(battle, level, e.IsVictory);
        }
        return false;
    });

    public void Write(TextWriter table)
    {
        table.WriteLine("minute  place                    score  advised  seconds  health left      gold  a level for all  fallen");
        foreach (string row in _rows) table.WriteLine(row);
    }

    private void Note(GameMode battle, GameStageLevel level, bool isVictory)
    {
        if (isVictory) _won.Add((level.StageId, level.StageLevel));
        var party = battle.PlayerCharacters.OfType<CharacterGameObject>().ToList();
        string health = CharacterGameObject.Matrix.GetHealth().Id;
        double left = party.Sum(static c => (double)c.Health) / Math.Max(party.Sum(c => (double)c.SpecBase[health]), 1);
        string fallen = string.Join(' ', party.Where(static c => !c.isLive).Select(static c => c.ownerId));
        long price = party.Sum(static c => (long)CharacterLevelUpTools.GetLevelUpCost(CharacterFactory.Instance.Instances[c.ownerId]));
        string end = isVictory ? left.ToString("P0", CultureInfo.InvariantCulture) : "lost";
        _rows.Add(string.Create(CultureInfo.InvariantCulture,
            $"{Clock.Seconds / 60,6:0.0}  {$"{level.StageId} {level.StageLevel + 1}",-22} {battle.Slot.SumUp(static c => c.BattleScore),7}  "
            + $"{level.RecommendedBattleScore,7}  {battle.Slot.TimeElapsed,7:0.0}  {end,11}  {Pace.Amount("Gold"),8}  {price,15}  {fallen}"));
    }
}

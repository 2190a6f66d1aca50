using Corvane.EngineTools.LocalizationSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactorySheetTypes;
using Corvane.Halcyte.GameModes;

namespace Autoplay;

/// <summary>
/// Checks that a battle's result follows from the survivors and the remaining time, and that the records, the next level and the texts on
/// the screens agree with it.
/// </summary>
public sealed class FightRule(Witness witness) : Rule(witness)
{
    /// <summary>
    /// Time, in real seconds, after a press in which a battle may end early, because the player has given up or sent a party elsewhere.
    /// </summary>
    private const double SecondsToDecide = 1;

    /// <summary>Time, in real seconds, during which a lane may show the result of its last trial.</summary>
    private const double SecondsOfWords = 20;

    private const double SecondsBetweenReadings = 2;

    private static readonly string[] WordsOfDefeat = ["Trial.Lost", "Trial.Defeat", "Trial.Defeat.Far"];

    /// <summary>How the last battle of each lane ended, by the lane's id.</summary>
    private readonly Dictionary<string, End> _ends = [];

    /// <summary>Time, in real seconds, of each lane's last defeat. The screen may mention a defeat before the battle has ended.</summary>
    private readonly Dictionary<string, double> _lostAt = [];

    /// <summary>Victories and defeats that were recorded for each stage since its last battle ended.</summary>
    private readonly Dictionary<string, (int Won, int Lost)> _noted = [];

    private double _pressedAt, _readAt;

    /// <summary>How a lane's last battle ended.</summary>
    /// <param name="IsVictory">Whether the player has won.</param>
    /// <param name="Level">The level that was fought.</param>
    /// <param name="At">When it ended, in real seconds.</param>
    private readonly record struct End(bool IsVictory, GameStageLevel Level, double At);

    public override void Begin()
    {
        _ends.Clear();
        _lostAt.Clear();
        _noted.Clear();
        (_pressedAt, _readAt) = (0, 0);
        Listen<GameSlotStateChanged>(e => Judge(GameSlotFactory.Instance.Instances[e.GameSlotId]));
        Listen<GameStageClearCountAddedEvent>(e => Count(e.GameStageId, 1, 0));
        Listen<GameStageDefeatCountAddedEvent>(e => Count(e.GameStageId, 0, 1));
        Listen<GameSlotPlayEndedEvent>(Note);
        Listen<GameSlotPlayStartedEvent>(GoOn);
    }

    public override void Press(SceneObject target) => _pressedAt = Clock.RealSeconds;

    public override void Look()
    {
        if (Clock.RealSeconds < _readAt + SecondsBetweenReadings) return;
        _readAt = Clock.RealSeconds;
        string[] words = Array.ConvertAll(WordsOfDefeat, static key => Localization.Get(key));
        foreach (var label in World.FindAll<Label>())
            if (words.Contains(label.Text) && Sight.IsSeen(label.Owner) && label.Owner.GetAbove<GameSlotContextHolder>()?.GameSlot is { } lane
                && _ends.GetValueOrDefault(lane.Id) is not { IsVictory: false, Level: not null } && Clock.RealSeconds > _lostAt.GetValueOrDefault(lane.Id, double.NegativeInfinity) + SecondsOfWords)
                Tell($"{label.Owner.Path} says \"{label.Text}\", and {lane.Id} has lost nothing");
    }

    private void Count(string stage, int won, int lost)
    {
        var before = _noted.GetValueOrDefault(stage);
        _noted[stage] = (before.Won + won, before.Lost + lost);
    }

    /// <summary>Called when a battle has just been decided, while all fighters still stand or lie as they did.</summary>
    private void Judge(GameSlot lane)
    {
        if (lane.Manager is not { ModeAI.CurrentState: { } state } battle) return;
        bool isLost = state.Id.EndsWith("DefeatState", StringComparison.Ordinal);
        if (isLost) _lostAt[lane.Id] = Clock.RealSeconds;
        // Duels that run out of time are decided by points.
        if (battle is Arena) return;
        var level = battle.StageLevel;
        bool isTimeUp = level.TimeLimit > 0 && lane.TimeRemaining <= 0, isGivenUp = Clock.RealSeconds < _pressedAt + SecondsToDecide;
        string place = $"{lane.Id} at level {level.StageLevel + 1} of {level.StageId}";
        if (isLost)
        {
            if (!battle.IsPartyDead && !isTimeUp && !isGivenUp) Tell($"{place} has lost, with {battle.PlayerCharacters.Count(static c => c is { isLive: true })} heroes standing and time left");
            else if (!battle.IsPartyDead && battle.IsVictory) Tell($"{place} has lost, and no foe stands");
        }
        else if (state.Id.EndsWith("VictoryState", StringComparison.Ordinal) && !battle.IsWaveDead && !battle.Stage.Definition.victoryOnTimeOut) Tell($"{place} has won, and foes still stand");
    }

    private void Note(GameSlotPlayEndedEvent e)
    {
        if (e.GameStageLevel is not { } level) return;
        var (won, lost) = _noted.GetValueOrDefault(level.StageId);
        _noted.Remove(level.StageId);
        string place = $"{e.GameSlotId} at level {level.StageLevel + 1} of {level.StageId}";
        if (e.IsVictory ? won == 0 || lost > 0 : lost == 0 || won > 0) Tell($"{place} has {(e.IsVictory ? "won" : "lost")}, and the record says {won} victories and {lost} defeats");
        if (e.IsVictory && GameStageFactory.Instance.Instances[level.StageId].LevelCleared < level.StageLevel) Tell($"{place} has won, and the level still counts as not beaten");
        _ends[e.GameSlotId] = new(e.IsVictory, level, Clock.RealSeconds);
    }

    private void GoOn(GameSlotPlayStartedEvent e)
    {
        // Victories are also recorded for levels that were won at once, without a battle.
        if (e.GameStageLevel != null) _noted.Remove(e.GameStageLevel.StageId);
        if (!_ends.TryGetValue(e.GameSlotId, out var last) || e.GameStageLevel is not { } next || next.StageId != last.Level.StageId || _pressedAt > last.At - SecondsToDecide) return;
        if (last.IsVictory ? next.StageLevel < last.Level.StageLevel : next.StageLevel > last.Level.StageLevel)
            Tell($"{e.GameSlotId} has {(last.IsVictory ? "won" : "lost")} level {last.Level.StageLevel + 1} of {next.StageId} and goes on at {next.StageLevel + 1}");
    }
}

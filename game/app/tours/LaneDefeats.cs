namespace Stellan.Beta;

/// <summary>Remembers where a lane's party was last beaten, and what has happened to the party since.</summary>
internal sealed class LaneDefeats
{
    /// <summary>Number of defeats in a row, at a level from which the party falls back no further, that are no longer bad luck.</summary>
    private const int Enough = 8;

    /// <summary>
    /// Storage key of each lane's last defeat: land, level and the party's score, then what has happened since, and who fought.
    /// </summary>
    private const string Storage = "LostTrials";

    /// <summary>Storage key of the level at which each lane last lost, if the party doesn't fall back from there.</summary>
    private const string Refuges = "LostRefuges";

    /// <summary>Number of defeats at one level up to which they are counted, because more of them mean the same.</summary>
    private const int Repeated = 2;

    /// <summary>How many numbers are saved between the land and the party.</summary>
    private const int Numbers = 5;

    private readonly GameSlot _lane;
    private string[] _party = [];
    private int _score, _times, _timesInVain;
    private bool _isSeen;

    public LaneDefeats(GameSlot lane)
    {
        _lane = lane;
        Recall();
    }

    /// <summary>The level that has beaten the party. A level that was won before counts only if the party is stuck there.</summary>
    public GameStageLevel? Level { get; private set; }

    /// <summary>
    /// Whether the party only loses: it falls back no further than to the land's beginning, or to the level after the last trial that was
    /// won.
    /// </summary>
    public bool IsStuck => _timesInVain >= Enough;

    /// <summary>The level at which the last battle was lost, if the party doesn't fall back from there.</summary>
    public GameStageLevel? Refuge { get; private set; }

    /// <summary>Whether the player hasn't looked at the party since the defeat, and it hasn't grown.</summary>
    public bool IsUnanswered => !_isSeen && !HasGrown;

    /// <summary>Whether those who lost are still in the party, and haven't grown much since.</summary>
    public bool TellsOfParty => _party.All(_lane.CharacterIds.Contains) && !HasGrown;

    /// <summary>Whether the party has lost at the level more than once with its current strength.</summary>
    public bool IsRepeated => _times == Repeated && !HasGrown;

    private bool HasGrown => Level == null || ScoreAt(Level) >= _score * PartyWorth.ClearGain;

    private static UserData? Saved => UserDataFactory.Instance.Instances.GetValueOrDefault("Services");

    /// <summary>Called after a battle has ended.</summary>
    public void Note(GameSlotPlayEndedEvent battle)
    {
        Refuge = battle is { IsVictory: false, GameStageLevel: { } wall } && wall.StageLevelPrev == wall.StageLevel ? wall : null;
        _timesInVain = Refuge != null ? Math.Min(_timesInVain + 1, Enough) : 0;
        if (battle is { IsVictory: false, GameStageLevel: { } level } && (IsStuck || !level.IsLevelCleared()))
        {
            _times = level.IsSameAs(Level) && !HasGrown ? Repeated : 1;
            (Level, _score, _isSeen) = (level, ScoreAt(level), false);
            _party = [.. battle.CharacterIds.OfType<string>().Where(static id => id.Length > 0)];
        }
        Keep();
    }

    /// <summary>Called when the player looks at the party.</summary>
    public void SeeParty()
    {
        _isSeen = true;
        Keep();
    }

    /// <summary>
    /// Saves the defeat, so that the lane still knows after a restart where it loses, and the player isn't called to the same fight again.
    /// </summary>
    private void Keep()
    {
        if (Saved is not { } saved) return;
        Save(Refuges, Refuge == null ? "" : PlaceOf(Refuge));
        if (Level != null) Save(Storage, string.Create(CultureInfo.InvariantCulture, $"{PlaceOf(Level)} {_score} {(_isSeen ? 1 : 0)} {_times} {_timesInVain} {string.Join(' ', _party)}"));

        void Save(string item, string text)
        {
            if (saved.GetItemString(item, _lane.Id, "") != text) saved.SetItemString(item, _lane.Id, text);
        }
    }

    private void Recall()
    {
        // A party that doesn't fall back still stands where it has lost.
        if (_lane.TryGetStageLevel(out var here) && Saved?.GetItemString(Refuges, _lane.Id, "") == PlaceOf(here!)) Refuge = here;
        if (Saved?.GetItemString(Storage, _lane.Id, "").Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var land, .. var rest]) return;
        int[] numbers = [.. rest.Take(Numbers).Select(static n => int.TryParse(n, CultureInfo.InvariantCulture, out int number) ? number : -1)];
        // The land or its level may have been removed from the game since.
        if (numbers is not [>= 0 and var level, >= 0 and var score, ..] || GameStageFactory.Instance.Instances.GetValueOrDefault(land)?.Definition is not { } stage || level > stage.LevelLimit) return;
        (Level, _score, _party) = (stage.GetLevel(level), score, [.. rest.Skip(Numbers)]);
        // Older versions of the game saved only these three values.
        if (numbers is [_, _, var seen, var times, var timesInVain]) (_isSeen, _times, _timesInVain) = (seen == 1, times, timesInVain);
    }

    private static string PlaceOf(GameStageLevel level) => string.Create(CultureInfo.InvariantCulture, $"{level.StageId} {level.StageLevel}");

    private int ScoreAt(GameStageLevel level) => PartyWorth.ScoreAt(level, _lane.GetCharacters());
}

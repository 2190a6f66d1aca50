namespace Stellan.Beta;

/// <summary>Where a lane's party was last beaten, and what has become of the party since.</summary>
internal sealed class LaneDefeats
{
    /// <summary>So many defeats in a row, where a party falls back no further, are no bad luck any more.</summary>
    private const int Enough = 8;

    /// <summary>Where each lane's last defeat is kept: land, level and the party's score, then what has become of it, and who fought.</summary>
    private const string Storage = "LostTrials";

    /// <summary>More defeats at one level say no more.</summary>
    private const int Repeated = 2;

    /// <summary>So many stand between the land and the party.</summary>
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

    /// <summary>The level that beat the party. Of those won before only one where it is stuck.</summary>
    public GameStageLevel? Level { get; private set; }

    /// <summary>The party only loses: it falls back no further than to the land's beginning, or behind the last trial that was won.</summary>
    public bool IsStuck => _timesInVain >= Enough;

    /// <summary>The level at which the last battle was lost, if nobody falls back from there.</summary>
    public GameStageLevel? Refuge { get; private set; }

    /// <summary>Since then nobody has looked at the party, nor has it grown.</summary>
    public bool IsUnanswered => !_isSeen && !HasGrown;

    /// <summary>Those who lost are here, and haven't grown much since.</summary>
    public bool TellsOfParty => _party.All(_lane.CharacterIds.Contains) && !HasGrown;

    /// <summary>The party, as strong as it is, has lost there more than once.</summary>
    public bool IsRepeated => _times == Repeated && !HasGrown;

    private bool HasGrown => Level == null || ScoreAt(Level) >= _score * PartyWorth.ClearGain;

    private static UserData? Saved => UserDataFactory.Instance.Instances.GetValueOrDefault("Services");

    /// <summary>A battle has ended.</summary>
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

    /// <summary>The player looks at the party.</summary>
    public void SeeParty()
    {
        _isSeen = true;
        Keep();
    }

    /// <summary>A restart changes nothing: the lane still knows where it loses, and nobody is called to the same fight again.</summary>
    private void Keep()
    {
        if (Level == null || Saved is not { } saved) return;
        string defeat = string.Create(CultureInfo.InvariantCulture, $"{Level.StageId} {Level.StageLevel} {_score} {(_isSeen ? 1 : 0)} {_times} {_timesInVain} {string.Join(' ', _party)}");
        if (saved.GetItemString(Storage, _lane.Id, "") != defeat) saved.SetItemString(Storage, _lane.Id, defeat);
    }

    private void Recall()
    {
        if (Saved?.GetItemString(Storage, _lane.Id, "").Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var land, .. var rest]) return;
        int[] numbers = [.. rest.Take(Numbers).Select(static n => int.TryParse(n, CultureInfo.InvariantCulture, out int number) ? number : -1)];
        // The game may have lost the land since, or some of its levels.
        if (numbers is not [>= 0 and var level, >= 0 and var score, ..] || GameStageFactory.Instance.Instances.GetValueOrDefault(land)?.Definition is not { } stage || level > stage.LevelLimit) return;
        (Level, _score, _party) = (stage.GetLevel(level), score, [.. rest.Skip(Numbers)]);
        // Of older games only these three are known.
        if (numbers is [_, _, var seen, var times, var timesInVain]) (_isSeen, _times, _timesInVain) = (seen == 1, times, timesInVain);
        if (_timesInVain > 0) Refuge = Level;
    }

    private int ScoreAt(GameStageLevel level) => PartyWorth.ScoreAt(level, _lane.GetCharacters());
}

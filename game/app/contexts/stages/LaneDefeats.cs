namespace Stellan.DataBind;

/// <summary>Where a lane's party was last beaten, and what has become of the party since.</summary>
internal sealed class LaneDefeats
{
    /// <summary>A party that has grown by so much does better in the next try.</summary>
    private const float Grown = 1.05f;

    /// <summary>So many defeats in a row, where a party falls back no further, are no bad luck any more.</summary>
    private const int Enough = 8;

    /// <summary>Where lost trials are kept, by lane: land, level and the party's score.</summary>
    private const string LostTrials = "LostTrials";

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

    /// <summary>Since then nobody has looked at the party, nor has it grown.</summary>
    public bool IsUnanswered => !_isSeen && !HasGrown;

    /// <summary>Those who lost are here, and haven't grown much since.</summary>
    public bool TellsOfParty => _party.All(_lane.CharacterIds.Contains) && !HasGrown;

    /// <summary>The party, as strong as it is, has lost there more than once.</summary>
    public bool IsRepeated => _times > 1 && !HasGrown;

    private bool HasGrown => Level == null || ScoreAt(Level) >= _score * Grown;

    private static UserData? Storage => UserDataFactory.Instance.Instances.GetValueOrDefault("Services");

    /// <summary>A battle has ended.</summary>
    public void Note(GameSlotPlayEndedEvent battle)
    {
        _timesInVain = battle is { IsVictory: false, GameStageLevel: { } wall } && wall.StageLevelPrev == wall.StageLevel ? _timesInVain + 1 : 0;
        if (battle is not { IsVictory: false, GameStageLevel: { } level } || (!IsStuck && level.IsLevelCleared())) return;
        _times = level.IsSameAs(Level) && !HasGrown ? _times + 1 : 1;
        (Level, _score, _isSeen) = (level, ScoreAt(level), false);
        _party = [.. battle.CharacterIds.OfType<string>().Where(static id => id.Length > 0)];
    }

    /// <summary>The player looks at the party.</summary>
    public void SeeParty() => _isSeen = true;

    /// <summary>A restart doesn't call the player to the same fight again.</summary>
    public void Keep(bool isTrialLost)
    {
        string lost = isTrialLost ? string.Create(CultureInfo.InvariantCulture, $"{Level!.StageId} {Level.StageLevel} {_score}") : "";
        if (Storage is { } storage && storage.GetItemString(LostTrials, _lane.Id, "") != lost) storage.SetItemString(LostTrials, _lane.Id, lost);
    }

    private void Recall()
    {
        if (Storage?.GetItemString(LostTrials, _lane.Id, "").Split(' ') is not [var land, var index, var score]) return;
        if (!int.TryParse(index, CultureInfo.InvariantCulture, out int level) || !int.TryParse(score, CultureInfo.InvariantCulture, out _score)) return;
        // The game may have lost the land since, or some of its levels.
        if (GameStageFactory.Instance.Instances.GetValueOrDefault(land)?.Definition is { } stage && level >= 0 && level <= stage.LevelLimit) Level = stage.GetLevel(level);
    }

    private int ScoreAt(GameStageLevel level) => PartyWorth.ScoreAt(level, _lane.GetCharacters());
}

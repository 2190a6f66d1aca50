namespace Stellan.Beta;

/// <summary>A lane's heroes as they would be, and what they are worth for what the lane has to win next. Where its land is won that is the land's last level.</summary>
internal sealed class LaneParty
{
    /// <summary>What must be left of a party that loses wherever it stands.</summary>
    private const double LeastLeft = 0.8;

    /// <summary>Beside the lane that is to become stronger the others count so much while they lose nothing, and those that only earn still less.</summary>
    private const double Share = 0.25, ShareOfDone = 0.1;

    /// <summary>A party that has given up more than it may is worse than any gain elsewhere, and the worse the more it lacks.</summary>
    private const double TooMuch = 100, Steepness = 3;

    /// <summary>The order of the heroes changes the last digits.</summary>
    private const double Nearly = 0.99999;

    private readonly GameStageLevel? _ahead;
    private readonly PartyWorth _worth;
    private readonly Dictionary<Character, HeroWeight> _weights = [];
    private readonly Character[] _former;
    private readonly HashSet<Character> _kept;
    private double _least, _most, _share;

    public LaneParty(GameSlot lane)
    {
        var progress = LaneProgress.Of(lane)!;
        Lane = lane;
        IsDone = progress.IsLandDone;
        _ahead = IsDone ? progress.Land!.Definition.GetLevel(progress.Land.Definition.LevelLimit) : progress.Ahead;
        _worth = PartyWorth.At(_ahead);
        _kept = [.. lane.CharacterIds.Where((_, i) => KeptPlaces.IsKept(lane, i)).FindCharacters()];
        _former = Heroes = lane.GetParty();
        Before = Worth;
    }

    public GameSlot Lane { get; }

    public string Name => Localization.Get(Lane.GetPlaceNameKey());

    /// <summary>Nothing is left to win: the lane only earns.</summary>
    public bool IsDone { get; }

    /// <summary>The running goal asks for victories there.</summary>
    private bool IsWanted => LandGoals.IsRunningIn(Lane.GetStage());

    public int Advised => _ahead?.RecommendedBattleScore ?? 0;

    public double Before { get; }

    public double Worth { get; private set; }

    public bool IsStrongEnough => Worth >= Advised;

    /// <summary>It wins each time.</summary>
    public bool IsSafe => Worth >= ScoreOutlook.SureFrom(Advised);

    public Character[] Heroes
    {
        get;
        set
        {
            field = value;
            Worth = Measure(value);
        }
    } = [];

    public string[] Comers => [.. Heroes.Except(_former).Select(static h => h.Id)];

    public string[] Leavers => [.. _former.Except(Heroes).Select(static h => h.Id)];

    /// <summary>Somebody has come or gone since.</summary>
    public bool HasMoved => !Lane.GetParty().SequenceEqual(_former);

    private GameStageLevel Refuge => StagePosition.FindRefuge(_ahead!);

    /// <summary>What the party counts for as it is.</summary>
    public double Value => Rate(Worth);

    public bool IsFormer(Character hero) => Array.IndexOf(_former, hero) >= 0;

    public bool IsKept(Character hero) => _kept.Contains(hero);

    /// <summary>The lane that is to become stronger; where others give something up for that, only as strong as it has to be.</summary>
    public void Aim(bool isLent) => (_least, _most, _share) = (Worth, isLent ? ScoreOutlook.SureFrom(Advised) : double.PositiveInfinity, 1);

    /// <summary>A lane that helps gives up only what it has to spare. One that lends falls back some levels, and wins there; the running goal's lane lends nobody.</summary>
    public void Help(bool isLending)
    {
        (_most, _share) = IsDone ? (ScoreOutlook.SureFrom(Advised), ShareOfDone) : (double.PositiveInfinity, isLending ? 1 : Share);
        _least = !isLending || IsWanted || (IsStrongEnough && !IsDone) ? Math.Min(Worth, _most) : Refuge.RecommendedBattleScore;
        if (Worth < _least) _least = IsDone ? Worth : Worth * LeastLeft;
    }

    /// <summary>What it would count for more with somebody else at that place.</summary>
    public double GainWith(int place, Character comer)
    {
        var former = Heroes[place];
        Heroes[place] = comer;
        double worth = Measure(Heroes);
        Heroes[place] = former;
        return Rate(worth) - Value;
    }

    /// <summary>Where others have left, "Best party" would find nobody better among those who are free.</summary>
    /// <param name="free">Who is free, before and after.</param>
    public bool Refill(ref Character[] free)
    {
        Character[] staying = [.. Heroes.Where(_kept.Contains)], leaving = [.. Heroes.Except(staying)];
        Character[] best = [.. staying, .. _worth.Choose(leaving.Concat(free), leaving.Length, staying)];
        if (!_worth.IsWorthChange(Heroes, best)) return false;
        (Heroes, free) = (best, [.. leaving.Concat(free).Except(best)]);
        return true;
    }

    /// <summary>Where a party worth so much comes to rest in its won land: the last level that it wins, one after the other. Whoever loses everywhere falls back only so far.</summary>
    public (int Level, bool Wins) FindRestingLevel(double worth)
    {
        var refuge = Refuge;
        var (level, wins) = (refuge.StageLevel, refuge.RecommendedBattleScore <= worth);
        while (level < _ahead!.StageLevel && LevelAt(level + 1).RecommendedBattleScore <= worth) level++;
        return (level, wins);
    }

    /// <summary>One for each place. Comers take those that are free, and each bears, hits or helps where he is of use.</summary>
    public string[] Arrange()
    {
        var comers = new Queue<string>(Comers);
        string[] party = [.. Lane.CharacterIds.Select(id => !string.IsNullOrEmpty(id) ? id : comers.TryDequeue(out string? comer) ? comer : "")];
        return PartyFiller.Arrange(party, Lane.Definition.GetRosterLimit(Lane), i => KeptPlaces.IsKept(Lane, i));
    }

    private GameStageLevel LevelAt(int index) => _ahead!.GetStage()!.Definition.GetLevel(index);

    private double Rate(double worth) => worth < _least * Nearly ? Steepness * Math.Log(worth / _least) - TooMuch : _share * Math.Log(Math.Min(worth, _most));

    private double Measure(Character[] party)
    {
        HeroWeight sum = default;
        foreach (var hero in party)
        {
            if (!_weights.TryGetValue(hero, out var weight)) _weights[hero] = weight = _worth.Weigh(hero, hero.BattleScore);
            sum += weight;
        }
        return _worth.Of(party, sum);
    }
}

namespace Stellan.Beta;

/// <summary>
/// Tries out changes of a lane's party. What the party is worth depends on the level that the lane has to win next, or on the last level if
/// its land is completely won.
/// </summary>
internal sealed class LaneParty
{
    /// <summary>Part of its worth that a party has to keep if it loses wherever it fights.</summary>
    private const double LeastLeft = 0.8;

    /// <summary>
    /// Weights of the other lanes while they lose nothing, where the lane that is to become stronger has 1: for those that still have
    /// something to win, and for those that only earn.
    /// </summary>
    private const double Share = 0.25, ShareOfDone = 0.1;

    /// <summary>Make a party that has given up more than it may worse than any gain elsewhere, and the worse the more it lacks.</summary>
    private const double TooMuch = 100, Steepness = 3;

    /// <summary>Tolerance for comparing what parties are worth, because the order of the heroes changes the last digits.</summary>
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

    /// <summary>Whether the lane has nothing left to win, and only earns.</summary>
    public bool IsDone { get; }

    /// <summary>Whether the current goal asks for victories in the lane's land.</summary>
    private bool IsWanted => LandGoals.IsRunningIn(Lane.GetStage());

    public int Advised => _ahead?.RecommendedBattleScore ?? 0;

    public double Before { get; }

    public double Worth { get; private set; }

    public bool IsStrongEnough => Worth >= Advised;

    /// <summary>Whether the party wins often enough to make progress.</summary>
    public bool IsHopeful => ScoreOutlook.IsHopeful((int)Worth, Advised);

    /// <summary>Whether the party wins each time.</summary>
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

    /// <summary>Whether heroes have come or gone since this object was created.</summary>
    public bool HasMoved => !Lane.GetParty().SequenceEqual(_former);

    private GameStageLevel Refuge => StagePosition.FindRefuge(_ahead!);

    /// <summary>How much the party counts as it is when exchanges are compared.</summary>
    public double Value => Rate(Worth);

    public bool IsFormer(Character hero) => Array.IndexOf(_former, hero) >= 0;

    public bool IsKept(Character hero) => _kept.Contains(hero);

    /// <summary>
    /// Makes this the lane that is to become stronger. If other lanes give up something for that, it becomes only as strong as it has to
    /// be.
    /// </summary>
    public void Aim(bool isLent) => (_least, _most, _share) = (Worth, isLent ? ScoreOutlook.SureFrom(Advised) : double.PositiveInfinity, 1);

    /// <summary>
    /// Makes this a lane that helps, and gives up only what it can spare. A lane that lends heroes falls back some levels, and wins there.
    /// The lane of the current goal lends nobody.
    /// </summary>
    public void Help(bool isLending)
    {
        (_most, _share) = IsDone ? (ScoreOutlook.SureFrom(Advised), ShareOfDone) : (double.PositiveInfinity, isLending ? 1 : Share);
        // After a first exchange, the party may be weaker already. That isn't another reason to give up more.
        double had = Math.Max(Before, Worth);
        _least = !isLending || IsWanted || (IsStrongEnough && !IsDone) ? Math.Min(Worth, _most)
            : Refuge.RecommendedBattleScore is var refuge && had >= refuge ? refuge
            : IsDone ? had : had * LeastLeft;
    }

    /// <summary>Returns how much more the party would count with another hero in the place.</summary>
    public double GainWith(int place, Character comer)
    {
        var former = Heroes[place];
        Heroes[place] = comer;
        double worth = Measure(Heroes);
        Heroes[place] = former;
        return Rate(worth) - Value;
    }

    /// <summary>
    /// Improves the party with free heroes, so that "Best party" would find nobody better among them. Returns false if the party stays as
    /// it is.
    /// </summary>
    /// <param name="free">The free heroes, before and after the change.</param>
    public bool Refill(ref Character[] free)
    {
        Character[] staying = [.. Heroes.Where(_kept.Contains)], leaving = [.. Heroes.Except(staying)];
        Character[] best = [.. staying, .. _worth.Choose(leaving.Concat(free), leaving.Length, staying)];
        if (!_worth.IsWorthChange(Heroes, best)) return false;
        (Heroes, free) = (best, [.. leaving.Concat(free).Except(best)]);
        return true;
    }

    /// <summary>
    /// Returns the level around which a party of the given worth settles in its won land: the last one where it wins most battles. A party
    /// that loses everywhere falls back only to a certain level.
    /// </summary>
    public (int Level, bool Wins) FindRestingLevel(double worth)
    {
        var refuge = Refuge;
        var (level, wins) = (refuge.StageLevel, ScoreOutlook.WinsMostly(worth, refuge));
        while (level < _ahead!.StageLevel && ScoreOutlook.WinsMostly(worth, LevelAt(level + 1))) level++;
        return (level, wins);
    }

    /// <summary>
    /// Returns the hero's id for each place. New heroes take the free places. Then everybody moves to where their role is of use.
    /// </summary>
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

namespace Stellan.Beta;

/// <summary>
/// Finds the best party for a lane among all heroes: its own, the free ones and, unless it wins each time with these, those of other lanes.
/// The other lanes give up nothing that helps them. Only if the lane can't get strong enough otherwise, a lane that loses anyway may become
/// weaker, and one that has won its land may fall back some levels. Between lanes that still have something to win, a hero moves only if
/// both together gain by it. Otherwise, they would take the hero from each other in turns.
/// </summary>
internal sealed class LaneExchange
{
    /// <summary>
    /// Key of a setting on this computer: the player wants no questions about lanes' parties. No hero leaves another lane without a
    /// question.
    /// </summary>
    public const string NoQuestionsKey = "TourDetail.AutoFillConfirm";

    /// <summary>Number of the goal before which new players aren't asked.</summary>
    private const int FirstAskingGuide = 6;

    /// <summary>Gains up to this value aren't worth a step.</summary>
    private const double Nothing = 1e-4;

    /// <summary>What the lane would be worth with its own and free heroes alone.</summary>
    private readonly double _worthAlone;

    /// <summary>Whether heroes of other lanes were considered.</summary>
    private readonly bool _hasAsked;

    private Character[] _free;

    private LaneExchange(GameSlot lane)
    {
        Here = new LaneParty(lane);
        Others = [.. GameSlotFactory.Instance.Tours.Where(l => l != lane && l.HasCharacters).Select(static l => new LaneParty(l))];
        var fill = new LaneFill(lane);
        Here.Heroes = [.. fill.FindChange().After.FindCharacters()];
        _free = [.. fill.FindCandidates().Except(Here.Heroes)];
        _worthAlone = Here.Worth;
        if (Here.IsSafe || Others.Length == 0) return;
        _hasAsked = true;
        double before;
        do
        {
            before = Here.Worth;
            Gather();
            // Free heroes may suit a lane better after others have come or gone.
            while (Array.Exists([Here, .. Others.Where(static o => o.Comers.Length > 0).OrderBy(static o => o.IsDone)], o => o.Refill(ref _free))) { }
        }
        // From its new party, the lane may get further than from the former one.
        while (Here.Worth > before * PartyWorth.LeastGain);
    }

    /// <summary>
    /// Whether the player may be asked. The first lessons press "Best party" themselves, and must not be interrupted by questions.
    /// </summary>
    public static bool MayAsk => ProjectManager.I.Guide.Current is not { assetIndex: < FirstAskingGuide };

    public LaneParty Here { get; }

    public LaneParty[] Others { get; }

    /// <summary>
    /// Whether the exchange is worth a question. If free heroes alone are enough, a small gain isn't worth the change of two parties.
    /// </summary>
    private bool Helps => Here.Worth > _worthAlone * (_worthAlone < Here.Advised ? PartyWorth.LeastGain : PartyWorth.ClearGain) || (_worthAlone < Here.Advised && Here.IsStrongEnough);

    private double Value => Here.Value + Others.Sum(static o => o.Value);

    /// <summary>
    /// The strength of all lanes that have something to win, whichever of them the question is about. The same relative gain counts equally
    /// in each lane.
    /// </summary>
    private double Strength => Others.Append(Here).Where(static p => !p.IsDone).Sum(static p => Math.Log(p.Worth));

    /// <summary>
    /// Returns an exchange that helps the lane. Null if the lane has nothing left to win, or if free heroes help as much.
    /// </summary>
    public static LaneExchange? Find(GameSlot lane) => MayAsk && !Tools.Data.Load(NoQuestionsKey, false) && Ask(lane) is { Helps: true } found ? found : null;

    /// <summary>Returns whether other lanes were considered, but can't spare anybody who makes this one clearly stronger.</summary>
    public static bool IsInVain(GameSlot lane) => Ask(lane) is { _hasAsked: true, Helps: false };

    /// <summary>Moves all heroes in one step, unless a hero has moved in the meantime.</summary>
    public void Do()
    {
        LaneParty[] changed = [.. Others.Append(Here).Where(static p => p.Comers.Length + p.Leavers.Length > 0)];
        if (Array.Exists(changed, static p => p.HasMoved)) return;
        foreach (var party in changed)
        {
            party.Lane.StopIfPlaying();
            party.Lane.SetCharacterIds([.. party.Lane.CharacterIds.Select(id => party.Leavers.Contains(id) ? "" : id)]);
        }
        foreach (var party in changed)
        {
            party.Lane.SetCharacterIds(party.Arrange());
            party.Lane.PlayIfReady();
        }
    }

    private static LaneExchange? Ask(GameSlot lane) => lane.HasCharacters && LaneProgress.Of(lane) is { Land: not null, IsLandDone: false } ? new LaneExchange(lane) : null;

    /// <summary>
    /// Improves the lane with heroes of the others. They lend heroes only if the lane isn't strong enough otherwise, and if it is then, or
    /// at least wins now and again for the first time.
    /// </summary>
    private void Gather()
    {
        var alone = Keep();
        Improve();
        if (Here.IsStrongEnough) return;
        var modest = Keep();
        bool wasHopeful = Here.IsHopeful;
        Recall(alone);
        double before = Strength;
        Search(true);
        bool helps = Here.IsStrongEnough || (Here.IsHopeful && !wasHopeful);
        if (helps && Strength > before + Math.Log(PartyWorth.ClearGain)) Improve();
        else Recall(modest);
    }

    /// <summary>Repeats the search until it no longer makes the lane clearly stronger.</summary>
    private void Improve()
    {
        double before;
        do
        {
            before = Here.Worth;
            Search(false);
        }
        while (Here.Worth > before * PartyWorth.LeastGain);
    }

    /// <summary>
    /// Finds the best exchange that can be reached from the current parties, or after this lane has swapped its whole party with another
    /// one, because some heroes help only together.
    /// </summary>
    private void Search(bool isLending)
    {
        Here.Aim(isLending);
        foreach (var other in Others) other.Help(isLending);
        Character[][] start = Keep(), best = start;
        double most = Value;
        foreach (var other in Others.Prepend(null))
        {
            Recall(start);
            if (other != null) SwapAll(other);
            while (Step()) { }
            if (Value > most + Nothing) (best, most) = (Keep(), Value);
        }
        Recall(best);
    }

    /// <summary>
    /// Makes the exchange of two heroes that helps most. Returns false if none helps. In other lanes, free heroes replace only those who
    /// have just come there.
    /// </summary>
    private bool Step()
    {
        double most = Nothing;
        (LaneParty Party, int Place, LaneParty? Other, int From) best = default;
        foreach (var party in Others.Append(Here))
            for (int i = 0; i < party.Heroes.Length; i++)
            {
                var hero = party.Heroes[i];
                if (party.IsKept(hero)) continue;
                if (party == Here || !party.IsFormer(hero))
                    for (int j = 0; j < _free.Length; j++) Compare(party.GainWith(i, _free[j]), party, i, null, j);
                if (party == Here) continue;
                for (int j = 0; j < Here.Heroes.Length; j++)
                    if (Here.Heroes[j] is var own && !Here.IsKept(own)) Compare(party.GainWith(i, own) + Here.GainWith(j, hero), party, i, Here, j);
            }
        if (best.Party == null) return false;
        Swap(best.Party, best.Place, best.Other, best.From);
        return true;

        void Compare(double gain, LaneParty party, int place, LaneParty? other, int from)
        {
            if (gain > most) (most, best) = (gain, (party, place, other, from));
        }
    }

    private void Swap(LaneParty party, int place, LaneParty? other, int from)
    {
        Character[] heroes = [.. party.Heroes], others = [.. other?.Heroes ?? _free];
        (heroes[place], others[from]) = (others[from], heroes[place]);
        party.Heroes = heroes;
        if (other == null) _free = others;
        else other.Heroes = others;
    }

    private void SwapAll(LaneParty other)
    {
        int[] own = FindMovable(Here), theirs = FindMovable(other);
        for (int i = 0; i < Math.Min(own.Length, theirs.Length); i++) Swap(Here, own[i], other, theirs[i]);

        static int[] FindMovable(LaneParty party) => [.. Enumerable.Range(0, party.Heroes.Length).Where(i => !party.IsKept(party.Heroes[i]))];
    }

    private Character[][] Keep() => [_free, Here.Heroes, .. Others.Select(static o => o.Heroes)];

    private void Recall(Character[][] parties)
    {
        (_free, Here.Heroes) = (parties[0], parties[1]);
        for (int i = 0; i < Others.Length; i++) Others[i].Heroes = parties[i + 2];
    }
}

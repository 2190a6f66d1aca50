namespace Stellan.Beta;

/// <summary>
/// The best party for a lane among all heroes: its own, the free ones and, unless it wins each time with these, those of other lanes.
/// The others give up nothing that helps them. Only where the lane can't get strong enough otherwise, one that loses anyway may become weaker, and one that has won its land may fall back some levels.
/// Between lanes that still have something to win a hero moves only where both together gain by it: else they would take him from each other by turns.
/// </summary>
internal sealed class LaneExchange
{
    /// <summary>Kept on this computer: the player doesn't want to be asked about lanes' parties. Nobody leaves another lane unasked.</summary>
    public const string NoQuestionsKey = "TourDetail.AutoFillConfirm";

    /// <summary>A new player is not asked before the goal of this number.</summary>
    private const int FirstAskingGuide = 6;

    /// <summary>Not worth a step.</summary>
    private const double Nothing = 1e-4;

    /// <summary>What free heroes alone would make of the lane.</summary>
    private readonly double _worthAlone;

    /// <summary>Other lanes were asked for their heroes.</summary>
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
        Gather();
        // Whoever makes room in one of them may help in another.
        while (Array.Exists([.. Others.Where(static o => o.Comers.Length > 0).OrderBy(static o => o.IsDone)], o => o.Refill(ref _free))) { }
    }

    /// <summary>The first lessons press "Best party" themselves: until they are over nobody is asked.</summary>
    public static bool MayAsk => ProjectManager.I.Guide.Current is not { assetIndex: < FirstAskingGuide };

    public LaneParty Here { get; }

    public LaneParty[] Others { get; }

    /// <summary>Where free heroes alone are enough, nobody would touch two parties for a little.</summary>
    private bool Helps => Here.Worth > _worthAlone * (_worthAlone < Here.Advised ? PartyWorth.LeastGain : PartyWorth.ClearGain) || (_worthAlone < Here.Advised && Here.IsStrongEnough);

    private double Value => Here.Value + Others.Sum(static o => o.Value);

    /// <summary>Of all lanes that have something to win, whoever asks: a part more in one counts as much as in another.</summary>
    private double Strength => Others.Append(Here).Where(static p => !p.IsDone).Sum(static p => Math.Log(p.Worth));

    /// <summary>None where nothing is left to win, or where free heroes help as much.</summary>
    public static LaneExchange? Find(GameSlot lane) => MayAsk && !Tools.Data.Load(NoQuestionsKey, false) && Ask(lane) is { Helps: true } found ? found : null;

    /// <summary>Other lanes were asked, and none can spare anybody who makes this one clearly stronger.</summary>
    public static bool IsInVain(GameSlot lane) => Ask(lane) is { _hasAsked: true, Helps: false };

    /// <summary>All change places in one step, unless somebody has moved meanwhile.</summary>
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

    /// <summary>Lanes lend their heroes only where it isn't strong enough otherwise.</summary>
    private void Gather()
    {
        var alone = Keep();
        Improve();
        if (Here.IsStrongEnough) return;
        var modest = Keep();
        Recall(alone);
        double before = Strength;
        Search(true);
        if (Here.IsStrongEnough && Strength > before + Math.Log(PartyWorth.ClearGain)) Improve();
        else Recall(modest);
    }

    /// <summary>Until nothing makes the lane clearly stronger any more.</summary>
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

    /// <summary>The best that is found from the parties as they are, or from one where two lanes have changed theirs: there are heroes who help only together.</summary>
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

    /// <summary>The one change of two heroes that helps most. Those who are free replace nobody in another lane but whoever came there just now.</summary>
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

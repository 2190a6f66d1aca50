namespace Stellan.Beta;

/// <summary>
/// The best party for a lane out of all heroes: those who are free, and those of other lanes who had better change places. The others give up nothing
/// that helps them. Where the lane wins only by it what has beaten it, one that loses anyway may become weaker, and one that has won its land may fall back some levels.
/// </summary>
internal sealed class LaneExchange
{
    /// <summary>So much stronger than with free heroes alone the lane has to become: for less nobody would touch two parties.</summary>
    private const double LeastGain = 1.05;

    /// <summary>Not worth a step.</summary>
    private const double Nothing = 1e-4;

    private readonly LaneParty _here;
    private readonly LaneParty[] _others;
    private Character[] _free;

    private LaneExchange(GameSlot lane)
    {
        _here = new LaneParty(lane);
        _others = [.. GameSlotFactory.Instance.Instances.Values.Where(l => l != lane && GameSlotExtensions.IsTourSlot(l) && l.HasCharacters).Select(static l => new LaneParty(l))];
        var fill = new LaneFill(lane);
        Character[] candidates = [.. fill.FindCandidates()];
        _here.Heroes = [.. fill.FindChange().After.FindCharacters()];
        _free = [.. candidates.Except(_here.Heroes)];
        double alone = _here.Worth;
        var filled = Keep();
        Improve();
        if (!_here.IsStrongEnough)
        {
            var modest = Keep();
            Recall(filled);
            Search(true);
            if (_here.IsStrongEnough) Improve();
            else Recall(modest);
        }
        IsWorthIt = _here.Worth > alone * LeastGain;
    }

    /// <summary>Who comes to the lane, and who leaves it.</summary>
    public string[] Comers => _here.Comers;

    public string[] Leavers => _here.Leavers;

    private bool IsWorthIt { get; }

    /// <summary>None where nothing is left to win, or where free heroes help as much.</summary>
    public static LaneExchange? Find(GameSlot lane) =>
        lane.HasCharacters && DataHub.GameSlotContexts[lane.Id]!.TargetStage is { IsCleared: false } && new LaneExchange(lane) is { IsWorthIt: true } exchange ? exchange : null;

    /// <summary>The hero gets the place. Whoever made room takes the one that he leaves: no lane goes on with one less.</summary>
    public static void Move(Character hero, GameSlot lane, int index)
    {
        var (old, former) = (hero.Slot!, RosterContainerExtensions.FindCharacter(lane.CharacterIds[index]));
        int place = old.GetRosterIndexOf(hero);
        UITourDetailDisplay.StopIfPlaying(lane);
        UITourDetailDisplay.StopIfPlaying(old);
        old.RemoveCharacter(hero);
        lane.SetCharacter(index, hero);
        old.SetCharacter(place, former);
        UITourDetailDisplay.PlayIfReady(lane);
        if (old == lane) return;
        // Whoever comes there isn't kept unasked.
        UITourDetailDisplay.GameSlotLock.Release(old, place);
        UITourDetailDisplay.PlayIfReady(old);
        string there = Localization.Get(old.GetPlaceNameKey());
        UIMessageOverlay.ShowMessage(MessageType.System, former == null ? Localization.Get("Party.LeftGap", there) : Localization.Get("Party.ChangedPlaces", Localization.Get(former.Definition.NameKey), there), "");
    }

    /// <summary>Asks once for all whether to do it, and says what it costs. Whoever says no may still want those who are free.</summary>
    public void Offer(Action? fillWithFree)
    {
        List<string> lines = [Localization.Get("Party.ExchangeHere", $"{_here.Before:N0}", $"{_here.Worth:N0}", $"{_here.Advised:N0}")], winning = [];
        foreach (var other in _others.Where(static o => o.Comers.Length > 0))
            if (!other.IsDone) lines.Add(Localization.Get("Party.ExchangeThere", other.Name, $"{other.Before:N0}", $"{other.Worth:N0}", $"{other.Advised:N0}"));
            else if (other.FindLevel(other.Worth) is var level && level < other.FindLevel(other.Before)) lines.Add(Localization.Get("Party.ExchangeBack", other.Name, level + 1));
            else winning.Add(other.Name);
        if (winning.Count > 0) lines.Add(Localization.Get("Party.ExchangeDone", string.Join(", ", winning)));
        SettingHub.I.UI.OpenExchangeQuestion(new ExchangeQuestion("Party.ExchangeTitle", "Party.Exchange", "Party.ExchangeTitle",
            new HeroesMoving(Localization.Get("Party.ComesHere"), Comers), new HeroesMoving(Localization.Get("Party.GoesThere"), Leavers), lines, Do)
        {
            RefusalKey = fillWithFree == null ? null : "Party.OnlyFree",
            Refuse = fillWithFree,
        });
    }

    /// <summary>Does it, unless somebody has moved meanwhile.</summary>
    public void Do()
    {
        LaneParty[] changed = [.. _others.Append(_here).Where(static p => p.Comers.Length + p.Leavers.Length > 0)];
        if (Array.Exists(changed, static p => p.HasMoved)) return;
        foreach (var party in changed)
        {
            UITourDetailDisplay.StopIfPlaying(party.Lane);
            party.Lane.SetCharacterIds([.. party.Lane.CharacterIds.Select(id => party.Leavers.Contains(id) ? "" : id)]);
        }
        foreach (var party in changed)
        {
            party.Lane.SetCharacterIds(party.Arrange());
            UITourDetailDisplay.PlayIfReady(party.Lane);
        }
    }

    /// <summary>Until nothing makes the lane clearly stronger any more.</summary>
    private void Improve()
    {
        double before;
        do
        {
            before = _here.Worth;
            Search(false);
        }
        while (_here.Worth > before * PartyWorth.LeastGain);
    }

    /// <summary>The best that is found from the parties as they are, or from one where two lanes have changed theirs: there are heroes who help only together.</summary>
    private void Search(bool isLending)
    {
        _here.Aim(isLending);
        foreach (var other in _others) other.Help(isLending);
        Character[][] start = Keep(), best = start;
        double most = Value;
        foreach (var other in _others.Prepend(null))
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
        foreach (var party in _others.Append(_here))
            for (int i = 0; i < party.Heroes.Length; i++)
            {
                var hero = party.Heroes[i];
                if (party.IsKept(hero)) continue;
                if (party == _here || !party.IsFormer(hero))
                    for (int j = 0; j < _free.Length; j++) Compare(party.GainWith(i, _free[j]), party, i, null, j);
                if (party == _here) continue;
                for (int j = 0; j < _here.Heroes.Length; j++)
                    if (_here.Heroes[j] is var own && !_here.IsKept(own)) Compare(party.GainWith(i, own) + _here.GainWith(j, hero), party, i, _here, j);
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
        int[] own = FindMovable(_here), theirs = FindMovable(other);
        for (int i = 0; i < Math.Min(own.Length, theirs.Length); i++) Swap(_here, own[i], other, theirs[i]);

        static int[] FindMovable(LaneParty party) => [.. Enumerable.Range(0, party.Heroes.Length).Where(i => !party.IsKept(party.Heroes[i]))];
    }

    private double Value => _here.Value + _others.Sum(static o => o.Value);

    private Character[][] Keep() => [_free, _here.Heroes, .. _others.Select(static o => o.Heroes)];

    private void Recall(Character[][] parties)
    {
        (_free, _here.Heroes) = (parties[0], parties[1]);
        for (int i = 0; i < _others.Length; i++) _others[i].Heroes = parties[i + 2];
    }
}

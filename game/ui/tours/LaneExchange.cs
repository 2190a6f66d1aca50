namespace Stellan.Beta;

/// <summary>
/// Heroes of two lanes or more who had better change places: it helps one lane, and the others give up nothing for it. One that has won its
/// land only has to go on winning; and where the lane wins by it what has beaten it, one that loses anyway may become a little weaker.
/// </summary>
internal sealed class LaneExchange
{
    /// <summary>So much stronger all lanes together have to become: for less nobody would touch two parties.</summary>
    private const double LeastGain = 1.05;

    /// <summary>What must be left of a party that loses anyway: it still wins the levels behind it.</summary>
    private const double LeastLeft = 0.8;

    /// <summary>With so many times the advised score a party wins each time.</summary>
    private const double Safe = 1.15;

    private readonly Party _here;
    private readonly List<Party> _others;
    private readonly List<(Character Leaver, Character Comer, Party From)> _pairs = [];

    private LaneExchange(GameSlot lane)
    {
        _here = new Party(lane);
        _others = [.. GameSlotFactory.Instance.Instances.Values.Where(l => l != lane && GameSlotExtensions.IsTourSlot(l) && l.HasCharacters).Select(static l => new Party(l))];
        do
        {
            if (FindNext() is not { } pair) break;
            _pairs.Add(pair);
            _here.Replace(pair.Leaver, pair.Comer);
            pair.From.Replace(pair.Comer, pair.Leaver);
        }
        while (_here.Worth < _here.Advised);
    }

    /// <summary>Who leaves the lane for whom, one after the other.</summary>
    public IEnumerable<(Character Leaver, Character Comer)> Pairs => _pairs.Select(static p => (p.Leaver, p.Comer));

    /// <summary>What helps the lane most, until it is strong enough. None where nothing is left to win.</summary>
    public static LaneExchange? Find(GameSlot lane)
    {
        if (!lane.HasCharacters || DataHub.GameSlotContexts[lane.Id]!.IsLandDone) return null;
        var exchange = new LaneExchange(lane);
        return exchange._here.Gain * exchange._others.Aggregate(1.0, static (gain, party) => gain * Math.Max(1, party.Gain)) > LeastGain ? exchange : null;
    }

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

    /// <summary>Asks once for all whether to do it.</summary>
    public void Offer()
    {
        var others = _others.Where(o => _pairs.Exists(p => p.From == o)).ToList();
        List<string> lines = [Localization.Get("Party.ExchangeHere", $"{_here.Before:N0}", $"{_here.Worth:N0}", $"{_here.Advised:N0}")];
        foreach (var other in others.Where(static o => !o.GoesOnWinning)) lines.Add(Localization.Get("Party.ExchangeThere", other.Name, $"{other.Before:N0}", $"{other.Worth:N0}", $"{other.Advised:N0}"));
        if (others.Exists(static o => o.GoesOnWinning)) lines.Add(Localization.Get("Party.ExchangeDone", string.Join(", ", others.Where(static o => o.GoesOnWinning).Select(static o => o.Name))));
        SettingHub.I.UI.OpenExchangeQuestion(string.Join('\n', lines), [.. Pairs.Select(static p => p.Comer.Id)], [.. Pairs.Select(static p => p.Leaver.Id)], Do);
    }

    /// <summary>Does it, but for those who have moved meanwhile.</summary>
    public void Do()
    {
        foreach (var (leaver, comer, from) in _pairs)
            if (leaver.Slot == _here.Lane && comer.Slot == from.Lane) Move(comer, _here.Lane, _here.Lane.GetRosterIndexOf(leaver));
        foreach (var lane in _pairs.Select(static p => p.From.Lane).Distinct().Append(_here.Lane)) PutInOrder(lane);
    }

    /// <summary>Of those who make a weak lane strong enough, whoever is missed least; else who helps most.</summary>
    private (Character Leaver, Character Comer, Party From)? FindNext()
    {
        (Character, Character, Party)? best = null;
        double least = _here.Worth * PartyWorth.LeastGain;
        (bool IsEnough, double Value) most = (false, least);
        foreach (var other in _others)
            foreach (var leaver in _here.Movable)
                foreach (var comer in other.Movable)
                {
                    double worth = _here.WorthWith(leaver, comer);
                    if (worth <= least) continue;
                    bool isEnough = _here.Before < _here.Advised && worth >= _here.Advised;
                    double left = other.WorthWith(comer, leaver);
                    if (left < (isEnough && other.Before < other.Advised ? other.Before * LeastLeft : other.Least)) continue;
                    var value = (isEnough, isEnough ? left / other.Worth : worth);
                    if (value.CompareTo(most) > 0) (best, most) = ((leaver, comer, other), value);
                }
        return best;
    }

    /// <summary>Each bears, hits or helps in another way than whoever stood there before.</summary>
    private static void PutInOrder(GameSlot lane)
    {
        string[] party = PartyFiller.Arrange([.. lane.CharacterIds.Select(static id => id ?? "")], lane.Definition.GetRosterLimit(lane), i => UITourDetailDisplay.GameSlotLock.IsKept(lane, i));
        if (party.SequenceEqual(lane.CharacterIds)) return;
        UITourDetailDisplay.StopIfPlaying(lane);
        lane.SetCharacterIds(party);
        UITourDetailDisplay.PlayIfReady(lane);
    }

    /// <summary>A lane's heroes as they would be, and what they are worth for what the lane has to win next.</summary>
    private sealed class Party
    {
        private readonly PartyWorth _worth;
        private readonly Character[] _heroes;

        public Party(GameSlot lane)
        {
            var context = DataHub.GameSlotContexts[lane.Id]!;
            var ahead = context.Ahead;
            Lane = lane;
            _worth = PartyWorth.At(ahead);
            _heroes = [.. lane.CharacterIds.FindCharacters()];
            Movable = [.. lane.CharacterIds.Where((_, i) => !UITourDetailDisplay.GameSlotLock.IsKept(lane, i)).FindCharacters()];
            Advised = ahead?.RecommendedBattleScore ?? 0;
            Before = Worth = _worth.Of(_heroes);
            IsDone = context.IsLandDone;
            Least = IsDone ? Math.Min(Before, Advised * Safe) : Before;
        }

        public GameSlot Lane { get; }

        public string Name => Localization.Get(Lane.GetPlaceNameKey());

        /// <summary>Nothing is left to win: the lane only has to go on winning.</summary>
        public bool IsDone { get; }

        /// <summary>Its land is won, and what is left of the party still wins there.</summary>
        public bool GoesOnWinning => IsDone && Worth >= Advised;

        /// <summary>Those who stand where they did and aren't kept there.</summary>
        public List<Character> Movable { get; }

        public int Advised { get; }

        /// <summary>What the party is worth as it stands, and what it must stay worth.</summary>
        public double Before { get; }

        public double Least { get; }

        public double Worth { get; private set; }

        /// <summary>So many times as strong as before. A lane that has nothing left to win gains nothing by it.</summary>
        public double Gain => IsDone ? 1 : Worth / Before;

        public double WorthWith(Character leaver, Character comer)
        {
            int place = Array.IndexOf(_heroes, leaver);
            _heroes[place] = comer;
            double worth = _worth.Of(_heroes);
            _heroes[place] = leaver;
            return worth;
        }

        public void Replace(Character leaver, Character comer)
        {
            _heroes[Array.IndexOf(_heroes, leaver)] = comer;
            Movable.Remove(leaver);
            Worth = _worth.Of(_heroes);
        }
    }
}

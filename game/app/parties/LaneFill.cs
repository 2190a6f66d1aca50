namespace Stellan.Beta;

/// <summary>Calculates how filling a lane's party would change it now.</summary>
/// <param name="lane">The lane.</param>
/// <param name="countsScores">Whether only battle scores count, and not who does best in the lane.</param>
internal sealed class LaneFill(GameSlot lane, bool countsScores = false)
{
    /// <summary>The level that the lane has to win next.</summary>
    private readonly GameStageLevel? _here = LaneProgress.Of(lane)?.Ahead;

    private static bool ClearsBefore => SettingHub.I.GameSlot.tourClearBeforeAutoFill;

    private int PlaceCount => lane.Definition.GetRosterLimit(_here);

    /// <summary>Returns whether "Best party" makes the lane clearly stronger, with free heroes or with those of another lane.</summary>
    public static bool HasBetter(GameSlot lane)
    {
        var worth = PartyWorth.At(LaneProgress.Of(lane)!.Ahead);
        double now = worth.Of(lane.GetParty());
        return worth.IsClear(now, worth.Of([.. new LaneFill(lane).FindChange().After.FindCharacters()])) || (LaneExchange.Find(lane) is { } exchange && worth.IsClear(now, exchange.Here.Worth));
    }

    /// <summary>
    /// Returns the change that filling the party makes. Filling it again would change nothing more, neither the heroes nor their places.
    /// </summary>
    public PartyChange FindChange()
    {
        var there = _here ?? FindGoal();
        string[] after = PartyFiller.Arrange(Pick(there), PlaceCount, IsKept);
        return new PartyChange(lane.CharacterIds, after, PartyWorth.At(there), _here == null ? there?.GetStage() : null) { CountsScores = countsScores };
    }

    /// <summary>Returns the heroes who may leave or come.</summary>
    public List<Character> FindCandidates() => FindCandidates(_here);

    /// <summary>Returns whether no free hero has a higher battle score than any hero of the party who isn't kept.</summary>
    public bool IsStrongest(PartyChange change)
    {
        var party = change.After.Where((_, i) => !IsKept(i)).FindCharacters().ToList();
        return party.Count == 0 || CharacterFactory.Instance.Instances.Values.All(c => !c.IsFree || c.BattleScore <= party.Min(static h => h.BattleScore));
    }

    /// <summary>
    /// Returns the goal in the land to which the map will send a party without a land. The party is chosen for that land, so that the
    /// player doesn't have to choose again there.
    /// </summary>
    private GameStageLevel? FindGoal() =>
        countsScores ? null : FreeLands.FindBest(null, level => PartyWorth.ScoreAt(level, Pick(level).FindCharacters())) is { } land ? StagePosition.FindGoal(land) : null;

    /// <summary>
    /// Returns the party with the highest battle scores if the player wants that. Otherwise, returns the one that does best there. The
    /// party never gets weaker.
    /// </summary>
    private string[] Pick(GameStageLevel? there)
    {
        var candidates = FindCandidates(there);
        if (countsScores) return PartyFiller.FillStrongest(candidates, Keep(static _ => false), PlaceCount);
        var worth = PartyWorth.At(there);
        string[] anew = Fill(static _ => false), filled = Fill(static _ => true);
        return !new PartyChange(filled, anew).HasLeavers || worth.IsWorthChange(HeroesOf(filled), HeroesOf(anew)) ? anew : filled;

        static Character[] HeroesOf(string[] party) => [.. party.FindCharacters()];
        string[] Fill(Predicate<Character> stays) => PartyFiller.FillBest(worth, candidates, Keep(stays), PlaceCount);
        string?[] Keep(Predicate<Character> stays) => [.. lane.CharacterIds.Select((id, i) => IsKept(i) || candidates.Exists(c => c.Id == id && stays(c)) ? id : "")];
    }

    /// <summary>Returns whether the hero in the place has to stay.</summary>
    private bool IsKept(int place) => !ClearsBefore || KeptPlaces.IsKept(lane, place);

    /// <summary>
    /// Returns the heroes who may leave or come. Those of the current party are first, so that they stay if others are only as good.
    /// </summary>
    private List<Character> FindCandidates(GameStageLevel? there)
    {
        var free = CharacterFactory.Instance.Instances.Values.Where(c => c.IsFree || (c.Slot == lane && !IsKept(lane.GetRosterIndexOf(c))))
            .OrderByDescending(static c => c.HasSlot).ToList();
        if (there is not { HasModifiers: true }) return free;
        var mode = there.GetStage()!.Definition.mode;
        var unhindered = free.FindAll(c => !IsHindered(c));
        return unhindered.Count > 0 ? unhindered : free;

        bool IsHindered(Character hero)
        {
            foreach (var rule in there.Modifiers!)
                if (rule!.IsNuff && rule.Validate(mode, hero)) return true;
            return false;
        }
    }
}

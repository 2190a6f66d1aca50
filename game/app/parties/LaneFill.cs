namespace Stellan.Beta;

/// <summary>What filling a lane's party would make of it now.</summary>
/// <param name="lane">The lane.</param>
/// <param name="countsScores">Only scores count, not who does best there.</param>
internal sealed class LaneFill(GameSlot lane, bool countsScores = false)
{
    /// <summary>What the lane has to win next.</summary>
    private readonly GameStageLevel? _here = LaneProgress.Of(lane)?.Ahead;

    private static bool ClearsBefore => SettingHub.I.GameSlot.tourClearBeforeAutoFill;

    private int PlaceCount => lane.Definition.GetRosterLimit(_here);

    /// <summary>"Best party" makes the lane clearly stronger, by those who are free or by somebody from another lane.</summary>
    public static bool HasBetter(GameSlot lane)
    {
        var worth = PartyWorth.At(LaneProgress.Of(lane)!.Ahead);
        double now = worth.Of(lane.GetParty());
        return worth.IsClear(now, worth.Of([.. new LaneFill(lane).FindChange().After.FindCharacters()])) || (LaneExchange.Find(lane) is { } exchange && worth.IsClear(now, exchange.Here.Worth));
    }

    /// <summary>Afterwards it would change nothing more, neither who fights nor where they stand.</summary>
    public PartyChange FindChange()
    {
        var there = _here ?? FindGoal();
        string[] after = PartyFiller.Arrange(Pick(there), PlaceCount, IsKept);
        return new PartyChange(lane.CharacterIds, after, PartyWorth.At(there), _here == null ? there?.GetStage() : null) { CountsScores = countsScores };
    }

    /// <summary>Those who may leave or come.</summary>
    public List<Character> FindCandidates() => FindCandidates(_here);

    /// <summary>Nobody free has a higher score than anybody who isn't kept.</summary>
    public bool IsStrongest(PartyChange change)
    {
        var party = change.After.Where((_, i) => !IsKept(i)).FindCharacters().ToList();
        return party.Count == 0 || CharacterFactory.Instance.Instances.Values.All(c => !c.IsFree || c.BattleScore <= party.Min(static h => h.BattleScore));
    }

    /// <summary>A party without a land is chosen for the one to which the map will call it: there nobody has to choose again.</summary>
    private GameStageLevel? FindGoal() =>
        countsScores ? null : FreeLands.FindBest(null, level => PartyWorth.ScoreAt(level, Pick(level).FindCharacters())) is { } land ? StagePosition.FindGoal(land) : null;

    /// <summary>The highest scores, if the player wants that; else whoever does best there. It never gets weaker than it was.</summary>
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

    /// <summary>Whoever stands at that place isn't asked to leave.</summary>
    private bool IsKept(int place) => !ClearsBefore || KeptPlaces.IsKept(lane, place);

    /// <summary>Those who may leave or come; of equals the former stay.</summary>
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

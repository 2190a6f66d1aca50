namespace Stellan.Beta;

/// <summary>What filling a trial's party would make of it now. Nobody is called from a place of the map, but whoever the player has called from there stays.</summary>
/// <param name="level">The trial.</param>
internal sealed class TrialFill(GameStageLevel level)
{
    private readonly Loadout _loadout = ProjectManager.I.GameSlot.GetLoadout(level);
    private readonly PartyWorth _worth = PartyWorth.At(level);

    private static bool ClearsBefore => SettingHub.I.GameSlot.trialClearBeforeAutoFill;

    /// <summary>The party has a free place, and filling it finds somebody.</summary>
    public bool HasRecruits => _loadout.HasEmptySlot && FindAdmitted(level).Any(c => !_loadout.HasCharacterInstanceId(c.Id));

    /// <summary>Who goes now.</summary>
    public Character[] Party => _loadout.GetParty();

    /// <summary>What the best party is worth there.</summary>
    public static int GetBestScore(GameStageLevel level) => PartyWorth.At(level).BestOf(FindAdmitted(level), level.RosterLimit);

    /// <summary>Whether those who come would do clearly better there.</summary>
    public bool IsBetter(PartyChange change) => change.HasComers && _worth.IsWorthChange(Party, [.. change.After.FindCharacters()]);

    /// <summary>A key would bring less than it can: the party isn't as strong as advised, or each blow pays, and the best one does clearly better. The same parties go to many places, and may have been filled for another.</summary>
    public bool WastesKey(PartyChange change)
    {
        if (!level.HasEnteringFee() || change.IsNone) return false;
        double now = _worth.Of(Party);
        return (now < level.RecommendedBattleScore || level.GetStage()!.Definition.victoryOnTimeOut) && _worth.Of([.. change.After.FindCharacters()]) > now * PartyWorth.ClearGain;
    }

    /// <summary>Who goes afterwards, and where they stand.</summary>
    public PartyChange FindChange() => new(_loadout.CharacterIds, ((FablewickLoadoutApplier)_loadout.Definition.Applier).Arrange(_loadout, FindBest(), level), _worth);

    /// <summary>Who stays at a place of the map and would make the party better. Only the player calls from there. Null when nobody would.</summary>
    public Character? FindBetterGuest()
    {
        Character[] now = Party, others = FindCandidates(now);
        return CharacterFactory.Instance.Instances.Values.Where(c => c.HasNode && TrialEntrance.Admits(level, c) && !now.Contains(c))
            .Select(c => (Guest: c, Party: _worth.Choose(others.Append(c), _loadout.RosterLimit, []).ToArray()))
            .Where(r => r.Party.Contains(r.Guest) && _worth.IsWorthChange(now, r.Party))
            .OrderByDescending(r => _worth.Of(r.Party)).FirstOrDefault().Guest;
    }

    /// <summary>Who could go there now.</summary>
    private static IEnumerable<Character> FindAdmitted(GameStageLevel level) => CharacterFactory.Instance.Instances.Values.Where(c => !c.HasNode && TrialEntrance.Admits(level, c));

    /// <summary>The party's own leave only where they may, and somebody better comes.</summary>
    private Character[] FindBest()
    {
        Character[] now = Party, candidates = FindCandidates(now), anew = [.. _worth.Choose(candidates, _loadout.RosterLimit, [])];
        Character[] filled = [.. now, .. _worth.Choose(candidates.Except(now), _loadout.RosterLimit - now.Length, now)];
        return ClearsBefore && (!Array.TrueForAll(now, c => TrialEntrance.Admits(level, c)) || _worth.IsWorthChange(filled, anew)) ? anew : filled;
    }

    private Character[] FindCandidates(Character[] now) => [.. CharacterFactory.Instance.Instances.Values.Where(c => (!c.HasNode || now.Contains(c)) && TrialEntrance.Admits(level, c))];
}

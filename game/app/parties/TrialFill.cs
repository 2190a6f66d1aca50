namespace Stellan.Beta;

/// <summary>
/// Calculates how filling a trial's party would change it now. Heroes who are stationed on the map aren't called from there, but stay if
/// the player has called them.
/// </summary>
/// <param name="level">The trial.</param>
internal sealed class TrialFill(GameStageLevel level)
{
    private readonly Loadout _loadout = ProjectManager.I.GameSlot.GetLoadout(level);
    private readonly PartyWorth _worth = PartyWorth.At(level);

    private static bool ClearsBefore => SettingHub.I.GameSlot.trialClearBeforeAutoFill;

    /// <summary>Whether the party has a free place, and there is a hero for it.</summary>
    public bool HasRecruits => _loadout.HasEmptySlot && FindAdmitted(level).Any(c => !_loadout.HasCharacterInstanceId(c.Id));

    /// <summary>The current party.</summary>
    public Character[] Party => _loadout.GetParty();

    /// <summary>Returns what the best possible party is worth at the level.</summary>
    public static int GetBestScore(GameStageLevel level) => PartyWorth.At(level).BestOf(FindAdmitted(level), level.RosterLimit);

    /// <summary>Returns whether the change makes the party clearly better at the level.</summary>
    public bool IsBetter(PartyChange change) => change.HasComers && _worth.IsWorthChange(Party, [.. change.After.FindCharacters()]);

    /// <summary>
    /// Returns whether a key would bring less than it can: the party isn't as strong as recommended, or is paid by damage, and the best one
    /// does clearly better. The same parties are used in many places, and may have been filled for another one.
    /// </summary>
    public bool WastesKey(PartyChange change)
    {
        if (!level.HasEnteringFee() || change.IsNone) return false;
        double now = _worth.Of(Party);
        return (now < level.RecommendedBattleScore || level.GetStage()!.Definition.victoryOnTimeOut) && _worth.Of([.. change.After.FindCharacters()]) > now * PartyWorth.ClearGain;
    }

    /// <summary>Returns the change that filling the party makes, with the heroes' places.</summary>
    public PartyChange FindChange() => new(_loadout.CharacterIds, ((FablewickLoadoutApplier)_loadout.Definition.Applier).Arrange(_loadout, FindBest(), level), _worth);

    /// <summary>
    /// Returns a hero who is stationed on the map and would make the party better, or null if there is none. Only the player can call such
    /// heroes.
    /// </summary>
    public Character? FindBetterGuest()
    {
        Character[] now = Party, others = FindCandidates(now);
        return CharacterFactory.Instance.Instances.Values.Where(c => c.HasNode && TrialEntrance.Admits(level, c) && !now.Contains(c))
            .Select(c => (Guest: c, Party: _worth.Choose(others.Append(c), _loadout.RosterLimit, []).ToArray()))
            .Where(r => r.Party.Contains(r.Guest) && _worth.IsWorthChange(now, r.Party))
            .OrderByDescending(r => _worth.Of(r.Party)).FirstOrDefault().Guest;
    }

    /// <summary>Returns the heroes who could fight at the level now.</summary>
    private static IEnumerable<Character> FindAdmitted(GameStageLevel level) => CharacterFactory.Instance.Instances.Values.Where(c => !c.HasNode && TrialEntrance.Admits(level, c));

    /// <summary>Returns the best party. Heroes of the current one leave only if that is allowed, and if others are better.</summary>
    private Character[] FindBest()
    {
        Character[] now = Party, candidates = FindCandidates(now), anew = [.. _worth.Choose(candidates, _loadout.RosterLimit, [])];
        Character[] filled = [.. now, .. _worth.Choose(candidates.Except(now), _loadout.RosterLimit - now.Length, now)];
        return ClearsBefore && (!Array.TrueForAll(now, c => TrialEntrance.Admits(level, c)) || _worth.IsWorthChange(filled, anew)) ? anew : filled;
    }

    private Character[] FindCandidates(Character[] now) => [.. CharacterFactory.Instance.Instances.Values.Where(c => (!c.HasNode || now.Contains(c)) && TrialEntrance.Admits(level, c))];
}

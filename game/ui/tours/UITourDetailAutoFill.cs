namespace Stellan.Beta;

public sealed partial class UITourDetailDisplay
{
    private const string BestPartyKey = "Party.Best", FittingPartyKey = "Party.Fitting";

    /// <summary>The player may only look at scores and formations.</summary>
    private PartyWorth Worth => _autoFillClampTierLevel ? new(TargetStageLevel?.GetStage()?.Definition.mode) : PartyWorth.At(TargetStageLevel);

    private int PlaceCount => GameSlot.Definition.GetRosterLimit(TargetStageLevel);

    /// <summary>Fills the free places with those who stand nowhere else; whom the stage's rules hinder stays out while there are others.</summary>
    public void AutoFill()
    {
        string?[] former = [.. GameSlot.CharacterIds];
        if (FillsAnew)
        {
            if (Array.TrueForAll(slots, static s => s.IsLocked))
            {
                UIMessageOverlay.ShowRefusal(GameSlot.Definition.IsFullKey);
                return;
            }
            Clear();
        }
        var candidates = FindCandidates();
        if (candidates.Count == 0)
        {
            UIMessageOverlay.ShowRefusal(CharacterFactory.Instance.deployableCharacterNotFoundMessageKey);
            return;
        }
        var picks = Pick(candidates, former);
        StopIfPlaying(GameSlot);
        GameSlot.SetCharacterIds(picks);
        TellOf(former, picks, candidates);
        GameSlot.SetStageLevel(TargetStageLevel);
        PlayIfReady(GameSlot);
    }

    /// <summary>Says what has become of the party: who leaves may have cost a lot.</summary>
    private void TellOf(string?[] former, Dictionary<int, string> picks, List<Character> candidates)
    {
        var (before, now) = (ScoreOf(former), ScoreOf(GameSlot.CharacterIds));
        if (TargetStageLevel?.Element is { } foes && before > now) Say("Party.Against", Localization.Get(foes.NameKey));
        else if (picks.Values.All(former.Contains)) UIMessageOverlay.ShowRefusal(GameSlot.HasEmptySlot ? CharacterFactory.Instance.deployableCharacterNotFoundMessageKey : IsStrongest(candidates, picks) ? BestPartyKey : FittingPartyKey);
        else if (former.Any(id => !string.IsNullOrEmpty(id) && !GameSlot.CharacterIds.Contains(id))) Say("Party.Changed", Number(before), Number(now));

        static void Say(string key, params object[] words) => UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(key, words), "");
        static string Number(int score) => score.ToString("N0", CultureInfo.InvariantCulture);
    }

    /// <summary>The highest scores, if the player wants that; else whoever does best here. It never gets weaker than it was.</summary>
    private Dictionary<int, string> Pick(List<Character> candidates, string?[] former)
    {
        var veterans = Keep(c => former.Contains(c.Id));
        if (_autoFillClampTierLevel)
        {
            var strongest = PartyFiller.FillStrongest(candidates, GameSlot.CharacterIds, PlaceCount);
            return WorthOf(strongest) > WorthOf(veterans) ? strongest : Fill(candidates, veterans);
        }
        return new[] { Fill(candidates, Keep(c => former.Contains(c.Id) && IsLeader(c))), Fill(candidates, veterans) }.MaxBy(WorthOf)!;

        Dictionary<int, string> Keep(Predicate<Character> isKept) => candidates.FindAll(isKept).ToDictionary(c => Array.IndexOf(former, c.Id), static c => c.Id);
    }

    /// <summary>The first hero stays with his party until the goals have seen him grow, but where he would be burnt.</summary>
    private bool IsLeader(Character hero) => hero.Id == SettingHub.I.Character.defaultCharacter.Id && !PartyRoles.IsBurntBy(hero, TargetStageLevel?.Element) && ProjectManager.I.Guide.Current is { } goal
        && SettingHub.I.Guide.SortedValues.Skip(goal.assetIndex).Any(g => g.spec.data is LevelUpPracticeGuideData { character: { } pupil } && pupil.Id == hero.Id);

    /// <summary>Some places may be given away already.</summary>
    private Dictionary<int, string> Fill(List<Character> candidates, Dictionary<int, string> given)
    {
        string?[] places = [.. GameSlot.CharacterIds.Select((id, i) => given.GetValueOrDefault(i, id ?? ""))];
        return new(PartyFiller.FillBest(Worth, candidates.Where(c => !given.ContainsValue(c.Id)), places, PlaceCount).Concat(given));
    }

    private static bool IsStrongest(List<Character> candidates, Dictionary<int, string> picks)
    {
        var chosen = candidates.ToLookup(c => picks.ContainsValue(c.Id), static c => c.BattleScore);
        return chosen[false].DefaultIfEmpty().Max() <= chosen[true].Min();
    }

    private static int ScoreOf(IEnumerable<string?> ids) => ids.Sum(static id => string.IsNullOrEmpty(id) ? 0 : CharacterFactory.Instance.Instances[id].BattleScore);

    /// <summary>What the party is worth with them.</summary>
    private double WorthOf(Dictionary<int, string> picks) =>
        Worth.Of([.. GameSlot.CharacterIds.Select((id, i) => RosterContainerExtensions.FindCharacter(picks.GetValueOrDefault(i, id ?? ""))).OfType<Character>()]);

    private List<Character> FindCandidates()
    {
        var free = CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).ToList();
        if (!GameSlot.TryGetStageLevel(out var level) || !level!.HasModifiers) return free;
        var mode = level.GetStage()!.Definition.mode;
        var unhindered = free.FindAll(c => !Array.Exists(level.Modifiers!, m => m!.IsNuff && m.Validate(mode, c)));
        return unhindered.Count > 0 ? unhindered : free;
    }
}

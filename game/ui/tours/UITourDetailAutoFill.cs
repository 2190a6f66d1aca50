namespace Stellan.Beta;

public sealed partial class UITourDetailDisplay
{
    private const string BestPartyKey = "Party.Best", FittingPartyKey = "Party.Fitting";

    /// <summary>Whose element counts; nobody's where the player only looks at scores.</summary>
    private Element? Foes => _autoFillClampTierLevel ? null : TargetStageLevel?.Element;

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

    /// <summary>The highest scores, if the player wants that; else high tiers where they cost the party little, and whoever does best here where they don't. It never gets weaker than it was.</summary>
    private Dictionary<int, string> Pick(List<Character> candidates, string?[] former)
    {
        var veterans = Keep(c => former.Contains(c.Id));
        var asBefore = Fill(candidates, PartyFiller.Strongest, veterans);
        if (_autoFillClampTierLevel)
        {
            var strongest = PartyFiller.FillStrongest(candidates, GameSlot.CharacterIds, PlaceCount);
            return WorthOf(strongest) > WorthOf(veterans) ? strongest : asBefore;
        }
        var leaders = Keep(c => former.Contains(c.Id) && IsLeader(c));
        var best = new[] { Fill(candidates, PartyFiller.Strongest, leaders), asBefore }.MaxBy(WorthOf)!;
        var picks = Fill(candidates, PartyFiller.BestTiers, leaders);
        bool isGood = PartyFiller.WorthOf(picks, Foes) >= PartyFiller.WorthOf(best, Foes) * PartyFiller.LeastPart;
        return isGood && WorthOf(picks) >= WorthOf(veterans) ? picks : best;

        Dictionary<int, string> Keep(Predicate<Character> isKept) => candidates.FindAll(isKept).ToDictionary(c => Array.IndexOf(former, c.Id), static c => c.Id);
    }

    /// <summary>The first hero stays with his party until the goals have seen him grow, but where he would be burnt.</summary>
    private bool IsLeader(Character hero) => hero.Id == SettingHub.I.Character.defaultCharacter.Id && !PartyRoles.IsBurntBy(hero, TargetStageLevel?.Element) && ProjectManager.I.Guide.Current is { } goal
        && SettingHub.I.Guide.SortedValues.Skip(goal.assetIndex).Any(g => g.spec.data is LevelUpPracticeGuideData { character: { } pupil } && pupil.Id == hero.Id);

    /// <summary>Some places may be given away already.</summary>
    private Dictionary<int, string> Fill(List<Character> candidates, int tierLimit, Dictionary<int, string> given)
    {
        string?[] places = [.. GameSlot.CharacterIds.Select((id, i) => given.GetValueOrDefault(i, id ?? ""))];
        var filler = new PartyFiller(candidates.Where(c => !given.ContainsValue(c.Id)), tierLimit, Foes);
        return new(filler.Fill(places, PlaceCount).Concat(given));
    }

    private static bool IsStrongest(List<Character> candidates, Dictionary<int, string> picks)
    {
        var chosen = candidates.ToLookup(c => picks.ContainsValue(c.Id), static c => c.BattleScore);
        return chosen[false].DefaultIfEmpty().Max() <= chosen[true].Min();
    }

    private static int ScoreOf(IEnumerable<string?> ids) => ids.Sum(static id => string.IsNullOrEmpty(id) ? 0 : CharacterFactory.Instance.Instances[id].BattleScore);

    /// <summary>What the party is worth with them, its formations included.</summary>
    private double WorthOf(Dictionary<int, string> picks)
    {
        var party = GameSlot.CharacterIds.Select((id, i) => picks.GetValueOrDefault(i, id ?? "")).ToArray();
        int percent = Enum.GetValues<FormationCategory>().Sum(c => SettingHub.I.GameSlot.TryFindFormation(c, party, out var formation) ? formation!.buffs.Sum(static b => b.value) : 0);
        var members = party.Select((id, i) => (id, i)).Where(static p => p.id != "").ToDictionary(static p => p.i, static p => p.id);
        // Each raises either the attack or the health, which is half of what a score tells.
        return PartyFiller.WorthOf(members, Foes) * (1 + percent / 200.0);
    }

    private List<Character> FindCandidates()
    {
        var free = CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).ToList();
        if (!GameSlot.TryGetStageLevel(out var level) || !level!.HasModifiers) return free;
        var mode = level.GetStage()!.Definition.mode;
        var unhindered = free.FindAll(c => !Array.Exists(level.Modifiers!, m => m!.IsNuff && m.Validate(mode, c)));
        return unhindered.Count > 0 ? unhindered : free;
    }
}

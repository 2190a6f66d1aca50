namespace Stellan.Beta;

public sealed partial class UITourDetailDisplay
{
    private const string BestPartyKey = "Party.Best", FittingPartyKey = "Party.Fitting";

    /// <summary>Nobody gives up a higher score for less.</summary>
    private const double LeastExcuse = 1.03;

    private int PlaceCount => GameSlot.Definition.GetRosterLimit(TargetStageLevel);

    private static bool ClearsBeforeAutoFill => SettingHub.I.GameSlot.tourClearBeforeAutoFill;

    /// <summary>What filling the party now would make of it. Afterwards it would change nothing more.</summary>
    public PartyChange FindChange() => new(GameSlot.CharacterIds, Pick(FindCandidates()), PartyWorth.At(TargetStageLevel));

    public void AutoFillClick()
    {
        if (!IsActive || Pointer.IsSecondClick()) return;
        var change = FindChange();
        if (!ClearsBeforeAutoFill && !GameSlot.HasEmptySlot) UIMessageOverlay.ShowRefusal(GameSlot.Definition.IsFullKey);
        else if (change.HasLeavers && ProjectManager.I.Guide.Current is not { assetIndex: < FirstAskingGuide } && !SkipAutoFillConfirmPopup) SettingHub.I.UI.OpenAutoFillConfirmPopup(this);
        else if (!change.HasComers && !_autoFillClampTierLevel && LaneExchange.Find(GameSlot) is { } exchange) exchange.Offer();
        else AutoFill();
    }

    /// <summary>Brings whoever does best there of those who are here or stand nowhere else; whom the stage's rules hinder stays out while there are others.</summary>
    public void AutoFill()
    {
        if (ClearsBeforeAutoFill && Array.TrueForAll(slots, static s => s.IsLocked))
        {
            UIMessageOverlay.ShowRefusal(GameSlot.Definition.IsFullKey);
            return;
        }
        var change = FindChange();
        if (!change.IsNone)
        {
            StopIfPlaying(GameSlot);
            GameSlot.SetCharacterIds(change.After);
        }
        TellOf(change);
        if (GameSlot.HasManager) return;
        GameSlot.SetStageLevel(TargetStageLevel);
        PlayIfReady(GameSlot);
    }

    /// <summary>Says what has become of the party: who leaves may have cost a lot.</summary>
    private void TellOf(PartyChange change)
    {
        if (change.Excuse is { Length: > 0 } excuse) Say(excuse);
        else if (!change.HasComers) UIMessageOverlay.ShowRefusal(GameSlot.HasEmptySlot ? CharacterFactory.Instance.deployableCharacterNotFoundMessageKey : IsStrongest(change) ? BestPartyKey : FittingPartyKey);
        else if (change.HasLeavers) Say(Localization.Get("Party.Changed", $"{change.ScoreBefore:N0}", $"{change.ScoreAfter:N0}"));

        static void Say(string message) => UIMessageOverlay.ShowMessage(MessageType.System, message, "");
    }

    /// <summary>The highest scores, if the player wants that; else whoever does best here. It never gets weaker than it was.</summary>
    private string[] Pick(List<Character> candidates)
    {
        if (_autoFillClampTierLevel) return PartyFiller.FillStrongest(candidates, Keep(static _ => false), PlaceCount);
        var worth = PartyWorth.At(TargetStageLevel);
        string[] anew = Fill(IsLeader), filled = Fill(static _ => true);
        var change = new PartyChange(filled, anew);
        return !change.HasLeavers || WorthOf(anew) > WorthOf(filled) * (change.ScoreAfter < change.ScoreBefore ? LeastExcuse : PartyWorth.LeastGain) ? anew : filled;

        double WorthOf(string[] party) => worth.Of([.. party.FindCharacters()]);
        string[] Fill(Predicate<Character> stays) => PartyFiller.FillBest(worth, candidates, Keep(stays), PlaceCount);
        string?[] Keep(Predicate<Character> stays) => [.. GameSlot.CharacterIds.Select((id, i) => IsKept(i) || candidates.Exists(c => c.Id == id && stays(c)) ? id : "")];
    }

    /// <summary>Whoever stands at that place isn't asked to leave.</summary>
    private bool IsKept(int place) => !ClearsBeforeAutoFill || SlotLocks[place];

    /// <summary>The first hero stays with his party until the goals have seen him grow, but where he would be burnt.</summary>
    private bool IsLeader(Character hero) => hero.Id == SettingHub.I.Character.defaultCharacter.Id && !PartyRoles.IsBurntBy(hero, TargetStageLevel?.Element) && ProjectManager.I.Guide.Current is { } goal
        && SettingHub.I.Guide.SortedValues.Skip(goal.assetIndex).Any(g => g.spec.data is LevelUpPracticeGuideData { character: { } pupil } && pupil.Id == hero.Id);

    /// <summary>Nobody free has a higher score than anybody who isn't kept.</summary>
    private bool IsStrongest(PartyChange change)
    {
        var party = change.After.Where((_, i) => !IsKept(i)).FindCharacters().ToList();
        return party.Count == 0 || CharacterFactory.Instance.Instances.Values.All(c => !c.IsFree || c.BattleScore <= party.Min(static h => h.BattleScore));
    }

    /// <summary>Those who may leave or come; of equals the former stay.</summary>
    private List<Character> FindCandidates()
    {
        var free = CharacterFactory.Instance.Instances.Values.Where(c => c.IsFree || (c.Slot == GameSlot && !IsKept(GameSlot.GetRosterIndexOf(c)))).OrderByDescending(static c => c.HasSlot).ToList();
        if (!GameSlot.TryGetStageLevel(out var level) || !level!.HasModifiers) return free;
        var mode = level.GetStage()!.Definition.mode;
        var unhindered = free.FindAll(c => !Array.Exists(level.Modifiers!, m => m!.IsNuff && m.Validate(mode, c)));
        return unhindered.Count > 0 ? unhindered : free;
    }
}

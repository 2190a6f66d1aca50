namespace Stellan.Beta;

public sealed partial class UITourDetailDisplay
{
    private const string BestPartyKey = "Party.Best";

    /// <summary>Fills the free places with those who stand nowhere else; whom the stage's rules hinder stays out while there are others.</summary>
    public void AutoFill()
    {
        string?[] former = [.. GameSlot.CharacterIds];
        if (SettingHub.I.GameSlot.tourClearBeforeAutoFill)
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
        if (picks.Values.All(former.Contains)) UIMessageOverlay.ShowRefusal(GameSlot.HasEmptySlot ? CharacterFactory.Instance.deployableCharacterNotFoundMessageKey : BestPartyKey);
        GameSlot.SetStageLevel(TargetStageLevel);
        PlayIfReady(GameSlot);
    }

    /// <summary>High tiers first. Should that make the party weaker than it was, the strongest stay or come, whatever their tier.</summary>
    private Dictionary<int, string> Pick(List<Character> candidates, string?[] former)
    {
        var veterans = candidates.Where(c => former.Contains(c.Id)).ToDictionary(c => Array.IndexOf(former, c.Id), static c => c.Id);
        var picks = Fill(candidates, _autoFillClampTierLevel ? PartyFiller.MixedTiers : PartyFiller.BestTiers, []);
        return ScoreOf(picks) >= ScoreOf(veterans) ? picks
            : new[] { Fill(candidates, PartyFiller.Strongest, []), Fill(candidates.FindAll(c => !former.Contains(c.Id)), PartyFiller.Strongest, veterans) }.MaxBy(ScoreOf)!;
    }

    /// <summary>Some places may be given away already.</summary>
    private Dictionary<int, string> Fill(List<Character> candidates, int tierLimit, Dictionary<int, string> given)
    {
        string?[] places = [.. GameSlot.CharacterIds.Select((id, i) => given.GetValueOrDefault(i, id ?? ""))];
        return new(new PartyFiller(candidates, tierLimit).Fill(places, GameSlot.Definition.GetRosterLimit(TargetStageLevel)).Concat(given));
    }

    private static int ScoreOf(Dictionary<int, string> picks) => picks.Values.Sum(static id => CharacterFactory.Instance.Instances[id].BattleScore);

    private List<Character> FindCandidates()
    {
        var free = CharacterFactory.Instance.Instances.Values.Where(static c => !c.HasNode && !c.HasSlot).ToList();
        if (!GameSlot.TryGetStageLevel(out var level) || !level!.HasModifiers) return free;
        var mode = level.GetStage()!.Definition.mode!;
        var unhindered = free.FindAll(c => !Array.Exists(level.Modifiers!, m => m!.IsNuff && m.Validate(mode, c)));
        return unhindered.Count > 0 ? unhindered : free;
    }
}

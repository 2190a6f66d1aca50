namespace Stellan.Beta;

public sealed partial class UITourDetailDisplay
{
    /// <summary>Fills the free places with those who stand nowhere else, the stage's favourites before all others.</summary>
    public void AutoFill()
    {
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
        var filler = new PartyFiller(candidates, _autoFillClampTierLevel);
        StopIfPlaying(GameSlot);
        GameSlot.SetCharacterIds(filler.Fill(GameSlot.CharacterIds, GameSlot.Definition.GetRosterLimit(TargetStageLevel)));
        GameSlot.SetStageLevel(TargetStageLevel);
        PlayIfReady(GameSlot);
    }

    private List<Character> FindCandidates()
    {
        var free = CharacterFactory.Instance.Instances.Values.Where(static c => !c.HasNode && !c.HasSlot).ToList();
        if (!GameSlot.TryGetStageLevel(out var level) || !level!.HasModifiers) return free;
        var mode = level.GetStage()!.Definition.mode!;
        var unhindered = free.FindAll(c => !Array.Exists(level.Modifiers!, m => m!.IsNuff && m.Validate(mode, c)));
        return unhindered.Count > 0 ? unhindered : free;
    }
}

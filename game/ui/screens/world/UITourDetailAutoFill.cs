/*
 * Fills the tour's roster: after an optional clearing, PartyFiller completes the current IDs from
 * the free characters up to the roster limit, and the result is stored between StopIfPlaying and
 * PlayIfReady.
 */
using Corvane.Halcyte.FactoryTypes;

namespace Stellan.Beta;

public sealed partial class UITourDetailDisplay
{
    /// <summary>Fills the free places with those who stand nowhere else, the stage's favourites before all others.</summary>
    public void AutoFill()
    {
        if (SettingHub.I.GameSlot.tourClearBeforeAutoFill)
        {
            // Checked before clearing, so that a refusal leaves the roster as it was.
            if (Array.TrueForAll(slots, static s => s.IsLocked))
            {
                UIMessageOverlay.ShowRefusal(GameSlot.Definition.IsFullKey);
                return;
            }
            Clear();
        }
        var filler = new PartyFiller(FindCandidates(), _autoFillClampTierLevel);
        StopIfPlaying(GameSlot);
        GameSlot.SetCharacterIds(filler.Fill(GameSlot.CharacterIds, GameSlot.Definition.GetRosterLimit(TargetStageLevel)));
        GameSlot.SetStageLevel(TargetStageLevel);
        PlayIfReady(GameSlot);
    }

    private List<Character> FindCandidates()
    {
        var free = CharacterFactory.Instance.Instances.Values.Where(static c => !c.HasNode && !c.HasSlot).ToList();
        var stage = GameSlot.GetStage();
        var modifiers = GameSlot.GetStageLevel()?.Modifiers ?? [];
        if (stage == null || modifiers.Length == 0) return free;
        // Keeps characters whom no modifier matches. If modifiers match all five of five free
        // characters, all five are returned instead of none.
        var unhindered = free.FindAll(c => !Array.Exists(modifiers, m => m!.Validate(stage.Definition.mode!, c)));
        return unhindered.Count > 0 ? unhindered : free;
    }
}

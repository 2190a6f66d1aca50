using Wendmoor.Fablewick.Guides;

namespace Autoplay;

/// <summary>Checks that no lesson leads into a fight for which the party is too weak by the game's own recommendation.</summary>
public sealed class LessonRule(Witness witness) : Rule(witness)
{
    public override void Press(SceneObject target)
    {
        if (target.GetAbove<UIGuideOverlay>() == null) return;
        var (level, party) = GuidePointer.Target switch
        {
            TrackerType.TrialDetailChallenge => (UITrialDetailDisplay.I!.StageLevel, UITrialDetailDisplay.I.Loadout!.GetCharacters()),
            TrackerType.TourDetailPlayTrial when UITourDetailDisplay.I!.GameSlot is var lane => (LaneProgress.Of(lane)!.Boss, lane.GetCharacters()),
            _ => default,
        };
        if (level != null && PartyWorth.ScoreAt(level, party) is var score && score < level.RecommendedBattleScore)
            Tell($"a lesson leads to level {level.StageLevel + 1} of {level.StageId}, which advises {level.RecommendedBattleScore}, with {score}");
    }
}

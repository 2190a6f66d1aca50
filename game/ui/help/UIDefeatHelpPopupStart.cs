namespace Stellan.Beta;

/// <summary>What helps most after a defeat stands first: a party with free places is filled before anybody is raised.</summary>
public sealed class UIDefeatHelpPopupStart : Component
{
    /// <summary>Shown while somebody could take a free place of the lost trial's party, and otherwise.</summary>
    [Authored(Required = true)] public SceneObject whenVacant, whenFull;

    protected override void OnStart()
    {
        var lost = Owner.GetAbove<UIHelpPopup>()!.LostTrial;
        whenVacant.ActiveSelf = lost != null && TrialEntrance.HasRecruits(ProjectManager.I.GameSlot.GetLoadout(lost), lost);
        whenFull.ActiveSelf = !whenVacant.ActiveSelf;
    }
}

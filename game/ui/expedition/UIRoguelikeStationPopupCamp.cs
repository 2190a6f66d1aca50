namespace Stellan.Beta;

/// <summary>Shows all heroes of the run around the fire.</summary>
public sealed class UIRoguelikeStationPopupCamp : UIRoguelikeStationPart
{
    /// <summary>The places by the fire, in the order in which they are filled.</summary>
    [Authored] public UIRoguelikeCharacterCamper[] campers = [];

    /// <summary>Shows how many heroes can fight.</summary>
    [Authored(Required = true)] public Label standing;

    protected override void OnEnable()
    {
        base.OnEnable();
        // After a lost battle, the fallen leave the party, but no message about the next rooms follows.
        this.Listen<RoguelikePartyUpdatedEvent>(_ => SetDirty());
    }

    protected override void Refresh()
    {
        var roster = (ProjectManager.I.Roguelike.Roster ?? []).Where(static c => c.IsTaken()).ToArray();
        for (int i = 0; i < campers.Length; i++)
        {
            if (i < roster.Length) campers[i].Activate(roster[i]!);
            else campers[i].Deactivate();
        }
        standing.SetKey("Expedition.CanFight", roster.Count(static c => c.IsStanding()), roster.Length);
    }
}

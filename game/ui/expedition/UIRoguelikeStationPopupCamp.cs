namespace Stellan.Beta;

/// <summary>All who came along, around the fire.</summary>
public sealed class UIRoguelikeStationPopupCamp : UIRoguelikeStationPart
{
    /// <summary>One for each, in the order in which the places fill.</summary>
    [Authored] public UIRoguelikeCharacterCamper[] campers = [];

    /// <summary>Tells how many can fight.</summary>
    [Authored(Required = true)] public Label standing;

    protected override void OnEnable()
    {
        base.OnEnable();
        // The fallen leave the party after a lost battle, and no floor follows it.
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

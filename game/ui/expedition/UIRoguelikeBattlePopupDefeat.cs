namespace Stellan.Beta;

/// <summary>
/// Tells after a lost battle how close it was, why it ended and how many heroes are left. Hidden when the next party is set up.
/// </summary>
public sealed class UIRoguelikeBattlePopupDefeat : Component, IPingReceiver
{
    /// <summary>Shown after a defeat, until the next party is set up.</summary>
    [Authored(Required = true)] public RectShape note;

    /// <summary>Show a word about the defeat, and how much health the foes had left.</summary>
    [Authored(Required = true)] public Label title, remains;

    /// <summary>Says why the battle ended, and how many heroes can fight now.</summary>
    [Authored(Required = true)] public Label reason;

    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    protected override void OnEnable()
    {
        note.Owner.ActiveSelf = false;
        this.Listen<RoguelikeBattleDefeatEvent>(OnDefeat);
        this.Listen<RoguelikePartyUpdatedEvent>(OnParty);
    }

    private bool OnDefeat(RoguelikeBattleDefeatEvent _)
    {
        var slot = GameSlotFactory.Instance.Instances[SettingHub.I.roguelike.slot.Id];
        TrialRemains.Tell(slot.Manager, title, remains);
        reason.SetKey(slot.TimeRemaining <= 0 ? "Expedition.TimeIsUp" : "Expedition.AllFell", Module.Roster!.Count(static c => c.IsStanding()));
        // If nobody is left, the run ends and says so itself.
        return note.Owner.ActiveSelf = Module.HasStandingCharacter;
    }

    private bool OnParty(RoguelikePartyUpdatedEvent _)
    {
        if (Module.HasCharacterParty()) note.Owner.ActiveSelf = false;
        return true;
    }
}

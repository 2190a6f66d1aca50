namespace Stellan.Beta;

/// <summary>
/// Tells after a lost battle how close it was, why it ended and how many heroes are left. Hidden when the player changes the party or
/// fights again.
/// </summary>
public sealed class UIRoguelikeBattlePopupDefeat : Component, IPingReceiver
{
    /// <summary>Shown after a defeat.</summary>
    [Authored(Required = true)] public RectShape note;

    /// <summary>Show a word about the defeat, and how much health the foes had left.</summary>
    [Authored(Required = true)] public Label title, remains;

    /// <summary>Says how many heroes can fight now and, if time ran out, which part of the loot turning back saves.</summary>
    [Authored(Required = true)] public Label reason;

    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    protected override void OnEnable()
    {
        note.Owner.ActiveSelf = false;
        this.Listen<RoguelikeBattleDefeatEvent>(OnDefeat);
        this.Listen<RoguelikePartyUpdatedEvent>(OnParty);
        this.Listen<RoguelikeBattleStartedEvent>(OnStarted);
    }

    private bool OnDefeat(RoguelikeBattleDefeatEvent _)
    {
        var slot = GameSlotFactory.Instance.Instances[SettingHub.I.roguelike.slot.Id];
        TrialRemains.Tell(slot.Manager, title, remains);
        reason.SetKey(slot.TimeRemaining <= 0 ? "Expedition.TimeIsUp" : "Expedition.AllFell", Module.Roster!.Count(static c => c.IsStanding()), SettingHub.I.roguelike.abort.Percent);
        // If nobody is left, the run ends and says so itself.
        return note.Owner.ActiveSelf = Module.HasStandingCharacter;
    }

    private bool OnParty(RoguelikePartyUpdatedEvent _)
    {
        // The fallen leave the party by themselves, while it can't be changed.
        bool isEditable = Owner.GetAbove<UIRoguelikeBattlePopup>()!.Owner.GetBelow<UIRoguelikeBattlePopupParty>()!.IsEditable;
        if (isEditable && Module.HasCharacterParty()) note.Owner.ActiveSelf = false;
        return true;
    }

    private bool OnStarted(RoguelikeBattleStartedEvent _)
    {
        note.Owner.ActiveSelf = false;
        return true;
    }
}

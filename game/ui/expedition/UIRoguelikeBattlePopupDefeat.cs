namespace Stellan.Beta;

/// <summary>After a lost fight: how near the victory was, why it ended and who is left. It goes when the next party is set up.</summary>
public sealed class UIRoguelikeBattlePopupDefeat : Component, IPingReceiver
{
    /// <summary>Shown after a defeat, until the next party is set up.</summary>
    [Authored(Required = true)] public RectShape note;

    /// <summary>A word about the defeat, and how much life the foes had left.</summary>
    [Authored(Required = true)] public Label title, remains;

    /// <summary>Why it ended, and who can fight now.</summary>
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
        // Without anybody left the run ends, and says so itself.
        return note.Owner.ActiveSelf = Module.HasStandingCharacter;
    }

    private bool OnParty(RoguelikePartyUpdatedEvent _)
    {
        if (Module.HasCharacterParty()) note.Owner.ActiveSelf = false;
        return true;
    }
}

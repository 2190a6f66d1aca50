namespace Stellan.Beta;

/// <summary>
/// Sets up the party before a battle, one hero at a time or all free places at once. After a defeat, the fallen leave the party one after
/// the other.
/// </summary>
public sealed class UIRoguelikeBattlePopupParty : Component, IAutoFill, IPingReceiver
{
    internal const string SlotLockKey = "RoguelikeBattle.SlotLock";
    private const float SecondsBetweenFallen = 0.05f;

    /// <summary>Show the party's score in this room, which includes its wounds, and the sum of its levels.</summary>
    [Authored] public Label? scoreText, levelText;

    /// <summary>Shows the floor's recommended score.</summary>
    [Authored] public Label? advisedText;

    /// <summary>The places of the party, in their order.</summary>
    [Authored] public UIRoguelikeCharacterSlot[] slots = [];

    /// <summary>Show the formations that the party has.</summary>
    [Authored] public UIPartyFormation[] formations = [];

    /// <summary>While it is on, only scores count when the party is filled.</summary>
    [Authored(Required = true)] public Toggle autoFillClampToggle;

    /// <summary>The fill button, while there is a hero for a free place and while there is none.</summary>
    [Authored(Required = true)] public RectShape autoFillEnabledButton, autoFillDisabledButton;

    /// <summary>Shown on the fill button if other heroes of the run would do better in this room.</summary>
    [Authored] public RectShape? better;

    /// <summary>Shown while the party has heroes, and while it is empty.</summary>
    [Authored] public RectShape[] ready = [], nobody = [];

    private PartySlotLock? slotLocks;
    private bool autoFillClampTierLevel, isInputLocked, isDirty;

    public PartySlotLock SlotLocks => slotLocks ??= new PartySlotLock(this);

    public bool SkipAutoFillConfirmPopup
    {
        get => Tools.Data.Load(UIAutoFillConfirmPopup.ExpeditionKey, false);
        set => Tools.Data.Save(UIAutoFillConfirmPopup.ExpeditionKey, value);
    }

    /// <summary>Whether the party can be changed: no battle is being fought, and no fallen hero is leaving.</summary>
    public bool IsEditable => !isInputLocked && Popup is { IsActive: true, IsBattleActive: false };

    private UIRoguelikeBattlePopup Popup => Owner.GetAbove<UIRoguelikeBattlePopup>()!;

    private ExpeditionFill Filling => new(Popup.Data);

    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    private static RoguelikeSettings Settings => SettingHub.I.roguelike;

    private static bool ClearsBeforeAutoFill => SettingHub.I.GameSlot.roguelikeClearBeforeAutoFill;

    /// <summary>Empties all places that aren't locked.</summary>
    public void Clear()
    {
        if (!IsEditable) return;
        for (int i = 0; i < Module.Party?.Count; i++)
            if (!SlotLocks[i]) Module.RemoveCharacterParty(Module.Party[i]);
    }

    public void OnClampToggleClick()
    {
        if (autoFillClampTierLevel == autoFillClampToggle.IsOn) return;
        autoFillClampTierLevel = autoFillClampToggle.IsOn;
        isDirty = true;
        UIAutoFillConfirmPopup.TellWhoCounts(autoFillClampTierLevel);
    }

    public void AutoFillClick()
    {
        if (!IsEditable) return;
        if (!ClearsBeforeAutoFill && Module.HasCharacterParty()) UIMessageOverlay.ShowRefusal(Settings.partyFullMessageKey);
        else if (!SkipAutoFillConfirmPopup && FindChange().HasLeavers) SettingHub.I.UI.OpenAutoFillConfirmPopup(this);
        else AutoFill();
    }

    public PartyChange FindChange() => Filling.FindChange(autoFillClampTierLevel, i => SlotLocks[i]);

    public void AutoFill()
    {
        if (!IsEditable) return;
        if (ClearsBeforeAutoFill && Enumerable.Range(0, slots.Length).All(i => SlotLocks[i]))
        {
            UIMessageOverlay.ShowRefusal(Settings.partyFullMessageKey);
            return;
        }
        var change = FindChange();
        if (!change.HasComers) UIMessageOverlay.ShowRefusal("Party.FittingOfAll");
        if (change.IsNone) return;
        if (ClearsBeforeAutoFill) Clear();
        Module.SetCharactersParty(change.After.Index().Where(static p => p.Item.Length > 0).ToDictionary(static p => p.Index,
            static p => (RoguelikeCharacterSaveData?)Module.Roster![Module.GetCharacterRosterIndex(p.Item)]));
    }

    protected override void OnEnable()
    {
        this.Listen<RoguelikePartyUpdatedEvent>(OnParty);
        this.Listen<RoguelikeBattleDefeatEvent>(OnDefeat);
        this.Listen<LanguageChanged>(OnLanguageChanged);
    }

    protected override void OnStart()
    {
        SlotLocks.Launch();
        isDirty = true;
        OnFrame();
    }

    protected override void OnFrame()
    {
        if (!isDirty) return;
        isDirty = false;
        RoguelikeViews.ShowParty(slots, null, levelText, formations);
        ShowAdvice();
        bool isEmpty = Module.HasEmptyParty();
        foreach (var shape in ready) shape.Owner.ActiveSelf = !isEmpty;
        foreach (var shape in nobody) shape.Owner.ActiveSelf = isEmpty;
        if (better != null) better.Owner.ActiveSelf = !isEmpty && Filling.IsBetter(FindChange());
        if (ClearsBeforeAutoFill) return;
        bool canFill = isEmpty && Module.HasStandingCharacter;
        autoFillEnabledButton.Owner.ActiveSelf = canFill;
        autoFillDisabledButton.Owner.ActiveSelf = !canFill;
    }

    protected override void OnDisable()
    {
        isInputLocked = false;
        if (ProjectManager.HasInstance) Module.RemoveInvalidCharactersParty();
    }

    private void ShowAdvice()
    {
        if (scoreText == null || advisedText == null) return;
        int score = Filling.Score, advised = Popup.Data.GetStageLevel().RecommendedBattleScore;
        scoreText.Text = $"{score:N0}";
        scoreText.Colour = ExpeditionFill.Party.Length == 0 ? Palette.Find("Ink") : ScoreOutlook.ColourOf(score, advised);
        advisedText.Text = $"{advised:N0}";
    }

    private IEnumerator<Wait?> RemoveFallen()
    {
        isInputLocked = true;
        for (int i = 0; i < Module.Party!.Count; i++)
        {
            if (!Module.Party[i].IsTaken() || Module.Party[i].IsStanding()) continue;
            if (i < slots.Length) slots[i].Remove();
            yield return Wait.Seconds(SecondsBetweenFallen);
        }
        Module.RemoveInvalidCharactersParty();
        // The score includes wounds, which the party has even if nobody has fallen.
        isDirty = true;
        isInputLocked = false;
    }

    private bool OnParty(RoguelikePartyUpdatedEvent _) => isDirty = true;

    private bool OnLanguageChanged(LanguageChanged _) => isDirty = true;

    private bool OnDefeat(RoguelikeBattleDefeatEvent _)
    {
        StartRoutine(RemoveFallen());
        return true;
    }

    /// <summary>Remembers on this device which places stay as they are when the party is filled.</summary>
    public sealed class PartySlotLock(UIRoguelikeBattlePopupParty control) : PlaceLocks(control.slots.Length)
    {
        protected override string Key => SlotLockKey;

        protected override void Show(int index, bool isLocked)
        {
            control.slots[index].IsLocked = isLocked;
            control.isDirty = true;
        }
    }
}

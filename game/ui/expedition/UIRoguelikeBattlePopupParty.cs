namespace Stellan.Beta;

/// <summary>Sets up the party before a battle: by hand, or all free places at once. The fallen leave it one after the other.</summary>
public sealed class UIRoguelikeBattlePopupParty : Component, IAutoFill, IPingReceiver
{
    private const string SlotLockKey = "RoguelikeBattle.SlotLock";
    private const float SecondsBetweenFallen = 0.05f;

    /// <summary>What the party is worth there, wounds and all; the sum of its levels.</summary>
    [Authored] public Label? scoreText, levelText;

    /// <summary>The score that the floor advises.</summary>
    [Authored] public Label? advisedText;

    /// <summary>One for each place, in their order.</summary>
    [Authored] public UIRoguelikeCharacterSlot[] slots = [];

    /// <summary>The formations that the party makes.</summary>
    [Authored] public UIPartyFormation[] formations = [];

    /// <summary>On: only scores count when the party is filled.</summary>
    [Authored(Required = true)] public Toggle autoFillClampToggle;

    /// <summary>The fill button, when there is somebody for a place, and when there is nobody.</summary>
    [Authored(Required = true)] public RectShape autoFillEnabledButton, autoFillDisabledButton;

    /// <summary>On the fill button: others who stand by the fire would do better here.</summary>
    [Authored] public RectShape? better;

    /// <summary>Shown while somebody is in the party, and while nobody is.</summary>
    [Authored] public RectShape[] ready = [], nobody = [];

    private PartySlotLock? slotLocks;
    private bool autoFillClampTierLevel, isInputLocked, isDirty;

    public PartySlotLock SlotLocks => slotLocks ??= new PartySlotLock(this);

    public bool SkipAutoFillConfirmPopup
    {
        get => Tools.Data.Load(UIAutoFillConfirmPopup.ExpeditionKey, false);
        set => Tools.Data.Save(UIAutoFillConfirmPopup.ExpeditionKey, value);
    }

    /// <summary>Nobody is fighting, or on the way out.</summary>
    public bool IsEditable => !isInputLocked && Popup is { IsActive: true, IsBattleActive: false };

    private UIRoguelikeBattlePopup Popup => Owner.GetAbove<UIRoguelikeBattlePopup>()!;

    private ExpeditionFill Filling => new(Popup.Data);

    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    private static RoguelikeSettings Settings => SettingHub.I.roguelike;

    private static bool ClearsBeforeAutoFill => SettingHub.I.GameSlot.roguelikeClearBeforeAutoFill;

    /// <summary>Empties every place that isn't locked.</summary>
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
        PartyFiller.TellWhoCounts(autoFillClampTierLevel);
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
        Module.SetCharactersParty(change.After.Index().Where(static p => p.Item.Length > 0).ToDictionary(static p => p.Index, static p => (RoguelikeCharacterSaveData?)Module.Roster![Module.GetCharacterRosterIndex(p.Item)]));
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
        isInputLocked = false;
    }

    private bool OnParty(RoguelikePartyUpdatedEvent _) => isDirty = true;

    private bool OnLanguageChanged(LanguageChanged _) => isDirty = true;

    private bool OnDefeat(RoguelikeBattleDefeatEvent _)
    {
        StartRoutine(RemoveFallen());
        return true;
    }

    /// <summary>Which places stay as they are when the party is filled. Remembered on this device.</summary>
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

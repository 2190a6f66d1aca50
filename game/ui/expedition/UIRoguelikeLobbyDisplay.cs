using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

public readonly record struct UIRoguelikeLobbyRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>
/// The screen where expeditions begin. It shows the best of the chosen heroes and the highest floor. It stays open behind the run.
/// </summary>
public sealed class UIRoguelikeLobbyDisplay : AbstractUIDisplayCanvas<UIRoguelikeLobbyDisplay, UIRoguelikeLobbyRegistry>
{
    private const string AdvertHost = "roguelike", AdvertId = "session_enter";

    /// <summary>Show the strongest of the chosen heroes, beginning with the best one.</summary>
    [Authored] public CharacterContextHolder[] characterContextHolders = [];

    /// <summary>Show the highest floor and the floor where the next run begins, counted from 1.</summary>
    [Authored(Required = true)] public Label floorMaxValue, floorStartValue;

    /// <summary>Says what an expedition is, that nobody has been chosen yet or, on the last floor, that there is none above.</summary>
    [Authored(Required = true)] public Label storyText;

    /// <summary>Shows the recommended scores for the first and for the last floor of the run, beside the best party's own.</summary>
    [Authored(Required = true)] public Label advisedValue;

    /// <summary>Says which part of the finds the party brings home.</summary>
    [Authored(Required = true)] public Label ruleText;

    /// <summary>The start button, while heroes have been chosen and while there are none.</summary>
    [Authored(Required = true)] public RectShape playEnabledButton, playDisabledButton;

    /// <summary>Show the price of the next run: a key, an advert, or waiting for the next day.</summary>
    [Authored] public RectShape[] prices = [];

    private bool isDirty, isEntering;

    static UIRoguelikeLobbyDisplay() => World.Resetting += static () => IsValid = false;

    /// <summary>Whether the screen is open, so that nothing needs to call the player there.</summary>
    public static bool IsValid { get; private set; }

    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    private static RoguelikeSettings Settings => SettingHub.I.roguelike;

    private static Loadout Bench => LoadoutFactory.Instance.Instances[Settings.loadout.Id];

    private static Currency Key => CurrencyFactory.Instance.Instances[Settings.currency!.Id];

    /// <summary>The key that is used up together with an advert.</summary>
    private static Currency SpareKey => CurrencyFactory.Instance.Instances[Settings.advertisementCurrency!.Id];

    /// <summary>Starts a run. The player pays with a key, or with an advert and a spare key.</summary>
    public void OnEnterClick()
    {
        if (!IsActive || isEntering || Pointer.IsFromOtherPage) return;
        if (!Bench.HasCharacters) UIMessageOverlay.ShowRefusal(Settings.benchEmptyMessageKey);
        else if (CurrencyTools.IsConsumable(Key, 1))
        {
            if (Module.TakeFee(Key)) Enter();
        }
        else if (CurrencyTools.IsConsumable(SpareKey, 1)) EnterAfterAdvert();
        else UIMessageOverlay.ShowRefusal(Key.Definition.NotEnoughMessageKey);
    }

    /// <summary>Begins a run as soon as the payment has been saved.</summary>
    public void Enter()
    {
        isEntering = true;
        PingSystem.Ping(this, new UILoadActivateRequest(0));
        BackEndTransactionManager.Instance.FlushAll(_ =>
        {
            PingSystem.Ping(this, new UILoadDeactivateRequest(0));
            Module.EnterSession();
        });
    }

    public void OpenRewardPopup() => SettingHub.I.UI.OpenRoguelikeRewardPopup();

    public void OpenStorePopup() => SettingHub.I.UI.OpenRoguelikeStorePopup();

    public void OpenBenchPopup() => SettingHub.I.UI.OpenRoguelikeBenchDisplay();

    /// <summary>Asks whether to continue an interrupted run. Without an answer the screen closes, and the run waits.</summary>
    public void TryRestart()
    {
        if (Module.IsEnded) return;
        SettingHub.I.UI.OpenRoguelikeRestartConfirmPopup(
            Localization.Get(Settings.restartConfirmTitleKey), Localization.Get(Settings.restartConfirmMessageKey),
            Module.RestartSession, Module.AbandonSession, OnExitClick);
    }

    public void Refresh()
    {
        if (!isDirty) return;
        isDirty = false;
        SetParty();
        SetRecords();
        SetButton();
    }

    protected override void ConstructDisplay()
    {
        Listen<LoadoutSetCharacterEvent>(OnSetCharacter);
        Listen<CharacterSpecChangedEvent>(_ => isDirty = true);
        Listen<CurrencyAmountChangedEvent>(OnAmountChanged);
        Listen<RoguelikeSessionFinishedEvent>(OnSessionFinished);
        Listen<LanguageChanged>(OnLanguageChanged);
        activateAction += static () => IsValid = true;
        deactivateAction += static () => IsValid = false;
        launchAction += () =>
        {
            isEntering = false;
            Module.ToggleAlert(false);
            Module.PayDue();
            TryRestart();
            isDirty = true;
            Refresh();
        };
    }

    protected override void OnFrame() => Refresh();

    private void SetParty()
    {
        var best = Bench.GetParty().OrderByDescending(static c => c.BattleScore).Take(characterContextHolders.Length).ToArray();
        for (int i = 0; i < characterContextHolders.Length; i++)
        {
            if (i < best.Length) characterContextHolders[i].SetContext(best[i]);
            else characterContextHolders[i].RemoveContext();
        }
    }

    private void SetRecords()
    {
        floorMaxValue.Text = $"{Module.FloorMax + 1}";
        floorStartValue.Text = Localization.Get("Expedition.StartFloor", Module.NextFloorStart + 1);
        storyText.Text = !Bench.HasCharacters ? Localization.Get(Settings.benchEmptyMessageKey)
            : Module.FloorMax < Settings.stage.LevelLimit ? Localization.Get("Expedition.Body")
            : Localization.Get("Expedition.LastFloor", Module.FloorMax + 1);
        // The foes are known only behind the doors, so the best party's score doesn't depend on them.
        int last = Module.FindLastBattle(Module.NextFloorStart), advised = Settings.stage[Module.NextFloorStart].RecommendedBattleScore;
        int best = new PartyWorth(Settings.stage.mode).BestOf(Bench.GetParty(), Settings.slot.rosterLimit);
        advisedValue.Text = Localization.Get(Bench.HasCharacters ? "Expedition.Advised" : "Trial.AdvisedScore", $"{advised:N0}", $"{best:N0}", $"{Settings.stage[last].RecommendedBattleScore:N0}");
        advisedValue.Colour = Bench.HasCharacters ? ScoreOutlook.ColourOf(best, advised) : Palette.Find("Ink");
        ruleText.Text = Localization.Get("Expedition.Rule", Settings.escape.Percent, Settings.defeat.Percent, Settings.abort.Percent);
    }

    private void SetButton()
    {
        playEnabledButton.Owner.ActiveSelf = Bench.HasCharacters;
        playDisabledButton.Owner.ActiveSelf = !Bench.HasCharacters;
        int price = CurrencyTools.IsConsumable(Key, 1) ? 0 : CurrencyTools.IsConsumable(SpareKey, 1) ? 1 : 2;
        for (int i = 0; i < prices.Length; i++) prices[i].Owner.ActiveSelf = i == price;
    }

    private void EnterAfterAdvert() => ProjectManager.I.Advertisement.PlayFor(AdvertHost, AdvertId, () =>
    {
        if (!IsActive || isEntering || !Module.TakeFee(SpareKey)) return false;
        Enter();
        return true;
    });

    private bool OnSetCharacter(LoadoutSetCharacterEvent e) => MarkDirty(e.LoadoutId == Bench.Id);

    private bool OnAmountChanged(CurrencyAmountChangedEvent e) => MarkDirty(e.CurrencyId == Key.Id || e.CurrencyId == SpareKey.Id);

    private bool OnSessionFinished(RoguelikeSessionFinishedEvent _)
    {
        isEntering = false;
        return MarkDirty(true);
    }

    private bool OnLanguageChanged(LanguageChanged _) => MarkDirty(true);

    private bool MarkDirty(bool isConcerned) => IsActive && isConcerned && (isDirty = true);
}

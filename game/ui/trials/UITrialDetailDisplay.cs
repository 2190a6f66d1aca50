namespace Stellan.Beta;

public readonly record struct UITrialDetailRegistry(SceneObject Prefab, GameStageLevel stageLevel) : IUICanvasRegistry
{
    public UITrialDetailRegistry(SceneObject prefab, string stageId, int stageLevel) : this(prefab, GameStageFactory.Instance.Instances[stageId].Definition.GetLevel(stageLevel)) { }
}

/// <summary>A trial before it begins: who goes, and what it costs.</summary>
public sealed class UITrialDetailDisplay : AbstractUIDisplayCanvas<UITrialDetailDisplay, UITrialDetailRegistry>, IAutoFill
{
    private const string AdvertHost = "trial";

    /// <summary>Whoever takes the best party sees it before it goes.</summary>
    private const double SecondsToSee = 0.8;

    /// <summary>Shows the level to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    /// <summary>Shown in place of the tabs when only some may go: they have a party of their own.</summary>
    [Authored] public RectShape? icon;

    /// <summary>The saved parties.</summary>
    [Authored(Required = true)] public TabGroup tabs;

    /// <summary>The party's places.</summary>
    [Authored(Required = true)] public UITrialDetailDisplayPanel contoller;

    /// <summary>For developers: analyses the battle.</summary>
    [Authored] public Toggle? analyticsToggle;

    /// <summary>Where the player wants to go with whom, though others would do better.</summary>
    private string _wanted = "";

    public GameStageLevel StageLevel => Registry.stageLevel;

    public Loadout? Loadout => contoller.Loadout;

    public bool SkipAutoFillConfirmPopup
    {
        get => Tools.Data.Load(UIAutoFillConfirmPopup.TrialKey, false);
        set => Tools.Data.Save(UIAutoFillConfirmPopup.TrialKey, value);
    }

    /// <summary>The fill button asks first: somebody has to leave. Free places are taken without a question.</summary>
    public bool AsksBeforeAutoFill => !SkipAutoFillConfirmPopup && FindChange().HasLeavers;

    private TrialFill Filling => new(StageLevel);

    private static bool ClearsBeforeAutoFill => SettingHub.I.GameSlot.trialClearBeforeAutoFill;

    public void AutoFillClick()
    {
        if (!IsActive) return;
        contoller.CloseCharacterMiniPopup();
        if (AsksBeforeAutoFill) SettingHub.I.UI.OpenAutoFillConfirmPopup(this);
        else if (!ClearsBeforeAutoFill && !Loadout!.HasEmptySlot) UIMessageOverlay.ShowRefusal(Loadout.Definition.IsFullKey);
        else AutoFill();
    }

    public PartyChange FindChange() => Filling.FindChange();

    public void AutoFill()
    {
        var change = FindChange();
        if (change.IsNone)
        {
            if (Filling.FindBetterGuest() is { } guest)
                UIMessageOverlay.Refuse(Localization.Get("Party.BetterGuest", Localization.Get(guest.Definition.NameKey), Localization.Get(guest.Node!.Definition.NameKey)));
            else if (!Loadout!.HasCharacters) UIMessageOverlay.ShowRefusal(CharacterFactory.Instance.deployableCharacterNotFoundMessageKey);
            else UIMessageOverlay.Refuse($"{Localization.Get("Party.FittingOfAll")}\n{SmallGain.Describe(StageLevel, Loadout.GetCharacters())}".TrimEnd());
            return;
        }
        contoller.Clear();
        Loadout!.SetCharacterIds(change.After.Index().ToDictionary(static p => p.Index, static p => p.Item));
    }

    /// <summary>Sends everyone home.</summary>
    public void Clear()
    {
        // Those who go to fight can't be sent home any more.
        if (!IsActive) return;
        if (!Loadout!.HasCharacters) UIMessageOverlay.ShowRefusal("Party.NobodyToClear");
        contoller.Clear();
    }

    /// <summary>Goes when the party fits and the fee can be paid, with an advert if need be.</summary>
    public void Challenge()
    {
        // The last trial may still be closing.
        if (!IsActive || World.Find<UITrialPopup>() != null) return;
        if (TrialEntrance.FindFault(Loadout!, StageLevel) is { } fault)
        {
            UIMessageOverlay.ShowRefusal(fault);
            return;
        }
        if (!TrialEntrance.Test(StageLevel, true) || OffersBest()) return;
        if (!StageLevel.EnoughEnteringFee())
        {
            PlayAdvert();
            return;
        }
        if (!StageLevel.ConsumeEnteringFeeOnSuccess()) StageLevel.ConsumeEnteringFee();
        Invoke();
    }

    public void ToggleAnalytics(bool value) => UITrialPopup.useAnalytics = value;

    /// <summary>A place that is climbed by itself follows the trial, if that is its own.</summary>
    public void CheckAutoTrial()
    {
        if (UISectorDisplay.I is { IsActive: true, IsAutoStart: true } sector) Follow(sector);
        if (UIEventSectorDisplay.I is { IsActive: true, IsAutoStart: true } eventSector) Follow(eventSector);

        void Follow(IAutoTrialble place)
        {
            if (place.GameStageLevel.IsSameAs(StageLevel)) SettingHub.I.UI.OpenSectorAutoTryPopup(place);
        }
    }

    public void OpenTrial() => SettingHub.I.UI.OpenTrialPopup(StageLevel, Loadout!);

    protected override void ConstructDisplay() => launchAction += () =>
    {
        contextHolder.SetContext(StageLevel.GetStage(), StageLevel.StageLevel);
        bool isRestricted = StageLevel.HasWhiteList() || StageLevel.HasBlackList();
        tabs.Owner.ActiveSelf = !isRestricted;
        if (icon != null) icon.Owner.ActiveSelf = isRestricted;
        contoller.SelectLoadout();
        if (!isRestricted) tabs.Select(ProjectManager.I.GameSlot.TrialLoadoutIndex);

        UITrialPopup.useAnalytics = false;
        if (analyticsToggle == null) return;
        analyticsToggle.Owner.ActiveSelf = Application.IsEditor;
        analyticsToggle.SetSilently(false);
    };

    /// <summary>Before a key is wasted on a party that was filled for another place. Who wants it all the same is asked once.</summary>
    private bool OffersBest()
    {
        string wanted = $"{StageLevel.StageId} {string.Join(' ', Loadout!.CharacterIds)}";
        if (wanted == _wanted || ProjectManager.I.Guide.IsLeading || FindChange() is var change && !Filling.WastesKey(change)) return false;
        SettingHub.I.UI.OpenExchangeQuestion(new ExchangeQuestion("Party.FillTitle", "Trial.BetterParty", "Party.Fill",
            new HeroesMoving(Localization.Get("Party.Coming"), change.Comers), new HeroesMoving(Localization.Get("Party.Leaving"), change.Leavers), [change.DescribeScore()], () =>
            {
                AutoFill();
                this.CallLater(Challenge, SecondsToSee);
            })
        {
            RefusalKey = "Trial.KeepParty",
            Refuse = () => _wanted = wanted,
        });
        return true;
    }

    private void Invoke()
    {
        CheckAutoTrial();
        OpenTrial();
        IsActive = false;
    }

    private void PlayAdvert()
    {
        var asked = StageLevel;
        ProjectManager.I.Advertisement.PlayFor(AdvertHost, asked.StageId, () =>
        {
            if (!IsActive || StageLevel != asked) return false;
            Invoke();
            return true;
        });
    }
}

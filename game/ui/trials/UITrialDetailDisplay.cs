namespace Stellan.Beta;

public readonly record struct UITrialDetailRegistry(SceneObject Prefab, GameStageLevel stageLevel) : IUICanvasRegistry
{
    public UITrialDetailRegistry(SceneObject prefab, string stageId, int stageLevel) : this(prefab, GameStageFactory.Instance.Instances[stageId].Definition.GetLevel(stageLevel)) { }
}

/// <summary>Shows a trial before it begins: the party and the price.</summary>
public sealed class UITrialDetailDisplay : AbstractUIDisplayCanvas<UITrialDetailDisplay, UITrialDetailRegistry>, IAutoFill
{
    private const string AdvertHost = "trial";

    /// <summary>Time, in seconds, for which the best party is shown before the trial begins.</summary>
    private const double SecondsToSee = 0.8;

    /// <summary>Provides the level to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    /// <summary>Shown instead of the tabs if the level's rules restrict the party, because such levels have a party of their own.</summary>
    [Authored] public RectShape? icon;

    /// <summary>The saved parties.</summary>
    [Authored(Required = true)] public TabGroup tabs;

    /// <summary>Shows the party's places.</summary>
    [Authored(Required = true)] public UITrialDetailDisplayPanel contoller;

    /// <summary>Switches the analysis of the battle. For developers only.</summary>
    [Authored] public Toggle? analyticsToggle;

    /// <summary>The level and the party that the player wants to keep, although other heroes would do better.</summary>
    private string _wanted = "";

    public GameStageLevel StageLevel => Registry.stageLevel;

    public Loadout? Loadout => contoller.Loadout;

    public bool SkipAutoFillConfirmPopup
    {
        get => Tools.Data.Load(UIAutoFillConfirmPopup.TrialKey, false);
        set => Tools.Data.Save(UIAutoFillConfirmPopup.TrialKey, value);
    }

    /// <summary>Whether the fill button asks first. It does so only if heroes have to leave, not if there are free places.</summary>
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
            else UIMessageOverlay.Refuse($"{Localization.Get("Party.FittingOfAll")}\n{UnchangedPartyReason.Describe(StageLevel, Loadout.GetCharacters())}".TrimEnd());
            return;
        }
        contoller.Clear();
        Loadout!.SetCharacterIds(change.After.Index().ToDictionary(static p => p.Index, static p => p.Item));
    }

    /// <summary>Removes everyone from the party.</summary>
    public void Clear()
    {
        // Once the party has set out, it can't be changed any more.
        if (!IsActive) return;
        if (!Loadout!.HasCharacters) UIMessageOverlay.ShowRefusal("Party.NobodyToClear");
        contoller.Clear();
    }

    /// <summary>Starts the trial if the rules allow the party. If the player can't pay the fee, an advert is shown first.</summary>
    public void Challenge()
    {
        // The last trial's screen may still be closing.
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

    /// <summary>Lets the automatic trials of a place follow this trial, if they are switched on and this is the place's level.</summary>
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

    /// <summary>
    /// Offers the best party if the current one, which may have been chosen for another place, would waste a key. Returns whether it does.
    /// A player who declines isn't asked again.
    /// </summary>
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
            Refuse = () =>
            {
                _wanted = wanted;
                this.CallLater(Challenge, 0);
            },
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

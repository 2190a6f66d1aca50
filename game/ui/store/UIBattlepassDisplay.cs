namespace Stellan.Beta;

/// <summary>
/// The parameters of the screen: the pass that is shown first, what reopens the screen that was closed for it, and whether to show another
/// pass if the first one has no reward.
/// </summary>
public readonly record struct UIBattlepassRegistry(SceneObject Prefab, BattlepassType Type, Action? Back = null, bool GoesOn = false) : IUICanvasRegistry;

/// <summary>Shows the passes for lands, for places, for heroes and for the account. Each tab knows which pass it shows.</summary>
public sealed class UIBattlepassDisplay : AbstractUIDisplayCanvas<UIBattlepassDisplay, UIBattlepassRegistry>
{
    /// <summary>Provides the current pass.</summary>
    [Authored(Required = true)] public MembershipAssetInstanceContextHolder contextHolder;

    /// <summary>Contains a row for each level of the pass.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>The tabs for lands, places, heroes and the account.</summary>
    [Authored(Required = true)] public TabGroup mainGroup;

    /// <summary>The tabs for the places, and for the measures of the heroes' progress.</summary>
    [Authored(Required = true)] public TabGroup sectorGroup, heroesGroup;

    /// <summary>The headings of the lands' passes.</summary>
    [Authored] public SceneObject[] tourHeaders = [];

    /// <summary>
    /// The button for the previous land, its disabled form for the first land, and a mark that shows whether rewards wait there.
    /// </summary>
    [Authored(Required = true)] public SceneObject tourPrevEnabledButton, tourPrevDisabledButton, tourPrevMark;

    /// <summary>
    /// The button for the next land, its disabled form for the last land, and a mark that shows whether rewards wait there.
    /// </summary>
    [Authored(Required = true)] public SceneObject tourNextEnabledButton, tourNextDisabledButton, tourNextMark;

    /// <summary>The passes of the lands, in their order.</summary>
    [Authored] public MembershipAsset[] tours = [];

    /// <summary>The other passes.</summary>
    [Authored(Required = true)] public MembershipAsset sanctum, hall, tower, mine, collectible, characterCount, battlescore, accountLevel;

    /// <summary>The current pass.</summary>
    public MembershipAssetInstance? Current
    {
        get;
        set
        {
            field = value;
            if (value == null) return;
            contextHolder.SetContext(value);
            scrollView.startingIndex = GetUnclaimedIndex(false);
            scrollView.Length = value.Levels.Length;
        }
    }

    public override void OnExitClick()
    {
        if (!IsActive) return;
        base.OnExitClick();
        Registry.Back?.Invoke();
    }

    public int GetUnclaimedIndex(bool includeSpecial)
    {
        var levels = Current!.Levels;
        int index = Array.FindIndex(levels, l => !l.IsNormalRewardClaimed || (includeSpecial && !l.IsSpecialRewardClaimed));
        return index >= 0 ? index : Math.Max(0, levels.Length - 1);
    }

    /// <summary>Shows the first land with a reward.</summary>
    public void OnTourClick() => OnTourClick(Math.Max(0, Array.FindIndex(tours, static t => Track(t).Levels.Any(static l => l.IsRewardAvailable))));

    public void OnTourClick(int index)
    {
        Current = Track(tours[index]);
        for (int i = 0; i < tourHeaders.Length; i++) tourHeaders[i].ActiveSelf = i == index;
        tourPrevEnabledButton.ActiveSelf = index > 0;
        tourPrevDisabledButton.ActiveSelf = index == 0;
        tourNextEnabledButton.ActiveSelf = index < tours.Length - 1;
        tourNextDisabledButton.ActiveSelf = index == tours.Length - 1;
        tourPrevMark.ActiveSelf = tours[..index].Any(HasReward);
        tourNextMark.ActiveSelf = tours[(index + 1)..].Any(HasReward);
    }

    public void OnTourNavigateClick(bool isNext)
    {
        int index = Array.FindIndex(tours, t => t == Current?.Asset), target = index + (isNext ? 1 : -1);
        if (index >= 0 && target >= 0 && target < tours.Length) OnTourClick(target);
    }

    public void OnSanctumClick() => Current = Track(sanctum);

    public void OnHallClick() => Current = Track(hall);

    public void OnTowerClick() => Current = Track(tower);

    public void OnMineClick() => Current = Track(mine);

    public void OnCollectibleClick() => Current = Track(collectible);

    public void OnCharacterCountClick() => Current = Track(characterCount);

    public void OnBattlescoreClick() => Current = Track(battlescore);

    public void OnAccountLevelClick() => Current = Track(accountLevel);

    /// <summary>Shows the first tab of the places' passes.</summary>
    public void OnSectorsClick() => Reselect(sectorGroup, 0);

    /// <summary>Shows the first tab of the heroes' passes.</summary>
    public void OnHeroesClick() => Reselect(heroesGroup, 0);

    /// <summary>Takes all rewards of the pass that are available without an advert, and scrolls to the next one.</summary>
    public void ClaimAvailables()
    {
        if (Current!.TryClaimAvailableRewards()) scrollView.Move(GetUnclaimedIndex(false));
    }

    /// <summary>Tells the player why there is nothing to take.</summary>
    public void OnNothingClick() => UIMessageOverlay.ShowRefusal(SettingHub.I.Membership.unachievedMsgKey);

    public void ClaimNormal(int index) => Current!.Levels[index].ClaimNormal(() => scrollView.Move(GetUnclaimedIndex(false)));

    public void ClaimSpecial(int index) => Current!.Levels[index].ClaimSpecial(() => scrollView.Move(GetUnclaimedIndex(true)));

    protected override void ConstructDisplay() => launchAction += () =>
    {
        Show(Registry.Type);
        if (Registry.GoesOn && Current is { HasRewardAvailable: false }) Show(Enum.GetValues<BattlepassType>().FirstOrDefault(t => AssetsOf(t).Any(HasReward), Registry.Type));
    };

    private void Show(BattlepassType type)
    {
        var (main, group, tab) = type switch
        {
            BattlepassType.Sanctum => (1, sectorGroup, 0),
            BattlepassType.Hall => (1, sectorGroup, 1),
            BattlepassType.Mine => (1, sectorGroup, 2),
            BattlepassType.Tower => (1, sectorGroup, 3),
            BattlepassType.CharacterCount => (2, heroesGroup, 0),
            BattlepassType.Battlescore => (2, heroesGroup, 1),
            BattlepassType.Collectible => (2, heroesGroup, 2),
            BattlepassType.AccountLevel => (3, null, 0),
            _ => (0, null, 0),
        };
        Reselect(mainGroup, main);
        if (group != null) Reselect(group, tab);
    }

    private MembershipAsset[] AssetsOf(BattlepassType type) => type switch
    {
        BattlepassType.Sanctum => [sanctum],
        BattlepassType.Hall => [hall],
        BattlepassType.Tower => [tower],
        BattlepassType.Mine => [mine],
        BattlepassType.CharacterCount => [characterCount],
        BattlepassType.Battlescore => [battlescore],
        BattlepassType.Collectible => [collectible],
        BattlepassType.AccountLevel => [accountLevel],
        _ => tours,
    };

    private static MembershipAssetInstance Track(MembershipAsset asset) => DataHub.Memberships[asset]!;

    private static bool HasReward(MembershipAsset asset) => Track(asset).HasRewardAvailable;

    /// <summary>Selects a tab again even if it is already selected, because its pass has to be shown.</summary>
    private static void Reselect(TabGroup group, int index)
    {
        group.OnTabSelected(null);
        group.Select(index);
    }
}

/// <summary>A row with one level of the pass.</summary>
public sealed class UIBattlepassDisplayItem : InfiniteScrollViewItem
{
    /// <summary>Provides the level to everything below it.</summary>
    [Authored(Required = true)] public MembershipLevelContextHolder contextHolder;

    /// <summary>Provide the level's normal reward and its special one.</summary>
    [Authored(Required = true)] public CurrencyContextHolder normalRewardContextHolder, specialRewardContextHolder;

    private MembershipLevel level = null!;

    private static MembershipSettings Settings => SettingHub.I.Membership;

    private UIBattlepassDisplay Display => Owner.GetAbove<UIBattlepassDisplay>()!;

    public void OnLockedClick() => UIMessageOverlay.ShowRefusal(Settings.lockedMsgKey);

    public void OnDisabledClick() => UIMessageOverlay.ShowRefusal(Settings.unachievedMsgKey);

    public void OnCompleteClick() => UIMessageOverlay.ShowRefusal(Settings.completeMsgKey);

    /// <summary>Takes this reward and all others that wait.</summary>
    public void OnNormalClaimClick() => Display.ClaimAvailables();

    public void OnSpecialClaimClick()
    {
        // In a long frame, this click can follow one on another pass's tab before the rows have changed.
        if (!Display.Current!.Levels.Contains(level)) return;
        if (level.IsSpecialRewardDirect || ProjectManager.I.Advertisement.IsAdvertisementFree) Display.ClaimAvailables();
        else Display.ClaimSpecial(level.index);
    }

    protected override void OnSetItem()
    {
        level = Display.Current!.Levels[contentIndex];
        contextHolder.SetContext(level);
        normalRewardContextHolder.SetContext(level.NormalReward.definition, level.NormalReward.amount);
        specialRewardContextHolder.SetContext(level.SpecialReward.definition, level.SpecialReward.amount);
    }
}

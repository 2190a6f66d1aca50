namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public UISettings UI = new();
}

/// <summary>Holds the template of every screen. Only this class opens screens.</summary>
public sealed partial class UISettings : AbstractPopupSettings
{
    /// <summary>One of the menu's windows.</summary>
    [Authored(Required = true)] public UIToursWindow toursWindow;

    /// <summary>One of the menu's windows.</summary>
    [Authored(Required = true)] public UIWorldWindow worldWindow;

    /// <summary>One of the menu's windows.</summary>
    [Authored(Required = true)] public UIKingdomWindow kingdomWindow;

    /// <summary>One of the menu's windows.</summary>
    [Authored(Required = true)] public UIManagerWindow managerWindow;

    /// <summary>One of the menu's windows.</summary>
    [Authored(Required = true)] public UIShrineWindow shrineWindow;

    /// <summary>One of the menu's windows.</summary>
    [Authored(Required = true)] public UIStoreWindow storeWindow;

    /// <summary>The bar above the windows.</summary>
    [Authored(Required = true)] public UIStatusOverlay statusOverlay;

    /// <summary>The bar that leads from one window to another.</summary>
    [Authored(Required = true)] public UIMenuOverlay menuOverlay;

    /// <summary>The question before a good option is changed.</summary>
    [Authored(Required = true)] public UIConfirmPopup optionConfirmPopup;

    /// <summary>Asks the player to review the game.</summary>
    [Authored(Required = true)] public UIReviewThisGamePopup reviewThisGamePopup;

    /// <summary>Name of a text with the words that names must not contain, separated by commas or line breaks.</summary>
    [Authored] public string filteredWords = "";

    /// <summary>Storages for the flags of open features. The first one is older and only read.</summary>
    [Authored(Required = true)] public UserDataDefinition fallbackDataDefinition, activeDataDefinition;

    /// <summary>Text keys that name the goal by which each feature opens.</summary>
    [Authored, TextKey] public string worldLockedMsgKey = "", kingdomLockedMsgKey = "", shrineLockedMsgKey = "", storeLockedMsgKey = "", formationLockedMsgKey = "", sanctumLockedMsgKey = "",
        sanctum2LockedMsgKey = "", hallLockedMsgKey = "", hall2LockedMsgKey = "", mineLockedMsgKey = "", towerLockedMsgKey = "", arenaLockedMsgKey = "",
        goldLockedMsgKey = "", roguelikeLockedMsgKey = "", artifactLockedMsgKey = "", equipmentLockedMsgKey = "", collectiblesLockedMsgKey = "", lootLockedMsgKey = "",
        loftLockedMsgKey = "", pubLockedMsgKey = "", oreLockedMsgKey = "", upgradeLockedMsgKey = "", skillLevelUpLockedMsgKey = "", limitLevelUpLockedMsgKey = "",
        elementLevelUpLockedMsgKey = "", itemUpgradeLockedMsgKey = "", itemLimitLevelUpLockedMsgKey = "",
        itemOptionChangeLockedMsgKey = "", itemWeaponCraftLockedMsgKey = "", itemArmorCraftLockedMsgKey = "",
        nicknameLockedMsgKey = "";

    /// <summary>Text key that says that a feature isn't built yet.</summary>
    [Authored, TextKey] public string underConstructionMsgKey = "";

    private string[]? _filters;

    public override string ID => nameof(UISettings);

    /// <summary>Words that names must not contain. Some of the entries may be blank.</summary>
    public string[] Filters => _filters ??= filteredWords.Length > 0 ? Content.Text(filteredWords)?.Split('\n', ',') ?? [] : [];

    public void OpenToursWindow()
    {
        if (IsBuilt(toursWindow)) UIToursWindow.Open(new UIToursRegistry(toursWindow.Owner));
    }

    public void OpenWorldWindow() => OpenWorldWindow(-1);

    /// <param name="dimensionIndex">Index of the world to show, or -1 for the player's own.</param>
    public void OpenWorldWindow(int dimensionIndex)
    {
        if (IsBuilt(worldWindow)) UIWorldWindow.Open(new UIWorldRegistry(worldWindow.Owner, dimensionIndex));
    }

    /// <summary>Opens the world window, scrolls to the stage and marks it.</summary>
    public void OpenWorldWindow(GameStage stage)
    {
        OpenWorldWindow(SettingHub.I.GameStage.GetPage(stage.Definition));
        UIWorldWindow.I?.ShowStage(stage);
    }

    public void OpenKingdomWindow()
    {
        if (IsBuilt(kingdomWindow)) UIKingdomWindow.Open(new UIKingdomRegistry(kingdomWindow.Owner));
    }

    public void OpenManagerWindow()
    {
        if (IsBuilt(managerWindow)) UIManagerWindow.Open(new UIManagerRegistry(managerWindow.Owner));
    }

    public void OpenShrineWindow(int? tabIndex = null)
    {
        if (IsBuilt(shrineWindow)) UIShrineWindow.Open(new UIShrineRegistry(shrineWindow.Owner, tabIndex));
    }

    public void OpenStoreWindow()
    {
        if (IsBuilt(storeWindow)) UIStoreWindow.Open(new UIStoreRegistry(storeWindow.Owner));
    }

    public void OpenStatusOverlay() => UIStatusOverlay.Open(new UIStatusRegistry(statusOverlay.Owner));

    public void OpenMenuOverlay() => UIMenuOverlay.Open(new UIMenuRegistry(menuOverlay.Owner));

    public void OpenOptionConfirmPopup(string title, string message, Action? confirmCallback) =>
        UIConfirmPopup.Open(new UIConfirmPopupRegistry(optionConfirmPopup.Owner, title, message, confirmCallback, null, false));

    public UIReviewThisGamePopup OpenReviewThisGamePopup() => UIReviewThisGamePopup.Open(new UIReviewThisGameRegistry(reviewThisGamePopup.Owner));

    /// <summary>Returns whether a screen has a template. If not, tells the player that the screen comes later.</summary>
    private bool IsBuilt(Component? template)
    {
        if (template == null) ShowUnderConstruction();
        return template != null;
    }

    private void ShowUnderConstruction() => UIMessageOverlay.ShowRefusal(underConstructionMsgKey);
}

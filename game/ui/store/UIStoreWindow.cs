namespace Stellan.Beta;

public readonly record struct UIStoreRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The menu's store: what is free today, packs, and trades for what the player has won.</summary>
public sealed class UIStoreWindow : AbstractUIWindowCanvas<UIStoreWindow, UIStoreRegistry>
{
    /// <summary>The tabs for the store's pages.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>The tabs for the kinds of packs.</summary>
    [Authored(Required = true)] public TabGroup packagesTabGroup;

    /// <summary>Opens the home screen.</summary>
    public override bool Escape()
    {
        SettingHub.I.UI.OpenToursWindow();
        return true;
    }

    public void OpenLoot() => SettingHub.I.UI.OpenLootPopup();

    public void OpenPass() => SettingHub.I.UI.OpenWaitingBattlepass(BattlepassType.AccountLevel);

    public void OpenArtifactPackage() => SettingHub.I.UI.OpenArtifactPackagePopup();

    public void OpenArenaStore() => SettingHub.I.UI.OpenArenaStorePopup();

    public void OpenRoguelikeStore() => SettingHub.I.UI.OpenRoguelikeStorePopup();

    public void OpenEventStore() => SettingHub.I.UI.OpenEventStorePopup();

    protected override void ConstructWindow() => launchAction += () =>
    {
        tabGroup.Select(0);
        packagesTabGroup.Select(0);
    };
}

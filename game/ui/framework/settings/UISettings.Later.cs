namespace Stellan.Beta;

// Screens that don't exist yet: the player reads that they come later. Each leaves this list with its feature.
public sealed partial class UISettings
{
    public void OpenItemDetailPopup(CharacterDefinition characterDefinition) => ShowUnderConstruction();

    public void OpenItemDetailPopup(Character character) => ShowUnderConstruction();

    public void OpenItemUpgradeDisplay(ItemUpgradeType upgradeType, Item? item = null) => ShowUnderConstruction();

    public void OpenArtifactDetailPopup(ItemDefinition artifactDefinition) => ShowUnderConstruction();

    public void OpenArtifactDetailPopup(Item artifact) => ShowUnderConstruction();

    public void OpenCollectibleDetailPopup(Collectible? collectible) => ShowUnderConstruction();

    public void OpenCurrencyDetailPopup(Currency currency) => ShowUnderConstruction();

    public void OpenLoadoutPopup(IReadOnlyList<string?> characterIds, Action<Loadout> onSelect) => ShowUnderConstruction();

    public void OpenTrialDetailDisplay(GameStageLevel stageLevel) => ShowUnderConstruction();

    public void OpenBattlepass2Display() => ShowUnderConstruction();

    /// <summary>A stage that no lane plays. Until it has a screen of its own, the player chooses the lane that goes there.</summary>
    public AbstractUICanvas? OpenDungeonDetailPopup(GameStage gameStage)
    {
        OpenGameSlotSelectDisplay(gameStage);
        return null;
    }

    /// <summary>Lets the player choose a group.</summary>
    public AbstractUICanvas? OpenGroupsPopup() => null;

    /// <summary>Lets the player choose a name.</summary>
    public AbstractUICanvas? OpenNicknamePopup(string message) => null;

    /// <summary>As above, without a way out.</summary>
    public AbstractUICanvas? OpenNicknameTutorialPopup(string message) => null;

    public AbstractUICanvas? OpenPortraitPopup() => null;

    /// <summary>Spends one ticket on a character of the tier.</summary>
    public void OpenCharacterPickPopup(Tier tier, string currencyId) => ShowUnderConstruction();

    private void ShowUnderConstruction() => UIMessageOverlay.ShowRefusal(underConstructionMsgKey);
}

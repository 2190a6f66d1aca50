namespace Stellan.Beta;

/// <summary>Events that can start an offer.</summary>
public enum PopupConditionType
{
    None = -1,
    CharacterCreate = 0,
    CharacterUpgrade = 10,
    GameStageUnlock = 100,
    GameStageDefeat = 102,
    GameSlotSetStage = 110,
}

/// <summary>A product that is offered for a limited time.</summary>
public sealed class PopupAsset : AbstractAsset
{
    /// <summary>Whether an offer starts from time to time or because of something that the player does.</summary>
    public enum PopupType
    {
        Generic = 0,
        Dynamic = 1,
    }

    /// <summary>
    /// Version of the offer: a number, or the title-data key of a number. When it changes, the offer is available to all players again.
    /// </summary>
    [Authored] public string version = "0";

    /// <summary>How the offer starts.</summary>
    [Authored] public PopupType type;

    /// <summary>Duration in hours of the first time that the offer runs, and of later times.</summary>
    [Authored(Min = 1)] public int duration = 24, returnDuration = 24;

    /// <summary>
    /// Time in minutes before the end from which the offer is marked as ending soon, for the first time that it runs and for later times.
    /// </summary>
    [Authored] public int warningDuration = 60, returnWarningDuration = 60;

    /// <summary>Condition for the offer's start.</summary>
    [Authored] public AbstractPopupConditionData condition = new NonePopupConditionData();

    /// <summary>The product.</summary>
    [Authored(Required = true)] public ProductAsset product;

    /// <summary>Template of the offer's card in the list.</summary>
    [Authored(Required = true)] public Lazy<UIPopupListDisplayGroupItem?> cardTemplate;

    /// <summary>Template of the offer's own popup.</summary>
    [Authored(Required = true)] public Lazy<UIPopupDetailPopup?> canvasTemplate;

    /// <summary>The small and the large picture.</summary>
    [Authored] public Sprite? icon, image;

    /// <summary>Colours of the card's heading and background.</summary>
    [Authored] public Colour headerColor = Colour.White, bodyColor = Colour.White;

    /// <summary>Text keys of the name and the description.</summary>
    [Authored, TextKey] public string nameKey = "", descriptionKey = "";

    public override string ID => Id;

    public PopupAssetInstance GetAssetInstance() => new(this);
}

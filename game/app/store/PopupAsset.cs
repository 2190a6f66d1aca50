namespace Stellan.Beta;

/// <summary>What starts an offer.</summary>
public enum PopupConditionType
{
    None = -1,
    CharacterCreate = 0,
    CharacterUpgrade = 10,
    GameStageUnlock = 100,
    GameStageDefeat = 102,
    GameSlotSetStage = 110,
}

/// <summary>A product that is offered for a while.</summary>
public sealed class PopupAsset : AbstractAsset
{
    /// <summary>When an offer comes: with time, or by what the player does.</summary>
    public enum PopupType
    {
        Generic = 0,
        Dynamic = 1,
    }

    /// <summary>Another number offers it to everyone anew; also the title-data key of that number.</summary>
    [Authored] public string version = "0";

    /// <summary>When it comes.</summary>
    [Authored] public PopupType type;

    /// <summary>Hours that it runs: the first time, and later.</summary>
    [Authored(Min = 1)] public int duration = 24, returnDuration = 24;

    /// <summary>Minutes before its end from which on it is about to go: the first time, and later.</summary>
    [Authored] public int warningDuration = 60, returnWarningDuration = 60;

    /// <summary>What has to happen for the offer to begin.</summary>
    [Authored] public AbstractPopupConditionData condition = new NonePopupConditionData();

    /// <summary>What is sold while it lasts.</summary>
    [Authored(Required = true)] public ProductAsset product;

    /// <summary>How it looks in the list.</summary>
    [Authored(Required = true)] public Lazy<UIPopupListDisplayGroupItem?> cardTemplate;

    /// <summary>How it looks by itself.</summary>
    [Authored(Required = true)] public Lazy<UIPopupDetailPopup?> canvasTemplate;

    /// <summary>A small and a large picture.</summary>
    [Authored] public Sprite? icon, image;

    /// <summary>Colours of the offer's card: its heading and its ground.</summary>
    [Authored] public Colour headerColor = Colour.White, bodyColor = Colour.White;

    /// <summary>Text keys of its name and of a sentence about it.</summary>
    [Authored, TextKey] public string nameKey = "", descriptionKey = "";

    public override string ID => Id;

    public PopupAssetInstance GetAssetInstance() => new(this);
}

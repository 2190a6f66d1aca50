namespace Stellan.Beta;

/// <summary>One goal of the chain that leads the player through the game.</summary>
public sealed class GuideAsset : AbstractAsset
{
    /// <summary>Its place in the chain, from 0.</summary>
    [Authored] public int index;

    /// <summary>Names of goals that are gone: who stood there goes on here.</summary>
    [Authored] public string[] formerly = [];

    /// <summary>What is to be done, what it pays and what it opens.</summary>
    [Authored] public GuideSpecData spec = new();

    /// <summary>Its title, its words and who asks for it.</summary>
    [Authored] public GuideDecorationData decoration = new();

    public override string ID => Id;

    public GuideAssetInstance GetAssetInstance() => new(this);
}

/// <summary>What a goal asks for, what it pays and what it opens.</summary>
public sealed class GuideSpecData
{
    /// <summary>A lesson, an exercise or a task.</summary>
    [Authored] public ContentCategory category;

    /// <summary>Which lesson; of meaning to lessons only.</summary>
    [Authored] public TutorialType tutorialType;

    /// <summary>Which exercise; of meaning to exercises only.</summary>
    [Authored] public PracticeType practiceType;

    /// <summary>Which task; of meaning to tasks only.</summary>
    [Authored] public GuideType guideType;

    /// <summary>The details, of the kind that belongs to the type.</summary>
    [Authored(Required = true)] public AbstractGuideData data = new IntroductionTutorialGuideData();

    /// <summary>What it pays, if anything.</summary>
    [Authored] public CurrencyDefinition? rewardDefinition;

    /// <summary>How much of that reaching it pays.</summary>
    [Authored] public int rewardAmount;

    /// <summary>The goal after it; none after the last.</summary>
    [Authored] public GuideAsset? next;

    /// <summary>Reaching it opens the lane below.</summary>
    [Authored] public bool isGameSlotUnlock;

    /// <summary>The lane that opens; counts only with isGameSlotUnlock.</summary>
    [Authored] public GameSlotDefinition? gameSlot;

    /// <summary>Reaching it opens the stage below.</summary>
    [Authored] public bool isGameStageUnlock;

    /// <summary>The stage that opens; counts only with isGameStageUnlock.</summary>
    [Authored] public GameStageDefinition? gameStage;

    /// <summary>The last of its levels that opens with it, from 0, where a victory doesn't open the next.</summary>
    [Authored(Min = 0)] public int gameStageLevel;

    /// <summary>Reaching it opens the feature below, or closes it.</summary>
    [Authored] public bool isUIUnlock;

    /// <summary>Off, the feature closes instead.</summary>
    [Authored] public bool isUIUnlockValue = true;

    /// <summary>The feature that is meant; counts only with isUIUnlock.</summary>
    [Authored] public UILockType uiUnlockType;

    /// <summary>Reaching it releases the tale below.</summary>
    [Authored] public bool isDialogueUnlock;

    /// <summary>The tale that can be read from then on; counts only with isDialogueUnlock.</summary>
    [Authored] public DialogueAsset? dialogue;

    /// <summary>From then on stamp cards, notices and events open by themselves.</summary>
    [Authored] public bool isStampUnlock;

    /// <summary>The type's own name, as saved games and reports know it.</summary>
    public string TypeId => category switch
    {
        ContentCategory.Guide => guideType.ToString(),
        ContentCategory.Practice => practiceType.ToString(),
        _ => tutorialType.ToString(),
    };

    /// <summary>The name of the class that the details must have.</summary>
    internal string DataName => category switch
    {
        ContentCategory.Guide => $"{guideType}GuideData",
        ContentCategory.Practice => $"{practiceType}GuideData",
        _ => $"{tutorialType}TutorialGuideData",
    };
}

/// <summary>The words of a goal.</summary>
public sealed class GuideDecorationData
{
    /// <summary>Text key: what is to be done.</summary>
    [Authored, TextKey] public string titleKey = "";

    /// <summary>Text key: why, or how.</summary>
    [Authored, TextKey] public string descriptionKey = "";

    /// <summary>Text key: why one can't be led there now.</summary>
    [Authored, TextKey] public string errorKey = "";

    /// <summary>The picture of whoever asks for it, beside the goal's words.</summary>
    [Authored(Required = true)] public Sprite face;
}

/// <summary>The details of a goal, as they are authored.</summary>
public abstract class AbstractGuideData
{
    /// <summary>Nothing brings it nearer today: its keys or tickets are used up, or it lasts for weeks or comes by itself.</summary>
    public virtual bool IsSpent => IsOutOfKeys;

    /// <summary>It costs a key or a ticket, and the day's are used up, those for an advert too.</summary>
    public virtual bool IsOutOfKeys => false;

    /// <summary>Text key: what comes then with the new day.</summary>
    public virtual string TomorrowKey => "Guide.Tomorrow";

    /// <summary>What watches over the goal while it is the player's.</summary>
    public abstract AbstractGuide GetScript(GuideAssetInstance instance);
}

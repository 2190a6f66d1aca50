namespace Stellan.Beta;

/// <summary>One goal of the chain that leads the player through the game.</summary>
public sealed class GuideAsset : AbstractAsset
{
    /// <summary>Position in the chain, from 0.</summary>
    [Authored] public int index;

    /// <summary>Ids of removed goals. Players who had reached one of them continue with this goal.</summary>
    [Authored] public string[] formerly = [];

    /// <summary>What has to be done, the reward and what is unlocked.</summary>
    [Authored] public GuideSpecData spec = new();

    /// <summary>The title, the description and the character who asks for it.</summary>
    [Authored] public GuideDecorationData decoration = new();

    public override string ID => Id;

    public GuideAssetInstance GetAssetInstance() => new(this);
}

/// <summary>What a goal asks for, its reward and what it unlocks.</summary>
public sealed class GuideSpecData
{
    /// <summary>Whether the goal is a lesson, an exercise or a task.</summary>
    [Authored] public ContentCategory category;

    /// <summary>The type of a lesson; ignored for other goals.</summary>
    [Authored] public TutorialType tutorialType;

    /// <summary>The type of an exercise; ignored for other goals.</summary>
    [Authored] public PracticeType practiceType;

    /// <summary>The type of a task; ignored for other goals.</summary>
    [Authored] public GuideType guideType;

    /// <summary>The details. Their class has to belong to the type.</summary>
    [Authored(Required = true)] public AbstractGuideData data = new IntroductionTutorialGuideData();

    /// <summary>Currency of the reward; none if left out.</summary>
    [Authored] public CurrencyDefinition? rewardDefinition;

    /// <summary>Amount of the reward.</summary>
    [Authored] public int rewardAmount;

    /// <summary>The next goal; none after the last one.</summary>
    [Authored] public GuideAsset? next;

    /// <summary>Whether the goal unlocks <see cref="gameSlot"/>.</summary>
    [Authored] public bool isGameSlotUnlock;

    /// <summary>The lane that is unlocked if <see cref="isGameSlotUnlock"/> is set.</summary>
    [Authored] public GameSlotDefinition? gameSlot;

    /// <summary>Whether the goal unlocks <see cref="gameStage"/>.</summary>
    [Authored] public bool isGameStageUnlock;

    /// <summary>The stage that is unlocked if <see cref="isGameStageUnlock"/> is set.</summary>
    [Authored] public GameStageDefinition? gameStage;

    /// <summary>
    /// Last level, from 0, that is unlocked with the stage. Used for stages in which a victory doesn't unlock the next level.
    /// </summary>
    [Authored(Min = 0)] public int gameStageLevel;

    /// <summary>Whether the goal unlocks or locks <see cref="uiUnlockType"/>.</summary>
    [Authored] public bool isUIUnlock;

    /// <summary>Whether the feature is unlocked; if false, it is locked instead.</summary>
    [Authored] public bool isUIUnlockValue = true;

    /// <summary>The feature that is changed if <see cref="isUIUnlock"/> is set.</summary>
    [Authored] public UILockType uiUnlockType;

    /// <summary>Whether the goal unlocks <see cref="dialogue"/>.</summary>
    [Authored] public bool isDialogueUnlock;

    /// <summary>The tale that is unlocked if <see cref="isDialogueUnlock"/> is set.</summary>
    [Authored] public DialogueAsset? dialogue;

    /// <summary>Whether stamp cards, notices and events open automatically from then on.</summary>
    [Authored] public bool isStampUnlock;

    /// <summary>Name of the type, as used in saves and reports.</summary>
    public string TypeId => category switch
    {
        ContentCategory.Guide => guideType.ToString(),
        ContentCategory.Practice => practiceType.ToString(),
        _ => tutorialType.ToString(),
    };

    /// <summary>Name of the class that the details must have.</summary>
    internal string DataName => category switch
    {
        ContentCategory.Guide => $"{guideType}GuideData",
        ContentCategory.Practice => $"{practiceType}GuideData",
        _ => $"{tutorialType}TutorialGuideData",
    };
}

/// <summary>Texts and picture of a goal.</summary>
public sealed class GuideDecorationData
{
    /// <summary>Text key of what has to be done.</summary>
    [Authored, TextKey] public string titleKey = "";

    /// <summary>Text key of the reason or the way to do it.</summary>
    [Authored, TextKey] public string descriptionKey = "";

    /// <summary>Text key of the reason why the player can't be led to the goal now.</summary>
    [Authored, TextKey] public string errorKey = "";

    /// <summary>Picture of the character who asks for it, next to the goal's texts.</summary>
    [Authored(Required = true)] public Sprite face;
}

/// <summary>The authored details of a goal.</summary>
public abstract class AbstractGuideData
{
    /// <summary>
    /// Whether the player can't do any more for the goal today: the keys or tickets are used up, or the goal takes weeks or is met without
    /// the player's help.
    /// </summary>
    public virtual bool IsSpent => IsOutOfKeys;

    /// <summary>Whether the goal needs keys or tickets and those of the day are used up, including those that adverts give.</summary>
    public virtual bool IsOutOfKeys => false;

    /// <summary>Text key of what the next day brings in that case.</summary>
    public virtual string TomorrowKey => "Guide.Tomorrow";

    /// <summary>Creates the logic of the goal.</summary>
    public abstract AbstractGuide GetScript(GuideAssetInstance instance);
}

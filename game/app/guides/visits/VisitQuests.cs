namespace Stellan.Alpha;

/// <summary>The first time in a world.</summary>
public sealed class DimensionEnterTutorialQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>The world that is entered, by its number on the map.</summary>
    [Authored(Min = 0)] public int dimensionIndex;

    /// <summary>The lines that are said there, once.</summary>
    [Authored] public List<Dialogue> dialogue = [];

    public override AbstractQuest GetScript() => new DimensionEnterTutorialQuest(this);
}

public sealed class DimensionEnterTutorialQuest(DimensionEnterTutorialQuestAsset asset) : AbstractVisitQuest(asset)
{
    protected override void Watch() => SayAt<GameStageDimensionChangeComplete>(asset.dialogue, e => e.dimensionIndex == asset.dimensionIndex);
}

/// <summary>The first look at one way to make arms.</summary>
public sealed class EquipmentShrineSelectTutorialQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>The way to make arms whose page is opened.</summary>
    [Authored] public UIEquipmentShrineType type;

    /// <summary>The lines that are said there, once.</summary>
    [Authored] public List<Dialogue> dialogue = [];

    public override AbstractQuest GetScript() => new EquipmentShrineSelectTutorialQuest(this);
}

public sealed class EquipmentShrineSelectTutorialQuest(EquipmentShrineSelectTutorialQuestAsset asset) : AbstractVisitQuest(asset)
{
    protected override void Watch() => SayAt<UIEquipmentShrineSelect>(asset.dialogue, e => e.type == asset.type);
}

/// <summary>The first look at one way to upgrade items.</summary>
public sealed class ItemUpgradeTutorialQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>The upgrade whose page is opened.</summary>
    [Authored] public ItemUpgradeType upgradeType;

    /// <summary>The lines that are said there, once.</summary>
    [Authored] public List<Dialogue> dialogue = [];

    public override AbstractQuest GetScript() => new ItemUpgradeTutorialQuest(this);
}

public sealed class ItemUpgradeTutorialQuest(ItemUpgradeTutorialQuestAsset asset) : AbstractVisitQuest(asset)
{
    protected override void Watch()
    {
        SayAt<UICanvasLaunchFinish>(asset.dialogue, e => IsMeant(e.canvas));
        SayAt<UIUpgradePanelSelect>(asset.dialogue, e => IsMeant(e.canvas));
    }

    private bool IsMeant(AbstractUICanvas canvas) => canvas is UIItemUpgradeDisplay display && display.UpgradeType == asset.upgradeType;
}

/// <summary>The first look at one way to upgrade heroes.</summary>
public sealed class UpgradeTutorialQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>The upgrade whose page is opened.</summary>
    [Authored] public CharacterUpgradeType upgradeType;

    /// <summary>The lines that are said there, once.</summary>
    [Authored] public List<Dialogue> dialogue = [];

    public override AbstractQuest GetScript() => new UpgradeTutorialQuest(this);
}

public sealed class UpgradeTutorialQuest(UpgradeTutorialQuestAsset asset) : AbstractVisitQuest(asset)
{
    protected override void Watch()
    {
        SayAt<UICanvasLaunchFinish>(asset.dialogue, e => IsMeant(e.canvas));
        SayAt<UIUpgradePanelSelect>(asset.dialogue, e => IsMeant(e.canvas));
    }

    private bool IsMeant(AbstractUICanvas canvas) => canvas is UICharacterUpgradeDisplay display && display.UpgradeType == asset.upgradeType;
}

/// <summary>The first time before a certain trial.</summary>
public sealed class TrialDetailTutorialQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>The stage whose trial is looked at.</summary>
    [Authored(Required = true)] public GameStageDefinition stageDefinition;

    /// <summary>The trial's level, from 0.</summary>
    [Authored(Min = 0)] public int level;

    /// <summary>The lines that are said there, once.</summary>
    [Authored] public List<Dialogue> dialogue = [];

    public override AbstractQuest GetScript() => new TrialDetailTutorialQuest(this);
}

public sealed class TrialDetailTutorialQuest(TrialDetailTutorialQuestAsset asset) : AbstractVisitQuest(asset)
{
    protected override void Watch() => SayAt<UICanvasLaunchFinish>(asset.dialogue,
        e => e.canvas is UITrialDetailDisplay { StageLevel: var shown } && shown.StageId == asset.stageDefinition.Id && shown.StageLevel == asset.level);
}

/// <summary>Something has come true. What is said about it then doesn't hold it up.</summary>
public sealed class DialogueIndependentTutorialQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>What has to come true before anything is said.</summary>
    [Authored] public AbstractQuestConditionData condition = new AccountLevelQuestConditionData();

    /// <summary>What is said, once while the game runs.</summary>
    [Authored] public List<Dialogue> dialogue = [];

    public override AbstractQuest GetScript() => new DialogueIndependentQuest(this);
}

public sealed class DialogueIndependentQuest(DialogueIndependentTutorialQuestAsset asset) : AbstractVisitQuest(asset)
{
    private bool isSettled;

    public AbstractQuestCondition Condition { get; } = asset.condition.GetScript();

    protected override void Watch()
    {
        Condition.onValidate += Finish;
        Condition.onSettle += Settle;
        Condition.Initialize();
    }

    protected override void OnDeinitialize()
    {
        Condition.Deinitialize();
        Condition.onValidate -= Finish;
        Condition.onSettle -= Settle;
    }

    private void Settle()
    {
        if (isSettled) return;
        isSettled = true;
        SettingHub.I.UI.OpenDialogueOverlay(asset.dialogue, null, null);
    }
}

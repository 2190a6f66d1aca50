namespace Stellan.Alpha;

/// <summary>Says a few lines on the first visit to a world.</summary>
public sealed class DimensionEnterTutorialQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>Number of the world on the map.</summary>
    [Authored(Min = 0)] public int dimensionIndex;

    /// <summary>The lines.</summary>
    [Authored] public List<Dialogue> dialogue = [];

    public override AbstractQuest GetScript() => new DimensionEnterTutorialQuest(this);
}

public sealed class DimensionEnterTutorialQuest(DimensionEnterTutorialQuestAsset asset) : AbstractVisitQuest(asset)
{
    protected override void Watch() => SayAt<GameStageDimensionChangeComplete>(asset.dialogue, e => e.dimensionIndex == asset.dimensionIndex);
}

/// <summary>Says a few lines when a way of making items is opened for the first time.</summary>
public sealed class EquipmentShrineSelectTutorialQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>The way of making items.</summary>
    [Authored] public UIEquipmentShrineType type;

    /// <summary>The lines.</summary>
    [Authored] public List<Dialogue> dialogue = [];

    public override AbstractQuest GetScript() => new EquipmentShrineSelectTutorialQuest(this);
}

public sealed class EquipmentShrineSelectTutorialQuest(EquipmentShrineSelectTutorialQuestAsset asset) : AbstractVisitQuest(asset)
{
    protected override void Watch() => SayAt<UIEquipmentShrineSelect>(asset.dialogue, e => e.type == asset.type);
}

/// <summary>Says a few lines when a type of item upgrade is opened for the first time.</summary>
public sealed class ItemUpgradeTutorialQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>The type of upgrade.</summary>
    [Authored] public ItemUpgradeType upgradeType;

    /// <summary>The lines.</summary>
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

/// <summary>Says a few lines when a type of hero upgrade is opened for the first time.</summary>
public sealed class UpgradeTutorialQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>The type of upgrade.</summary>
    [Authored] public CharacterUpgradeType upgradeType;

    /// <summary>The lines.</summary>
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

/// <summary>Says a few lines when a certain trial is opened for the first time.</summary>
public sealed class TrialDetailTutorialQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>The trial's stage.</summary>
    [Authored(Required = true)] public GameStageDefinition stageDefinition;

    /// <summary>Index of the trial's level.</summary>
    [Authored(Min = 0)] public int level;

    /// <summary>The lines.</summary>
    [Authored] public List<Dialogue> dialogue = [];

    public override AbstractQuest GetScript() => new TrialDetailTutorialQuest(this);
}

public sealed class TrialDetailTutorialQuest(TrialDetailTutorialQuestAsset asset) : AbstractVisitQuest(asset)
{
    protected override void Watch() => SayAt<UICanvasLaunchFinish>(asset.dialogue,
        e => e.canvas is UITrialDetailDisplay { StageLevel: var shown } && shown.StageId == asset.stageDefinition.Id && shown.StageLevel == asset.level);
}

/// <summary>Says a few lines when a condition is met. Completed at once, without waiting for the end of the dialogue.</summary>
public sealed class DialogueIndependentTutorialQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>The condition.</summary>
    [Authored] public AbstractQuestConditionData condition = new AccountLevelQuestConditionData();

    /// <summary>The lines, which are said at most once per run.</summary>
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

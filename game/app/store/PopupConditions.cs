namespace Stellan.Beta;

/// <summary>Data of the condition for an offer's start.</summary>
public abstract class AbstractPopupConditionData
{
    /// <summary>Whether the offer can start only during certain goals.</summary>
    [Authored] public bool hasGuideRange;

    /// <summary>Indices of the first and the last of these goals.</summary>
    [Authored] public int minGuideIndex, maxGuideIndex;

    public virtual PopupConditionType Type => PopupConditionType.None;

    public abstract AbstractPopupCondition GetScript(PopupAssetInstance owner);
}

/// <summary>
/// Condition for an offer's start. Offers that depend on the player's actions are started by it, once. For all others, it only says whether
/// they can start.
/// </summary>
public abstract class AbstractPopupCondition(PopupAssetInstance owner, AbstractPopupConditionData data) : AbstractModule<PopupAssetInstance>(owner)
{
    public bool IsValid
    {
        get
        {
            if (Owner is { PopupType: PopupAsset.PopupType.Dynamic, InvokeCount: > 0 }) return false;
            return IsInGuideRange() && Check();
        }
    }

    /// <summary>Whether the condition is also checked at the start of the game, because it may already be met.</summary>
    protected virtual bool LooksAtStart => true;

    public override void Initialize()
    {
        if (Owner.PopupType != PopupAsset.PopupType.Dynamic) return;
        if (LooksAtStart) LookOn<ServerTimeInitializedEvent>(static e => !e.ByFocus);
        Watch();
    }

    protected abstract bool Check();

    /// <summary>Subscribes to the messages after which the condition can be met.</summary>
    protected abstract void Watch();

    protected void LookOn<T>(Func<T, bool> isMeant) => Listen<T>(message =>
    {
        if (!isMeant(message) || !IsValid) return false;
        Owner.Validate();
        return true;
    });

    private bool IsInGuideRange() =>
        !data.hasGuideRange || (ProjectManager.I.Guide.Current is { } guide && guide.assetIndex >= data.minGuideIndex && guide.assetIndex <= data.maxGuideIndex);
}

/// <summary>No condition: the offer starts from time to time.</summary>
public sealed class NonePopupConditionData : AbstractPopupConditionData
{
    public override AbstractPopupCondition GetScript(PopupAssetInstance owner) => new NonePopupCondition(owner, this);
}

public sealed class NonePopupCondition(PopupAssetInstance owner, NonePopupConditionData data) : AbstractPopupCondition(owner, data)
{
    protected override bool LooksAtStart => false;

    protected override bool Check() => true;

    protected override void Watch() { }
}

/// <summary>Data of an offer that is about a hero.</summary>
public abstract class AbstractCharacterPopupConditionData : AbstractPopupConditionData
{
    /// <summary>The hero, who is shown on the offer's card.</summary>
    [Authored(Required = true)] public CharacterDefinition character;

    /// <summary>The grade that is required, or at which the hero is shown.</summary>
    [Authored] public int grade = 2;
}

public abstract class AbstractCharacterPopupCondition(PopupAssetInstance owner, AbstractCharacterPopupConditionData data) : AbstractPopupCondition(owner, data)
{
    public string characterId => data.character.Id;

    public int grade => data.grade;

    protected Character? Character => CharacterFactory.Instance.Instances.GetValueOrDefault(characterId);
}

/// <summary>Condition: the player has got the hero.</summary>
public sealed class CharacterCreatePopupConditionData : AbstractCharacterPopupConditionData
{
    public override PopupConditionType Type => PopupConditionType.CharacterCreate;

    public override AbstractPopupCondition GetScript(PopupAssetInstance owner) => new CharacterCreatePopupCondition(owner, this);
}

public sealed class CharacterCreatePopupCondition(PopupAssetInstance owner, CharacterCreatePopupConditionData data) : AbstractCharacterPopupCondition(owner, data)
{
    protected override bool Check() => Character != null;

    protected override void Watch() => LookOn<UICanvasDeactivateFinish>(static e => e.canvas is UIGrantOverlay);
}

/// <summary>Condition: the hero has reached the grade.</summary>
public sealed class CharacterUpgradePopupConditionData : AbstractCharacterPopupConditionData
{
    public override PopupConditionType Type => PopupConditionType.CharacterUpgrade;

    public override AbstractPopupCondition GetScript(PopupAssetInstance owner) => new CharacterUpgradePopupCondition(owner, this);
}

public sealed class CharacterUpgradePopupCondition(PopupAssetInstance owner, CharacterUpgradePopupConditionData data) : AbstractCharacterPopupCondition(owner, data)
{
    protected override bool Check() => Character is { } character && character.Grade >= grade;

    protected override void Watch() => LookOn<UICanvasDeactivateFinish>(static e => e.canvas is UIUpgradeOverlay);
}

/// <summary>Condition: the stage has been unlocked.</summary>
public sealed class GameStageUnlockPopupConditionData : AbstractPopupConditionData
{
    /// <summary>The stage.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    public override PopupConditionType Type => PopupConditionType.GameStageUnlock;

    public override AbstractPopupCondition GetScript(PopupAssetInstance owner) => new GameStageUnlockPopupCondition(owner, this);
}

public sealed class GameStageUnlockPopupCondition(PopupAssetInstance owner, GameStageUnlockPopupConditionData data) : AbstractPopupCondition(owner, data)
{
    protected override bool Check() => GameStageFactory.Instance.Instances[data.gameStage.Id].IsUnlocked;

    protected override void Watch() => LookOn<GameStageUnlockedEvent>(e => e.GameStageId == data.gameStage.Id);
}

/// <summary>Condition: a trial was lost.</summary>
public sealed class GameStageDefeatPopupConditionData : AbstractPopupConditionData
{
    /// <summary>The stages whose trials count.</summary>
    [Authored] public GameStageDefinition[] stages = [];

    public override PopupConditionType Type => PopupConditionType.GameStageDefeat;

    public override AbstractPopupCondition GetScript(PopupAssetInstance owner) => new GameStageDefeatPopupCondition(owner, this);
}

public sealed class GameStageDefeatPopupCondition(PopupAssetInstance owner, GameStageDefeatPopupConditionData data) : AbstractPopupCondition(owner, data)
{
    protected override bool LooksAtStart => false;

    protected override bool Check() => true;

    protected override void Watch()
    {
        LookOn<UITrialResultPopupRequested>(e => !e.isVictory && IsMeant(e.stageId));
        // Lanes fight the trials of their lands without the trial's own screen.
        LookOn<GameSlotPlayEndedEvent>(e => e is { IsVictory: false, GameStageLevel: { BossVariantCount: > 0 } level } && IsMeant(level.StageId)
            && GameSlotFactory.Instance.Instances.GetValueOrDefault(e.GameSlotId) is { Definition.isPersistent: true });
    }

    private bool IsMeant(string stageId) => Array.Exists(data.stages, s => s.Id == stageId);
}

/// <summary>Condition: a lane fights on the stage, or the stage has been cleared.</summary>
public sealed class GameSlotSetStagePopupConditionData : AbstractPopupConditionData
{
    /// <summary>The stage.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    public override PopupConditionType Type => PopupConditionType.GameSlotSetStage;

    public override AbstractPopupCondition GetScript(PopupAssetInstance owner) => new GameSlotSetStagePopupCondition(owner, this);
}

public sealed class GameSlotSetStagePopupCondition(PopupAssetInstance owner, GameSlotSetStagePopupConditionData data) : AbstractPopupCondition(owner, data)
{
    protected override bool Check() => GameStageFactory.Instance.Instances[data.gameStage.Id] is { HasSlot: true } or { IsCleared: true };

    protected override void Watch() => LookOn<GameSlotSetStageEvent>(e => e.GameStageId == data.gameStage.Id);
}

/// <summary>Condition: a level of the stage has been won.</summary>
public sealed class GameStageLevelClearPopupConditionData : AbstractPopupConditionData
{
    /// <summary>The stage.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    /// <summary>Index of the level.</summary>
    [Authored] public int level;

    public override AbstractPopupCondition GetScript(PopupAssetInstance owner) => new GameStageLevelClearPopupCondition(owner, this);
}

public sealed class GameStageLevelClearPopupCondition(PopupAssetInstance owner, GameStageLevelClearPopupConditionData data) : AbstractPopupCondition(owner, data)
{
    protected override bool Check() => GameStageFactory.Instance.Instances[data.gameStage.Id].LevelCleared >= data.level;

    protected override void Watch() => LookOn<GameStageLevelClearedChangedEvent>(e => e.GameStageId == data.gameStage.Id && e.GameStageLevelCleared == data.level);
}

/// <summary>Condition: a goal has been completed.</summary>
public sealed class GuideCompletePopupConditionData : AbstractPopupConditionData
{
    /// <summary>The goal. Its reward has to be taken, too.</summary>
    [Authored(Required = true)] public GuideAsset guide;

    public override AbstractPopupCondition GetScript(PopupAssetInstance owner) => new GuideCompletePopupCondition(owner, this);
}

public sealed class GuideCompletePopupCondition(PopupAssetInstance owner, GuideCompletePopupConditionData data) : AbstractPopupCondition(owner, data)
{
    protected override bool LooksAtStart => false;

    protected override bool Check() => true;

    protected override void Watch() => LookOn<GuideComplete>(e => e.assetID == data.guide.ID);
}

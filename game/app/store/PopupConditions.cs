namespace Stellan.Beta;

/// <summary>What starts an offer.</summary>
public abstract class AbstractPopupConditionData
{
    /// <summary>It only comes while certain guides run.</summary>
    [Authored] public bool hasGuideRange;

    /// <summary>The first and the last of them, counted from 0.</summary>
    [Authored] public int minGuideIndex, maxGuideIndex;

    public virtual PopupConditionType Type => PopupConditionType.None;

    public abstract AbstractPopupCondition GetScript(PopupAssetInstance owner);
}

/// <summary>
/// Starts an offer that follows from what the player does, once in its life. For other offers it only says whether they
/// may come.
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

    /// <summary>Looks at the start, too: what already holds needs no message.</summary>
    protected virtual bool LooksAtStart => true;

    public override void Initialize()
    {
        if (Owner.PopupType != PopupAsset.PopupType.Dynamic) return;
        if (LooksAtStart) LookOn<ServerTimeInitializedEvent>(static e => !e.ByFocus);
        Watch();
    }

    protected abstract bool Check();

    /// <summary>Listens to what may start it.</summary>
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

/// <summary>Nothing does: it comes with time.</summary>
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

/// <summary>An offer about a hero.</summary>
public abstract class AbstractCharacterPopupConditionData : AbstractPopupConditionData
{
    /// <summary>The hero whom the offer is about; its card shows him.</summary>
    [Authored(Required = true)] public CharacterDefinition character;

    /// <summary>The grade that is asked for, or at which the hero is shown.</summary>
    [Authored] public int grade = 2;
}

public abstract class AbstractCharacterPopupCondition(PopupAssetInstance owner, AbstractCharacterPopupConditionData data) : AbstractPopupCondition(owner, data)
{
    public string characterId => data.character.Id;

    public int grade => data.grade;

    protected Character? Character => CharacterFactory.Instance.Instances.GetValueOrDefault(characterId);
}

/// <summary>A hero has come.</summary>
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

/// <summary>A hero has risen to a grade.</summary>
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

/// <summary>A stage has opened.</summary>
public sealed class GameStageUnlockPopupConditionData : AbstractPopupConditionData
{
    /// <summary>The stage that has to open.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    public override PopupConditionType Type => PopupConditionType.GameStageUnlock;

    public override AbstractPopupCondition GetScript(PopupAssetInstance owner) => new GameStageUnlockPopupCondition(owner, this);
}

public sealed class GameStageUnlockPopupCondition(PopupAssetInstance owner, GameStageUnlockPopupConditionData data) : AbstractPopupCondition(owner, data)
{
    protected override bool Check() => GameStageFactory.Instance.Instances[data.gameStage.Id].IsUnlocked;

    protected override void Watch() => LookOn<GameStageUnlockedEvent>(e => e.GameStageId == data.gameStage.Id);
}

/// <summary>A trial was lost.</summary>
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
        // Lanes fight their lands' trials themselves.
        LookOn<GameSlotPlayEndedEvent>(e => e is { IsVictory: false, GameStageLevel: { BossVariantCount: > 0 } level } && IsMeant(level.StageId)
            && GameSlotFactory.Instance.Instances.GetValueOrDefault(e.GameSlotId) is { Definition.isPersistent: true });
    }

    private bool IsMeant(string stageId) => Array.Exists(data.stages, s => s.Id == stageId);
}

/// <summary>A lane fights in a stage, or has won it.</summary>
public sealed class GameSlotSetStagePopupConditionData : AbstractPopupConditionData
{
    /// <summary>The stage in which a lane has to fight.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    public override PopupConditionType Type => PopupConditionType.GameSlotSetStage;

    public override AbstractPopupCondition GetScript(PopupAssetInstance owner) => new GameSlotSetStagePopupCondition(owner, this);
}

public sealed class GameSlotSetStagePopupCondition(PopupAssetInstance owner, GameSlotSetStagePopupConditionData data) : AbstractPopupCondition(owner, data)
{
    protected override bool Check() => GameStageFactory.Instance.Instances[data.gameStage.Id] is { HasSlot: true } or { IsCleared: true };

    protected override void Watch() => LookOn<GameSlotSetStageEvent>(e => e.GameStageId == data.gameStage.Id);
}

/// <summary>A level of a stage was won.</summary>
public sealed class GameStageLevelClearPopupConditionData : AbstractPopupConditionData
{
    /// <summary>The stage whose level counts.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    /// <summary>The level, counted from 0.</summary>
    [Authored] public int level;

    public override AbstractPopupCondition GetScript(PopupAssetInstance owner) => new GameStageLevelClearPopupCondition(owner, this);
}

public sealed class GameStageLevelClearPopupCondition(PopupAssetInstance owner, GameStageLevelClearPopupConditionData data) : AbstractPopupCondition(owner, data)
{
    protected override bool Check() => GameStageFactory.Instance.Instances[data.gameStage.Id].LevelCleared >= data.level;

    protected override void Watch() => LookOn<GameStageLevelClearedChangedEvent>(e => e.GameStageId == data.gameStage.Id && e.GameStageLevelCleared == data.level);
}

/// <summary>A guide was followed to its end.</summary>
public sealed class GuideCompletePopupConditionData : AbstractPopupConditionData
{
    /// <summary>The goal that has to be reached, with its reward taken.</summary>
    [Authored(Required = true)] public GuideAsset guide;

    public override AbstractPopupCondition GetScript(PopupAssetInstance owner) => new GuideCompletePopupCondition(owner, this);
}

public sealed class GuideCompletePopupCondition(PopupAssetInstance owner, GuideCompletePopupConditionData data) : AbstractPopupCondition(owner, data)
{
    protected override bool LooksAtStart => false;

    protected override bool Check() => true;

    protected override void Watch() => LookOn<GuideComplete>(e => e.assetID == data.guide.ID);
}

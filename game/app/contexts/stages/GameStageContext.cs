namespace Stellan.DataBind;

/// <summary>A stage: either at its current level, which it follows, or at a fixed level.</summary>
public sealed class GameStageContext() : InstanceContext<GameStageContext, GameStage>(Table)
{
    private static class Part
    {
        public const int Stage = 1, Fee = 2, Lane = 4;
    }

    private static readonly ContextTable<GameStageContext> Table = new()
    {
        Constants =
        {
            { "Id", static c => c.ID },
            { "Icon", static c => c.Owned.Definition.Icon },
            { "NameKey", static c => c.Owned.Definition.NameKey },
            { "DescriptionKey", static c => c.Owned.Definition.DescKey },
            { "UnlockConditionKey", static c => c.Owned.Definition.UnlockConditionKey },
            { "NotUnlockedKey", static c => c.Owned.Definition.NotUnlockedKey },
            { "OccupiedKey", static c => c.Owned.Definition.OccupiedKey },
            { "AlreadySelectedKey", static c => c.Owned.Definition.AlreadySelectedKey },
            { "HasModifiers", static c => c._hasModifiers },
        },
        Values =
        {
            { "RecommendedBattleScore", Part.Stage, static c => c.Target.RecommendedBattleScore },
            { "BossCount", Part.Stage, static c => c.Target.BossVariantCount },
            { "IsUnlocked", Part.Stage, static c => c.Owned.IsUnlocked },
            { "IsCleared", Part.Stage, static c => c.Owned.IsCleared },
            { "IsConquered", Part.Stage, static c => c.Owned.IsConquered },
            { "ProgressCurrent", Part.Stage, static c => c.Owned.LevelMax },
            { "ProgressTotal", Part.Stage, static c => c.Owned.Definition.LevelLimit },
            { "ProgressNormal", Part.Stage, static c => c.Progress },
            { "LevelReached", Part.Stage, static c => c.Owned.LevelAhead + 1 },
            { "LevelsWon", Part.Stage, static c => c.Owned.LevelCleared + 1 },
            { "LevelToCollect", Part.Stage, static c => c.Target.GetLevelToCollect().StageLevel + 1 },
            { "ClearCount", Part.Stage, static c => c.Owned.ClearCount },
            { "DefeatCount", Part.Stage, static c => c.Owned.DefeatCount },
            { "StageLevelId", Part.Stage, static c => c.Target.StageId },
            { StageLevelEntries.Level, Part.Stage, static c => c.TargetStageLevel },
            { "EnteringFeeLimit", Part.Stage, static c => c.Target.HasEnteringFee() ? SettingHub.I.GameStage.sectorFeeLimit : 0 },
            { "HasEnoughFee", Part.Stage | Part.Fee, static c => c.Target.HasEnteringFee() && c.Target.EnoughEnteringFee() },
            { "EntersByAdvert", Part.Stage | Part.Fee, static c => c.EntersByAdvert },
            { StageLevelEntries.Trial("StageUnlock"), Part.Stage, static c => c._position.UnlockTrial },
            { StageLevelEntries.Trial("StageProgress"), Part.Stage, static c => c._position.ProgressTrial },
            { StageLevelEntries.Trial("StageConquer"), Part.Stage, static c => c.Owned.IsConquered ? null : c._position.ConquerTrial },
            { "StageState", Part.Stage | Part.Lane, static c => c.GetState() },
            { "HasSlot", Part.Stage, static c => c.Owned.HasSlot },
            { "SlotNameKey", Part.Stage, static c => c.Owned.Slot?.Definition.NameKey ?? "" },
        },
        Actions =
        {
            { "OpenSlotSelect", static c => SettingHub.I.UI.OpenGameSlotSelectDisplay(c.Owned) },
            { "OpenTrialDetail", static c => c.OpenTrialDetail() },
        },
    };

    private readonly StagePosition _position = new();
    private bool _hasModifiers;

    public GameStageLevel? TargetStageLevel => _position.Level;

    private GameStageLevel Target => TargetStageLevel!;

    /// <summary>Progress towards the last level, from 0 to 1. A stage with a single level has 1 when it has been cleared.</summary>
    private float Progress => Owned.Definition.LevelLimit is > 0 and var last ? Owned.LevelMax / (float)last : Owned.IsCleared ? 1 : 0;

    /// <summary>Whether the player has no key left but can watch an advert instead.</summary>
    private bool EntersByAdvert => !Target.EnoughEnteringFee() && AdvertKey is { } key && CurrencyTools.IsConsumable(key, 1);

    private CurrencyDefinition? AdvertKey => SettingHub.I.GameStage.TryGetAdvertisementFee(Target, out var key) ? key : null;

    /// <summary>Shows the stage's current level and follows its changes.</summary>
    public override void Initialize(GameStage stage)
    {
        Initialize(stage, stage.LevelIndex);
        Listen<GameStageSaveDataChangedEvent>(e => OnStageChanged(e.GameStageId));
        Listen<GameStageRuntimeDataChangedEvent>(e => OnStageChanged(e.GameStageId));
        Listen<GameSlotSaveDataChangedEvent>(e => OnLaneChanged(e.GameSlotId));
        Listen<GameSlotPlayStartedEvent>(e => OnLaneChanged(e.GameSlotId));
        Listen<GameSlotPlayStoppedEvent>(e => OnLaneChanged(e.GameSlotId));
    }

    /// <summary>Shows a fixed level. Follows only the player's currencies.</summary>
    public void Initialize(GameStage stage, int levelIndex)
    {
        Instance = stage;
        _position.MoveTo(stage, levelIndex);
        _hasModifiers = Target.HasModifiers;
        Refresh(Part.Stage);
        Listen<CurrencySaveDataChangedEvent>(OnCurrencyChanged);
    }

    private string GetState()
    {
        if (!Owned.IsUnlocked || !Target.IsLevelUnlocked()) return "StageLocked";
        if (Owned.IsConquered) return "Conquered";
        if (Owned.Slot is not { } slot) return "NoSlot";
        if (!slot.IsUnlocked) return "SlotLocked";
        if (!slot.HasCharacters) return "NoCharacters";
        return slot.HasManager ? "Conquering" : "StandBy";
    }

    public void OpenTrialDetail()
    {
        if (Target.HasPermission()) SettingHub.I.UI.OpenTrialDetailDisplay(Target);
        else UIMessageOverlay.ShowMessage(MessageType.System, Target.GetPermissionMessage(), "");
    }

    private bool OnStageChanged(string id)
    {
        if (id != ID) return false;
        _position.MoveTo(Owned, Owned.LevelIndex);
        Refresh(Part.Stage);
        return true;
    }

    /// <summary>Updates the state when the stage's lane has changed. Its heroes can change without a change of the stage.</summary>
    private bool OnLaneChanged(string slotId)
    {
        if (slotId != Owned.Slot?.Id) return false;
        Refresh(Part.Lane);
        return true;
    }

    private bool OnCurrencyChanged(CurrencySaveDataChangedEvent e)
    {
        var fee = Target.enteringFee;
        if (!fee.HasEnteringFee || (fee.Currency!.Id != e.CurrencyId && AdvertKey?.Id != e.CurrencyId)) return false;
        Refresh(Part.Fee);
        return true;
    }
}

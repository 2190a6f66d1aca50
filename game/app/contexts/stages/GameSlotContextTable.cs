namespace Stellan.DataBind;

public sealed partial class GameSlotContext
{
    private static readonly ContextTable<GameSlotContext> Table = new()
    {
        Constants =
        {
            { "Id", static c => c.ID },
            { "NameKey", static c => c.Owned.Definition.NameKey },
            { "Number", static c => SettingHub.I.GameSlot.GetTourNumber(c.ID) },
            { "DescriptionKey", static c => c.Owned.Definition.DescKey },
            { "UnlockConditionKey", static c => c.Owned.Definition.UnlockConditionKey },
            { "NotUnlockedMessageKey", static c => c.Owned.Definition.NotUnlockedKey },
            { "NoStageMessageKey", static c => c.Owned.Definition.NoStageKey },
            { "NoCharacterMessageKey", static c => c.Owned.Definition.NoCharacterKey },
            { "AlreadySelectedMessageKey", static c => c.Owned.Definition.AlreadySelectedKey },
        },
        Values =
        {
            { "DamageTotal", static c => c.Owned.DamageTotal },
            { "HealTotal", static c => c.Owned.HealTotal },
            { "IsUnlocked", static c => c.Owned.IsUnlocked },
            { "HasCharacters", static c => c.Owned.HasCharacters },
            { "CharacterIds", static c => c.Owned.CharacterIds },
            { "HasEmptySlot", static c => c.Owned.HasEmptySlot },
            { "LacksHeroes", static c => c.Owned.HasEmptySlot && !CharacterFactory.Instance.HasFree },
            { "BattleLevel", static c => c.Owned.SumUp(static character => character.Level + 1) },
            { "BattleScore", static c => c.Progress.BattleScore },

            { "HasStage", static c => c.TargetStage != null },
            { "StageId", static c => c.TargetStage?.Id ?? "" },
            { "StageIcon", static c => c.TargetStage?.Definition.Icon },
            { "StageNameKey", static c => c.TargetStage?.Definition.NameKey ?? "" },
            { "StageDescriptionKey", static c => c.TargetStage?.Definition.DescKey ?? "" },
            { "StageBurnt", static c => c.Progress.CountBurnt(c.TargetStageLevel) },
            { "StageBattleScore", static c => c.Progress.ScoreAt(c.TargetStageLevel) },
            { "StageBattleScoreColour", static c => LaneProgressEntries.ColourAt(c.Progress, c.TargetStageLevel) },
            { "StageRecommendedBattleScore", static c => c.TargetStageLevel?.RecommendedBattleScore ?? 0 },
            { "StageBossCount", static c => c.TargetStageLevel?.BossVariantCount ?? 0 },
            { "UseRewardCounter", static c => c.TargetStage?.Definition.useRewardCounter == true },
            { "UseDamageMeter", static c => c.TargetStage?.Definition.useDamageMeter == true },
            { "UseBossEncounterDirections", static c => c.TargetStage?.Definition.useBossEncounterDirections == true },
            { "UseVictoryDirections", static c => c.TargetStage?.Definition.useVictoryDirections == true },
            { "UseDefeatDirections", static c => c.TargetStage?.Definition.useDefeatDirections == true },
            { "IsStageUnlocked", static c => c.TargetStage?.IsUnlocked == true },
            { "IsStageCleared", static c => c.TargetStage?.IsCleared == true },
            { "IsStageConquered", static c => c.TargetStage?.IsConquered == true },
            { "StageClearCount", static c => c.TargetStage?.ClearCount ?? 0 },
            { "StageDefeatCount", static c => c.TargetStage?.DefeatCount ?? 0 },
            { StageLevelEntries.Level, static c => c.TargetStageLevel },

            { "HasManager", static c => c.TargetStage != null && c.Owned.HasManager },
            { "HasTheme", static c => c.TargetStage != null },
            { "CameraRenderTexture", static c => c.TargetStage == null ? null : c.Owned.Camera?.Camera },
            { "HasTimeLimit", static c => c.TargetStage?.Slot?.Manager?.ModeAI is { HasTimeLimit: true, IsTimerStarted: true } },
            { "IsStarted", static c => c.Battle != null },
            { "WaveIndex", static c => c.Battle?.WaveIndex ?? 0 },
            { "WaveNumber", static c => c.Battle?.WaveIndex + 1 ?? 0 },
            { "WaveTotal", static c => c.Battle?.Waves.Count ?? 0 },
            { "IsFirstWave", static c => c.Battle?.IsFirstWave == true },
            { "IsLastWave", static c => c.Battle?.IsLastWave == true },
            { "IsBossWave", static c => c.Battle?.IsBossWave == true },
            { "IsFinished", static c => c.Battle?.IsFinished == true },
            { "IsVictory", static c => c.Battle?.IsVictory == true },
            { "IsDefeat", static c => c.Battle?.IsDefeat == true },

            { StageLevelEntries.Trial("SlotUnlock"), static c => c.UnlockTrial },
            { StageLevelEntries.Trial("StageUnlock"), static c => c.Progress.Position.UnlockTrial },
            { StageLevelEntries.Trial("StageProgress"), static c => c.Progress.Position.ProgressTrial },
            { StageLevelEntries.Trial("StageConquer"), static c => c.Progress.ConquerTrial },
            { LaneProgressEntries.All, static c => c.Progress },
        },
        Actions =
        {
            { "OpenTourDetail", static c => c.OpenTourDetail() },
            { "CallHeroes", static _ => CallHeroes() },
            { "PlayTourProgressTrial", static c => c.PlayTrial(c.Progress.Position.ProgressTrial) },
            { "FightBoss", static c => c.PlayTrial(c.Progress.Boss ?? c.Progress.Position.ProgressTrial) },
            { "PlayTourConquerTrial", static c => OpenTrial(c.Progress.ConquerTrial) },
            { "ShowLandBefore", static c => UIMessageOverlay.Refuse(Localization.Get("Tours.ConquerFirst", Localization.Get(c.Progress.Position.LandBefore?.Definition.GetLevel(0).NameKey))) },
            { "OpenLoadouts", static c => SettingHub.I.UI.OpenLoadoutPopup(c.Owned.CharacterIds, c.Load) },
            { "Play", static c => c.Play() },
            { "OpenStageUnlockTrial", static c => OpenTrial(c.Progress.Position.UnlockTrial) },
            { "OpenSlotSelect", static c => c.OpenSlotSelect() },
            { "OpenStageSelect", static c => c.OpenStageSelect() },
        },
    };
}

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>
/// Computes the levels without a row in the sheet. A computed level is a copy of a lower one, with numbers that grow with the distance.
/// </summary>
public abstract class GameStageLevelGetter : Asset
{
    /// <summary>Scaling rounds to whole numbers, so decimals are multiplied by 1,000 before it and divided by 1,000 afterwards.</summary>
    public const float FactorForEncode = 1000;
    public const float FactorForDecode = 0.001f;

    /// <summary>Whether the modifiers of computed levels come from modifierPool.</summary>
    [Authored] public bool overrideModifiers;

    /// <summary>Modifiers by level, in ascending order. The first entry whose level is high enough is used.</summary>
    [Authored] public ModifierPoolData[] modifierPool = [];

    /// <summary>Whether each computed level is written to the log.</summary>
    [Authored] public bool debugResults;

    public GameStageLevel Get(GameStageDefinition stage, int index, Dictionary<int, GameStageLevel> cache, bool bufferComputedLevels)
    {
        if (cache.TryGetValue(index, out var kept)) return Show("buffer", kept);
        index = Math.Clamp(index, 0, stage.LevelLimit);
        var prototype = GetPrototype(stage, index, cache) ??
            throw new KeyNotFoundException($"[{nameof(GameStageLevelGetter)}.{nameof(Get)}] no prototype level; {stage.Id}:{index}");
        var level = Compute(stage, index, prototype, GetSettings(prototype, index));
        if (bufferComputedLevels) cache[level.StageLevel] = level;
        Show("prototype", prototype);
        return Show("computed", level);
    }

#pragma warning disable ASSET // the level is a copy, down to its rewards and foes
    public GameStageLevel Compute(GameStageDefinition stage, int index, GameStageLevel prototype, Settings settings)
    {
        int diff = GetLevelDiff(prototype, index);
        var level = prototype.Clone();
        level.StageLevel = index;
        level.StageLevelNext = GetNextLevel(stage, index, prototype, settings);
        level.StageLevelPrev = GetPrevLevel(stage, index, prototype, settings);
        level.NameKey = Format(settings.nameKeyFormat);
        level.DescKey = Format(settings.descKeyFormat);
        level.ProgressNameKey = Format(settings.progressNameKeyFormat);
        level.ProgressShortNameKey = Format(settings.progressShortNameKeyFormat);
        level.UnlockConditionKey = Format(settings.unlockConditionKeyFormat);
        level.RecommendationKey = Format(settings.recommendationKeyFormat);
        level.RecommendedBattleScore = Scale(prototype.RecommendedBattleScore, settings.recommendedBattleScoreFactor);
        level.PlayerSpeedFactor = ScaleFactor(prototype.PlayerSpeedFactor, settings.playerSpeedFactor);
        level.PlayerDefenceFactor = ScaleFactor(prototype.PlayerDefenceFactor, settings.playerDefenceFactor);
        level.PlayerHealthFactor = ScaleFactor(prototype.PlayerHealthFactor, settings.playerHealthFactor);
        level.PlayerPowerFactor = ScaleFactor(prototype.PlayerPowerFactor, settings.playerPowerFactor);
        level.PlayerCritChanceFactor = ScaleFactor(prototype.PlayerCritChanceFactor, settings.playerCritChanceFactor);
        level.PlayerCritFactorFactor = ScaleFactor(prototype.PlayerCritFactorFactor, settings.playerCritFactorFactor);
        if (overrideModifiers) level.Modifiers = GetModifierOverride(prototype, index);

        foreach (var wave in level.Waves)
            foreach (var foe in wave.OfType<EnemyCharacterSpawnData>())
            {
                if (foe.isBoss) foe.asset = GetBoss(stage, index, foe.asset);
                foreach (var property in foe.properties)
                    foreach (var factor in foe.isBoss ? settings.bossPropertyFactors : settings.creepPropertyFactors)
                        if (factor.propertyId == property.propertyId) property.value = Scale(property.value, factor.value);
            }

        if (level.HasEnteringFee()) level.enteringFee.Amount = Scale(level.enteringFee.Amount, settings.enteringFeeAmountFactor);
        ScaleAll(level.killRewards, settings.killRewardAmountFactor);
        ScaleAll(level.victoryRewardsOnFirst, settings.victoryRewardAmountFactorOnFirst);
        ScaleAll(level.victoryRewardsOnRetry, settings.victoryRewardAmountFactorOnRetry);
        ScaleAll(level.defeatRewards, settings.defeatRewardAmountFactor);
        ScaleAll(level.offlineRewards, settings.offlineRewardAmountFactor);
        return level;

        string Format(string format) => string.Format(CultureInfo.InvariantCulture, format, stage.Id, index);
        int Scale(int value, float factor) => GetFactorAppliedValue(value, factor, diff);
        float ScaleFactor(float value, float factor) => Scale((int)MathF.Round(value * FactorForEncode), factor) * FactorForDecode;

        void ScaleAll(Types.RewardDefinition[]? rewards, float[] factors)
        {
            for (int i = 0; i < (rewards?.Length ?? 0); i++) rewards![i].AmountBase = Scale(rewards[i].AmountBase, factors[i]);
        }
    }
#pragma warning restore ASSET

    /// <summary>Returns the nearest lower level that has a row in the sheet; null for none.</summary>
    public virtual GameStageLevel? GetPrototype(GameStageDefinition stage, int index, Dictionary<int, GameStageLevel> cache)
    {
        for (int i = index - 1; i >= 0; i--)
            if (stage.TryGetPrototypeLevel(i, out var level)) return level;
        return null;
    }

    /// <summary>Returns how many times the growth factors apply.</summary>
    public virtual int GetLevelDiff(GameStageLevel prototype, int index) => index - prototype.StageLevel;

    /// <summary>
    /// Returns a value after its growth, rounded to the nearest whole number with halves to the even one, and limited to the range of an
    /// int.
    /// </summary>
    public virtual int GetFactorAppliedValue(int value, float factor, int levelDiff)
    {
        float scale = MathF.Pow(MathF.Abs(factor), levelDiff);
        float product = (factor < 0 ? -scale : scale) * value;
        return (int)Math.Clamp(Math.Round((double)product), int.MinValue, int.MaxValue);
    }

    public virtual int GetPrevLevel(GameStageDefinition stage, int index, GameStageLevel prototype, Settings settings) =>
        Math.Clamp(index + settings.prevLevelStep, 0, stage.LevelLimit);

    public virtual int GetNextLevel(GameStageDefinition stage, int index, GameStageLevel prototype, Settings settings) =>
        Math.Clamp(index + settings.nextLevelStep, 0, stage.LevelLimit);

    /// <summary>Returns the boss of a level: the one of the sheet's row, unless several bosses take turns.</summary>
    public virtual CharacterDefinition GetBoss(GameStageDefinition stage, int index, CharacterDefinition boss) => boss;

    public abstract Settings GetSettings(GameStageLevel prototype, int index);

    public AbstractDamageModifier?[]? GetModifierOverride(GameStageLevel prototype, int index) =>
        modifierPool.Length == 0 ? prototype.Modifiers : GetComputedModifiers(Array.Find(modifierPool, p => p.level >= index) ?? modifierPool[^1]);

    private static AbstractDamageModifier?[] GetComputedModifiers(ModifierPoolData pool)
    {
        if (pool.count < 1) return pool.modifiers;
        var drawn = new AbstractDamageModifier?[pool.count];
        for (int i = 0; i < drawn.Length; i++) drawn[i] = SimpleCollectionTools.Pick(pool.modifiers);
        return drawn;
    }

    private GameStageLevel Show(string what, GameStageLevel level)
    {
        if (debugResults) Log.Info($"[GameStageLevelGetter.Get] {what} = {level.NameKey}\n{level}");
        return level;
    }

    /// <summary>Modifiers for all levels up to a given one.</summary>
    public sealed class ModifierPoolData
    {
        /// <summary>Highest level for which the modifiers are used.</summary>
        [Authored] public int level;

        /// <summary>Number of modifiers that are drawn; below 1, all of them are used.</summary>
        [Authored] public int count;

        /// <summary>Modifiers that are used or drawn from.</summary>
        [Authored] public AbstractDamageModifier[] modifiers = [];
    }

    /// <summary>
    /// Growth of computed levels. Each factor applies once for each level of distance. Lists have one factor for each reward, in the same
    /// order.
    /// </summary>
    public sealed class Settings
    {
        /// <summary>Number of levels that a victory leads forward.</summary>
        [Authored] public int nextLevelStep = 1;

        /// <summary>Number of levels that a defeat leads back, as a negative number.</summary>
        [Authored] public int prevLevelStep = -1;

        /// <summary>Growth factor of the recommended battle score.</summary>
        [Authored] public float recommendedBattleScoreFactor = 1.1f;

        /// <summary>Format of the text key for a level's name, with the stage as {0} and the level as {1}.</summary>
        [Authored] public string nameKeyFormat = "GameStage.{0}.{1:0000}.Name";

        /// <summary>Format of the text key for a level's description, with the stage as {0} and the level as {1}.</summary>
        [Authored] public string descKeyFormat = "GameStage.{0}.{1:0000}.Desc";

        /// <summary>Format of the text key for a level's name in reports of progress, with the stage as {0} and the level as {1}.</summary>
        [Authored] public string progressNameKeyFormat = "GameStage.{0}.{1:0000}.ProgressName";

        /// <summary>Format of the text key for the short form of that name, with the stage as {0} and the level as {1}.</summary>
        [Authored] public string progressShortNameKeyFormat = "GameStage.{0}.{1:0000}.ProgressShortName";

        /// <summary>Format of the text key for the condition that unlocks a level, with the stage as {0} and the level as {1}.</summary>
        [Authored] public string unlockConditionKeyFormat = "GameStage.{0}.{1:0000}.UnlockCondition";

        /// <summary>Format of the text key for a level's recommendation, with the stage as {0} and the level as {1}.</summary>
        [Authored] public string recommendationKeyFormat = "GameStage.{0}.{1:0000}.Recommendation";

        /// <summary>Growth factor of the party's speed factor.</summary>
        [Authored] public float playerSpeedFactor = 1;

        /// <summary>Growth factor of the party's defence factor.</summary>
        [Authored] public float playerDefenceFactor = 1;

        /// <summary>Growth factor of the party's health factor.</summary>
        [Authored] public float playerHealthFactor = 1;

        /// <summary>Growth factor of the party's power factor.</summary>
        [Authored] public float playerPowerFactor = 1;

        /// <summary>Growth factor of the party's critical chance factor.</summary>
        [Authored] public float playerCritChanceFactor = 1;

        /// <summary>Growth factor of the party's critical damage factor.</summary>
        [Authored] public float playerCritFactorFactor = 1;

        /// <summary>Growth factors of the common foes' stats.</summary>
        [Authored] public GamePropertyFactorData[] creepPropertyFactors = [];

        /// <summary>Growth factors of the bosses' stats.</summary>
        [Authored] public GamePropertyFactorData[] bossPropertyFactors = [];

        /// <summary>Growth factor of the entering fee.</summary>
        [Authored] public float enteringFeeAmountFactor = 1;

        /// <summary>Growth factors of the rewards for a kill.</summary>
        [Authored] public float[] killRewardAmountFactor = [];

        /// <summary>Growth factors of the rewards for the first victory.</summary>
        [Authored] public float[] victoryRewardAmountFactorOnFirst = [];

        /// <summary>Growth factors of the rewards for later victories.</summary>
        [Authored] public float[] victoryRewardAmountFactorOnRetry = [];

        /// <summary>Growth factors of the rewards for a defeat.</summary>
        [Authored] public float[] defeatRewardAmountFactor = [];

        /// <summary>Growth factors of the rewards for the player's absence.</summary>
        [Authored] public float[] offlineRewardAmountFactor = [];
    }
}

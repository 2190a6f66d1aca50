namespace Corvane.Halcyte.FactoryTypes;

/// <summary>
/// Computes the levels that have no row of their own: a copy of a lower row whose numbers have grown with the distance.
/// </summary>
public abstract class GameStageLevelGetter : Asset
{
    /// <summary>Decimals are scaled as whole thousandths.</summary>
    public const float FactorForEncode = 1000;
    public const float FactorForDecode = 0.001f;

    /// <summary>Computed levels draw their modifiers from the pool.</summary>
    [Authored] public bool overrideModifiers;

    /// <summary>Which special rules a level draws, by rising levels: the first entry that reaches so far counts.</summary>
    [Authored] public ModifierPoolData[] modifierPool = [];

    /// <summary>Every computed level is logged.</summary>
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

    /// <summary>The nearest row below.</summary>
    public virtual GameStageLevel? GetPrototype(GameStageDefinition stage, int index, Dictionary<int, GameStageLevel> cache)
    {
        for (int i = index - 1; i >= 0; i--)
            if (stage.TryGetPrototypeLevel(i, out var level)) return level;
        return null;
    }

    /// <summary>How often the factors apply.</summary>
    public virtual int GetLevelDiff(GameStageLevel prototype, int index) => index - prototype.StageLevel;

    /// <summary>To the nearest whole number, halves to the even one; never beyond what a number can hold.</summary>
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

    /// <summary>Whose turn it is there: the row's own boss, unless others take turns with him.</summary>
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

    /// <summary>Modifiers for levels up to one.</summary>
    public sealed class ModifierPoolData
    {
        /// <summary>The highest level that it serves.</summary>
        [Authored] public int level;

        /// <summary>How many are drawn; all of them when below 1.</summary>
        [Authored] public int count;

        /// <summary>The special rules of which some are drawn.</summary>
        [Authored] public AbstractDamageModifier[] modifiers = [];
    }

    /// <summary>How levels grow. A factor applies once for each level of distance; lists go by the rewards' places.</summary>
    public sealed class Settings
    {
        /// <summary>From a level to the next.</summary>
        [Authored] public int nextLevelStep = 1;

        /// <summary>From a level to the one before.</summary>
        [Authored] public int prevLevelStep = -1;

        /// <summary>Growth of the recommended battle score.</summary>
        [Authored] public float recommendedBattleScoreFactor = 1.1f;

        /// <summary>Text key of a level's name: {0} is the stage, {1} the level.</summary>
        [Authored] public string nameKeyFormat = "GameStage.{0}.{1:0000}.Name";

        /// <summary>Text key of a level's description: {0} is the stage, {1} the level.</summary>
        [Authored] public string descKeyFormat = "GameStage.{0}.{1:0000}.Desc";

        /// <summary>Text key of how far the player is: {0} is the stage, {1} the level.</summary>
        [Authored] public string progressNameKeyFormat = "GameStage.{0}.{1:0000}.ProgressName";

        /// <summary>Text key of the same in short: {0} is the stage, {1} the level.</summary>
        [Authored] public string progressShortNameKeyFormat = "GameStage.{0}.{1:0000}.ProgressShortName";

        /// <summary>Text key of what opens a level: {0} is the stage, {1} the level.</summary>
        [Authored] public string unlockConditionKeyFormat = "GameStage.{0}.{1:0000}.UnlockCondition";

        /// <summary>Text key of the advice for a level: {0} is the stage, {1} the level.</summary>
        [Authored] public string recommendationKeyFormat = "GameStage.{0}.{1:0000}.Recommendation";

        /// <summary>Growth of the party's speed factor.</summary>
        [Authored] public float playerSpeedFactor = 1;

        /// <summary>Growth of the party's defence factor.</summary>
        [Authored] public float playerDefenceFactor = 1;

        /// <summary>Growth of the party's health factor.</summary>
        [Authored] public float playerHealthFactor = 1;

        /// <summary>Growth of the party's power factor.</summary>
        [Authored] public float playerPowerFactor = 1;

        /// <summary>Growth of the party's critical chance factor.</summary>
        [Authored] public float playerCritChanceFactor = 1;

        /// <summary>Growth of the party's critical damage factor.</summary>
        [Authored] public float playerCritFactorFactor = 1;

        /// <summary>Growth of the foes' stats.</summary>
        [Authored] public GamePropertyFactorData[] creepPropertyFactors = [];

        /// <summary>Growth of the bosses' stats.</summary>
        [Authored] public GamePropertyFactorData[] bossPropertyFactors = [];

        /// <summary>Growth of the entering fee.</summary>
        [Authored] public float enteringFeeAmountFactor = 1;

        /// <summary>Growth of what a kill pays.</summary>
        [Authored] public float[] killRewardAmountFactor = [];

        /// <summary>Growth of what the first victory pays.</summary>
        [Authored] public float[] victoryRewardAmountFactorOnFirst = [];

        /// <summary>Growth of what a later victory pays.</summary>
        [Authored] public float[] victoryRewardAmountFactorOnRetry = [];

        /// <summary>Growth of what a defeat pays.</summary>
        [Authored] public float[] defeatRewardAmountFactor = [];

        /// <summary>Growth of what absence pays.</summary>
        [Authored] public float[] offlineRewardAmountFactor = [];
    }
}

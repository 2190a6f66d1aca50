/*
 * Turns one row of the stage sheet into a level. GameStageLevelLoader calls ToGameStageLevel,
 * which copies plain columns and leaves waves, rewards, fee, modifiers and element to the helpers.
 * Names become assets through Find, which throws on an unknown name, or through GetValueOrDefault,
 * which gives null. Rewards, modifiers and split lists are null rather than empty arrays when
 * their cells are empty. Nothing is kept between calls, so each row stands alone.
 */
namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>
/// Converts rows of the sheet to levels. An unknown name is an error for landscapes, currencies, modifiers and bosses, which a level needs;
/// any other unknown name is left empty.
/// </summary>
public static class GameStageLevelExtensions
{
    private const char Separator = ';';

    /// <summary>
    /// A name that Find rejects throws out of here, so the row yields no level. An empty decorator
    /// cell gives null, while an unknown decorator leaves a null at its place in the array.
    /// </summary>
    public static GameStageLevel ToGameStageLevel(this GameStageLevelTable row, FablewickAssetDictionary dictionary) => new()
    {
        StageId = row.StageId,
        StageLevel = row.StageLevel,
        StageIdPrev = row.StageIdPrev,
        StageLevelPrev = row.StageLevelPrev,
        StageIdNext = row.StageIdNext,
        StageLevelNext = row.StageLevelNext,
        RecommendedBattleScore = row.RecommendedBattleScore,
        Icon = dictionary.StageIcons.GetValueOrDefault(row.IconName),
        Decorators = Split(row.DecoratorNames)?.Select(n => dictionary.Decorators.GetValueOrDefault(n)).ToArray(),
        NameKey = row.NameKey,
        DescKey = row.DescKey,
        ProgressNameKey = row.ProgressNameKey,
        ProgressShortNameKey = row.ProgressShortNameKey,
        UnlockConditionKey = row.UnlockConditionKey,
        RecommendationKey = row.RecommendationKey,
        NotUnlockedMessageKey = row.NotUnlockedMessageKey,
        NotClearedMessageKey = row.NotClearedMessageKey,
        NoPermissionMessageKey = row.NoPermissionMessageKey,
        ThemePrefab = Find(dictionary.Themes, row.ThemeId, row),
        WeatherGameObjectPrefab = dictionary.WeatherGameObjects.GetValueOrDefault(row.WeatherGameObjectName),
        WeatherCanvasObjectPrefab = dictionary.WeatherCanvasObjects.GetValueOrDefault(row.WeatherCanvasObjectName),
        TimeLimit = row.TimeLimit,
        PlayerSpeedFactor = row.PlayerSpeedFactor,
        PlayerDefenceFactor = row.PlayerDefenceFactor,
        PlayerHealthFactor = row.PlayerHealthFactor,
        PlayerPowerFactor = row.PlayerPowerFactor,
        PlayerCritChanceFactor = row.PlayerCritChanceFactor,
        PlayerCritFactorFactor = row.PlayerCritFactorFactor,
        Waves = row.ToWaves(dictionary),
        BossVariantCount = row.ToBossVariantCount(),
        RosterLimit = row.RosterLimit,
        RosterBlackList = Split(row.RosterBlackList),
        RosterWhiteList = Split(row.RosterWhiteList),
        Element = row.ToElement(dictionary),
        Modifiers = row.ToModifiers(dictionary),
        enteringFee = row.ToEnteringFee(dictionary),
        killRewards = row.ToKillRewards(dictionary),
        victoryRewardsOnFirst = row.ToVictoryRewardsOnFirst(dictionary),
        victoryRewardsOnRetry = row.ToVictoryRewardsOnRetry(dictionary),
        defeatRewards = row.ToDefeatRewards(dictionary),
        offlineRewards = row.ToOfflineRewards(dictionary),
        TrackVictory = row.IsReportTarget,
        TrackDefeat = row.IsReportTarget,
    };

    /// <summary>Returns the waves of a level: common foes in the waves of the row, and all bosses in the last wave.</summary>
    public static GameStageLevelWaves ToWaves(this GameStageLevelTable row, FablewickAssetDictionary dictionary)
    {
        var waves = new GameStageLevelWaves();
        var matrix = dictionary.PropertyMatrix;
        // Common foes and bosses get these same sprite names, because ToFoe captures the one
        // array.
        string[]? sprites = Split(row.CreepSpriteNames);
        foreach (string piece in Split(row.WaveCreepCounts) ?? [])
        {
            // Each piece must be a number: "5;" has an empty second piece, on which int.Parse
            // throws.
            int count = int.Parse(piece, CultureInfo.InvariantCulture);
            // A count below 1 adds no wave, so "3;0;5" gives two waves, of 3 and 5 foes.
            if (count < 1) continue;
            // All foes of a wave are given this one array, so a change to it would reach each of
            // them; the next wave gets a new one.
            var spec = ToSpec(matrix, row.CreepHealth, row.CreepPower, row.CreepCritChance, row.CreepCritFactor, row.CreepDefence, row.CreepSpeed, row.CreepLives);
            var wave = new GameStageLevelWave();
            for (int i = 0; i < count; i++) wave.Add(ToFoe(false, dictionary.Creep, row.CreepScale, spec));
            waves.Add(wave);
        }
        // The boss wave needs both cells; if either is empty, the level has only the common waves.
        if (Split(row.BossAssetNames) is not { } names || Split(row.BossScales) is not { } scales) return waves;
        var bossSpec = ToSpec(matrix, row.BossHealth, row.BossPower, row.BossCritChance, row.BossCritFactor, row.BossDefence, row.BossSpeed, row.BossLives);
        var last = new GameStageLevelWave();
        // Scales pair with names by position: with "A;B" and "1.5;2", A gets 1.5 and B gets 2. A
        // missing scale throws and an extra one is ignored. The invariant culture reads the point
        // the same on every device.
        for (int i = 0; i < names.Length; i++) last.Add(ToFoe(true, Find(dictionary.Bosses, names[i], row), float.Parse(scales[i], CultureInfo.InvariantCulture), bossSpec));
        waves.Add(last);
        return waves;

        EnemyCharacterSpawnData ToFoe(bool isBoss, CharacterDefinition asset, float scale, GamePropertyData[] spec) => new()
        {
            isBoss = isBoss,
            asset = asset,
            scale = scale,
            spriteNames = sprites,
            level = row.StageLevel,
            skillLevels = [0, 0],
            properties = spec,
            element = row.ToElement(dictionary),
        };
    }

    /// <summary>
    /// Counts repeated names too: "A;B;A" gives 3.
    /// </summary>
    public static int ToBossVariantCount(this GameStageLevelTable row) => Split(row.BossAssetNames)?.Length ?? 0;

    public static AbstractDamageModifier[]? ToModifiers(this GameStageLevelTable row, FablewickAssetDictionary dictionary)
    {
        // Unlike Split, this drops empty entries, so "a;;b" gives two modifiers and ";" gives
        // none.
        string[] names = row.ModifierIds.Split(Separator, StringSplitOptions.RemoveEmptyEntries);
        return names.Length == 0 ? null : Array.ConvertAll(names, n => Find(dictionary.StageModifiers, n, row));
    }

    public static GameStageEnteringFee ToEnteringFee(this GameStageLevelTable row, FablewickAssetDictionary dictionary)
    {
        // Keeps the empty cell of a level without a fee away from Find, which throws on a name
        // that it doesn't know. Such a level still gets a fee object, with a null currency.
        bool hasFee = row.EnteringFeeCurrencyId != "";
        return new GameStageEnteringFee(hasFee, hasFee ? Find(dictionary.Currencies, row.EnteringFeeCurrencyId, row) : null, row.EnteringFeeAmount, row.EnteringFeeConsumeOnSuccess);
    }

    public static RewardDefinition[]? ToKillRewards(this GameStageLevelTable row, FablewickAssetDictionary dictionary) => ToRewards(row, dictionary,
        (row.KillRewardCurrencyId_00, row.KillRewardAmount_00), (row.KillRewardCurrencyId_01, row.KillRewardAmount_01), (row.KillRewardCurrencyId_02, row.KillRewardAmount_02));

    public static RewardDefinition[]? ToVictoryRewardsOnFirst(this GameStageLevelTable row, FablewickAssetDictionary dictionary) => ToRewards(row, dictionary,
        (row.VictoryRewardCurrencyIdOnFirst_00, row.VictoryRewardAmountOnFirst_00),
        (row.VictoryRewardCurrencyIdOnFirst_01, row.VictoryRewardAmountOnFirst_01),
        (row.VictoryRewardCurrencyIdOnFirst_02, row.VictoryRewardAmountOnFirst_02));

    public static RewardDefinition[]? ToVictoryRewardsOnRetry(this GameStageLevelTable row, FablewickAssetDictionary dictionary) => ToRewards(row, dictionary,
        (row.VictoryRewardCurrencyIdOnRetry_00, row.VictoryRewardAmountOnRetry_00),
        (row.VictoryRewardCurrencyIdOnRetry_01, row.VictoryRewardAmountOnRetry_01),
        (row.VictoryRewardCurrencyIdOnRetry_02, row.VictoryRewardAmountOnRetry_02));

    public static RewardDefinition[]? ToDefeatRewards(this GameStageLevelTable row, FablewickAssetDictionary dictionary) => ToRewards(row, dictionary,
        (row.DefeatRewardCurrencyId_00, row.DefeatRewardAmount_00), (row.DefeatRewardCurrencyId_01, row.DefeatRewardAmount_01), (row.DefeatRewardCurrencyId_02, row.DefeatRewardAmount_02));

    /// <summary>
    /// Offline rewards have five slots rather than three; ToRewards takes any number of pairs.
    /// </summary>
    public static RewardDefinition[]? ToOfflineRewards(this GameStageLevelTable row, FablewickAssetDictionary dictionary) => ToRewards(row, dictionary,
        (row.OfflineRewardCurrencyId_00, row.OfflineRewardAmount_00), (row.OfflineRewardCurrencyId_01, row.OfflineRewardAmount_01), (row.OfflineRewardCurrencyId_02, row.OfflineRewardAmount_02),
        (row.OfflineRewardCurrencyId_03, row.OfflineRewardAmount_03), (row.OfflineRewardCurrencyId_04, row.OfflineRewardAmount_04));

    /// <summary>
    /// Only the name decides whether a slot counts: "gold", "" and "gem" give two rewards in that
    /// order, and a named currency with amount 0 stays. A currency named twice gives two entries,
    /// which aren't summed.
    /// </summary>
    private static RewardDefinition[]? ToRewards(GameStageLevelTable row, FablewickAssetDictionary dictionary, params ReadOnlySpan<(string CurrencyId, int Amount)> pairs)
    {
        var rewards = new List<RewardDefinition>(pairs.Length);
        foreach (var (id, amount) in pairs)
            if (id != "") rewards.Add(new RewardDefinition { Currency = Find(dictionary.Currencies, id, row), AmountBase = amount });
        return rewards.Count == 0 ? null : [.. rewards];
    }

    /// <summary>
    /// An unknown or empty id gives null without an error. The level and all its foes take their
    /// element from here, so they agree.
    /// </summary>
    private static Element? ToElement(this GameStageLevelTable row, FablewickAssetDictionary dictionary) => dictionary.Elements.GetValueOrDefault(row.ElementId);

    /// <summary>
    /// The seven numbers are all int, so the compiler can't notice swapped arguments; callers must
    /// keep this order. The result has no entry for shield or elementalPower.
    /// </summary>
    private static GamePropertyData[] ToSpec(FablewickPropertyMatrix matrix, int health, int power, int critChance, int critFactor, int defence, int speed, int lives) =>
    [
        new(matrix.health, health), new(matrix.power, power), new(matrix.critChance, critChance), new(matrix.critFactor, critFactor),
        new(matrix.defence, defence), new(matrix.speed, speed), new(matrix.lives, lives),
    ];

    /// <summary>
    /// Keeps empty pieces and spaces: "a; b;" gives "a", " b" and "". Null for an empty cell lets
    /// callers use ?. and ??.
    /// </summary>
    private static string[]? Split(string list) => list == "" ? null : list.Split(Separator);

    /// <summary>
    /// The error names the stage, level, asset type and missing name, so the cell can be found in
    /// the sheet: for level 12 of stage "s1" it starts with "s1:12".
    /// </summary>
    private static T Find<T>(IReadOnlyDictionary<string, T> assets, string name, GameStageLevelTable row) =>
        assets.TryGetValue(name, out var asset) ? asset : throw new KeyNotFoundException($"{row.StageId}:{row.StageLevel} names no {typeof(T).Name} with \"{name}\"");
}

using Corvane.EngineTools.GameTimeSystem;
using Corvane.Halcyte.Components;

namespace Corvane.Halcyte.FactorySheetTypes;

/// <summary>
/// Everything that determines a battle at one level of a stage. Levels count from 0. A missing list of rewards pays nothing.
/// </summary>
public sealed partial class GameStageLevel : IGameTimerProvider
{
    public string StageId = "";
    public int StageLevel;

    /// <summary>Stage to which a defeat leads; empty for none.</summary>
    public string StageIdPrev = "";
    public int StageLevelPrev;

    /// <summary>Stage to which a victory leads; empty for none.</summary>
    public string StageIdNext = "";
    public int StageLevelNext;

    public int RecommendedBattleScore;
    public Sprite? Icon;
    public AbstractDecoratorAsset?[]? Decorators;
    public string NameKey = "";
    public string ProgressNameKey = "";
    public string ProgressShortNameKey = "";
    public string DescKey = "";
    public string UnlockConditionKey = "";
    public string RecommendationKey = "";
    public string NotUnlockedMessageKey = "";
    public string NotClearedMessageKey = "";
    public string NoPermissionMessageKey = "";
    public ThemeGameObject? ThemePrefab;
    public WeatherGameObject? WeatherGameObjectPrefab;
    public WeatherCanvasObject? WeatherCanvasObjectPrefab;

    /// <summary>Time limit in seconds; 0 or less for none.</summary>
    public int TimeLimit;

    public float PlayerSpeedFactor = 1;
    public float PlayerDefenceFactor = 1;
    public float PlayerHealthFactor = 1;
    public float PlayerPowerFactor = 1;
    public float PlayerCritChanceFactor = 1;
    public float PlayerCritFactorFactor = 1;
    public GameStageLevelWaves Waves = new();
    public int BossVariantCount;
    public int RosterLimit;

    /// <summary>Ids of jobs, races and elements that can't take part.</summary>
    public string[]? RosterBlackList;

    /// <summary>Ids of jobs, races and elements of which a character must have one to take part.</summary>
    public string[]? RosterWhiteList;

    public Element? Element;
    public AbstractDamageModifier?[]? Modifiers;
    public GameStageEnteringFee enteringFee = new();
    public RewardDefinition[]? killRewards;
    public RewardDefinition[]? victoryRewardsOnFirst;
    public RewardDefinition[]? victoryRewardsOnRetry;
    public RewardDefinition[]? defeatRewards;
    public RewardDefinition[]? offlineRewards;
    public bool TrackVictory;
    public bool TrackDefeat;

    private GameStage? _stage;

    public bool HasWeatherGameObject => WeatherGameObjectPrefab != null;
    public bool HasWeatherCanvasObject => WeatherCanvasObjectPrefab != null;
    public bool HasElement => Element != null;
    public bool HasModifiers => Modifiers is { Length: > 0 };

    string IIdentifiable.Id => $"{StageId}.{StageLevel}";
    int IGameTimerProvider.TimeLimit => TimeLimit;
    bool IGameTimerProvider.IsPlaying() => IsPlaying() > 0;

    /// <summary>
    /// Returns whether both objects stand for the same level. Most levels are computed again on each request, so their references differ.
    /// </summary>
    public bool IsSameAs(GameStageLevel? other) => StageId == other?.StageId && StageLevel == other.StageLevel;

    /// <summary>Returns a copy whose waves, fee and rewards can be changed independently.</summary>
    public GameStageLevel Clone()
    {
        var level = (GameStageLevel)MemberwiseClone();
        level._stage = null;
        level.Waves = new GameStageLevelWaves(Waves);
        level.enteringFee = enteringFee.Clone();
        level.killRewards = Copy(killRewards);
        level.victoryRewardsOnFirst = Copy(victoryRewardsOnFirst);
        level.victoryRewardsOnRetry = Copy(victoryRewardsOnRetry);
        level.defeatRewards = Copy(defeatRewards);
        level.offlineRewards = Copy(offlineRewards);
        return level;

        static RewardDefinition[]? Copy(RewardDefinition[]? rewards) => rewards == null ? null : Array.ConvertAll(rewards, static r => new RewardDefinition(r));
    }

    public GameStage? GetStage() => _stage is { Exists: true } ? _stage : _stage = GameStageFactory.Instance.Instances.GetValueOrDefault(StageId);

    public GameStageLevel? GetPrevStageLevel() => StageIdPrev == "" ? null : GameStageFactory.Instance.Definitions[StageIdPrev].GetLevel(StageLevelPrev);

    public GameStageLevel? GetNextStageLevel() => StageIdNext == "" ? null : GameStageFactory.Instance.Definitions[StageIdNext].GetLevel(StageLevelNext);

    public bool IsLevelUnlocked() => GetStage()!.LevelLock >= StageLevel;

    public bool IsLevelCleared() => GetStage()!.LevelCleared >= StageLevel;

    /// <summary>
    /// Returns the level whose rewards are paid for a clear without a battle: this one, or the previous one if this one hasn't been won
    /// yet.
    /// </summary>
    public GameStageLevel GetLevelToCollect() => StageLevel == 0 || IsLevelCleared() ? this : GetStage()!.Definition.GetLevel(StageLevel - 1);

    public void SetLevelCleared() => GetStage()!.SetLevelCleared(StageLevel, false);

    /// <summary>Returns 1 during the level's battle, 0 before and after it, and a negative number if there is none.</summary>
    public int IsPlaying()
    {
        if (GetStage()?.Slot is not { } slot) return -1;
        if (slot.StageLevelIndex != StageLevel) return -2;
        return slot.Manager is not { } mode ? -3 : mode.IsPlaying ? 1 : 0;
    }

    public bool HasPermission() => IsOpen && EnoughEnteringFee();

    /// <summary>Returns the reason why the level can't be entered; empty if it can.</summary>
    public string GetPermissionMessage() =>
        !IsOpen ? Localization.Get(NotUnlockedMessageKey) : EnoughEnteringFee() ? "" : Localization.Get(enteringFee.Currency!.NotEnoughMessageKey);

    public bool HasEnteringFee() => enteringFee.HasEnteringFee;

    public bool EnoughEnteringFee() => GetEnteringCurrency() is not { } currency || currency.Amount >= enteringFee.Amount;

    public Currency? GetEnteringCurrency() => HasEnteringFee() ? CurrencyFactory.Instance.Instances[enteringFee.Currency!.Id] : null;

    public int GetEnteringFee() => HasEnteringFee() ? enteringFee.Amount : 0;

    public bool ConsumeEnteringFeeOnSuccess() => HasEnteringFee() && enteringFee.ConsumeOnSuccess;

    public void ConsumeEnteringFee() => GetEnteringCurrency()?.Consume(enteringFee.Amount);

    public bool HasBlackList() => RosterBlackList is { Length: > 0 };

    public bool HasWhiteList() => RosterWhiteList is { Length: > 0 };

    public bool BlackListContains(CharacterDefinition definition) => Names(RosterBlackList, definition);

    public bool BlockedByBlackList(CharacterDefinition definition) => BlackListContains(definition);

    public bool WhiteListContains(CharacterDefinition definition) => Names(RosterWhiteList, definition);

    public bool AllowedByWhiteList(CharacterDefinition definition) => !HasWhiteList() || WhiteListContains(definition);

    private bool IsOpen => GetStage()!.IsUnlocked && IsLevelUnlocked();

    private static bool Names(string[]? list, CharacterDefinition definition) =>
        list != null && (list.Contains(definition.job?.Id) || list.Contains(definition.race?.Id) || list.Contains(definition.element?.Id));
}

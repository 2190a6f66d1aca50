using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

/// <summary>Ranks players by their results on certain stages. The result of each victory there is uploaded.</summary>
public abstract class AbstractStageLeaderboardAsset<TItemView> : AbstractLeaderboardAsset<GameStageLevel, TItemView>, IPingReceiver where TItemView : AbstractLeaderboardItemView<GameStageLevel>
{
    /// <summary>The stages whose results count, in their order.</summary>
    [Authored(Required = true)] public GameStageDefinition[] targetStages = [];

    /// <summary>The same stages by id.</summary>
    public IReadOnlyDictionary<string, GameStageDefinition> TargetStageDictionary { get; private set; } = new Dictionary<string, GameStageDefinition>();

    private PingSubscriptions Subscriptions => field ??= new(this);

    public override void Initialize()
    {
        TargetStageDictionary = targetStages.DistinctBy(static s => s.Id).ToDictionary(static s => s.Id, StringComparer.Ordinal);
        Subscriptions.Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
    }

    public override void Deinitialize() => Subscriptions.End();

    protected abstract void UploadVictory(GameStageLevel level);

    private bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        if (!e.IsVictory || e.GameStageLevel is not { } level || !TargetStageDictionary.ContainsKey(level.StageId) || !GameServices.Backend.Account.IsSignedIn) return false;
        UploadVictory(level);
        return true;
    }
}

/// <summary>Ranks players by the damage in one battle.</summary>
public sealed class DamageTotalBasedLeaderboardAsset : AbstractStageLeaderboardAsset<DamageTotalBasedLeaderboardItemView>
{
    public override IReadOnlyList<string>? BuildExtraDataToUpload(GameStageLevel extraData) => null;

    protected override void UploadVictory(GameStageLevel level) =>
        UploadMyRecord(level.GetStage()!.Slot!.DamageTotal, level, () => DownloadRecords(0, null, null, true), null);
}

/// <summary>
/// Ranks players by their progress through the lands: 1000 points for each completed land, plus the level reached in the next one.
/// </summary>
public sealed class ProgressBasedLeaderboardAsset : AbstractStageLeaderboardAsset<ProgressBasedLeaderboardItemView>
{
    public const int ScorePerStage = 1000;

    public override IReadOnlyList<string>? BuildExtraDataToUpload(GameStageLevel extraData) => ProgressBasedLeaderboardItemView.BuildExtraDataToUpload(extraData);

    /// <summary>Returns the text for the level that a score stands for. Players count levels from 1.</summary>
    public static string LevelText(long score) => Localization.Get("Common.Level", score % ScorePerStage + 1);

    public long GetScoreFromStageLevel(GameStageLevel stageLevel) =>
        stageLevel.StageLevel + ScorePerStage * Array.FindIndex(targetStages, s => s.Id == stageLevel.StageId);

    /// <summary>
    /// Returns the level that a score stands for; null if the score is impossible. Other players' scores aren't checked before.
    /// </summary>
    public GameStageLevel? GetStageLevelFromScore(long score)
    {
        if (score < 0 || score / ScorePerStage >= targetStages.Length) return null;
        var stage = targetStages[score / ScorePerStage];
        int level = (int)(score % ScorePerStage);
        return level <= stage.LevelLimit ? stage.GetLevel(level) : null;
    }

    protected override AccountProfileData WithScore(AccountProfileData profile, long score) =>
        profile with { Achievements = profile.Achievements with { TourScore = Math.Max(score, profile.Achievements.TourScore) } };

    protected override void UploadVictory(GameStageLevel level) => UploadMyRecord(GetScoreFromStageLevel(level), level, null, null);
}

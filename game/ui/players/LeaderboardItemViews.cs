using Services;
using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

/// <summary>
/// Shows one place of a ranking. The data comes from other players, so its length is limited and it is never treated as markup.
/// </summary>
public abstract class AbstractLeaderboardItemView : Component
{
    protected const string Missing = AccountProfileData.Placeholder;

    /// <summary>Raised with the player's rank, from 1.</summary>
    [Authored] public BindableEvent<string> indexSetter { get; } = new();

    /// <summary>Raised with the score, with its digits in groups.</summary>
    [Authored] public BindableEvent<string> scoreStringSetter { get; } = new();

    /// <summary>Raised with the score as plain digits.</summary>
    [Authored] public BindableEvent<string> scoreSetter { get; } = new();

    /// <summary>Raised with the player's name, portrait and scores.</summary>
    [Authored] public BindableEvent<AccountProfileData> profileSetter { get; } = new();

    /// <summary>Shown if this is the player's own place.</summary>
    [Authored] public SceneObject? ownMark;

    private LeaderboardEntry? _data;
    private AccountProfileData _profile;

    protected long Score { get; private set; }

    /// <summary>Shows a place of a ranking.</summary>
    /// <param name="data">The place, or null for the player while they have none.</param>
    /// <param name="leaderboard">The ranking to which the place belongs.</param>
    public void Set(LeaderboardEntry? data, AbstractLeaderboardAsset leaderboard)
    {
        _data = data;
        _profile = data == null ? leaderboard.OwnProfile() : leaderboard.ProfileOf(data);
        Score = leaderboard.DecodeScore(data == null ? leaderboard.ScoreCache : Number(data.Score));
        indexSetter.Invoke(data == null ? Missing : (Number(data.Index) + 1).ToString(CultureInfo.InvariantCulture));
        scoreStringSetter.Invoke($"{Score:N0}");
        scoreSetter.Invoke(Score.ToString(CultureInfo.InvariantCulture));
        ShowProfile();
    }

    public void OpenUserDetail()
    {
        if (_data == null)
        {
            Log.Error($"[{nameof(AbstractLeaderboardItemView)}.{nameof(OpenUserDetail)}] data is null)");
            return;
        }
        SettingHub.I.UI.OpenUserDetailPopup(new UserInfo("", _profile.Nickname.Nickname ?? "", _profile.Portrait.PortraitAssetName ?? "", "",
            _profile.Achievements.TourScore.ToString(CultureInfo.InvariantCulture), _profile.Achievements.ArenaScore.ToString(CultureInfo.InvariantCulture), _profile.InDate ?? ""));
    }

    /// <summary>Shows what the ranking adds to a profile.</summary>
    /// <param name="data">The added texts. Some or all may be missing.</param>
    public abstract void SetExtraData(IReadOnlyList<string>? data);

    protected override void OnEnable() => Localization.OnLanguageChanged += ShowProfile;

    protected override void OnDisable() => Localization.OnLanguageChanged -= ShowProfile;

    /// <summary>
    /// Shows the profile. Also called when the language changes, because lands are named by text keys, and players without a name by a word
    /// of the game.
    /// </summary>
    private void ShowProfile()
    {
        profileSetter.Invoke(_profile);
        SetExtraData(_profile.Extra);
    }

    private static long Number(string text) => long.TryParse(text, CultureInfo.InvariantCulture, out long number) ? number : 0;
}

public abstract class AbstractLeaderboardItemView<TExtraData> : AbstractLeaderboardItemView;

/// <summary>A place in the arena's ranking.</summary>
public sealed class ArenaLeaderboardItemView : AbstractLeaderboardItemView<int>
{
    /// <summary>Raised with the total score of the player's parties.</summary>
    [Authored] public BindableEvent<string> battleScoreSetter { get; } = new();

    public static IReadOnlyList<string> BuildExtraDataToUpload(int? battleScore) => [battleScore?.ToString(CultureInfo.InvariantCulture) ?? ""];

    public override void SetExtraData(IReadOnlyList<string>? data) =>
        battleScoreSetter.Invoke(data is [var text, ..] && int.TryParse(text, CultureInfo.InvariantCulture, out int score) ? $"{score:N0}" : Missing);
}

/// <summary>A place in the ranking by damage.</summary>
public sealed class DamageTotalBasedLeaderboardItemView : AbstractLeaderboardItemView<GameStageLevel>
{
    public static IReadOnlyList<string>? BuildExtraDataToUpload(GameStageLevel stageLevel) => null;

    public override void SetExtraData(IReadOnlyList<string>? data) { }
}

/// <summary>A place in the ranking by progress through the lands.</summary>
public sealed class ProgressBasedLeaderboardItemView : AbstractLeaderboardItemView<GameStageLevel>
{
    /// <summary>Raised with the name of the continent.</summary>
    [Authored] public BindableEvent<string> continentNameSetter { get; } = new();

    /// <summary>Raised with the name of the land that the player has reached.</summary>
    [Authored] public BindableEvent<string> stageNameSetter { get; } = new();

    /// <summary>Raised with the name of this land and the level there.</summary>
    [Authored] public BindableEvent<string> progressNameSetter { get; } = new();

    public static IReadOnlyList<string> BuildExtraDataToUpload(GameStageLevel stageLevel) =>
        [stageLevel.GetStage()!.Definition.continent!.NameKey, stageLevel.NameKey, stageLevel.ProgressShortNameKey];

    public override void SetExtraData(IReadOnlyList<string>? data)
    {
        continentNameSetter.Invoke(NameOf(data, 0));
        stageNameSetter.Invoke(NameOf(data, 1));
        string land = NameOf(data, 2);
        progressNameSetter.Invoke(land == Missing ? land : $"{land} {ProgressBasedLeaderboardAsset.LevelText(Score)}");
    }

    private static string NameOf(IReadOnlyList<string>? keys, int index) =>
        keys != null && index < keys.Count && Localization.HasKey(keys[index]) ? Localization.Get(keys[index]) : Missing;
}

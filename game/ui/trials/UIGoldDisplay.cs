using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

public readonly record struct UIGoldRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows the trial that pays for damage, with the players who have dealt the most.</summary>
public sealed class UIGoldDisplay : AbstractUIDisplayCanvas<UIGoldDisplay, UIGoldRegistry>
{
    /// <summary>Provides the trial to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder stageContextHolder;

    /// <summary>Show the best players of all.</summary>
    [Authored] public UIGoldPopupPodium[] podiums = [];

    /// <summary>Shows the player's own best result.</summary>
    [Authored(Required = true)] public UIGoldPopupPodium myPodium;

    /// <summary>Text key that says that the ranking can't be loaded.</summary>
    [Authored, TextKey] public string noRankingMessageKey = "";

    static UIGoldDisplay() => World.Resetting += static () => IsValid = false;

    /// <summary>Whether the screen is open.</summary>
    public static bool IsValid { get; private set; }

    public GameStage? GameStage => stageContextHolder.GameStage;

    internal static DamageTotalBasedLeaderboardAsset Ranking => SettingHub.I.Leaderboard.damageTotalBasedLeaderboard;

    /// <summary>Opens the trial's page. Asks first if the reward could exceed the purse's limit.</summary>
    public void OpenTrialDetail()
    {
        var level = GameStage!.Definition.GetLevel(0);
        if (!IsActive || !TrialEntrance.Test(level, true)) return;
        var settings = SettingHub.I.Currency;
        settings.AskIfFull(settings.defaultCurrency, GameStage.Definition.rewardFilterAsset!.RewardMax, () => SettingHub.I.UI.OpenTrialDetailDisplay(level));
    }

    protected override void ConstructDisplay()
    {
        activateAction += () =>
        {
            ProjectManager.I.GameStage.ToggleGoldAlert(false);
            IsValid = true;
        };
        Listen<LeaderboardTopRecordsDownloadedEvent>(OnTopRecords);
        Listen<LeaderboardMyRecordsDownloadedEvent>(OnMyRecords);
        launchAction += () =>
        {
            foreach (var podium in podiums) podium.Refresh();
            myPodium.Refresh();
            Ranking.DownloadRecords(0, null, _ =>
            {
                if (IsActive) UIMessageOverlay.ShowRefusal(noRankingMessageKey);
            }, false);
        };
        deactivateAction += static () => IsValid = false;
    }

    private bool OnTopRecords(LeaderboardTopRecordsDownloadedEvent message)
    {
        if (message.LeaderboardUuid != Ranking.Uuid) return false;
        foreach (var podium in podiums) podium.Refresh();
        return true;
    }

    private bool OnMyRecords(LeaderboardMyRecordsDownloadedEvent message)
    {
        if (message.LeaderboardUuid != Ranking.Uuid) return false;
        myPodium.Refresh();
        return true;
    }
}

/// <summary>Shows the player at one place of the ranking by damage.</summary>
public sealed class UIGoldPopupPodium : Component
{
    public enum PodiumType
    {
        Me = -1,
        First = 0,
        Second = 1,
        Third = 2,
    }

    /// <summary>Which place is shown: the player's own, the first, the second or the third.</summary>
    [Authored] public PodiumType type;

    /// <summary>Plays "Loaded Trigger" at first, and "Normal Trigger" from then on.</summary>
    [Authored] public Animator? animator;

    /// <summary>Shown if there is a player at this place.</summary>
    [Authored(Required = true)] public SceneObject portraitGroup;

    /// <summary>Shown if there is no player at this place.</summary>
    [Authored] public SceneObject? nobody;

    /// <summary>Shows the player's portrait.</summary>
    [Authored(Required = true)] public Image portrait;

    /// <summary>Shows the player's name, without markup because another player has chosen it.</summary>
    [Authored(Required = true)] public Label nicknameText;

    /// <summary>Shows the most damage that the player has dealt in one battle.</summary>
    [Authored(Required = true)] public Label scoreText;

    private bool isActive;

    public void Refresh()
    {
        var record = type == PodiumType.Me ? SettingHub.I.Leaderboard.DamageTotalBasedRecord
            : UIGoldDisplay.Ranking.TopRecords?.GetValueOrDefault(0) is { } page && page.Count > (int)type ? page[(int)type] : null;
        portraitGroup.ActiveSelf = record != null;
        if (nobody != null) nobody.ActiveSelf = record == null;
        if (record == null) nicknameText.Text = scoreText.Text = "";
        else
        {
            var profile = UIGoldDisplay.Ranking.ProfileOf(record);
            portrait.Sprite = App.Instance.AccountData.GetPortraitIcon(profile.Portrait.PortraitAssetName ?? "");
            nicknameText.Text = Nicknames.Show(profile.Nickname.Nickname);
            scoreText.Text = long.TryParse(record.Score, CultureInfo.InvariantCulture, out long score) ? $"{UIGoldDisplay.Ranking.DecodeScore(score):N0}" : record.Score;
        }
        animator?.SetTrigger(isActive ? "Normal Trigger" : "Loaded Trigger");
        isActive = true;
    }
}

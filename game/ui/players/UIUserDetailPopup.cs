using Services;
using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

public readonly record struct UIUserDetailRegistry(SceneObject Prefab, UserInfo Info) : IUICanvasRegistry
{
    /// <summary>As the chat describes a player. Any of it may be missing.</summary>
    public UIUserDetailRegistry(SceneObject prefab, ChatPlayer player) : this(prefab, new UserInfo(
        Text(player, ChatSettings.metadata_key_uuid), player.GamerName, player.Avatar, "",
        Text(player, ChatSettings.metadata_key_progress_score), Text(player, ChatSettings.metadata_key_season_score), Text(player, ChatSettings.metadata_key_indate)))
    {
    }

    private static string Text(ChatPlayer player, string key) => player.Metadata.GetValueOrDefault(key, "");
}

/// <summary>Another player: who he is, how far he has come, and the parties that he stored.</summary>
public sealed class UIUserDetailPopup : AbstractUIPopupCanvas<UIUserDetailPopup, UIUserDetailRegistry>
{
    /// <summary>Shows face, name, progress and tier.</summary>
    [Authored(Required = true)] public UIUserDetailPopupGeneric generic;

    /// <summary>Shows the parties that the player stored.</summary>
    [Authored(Required = true)] public UIUserDetailPopupRoster roster;

    /// <summary>Holds what can be done in the chat.</summary>
    [Authored(Required = true)] public SceneObject chatConsole;

    /// <summary>Blocks him; stands there when he is blocked.</summary>
    [Authored(Required = true)] public SceneObject blockEnabledButton, blockDisabledButton;

    private static ProjectManager.ChatModule Chat => ProjectManager.I.Chat;

    private bool IsInChat => Registry.Info.uuid.Length > 0 && !Chat.IsCurrentPlayer(Registry.Info.uuid);

    public void OnBlockClick()
    {
        if (IsInChat) Chat.AskToBlock(Registry.Info.nickname);
    }

    protected override void ConstructPopup()
    {
        activateAction += () =>
        {
            generic.Refresh(Registry.Info);
            roster.Refresh(Registry.Info);
            chatConsole.ActiveSelf = IsInChat;
            RefreshState();
        };
        Listen<ChatPlayerBlockAddedEvent>(OnBlockAdded);
    }

    private void RefreshState()
    {
        bool isBlocked = Chat.IsBlocked(Registry.Info.nickname);
        (blockEnabledButton.ActiveSelf, blockDisabledButton.ActiveSelf) = (!isBlocked, isBlocked);
    }

    private bool OnBlockAdded(ChatPlayerBlockAddedEvent _)
    {
        RefreshState();
        return true;
    }
}

/// <summary>Face, name, progress and tier.</summary>
public sealed class UIUserDetailPopupGeneric : Component
{
    /// <summary>Gets the player's face.</summary>
    [Authored(Required = true)] public Image portrait;

    /// <summary>The name, and the land and level that he has reached.</summary>
    [Authored(Required = true)] public Label nicknameText, progressText;

    /// <summary>The arena's badge of his score.</summary>
    [Authored(Required = true)] public Image tierIcon, tierBackground;

    public void Refresh(UserInfo info)
    {
        portrait.Sprite = App.Instance.AccountData.GetPortraitIcon(info.portrait);
        nicknameText.Text = Nicknames.Show(info.nickname);
        progressText.Text = long.TryParse(info.progress, CultureInfo.InvariantCulture, out long score) && SettingHub.I.Leaderboard.progressBasedLeaderboard?.GetStageLevelFromScore(score) is { } level
            ? $"{Localization.Get(level.ProgressNameKey)} {ProgressBasedLeaderboardAsset.LevelText(score)}" : "";
        var tier = ArenaTier.GetTier(long.TryParse(info.season, CultureInfo.InvariantCulture, out long season) ? season : 0);
        (tierIcon.Sprite, tierBackground.Sprite) = (tier?.icon, tier?.background);
    }
}

/// <summary>The parties with which he defends himself in the arena.</summary>
public sealed class UIUserDetailPopupRoster : Component
{
    private const float FadePerSecond = 4;

    /// <summary>Covers the parties while they are on their way.</summary>
    [Authored(Required = true)] public CanvasGroup overlay;

    /// <summary>Holds the parties, and says that they couldn't be read.</summary>
    [Authored(Required = true)] public SceneObject validPanel, invalidPanel;

    /// <summary>One for each lane of the arena.</summary>
    [Authored(Required = true)] public UIPartyDetail[] parties = [];

    private bool _isDownloading;

    public void Refresh(UserInfo info)
    {
        _isDownloading = true;
        ProjectManager.I.Arena.DownloadRivalData(info.inDate, rival => Show(rival, true),
            // A good answer without parties: he has none yet.
            reply => Show(null, reply.IsSuccess));
    }

    protected override void OnEnable()
    {
        overlay.Alpha = 1;
        overlay.Owner.ActiveSelf = true;
        validPanel.ActiveSelf = invalidPanel.ActiveSelf = false;
    }

    protected override void OnFrame()
    {
        overlay.Alpha = _isDownloading ? 1 : Math.Max(0, overlay.Alpha - FadePerSecond * Clock.RealDelta);
        if (overlay.Alpha <= 0) overlay.Owner.ActiveSelf = false;
    }

    private void Show(ArenaRivalData? rival, bool isValid)
    {
        // The popup may be gone by now.
        if (!Exists) return;
        for (int i = 0; i < parties.Length; i++) parties[i].Refresh(rival != null && i < rival.Roster.Length ? rival.Roster[i] : null);
        _isDownloading = false;
        (validPanel.ActiveSelf, invalidPanel.ActiveSelf) = (isValid, !isValid);
    }
}

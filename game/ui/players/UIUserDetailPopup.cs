using Services;
using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

public readonly record struct UIUserDetailRegistry(SceneObject Prefab, UserInfo Info) : IUICanvasRegistry
{
    /// <summary>Creates the parameters from the chat's description of a player, any part of which may be missing.</summary>
    public UIUserDetailRegistry(SceneObject prefab, ChatPlayer player) : this(prefab, new UserInfo(
        Text(player, ChatSettings.metadata_key_uuid), player.GamerName, player.Avatar, "",
        Text(player, ChatSettings.metadata_key_progress_score), Text(player, ChatSettings.metadata_key_season_score), Text(player, ChatSettings.metadata_key_indate)))
    {
    }

    private static string Text(ChatPlayer player, string key) => player.Metadata.GetValueOrDefault(key, "");
}

/// <summary>Shows another player: the profile, the progress and the parties that the player has saved.</summary>
public sealed class UIUserDetailPopup : AbstractUIPopupCanvas<UIUserDetailPopup, UIUserDetailRegistry>
{
    /// <summary>Shows portrait, name, progress and tier.</summary>
    [Authored(Required = true)] public UIUserDetailPopupGeneric generic;

    /// <summary>Shows the player's parties.</summary>
    [Authored(Required = true)] public UIUserDetailPopupRoster roster;

    /// <summary>Contains what can be done about the player in the chat.</summary>
    [Authored(Required = true)] public SceneObject chatConsole;

    /// <summary>The button that blocks the player, and what is shown instead while the player is blocked.</summary>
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

/// <summary>Shows a player's portrait, name, progress and tier.</summary>
public sealed class UIUserDetailPopupGeneric : Component
{
    /// <summary>Shows the player's portrait.</summary>
    [Authored(Required = true)] public Image portrait;

    /// <summary>Show the name, and the land and level that the player has reached.</summary>
    [Authored(Required = true)] public Label nicknameText, progressText;

    /// <summary>Show the badge of the player's arena tier.</summary>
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

/// <summary>Shows the parties with which a player defends in the arena.</summary>
public sealed class UIUserDetailPopupRoster : Component
{
    private const float FadePerSecond = 4;

    /// <summary>Covers the parties while they are being loaded.</summary>
    [Authored(Required = true)] public CanvasGroup overlay;

    /// <summary>Contain the parties, and the words that they couldn't be loaded.</summary>
    [Authored(Required = true)] public SceneObject validPanel, invalidPanel;

    /// <summary>The parties, one for each lane of the arena.</summary>
    [Authored(Required = true)] public UIPartyDetail[] parties = [];

    private bool _isDownloading;

    public void Refresh(UserInfo info)
    {
        _isDownloading = true;
        ProjectManager.I.Arena.DownloadRivalData(info.inDate, rival => Show(rival, true),
            // A successful answer without parties means that the player has none yet.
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
        // The popup may have been closed meanwhile.
        if (!Exists) return;
        for (int i = 0; i < parties.Length; i++) parties[i].Refresh(rival != null && i < rival.Roster.Length ? rival.Roster[i] : null);
        _isDownloading = false;
        (validPanel.ActiveSelf, invalidPanel.ActiveSelf) = (isValid, !isValid);
    }
}

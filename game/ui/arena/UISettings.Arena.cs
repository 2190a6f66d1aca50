using Services;
using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

// Screens of the arena, where the player fights other players' parties.
public sealed partial class UISettings
{
    /// <summary>The arena's lobby.</summary>
    [Authored] public Lazy<UIArenaLobbyPopup?>? arenaLobbyPopup;

    /// <summary>Sets up the parties for the arena.</summary>
    [Authored] public Lazy<UIArenaRosterPopup?>? arenaRosterPopup;

    /// <summary>Lists the rewards for the tiers.</summary>
    [Authored] public Lazy<UIArenaRewardPopup?>? arenaRewardPopup;

    /// <summary>The line-up before the duels.</summary>
    [Authored] public Lazy<UIArenaExpeditionPopup?>? arenaExpeditionPopup;

    /// <summary>The screen on which the duels are fought.</summary>
    [Authored] public Lazy<UIArenaPopup?>? arenaPopup;

    /// <summary>Tells the player that the server hasn't answered as it should. The arena uses the same text everywhere.</summary>
    internal static void ShowArenaTrouble() => UIMessageOverlay.ShowRefusal(SettingHub.Essential.ServerError.c500ServerErrorException.messageKey);

    /// <summary>Opens the lobby as soon as the season is known and the player's parties have been saved for the day.</summary>
    public void OpenArenaLobbyPopup()
    {
        var arena = ProjectManager.I.Arena;
        var season = SettingHub.I.arena.seasonLeaderboard;
        PingSystem.Ping(null, new UILoadActivateRequest(0));
        arena.ValidateSeason(() => season.DownloadLeaderboardInfo(() => season.DownloadRecords(0, Upload, Fail, false), Fail), _ => Fail(null));

        void Upload()
        {
            bool isDue = arena.UploadDate.Date != ProjectManager.I.ServerTime.UtcNow.Date && !arena.Slots.Any(static s => s.HasEmptySlot);
            if (isDue) arena.UploadDefence(Open, Fail);
            else Open();
        }

        void Open()
        {
            PingSystem.Ping(null, new UILoadDeactivateRequest(0));
            UIArenaLobbyPopup.Open(new UIArenaLobbyRegistry(Template(arenaLobbyPopup)));
            if (!arena.HasSeasonNews) return;
            arena.HasSeasonNews = false;
            UIMessageOverlay.Tell(static () => (Localization.Get("Arena.NewSeason"), Localization.Get("Arena.NewSeason.Body")));
        }

        static void Fail(BackendReturnObject? _)
        {
            PingSystem.Ping(null, new UILoadDeactivateRequest(0));
            ShowArenaTrouble();
        }
    }

    public void OpenArenaRosterPopup() => UIArenaRosterPopup.Open(new UIArenaRosterRegistry(Template(arenaRosterPopup)));

    public void OpenArenaRewardPopup() => UIArenaRewardPopup.Open(new UIArenaRewardRegistry(Template(arenaRewardPopup)));

    public void OpenArenaExpeditionPopup(long playerScore, ArenaRivalData playerData, long rivalScore, ArenaRivalData rivalData, UIArenaRegistry.Mode playMode) =>
        UIArenaExpeditionPopup.Open(new UIArenaExpeditionRegistry(Template(arenaExpeditionPopup), playerScore, playerData, rivalScore, rivalData, playMode));

    public UIArenaPopup OpenArenaPopup(long playerScore, ArenaRivalData playerData, int[] playerSlotOrder, long rivalScore, ArenaRivalData rivalData, UIArenaRegistry.Mode playMode) =>
        UIArenaPopup.Open(new UIArenaRegistry(Template(arenaPopup), playerScore, playerData, playerSlotOrder, rivalScore, rivalData, playMode));
}

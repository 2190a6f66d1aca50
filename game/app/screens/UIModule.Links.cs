namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // Opens links into the game that lead to the coupon popup or to a window.
    public sealed partial class UIModule
    {
        /// <summary>Index of the shrine's tab that is unlocked later than the shrine itself.</summary>
        private const string FeaturedTab = "1";

        /// <summary>Returns whether the link leads to a feature that the player hasn't unlocked yet.</summary>
        public bool IsAhead(string link) => UriObject.Parse(link).Queries is { } queries
            && (queries.ContainsKey("Shrine") && !(queries.GetValueOrDefault("TabIndex") == FeaturedTab ? IsFormationUnlocked : IsShrineUnlocked)
                || queries.ContainsKey("Arena") && !IsArenaUnlocked || (queries.ContainsKey("Fair") || queries.ContainsKey("Garden")) && !IsStoreUnlocked);

        private bool OnDeepLinkRequested(DeepLinkRequestedEvent e)
        {
            switch (e.Url)
            {
                case "OpenPopup" when e.Queries.ContainsKey("Coupon"):
                    SettingHub.I.UI.OpenCouponPopup();
                    return true;
                case "OpenWindow" when e.Queries.ContainsKey("Shrine"):
                    if (Uncover()) Context.OpenShrineWindow(int.TryParse(e.Queries.GetValueOrDefault("TabIndex"), CultureInfo.InvariantCulture, out int index) ? index : null);
                    return true;
                case "OpenWindow" when e.Queries.ContainsKey("Arena"):
                    if (Uncover(SettingHub.I.UI.arenaLobbyPopup!.Value!.Order) && FindOpen<UIArenaLobbyPopup>() == null) Context.OpenArenaPopup();
                    return true;
                case "OpenWindow" when IsStoreUnlocked && (e.Queries.ContainsKey("Fair") ? Owner.Dimension.ActiveEventDimension
                    : e.Queries.ContainsKey("Garden") ? SettingHub.I.Dimension.specialDimension : null) is { spec.index: var world }:
                    if (Uncover()) SettingHub.I.UI.OpenWorldWindow(world);
                    return true;
                default:
                    return false;
            }
        }

        /// <summary>
        /// Closes the popups and displays that would cover the page to which a link leads. An expedition's pages can't be closed, so the
        /// player is told instead that it has to end first.
        /// </summary>
        /// <param name="order">Canvas order of the new page; 0 for a window.</param>
        /// <returns>Whether the page can be opened.</returns>
        public bool Uncover(int order = 0)
        {
            if (FindOpen<UIRoguelikeStationPopup>() != null)
            {
                UIMessageOverlay.ShowRefusal("Expedition.StillOut");
                return false;
            }
            foreach (var page in escapeables.FindAll(p => p.Order > order && p is { IsEventDisposable: true, Type: CanvasType.Popup or CanvasType.Display })) page.Dispose();
            return true;
        }
    }
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // Links into the game that lead to a coupon's field or to the shrine.
    public sealed partial class UIModule
    {
        private bool OnDeepLinkRequested(DeepLinkRequestedEvent e)
        {
            switch (e.Url)
            {
                case "OpenPopup" when e.Queries.ContainsKey("Coupon"):
                    SettingHub.I.UI.OpenCouponPopup();
                    return true;
                case "OpenWindow" when e.Queries.ContainsKey("Shrine"):
                    Context.OpenShrineWindow(int.TryParse(e.Queries.GetValueOrDefault("TabIndex"), CultureInfo.InvariantCulture, out int index) ? index : null);
                    return true;
                default:
                    return false;
            }
        }
    }
}

namespace Stellan.Beta;

// Mail, news and coupons.
public sealed partial class UISettings
{
    public void OpenMailboxPopup() => ShowUnderConstruction();

    public void OpenCouponPopup() => ShowUnderConstruction();

    public void OpenEventPopup() => ShowUnderConstruction();
}

using Engine;
namespace Stellan.Beta;
public sealed partial class UISettings : AbstractAsset
{
    public override string ID => Id;
    [Authored] public string underConstructionMsgKey = "";
    [Authored] public string limitLevelUpLockedMsgKey = "";
    public void OpenStatusOverlay(){} public void OpenMenuOverlay(){}
    public void OpenConfirmPopup(string t, string m, Action? a, Action? b, bool c){}
}

using Corvane.EngineTools.Assets.ActionAssets;

namespace Stellan.Alpha.Actions;

/// <summary>Shows a text of the game's own, such as its terms. Works before the game is loaded.</summary>
public sealed class OpenPage : AbstractActionAsset
{
    /// <summary>Text keys of the page.</summary>
    [Authored(Required = true), TextKey] public string titleKey = "", textKey = "";

    public override void Invoke() => SettingHub.Essential.OpenAlertPopup(Localization.Get(titleKey), Localization.Get(textKey), null, true, false);
}

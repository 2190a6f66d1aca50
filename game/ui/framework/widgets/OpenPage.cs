using Corvane.EngineTools.Assets.ActionAssets;

namespace Stellan.Alpha.Actions;

/// <summary>Shows one of the game's own texts, such as its terms. Works before the game is loaded.</summary>
public sealed class OpenPage : AbstractActionAsset
{
    /// <summary>Text keys of the page's title and text.</summary>
    [Authored(Required = true), TextKey] public string titleKey = "", textKey = "";

    public override void Invoke() => SettingHub.Essential.OpenAlertPopup(Localization.Get(titleKey), Localization.Get(textKey), null, true, false);
}

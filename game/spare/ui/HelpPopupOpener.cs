/*
 * Hands its template to the generic help popup; the inherited parameterless Invoke calls this only
 * if hasPrefab is set.
 */
namespace Wendmoor.Fablewick.UI.Assets;

/// <summary>Opens a help page.</summary>
public sealed class HelpPopupOpener : AbstractUIPrefabOpener<UIHelpPopup>
{
    protected override void Invoke(UIHelpPopup prefab) => SettingHub.I.UI.OpenGenericHelpPopup(prefab);
}

using Corvane.Halcyte.FactoryTypes;
using Stellan.UI;

namespace Stellan.Beta;

// Screens that others open already and that are built later. Until then whoever waits for their end goes on at once.
public sealed partial class UISettings
{
    /// <summary>Reveals summoned characters.</summary>
    public void OpenSummonDisplay(List<AbstractWrapper> wrappers, Action? onClose) => onClose?.Invoke();

    /// <summary>Celebrates characters that rose in grade.</summary>
    public void OpenUpgradeOverlay(List<AbstractWrapper> wrappers, Action? onClose) => onClose?.Invoke();

    /// <summary>Shows new items.</summary>
    public void OpenCraftDisplay(List<AbstractWrapper> wrappers, Action? onClose) => onClose?.Invoke();

    /// <summary>Lists everything that came in.</summary>
    public void OpenGrantOverlay(List<AbstractWrapper> wrappers, Action? onClose) => onClose?.Invoke();

    /// <summary>Lets the player choose a group.</summary>
    public AbstractUICanvas? OpenGroupsPopup() => null;

    /// <summary>Lets the player choose a name.</summary>
    public AbstractUICanvas? OpenNicknamePopup(string message) => null;

    /// <summary>As above, without a way out.</summary>
    public AbstractUICanvas? OpenNicknameTutorialPopup(string message) => null;

    public AbstractUICanvas? OpenPortraitPopup() => null;

    public void OpenCurrencyDetailPopup(Currency currency) { }
}

namespace Stellan.Beta;

/// <summary>Opens screens.</summary>
public sealed class UISettings : AbstractAsset
{
    public override string ID => Id;

    /// <summary>Reveals summoned characters.</summary>
    public void OpenSummonDisplay(List<AbstractWrapper> wrappers, Action? onClose) => onClose?.Invoke();

    /// <summary>Celebrates characters that rose in grade.</summary>
    public void OpenUpgradeOverlay(List<AbstractWrapper> wrappers, Action? onClose) => onClose?.Invoke();

    /// <summary>Shows new items.</summary>
    public void OpenCraftDisplay(List<AbstractWrapper> wrappers, Action? onClose) => onClose?.Invoke();

    /// <summary>Lists everything that came in.</summary>
    public void OpenGrantOverlay(List<AbstractWrapper> wrappers, Action? onClose) => onClose?.Invoke();
}

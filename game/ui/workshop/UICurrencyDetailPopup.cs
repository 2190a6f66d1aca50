namespace Stellan.Beta;

public readonly record struct UICurrencyDetailRegistry(SceneObject Prefab, Currency Currency) : IUICanvasRegistry;

/// <summary>Explains a currency: what the player has, where it comes from and what it is for.</summary>
public sealed class UICurrencyDetailPopup : AbstractUIPopupCanvas<UICurrencyDetailPopup, UICurrencyDetailRegistry>
{
    /// <summary>Shows the currency to everything below it.</summary>
    [Authored] public CurrencyContextHolder? contextHolder;

    protected override void ConstructPopup() => launchAction += () => contextHolder!.SetContext(Registry.Currency);
}

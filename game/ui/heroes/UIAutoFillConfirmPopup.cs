namespace Stellan.Beta;

/// <summary>A party screen that can fill its party by itself.</summary>
public interface IAutoFill
{
    /// <summary>The player doesn't want to be asked; remembered.</summary>
    bool SkipAutoFillConfirmPopup { get; set; }

    void AutoFill();
}

public readonly record struct UIAutoFillConfirmRegistry(SceneObject Prefab, IAutoFill canvas) : IUICanvasRegistry;

/// <summary>Asks before a party is filled anew, and whether to ask again.</summary>
public sealed class UIAutoFillConfirmPopup : AbstractUIPopupCanvas<UIAutoFillConfirmPopup, UIAutoFillConfirmRegistry>
{
    /// <summary>On: don't ask again.</summary>
    [Authored(Required = true)] public Toggle toggle;

    public void OnConfirmClick()
    {
        if (!IsActive) return;
        IsActive = false;
        Registry.canvas.AutoFill();
    }

    public void OnToggleClick()
    {
        if (IsActive) Registry.canvas.SkipAutoFillConfirmPopup = toggle.IsOn;
    }

    protected override void ConstructPopup() => launchAction += () =>
    {
        toggle.SetSilently(Registry.canvas.SkipAutoFillConfirmPopup);
    };
}

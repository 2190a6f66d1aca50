namespace Stellan.Beta;

public enum BuffCategory
{
    First = 0,
    Advertisement = 1,
}

public enum BuffType
{
    Gold = 0,
    Exp = 1,
    Speed = 2,
}

public readonly record struct UIBuffsRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The blessings, each with the time that it still runs.</summary>
public sealed class UIBuffsPopup : AbstractUIPopupCanvas<UIBuffsPopup, UIBuffsRegistry>
{
    static UIBuffsPopup() => World.Resetting += static () => IsValid = false;

    /// <summary>It is open.</summary>
    public static bool IsValid { get; private set; }

    protected override void ConstructPopup()
    {
        activateAction += static () => IsValid = true;
        deactivateAction += static () => IsValid = false;
        launchAction += () =>
        {
            IsActive = true;
            StellanManager.I.Buff.ToggleAlert();
        };
    }
}

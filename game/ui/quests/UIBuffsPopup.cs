namespace Stellan.Beta;

public enum BuffType
{
    Gold = 0,
    Exp = 1,
    Speed = 2,
}

public readonly record struct UIBuffsRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows the blessings, each with its remaining time. The first one is a gift that gives all three for a day.</summary>
public sealed class UIBuffsPopup : AbstractUIPopupCanvas<UIBuffsPopup, UIBuffsRegistry>
{
    static UIBuffsPopup() => World.Resetting += static () => IsValid = false;

    /// <summary>Whether the popup is open.</summary>
    public static bool IsValid { get; private set; }

    protected override void ConstructPopup()
    {
        activateAction += static () => IsValid = true;
        deactivateAction += static () => IsValid = false;
        launchAction += static () => StellanManager.I.Buff.ToggleAlert();
    }
}

/// <summary>A row of the popup with one blessing, which starts after an advert.</summary>
public sealed class UIBuffsPopupItem : Component
{
    private const string AdvertisementHost = "buff_item";

    /// <summary>The blessing that the row shows and starts.</summary>
    [Authored] public BuffType buffType;

    public void OnClick() =>
        new Bargain { Test = ProjectManager.I.ServerTime.CanDate, Mark = () => Begin(StellanManager.I.Buff.Advertisement) }
            .BeginAfterAdvert(AdvertisementHost, buffType.ToString());

    private void Begin(StellanManager.BuffModule.AdvertisementActivation blessings)
    {
        switch (buffType)
        {
            case BuffType.Gold: blessings.InvokeGold(); break;
            case BuffType.Exp: blessings.InvokeExp(); break;
            case BuffType.Speed: blessings.InvokeSpeed(); break;
        }
    }
}

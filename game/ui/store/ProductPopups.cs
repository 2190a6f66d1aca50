namespace Stellan.Beta;

public readonly record struct UIRemoveAdRegistry(SceneObject Prefab) : IUICanvasRegistry;
public readonly record struct UIBossTryPackageRegistry(SceneObject Prefab) : IUICanvasRegistry;
public readonly record struct UIArtifactPackageRegistry(SceneObject Prefab) : IUICanvasRegistry;
public readonly record struct UICustomStoreRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Base of popups about one product, which close when it has been bought.</summary>
public abstract class AbstractProductPopup<TCanvas, TRegistry> : AbstractUIPopupCanvas<TCanvas, TRegistry>
    where TCanvas : AbstractProductPopup<TCanvas, TRegistry>
    where TRegistry : struct, IUICanvasRegistry
{
    /// <summary>Names the product, and provides it to everything below it.</summary>
    [Authored(Required = true)] public ProductContextHolder contextHolder;

    protected override void ConstructPopup()
    {
        Listen<ProductFlushComplete>(OnProductFlushed);
    }

    private bool OnProductFlushed(ProductFlushComplete message)
    {
        if (message.assetInstanceID != contextHolder.AssetInstance?.ID) return false;
        IsActive = false;
        return true;
    }
}

/// <summary>Sells the removal of adverts.</summary>
public sealed class UIRemoveAdPopup : AbstractProductPopup<UIRemoveAdPopup, UIRemoveAdRegistry>;

/// <summary>Lets trials begin automatically: for a while for an advert, or permanently.</summary>
public sealed class UIBossTryPackagePopup : AbstractProductPopup<UIBossTryPackagePopup, UIBossTryPackageRegistry>
{
    private const string HostType = "automation_trial";

    private static StellanManager.AutomationModule Automation => StellanManager.I.Automation;

    public void OnAdvertisementClick()
    {
        if (!IsActive) return;
        new Bargain
        {
            Test = CanWatch,
            Mark = () =>
            {
                Automation.Advertisement.Trigger();
                IsActive = false;
            },
        }.BeginAfterAdvert(HostType, "");
    }

    protected override void ConstructPopup()
    {
        base.ConstructPopup();
        launchAction += () =>
        {
            contextHolder.SetContext(SettingHub.I.Product.bossAuto);
            Automation.ToggleTrialAlert();
        };
    }

    /// <summary>Returns whether the player can watch an advert for this, which is possible once a day.</summary>
    private static bool CanWatch()
    {
        if (!ProjectManager.I.ServerTime.CanDate()) return false;
        if (Automation.IsTrialAdvertisementAvailable) return true;
        UIMessageOverlay.ShowRefusal(SettingHub.I.Product.notGrantableMsgKey);
        return false;
    }
}

/// <summary>Sells packs for artifacts.</summary>
public sealed class UIArtifactPackagePopup : AbstractUIPopupCanvas<UIArtifactPackagePopup, UIArtifactPackageRegistry>
{
    protected override void ConstructPopup() => launchAction += static () => ProjectManager.I.Artifact.TogglerAlert();
}

/// <summary>A store for what the player wins in one place, such as duels or expeditions.</summary>
public sealed class UICustomStorePopup : AbstractUIPopupCanvas<UICustomStorePopup, UICustomStoreRegistry>
{
    protected override void ConstructPopup() { }
}

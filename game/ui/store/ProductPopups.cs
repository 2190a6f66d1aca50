namespace Stellan.Beta;

public readonly record struct UIRemoveAdRegistry(SceneObject Prefab) : IUICanvasRegistry;
public readonly record struct UIBossTryPackageRegistry(SceneObject Prefab) : IUICanvasRegistry;
public readonly record struct UIArtifactPackageRegistry(SceneObject Prefab) : IUICanvasRegistry;
public readonly record struct UICustomStoreRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>A popup about one product, which closes when that is bought.</summary>
public abstract class AbstractProductPopup<TCanvas, TRegistry> : AbstractUIPopupCanvas<TCanvas, TRegistry>
    where TCanvas : AbstractProductPopup<TCanvas, TRegistry>
    where TRegistry : struct, IUICanvasRegistry
{
    /// <summary>Names the product, and shows it to everything below it.</summary>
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

/// <summary>Takes the adverts away.</summary>
public sealed class UIRemoveAdPopup : AbstractProductPopup<UIRemoveAdPopup, UIRemoveAdRegistry>;

/// <summary>Lets trials begin by themselves: for a while for an advert, or for good.</summary>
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

    /// <summary>Once a day.</summary>
    private static bool CanWatch()
    {
        if (!ProjectManager.I.ServerTime.CanDate()) return false;
        if (Automation.IsTrialAdvertisementAvailable) return true;
        UIMessageOverlay.ShowRefusal(SettingHub.I.Product.notGrantableMsgKey);
        return false;
    }
}

/// <summary>Packs for artifacts.</summary>
public sealed class UIArtifactPackagePopup : AbstractUIPopupCanvas<UIArtifactPackagePopup, UIArtifactPackageRegistry>
{
    protected override void ConstructPopup() => launchAction += static () => ProjectManager.I.Artifact.TogglerAlert();
}

/// <summary>A store for what is won in one place: duels, expeditions.</summary>
public sealed class UICustomStorePopup : AbstractUIPopupCanvas<UICustomStorePopup, UICustomStoreRegistry>
{
    protected override void ConstructPopup() { }
}

namespace Wendmoor.Fablewick.UI.Assets;

/// <summary>An asset by which buttons and animations open a screen.</summary>
public abstract class AbstractUIPrefabOpener<TCanvas> : Asset where TCanvas : AbstractUICanvas
{
    /// <summary>Whether there is a screen to open.</summary>
    [Authored]
    public bool hasPrefab;

    /// <summary>The screen's template.</summary>
    [Authored]
    public TCanvas? prefab;

    public void Invoke()
    {
        if (hasPrefab) Invoke(prefab!);
    }

    protected abstract void Invoke(TCanvas prefab);
}

/// <summary>An asset by which buttons and animations open the screen of another asset.</summary>
public abstract class AbstractUIAssetOpener<TAsset> : Asset where TAsset : class
{
    /// <summary>Whether there is an asset to show.</summary>
    [Authored]
    public bool hasAsset;

    /// <summary>The asset that the screen shows.</summary>
    [Authored]
    public TAsset? asset;

    public void Invoke()
    {
        if (hasAsset) Invoke(asset!);
    }

    protected abstract void Invoke(TAsset asset);
}

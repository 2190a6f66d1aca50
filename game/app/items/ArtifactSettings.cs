namespace Stellan.Beta;

public sealed class ArtifactSettings : AbstractAsset
{
    /// <summary>Products with artifacts.</summary>
    [Authored] public ProductAsset[] artifactPackageProducts = [];

    /// <summary>Text key: none can be raised.</summary>
    [Authored, TextKey] public string levelUpAllUnableMsgKey = "";

    public override string ID => nameof(ArtifactSettings);
}

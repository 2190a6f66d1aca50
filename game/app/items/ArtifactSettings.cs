namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ArtifactSettings Artifact = new();
}

/// <summary>Where artifacts are sold, and what their page says.</summary>
public sealed class ArtifactSettings : AbstractAsset
{
    /// <summary>What the page of artifacts offers for sale, in this order.</summary>
    [Authored] public ProductAsset[] artifactPackageProducts = [];

    /// <summary>Text key: none can be raised.</summary>
    [Authored, TextKey] public string levelUpAllUnableMsgKey = "";

    public override string ID => nameof(ArtifactSettings);
}

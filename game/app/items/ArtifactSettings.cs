namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ArtifactSettings Artifact = new();
}

/// <summary>Settings of the artifacts' page.</summary>
public sealed class ArtifactSettings : AbstractAsset
{
    /// <summary>The products that the page offers, in this order.</summary>
    [Authored] public ProductAsset[] artifactPackageProducts = [];

    /// <summary>Text key of the message that no artifact can be raised.</summary>
    [Authored, TextKey] public string levelUpAllUnableMsgKey = "";

    public override string ID => nameof(ArtifactSettings);
}

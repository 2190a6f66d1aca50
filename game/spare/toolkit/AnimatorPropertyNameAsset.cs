using Corvane.EngineTools.Assets.ValueAssets;

namespace Corvane.EngineTools.AnimatorHelper;

/// <summary>The name of an animator's parameter.</summary>
public sealed class AnimatorPropertyNameAsset : AbstractIntegerAsset, IAnimatorHash
{
    /// <summary>Name of the parameter.</summary>
    [Authored] public string propertyName = "";

    public override int Value => propertyName.ToAnimatorHash();
}

/*
 * Supplies constants as assets: each sealed class overrides the inherited Value to return its
 * authored field on every read, so code that takes the abstract type needn't know that the value
 * is fixed.
 */
namespace Corvane.EngineTools.Assets.ValueAssets;

/// <summary>
/// Closes the generic base for float; the string asset below derives from that base directly.
/// </summary>
public abstract class AbstractFloatAsset : AbstractValueAsset<float>;

public sealed class StaticBooleanAsset : AbstractBooleanAsset
{
    /// <summary>The constant.</summary>
    [Authored] public bool value;

    public override bool Value => value;
}

public sealed class StaticIntegerAsset : AbstractIntegerAsset
{
    /// <summary>The constant.</summary>
    [Authored] public int value;

    public override int Value => value;
}

public sealed class StaticFloatAsset : AbstractFloatAsset
{
    /// <summary>The constant.</summary>
    [Authored] public float value;

    public override float Value => value;
}

public sealed class StaticStringAsset : AbstractValueAsset<string>
{
    /// <summary>The constant.</summary>
    [Authored] public string value = "";

    public override string Value => value;
}

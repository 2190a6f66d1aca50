/*
 * Lets code read a bool, int or string through one base type, while the derived asset decides how
 * Value is obtained.
 */
namespace Corvane.EngineTools.Assets.ValueAssets;

public abstract class AbstractValueAsset : AbstractAsset
{
    /// <summary>
    /// Empty by default, so only values that need preparation override it.
    /// </summary>
    public virtual void Initialize() { }
}

/// <summary>A value that content files choose, either constant or calculated.</summary>
public abstract class AbstractValueAsset<TValue> : AbstractValueAsset
{
    public abstract TValue Value { get; }
}

public abstract class AbstractBooleanAsset : AbstractValueAsset<bool>;

public abstract class AbstractIntegerAsset : AbstractValueAsset<int>;

public abstract class AbstractStringAsset : AbstractValueAsset<string>;

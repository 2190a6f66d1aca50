namespace Corvane.EngineTools.Assets.FunctionAssets;

/// <summary>A function that content files choose.</summary>
public abstract class AbstractFunctionAsset : AbstractAsset;

public abstract class AbstractFunctionAsset<TParam1, TResult> : AbstractFunctionAsset
{
    public abstract TResult Invoke(TParam1 param1);
}

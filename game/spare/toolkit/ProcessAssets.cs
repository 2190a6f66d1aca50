/*
 * Gives processes a typed start: each class adds an abstract Initialize with none, two, three or
 * four arguments. The classes have only AbstractProcessAssetBase in common, so a caller must hold
 * the matching generic type to start a process.
 */
namespace Corvane.EngineTools.Assets.ProcessAssets;

public abstract class AbstractProcessAsset : AbstractProcessAssetBase
{
    public abstract void Initialize();
}

public abstract class AbstractProcessAsset<TParam1, TParam2> : AbstractProcessAssetBase
{
    public abstract void Initialize(TParam1 param1, TParam2 param2);
}

public abstract class AbstractProcessAsset<TParam1, TParam2, TParam3> : AbstractProcessAssetBase
{
    public abstract void Initialize(TParam1 param1, TParam2 param2, TParam3 param3);
}

public abstract class AbstractProcessAsset<TParam1, TParam2, TParam3, TParam4> : AbstractProcessAssetBase
{
    public abstract void Initialize(TParam1 param1, TParam2 param2, TParam3 param3, TParam4 param4);
}

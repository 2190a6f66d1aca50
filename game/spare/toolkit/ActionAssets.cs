/*
 * Declares base classes for assets whose action takes two to four arguments, and for assets that
 * hand a result to a callback instead of returning it. Concrete assets supply the body of Invoke,
 * as the debug log assets do.
 */
namespace Corvane.EngineTools.Assets.ActionAssets
{
    public abstract class AbstractActionAsset<TParam1, TParam2> : AbstractActionAssetBase
    {
        public abstract void Invoke(TParam1 param1, TParam2 param2);
    }

    public abstract class AbstractActionAsset<TParam1, TParam2, TParam3> : AbstractActionAssetBase
    {
        public abstract void Invoke(TParam1 param1, TParam2 param2, TParam3 param3);
    }

    public abstract class AbstractActionAsset<TParam1, TParam2, TParam3, TParam4> : AbstractActionAssetBase
    {
        public abstract void Invoke(TParam1 param1, TParam2 param2, TParam3 param3, TParam4 param4);
    }
}

namespace Corvane.EngineTools.Assets.AsyncAssets
{
    public abstract class AbstractAsyncActionAsset<TResult> : AbstractAsset
    {
        public abstract void Invoke(Action<TResult> callback);
    }
}

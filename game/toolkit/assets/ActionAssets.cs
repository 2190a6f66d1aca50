namespace Corvane.EngineTools.Assets.ActionAssets
{
    public abstract class AbstractActionAssetBase : AbstractAsset;

    /// <summary>An action that content files choose.</summary>
    public abstract class AbstractActionAsset : AbstractActionAssetBase
    {
        /// <summary>Whether tools offer a button that runs the action.</summary>
        public virtual bool ShowInvokeButton => true;

        public abstract void Invoke();
    }

    public abstract class AbstractActionAsset<TParam1> : AbstractActionAssetBase
    {
        public abstract void Invoke(TParam1 param1);
    }
}

namespace Corvane.EngineTools.Assets.AsyncAssets
{
    /// <summary>An action that calls back when it is finished.</summary>
    public abstract class AbstractAsyncActionAsset : AbstractAsset
    {
        public abstract void Invoke(Action callback);
    }
}

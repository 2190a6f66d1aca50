using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.ResourceTools
{
    public static class AssetAddressUtility
    {
        /// <summary>Loads the asset and waits until it is loaded.</summary>
        public static T? LoadAsset<T>(string assetId) where T : class => Content.LoadLater<T>(assetId).Value;
    }
}

namespace Corvane.EngineTools.GameObjectHelper
{
    /// <summary>Loads assets in the background and passes them to a callback.</summary>
    public sealed class ResourceLoadManager : AbstractSingleton<ResourceLoadManager>
    {
        public void LoadAsync<T>(string path, Action<T?>? callback) where T : class => StartRoutine(Load(path, callback));

        protected override void OnAwakeRoutine() { }

        private static IEnumerator<Wait?> Load<T>(string path, Action<T?>? callback) where T : class
        {
            var load = Content.LoadLater<T>(path);
            yield return load;
            callback?.Invoke(load.Value);
        }
    }
}

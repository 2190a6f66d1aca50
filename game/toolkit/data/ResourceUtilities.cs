namespace Corvane.EngineTools.ResourceTools;

public static class ResourceUtility
{
    /// <summary>Returns the asset with that path or id; null if there is none.</summary>
    public static T? LoadAsset<T>(string assetId) where T : class => Content.Find<T>(assetId);
}

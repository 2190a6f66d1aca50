namespace Corvane.EngineTools.ResourceTools;

public static class ResourceUtility
{
    /// <summary>What lies at that path or has that id; null when there is none.</summary>
    public static T? LoadAsset<T>(string assetId) where T : class => Content.Find<T>(assetId);
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class GuideModule(ProjectManager owner) : EmptyModule(owner)
    {
        /// <summary>The guide that the player follows now.</summary>
        public GuideAssetInstance? GuideAssetInstance => null;
    }
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class DimensionModule(ProjectManager owner) : EmptyModule(owner)
    {
        /// <summary>The event that runs.</summary>
        public int ActiveEventIndex => 10000;

        public DimensionAsset? ActiveEventDimension => SettingHub.I.Dimension.eventFallbackDimension;

        /// <summary>Shows another event's world; the running one's again for a number below 0.</summary>
        public void SetDimensionOverride(int index) { }
    }
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class MarketModule(ProjectManager owner) : EmptyModule(owner);
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class DeepLinkModule(ProjectManager owner) : EmptyModule(owner);
}

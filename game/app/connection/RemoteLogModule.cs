namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class RemoteLogModule(ProjectManager owner) : EmptyModule(owner);
}

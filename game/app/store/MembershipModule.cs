namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class MembershipModule(ProjectManager owner) : EmptyModule(owner);
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class DialogueModule(ProjectManager owner) : EmptyModule(owner);
}

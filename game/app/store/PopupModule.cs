namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class PopupModule(ProjectManager owner) : EmptyModule(owner);
}

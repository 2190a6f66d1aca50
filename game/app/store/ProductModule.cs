namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class ProductModule(ProjectManager owner) : EmptyModule(owner);
}

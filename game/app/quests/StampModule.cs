namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class StampModule(ProjectManager owner) : EmptyWritableModule(owner, "Stamp", static () => SettingHub.I.Stamp.saveDefinition);
}

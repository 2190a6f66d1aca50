namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class ServerEventsModule(ProjectManager owner) : EmptyWritableModule(owner, "Events", static () => SettingHub.I.ServerEvents.saveDefinition);
}

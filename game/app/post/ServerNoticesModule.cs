namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class ServerNoticesModule(ProjectManager owner) : EmptyWritableModule(owner, "Notices", static () => SettingHub.I.ServerNotices.saveDefinition);
}

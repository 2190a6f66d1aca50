namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class PlatformModule(ProjectManager owner) : EmptyWritableModule(owner, "Platform", static () => SettingHub.I.Platform.saveData);
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class OfflineRewardModule(ProjectManager owner) : EmptyWritableModule(owner, "OfflineReward", static () => SettingHub.I.OfflineReward.saveDefinition);
}

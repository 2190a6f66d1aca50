namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class LeaderboardModule(ProjectManager owner) : EmptyWritableModule(owner, "Leaderboard", static () => SettingHub.I.Leaderboard.saveDefinition);
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Provides the storages of the passes. Available when the player's data has been loaded.</summary>
    public sealed class MembershipModule(ProjectManager owner) : AbstractModule(owner)
    {
        /// <summary>The older storage, which is only read.</summary>
        public UserData FallbackBackendData => field ??= UserDataFactory.Instance.Instances[SettingHub.I.Membership.fallbackDataDefinition.Id];

        public UserData ActiveBackendData => field ??= UserDataFactory.Instance.Instances[SettingHub.I.Membership.activeDataDefinition.Id];

        public override void Initialize() { }
    }
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Knows where passes are kept; readable from the moment on when the player's data is there.</summary>
    public sealed class MembershipModule(ProjectManager owner) : AbstractModule(owner)
    {
        /// <summary>An older storage that is only read.</summary>
        public UserData FallbackBackendData => field ??= UserDataFactory.Instance.Instances[SettingHub.I.Membership.fallbackDataDefinition.Id];

        public UserData ActiveBackendData => field ??= UserDataFactory.Instance.Instances[SettingHub.I.Membership.activeDataDefinition.Id];

        public override void Initialize() { }
    }
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Knows where passes are kept.</summary>
    public sealed class MembershipModule(ProjectManager owner) : AbstractModule(owner), IPingReceiver
    {
        private const int ReadyOrder = 101;

        /// <summary>An older storage that is only read.</summary>
        public UserData? FallbackBackendData { get; private set; }

        public UserData? ActiveBackendData { get; private set; }

        public override void Initialize() => PingSystem.Listen<AppReadyEvent>(this, OnAppReady, order: ReadyOrder);

        public override void Deinitialize() => PingSystem.Unlisten<AppReadyEvent>(this, OnAppReady);

        private bool OnAppReady(AppReadyEvent _)
        {
            var settings = SettingHub.I.Membership;
            FallbackBackendData = UserDataFactory.Instance.Instances[settings.fallbackDataDefinition!.Id];
            ActiveBackendData = UserDataFactory.Instance.Instances[settings.activeDataDefinition!.Id];
            return true;
        }
    }
}

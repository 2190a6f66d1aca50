namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Stops the game when the account signs in on another device. The player can then only quit.</summary>
    public sealed class ServerErrorModule(ProjectManager owner) : AbstractModule(owner)
    {
        public override void Initialize() => GameServices.Backend.Account.SignedInElsewhere += OnSignedInElsewhere;

        public override void Deinitialize() => GameServices.Backend.Account.SignedInElsewhere -= OnSignedInElsewhere;

        private static void OnSignedInElsewhere()
        {
            Clock.TimeScale = 0;
            SettingHub.Essential.ServerError.onOtherDeviceLoginDetected.OpenAlert(null, App.Instance.Quit);
        }
    }
}

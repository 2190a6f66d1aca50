using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Keeps the connection for notifications from the server open from the start of play to the game's end.</summary>
    public sealed class ServerNotificationModule(ProjectManager owner) : AbstractModule(owner)
    {
        private const string OsPermissionRequestedKey = "OsPermissionRequested";
        private const string NotificationPermission = "android.permission.POST_NOTIFICATIONS";
        private const int ReconnectionDelay = 1000, LargestReconnectionDelay = 5000, ReconnectionAttempts = 1000;

        /// <summary>Whether the server has accepted the connection.</summary>
        public bool IsConnected { get; private set; }

        /// <summary>Whether the system has been asked for permission on this device. It is asked only once.</summary>
        public static bool OsPermissionRequested
        {
            get => Engine.Preferences.Has(OsPermissionRequestedKey);
            set
            {
                if (!value) Engine.Preferences.Delete(OsPermissionRequestedKey);
                else if (!OsPermissionRequested) Engine.Preferences.SetInt(OsPermissionRequestedKey, 0);
            }
        }

        private static IBackendNotifications Client => GameServices.Backend.Notifications;

        public override void Initialize()
        {
            if (!OsPermissionRequested)
            {
                var push = GameServices.Current.PushMessages;
                if (!push.IsPermitted(NotificationPermission)) push.RequestPermission(NotificationPermission);
                OsPermissionRequested = true;
            }
            Listen<AppPlayingEvent>(OnAppPlaying, StartOrder.Account);
            Owner.onApplicationQuitEvent += Deinitialize;
        }

        public override void Deinitialize()
        {
            Owner.onApplicationQuitEvent -= Deinitialize;
            Client.Authorized -= OnAuthorized;
            Client.Disconnect();
            base.Deinitialize();
        }

        private bool OnAppPlaying(AppPlayingEvent _)
        {
            Client.Authorized += OnAuthorized;
            Client.Connect(true, ReconnectionDelay, LargestReconnectionDelay, ReconnectionAttempts);
            return true;
        }

        private void OnAuthorized(bool result, string? reason)
        {
            if (reason == null) return;
            IsConnected = result;
            DebugHelper.Log(SettingHub.I.ServerNotification, result ? LogLevel.Log : LogLevel.Error, reason);
        }
    }
}

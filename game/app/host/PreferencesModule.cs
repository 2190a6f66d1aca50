using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>The player's preferences for this device, and power saving while there is no input.</summary>
    public sealed class PreferencesModule(ProjectManager owner) : AbstractModule(owner)
    {
        /// <summary>Memory in megabytes above which the frame rate is limited only by the screen.</summary>
        private const int LargeMemoryMegabytes = 4096;

        private const string SaveNowCooldownKey = "SaveNowCooldown", UsePowerSaverKey = "UsePowerSaver", UseAutoScreenSaverKey = "UseAutoScreenSaver", UseChatKey = "UseChat";

        /// <summary>
        /// Time in seconds since the player last saved manually. Doesn't increase any further once the player can save again.
        /// </summary>
        public float SaveNowCooldown
        {
            get => Math.Max(0, Tools.PlayerPref.Load(SaveNowCooldownKey, Settings.saveNowCooltime));
            set => Tools.PlayerPref.Save(SaveNowCooldownKey, value);
        }

        public bool UsePowerSaver
        {
            get => Tools.PlayerPref.Load(UsePowerSaverKey, false);
            set
            {
                Tools.PlayerPref.Save(UsePowerSaverKey, value);
                if (value) SettingHub.I.UI.ShowPowerSaverOverlay();
                else SettingHub.I.UI.HidePowerSaverOverlay();
            }
        }

        /// <summary>Whether the screen saver opens automatically.</summary>
        public bool UseAutoScreenSaver
        {
            get => Tools.PlayerPref.Load(UseAutoScreenSaverKey, Settings.initialAutoScreenSaverFlag);
            set => Tools.PlayerPref.Save(UseAutoScreenSaverKey, value);
        }

        /// <summary>Whether the home screen shows the chat.</summary>
        public bool UseChat
        {
            get => Tools.PlayerPref.Load(UseChatKey, true);
            set
            {
                Tools.PlayerPref.Save(UseChatKey, value);
                if (UIToursWindow.IsValid) UIToursWindow.I!.UseChat(value);
            }
        }

        /// <summary>Time in seconds since the last key or press.</summary>
        public float AutoScreenSaverDelta { get; set; }

        private static PreferencesSettings Settings => SettingHub.I.Preferences;

        public override void Initialize()
        {
            Application.NeverSleeps = true;
            UsePowerSaver = UsePowerSaver;
            RefreshTargetFrameRate();
            Owner.updateAction += Update;
        }

        public override void Deinitialize() => Owner.updateAction -= Update;

        /// <summary>Updates the frame rate. Called when the power saver or the screen saver opens or closes.</summary>
        public void RefreshTargetFrameRate() => Application.TargetFrameRate =
            UIPowerSaverOverlay.IsValid || UIScreenSaverPopup.IsValid ? Settings.targetFrameRateOnPowerSaver
            : Device.MemoryMegabytes > LargeMemoryMegabytes ? int.MaxValue
            : Settings.targetFrameRate;

        private void Update()
        {
            if (!App.HasSingleton) return;
            if (SaveNowCooldown < Settings.saveNowCooltime) SaveNowCooldown += Clock.RealDelta;
            if (App.Instance.IsPlaying && Settings.inputSaverInterval > 0) WatchInput();
        }

        private void WatchInput()
        {
            if (InputQueue.IsPressed)
            {
                AutoScreenSaverDelta = 0;
                BackEndTransactionManager.Instance.SetInputIdle = false;
            }
            if (AutoScreenSaverDelta < Settings.inputSaverInterval)
            {
                AutoScreenSaverDelta += Clock.RealDelta;
                return;
            }
            BackEndTransactionManager.Instance.SetInputIdle = true;
            if (UseAutoScreenSaver) SettingHub.I.UI.ShowScreenSaverOverlay();
        }
    }
}

using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>What the player chose for this device, and what happens while nobody touches it.</summary>
    public sealed class PreferencesModule(ProjectManager owner) : AbstractModule(owner)
    {
        /// <summary>A machine with more memory than this shows as many frames as its screen.</summary>
        private const int LargeMemoryMegabytes = 4096;

        private const string SaveNowCooldownKey = "SaveNowCooldown", UsePowerSaverKey = "UsePowerSaver", UseAutoScreenSaverKey = "UseAutoScreenSaver", UseChatKey = "UseChat";

        /// <summary>Seconds since the player last saved by hand, as far as they matter.</summary>
        public float SaveNowCooldown
        {
            get => Tools.PlayerPref.Load(SaveNowCooldownKey, Settings.saveNowCooltime);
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

        /// <summary>The screen saver opens by itself.</summary>
        public bool UseAutoScreenSaver
        {
            get => Tools.PlayerPref.Load(UseAutoScreenSaverKey, Settings.initialAutoScreenSaverFlag);
            set => Tools.PlayerPref.Save(UseAutoScreenSaverKey, value);
        }

        /// <summary>The chat is shown at home.</summary>
        public bool UseChat
        {
            get => Tools.PlayerPref.Load(UseChatKey, true);
            set
            {
                Tools.PlayerPref.Save(UseChatKey, value);
                if (UIToursWindow.IsValid) UIToursWindow.I!.UseChat(value);
            }
        }

        /// <summary>Seconds since the last key or press.</summary>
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

        /// <summary>Called whenever one of the two savers opens or closes.</summary>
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

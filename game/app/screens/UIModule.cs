/*
 * Runs the part of the game that knows all open screens and the player's unlocked features.
 * Initialize only subscribes to events; the storages and flags are loaded in OnAppReady, which
 * then binds the context through which screens read them. Later requests to show a button or
 * unlock a feature arrive as events, change the state and raise onPropertyChanged. When play
 * begins, a routine may also check the player's name, spread over several frames.
 */
namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Provides which features are unlocked, and manages all open screens.</summary>
    public sealed partial class UIModule(ProjectManager owner) : AbstractModule(owner), IPingSender
    {
        private const string NicknameCheckKey = "NicknameCheck";
        /// <summary>
        /// Limits the string searches in one frame, so that a long filter list doesn't cause a
        /// stutter.
        /// </summary>
        private const int WordsPerFrame = 10;

        /// <summary>Called when flags have changed.</summary>
        public Action? onPropertyChanged;

        public UIManagerContext Context { get; } = new();

        public UIManagerData Data { get; private set; } = null!;

        /// <summary>The older storage, which is only read.</summary>
        public UserData FallbackBackendData { get; private set; } = null!;

        /// <summary>
        /// Holds the flags that are read and written. UIManagerData reaches it through this
        /// property, so it must be set before Data is used.
        /// </summary>
        public UserData ActiveBackendData { get; private set; } = null!;

        /// <summary>
        /// Not saved: it is false at each start until SetShow turns it on.
        /// </summary>
        public bool IsInvasionVisible { get; private set; }

        public bool IsVillageVisible { get; private set; }

        public override void Initialize()
        {
            Listen<AppReadyEvent>(OnAppReady, StartOrder.Modules);
            Listen<AppPlayingEvent>(OnAppPlaying, StartOrder.Modules);
            Listen<UICanvasInitializeFinish>(OnCanvasInitialized);
            Listen<UICanvasLaunchFinish>(OnCanvasLaunched);
            Listen<UICanvasEjectBegin>(OnCanvasEjecting);
            Listen<UICanvasDeinitializeBegin>(OnCanvasDeinitializing);
            Listen<GameSlotPlayStartedEvent>(OnFightStarted);
            Listen<UIShowRequest>(OnShowRequest);
            Listen<UIUnlockRequest>(OnUnlockRequest);
            Listen<DeepLinkRequestedEvent>(OnDeepLinkRequested);
            Localization.OnLanguageChanged += OnLanguageChanged;
            Keyboard.Shortcut += OnKey;
            Owner.updateAction += Update;
        }

        /// <summary>
        /// Undoes the three direct subscriptions from Initialize. Each "+=" there on an object
        /// outside this module needs its "-=" here, or that object would go on calling the module.
        /// </summary>
        public override void Deinitialize()
        {
            Owner.updateAction -= Update;
            Keyboard.Shortcut -= OnKey;
            Localization.OnLanguageChanged -= OnLanguageChanged;
            Data = null!;
            base.Deinitialize();
        }

        /// <summary>Shows or hides a button. Screens are updated even if nothing has changed.</summary>
        public void SetShow(UIShowType showType, bool value)
        {
            if (showType == UIShowType.Village) IsVillageVisible = value;
            else if (showType == UIShowType.Invasion) IsInvasionVisible = value;
            onPropertyChanged?.Invoke();
        }

        private bool OnAppReady(AppReadyEvent _)
        {
            var settings = SettingHub.I.UI;
            FallbackBackendData = UserDataFactory.Instance.Instances[settings.fallbackDataDefinition.Id];
            ActiveBackendData = UserDataFactory.Instance.Instances[settings.activeDataDefinition.Id];
            // Needs both storages from the lines above, because UpdateData copies flags between
            // them. Binding comes last, so that the context first sees the flags after the copy.
            Data = new UIManagerData(this);
            Data.UpdateData();
            Context.Bind(this);
            // Some screens have read the flags before they were loaded.
            onPropertyChanged?.Invoke();
            return true;
        }

        private bool OnAppPlaying(AppPlayingEvent _)
        {
            Floor.BeginPeace();
            // The check is skipped if the name has already passed on this device, if the account
            // is of another type or has no change count, or if the count is 0.
            if (Tools.PlayerPref.Load(NicknameCheckKey, false) || (App.Instance.AccountData as FablewickAccountData)?.NicknameChangeCount is null or 0) return false;
            Owner.StartRoutine(CheckNickname());
            return true;
        }

        private bool OnShowRequest(UIShowRequest request)
        {
            SetShow(request.showType, request.isShow);
            return true;
        }

        private bool OnUnlockRequest(UIUnlockRequest request)
        {
            SetUnlock(request.lockType, request.isUnlock);
            return true;
        }

        private void OnLanguageChanged() => PingSystem.Ping(this, new LanguageChanged());

        /// <summary>
        /// Checks the player's name for words that were forbidden after it was chosen, and asks for another name if there is one. Once a
        /// name has passed, this device doesn't check again.
        /// </summary>
        private static IEnumerator<Wait?> CheckNickname()
        {
            string nickname = GameServices.Backend.Account.Nickname;
            yield return null;
            if (nickname.Length == 0) yield break;
            string[] filters = SettingHub.I.UI.Filters;
            yield return null;
            int count = 0;
            foreach (string filter in filters)
            {
                // The tenth word resets the counter and waits before it is checked. With 25
                // filters, the routine pauses before the 10th and the 20th.
                if (++count == WordsPerFrame)
                {
                    count = 0;
                    yield return null;
                }
                string word = filter.Trim();
                // Blank entries must be skipped, because each string contains the empty one and
                // any name would be refused. The comparison is case-sensitive and also finds the
                // word inside a longer name.
                if (word.Length == 0 || !nickname.Contains(word, StringComparison.Ordinal)) continue;
                Floor.Ask(Turn.Reward, static () => SettingHub.I.UI.OpenNicknameTutorialPopup(Localization.Get("BackEnd.Nickname.Filtered")));
                yield break;
            }
            // Only reached if no word matched. After a match the routine has already ended, so the
            // name is checked again at the next start.
            Tools.PlayerPref.Save(NicknameCheckKey, true);
        }
    }
}

using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // Handles the back key, detects whether the player is active, and destroys unused screens.
    public sealed partial class UIModule
    {
        private const double SecondsBetweenTouches = 120, SecondsToArrive = 1.5;

        /// <summary>
        /// Time in seconds for which a new page keeps the floor. After the lesson's shade has faded, the page can be seen for a second
        /// before anything is said about it.
        /// </summary>
        private const double SecondsOfNewPage = 1.3;

        private const float SecondsBetweenCleanups = 60, SecondsUntilCleanup = 600, SecondsToStepAside = 0.4f;

        private readonly List<AbstractUICanvas> deinitializables = [];
        private readonly List<AbstractUICanvas> escapeables = [];
        private string targetEscapeID = "";
        private double targetEscapeSetTime;
        private float deinitializeCheckTimer;
        private System.Numerics.Vector2 resolution;
        private bool _isEscapeDown, _isTalkAside;
        private double _touchedAt, _cameAt = -SecondsToArrive;
        private float _attention = 1;

        /// <summary>Whether a popup that has asked for the floor is open.</summary>
        public bool HasBufferedCanvas => Floor.Screen is { Type: CanvasType.Popup };

        /// <summary>The topmost screen that the back key can close.</summary>
        public AbstractUICanvas? TargetEscape => escapeables.Count > 0 ? escapeables[0] : null;

        /// <summary>Time in seconds, in game time, since this screen became the topmost one.</summary>
        public double SecondsOnPage => Clock.Seconds - targetEscapeSetTime;

        /// <summary>Returns the screen of this type if it is open or about to open; null if it is closing.</summary>
        public TScreen? FindOpen<TScreen>() where TScreen : AbstractUICanvas => escapeables.Find(static c => c is TScreen && (c.IsActive || !c.IsLaunched)) as TScreen;

        /// <summary>Returns whether there is a screen between two canvas orders.</summary>
        public bool HasCanvasBetween(int above, int below)
        {
            foreach (var canvas in escapeables)
                if (canvas.Order > above && canvas.Order < below) return true;
            return false;
        }

        /// <summary>
        /// Whether the player is active and doesn't only watch. After a break, the player first gets a moment to see what is shown.
        /// </summary>
        public bool IsAttended => IsTouched && Clock.RealSeconds - _cameAt >= SecondsToArrive;

        private bool IsTouched => Clock.RealSeconds - _touchedAt < SecondsBetweenTouches;

        /// <summary>Opens a popup at once, or later when its turn has come.</summary>
        public void AddCanvasToBuffer(Func<AbstractUICanvas?> factory) => AddCanvasToBuffer(Turn.Reward, factory);

        public void AddCanvasToBuffer(Turn turn, Func<AbstractUICanvas?> factory, Func<bool>? isReady = null)
        {
            Floor.Ask(turn, factory, isReady: isReady);
            Floor.PassOn();
        }

        /// <summary>Called when the popup has closed, so that the next one can open.</summary>
        public void QueueCanvasFromBuffer(string canvasID)
        {
            if (HasBufferedCanvas && Floor.Screen!.ID == canvasID) Floor.PassOn();
        }

        public void AddDeinitializable(AbstractUICanvas canvas)
        {
            if (!deinitializables.Contains(canvas)) deinitializables.Add(canvas);
        }

        public void RemoveDeinitializable(AbstractUICanvas canvas) => deinitializables.Remove(canvas);

        public void AddEscapeable(AbstractUICanvas canvas)
        {
            if (!canvas.IsEscapeable || escapeables.Contains(canvas)) return;
            // Of screens with the same order, the one opened last is on top.
            int at = escapeables.FindIndex(c => c.Order <= canvas.Order);
            escapeables.Insert(at < 0 ? escapeables.Count : at, canvas);
            RefreshTarget();
        }

        public void RemoveEscapeable(AbstractUICanvas canvas)
        {
            if (!canvas.IsEscapeable || !escapeables.Remove(canvas)) return;
            canvas.Get<Canvas>()!.Opacity = 1;
            if (canvas == Floor.Screen) SetTalkAside(false);
            RefreshTarget();
        }

        private bool OnCanvasInitialized(UICanvasInitializeFinish message)
        {
            AddDeinitializable(message.canvas);
            if (message.canvas is { Type: CanvasType.Window } and not UIToursWindow) Floor.Take(Turn.NewPage, message.canvas, SecondsOfNewPage);
            return true;
        }

        private bool OnCanvasLaunched(UICanvasLaunchFinish message)
        {
            AddEscapeable(message.canvas);
            return true;
        }

        private bool OnCanvasEjecting(UICanvasEjectBegin message)
        {
            RemoveEscapeable(message.canvas);
            QueueCanvasFromBuffer(message.canvas.ID);
            return true;
        }

        private bool OnCanvasDeinitializing(UICanvasDeinitializeBegin message)
        {
            RemoveDeinitializable(message.canvas);
            return true;
        }

        /// <summary>
        /// Keeps the floor for a fight that the player has started. Lanes fight by themselves, except against a boss who hasn't been
        /// defeated yet: the player sends them there, and that fight starts again if another one interrupts it. All other fights are
        /// started by the player, too.
        /// </summary>
        private bool OnFightStarted(GameSlotPlayStartedEvent message)
        {
            if (!GameSlotFactory.Instance.Instances.TryGetValue(message.GameSlotId, out var slot)) return false;
            if (slot.IsPersistent
                && (message.GameStageLevel is not { BossVariantCount: > 0 } level || level.IsLevelCleared() || FablewickBMManager.Instance.storeSettings.CanAutoTrial())) return false;
            Floor.Watch(slot, message.GameStageLevel);
            return true;
        }

        private void RefreshTarget()
        {
            string id = TargetEscape?.ID ?? "";
            if (id == targetEscapeID) return;
            targetEscapeID = id;
            targetEscapeSetTime = Clock.Seconds;
        }

        private void OnKey(InputEvent input) => _isEscapeDown |= input is { Kind: InputKind.KeyDown, Key: "Escape", IsRepeat: false };

        private void Update()
        {
            TellIdleCanvas();
            if (InputQueue.IsPressed)
            {
                if (!IsTouched) _cameAt = Clock.RealSeconds;
                _touchedAt = Clock.RealSeconds;
            }
            if (_isEscapeDown) GoBack();
            _isEscapeDown = false;
            StepAside();
            CleanUp();
            CheckResolution();
            Floor.PassOn();
        }

        /// <summary>
        /// Hides what has opened by itself over the home screen while the player only watches. The next touch shows it again. A dialogue
        /// returns only when no lane fights a boss, because the player is watching the lanes by then and can save a hero there with gold,
        /// also on a lane's page.
        /// </summary>
        private void StepAside()
        {
            bool isOverHome = escapeables.TrueForAll(static c => c is UIToursWindow || CameByItself(c));
            SetTalkAside(Floor.Screen is UIDialogueOverlay && (isOverHome || _isTalkAside) && ProjectManager.I.Guide.IsKeptFromLanes);
            float attention = Math.Clamp(_attention + (IsTouched && !_isTalkAside ? 1 : -1) * Clock.RealDelta / SecondsToStepAside, 0, 1);
            if (attention == 1 && _attention == 1) return;
            _attention = attention;
            if (!isOverHome && !_isTalkAside) attention = 1;
            foreach (var canvas in escapeables)
                if (CameByItself(canvas)) canvas.Get<Canvas>()!.Opacity = attention;
        }

        /// <summary>Hides a dialogue or shows it again. While it is hidden, presses go to the game below.</summary>
        private void SetTalkAside(bool isAside)
        {
            if (_isTalkAside == isAside) return;
            _isTalkAside = isAside;
            // The dialogue may have ended while it was hidden.
            if (Floor.Screen?.Get<CanvasGroup>() is { } group) group.BlocksInput = !isAside;
            // Ignores presses for a moment, so that the player doesn't turn a page before seeing that the dialogue is back.
            if (!isAside) Pointer.Ignore(SecondsToArrive);
        }

        private static bool CameByItself(AbstractUICanvas canvas) => canvas == Floor.Screen || canvas is UIGuideOverlay;

        /// <summary>Reports that the player is away after a long time on the same screen. The game then saves less often.</summary>
        private void TellIdleCanvas()
        {
            if (BackEndTransactionManager.Instance is { } saves)
                saves.SetCanvasIdle = targetEscapeID.Length > 0 && Clock.Seconds - targetEscapeSetTime >= SettingHub.I.Preferences.canvasSaverInterval;
        }

        private void GoBack()
        {
            if (UILoadOverlay.I is not { IsActive: false }) return;
            for (int i = 0; i < escapeables.Count; i++)
                if (!(_isTalkAside && escapeables[i] == Floor.Screen) && (escapeables[i].CloseOverlay() || escapeables[i].Escape())) return;
        }

        private void CleanUp()
        {
            deinitializeCheckTimer += Clock.Delta;
            if (deinitializeCheckTimer < SecondsBetweenCleanups) return;
            deinitializeCheckTimer -= SecondsBetweenCleanups;
            for (int i = deinitializables.Count - 1; i >= 0; i--)
                if (!deinitializables[i].IsActivated && Clock.Seconds - deinitializables[i].DeactivateTime >= SecondsUntilCleanup) deinitializables[i].Owner.Destroy();
        }

        private void CheckResolution()
        {
            if (Application.ScreenSize == resolution) return;
            resolution = Application.ScreenSize;
            PingSystem.Ping(this, new UIResolutionUpdate());
        }
    }
}

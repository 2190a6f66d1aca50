using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // The back key, who is there, and the end of screens that nobody uses any more. All times are game time.
    public sealed partial class UIModule
    {
        private const double SecondsBetweenTouches = 120, SecondsToArrive = 1.5;

        /// <summary>The lesson's veil lifts, and then a new page is seen for a second before anybody speaks or points.</summary>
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

        /// <summary>A popup of the queue is open.</summary>
        public bool HasBufferedCanvas => Floor.Screen is { Type: CanvasType.Popup };

        /// <summary>The topmost screen that the back key can reach.</summary>
        public AbstractUICanvas? TargetEscape => escapeables.Count > 0 ? escapeables[0] : null;

        /// <summary>How long that has been the same one, in game time.</summary>
        public double SecondsOnPage => Clock.Seconds - targetEscapeSetTime;

        /// <summary>Such a screen is there, or about to come; on its way out it is not.</summary>
        public TScreen? FindOpen<TScreen>() where TScreen : AbstractUICanvas => escapeables.Find(static c => c is TScreen && (c.IsActive || !c.IsLaunched)) as TScreen;

        /// <summary>Whether a screen lies between those two orders.</summary>
        public bool HasCanvasBetween(int above, int below)
        {
            foreach (var canvas in escapeables)
                if (canvas.Order > above && canvas.Order < below) return true;
            return false;
        }

        /// <summary>Somebody plays, and doesn't only watch. Whoever comes back sees for a moment where he is.</summary>
        public bool IsAttended => IsTouched && Clock.RealSeconds - _cameAt >= SecondsToArrive;

        private bool IsTouched => Clock.RealSeconds - _touchedAt < SecondsBetweenTouches;

        /// <summary>Opens a popup now, or when its turn has come.</summary>
        public void AddCanvasToBuffer(Func<AbstractUICanvas?> factory) => AddCanvasToBuffer(Turn.Reward, factory);

        public void AddCanvasToBuffer(Turn turn, Func<AbstractUICanvas?> factory, Func<bool>? isReady = null)
        {
            Floor.Ask(turn, factory, isReady: isReady);
            Floor.PassOn();
        }

        /// <summary>That popup has closed: the next one may open.</summary>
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
            // Of equal orders the one opened last lies on top.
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

        /// <summary>Lanes fight by themselves, but the player sends them to a boss whom nobody has beaten yet; that fight begins anew where another one interrupts it. Any other was begun by him, too.</summary>
        private bool OnFightStarted(GameSlotPlayStartedEvent message)
        {
            if (!GameSlotFactory.Instance.Instances.TryGetValue(message.GameSlotId, out var slot)) return false;
            if (slot.IsPersistent && (message.GameStageLevel is not { BossVariantCount: > 0 } level || level.IsLevelCleared() || FablewickBMManager.Instance.storeSettings.CanAutoTrial())) return false;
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

        /// <summary>What came by itself over home goes out of sight when somebody only watches. His next touch brings it back, but a talk only when no lane fights a boss: they have turned to them meanwhile, and gold may save somebody there, also on a lane's page.</summary>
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

        /// <summary>The game is played through it.</summary>
        private void SetTalkAside(bool isAside)
        {
            if (_isTalkAside == isAside) return;
            _isTalkAside = isAside;
            Floor.Screen!.Get<CanvasGroup>()!.BlocksInput = !isAside;
            // Nobody turns a page that he hasn't seen come back.
            if (!isAside) Pointer.Ignore(SecondsToArrive);
        }

        private static bool CameByItself(AbstractUICanvas canvas) => canvas == Floor.Screen || canvas is UIGuideOverlay;

        /// <summary>Who stays on one screen for long counts as away: saves become rarer.</summary>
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

using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // The back key, popups one after another, and the end of screens that nobody uses any more. All times are game time.
    public sealed partial class UIModule
    {
        private const string Opening = "...";
        private const double SecondsBetweenTouches = 120, SecondsBehindTouch = 1.5;
        private const float SecondsBetweenCleanups = 60, SecondsUntilCleanup = 600, SecondsToStepAside = 0.4f;

        private readonly List<AbstractUICanvas> deinitializables = [];
        private readonly List<AbstractUICanvas> escapeables = [];
        private readonly Queue<Func<AbstractUICanvas?>> canvasBuffer = new();
        private string? bufferedCanvasID;
        private AbstractUICanvas? _bufferedCanvas;
        private string targetEscapeID = "";
        private double targetEscapeSetTime;
        private float deinitializeCheckTimer;
        private System.Numerics.Vector2 resolution;
        private bool _isEscapeDown;
        private double _peaceBeganAt, _touchedAt;
        private float _attention = 1;

        /// <summary>A popup of the queue is open.</summary>
        public bool HasBufferedCanvas => !string.IsNullOrEmpty(bufferedCanvasID);

        /// <summary>How long the player has played without a popup of the queue.</summary>
        public double SecondsOfPeace => HasBufferedCanvas ? 0 : Clock.Seconds - _peaceBeganAt;

        /// <summary>The topmost screen that the back key can reach.</summary>
        public AbstractUICanvas? TargetEscape => escapeables.Count > 0 ? escapeables[0] : null;

        /// <summary>Whether a screen of that order or above is open.</summary>
        public bool HasCanvasFrom(int order) => escapeables.Exists(c => c.Order >= order);

        /// <summary>Whether a screen lies between those two orders.</summary>
        public bool HasCanvasBetween(int above, int below)
        {
            foreach (var canvas in escapeables)
                if (canvas.Order > above && canvas.Order < below) return true;
            return false;
        }

        /// <summary>Somebody plays, and doesn't only watch.</summary>
        public bool IsAttended => Clock.RealSeconds - _touchedAt < SecondsBetweenTouches;

        /// <summary>Opens a popup now, or when those before it have closed. Over fights that somebody only watches it waits until he is back.</summary>
        public void AddCanvasToBuffer(Func<AbstractUICanvas?> factory)
        {
            canvasBuffer.Enqueue(factory);
            if (!HasBufferedCanvas && IsAttended) OpenNextFromBuffer();
        }

        /// <summary>The same for what comes by itself: it lies over no fight and no page, but waits until the player is at home.</summary>
        public void AddHomeCanvasToBuffer(Func<AbstractUICanvas?> factory)
        {
            ProjectManager.I.StartRoutine(Wait());

            IEnumerator<Wait?> Wait()
            {
                while (TargetEscape is not UIToursWindow || UIPurseFlight.IsCounting) yield return null;
                AddCanvasToBuffer(factory);
            }
        }

        public void QueueCanvasFromBuffer(string canvasID)
        {
            if (canvasID != bufferedCanvasID) return;
            _peaceBeganAt = Clock.Seconds;
            OpenNextFromBuffer();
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
            RefreshTarget();
        }

        /// <summary>One that doesn't open lets the next one through.</summary>
        private void OpenNextFromBuffer()
        {
            do
            {
                // What is added meanwhile waits.
                bufferedCanvasID = Opening;
                _bufferedCanvas = canvasBuffer.TryDequeue(out var factory) ? Open(factory) : null;
                bufferedCanvasID = _bufferedCanvas?.ID;
            }
            while (!HasBufferedCanvas && canvasBuffer.Count > 0);
        }

        private static AbstractUICanvas? Open(Func<AbstractUICanvas?> factory)
        {
            try
            {
                return factory();
            }
            catch (Exception e)
            {
                Log.Exception(e, nameof(AddCanvasToBuffer));
                return null;
            }
        }

        private bool OnCanvasInitialized(UICanvasInitializeFinish message)
        {
            AddDeinitializable(message.canvas);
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
            // Taken away before it had opened.
            if (message.canvas == _bufferedCanvas) QueueCanvasFromBuffer(message.canvas.ID);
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
            if (InputQueue.IsPressed) _touchedAt = Clock.RealSeconds;
            else if (canvasBuffer.Count > 0 && !HasBufferedCanvas && IsAttended && Clock.RealSeconds - _touchedAt > SecondsBehindTouch) OpenNextFromBuffer();
            if (_isEscapeDown) GoBack();
            _isEscapeDown = false;
            StepAside();
            CleanUp();
            CheckResolution();
        }

        /// <summary>What came by itself over home goes out of sight when somebody only watches. His next touch brings it back.</summary>
        private void StepAside()
        {
            float attention = Math.Clamp(_attention + (IsAttended ? 1 : -1) * Clock.RealDelta / SecondsToStepAside, 0, 1);
            if (attention == 1 && _attention == 1) return;
            _attention = attention;
            if (!escapeables.TrueForAll(c => c is UIToursWindow || CameByItself(c))) attention = 1;
            foreach (var canvas in escapeables)
                if (CameByItself(canvas)) canvas.Get<Canvas>()!.Opacity = attention;
        }

        private bool CameByItself(AbstractUICanvas canvas) => canvas == _bufferedCanvas || canvas is UIDialogueOverlay or UIGuideOverlay;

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
                if (escapeables[i].CloseOverlay() || escapeables[i].Escape()) return;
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

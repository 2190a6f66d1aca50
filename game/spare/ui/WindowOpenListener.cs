using Wendmoor.Fablewick.UI.EventTypes;

namespace Wendmoor.Fablewick.UI.EventTypes
{
    public readonly record struct WindowOpenEvent(string TypeName);
    public readonly record struct WindowCloseEvent(string TypeName);
}

namespace Wendmoor.Fablewick.UI.Components
{
    /// <summary>Sends a message when its object is shown or hidden. Hides the object once, when the game is ready.</summary>
    public sealed class WindowOpenListener : Component, IPingReceiver, IPingSender
    {
        /// <summary>Name of the object in the messages. Without a name, none are sent.</summary>
        [Authored] public string windowName = "";

        private bool isStarted;

        protected override void OnCreate() => this.Listen<AppReadyEvent>(OnAppReady);

        protected override void OnEnable()
        {
            if (isStarted && windowName.Length > 0) PingSystem.Ping(this, new WindowOpenEvent(windowName));
        }

        protected override void OnStart() => isStarted = true;

        protected override void OnDisable()
        {
            if (isStarted && windowName.Length > 0) PingSystem.Ping(this, new WindowCloseEvent(windowName));
        }

        private bool OnAppReady(AppReadyEvent _)
        {
            Owner.ActiveSelf = false;
            return true;
        }
    }
}

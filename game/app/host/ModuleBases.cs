namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// One service of <see cref="ProjectManager"/>. Constructors must only set fields, because later modules don't exist yet.
    /// <c>Initialize</c> is called a frame later, in the order of the modules.
    /// </summary>
    public abstract class AbstractModule(ProjectManager owner) : Stellan.AbstractModule<ProjectManager>(owner);

    /// <summary>
    /// A module that saves its values as an item in one of the player's storages. They are available from <see cref="AppReadyEvent"/> on.
    /// </summary>
    public abstract class AbstractWritableModule(ProjectManager owner) : AbstractModule(owner)
    {
        private UserData? _storage;

        /// <summary>Name of the module's item in the storage.</summary>
        public abstract string Id { get; }

        /// <exception cref="KeyNotFoundException">The player's data hasn't been loaded yet.</exception>
        public UserData Storage => _storage ??= UserDataFactory.Instance.Instances[GetSaveDefinition().Id];

        public sealed override void Initialize()
        {
            Listen<AppReadyEvent>(OnAppReady, StartOrder.Modules);
            OnInitialize();
        }

        public sealed override void Deinitialize()
        {
            OnDeinitialize();
            base.Deinitialize();
        }

        protected abstract void OnInitialize();

        protected virtual void OnDeinitialize() { }

        /// <summary>Called when the player's data has been loaded.</summary>
        protected abstract bool OnAppReady(AppReadyEvent e);

        protected abstract UserDataDefinition GetSaveDefinition();
    }

    /// <summary>An authored object that saves its values under its own id in a module's storage.</summary>
    public abstract class AbstractWritableModuleItem<TModule> : Stellan.AbstractAsset where TModule : AbstractWritableModule
    {
        public override string ID => Id;

        public abstract TModule Module { get; }
    }
}

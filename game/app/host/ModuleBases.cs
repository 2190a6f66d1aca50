namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// One service of the host. Its constructor only sets fields: later modules don't exist yet. <c>Initialize</c> runs a
    /// frame later, in module order.
    /// </summary>
    public abstract class AbstractModule(ProjectManager owner) : Stellan.AbstractModule<ProjectManager>(owner);

    /// <summary>A module that keeps values in an item of one of the player's storages, from app ready on.</summary>
    public abstract class AbstractWritableModule(ProjectManager owner) : AbstractModule(owner)
    {
        private UserData? _storage;

        /// <summary>Names the module's item.</summary>
        public abstract string Id { get; }

        /// <exception cref="KeyNotFoundException">The player's data isn't loaded yet.</exception>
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

        /// <summary>The player's data is there.</summary>
        protected abstract bool OnAppReady(AppReadyEvent e);

        protected abstract UserDataDefinition GetSaveDefinition();
    }

    /// <summary>An authored thing that keeps its values under its own id in a module's storage.</summary>
    public abstract class AbstractWritableModuleItem<TModule> : Stellan.AbstractAsset where TModule : AbstractWritableModule
    {
        public override string ID => Id;

        public abstract TModule Module { get; }
    }
}

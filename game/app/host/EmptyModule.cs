namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Keeps a module's place in the host until its feature comes.</summary>
    public abstract class EmptyModule(ProjectManager owner) : AbstractModule(owner)
    {
        public override void Initialize() { }

        public override void Deinitialize() { }
    }

    /// <summary>Keeps a module's place in the host until its feature comes.</summary>
    public abstract class EmptyWritableModule(ProjectManager owner, string id, Func<UserDataDefinition?> getSaveDefinition) : AbstractWritableModule(owner)
    {
        public override string Id => id;

        protected override void OnInitialize() { }

        protected override void OnDeinitialize() { }

        protected override bool OnAppReady(AppReadyEvent e) => true;

        protected override UserDataDefinition GetSaveDefinition() => getSaveDefinition()!;
    }
}

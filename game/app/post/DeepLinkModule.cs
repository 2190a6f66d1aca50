namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Opens links that lead into the game. The owners of the screens react to <see cref="DeepLinkRequestedEvent"/>.</summary>
    public sealed class DeepLinkModule(ProjectManager owner) : AbstractModule(owner)
    {
        public DeepLinkSettings Settings => SettingHub.I.DeepLink;

        public override void Initialize() { }

        public void OpenDeepLink(string rawUri) => SettingHub.Essential.OpenDeepLink(rawUri);
    }
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Follows links into the game. Whoever owns a screen listens for its name.</summary>
    public sealed class DeepLinkModule(ProjectManager owner) : AbstractModule(owner)
    {
        public DeepLinkSettings Settings => SettingHub.I.DeepLink;

        public override void Initialize() { }

        public void OpenDeepLink(string rawUri) => SettingHub.Essential.OpenDeepLink(rawUri);
    }
}

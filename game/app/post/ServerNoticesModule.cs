namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class ServerNoticesModule(ProjectManager owner) : EmptyWritableModule(owner, "Notices", static () => SettingHub.I.ServerNotices.saveDefinition)
    {
        /// <summary>Whether it may open by itself.</summary>
        public void SetAutoPopup(bool value) => Storage.SetItemBool(Id, "AutoPopup", value);
    }
}

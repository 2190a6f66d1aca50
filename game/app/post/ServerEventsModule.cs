namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class ServerEventsModule(ProjectManager owner) : EmptyWritableModule(owner, "Events", static () => SettingHub.I.ServerEvents.saveDefinition)
    {
        /// <summary>Whether it may open by itself.</summary>
        public void SetAutoPopup(bool value) => Storage.SetItemBool(Id, "AutoPopup", value);
    }
}

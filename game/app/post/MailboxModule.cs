namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class MailboxModule(ProjectManager owner) : EmptyWritableModule(owner, "Mailbox", static () => SettingHub.I.Mailbox.saveDefinition);
}

/*
 * Computes two values for views from the module's mail list; adding or removing a mail raises no
 * event, so the refresh callback runs only once the module's Refresh is called.
 */
namespace Stellan.DataBind;

/// <summary>Tells views whether the player has mail, and how much.</summary>
public sealed class MailboxManagerContext() : AbstractManagerContext<MailboxManagerContext, ProjectManager.MailboxModule>(Table)
{
    private static readonly ContextTable<MailboxManagerContext> Table = new()
    {
        Values =
        {
            { "HasMail", static c => c.Module.Mails.Count > 0 },
            { "MailCount", static c => c.Module.Mails.Count },
        },
    };

    protected override void Follow(ProjectManager.MailboxModule module, Action refresh) => module.OnMailsUpdatedEvent += refresh;
}

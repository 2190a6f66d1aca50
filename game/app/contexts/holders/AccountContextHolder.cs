namespace Stellan.DataBind;

/// <summary>Shows the player's own account.</summary>
public sealed class AccountContextHolder : ContextHolder<AccountContext>
{
    protected override void OnCreate() => Context = DataHub.AccountContext;
}

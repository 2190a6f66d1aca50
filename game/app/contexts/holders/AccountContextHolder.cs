namespace Stellan.DataBind;

/// <summary>Provides the player's own account to all objects below it.</summary>
public sealed class AccountContextHolder : ContextHolder<AccountContext>
{
    protected override void OnCreate() => Context = DataHub.AccountContext;
}

namespace Stellan.Beta;

/// <summary>Shows the player's season in the arena to everything below it.</summary>
public sealed class ArenaManagerContextHolder : ContextHolder<ArenaManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Arena.Context;
}

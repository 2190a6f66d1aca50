namespace Stellan.Beta;

/// <summary>Provides the player's arena season as context to all objects below it.</summary>
public sealed class ArenaManagerContextHolder : ContextHolder<ArenaManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Arena.Context;
}

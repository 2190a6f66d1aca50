namespace Stellan.Beta;

/// <summary>Shows whether an expedition waits to everything below it.</summary>
public sealed class RoguelikeManagerContextHolder : ContextHolder<RoguelikeManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Roguelike.Context;
}

namespace Stellan.Beta;

/// <summary>Provides the state of the expedition to all objects below it.</summary>
public sealed class RoguelikeManagerContextHolder : ContextHolder<RoguelikeManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Roguelike.Context;
}

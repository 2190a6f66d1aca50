namespace Stellan.DataBind;

/// <summary>Tells menus whether the player can start or continue an expedition.</summary>
public sealed class RoguelikeManagerContext() : AbstractManagerContext<RoguelikeManagerContext, ProjectManager.RoguelikeModule>(Table)
{
    private static readonly ContextTable<RoguelikeManagerContext> Table = new() { Values = { { "HasAlert", static c => c.Module.HasAlert } } };

    protected override void Follow(ProjectManager.RoguelikeModule module, Action refresh) => module.onPropertyChanged += refresh;
}

/*
 * Publishes the offer marks of ProjectManager.PopupModule to bound views under text keys; the
 * module binds it in Initialize.
 */
namespace Stellan.DataBind;

/// <summary>Provides which lists contain offers that the player hasn't seen.</summary>
public sealed class PopupManagerContext() : AbstractManagerContext<PopupManagerContext, ProjectManager.PopupModule>(Table)
{
    private static readonly ContextTable<PopupManagerContext> Table = new()
    {
        Values =
        {
            { "HasDynamicAlert", static c => c.Module.HasDynamicAlert },
            { "HasGenericStartAlert", static c => c.Module.HasGenericStartAlert },
            { "HasGenericReturnAlert", static c => c.Module.HasGenericReturnAlert },
        },
    };

    /// <summary>
    /// ToggleAlert raises this event only when a mark really flips, whichever list it belongs to.
    /// </summary>
    protected override void Follow(ProjectManager.PopupModule module, Action refresh) => module.onPropertyChanged += refresh;
}

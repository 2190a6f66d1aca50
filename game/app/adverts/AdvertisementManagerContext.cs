/*
 * Exposes one value of the advert module to bound views and refreshes them when the module signals
 * a change.
 */
namespace Stellan.DataBind;

/// <summary>Tells views whether the player gets rewards without watching adverts.</summary>
public sealed class AdvertisementManagerContext() : AbstractManagerContext<AdvertisementManagerContext, ProjectManager.AdvertisementModule>(Table)
{
    private static readonly ContextTable<AdvertisementManagerContext> Table = new()
    {
        Values =
        {
            { "IsAdvertisementFree", static c => c.Module.IsAdvertisementFree },
        },
    };

    /// <summary>
    /// The module stores the purchase before it raises this, so the refresh reads the new value.
    /// </summary>
    protected override void Follow(ProjectManager.AdvertisementModule module, Action refresh) => module.onPropertyChanged += refresh;
}

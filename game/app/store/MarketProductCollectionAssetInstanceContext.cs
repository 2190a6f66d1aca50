/*
 * Exposes a shelf's refill and alert flags by name, read live from the shelf, and refreshes
 * whenever the shelf reports a change.
 */
namespace Stellan.DataBind;

/// <summary>Provides whether a shelf has new products.</summary>
public sealed class MarketProductCollectionAssetInstanceContext() : TableContext<MarketProductCollectionAssetInstanceContext>(Table)
{
    private static readonly ContextTable<MarketProductCollectionAssetInstanceContext> Table = new()
    {
        Values =
        {
            { "IsResetAvailable", static c => c._shelf!.IsResettable },
            { "HasAlert", static c => c._shelf!.HasAlert },
        },
    };

    private MarketProductCollectionAssetInstance? _shelf;

    /// <summary>
    /// Empty until Bind has been called, whereas the values in the table need a bound shelf.
    /// </summary>
    public override string ID => _shelf?.AssetID ?? "";

    public void Bind(MarketProductCollectionAssetInstance shelf)
    {
        _shelf = shelf;
        shelf.onPropertyChanged += () => Refresh();
        Refresh();
    }
}

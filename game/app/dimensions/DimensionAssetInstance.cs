/*
 * Pairs a world's authored asset with the state and logic it has while the game runs. The
 * collection makes one instance for each world in the settings, and its constructor has the
 * asset's data choose the logic object. Initialize and Deinitialize only pass on to that object,
 * so an event's world reacts to messages only after Initialize. The context offers the world's
 * values by name.
 */
namespace Stellan.Beta;

/// <summary>A world's state during the game.</summary>
public sealed class DimensionAssetInstance : AbstractAssetInstance<DimensionAssetInstance, DimensionAsset>
{
    private const int IdLength = 10;

    /// <summary>A part of the world's state.</summary>
    public abstract class AbstractModule(DimensionAssetInstance owner) : Stellan.AbstractModule<DimensionAssetInstance>(owner);

    public DimensionAssetInstance(DimensionAsset asset) : base(asset)
    {
        // The logic object is built before Context is set, so its constructor must not read
        // Context or Core from the instance it receives.
        Core = asset.spec.data.GetScript(this);
        Context = new DimensionAssetInstanceContext { Instance = this };
    }

    public int Index => Asset.spec.index;

    public UIWorldDimension? Page => Asset.spec.page?.Value;

    public string NameKey => Asset.spec.nameKey;

    public string AssetID => Asset.ID;

    /// <summary>
    /// Drawn anew for each instance, so it can't serve as a key in saved data; use AssetID for
    /// that.
    /// </summary>
    public string AssetInstanceID { get; } = Tools.Random.String(IdLength);

    public override string ID => AssetInstanceID;

    public AbstractDimension Core { get; }

    public DimensionAssetInstanceContext Context { get; }

    public override void Initialize() => Core.Initialize();

    public override void Deinitialize() => Core.Deinitialize();
}

/// <summary>A world's own logic during the game.</summary>
public abstract class AbstractDimension(DimensionAssetInstance owner) : DimensionAssetInstance.AbstractModule(owner);

public sealed class WorldDimension(DimensionAssetInstance owner) : AbstractDimension(owner)
{
    public override void Initialize() { }
}

public sealed class DimensionAssetInstanceContext() : TableContext<DimensionAssetInstanceContext>(Table)
{
    /// <summary>
    /// One table serves all contexts, so its entries read from the context passed in.
    /// </summary>
    private static readonly ContextTable<DimensionAssetInstanceContext> Table = new()
    {
        Constants =
        {
            { "Index", static c => c.Instance.Index },
            { "NameKey", static c => c.Instance.NameKey },
            { "Icon", static c => c.Instance.Asset.spec.icon },
        },
    };

    public override string ID => Instance.ID;

    internal DimensionAssetInstance Instance { get; init; } = null!;
}

/// <summary>All worlds, in the order of the settings.</summary>
public sealed class DimensionAssetInstanceCollection : AbstractAssetInstanceCollection<DimensionAssetInstance, DimensionAsset>
{
    public DimensionAssetInstanceCollection() => Database.AddRange(SettingHub.I.Dimension.Values.Select(static a => a.GetAssetInstance()));
}

namespace Stellan.Beta;

/// <summary>Offers of which one comes by itself at certain moments.</summary>
public sealed class PopupCollectionAsset : AbstractAsset
{
    /// <summary>Offers that were never shown, or those that were shown once.</summary>
    public enum PopupCollectionType
    {
        Start = 0,
        Return = 1,
    }

    /// <summary>Which offers may come.</summary>
    [Authored] public PopupCollectionType type;

    /// <summary>When one comes.</summary>
    [Authored] public AbstractPopupCollectionConditionData condition = new AppReadyPopupCollectionConditionData();

    /// <summary>The offers of which one may open by itself.</summary>
    [Authored] public PopupAsset[] assets = [];

    public override string ID => Id;

    public PopupCollectionAssetInstance GetAssetInstance() => new(this);
}

/// <summary>Lets one of its offers begin, unless enough of them run.</summary>
public sealed class PopupCollectionAssetInstance : AbstractAssetInstance<PopupCollectionAssetInstance, PopupCollectionAsset>
{
    private const int IdLength = 10;

    public PopupCollectionAssetInstance(PopupCollectionAsset asset) : base(asset)
    {
        popups = [.. asset.assets.Select(static a => DataHub.Popups[a]).OfType<PopupAssetInstance>()];
        Condition = asset.condition.GetScript(this);
    }

    /// <summary>New at every start.</summary>
    public override string ID { get; } = Tools.Random.String(IdLength);

    public string AssetID => Asset.ID;

    public IReadOnlyList<PopupAssetInstance> popups { get; }

    public AbstractPopupCollectionCondition Condition { get; }

    private bool IsReturn => Asset.type == PopupCollectionAsset.PopupCollectionType.Return;

    public override void Initialize() => Condition.Initialize();

    public override void Deinitialize() => Condition.Deinitialize();

    /// <summary>One of those that may come, each with the same chance.</summary>
    public void Validate()
    {
        var settings = SettingHub.I.Popup;
        int running = DataHub.Popups.Count(p => p is { PopupType: PopupAsset.PopupType.Generic, IsActive: true } && p.IsStart != IsReturn);
        if (running >= (IsReturn ? settings.genericReturnPopupMaxCount : settings.genericStartPopupMaxCount)) return;
        var free = popups.Where(p => p is { IsActive: false, IsPurchasable: true } && p.ShowCount == (IsReturn ? 1 : 0) && p.IsValidCondition).ToArray();
        if (free.Length > 0) free[Chance.Int(0, free.Length)].Validate();
    }
}

/// <summary>All groups of offers, in the settings' order.</summary>
public sealed class PopupCollectionAssetInstanceCollection : AbstractAssetInstanceCollection<PopupCollectionAssetInstance, PopupCollectionAsset>
{
    public PopupCollectionAssetInstanceCollection() => Database.AddRange(SettingHub.I.Popup.CollectionValues.Select(static a => a.GetAssetInstance()));
}

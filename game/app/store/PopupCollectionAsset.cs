namespace Stellan.Beta;

/// <summary>A group of offers, of which one starts by itself on certain occasions.</summary>
public sealed class PopupCollectionAsset : AbstractAsset
{
    /// <summary>Whether the group starts offers that have never been shown, or those that have been shown once.</summary>
    public enum PopupCollectionType
    {
        Start = 0,
        Return = 1,
    }

    /// <summary>Which of the offers can start.</summary>
    [Authored] public PopupCollectionType type;

    /// <summary>The occasion on which an offer starts.</summary>
    [Authored] public AbstractPopupCollectionConditionData condition = new AppReadyPopupCollectionConditionData();

    /// <summary>The offers of the group.</summary>
    [Authored] public PopupAsset[] assets = [];

    public override string ID => Id;

    public PopupCollectionAssetInstance GetAssetInstance() => new(this);
}

/// <summary>Starts one of a group's offers, unless enough offers are running.</summary>
public sealed class PopupCollectionAssetInstance : AbstractAssetInstance<PopupCollectionAssetInstance, PopupCollectionAsset>
{
    private const int IdLength = 10;

    public PopupCollectionAssetInstance(PopupCollectionAsset asset) : base(asset)
    {
        popups = [.. asset.assets.Select(static a => DataHub.Popups[a]).OfType<PopupAssetInstance>()];
        Condition = asset.condition.GetScript(this);
    }

    /// <summary>Id of the instance, which is different in each run.</summary>
    public override string ID { get; } = Tools.Random.String(IdLength);

    public string AssetID => Asset.ID;

    public IReadOnlyList<PopupAssetInstance> popups { get; }

    public AbstractPopupCollectionCondition Condition { get; }

    private bool IsReturn => Asset.type == PopupCollectionAsset.PopupCollectionType.Return;

    public override void Initialize() => Condition.Initialize();

    public override void Deinitialize() => Condition.Deinitialize();

    /// <summary>Starts one of the offers that can start, all with the same probability.</summary>
    public void Validate()
    {
        var settings = SettingHub.I.Popup;
        int running = DataHub.Popups.Count(p => p is { PopupType: PopupAsset.PopupType.Generic, IsActive: true } && p.IsStart != IsReturn);
        if (running >= (IsReturn ? settings.genericReturnPopupMaxCount : settings.genericStartPopupMaxCount)) return;
        var free = popups.Where(p => p is { IsActive: false, IsPurchasable: true } && p.ShowCount == (IsReturn ? 1 : 0) && p.IsValidCondition).ToArray();
        if (free.Length > 0) free[Chance.Int(0, free.Length)].Validate();
    }
}

/// <summary>All groups of offers, in the order of the settings.</summary>
public sealed class PopupCollectionAssetInstanceCollection : AbstractAssetInstanceCollection<PopupCollectionAssetInstance, PopupCollectionAsset>
{
    public PopupCollectionAssetInstanceCollection() => Database.AddRange(SettingHub.I.Popup.CollectionValues.Select(static a => a.GetAssetInstance()));
}

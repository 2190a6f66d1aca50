namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public PopupSettings Popup = new();
}

/// <summary>Settings of the offers.</summary>
public sealed class PopupSettings : AbstractAssetDictionaryAsset<PopupSettings, PopupAsset>
{
    /// <summary>Highest numbers of offers that run at the same time: for the first time, and for a later time.</summary>
    [Authored] public int genericStartPopupMaxCount, genericReturnPopupMaxCount;

    /// <summary>The storage of the offers.</summary>
    [Authored(Required = true)] public UserDataDefinition dataDefinition;

    /// <summary>Text keys of the messages that the product has already been bought or taken.</summary>
    [Authored, TextKey] public string alreadyPurchasedMsgKey = "", freeAlreadyGrantedMsgKey = "";

    /// <summary>The groups of offers by their keys.</summary>
    [Authored] public Dictionary<string, PopupCollectionAsset> collectionDatabase = [];

    public override string ID => nameof(PopupSettings);

    public IReadOnlyDictionary<string, PopupCollectionAsset> CollectionDatabase => collectionDatabase;

    public IEnumerable<PopupCollectionAsset> CollectionValues => collectionDatabase.Values;
}

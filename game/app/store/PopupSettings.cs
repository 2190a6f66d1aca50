namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public PopupSettings Popup = new();
}

/// <summary>Offers that open by themselves.</summary>
public sealed class PopupSettings : AbstractAssetDictionaryAsset<PopupSettings, PopupAsset>
{
    /// <summary>Most offers shown at a start and at a return.</summary>
    [Authored] public int genericStartPopupMaxCount, genericReturnPopupMaxCount;

    /// <summary>None opens by itself so soon after another, and so soon after a lost trial.</summary>
    [Authored(Min = 0)] public float minutesBetween, minutesAfterDefeat;

    /// <summary>Keeps what was shown.</summary>
    [Authored(Required = true)] public UserDataDefinition dataDefinition;

    /// <summary>Text keys: bought already, taken already.</summary>
    [Authored, TextKey] public string alreadyPurchasedMsgKey = "", freeAlreadyGrantedMsgKey = "";

    /// <summary>Groups of offers by their keys.</summary>
    [Authored] public Dictionary<string, PopupCollectionAsset> collectionDatabase = [];

    public override string ID => nameof(PopupSettings);

    public IReadOnlyDictionary<string, PopupCollectionAsset> CollectionDatabase => collectionDatabase;

    public IEnumerable<PopupCollectionAsset> CollectionValues => collectionDatabase.Values;
}

namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public DialogueSettings Dialogue = new();
}

/// <summary>
/// Settings of all tales and of the chapters that contain them. Extension methods for the chapters are in
/// <see cref="CollectionExtensions"/>.
/// </summary>
public sealed class DialogueSettings : AbstractAssetDictionaryAsset<DialogueSettings, DialogueAsset>
{
    /// <summary>The chapters by their keys.</summary>
    [Authored] public Dictionary<string, DialogueCollectionAsset> collection = [];

    /// <summary>The storage that contains the state of the tales.</summary>
    [Authored(Required = true)] public UserDataDefinition dataDefinition;

    /// <summary>Text key of the message that a tale is locked.</summary>
    [Authored, TextKey] public string lockedMsgKey = "";

    public override string ID => nameof(DialogueSettings);

    public IReadOnlyDictionary<string, DialogueCollectionAsset> Collection => collection;

    public IEnumerable<DialogueCollectionAsset> CollectionValues => collection.Values;
}

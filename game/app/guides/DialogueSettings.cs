namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public DialogueSettings Dialogue = new();
}

/// <summary>All dialogues of the story, and the chapters that gather them. The chapters' operations stand in <see cref="CollectionExtensions"/>.</summary>
public sealed class DialogueSettings : AbstractAssetDictionaryAsset<DialogueSettings, DialogueAsset>
{
    /// <summary>The chapters by their keys.</summary>
    [Authored] public Dictionary<string, DialogueCollectionAsset> collection = [];

    /// <summary>Keeps what was read.</summary>
    [Authored(Required = true)] public UserDataDefinition dataDefinition;

    /// <summary>Text key: a dialogue is closed.</summary>
    [Authored, TextKey] public string lockedMsgKey = "";

    public override string ID => nameof(DialogueSettings);

    public IReadOnlyDictionary<string, DialogueCollectionAsset> Collection => collection;

    public IEnumerable<DialogueCollectionAsset> CollectionValues => collection.Values;
}

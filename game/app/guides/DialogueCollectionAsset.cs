namespace Stellan.Beta;

/// <summary>A chapter of the story.</summary>
public sealed class DialogueCollectionAsset : AbstractAsset
{
    /// <summary>Position among all chapters.</summary>
    [Authored] public int index;

    /// <summary>The chapter's tales in the order in which they are read.</summary>
    [Authored] public List<DialogueAsset> dialogues = [];

    /// <summary>Icon of the chapter in the list; none if left out.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Text key of the name.</summary>
    [Authored, TextKey] public string nameKey = "";

    /// <summary>Text key of the description.</summary>
    [Authored, TextKey] public string descriptionKey = "";

    public override string ID => Id;

    public DialogueCollectionAssetInstance GetAssetInstance() => new(this);
}

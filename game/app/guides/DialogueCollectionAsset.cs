namespace Stellan.Beta;

/// <summary>A chapter of the story.</summary>
public sealed class DialogueCollectionAsset : AbstractAsset
{
    /// <summary>Its place among all chapters.</summary>
    [Authored] public int index;

    /// <summary>Its tales, as they are read.</summary>
    [Authored] public List<DialogueAsset> dialogues = [];

    /// <summary>Stands for the chapter in the list; none when left out.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Text key: what it is called.</summary>
    [Authored, TextKey] public string nameKey = "";

    /// <summary>Text key: what it is about.</summary>
    [Authored, TextKey] public string descriptionKey = "";

    public override string ID => Id;

    public DialogueCollectionAssetInstance GetAssetInstance() => new(this);
}
